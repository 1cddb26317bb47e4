"""What the island's ancient people built. Walls and floors fit a grid of 2 m."""
import random
from functools import partial

from kit.foliage import flame
from kit.geo import Geo, join
from kit.model import models
from kit.shapes import box, hoop, lathe, wedge, vessel
from scenery.plants import tuft, vine
from scenery.rocks import rock

SHADES = ('ruin', 'ruin', 'ruin_d')


def block(x, y, z, color='ruin', **options):
    return box(x, y, z, color, 0.03, 'ruin_hi', **options)


def moss(x, y):
    cushions = ((0, 0, 0.42, 'grass_d'), (-0.24, -0.22, 0.28, 'grass'), (0.26, -0.12, 0.22, 'grass'))
    return join(
        *(
            lathe([(r, 0), (r * 0.7, 0.06 + r * 0.05)], color, 7, (False, True)).at(u, v, rz=r * 900)
            for u, v, r, color in cushions
        )
    ).at(s=(x, y, 1))


def rune(size=0.3, color='ice'):
    """Glowing strokes that face -Y."""
    strokes = ((0, 0, 1, 0), (0.17, 0.3, 0.45, -55), (0.17, 0.04, 0.45, 55), (0.17, -0.26, 0.5, -45))
    return join(
        *(
            box(size * 0.13, 0.03, size * length, color, 0, mid=True).at((x - 0.1) * size, 0, z * size, ry=turn)
            for x, z, length, turn in strokes
        )
    )


def _drum(height):
    return lathe(
        [(0.28, 0), (0.31, 0.03), (0.3, height - 0.03), (0.27, height)],
        lambda i, j: 'ruin_hi' if i != 1 else SHADES[1 + j % 2],
        12,
    )


def column(drums=3):
    g = block(0.85, 0.85, 0.22).add(*(_drum(0.62).at(z=0.22 + 0.62 * k, rz=k * 30) for k in range(drums)))
    top = 0.22 + 0.62 * drums
    if drums == 3:
        return g.add(
            block(0.62, 0.62, 0.24, taper=1.35).at(z=top),
            moss(0.5, 0.6).at(0.1, 0, top + 0.24),
            vine(1.2).at(0.2, -0.36, top + 0.1),
        )
    return g.add(
        rock((0.48, 0.46, 0.3), 4, 'ruins').at(z=top),
        _drum(0.62).at(0.55, -0.6, 0.29, ry=90, rz=-25),
        tuft(0.35).at(-0.45, -0.42),
    )


def wall(rows=(4, 4, 4, 4), seed=0):
    rnd = random.Random(seed)
    g = Geo()
    for row, count in enumerate(rows):
        edges = (-1, -0.33, 0.33, 1) if row % 2 == 0 else (-1, -0.66, 0, 0.66, 1)
        for left, right in list(zip(edges, edges[1:]))[:count]:
            g.add(
                block(right - left - 0.015, rnd.uniform(0.44, 0.52), 0.39, rnd.choice(SHADES)).at(
                    (left + right) / 2, 0, row * 0.4
                )
            )
    return g.add(moss(0.5, 0.4).at(-0.68, 0, len(rows) * 0.4 - 0.02), tuft(0.35, seed).at(0.5, -0.32))


def arch():
    pier = join(
        *(block(0.62 - 0.04 * (k % 2), 0.62, 0.54, SHADES[k % 3]).at(1.05, 0, 0.55 * k) for k in range(4)),
        block(0.95, 0.68, 0.3).at(0.92, 0, 2.2)
    )
    lintel = join(
        block(2.9, 0.74, 0.42).at(z=2.5),
        block(0.5, 0.84, 0.6, 'ruin_d', taper=(1.3, 1)).at(z=2.42),
        rune(0.34).at(0, -0.42, 2.72),
        moss(0.9, 0.6).at(-0.9, 0, 2.92),
    )
    return join(pier.both(), lintel, vine(1.5).at(-0.75, -0.4, 2.8), vine(0.9).at(1.2, -0.4, 2.7))


