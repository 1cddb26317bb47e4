"""Points of interest: where the player gathers, learns and leaves a stage. Named by the definition's type."""
from functools import partial

from kit.foliage import flame, frond
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, crown, hoop, knob, lathe, polar, rod, stain, tube, vessel
from scenery import plants
from scenery.carpentry import barrel, crate, flag, log, planks, post, torch
from scenery.props import driftwood, hollow_log, life_ring, signpost, stump
from scenery.rocks import pebbles, rock
from scenery.ruins import block, rune
from things import goods


def scattered(make, count=3, radius=0.32, size=1.2):
    return join(*(make().at(*polar(radius, 360 * k / count + 20), rz=k * 100, s=size) for k in range(count)))


def lianas():
    tree = plants.dead_tree(2.1, 4, 'wood_d')
    coil = tube([polar(0.19 - 0.006 * k, 60 * k, 0.1 + 0.1 * k) for k in range(13)], 0.04, 'leaf_d', 4)
    return tree.add(
        coil,
        *(plants.vine(z - 0.35).at(*polar(0.52, a, z), rz=a, s=(1.5, 1.5, 1)) for a, z in ((12, 0.98), (150, 1.2), (290, 1.42))),
    )


def coconut_palm():
    return plants.palm(2.1, 0.35, 5).add(
        *(ball(0.13, 'wood_deep', 7, 4).at(x, y, 0.11) for x, y in ((0.4, -0.35), (0.15, -0.5), (-0.38, -0.25)))
    )


def banana_tree():
    return plants.banana_plant(2).add(*(goods.bananas().at(0.22, 0, 0.68, s=1.4).at(rz=a) for a in (-60, -170, 60)))


def fishing_spot(size):
    ripples = [hoop(r * size, 0.022, 'foam', 14, 3).at(z=0.02) for r in (0.35, 0.62)]
    leaping = [
        goods.fish('orange', 'cream').at(x * size, y * size, 0.16, ry=35, rz=turn, s=1.1)
        for x, y, turn in ((0, 0, 0), (0.4, 0.3, 150), (-0.35, -0.3, 200))[: 1 if size < 1.2 else 3]
    ]
    return join(stain(0.8 * size, 'water_d', 2, 16, 0.06), *ripples, *leaping, plants.reeds().at(-0.7 * size, 0.45 * size, s=0.8))


def resin_tree():
    g = stump(1.1, 0.3)
    drops = [
        knob(g, (0, 0, z), -polar(1, a), r, 'gold', 0.7)
        for a, z, r in ((-90, 0.7, 0.12), (-84, 0.5, 0.08), (-140, 0.4, 0.09), (-30, 0.85, 0.08))
    ]
    return g.add(
        *drops,
        goods.MATERIALS['Resin']().at(0.1, -0.48),
        log((0.2, 0, 0.75), (0.6, 0.05, 1.15), 0.06),
        plants.foliage_ball(0.6, 1).at(0.65, 0.05, 1.25),
    )


def altar():
    g = join(
        block(1.7, 1.3, 0.18, 'ruin_d'),
        block(1.0, 0.6, 0.5).at(z=0.18),
        block(1.3, 0.85, 0.16).at(z=0.68),
        rune(0.3).at(0, -0.3, 0.43),
    )
    return g.add(
        goods.MATERIALS['RuneShard']().at(z=0.84, s=1.6),
        join(lathe([(0.06, 0.84), (0.11, 0.95)], 'gold_d', 6), flame(0.25, 0.07).at(z=0.94)).at(0.48).both(),
    )


def clay_pit():
    pit = vessel([(0.9, -0.02), (0.72, 0.16), (0.58, 0.15), (0.42, 0.03)], ['clay_d', 'clay', 'clay_deep'], 'clay_d', 11)
    spade = join(
        rod((0, 0, 0.2), (0, 0, 0.95), 0.025, 'wood_d'),
        box(0.22, 0.03, 0.28, 'metal', 0.01, 'metal_hi'),
        rod((-0.09, 0, 0.95), (0.09, 0, 0.95), 0.025, 'wood_d'),
    )
    return pit.add(goods.MATERIALS['Clay']().at(-0.1, 0, 0.02, s=1.3), spade.at(0.5, 0.3, 0.05, ry=14))


def fruit_cactus():
    pads = ((0, 0.28, 0, 0.3), (-0.27, 0.68, -32, 0.24), (0.24, 0.72, 26, 0.26), (0.3, 1.14, -6, 0.19))
    g = join(
        *(
            ball(r, ('cactus', 'cactus_hi')[k % 2], 8, 4, 1.2).at(x, 0, z, ry=turn, rz=turn, s=(1, 0.4, 1))
            for k, (x, z, turn, r) in enumerate(pads)
        )
    )
    return g.add(
        *(
            goods.FOOD['CactusFruit']().at(x, 0, z, ry=turn, s=0.65)
            for x, z, turn in ((-0.42, 0.88, -35), (-0.22, 0.92, 5), (0.28, 1.33, 0), (0.46, 0.84, 55))
        )
    )


