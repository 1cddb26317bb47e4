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
    return box(x, y, z, color, .03, 'ruin_hi', **options)


def moss(x, y):
    cushions = ((0, 0, .42, 'grass_d'), (-.24, -.22, .28, 'grass'), (.26, -.12, .22, 'grass'))
    return join(*(lathe([(r, 0), (r * .7, .06 + r * .05)], color, 7, (False, True)).at(u, v, rz=r * 900) for u, v, r, color in cushions)).at(s=(x, y, 1))


def rune(size=.3, color='ice'):
    """Glowing strokes that face -Y."""
    strokes = ((0, 0, 1, 0), (.17, .3, .45, -55), (.17, .04, .45, 55), (.17, -.26, .5, -45))
    return join(*(box(size * .13, .03, size * length, color, 0, mid=True).at((x - .1) * size, 0, z * size, ry=turn) for x, z, length, turn in strokes))


def _drum(height):
    return lathe([(.28, 0), (.31, .03), (.3, height - .03), (.27, height)], lambda i, j: 'ruin_hi' if i != 1 else SHADES[1 + j % 2], 12)


def column(drums=3):
    g = block(.85, .85, .22).add(*(_drum(.62).at(z=.22 + .62 * k, rz=k * 30) for k in range(drums)))
    top = .22 + .62 * drums
    if drums == 3:
        return g.add(block(.62, .62, .24, taper=1.35).at(z=top), moss(.5, .6).at(.1, 0, top + .24), vine(1.2).at(.2, -.36, top + .1))
    return g.add(rock((.48, .46, .3), 4, 'ruins').at(z=top), _drum(.62).at(.55, -.6, .29, ry=90, rz=-25), tuft(.35).at(-.45, -.42))


def wall(rows=(4, 4, 4, 4), seed=0):
    rnd = random.Random(seed)
    g = Geo()
    for row, count in enumerate(rows):
        edges = (-1, -.33, .33, 1) if row % 2 == 0 else (-1, -.66, 0, .66, 1)
        for left, right in list(zip(edges, edges[1:]))[:count]:
            g.add(block(right - left - .015, rnd.uniform(.44, .52), .39, rnd.choice(SHADES)).at((left + right) / 2, 0, row * .4))
    return g.add(moss(.5, .4).at(-.68, 0, len(rows) * .4 - .02), tuft(.35, seed).at(.5, -.32))


def arch():
    pier = join(*(block(.62 - .04 * (k % 2), .62, .54, SHADES[k % 3]).at(1.05, 0, .55 * k) for k in range(4)), block(.95, .68, .3).at(.92, 0, 2.2))
    lintel = join(block(2.9, .74, .42).at(z=2.5), block(.5, .84, .6, 'ruin_d', taper=(1.3, 1)).at(z=2.42), rune(.34).at(0, -.42, 2.72), moss(.9, .6).at(-.9, 0, 2.92))
    return join(pier.both(), lintel, vine(1.5).at(-.75, -.4, 2.8), vine(.9).at(1.2, -.4, 2.7))


def stone_head():
    face = join(
        block(1.0, .9, 1.7, taper=.86), block(1.0, .26, .2, 'ruin_d').at(0, -.38, 1.2), wedge([(.17, -.4, .62), (.15, -.64, .64), (.08, -.4, 1.22)], 'ruin', .02, 'ruin_hi'),
        box(.24, .04, .13, 'ruin_deep', 0).at(.26, -.41, 1.04).both(), block(.52, .14, .13, 'ruin_d').at(0, -.45, .36), block(.12, .2, .6, 'ruin_d').at(.5, 0, .65).both(), moss(.7, .6).at(z=1.7),
    )
    return face.at(z=-.1, rx=-6, ry=5).add(tuft(.4).at(.55, -.45), rock((.45, .4, .3), 2, 'ruins').at(-.6, -.5))


def obelisk():
    g = join(block(1.1, 1.1, .2, 'ruin_d'), block(.84, .84, .22).at(z=.2), block(.58, .58, 1.9, taper=.68).at(z=.42), box(.4, .4, .36, 'gold', 0, taper=.02).at(z=2.32))
    return g.add(*(rune(.3).at(0, -.29 + .048 * (z - .42), z, ry=180 * k) for k, z in enumerate((.85, 1.35, 1.85))))


def paving(seed=0):
    rnd = random.Random(seed)
    slabs = [block(.62, .62, .12, rnd.choice(SHADES)).at(x * .667, y * .667, rnd.uniform(-.08, -.05), rz=rnd.uniform(-3, 3)) for x in (-1, 0, 1) for y in (-1, 0, 1)]
    return join(*slabs[1:], tuft(.3).at(-.667, -.667))


def stairs():
    return join(*(block(1.5, 1.6 - .4 * k, .2, SHADES[k % 3]).at(0, .2 * k, .2 * k) for k in range(4)), block(.26, 1.7, .5).at(.87).both(), block(.26, .8, .5).at(.87, .45, .5).both())


def brazier():
    bowl = vessel([(.2, .2), (.13, .35), (.15, .6), (.38, .82), (.4, .9), (.32, .9), (.3, .84)], ['ruin_d', 'ruin', 'ruin', 'ruin_hi', 'ruin_hi', 'ash_d'], 'lava', 8)
    return join(block(.6, .6, .2), bowl, hoop(.16, .035, 'gold_d', 8).at(z=.55), flame(.65, .19).at(z=.82), flame(.4, .1, 2).at(.14, -.08, .82))


MODELS = models('props', 'prop', {
    'ruin_column': column, 'ruin_column_broken': partial(column, 1), 'ruin_wall': wall, 'ruin_wall_broken': partial(wall, (3, 3, 1), 4), 'ruin_paving': paving,
}, has_far_twin=True) + models('props', 'prop', {
    'ruin_arch': arch, 'ruin_head': stone_head, 'ruin_obelisk': obelisk, 'ruin_stairs': stairs, 'ruin_brazier': brazier,
})
