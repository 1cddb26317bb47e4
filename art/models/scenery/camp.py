"""The camp's buildings, one model for each level."""
import math
from functools import partial

from kit.foliage import flame, frond
from kit.geo import Geo, join
from kit.model import models
from kit.shapes import ball, box, crown, hoop, hull, lathe, polar, prism, rod, stain, tube, vessel
from scenery.carpentry import (
    awning,
    barrel,
    crate,
    fence,
    flag,
    ladder,
    lashing,
    log,
    log_pile,
    planks,
    post,
    rope_coil,
    sack,
    thatch,
)
from scenery.plants import DEEP, DRY, FRESH
from scenery.props import hut, shell
from scenery.rocks import rock
from things.weapons import hammer, saw

FINE = dict(straw='water', straw_hi='water_hi', straw_d='water_d', coral='gold')


def site():
    """Where a building will stand."""
    corners = [(-1, -0.8), (1, -0.8), (1, 0.8), (-1, 0.8)]
    g = join(
        stain(1.05, 'sand_wet', 2, 14, 0.08).at(z=0.04),
        *(post(x, y, 0.5, 0.04) for x, y in corners),
        log_pile(0.9).at(0.35, 0.1, rz=70, s=0.9),
        rope_coil().at(-0.5, -0.3),
        flag(1.1).at(-1, 0.8),
    )
    return g.add(*(rod((*a, 0.38), (*b, 0.38), 0.014, 'rope', 3) for a, b in zip(corners, corners[1:] + corners[:1])))


def campfire():
    g = stain(0.46, 'ash_d', 3, 12).add(stain(0.27, 'lava', 1, 9).at(z=0.02))
    g.add(*(rock((0.27, 0.21, 0.19), 20 + k).at(*polar(0.47, 40 * k), rz=40 * k + 90) for k in range(9)))
    g.add(*(rod((-0.42, 0, 0.06), (0.06, 0, 0.3), 0.06, 'wood_d', 6, 'wood_hi').at(rz=72 * k + 10) for k in range(5)))
    g.add(flame(0.7, 0.17), flame(0.5, 0.11, 2).at(0.13, -0.07, 0.03), flame(0.44, 0.1, 4).at(-0.12, -0.05, 0.03))
    pot = vessel(
        [(0.1, 0), (0.19, 0.07), (0.19, 0.2), (0.16, 0.24), (0.19, 0.27), (0.15, 0.27), (0.15, 0.23)], 'metal_deep', 'orange', 8
    )
    g.add(
        join(post(0.72, 0, 1.3, 0.04), lashing((0.72, 0, 1.2), 0.065)).both(),
        log((-0.85, 0, 1.22), (0.85, 0, 1.22), 0.035),
        pot.at(z=0.53),
    )
    return g.add(rod((0.17, 0, 0.79), (0, 0, 1.2), 0.012, 'metal_d', 3).both(), log((-0.6, 1.0, 0.14), (0.6, 0.95, 0.14), 0.16))


def workbench():
    g = planks(0.76, 1.5, 4, 0.08).at(z=0.72, rz=90).add(box(1.2, 0.34, 0.04, 'wood', 0.01, 'wood_hi').at(z=0.28))
    g.add(
        join(
            *(box(0.12, 0.12, 0.72, 'wood_d', 0.015, 'wood').at(0.62, y) for y in (-0.26, 0.26)),
            box(0.08, 0.46, 0.09, 'wood_d', 0).at(0.62, 0, 0.2),
        ).both()
    )
    g.add(
        box(0.5, 0.36, 0.012, 'water_hi', 0).at(-0.25, -0.05, 0.802, rz=8),
        box(0.3, 0.02, 0.004, 'white', 0).at(-0.25, 0, 0.814, rz=8),
        box(0.02, 0.2, 0.004, 'white', 0).at(-0.19, -0.06, 0.814, rz=8),
    )
    g.add(
        box(0.16, 0.2, 0.16, 'metal_d', 0.02, 'metal').at(0.56, -0.24, 0.8),
        box(0.2, 0.06, 0.12, 'metal', 0.015, 'metal_hi').at(0.56, -0.36, 0.84),
        hammer().at(0.15, 0, 0.85, rx=90, rz=50),
    )
    g.add(
        post(0.68, 0.36, 1.5, 0.04).both(),
        planks(0.5, 1.44, 2, 0.04).at(rz=90).at(0, 0.36, 1.22, rx=90),
        saw().at(rz=90).at(-0.42, 0.29, 1.26, ry=90),
        rope_coil(0.13).at(0.45, 0.32, 1.2, rx=90),
    )
    return g.add(sack(0.32).at(-0.3, 0, 0.32), log_pile(0.7).at(1.15, 0, s=0.85))


