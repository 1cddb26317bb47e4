"""Materials, food and supplies as they lie on the ground, about 0.4 m across."""
from functools import partial

from kit.foliage import flame, frond
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, chisel, crown, hoop, knob, lathe, polar, prism, rod, spike, tube, vessel
from scenery.carpentry import barrel, planks, rope_coil, sack
from scenery.plants import FRESH, flower, toadstools
from scenery.props import shell
from scenery.rocks import rock
from scenery.ruins import rune


def branch():
    g = tube([(-0.3, 0, 0.04), (-0.05, 0.04, 0.05), (0.32, -0.02, 0.06)], [0.04, 0.036, 0.024], 'wood_d', 6).add(
        rod((-0.04, 0.04, 0.05), (0.16, 0.2, 0.1), [0.026, 0.016], 'wood_d', 5, 'wood_hi')
    )
    return g.add(frond(0.16, 0.05, 30, 0, FRESH, 2, 0.9, 0.2, 0.01).at(0.15, 0.19, 0.1, rz=-30))


def crystals(color, light, height=0.34):
    def one(h):
        return lathe([(h * 0.16, -0.02), (h * 0.22, h * 0.66), (0.002, h)], lambda i, j: light if i and j % 2 else color, 5)

    return join(
        one(height),
        one(height * 0.66).at(height * 0.2, -0.02, ry=30),
        one(height * 0.55).at(-height * 0.18, -0.04, ry=-34, rx=12),
    )


def ore(vein, size=0.36, tone='mountain', seed=2):
    g = rock((size, size * 0.85, size * 0.7), seed, tone)
    return g.add(
        *[
            knob(g, (0, 0, size * 0.2), -polar(1, a, z), size * 0.14, vein, 0.7, 5)
            for a, z in ((-90, 0.5), (-30, 0.9), (-160, 0.8), (70, 1.2), (-85, 2.5))
        ]
    )


def ingot(color, edge):
    return box(0.36, 0.18, 0.12, color, 0.014, edge, taper=(0.86, 0.74))


def bolt(color, stripe):
    roll = tube([(x, 0, 0.09) for x in (-0.2, -0.12, -0.07, 0.07, 0.12, 0.2)], 0.09, [color, stripe], 8)
    return roll.add(box(0.4, 0.2, 0.015, color, 0).at(0, -0.13))


def fish(back='water_d', belly='water_hi'):
    body = tube(
        [(x, 0, 0.1) for x in (-0.24, -0.16, -0.03, 0.1, 0.18)],
        [(0.01, 0.015), (0.04, 0.07), (0.055, 0.1), (0.035, 0.06), (0.015, 0.022)],
        lambda i, j: back if j < 4 else belly,
        8,
    )
    return body.add(
        prism([(0.16, 0.1), (0.29, 0.2), (0.25, 0.1), (0.29, 0)], 0.02, back),
        prism([(-0.08, 0.18), (0.03, 0.25), (0.09, 0.15)], 0.014, back),
        *(ball(0.018, 'ink', 5, 2).at(-0.16, y, 0.12) for y in (-0.035, 0.035)),
    )


def bananas():
    one = tube(
        [(0, 0, 0.26), (0.03, 0, 0.22), (0.1, 0, 0.12), (0.2, 0, 0.06), (0.32, 0, 0.06)],
        [0.014, 0.018, 0.045, 0.048, 0.012],
        ['wood_d', 'gold', 'gold', 'gold'],
        5,
        (0, 1, 0),
    )
    return join(*(one.at(rz=a) for a in (-30, 0, 30))).at(-0.15)


def berries():
    return join(
        *(
            ball(0.075, 'coral', 7, 4).at(*p)
            for p in (polar(0.08, 30, 0.07), polar(0.08, 150, 0.07), polar(0.08, 270, 0.07), (0, 0, 0.17))
        ),
        frond(0.18, 0.06, 40, 0, FRESH, 2, 0.9, 0.2, 0.01).at(z=0.22, rz=-50),
    )


def herb():
    return crown(5, lambda k, r: frond(0.26, 0.08, 55, -10, ('cactus_hi', 'cactus', 'cactus_d'), 3, 0.9, 0.3, 0.01)).add(
        flower(0.11, 'white').at(s=(1, 1, 1.4))
    )


def bowl(color, content, *on_top):
    g = vessel([(0.1, 0), (0.19, 0.07), (0.21, 0.16), (0.18, 0.16), (0.17, 0.12)], color, content, 10)
    return g.add(*on_top)


