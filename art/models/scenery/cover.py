"""What covers the ground a hand's breadth high. Each is strewn by the hundred, so it has few triangles and no underside."""
import math
import random
from functools import partial

from kit.geo import Geo, join
from kit.model import models
from kit.shapes import polar
from scenery.plants import DARK, DRY, FRESH
from scenery.rocks import TONES


def strewn(count, make, seed, reach):
    """Pieces all over a small round, each turned its own way: make(k, random)."""
    rnd = random.Random(seed)
    places = (polar(reach * math.sqrt(k / count) * rnd.uniform(0.85, 1.1), 137.5 * k + 60 * seed) for k in range(count))
    return join(*(make(k, rnd).at(place.x, place.y, rz=rnd.uniform(0, 360)) for k, place in enumerate(places)))


def grass_blade(length, lean, colors):
    foot = [polar(length * 0.14, turn, -0.01) for turn in (30, 150, 270)]
    return Geo([*foot, (0, lean * length, length * (1 - 0.4 * lean))], [(0, 1, 3), (1, 2, 3), (2, 0, 3)], colors)


def flat_leaf(length, colors, rise=0.25):
    """Folded along its rib, so that each half has its own shade."""
    corners = [
        (0, 0, 0.02),
        (length * 0.36, length * 0.5, 0.03),
        (0, length, 0.02 + rise * length),
        (-length * 0.36, length * 0.5, 0.03),
    ]
    return Geo(corners, [(0, 1, 2), (0, 2, 3)], colors)


def turf(seed, tones):
    """A low cushion of short grass, highest in its middle. All blades part from one root: strewn, they looked like cuttings."""
    rnd = random.Random(seed)
    light, middle, dark = tones

    def blade(k):
        lean = 0.15 + 0.045 * k + rnd.uniform(-0.1, 0.1)
        return grass_blade(0.3 - 0.008 * k, lean, (light if k < 5 else middle, middle, dark)).at(0, 0.02 + 0.005 * k)

    return join(*(blade(k).at(rz=137.5 * k) for k in range(15)))


def clover(seed=0):
    """So close that it reads as one plant."""

    def plant(k, rnd):
        length = rnd.uniform(0.16, 0.21)
        return join(*(flat_leaf(length, (FRESH, DARK)[k % 2][:2], 0.4).at(rz=turn) for turn in (0, 120, 240)))

    return strewn(8, plant, seed, 0.27)


def daisies(color, seed=0):
    """Small open blossoms over their leaves."""

    def plant(k, rnd):
        if k % 3 == 2:
            return join(*(flat_leaf(rnd.uniform(0.18, 0.24), DARK[:2], 0.4).at(rz=turn) for turn in (0, 150)))
        size, high = rnd.uniform(0.08, 0.105), rnd.uniform(0.12, 0.2)
        rim = [polar(size * (1, 0.55)[corner % 2], 36 * corner, high) for corner in range(10)]
        eye = [polar(size * 0.32, turn, high + 0.015) for turn in (0, 120, 240)]
        petals = [(corner, (corner + 1) % 10, (corner + 9) % 10) for corner in range(0, 10, 2)]
        blossom = Geo([*rim, *eye], [*petals, (1, 3, 5), (1, 5, 7), (1, 7, 9), (10, 11, 12)], [color] * 8 + ['gold'])
        return blossom.add(grass_blade(high + 0.012, 0, DARK))

    return strewn(8, plant, seed, 0.36)


def fallen_leaves(seed, tones):
    return strewn(7, lambda k, rnd: flat_leaf(rnd.uniform(0.16, 0.23), tones[k % 2 : k % 2 + 2], rnd.uniform(0, 0.3)), seed, 0.5)


def grit(seed, tone):
    """One stone that is seen, and its splinters."""
    top, side, under, _ = TONES[tone]

    def stone(k, rnd):
        size = (0.15, 0.06, 0.09, 0.05, 0.065)[k] * rnd.uniform(0.9, 1.15)
        corners = range(5)
        foot = [polar(size * rnd.uniform(0.85, 1.1), 72 * corner, -0.02) for corner in corners]
        crest = [polar(size * rnd.uniform(0.55, 0.75), 72 * corner, size * rnd.uniform(0.5, 0.7)) for corner in corners]
        sides = [(corner, (corner + 1) % 5, (corner + 1) % 5 + 5, corner + 5) for corner in corners]
        return Geo([*foot, *crest], [*sides, (5, 6, 7, 8, 9)], [side, side, under, side, under, top])

    return strewn(5, stone, seed, 0.42)


COVER = {
    'turf': partial(turf, 1, FRESH),
    'turf_dry': partial(turf, 2, DRY),
    'clover': partial(clover, 3),
    'daisies_white': partial(daisies, 'white', 1),
    'daisies_pink': partial(daisies, 'pink', 2),
    'daisies_red': partial(daisies, 'coral', 3),
    'leaves_green': partial(fallen_leaves, 1, ('leaf', 'leaf_d', 'straw')),
    'leaves_brown': partial(fallen_leaves, 2, ('straw', 'orange_d', 'wood_d')),
    'leaves_charred': partial(fallen_leaves, 3, ('clay_deep', 'ash_d', 'rock_d')),
    **{f'grit_{tone}': partial(grit, k + 4, tone) for k, tone in enumerate(TONES)},
}
MODELS = models('cover', 'plant', COVER)
