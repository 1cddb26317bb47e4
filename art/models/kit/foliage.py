"""Leaves and flames."""
import math
import random

from mathutils import Vector

from kit import detail
from kit.geo import Geo
from kit.shapes import hull, polar, tube


def frond(length, width, rise, fall, colors, n=7, notch=0.5, fold=0.3, thick=0.03):
    """Leaf along +Y: a folded strip with saw-tooth edges; two swatches on top,
    a third below.  rise/fall: start and end slope in degrees."""
    if detail.is_low():
        n, notch = max(2, round(n * 0.55)), max(notch, 0.7)
    p, a = Vector((0, 0, 0)), []
    for i in range(n + 1):
        a.append(p.copy())
        ang = math.radians(rise + (fall - rise) * (i / n) ** 1.2)
        p += Vector((0, math.cos(ang), math.sin(ang))) * (length / n)
    g = Geo()
    wid = lambda t: width * max(0.0, math.sin(math.pi * min(1, 0.16 + 0.84 * t)) ** 0.7)
    for i in range(n):
        p0, p1 = a[i], a[i + 1]
        d = (p1 - p0).normalized()
        nrm = Vector((1, 0, 0)).cross(d)
        for s in (1, -1):
            w0, w1 = wid(i / n) * notch, wid((i + 0.9) / n)
            n0 = p0 + Vector((s * w0, 0, 0)) - nrm * (w0 * fold)
            t1 = p1 + Vector((s * w1, 0, 0)) - nrm * (w1 * fold) + d * (w1 * 0.25)
            u0, u1 = p0 - nrm * thick, p1 - nrm * thick
            if i == n - 1:
                t1 = p1 + d * (length / n * 0.35)
            k = len(g.v)
            g.v += [p0, n0, t1, p1, u0, u1]
            top, low = (k, k + 1, k + 2, k + 3), (k + 5, k + 2, k + 1, k + 4)
            g.f += [top, low] if s > 0 else [top[::-1], low[::-1]]
            g.c += [colors[0] if s > 0 else colors[1], colors[2]]
    g.w = [{} for _ in g.v]
    return g


def flame(h, r, twist=0):
    lv = [(0, 0.62), (0.12, 0.95), (0.3, 1.0), (0.55, 0.66), (0.8, 0.3), (1, 0.03)]
    path = [(0.1 * h * math.sin(3.5 * z + twist), 0.07 * h * math.sin(3 * z + 1 + twist) * z, z * h) for z, q in lv]
    return tube(path, [r * q for z, q in lv], ['fire_hi', 'fire_hi', 'fire', 'fire_d', 'lava'], 6, (0, 1, 0))


def blade(length, width, lean, colors):
    """A blade of grass that bends towards +Y by `lean` of its length; colors are (tip, foot)."""
    knee, tip = Vector((0, lean * length * 0.32, length * 0.55)), (0, lean * length, length * (1 - 0.4 * lean))
    across = [Vector(offset) * width for offset in ((1, 0, 0), (0, 0.4, -0.2), (-1, 0, 0))]
    if detail.is_low():
        return Geo([*across, tip], [(0, 1, 3), (1, 2, 3), (2, 0, 3)], [colors[0], colors[0], colors[1]]).at(z=-0.01)
    faces = [face for a, b in ((0, 1), (1, 2), (2, 0)) for face in ((a + 3, b + 3, 6), (a, b, b + 3, a + 3))]
    return Geo([*across, *(knee + offset * 0.8 for offset in across), tip], faces, colors * 3).at(z=-0.01)


def oval_leaf(length, colors, width=0.34):
    """A plain leaf or petal along +Y, folded along its rib; colors are (right, left, underside)."""
    edge = [(width * 0.85, 0.3, -0.03), (width, 0.68, -0.1)]
    corners = [(0, 0, 0), *edge, (0, 1, -0.04), *((-x, y, z) for x, y, z in edge[::-1])]
    faces = [(0, 1, 2, 3), (0, 3, 4, 5), (3, 2, 1, 0), (5, 4, 3, 0)]
    return Geo(corners, faces, [*colors, colors[2]]).at(s=length)


def puff(radius, seed, tones, squash=0.8):
    """A faceted mass of leaves about the origin; tones run from its sunlit top to its underside."""
    rnd = random.Random(seed)
    count = round((19 + 9 * radius) * (0.62 if detail.is_low() else 1))
    heights = [1 - 1.7 * (k + 0.5) / count for k in range(count)]
    points = [polar(math.sqrt(1 - z * z), 137.5 * k + 50 * seed, z * squash) for k, z in enumerate(heights)]
    g = hull([point * radius * rnd.uniform(0.97, 1.07) for point in points], tones[1])
    return g.paint(lambda c, n, s: tones[0] if n.z > 0.74 else tones[1] if n.z > 0.05 else tones[2])


def leafy(mass, centre, count, length, tones, seed=0):
    """Leaves that grow out of a mass all around, so that its outline is not a stone's."""
    rnd, tree, g = random.Random(seed), mass.bvh(), Geo()
    for k in range(count * 2 // 3 if detail.is_low() else count):
        heading, high = 137.5 * k + 70 * seed, k % 3
        way = polar(1, heading, (0.25, 0.7, 1.4)[high]).normalized()
        root = tree.ray_cast(Vector(centre) + way * 9, -way)[0] - way * length * 0.06
        colors = (tones[0], tones[0], tones[1]) if high else (tones[0], tones[1], tones[2])
        g.add(
            oval_leaf(length * rnd.uniform(0.85, 1.15), colors).at(
                *root, rx=18 * high - 16, rz=heading - 90 + rnd.uniform(-25, 25)
            )
        )
    return g
