"""The pets on four legs: round, big in the head, with dark eyes and a coral neckerchief."""
from dataclasses import replace

from creatures.parts import animals, legs, neckerchief, paw
from creatures.reptiles import SPRAWLING
from kit.geo import join
from kit.shapes import GRIN, ball, decal, eye, hull, knob, lathe, rod, spike, stack, tube
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import USUAL, rig_for

CUB = Anatomy(
    'cub',
    0.5,
    body=(0, 0.04, 0.28),
    neck=[(0, -0.1, 0.33)],
    head=(0, -0.16, 0.38),
    ear=(0.1, -0.18, 0.54),
    tail=[(0, 0.24, 0.33), (0, 0.34, 0.42)],
    stride=0.2,
    legs=[
        Leg((0.085, -0.08, 0.24), (0.09, -0.105, 0.135), (0.09, -0.085, 0.04)),
        Leg((0.085, 0.16, 0.24), (0.09, 0.195, 0.135), (0.09, 0.165, 0.04)),
    ],
    manners=dict(idle=dict(head=(-10, 0, 0), swish=(20, 0)), fallen=USUAL['fallen'] | dict(root=(0.1, 0, -0.17))),
)
CREEPER = Anatomy(
    'creeper',
    0.45,
    body=(0, 0.02, 0.16),
    neck=[(0, -0.15, 0.18)],
    head=(0, -0.23, 0.24),
    tail=[(0, 0.2, 0.14), (0, 0.34, 0.1), (0, 0.48, 0.08)],
    stride=0.15,
    legs=[
        Leg((0.08, -0.1, 0.14), (0.2, -0.09, 0.15), (0.23, -0.15, 0.035)),
        Leg((0.08, 0.14, 0.14), (0.2, 0.12, 0.15), (0.22, 0.18, 0.035)),
    ],
    manners=SPRAWLING
    | dict(idle=dict(head=(-12, 0, 0), swish=(22, 0)), fallen=SPRAWLING['fallen'] | dict(root=(0.1, 0, -0.16), neck=(40, 0, 0))),
)
TURTLE = replace(
    CREEPER,
    name='turtle',
    tail=CREEPER.tail[:1],
    legs=[
        Leg((0.11, -0.09, 0.14), (0.2, -0.12, 0.11), (0.21, -0.16, 0.035)),
        Leg((0.11, 0.14, 0.14), (0.2, 0.15, 0.11), (0.2, 0.2, 0.035)),
    ],
    stride=0.11,
    manners=CREEPER.manners
    | dict(guard=dict(body=(0, 0, -0.13), duck=0.6, tuck=0.35), fallen=CREEPER.manners['fallen'] | dict(root=(0.1, 0, 0.14))),
)


def _cub(coat, belly, limbs, foot, girth=0.15, stripes=None):
    def color(i, j):
        return belly if j in (6, 7, 8) else stripes if stripes and j in (0, 2, 4) else coat

    trunk = tube(
        [(0, y, 0.29) for y in (-0.17, -0.1, 0.04, 0.19, 0.27)], [girth * k for k in (0.5, 0.92, 1, 0.92, 0.45)], color, 10
    )
    return join(
        trunk.bone('Body'), legs(CUB, [0.062, 0.046, 0.04], limbs, foot), neckerchief((0, -0.125, 0.335), 0.125).bone('Neck0')
    )


def _round_head(color):
    return ball(0.17, color, 10, 6, 0.92).at(0, -0.22, 0.45)


def _eyes(surface, x=0.075, z=0.475, r=0.027):
    return join(*(eye(surface, (side * x, -0.4, z), (0, 1, 0), r, 'ink') for side in (1, -1)))


def piglet():
    head = _round_head('clay')
    snout = rod((0, -0.35, 0.415), (0, -0.435, 0.41), [(0.07, 0.055), (0.066, 0.052)], 'pink_d', 8, 'pink')
    marks = join(
        decal(snout, (0.024, -0.44, 0.41), (0, 1, 0), (0.011, 0.018), 'clay_deep', n=5),
        decal(head, (0.125, -0.33, 0.41), (-0.6, 1, 0), (0.026, 0.018), 'blush', n=6),
    )
    ear = hull([(0.05, -0.21, 0.59), (0.15, -0.2, 0.52), (0.1, -0.15, 0.56), (0.18, -0.24, 0.68)], 'clay_d').paint(
        lambda c, n, s: 'pink' if n.y < -0.7 else s
    )
    tail = tube(
        [(0, 0.26, 0.33), (0.03, 0.32, 0.36), (0, 0.33, 0.41), (-0.03, 0.29, 0.39), (0, 0.35, 0.36)],
        [0.02, 0.018, 0.016, 0.014, 0.006],
        'clay_d',
        4,
        (1, 0.3, 0.2),
    )
    g = _cub('clay', 'clay_hi', 'clay', stack([(0, 0.045, 0.05), (0.05, 0.04, 0.044)], 'clay_deep', 6), 0.165, 'cream')
    return g.add(
        join(head, snout, _eyes(head, 0.08, 0.49), marks.both()).bone('Head'), ear.bone('Ear_L').both(), tail.bone('Tail0')
    )


