"""Crabs, spiders and scorpions."""
from dataclasses import replace
from functools import partial

from mathutils import Vector

from creatures.parts import animals, bulging_eye, crown_of_spikes, legs, scowl
from kit.geo import join
from kit.shapes import GRIN, ball, decal, knob, polar, rod, spike, stack, tube
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for


def _legs(*angles, knee=0.38):
    return [Leg(polar(0.2, a, 0.22), polar(0.5, a, knee), polar(0.72, a, 0)) for a in angles]


CLAWED = dict(
    idle=dict(claws=16, swish=(5, 0)),
    moving=dict(arms=(-10, 0, 0), swish=(6, 0)),
    ready=dict(body=(0, 0, -0.02), arms=(-12, 0, 8), claws=22, swish=(7, 0)),
    wind_up=dict(body=(0, 0.1, 0.02), body_turn=(-12, 0, 0), arms=(-40, 0, 34), claws=38, tail=(-36, 0, 0), jaw=30),
    strike=dict(body=(0, -0.08, 0), body_turn=(8, 0, 0), arms=(6, 0, -22), claws=-6, tail=(30, 0, 0)),
    rear=dict(
        body=(0, 0.07, 0.1), body_turn=(-22, 0, 0), arms=(-62, 0, 14), claws=36, paws=(0.05, 0.3), tail=(-40, 0, 0), jaw=30
    ),
    slam=dict(body=(0, -0.06, -0.05), body_turn=(12, 0, 0), arms=(8, 0, 0), tail=(52, 0, 0)),
    call=dict(body=(0, 0, 0.07), body_turn=(-14, 0, 0), arms=(-58, 0, 24), claws=38, jaw=30),
    recoil=dict(body=(0, 0.11, 0.02), body_turn=(-14, 10, 8), arms=(-30, 0, 30), claws=24, tail=(-24, 0, 0)),
    guard=dict(body=(0, 0.04, -0.09), arms=(-24, 0, -48), claws=-6),
    sit=dict(body=(0, 0, -0.07), claws=6),
    asleep=dict(body=(0, 0, -0.11), arms=(8, 0, -30), tail=(-20, 0, 0)),
    fallen=dict(
        root=(0.1, 0, 0.14),
        root_turn=(-4, 176, 0),
        body=(0, 0, 0.06),
        head=(30, 0, 0),
        tuck=0.15,
        arms=(14, 0, 0),
        claws=20,
        tail=(-160, 0, 0),
    ),
)
CRAB = Anatomy(
    'crab',
    0.9,
    body=(0, 0, 0.24),
    head=(0, -0.2, 0.3),
    arm=(0.26, -0.14, 0.22),
    claw=(0.54, -0.5, 0.3),
    legs=_legs(2, 28, 54, knee=0.31),
    stride=0.26,
    manners=CLAWED,
)
STING = [(0, 0.32, 0.27), (0, 0.54, 0.38), (0, 0.64, 0.6), (0, 0.57, 0.82), (0, 0.38, 0.94)]
ARACHNID = Anatomy(
    'arachnid',
    0.9,
    body=(0, 0, 0.26),
    head=(0, -0.16, 0.28),
    jaw=(0, -0.32, 0.25),
    arm=(0.14, -0.22, 0.24),
    claw=(0.4, -0.56, 0.28),
    tail=STING[:4],
    legs=_legs(-34, -4, 24, 52),
    stride=0.26,
    manners=CLAWED | dict(fallen=CLAWED['fallen'] | dict(root=(0.1, 0, -0.02))),
)
SPIDER = replace(ARACHNID, name='spider', manners=CLAWED | dict(fallen=CLAWED['fallen'] | dict(root=(0.1, 0, 0.26))))


