"""Rocks in the colours of each landscape."""
import random
from functools import partial

from kit.geo import Geo, join
from kit.model import models
from kit.shapes import chisel, polar, stack

# Top, sides, underside, and what grows or lies on the flattest faces.
TONES = {
    'beach': ('rock_hi', 'rock', 'rock_d', None),
    'jungle': ('rock', 'rock_d', 'rock_deep', 'grass_d'),
    'mountain': ('fur_hi', 'fur', 'fur_d', 'steam'),
    'desert': ('clay_hi', 'clay', 'clay_d', None),
    'ruins': ('ruin_hi', 'ruin', 'ruin_d', 'grass'),
    'volcano': ('rock_deep', 'ash', 'ash_d', None),
}


def rock(size=(1.2, 1.0, 0.8), seed=0, tone='beach'):
    top, side, under, cover = TONES[tone]
    is_small = max(size) < 0.5

    def color(centre, normal, swatch):
        if cover and not is_small and normal.z > 0.62 and centre.z > size[2] * 0.7:
            return cover
        return top if normal.z > 0.8 or (swatch == 'edge' and normal.z > 0.5) else under if normal.z < -0.05 else side

    return chisel(
        size, seed, side, 8 if is_small else 11, 0 if is_small else 0.02 * max(size), 'edge', min(0.08, size[2] * 0.2)
    ).paint(color)


def rock_group(seed=0, tone='beach'):
    """One big, one middle, one small: never a lone stone."""
    angle = random.Random(seed).uniform(-150, -70)
    g = rock((1.5, 1.2, 1.25), seed + 1, tone)
    g.add(rock((0.87, 0.74, 0.6), seed + 7, tone).at(*polar(0.85, angle), rz=seed * 50))
    return g.add(rock((0.48, 0.42, 0.34), seed + 8, tone).at(*polar(0.86, angle + 75), rz=seed * 70))


def pebbles(seed=0, tone='beach'):
    places = ((0, 0, 0.32), (0.34, -0.1, 0.2), (-0.2, -0.26, 0.16), (0.16, 0.3, 0.13))
    return join(*(rock((s, s * 0.85, s * 0.6), seed + k, tone).at(x, y, rz=k * 70) for k, (x, y, s) in enumerate(places)))


def cliff(seed=0, tone='beach'):
    """Upright slabs that close off the edge of a stage."""
    top, side, under, cover = TONES[tone]
    rnd = random.Random(seed)
    g = Geo()
    for x, y, radius, height in (
        (0, 0.25, 0.95, 2.5),
        (1.05, -0.1, 0.72, 1.7),
        (-1.0, -0.05, 0.78, 1.95),
        (0.1, -0.65, 0.55, 0.9),
    ):
        levels = [
            (-0.1, 1.08),
            (height * 0.36, 1),
            (height * 0.4, 0.9),
            (height * 0.68, 0.94),
            (height - 0.14, 0.84),
            (height, 0.7),
        ]
        slab = stack([(z, radius * k, radius * k * 0.9) for z, k in levels], [side, top, under, side, cover or top], 7)
        slab.c[-1] = cover or top
        for corner in slab.v:
            corner.xy *= rnd.uniform(0.93, 1.07)
        g.add(slab.at(x, y, rz=rnd.uniform(0, 90)))
    return g


def _each_tone(name, make):
    return {f'{name}_{tone}': partial(make, seed=3 * k + 2, tone=tone) for k, tone in enumerate(TONES)}


MODELS = models(
    'rocks', 'rock', _each_tone('boulder', rock) | _each_tone('rocks', rock_group) | _each_tone('cliff', cliff), has_far_twin=True
)
MODELS += models('rocks', 'rock', _each_tone('pebbles', pebbles))