def otter():
    head = ball(0.175, 'wood_d', 10, 6, 0.82).at(0, -0.22, 0.45)
    head = head.paint(lambda c, n, s: 'cream' if c.z < 0.45 and n.y < 0.2 else s)
    whiskers = join(*(spike((0.07, -0.39, 0.415), (0.23, -0.39, z), 0.008, 'white') for z in (0.385, 0.44)))
    face = join(
        join(ball(0.056, 'white', 7, 4, 0.8).at(0.04, -0.375, 0.41), whiskers).both(),
        ball(0.034, 'ink', 6, 3, 0.7).at(0, -0.415, 0.445),
        _eyes(head, 0.088, 0.495),
    )
    tail = tube(
        [(0, 0.22, 0.3), (0, 0.34, 0.3), (0, 0.47, 0.27), (0, 0.62, 0.3)],
        [0.085, 0.07, 0.05, 0.008],
        'wood_d',
        6,
        (1, 0, 0),
        weights=['Body', 'Tail0', 'Tail1', 'Tail1'],
    )
    ear = ball(0.038, 'wood_d', 6, 3).at(0.14, -0.19, 0.54)
    return _cub('wood_d', 'cream', 'wood_d', paw(0.06, 'clay_deep'), 0.14).add(
        join(head, face).bone('Head'), ear.bone('Ear_L').both(), tail
    )


def wolf_pup():
    head = _round_head('fur').paint(lambda c, n, s: 'fur_hi' if c.z < 0.43 and n.y < 0.1 else s)
    muzzle = tube(
        [(0, -0.33, 0.41), (0, -0.42, 0.41), (0, -0.46, 0.415)], [(0.08, 0.062), (0.056, 0.046), (0.03, 0.028)], 'white', 8
    )
    face = join(
        muzzle,
        ball(0.028, 'ink', 6, 3, 0.8).at(0, -0.46, 0.435),
        ball(0.026, 'pink_d', 5, 2, 0.4).at(0, -0.42, 0.362, rx=40),
        _eyes(head, 0.078, 0.49),
    )
    cheek = spike((0.13, -0.24, 0.41), (0.24, -0.19, 0.38), 0.055, 'fur_hi')
    ear = hull([(0.04, -0.22, 0.59), (0.15, -0.21, 0.53), (0.1, -0.14, 0.56), (0.14, -0.2, 0.73)], 'fur_d').paint(
        lambda c, n, s: 'pink' if n.y < -0.8 else s
    )
    tail = tube(
        [(0, 0.24, 0.33), (0, 0.33, 0.4), (0, 0.37, 0.5), (0, 0.34, 0.58)],
        [0.03, 0.06, 0.052, 0.006],
        ['fur', 'fur_d', 'white'],
        6,
        (1, 0, 0),
        weights=['Tail0', 'Tail0', 'Tail1', 'Tail1'],
    )
    return _cub('fur', 'fur_hi', 'fur', paw(0.05, 'white'), 0.135).add(
        join(head, face, cheek.both()).bone('Head'), ear.bone('Ear_L').both(), tail
    )


def monkey():
    head = _round_head('wood_d')
    mask = ball(0.085, 'skin', 8, 4, 1.1).at(0.055, -0.315, 0.47, s=(1, 0.8, 1)).both()
    muzzle = ball(0.088, 'skin', 8, 4, 0.7).at(0, -0.335, 0.39, s=(1.15, 1, 1))
    face = join(
        mask,
        muzzle,
        _eyes(mask, 0.058, 0.48, 0.024),
        decal(muzzle, (0, -0.43, 0.38), (0, 1, 0), (0.045, 0.022), 'clay_deep', shape=GRIN),
        ball(0.014, 'clay_deep', 4, 2).at(0, -0.412, 0.425),
    )
    tuft = join(*(spike((x, -0.22, 0.58), (x * 3, -0.26, 0.69), 0.035, 'wood_deep') for x in (-0.018, 0.018)))
    ear = (
        lathe([(0.065, -0.012), (0.068, 0.012), (0.042, 0.016)], 'wood_d', 8)
        .paint(lambda c, n, s: 'blush' if n.z > 0.99 else s)
        .at(0.2, -0.2, 0.47, rx=90, rz=20)
    )
    curl = [(0, 0.25, 0.32), (0, 0.35, 0.4), (0, 0.41, 0.54), (0, 0.37, 0.66), (0, 0.27, 0.67), (0, 0.24, 0.59), (0, 0.3, 0.56)]
    tail = tube(curl, [0.028] * 6 + [0.016], 'wood_d', 5, (1, 0, 0), weights=['Tail0', 'Tail0'] + ['Tail1'] * 5)
    return _cub('wood_d', 'skin', 'wood_d', paw(0.048, 'skin'), 0.125).add(join(head, face, tuft, ear.both()).bone('Head'), tail)