def _pincer(shell, dark, size=1.0):
    """Points to -Y from the wrist at the origin; the outer finger moves."""
    palm = tube(
        [(0, 0.02, 0), (0.01, -0.08, 0), (0, -0.17, 0), (-0.005, -0.23, 0)],
        [(0.05, 0.045), (0.125, 0.085), (0.135, 0.09), (0.09, 0.06)],
        [dark, shell, shell],
        6,
    )
    thumb = tube(
        [(-0.07, -0.16, 0), (-0.125, -0.28, 0), (-0.07, -0.43, 0)], [0.055, 0.044, 0.005], [shell, dark], 5, caps=(False, False)
    )
    finger = tube(
        [(0.055, -0.17, 0), (0.115, -0.28, 0), (0.075, -0.39, 0), (-0.02, -0.45, 0)],
        [0.055, 0.066, 0.046, 0.006],
        [shell, shell, dark],
        5,
        caps=(False, False),
    )
    return join(palm.add(thumb).bone('Arm_L'), finger.bone('Claw_L')).at(s=size)


def crab(boss=False):
    shell = stack(
        [
            (0.1, 0.2, 0.14),
            (0.16, 0.36, 0.25),
            (0.24, 0.42, 0.29, -0.01),
            (0.31, 0.39, 0.27),
            (0.39, 0.3, 0.2, 0.02),
            (0.43, 0.15, 0.1, 0.03),
        ],
        ['cream_d', 'cream', 'coral', 'danger', 'danger'],
        10,
        2.3,
    )
    if boss:
        marks = [spike((x, y, 0.3), (x * 1.45, y * 1.5, 0.52), 0.06, 'cream').both() for x, y in ((0.28, 0), (0.18, 0.15))]
        marks.append(crown_of_spikes((0, 0.06, 0.44), 0.11))
    else:
        marks = [
            knob(shell, (x, y, 0.3), (0, 0, -1), r, 'danger_hi', n=6)
            for x, y, r in ((0, 0.08, 0.06), (0.2, 0.04, 0.045), (-0.2, 0.04, 0.045))
        ]
    arm = tube(
        [(0.26, -0.14, 0.22), (0.44, -0.2, 0.22), (0.5, -0.31, 0.27)], [0.07, 0.075, 0.065], 'coral_d', 5, caps=(False, False)
    )
    claw = _pincer('coral', 'coral_d', 1.4 if boss else 1.2).at(0.5, -0.29, 0.27, rx=-8, rz=-8)
    face = join(
        rod((0.09, -0.2, 0.3), (0.125, -0.24, 0.48), 0.032, 'coral', 4),
        bulging_eye((0.125, -0.245, 0.52), 0.08, (0, -1, 0.35)),
        scowl((0.125, -0.225, 0.595), 0.068, 'coral_d'),
    )
    mouth = decal(shell, (0, -0.28, 0.225), (0, 1, 0), (0.1, 0.04), 'ink', (0, 0, -1), shape=GRIN, lift=0.008)
    g = join(
        shell.add(*marks, mouth).bone('Body'),
        join(
            arm.bone('Arm_L'), claw, face.bone('Head'), spike((0.36, -0.06, 0.27), (0.54, -0.1, 0.34), 0.06, 'coral').bone('Body')
        ).both(),
        legs(CRAB, [0.06, 0.062, 0.016], ['coral_d', 'coral'], n=5),
    )
    return g.recolor(coral='water_d', coral_d='navy') if boss else g


def rock_crab():
    """Grown up: it wears a boulder, and hides below it."""
    boulder = stack([(0.3, 0.42, 0.3), (0.4, 0.4, 0.29, 0.03), (0.48, 0.25, 0.18, 0.06), (0.51, 0.1, 0.08, 0.07)], ['rock_deep', 'rock_d', 'rock', 'rock'], 7, 2.1)
    moss = ball(0.13, 'leaf', 7, 3, 0.4).at(0.14, 0.1, 0.46)
    return crab().recolor(coral='clay', coral_d='clay_deep', danger='rock_deep', danger_hi='rock_d').add(join(boulder, moss).bone('Body'))


