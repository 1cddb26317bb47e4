"""Stones, peaks and dunes."""

from geometry import points
from palette import *
from props import prop, tinted_prop


def stone(pen, rng, tones):
    top, shoulder = -rng.uniform(10, 15), rng.uniform(5, 8)
    pen.solid([(-10, 0), (-8, top * 0.65), (-2, top), (shoulder, top * 0.85), (11, -1), (3, 2.5)], tones[2], 1.6)
    pen.solid([(-10, 0), (-8, top * 0.65), (-2, top), (2, top * 0.5), (2, 2.5)], tones[1], 1.4)
    pen.solid([(-8, top * 0.65), (-2, top), (shoulder, top * 0.85), (2, top * 0.5)], tones[0], 1.2)


@tinted_prop(12, 14)
def boulder(pen, rng, tones):
    pen.shadow(12)
    stone(pen, rng, tones)
    if rng.random() < 0.6:
        with pen.at(rng.choice((-10, 10)), 3, 0.45):
            stone(pen, rng, tones)


@tinted_prop(6, 5)
def pebbles(pen, rng, tones):
    for x, y, scale in ((-3, -1, 0.34), (4, 1.5, 0.22)):
        with pen.at(x, y, scale):
            stone(pen, rng, tones)


@prop(24, 40)
def sea_stack(pen, rng):
    for x, y, scale in ((0, 0, 2), (-24, 12, 0.9), (21, 15, 0.65)):
        with pen.at(x, y, scale):
            pen.oval(0, 0, 19, 8, WATER[1], 0.6)
            pen.oval(0, 0, 14, 5.2, WHITE)
            stone(pen, rng, GRANITE)


@tinted_prop(56, 92)
def peak(pen, rng, tones):
    pen.oval(14, 0, 60, 14, SHADE, 0.17)
    for x, y, scale in ((30, -4, 0.62), (-4, 0, 1), (-36, 6, 0.45)):
        with pen.at(x, y, scale):
            _summit(pen, rng, tones)


def _summit(pen, rng, tones):
    def shaken(text):
        return [(x + rng.uniform(-3, 3), y + rng.uniform(-3, 3)) for x, y in points(text)]

    tip = rng.uniform(-6, 4), -90
    west, ridge, east = (
        shaken('-50,0 -33,-36 -24,-44 -13,-72'),
        shaken('4,-62 -5,-44 9,-24 2,9'),
        shaken('30,6 52,-1 34,-40 25,-48 14,-74'),
    )
    outline = [*west, tip, *reversed(east), ridge[-1], (-28, 6)]
    pen.solid(outline, tones[2], 2)
    pen.solid([*west, tip, *ridge, (-28, 6)], tones[1], 1.6)
    pen.solid([*west, tip, (-9, -58), (-17, -36), (-22, -18), (-34, 3)], tones[0])
    pen.fill([east[3], (19, -24), (27, 2), (33, -18)], mix(tones[2], tones[1], 0.4))
    if tones == GRANITE:
        with pen.inside(outline):
            pen.fill(points('-30,-56 -14,-58 -9,-51 -3,-61 5,-53 11,-62 30,-56 0,-110'), CLOUD[2])
            pen.fill([(-30, -56), (-14, -58), (-9, -51), (-3, -61), ridge[0], tip, (-20, -100)], WHITE)


@prop(38, 58)
def butte(pen, rng):
    pen.oval(14, 1, 44, 11, SHADE, 0.17)
    for x, y, scale in ((0, 0, 1), (rng.choice((-33, 33)), 7, 0.45)):
        with pen.at(x, y, scale):
            body = 'M-35 0 L-23 -17 L-21 -50 L21 -51 L24 -18 L36 0 Q0 13 -35 0 Z'
            pen.solid(body, SANDSTONE[1], 2)
            with pen.inside(body):
                pen.fill('M-36 2 L-23 -60 L-10 -60 L-11 -16 L-17 10 Z', SANDSTONE[0])
                pen.fill('M9 -60 L10 -15 L16 10 L42 4 L25 -60 Z', SANDSTONE[2])
                pen.line('M-30 -37 Q0 -30 30 -38 M-30 -20 Q0 -11 30 -21', DUNE[0], 2.6, 0.4)
            pen.solid('M-21 -51 L-10 -57 L12 -57 L21 -51 L9 -46 L-10 -46 Z', DUNE[0], 2.4)