def bits(*colors):
    return join(*(ball(0.045, color, 5, 2).at(*polar(0.085, 360 * k / len(colors), 0.14)) for k, color in enumerate(colors)))


def drumstick():
    meat = tube([(x, 0, 0.11) for x in (-0.2, -0.15, -0.04, 0.08)], [0.05, 0.105, 0.11, 0.04], 'rust', 8)
    return meat.add(
        rod((0.06, 0, 0.11), (0.2, 0, 0.11), 0.024, 'cream'),
        *(ball(0.036, 'cream', 6, 3).at(0.21, y, 0.11) for y in (-0.025, 0.025)),
    )


def flask(content):
    return lathe(
        [(0.07, 0), (0.13, 0.06), (0.13, 0.15), (0.1, 0.2), (0.042, 0.25), (0.042, 0.31), (0.05, 0.312), (0.05, 0.36)],
        [content, content, 'steam', 'steam', 'steam', 'wood', 'wood'],
        8,
    )


def key(color):
    return join(
        hoop(0.07, 0.024, color, 8).at(-0.14),
        rod((-0.08, 0, 0), (0.22, 0, 0), 0.022, color),
        *(box(0.035, 0.09, 0.03, color, 0, mid=True).at(x, -0.045) for x in (0.12, 0.19)),
    ).at(z=0.025)


def book(cover):
    return join(
        box(0.27, 0.34, 0.06, 'cream', 0).at(0.005, 0, 0.015),
        *(box(0.3, 0.37, 0.018, cover, 0).at(z=z) for z in (0, 0.072)),
        box(0.025, 0.37, 0.09, cover, 0).at(-0.145),
        hoop(0.06, 0.012, 'gold', 8).at(z=0.09),
    )


def blueprint():
    return join(
        box(0.36, 0.3, 0.008, 'water_d', 0),
        rod((-0.2, -0.16, 0.04), (-0.2, 0.16, 0.04), 0.04, 'water', 8, 'white'),
        hoop(0.07, 0.007, 'white', 8, 3).at(0.03, 0, 0.01),
        box(0.24, 0.012, 0.004, 'white', 0).at(0.03, 0, 0.008, rz=30),
    )


def toolbox():
    grip = tube([(-0.08, 0, 0.2), (-0.07, 0, 0.27), (0.07, 0, 0.27), (0.08, 0, 0.2)], 0.014, 'metal', 4, (0, 1, 0))
    return join(
        box(0.4, 0.2, 0.13, 'coral_d', 0.012),
        box(0.41, 0.21, 0.07, 'coral', 0.016).at(z=0.13),
        box(0.04, 0.22, 0.07, 'metal_hi', 0).at(0.11, 0, 0.1).both(),
        grip,
    )


