"""The scrapworks under the dunes."""
import math
from functools import partial

from kit.geo import join
from kit.model import Model, models, named
from kit.shapes import ball, box, hoop, lathe, prism, rod
from scenery.bunker import DOOR, door, drum, lamp, plate, warning_stripes
from sets.aircraft import drift
from sets.marks import disc, emblem, flat, lettering, lying, patch


def hangar_front():
    """8 m wide and 3 m deep. The doorway, at the origin, takes two `hangar_door`s."""

    def arc(k, grown=0):
        return (4 + grown) * math.cos(math.pi * k / 12), (3.7 + grown) * math.sin(math.pi * k / 12)

    def band(k, low, high, depth, color):
        return prism([arc(k, low), arc(k, high), arc(k + 1, high), arc(k + 1, low)], depth, color)

    roof = [band(k, -0.15, 0, 3, 'rust' if k in (2, 8) else ('metal', 'metal_hi')[k % 2]).at(y=1.5) for k in range(12)]
    ribs = [
        band(k, -0.25, 0.1, 0.25, color).at(y=y)
        for k in range(12)
        for y, color in ((-0.05, 'gold_d'), (1.5, 'metal_d'), (3, 'metal_d'))
    ]
    outline = [arc(k, -0.1) for k in range(13)]
    face = prism([*outline, (-1.5, 0), (-1.5, 2.2), (1.5, 2.2), (1.5, 0)], 0.15, 'metal_d').at(y=0.1)
    side = join(
        plate(0.25, 0.4, 2.3, 'metal_deep').at(1.6),
        lamp().at(2.1, 0, 1.9),
        *(patch(0.4, 0.45, 'water_deep').at(x, 0.025, 1.2) for x in (2.3, 2.8)),
    )
    lintel = join(plate(3.5, 0.42, 0.26, 'metal_deep').at(z=2.2), warning_stripes(3.2, 0.18).at(0, -0.21, 2.24))
    name = join(
        box(2.9, 0.3, 0.7, 'metal_deep', 0.02, 'metal', mid=True).at(y=0.15),
        emblem(0.3).at(-1.03),
        lettering('TILTON', 0.38, 'cream').at(0.35),
    ).at(0, -0.22, 2.86, rx=-8)
    return join(
        *roof,
        *ribs,
        face,
        side.both(),
        lintel,
        name,
        prism(outline, 0.1, 'ink').at(y=2.9),
        drift(1.3, 0.6).at(-3.7, 0.1),
        drift(0.8, 0.3).at(-2.7, -0.3),
        drum().at(3.1, -0.6),
    )


def hangar_door():
    """The leaf to the right of the origin, 1.5 m wide. It slides aside; turned round, it is the other leaf."""
    ribs = [box(0.07, 0.16, 1.7, 'straw', 0).at(0.3 * k, 0, 0.4) for k in range(1, 5)]
    stripes = warning_stripes(1.35, 0.22).at(0, -0.05, 0.1)
    return join(
        plate(1.5, 0.1, 2.2, 'gold_d').at(0.75),
        *ribs,
        stripes.at(0.75),
        stripes.at(0.75, rz=180),
        plate(0.08, 0.26, 0.5, 'metal_deep').at(0.13, 0, 0.85),
    )


def belt():
    """2 m along X; it carries 0.5 m up, to the right."""
    arrow = lying(flat([(-0.15, -0.4), (0, -0.4), (0.2, 0), (0, 0.4), (-0.15, 0.4), (0.05, 0)], 'metal_d'))
    side = join(
        plate(2, 0.12, 0.26, 'gold_d').at(z=0.3),
        plate(0.14, 0.14, 0.32, 'metal_deep').at(0.7).both(),
        *(disc(0.07, 'metal_deep', n=6).at(0.5 * k - 0.75, -0.06, 0.43) for k in range(4)),
    ).at(y=-0.8)
    return join(
        box(2, 1.5, 0.16, 'ink', 0).at(z=0.34), side, side.at(rz=180), *(arrow.at(0.5 * k - 0.75, 0, 0.5) for k in range(4))
    )


def crusher():
    """Stands behind a belt with the same origin and reaches over it, so that the camera sees what happens."""
    column = prism(
        [(1, 0), (2.1, 0), (2.1, 2.6), (1.6, 3.4), (-0.1, 3.4), (-0.1, 2.85), (1, 2.6)], 0.4, 'gold_d', 0.04, 'gold'
    ).at(0.75, rz=90)
    cylinder = lathe(
        [(0.5, 2.7), (0.5, 2.85), (0.42, 2.87), (0.42, 3.6), (0.48, 3.62), (0.48, 3.75), (0.2, 3.85)], 'metal_d', 10
    ).add(ball(0.14, 'fire_d', 6, 3).at(z=3.92))
    back = join(
        plate(1.2, 0.8, 2.9).at(y=1.55),
        emblem(0.36).at(0, 1.15, 1.5),
        plate(2.4, 1.3, 0.3, 'metal_deep').at(y=1.6),
        plate(1.2, 1.4, 0.35, 'metal_deep').at(0, 0.6, 2.95),
    )
    pipe = join(rod((1.15, 1.5, 0.3), (1.15, 1.5, 2.3), 0.09, 'rust'), rod((1.2, 1.5, 2.3), (0.9, 1.5, 2.3), 0.09, 'rust'))
    return join(join(column, pipe).both(), cylinder, back)