def lean_to():
    """A roof of dried palm leaves on poles. It is short and open to the front, so that the camera sees the bed."""
    side = join(
        post(0.95, 0, 1.52), post(0.95, 0.95, 1.2), log((0.95, -0.15, 1.42), (0.95, 1.1, 1.1), 0.045), lashing((0.95, 0, 1.3))
    )
    g = side.both()
    for row, tones in enumerate((DRY, ('straw', 'straw_d', 'wood_d'), DRY)):
        y, z = 0.34 * row, 1.44 - 0.1 * row
        leaf = frond(0.72, 0.22, 8, -32, tones, 4, 0.7, 0.25, 0.02)
        g.add(
            log((-1.1, y, z), (1.1, y, z), 0.04),
            *(leaf.at((k - 2.5) * 0.33, y - 0.03, z + 0.05, rz=(2.5 - k) * 4) for k in range(6)),
        )
    eaves = frond(0.42, 0.2, 14, -45, DEEP, 3, 0.7, 0.25, 0.02)
    g.add(*(eaves.at((k - 2) * 0.36, 0.04, 1.49, rz=180 + (k - 2) * 8) for k in range(5)))
    bed = join(
        box(1.6, 0.85, 0.09, 'straw', 0.03, 'straw_hi'),
        box(0.32, 0.55, 0.13, 'cream', 0.04).at(-0.55, 0, 0.08),
        box(0.9, 0.88, 0.06, 'coral', 0.02).at(0.3, 0, 0.08),
        box(0.16, 0.9, 0.08, 'cream', 0.02).at(-0.14, 0, 0.08),
    )
    return g.add(bed.at(0, 0.05)).at(y=-0.25)


def tent():
    """A-frame of sewn sail cloth, open to -Y."""
    w, h, d = 1.05, 1.35, 1.9
    g = Geo()
    slope = math.degrees(math.atan2(h, w))
    ln = math.hypot(w, h)
    for s in (1, -1):
        wall = Geo()
        for k in range(5):
            wall.add(box(ln, d / 5 - 0.004, 0.045, 'coral' if k % 2 else 'cream', 0.01).at(ln / 2, (k - 2) * d / 5))
        wall.add(box(0.09, d + 0.04, 0.06, 'cream_d', 0.012).at(0.05, 0, -0.005))
        g.add(wall.at(ry=-slope).at(-w).at(s=(s, 1, 1)))
    g.add(prism([(-w + 0.05, 0), (w - 0.05, 0), (0, h - 0.06)], 0.03, 'cream_d').at(0, d / 2 - 0.05))
    for y in (-d / 2 - 0.04, d / 2 + 0.02):
        for s in (1, -1):
            g.add(tube([(s * (w + 0.06), y, -0.03), (-s * 0.13, y + s * 0.02, h + 0.17)], 0.036, 'wood_d', 6, (0, 1, 0)))
    g.add(tube([(0, -d / 2 - 0.16, h + 0.03), (0, d / 2 + 0.14, h + 0.03)], 0.036, 'wood', 6))
    g.add(box(1.5, d * 0.8, 0.05, 'navy', 0.015).at(0, 0, 0), box(1.3, 0.3, 0.14, 'cream', 0.04).at(0, 0.5, 0.04))
    for s in (1, -1):  # tied-back door flaps
        g.add(
            hull(
                [
                    (s * (w - 0.04), -d / 2 + 0.01, 0.01),
                    (s * (w - 0.3), -d / 2 - 0.0, 0.01),
                    (s * 0.04, -d / 2 + 0.01, h - 0.1),
                    (s * (w - 0.06), -d / 2 + 0.06, 0.01),
                    (s * 0.04, -d / 2 + 0.06, h - 0.1),
                ],
                'cream_d',
            )
        )
    return g