def stone_head():
    face = join(
        block(1.0, 0.9, 1.7, taper=0.86),
        block(1.0, 0.26, 0.2, 'ruin_d').at(0, -0.38, 1.2),
        wedge([(0.17, -0.4, 0.62), (0.15, -0.64, 0.64), (0.08, -0.4, 1.22)], 'ruin', 0.02, 'ruin_hi'),
        box(0.24, 0.04, 0.13, 'ruin_deep', 0).at(0.26, -0.41, 1.04).both(),
        block(0.52, 0.14, 0.13, 'ruin_d').at(0, -0.45, 0.36),
        block(0.12, 0.2, 0.6, 'ruin_d').at(0.5, 0, 0.65).both(),
        moss(0.7, 0.6).at(z=1.7),
    )
    return face.at(z=-0.1, rx=-6, ry=5).add(tuft(0.4).at(0.55, -0.45), rock((0.45, 0.4, 0.3), 2, 'ruins').at(-0.6, -0.5))


def obelisk():
    g = join(
        block(1.1, 1.1, 0.2, 'ruin_d'),
        block(0.84, 0.84, 0.22).at(z=0.2),
        block(0.58, 0.58, 1.9, taper=0.68).at(z=0.42),
        box(0.4, 0.4, 0.36, 'gold', 0, taper=0.02).at(z=2.32),
    )
    return g.add(*(rune(0.3).at(0, -0.29 + 0.048 * (z - 0.42), z, ry=180 * k) for k, z in enumerate((0.85, 1.35, 1.85))))


def paving(seed=0):
    rnd = random.Random(seed)
    slabs = [
        block(0.62, 0.62, 0.12, rnd.choice(SHADES)).at(x * 0.667, y * 0.667, rnd.uniform(-0.08, -0.05), rz=rnd.uniform(-3, 3))
        for x in (-1, 0, 1)
        for y in (-1, 0, 1)
    ]
    return join(*slabs[1:], tuft(0.3).at(-0.667, -0.667))


def stairs():
    return join(
        *(block(1.5, 1.6 - 0.4 * k, 0.2, SHADES[k % 3]).at(0, 0.2 * k, 0.2 * k) for k in range(4)),
        block(0.26, 1.7, 0.5).at(0.87).both(),
        block(0.26, 0.8, 0.5).at(0.87, 0.45, 0.5).both()
    )


def brazier(is_lit=True):
    bowl = vessel(
        [(0.2, 0.2), (0.13, 0.35), (0.15, 0.6), (0.38, 0.82), (0.4, 0.9), (0.32, 0.9), (0.3, 0.84)],
        ['ruin_d', 'ruin', 'ruin', 'ruin_hi', 'ruin_hi', 'ash_d'],
        'lava' if is_lit else 'ash_d',
        8,
    )
    flames = [flame(0.65, 0.19).at(z=0.82), flame(0.4, 0.1, 2).at(0.14, -0.08, 0.82)]
    return join(block(0.6, 0.6, 0.2), bowl, hoop(0.16, 0.035, 'gold_d', 8).at(z=0.55), *(flames if is_lit else ()))


MODELS = models(
    'props',
    'prop',
    {
        'ruin_column': column,
        'ruin_column_broken': partial(column, 1),
        'ruin_wall': wall,
        'ruin_wall_broken': partial(wall, (3, 3, 1), 4),
        'ruin_paving': paving,
    },
    has_far_twin=True,
) + models(
    'props',
    'prop',
    {
        'ruin_arch': arch,
        'ruin_head': stone_head,
        'ruin_obelisk': obelisk,
        'ruin_stairs': stairs,
        'ruin_brazier': brazier,
        'ruin_brazier_out': partial(brazier, False),
    },
)
