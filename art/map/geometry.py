"""Outlines that look drawn by hand."""

import math

import numpy as np
from shapely.affinity import translate
from shapely.geometry import LineString, Point, Polygon
from shapely.ops import unary_union
from shapely.prepared import prep


def points(text):
    """From 'x,y x,y ...'."""
    return [tuple(map(float, pair.split(','))) for pair in text.split()]


def polygons(area):
    return [part for part in getattr(area, 'geoms', [area]) if part.geom_type == 'Polygon' and not part.is_empty]


def lines(shape):
    return [part for part in getattr(shape, 'geoms', [shape]) if part.geom_type == 'LineString' and not part.is_empty]


def spline(corners, closed=True, steps=10):
    """A Catmull-Rom curve through the corners."""
    padded = np.array([corners[-1], *corners, *corners[:2]] if closed else [corners[0], *corners, corners[-1]], float)
    t = np.linspace(0, 1, steps, endpoint=False)[:, None]
    pieces = [
        b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))
        for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:])
    ]
    return [tuple(point) for point in np.concatenate(pieces)] + ([] if closed else [corners[-1]])


def along(line, rng, shortest, longest):
    """Points on a line, at uneven steps."""
    distance = 0
    while distance < line.length - shortest / 2:
        yield line.interpolate(distance).coords[0]
        distance += rng.uniform(shortest, longest)


def jittered(ring, rng, step, amount):
    return [
        (x + rng.uniform(-amount, amount), y + rng.uniform(-amount, amount)) for x, y in along(ring, rng, step * 0.6, step * 1.4)
    ]


def smooth(outline):
    return Polygon(spline(points(outline))).buffer(0)


def wavy(area, rng, step, amount):
    """The area without holes, its edge swaying softly."""
    rings = [jittered(part.exterior, rng, step, amount) for part in polygons(area)]
    return unary_union([Polygon(spline(ring)).buffer(0) for ring in rings if len(ring) > 3])


def craggy(area, rng, step, amount):
    """The area with an edge of short straight pieces."""
    return max(polygons(Polygon(jittered(area.exterior, rng, step, amount)).buffer(0)), key=lambda part: part.area)


def blob(x, y, radius, rng, flatness=0.6):
    reaches = [(math.tau * i / 8, radius * rng.uniform(0.72, 1.15)) for i in range(8)]
    return Polygon(spline([(x + r * math.cos(a), y + r * flatness * math.sin(a)) for a, r in reaches], steps=6)).buffer(0)


def rounded(area, radius):
    return area.buffer(radius).buffer(-2 * radius).buffer(radius)


def swept(area, across, down):
    """All that the area passes over on its way."""
    steps = math.ceil(math.hypot(across, down) / 3)
    return unary_union([translate(area, across * i / steps, down * i / steps) for i in range(steps + 1)])


def ribbon(course, widths):
    discs = [Point(point).buffer(width / 2) for point, width in zip(course, widths)]
    return unary_union([first.union(second).convex_hull for first, second in zip(discs, discs[1:])])


def spots(area, rng, spacing):
    """Random points in the area, on average one for each square of the spacing."""
    if area.is_empty:
        return []
    left, top, right, bottom = area.bounds
    tries = [
        (rng.uniform(left, right), rng.uniform(top, bottom)) for _ in range(int((right - left) * (bottom - top) / spacing**2))
    ]
    prepared = prep(area)
    return [spot for spot in tries if prepared.contains(Point(spot))]


def curve(course):
    return LineString(spline(points(course), closed=False))
