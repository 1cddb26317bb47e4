"""What castaways and settlers have built."""

from palette import *
from props import prop, rocks, volcano


@prop(26, 48)
def hut(pen, rng):
    pen.shadow(26)
    pen.fill('M-17 -22 L17 -22 L17 0 Q0 7 -17 0 Z', WOOD[1])
    pen.fill('M-17 -22 L7 -22 L7 3 Q-6 5 -17 0 Z', WOOD[0])
    pen.fill('M-8 3 L-8 -9 Q-3 -15 2 -9 L2 3.5 Z', HOLLOW)
    pen.line('M-3 -52 L1 -43 M3 -52 L-1 -43', WOOD[2], 1.6)
    pen.solid('M-25 -18 L0 -45 L25 -18 Q0 -8 -25 -18 Z', STRAW[2], 2)
    pen.solid('M-25 -19 L0 -45 L11 -16 Q-8 -12 -25 -19 Z', STRAW[1])
    pen.fill('M-25 -19 L0 -45 L-8 -15 Z', STRAW[0])
    pen.line('M-14 -29 Q0 -24 14 -29', STRAW[2], 1.2)


@prop(26, 60)
def stilt_hut(pen, rng):
    for x in (-18, -6, 7, 19):
        pen.oval(x, 1, 5, 2, WHITE, 0.8)
        pen.line([(x, 0), (x, -12)], WOOD[2], 2.8)
    pen.oval(0, -11, 26, 8, WOOD[2])
    pen.oval(0, -13, 26, 8, WOOD[0])
    with pen.at(0, -14, 0.85):
        hut.paint(pen, rng)


@prop(25, 30)
def tent(pen, rng):
    pen.shadow(25)
    pen.solid('M-8 -27 L14 -30 L28 -4 L8 2 Z', CLOTH[1])
    pen.fill('M0 -28 L6 -29 L21 -2 L15 0 Z', CORAL[1])
    pen.solid('M-24 0 L-8 -27 L8 2 Z', CLOTH[0])
    pen.fill('M-14 1 L-8 -17 L-2 2 Z', HOLLOW)
    pen.line('M-8 -27 L-8 -40', WOOD[2], 1.6)
    pen.fill('M-7 -40 L4 -37 L-7 -33 Z', CORAL[1])


@prop(14, 26)
def campfire(pen, rng):
    pen.oval(0, 0, 19, 9, SAND[2])
    for x, y in ((-6, -3), (5, -3), (-10, 1), (10, 1), (-4, 5), (4, 5)):
        with pen.at(x, y, 0.28):
            rocks.stone(pen, rng, GRANITE)
    pen.fill('M0 2 C-10 0 -6 -9 -3 -11 L-2 -8 Q-2 -15 2 -18 C2 -11 11 -1 0 2 Z', LAVA[2])
    pen.fill('M0 1 C-5 0 -3 -5 0.5 -9 C2 -5 5 0 0 1 Z', LAVA[0])
    volcano.smoke(pen, [(4, -24, 2.6), (8, -31, 4), (14, -39, 5)], 0.75)


@prop(34, 26)
def pigpen(pen, rng):
    pen.oval(0, -8, 31, 14, EARTH[0])
    pen.oval(8, -6, 14, 5, EARTH[1])
    _fence(pen, ((-32, -8), (-22, -19), (-7, -23), (9, -23), (23, -19), (32, -8)))
    for x, y, scale in ((-10, -8, 1), (12, -5, 0.7)):
        with pen.at(x, y, scale):
            pen.line('M-4 -3 L-4 0 M4 -3 L4 0', BLOSSOM[2], 2.4)
            pen.oval(0, -6, 8.5, 5.6, BLOSSOM[0])
            pen.oval(8, -5.5, 2.2, 2.4, BLOSSOM[1])
            pen.fill('M2 -10 L4 -14 L6.5 -9 Z', BLOSSOM[1])
            pen.disc(5, -7.4, 0.8, HOLLOW)
    _fence(pen, ((-32, -8), (-24, 3), (-9, 7)))
    _fence(pen, ((32, -8), (24, 3), (11, 7)))


def _fence(pen, posts):
    pen.line([(x, y - 5) for x, y in posts], WOOD[0], 1.8)
    for x, y in posts:
        pen.line([(x, y), (x, y - 8)], WOOD[2], 2.4)


@prop(30, 105)
def radio_tower(pen, rng):
    pen.shadow(28)
    for level in range(5):
        low, high = -level * 18, -level * 18 - 18
        wide, narrow = 14 - level * 2.5, 11.5 - level * 2.5
        color = WHITE if level % 2 else CORAL[1]
        pen.line([(-wide, low), (narrow, high), (-narrow, high), (wide, low)], color, 1.3)
        for side in (-1, 1):
            pen.line([(side * wide, low), (side * narrow, high)], color, 2.6)
    pen.line('M0 -90 L0 -102', GRANITE[2], 1.8)
    pen.disc(0, -103, 6, CORAL[0], 0.4)
    pen.disc(0, -103, 2.8, CORAL[1])
    pen.solid('M8 6 L8 -8 Q21 -20 34 -8 L34 6 Z', GRANITE[2], 2)
    pen.solid('M8 6 L8 -8 Q16 -16 24 -13 L24 6 Z', GRANITE[0])
    pen.box(13, -5, 7, 11.5, HOLLOW)


@prop(32, 36)
def mine(pen, rng):
    pen.shadow(32)
    with pen.at(0, -2, 2.8):
        rocks.stone(pen, rng, GRANITE)
    pen.box(-13, -16, 18, 20, HOLLOW)
    pen.line('M-14 4 L-14 -17 M6 4 L6 -17 M-17 -17 L9 -17', WOOD[1], 3.6)
    pen.line('M-9 7 L3 7 M-9 11 L5 11', WOOD[2], 1.8)
    pen.line('M-8 2 L-6 14 M-1 2 L3 14', GRANITE[2], 1.3)
