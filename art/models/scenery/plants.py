"""Trees, bushes and what grows between them."""
import math
import random
from functools import partial

from mathutils import Vector

from kit import detail
from kit.foliage import frond
from kit.geo import Geo, join
from kit.model import models
from kit.shapes import ball, chisel, crown, knob, lathe, polar, rod, spike, stack, tube

FRESH, DARK, DRY = ('leaf_hi', 'leaf', 'leaf_d'), ('leaf', 'leaf_d', 'leaf_deep'), ('straw_hi', 'straw', 'straw_d')


def palm(height=3.0, lean=0.8, seed=0, fronds=8):
    rnd = random.Random(seed)
    at = lambda t: Vector((lean * t * t, 0, height * t - 0.12 * lean * t * t))
    g = Geo()
    k = 8
    for i in range(k):
        a, b = at(i / k), at((i + 1) / k + 0.012)
        r = 0.17 - 0.075 * (i / k) ** 0.7 + (0.07 if i == 0 else 0)
        g.add(
            tube(
                [a, b], [r * 0.86, r * 1.14 if i else r * 0.95], 'wood' if i % 2 else 'wood_d', 7, (0, 1, 0), turn=i * 0.5
            ).paint(lambda c, n, s, m=(a + b) / 2: 'wood_hi' if n.z > 0.8 else s)
        )
    top = at(1) + Vector((0, 0, 0.02))
    for i in range(3):
        t = math.tau * i / 3 + 0.5
        g.add(ball(0.1, 'wood_deep', 6, 4).at(top.x + 0.15 * math.cos(t), top.y + 0.15 * math.sin(t), top.z - 0.12))
    leaf = lambda k, r: frond(
        1.55 + r.uniform(-0.12, 0.12),
        0.3,
        32 + r.uniform(-8, 8),
        -62 + r.uniform(-8, 8),
        ('leaf', 'leaf_d', 'leaf_deep'),
        7,
        0.5,
        0.42,
    )
    young = lambda k, r: frond(0.95, 0.19, 62, -22, ('leaf_hi', 'leaf', 'leaf_d'), 5, 0.5, 0.4)
    return g.add(
        crown(fronds, leaf, seed=seed).at(*top),
        crown(3, young, seed=seed + 5).at(top.x, top.y, top.z + 0.03, rz=rnd.uniform(0, 90)),
    )


def fern(size=0.7, seed=0, count=8, dark=False):
    c = ('leaf_d', 'leaf_deep', 'jungle') if dark else ('leaf', 'leaf_d', 'leaf_deep')
    low = lambda k, r: frond(size * r.uniform(0.9, 1.1), size * 0.19, 52, -38, c, 5, 0.45, 0.4, 0.015)
    top = lambda k, r: frond(size * 0.62, size * 0.13, 72, 10, ('leaf_hi', 'leaf', 'leaf_d'), 4, 0.45, 0.4, 0.012)
    return crown(count, low, seed=seed).add(crown(4, top, seed=seed + 3).at(rz=20))


def bush(size=0.7, seed=0, dark=False):
    """Rosette of broad leaves in three tiers, darkest below."""
    tone = ('jungle', 'leaf_deep', 'leaf_d', 'leaf') if dark else ('leaf_deep', 'leaf_d', 'leaf', 'leaf_hi')
    g = chisel((size * 0.62, size * 0.62, size * 0.42), seed, tone[0], 8, 0)
    for k, (count, ln, rise, fall, z) in enumerate(((9, 0.78, 26, -52, 0.1), (7, 0.66, 48, -38, 0.24), (5, 0.46, 74, -8, 0.34))):
        c = (tone[k + 1], tone[k], tone[0])
        g.add(
            crown(
                count,
                lambda i, r: frond(size * ln * r.uniform(0.88, 1.1), size * 0.17, rise, fall, c, 4, 0.92, 0.3, 0.014),
                seed=seed + k,
            ).at(z=z * size, rz=k * 17)
        )
    return g


def tuft(size=0.3, seed=0, dry=False):
    c = ('straw_hi', 'straw', 'straw_d') if dry else ('grass_hi', 'grass', 'grass_d')
    return crown(
        6,
        lambda k, r: frond(size * r.uniform(0.8, 1.2), size * 0.1, 80 - 14 * (k % 2), 25 - 30 * (k % 2), c, 3, 0.8, 0.5, 0.01),
        seed=seed,
    )