MATERIALS = {
    'Stone': partial(rock, (0.36, 0.3, 0.24), 3),
    'Rope': rope_coil,
    'Herb': herb,
    'Mushroom': toadstools,
    'RawFish': fish,
    'Liana': lambda: rope_coil()
    .recolor(rope='leaf_d', straw_hi='leaf_deep')
    .add(crown(3, lambda k, r: frond(0.16, 0.06, 30, -10, FRESH, 2, 0.9, 0.2, 0.01).at(0, 0.18, 0.17))),
    'Cloth': partial(bolt, 'cream', 'water'),
    'CrabShell': lambda: ball(0.15, 'coral', 8, 4, 0.6)
    .at(z=0.06, s=(1.3, 1, 1))
    .add(join(*(spike(polar(0.15, a, 0.07), polar(0.26, a, 0.09), 0.04, 'coral_d') for a in (-25, 5, 35))).both()),
    'Plank': lambda: planks(0.26, 0.6, 2, 0.04).add(planks(0.13, 0.6, 1, 0.04).at(z=0.04, rz=20)),
    'Bamboo': lambda: join(
        *(
            tube([(x, y, z) for y in (-0.3, -0.11, -0.09, 0.09, 0.11, 0.3)], 0.042, ['leaf', 'straw_hi'], 6)
            for x, z in ((-0.045, 0.04), (0.045, 0.04), (0, 0.115))
        )
    ),
    'Resin': lambda: lathe([(0.1, 0), (0.14, 0.06), (0.11, 0.15), (0.01, 0.28)], ['orange', 'gold', 'gold'], 7).add(
        ball(0.06, 'orange', 6, 3).at(0.15, -0.06, 0.04)
    ),
    'IronOre': partial(ore, 'rust'),
    'Coal': lambda: join(
        *(
            chisel((s, s, s * 0.8), k, 'ash_d', 8, 0, sink=0.01).at(x, y)
            for k, (x, y, s) in enumerate(((0, 0.05, 0.26), (0.17, -0.08, 0.17), (-0.14, -0.1, 0.15)))
        )
    ),
    'RuneShard': lambda: prism(
        [(-0.11, 0), (0.1, 0), (0.14, 0.2), (0.05, 0.36), (-0.12, 0.3)], 0.08, 'ruin', 0.015, 'ruin_hi'
    ).add(rune(0.2).at(0, -0.035, 0.17)),
    'IronIngot': partial(ingot, 'metal_d', 'metal'),
    'SteelIngot': partial(ingot, 'metal_hi', 'white'),
    'Nails': lambda: join(
        *(
            lathe([(0.002, -0.14), (0.016, -0.08), (0.016, 0.12), (0.042, 0.122), (0.042, 0.14)], 'metal', 6)
            .at(rx=90)
            .at(0.07 * k, 0, 0.04, rz=-18 * k)
            for k in (-1, 0, 1)
        )
    ),
    'Clay': lambda: box(0.3, 0.24, 0.18, 'clay', 0.04, 'clay_hi', taper=0.85).add(
        ball(0.07, 'clay_d', 6, 3, 0.7).at(0.2, -0.1, 0.04)
    ),
}
FOOD = {
    'Banana': bananas,
    'Berries': berries,
    'RoastMeat': drumstick,
    'Coconut': lambda: bowl('wood_deep', 'steam', hoop(0.18, 0.022, 'white').at(z=0.16)),
    'CactusFruit': lambda: ball(0.11, 'pink_d', 8, 4, 1.3)
    .at(z=0.13)
    .add(crown(5, lambda k, r: frond(0.1, 0.03, 65, 30, FRESH, 2, 0.9, 0.2, 0.01)).at(z=0.26)),
    'GrilledFish': lambda: fish('rust', 'straw').add(rod((-0.34, 0, 0.1), (0.36, 0, 0.1), 0.01, 'wood_hi', 4)),
    'JungleStew': lambda: bowl('wood_d', 'leaf', bits('coral', 'cream', 'leaf_d')),
    'FirePot': lambda: bowl('metal_deep', 'lava', flame(0.24, 0.07).at(z=0.12)),
    'Cake': lambda: lathe(
        [(0.18, 0), (0.18, 0.06), (0.18, 0.08), (0.18, 0.13), (0.19, 0.135), (0.17, 0.18)],
        ['straw', 'coral', 'straw', 'white', 'white'],
        10,
    ).add(ball(0.045, 'coral', 6, 3).at(z=0.21)),
}
SUPPLIES = {
    'CONSUMABLE_Antidote': partial(flask, 'leaf'),
    'CONSUMABLE_Water45': partial(barrel, 0.45, 'water'),
    'CONSUMABLE_MysteryKey': partial(key, 'gold'),
    'CONSUMABLE_Shells': shell,
    'CONSUMABLE_Logbook': partial(book, 'wood_d'),
    'REPAIR_Toolbox': toolbox,
    'PET_FOOD_Nibbles': partial(sack, 0.32),
    'BACK_LeafBag': lambda: box(0.3, 0.14, 0.22, 'leaf', 0.03, 'leaf_d', taper=1.12).add(
        hoop(0.12, 0.014, 'straw', 10).at(z=0.22, rx=90), box(0.3, 0.17, 0.08, 'leaf_d', 0.015).at(z=0.16)
    ),
    'BACK_Backpack': lambda: box(0.3, 0.2, 0.36, 'wood', 0.04, 'wood_hi', taper=0.88).add(
        box(0.2, 0.08, 0.13, 'wood_d', 0.02).at(0, -0.11, 0.04), rod((-0.2, 0, 0.41), (0.2, 0, 0.41), 0.065, 'navy', 7, 'cream')
    ),
}
# Blueprints look alike on the ground, whatever they are for.
SHARED = {'blueprint': blueprint}
# These lie only where they are found, as part of that place.
IN_PLACES = ['item_MATERIAL_Bamboo', 'item_MATERIAL_Clay', 'item_MATERIAL_Liana', 'item_MATERIAL_Resin']

MODELS = models(
    'items',
    'item',
    {
        f'item_{prefix}{name}': make
        for prefix, makers in (('MATERIAL_', MATERIALS), ('FOOD_', FOOD), ('', SUPPLIES))
        for name, make in makers.items()
    }
    | SHARED,
    IN_PLACES,
)
