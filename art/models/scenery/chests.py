"""Chests. All share one lid and its clips. An open one is empty: its find has gone to whoever opened it."""
import math
from functools import partial

from kit.geo import join
from kit.model import Model, models
from kit.shapes import ball, box, hoop, prism
from rigs.mechanism import mechanism
from scenery.plants import vine
from scenery.props import starfish

WIDTH, DEPTH, HEIGHT, FLOOR = 0.92, 0.6, 0.38, 0.2
OPEN = {'Lid.turn': (-105, 0, 0)}
CHEST = mechanism(
    'chest',
    {'Lid': (0, DEPTH / 2, HEIGHT)},
    idle=(1, {}),
    open=(
        0.9,
        {0.12: {'Lid.turn': (-9, 0, 0)}, 0.24: {}, 0.6: {'Lid.turn': (-120, 0, 0)}, 0.8: {'Lid.turn': (-99, 0, 0)}, 1: OPEN},
    ),
    close=(0.5, {0: OPEN, 0.65: {}, 0.8: {'Lid.turn': (-7, 0, 0)}}),
)


def chest(on_lid=None, on_body=None, **colors):
    """Colours replace the captain's: wood for the boards, gold for the fittings."""
    arc = [(DEPTH / 2 * math.cos(a), 0.02 + 0.25 * math.sin(a)) for a in (math.pi * k / 6 for k in range(6, -1, -1))]
    lid = prism(arc, WIDTH, 'wood', 0.014, 'wood_hi').at(rz=90).paint(lambda c, n, s: 'wood_deep' if n.z < -0.9 else s)
    lid.add(prism([(x * 1.06, z * 1.1 - 0.008) for x, z in arc], 0.085, 'gold_d', 0.014, 'gold').at(0.34, rz=90).both())
    body = join(
        _walls(WIDTH, DEPTH, HEIGHT, 0.07, 'wood', 0.012, 'wood_hi').paint(
            lambda c, n, s: 'wood_deep' if c.x * n.x + c.y * n.y < -0.1 else s
        ),
        box(WIDTH + 0.03, DEPTH + 0.03, 0.07, 'wood_deep', 0.015),
        # So high, because sloping ground would show through a lower one.
        box(WIDTH - 0.1, DEPTH - 0.1, FLOOR, 'wood_deep', 0),
        *(box(0.085, 0.06, HEIGHT, 'gold_d', 0.012, 'gold').at(0.34, y).both() for y in (-DEPTH / 2, DEPTH / 2)),
        _walls(WIDTH + 0.035, DEPTH + 0.035, 0.05, 0.09, 'gold_d', 0.012, 'gold').at(z=HEIGHT - 0.035),
        box(0.17, 0.06, 0.19, 'gold', 0.02, 'gold_d').at(0, -DEPTH / 2 - 0.03, HEIGHT - 0.12),
        box(0.045, 0.02, 0.08, 'ink', 0).at(0, -DEPTH / 2 - 0.062, HEIGHT - 0.07),
    )
    lid, body = lid.at(z=HEIGHT + 0.005).recolor(**colors), body.recolor(**colors)
    return join(lid.add(*([on_lid()] if on_lid else [])).bone('Lid'), body.add(*([on_body()] if on_body else [])))


def _walls(width, depth, height, thickness, *look):
    return join(
        *(box(width, thickness, height, *look).at(0, side * (depth - thickness) / 2) for side in (-1, 1)),
        box(thickness, depth - thickness, height, *look).at((width - thickness) / 2).both(),
    )


def _moss():
    return join(
        *(
            ball(r, 'grass', 7, 3, 0.4).at(x, y, z, rx=-y * 160)
            for x, y, z, r in ((-0.14, 0, 0.64, 0.17), (0.02, -0.13, 0.62, 0.11), (0.2, 0.06, 0.645, 0.09))
        )
    )


def _jewels():
    return join(
        *(
            ball(r, color, 6, 2, 0.6).at(x, -0.2, 0.6, rx=40)
            for x, r, color in ((0, 0.075, 'coral'), (-0.17, 0.045, 'water_hi'), (0.17, 0.045, 'water_hi'))
        )
    )


def _padlock():
    return join(
        box(0.2, 0.08, 0.17, 'rust', 0.02, 'clay').at(0, -0.4, 0.12),
        hoop(0.07, 0.018, 'metal', 8).at(0, -0.39, 0.31, rx=90),
        box(0.03, 0.02, 0.07, 'ink', 0).at(0, -0.445, 0.17),
    )


CHESTS = {
    'chest_driftwood': partial(
        chest,
        lambda: starfish(0.15).at(0.08, -0.13, 0.64, rx=28),
        wood='cream_d',
        wood_hi='cream',
        gold_d='wood_deep',
        gold='wood_d',
        wood_deep='rock_d',
    ),
    'chest_mossy': partial(
        chest,
        _moss,
        lambda: vine(0.55).at(-0.22, -0.32, 0.4, s=0.55),
        wood='wood_d',
        wood_hi='wood',
        gold_d='ruin_d',
        gold='ruin',
    ),
    'chest_captain': chest,
    'chest_captainHoard': partial(chest, _jewels, wood='navy', wood_hi='water_deep', wood_deep='navy_d'),
}
MODELS = models('props', 'prop', CHESTS, hidden=['chest_captainHoard'], rig=CHEST)
MODELS.append(
    Model(
        'places/poi_lockedChest',
        partial(chest, None, _padlock, wood='wood_d', wood_hi='wood', gold_d='metal_d', gold='metal'),
        'prop',
        CHEST,
    )
)
