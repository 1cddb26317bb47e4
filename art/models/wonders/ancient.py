"""What giants have left, or those who built for them. The path comes from the front, and leads through or past."""
from functools import partial

from kit.geo import join
from kit.model import named
from kit.shapes import box, hoop, hull, lathe, polar, rod, stack, tube, wedge
from scenery.plants import fern, jungle_tree, tuft, vine
from scenery.rocks import rock
from scenery.ruins import block, moss
from sets.ancients import _of_stone
from sets.marks import sun


SHADE = ('ruin', 'ruin_d', 'ruin')


def _seal(radius):
    return lathe([(radius, -0.4), (radius, 0.3), (radius * 0.6, 0.4)], ['gold_d', 'gold'], 8).at(rx=90)


def _stone_head():
    """Sunk to its nose, with its fingertips on the edge, as of a pool."""
    skull = stack(
        [(-0.3, 2.1, 1.8), (1.5, 2.2, 1.9), (2.9, 2, 1.75), (3.7, 1.35, 1.2)], lambda i, j: ('ruin', 'ruin', 'ruin_hi')[i], 10, 3
    )
    brow = wedge(
        [(1.85, -1.5, 2.3), (1.75, -2, 2.3), (1.7, -1.95, 2.6), (1.8, -1.4, 2.8), (0, -2.2, 2.2), (0, -2.1, 2.65)],
        'ruin_hi',
        0.05,
    )
    nose = wedge(
        [(0.28, -1.8, 2.2), (0.62, -1.8, -0.2), (0.62, -2.75, -0.2), (0.5, -2.8, 0.35), (0.24, -2.3, 2.1)], 'ruin_hi', 0.04
    )
    eye = join(
        hull(
            [
                (1.15 + x * 0.62, y, 1.55 + z * 0.5)
                for x, z in ((-1, 0), (-0.4, 0.9), (0.5, 0.9), (1, 0), (0, -0.8))
                for y in (-1.6, -2.12)
            ],
            'ruin_hi',
            0.03,
        ),
        lathe([(0.27, 0), (0.27, 0.5)], 'ruin_deep', 9).at(rx=90).at(1.08, -1.68, 1.66),
        lathe([(0.09, 0), (0.09, 0.52)], 'ruin_hi', 5).at(rx=90).at(1, -1.68, 1.75),
        box(1.4, 0.42, 0.24, 'ruin', 0.04).at(1.15, -2, 1.86, ry=-4),
    )
    ear = join(
        box(0.45, 0.9, 1.9, 'ruin_d', 0.06, 'ruin').at(2.2, -0.1, 0.4), box(0.5, 0.5, 0.5, 'gold_d', 0.04).at(2.25, -0.15, -0.2)
    )
    band = stack([(2.75, 2.12, 1.87), (3.15, 2, 1.75)], 'ruin_d', 10, 3)
    fingers = join(
        *(
            hull(
                [
                    (x + dx, y, z)
                    for dx in (-0.27, 0.27)
                    for y, z in ((-3.6, 0), (-3.7, 0.45), (-4.3, 0.5), (-4.55, 0.25), (-4.5, 0))
                ],
                'ruin',
                0.05,
                'ruin_hi',
            )
            for x in (1.35, 2, 2.65, 3.3)
        )
    )
    return join(skull, brow, nose, eye.both(), ear.both(), band, fingers.both(), _seal(0.36).at(0, -1.6, 3))


def sunken_head():
    roots = [
        tube(
            [(x, -0.6, 3.6), (x * 1.25, -1.6, 3.1), (x * 1.6, -1.75, 2.2), (x * 1.75, -1.7, 0.3)],
            [0.2, 0.17, 0.12, 0.04],
            'wood_d',
            5,
            (1, 0, 0),
        )
        for x in (-1.25, 1.3)
    ]
    tree = jungle_tree(2.4, 2).at(0.1, 0.1, 3.2, s=0.5)
    return join(
        _stone_head(),
        tree,
        *roots,
        moss(2, 1.5).at(-0.9, 0.2, 3.7),
        fern(0.9, 1, 6).at(-2.4, -1.7),
        fern(0.8, 2, 6).at(2.6, -1.2),
    )


def desert_head():
    heap = lathe([(3.6, -0.1), (2.5, 0.5), (0.6, 0.75)], ['sand', 'sand_hi'], 11).at(1.6, 1.4)
    return _of_stone(_stone_head(), 'desert').add(heap, tuft(0.5, 2, True).at(-2.5, -1.8))


def ember_head():
    g = _of_stone(_stone_head(), 'volcano')
    glow = box(0.9, 0.2, 0.4, 'fire_d', 0).at(1.12, -2.08, 1.42).add(box(0.5, 0.1, 0.28, 'fire_hi', 0).at(1.05, -2.17, 1.48))
    cracks = [rod((x, -1.75, z), (x + dx, -1.75, z + 1), 0.12, 'lava', 4) for x, z, dx in ((-1.4, -0.1, 0.3), (1.2, -0.1, -0.2))]
    return g.add(glow.both(), *cracks)


def _finger(length, width, curl):
    low = block(width, width, length * 0.55, taper=0.95)
    tip = block(width * 0.94, width * 0.94, length * 0.5, 'ruin_hi', taper=0.8)
    return join(low, tip.at(0, 0, length * 0.53, rx=curl))


