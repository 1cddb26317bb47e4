"""Trousers and footwear. All trousers bring the bare leg down to the ankle, so that any shoe fits any of them."""
from functools import partial

from mathutils import Vector

from kit.geo import Geo, join
from kit.shapes import ball, decal, polar, prism, stack, tube
from people.body import TINTED
from rigs.humanoid import ANKLE, HIP, KNEE

THIGH, SHIN, FOOT = 'Thigh_L', 'Shin_L', 'Foot_L'
ABOVE_KNEE, BELOW_KNEE = {THIGH: 0.6, SHIN: 0.4}, {THIGH: 0.25, SHIN: 0.75}
FRONT, X = (0, 1, 0), ANKLE.x
UP = Vector((0, 0, 1))
SOLE = [
    (0, 0.105),
    (0.052, 0.09),
    (0.07, 0.02),
    (0.084, -0.09),
    (0.066, -0.172),
    (0.02, -0.198),
    (-0.035, -0.188),
    (-0.07, -0.12),
    (-0.07, 0.02),
    (-0.05, 0.09),
]


def trousers(color, patch=None, knee_pad=None, skin=TINTED):
    path = [HIP + UP * 0.02, HIP.lerp(KNEE, 0.45), KNEE + UP * 0.02, KNEE - UP * 0.04, KNEE.lerp(ANKLE, 0.45)]
    leg = tube(
        path,
        [0.07, 0.088, 0.08, 0.074, 0.062],
        color,
        8,
        FRONT,
        weights=[{'Hips': 0.5, THIGH: 0.5}, THIGH, ABOVE_KNEE, BELOW_KNEE, SHIN],
    )
    if patch:
        leg.add(decal(leg, (0.1, -0.1, 0.36), FRONT, (0.036, 0.032), patch, n=4, lift=0.008).bone(ABOVE_KNEE))
    if knee_pad:
        leg.add(ball(0.062, knee_pad, 6, 2, 0.5).at(0.1, -0.085, 0.32, rx=90).bone(ABOVE_KNEE))
    calf = tube([KNEE.lerp(ANKLE, 0.4), ANKLE], [0.056, 0.048], skin.base, 6, FRONT, (False, False)).bone(SHIN)
    return join(_seat(color), leg.add(calf).both())


def shorts(color, cuff, skin=TINTED):
    path = [HIP + UP * 0.02] + [HIP.lerp(KNEE, t) for t in (0.4, 0.62, 0.63, 0.86)]
    leg = tube(
        path,
        [0.07, 0.086, 0.086, 0.096, 0.096],
        [color, color, cuff, cuff],
        8,
        FRONT,
        weights=[{'Hips': 0.5, THIGH: 0.5}] + [THIGH] * 4,
    )
    return join(_seat(color), leg.add(_bare_leg(skin)).both())


def skirt(colors, under, skin=TINTED):
    """Loose strips, each following the thigh beneath it."""
    g = _seat(under)
    for k in range(10):
        angle = 36 * k + 18
        corners = [
            polar(0.15, angle - 20, 0.58),
            polar(0.225, angle - 17, 0.39),
            polar(0.245, angle, 0.33),
            polar(0.225, angle + 17, 0.39),
            polar(0.15, angle + 20, 0.58),
        ]
        strip = Geo([(p.x, p.y * 0.8, p.z) for p in corners], [range(5)], colors[k % len(colors)])
        thigh = 'Thigh_L' if corners[2].x > 0 else 'Thigh_R'
        strip.w = [{'Hips': 1} if p.z > 0.5 else {'Hips': 0.3, thigh: 0.7} for p in strip.v]
        g.add(strip.two_sided())
    thigh = tube([HIP, HIP.lerp(KNEE, 0.72)], [0.07, 0.072], under, 7, FRONT).bone(THIGH)
    return g.add(thigh.add(_bare_leg(skin)).both())


def _seat(color):
    return stack([(0.46, 0.15, 0.11), (0.53, 0.15, 0.112), (0.62, 0.125, 0.098)], color, 10, 2.3).bone('Hips')


def _bare_leg(skin):
    path = [HIP.lerp(KNEE, 0.7), KNEE + UP * 0.02, KNEE - UP * 0.04, ANKLE]
    return tube(
        path, [0.066, 0.063, 0.06, 0.048], skin.base, 7, FRONT, (False, False), weights=[THIGH, ABOVE_KNEE, BELOW_KNEE, SHIN]
    )


def boots(color='wood_d', cuff='wood', sole='wood_deep', top=0.25, toe=None):
    levels = [
        (0.05, 0.068, 0.08, 0.01, X),
        (0.11, 0.068, 0.074, 0.012, X),
        (top - 0.05, 0.082, 0.082, 0.006, X),
        (top - 0.045, 0.093, 0.093, 0.005, X),
        (top, 0.097, 0.097, 0.004, X),
    ]
    shaft = stack(levels, [color, color, cuff, cuff], 8, 2.2, [FOOT, {FOOT: 0.6, SHIN: 0.4}, SHIN, SHIN, SHIN], (False, True))
    return shaft.add(_foot([color, color, color, toe or color]), _sole(sole)).both()


def sandals(strap='wood_d', sole='straw', skin=TINTED):
    ankle = stack(
        [(0.06, 0.056, 0.062, 0.014, X), (0.105, 0.056, 0.058, 0.014, X), (0.135, 0.057, 0.058, 0.014, X)],
        [skin.base, strap],
        7,
        weights=[FOOT, FOOT, SHIN],
    )
    across = tube(
        [(X + 0.004, -0.05, 0.064), (X + 0.006, -0.09, 0.058)], [(0.073, 0.056), (0.072, 0.05)], strap, 8, p=2.5, turn=0.5
    ).bone(FOOT)
    return ankle.add(_foot(skin.base, 0.86), across, _sole(sole)).both()


def wraps(color='cream', binding='coral', sole='wood'):
    heights = (0.05, 0.11, 0.135, 0.17, 0.195)
    shaft = stack(
        [(z, 0.066, 0.072 - z * 0.03, 0.012, X) for z in heights],
        [color, binding],
        7,
        weights=[FOOT, {FOOT: 0.6, SHIN: 0.4}, SHIN, SHIN, SHIN],
        caps=(False, True),
    )
    return shaft.add(_foot([color, color, binding, color], 0.93), _sole(sole)).both()


def _foot(color, size=1.0):
    path = [(X, 0.09, 0.068), (X, 0.05, 0.078), (X + 0.004, -0.05, 0.076), (X + 0.008, -0.125, 0.062), (X + 0.008, -0.178, 0.05)]
    radii = [(0.05, 0.04), (0.07, 0.06), (0.077, 0.062), (0.074, 0.05), (0.04, 0.028)]
    return tube([(x, y, z * size) for x, y, z in path], [(a * size, b * size) for a, b in radii], color, 8, p=2.5, turn=0.5).bone(
        FOOT
    )


def _sole(color):
    return prism(SOLE, 0.034, color).at(rx=-90).at(X, 0, 0.017).bone(FOOT)


def pants_variants(sex):
    long = partial(trousers, 'navy' if sex == 'male' else 'cactus_d', 'water_d' if sex == 'male' else 'straw')
    short = partial(shorts, *(('straw_d', 'straw') if sex == 'male' else ('navy', 'navy_d')))
    kilt = partial(skirt, ('straw', 'straw_hi'), 'wood_d')
    return [long, short, kilt] if sex == 'male' else [short, long, kilt]


def boots_variants(sex):
    return [partial(boots, top=0.235 if sex == 'male' else 0.27), sandals, wraps]
