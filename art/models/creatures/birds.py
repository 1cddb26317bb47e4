"""The parrot, who guides the player, the toucan, and the birds that only stand about."""
from creatures.parts import animals, legs, neckerchief, toes
from kit.foliage import frond
from kit.geo import join
from kit.shapes import ball, eye, tube, wedge
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for

SPREAD = (0, -100, -20)
BIRD = Anatomy(
    'bird',
    0.45,
    body=(0, 0.03, 0.2),
    neck=[(0, -0.02, 0.33)],
    head=(0, -0.04, 0.39),
    jaw=(0, -0.11, 0.42),
    arm=(0.1, -0.03, 0.335),
    tail=[(0, 0.11, 0.14)],
    legs=[Leg((0.05, 0.03, 0.14), (0.05, 0.06, 0.08), (0.05, 0.02, 0.02))],
    stride=0.1,
    manners=dict(
        ready=dict(body=(0, 0, -0.03), body_turn=(12, 0, 0), head=(-12, 0, 0), arms=(0, -22, 0), jaw=6, swish=(10, 0)),
        wind_up=dict(body_turn=(-14, 0, 0), head=(-10, 0, 0), arms=SPREAD, jaw=26, tail=(24, 0, 0)),
        strike=dict(body_turn=(42, 0, 0), neck=(10, 0, 0), head=(-30, 0, 0), arms=(0, -50, 0)),
        rear=dict(root=(0, 0, 0.5), tuck=0.3, body_turn=(-10, 0, 0), arms=(0, -135, -20), jaw=26),
        slam=dict(body=(0, 0, -0.07), body_turn=(22, 0, 0), head=(-14, 0, 0), arms=(0, -35, 0)),
        call=dict(head=(-20, 0, 0), arms=SPREAD, jaw=30),
        recoil=dict(body_turn=(-18, 8, 0), head=(-12, 12, 0), arms=(0, -70, 0), jaw=26, tail=(30, 0, 0)),
        guard=dict(body=(0, 0, -0.06), head=(24, 0, 0), arms=(-75, -25, -25)),
        sit=dict(body=(0, 0, -0.1), head=(-6, 10, 0), tail=(20, 0, 0)),
        asleep=dict(body=(0, 0, -0.1), neck=(16, 0, 20), head=(22, 0, 30), tail=(20, 0, 0)),
        fallen=dict(root=(0.1, 0, -0.15), root_turn=(0, 86, 0), jaw=20, head=(10, 0, 0)),
        flying=dict(root=(0, 0, 0.2), root_turn=(42, 0, 0), head=(-38, 0, 0), arms=(-20, -85, -25), tuck=0.3),
    ),
)
RIG = rig_for(BIRD)


def _bird(plumage, breast, wing, tail, mask):
    path = [(0, 0.13, 0.09), (0, 0.08, 0.135), (0, 0.03, 0.215), (0, -0.01, 0.31), (0, -0.03, 0.38)]
    radii = [0.05, (0.09, 0.085), (0.125, 0.115), (0.105, 0.1), 0.075]
    body = tube(
        path,
        radii,
        lambda i, j: breast if j in (6, 7, 8) and i > 0 else plumage,
        10,
        (0, 1, 0),
        turn=0.5,
        weights=['Body'] * 4 + ['Neck0'],
    )
    head = ball(0.11, plumage, 10, 6).at(0, -0.05, 0.45)
    patch = ball(0.056, mask, 8, 4, 0.55).at(0.06, -0.108, 0.47, rx=76, rz=46)
    patch.add(eye(patch, (0.058, -0.11, 0.472), (-0.66, 0.75, -0.2), 0.023, 'ink'))
    feathers = tube(
        [(0.1, -0.035, 0.335), (0.135, 0.02, 0.26), (0.13, 0.08, 0.16), (0.1, 0.15, 0.06)],
        [0.03, (0.028, 0.085), (0.024, 0.078), (0.01, 0.02)],
        wing,
        6,
        (0, 1, 0.4),
    )
    plumes = [
        frond(length, 0.04, -14, -20, tail, 3, 0.95, 0.15, 0.014).at(0, 0.11, 0.13 + 0.01 * (a == 0), rz=a)
        for a, length in ((-11, 0.26), (11, 0.26), (0, 0.33))
        if tail
    ]
    g = join(body, head.add(patch.both()).bone('Head'), feathers.bone('Arm_L').both(), join(*plumes).bone('Tail0'))
    return g.add(legs(BIRD, [0.03, 0.016, 0.015], 'gold_d', toes(0.08, 0.015, 'gold_d', 'gold_d'), 4))


