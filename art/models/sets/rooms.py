"""Where Dr Pell has lived and worked. What hangs on a wall has its back at y = 0."""
from functools import partial

from kit.geo import join
from kit.model import models, named
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, tube, vessel
from scenery.bunker import plate, warning_stripes
from scenery.carpentry import planks, sack
from sets.dig import table, teacup
from sets.marks import disc, emblem, flat, lying, patch, scribble, stroke, sun
from sets.village import clapboard, window


def cabin():
    """7 by 5 m, roofless, with a low near wall. Doorways of 1.4 m: in front at x = -1.5, and in the middle of the right wall."""

    def wall(length, height):
        return clapboard(length, height).add(box(length, 0.2, 0.08, 'cream', 0).at(z=height))

    walls = join(
        wall(7, 2).at(y=2.5),
        wall(5, 2).at(-3.5, rz=90),
        wall(1.8, 2).at(3.5, 1.6, rz=90),
        wall(1.8, 0.56).at(3.5, -1.6, rz=90),
        wall(1.3, 0.56).at(-2.85, -2.5),
        wall(4.3, 0.56).at(1.35, -2.5),
    )
    posts = (
        (-3.5, 2.5, 2.2),
        (3.5, 2.5, 2.2),
        (-3.5, -2.5, 2.2),
        (3.5, -2.5, 0.8),
        (-2.2, -2.5, 0.8),
        (-0.8, -2.5, 0.8),
        (3.5, 0.7, 2.2),
        (3.5, -0.7, 1.8),
    )
    rug = join(disc(1, 'water_deep', n=12), disc(0.75, 'cream_d', 2, 12), disc(0.5, 'rust', 3, 12)).at(s=(1.3, 1, 0.9))
    return join(
        planks(7, 5, 14, 0.06, ('wood', 'wood_d')).at(z=-0.03),
        walls,
        *(box(0.24, 0.24, height, 'cactus_d', 0.02, 'cactus').at(x, y) for x, y, height in posts),
        window('navy').at(1.2, 2.42, 1.35),
        lying(rug).at(0, -0.2, 0.03),
    )


def cabin_door():
    """1.2 m wide, hinged at the origin."""
    panels = join(patch(0.8, 0.5, 'cactus').at(z=0.45), disc(0.26, 'cream').at(z=1.25), disc(0.2, 'navy', 2).at(z=1.25)).at(
        y=-0.04
    )
    knob = ball(0.06, 'gold', 6, 3).at(0.46, -0.07, 0.85)
    return join(box(1.2, 0.08, 1.7, 'cactus_d', 0.015, 'cactus'), panels, panels.at(rz=180), knob, knob.at(y=0.14)).at(0.6)


def _dial(radius, turn=30):
    return join(disc(radius, 'cream'), stroke([(0, -radius * 0.3), (0, radius * 0.7)], radius * 0.2, 'coral_d', 2).at(ry=turn))


def _knob(radius, color='ink'):
    return rod((0, 0.01, 0), (0, -0.05, 0), radius, color, 6)


def radio_set():
    front = join(
        patch(0.5, 0.13, 'fire').at(0.17, 0, 0.38),
        patch(0.02, 0.13, 'coral_d', 2).at(0.25, 0, 0.38),
        scribble(0.26, 5, 0.075, 'ink').at(-0.29, 0, 0.42),
        *(_knob(0.06, color).at(x, 0, 0.16) for x, color in ((0, 'ink'), (0.18, 'coral'), (0.36, 'ink'))),
    )
    valves = [lathe([(0.045, 0), (0.05, 0.12), (0.015, 0.18)], 'fire_d', 6).at(x, 0.05, 0.55) for x in (-0.35, -0.22, -0.09)]
    aerial = join(
        rod((0.28, 0.05, 0.55), (0.28, 0.05, 0.75), 0.018, 'metal', 4),
        hoop(0.2, 0.018, 'metal_hi', 4).at(0.28, 0.05, 0.94, rx=90),
    )
    radio = join(plate(1, 0.42, 0.55, 'cactus_d'), front.at(y=-0.21), *valves, aerial)
    microphone = join(
        lathe([(0.09, 0), (0.02, 0.04), (0.02, 0.22)], 'metal_deep', 6), ball(0.075, 'metal_hi', 6, 4, 1.3).at(z=0.28)
    )
    stool = lathe([(0.2, 0), (0.05, 0.06), (0.05, 0.3), (0.22, 0.32), (0.22, 0.4)], ['metal_d', 'metal_d', 'rust', 'rust'], 8)
    return join(
        table(1.7, 0.85),
        radio.at(-0.1, 0.15, 0.6),
        microphone.at(0.58, -0.2, 0.6),
        teacup().at(-0.65, -0.25, 0.6, s=1.2),
        stool.at(0.1, -0.8),
    )