def flower(size=0.16, color='coral'):
    g = tube([(0, 0, 0), (0, 0, size * 1.5)], [0.015, 0.012], 'leaf_d', 4, (0, 1, 0))
    g.add(
        crown(5, lambda k, r: frond(size, size * 0.42, 35, -15, (color, color, color + '_d'), 2, 0.9, 0.1, 0.01)).at(z=size * 1.4)
    )
    return g.add(ball(size * 0.22, 'gold', 6, 3).at(z=size * 1.55))


def foliage_ball(size, seed, tones=FRESH, leaves=7):
    """A round mass of leaves about the origin, light on top and dark below, with single leaves breaking its outline."""
    rnd = random.Random(seed)
    radius = size / 2
    g = ball(radius, tones[1], 8, 4, 0.72).at(rz=seed * 47)
    for corner in g.v:
        corner *= rnd.uniform(0.92, 1.08)
    g.paint(lambda c, n, s: tones[0] if n.z > 0.75 else tones[1] if n.z > 0.1 else tones[2])
    if detail.is_low():
        leaves //= 2
    length = 0.2 + 0.16 * size
    outline = [
        (0, 0, 0),
        (length * 0.36, length * 0.45, -length * 0.2),
        (0, length * 1.1, -length * 0.16),
        (-length * 0.36, length * 0.45, -length * 0.2),
    ]
    for k in range(leaves):
        high = k % 2
        leaf = Geo(outline, [(0, 1, 2), (0, 2, 3), (0, 3, 1), (1, 3, 2)], [tones[1 - high], tones[2 - high], tones[2], tones[2]])
        g.add(
            leaf.at(0, radius * (0.82 - 0.42 * high), radius * (0.24 + 0.4 * high), rx=8 * high).at(
                rz=360 * k / leaves + rnd.uniform(-12, 12)
            )
        )
    return g


def jungle_tree(height=3.0, seed=0, tones=DARK):
    rnd = random.Random(seed)
    g = stack([(-0.05, 0.34, 0.34), (0.5, 0.24, 0.24), (height * 0.55, 0.19, 0.19, 0.06, 0.1), (height, 0.15, 0.15)], 'wood_d', 7)
    g.add(
        crown(
            4,
            lambda k, r: tube(
                [(0, 0.1, 0.7), (0, 0.3, 0.22), (0, 0.72, -0.04)],
                [(0.08, 0.12), (0.09, 0.13), (0.04, 0.04)],
                'wood_deep',
                4,
                (1, 0, 0),
            ),
            seed,
        )
    )
    g.add(foliage_ball(2.0, seed, (FRESH[0], *tones[:2])).at(z=height + 0.45))
    for k in range(4):
        tip = polar(rnd.uniform(0.85, 1.05), 90 * k + rnd.uniform(-20, 20), height - rnd.uniform(0.05, 0.4))
        g.add(
            rod((0.05, 0.03, height * 0.55), tip, [0.1, 0.06], 'wood_d', 5),
            foliage_ball(rnd.uniform(1.35, 1.6), seed + k + 1, tones, 5).at(*tip),
        )
        if not detail.is_low():
            g.add(vine(rnd.uniform(0.8, 1.4)).at(tip.x * 1.35, tip.y * 1.35, tip.z - 0.3, rz=90 * k))
    return g


def vine(length):
    """Hangs down from the origin."""
    g = tube([(0, 0, 0), (0.05, 0, -length / 2), (0, 0, -length)], 0.02, 'leaf_deep', 3, (0, 1, 0))
    return g.add(*(frond(0.24, 0.08, 0, -50, FRESH, 2, 0.9, 0.2, 0.01).at(0.02, 0, -length * t, rz=400 * t) for t in (0.98,)))


def pine(height=3.2, seed=0, snow=False):
    g = lathe([(0.22, -0.05), (0.15, 0.3), (0.11, height * 0.4)], 'wood_deep', 7)
    for k in range(4):
        radius, foot, tall = 1.1 - 0.23 * k, height * (0.19 + 0.185 * k), height * (0.33 - 0.02 * k)
        colors = [
            'jungle',
            'leaf_deep' if k % 2 == 0 else 'cactus_d',
            'steam' if snow else 'cactus_d' if k % 2 == 0 else 'cactus',
        ]
        tier = lathe(
            [(radius * 0.3, foot + 0.1), (radius, foot), (radius * 0.66, foot + tall * 0.36), (radius * 0.04, foot + tall)],
            colors,
            16,
        )
        sides = len(tier.v) // 4
        for corner in tier.v[sides : 2 * sides : 2]:
            corner.xy *= 0.8
            corner.z += 0.1
        g.add(tier.at(rz=seed * 31 + k * 40))
    return g


