"""Points of interest: where the player gathers, learns and leaves a stage. Named by the definition's type."""
from functools import partial

from kit.foliage import flame, frond
from kit.geo import join
from kit.model import models
from kit.shapes import ball, box, chisel, crown, hoop, knob, lathe, polar, prism, rod, spike, stain, tube, vessel
from scenery import plants
from scenery.carpentry import barrel, crate, flag, log, planks, post, rope_coil, sack, torch
from scenery.props import driftwood, hollow_log, life_ring, stump
from scenery.rocks import rock
from scenery.ruins import block, rune
from things import goods


def scattered(make, count=3, radius=0.32, size=1.2):
    return join(*(make().at(*polar(radius, 360 * k / count + 20), rz=k * 100, s=size) for k in range(count)))


def landing():
    """A flag in a heap of stones and what the castaway carried here: at home on sand, grass, ash and steel alike."""
    stones = (rock((0.26, 0.22, 0.18), k).at(*polar(0.13, 72 * k), rz=50 * k) for k in range(5))
    luggage = crate(0.42).at(-0.5, 0.22, rz=18), sack(0.4, 'cream_d').at(-0.36, -0.24), rope_coil(0.15).at(0.3, 0.34)
    return join(flag(1.4), *stones, *luggage).at(-0.75, 0.45)


def lianas(is_spent=False):
    """A bowed tree with a curtain of them."""
    spine = [(-0.55, 0, -0.05), (-0.62, 0, 0.7), (-0.5, 0, 1.4), (-0.1, 0, 1.85), (0.4, 0, 1.9), (0.85, 0, 1.72)]
    g = tube(spine, [0.26, 0.17, 0.14, 0.12, 0.09, 0.05], 'wood_d', 6, (0, 1, 0))
    g.add(tube([polar(0.22 - 0.005 * k, 60 * k, 0.1 + 0.085 * k) for k in range(14)], 0.045, 'leaf', 4).at(-0.58))
    crowns = [plants.foliage(size, 2, plants.DARK, 6, 2).at(x, 0.22, z) for x, z, size in ((-0.3, 1.9, 1.0), (0.55, 1.98, 0.75))]
    if is_spent:
        return g.add(*crowns)
    g.add(
        *(
            plants.vine(drop, 0.05).at(x, -0.08, z, rz=x * 300)
            for x, z, drop in ((-0.12, 1.82, 1.1), (0.25, 1.88, 1.5), (0.62, 1.8, 1.0))
        )
    )
    return g.add(*crowns, goods.MATERIALS['Liana']().at(0.25, -0.3, s=1.5))


def stone_pile():
    """Paler and rounder than the rocks around it, and stacked."""
    places = [(*polar(0.3, 72 * k).xy, 0, 0.42) for k in range(5)] + [
        (*polar(0.15, 120 * k + 30).xy, 0.2, 0.36) for k in range(3)
    ]
    places += [(0, 0, 0.39, 0.3), (0.55, -0.4, 0, 0.22), (-0.55, -0.35, 0, 0.18)]
    tones = ('metal_hi', 'metal', 'fur_hi')
    return join(
        *(
            chisel((s, s * 0.85, s * 0.7), k, tones[k % 3], 12, 0, sink=0.02).at(x, y, z, rz=k * 70)
            for k, (x, y, z, s) in enumerate(places)
        )
    )


def vein(tone, colors, seed):
    """A rock with lumps of ore breaking out of it, and some that fell off."""
    g = rock((1.3, 1.1, 0.85), seed, tone)
    tree = g.bvh()
    for k, (heading, rise, size) in enumerate(
        ((-90, 0.7, 0.42), (-50, 1.3, 0.3), (-120, 1.8, 0.34), (-5, 0.4, 0.3), (-170, 0.5, 0.32), (80, 1.3, 0.36))
    ):
        way = polar(1, heading, rise)
        place = tree.ray_cast(way * 3, -way)[0]
        g.add(_lump(size, k, colors).at(z=-size * 0.3).at(*place, ry=45 / (0.5 + rise), rz=heading))
    return g.add(_lump(0.26, 7, colors).at(0.45, -0.66), _lump(0.18, 8, colors).at(0.16, -0.74))


