"""Trousers and footwear. All trousers bring the bare leg down to the ankle, so that any shoe fits any of them."""
from functools import partial

from mathutils import Vector

from kit.geo import Geo, join
from kit.shapes import ball, decal, polar, prism, stack, tube
from people.body import TINTED
from rigs.humanoid import ANKLE, HIP, KNEE

THIGH, SHIN, FOOT = 'Thigh_L', 'Shin_L', 'Foot_L'
ABOVE_KNEE, BELOW_KNEE = {THIGH: .6, SHIN: .4}, {THIGH: .25, SHIN: .75}
FRONT, X = (0, 1, 0), ANKLE.x
UP = Vector((0, 0, 1))
SOLE = [(0, .105), (.052, .09), (.07, .02), (.084, -.09), (.066, -.172), (.02, -.198), (-.035, -.188), (-.07, -.12), (-.07, .02), (-.05, .09)]


def trousers(color, patch=None, knee_pad=None, skin=TINTED):
    path = [HIP + UP * .02, HIP.lerp(KNEE, .45), KNEE + UP * .02, KNEE - UP * .04, KNEE.lerp(ANKLE, .45)]
    leg = tube(path, [.07, .088, .08, .074, .062], color, 8, FRONT, weights=[{'Hips': .5, THIGH: .5}, THIGH, ABOVE_KNEE, BELOW_KNEE, SHIN])
    if patch:
        leg.add(decal(leg, (.1, -.1, .36), FRONT, (.036, .032), patch, n=4, lift=.008).bone(ABOVE_KNEE))
    if knee_pad:
        leg.add(ball(.062, knee_pad, 6, 2, .5).at(.1, -.085, .32, rx=90).bone(ABOVE_KNEE))
    calf = tube([KNEE.lerp(ANKLE, .4), ANKLE], [.056, .048], skin.base, 6, FRONT, (False, False)).bone(SHIN)
    return join(_seat(color), leg.add(calf).both())


def shorts(color, cuff, skin=TINTED):
    path = [HIP + UP * .02] + [HIP.lerp(KNEE, t) for t in (.4, .62, .63, .86)]
    leg = tube(path, [.07, .086, .086, .096, .096], [color, color, cuff, cuff], 8, FRONT, weights=[{'Hips': .5, THIGH: .5}] + [THIGH] * 4)
    return join(_seat(color), leg.add(_bare_leg(skin)).both())


def skirt(colors, under, skin=TINTED):
    """Loose strips, each following the thigh beneath it."""
    g = _seat(under)
    for k in range(10):
        angle = 36 * k + 18
        corners = [polar(.15, angle - 20, .58), polar(.225, angle - 17, .39), polar(.245, angle, .33), polar(.225, angle + 17, .39), polar(.15, angle + 20, .58)]
        strip = Geo([(p.x, p.y * .8, p.z) for p in corners], [range(5)], colors[k % len(colors)])
        thigh = 'Thigh_L' if corners[2].x > 0 else 'Thigh_R'
        strip.w = [{'Hips': 1} if p.z > .5 else {'Hips': .3, thigh: .7} for p in strip.v]
        g.add(strip.two_sided())
    thigh = tube([HIP, HIP.lerp(KNEE, .72)], [.07, .072], under, 7, FRONT).bone(THIGH)
    return g.add(thigh.add(_bare_leg(skin)).both())


def _seat(color):
    return stack([(.46, .15, .11), (.53, .15, .112), (.62, .125, .098)], color, 10, 2.3).bone('Hips')


def _bare_leg(skin):
    path = [HIP.lerp(KNEE, .7), KNEE + UP * .02, KNEE - UP * .04, ANKLE]
    return tube(path, [.066, .063, .06, .048], skin.base, 7, FRONT, (False, False), weights=[THIGH, ABOVE_KNEE, BELOW_KNEE, SHIN])


def boots(color='wood_d', cuff='wood', sole='wood_deep', top=.25, toe=None):
    levels = [(.05, .068, .08, .01, X), (.11, .068, .074, .012, X), (top - .05, .082, .082, .006, X), (top - .045, .093, .093, .005, X), (top, .097, .097, .004, X)]
    shaft = stack(levels, [color, color, cuff, cuff], 8, 2.2, [FOOT, {FOOT: .6, SHIN: .4}, SHIN, SHIN, SHIN], (False, True))
    return shaft.add(_foot([color, color, color, toe or color]), _sole(sole)).both()


def sandals(strap='wood_d', sole='straw', skin=TINTED):
    ankle = stack([(.06, .056, .062, .014, X), (.105, .056, .058, .014, X), (.135, .057, .058, .014, X)], [skin.base, strap], 7, weights=[FOOT, FOOT, SHIN])
    across = tube([(X + .004, -.05, .064), (X + .006, -.09, .058)], [(.073, .056), (.072, .05)], strap, 8, p=2.5, turn=.5).bone(FOOT)
    return ankle.add(_foot(skin.base, .86), across, _sole(sole)).both()


def wraps(color='cream', binding='coral', sole='wood'):
    heights = (.05, .11, .135, .17, .195)
    shaft = stack([(z, .066, .072 - z * .03, .012, X) for z in heights], [color, binding], 7, weights=[FOOT, {FOOT: .6, SHIN: .4}, SHIN, SHIN, SHIN], caps=(False, True))
    return shaft.add(_foot([color, color, binding, color], .93), _sole(sole)).both()


def _foot(color, size=1.0):
    path = [(X, .09, .068), (X, .05, .078), (X + .004, -.05, .076), (X + .008, -.125, .062), (X + .008, -.178, .05)]
    radii = [(.05, .04), (.07, .06), (.077, .062), (.074, .05), (.04, .028)]
    return tube([(x, y, z * size) for x, y, z in path], [(a * size, b * size) for a, b in radii], color, 8, p=2.5, turn=.5).bone(FOOT)


def _sole(color):
    return prism(SOLE, .034, color).at(rx=-90).at(X, 0, .017).bone(FOOT)


def pants_variants(sex):
    long = partial(trousers, 'navy' if sex == 'male' else 'cactus_d', 'water_d' if sex == 'male' else 'straw')
    short = partial(shorts, *(('straw_d', 'straw') if sex == 'male' else ('navy', 'navy_d')))
    kilt = partial(skirt, ('straw', 'straw_hi'), 'wood_d')
    return [long, short, kilt] if sex == 'male' else [short, long, kilt]


def boots_variants(sex):
    return [partial(boots, top=.235 if sex == 'male' else .27), sandals, wraps]
