"""Trees, bushes and what grows between them."""
import math
import random
from functools import partial

from mathutils import Vector

from kit import detail
from kit.foliage import blade, frond, leafy, oval_leaf, puff
from kit.geo import Geo, join
from kit.model import models
from kit.shapes import ball, chisel, crown, knob, lathe, polar, rod, spike, stack, tube

FRESH, DARK, DRY = ('leaf_hi', 'leaf', 'leaf_d'), ('leaf', 'leaf_d', 'leaf_deep'), ('straw_hi', 'straw', 'straw_d')
DEEP = ('leaf_d', 'leaf_deep', 'jungle')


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
    c = DEEP if dark else DARK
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
    light, middle, dark = DRY if dry else FRESH
    outer = crown(
        6,
        lambda k, r: blade(
            size * r.uniform(0.65, 0.95), size * 0.085, r.uniform(0.6, 0.9), (middle, middle if k % 2 else dark)
        ).at(y=size * 0.12),
        seed,
    )
    inner = crown(3, lambda k, r: blade(size * r.uniform(0.95, 1.25), size * 0.085, r.uniform(0.25, 0.45), (light, middle)), seed)
    return outer.add(inner.at(rz=30))


def flower(size=0.16, color='coral'):
    stem = rod((0, 0, 0), (0, 0, size * 1.45), 0.014, 'leaf_d', 3)
    return stem.add(_blossom(color, size).add(ball(size * 0.24, 'gold', 5, 2, 0.7).at(z=size * 0.1)).at(z=size * 1.4))


def foliage(size, seed, tones=FRESH, leaves=9, lumps=3):
    """A cloud of leaves about the origin: one mass, and smaller ones that hang around it."""
    rnd = random.Random(seed)
    g = puff(size * 0.36, seed, tones).at(z=size * 0.06)
    for k in range(lumps):
        place = polar(size * 0.29, 360 * k / lumps + 55 * seed + rnd.uniform(-15, 15), -size * 0.06)
        g.add(puff(size * rnd.uniform(0.21, 0.27), seed + k + 1, tones).at(*place))
    return g.add(leafy(g, (0, 0, 0), leaves, 0.04 + 0.2 * size, tones, seed))


def jungle_tree(height=3.0, seed=0, top=FRESH, below=DARK):
    """Buttress roots, a forked trunk, and a wide crown in two storeys."""
    fork = Vector((0.12, 0.04, height * 0.52))
    g = stack([(-0.05, 0.32, 0.32), (0.55, 0.22, 0.22), (fork.z, 0.19, 0.19, fork.y, fork.x), (height, 0.12, 0.12)], 'wood_d', 6)
    root = tube(
        [(0, 0.08, 0.85), (0, 0.26, 0.24), (0, 0.72, -0.04)], [0.08, (0.16, 0.1), 0.05], 'wood_d', 4, (1, 0, 0), (False, False)
    )
    g.add(crown(3, lambda k, r: root, seed), foliage(2.5, seed, top, 13).at(z=height + 0.2, s=(1, 1, 0.8)))
    for k in range(3):
        tip = polar(1.05, 120 * k + 55 * seed + 60, height - 0.4 - 0.14 * k)
        g.add(rod(fork, tip, [0.12, 0.07], 'wood_d', 4), foliage(1.9, seed + k + 1, below, 6, 1).at(*tip, s=(1, 1, 0.8)))
        if not detail.is_low():
            g.add(vine(0.9 + 0.2 * k).at(tip.x * 1.25, tip.y * 1.25, tip.z, rz=120 * k))
    return g


def vine(length, thickness=0.025):
    """Hangs down from the origin."""
    path = [Vector((0, 0, 0)), Vector((0.06, 0, -length * 0.6)), Vector((0, 0, -length))]
    g = tube(path, thickness, 'leaf_d', 3, (0, 1, 0), (False, True))
    return g.add(*(oval_leaf(0.22, FRESH).at(*place, rx=-35, rz=170 * k + 90) for k, place in enumerate(path[1:])))


