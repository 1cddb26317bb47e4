"""The bunker, inside and out. Walls, doors and floors fit a grid of 2 m."""
from functools import partial

from kit.geo import Geo, join
from kit.model import Model, models
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, tube, vessel
from rigs.mechanism import mechanism
from scenery.carpentry import crate

WORN_EDGES = dict(
    metal_deep='metal_d', metal_d='metal', gold_d='gold', rust='clay', cactus_d='cactus', coral_d='coral', rock_d='rock'
)
SLID = {'Leaf_L.move': (0.3, 0, 0), 'Leaf_L.scale': (0.5, 1, 1), 'Leaf_R.move': (-0.3, 0, 0), 'Leaf_R.scale': (0.5, 1, 1)}
DOOR = mechanism(
    'door', {'Leaf_L': (0.68, 0, 0), 'Leaf_R': (-0.68, 0, 0)}, idle=(1, {}), open=(0.8, {1: SLID}), close=(0.6, {0: SLID})
)


def plate(x, y, z, color='metal_d', **options):
    return box(x, y, z, color, 0.02, WORN_EDGES.get(color, 'metal_hi'), **options)


def warning_stripes(width, height=0.14):
    count = round(width / height)
    step = width / count
    bars = [
        prism([(0, 0), (step, 0), (step * 1.4, height), (step * 0.4, height)], 0.02, ('gold', 'ink')[k % 2]).at(
            k * step - width / 2 - step * 0.2
        )
        for k in range(count)
    ]
    return join(*bars)


def lamp(color='fire_hi'):
    return join(plate(0.3, 0.08, 0.18, 'metal_deep'), box(0.22, 0.06, 0.1, color, 0).at(0, -0.04, 0.04))


def wall(piped=False):
    g = join(
        box(1.9, 0.3, 2, 'metal_d', 0),
        plate(1.96, 0.42, 0.25, 'metal_deep'),
        plate(1.96, 0.42, 0.14, 'metal').at(z=1.9),
        plate(0.16, 0.44, 2, 'metal_deep').at(0.92).both(),
    )
    g.add(plate(0.74, 0.36, 1.3, 'metal').at(0.41, 0, 0.42).both(), box(1.68, 0.38, 0.14, 'water_deep', 0).at(z=0.9))
    if not piped:
        return g.add(lamp().at(0, -0.2, 1.5))
    for z, r, color in ((1.55, 0.09, 'rust'), (1.3, 0.06, 'metal_hi')):
        g.add(rod((-1, -0.28, z), (1, -0.28, z), r, color), rod((0.5, -0.28, z), (0.6, -0.28, z), r * 1.35, 'metal_deep').both())
    return g.add(
        hoop(0.13, 0.022, 'coral', 8).at(0, -0.42, 1.55, rx=90),
        rod((0, -0.28, 1.55), (0, -0.44, 1.55), 0.03, 'metal_deep', 4),
        rod((-0.13, -0.42, 1.55), (0.13, -0.42, 1.55), 0.018, 'coral', 4),
    )


def floor():
    """Dark and quiet, so that figures, lamps and hazards stand out. The bed keeps the void out of the joints."""
    bed = box(2, 2, 0.01, 'metal_deep', 0).at(z=-0.05)
    return join(bed, *(plate(0.97, 0.97, 0.08, 'metal_d').at(x, y, -0.07) for x in (-0.5, 0.5) for y in (-0.5, 0.5)))


def grille():
    return join(floor(), *(box(0.6, 0.06, 0.012, 'metal_deep', 0).at(0.5, 0.26 + 0.12 * k, 0.01) for k in range(5)))


def door():
    frame = join(
        plate(0.34, 0.5, 2.05, 'metal_deep').at(0.83).both(),
        plate(2, 0.52, 0.3, 'metal_d').at(z=1.8),
        warning_stripes(1.2).at(0, -0.26, 1.87),
        ball(0.07, 'lava', 6, 3).at(0.83, -0.25, 1.5),
    )
    leaf = join(
        plate(0.67, 0.14, 1.8, 'gold_d').at(0.34),
        plate(0.36, 0.18, 0.3, 'metal_deep').at(0.34, 0, 1.2),
        plate(0.07, 0.22, 0.4, 'metal').at(0.1, 0, 0.65),
        box(0.66, 0.16, 0.16, 'ink', 0).at(0.34, 0, 0.2),
    )
    return frame.add(leaf.bone('Leaf_L').both())


