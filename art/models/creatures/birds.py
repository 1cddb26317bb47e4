"""The parrot, who guides the player, and the toucan."""
from creatures.parts import animals, legs, neckerchief, toes
from kit.foliage import frond
from kit.geo import join
from kit.shapes import ball, eye, tube, wedge
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for

SPREAD = (0, -100, -20)
BIRD = Anatomy(
    'bird', .45, body=(0, .03, .2), neck=[(0, -.02, .33)], head=(0, -.04, .39), jaw=(0, -.11, .42), arm=(.1, -.03, .335), tail=[(0, .11, .14)],
    legs=[Leg((.05, .03, .14), (.05, .06, .08), (.05, .02, .02))], stride=.1,
    manners=dict(
        ready=dict(body=(0, 0, -.03), body_turn=(12, 0, 0), head=(-12, 0, 0), arms=(0, -22, 0), jaw=6, swish=(10, 0)),
        wind_up=dict(body_turn=(-14, 0, 0), head=(-10, 0, 0), arms=SPREAD, jaw=26, tail=(24, 0, 0)),
        strike=dict(body_turn=(42, 0, 0), neck=(10, 0, 0), head=(-30, 0, 0), arms=(0, -50, 0)),
        rear=dict(root=(0, 0, .5), tuck=.3, body_turn=(-10, 0, 0), arms=(0, -135, -20), jaw=26),
        slam=dict(body=(0, 0, -.07), body_turn=(22, 0, 0), head=(-14, 0, 0), arms=(0, -35, 0)),
        call=dict(head=(-20, 0, 0), arms=SPREAD, jaw=30),
        recoil=dict(body_turn=(-18, 8, 0), head=(-12, 12, 0), arms=(0, -70, 0), jaw=26, tail=(30, 0, 0)),
        guard=dict(body=(0, 0, -.06), head=(24, 0, 0), arms=(-75, -25, -25)),
        sit=dict(body=(0, 0, -.1), head=(-6, 10, 0), tail=(20, 0, 0)),
        asleep=dict(body=(0, 0, -.1), neck=(16, 0, 20), head=(22, 0, 30), tail=(20, 0, 0)),
        fallen=dict(root=(.1, 0, -.15), root_turn=(0, 86, 0), jaw=20, head=(10, 0, 0)),
        flying=dict(root=(0, 0, .2), root_turn=(42, 0, 0), head=(-38, 0, 0), arms=(-20, -85, -25), tuck=.3),
    ),
)
RIG = rig_for(BIRD)


def _bird(plumage, breast, wing, tail, mask):
    path = [(0, .13, .09), (0, .08, .135), (0, .03, .215), (0, -.01, .31), (0, -.03, .38)]
    radii = [.05, (.09, .085), (.125, .115), (.105, .1), .075]
    body = tube(path, radii, lambda i, j: breast if j in (6, 7, 8) and i > 0 else plumage, 10, (0, 1, 0), turn=.5, weights=['Body'] * 4 + ['Neck0'])
    head = ball(.11, plumage, 10, 6).at(0, -.05, .45)
    patch = ball(.05, mask, 8, 3, .5).at(.08, -.104, .46, rx=82, rz=56)
    patch.add(eye(patch, (.078, -.103, .46), (-.83, .56, -.1), .02, 'ink'))
    feathers = tube([(.1, -.035, .335), (.135, .02, .26), (.13, .08, .16), (.1, .15, .06)], [.03, (.028, .085), (.024, .078), (.01, .02)], wing, 6, (0, 1, .4))
    plumes = [frond(length, .04, -14, -20, tail, 3, .95, .15, .014).at(0, .11, .13 + .01 * (a == 0), rz=a) for a, length in ((-11, .26), (11, .26), (0, .33))]
    g = join(body, head.add(patch.both()).bone('Head'), feathers.bone('Arm_L').both(), join(*plumes).bone('Tail0'))
    return g.add(legs(BIRD, [.03, .016, .015], 'gold_d', toes(.08, .015, 'gold_d', 'gold_d'), 4))


def parrot():
    """In the colours of its portrait in the dialogs."""
    beak = wedge([(.042, -.135, .495), (.045, -.13, .425), (.024, -.205, .47), (.006, -.22, .385), (.025, -.17, .425)], 'gold', .006)
    jaw = wedge([(.032, -.12, .425), (.02, -.175, .415), (.025, -.115, .375)], 'gold_d')
    crest = [frond(.15 - .015 * k, .03, a, a - 35, (c, c, c), 3, 1, .1, .014).at(0, -.07 + .035 * k, .54 - .008 * k) for k, (a, c) in enumerate(((95, 'gold'), (70, 'coral'), (45, 'gold')))]
    g = _bird('coral', 'straw_hi', ['gold', 'water', 'water_d'], ('water_d', 'leaf', 'water_deep'), 'white')
    return g.add(beak.add(*crest).bone('Head'), jaw.bone('Jaw'))


def toucan():
    path = [(0, -.12, .46), (0, -.15, .465), (0, -.25, .465), (0, -.34, .445), (0, -.4, .4)]
    beak = tube(path, [(.048, .05), (.052, .056), (.046, .05), (.03, .034), .005], ['leaf_hi', 'orange', 'gold', 'coral_d'], 6)
    jaw = tube([(0, -.11, .415), (0, -.24, .412), (0, -.36, .4)], [(.042, .028), (.036, .022), .006], 'orange_d', 6)
    g = _bird('fur_deep', 'cream', ['fur_deep', 'fur_deep', 'fur_d'], ('fur_deep', 'fur_d', 'coral_d'), 'water_hi')
    return g.add(beak.bone('Head'), jaw.bone('Jaw'), neckerchief((0, -.025, .355), .092, 14).bone('Neck0'))


MODELS = animals('pets', RIG, {'pet_toucan': toucan}) + animals('figures', RIG, {'parrot': parrot})
