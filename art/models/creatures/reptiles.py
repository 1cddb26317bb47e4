"""Lizards and snakes."""
import math
from functools import partial

from mathutils import Vector

from creatures.parts import animals, bulging_eye, legs, scowl, toes
from kit.geo import Geo, join
from kit.shapes import spike, tube, wedge
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import USUAL, rig_for

SPRAWLING = dict(
    moving=dict(body=(0, 0, -0.01), swish=(24, 0)),
    sit=dict(body_turn=(-10, 0, 0), neck=(-14, 0, 0), head=(18, 0, 0), tail=(30, 0, 0), swish=(14, 0)),
    asleep=dict(body=(0, 0, -0.13), neck=(10, 0, 20), head=(-4, 0, 14), tail=(20, 0, -110), ears=(0, 0, 55)),
    wind_up=USUAL['wind_up'] | dict(body=(0, 0.1, -0.03), tail=(40, 0, 0)),
    strike=dict(body=(0, -0.07, 0), neck=(-6, 0, 0), head=(-6, 0, 0), tail=(20, 0, 0)),
    rear=USUAL['rear'] | dict(body=(0, 0.04, 0.14), body_turn=(-22, 0, 0), tail=(85, 0, 0)),
    slam=USUAL['slam'] | dict(body=(0, -0.04, -0.04), body_turn=(5, 0, 0), head=(0, 0, 0), jaw=6),
    call=USUAL['call'] | dict(body=(0, 0.04, 0.02), tail=(45, 0, 0), ears=(0, 0, -8)),
    recoil=USUAL['recoil'] | dict(tail=(50, 0, 0), ears=(0, 0, 30)),
    guard=dict(body=(0, 0.05, -0.08), neck=(4, 0, 0), head=(6, 0, 0), tail=(20, 0, 40), ears=(0, 0, -14)),
    fallen=dict(
        root=(0.1, 0, 0.08), root_turn=(0, 172, 0), neck=(18, 0, 0), jaw=24, tuck=0.2, tail=(30, 0, 50), ears=(-70, 0, 50)
    ),
)
# The ears carry the frill: it lies back at rest and stands out in a fight.
LIZARD = Anatomy(
    'lizard',
    0.8,
    body=(0, 0.04, 0.28),
    neck=[(0, -0.28, 0.28)],
    head=(0, -0.44, 0.3),
    jaw=(0, -0.5, 0.25),
    ear=(0.08, -0.42, 0.3),
    tail=[(0, 0.36, 0.25), (0, 0.6, 0.18), (0, 0.84, 0.11), (0, 1.06, 0.07)],
    stride=0.3,
    legs=[
        Leg((0.13, -0.2, 0.24), (0.36, -0.16, 0.27), (0.39, -0.28, 0.05)),
        Leg((0.12, 0.28, 0.24), (0.35, 0.22, 0.27), (0.37, 0.34, 0.05)),
    ],
    manners=SPRAWLING
    | dict(
        idle=dict(swish=(18, 0), ears=(0, 0, 30)),
        ready=dict(neck=(-16, 0, 0), head=(12, 0, 0), jaw=14, swish=(24, 0)),
        # Flat on its back, its spikes would hold it up in the air. So it lies aslant, its belly to whoever looks on.
        fallen=SPRAWLING['fallen']
        | dict(root=(-0.1, 0, 0.01), root_turn=(0, -128, 0), tuck=0.5, tail=(52, 0, -20), ears=(0, 0, 50)),
    ),
)
SNAKE = Anatomy(
    'snake',
    0.9,
    body=(0, 0.05, 0.11),
    neck=[(0, -0.14, 0.13), (0, -0.26, 0.3), (0, -0.21, 0.52)],
    head=(0, -0.2, 0.72),
    jaw=(0, -0.24, 0.7),
    tail=[(0, 0.2 + 0.22 * k, 0.1 - 0.01 * k) for k in range(6)],
    stride=0.45,
    manners={
        name: dict(swish=(55, 0)) | pose
        for name, pose in dict(
            idle={},
            sit={},
            moving=dict(neck=(30, 0, 0), head=(-26, 0, 0)),
            ready=dict(neck=(-12, 0, 0), head=(16, 0, 0), jaw=14),
            wind_up=dict(neck=(-44, 0, 0), head=(26, 0, 0), jaw=44),
            strike=dict(neck=(74, 0, 0), head=(-62, 0, 0), jaw=6),
            rear=dict(neck=(-30, 0, 24), head=(0, 0, -20), jaw=44),
            slam=dict(neck=(50, 0, 0), head=(-30, 0, 0), jaw=12),
            call=dict(neck=(-16, 0, 0), head=(-16, 0, 0), jaw=46),
            recoil=dict(neck=(-38, 20, 0), head=(0, 16, 0), jaw=30),
            guard=dict(neck=(-34, 0, 0), head=(58, 0, 0)),
            asleep=dict(neck=(0, 122, 0), head=(0, -112, 30)),
            fallen=dict(neck=(0, 124, 0), head=(0, -40, 0), jaw=30),
        ).items()
    },
)