def _lump(size, seed, colors):
    return chisel((size, size * 0.8, size * 0.85), seed, colors[1], 7, 0, sink=0.02).paint(
        lambda c, n, s: colors[0] if n.z > 0.55 else s
    )


def coconut_palm():
    """Known from the other palms by its big nuts, ripe in the crown and fallen at its foot."""
    hanging = [ball(0.17, 'straw', 7, 4, 1.1).at(*polar(0.2, 90 * k + 20, 1.75 - 0.12 * (k % 2))).at(0.26) for k in range(4)]
    fallen = [ball(0.17, 'wood_d', 7, 4).at(x, y, 0.14, rx=x * 90) for x, y in ((0.42, -0.38), (0.14, -0.55), (-0.42, -0.25))]
    return plants.palm(2.1, 0.35, 5, 6).add(*hanging, *fallen, goods.FOOD['Coconut']().at(-0.24, -0.68))


def banana_tree():
    """The bunches hang low and far out, where the leaves do not hide them from above."""
    hands = crown(2, lambda k, r: goods.bananas().at(0.15, s=(0.85, 1.7, 1.3)))
    bunch = join(hands.at(z=0.1), hands.at(z=0.32, rz=90), rod((0, 0, 0.3), (0, 0, 0.72), 0.03, 'leaf_d', 4)).at(0.52)
    stalk = tube([(0, 0, 0.75), (0.3, 0, 0.95), (0.52, 0, 0.7)], 0.035, 'leaf_d', 4, (0, 1, 0))
    return plants.banana_plant(2).at(s=(0.85, 0.85, 1.25)).add(*(join(bunch, stalk).at(rz=a) for a in (-50, -140)))


def fishing_spot(size, is_spent=False):
    """A pool in a bank of stones, where fish leap."""
    bands = ((0.98, 'sand_wet'), (0.86, 'water_hi'), (0.74, 'water'), (0.46, 'water_d'))
    g = join(*(stain(r * size, color, 2, 18, 0.09).at(z=0.01 * k) for k, (r, color) in enumerate(bands)))
    stones = ((20, 0.4), (48, 0.28), (100, 0.46), (172, 0.3), (196, 0.22), (300, 0.26))
    g.add(*(rock((s, s * 0.8, s * 0.6), a).at(*polar(0.92 * size, a), rz=a) for a, s in stones))
    pad = prism([(0, 0), *(polar(0.14, a).xy for a in range(25, 360, 52))], 0.012, 'leaf').at(z=0.04, rx=90)
    g.add(pad.at(0.48 * size, 0.2 * size), pad.at(0.36 * size, 0.45 * size, rz=140, s=(0.7, 0.7, 1)))
    for x, y, turn in ((-0.05, -0.1, 0), (-0.3, 0.32, 160), (0.3, -0.4, 200))[: 0 if is_spent else 1 if size < 1.2 else 3]:
        g.add(_leaping_fish().at(x * size, y * size, 0.04, rz=turn))
    return g.add(plants.reeds().at(*polar(0.88 * size, 135), s=0.85))


def shoal(size, is_spent=False):
    """What a pool becomes in the open sea: rings on the water, and the fish that make them."""
    g = join(*(hoop(r * size, 0.022, 'foam', 16, 3).at(0.1 * k, 0.06 * k, 0.02) for k, r in enumerate((0.85, 0.5))))
    for x, y, turn in ((-0.05, -0.1, 0), (-0.4, 0.4, 160), (0.4, -0.45, 200))[: 0 if is_spent else 2 if size < 1.2 else 3]:
        g.add(_leaping_fish().at(x * size, y * size, 0.04, rz=turn))
    return g


