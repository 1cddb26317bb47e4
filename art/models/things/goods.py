"""Materials, food and supplies as they lie on the ground, about 0.4 m across."""
from functools import partial

from kit.foliage import flame, frond
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, chisel, crown, hoop, knob, lathe, polar, prism, rod, spike, tube, vessel
from scenery.carpentry import barrel, lashing, planks, rope_coil, sack
from scenery.plants import FRESH, flower, toadstools
from scenery.props import shell
from scenery.rocks import rock
from scenery.ruins import rune


def lying(outline, thickness, color, edge=None):
    return prism(outline, thickness, color, thickness * .25 if edge else 0, edge).at(z=thickness / 2, rx=90)


def branch():
    g = tube([(-.3, 0, .04), (-.05, .04, .05), (.32, -.02, .06)], [.04, .036, .024], 'wood_d', 6).add(rod((-.04, .04, .05), (.16, .2, .1), [.026, .016], 'wood_d', 5, 'wood_hi'))
    return g.add(frond(.16, .05, 30, 0, FRESH, 2, .9, .2, .01).at(.15, .19, .1, rz=-30))


def crystals(color, light, height=.34):
    def one(h):
        return lathe([(h * .16, -.02), (h * .22, h * .66), (.002, h)], lambda i, j: light if i and j % 2 else color, 5)

    return join(one(height), one(height * .66).at(height * .2, -.02, ry=30), one(height * .55).at(-height * .18, -.04, ry=-34, rx=12))


def ore(vein, size=.36, tone='mountain', seed=2):
    g = rock((size, size * .85, size * .7), seed, tone)
    return g.add(*[knob(g, (0, 0, size * .2), -polar(1, a, z), size * .14, vein, .7, 5) for a, z in ((-90, .5), (-30, .9), (-160, .8), (70, 1.2), (-85, 2.5))])


def ingot(color, edge):
    return box(.36, .18, .12, color, .014, edge, taper=(.86, .74))


def pelt(color, back):
    half = [(.04, -.26), (.1, -.17), (.22, -.2), (.16, -.06), (.16, .08), (.23, .2), (.1, .18), (.05, .28)]
    return lying(half + [(-x, y) for x, y in half[::-1]], .03, color).add(ball(.08, back, 8, 2, .25).at(z=.03, s=(1, 2.2, 1)))


def bolt(color, stripe):
    roll = tube([(x, 0, .09) for x in (-.2, -.12, -.07, .07, .12, .2)], .09, [color, stripe], 8)
    return roll.add(box(.4, .2, .015, color, 0).at(0, -.13))


def plates(color, edge):
    return join(*(lying([(-.12, .12), (.12, .12), (.14, -.02), (0, -.18), (-.14, -.02)], .04, color, edge).at(.03 * k, .08 * k, .03 * k, rx=10 * k, rz=20 * k - 20) for k in range(3)))


def fish(back='water_d', belly='water_hi'):
    body = tube([(x, 0, .1) for x in (-.24, -.16, -.03, .1, .18)], [(.01, .015), (.04, .07), (.055, .1), (.035, .06), (.015, .022)], lambda i, j: back if j < 4 else belly, 8)
    return body.add(prism([(.16, .1), (.29, .2), (.25, .1), (.29, 0)], .02, back), prism([(-.08, .18), (.03, .25), (.09, .15)], .014, back), *(ball(.018, 'ink', 5, 2).at(-.16, y, .12) for y in (-.035, .035)))


def bananas():
    one = tube([(0, 0, .26), (.03, 0, .22), (.1, 0, .12), (.2, 0, .06), (.32, 0, .06)], [.014, .018, .045, .048, .012], ['wood_d', 'gold', 'gold', 'gold'], 5, (0, 1, 0))
    return join(*(one.at(rz=a) for a in (-30, 0, 30))).at(-.15)


def berries():
    return join(*(ball(.075, 'coral', 7, 4).at(*p) for p in (polar(.08, 30, .07), polar(.08, 150, .07), polar(.08, 270, .07), (0, 0, .17))), frond(.18, .06, 40, 0, FRESH, 2, .9, .2, .01).at(z=.22, rz=-50))


def herb():
    return crown(5, lambda k, r: frond(.26, .08, 55, -10, ('cactus_hi', 'cactus', 'cactus_d'), 3, .9, .3, .01)).add(flower(.09, 'cream').at(s=(1, 1, 2)))


def bowl(color, content, *on_top):
    g = vessel([(.1, 0), (.19, .07), (.21, .16), (.18, .16), (.17, .12)], color, content, 10)
    return g.add(*on_top)


def bits(*colors):
    return join(*(ball(.045, color, 5, 2).at(*polar(.085, 360 * k / len(colors), .14)) for k, color in enumerate(colors)))


def drumstick():
    meat = tube([(x, 0, .11) for x in (-.2, -.15, -.04, .08)], [.05, .105, .11, .04], 'rust', 8)
    return meat.add(rod((.06, 0, .11), (.2, 0, .11), .024, 'cream'), *(ball(.036, 'cream', 6, 3).at(.21, y, .11) for y in (-.025, .025)))


