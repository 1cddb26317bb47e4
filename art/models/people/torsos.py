"""Upper bodies with their arms, and what is buckled or hung onto them."""
from functools import partial

from mathutils import Vector

from kit.geo import join
from kit.shapes import ball, box, spike, stack, tube
from people.body import TINTED
from rigs.humanoid import ELBOW, SHOULDER, WRIST

# Height, half width and half depth from the hem to the collar.
FIGURE = {
    'male': [
        (0.475, 0.2, 0.16),
        (0.56, 0.18, 0.14),
        (0.64, 0.168, 0.13),
        (0.7, 0.177, 0.135),
        (0.76, 0.185, 0.138),
        (0.81, 0.187, 0.135),
        (0.86, 0.186, 0.128),
        (0.915, 0.14, 0.108),
        (0.95, 0.082, 0.078),
    ],
    'female': [
        (0.49, 0.196, 0.158),
        (0.565, 0.168, 0.134),
        (0.64, 0.142, 0.115),
        (0.7, 0.153, 0.126),
        (0.755, 0.164, 0.134),
        (0.8, 0.166, 0.131),
        (0.85, 0.163, 0.123),
        (0.9, 0.13, 0.1),
        (0.94, 0.078, 0.074),
    ],
}
WAIST = {'Hips': 0.4, 'Spine': 0.6}
WEIGHTS = ['Hips', {'Hips': 0.7, 'Spine': 0.3}, 'Spine', {'Spine': 0.7, 'Chest': 0.3}, {'Spine': 0.35, 'Chest': 0.65}] + [
    'Chest'
] * 4
UPPER, LOWER, HAND = 'UpperArm_L', 'ForeArm_L', 'Hand_L'
ALONG = (WRIST - SHOULDER).normalized()
FRONT = (0, 1, 0)


def torso(sex, cloth, hem, *extras, skin=TINTED, sleeves='short', stripe=None, front=None, torn=True):
    """`front` colours the middle of the chest, as under an open vest. An extra is a function of the sex."""

    def color(row, side):
        return hem if row == 0 else stripe if stripe and row in (3, 5) else cloth

    shirt = stack(FIGURE[sex], color, 12, 2.3, WEIGHTS, turn=0.5)
    for k, corner in enumerate(shirt.v[:12] if torn else ()):
        corner.z += 0.026 if k % 2 else -0.014
    _open_front(shirt, front or skin.base, to_hem=front is not None)
    arm = _arm(skin).add(_sleeve(sleeves, cloth if sleeves else skin.base, stripe or hem))
    return join(shirt, arm.both(), *(extra(sex) for extra in extras))


def _open_front(shirt, color, to_hem):
    """Cuts a V from the collar into the shirt's twelve columns of faces, of which 8 is the breastbone's."""
    lapel = 5 if to_hem else 7

    def split(row, column, inside, *outside):
        at = row * 12 + column
        pieces = [tuple(shirt.f[at][k] for k in corners) for corners in (inside, *outside)]
        shirt.f += pieces[1:]
        shirt.c += [shirt.c[at]] * len(outside)
        shirt.f[at], shirt.c[at] = pieces[0], color

    for row in range(0 if to_hem else lapel, 8):
        for column in (7, 8, 9) if row > lapel else (8,):
            shirt.c[row * 12 + column] = color
    split(lapel, 7, (1, 2, 3), (0, 1, 3))
    split(lapel, 9, (0, 1, 2), (0, 2, 3))


def _arm(skin):
    path = [SHOULDER + ALONG * 0.03, ELBOW - ALONG * 0.03, ELBOW + ALONG * 0.03, WRIST - ALONG * 0.02, WRIST + ALONG * 0.02]
    weights = [UPPER, {UPPER: 0.75, LOWER: 0.25}, {UPPER: 0.25, LOWER: 0.75}, LOWER, {LOWER: 0.5, HAND: 0.5}]
    arm = tube(path, [0.054, 0.05, 0.05, 0.042, 0.044], skin.base, 7, FRONT, (False, False), weights=weights)
    fist = tube(
        [WRIST + ALONG * d for d in (-0.008, 0.03, 0.085, 0.125)],
        [(0.036, 0.034), (0.054, 0.048), (0.058, 0.05), (0.034, 0.032)],
        skin.base,
        8,
        FRONT,
        p=2.5,
    )
    thumb = [WRIST + ALONG * d + Vector((-0.014, y, 0)) for d, y in ((0.03, -0.035), (0.062, -0.068), (0.1, -0.07))]
    return arm.add(fist.add(tube(thumb, [0.02, 0.024, 0.014], skin.base, 5, (1, 0, 0))).bone(HAND))