def pine(height=3.2, seed=0, snow=False):
    g = lathe([(0.22, -0.05), (0.15, 0.3), (0.11, height * 0.4)], 'wood_deep', 7)
    for k, green in enumerate(('leaf_deep', 'cactus_d', 'cactus_d', 'cactus')):
        radius, foot, tall = 1.1 - 0.23 * k, height * (0.19 + 0.2 * k), height * (0.3 - 0.025 * k)
        profile = [(radius * 0.3, foot + 0.12), (radius, foot), (radius * 0.8, foot + tall * 0.2), (radius * 0.02, foot + tall)]
        tips = green if snow else 'cactus_hi' if k == 3 else 'cactus'
        tier = lathe(profile, ['jungle', tips, 'steam' if snow else green], 16)
        sides = len(tier.v) // 4
        for corner in tier.v[sides : 3 * sides : 2]:
            corner.xy *= 0.76
            corner.z += 0.08
        g.add(tier.at(rz=seed * 31 + k * 40))
    return g


def dead_tree(height=2.0, seed=0, color='wood_d'):
    """A leaning, twisted trunk whose limbs fork once more."""
    spine = [
        Vector(p) * height
        for p in ((0, 0, -0.03), (0.02, 0, 0.14), (0.1, 0.02, 0.36), (0, 0, 0.58), (-0.1, 0, 0.76), (-0.05, 0.03, 1))
    ]
    g = tube(spine, [0.27, 0.18, 0.15, 0.12, 0.075, 0.015], color, 6, (0, 1, 0))
    for start, heading, reach in ((spine[2], -10, 0.4), (spine[3], 110, 0.3), (spine[3], 215, 0.34)):
        heading, reach = heading + 17 * seed, reach * height
        elbow = start + polar(reach * 0.62, heading, reach * 0.22)
        wrist = elbow + polar(reach * 0.2, heading + 30, reach * 0.45)
        limb = [start, elbow, wrist, wrist + polar(reach * 0.35, heading, reach * 0.3)]
        g.add(tube(limb, [0.1, 0.075, 0.05, 0.012], color, 5, polar(1, heading + 90)))
        if not detail.is_low():
            g.add(spike(elbow, elbow + polar(reach * 0.55, heading - 35, reach * 0.12), 0.05, color))
    if not detail.is_low():
        g.add(crown(4, lambda k, r: spike((0, 0.06, 0.14), (0, 0.58, -0.03), 0.15, color), seed))
    return g


def banana_plant(seed=0):
    g = lathe([(0.15, -0.03), (0.11, 0.6), (0.07, 1.3)], ['cactus', 'cactus_hi'], 7)
    g.add(crown(6, lambda k, r: frond(1.45, 0.3, 50, -55, DEEP, 6, 0.95, 0.25, 0.02), seed).at(z=1.15))
    return g.add(crown(3, lambda k, r: frond(1.1, 0.24, 78, -5, DARK, 5, 0.95, 0.25, 0.02), seed + 1).at(z=1.2, rz=30))


def broadleaf(seed=0):
    def leaf(k, rnd):
        height = 0.35 + 0.22 * (k % 3)
        blade = frond(0.7, 0.3, 14, -42, DEEP if k % 3 < 2 else DARK, 4, 0.9, 0.22, 0.015)
        return join(rod((0, 0, 0), (0, 0.24, height), 0.018, 'leaf_d', 4), blade.at(0, 0.2, height))

    return crown(7, leaf, seed)