def crusher_ram():
    """Shares the crusher's origin, and comes down by 1.35 m."""
    teeth = [box(0.26, 1.4, 0.14, 'metal_hi', 0, taper=(2, 1)).at(0.52 * k - 0.78, 0, 1.9) for k in range(4)]
    return join(
        *teeth,
        plate(2.2, 1.5, 0.42, 'metal_deep').at(z=2.04),
        warning_stripes(2, 0.25).at(0, -0.75, 2.12),
        rod((0, 0, 2.4), (0, 0, 3.7), 0.2, 'metal_hi', 8),
        lathe([(0.5, 2.46), (0.3, 2.62)], 'metal', 8),
    )


def drone():
    """The origin is its middle."""
    body = join(
        ball(0.3, 'gold_d', 8, 5, 0.8),
        hoop(0.3, 0.04, 'metal_deep', 8),
        rod((0, -0.2, 0.07), (0, -0.33, 0.09), 0.13, 'ink', 8),
        ball(0.08, 'lava', 6, 3).at(0, -0.32, 0.09),
    )
    rotor = join(
        hoop(0.24, 0.035, 'gold', 8),
        *(box(0.46, 0.07, 0.015, 'metal_hi', 0).at(rz=a) for a in (20, 110)),
        lathe([(0.05, -0.1), (0.04, 0.06)], 'metal_deep', 6),
    )
    arms = [
        join(rod((0.2, 0, 0), (0.6, 0, 0.08), 0.035, 'metal_d', 4), rotor.at(0.6, 0, 0.16)).at(rz=a) for a in (40, 140, 220, 320)
    ]
    gun = join(
        plate(0.18, 0.26, 0.14, 'metal_deep').at(z=-0.34), rod((0, -0.1, -0.28), (0, -0.55, -0.28), 0.04, 'metal', 6, 'ink')
    )
    return join(body, *arms, gun, rod((0, 0.1, 0.2), (0, 0.15, 0.5), 0.012, 'metal_deep', 4))


def gantry():
    """4 m along X; its deck is 1.6 m up."""
    deck = [plate(0.98, 1.3, 0.1, ('metal', 'metal_d')[k % 2]).at(k - 1.5, 0, 1.5) for k in range(4)]
    side = join(
        box(4, 0.08, 0.2, 'metal_deep', 0).at(z=1.36),
        join(plate(0.16, 0.16, 1.4, 'rust').at(1.7), rod((1.7, 0, 0.5), (0.7, 0, 1.4), 0.05, 'rust', 4)).both(),
        *(rod((-2, 0, z), (2, 0, z), 0.03, 'gold', 5) for z in (1.9, 2.2)),
        *(rod((k - 1.5, 0, 1.55), (k - 1.5, 0, 2.2), 0.035, 'gold_d', 4) for k in range(4)),
    )
    return join(*deck, side.at(y=-0.62), side.at(y=0.62), warning_stripes(3.9, 0.16).at(0, -0.66, 1.38))


def airlock():
    """A `bunker_door`, with its clips, in a collar of 4 m."""
    side = join(
        prism([(1, 0), (2, 0), (2, 2), (1.4, 2.7), (0, 2.7), (0, 2.1), (1, 2.1)], 0.8, 'metal', 0.04, 'metal_hi'),
        lathe(
            [(0.1, 0), (0.2, 0.08), (0.2, 1.2), (0.08, 1.35), (0.08, 1.5)], ['metal_deep', 'cactus_d', 'cactus', 'gold_d'], 8
        ).at(1.6, -0.58),
        lathe([(0.14, 0), (0.12, 0.2), (0.04, 0.26)], 'fire_d', 6).at(1.1, 0, 2.7),
    )
    return join(door(), side.both(), emblem(0.24).at(0, -0.4, 2.4), lying(warning_stripes(1.9, 0.3)).at(0, -0.9, 0.01))


def button_post(light='lava'):
    head = join(
        plate(0.55, 0.5, 0.18, 'gold_d'),
        lathe([(0.2, 0.18), (0.2, 0.22)], 'ink', 10),
        lathe([(0.15, 0.2), (0.16, 0.3), (0.09, 0.35)], light, 10),
    )
    return join(
        plate(0.6, 0.6, 0.1, 'metal_deep'),
        plate(0.28, 0.26, 0.85).at(z=0.05),
        warning_stripes(0.24, 0.12).at(0, -0.13, 0.35),
        head.at(z=0.82, rx=22),
    )


MODELS = named('sets', 'prop', hangar_door, belt, crusher, crusher_ram, drone, gantry, button_post) + named(
    'sets', 'hut', hangar_front
)
MODELS += models('sets', 'prop', {'button_post_green': partial(button_post, 'toxic')}) + [
    Model('sets/airlock', airlock, 'prop', DOOR)
]