def house(level):
    """The finer shelter: a painted hut with a porch, and then a lookout."""
    g = join(
        box(2.2, 1.9, 0.3, 'wood_d', 0.03, 'wood'),
        box(1.9, 1.6, 1.4, 'cream', 0.02).at(z=0.3),
        box(2.3, 2.3, 0.85, 'wood_deep', 0, taper=0.04).at(z=1.68),
        *(post(x, y, 1.7, 0.09, 'wood_deep') for x in (-0.95, 0.95) for y in (-0.8, 0.8)),
    )
    g.add(
        box(0.55, 0.06, 1.05, 'coral', 0.02, 'coral_d').at(-0.35, -0.81, 0.3),
        _porthole().at(0.45, -0.8, 1.05),
        _porthole().at(0.95, 0, 1.05, rz=90),
        _porthole().at(-0.95, 0, 1.05, rz=-90),
    )
    g.add(
        planks(2.2, 0.7, 5).at(0, -1.3, 0.16),
        box(2.1, 0.6, 0.16, 'wood_deep', 0).at(0, -1.28),
        join(thatch(1.35, 1.62, 2.1, 0.75, 1, 6), thatch(0.9, 2.02, 2.6, 0.05, 2, 4)).recolor(**FINE),
    )
    if level == 1:
        return g.add(ball(0.1, 'gold', 6, 4).at(z=2.64))
    nest = join(
        post(0, 0, 2.7, 0.09),
        barrel(0.55, 'wood_deep').at(z=2.5, s=(2, 2, 1)),
        flag(0.9, 'gold').at(z=3),
        ladder(2.5).at(0, -1.0),
    )
    return g.add(nest.at(1.75, 0.5), ball(0.1, 'gold', 6, 4).at(z=2.64))


def _porthole():
    return join(hoop(0.2, 0.04, 'gold', 8), lathe([(0.19, 0), (0.19, 0.02)], 'water_hi', 8)).at(rx=90)


def _shed(width, roof):
    posts = [post(x * width / 2, y, 1.55 + y * 0.28, 0.06) for x in (-1, 1) for y in (-0.6, 0.6)]
    return join(*posts, roof.at(z=1.58))


def storage(level):
    g = join(
        planks(1.9, 1.3, 5, 0.08), crate(0.65).at(-0.5, 0.2, 0.08), sack().at(0.1, -0.3, 0.08), barrel(0.7).at(0.55, 0.25, 0.08)
    )
    if level > 1:
        g.add(
            _shed(
                1.8,
                awning(2.1, 1.3, ('cream', 'cream_d'))
                if level == 2
                else planks(2.2, 1.45, 7, 0.06, ('coral', 'coral_d')).recolor(wood_hi='blush').at(rx=16),
            ),
            sack(0.42, 'straw').at(-0.55, -0.4, 0.08),
        )
    if level > 2:
        g.add(
            planks(1.8, 1.5, 5, 0.05, ('wood_d', 'wood')).at(0, 0.66, 0.8, rx=90),
            log_pile(1.0).at(1.3, 0),
            rope_coil().at(0.62, -0.4, 0.08),
        )
    return g


def vault(level):
    """The finer storage: a stone store with an iron door."""
    g = join(
        box(1.9, 1.5, 1.35, 'rock_hi', 0.05, 'cream', taper=0.95),
        box(2.0, 1.6, 0.25, 'rock_d', 0.04, 'rock'),
        prism([(-0.9, 1.35), (0.9, 1.35), (0, 1.95)], 1.4, 'cream'),
    )
    g.add(
        planks(1.75, 1.35, 5, 0.07, ('water', 'water_d')).recolor(wood_hi='water_hi').at(rz=90).at(0.53, 0, 1.62, ry=33).both(),
        log((0, -0.92, 2.03), (0, 0.92, 2.03), 0.07, 'gold_d'),
    )
    g.add(
        box(0.8, 0.12, 1.1, 'metal_d', 0.03, 'metal').at(0, -0.77, 0.05),
        hoop(0.17, 0.03, 'gold', 8).at(0, -0.86, 0.62, rx=90),
        *(box(0.34, 0.03, 0.04, 'gold', 0, mid=True).at(0, -0.86, 0.62, ry=a) for a in (45, -45)),
    )
    g.add(sack().at(-0.8, -1.0))
    return (
        g.add(crate(0.6).at(1.35, -0.2), barrel(0.6).at(1.35, -0.2, 0.61), flag(2.3, 'gold').at(-1.15, 0.3)) if level > 1 else g
    )