def _leaping_fish():
    splash = crown(6, lambda k, r: spike((0, 0.08, 0), (0, 0.17, r.uniform(0.08, 0.15)), 0.04, 'foam', 3))
    return splash.add(hoop(0.25, 0.016, 'foam', 10, 3), goods.fish('orange', 'cream').at(-0.26, 0, -0.1).at(ry=52, s=1.15))


def resin_tree(is_spent=False):
    g = stump(1.1, 0.3)
    bough = log((0.2, 0, 0.75), (0.6, 0.05, 1.15), 0.06), plants.foliage(0.8, 1).at(0.65, 0.05, 1.25)
    if is_spent:
        return g.add(*bough)
    drops = [
        knob(g, (0, 0, z), -polar(1, a), r, 'gold', 0.7)
        for a, z, r in ((-90, 0.7, 0.12), (-84, 0.5, 0.08), (-140, 0.4, 0.09), (-30, 0.85, 0.08))
    ]
    return g.add(*drops, goods.MATERIALS['Resin']().at(0.1, -0.48), *bough)


def altar(is_spent=False):
    g = join(
        block(1.7, 1.3, 0.18, 'ruin_d'),
        block(1.0, 0.6, 0.5).at(z=0.18),
        block(1.3, 0.85, 0.16).at(z=0.68),
        rune(0.3).at(0, -0.3, 0.43),
    )
    if is_spent:
        return g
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
    return pit.add(goods.MATERIALS['Clay']().at(-0.1, 0, 0.02, s=1.3), spade.at(0.3, 0.2, -0.06, ry=14))


def fruit_cactus(is_spent=False):
    pads = ((0, 0.28, 0, 0.3), (-0.27, 0.68, -32, 0.24), (0.24, 0.72, 26, 0.26), (0.3, 1.14, -6, 0.19))
    g = join(
        *(
            ball(r, ('cactus', 'cactus_hi')[k % 2], 8, 4, 1.2).at(x, 0, z, ry=turn, rz=turn, s=(1, 0.4, 1))
            for k, (x, z, turn, r) in enumerate(pads)
        )
    )
    if is_spent:
        return g
    return g.add(
        *(
            goods.FOOD['CactusFruit']().at(x, 0, z, ry=turn, s=0.65)
            for x, z, turn in ((-0.39, 0.84, -35), (-0.24, 0.87, 5), (0.28, 1.3, 0), (0.42, 0.8, 55))
        )
    )


def outcrop(tone, color, light, height):
    return join(
        rock((1.2, 1.0, 0.55), 5, tone),
        goods.crystals(color, light, height).at(z=0.3),
        goods.crystals(color, light, 0.4).at(0.55, -0.45, rz=40),
    )


def way_out(pillars, beam, colors=('coral', 'gold', 'water')):
    """Each region builds its own. Pennants and torches tell from afar that it is the way out."""
    pennants = [
        box(0.2, 0.012, 0.24, colors[k % len(colors)], 0, taper=(0.05, 1)).at(-0.75 + 0.3 * k, 0, 1.86, ry=180) for k in range(6)
    ]
    return join(pillars, beam, rod((-1, 0, 1.86), (1, 0, 1.86), 0.012, 'rope', 3), *pennants, torch(1.1).at(1.3, -0.2).both())


def wooden_way_out():
    beam = join(log((-1.2, 0, 2.05), (1.2, 0, 2.05), 0.08), planks(0.36, 1.1, 2, 0.05).at(rz=90).at(0, -0.08, 2.05, rx=90))
    return way_out(post(1, 0, 2.25, 0.09).both(), beam)