def dead_tree(height=2.0, seed=0, color='wood_deep'):
    rnd = random.Random(seed)
    g = stack(
        [(-0.05, 0.26, 0.24), (0.25, 0.16, 0.16), (height * 0.55, 0.12, 0.12, 0.04, 0.12), (height, 0.03, 0.03, 0, -0.05)],
        color,
        7,
    )
    for k in range(4):
        start = Vector((0.07, 0.02, height * (0.35 + 0.12 * k)))
        elbow = start + polar(0.5 - 0.06 * k, k * 140 + rnd.uniform(0, 30), 0.2)
        tip = elbow + polar(0.22, k * 140, 0.48)
        g.add(tube([start, elbow, tip], [0.08, 0.055, 0.012], color, 5, (1, 1, 0)))
        if not detail.is_low():
            g.add(spike(elbow, elbow + polar(0.36, k * 140 + 50, 0.08), 0.035, color))
    return g


def banana_plant(seed=0):
    g = lathe([(0.15, -0.03), (0.11, 0.6), (0.07, 1.3)], ['cactus', 'cactus_hi'], 7)
    g.add(crown(6, lambda k, r: frond(1.45, 0.3, 50, -55, DARK, 6, 0.95, 0.25, 0.02), seed).at(z=1.15))
    return g.add(crown(3, lambda k, r: frond(1.1, 0.24, 78, -5, FRESH, 5, 0.95, 0.25, 0.02), seed + 1).at(z=1.2, rz=30))


def broadleaf(seed=0):
    def leaf(k, rnd):
        height = 0.35 + 0.22 * (k % 3)
        blade = frond(0.7, 0.3, 14, -42, DARK if k % 3 < 2 else FRESH, 4, 0.9, 0.22, 0.015)
        return join(rod((0, 0, 0), (0, 0.24, height), 0.018, 'leaf_d', 4), blade.at(0, 0.2, height))

    return crown(7, leaf, seed)


def bamboo(seed=0):
    rnd = random.Random(seed)
    g = Geo()
    for k in range(5):
        height = rnd.uniform(1.6, 2.6)
        joints = [0, height] if detail.is_low() else [height * t + d for t in (0.25, 0.5, 0.75) for d in (0, 0.05)]
        levels = [(0.055, z) for z in sorted({0, height, *joints})]
        cane = lathe(levels, ['leaf', 'straw_hi'], 5, (False, True))
        cane.add(
            crown(3, lambda i, r: frond(0.6, 0.08, 45, -30, FRESH, 3, 0.9, 0.3, 0.01).at(z=height - 0.3 * i - 0.05), seed + k)
        )
        g.add(cane.at(0.2, ry=rnd.uniform(2, 9)).at(rz=72 * k))
    return g


def reeds(seed=0):
    g = crown(7, lambda k, r: frond(r.uniform(0.7, 1.0), 0.04, 86, 45, FRESH, 4, 0.9, 0.5, 0.01).at(0, 0.06), seed)
    stalk = lathe(
        [(0.012, 0), (0.012, 0.85), (0.04, 0.87), (0.04, 1.06), (0.008, 1.1)], ['leaf_d', 'wood_d', 'wood_d', 'wood_d'], 5
    )
    return g.add(*(stalk.at(0.05, ry=8, s=1 - 0.12 * k).at(rz=120 * k) for k in range(3)))


def _ribbed(path, radii):
    return tube(path, radii, lambda i, j: 'cactus' if j % 2 else 'cactus_hi' if i == len(path) - 2 else 'cactus_d', 10, (0, 1, 0))


def cactus(height=1.9, arms=2):
    g = _ribbed([(0, 0, z) for z in (-0.03, 0.3, height - 0.2, height - 0.05, height)], [0.17, 0.21, 0.21, 0.15, 0.05])
    for k in range(arms):
        z = height * (0.36 + 0.17 * k)
        arm = _ribbed(
            [(0.1, 0, z), (0.38, 0, z + 0.02), (0.5, 0, z + 0.17), (0.51, 0, z + 0.52), (0.51, 0, z + 0.62)],
            [0.11, 0.12, 0.125, 0.125, 0.04],
        )
        g.add(arm.at(rz=175 * k))
    return g.add(_blossom('pink').at(0.04, -0.04, height - 0.03))


