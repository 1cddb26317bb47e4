"""Trees and smaller plants."""

import math

from palette import *
from props import prop, tinted_prop


def foliage(pen, puffs, tones):
    """Round masses of leaves, given as x, y, radius."""
    for x, y, radius in puffs:
        pen.disc(x, y, radius, tones[2])
    for x, y, radius in puffs:
        pen.disc(x - radius * 0.13, y - radius * 0.2, radius * 0.8, tones[1])
    for x, y, radius in sorted(puffs, key=lambda puff: puff[0] + puff[1] * 1.5)[: (len(puffs) + 1) // 2]:
        pen.oval(x - radius * 0.24, y - radius * 0.38, radius * 0.54, radius * 0.44, tones[0])


def frond(pen, degrees, length, tones):
    """An arching leaf from the origin; 0 degrees points right, 90 up."""
    x, y = length * math.cos(math.radians(degrees)), -length * math.sin(math.radians(degrees)) * 0.8 + length * 0.22
    tip = f'{x:.2f} {y:.2f}'
    bend_x, bend_y, bulge = x * 0.55, y * 0.5 - length * 0.3, length * 0.25
    side = -math.copysign(abs(math.sin(math.radians(degrees))), x * -y) * bulge
    pen.fill(
        f'M0 0 Q{bend_x + side:.2f} {bend_y - bulge:.2f} {tip} Q{bend_x - side:.2f} {bend_y + bulge * 1.2:.2f} 0 0 Z', tones[1]
    )
    pen.fill(f'M0 0 Q{bend_x + side:.2f} {bend_y - bulge:.2f} {tip} Q{bend_x:.2f} {bend_y:.2f} 0 0 Z', tones[0])


@tinted_prop(18, 42)
def tree(pen, rng, tones):
    pen.shadow(18)
    pen.fill('M-4 1 Q-2 -4 -2.2 -16 L2.2 -16 Q2 -4 4 1 Q0 2.5 -4 1 Z', WOOD[2])
    ring = ((-10, -19, 9), (10, -19, 9), (0, -16, 9), (-6, -29, 10), (6, -28, 9.5))
    foliage(pen, [(x + rng.uniform(-2, 2), y + rng.uniform(-2, 2), r * rng.uniform(0.9, 1.12)) for x, y, r in ring], tones)


@tinted_prop(19, 56)
def umbrella_tree(pen, rng, tones):
    pen.shadow(19)
    pen.line('M0 0 Q-2 -20 1 -42 M-1 -20 Q-6 -26 -11 -32', WOOD[2], 3.6)
    side = rng.uniform(-2, 2)
    for x, y, width in ((-10, -33, 13), (4 + side, -45, 19)):
        pen.solid(f'M{x - width} {y + 3} Q{x} {y + 10} {x + width} {y + 3} Q{x} {y - 8} {x - width} {y + 3} Z', tones[2], 3)
        pen.solid(
            f'M{x - width} {y + 1} Q{x} {y + 5} {x + width - 1} {y + 1} '
            f'C{x + 10} {y - 12} {x - 11} {y - 12} {x - width} {y + 1} Z',
            tones[1],
            2,
        )
        pen.oval(x - width * 0.25, y - 4.5, width * 0.48, 3.4, tones[0])


@prop(17, 52)
def palm(pen, rng):
    lean, height = rng.uniform(-12, 12), rng.uniform(35, 45)
    with pen.at(lean * 0.5, 0):
        pen.shadow(15)
    pen.solid(f'M-2.6 0 Q-2.6 -24 {lean - 1.3:.2f} {-height} L{lean + 1.3:.2f} {-height} Q1.6 -24 2.6 0 Z', WOOD[1])
    pen.line(f'M-1.4 -1 Q-1.6 -24 {lean - 0.7:.2f} {-height}', WOOD[0], 1.5)
    with pen.at(lean, -height):
        for degrees in (-18, 198, 62, 120):
            frond(pen, degrees + rng.uniform(-8, 8), 20, LEAF[1:])
        pen.disc(-2, 3, 2.4, WOOD[2])
        pen.disc(2.4, 3.4, 2.4, WOOD[2])
        for degrees in (12, 168, 42, 140):
            frond(pen, degrees + rng.uniform(-8, 8), 24, (LIME[1], LEAF[1]))


@tinted_prop(12, 42)
def pine(pen, rng, tones):
    pen.shadow(12)
    pen.box(-1.8, -8, 3.6, 9, WOOD[2])
    stretch = rng.uniform(0.9, 1.15)
    for width, foot in ((12.5, -7), (10, -16), (7, -25)):
        foot, tip = foot * stretch, (foot - 17) * stretch
        pen.solid(f'M{-width} {foot} L0 {tip} L{width} {foot} Q0 {foot + 5} {-width} {foot} Z', tones[2], 1.4)
        pen.solid(
            f'M{-width} {foot - 0.6} L0 {tip} L{width * 0.3} {foot + 0.6} Q-5 {foot + 1.6} {-width} {foot - 0.6} Z', tones[1]
        )
        pen.fill(f'M{-width} {foot - 0.6} L0 {tip} L{-width * 0.42} {foot} Z', tones[0])


@prop(12, 46)
def bamboo(pen, rng):
    pen.shadow(11)
    for x in (-7, 6, -2, 2):
        top = x * 1.6, -rng.uniform(30, 46)
        pen.line([(x, 0), top], rng.choice(LIME[:2]), 2.4)
        with pen.at(*top):
            for degrees in (25, 150):
                frond(pen, degrees, 11, LIME)


@tinted_prop(10, 12)
def bush(pen, rng, tones):
    pen.shadow(11)
    foliage(pen, [(-6, -3.5, 5), (6, -3.5, rng.uniform(4, 5.5)), (0, -6, rng.uniform(6, 7.5))], tones)


@tinted_prop(9, 10)
def fern(pen, rng, tones):
    for degrees in (70, 112, 40, 140, 15, 165):
        frond(pen, degrees + rng.uniform(-6, 6), 12, tones)


@tinted_prop(5, 6)
def tuft(pen, rng, tones):
    with pen.at(0, 0, mirrored=rng.random() < 0.5):
        pen.fill(
            'M-3 0 Q-3.5 -3 -5.5 -5 Q-2.4 -4.4 -1.2 -2 Q-1.2 -5.5 0.6 -8 Q1.6 -5 1.4 -2 Q3 -4 5.4 -4.4 Q3.4 -2.4 3 0 Z', tones[1]
        )


@tinted_prop(7, 5)
def flowers(pen, rng, color):
    for x, y in ((-5, -1), (1, -4), (4, 1)):
        x += rng.uniform(-1.5, 1.5)
        pen.oval(x + 0.5, y + 1.6, 2.6, 1.2, TURF[2])
        pen.disc(x, y, 2, color)
        pen.disc(x, y, 0.7, GOLD_LEAF[2])


@prop(11, 30)
def cactus(pen, rng):
    pen.shadow(9)
    left, right = rng.uniform(9, 14), rng.uniform(12, 17)
    arms = f'M0 {-left} Q-8 {-left + 1} -8 {-left - 4} L-8 {-left - 9} M0 {-right} Q8 {-right + 1} 8 {-right - 4} L8 {-right - 8}'
    for shift, color, width in ((0, NEEDLE[1], 4.8), (-0.9, NEEDLE[0], 2.2)):
        with pen.at(shift, 0):
            pen.line(arms, color, width)
            pen.line('M0 -2 L0 -27', color, width * 1.4)


@prop(9, 16)
def prickly_pear(pen, rng):
    pen.shadow(8)
    for x, y, degrees in ((-5, -11, -30), (5, -12, 28), (0, -5, 0)):
        with pen.at(x, y, degrees=degrees):
            pen.oval(0, 0, 4.2, 5.4, NEEDLE[1])
            pen.oval(-0.8, -0.7, 2.8, 4.1, NEEDLE[0])
            pen.disc(0, -5.6, 1.5, rng.choice(BLOSSOM[1:]))


@prop(11, 30)
def dead_tree(pen, rng):
    pen.shadow(9)
    with pen.at(0, 0, mirrored=rng.random() < 0.5):
        pen.line('M0 0 Q-2 -9 1 -17', HOLLOW, 3.8)
        pen.line('M1 -16 L-2 -29 M0 -11 Q-8 -14 -9 -22 M1 -16 Q8 -18 9 -26 M6 -19 L12 -18', HOLLOW, 2)


@prop(62, 125)
def hollow_tree(pen, rng):
    pen.shadow(58)
    pen.solid('M-44 4 Q-20 -8 -20 -40 L-34 -74 L34 -74 L20 -40 Q20 -8 46 4 Q28 8 16 2 Q0 8 -16 2 Q-28 9 -44 4 Z', WOOD[2], 2)
    pen.solid('M-44 4 Q-20 -8 -20 -40 L-32 -70 L6 -70 Q8 -30 16 2 Q0 8 -16 2 Q-28 9 -44 4 Z', WOOD[1])
    pen.line('M-31 1 Q-15 -14 -15 -48', WOOD[0], 3)
    pen.fill('M-11 4 Q-13 -26 0 -34 Q13 -26 11 4 Z', HOLLOW)
    for x in (-3.6, 3.6):
        pen.oval(x, -15, 1.8, 1.2, LAVA[0])
    for x in (-52, -38, 36, 50):
        pen.line([(x, -66), (x + 1, -rng.uniform(26, 44))], DEEP_LEAF[2], 2)
    foliage(
        pen, [(-48, -72, 21), (48, -72, 21), (-20, -68, 20), (20, -68, 20), (32, -96, 24), (-32, -96, 25), (0, -106, 27)], LIME
    )
    foliage(pen, [(-16, -78, 14), (16, -76, 13), (0, -86, 16)], LIME)