def cot():
    """With the board on which she counts the days."""
    legs = join(
        *(rod((0.85, y, 0), (0.85, y, 0.55), 0.035, 'metal_d', 5) for y in (-0.4, 0.4)),
        rod((0.85, -0.4, 0.52), (0.85, 0.4, 0.52), 0.03, 'metal_d', 5),
    )
    bedding = join(
        box(1.7, 0.8, 0.16, 'cream_d', 0.04).at(z=0.22),
        box(1.15, 0.86, 0.2, 'navy', 0.05).at(0.25, 0, 0.22),
        box(0.2, 0.88, 0.22, 'cream', 0.05).at(-0.3, 0, 0.22),
        box(0.34, 0.55, 0.14, 'white', 0.05).at(-0.62, 0, 0.36, rz=6),
        lying(patch(0.22, 0.22, 'rust')).at(0.45, -0.1, 0.42, rz=15),
    )
    five = join(
        *(patch(0.018, 0.14, 'white').at(0.045 * k) for k in range(4)), stroke([(-0.02, -0.05), (0.155, 0.05)], 0.016, 'white', 2)
    )
    tally = [five.at(0.26 * (k % 6) - 0.72, 0.42, 1.5 - 0.21 * (k // 6)) for k in range(22)]
    return join(legs.both(), bedding, box(1.76, 0.06, 1.3, 'metal_deep', 0.015, 'wood').at(0, 0.45, 0.4), *tally)


def _lantern(color, lit):
    return lathe(
        [(0.085, 0), (0.085, 0.05), (0.06, 0.06), (0.07, 0.2), (0.095, 0.21), (0.02, 0.3)],
        [color, color, 'fire_hi' if lit else 'water_hi', color, color],
        5,
    )


def lamp_shelf():
    g = join(box(0.07, 0.42, 1.55, 'wood_d', 0.012, 'wood').at(0.9).both(), box(1.8, 0.04, 1.5, 'wood_deep', 0).at(y=0.19))
    for row in range(4):
        depth, z = 0.62 - 0.09 * row, 0.1 + 0.45 * row
        g.add(box(1.8, depth, 0.05, 'wood', 0.012, 'wood_hi').at(0, 0.2 - depth / 2, z))
        g.add(
            *(
                _lantern(('coral_d', 'gold_d', 'metal', 'cactus_d', 'navy')[(k * 2 + row) % 5], (k + row * 3) % 4 == 0).at(
                    0.24 * k - 0.72, 0.32 - depth, z + 0.05
                )
                for k in range(7)
            )
        )
    return g


def _film():
    """The company's: three stones leave the mountain."""
    return join(
        patch(0.74, 0.56, 'ice'),
        flat([(-0.33, -0.26), (0.15, -0.26), (-0.03, 0.04), (-0.15, 0.04)], 'water_deep', 2),
        sun(0.06, 'fire_d', 2, 6).at(-0.09, 0, 0.1),
        *(sun(0.06, 'fire_d', 2, 6).at(x, 0, z) for x, z in ((0.07, 0.19), (0.19, 0.13), (0.28, 0.02))),
    )


def _snow():
    specks = (
        (-0.24, 0.16),
        (0.05, 0.21),
        (0.24, 0.08),
        (-0.1, 0.02),
        (0.12, -0.08),
        (-0.27, -0.12),
        (-0.03, -0.19),
        (0.27, -0.2),
    )
    return join(patch(0.74, 0.56, 'metal_deep'), *(patch(0.13, 0.025, 'metal_hi').at(x, -0.003, z) for x, z in specks))


def television(picture=_film):
    front = join(
        patch(0.82, 0.64, 'ink').at(-0.1),
        picture().at(-0.1, -0.007),
        _knob(0.05).at(0.43, 0, 0.2),
        _knob(0.05).at(0.43, 0, 0.04),
        scribble(0.13, 3, 0.06, 'wood_deep').at(0.43, 0, -0.12),
    )
    ears = join(rod((0, 0, 0.38), (0.3, 0, 0.85), 0.012, 'metal_hi', 4).both(), ball(0.08, 'metal_deep', 6, 3).at(z=0.39))
    case = join(box(1.16, 0.6, 0.78, 'wood_d', 0.04, 'wood', mid=True), front.at(y=-0.3), ears).at(z=0.8, rx=-12)
    return case.add(join(*(rod((0.4, y, 0.48), (0.52, y * 1.4, 0), [0.04, 0.025], 'wood_deep', 5) for y in (-0.22, 0.15))).both())


def plaque():
    face = join(
        box(0.9, 0.03, 0.56, 'gold', 0, mid=True).at(y=0.015),
        emblem(0.12, 'gold_d').at(-0.29, 0, 0.1),
        scribble(0.44, 4, 0.1, 'wood_deep').at(0.14, 0, 0.17),
    )
    board = box(1.04, 0.08, 0.7, 'wood_deep', 0.015, 'wood_d', mid=True).add(face.at(y=-0.06))
    return join(plate(0.6, 0.45, 0.08, 'metal_deep'), plate(0.18, 0.14, 0.92), board.at(0, -0.06, 0.92, rx=-48))


def wall_lamp(light='fire_hi'):
    cage = join(
        *(
            tube(
                [(-0.14, 0, 0), (-0.14, -0.15, 0), (-0.08, -0.25, 0), (0.08, -0.25, 0), (0.14, -0.15, 0), (0.14, 0, 0)],
                0.012,
                'metal_deep',
                4,
            ).at(ry=a)
            for a in (0, 90)
        )
    )
    return join(rod((0, 0, 0), (0, -0.06, 0), 0.17, 'metal_d', 8), ball(0.12, light, 8, 4).at(y=-0.125), cage)


def small_door_frame():
    """Takes the place of a wall of 2 m."""
    side = join(plate(0.46, 0.4, 2).at(0.77), plate(0.12, 0.5, 1.75, 'metal_deep').at(0.58))
    return join(side.both(), plate(2, 0.44, 0.32, 'metal').at(z=1.72), warning_stripes(1.08, 0.12).at(0, -0.22, 1.8))


def small_door():
    """Hinged at the origin, which goes 0.52 m to the left of its frame's."""
    wheel = join(
        hoop(0.17, 0.025, 'coral', 8),
        *(rod(polar(0.17, a), polar(0.17, a + 180), 0.018, 'coral', 4) for a in (0, 90)),
        rod((0, 0, -0.08), (0, 0, 0.02), 0.04, 'metal_deep'),
    )
    face = join(wheel.at(0, -0.12, 0.75, rx=90), join(disc(0.19, 'metal_deep'), disc(0.14, 'water_deep', 2)).at(0, -0.06, 1.32))
    return join(plate(1.04, 0.12, 1.7, 'gold_d'), face, face.at(rz=180)).at(0.52)


def _tin(color):
    return lathe([(0.07, 0), (0.07, 0.03), (0.07, 0.13), (0.07, 0.16)], ['metal', color, 'metal'], 6)


def kitchen():
    doors = [
        join(patch(0.5, 0.46, 'cactus'), patch(0.16, 0.04, 'metal_hi', 2).at(z=0.14)).at(x, -0.3, 0.34) for x in (-0.6, 0, 0.6)
    ]
    counter = join(box(1.9, 0.6, 0.66, 'cactus_d', 0.02), box(2, 0.68, 0.07, 'cream', 0.02, 'white').at(z=0.66), *doors)
    sink = join(
        lying(join(patch(0.56, 0.44, 'metal'), patch(0.46, 0.34, 'water_d', 2))),
        tube([(0, 0.26, 0), (0, 0.26, 0.26), (0, 0.12, 0.3), (0, 0.08, 0.2)], 0.022, 'metal_hi', 5, (1, 0, 0)),
    )
    kettle = join(
        lathe([(0.15, 0), (0.16, 0.1), (0.09, 0.21), (0.02, 0.25)], 'coral', 8),
        rod((0.1, 0, 0.08), (0.25, 0, 0.2), [0.04, 0.02], 'coral', 5),
        hoop(0.11, 0.015, 'ink', 8, 3).at(z=0.22, rx=90),
    )
    plates = [
        lathe([(0.09, 0), (0.15, 0.035)], ('white', 'water_hi')[k % 2], 8).at(0.015 * (-1) ** k, 0, 0.035 * k) for k in range(5)
    ]
    top = join(
        sink.at(-0.58),
        join(*plates).at(0.02, 0.08),
        lying(disc(0.21, 'ink')).at(0.6),
        kettle.at(0.6, rz=-20),
        teacup().at(0.22, -0.22, rz=200),
    )
    fridge = join(
        box(0.72, 0.66, 1.45, 'cream', 0.06, 'white'),
        patch(0.56, 0.02, 'cream_d').at(0, -0.33, 1),
        box(0.04, 0.06, 0.3, 'metal', 0).at(-0.24, -0.34, 0.6),
        emblem(0.11, 'gold_d').at(0, -0.33, 1.2),
    )
    return join(counter, top.at(z=0.73), fridge.at(1.4)).at(-0.38)


def kitchen_clutter():
    """Nine years of beans."""
    stack = [
        _tin(('coral_d', 'leaf_d', 'gold_d')[(k + row) % 3]).at(0.15 * k + 0.075 * row, 0, 0.16 * row)
        for row in range(4)
        for k in range(4 - row)
    ]
    pot = vessel([(0.17, 0), (0.2, 0.22), (0.17, 0.22), (0.16, 0.14)], 'metal', 'rust', 8).add(
        rod((0.18, 0, 0.19), (0.45, 0, 0.22), 0.025, 'ink', 4)
    )
    return join(
        *stack,
        sack(0.55).at(-0.4, 0.1),
        pot.at(0.15, -0.45, rz=-20),
        _tin('coral_d').at(-0.35, -0.4, 0.07, ry=90, rz=40),
        _tin('leaf_d').at(0.75, -0.2, 0.07, ry=90, rz=-60),
    )


def lever_console():
    """Nothing on it is red. The lever's axle lies 0.95 m above the origin."""
    desk = prism([(-0.45, 0), (0.45, 0), (0.45, 1.05), (-0.45, 0.72)], 1.7, 'metal_d', 0.03, 'metal').at(rz=90)
    panel = join(
        patch(0.2, 0.74, 'ink'),
        *(_dial(0.14, turn).at(x, 0, 0.17) for x, turn in ((-0.55, -50), (0.55, 60))),
        *(
            _knob(0.05, color).at(x, 0, -0.2)
            for x, color in ((-0.66, 'toxic'), (-0.46, 'fire'), (0.46, 'metal_hi'), (0.66, 'ice'))
        ),
    ).recolor(coral_d='ink')
    cheek = rod((0.1, 0, 0.93), (0.2, 0, 0.93), 0.2, 'gold_d', 8, 'gold').both()
    coil = lathe([(0.1, 1), *((0.13 - 0.06 * (k % 2), 1.1 + 0.07 * k) for k in range(6)), (0.02, 1.5)], 'cream_d', 6).add(
        ball(0.09, 'ice', 6, 3).at(z=1.56)
    )
    return join(
        desk,
        panel.at(z=0.885, rx=-69.9),
        cheek,
        coil.at(0.68, 0.36).both(),
        warning_stripes(1.5, 0.15).at(0, -0.45, 0.12),
        emblem(0.15).at(0, -0.45, 0.5),
    )


def lever():
    """Turns about X at the origin."""
    return join(
        rod((-0.1, 0, 0), (0.1, 0, 0), 0.09, 'metal_deep', 8),
        rod((0, 0, 0), (0, 0, 0.7), 0.04, 'coral_d'),
        ball(0.14, 'lava', 8, 5).at(z=0.78),
    )


def spotlight():
    can = vessel([(0.12, -0.25), (0.22, -0.15), (0.26, 0.25), (0.22, 0.25), (0.21, 0.2)], 'metal_deep', 'fire_hi', 8)
    yoke = tube([(0.27, 0, 1.85), (0.3, 0, 1.55), (0, 0, 1.45)], 0.025, 'gold_d', 4, (0, 1, 0)).both()
    legs = [rod((0, 0, 0.6), polar(0.45, a), 0.025, 'metal_d', 4) for a in (90, 210, 330)]
    return join(
        *legs,
        rod((0, 0, 0.5), (0, 0, 1.47), 0.035, 'metal'),
        yoke,
        can.at(z=1.85, rx=100),
        rod((-0.29, 0, 1.85), (0.29, 0, 1.85), 0.03, 'metal', 4),
    )


def _far_fire():
    tongue = [(-0.5, 0.05), (-0.3, -0.05), (0.3, -0.05), (0.5, 0.05)]
    tongue += [(0.42, 0.4), (0.26, 0.3), (0.05, 1), (-0.2, 0.5), (-0.38, 0.6)]
    sizes = ((0.38, 0.42, 'fire_d'), (0.27, 0.3, 'fire'), (0.15, 0.17, 'fire_hi'))
    return join(*(flat([(x * w, 0.08 + z * h) for x, z in tongue], color, 5 + k) for k, (w, h, color) in enumerate(sizes)))


def _glitter():
    waves = ((-0.02, -0.505, 0.34), (0.16, -0.525, 0.22), (-0.1, -0.54, 0.2), (0.04, -0.56, 0.1))
    return join(*(patch(width, 0.009, 'fire', 4).at(x, 0, z) for x, z, width in waves))


def stone_window(lit=True):
    """A wall of 3 m that looks out on the beacon upon its mountain, and on the sea that it lights."""
    view = join(
        patch(2.3, 1.2, 'navy_d'),
        patch(2.3, 0.24, 'navy', 2).at(z=-0.48),
        flat([(-0.8, -0.48), (0.66, -0.48), (0.4, -0.32), (0.15, -0.14), (-0.15, -0.14), (-0.5, -0.37)], 'ink', 3),
        *([_glitter()] if lit else []),
        flat([(-0.06, -0.16), (0.06, -0.16), (0.05, -0.02), (0.11, 0.08), (-0.11, 0.08), (-0.05, -0.02)], 'ash', 4),
        *(sun(0.04, 'ice', 2, 4).at(x, 0, z) for x, z in ((-0.95, 0.4), (-0.6, 0.1), (-0.45, 0.48), (0.55, 0.42), (0.9, 0.05))),
        *([_far_fire()] if lit else []),
    )
    frame = join(
        plate(0.12, 0.2, 1.3, 'metal').at(1.18, 0, 0.75).both(),
        plate(2.6, 0.4, 0.1, 'metal').at(z=0.7),
        plate(2.5, 0.2, 0.1, 'metal').at(z=2),
        box(0.04, 0.08, 1.2, 'metal', 0).at(0.62, 0, 0.8).both(),
    )
    return join(plate(3, 0.3, 2.3).at(y=0.15), view.at(z=1.4), frame)


MODELS = named(
    'sets',
    'prop',
    cabin_door,
    radio_set,
    cot,
    lamp_shelf,
    television,
    plaque,
    wall_lamp,
    small_door_frame,
    small_door,
    kitchen,
    kitchen_clutter,
    lever_console,
    lever,
    spotlight,
    stone_window,
)
MODELS += named('sets', 'hut', cabin) + models(
    'sets',
    'prop',
    {
        'wall_lamp_red': partial(wall_lamp, 'lava'),
        'wall_lamp_green': partial(wall_lamp, 'toxic'),
        'stone_window_dark': partial(stone_window, False),
        'television_snow': partial(television, _snow),
    },
)
