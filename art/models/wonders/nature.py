"""Trees, rocks and falls that nobody forgets. The path comes from the front, and leads through or past."""
import random
from functools import partial

from kit.foliage import leafy, puff
from kit.geo import Geo, join
from kit.model import models, named
from kit.shapes import box, hull, lathe, polar, rod, tube
from scenery.plants import fern, vine
from scenery.carpentry import log
from scenery.rocks import TONES, rock
from scenery.ruins import moss
from sets.ancients import _root


def banyan():
    """Its roots are gates. The trunk stands beyond the way on the left."""
    trunk = lathe(
        [(2.1, -0.1), (1.35, 0.7), (1.1, 2), (1.3, 3.2), (0.9, 4.2)], lambda i, j: ('wood_d', 'wood_d', 'wood')[j % 3], 9
    )
    feet = [_root([(1, 0, 0.9), (1.9, 0, 0.35), (3, 0.2, -0.15)], [0.5, 0.38, 0.12]).at(rz=a) for a in (-60, 60, 130, 190)]
    arches = [
        _root(
            [(0.5, 0, 2.9), (1.8, -0.4, 3.6), (3.6, -0.9, 3.3), (4.9, -1.3, 1.9), (5.4, -1.5, -0.2)], [0.6, 0.5, 0.42, 0.4, 0.6]
        ),
        _root(
            [(-0.4, -0.4, 2.7), (-1.8, -1.5, 3), (-3.2, -2.5, 2.2), (-3.9, -3, 0.9), (-4.1, -3.2, -0.2)],
            [0.55, 0.42, 0.36, 0.34, 0.5],
        ),
    ]
    lines = [((3, -0.75, 3.4), (3.1, 1.3)), ((-1.9, -1.55, 2.7), (0.9, 1.1))]
    hung = [vine(length, 0.04).at(*top) for top, (_, length) in lines]
    props = [
        tube([(x, y, 3.6), (x * 1.04, y * 1.03, 1.6), (x * 1.06, y * 1.05, -0.1)], [0.13, 0.11, 0.24], 'wood', 5, (0, 1, 0))
        for x, y in ((2.8, 2.3), (-2.4, 1.6), (1.2, 3))
    ]
    g, tones = join(trunk, *feet, *arches, *props), ('leaf', 'leaf_d', 'leaf_deep')
    for k, (*at, radius) in enumerate(((0, 0.7, 4.6, 2.3), (-2.2, 0.6, 4.2, 1.7), (2.4, 1.8, 4.2, 1.7), (0.2, 2.7, 4.1, 1.5))):
        mass = puff(radius, k, tones).at(*at, s=(1, 1, 0.65))
        g.add(mass, leafy(mass, at, 9, 0.9, tones, k))
    return g.add(*hung, moss(1.3, 1).at(3, -0.7, 3.75), moss(1, 1).at(-1.8, -1.5, 3.38), fern(0.9, 1, 6).at(5.3, -0.9))


def _column(radius, height, color, top, seed):
    return lathe([(radius, -0.2), (radius, height - 0.08), (radius * 0.86, height)], [color, top], 6).at(rz=seed * 17)