def _creeper_head(skin, width):
    head = ball(0.115, skin, 10, 5, 0.85).at(0, -0.3, 0.28, s=(width, 1.12, 1))
    neck = tube([(0, -0.1, 0.17), (0, -0.25, 0.24)], [0.07, 0.062], skin, 6, weights=['Body', 'Head'])
    smile = decal(head, (0, -0.42, 0.255), (0, 1, 0), (0.052, 0.022), 'clay_deep', shape=GRIN)
    return head, join(neck, smile.bone('Head'), neckerchief((0, -0.195, 0.205), 0.075, 68).bone('Neck0'))


def turtle():
    shell = stack(
        [
            (0.07, 0.14, 0.16),
            (0.11, 0.215, 0.245),
            (0.145, 0.225, 0.255),
            (0.16, 0.195, 0.22),
            (0.26, 0.165, 0.19),
            (0.335, 0.09, 0.11),
            (0.35, 0.02, 0.02),
        ],
        ['cream', 'straw_hi', 'straw_hi', 'cactus_d', 'cactus_d', 'cactus_d'],
        10,
    ).at(0, 0.03, s=(1.16, 1, 1.08))
    spots = [(0, 0.04)] + [
        (x * 1.16, y + 0.03) for x, y in ((0.07, -0.125), (-0.07, -0.125), (0.135, 0), (-0.135, 0), (0.07, 0.125), (-0.07, 0.125))
    ]
    shell.add(*(knob(shell, (x, y, 0.3), (0, 0, -1), 0.064, 'cactus_hi', 0.25, 6) for x, y in spots))
    head, neck = _creeper_head('leaf_hi', 1)
    tail = spike((0, 0.25, 0.12), (0, 0.38, 0.09), 0.035, 'leaf_hi')
    return join(
        shell.bone('Body'),
        head.add(_eyes(head, 0.058, 0.305, 0.022)).bone('Head'),
        neck,
        tail.bone('Tail0'),
        legs(TURTLE, [0.055, 0.062, 0.06], 'leaf_hi', paw(0.068, 'leaf_hi')),
    )


def gecko():
    path = [
        (0, -0.16, 0.17),
        (0, -0.08, 0.16),
        (0, 0.04, 0.165),
        (0, 0.18, 0.15),
        (0, 0.33, 0.11),
        (0, 0.47, 0.09),
        (0, 0.6, 0.12),
        (0, 0.62, 0.2),
    ]
    weights = ['Body'] * 4 + [{'Tail0': 0.5, 'Tail1': 0.5}, {'Tail1': 0.5, 'Tail2': 0.5}, 'Tail2', 'Tail2']
    trunk = tube(
        path,
        [0.05, 0.09, 0.105, 0.085, 0.06, 0.045, 0.028, 0.006],
        lambda i, j: 'cream' if j in (5, 6) else 'gold' if i % 2 and j in (1, 2) else 'water',
        8,
        weights=weights,
    )
    head, neck = _creeper_head('water', 1.2)
    globes = ball(0.055, 'white', 8, 4).at(0.078, -0.335, 0.345).both()
    foot = join(
        *(
            join(rod((0, 0, 0.025), (0, -0.07, 0.018), 0.014, 'water', 3), ball(0.022, 'gold', 4, 2).at(0, -0.075, 0.02)).at(rz=a)
            for a in (-25, 20, 65)
        )
    )
    head.add(globes, *(eye(globes, (side * 0.08, -0.34, 0.348), (-side * 0.3, 1, -0.1), 0.026, 'ink') for side in (1, -1)))
    return join(trunk, head.bone('Head'), neck, legs(CREEPER, [0.048, 0.04, 0.03], 'water', foot, 6))


MODELS = animals('pets', rig_for(CUB), {'pet_piglet': piglet, 'pet_wolfPup': wolf_pup, 'pet_monkey': monkey, 'pet_otter': otter})
MODELS += animals('pets', rig_for(TURTLE), {'pet_turtle': turtle}) + animals('pets', rig_for(CREEPER), {'pet_gecko': gecko})
