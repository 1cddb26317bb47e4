"""Boars and wolves."""
from functools import partial

from mathutils import Vector

from creatures.parts import animals, crown_of_spikes, legs, paw, scowl
from kit.geo import join
from kit.shapes import decal, eye, hull, prism, spike, stack, tube, wedge
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for

BEAST = Anatomy(
    'beast',
    1.0,
    body=(0, 0.05, 0.55),
    neck=[(0, -0.28, 0.57)],
    head=(0, -0.42, 0.58),
    jaw=(0, -0.55, 0.52),
    ear=(0.11, -0.44, 0.7),
    tail=[(0, 0.5, 0.58), (0, 0.68, 0.54)],
    stride=0.4,
    legs=[
        Leg((0.16, -0.22, 0.48), (0.165, -0.27, 0.26), (0.165, -0.23, 0.07)),
        Leg((0.15, 0.33, 0.48), (0.155, 0.41, 0.26), (0.155, 0.35, 0.07)),
    ],
)
RIG = rig_for(BEAST)
WITHERS = {'Body': 0.5, 'Neck0': 0.5}


def boar(boss=False):
    path = [(0, -0.42, 0.52), (0, -0.26, 0.56), (0, -0.02, 0.56), (0, 0.25, 0.52), (0, 0.46, 0.5), (0, 0.56, 0.5)]
    radii = [(0.19, 0.2), (0.27, 0.29), (0.28, 0.3), (0.25, 0.25), (0.18, 0.19), (0.08, 0.09)]
    g = tube(
        path,
        radii,
        lambda i, j: 'wood_deep' if j in (1, 2, 3) else 'wood_d' if j in (0, 4) else 'dirt',
        10,
        p=2.2,
        weights=['Neck0', WITHERS] + ['Body'] * 4,
    )
    snout = [(0, -0.36, 0.53), (0, -0.52, 0.5), (0, -0.68, 0.43), (0, -0.82, 0.37), (0, -0.87, 0.355)]
    head = tube(
        snout,
        [(0.17, 0.19), (0.18, 0.185), (0.125, 0.125), (0.085, 0.08), (0.08, 0.075)],
        ['wood_d', 'wood_d', 'dirt', 'blush'],
        9,
        turn=0.25,
        p=2.3,
    )
    head.paint(lambda c, n, s: 'blush' if n.y < -0.9 else s)
    tusk = 1.6 if boss else 1
    cheek = join(
        eye(head, (0.13, -0.6, 0.52), (-1, 0.6, -0.25), 0.036),
        scowl((0.115, -0.61, 0.575), 0.055, 'wood_deep'),
        decal(head, (0.032, -0.9, 0.36), (0, 1, 0), (0.014, 0.022), 'ink', n=6),
        tube([(0, 0, 0), (0.07, -0.06, 0.01), (0.09, -0.08, 0.14)], [0.034, 0.03, 0.005], 'cream', 5).at(
            0.08, -0.72, 0.35, s=tusk
        ),
    )
    ear = tube(
        [(0.1, -0.44, 0.62), (0.17, -0.45, 0.7), (0.235, -0.47, 0.76), (0.27, -0.49, 0.78)],
        [(0.05, 0.03), (0.1, 0.03), (0.075, 0.022), 0.008],
        ['wood_deep', 'wood_deep', 'wood_d'],
        5,
        (0, 1, 0.2),
    )
    jaw = wedge([(0.09, -0.52, 0.36), (0.05, -0.8, 0.3), (0.04, -0.78, 0.27), (0.08, -0.55, 0.31)], 'dirt')
    tail = tube(
        [(0, 0.54, 0.55), (0.02, 0.63, 0.58), (0, 0.67, 0.5), (0, 0.68, 0.42)],
        [0.022, 0.018, 0.016, 0.026],
        ['wood_d', 'wood_d', 'danger_d'],
        4,
        (1, 0, 0),
    )
    g.add(head.add(cheek.both()).bone('Head'), ear.bone('Ear_L').both(), jaw.bone('Jaw'), tail.bone('Tail0'), _bristles(tusk))
    g.add(legs(BEAST, [0.11, 0.07, 0.055], 'wood_d', stack([(0, 0.066, 0.075), (0.09, 0.055, 0.06)], 'ink', 6)))
    if boss:
        return g.recolor(wood_deep='ash_d', wood_d='ash', dirt='rock_d', danger_d='danger').add(
            crown_of_spikes((0, -0.57, 0.66), 0.075).bone('Head')
        )
    return g


def _bristles(height):
    outline = [(-0.42, 0.6), (-0.24, 0.78), (0, 0.8), (0.25, 0.72), (0.44, 0.6)]
    for k in range(6):
        y, foot = 0.44 - k * 0.155, (0.66, 0.77, 0.84, 0.88, 0.87, 0.8)[k]
        outline += [(y, foot - 0.01), (y - 0.01, foot + (0.05 + 0.018 * k) * height)]
    return prism(outline, 0.1, 'danger_d').paint(lambda c, n, s: 'danger' if n.z > 0.3 else s).at(rz=90).bone('Body')


