"""What the island's old people and beasts have left."""

from palette import *
from props import plants, prop, rocks


def block(pen, x, y, width, height, depth=4):
    """Dressed stone, standing on the middle of its front edge."""
    left = x - width / 2
    pen.box(left, y - height, width, height, MASONRY[1])
    pen.box(left + width * 0.72, y - height, width * 0.28, height, MASONRY[2])
    pen.box(left, y - height - depth, width, depth, MASONRY[0])


@prop(66, 112)
def temple(pen, rng):
    pen.oval(20, -4, 76, 16, SHADE, 0.17)
    for level, width in enumerate((124, 102, 80, 58)):
        foot = -level * 18
        block(pen, 0, foot, width, 13, 8)
        for x in range(-width // 2 + 6, width // 2 - 4, 10):
            pen.box(x, foot - 9, 4, 4, SHADE, 0.16)
    block(pen, 0, -72, 36, 22)
    block(pen, 0, -94, 44, 5, 6)
    pen.box(-6, -89, 12, 17, HOLLOW)
    pen.disc(0, -111, 11, GLOW, 0.35)
    pen.solid('M0 -119 L5 -111 L0 -103 L-5 -111 Z', GLOW)
    pen.fill('M-10 -72 L10 -72 L16 3 L-16 3 Z', MASONRY[0])
    for y in range(-68, 3, 5):
        pen.box(-10 - (y + 72) * 0.08, y, 20 + (y + 72) * 0.16, 1.8, MASONRY[2])
    for x, y, scale in ((-54, 2, 1.2), (-38, -34, 0.8), (44, -16, 0.9), (60, 3, 1), (24, -54, 0.6)):
        with pen.at(x, y, scale):
            plants.bush(LEAF).paint(pen, rng)


@prop(28, 50)
def archway(pen, rng):
    pen.shadow(28)
    for x in (-15, 15):
        block(pen, x, 0, 14, 5)
        block(pen, x, -6, 10, 28)
    block(pen, -2, -34, 46, 8)
    block(pen, -9, -45, 18, 5, 3)
    block(pen, 31, 6, 10, 6)
    pen.disc(-2, -38, 2.2, TEAL_LEAF[0])
    pen.line('M-21 -44 L-21 -26 M-17 -44 L-17 -34', LEAF[1], 2.4)


@prop(18, 46)
def beacon(pen, rng):
    """Cold: its sockets are empty."""
    block(pen, 0, 0, 30, 6)
    block(pen, 0, -8, 15, 22, 2)
    block(pen, 0, -31, 30, 9, 3)
    for x in (-10.5, -3.5, 3.5, 10.5):
        pen.disc(x, -35.5, 2.4, HOLLOW)


@prop(27, 36)
def pillars(pen, rng):
    for x, y, height in ((-2, -9, 30), (-20, 0, 20), (17, 2, 10)):
        with pen.at(x, y):
            pen.shadow(10)
            block(pen, 0, 0, 14, 3)
            block(pen, 0, -4, 9, height, 3)
            if height > 25:
                block(pen, 0, -4 - height, 14, 3)


@prop(16, 66)
def obelisk(pen, rng):
    pen.shadow(17)
    block(pen, 0, 0, 24, 6, 6)
    pen.solid('M-7 -8 L-5 -54 L0 -64 L5 -54 L7 -8 Z', MASONRY[2])
    pen.fill('M-7.5 -8 L-5.5 -54 L0 -65 L2 -54 L2.5 -8 Z', MASONRY[0])
    pen.line('M-2 -46 L-2 -41 M-3.5 -35 L-0.5 -32 M-2 -26 L-2 -18', TEAL_LEAF[1], 1.8)


@prop(20, 48)
def stone_head(pen, rng):
    pen.shadow(20)
    pen.solid('M-14 0 L-12 -42 L11 -44 L15 0 Z', GRANITE[2], 5)
    pen.solid('M-14 0 L-12 -42 L4 -43 L6 1 Z', GRANITE[1], 4)
    pen.line('M-12 -32 L7 -33', GRANITE[0], 4)
    pen.line('M-11 -27 L-7 -27 M2 -27.5 L6 -27.5 M-8 -8 L3 -8', HOLLOW, 2.6)
    pen.solid('M-3.5 -31 L-7 -15 L1 -15 L-1.5 -31 Z', GRANITE[0])
    plants.foliage(pen, [(-9, -44, 5), (6, -45, 4), (-2, -46, 5.5)], LEAF)


@prop(42, 48)
def nest(pen, rng):
    pen.shadow(44)
    with pen.at(0, -2, 3.7):
        rocks.stone(pen, rng, SANDSTONE)
    pen.fill('M-22 3 Q-20 -24 -5 -25 Q11 -24 12 6 Z', HOLLOW)
    pen.line('M-27 4 Q-34 -16 -20 -30 M17 7 Q25 -14 11 -29', CLOTH[0], 3.6)
    for x, y in ((-10, 4), (2, 6), (-4, 10)):
        pen.oval(x, y - 3, 4.4, 5.6, GOLD_LEAF[1])
        pen.oval(x - 1, y - 4.4, 2.6, 3.4, GOLD_LEAF[0])


@prop(44, 30)
def ribcage(pen, rng):
    pen.oval(4, 1, 48, 8, SHADE, 0.13)
    for x, height in ((-16, 22), (-5, 28), (6, 27), (17, 22), (27, 15)):
        pen.line(f'M{x + 7} -5 Q{x + 10} {-height} {x + 2} {-height}', CLOTH[2], 2.8)
        pen.line(f'M{x - 3} 3 Q{x - 8} {-height * 0.8} {x + 2} {-height}', CLOTH[0], 3.4)
    pen.line('M-26 -12 Q-2 -40 32 -12 Q38 -4 46 -2', CLOTH[0], 3.4)
    pen.solid('M-48 1 L-45 -7 L-32 -15 L-24 -11 L-25 2 Z', CLOTH[0], 4)
    pen.disc(-32, -7, 3, HOLLOW)