def _sleeve(length, color, cuff):
    path = [
        SHOULDER - ALONG * 0.11 - Vector((0, 0, 0.02)),
        SHOULDER - ALONG * 0.055,
        SHOULDER - ALONG * 0.005,
        SHOULDER + ALONG * 0.06,
    ]
    weights = ['Chest', 'Chest', {'Chest': 0.45, UPPER: 0.55}, UPPER]
    if length is None:
        return tube(path, [0.02, 0.052, 0.063, 0.055], color, 8, FRONT, (False, False), weights=weights)
    radii = [0.03, 0.066, 0.077, 0.074]
    if length == 'short':
        path, radii, weights = path + [SHOULDER + ALONG * 0.13], radii + [0.08], weights + [UPPER]
    else:
        path += [ELBOW - ALONG * 0.02, ELBOW + ALONG * 0.04, WRIST - ALONG * 0.055, WRIST - ALONG * 0.02]
        radii += [0.066, 0.063, 0.06, 0.066]
        weights += [{UPPER: 0.7, LOWER: 0.3}, {UPPER: 0.2, LOWER: 0.8}, LOWER, LOWER]
    colors = [color] * (len(path) - 2) + [cuff if length == 'long' else color]
    return tube(path, radii, colors, 8, FRONT, (False, True), weights=weights)


def belt(color='wood_deep', buckle='gold'):
    def extra(sex):
        (_, low_x, low_y), (_, x, y) = FIGURE[sex][1:3]
        g = stack([(0.588, low_x + 0.008, low_y + 0.008), (0.645, x + 0.011, y + 0.011)], color, 12, 2.3)
        if buckle:
            g.add(box(0.07, 0.03, 0.058, buckle, 0, mid=True).at(0, -y - 0.014, 0.616))
        return g.bone(WAIST)

    return extra


def sash(color, dark):
    def extra(sex):
        tail = tube(
            [(0.12, -0.11, 0.62), (0.15, -0.135, 0.56), (0.17, -0.135, 0.46)],
            [(0.03, 0.02), (0.03, 0.014), (0.042, 0.012)],
            color,
            4,
            FRONT,
        )
        return belt(color, None)(sex).add(tail.add(ball(0.036, dark, 5, 3).at(0.12, -0.115, 0.622)).bone('Hips'))

    return extra


def pouch(sex):
    return box(0.075, 0.1, 0.1, 'wood_d', 0.018, 'wood', mid=True).at(FIGURE[sex][1][1] + 0.01, -0.02, 0.585).bone('Hips')


def bracers(color):
    return lambda sex: tube([ELBOW + ALONG * 0.05, WRIST - ALONG * 0.022], [0.056, 0.052], color, 7, FRONT).bone(LOWER).both()


def scarf(color):
    def extra(sex):
        collar = stack([(0.89, 0.15, 0.122), (0.935, 0.135, 0.118), (0.975, 0.09, 0.085)], color, 10, caps=(False, False))
        return collar.add(spike((0, -0.118, 0.91), (0, -0.155, 0.79), 0.05, color)).bone('Chest')

    return extra


def pauldrons(color, rim):
    plate = stack(
        [(-0.02, 0.105, 0.098), (0.005, 0.102, 0.095), (0.05, 0.074, 0.07), (0.07, 0.025, 0.025)], [rim, color, color], 7
    )
    return lambda sex: plate.at(0.2, 0, 0.895, ry=32).bone({'Chest': 0.5, UPPER: 0.5}).both()


def necklace(color):
    def extra(sex):
        y = -FIGURE[sex][6][2] - 0.008
        teeth = [
            spike((x, y + abs(x) * 0.2, 0.86 + abs(x) * 0.5), (x * 1.2, y - 0.014, 0.79 + abs(x) * 0.7), 0.018, color)
            for x in (-0.06, 0, 0.06)
        ]
        return join(*teeth).bone('Chest')

    return extra


def backpack(color='wood', roll='navy'):
    def extra(sex):
        sack = box(0.32, 0.2, 0.34, color, 0.04, 'wood_hi', taper=0.88).at(0, 0.23, 0.58)
        return sack.add(tube([(-0.22, 0.27, 0.96), (0.22, 0.27, 0.96)], 0.07, roll, 6)).bone('Chest')

    return extra


def variants(sex):
    tee = partial(torso, sex, 'coral', 'coral_d', belt(), pouch)
    top = partial(torso, sex, 'cream', 'cream_d', sash('coral', 'coral_d'), bracers('coral'), sleeves=None)
    sailor = partial(torso, sex, 'cream', 'cream_d', scarf('coral'), stripe='water_d', sleeves='long', torn=False)
    vest = partial(
        torso,
        sex,
        'water_d',
        'water_deep',
        sash('coral', 'coral_d'),
        necklace('gold'),
        front=TINTED.base if sex == 'male' else 'cream',
        sleeves=None,
    )
    return [tee if sex == 'male' else top, sailor, vest]