@prop(40, 78)
def crag(pen, rng):
    """Ledges of yellow sinter, with a geyser at their foot."""
    pen.oval(12, 1, 46, 11, SHADE, 0.17)
    outline = 'M-38 0 L-33 -24 L-27 -28 L-25 -58 L-17 -72 L4 -75 L9 -66 L10 -48 L23 -45 L26 -24 L37 -20 L41 0 L14 8 L-16 7 Z'
    pen.solid(outline, EARTH[0], 2)
    with pen.inside(outline):
        pen.fill('M-40 0 L-30 -76 L-12 -70 L-14 -44 L-8 -30 L-16 9 Z', BANK[0])
        pen.fill('M-2 -68 L0 -44 L10 -38 L8 -18 L16 9 L46 2 L30 -70 Z', EARTH[1])
        pen.line('M-30 -52 L-12 -49 M-36 -14 L-14 -10 L6 -13 M-24 -34 L-4 -31', EARTH[1], 1.4, 0.5)
    for ledge in (
        'M-23 -66 L-17 -73 L4 -76 L9 -68 L-6 -63 Z',
        'M-4 -44 L10 -50 L24 -46 L12 -39 Z',
        'M6 -19 L25 -26 L38 -21 L22 -14 Z',
    ):
        pen.solid(ledge, GOLD_LEAF[0], 2)
    with pen.at(-34, 8, 0.9):
        stone(pen, rng, (BANK[0], EARTH[0], EARTH[1]))
    pen.oval(20, 12, 9, 3.4, GOLD_LEAF[0])
    pen.oval(20, 12, 6, 2.2, WATER[2])
    for x, y, radius in ((20, 7, 2.6), (21, 1, 4), (19, -6, 5), (25, -9, 4)):
        pen.disc(x, y, radius, WHITE, 0.92)


@prop(36, 17, is_flat=True)
def dune(pen, rng):
    crest = rng.uniform(-8, 6)
    pen.fill(f'M-42 2 Q-20 -4 {crest} -19 Q18 -10 44 1 Q0 9 -42 2 Z', mix(DUNE[0], WHITE, 0.22))
    pen.fill(f'M{crest} -19 Q18 -10 44 1 Q20 6 -4 5.4 C14 -1 {crest - 3} -9 {crest} -19 Z', DUNE[2])
    pen.line('M-26 9 Q-17 7 -10 10 M6 11 Q16 8 25 10', DUNE[2], 1.2)


@prop(11, 24)
def shards(pen, rng):
    pen.shadow(10)
    for x, degrees, scale in ((-5, -24, 0.65), (5, 22, 0.75), (0, rng.uniform(-6, 6), 1)):
        with pen.at(x, 0, scale, degrees):
            pen.solid('M-3 0 L-4.5 -16 L0 -25 L4.5 -16 L3 0 Z', OBSIDIAN[2])
            pen.fill('M-3 0 L-4.5 -16 L0 -25 L0.5 0 Z', OBSIDIAN[0])


@prop(15, 26)
def columns(pen, rng):
    pen.shadow(15)
    for x, y, tallest in ((-3, -4, 25), (6, -2, 19), (-9, 1, 13), (1, 3, 9)):
        top = y - tallest * rng.uniform(0.75, 1)
        pen.box(x - 5, top, 10, y - top, BASALT[2])
        pen.box(x - 5, top, 5.5, y - top, BASALT[1])
        pen.fill(
            [(x - 5, top), (x - 2, top - 2.6), (x + 3, top - 2.6), (x + 5, top), (x + 1, top + 2.6)], mix(ASH[0], WHITE, 0.2)
        )
