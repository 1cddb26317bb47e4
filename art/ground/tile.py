"""A square of ground to paint on. What leaves it on one side comes back on the other, so that it repeats without a seam."""
import math
import random

from PIL import Image, ImageDraw

from kit import palette

METRES, PIXELS, OVERSAMPLING = 8, 512, 2
SCALE = PIXELS * OVERSAMPLING / METRES


def blend(first, second, share):
    """Of two swatches. Ground keeps its contrasts low, so that what stands on it reads clearly."""
    return tuple(round(a + (b - a) * share) for a, b in zip(palette.rgb(first), palette.rgb(second)))


class Tile:
    def __init__(self, swatch, seed):
        self.swatch = swatch
        self.random = random.Random(seed)
        self._picture = Image.new('RGB', (PIXELS * OVERSAMPLING,) * 2, palette.rgb(swatch))
        self._draw = ImageDraw.Draw(self._picture)

    def tone(self, swatch, share):
        return blend(self.swatch, swatch, share)

    def spots(self, across):
        """across x across places, evenly spread but in no pattern."""
        step = METRES / across
        return [
            ((i + self.random.random()) * step, (j + self.random.random()) * step) for i in range(across) for j in range(across)
        ]

    def polygon(self, points, color):
        for copy in self._copies(points):
            self._draw.polygon(copy, fill=color)

    def line(self, points, color, width):
        for copy in self._copies(points):
            self._draw.line(copy, color, round(width * SCALE), 'curve')

    def blot(self, x, y, radius, color, corners=9):
        turn = self.random.random()
        reaches = [radius * self.random.uniform(0.78, 1.12) for _ in range(corners)]
        angles = [math.tau * (k + turn) / corners for k in range(corners)]
        self.polygon([(x + r * math.cos(a), y + r * 0.8 * math.sin(a)) for r, a in zip(reaches, angles)], color)

    def cells(self, across):
        """The outlines of the areas that lie nearest to each of some spots."""
        seeds = self.spots(across)
        neighbours = [(x + dx, y + dy) for x, y in seeds for dx in (-METRES, 0, METRES) for dy in (-METRES, 0, METRES)]
        for x, y in seeds:
            outline = [(x - 4, y - 4), (x + 4, y - 4), (x + 4, y + 4), (x - 4, y + 4)]
            for other in neighbours:
                if 0 < math.dist(other, (x, y)) < 3 * METRES / across:
                    outline = _nearer_half(outline, (x, y), other)
            yield outline

    def finished(self):
        return self._picture.reduce(OVERSAMPLING)

    @staticmethod
    def _copies(points):
        shifts = (-METRES, 0, METRES)
        return [[((x + dx) * SCALE, (y + dy) * SCALE) for x, y in points] for dx in shifts for dy in shifts]


def _nearer_half(outline, own, other):
    def side(point):
        return math.dist(point, other) ** 2 - math.dist(point, own) ** 2

    kept = []
    for a, b in zip(outline, outline[1:] + outline[:1]):
        if side(a) >= 0:
            kept.append(a)
        if side(a) * side(b) < 0:
            t = side(a) / (side(a) - side(b))
            kept.append((a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))
    return kept
