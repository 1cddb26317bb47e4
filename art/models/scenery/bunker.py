"""The bunker, inside and out. Walls, doors and floors fit a grid of 2 m."""
from functools import partial

from kit.geo import Geo, join
from kit.model import Model, models
from kit.shapes import ball, box, hoop, lathe, polar, prism, rod, tube, vessel
from rigs.mechanism import mechanism
from scenery.carpentry import crate
from scenery.plants import fern
from scenery.ruins import moss

SLID = {'Leaf_L.move': (.3, 0, 0), 'Leaf_L.scale': (.5, 1, 1), 'Leaf_R.move': (-.3, 0, 0), 'Leaf_R.scale': (.5, 1, 1)}
DOOR = mechanism('door', {'Leaf_L': (.68, 0, 0), 'Leaf_R': (-.68, 0, 0)}, idle=(1, {}), open=(.8, {1: SLID}), close=(.6, {0: SLID}))


def plate(x, y, z, color='metal_d', **options):
    return box(x, y, z, color, .02, {'metal_deep': 'metal_d', 'metal_d': 'metal', 'gold_d': 'gold'}.get(color, 'metal_hi'), **options)


def warning_stripes(width, height=.14):
    count = round(width / height)
    step = width / count
    bars = [prism([(0, 0), (step, 0), (step * 1.4, height), (step * .4, height)], .02, ('gold', 'ink')[k % 2]).at(k * step - width / 2 - step * .2) for k in range(count)]
    return join(*bars)


def lamp(color='fire_hi'):
    return join(plate(.3, .08, .18, 'metal_deep'), box(.22, .06, .1, color, 0).at(0, -.04, .04))


def wall(piped=False):
    g = join(box(2, .3, 2, 'metal_d', 0), plate(2, .42, .25, 'metal_deep'), plate(2, .42, .14, 'metal').at(z=1.9), plate(.16, .44, 2, 'metal_deep').at(.92).both())
    g.add(plate(.74, .36, 1.3, 'metal').at(.41, 0, .42).both(), box(1.68, .38, .14, 'water_deep', 0).at(z=.9))
    if not piped:
        return g.add(lamp().at(0, -.2, 1.5))
    for z, r, color in ((1.55, .09, 'rust'), (1.3, .06, 'metal_hi')):
        g.add(rod((-1, -.28, z), (1, -.28, z), r, color), rod((.5, -.28, z), (.6, -.28, z), r * 1.35, 'metal_deep').both())
    return g.add(hoop(.13, .022, 'coral', 8).at(0, -.42, 1.55, rx=90), rod((0, -.28, 1.55), (0, -.44, 1.55), .03, 'metal_deep', 4), rod((-.13, -.42, 1.55), (.13, -.42, 1.55), .018, 'coral', 4))


def floor():
    tiles = [plate(.97, .97, .08, 'metal_d' if x == y else 'metal').at(x, y, -.07) for x in (-.5, .5) for y in (-.5, .5)]
    return join(*tiles, *(box(.6, .06, .012, 'metal_deep', 0).at(.5, .26 + .12 * k, .01) for k in range(5)))


def door():
    frame = join(plate(.34, .5, 2.05, 'metal_deep').at(.83).both(), plate(2, .52, .3, 'metal_d').at(z=1.8), warning_stripes(1.2).at(0, -.26, 1.87), ball(.07, 'lava', 6, 3).at(.83, -.25, 1.5))
    leaf = join(plate(.67, .14, 1.8, 'gold_d').at(.34), plate(.36, .18, .3, 'metal_deep').at(.34, 0, 1.2), plate(.07, .22, .4, 'metal').at(.1, 0, .65), box(.66, .16, .16, 'ink', 0).at(.34, 0, .2))
    return frame.add(leaf.bone('Leaf_L').both())


def entrance():
    shell = box(3.2, 2.2, 2.3, 'rock', .08, 'rock_hi', taper=(.8, .85)).at(y=1.2)
    buttress = prism([(-.9, 0), (.4, 0), (.4, 2.1), (0, 2.1)], .3, 'rock_d', .04, 'rock').at(1.17, rz=90).both()
    return join(shell, buttress, door().bone('Root'), moss(1.4, 1.2).at(-.4, 1.3, 2.3), lathe([(.14, 2.3), (.14, 2.7), (.26, 2.72), (.05, 2.86)], 'rust', 8).at(.8, 1.5), fern(.7, 1, 6).at(-1.65, -.1))