def flask(content):
    return lathe([(.07, 0), (.13, .06), (.13, .15), (.1, .2), (.042, .25), (.042, .31), (.05, .312), (.05, .36)], [content, content, 'steam', 'steam', 'steam', 'wood', 'wood'], 8)


def key(color):
    return join(hoop(.07, .024, color, 8).at(-.14), rod((-.08, 0, 0), (.22, 0, 0), .022, color), *(box(.035, .09, .03, color, 0, mid=True).at(x, -.045) for x in (.12, .19))).at(z=.025)


def gem(color='water', light='water_hi'):
    return lathe([(.005, 0), (.16, .2), (.1, .28)], lambda i, j: light if (i + j) % 2 else color, 6)


def coin():
    return lathe([(.15, -.02), (.15, .02), (.12, .02), (.12, .012)], ['gold_d', 'gold', 'gold_d'], 12).add(ball(.04, 'coral', 6, 2, .5).at(-.04, 0, .015), ball(.04, 'water', 6, 2, .5).at(.04, 0, .015)).at(z=.1, rx=40)


def book(cover):
    return join(box(.27, .34, .06, 'cream', 0).at(.005, 0, .015), *(box(.3, .37, .018, cover, 0).at(z=z) for z in (0, .072)), box(.025, .37, .09, cover, 0).at(-.145), hoop(.06, .012, 'gold', 8).at(z=.09))


def blueprint():
    return join(box(.36, .3, .008, 'water_d', 0), rod((-.2, -.16, .04), (-.2, .16, .04), .04, 'water', 8, 'white'), hoop(.07, .007, 'white', 8, 3).at(.03, 0, .01), box(.24, .012, .004, 'white', 0).at(.03, 0, .008, rz=30))


def toolbox():
    grip = tube([(-.08, 0, .2), (-.07, 0, .27), (.07, 0, .27), (.08, 0, .2)], .014, 'metal', 4, (0, 1, 0))
    return join(box(.4, .2, .13, 'coral_d', .012), box(.41, .21, .07, 'coral', .016).at(z=.13), box(.04, .22, .07, 'metal_hi', 0).at(.11, 0, .1).both(), grip)