def water_supply(level):
    if level == 3:
        return _tank('wood', 'straw_d', 'metal_d').add(barrel(0.6, 'water').at(0, -0.95))
    funnel = vessel(
        [(0.06, 1.0), (0.75, 1.42), (0.78, 1.45), (0.08, 1.05)],
        lambda i, j: ('leaf_d', 'leaf_deep')[j % 2] if level == 1 else ('cream', 'coral')[j % 2],
        'water',
        8,
    )
    g = join(
        barrel(0.8, 'water'),
        funnel,
        *(post(*polar(0.72, a).xy, 1.5, 0.035) for a in (22, 157, 292)),
        rod((0, 0, 0.74), (0, 0, 1.0), 0.025, 'water_hi', 4),
    )
    return g.add(barrel(0.62, 'water').at(0.75, 0.3), barrel(0.5, 'water').at(-0.62, -0.4)) if level == 2 else g


def _tank(light, dark, hoops):
    legs = [log(polar(0.8, a), polar(0.58, a, 1.0), 0.06) for a in range(45, 360, 90)] + [
        log(polar(0.74, a, 0.25), polar(0.62, a + 90, 0.85), 0.035, 'wood') for a in range(45, 360, 90)
    ]
    tap = tube([(0, -0.6, 1.3), (0, -0.92, 1.28), (0, -0.95, 1.1)], 0.05, hoops, 6, (1, 0, 0)).add(
        rod((0, -0.95, 0.55), (0, -0.95, 1.1), 0.025, 'water_hi', 4)
    )
    return join(
        *legs,
        planks(1.3, 1.3, 4).at(z=1.0),
        barrel(1.0, 'water', (light, dark), hoops).at(z=1.06, s=(1.6, 1.6, 1)),
        tap,
        ladder(1.05).at(0.95, 0, rz=90),
    )


