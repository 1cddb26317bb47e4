"""The company's railway and its first dig. Rails run along X and fit a grid of 2 m."""
import math

from kit.geo import join
from kit.model import named
from kit.shapes import ball, box, chisel, hoop, hull, lathe, prism, rod, tube, vessel
from scenery.bunker import plate, warning_stripes
from scenery.carpentry import crate, log, planks, post
from scenery.plants import tuft
from scenery.rocks import rock
from sets.marks import emblem, lettering, patch

GAUGE = 0.42


def _rail(path):
    return tube(path, [(0.05, 0.07)] * len(path), lambda i, j: 'metal' if j == 0 else 'rust', 4, turn=0.5)


def _sleeper(k):
    return box(0.24, 1.3 - 0.06 * (k % 3), 0.08, ('wood_deep', 'wood_d')[k % 2], 0.012, 'wood').at(z=-0.01, rz=(2, -3, 0)[k % 3])


def rails():
    sleepers = [_sleeper(k).at(0.5 * k - 0.75) for k in range(4)]
    return join(*sleepers, *(_rail([(-1, y, 0.11), (1, y, 0.11)]) for y in (-GAUGE, GAUGE)))


def rails_buffer():
    g = rails().add(plate(0.18, 1.3, 0.3, 'coral_d').at(0.25, 0, 0.5), tuft(0.4).at(0.6, -0.1))
    for y in (-GAUGE, GAUGE):
        g.add(
            prism([(0.3, 0.1), (1, 0.1), (0.45, 0.85), (0.3, 0.85)], 0.12, 'metal_deep', 0.015, 'metal_d').at(y=y),
            lathe([(0.06, 0), (0.06, 0.16), (0.14, 0.17), (0.13, 0.22)], 'metal', 8).at(0.18, y, 0.65, ry=-90),
        )
    return g.add(
        box(0.2, 0.3, 0.31, 'cream', 0).at(0.25, 0, 0.498),
        rod((0.38, 0, 0.7), (0.38, 0, 1.1), 0.03, 'metal_deep', 4),
        ball(0.1, 'coral', 6, 3).at(0.38, 0, 1.15),
    )


def ore_cart():
    """Stands on the rails when both have the same origin."""
    wheel = lathe([(0.2, 0), (0.2, 0.03), (0.16, 0.04), (0.16, 0.1), (0.06, 0.11)], 'metal_deep', 8)
    wheels = join(*(wheel.at(x, 0.06 - GAUGE, 0.32, rx=90) for x in (-0.36, 0.36)))
    tub = join(box(1, 0.72, 0.55, 'gold_d', 0.03, 'gold', taper=1.25), emblem(0.19, 'cream').at(0, -0.4, 0.26, rx=9))
    rim = join(plate(1.34, 0.09, 0.09, 'rust').at(0, 0.45), plate(0.09, 0.96, 0.09, 'rust').at(0.63))
    ore = [
        chisel((size, size, size * 0.7), k, color, 8, 0).at(x, y, 0.97)
        for k, (x, y, size, color) in enumerate(
            (
                (-0.3, 0.1, 0.55, 'rock_d'),
                (0.25, 0.08, 0.6, 'rock'),
                (-0.05, -0.2, 0.4, 'rock'),
                (0.4, -0.24, 0.24, 'fire'),
                (-0.42, -0.24, 0.26, 'rock_deep'),
            )
        )
    ]
    return join(
        wheels,
        wheels.at(rz=180),
        box(1.2, 0.74, 0.12, 'metal_d', 0).at(z=0.32),
        tub.at(z=0.43),
        rim.at(z=0.93),
        rim.at(z=0.93, rz=180),
        *ore
    )


def teacup(color='white'):
    cup = vessel([(0.04, 0), (0.065, 0.1), (0.052, 0.1), (0.048, 0.075)], color, 'wood_deep', 6)
    return cup.add(hoop(0.028, 0.01, color, 5, 3).at(0.07, 0, 0.055, rx=90))


def table(width=1.1, depth=0.65, height=0.6):
    legs = join(*(box(0.07, 0.07, height - 0.04, 'wood_d', 0).at(width / 2 - 0.09, y * (depth / 2 - 0.08)) for y in (-1, 1)))
    return planks(depth, width, 3).at(z=height - 0.06, rz=90).add(legs.both())


def shovel():
    blade = prism([(0, 0), (0.12, 0.1), (0.12, 0.32), (-0.12, 0.32), (-0.12, 0.1)], 0.03, 'metal')
    return join(
        blade, rod((0, 0, 0.3), (0, 0, 1.05), 0.025, 'wood', 5), rod((-0.09, 0, 1.05), (0.09, 0, 1.05), 0.025, 'wood_d', 5)
    )


