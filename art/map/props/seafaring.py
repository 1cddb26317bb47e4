"""Boats, and what came ashore."""

from palette import *
from props import prop


@prop(58, 84)
def wreck(pen, rng):
    pen.oval(-8, 2, 62, 13, WHITE, 0.85)
    pen.oval(6, 1, 52, 9, SHADE, 0.17)
    with pen.at(0, 0, degrees=-11):
        pen.solid('M-50 -32 L-26 -36 L-24 -27 L34 -28 L54 -33 L34 -14 L-46 -14 Z', WOOD[0], 2)
        pen.line('M-2 -22 L-2 -86 M-24 -74 L22 -78 M28 -24 L30 -44 M50 -31 L68 -42', WOOD[2], 3.4)
        pen.solid('M-22 -73 L20 -77 Q27 -58 20 -44 L13 -52 L7 -41 L0 -54 L-8 -44 L-12 -52 L-20 -46 Q-15 -60 -22 -73 Z', CLOTH[0])
        pen.fill('M-19.5 -67 L22.5 -70 L23.6 -62 L-18 -59 Z', CORAL[1])
        pen.fill('M-1 -87 L15 -87 L10 -83 L14 -80 L-1 -81 Z', CORAL[1])
        hull = 'M-52 -31 L-28 -29 L-26 -19 L32 -21 L55 -33 Q50 2 26 7 L-42 -3 Q-52 -14 -52 -31 Z'
        pen.solid(hull, WOOD[1], 2)
        with pen.inside(hull):
            pen.line('M-54 -14 Q10 -6 56 -20 M-54 -6 Q10 2 52 -9', WOOD[2], 1.3)
            pen.line('M-54 -1 Q10 9 50 0', WOOD[2], 6)
            pen.fill('M0 -22 L5 -12 L1 -7 L10 1 L17 -6 L23 -3 L21 -13 L25 -23 Z', HOLLOW)
        pen.line('M9 -23 L10 -3 M17 -24 L17 -8', WOOD[0], 2)
        for x in (-44, -35):
            pen.box(x, -25, 5, 5, HOLLOW)


@prop(20, 18)
def cargo(pen, rng):
    pen.shadow(19)
    for x, y in ((-9, -2), (-1, 4)):
        pen.box(x - 6, y - 15, 12, 4, STRAW[0])
        pen.box(x - 6, y - 11, 12, 11, WOOD[0])
        pen.line(
            [(x - 5, y - 1), (x + 5, y - 10), (x - 5, y - 10), (x - 5, y - 1), (x + 5, y - 1), (x + 5, y - 10)], WOOD[1], 1.5
        )
    pen.solid('M9 0 Q6 -7 9 -13 L17 -13 Q20 -7 17 0 Z', WOOD[1])
    pen.line('M8 -4 L18 -4 M8 -9 L18 -9', BASALT[2], 1.2)
    pen.oval(13, -13.5, 4.6, 2, WOOD[0])


@prop(36, 20)
def jetty(pen, rng):
    pen.box(-36, 2, 58, 8, SHADE, 0.17)
    for x in (-36, -16, 4):
        pen.line([(x, 7), (x, -13)], WOOD[2], 3)
    for x in range(-38, 26, 6):
        pen.box(x, -10, 6.2, 13, WOOD[2])
        pen.box(x, -10, 5.2, 11, WOOD[0])
    with pen.at(-34, 21):
        pen.oval(0, 1, 21, 5.5, WHITE, 0.7)
        pen.solid('M-18 -5 Q0 -13 18 -5 Q12 4 0 3 Q-12 4 -18 -5 Z', CORAL[1])
        pen.oval(0, -5, 14, 3, WOOD[2])
        pen.line('M-4 -7.5 L-4 -2.5 M5 -7.5 L5 -2.5', WOOD[0], 2)


@prop(28, 56)
def sailing_boat(pen, rng):
    pen.oval(0, 1, 32, 6, WATER[0], 0.7)
    pen.line('M0 -8 L0 -56', WOOD[2], 2.4)
    pen.solid('M3 -52 Q26 -36 25 -15 L3 -14 Z', CLOTH[0])
    pen.fill('M2.5 -36 L19.5 -36 L23.5 -28 L2.5 -28 Z', CORAL[1])
    pen.solid('M-3 -46 L-22 -15 L-3 -14 Z', CLOTH[1])
    pen.solid('M-27 -11 L28 -11 Q22 1 14 1 L-16 1 Q-24 -2 -27 -11 Z', WOOD[1])
    pen.line('M-27 -11 L28 -11', WOOD[0], 2.4)


@prop(38, 44)
def aeroplane(pen, rng):
    pen.oval(4, 0, 46, 14, EARTH[1], 0.55)
    with pen.at(0, -8, degrees=14):
        pen.solid('M6 -6 L-4 -34 L6 -35 L20 -6 Z', GOLD_LEAF[2], 3)
        pen.solid('M-36 -5 L-41 -21 L-34 -21 L-25 -6 Z', CORAL[1], 2)
        pen.solid('M-37 -5 L16 -10 Q34 -9 34 0 Q32 7 16 7 Z', GOLD_LEAF[1], 2)
        pen.line('M-30 -4.5 L24 -7', GOLD_LEAF[0], 2.6)
        pen.solid('M8 -10 Q15 -18 23 -9 Z', WATER[1], 2)
        pen.solid('M4 3 L-6 19 L0 16 L2 22 L7 18 L18 3 Z', GOLD_LEAF[0], 2)
        pen.line('M39 -12 L36 0 L41 8', BASALT[2], 2.4)
        pen.disc(-10, -1.5, 3, CORAL[1])


@prop(20, 18)
def treasure(pen, rng):
    pen.shadow(13)
    pen.solid('M-10 0 L-10 -10 Q-10 -17 0 -17 Q10 -17 10 -10 L10 0 Z', WOOD[2], 2)
    pen.fill('M-10 -10 Q-10 -17 0 -17 Q10 -17 10 -10 Z', WOOD[1])
    pen.line('M-6 0 L-6 -15.5 M6 0 L6 -15.5 M0 -10 L0 -7', GOLD_LEAF[0], 2.4)
    pen.line('M-30 2 L-20 10 M-20 2 L-30 10', CORAL[1], 2.8)