def _head(brow):
    """A reptile's skull with its jaw joint at the origin; returns the skull and the jaw."""
    skull = wedge(
        [
            (0.13, 0.04, 0),
            (0.16, -0.08, 0.02),
            (0.13, -0.02, 0.15),
            (0.1, -0.16, 0.14),
            (0.085, -0.34, 0.06),
            (0.07, -0.38, 0.01),
            (0.1, 0.1, 0.13),
        ],
        'leaf',
    )
    skull.paint(lambda c, n, s: 'coral_d' if n.z < -0.9 else 'leaf_hi' if n.z > 0.85 else s)
    side = join(
        bulging_eye((0.118, -0.1, 0.135), 0.058, (1, -0.9, 0)),
        scowl((0.115, -0.11, 0.185), 0.06, brow),
        spike((0.06, -0.32, 0.015), (0.06, -0.32, -0.07), 0.018, 'white', 3),
    )
    jaw = wedge([(0.12, 0.02, 0), (0.14, -0.08, -0.005), (0.06, -0.33, -0.02), (0.1, 0, -0.08), (0.05, -0.3, -0.06)], 'cream_d')
    return skull.add(side.both()), jaw.paint(lambda c, n, s: 'coral_d' if n.z > 0.9 else s)


def _hide(i, j):
    return 'cream_d' if j in (5, 6) else 'danger' if i % 2 and j in (1, 2) else 'leaf_hi' if j in (1, 2) else 'leaf'


def _shared(a, b):
    return {a: 0.5, b: 0.5}


def lizard(frill=True, **colors):
    path = [
        (0, -0.5, 0.28),
        (0, -0.34, 0.28),
        (0, -0.18, 0.27),
        (0, 0.04, 0.29),
        (0, 0.26, 0.27),
        (0, 0.44, 0.22),
        (0, 0.62, 0.17),
        (0, 0.85, 0.1),
        (0, 1.07, 0.06),
        (0, 1.3, 0.04),
    ]
    radii = [(0.11, 0.1), (0.14, 0.12), (0.19, 0.145), (0.22, 0.165), (0.19, 0.15), (0.13, 0.115), 0.09, 0.064, 0.038, 0.008]
    weights = [
        'Head',
        'Neck0',
        'Body',
        'Body',
        'Body',
        'Tail0',
        _shared('Tail0', 'Tail1'),
        _shared('Tail1', 'Tail2'),
        _shared('Tail2', 'Tail3'),
        'Tail3',
    ]
    g = tube(path, radii, _hide, 8, weights=weights)
    for k in range(2, 8):
        top = Vector(path[k]) + Vector((0, 0, (radii[k][1] if k < 6 else radii[k]) - 0.03))
        g.add(
            spike(top, top + Vector((0, 0.07, (0.2 if frill else 0.32) - 0.02 * k)), 0.075 - 0.005 * k, 'danger_d').bone(
                weights[k]
            )
        )
    skull, jaw = _head('danger')
    g.add(skull.at(*LIZARD.jaw).bone('Head'), jaw.at(*LIZARD.jaw).bone('Jaw'), (_frill() if frill else _horns()).both())
    return g.add(legs(LIZARD, [0.085, 0.07, 0.048], 'leaf', toes(0.15, 0.032, 'leaf', 'ink'))).recolor(**colors)