MATERIALS = {
    'Branch': branch, 'Stone': partial(rock, (.36, .3, .24), 3), 'Rope': rope_coil, 'Herb': herb, 'Mushroom': toadstools, 'RawFish': fish,
    'Liana': lambda: rope_coil().recolor(rope='leaf_d', straw_hi='leaf_deep').add(crown(3, lambda k, r: frond(.16, .06, 30, -10, FRESH, 2, .9, .2, .01).at(0, .18, .17))),
    'Palmleaf': lambda: frond(.6, .17, 22, -22, FRESH, 6, .5, .25, .015).at(0, -.3, .03),
    'Cloth': partial(bolt, 'cream', 'water'), 'Leather': partial(bolt, 'wood_d', 'wood_deep'),
    'CrabShell': lambda: ball(.15, 'coral', 8, 4, .6).at(z=.06, s=(1.3, 1, 1)).add(join(*(spike(polar(.15, a, .07), polar(.26, a, .09), .04, 'coral_d') for a in (-25, 5, 35))).both()),
    'Plank': lambda: planks(.26, .6, 2, .04).add(planks(.13, .6, 1, .04).at(z=.04, rz=20)),
    'Bamboo': lambda: join(*(tube([(x, y, z) for y in (-.3, -.11, -.09, .09, .11, .3)], .042, ['leaf', 'straw_hi'], 6) for x, z in ((-.045, .04), (.045, .04), (0, .115)))),
    'Hide': partial(pelt, 'straw_d', 'straw_hi'), 'WolfFur': partial(pelt, 'fur', 'fur_d'),
    'Tusk': lambda: tube([(-.18, 0, .06), (0, 0, .06), (.14, 0, .14), (.19, 0, .3)], [.06, .055, .04, .004], 'cream', 7, (0, 1, 0)),
    'SpiderSilk': lambda: lathe([(.07, -.12), (.11, -.05), (.1, 0), (.11, .05), (.07, .12)], ['white', 'fur_hi'], 8).add(rod((0, 0, -.22), (0, 0, .22), .018, 'wood_d')).at(z=.11, ry=90),
    'Resin': lambda: lathe([(.1, 0), (.14, .06), (.11, .15), (.01, .28)], ['orange', 'gold', 'gold'], 7).add(ball(.06, 'orange', 6, 3).at(.15, -.06, .04)),
    'RawMeat': lambda: lathe([(.17, 0), (.19, .04), (.18, .08), (.15, .082)], ['coral_d', 'cream', 'cream'], 9).paint(lambda c, n, s: 'coral' if c.z > .0815 else s).at(s=(1.2, .9, 1)).add(lathe([(.045, .08), (.04, .095)], 'cream', 6).at(.05)),
    'IronOre': partial(ore, 'rust'), 'Coal': lambda: join(*(chisel((s, s, s * .8), k, 'ash_d', 8, 0, sink=.01).at(x, y) for k, (x, y, s) in enumerate(((0, .05, .26), (.17, -.08, .17), (-.14, -.1, .15))))),
    'RuneShard': lambda: prism([(-.11, 0), (.1, 0), (.14, .2), (.05, .36), (-.12, .3)], .08, 'ruin', .015, 'ruin_hi').add(rune(.2).at(0, -.035, .17)),
    'IronIngot': partial(ingot, 'metal_d', 'metal'), 'SteelIngot': partial(ingot, 'metal_hi', 'white'), 'Brick': partial(box, .34, .18, .13, 'rust', .012, 'clay'),
    'Nails': lambda: join(*(lathe([(.002, -.14), (.016, -.08), (.016, .12), (.042, .122), (.042, .14)], 'metal', 6).at(rx=90).at(.07 * k, 0, .04, rz=-18 * k) for k in (-1, 0, 1))),
    'Clay': lambda: box(.3, .24, .18, 'clay', .04, 'clay_hi', taper=.85).add(ball(.07, 'clay_d', 6, 3, .7).at(.2, -.1, .04)),
    'Chitin': partial(plates, 'orange_d', 'orange'), 'EmberScale': partial(plates, 'coral_d', 'fire_d'),
    'Sunstone': partial(crystals, 'gold', 'fire_hi'), 'Obsidian': partial(crystals, 'danger_d', 'danger'), 'RustyKey': partial(key, 'rust'),
}
FOOD = {
    'Banana': bananas, 'Berries': berries, 'RoastMeat': drumstick, 'Coconut': lambda: bowl('wood_deep', 'steam', hoop(.18, .022, 'white').at(z=.16)),
    'CactusFruit': lambda: ball(.11, 'pink_d', 8, 4, 1.3).at(z=.13).add(crown(5, lambda k, r: frond(.1, .03, 65, 30, FRESH, 2, .9, .2, .01)).at(z=.26)),
    'GrilledFish': lambda: fish('rust', 'straw').add(rod((-.34, 0, .1), (.36, 0, .1), .01, 'wood_hi', 4)),
    'JungleStew': lambda: bowl('wood_d', 'leaf', bits('coral', 'cream', 'leaf_d')), 'FirePot': lambda: bowl('metal_deep', 'lava', flame(.24, .07).at(z=.12)),
    'Cake': lambda: lathe([(.18, 0), (.18, .06), (.18, .08), (.18, .13), (.19, .135), (.17, .18)], ['straw', 'coral', 'straw', 'white', 'white'], 10).add(ball(.045, 'coral', 6, 3).at(z=.21)),
}
SUPPLIES = {
    'CONSUMABLE_Bandage': partial(bolt, 'white', 'coral'), 'CONSUMABLE_Antidote': partial(flask, 'leaf'), 'CONSUMABLE_Water5': partial(flask, 'water'),
    'CONSUMABLE_Salve': lambda: lathe([(.11, 0), (.14, .05), (.13, .16), (.15, .162), (.14, .21)], ['clay', 'clay', 'cream', 'cream'], 8).add(*(box(.14, .045, .01, 'leaf_d', 0).at(z=.21 + a / 9e4, rz=a) for a in (0, 90))),
    'CONSUMABLE_Water45': partial(barrel, .45, 'water'), 'CONSUMABLE_Gem': gem, 'CONSUMABLE_GemPouch': lambda: sack(.32, 'danger_hi').add(gem().at(.16, -.14, s=.5)),
    'CONSUMABLE_MysteryKey': partial(key, 'gold'), 'CONSUMABLE_Shells': shell, 'CONSUMABLE_CoopCoin': coin, 'CONSUMABLE_Logbook': partial(book, 'wood_d'),
    'REPAIR_PatchKit': lambda: box(.3, .26, .02, 'water', 0).add(lashing((.04, .03, .06), .06), spike((-.14, -.1, .035), (.16, -.06, .035), .012, 'metal_hi')), 'REPAIR_Toolbox': toolbox,
    'PET_FOOD_Nibbles': partial(sack, .32), 'PET_FOOD_Feast': lambda: bowl('water_d', 'straw_d', drumstick().at(z=.08, s=.7), bits('coral', 'leaf')),
    'BACK_LeafBag': lambda: box(.3, .14, .22, 'leaf', .03, 'leaf_d', taper=1.12).add(hoop(.12, .014, 'straw', 10).at(z=.22, rx=90), box(.3, .17, .08, 'leaf_d', .015).at(z=.16)),
    'BACK_Backpack': lambda: box(.3, .2, .36, 'wood', .04, 'wood_hi', taper=.88).add(box(.2, .08, .13, 'wood_d', .02).at(0, -.11, .04), rod((-.2, 0, .41), (.2, 0, .41), .065, 'navy', 7, 'cream')),
}
# Blueprints and pet shards look alike on the ground, whatever they are for.
SHARED = {'blueprint': blueprint, 'pet_shard': partial(crystals, 'water', 'water_hi')}

MODELS = models('items', 'item', {
    f'item_{prefix}{name}': make for prefix, makers in (('MATERIAL_', MATERIALS), ('FOOD_', FOOD), ('', SUPPLIES)) for name, make in makers.items()
} | SHARED)