def giant_hand():
    """Waves from the ground. Its ring has rolled off, and stands over the way on the right."""
    palm = hull(
        [
            (x, y, z)
            for x, z in ((-1, -0.3), (-1.25, 1.2), (-1.35, 2.6), (1.35, 2.5), (1.2, 1), (0.95, -0.3))
            for y in (-0.5, 0.5)
        ],
        'ruin',
        0.08,
        'ruin_hi',
    )
    fingers = [
        _finger(length, 0.62, curl).at(x, 0, 2.45, ry=x * 9, rx=4)
        for x, length, curl in ((-1.02, 1.7, 16), (-0.34, 2.1, 12), (0.34, 1.95, 9), (1, 1.45, 22))
    ]
    thumb = _finger(1.7, 0.68, 10).at(-1.05, -0.1, 0.9, ry=-52)
    cuff = lathe([(1.45, 0.7), (1.5, 1.25)], 'gold_d', 10).at(s=(1, 0.62, 1))
    ring = join(
        hoop(1.75, 0.28, ['gold', 'gold_d'], 14, 5).at(rx=90), box(0.9, 0.7, 0.6, 'water_hi', 0.1, 'white').at(0, 0, 1.75)
    ).at(z=1.25)
    g = join(palm, *fingers, thumb, cuff).at(-2, 0.8, -0.9, ry=7).add(ring.at(2.3, 0.4, 0, rz=12))
    return g.add(rock((0.9, 0.7, 0.5), 2, 'beach').at(-0.2, 1.3), moss(0.7, 0.6).at(-3, 0.9, 2.55), tuft(0.5, 1).at(-3.4, 0))


def pyramid():
    """The front of a stepped temple; its stair has broken in the middle."""
    tiers = [block(9 - 1.9 * k, 5.4 - 1.1 * k, 1.02, ('ruin', 'ruin_d')[k % 2]).at(0, 0.55 * k, k - 0.05) for k in range(4)]
    steps = [block(2.1, 0.5, 0.34, 'ruin_hi').at(0, -4.15 + 0.45 * k, 0.34 * k - 0.06) for k in range(11) if k not in (5, 6)]
    under = hull([(x, y, z) for x in (-0.95, 0.95) for y, z in ((-4.1, 0), (0.6, 0), (0.6, 3.6))], 'ruin_deep')
    side = join(
        *(block(0.5, 1.15, 0.55 + 0.98 * k, 'ruin_d').at(1.4, -3.7 + 1.15 * k) for k in range(4)),
        lathe([(0.42, 0.5), (0.5, 0.85), (0.3, 0.86)], ['gold_d', 'fire_d'], 8).at(1.4, -3.75),
    )
    shrine = join(
        block(2.4, 1.4, 1.3, 'ruin').at(0, 1.9, 3.95),
        box(0.85, 0.3, 1, 'ink', 0).at(0, 1.15, 3.95),
        block(2.9, 1.8, 0.3, 'ruin_hi').at(0, 1.9, 5.2),
    )
    eyes = [_seal(0.34).at(2.9 * s, -2.45, 0.5) for s in (-1, 1)]
    green = [
        moss(2, 1.6).at(-3, -1.5, 0.96),
        moss(1.6, 1.3).at(2.4, -0.7, 1.95),
        vine(1).at(3.3, -2.75, 0.95),
        vine(1.2).at(-2.2, -1.65, 1.95),
        fern(0.9, 1, 6).at(-4.7, -2.3),
    ]
    fallen = [
        block(0.8, 0.6, 0.45, 'ruin_hi').at(x, y, -0.05, rz=r)
        for x, y, r in ((2.6, -3.9, 30), (-2.5, -3.6, -20), (3.6, -3.4, 65))
    ]
    return join(*tiers, *steps, under, side.both(), shrine, *eyes, *green, *fallen).at(s=(1, 1, 0.8))


def desert_pyramid():
    return _of_stone(pyramid(), 'desert').recolor(leaf='sand', leaf_d='sand_d', leaf_deep='clay_d', leaf_hi='sand_hi')


def stone_ring():
    """Two gates in a ring of stones, and the sun in the middle, underfoot."""
    stone = partial(box, b=0.06, edge='ruin_hi', taper=0.86)

    def gate():
        post = stone(0.85, 0.7, 3.1, 'ruin').at(1.65)
        return join(post.both(), block(4.9, 0.85, 0.62, 'ruin_hi').at(0, 0, 3.05, ry=1.5), moss(1.2, 0.8).at(-1, 0, 3.66))

    g = join(gate().at(0, -3.7), gate().at(0, 3.7))
    for k, (angle, height, lean) in enumerate(
        ((-28, 2.5, 5), (5, 2.9, -4), (38, 2.2, 9), (142, 2.7, -6), (178, 3, 4), (212, 1.3, 22))
    ):
        g.add(stone(0.95, 0.65, height, SHADE[k % 3]).at(z=-0.15, rx=lean, rz=angle + 90).at(*polar(4.2, angle)))
    slab = join(lathe([(1.7, -0.1), (1.65, 0.07)], 'ruin_d', 12), sun(1.3, 'gold_d', rays=12).at(rx=-90).at(z=0.075))
    return g.add(slab, tuft(0.5, 1).at(3.7, -1.4), tuft(0.45, 2).at(-3.6, 2.2), fern(0.7, 1, 6).at(-4.6, -0.9))


MODELS = named('wonders', 'wonder', sunken_head, desert_head, ember_head, giant_hand, pyramid, desert_pyramid, stone_ring)
