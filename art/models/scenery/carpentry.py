"""What things are built from: poles, planks, thatch, and the containers that stand around them."""
import math
import random

from mathutils import Vector

from kit.foliage import flame
from kit.geo import Geo, join
from kit.shapes import ball, box, hoop, hull, lathe, rod, vessel


def post(x, y, height, r=.06, color='wood_d'):
    return rod((x, y, -.04), (x, y, height), [r * 1.1, r], color, 6, 'wood_hi')


def log(a, b, r=.09, color='wood_d'):
    return rod(a, b, r, color, 7, 'wood_hi')


def lashing(at, r=.075):
    return lathe([(r, -.04), (r, .04)], 'rope', 6).at(*at)


def planks(width, depth, count, thickness=.06, colors=('wood', 'straw')):
    """Side by side along X, lying on z = 0."""
    step = width / count
    return join(*(box(step * .95, depth, thickness, colors[k % len(colors)], .012, 'wood_hi').at((k + .5) * step - width / 2) for k in range(count)))


def awning(width, depth, colors=('coral', 'cream'), stripes=6, slope=16):
    """Striped cloth about the origin, sloping down to a scalloped edge at the front."""
    g, step = Geo(), width / stripes
    for k in range(stripes):
        x, color = (k + .5) * step - width / 2, colors[k % len(colors)]
        flap = hull([(x + dx * step, y - depth / 2, z) for dx, z in ((-.5, .03), (.5, .03), (-.5, -.1), (.5, -.1), (-.2, -.17), (.2, -.17)) for y in (0, -.025)], color)
        g.add(box(step, depth, .03, color, 0).at(x), flap)
    return g.at(rx=slope)


def flag(height=1.8, color='coral'):
    outline = [(0, 0, 0), (.25, -.05, -.04), (.55, .04, -.16), (.25, -.05, -.3), (0, 0, -.34)]
    cloth = Geo(outline, [(0, 4, 3, 1), (1, 3, 2)], color).two_sided()
    return join(post(0, 0, height, .03), cloth.at(.02, 0, height - .04), ball(.05, 'gold', 6, 3).at(z=height + .03))


def torch(height=1.2):
    return join(post(0, 0, height, .04), lathe([(.045, height - .16), (.1, height)], 'straw_d', 6), flame(.38, .1).at(z=height - .02))


def barrel(height=.8, content='wood_d', staves=('wood', 'straw_d'), hoops='metal_d'):
    r = height * .42
    profile = [(.8, 0), (.92, .16), (.96, .17), (.99, .26), (.96, .27), (1, .5), (.96, .73), (.99, .74), (.96, .83), (.92, .84), (.82, 1), (.72, 1), (.72, .92)]
    return vessel([(r * k, height * z) for k, z in profile], lambda i, j: hoops if i in (1, 2, 3, 6, 7, 8) else 'wood_hi' if i == 10 else staves[j % 2], content, 10)


def sack(size=.5, color='cream_d'):
    profile = [(.36, 0), (.5, .2), (.46, .55), (.16, .85), (.14, .93), (.27, 1.1)]
    return lathe([(size * r, size * z) for r, z in profile], [color, color, color, 'wood_d', color], 8)


def rope_coil(r=.2):
    return join(*(hoop(r - .015 * k, r * .2, ('rope', 'straw_hi'), 10).at(z=r * (.2 + .33 * k), rz=18 * k) for k in range(3)))


def log_pile(length=1.1):
    places = ((-.19, .09), (0, .09), (.19, .09), (-.095, .25), (.095, .25), (0, .41))
    return join(*(log((x, -length / 2 + .04 * (k % 3), z), (x, length / 2, z), .095, ('wood_d', 'wood')[k % 2]) for k, (x, z) in enumerate(places)))


def crate(size=.7, wood='wood', inner='wood_d', edge='wood_hi'):
    bar = size * .14
    side = join(
        box(bar, bar, size, wood, .012, edge).at(size / 2 - bar / 2, -size / 2 + bar / 2),
        *(box(size - 2 * bar, .045, bar, wood, 0).at(0, -size / 2 + .028, z) for z in (0, size - bar - .01)),
        box(bar * .85, .035, size, wood, 0, mid=True).at(0, -size / 2 + .032, size / 2, ry=45),
    )
    lid = planks(size * .86, size * .92, 3, .05, (wood, 'straw' if wood == 'wood' else wood)).recolor(wood_hi=edge).at(z=size - .035)
    return join(box(size * .9, size * .9, size * .95, inner, 0), lid, *(side.at(rz=90 * k) for k in range(4)))


def fence(length=2.0, height=.75):
    g = join(*(post(x, 0, height, .055) for x in (-length / 2, 0, length / 2)))
    for z, tilt in ((.28, .02), (.56, -.02)):
        g.add(rod((-length / 2 - .1, -.05, z - tilt), (length / 2 + .1, -.05, z + tilt), .04, 'wood', 5, 'wood_hi'))
        g.add(*(lashing((x, -.015, z)) for x in (-length / 2, 0, length / 2)))
    return g


def ladder(height):
    rails = rod((.18, 0, 0), (.18, height * .25, height), .03, 'wood_d', 4).both()
    return rails.add(*(rod((-.2, z * .25, z), (.2, z * .25, z), .022, 'wood', 4) for z in (.25 * k for k in range(1, math.ceil(height / .25)))))


def thatch(half, z0, z1, h0, seed, n=9):
    """One skirt of straw around a square roof; half sizes at z0 (low) and z1."""
    rnd = random.Random(seed)
    g = Geo()
    for k in range(4):
        side = Geo()
        for i in range(n):
            a, b = i / n * 2 - 1, (i + 1) / n * 2 - 1
            lo = z0 - rnd.uniform(0, .1)
            t = .07
            q = [(a * half, -half, lo), (b * half, -half, lo), (b * h0, -h0, z1), (a * h0, -h0, z1)]
            side.add(hull([Vector(p) for p in q] + [Vector(p) + Vector((0, t, -t * .4)) for p in q], ('straw', 'straw_hi', 'straw_d', 'straw')[rnd.randrange(4)]))
        g.add(side.at(rz=90 * k))
    return g
