"""The volcano and its lesser fires."""

from palette import *
from props import prop


def smoke(pen, puffs, alpha):
    with pen.veil(alpha):
        for x, y, radius in puffs:
            pen.disc(x, y, radius, '#C9C3D2')
        for x, y, radius in puffs:
            pen.disc(x - radius * 0.14, y - radius * 0.18, radius * 0.8, '#F1EEF3')


@prop(200, 250)
def cone(pen, rng):
    body = (
        'M-205 -8 C-130 -60 -85 -140 -60 -232 L60 -232 C88 -140 135 -60 208 -8 L170 '
        '14 L128 16 L92 38 L40 36 L-6 48 L-58 34 L-104 36 L-140 14 L-176 12 Z'
    )
    pen.oval(50, 8, 195, 48, SHADE, 0.17)
    pen.solid(body, BASALT[1], 3)
    with pen.inside(body):
        pen.fill('M-220 0 L-70 -240 L-26 -230 L-44 -150 L-40 -110 L-76 -40 L-104 40 Z', BASALT[0])
        pen.fill('M-210 -8 L-66 -240 L-50 -226 L-76 -140 L-112 -78 L-128 -40 L-176 14 Z', mix(ASH[0], WHITE, 0.12))
        pen.fill('M18 -230 L34 -160 L28 -120 L66 -50 L92 42 L230 10 L70 -240 Z', BASALT[2])
        pen.fill('M-58 -150 L-92 -66 L-140 14 L-108 -8 L-80 -64 Z M-40 -60 L-58 34 L-30 4 Z', BASALT[1])
        pen.fill('M62 -150 L96 -70 L128 16 L136 -14 L104 -76 Z', BASALT[1])
        pen.fill('M18 -30 L40 36 L50 6 Z M-6 -10 L-6 48 L8 22 Z', BASALT[2])
    _crater(pen)
    _streams(pen)
    smoke(
        pen,
        [
            (2, -252, 13),
            (14, -272, 19),
            (-6, -288, 18),
            (30, -300, 26),
            (62, -312, 24),
            (44, -332, 24),
            (92, -330, 20),
            (120, -334, 12),
        ],
        0.92,
    )


def _crater(pen):
    pen.solid('M-61 -232 L-44 -248 L-14 -254 L22 -253 L48 -246 L61 -232 L42 -216 L8 -210 L-36 -215 Z', ASH[0], 4)
    pen.oval(0, -233, 52, 16, HOLLOW)
    pen.oval(0, -229, 45, 11.5, LAVA[3])
    pen.oval(0, -228, 39, 9, LAVA[2])
    pen.oval(-2, -228, 26, 5.5, LAVA[0])


def _streams(pen):
    course = (
        'M-24 -222 C-30 -180 -58 -160 -66 -122 C-72 -90 -104 -76 -116 -40 M22 -222 '
        'C24 -186 52 -170 56 -132 C60 -90 92 -60 96 4 M0 -222 Q-4 -200 0 -178'
    )
    for color, width, alpha in ((LAVA[2], 26, 0.18), (LAVA[3], 14, 1), (LAVA[2], 10, 1), (LAVA[1], 3.6, 1)):
        pen.line(course, color, width, alpha)


@prop(22, 40)
def vent(pen, rng):
    pen.shadow(22)
    pen.solid('M-22 0 L-8 -17 L8 -17 L22 0 Q0 9 -22 0 Z', BASALT[2], 2)
    pen.solid('M-22 0 L-8 -17 L1 -17 L-2 4 Q-14 4 -22 0 Z', BASALT[0])
    pen.oval(0, -17, 8, 3, LAVA[2])
    smoke(pen, [(1, -24, 4), (5, -33, 6.5), (13, -43, 8.5)], 0.8)


@prop(14, 6, is_flat=True)
def fissure(pen, rng):
    crack = [(x, rng.uniform(-5, 3)) for x in range(-15, 16, 6)]
    pen.line(crack, BASALT[2], 3.2)
    pen.line(crack[1:-1], LAVA[2], 1.5)