def well(level):
    """The finer water supply: a stone well, and then a wind pump beside it."""
    ring = vessel(
        [(0.68, 0), (0.66, 0.28), (0.63, 0.3), (0.65, 0.52), (0.7, 0.54), (0.7, 0.64), (0.48, 0.64), (0.48, 0.45)],
        lambda i, j: 'rock_hi' if i > 3 else ('rock', 'rock_d')[(j + i // 2) % 2],
        'water',
        10,
    )
    roof = planks(1.6, 0.7, 5, 0.05, ('water', 'water_d')).recolor(wood_hi='water_hi').at(0, -0.28, 1.6, rx=32)
    g = join(
        ring,
        post(0.6, 0, 1.75).both(),
        roof,
        roof.at(rz=180),
        log((-0.85, 0, 1.83), (0.85, 0, 1.83), 0.05, 'gold_d'),
        log((-0.72, 0, 1.25), (0.72, 0, 1.25), 0.05),
        rod((0, 0, 0.95), (0, 0, 1.25), 0.015, 'rope', 3),
        barrel(0.28, 'water').at(z=0.7),
    )
    if level == 1:
        return g
    sails = join(
        *(
            prism([(-0.04, 0.1), (0.04, 0.1), (0.17, 0.62), (-0.17, 0.62)], 0.02, ('gold', 'cream')[k % 2]).at(ry=60 * k)
            for k in range(6)
        ),
        ball(0.11, 'metal_d', 6, 3),
    )
    pump = join(
        *(log(polar(0.45, a), (0, 0, 2.5), 0.04) for a in (90, 210, 330)),
        hoop(0.25, 0.025, 'wood', 3).at(z=1.2, rz=90),
        sails.at(0, -0.2, 2.45),
        rod((0, -0.2, 2.45), (0, 0.5, 2.45), 0.04, 'metal_d'),
    )
    return g.add(pump.at(1.3, 0.5))


def field(level):
    g = box(2.2, 1.7, 0.06, 'dirt_d', 0.02)
    g.add(
        log((1.1, -0.9, 0.07), (1.1, 0.9, 0.07), 0.07).both(),
        *(log((-1.15, y, 0.07), (1.15, y, 0.07), 0.07) for y in (-0.85, 0.85)),
    )
    for row, y in enumerate((-0.52, 0, 0.52)):
        g.add(box(1.9, 0.36, 0.1, 'dirt', 0, taper=(0.96, 0.45)).at(0, y, 0.06))
        for x in (-0.62, 0, 0.62):
            sprout = crown(4, lambda k, r: frond(0.2 + 0.1 * level, 0.07 + 0.02 * level, 62, -5, FRESH, 2, 0.9, 0.3, 0.01), row)
            if level > 1 and row < 2:
                sprout.add(ball(0.15 - 0.04 * row, ('orange', 'coral')[row], 7, 3, 0.8).at(0.1, -0.1, 0.07))
            g.add(sprout.at(x, y, 0.15))
    return g.add(_scarecrow().at(0.85, 0.95)) if level > 1 else g


def _scarecrow():
    hat = lathe([(0.32, 1.5), (0.16, 1.54), (0.1, 1.7)], 'straw_hi', 8)
    return join(
        post(0, 0, 1.3, 0.035),
        rod((-0.5, 0, 1.1), (0.5, 0, 1.1), 0.04, 'straw', 4),
        box(0.42, 0.16, 0.48, 'navy', 0, taper=(1.4, 1)).at(z=0.7),
        ball(0.17, 'cream_d', 7, 4).at(z=1.38),
        ball(0.025, 'ink', 4, 2).at(0.06, -0.15, 1.4).both(),
        hat,
    )


def expedition_camp(level):
    chart = join(
        box(0.8, 0.55, 0.012, 'cream', 0),
        stain(0.19, 'grass', 1).at(-0.05, 0, 0.012),
        ball(0.035, 'coral', 5, 2).at(0, -0.03, 0.04),
    )
    table = join(barrel(0.6), planks(1.0, 0.75, 3).at(z=0.6), chart.at(z=0.665, rz=6))
    g = join(table.at(0, -0.3), flag(2.0, 'water_d').at(-0.95, 0.3), sack(0.5, 'wood').at(0.8, -0.5), rope_coil().at(-0.8, -0.55))
    cone = lathe([(0.85, 0), (0.6, 0.55), (0.48, 0.82), (0.05, 1.75)], ['cream', 'water_d', 'cream'], 8).add(
        prism([(-0.26, 0), (0.26, 0), (0, 0.85)], 0.03, 'ink').at(0, -0.8, rx=-22.5)
    )
    cone.add(*(log(polar(0.05, a, 1.6), polar(-0.16, a, 2.05), 0.025) for a in (0, 120, 240)))
    g.add(cone.at(0.35, 1.0, s=0.8 if level == 1 else 1.1))
    if level == 1:
        return g
    spyglass = tube(
        [(0, 0.2, 0.95), (0, 0, 1.05), (0, -0.01, 1.055), (0, -0.3, 1.2)],
        [0.035, 0.04, 0.06, 0.07],
        ['gold_d', 'gold', 'navy'],
        6,
    )
    return g.add(
        join(spyglass, *(log(polar(0.25, a), (0, 0, 1.02), 0.022) for a in (30, 150, 270))).at(1.45, -0.1, rz=50),
        crate(0.55).at(-0.9, 1.0),
    )


def pet_pen(level):
    half = 0.7 + 0.2 * level
    g = join(
        stain(half * 0.9, 'straw', 3, 14, 0.1),
        lathe([(0.2, 0), (0.17, 0.1), (0.13, 0.1), (0.12, 0.05)], 'water_d', 8).at(half * 0.5, -half * 0.4),
    )
    g.add(*(fence(2 * half, 0.7).at(y=half).at(rz=a) for a in (0, 90, -90)))
    if level == 1:
        return g.add(
            hoop(0.32, 0.1, ('straw_hi', 'straw_d'), 10).at(-0.2, 0.2, 0.08),
            lathe([(0.3, 0), (0.25, 0.09)], 'coral', 8).at(-0.2, 0.2),
        )
    kennel = join(
        prism([(-0.4, 0), (0.4, 0), (0.4, 0.55), (0, 0.9), (-0.4, 0.55)], 0.8, 'wood', 0.015, 'wood_hi'),
        prism([(-0.18, 0), (0.18, 0), (0.18, 0.35), (0, 0.5), (-0.18, 0.35)], 0.02, 'ink').at(y=-0.4),
    )
    kennel.add(box(0.68, 0.95, 0.06, 'coral', 0.015, 'blush').at(0.25, 0, 0.68, ry=41).both())
    g.add(kennel.at(-half * 0.42, half * 0.42))
    if level == 2:
        return g
    perch = join(
        post(0, 0, 1.5),
        log((-0.35, 0, 1.15), (0.35, 0, 1.15), 0.03),
        box(0.32, 0.3, 0.3, 'cream', 0).at(z=1.5),
        box(0.46, 0.44, 0.24, 'water', 0, taper=0.05).at(z=1.8),
        rod((0, -0.1, 1.66), (0, -0.16, 1.66), 0.07, 'ink'),
    )
    return g.add(perch.at(0.7, 0.7), ball(0.13, 'gold', 8, 4).at(-0.3, -0.7, 0.13))


def stall():
    goods = join(
        shell().at(-0.5, -0.1),
        shell(0.13, ('pink', 'white')).at(-0.15, -0.15, rz=30),
        sack(0.28, 'danger_hi').at(0.25, -0.05),
        ball(0.11, 'orange', 7, 3).at(0.6, -0.1, 0.09),
    )
    counter = join(
        planks(1.7, 0.75, 6, 0.05).at(0, -0.55, 0.38, rx=90),
        planks(0.6, 1.9, 2).at(0, -0.4, 0.76, rz=90),
        goods.at(0, -0.35, 0.82),
    )
    return join(
        counter.at(y=-0.4),
        _shed(1.8, awning(2.1, 1.4)).at(z=0.35),
        *(post(x, y, 0.4) for x in (-0.9, 0.9) for y in (-0.6, 0.6)),
        barrel(0.65).at(1.3, -0.3),
    )


def mailbox():
    arc = [(0.2 * math.cos(math.radians(a)), 0.16 + 0.2 * math.sin(math.radians(a))) for a in range(0, 181, 36)]
    body = join(
        prism([(-0.2, 0), (0.2, 0), *arc], 0.55, 'coral', 0.015, 'blush'), box(0.24, 0.02, 0.04, 'ink', 0).at(0, -0.28, 0.2)
    )
    return join(post(0, 0, 0.95, 0.06), body.at(z=0.92), rock((0.35, 0.3, 0.22), 1).at(0.14, -0.1))


def notice_board():
    notes = [
        box(0.26, 0.012, 0.32, color, 0, mid=True).at(x, -0.09, z, ry=turn).add(ball(0.022, 'coral', 4, 2).at(x, -0.1, z + 0.12))
        for x, z, turn, color in ((-0.38, 1.1, -6, 'cream'), (0, 1.0, 4, 'white'), (0.38, 1.13, 8, 'straw_hi'))
    ]
    return join(
        post(0.68, 0, 1.65).both(),
        log((-0.8, 0, 1.63), (0.8, 0, 1.63), 0.04),
        planks(0.8, 1.36, 3, 0.05, ('wood_d', 'wood')).at(rz=90).at(0, -0.02, 1.05, rx=90),
        *notes,
        planks(1.7, 0.36, 5, 0.04, ('water', 'water_d')).at(0, 0.04, 1.65, rx=35),
    )


LEVELS = {
    'workbench': [workbench],
    'campfire': [campfire],
    'shelter': [lean_to, tent, hut],
    **{
        name: [partial(make, level) for level in range(1, count + 1)]
        for name, make, count in (
            ('storage', storage, 3),
            ('watersupply', water_supply, 3),
            ('field', field, 2),
            ('expeditioncamp', expedition_camp, 2),
            ('cage', pet_pen, 3),
            ('premiumshelter', house, 2),
            ('premiumstorage', vault, 2),
            ('premiumwatersupply', well, 2),
        )
    },
}
BUILDINGS = {f'building_t1_{name}_{level}': make for name, makers in LEVELS.items() for level, make in enumerate(makers, 1)}

# The second camp begins where the first one's second level does, in sailors' blue and thatch bleached by the sea.
SEASIDE = dict(coral='navy', coral_d='navy_d', blush='fur', straw='cream_d', straw_hi='cream', straw_d='rock')
BUILDINGS |= {
    f'building_t2_{name}_{level}': lambda make=make: make().recolor(**SEASIDE)
    for name in ('shelter', 'storage', 'watersupply')
    for level, make in enumerate(LEVELS[name][1:], 1)
}
MODELS = models('camp', 'hut', BUILDINGS) + models(
    'camp', 'prop', {'site': site, 'stall': stall, 'mailbox': mailbox, 'notice_board': notice_board}
)
