"""The cloud banks that hide what the player has not reached."""

import math
import random

from palette import CLOUD

WIDTH, HEIGHT = 768, 448


def paint_bank(pen, seed):
    """Two rows of billows, the nearer one shading itself against the farther."""
    rng = random.Random(seed)
    crest = rng.uniform(-0.3, 0.3)
    _paint_row(pen, [_billow(rng, t, 215, 205, 102 - 46 * abs(t - crest), 55) for t in (-1, -0.5, 0, 0.5, 1)])
    _paint_row(pen, [_billow(rng, t, 292, 292, 84 - 30 * t * t, -22) for t in (-1, -0.7, -0.35, 0, 0.35, 0.7, 1)])


def _billow(rng, t, reach, y, radius, arch):
    return (
        WIDTH / 2 + t * reach + rng.uniform(-12, 12),
        y - arch * math.cos(t * 1.5) + rng.uniform(-14, 14),
        radius * rng.uniform(0.9, 1.18),
    )


def _paint_row(pen, billows):
    for color, across, down, shrink in ((CLOUD[2], 0, 0, 0), (CLOUD[1], -2, -13, 3), (CLOUD[0], -7, -27, 12)):
        for x, y, radius in billows:
            pen.disc(x + across, y + down, radius - shrink, color)
