"""Hair: a shell cut from the skull, with a few big locks that break its outline."""
import math

from mathutils import Vector

from kit.geo import join
from kit.shapes import ball, tube
from people.body import skull

TINTED = ('tint_hair', 'tint_hair_d')


def lock(a0, e0, a1, e1, r, color, lift=0.1, tip=0.16):
    """One chunk of hair that runs over the skull from (azimuth, elevation) to
    another; -90 is the face, 90 the neck.  lift/tip: height above the skull."""
    way = [
        Vector(
            (
                math.cos(math.radians(e)) * math.cos(math.radians(a)),
                math.cos(math.radians(e)) * math.sin(math.radians(a)),
                math.sin(math.radians(e)),
            )
        )
        for a, e in ((a0, e0), (a1, e1))
    ]
    pts = []
    for t in (0, 0.35, 0.7, 1):
        u, k = way[0].slerp(way[1], t), 1 + lift + (tip - lift) * t * t
        pts.append((0.234 * k * u.x, 0.216 * k * u.y, 1.24 + 0.245 * k * u.z))
    mid = Vector(pts[1]) - Vector((0, 0, 1.2))
    return tube(pts, [(r * 0.7, r * 0.5), (r, r * 0.62), (r * 0.82, r * 0.5), (r * 0.1, r * 0.08)], color, 6, mid, (True, False))


def shell(color, size=1.085, brow=1.33, nape=1.065):
    return skull(size, color).cut((0, -0.1, brow), (0, -0.96, -1)).cut((0, 0.02, nape), (0, -0.1, -1))


def band(color, low=1.345, high=1.41, size=1.125):
    return skull(size, color).cut((0, 0, low), (0, -0.34, -1)).cut((0, 0, high), (0, 0.34, 1))


def tousled(colors=TINTED):
    g = shell(colors[1], 1.09)
    ends = ((-92, 30), (-58, 25), (-24, 12), (12, 0), (48, -12), (86, -18), (124, -12), (162, 0), (-162, 14), (-126, 26))
    for k, (azimuth, elevation) in enumerate(ends):
        g.add(lock(100 - azimuth * 0.25, 62, azimuth, elevation, 0.105, colors[k % 3 == 1], 0.075, 0.2))
    return g.add(lock(95, 66, -75, 60, 0.085, colors[0], 0.1, 0.4), lock(60, 66, -35, 55, 0.075, colors[0], 0.1, 0.33)).bone(
        'Head'
    )


def quiff(colors=TINTED):
    g = shell(colors[1], 1.06, 1.35, 1.1)
    for azimuth in (-130, -90, -50):
        g.add(lock(-azimuth, 40, azimuth, 44, 0.1, colors[0], 0.06, 0.5))
    for azimuth in (20, 90, 160):
        g.add(lock(azimuth, 5, azimuth, 62, 0.085, colors[0], 0.02, 0.38))
    return g.add(lock(-20, 32, -14, -18, 0.05, colors[1], 0.04, 0.06).both()).bone('Head')


def topknot(colors=TINTED):
    g = shell(colors[1], 1.07, 1.34)
    for azimuth in (-122, -58, 0, 180):
        g.add(lock(azimuth, 30 if azimuth < 0 else 10, 90, 66, 0.09, colors[0], 0.05, 0.1))
    knot = tube(
        [(0, 0.08, 1.48), (0, 0.11, 1.55), (0, 0.14, 1.61), (0, 0.18, 1.67)],
        [0.055, 0.055, 0.09, 0.035],
        ['coral', colors[0], colors[0]],
        8,
        (0, 1, 0),
    )
    return g.add(knot, lock(-70, 42, -44, 4, 0.04, colors[0], 0.08, 0.12)).bone('Head')


def ponytail(colors=TINTED, ribbon='coral'):
    tail = [(0, 0.12, 1.44), (0, 0.2, 1.5), (0, 0.3, 1.47), (0, 0.36, 1.33), (0, 0.345, 1.17), (0, 0.4, 1.05)]
    return join(
        shell(colors[0]),
        _fringe(colors[0]),
        band(ribbon),
        tube(tail, [0.05, 0.07, (0.1, 0.085), (0.105, 0.085), (0.075, 0.06), 0.008], colors[0], 8, (1, 0, 0)),
        tube([(0, 0.165, 1.475), (0, 0.215, 1.5)], [0.072, 0.078], ribbon, 8, (0, 0.3, 1)),
    ).bone('Head')


def bob(colors=TINTED):
    g = shell(colors[1], 1.1, 1.32, 1.04).add(_fringe(colors[0]))
    for azimuth in (-14, 26, 68):
        g.add(lock(azimuth, 62, azimuth, -36, 0.115, colors[0], 0.1, 0.36).both())
    g.add(ball(0.17, colors[0], 8, 3, 0.45).at(0, 0.02, 1.475))
    petals = [ball(0.032, 'white', 5, 2, 0.5).at(0.042).at(rz=72 * k) for k in range(5)]
    return g.add(join(*petals, ball(0.022, 'gold', 5, 2).at(z=0.014)).at(0.2, -0.15, 1.41, rx=42, rz=52)).bone('Head')


def braids(colors=TINTED):
    path = [
        (0.19, 0.09, 1.2),
        (0.26, 0.08, 1.12),
        (0.275, 0.05, 1.06),
        (0.28, 0.02, 1.01),
        (0.275, 0, 0.97),
        (0.272, -0.02, 0.94),
        (0.27, -0.05, 0.87),
    ]
    braid = tube(
        path,
        [0.06, 0.075, 0.045, 0.062, 0.03, 0.046, 0.006],
        [colors[0], colors[1], colors[0], 'gold', 'gold', colors[0]],
        6,
        (0, 1, 0),
    )
    parted = join(
        lock(-86, 44, -12, 0, 0.09, colors[0], 0.06, 0.1),
        lock(-80, 80, 20, 0, 0.11, colors[0], 0.05, 0.1),
        lock(80, 60, 40, -8, 0.1, colors[0], 0.05, 0.1),
    )
    return shell(colors[1]).add(parted.both(), braid.both()).bone('Head')


def short(colors=TINTED):
    """What shows under a hat."""
    return shell(colors[1], 1.06).add(
        lock(-40, 34, -16, -14, 0.06, colors[0], 0.05, 0.1).both(), lock(50, 20, 60, -30, 0.08, colors[0], 0.05, 0.22).both()
    )


def shoulder_long(colors=TINTED):
    """What shows under a hat."""
    g = shell(colors[1], 1.06, nape=1.04)
    for azimuth in (-18, 28, 70):
        g.add(lock(azimuth, 28, azimuth, -42, 0.1, colors[0], 0.04, 0.4).both())
    return g


def _fringe(color):
    return join(lock(-112, 37, -24, 2, 0.085, color, 0.05, 0.1), lock(-70, 36, -156, 2, 0.08, color, 0.04, 0.1))


def variants(sex):
    return [tousled, quiff, topknot] if sex == 'male' else [ponytail, bob, braids]
