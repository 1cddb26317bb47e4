"""Hair: a shell cut from the skull, with a few big locks that break its outline."""
import math

from mathutils import Vector

from kit.geo import join
from kit.shapes import ball, tube
from people.body import skull

TINTED = ('tint_hair', 'tint_hair_d')


def lock(a0, e0, a1, e1, r, color, lift=.1, tip=.16):
    """One chunk of hair that runs over the skull from (azimuth, elevation) to
    another; -90 is the face, 90 the neck.  lift/tip: height above the skull."""
    way = [Vector((math.cos(math.radians(e)) * math.cos(math.radians(a)), math.cos(math.radians(e)) * math.sin(math.radians(a)), math.sin(math.radians(e))))
           for a, e in ((a0, e0), (a1, e1))]
    pts = []
    for t in (0, .35, .7, 1):
        u, k = way[0].slerp(way[1], t), 1 + lift + (tip - lift) * t * t
        pts.append((.234 * k * u.x, .216 * k * u.y, 1.24 + .245 * k * u.z))
    mid = Vector(pts[1]) - Vector((0, 0, 1.2))
    return tube(pts, [(r * .7, r * .5), (r, r * .62), (r * .82, r * .5), (r * .1, r * .08)], color, 6, mid, (True, False))


def shell(color, size=1.085, brow=1.33, nape=1.065):
    return skull(size, color).cut((0, -.1, brow), (0, -.96, -1)).cut((0, .02, nape), (0, -.1, -1))


def band(color, low=1.345, high=1.41, size=1.125):
    return skull(size, color).cut((0, 0, low), (0, -.34, -1)).cut((0, 0, high), (0, .34, 1))


def tousled(colors=TINTED):
    g = shell(colors[1], 1.09)
    ends = ((-92, 30), (-58, 25), (-24, 12), (12, 0), (48, -12), (86, -18), (124, -12), (162, 0), (-162, 14), (-126, 26))
    for k, (azimuth, elevation) in enumerate(ends):
        g.add(lock(100 - azimuth * .25, 62, azimuth, elevation, .105, colors[k % 3 == 1], .075, .2))
    return g.add(lock(95, 66, -75, 60, .085, colors[0], .1, .4), lock(60, 66, -35, 55, .075, colors[0], .1, .33)).bone('Head')


def quiff(colors=TINTED):
    g = shell(colors[1], 1.06, 1.35, 1.1)
    for azimuth in (-130, -90, -50):
        g.add(lock(-azimuth, 40, azimuth, 44, .1, colors[0], .06, .5))
    for azimuth in (20, 90, 160):
        g.add(lock(azimuth, 5, azimuth, 62, .085, colors[0], .02, .38))
    return g.add(lock(-20, 32, -14, -18, .05, colors[1], .04, .06).both()).bone('Head')


def topknot(colors=TINTED):
    g = shell(colors[1], 1.07, 1.34)
    for azimuth in (-122, -58, 0, 180):
        g.add(lock(azimuth, 30 if azimuth < 0 else 10, 90, 66, .09, colors[0], .05, .1))
    knot = tube([(0, .08, 1.48), (0, .11, 1.55), (0, .14, 1.61), (0, .18, 1.67)], [.055, .055, .09, .035], ['coral', colors[0], colors[0]], 8, (0, 1, 0))
    return g.add(knot, lock(-70, 42, -44, 4, .04, colors[0], .08, .12)).bone('Head')


def ponytail(colors=TINTED, ribbon='coral'):
    tail = [(0, .12, 1.44), (0, .2, 1.5), (0, .3, 1.47), (0, .36, 1.33), (0, .345, 1.17), (0, .4, 1.05)]
    return join(
        shell(colors[0]), _fringe(colors[0]), band(ribbon),
        tube(tail, [.05, .07, (.1, .085), (.105, .085), (.075, .06), .008], colors[0], 8, (1, 0, 0)),
        tube([(0, .165, 1.475), (0, .215, 1.5)], [.072, .078], ribbon, 8, (0, .3, 1)),
    ).bone('Head')


def bob(colors=TINTED):
    g = shell(colors[1], 1.1, 1.32, 1.04).add(_fringe(colors[0]))
    for azimuth in (-14, 26, 68):
        g.add(lock(azimuth, 62, azimuth, -36, .115, colors[0], .1, .36).both())
    petals = [ball(.032, 'white', 5, 2, .5).at(.042).at(rz=72 * k) for k in range(5)]
    return g.add(join(*petals, ball(.022, 'gold', 5, 2).at(z=.014)).at(.2, -.15, 1.41, rx=42, rz=52)).bone('Head')


def braids(colors=TINTED):
    path = [(.19, .09, 1.2), (.26, .08, 1.12), (.275, .05, 1.06), (.28, .02, 1.01), (.275, 0, .97), (.272, -.02, .94), (.27, -.05, .87)]
    braid = tube(path, [.06, .075, .045, .062, .03, .046, .006], [colors[0], colors[1], colors[0], 'gold', 'gold', colors[0]], 6, (0, 1, 0))
    parted = join(lock(-86, 44, -12, 0, .09, colors[0], .06, .1), lock(-80, 80, 20, 0, .11, colors[0], .05, .1), lock(80, 60, 40, -8, .1, colors[0], .05, .1))
    return shell(colors[1]).add(parted.both(), braid.both()).bone('Head')


def short(colors=TINTED):
    """What shows under a hat."""
    return shell(colors[1], 1.06).add(lock(-40, 34, -16, -14, .06, colors[0], .05, .1).both(), lock(50, 20, 60, -30, .08, colors[0], .05, .22).both())


def shoulder_long(colors=TINTED):
    """What shows under a hat."""
    g = shell(colors[1], 1.06, nape=1.04)
    for azimuth in (-18, 28, 70):
        g.add(lock(azimuth, 28, azimuth, -42, .1, colors[0], .04, .4).both())
    return g


def _fringe(color):
    return join(lock(-112, 37, -24, 2, .085, color, .05, .1), lock(-70, 36, -156, 2, .08, color, .04, .1))


def variants(sex):
    return [tousled, quiff, topknot] if sex == 'male' else [ponytail, bob, braids]