def _frill():
    def rim(k, radius):
        angle = math.radians(-28 + 14.5 * k)
        return (0.03 + radius * math.cos(angle), -0.42 + radius * 0.25, 0.32 + radius * math.sin(angle))

    g = Geo()
    for k in range(8):
        outer = (0.4, 0.34) if k % 2 == 0 else (0.34, 0.4)
        g.add(Geo([rim(0, 0), rim(k, 0.25), rim(k + 1, 0.25)], [(0, 1, 2)], 'orange' if k % 2 else 'gold'))
        g.add(Geo([rim(k, 0.25), rim(k, outer[0]), rim(k + 1, outer[1]), rim(k + 1, 0.25)], [(0, 1, 2, 3)], 'danger'))
    return g.two_sided().bone('Ear_L')


def _horns():
    return join(
        spike((0.08, -0.46, 0.38), (0.2, -0.24, 0.56), 0.05, 'danger'),
        spike((0.13, -0.48, 0.3), (0.29, -0.33, 0.34), 0.04, 'danger'),
    ).bone('Head')


def snake(horned=False, **colors):
    hood = 1 if horned else 1.9
    path = [
        (0, -0.22, 0.76),
        (0, -0.19, 0.66),
        (0, -0.22, 0.54),
        (0, -0.25, 0.42),
        (0, -0.26, 0.29),
        (0, -0.17, 0.14),
        (0, 0.02, 0.11),
    ]
    radii = [
        (0.08, 0.07),
        (0.085 * hood, 0.07),
        (0.095 * hood, 0.075),
        (0.08 + 0.025 * hood, 0.085),
        (0.1, 0.095),
        (0.115, 0.105),
        (0.12, 0.11),
    ]
    weights = [
        'Head',
        _shared('Head', 'Neck2'),
        _shared('Neck2', 'Neck1'),
        'Neck1',
        _shared('Neck1', 'Neck0'),
        _shared('Neck0', 'Body'),
        'Body',
    ]
    for k in range(12):
        radius = 0.11 * (1 - (k / 11.3) ** 2)
        path.append((0, 0.2 + 0.11 * k, radius))
        radii.append((radius * 1.1, radius))
        weights.append(f'Tail{k // 2}' if k % 2 else _shared(f'Tail{k // 2}', f'Tail{k // 2 - 1}' if k else 'Body'))

    def scales(i, j):
        return (
            ('cream' if i % 2 else 'cream_d')
            if j in (5, 6)
            else 'danger'
            if i % 3 == 1 and j < 4
            else 'leaf_hi'
            if j in (1, 2)
            else 'leaf'
        )

    g = tube(path, radii, scales, 8, (0, 0.7, 0.7), weights=weights)
    skull, jaw = _head('danger_d')
    tongue = join(spike((0, -0.2, -0.012), (0.035, -0.5, -0.03), 0.018, 'coral', 3)).both()
    if horned:
        skull.add(spike((0.09, -0.07, 0.19), (0.15, -0.02, 0.37), 0.04, 'cream').both())
    size = (0.95, 0.8, 0.9)
    return g.add(skull.at(0, -0.24, 0.72, s=size).bone('Head'), jaw.add(tongue).at(0, -0.24, 0.72, s=size).bone('Jaw')).recolor(
        **colors
    )


MODELS = animals(
    'enemies',
    rig_for(LIZARD),
    {
        'enemy_frilledLizard': lizard,
        'enemy_cinderLizard': partial(
            lizard, False, leaf='ash_d', leaf_hi='ash', cream_d='orange_d', danger_d='lava', gold='fire'
        ),
    },
) + animals(
    'enemies',
    rig_for(SNAKE),
    {
        'enemy_snake': partial(snake, leaf='leaf_d', leaf_hi='leaf'),
        'enemy_youngSnake': partial(snake, leaf='leaf_hi', leaf_hi='toxic', danger='gold'),
        'enemy_sandViper': partial(snake, True, leaf='clay_deep', leaf_hi='rust'),
    },
)
