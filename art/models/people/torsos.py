"""Upper bodies with their arms, and what is buckled or hung onto them."""
from functools import partial

from mathutils import Vector

from kit.geo import join
from kit.shapes import ball, box, decal, spike, stack, tube
from people.body import TINTED
from rigs.humanoid import ELBOW, SHOULDER, WRIST

# Height, half width and half depth from the hem to the collar.
FIGURE = {
    'male': [(.475, .2, .16), (.56, .18, .14), (.64, .168, .13), (.7, .177, .135), (.76, .185, .138), (.81, .187, .135), (.86, .186, .128), (.915, .14, .108), (.95, .082, .078)],
    'female': [(.49, .196, .158), (.565, .168, .134), (.64, .142, .115), (.7, .153, .126), (.755, .164, .134), (.8, .166, .131), (.85, .163, .123), (.9, .13, .1), (.94, .078, .074)],
}
WAIST = {'Hips': .4, 'Spine': .6}
WEIGHTS = ['Hips', {'Hips': .7, 'Spine': .3}, 'Spine', {'Spine': .7, 'Chest': .3}, {'Spine': .35, 'Chest': .65}] + ['Chest'] * 4
UPPER, LOWER, HAND = 'UpperArm_L', 'ForeArm_L', 'Hand_L'
ALONG = (WRIST - SHOULDER).normalized()
FRONT = (0, 1, 0)


def torso(sex, cloth, hem, *extras, skin=TINTED, sleeves='short', stripe=None, front=None, torn=True):
    """`front` colours the middle of the chest, as under an open vest. An extra is a function of the sex."""

    def color(row, side):
        if front and side in (7, 8, 9) and (side == 8 or row > 4):
            return front
        return hem if row == 0 else stripe if stripe and row in (3, 5) else cloth

    shirt = stack(FIGURE[sex], color, 12, 2.3, WEIGHTS, turn=.5)
    for k, corner in enumerate(shirt.v[:12] if torn else ()):
        corner.z += .026 if k % 2 else -.014
    neckline = decal(shirt, (0, -.1, .885), FRONT, (.07, .048), skin.base, shape=[(-1, .8), (0, -1), (1, .8)], lift=.008).bone('Chest')
    arm = _arm(skin).add(_sleeve(sleeves, cloth if sleeves else skin.base, stripe or hem))
    return join(shirt, neckline, arm.both(), *(extra(sex) for extra in extras))


def _arm(skin):
    path = [SHOULDER + ALONG * .03, ELBOW - ALONG * .03, ELBOW + ALONG * .03, WRIST - ALONG * .02, WRIST + ALONG * .02]
    weights = [UPPER, {UPPER: .75, LOWER: .25}, {UPPER: .25, LOWER: .75}, LOWER, {LOWER: .5, HAND: .5}]
    arm = tube(path, [.054, .05, .05, .042, .044], skin.base, 7, FRONT, (False, False), weights=weights)
    fist = tube([WRIST + ALONG * d for d in (-.008, .03, .085, .125)], [(.036, .034), (.054, .048), (.058, .05), (.034, .032)], skin.base, 8, FRONT, p=2.5)
    thumb = [WRIST + ALONG * d + Vector((-.014, y, 0)) for d, y in ((.03, -.035), (.062, -.068), (.1, -.07))]
    return arm.add(fist.add(tube(thumb, [.02, .024, .014], skin.base, 5, (1, 0, 0))).bone(HAND))


def _sleeve(length, color, cuff):
    path = [SHOULDER - ALONG * .11 - Vector((0, 0, .02)), SHOULDER - ALONG * .055, SHOULDER - ALONG * .005, SHOULDER + ALONG * .06]
    weights = ['Chest', 'Chest', {'Chest': .45, UPPER: .55}, UPPER]
    if length is None:
        return tube(path, [.02, .052, .063, .055], color, 8, FRONT, (False, False), weights=weights)
    radii = [.03, .066, .077, .074]
    if length == 'short':
        path, radii, weights = path + [SHOULDER + ALONG * .13], radii + [.08], weights + [UPPER]
    else:
        path += [ELBOW - ALONG * .02, ELBOW + ALONG * .04, WRIST - ALONG * .055, WRIST - ALONG * .02]
        radii += [.066, .063, .06, .066]
        weights += [{UPPER: .7, LOWER: .3}, {UPPER: .2, LOWER: .8}, LOWER, LOWER]
    colors = [color] * (len(path) - 2) + [cuff if length == 'long' else color]
    return tube(path, radii, colors, 8, FRONT, (False, True), weights=weights)


def belt(color='wood_deep', buckle='gold'):
    def extra(sex):
        (_, low_x, low_y), (_, x, y) = FIGURE[sex][1:3]
        g = stack([(.588, low_x + .008, low_y + .008), (.645, x + .011, y + .011)], color, 12, 2.3)
        if buckle:
            g.add(box(.07, .03, .058, buckle, 0, mid=True).at(0, -y - .014, .616))
        return g.bone(WAIST)

    return extra


def sash(color, dark):
    def extra(sex):
        tail = tube([(.12, -.11, .62), (.15, -.135, .56), (.17, -.135, .46)], [(.03, .02), (.03, .014), (.042, .012)], color, 4, FRONT)
        return belt(color, None)(sex).add(tail.add(ball(.036, dark, 5, 3).at(.12, -.115, .622)).bone('Hips'))

    return extra


def pouch(sex):
    return box(.075, .1, .1, 'wood_d', .018, 'wood', mid=True).at(FIGURE[sex][1][1] + .01, -.02, .585).bone('Hips')


def bracers(color):
    return lambda sex: tube([ELBOW + ALONG * .05, WRIST - ALONG * .022], [.056, .052], color, 7, FRONT).bone(LOWER).both()


def scarf(color):
    def extra(sex):
        collar = stack([(.89, .15, .122), (.935, .135, .118), (.975, .09, .085)], color, 10, caps=(False, False))
        return collar.add(spike((0, -.118, .91), (0, -.155, .79), .05, color)).bone('Chest')

    return extra


def pauldrons(color, rim):
    plate = stack([(-.02, .105, .098), (.005, .102, .095), (.05, .074, .07), (.07, .025, .025)], [rim, color, color], 7)
    return lambda sex: plate.at(.2, 0, .895, ry=32).bone({'Chest': .5, UPPER: .5}).both()


def necklace(color):
    def extra(sex):
        y = -FIGURE[sex][6][2] - .008
        teeth = [spike((x, y + abs(x) * .2, .86 + abs(x) * .5), (x * 1.2, y - .014, .79 + abs(x) * .7), .018, color) for x in (-.06, 0, .06)]
        return join(*teeth).bone('Chest')

    return extra


def backpack(color='wood', roll='navy'):
    def extra(sex):
        sack = box(.32, .2, .34, color, .04, 'wood_hi', taper=.88).at(0, .23, .58)
        return sack.add(tube([(-.22, .27, .96), (.22, .27, .96)], .07, roll, 6)).bone('Chest')

    return extra


def variants(sex):
    tee = partial(torso, sex, 'coral', 'coral_d', belt(), pouch)
    top = partial(torso, sex, 'cream', 'cream_d', sash('coral', 'coral_d'), bracers('coral'), sleeves=None)
    sailor = partial(torso, sex, 'cream', 'cream_d', scarf('coral'), stripe='water_d', sleeves='long', torn=False)
    vest = partial(torso, sex, 'water_d', 'water_deep', sash('coral', 'coral_d'), necklace('gold'), front=TINTED.base if sex == 'male' else 'cream', sleeves=None)
    return [tee if sex == 'male' else top, sailor, vest]