def console():
    desk = join(
        plate(1.3, 0.6, 0.7),
        plate(1.3, 0.55, 0.1, 'metal').at(0, -0.06, 0.74, rx=16),
        plate(1.1, 0.2, 0.62, 'metal_deep').at(0, 0.22, 0.8),
        box(0.92, 0.02, 0.44, 'ice', 0).at(0, 0.115, 0.9),
    )
    graph = tube(
        [(x, 0.1, z) for x, z in ((-0.4, 1.08), (-0.2, 1.08), (-0.1, 1.26), (0.02, 0.98), (0.12, 1.12), (0.4, 1.12))],
        0.014,
        'water_deep',
        3,
        (0, 1, 0),
    )
    keys = [
        box(0.11, 0.1, 0.04, color, 0).at(-0.45 + 0.18 * k, -0.14, 0.1).at(0, -0.06, 0.74, rx=16)
        for k, color in enumerate(('toxic', 'toxic', 'toxic', 'metal_deep', 'metal_deep', 'toxic'))
    ]
    return desk.add(graph, *keys, warning_stripes(1.1, 0.11).at(0, -0.3, 0.1))


def lockers():
    def locker(color):
        slits = [box(0.26, 0.02, 0.03, 'ink', 0).at(0, -0.25, 1.25 + 0.08 * k) for k in range(3)]
        return join(
            plate(0.5, 0.46, 1.65),
            plate(0.42, 0.05, 1.5, color).at(0, -0.22, 0.08),
            box(0.04, 0.04, 0.16, 'metal_hi', 0).at(0.14, -0.26, 0.75),
            *slits
        )

    return join(*(locker(color).at(0.5 * k - 0.5) for k, color in enumerate(('cactus_d', 'rust', 'cactus_d'))))


def generator():
    g = join(
        plate(1.4, 0.8, 0.14, 'metal_deep'),
        plate(0.6, 0.66, 0.75, 'gold_d').at(-0.35, 0, 0.14),
        rod((-0.05, 0, 0.48), (0.62, 0, 0.48), 0.3, 'metal_d', 10, 'metal'),
    )
    g.add(
        *(hoop(0.31, 0.03, 'rust', 10).at(x, 0, 0.48, ry=90) for x in (0.12, 0.28, 0.44)),
        *(box(0.4, 0.02, 0.04, 'ink', 0).at(-0.35, -0.335, 0.28 + 0.09 * k) for k in range(3))
    )
    return g.add(
        tube([(-0.4, 0.15, 0.85), (-0.4, 0.15, 1.25), (-0.4, 0.32, 1.38)], 0.06, 'metal_deep', 6, (1, 0, 0)),
        ball(0.06, 'toxic', 6, 3).at(-0.35, -0.33, 0.72),
    )


def drum():
    profile = [
        (0.34, 0),
        (0.32, 0.04),
        (0.32, 0.28),
        (0.345, 0.31),
        (0.32, 0.34),
        (0.32, 0.56),
        (0.345, 0.59),
        (0.32, 0.62),
        (0.32, 0.86),
        (0.34, 0.9),
        (0.3, 0.9),
        (0.3, 0.86),
    ]
    return vessel(profile, lambda i, j: 'gold_d' if i == 4 else 'rust', 'clay_deep').add(
        lathe([(0.05, 0.86), (0.05, 0.9)], 'metal', 6).at(0.15, -0.08)
    )


def radio_tower():
    def corner(level, k):
        return polar(0.95 - 0.19 * level, 45 + 90 * k, 1.05 * level)

    g = Geo()
    for k in range(4):
        g.add(plate(0.34, 0.34, 0.16, 'metal_deep').at(*corner(0, k)))
        for level in range(4):
            color = ('coral', 'cream')[level % 2]
            g.add(
                rod(corner(level, k), corner(level + 1, k), 0.05, color, 4),
                rod(corner(level + 1, k), corner(level + 1, k + 1), 0.035, color, 4),
                rod(corner(level, k), corner(level + 1, k + 1), 0.025, 'metal', 4),
            )
    dish = lathe([(0.04, -0.14), (0.3, -0.06), (0.44, 0.08), (0.4, 0.08), (0.04, -0.06)], 'metal_hi', 10).add(
        rod((0, 0, -0.2), (0, 0, 0.35), 0.03, 'metal_deep', 4)
    )
    return g.add(
        plate(0.6, 0.6, 0.06).at(z=4.2),
        rod((0, 0, 4.2), (0, 0, 5.1), 0.03, 'metal', 4),
        ball(0.08, 'lava', 6, 3).at(z=5.12),
        dish.at(0, -0.45, 3.22, rx=70),
    )


MODELS = models(
    'props',
    'prop',
    {'bunker_wall': wall, 'bunker_wall_pipes': partial(wall, True), 'bunker_floor': floor, 'bunker_grille': grille},
    has_far_twin=True,
)
MODELS += models(
    'props',
    'prop',
    {
        'bunker_console': console,
        'bunker_lockers': lockers,
        'bunker_generator': generator,
        'radio_tower': radio_tower,
        'bunker_drum': drum,
        'bunker_crate': partial(crate, 0.8, 'cactus_d', 'metal_deep', 'metal'),
    },
) + [Model('props/bunker_door', door, 'prop', DOOR)]