def work_tent():
    """The tea is still on the table."""
    body = prism([(-1.25, 0), (1.25, 0), (1.2, 0.85), (0, 1.9), (-1.2, 0.85)], 2.2, 'cream_d')
    roof = join(*(box(1.8, 0.48, 0.04, ('cream', 'straw')[k in (1, 3)], 0).at(0.9, 0.48 * k - 0.96) for k in range(5))).at(
        z=1.92, ry=41
    )
    doorway = prism([(-0.6, 0), (0.6, 0), (0, 1.55)], 0.03, 'wood_deep').at(y=-1.1)
    flap = hull([(0, -1.11, 1.6), (0.55, -1.11, 0), (0.9, -1.11, 0), (0.7, -1.28, 0.45), (0.85, -1.11, 0.6)], 'cream')
    guys = join(
        *(
            join(rod((1.3, y, 0.82), (1.85, y * 1.15, 0.08), 0.014, 'rope', 4), post(1.85, y * 1.15, 0.2, 0.035))
            for y in (-1.1, 1.1)
        )
    )
    tent = join(
        body, join(roof, flap, guys).both(), doorway, log((0, -1.35, 1.95), (0, 1.3, 1.95), 0.05), post(0, -1.25, 1.95, 0.04)
    )
    tent.add(emblem(0.17, 'gold_d').at(-0.62, -1.1, 1.03))
    tea = join(table(), teacup().at(-0.3, -0.1, 0.6, s=1.3), teacup('water_hi').at(0.1, 0.1, 0.6, rz=140, s=1.3))
    return join(
        tent.at(y=0.5), tea.at(1.2, -1.6, rz=-12), crate(0.42).at(0.3, -1.8, rz=20), shovel().at(-1.25, -1.2, -0.08, ry=-12)
    )


def _scree(boulders):
    return join(
        *(
            rock((size * 1.15, size, size * 0.85), k, 'desert').at(x, y, z, rz=70 * k)
            for k, (x, y, z, size) in enumerate(boulders)
        )
    )


def landslide():
    """Shuts a way of 4 m."""
    heap = lathe([(2.1, 0), (1.5, 0.7), (0.5, 1.4)], ['clay_d', 'clay'], 9).at(0, 0.4, s=(1.2, 0.65, 1))
    boulders = (
        (-1.6, -0.2, 0, 1.4),
        (-0.3, -0.6, 0, 1.3),
        (1, -0.45, 0, 1.2),
        (1.9, 0.2, 0, 1.3),
        (-0.8, 0.3, 0.8, 1.3),
        (0.6, 0.3, 0.8, 1.4),
        (0.45, -1.3, 0, 0.5),
        (-1.1, -1.2, 0, 0.45),
    )
    return heap.add(_scree(boulders), log((1, -0.3, 0.7), (1.7, -0.8, 1.6), 0.09))


def landslide_rubble():
    """What is left of it; the middle 2 m are free."""
    return _scree(
        (
            (-1.9, 0, 0, 1),
            (-1.45, -0.8, 0, 0.55),
            (-1.4, 0.8, 0, 0.6),
            (1.9, 0.3, 0, 1.05),
            (1.5, -0.6, 0, 0.6),
            (2.2, -1, 0, 0.4),
            (-0.7, -1.4, 0, 0.25),
            (0.75, 1.1, 0, 0.28),
        )
    )


def dynamite():
    sticks = [
        rod((-0.3, y, z), (0.3, y, z), 0.06, 'coral_d', 6, 'cream')
        for y, z in ((-0.12, 0.06), (0, 0.06), (0.12, 0.06), (-0.06, 0.16), (0.06, 0.16), (0, 0.26))
    ]
    tape = (
        prism([(-0.2, 0), (0.2, 0), (0.18, 0.1), (0.04, 0.33), (-0.04, 0.33), (-0.18, 0.1)], 0.06, 'ink').at(0.16, rz=90).both()
    )
    bundle = join(*sticks, tape, tube([(0.3, 0, 0.26), (0.45, 0, 0.3), (0.6, -0.05, 0.03)], 0.016, 'ink', 4, (0, 1, 0)))
    case = join(
        box(0.85, 0.55, 0.42, 'wood', 0.02, 'wood_hi'),
        patch(0.7, 0.28, 'coral_d').at(0, -0.275, 0.21),
        lettering('TNT', 0.17, 'cream', 2).at(0, -0.275, 0.21),
    )
    return join(case, bundle.at(z=0.42, rz=-10).at(-0.1, s=(0.8, 1, 1)), bundle.at(0.45, -0.55, rz=20))


def plunger():
    terminals = lathe([(0.035, 0.45), (0.035, 0.53)], 'gold', 6).at(0.15, 0.06).both()
    return join(
        box(0.46, 0.36, 0.42, 'coral_d', 0.02, 'coral'),
        plate(0.5, 0.4, 0.05, 'metal_deep').at(z=0.41),
        terminals,
        warning_stripes(0.36, 0.09).at(0, -0.18, 0.08),
        emblem(0.09, 'cream').at(0, -0.18, 0.29),
    )


def plunger_handle():
    """Shares the plunger's origin, and is pushed down by 0.35 m."""
    return join(rod((0, 0, 0.4), (0, 0, 0.9), 0.025, 'metal'), log((-0.22, 0, 0.9), (0.22, 0, 0.9), 0.04, 'wood'))


def _line(radius, color):
    """2 m along X; it ends as it begins, so that lengths join."""
    return tube([(k / 6 - 1, 0.1 * (1 - math.cos(math.tau * k / 12)), radius) for k in range(13)], radius, color, 5)


def fuse():
    return _line(0.025, ['coral_d', 'cream'])


def cable():
    return _line(0.05, 'ink').add(rod((-1, 0, 0.06), (-0.82, 0.015, 0.06), 0.075, 'gold_d'))


MODELS = named(
    'sets',
    'prop',
    rails,
    rails_buffer,
    ore_cart,
    work_tent,
    landslide,
    landslide_rubble,
    dynamite,
    plunger,
    plunger_handle,
    fuse,
    cable,
)
