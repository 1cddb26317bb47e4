"""Rocks in the colours of each landscape."""
import random
from functools import partial

from kit import detail
from kit.geo import join
from kit.model import models
from kit.shapes import chisel, polar, stack

# Top, sides, underside, and what grows or lies on the flattest faces.
TONES = {
    'beach': ('rock_hi', 'rock', 'rock_d', None),
    'jungle': ('rock', 'rock_d', 'rock_deep', 'grass_d'),
    'mountain': ('fur_hi', 'fur', 'fur_d', 'steam'),
    'desert': ('clay', 'clay_d', 'clay_deep', None),
    'ruins': ('ruin_hi', 'ruin', 'ruin_d', 'grass'),
    'volcano': ('rock_d', 'ash', 'ash_d', None),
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
    places = ((0, 0, 0.32), (0.34, -0.1, 0.2), (-0.2, -0.26, 0.16), (0.16, 0.3, 0.13))[: 2 if detail.is_low() else 4]
    return join(*(rock((s, s * 0.85, s * 0.6), seed + k, tone).at(x, y, rz=k * 70) for k, (x, y, s) in enumerate(places)))


def cliff(seed=0, tone='beach'):
    """A knot of crags that closes off the edge of a stage."""
    rnd = random.Random(seed)
    heights = [2.5, *rnd.sample((1.95, 1.45), 2), 0.95]
    places = ((0, 0.25, 1.0), (1.0, -0.05, 0.76), (-1.0, -0.05, 0.8), (rnd.uniform(-0.4, 0.4), -0.68, 0.62))
    g = join(
        *(_crag(radius, height, tone, rnd).at(x, y, rz=rnd.uniform(0, 360)) for (x, y, radius), height in zip(places, heights))
    )
    rubble = () if detail.is_low() else (-0.95, 0.9)
    return g.add(*(rock((0.48, 0.42, 0.36), seed + k, tone).at(x, -0.82, rz=k * 80) for k, x in enumerate(rubble)))


def _crag(radius, height, tone, rnd):
    """A tapering block with a slanted top. Turf or snow hangs over its edge; only the desert's shows layers."""
    top, side, under, cover = TONES[tone]
    is_layered = tone == 'desert'
    rings = (
        [(0, 1.08), (0.45, 0.94), (0.62, 0.96), (1, 0.76)] if is_layered else [(0, 1.08), (rnd.uniform(0.4, 0.65), 1), (1, 0.74)]
    )
    levels = [(share * (height - 0.1) - 0.1, radius * width) for share, width in rings]
    levels += (
        [(height - 0.2, radius * 0.84), (height - 0.06, radius * 0.8), (height, radius * 0.62)]
        if cover
        else [(height - 0.1, radius * 0.62)]
    )
    colors = [side, under, side][: len(rings) - 1] if is_layered else [side, side]
    g = stack([(z, r, r * 0.88) for z, r in levels], colors + [cover or top] * 3, 7)
    sides = len(g.v) // len(levels)
    bulges, sags = ([rnd.uniform(low, high) for _ in range(7)] for low, high in ((0.84, 1.14), (-0.3, 0.3)))
    for k, corner in enumerate(g.v):
        ring, around = divmod(k, sides)
        corner.xy *= bulges[around]
        if ring == 1 and not is_layered:
            corner.z += sags[around] * height * 0.5
        elif cover and ring in (2, 3):
            corner.z -= 0.16 * (around % 2)
        corner.z += corner.x * (0.04 if is_layered else 0.24) * max(0, corner.z) / height
    return g


def _each_tone(name, make):
    return {f'{name}_{tone}': partial(make, seed=3 * k + 2, tone=tone) for k, tone in enumerate(TONES)}


FAMILIES = {'boulder': rock, 'rocks': rock_group, 'cliff': cliff, 'pebbles': pebbles}
MODELS = [model for name, make in FAMILIES.items() for model in models('rocks', 'rock', _each_tone(name, make), has_far_twin=True)]
