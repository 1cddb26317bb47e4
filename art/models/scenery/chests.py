"""Chests. All share one lid and its clips."""
import math
from functools import partial

from kit.geo import join
from kit.model import Model
from kit.shapes import ball, box, chisel, hoop, lathe, prism
from rigs.mechanism import mechanism
from scenery.plants import vine
from scenery.props import starfish

WIDTH, DEPTH, HEIGHT = .92, .6, .38
OPEN = {'Lid.turn': (-105, 0, 0)}
CHEST = mechanism(
    'chest', {'Lid': (0, DEPTH / 2, HEIGHT)}, idle=(1, {}),
    open=(.9, {.12: {'Lid.turn': (-9, 0, 0)}, .24: {}, .6: {'Lid.turn': (-120, 0, 0)}, .8: {'Lid.turn': (-99, 0, 0)}, 1: OPEN}),
    close=(.5, {0: OPEN, .65: {}, .8: {'Lid.turn': (-7, 0, 0)}}),
)


def chest(on_lid=None, on_body=None, **colors):
    """Colours replace the captain's: wood for the boards, gold for the fittings."""
    arc = [(DEPTH / 2 * math.cos(a), .02 + .25 * math.sin(a)) for a in (math.pi * k / 6 for k in range(6, -1, -1))]
    lid = prism(arc, WIDTH, 'wood', .014, 'wood_hi').at(rz=90).paint(lambda c, n, s: 'wood_deep' if n.z < -.9 else s)
    lid.add(prism([(x * 1.06, z * 1.1 - .008) for x, z in arc], .085, 'gold_d', .014, 'gold').at(.34, rz=90).both())
    body = join(
        box(WIDTH, DEPTH, HEIGHT, 'wood', .02, 'wood_hi'), box(WIDTH + .03, DEPTH + .03, .07, 'wood_deep', .015),
        box(.085, DEPTH + .05, HEIGHT, 'gold_d', .012, 'gold').at(.34).both(), box(WIDTH + .035, DEPTH + .035, .05, 'gold_d', .012, 'gold').at(z=HEIGHT - .035),
        box(WIDTH - .1, DEPTH - .1, .005, 'wood_deep', 0).at(z=HEIGHT + .015),
        box(.17, .06, .19, 'gold', .02, 'gold_d').at(0, -DEPTH / 2 - .03, HEIGHT - .12), box(.045, .02, .08, 'ink', 0).at(0, -DEPTH / 2 - .062, HEIGHT - .07),
    )
    lid, body = lid.at(z=HEIGHT + .005).recolor(**colors), body.recolor(**colors)
    return join(lid.add(*([on_lid()] if on_lid else [])).bone('Lid'), body.add(*([on_body()] if on_body else [])), _treasure())


def _treasure():
    heap = ball(.2, 'gold', 8, 3, .6).at(z=HEIGHT + .01, s=(1.9, 1.1, 1))
    coins = [lathe([(.05, 0), (.05, .015)], 'fire_hi', 6).at(x, y, HEIGHT + z, rx=25 * x / abs(x), ry=60 * x) for x, y, z in ((-.2, -.08, .1), (.06, -.1, .115), (.26, .03, .09))]
    return heap.add(*coins, chisel((.12, .12, .11), 1, 'water_hi', 8, 0, sink=.02).at(-.05, .03, HEIGHT + .11))


def _moss():
    return join(*(ball(r, 'grass', 7, 3, .4).at(x, y, z, rx=-y * 160) for x, y, z, r in ((-.14, 0, .64, .17), (.02, -.13, .62, .11), (.2, .06, .645, .09))))


def _jewels():
    return join(*(ball(r, color, 6, 2, .6).at(x, -.2, .6, rx=40) for x, r, color in ((0, .075, 'coral'), (-.17, .045, 'water_hi'), (.17, .045, 'water_hi'))))


def _padlock():
    return join(box(.2, .08, .17, 'rust', .02, 'clay').at(0, -.4, .12), hoop(.07, .018, 'metal', 8).at(0, -.39, .31, rx=90), box(.03, .02, .07, 'ink', 0).at(0, -.445, .17))


CHESTS = {
    'chest_driftwood': partial(chest, lambda: starfish(.15).at(.08, -.13, .64, rx=28), wood='cream_d', wood_hi='cream', gold_d='straw_d', gold='straw', wood_deep='rock_d'),
    'chest_mossy': partial(chest, _moss, lambda: vine(.3).at(-.22, -.34, .4), wood='wood_d', wood_hi='wood', gold_d='ruin_d', gold='ruin'),
    'chest_captain': chest,
    'chest_captainHoard': partial(chest, _jewels, wood='navy', wood_hi='water_deep', wood_deep='navy_d'),
}
MODELS = [Model(f'props/{name}', make, 'prop', CHEST) for name, make in CHESTS.items()]
MODELS.append(Model('places/poi_lockedChest', partial(chest, None, _padlock, wood='wood_d', wood_hi='wood', gold_d='metal_d', gold='metal'), 'prop', CHEST))