def parrot():
    """In the colours of its portrait in the dialogs."""
    beak = wedge(
        [(0.042, -0.135, 0.495), (0.045, -0.13, 0.425), (0.024, -0.205, 0.47), (0.006, -0.22, 0.385), (0.025, -0.17, 0.425)],
        'gold',
        0.006,
    )
    jaw = wedge([(0.032, -0.12, 0.425), (0.02, -0.175, 0.415), (0.025, -0.115, 0.375)], 'gold_d')
    crest = [
        frond(0.15 - 0.015 * k, 0.03, a, a - 35, (c, c, c), 3, 1, 0.1, 0.014).at(0, -0.07 + 0.035 * k, 0.54 - 0.008 * k)
        for k, (a, c) in enumerate(((95, 'gold'), (70, 'coral'), (45, 'gold')))
    ]
    g = _bird('coral', 'blush', ['gold', 'water', 'water_d'], ('water_d', 'leaf', 'water_deep'), 'white')
    return g.add(beak.add(*crest).bone('Head'), jaw.bone('Jaw'))


def toucan():
    path = [(0, -0.12, 0.46), (0, -0.15, 0.465), (0, -0.25, 0.465), (0, -0.34, 0.445), (0, -0.4, 0.4)]
    beak = tube(
        path, [(0.048, 0.05), (0.052, 0.056), (0.046, 0.05), (0.03, 0.034), 0.005], ['leaf_hi', 'orange', 'gold', 'coral_d'], 6
    )
    jaw = tube([(0, -0.11, 0.415), (0, -0.24, 0.412), (0, -0.36, 0.4)], [(0.042, 0.028), (0.036, 0.022), 0.006], 'orange_d', 6)
    g = _bird('fur_deep', 'cream', ['fur_deep', 'fur_deep', 'fur_d'], ('fur_deep', 'fur_d', 'coral_d'), 'water_hi')
    return g.add(beak.bone('Head'), jaw.bone('Jaw'), neckerchief((0, -0.025, 0.355), 0.092, 14).bone('Neck0'))


def hen():
    """Somebody feeds her."""
    comb = [
        ball(r, 'coral_d', 6, 3).at(0, y, z, s=(0.5, 1, 1.3))
        for r, y, z in ((0.035, -0.11, 0.555), (0.042, -0.055, 0.585), (0.035, 0, 0.565))
    ]
    beak = wedge([(0.03, -0.14, 0.47), (0.03, -0.14, 0.43), (0.004, -0.215, 0.435)], 'gold')
    wattle = ball(0.026, 'coral_d', 6, 3, 1.5).at(0, -0.145, 0.395)
    fan = [
        frond(0.24, 0.06, 70, 35, ('wood_deep', 'rust', 'wood_deep'), 3, 1, 0.15, 0.014).at(0, 0.15, 0.22, rz=a)
        for a in (-40, 0, 40)
    ]
    g = _bird('clay', 'cream', ['rust', 'rust', 'wood_deep'], None, 'cream')
    return g.add(
        ball(0.17, 'clay', 10, 5, 0.85).at(0, 0.04, 0.22).add(*fan).bone('Body'), beak.add(*comb).bone('Head'), wattle.bone('Jaw')
    )


def gull():
    beak = tube([(0, -0.13, 0.45), (0, -0.23, 0.445), (0, -0.28, 0.42)], [0.03, 0.024, 0.005], ['gold', 'orange'], 6)
    jaw = tube([(0, -0.12, 0.42), (0, -0.24, 0.42)], [0.022, 0.008], 'gold_d', 5)
    g = _bird('white', 'white', ['fur_hi', 'fur', 'ink'], ('white', 'steam', 'fur_hi'), 'white')
    return g.add(beak.bone('Head'), jaw.bone('Jaw'))


MODELS = animals('pets', RIG, {'pet_toucan': toucan}) + animals('figures', RIG, {'parrot': parrot})
MODELS += animals('sets', RIG, {'hen': hen, 'gull': gull})