def _face(color, brow):
    head = ball(0.16, color, 8, 4, 0.8).at(0, -0.22, 0.29)
    eyes = join(
        bulging_eye((0.065, -0.345, 0.33), 0.05, (0.25, -1, 0.1)),
        scowl((0.065, -0.35, 0.38), 0.05, brow),
        ball(0.024, 'gold', 4, 2).at(0.135, -0.3, 0.35),
    )
    fang = tube(
        [(0.05, -0.32, 0.25), (0.07, -0.42, 0.21), (0.025, -0.45, 0.11)], [0.035, 0.03, 0.004], [brow, 'cream'], 4, (1, 0, 0)
    )
    return join(head.add(eyes.both()).bone('Head'), fang.bone('Jaw').both())


def spider():
    abdomen = ball(0.29, 'fur_deep', 10, 6, 1.15).paint(lambda c, n, s: 'danger' if abs(c.z) < 0.09 or 0.17 < c.z < 0.25 else s)
    abdomen.add(spike((0, 0, -0.3), (0, 0, -0.42), 0.07, 'danger_hi'))
    thorax = ball(0.2, 'ash_d', 8, 4, 0.65).at(0, 0, 0.25)
    return join(
        join(thorax, abdomen.at(0, 0.38, 0.44, rx=108)).bone('Body'),
        _face('fur_deep', 'danger_d'),
        legs(ARACHNID, [0.045, 0.058, 0.014], ['fur_deep', 'fur_d'], n=5),
        *(ball(0.066, 'orange', 5, 2).at(*leg.knee).bone(f'Knee{k}_L').both() for k, leg in enumerate(ARACHNID.legs)),
    )


def scorpion(boss=False):
    path = [(0, y, 0.26) for y in (-0.16, -0.03, -0.02, 0.12, 0.13, 0.26, 0.36)]
    radii = [(0.15, 0.1), (0.24, 0.135), (0.21, 0.115), (0.24, 0.135), (0.2, 0.11), (0.19, 0.115), (0.09, 0.07)]
    g = tube(path, radii, lambda i, j: 'orange_d' if i % 2 or j > 2 else 'orange', 6).bone('Body')
    for k, (a, b) in enumerate(zip(map(Vector, STING), map(Vector, STING[1:]))):
        joint = tube(
            [a.lerp(b, t) for t in (-0.1, 0.7, 1.05)],
            [0.055, 0.098 - 0.008 * k, 0.05],
            ['orange', 'orange_d'],
            5,
            (1, 0, 0),
            (False, False),
        )
        g.add(joint.bone(f'Tail{k}'))
    sting = tube(
        [STING[-1], (0, 0.29, 0.95), (0, 0.18, 0.9), (0, 0.08, 0.76)],
        [0.05, 0.105, 0.055, 0.004],
        ['danger', 'danger', 'danger_hi'],
        6,
        (1, 0, 0),
        (False, False),
    )
    arm = tube([(0.14, -0.22, 0.24), (0.36, -0.28, 0.26), (0.38, -0.42, 0.27)], 0.048, 'orange_d', 4, caps=(False, False)).bone(
        'Arm_L'
    )
    arm.add(_pincer('orange', 'orange_d', 1.15 if boss else 1).at(0.38, -0.41, 0.27, rx=-10, rz=-16))
    g.add(
        sting.bone('Tail3'),
        arm.both(),
        _face('orange', 'clay_deep'),
        legs(ARACHNID, [0.045, 0.05, 0.012], ['orange_d', 'clay_deep'], n=4),
    )
    return (
        g.recolor(orange='coral_d', orange_d='ash_d', clay_deep='ink').add(crown_of_spikes((0, -0.2, 0.42), 0.075).bone('Head'))
        if boss
        else g.recolor(orange='orange_d', orange_d='clay_deep', clay_deep='wood_deep')
    )


MODELS = [
    *animals('enemies', rig_for(CRAB), {'enemy_crab': crab, 'enemy_rockCrab': rock_crab, 'enemy_crab_boss': partial(crab, True)}),
    *animals('enemies', rig_for(ARACHNID), {'enemy_scorpion': scorpion, 'enemy_scorpion_boss': partial(scorpion, True)}),
    *animals('enemies', rig_for(SPIDER), {'enemy_spider': spider}),
]