def outcrop(tone, color, light, height):
    return join(
        rock((1.2, 1.0, 0.55), 5, tone),
        goods.crystals(color, light, height).at(z=0.3),
        goods.crystals(color, light, 0.4).at(0.55, -0.45, rz=40),
    )


def stage_exit():
    beam = join(log((-1.2, 0, 2.05), (1.2, 0, 2.05), 0.08), planks(0.36, 1.1, 2, 0.05).at(rz=90).at(0, -0.08, 2.05, rx=90))
    pennants = [
        box(0.2, 0.012, 0.24, ('coral', 'gold', 'water')[k % 3], 0, taper=(0.05, 1)).at(-0.75 + 0.3 * k, 0, 1.86, ry=180)
        for k in range(6)
    ]
    return join(
        post(1, 0, 2.25, 0.09).both(),
        beam,
        rod((-1, 0, 1.86), (1, 0, 1.86), 0.012, 'rope', 3),
        *pennants,
        torch(1.1).at(1.3, -0.2).both(),
        signpost().at(-1.7, -0.3, s=0.85),
    )


def shrine(color, emblem):
    """A knowledge point: a plinth in the knowledge's colour under its emblem."""
    plinth = lathe(
        [(0.5, -0.02), (0.46, 0.12), (0.3, 0.14), (0.24, 0.5), (0.36, 0.6), (0.36, 0.68), (0.3, 0.69)],
        ['ruin_d', 'ruin_hi', 'ruin', 'ruin', color, color],
        8,
    )
    return plinth.add(hoop(0.47, 0.035, color, 8).at(z=0.12, rz=22.5), emblem().at(z=0.69))


def _paw_print():
    pads = [ball(0.075, 'gold', 6, 3).at(*polar(0.22, a)) for a in (22, 66, 114, 158)]
    return join(ball(0.17, 'gold', 8, 3, 0.6), *pads, lathe([(0.33, -0.07), (0.33, -0.02)], 'wood_d', 10).at(y=0.06)).at(
        z=0.26, rx=70
    )


def _cog():
    return join(
        hoop(0.17, 0.075, 'metal_hi', 8),
        *(box(0.12, 0.11, 0.1, 'metal', 0, mid=True).at(0.27).at(rz=45 * k) for k in range(8)),
        ball(0.1, 'ice', 6, 3),
    ).at(z=0.32, rx=80)


def _seedling():
    return crown(5, lambda k, r: frond(0.42, 0.13, 60, -15, plants.FRESH, 3, 0.9, 0.3, 0.015)).add(
        plants.flower(0.2, 'pink').at(s=(1, 1, 1.5))
    )


PLACES = {
    'branch': partial(scattered, goods.branch, 3, 0.22, 1.5),
    'stone': lambda: pebbles(4).at(s=1.9),
    'liana': lianas,
    'palm': coconut_palm,
    'bananaTree': banana_tree,
    'flotsam': lambda: join(
        crate(0.55).at(0, 0.1, -0.06, ry=10, rz=20),
        barrel(0.6).at(0.4, -0.2, 0.24, ry=90, rz=-40),
        life_ring().at(-0.5, -0.35),
        driftwood(1.2).at(-0.2, 0.6),
    ),
    'smallfishingspot': partial(fishing_spot, 1),
    'bigfishingspot': partial(fishing_spot, 1.5),
    'bamboo': lambda: plants.bamboo(3).add(goods.MATERIALS['Bamboo']().at(0.3, -0.45, rz=70, s=1.4)),
    'herbPatch': lambda: stain(0.6, 'grass_d', 1).add(scattered(goods.herb, 3, 0.3, 1.4)),
    'berryBush': partial(plants.shrub, 1.0, 3, plants.DARK, 'coral'),
    'resinTree': resin_tree,
    'ironVein': partial(goods.ore, 'rust', 1.3, 'beach'),
    'altar': altar,
    'fallenTree': lambda: hollow_log().add(plants.toadstools().at(0.3, -0.45)),
    'clayPit': clay_pit,
    'cactus': fruit_cactus,
    'sunstoneRock': partial(outcrop, 'desert', 'gold', 'fire_hi', 0.85),
    'coalSeam': lambda: goods.ore('ink', 1.3, 'desert', 6).add(goods.MATERIALS['Coal']().at(0.5, -0.6, s=1.3)),
    'obsidianSpire': partial(outcrop, 'volcano', 'danger_d', 'danger', 1.6),
    'stageexit': stage_exit,
    'playerspawnpoint': lambda: stain(0.6, 'sand_hi', 1, 16, 0.05).add(flag(1.4).at(-0.6, 0.4)),
}
SHRINES = {
    'ANIMAL': ('gold', _paw_print),
    'PLANT': ('leaf', _seedling),
    'ANCIENT': ('danger_hi', lambda: goods.MATERIALS['RuneShard']().at(s=1.8)),
    'TECHNOLOGY': ('water_d', _cog),
    'ELEMENTAL': ('coral', partial(flame, 0.7, 0.2)),
}
MODELS = models('places', 'prop', {f'poi_{name}': make for name, make in PLACES.items()})
MODELS += models('places', 'prop', {f'knowledge_{kind}': partial(shrine, *look) for kind, look in SHRINES.items()})