def bamboo(seed=0):
    rnd = random.Random(seed)
    g = Geo()
    for k in range(5):
        height = rnd.uniform(1.6, 2.6)
        joints = [0, height] if detail.is_low() else [height * t + d for t in (0.25, 0.5, 0.75) for d in (0, 0.05)]
        levels = [(0.065, z) for z in sorted({0, height, *joints})]
        cane = lathe(levels, ['leaf', 'straw_hi'], 5, (False, True))
        cane.add(
            crown(
                8 - 4 * detail.is_low(),
                lambda i, r: oval_leaf(r.uniform(0.45, 0.6), (FRESH, DARK)[i % 2], 0.15).at(
                    z=height - 0.45 * (i % 2) - 0.03, rx=r.uniform(-5, 35)
                ),
                seed + k,
            )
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
    return g.add(_blossom('pink').at(z=height, s=1.2))


def barrel_cactus():
    def one(r):
        return _ribbed([(0, 0, z * r) for z in (-0.1, 0.5, 1.1, 1.55, 1.7)], [r * k for k in (0.7, 1, 1, 0.62, 0.15)])

    return join(one(0.3), one(0.18).at(0.42, -0.12), one(0.13).at(-0.3, -0.28), _blossom('gold').at(z=0.5))


def _blossom(color, size=0.13):
    return crown(5, lambda k, r: oval_leaf(size, (color,) * 3, 0.36).at(rx=24))


def agave(seed=0):
    tones = ('cactus_hi', 'cactus', 'cactus_d')
    g = crown(8, lambda k, r: frond(0.75, 0.1, 32, 8, tones, 4, 0.95, -0.5, 0.05), seed)
    return g.add(crown(5, lambda k, r: frond(0.7, 0.09, 68, 45, tones, 4, 0.95, -0.5, 0.05), seed + 1))


def shrub(size=1.0, seed=0, tones=FRESH, berries=None):
    g = foliage(size * 1.2, seed, tones, 18, 4).at(z=size * 0.22)
    rays = [-polar(1, 137.5 * k, 0.35 + 0.16 * k) for k in range(11 if berries else 0)]
    return g.add(*[knob(g, (0, 0, size * 0.2), ray, 0.075, berries, 0.9, 6) for ray in rays])


def dry_shrub():
    """Bare twigs with the last of their leaves."""

    def twig(k, rnd):
        out = (0.42, 0.2)[k % 2] * rnd.uniform(0.85, 1.15)
        bend, tip = Vector((0, out * 0.6, 0.2)), Vector((rnd.uniform(-0.06, 0.06), out, 0.68 - out * 0.8))
        g = tube([(0, 0, -0.02), bend, tip], [0.035, 0.024, 0.01], 'wood_d', 3, (1, 0, 0), (False, False))
        leaves = [(tip, 45), (tip, -45)] + ([] if detail.is_low() else [(tip, 0), (bend, 70), (bend, -70)])
        return g.add(
            *(
                oval_leaf(rnd.uniform(0.15, 0.2), DRY if k % 2 else ('straw', 'clay', 'straw_d'), 0.26).at(*place, rx=25, rz=turn)
                for place, turn in leaves
            )
        )

    return crown(8, twig, 9)


def flowers(color, seed=0):
    leaves = crown(7, lambda k, r: oval_leaf(r.uniform(0.28, 0.36), DARK, 0.26).at(z=0.02, rx=20), seed)
    stalks = ((0.18, 0.07, 90), (0.14, 0.13, -30), (0.12, 0.13, 210))
    return leaves.add(*(flower(size, color).at(out, ry=18).at(rz=turn + 40 * seed) for size, out, turn in stalks))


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
    'jungle_tree_1': partial(jungle_tree, 2.5, 6, DARK, DEEP),
    'pine_0': partial(pine, 3.4, 1),
    'pine_1': partial(pine, 2.7, 2),
    'pine_snowy': partial(pine, 3.2, 3, True),
    'dead_tree_0': partial(dead_tree, 2.2, 1),
    'dead_tree_1': partial(dead_tree, 1.7, 2, 'rock'),
    'banana_plant': banana_plant,
    'broadleaf': broadleaf,
    'bamboo': bamboo,
    'reeds': reeds,
    'fern_0': partial(fern, 0.75, 1),
    'fern_1': partial(fern, 0.9, 3, dark=True),
    'bush_0': partial(bush, 0.95, 1),
    'bush_1': partial(bush, 0.85, 2, True),
    'shrub_0': partial(shrub, 1.0, 1, DARK),
    'shrub_1': partial(shrub, 0.9, 5, ('cactus', 'cactus_d', 'leaf_deep')),
    'shrub_dry': dry_shrub,
    'cactus_0': cactus,
    'cactus_1': partial(cactus, 1.3, 1),
    'barrel_cactus': barrel_cactus,
    'agave': agave,
    'flowers_red': partial(flowers, 'coral'),
    'flowers_pink': partial(flowers, 'pink', 1),
    'flowers_white': partial(flowers, 'cream', 2),
    'toadstools': toadstools,
    'tuft_0': partial(tuft, 0.34, 1),
    'tuft_1': partial(tuft, 0.46, 2),
    'tuft_dry': partial(tuft, 0.36, 3, True),
}
MODELS = models('plants', 'plant', PLANTS, has_far_twin=True)
