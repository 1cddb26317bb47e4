"""Animals of the shore and the sea."""

import math

from palette import *
from props import prop

WHALE_SKIN = ('#5C94C4', '#356FA6', '#25547F')


@prop(6, 4, is_flat=True)
def starfish(pen, rng):
    turn, color = rng.uniform(0, math.tau), rng.choice((CORAL[0], BLOSSOM[1], CLOTH[0]))
    for arm in range(5):
        pen.line([(0, 0), (3.6 * math.cos(turn + arm * math.tau / 5), 2.8 * math.sin(turn + arm * math.tau / 5))], color, 1.9)


@prop(12, 12)
def crab(pen, rng):
    pen.shadow(9)
    for mirrored in (False, True):
        with pen.at(0, 0, mirrored=mirrored):
            pen.line('M4 -3 L9 -2 L10 1 M4 -2 L7 1 M4 -5 L9 -8', CORAL[2], 1.3)
            pen.disc(9, -10, 2.8, CORAL[1])
            pen.disc(2, -8.6, 1.5, WHITE)
            pen.disc(2, -8.6, 0.7, HOLLOW)
    pen.oval(0, -4, 6.4, 4, CORAL[1])


@prop(14, 10)
def turtle(pen, rng):
    pen.line('M4 -7 L0 -12 M4 -1 L0 4 M-6 -6 L-10 -9 M-6 -2 L-10 1 M8 -4 L12 -4', LIME[0], 3.6)
    pen.oval(0, -4, 9, 6, DEEP_LEAF[1])
    pen.oval(-1, -5, 5.5, 3.2, DEEP_LEAF[0])


@prop(50, 50)
def whale(pen, rng):
    pen.oval(4, 1, 58, 10, WATER[2], 0.5)
    pen.solid('M-38 0 C-38 -30 10 -28 22 0 Z', WHALE_SKIN[1], 2)
    pen.line('M-29 -13 Q-20 -21 -6 -18', WHALE_SKIN[0], 3.6)
    pen.solid('M34 0 Q39 -8 38 -15 Q28 -16 26 -26 Q37 -26 41 -20 Q46 -27 56 -25 Q53 -16 44 -15 Q46 -6 44 0 Z', WHALE_SKIN[1])
    pen.disc(-24, -6, 1.6, SHADE)
    pen.line('M-42 1 L26 1 M31 1 L48 1', WHITE, 3)
    pen.line('M-16 -25 Q-16 -44 -27 -39 M-15 -25 Q-14 -47 -4 -40 M-15.5 -30 L-15.5 -46', WATER[0], 2.4)


@prop(26, 16)
def fins(pen, rng):
    for x, y in ((-14, -8), (12, 4)):
        with pen.at(x, y):
            pen.oval(2, 3, 17, 4.4, WHALE_SKIN[2], 0.25)
            pen.solid('M-6 0 Q-3 -11 6 -13 Q3 -6 6 0 Z', WHALE_SKIN[2])
            pen.line('M-8 0.5 L15 0.5', WATER[0], 1.8)


@prop(26, 20)
def gulls(pen, rng):
    for x, y, scale in ((-16, -6, 1), (6, -18, 0.8), (18, 0, 0.7)):
        with pen.at(x, y, scale, rng.uniform(-14, 14)):
            pen.solid('M-11 -1 Q-5 -8 0 -1 Q5 -8 11 -1 Q5 -4.5 0 1.5 Q-5 -4.5 -11 -1 Z', WHITE)
