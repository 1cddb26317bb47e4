"""Leaves and flames."""
import math

from mathutils import Vector

from kit import detail
from kit.geo import Geo
from kit.shapes import tube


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
