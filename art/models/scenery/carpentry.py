"""What things are built from: poles, planks, thatch, and the containers that stand around them."""
import math
import random

from mathutils import Vector

from kit.foliage import flame
from kit.geo import Geo, join
from kit.shapes import ball, box, hoop, hull, lathe, rod, vessel


def post(x, y, height, r=0.06, color='wood_d'):
    return rod((x, y, -0.04), (x, y, height), [r * 1.1, r], color, 6, 'wood_hi')


def log(a, b, r=0.09, color='wood_d'):
    return rod(a, b, r, color, 7, 'wood_hi')


def lashing(at, r=0.075):
    return lathe([(r, -0.04), (r, 0.04)], 'rope', 6).at(*at)


def planks(width, depth, count, thickness=0.06, colors=('wood', 'straw')):
    """Side by side along X, lying on z = 0."""
    step = width / count
    return join(
        *(
            box(step * 0.95, depth, thickness, colors[k % len(colors)], 0.012, 'wood_hi').at((k + 0.5) * step - width / 2)
            for k in range(count)
        )
    )


def awning(width, depth, colors=('coral', 'cream'), stripes=6, slope=16):
    """Striped cloth about the origin, sloping down to a scalloped edge at the front."""
    g, step = Geo(), width / stripes
    for k in range(stripes):
        x, color = (k + 0.5) * step - width / 2, colors[k % len(colors)]
        flap = hull(
            [
                (x + dx * step, y - depth / 2, z)
                for dx, z in ((-0.5, 0.03), (0.5, 0.03), (-0.5, -0.1), (0.5, -0.1), (-0.2, -0.17), (0.2, -0.17))
                for y in (0, -0.025)
            ],
            color,
        )
        g.add(box(step, depth, 0.03, color, 0).at(x), flap)
    return g.at(rx=slope)


def flag(height=1.8, color='coral'):
    outline = [(0, 0, 0), (0.25, -0.05, -0.04), (0.55, 0.04, -0.16), (0.25, -0.05, -0.3), (0, 0, -0.34)]
    cloth = Geo(outline, [(0, 4, 3, 1), (1, 3, 2)], color).two_sided()
    return join(post(0, 0, height, 0.03), cloth.at(0.02, 0, height - 0.04), ball(0.05, 'gold', 6, 3).at(z=height + 0.03))


def torch(height=1.2):
    return join(
        post(0, 0, height, 0.04),
        lathe([(0.045, height - 0.16), (0.1, height)], 'straw_d', 6),
        flame(0.38, 0.1).at(z=height - 0.02),
    )


def barrel(height=0.8, content='wood_d', staves=('wood', 'straw_d'), hoops='metal_d'):
    r = height * 0.42
    profile = [
        (0.8, 0),
        (0.92, 0.16),
        (0.96, 0.17),
        (0.99, 0.26),
        (0.96, 0.27),
        (1, 0.5),
        (0.96, 0.73),
        (0.99, 0.74),
        (0.96, 0.83),
        (0.92, 0.84),
        (0.82, 1),
        (0.72, 1),
        (0.72, 0.92),
    ]
    return vessel(
        [(r * k, height * z) for k, z in profile],
        lambda i, j: hoops if i in (1, 2, 3, 6, 7, 8) else 'wood_hi' if i == 10 else staves[j % 2],
        content,
        10,
    )


def sack(size=0.5, color='cream_d'):
    profile = [(0.36, 0), (0.5, 0.2), (0.46, 0.55), (0.16, 0.85), (0.14, 0.93), (0.27, 1.1)]
    return lathe([(size * r, size * z) for r, z in profile], [color, color, color, 'wood_d', color], 8)


def rope_coil(r=0.2):
    return join(*(hoop(r - 0.015 * k, r * 0.2, ('rope', 'straw_hi'), 10).at(z=r * (0.2 + 0.33 * k), rz=18 * k) for k in range(3)))


def log_pile(length=1.1):
    places = ((-0.19, 0.09), (0, 0.09), (0.19, 0.09), (-0.095, 0.25), (0.095, 0.25), (0, 0.41))
    return join(
        *(
            log((x, -length / 2 + 0.04 * (k % 3), z), (x, length / 2, z), 0.095, ('wood_d', 'wood')[k % 2])
            for k, (x, z) in enumerate(places)
        )
    )


def crate(size=0.7, wood='wood', inner='wood_d', edge='wood_hi'):
    bar = size * 0.14
    side = join(
        box(bar, bar, size, wood, 0.012, edge).at(size / 2 - bar / 2, -size / 2 + bar / 2),
        *(box(size - 2 * bar, 0.045, bar, wood, 0).at(0, -size / 2 + 0.028, z) for z in (0, size - bar - 0.01)),
        box(bar * 0.85, 0.035, size, wood, 0, mid=True).at(0, -size / 2 + 0.032, size / 2, ry=45),
    )
    lid = (
        planks(size * 0.86, size * 0.92, 3, 0.05, (wood, 'straw' if wood == 'wood' else wood))
        .recolor(wood_hi=edge)
        .at(z=size - 0.035)
    )
    return join(box(size * 0.9, size * 0.9, size * 0.95, inner, 0), lid, *(side.at(rz=90 * k) for k in range(4)))


def fence(length=2.0, height=0.75):
    g = join(*(post(x, 0, height, 0.055) for x in (-length / 2, 0, length / 2)))
    for z, tilt in ((0.28, 0.02), (0.56, -0.02)):
        g.add(rod((-length / 2 - 0.1, -0.05, z - tilt), (length / 2 + 0.1, -0.05, z + tilt), 0.04, 'wood', 5, 'wood_hi'))
        g.add(*(lashing((x, -0.015, z)) for x in (-length / 2, 0, length / 2)))
    return g


def ladder(height):
    rails = rod((0.18, 0, 0), (0.18, height * 0.25, height), 0.03, 'wood_d', 4).both()
    return rails.add(
        *(
            rod((-0.2, z * 0.25, z), (0.2, z * 0.25, z), 0.022, 'wood', 4)
            for z in (0.25 * k for k in range(1, math.ceil(height / 0.25)))
        )
    )


def thatch(half, z0, z1, h0, seed, n=9):
    """One skirt of straw around a square roof; half sizes at z0 (low) and z1."""
    rnd = random.Random(seed)
    g = Geo()
    for k in range(4):
        side = Geo()
        for i in range(n):
            a, b = i / n * 2 - 1, (i + 1) / n * 2 - 1
            lo = z0 - rnd.uniform(0, 0.1)
            t = 0.07
            q = [(a * half, -half, lo), (b * half, -half, lo), (b * h0, -h0, z1), (a * h0, -h0, z1)]
            side.add(
                hull(
                    [Vector(p) for p in q] + [Vector(p) + Vector((0, t, -t * 0.4)) for p in q],
                    ('straw', 'straw_hi', 'straw_d', 'straw')[rnd.randrange(4)],
                )
            )
        g.add(side.at(rz=90 * k))
    return g