def wolf(**coat):
    path = [(0, -0.46, 0.66), (0, -0.3, 0.6), (0, -0.08, 0.56), (0, 0.18, 0.57), (0, 0.4, 0.56), (0, 0.53, 0.56)]
    radii = [(0.14, 0.15), (0.22, 0.23), (0.21, 0.22), (0.155, 0.15), (0.18, 0.165), (0.08, 0.08)]
    g = tube(
        path,
        radii,
        lambda i, j: 'fur_d' if j in (1, 2) else 'fur_hi' if j in (5, 6) else 'fur',
        8,
        weights=['Neck0', WITHERS] + ['Body'] * 4,
    )
    for k, (y, z) in enumerate(((-0.36, 0.76), (-0.24, 0.78), (-0.1, 0.75), (0.05, 0.7))):
        g.add(
            spike((0, y, z - 0.04), (0, y + 0.2, z + 0.17 - 0.02 * k), 0.095, 'danger' if k % 2 == 0 else 'danger_d').bone(
                WITHERS if k < 2 else 'Body'
            )
        )
    tail = tube(
        [(0, 0.48, 0.6), (0, 0.68, 0.55), (0, 0.86, 0.49), (0, 1.06, 0.55)],
        [0.05, 0.105, 0.095, 0.008],
        ['fur', 'fur_d', 'fur_hi'],
        6,
        weights=['Tail0', {'Tail0': 0.5, 'Tail1': 0.5}, 'Tail1', 'Tail1'],
    )
    return g.add(
        _wolf_head(), _ruff().bone(WITHERS), tail, legs(BEAST, [0.125, 0.07, 0.055], ['fur', 'fur_d'], paw(0.082, 'fur_hi'))
    ).recolor(**coat)


def _ruff():
    """A collar of fur that ends in points, dark on the neck and pale on the chest."""
    path = [(0, -0.52, 0.63), (0, -0.38, 0.6), (0, -0.24, 0.57), (0, -0.28, 0.58)]
    g = tube(
        path, [0.13, (0.25, 0.235), (0.27, 0.25), 0.15], lambda i, j: 'fur_d' if 0 < j < 5 else 'fur_hi', 12, caps=(False, False)
    )
    for corner in g.v[24:36:2]:
        corner += Vector((corner.x * 0.22, 0.17, (corner.z - 0.57) * 0.16))
    return g


def _wolf_head():
    skull = wedge(
        [
            (0.12, -0.4, 0.54),
            (0.18, -0.5, 0.62),
            (0.12, -0.42, 0.77),
            (0.1, -0.6, 0.76),
            (0.12, -0.66, 0.62),
            (0.07, -0.68, 0.7),
            (0.1, -0.58, 0.53),
        ],
        'fur',
    )
    muzzle = wedge([(0.085, -0.62, 0.57), (0.06, -0.64, 0.69), (0.045, -0.88, 0.64), (0.05, -0.87, 0.57)], 'fur_hi').paint(
        lambda c, n, s: 'fur_d' if n.z > 0.8 else s
    )
    side = join(
        eye(skull, (0.1, -0.64, 0.685), (-0.8, 1, -0.2), 0.036),
        scowl((0.09, -0.645, 0.73), 0.05, 'fur_deep'),
        spike((0.042, -0.83, 0.575), (0.042, -0.83, 0.51), 0.016, 'white'),
    )
    nose = wedge([(0.035, -0.86, 0.66), (0.03, -0.91, 0.645), (0.015, -0.9, 0.6), (0.035, -0.86, 0.61)], 'ink')
    jaw = wedge([(0.08, -0.56, 0.565), (0.038, -0.84, 0.565), (0.03, -0.82, 0.525), (0.07, -0.58, 0.5)], 'fur_hi').paint(
        lambda c, n, s: 'coral_d' if n.z > 0.9 else s
    )
    ear = hull([(0.05, -0.5, 0.75), (0.16, -0.48, 0.7), (0.1, -0.41, 0.73), (0.16, -0.47, 0.93)], 'fur_d').paint(
        lambda c, n, s: 'fur_deep' if n.y < -0.8 else s
    )
    return join(join(skull, muzzle, nose, side.both()).bone('Head'), jaw.bone('Jaw'), ear.bone('Ear_L').both())


def pack_leader():
    return wolf(fur='steam', fur_d='fur_hi', fur_hi='white', fur_deep='fur_d').add(
        crown_of_spikes((0, -0.56, 0.78), 0.055).bone('Head')
    )


MODELS = animals(
    'enemies',
    RIG,
    {
        'enemy_boar': boar,
        'enemy_boar_boss': partial(boar, True),
        'enemy_wolf': wolf,
        'enemy_wolf_unique': pack_leader,
        'enemy_ashWolf': partial(wolf, fur='ash', fur_d='ash_d', fur_hi='rock_d', fur_deep='ink', danger_d='lava', gold='fire'),
    },
)