def barrel_cactus():
    def one(r):
        return _ribbed([(0, 0, z * r) for z in (-0.1, 0.5, 1.1, 1.55, 1.7)], [r * k for k in (0.7, 1, 1, 0.62, 0.15)])

    return join(one(0.3), one(0.18).at(0.42, -0.12), one(0.13).at(-0.3, -0.28), _blossom('gold').at(z=0.5))


def _blossom(color):
    return crown(5, lambda k, r: frond(0.13, 0.05, 45, 5, (color, color, color), 2, 0.9, 0.1, 0.01))


def agave(seed=0):
    tones = ('cactus_hi', 'cactus', 'cactus_d')
    g = crown(8, lambda k, r: frond(0.75, 0.1, 32, 8, tones, 4, 0.95, -0.5, 0.05), seed)
    return g.add(crown(5, lambda k, r: frond(0.7, 0.09, 68, 45, tones, 4, 0.95, -0.5, 0.05), seed + 1))


def shrub(size=1.0, seed=0, tones=FRESH, berries=None):
    g = Geo()
    for k, (x, y, share) in enumerate(((0, 0.08, 1), (0.4, -0.14, 0.7), (-0.38, -0.16, 0.62))):
        mass = foliage_ball(size * share, seed + k, tones, 14 - 2 * k).at(x * size, y * size, size * share * 0.28)
        g.add(mass)
        for i in range(5 - k if berries else 0):
            ray = polar(1, 200 + 68 * i + 30 * k, 0.5 + 0.6 * (i % 2))
            g.add(knob(mass, (x * size, y * size, size * share * 0.3), -ray, 0.06, berries, 0.9, 5))
    return g


def flowers(color, seed=0):
    spots = ((0, 0, 0.17), (0.24, -0.12, 0.13), (-0.16, -0.2, 0.11))
    return join(tuft(0.3, seed), *(flower(size, color).at(x, y) for x, y, size in spots))


def toadstools():
    def one(h, r):
        return lathe(
            [(r * 0.3, 0), (r * 0.25, h), (r, h - 0.01), (r * 0.75, h + r * 0.45), (r * 0.2, h + r * 0.65)],
            ['cream', 'cream_d', 'orange_d', 'orange'],
            8,
        )

    return join(one(0.24, 0.18), one(0.15, 0.12).at(0.22, -0.1, ry=14), one(0.1, 0.09).at(-0.15, -0.15, ry=-14))


PLANTS = {
    'palm_0': partial(palm, 3.0, 0.8, 1),
    'palm_1': partial(palm, 2.4, 0.4, 2),
    'palm_2': partial(palm, 3.4, 1.1, 3),
    'jungle_tree_0': partial(jungle_tree, 2.9, 1),
    'jungle_tree_1': partial(jungle_tree, 2.3, 6, ('leaf_d', 'leaf_deep', 'jungle')),
    'pine_0': partial(pine, 3.4, 1),
    'pine_1': partial(pine, 2.7, 2),
    'pine_snowy': partial(pine, 3.2, 3, True),
    'dead_tree_0': partial(dead_tree, 2.2, 1),
    'dead_tree_1': partial(dead_tree, 1.7, 2, 'rope'),
    'banana_plant': banana_plant,
    'broadleaf': broadleaf,
    'bamboo': bamboo,
    'reeds': reeds,
    'fern_0': partial(fern, 0.75, 1),
    'fern_1': partial(fern, 0.9, 3, dark=True),
    'bush_0': partial(bush, 0.95, 1),
    'bush_1': partial(bush, 0.85, 2, True),
    'shrub_0': partial(shrub, 1.0, 1),
    'shrub_1': partial(shrub, 0.9, 5, ('cactus', 'cactus_d', 'leaf_deep')),
    'shrub_dry': partial(shrub, 0.75, 9, DRY),
    'cactus_0': cactus,
    'cactus_1': partial(cactus, 1.3, 1),
    'barrel_cactus': barrel_cactus,
    'agave': agave,
}
SMALL_PLANTS = {
    'tuft_0': partial(tuft, 0.34, 1),
    'tuft_1': partial(tuft, 0.46, 2),
    'tuft_dry': partial(tuft, 0.36, 3, True),
    'flowers_red': partial(flowers, 'coral'),
    'flowers_pink': partial(flowers, 'pink', 1),
    'flowers_white': partial(flowers, 'cream', 2),
    'toadstools': toadstools,
}
MODELS = models('plants', 'plant', PLANTS, has_far_twin=True) + models('plants', 'plant', SMALL_PLANTS)
