"""The land: beach, terraces and their cliffs."""

import math

from shapely.affinity import translate
from shapely.geometry import Point
from shapely.geometry.polygon import orient
from shapely.ops import unary_union

import stages
from geometry import along, blob, craggy, lines, rounded, smooth, spots, swept, wavy
from palette import BANK, MASONRY, SAND, SHADE, mix

LOWEST_CLIFF = 10


class Plateau:
    """A terrace of the plan, given its exact edge."""

    def __init__(self, terrace, rng):
        self.terrace = terrace
        self.is_cliff = terrace.height >= LOWEST_CLIFF
        outline = smooth(terrace.outline)
        self.top = craggy(wavy(outline, rng, 55, 10), rng, 17, 4.5) if self.is_cliff else wavy(outline, rng, 36, 8)
        self.body = swept(self.top, 0, terrace.height)
        self.wall = self.body.difference(self.top)
        self.open_top = self.top
        self.open_wall = self.wall

    def bury_under(self, higher):
        self.open_top = self.open_top.difference(higher.body)
        self.open_wall = self.open_wall.difference(higher.body)

    def paint(self, pen, rng):
        ground, wall = self.terrace.ground, self.terrace.wall
        if self.is_cliff:
            pen.fill(swept(self.body.buffer(2), self.terrace.height * 0.42, 7), SHADE, 0.17)
            pen.fill(self.body.buffer(1.5), wall[1])
            self._paint_cliff(pen, rng)
        else:
            pen.fill(self.body, wall[1])
        pen.fill(self.top, ground[1])
        with pen.inside(self.top):
            paint_mottling(pen, self.top, ground, rng)
            pen.fill(self.top.difference(translate(self.top.buffer(-1.5), 2, -1.5)), mix(ground[0], '#FFF8D8', 0.25))

    def paint_stairs(self, pen):
        if not self.is_cliff:
            return
        for route in stages.ROUTES:
            for crossing in lines(route.intersection(self.open_wall)):
                if crossing.length > self.terrace.height * 0.6:
                    _paint_steps(
                        pen, *sorted((crossing.coords[0], crossing.coords[-1]), key=lambda end: end[1]), self.terrace.wall
                    )

    def _paint_cliff(self, pen, rng):
        corners = list(orient(self.top).exterior.coords)
        faces = [(left, right) for right, left in zip(corners, corners[1:]) if left[0] < right[0]]
        for left, right in sorted(faces, key=lambda face: face[0][1] + face[1][1]):
            self._paint_face(pen, left, right, rng)

    def _paint_face(self, pen, left, right, rng):
        height, (light, middle, dark) = self.terrace.height, self.terrace.wall
        sunward = (right[1] - left[1]) / math.dist(left, right)
        color = mix(middle, light if sunward > 0 else dark, min(1, round(abs(sunward) * 5) / 3))

        def band(upper, lower):
            return [
                (left[0], left[1] + upper),
                (right[0], right[1] + upper),
                (right[0], right[1] + lower),
                (left[0], left[1] + lower),
            ]

        pen.solid(band(0, height + rng.uniform(0, 3)), color, 0.7)
        pen.fill(band(height * rng.uniform(0.68, 0.82), height + 1), mix(color, dark, 0.45))
        ledge = height * rng.uniform(0.3, 0.55)
        if rng.random() < 0.6:
            pen.fill(band(ledge, ledge + 1.8), mix(color, light, 0.6))
            pen.fill(band(ledge + 1.8, ledge + 4), mix(color, dark, 0.45))
        if self.terrace.is_grassy:
            self._paint_overhang(pen, left, right, rng)

    def _paint_overhang(self, pen, left, right, rng):
        turf = mix(self.terrace.ground[2], '#216E48', 0.3)
        for share in (0.17, 0.5, 0.83):
            x, y = (a + (b - a) * share for a, b in zip(left, right))
            pen.oval(x, y + 1, (right[0] - left[0]) / 5 + 1, rng.uniform(3.5, 7), turf)
            if rng.random() < 0.07:
                pen.line([(x, y), (x, y + self.terrace.height * rng.uniform(0.4, 0.75))], turf, 2.4)


def raise_plateaus(terraces, rng):
    plateaus = [Plateau(terrace, rng) for terrace in terraces]
    for index, plateau in enumerate(plateaus):
        for higher in plateaus[index + 1 :]:
            plateau.bury_under(higher)
    return plateaus


def paint_beach(pen, sand, rng):
    pen.fill(translate(sand, 0, 5), BANK[1])
    pen.fill(sand, SAND[2])
    dry = wavy(sand.buffer(-9), rng, 26, 3)
    pen.fill(dry, SAND[1])
    with pen.inside(dry):
        pen.fill(_patches(dry, rng, 95, 34), SAND[0])
        for x, y in spots(dry, rng, 20):
            pen.oval(x, y, rng.uniform(0.9, 1.8), 0.9, SAND[2])


def paint_mottling(pen, area, tones, rng):
    """Lighter and darker patches, and a light clearing at each stage."""
    pen.fill(_patches(area, rng, 105, 40), tones[2], 0.6)
    clearings = [blob(x, y + 6, 62, rng, 0.72) for x, y in stages.PLACES if area.contains(Point(x, y))]
    pen.fill(rounded(unary_union([_patches(area, rng, 125, 34), *clearings]), 5), tones[0])
    for x, y in spots(area, rng, 24):
        pen.oval(x, y, rng.uniform(1.5, 4.5), 1.2, rng.choice((tones[0], tones[2])))


def cliff_feet(plateau, rng):
    """Spots for the rubble below a cliff."""
    foot = translate(plateau.top, 0, plateau.terrace.height + 3).exterior
    near_wall = plateau.open_wall.buffer(5)
    return [spot for spot in along(foot, rng, 18, 90) if near_wall.contains(Point(spot))]


def _patches(area, rng, spacing, radius):
    blobs = [blob(x, y, radius * rng.uniform(0.5, 1.4), rng, 0.45) for x, y in spots(area, rng, spacing)]
    return rounded(unary_union(blobs), 4)


def _paint_steps(pen, top, bottom, rock):
    count = max(3, round((bottom[1] - top[1]) / 6))
    rise = (bottom[1] - top[1] + 6) / count
    for step in reversed(range(count)):
        x, y = top[0] + (bottom[0] - top[0]) * step / (count - 1), top[1] - 2 + rise * step
        pen.box(x - 12, y + 2, 30, rise + 1, SHADE, 0.2)
        pen.solid([(x - 14, y), (x + 14, y), (x + 14, y + rise), (x - 14, y + rise)], mix(rock[1], MASONRY[2], 0.5), 1.5)
        pen.line([(x - 13.2, y + rise * 0.25), (x + 13.2, y + rise * 0.25)], mix(rock[0], MASONRY[0], 0.6), rise * 0.58)