def leafy_way_out():
    """Two young trees that somebody has bent together and tied."""
    trunk = tube(
        [(1.08, 0, -0.05), (1.02, 0, 0.8), (0.98, 0, 1.5), (0.75, 0, 2.0), (0.3, 0, 2.22), (-0.15, 0, 2.2)],
        [0.15, 0.11, 0.1, 0.09, 0.07, 0.03],
        'wood_d',
        6,
        (0, 1, 0),
    )
    leaves = [
        plants.foliage(size, k, plants.DARK, 6, 2).at(x, 0.1, z)
        for k, (x, z, size) in enumerate(((-0.8, 2.1, 0.8), (0.8, 2.1, 0.85), (0.05, 2.32, 0.7)))
    ]
    vines = [plants.vine(drop, 0.04).at(x, 0.05, 2.0, rz=x * 300) for x, drop in ((-0.82, 0.9), (0.85, 0.7))]
    return way_out(trunk.both(), join(*leaves, *vines), ('gold', 'cream'))


def stone_way_out():
    pillar = join(*(block(0.42 - 0.03 * k, 0.4 - 0.02 * k, 0.56).at(1.02, 0, 0.56 * k, rz=7 * (-1) ** k) for k in range(4)))
    lintel = join(block(2.7, 0.46, 0.3).at(0, 0, 2.24, ry=1.5), hoop(0.13, 0.05, 'gold', 8).at(0, -0.24, 2.4, rx=90))
    return way_out(pillar.both(), lintel, ('water', 'cream', 'danger_hi'))


def bone_way_out():
    """The jaw of something large."""
    rib = tube(
        [(0.95, 0, -0.05), (1.12, 0, 0.7), (1.08, 0, 1.4), (0.8, 0, 2.0), (0.2, 0, 2.42)],
        [0.1, 0.13, 0.12, 0.09, 0.03],
        'cream',
        6,
        (0, 1, 0),
    )
    knot = join(*(hoop(0.13, 0.05, 'rope', 7).at(x, 0, 1.9, ry=60 * side) for side, x in ((1, -0.87), (-1, 0.87))))
    return way_out(rib.both(), knot, ('orange', 'coral', 'gold'))


def basalt_way_out():
    columns = [
        lathe([(0.2, -0.05), (0.19, height), (0.13, height + 0.05)], ['ash_d', 'ash'], 6, (False, True)).at(x, y)
        for x, y, height in ((1.02, 0, 2.1), (1.3, 0.26, 1.5), (0.9, 0.34, 1.1))
    ]
    beam = join(
        box(2.6, 0.4, 0.3, 'ash_d', 0.04, 'ash').at(0, 0, 2.1, ry=-1.5),
        *(box(0.15, 0.04, 0.15, 'gold', 0, mid=True).at(x, -0.2, 2.25, ry=45) for x in (-0.6, 0, 0.6)),
    )
    return way_out(join(*columns).both(), beam, ('coral', 'cream'))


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
    'stone': stone_pile,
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
    'herbPatch': lambda: stain(0.62, 'dirt_d', 1).add(scattered(goods.herb, 3, 0.3, 1.5)),
    'berryBush': partial(plants.shrub, 1.0, 3, plants.DARK, 'coral'),
    'resinTree': resin_tree,
    'ironVein': partial(vein, 'mountain', ('orange', 'rust'), 5),
    'altar': altar,
    'fallenTree': lambda: hollow_log().add(plants.toadstools().at(0.3, -0.45)),
    'clayPit': clay_pit,
    'cactus': fruit_cactus,
    'sunstoneRock': partial(outcrop, 'desert', 'gold', 'fire_hi', 0.85),
    'coalSeam': partial(vein, 'beach', ('fur_deep', 'ink'), 8),
    'obsidianSpire': partial(outcrop, 'volcano', 'danger_d', 'danger', 1.6),
    'stageexit': wooden_way_out,
    'stageexit_jungle': leafy_way_out,
    'stageexit_mountain': stone_way_out,
    'stageexit_desert': bone_way_out,
    'stageexit_volcano': basalt_way_out,
    'playerspawnpoint': landing,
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
MODELS += models(
    'places',
    'prop',
    {
        f'shoal_{name}{suffix}': partial(shoal, size, bool(suffix))
        for name, size in (('small', 1), ('big', 1.5))
        for suffix in ('', '_spent')
    },
)