def console():
    desk = join(plate(1.3, .6, .7), plate(1.3, .55, .1, 'metal').at(0, -.06, .74, rx=16), plate(1.1, .2, .62, 'metal_deep').at(0, .22, .8), box(.92, .02, .44, 'ice', 0).at(0, .115, .9))
    graph = tube([(x, .1, z) for x, z in ((-.4, 1.08), (-.2, 1.08), (-.1, 1.26), (.02, .98), (.12, 1.12), (.4, 1.12))], .014, 'water_deep', 3, (0, 1, 0))
    keys = [box(.11, .1, .04, color, 0).at(-.45 + .18 * k, -.14, .1).at(0, -.06, .74, rx=16) for k, color in enumerate(('lava', 'fire', 'toxic', 'metal_deep', 'metal_deep', 'coral'))]
    return desk.add(graph, *keys, warning_stripes(1.1, .11).at(0, -.3, .1))


def lockers():
    def locker(color):
        slits = [box(.26, .02, .03, 'ink', 0).at(0, -.25, 1.25 + .08 * k) for k in range(3)]
        return join(plate(.5, .46, 1.65), plate(.42, .05, 1.5, color).at(0, -.22, .08), box(.04, .04, .16, 'metal_hi', 0).at(.14, -.26, .75), *slits)

    return join(*(locker(color).at(.5 * k - .5) for k, color in enumerate(('cactus_d', 'rust', 'cactus_d'))))


def generator():
    g = join(plate(1.4, .8, .14, 'metal_deep'), plate(.6, .66, .75, 'gold_d').at(-.35, 0, .14), rod((-.05, 0, .48), (.62, 0, .48), .3, 'metal_d', 10, 'metal'))
    g.add(*(hoop(.31, .03, 'rust', 10).at(x, 0, .48, ry=90) for x in (.12, .28, .44)), *(box(.4, .02, .04, 'ink', 0).at(-.35, -.335, .28 + .09 * k) for k in range(3)))
    return g.add(tube([(-.4, .15, .85), (-.4, .15, 1.25), (-.4, .32, 1.38)], .06, 'metal_deep', 6, (1, 0, 0)), ball(.06, 'toxic', 6, 3).at(-.35, -.33, .72))


def drum():
    profile = [(.34, 0), (.32, .04), (.32, .28), (.345, .31), (.32, .34), (.32, .56), (.345, .59), (.32, .62), (.32, .86), (.34, .9), (.3, .9), (.3, .86)]
    return vessel(profile, lambda i, j: 'gold_d' if i == 4 else 'rust', 'clay_deep').add(lathe([(.05, .86), (.05, .9)], 'metal', 6).at(.15, -.08))


def radio_tower():
    def corner(level, k):
        return polar(.95 - .19 * level, 45 + 90 * k, 1.05 * level)

    g = Geo()
    for k in range(4):
        g.add(plate(.34, .34, .16, 'metal_deep').at(*corner(0, k)))
        for level in range(4):
            color = ('coral', 'cream')[level % 2]
            g.add(rod(corner(level, k), corner(level + 1, k), .05, color, 4), rod(corner(level + 1, k), corner(level + 1, k + 1), .035, color, 4), rod(corner(level, k), corner(level + 1, k + 1), .025, 'metal', 4))
    dish = lathe([(.04, -.14), (.3, -.06), (.44, .08), (.4, .08), (.04, -.06)], 'metal_hi', 10).add(rod((0, 0, 0), (0, 0, .35), .02, 'metal_deep', 4))
    return g.add(plate(.6, .6, .06).at(z=4.2), rod((0, 0, 4.2), (0, 0, 5.1), .03, 'metal', 4), ball(.08, 'lava', 6, 3).at(z=5.12), dish.at(0, -.42, 3.4, rx=70))


MODELS = models('props', 'prop', {'bunker_wall': wall, 'bunker_wall_pipes': partial(wall, True), 'bunker_floor': floor}, has_far_twin=True)
MODELS += models('props', 'prop', {
    'bunker_entrance': entrance, 'bunker_console': console, 'bunker_lockers': lockers, 'bunker_generator': generator, 'radio_tower': radio_tower,
    'bunker_drum': drum, 'bunker_crate': partial(crate, .8, 'cactus_d', 'metal_deep', 'metal'),
}) + [Model('props/bunker_door', door, 'prop', DOOR)]