def _fall(width, height, colors, foam):
    """A sheet of liquid over a ledge, and the pool below."""
    path = [(1.1, height - 0.02), (0.1, height + 0.05), (-0.35, height - 0.5), (-0.5, height * 0.5), (-0.6, 0.1)]
    count, g = 6, Geo()
    for k in range(count):
        x0, x1 = ((i / count - 0.5) * width for i in (k, k + 1))
        shift = 0.1 * (k % 2)
        g.add(
            *(
                Geo(
                    [(x0, y0 - shift, z0), (x1, y0 - shift, z0), (x1, y1 - shift, z1), (x0, y1 - shift, z1)],
                    [(3, 2, 1, 0)],
                    colors[(k + i // 2) % len(colors)],
                ).two_sided()
                for i, ((y0, z0), (y1, z1)) in enumerate(zip(path, path[1:]))
            )
        )
    pool = lathe([(2.5, -0.05), (2.45, 0.1)], colors[0], 14).at(0, -2, s=(1.15, 0.8, 1))
    froth = [
        lathe([(r, 0.05), (r * 0.6, 0.25)], foam, 7).at(x, -0.85 - 0.3 * (k % 2))
        for k, (x, r) in enumerate(((-1.1, 0.45), (-0.4, 0.6), (0.4, 0.55), (1.1, 0.4)))
    ]
    return join(g, pool, *froth)


def _ledge(tone):
    """Columns of stone in a half ring, with a gap for the fall."""
    top, side, under, cover = TONES[tone]
    rnd, g = random.Random(4), Geo()
    for row in range(3):
        for k in range(9):
            x = (k - 4) * 1.02 + 0.5 * (row % 2)
            height = (3.6, 4.1, 4.5)[row] - 0.12 * abs(k - 4) ** 1.6 + rnd.uniform(-0.35, 0.3)
            if abs(x) < 1.35:
                height = 3.15
            y = 0.3 + 0.88 * row - (0.09 * x * x if row == 0 else 0.05 * x * x)
            g.add(_column(0.64, max(height, 0.7), (side, under)[(k + row) % 2], cover or top, 0))
            g.v[-18:] = [corner + type(corner)((x, y, 0)) for corner in g.v[-18:]]
    return g


def waterfall():
    rim = [
        rock((0.8, 0.7, 0.5), k, 'jungle').at(*polar(2.75, 205 + 22 * k).xy, rz=50 * k).at(0, -1.7, s=(1.08, 0.86, 1))
        for k in range(7)
        if k != 3
    ]
    green = [
        fern(0.9, 1, 6).at(-3.3, -1.2),
        fern(0.8, 2, 6).at(3.4, -1),
        vine(1.6).at(-1.6, -0.5, 3.2),
        vine(1.3).at(1.7, -0.5, 3.2),
    ]
    return join(_ledge('jungle'), _fall(2.6, 3.2, ('water', 'water_hi', 'water_d'), 'foam'), *rim, *green)


def lava_fall():
    rim = [
        rock((0.8, 0.7, 0.5), k, 'volcano').at(*polar(2.75, 205 + 22 * k).xy, rz=50 * k).at(0, -1.7, s=(1.08, 0.86, 1))
        for k in range(7)
    ]
    return join(_ledge('volcano'), _fall(2.6, 3.2, ('fire_d', 'lava', 'fire'), 'fire_hi'), *rim)


def _lump(levels, tone, seed, sides=9):
    """A rough stone of rings, each (z, radius)."""
    top, side, under, cover = TONES[tone]
    rnd = random.Random(seed)
    g = lathe([(radius, z) for z, radius in levels], side, sides)
    for corner in g.v:
        corner.xy *= rnd.uniform(0.88, 1.12)
        corner.z += rnd.uniform(-0.12, 0.12)
    return g.paint(lambda c, n, s: (cover or top) if n.z > 0.6 else under if n.z < 0.05 else side)


def balanced_rock(tone):
    """Wide above, thin below. What has not held lies about."""
    neck = _lump([(-0.2, 1.9), (0.5, 1.35), (1.1, 0.95), (1.8, 1.2)], tone, 1)
    head = _lump([(1.5, 1), (1.8, 2.3), (2.3, 2.9), (2.8, 2.6), (3.1, 1.6)], tone, 5, 11).at(0.4, 0, 0, s=(1.15, 0.85, 1), ry=-3)
    spots = ((-3.2, -1, 1.5), (3.3, -1.4, 1.2), (2.6, 1.9, 1.7), (-2.4, 2.3, 1.1), (-1.6, -2.4, 0.8))
    return join(neck, head, *(rock((s, s * 0.9, s * 0.75), k + 3, tone).at(x, y, rz=70 * k) for k, (x, y, s) in enumerate(spots)))


def anvil():
    """The mountain's own. Something still glows on it, and the hammer leans at its side."""

    def slab(low, high, z0, z1, color):
        corners = [(x * w, y * d, z) for (w, d), z in ((low, z0), (high, z1)) for x in (-1, 1) for y in (-1, 1)]
        return hull(corners, color, 0.08, 'rock')

    body = join(
        slab((2.1, 1.5), (1.9, 1.3), -0.3, 0.5, 'rock_d'),
        slab((1.5, 1.1), (0.95, 0.75), 0.45, 1.15, 'ash'),
        slab((0.95, 0.75), (1.9, 1.05), 1.1, 1.7, 'ash'),
        slab((2.3, 1.15), (2.4, 1.2), 1.65, 2.5, 'rock_d'),
    )
    horn = hull(
        [(-2.2, y, z) for y, z in ((-1, 2.4), (1, 2.4), (-0.8, 1.75), (0.8, 1.75))] + [(-4.3, 0, 2.45), (-4.2, 0.1, 2.25)],
        'ash_d',
        0.05,
        'rock_d',
    )
    iron = join(
        box(1.9, 0.55, 0.3, 'fire_d', 0.05, 'fire').at(0.5, 0, 2.48, rz=12),
        box(0.9, 0.4, 0.1, 'fire_hi', 0).at(0.2, -0.05, 2.73, rz=12),
    )
    hammer = join(log((0, 0, 0), (0, 0, 4), 0.16), box(1.9, 0.95, 0.95, 'rock_deep', 0.1, 'rock_d').at(z=-0.35))
    cracks = [rod((x, -1.5, -0.1), (x + dx, -1.36, 0.55), 0.07, 'lava', 4) for x, dx in ((-1.2, 0.3), (0.2, -0.3), (1.3, 0.2))]
    stones = [
        rock((s, s, s * 0.7), k, 'volcano').at(x, y)
        for k, (x, y, s) in enumerate(((-3.4, 1.6, 1.2), (2.6, 2.2, 1), (-2.6, -1.9, 0.7)))
    ]
    return join(body, horn, iron, hammer.at(4, -0.9, 0.35, ry=-33, rx=-8), *cracks, *stones)


def rock_arch(tone):
    """A door for giants. Only the desert's shows its layers."""
    top, side, under, cover = TONES[tone]
    path = [
        (-3.9, 0, -0.4),
        (-3.7, 0.1, 1.3),
        (-3, 0, 2.8),
        (-1.5, -0.1, 3.9),
        (0.3, 0, 4.2),
        (2, 0.1, 3.8),
        (3.2, 0, 2.6),
        (3.8, -0.1, 1.2),
        (4, 0, -0.4),
    ]
    g = tube(
        path,
        [(1.7, 1.5), (1.2, 1.15), (1, 1), (0.85, 0.8), (0.75, 0.65), (0.85, 0.75), (1, 0.95), (1.3, 1.2), (1.8, 1.6)],
        side,
        8,
        (0, 1, 0),
    )
    rnd = random.Random(3)
    for corner in g.v:
        corner.xyz = corner.x + rnd.uniform(-0.18, 0.18), corner.y * rnd.uniform(0.9, 1.15), corner.z + rnd.uniform(-0.12, 0.12)
    bands = ('clay', 'clay_hi', 'clay_d', 'clay')

    def color(centre, normal, swatch):
        if normal.z > 0.72:
            return cover or top
        if tone == 'desert':
            return bands[int(centre.z * 1.1 + 4) % 4]
        return under if normal.z < -0.3 else (side, under)[int(centre.x * 1.3 + 20) % 3 == 0]

    stones = ((-5.2, -1.2, 1.3), (5, -1.5, 1.5), (2, -2, 0.7), (-2.1, 1.8, 0.8))
    return g.paint(color).add(
        *(rock((s, s * 0.9, s * 0.7), k + 5, tone).at(x, y, rz=70 * k) for k, (x, y, s) in enumerate(stones))
    )


MODELS = named('wonders', 'wonder', banyan, waterfall, lava_fall, anvil) + models(
    'wonders',
    'wonder',
    {
        'balanced_rock': partial(balanced_rock, 'mountain'),
        'rock_arch': partial(rock_arch, 'desert'),
        'basalt_arch': partial(rock_arch, 'volcano'),
    },
)
