"""Decides where the props stand, and paints them from the back to the front."""

import math
import random
from collections import defaultdict

from shapely.geometry import box
from shapely.ops import unary_union
from shapely.prepared import prep

from geometry import blob, spots

CELL = 80
GROVE_RADIUS = 52


class Planting:
    """The props on the map. None that is strewn covers what must stay in sight, or stands in another."""

    def __init__(self, kept_in_sight, rng):
        self._rng = rng
        self._kept_in_sight = kept_in_sight
        self._placed = []
        self._cells = defaultdict(list)

    def place(self, prop, x, y, scale=1):
        self._placed.append((prop, x, y, scale))
        self._cells[x // CELL, y // CELL].append((x, y, prop.radius * scale))

    def place_landmark(self, prop, x, y, scale=1):
        self.place(prop, x, y, scale)
        self._kept_in_sight = self._kept_in_sight.union(_silhouette(prop, x, y + 6, scale))

    def strew(self, growth, ground):
        area = ground.buffer(-5)
        if growth.share < 1:
            area = area.intersection(self._groves(area, growth.share))
        self.strew_at(growth.props, spots(area, self._rng, growth.spacing * 0.62), ground)

    def strew_at(self, props, candidates, ground=None):
        kept_in_sight = prep(self._kept_in_sight)
        for x, y in candidates:
            prop, scale = self._rng.choice(props), self._rng.uniform(0.78, 1.18)
            silhouette = _silhouette(prop, x, y, scale)
            if self._is_crowded(x, y, prop.radius * scale) or kept_in_sight.intersects(silhouette):
                continue
            if not prop.is_flat or ground is None or ground.contains(silhouette):
                self.place(prop, x, y, scale)

    def paint(self, pen):
        for prop, x, y, scale in sorted(self._placed, key=lambda placed: (not placed[0].is_flat, placed[2])):
            with pen.at(x, y, scale):
                prop.paint(pen, random.Random(f'{x:.0f} {y:.0f}'))

    def _groves(self, area, share):
        spacing = GROVE_RADIUS * math.sqrt(2 / -math.log(1 - share))
        return unary_union([blob(x, y, GROVE_RADIUS, self._rng, 0.7) for x, y in spots(area.buffer(30), self._rng, spacing)])

    def _is_crowded(self, x, y, radius):
        near = (other for i in (-1, 0, 1) for j in (-1, 0, 1) for other in self._cells[x // CELL + i, y // CELL + j])
        return any(math.hypot(x - other_x, (y - other_y) * 1.3) < (radius + other) * 0.68 for other_x, other_y, other in near)


def _silhouette(prop, x, y, scale):
    half = prop.radius * scale * 0.75
    return box(x - half, y - prop.height * scale * 0.85, x + half, y + 2)
