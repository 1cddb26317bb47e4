"""The pets on four legs: round, big in the head, with dark eyes and a coral neckerchief."""
from creatures.parts import animals, legs, neckerchief, paw
from creatures.reptiles import SPRAWLING
from kit.geo import join
from kit.shapes import GRIN, ball, decal, eye, hull, knob, lathe, rod, spike, stack, tube
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import USUAL, rig_for

CUB = Anatomy(
    'cub', .5, body=(0, .04, .28), neck=[(0, -.1, .33)], head=(0, -.16, .38), ear=(.1, -.18, .54), tail=[(0, .24, .33), (0, .34, .42)], stride=.2,
    legs=[Leg((.085, -.08, .24), (.09, -.105, .135), (.09, -.085, .04)), Leg((.085, .16, .24), (.09, .195, .135), (.09, .165, .04))],
    manners=dict(idle=dict(head=(-10, 0, 0), swish=(20, 0)), fallen=USUAL['fallen'] | dict(root=(.1, 0, -.17))),
)
CREEPER = Anatomy(
    'creeper', .45, body=(0, .02, .16), neck=[(0, -.15, .18)], head=(0, -.23, .24), tail=[(0, .2, .14), (0, .34, .1), (0, .48, .08)], stride=.15,
    legs=[Leg((.08, -.1, .14), (.2, -.09, .15), (.23, -.15, .035)), Leg((.08, .14, .14), (.2, .12, .15), (.22, .18, .035))],
    manners=SPRAWLING | dict(idle=dict(head=(-12, 0, 0), swish=(22, 0)), fallen=SPRAWLING['fallen'] | dict(root=(.1, 0, .1), neck=(40, 0, 0))),
)


def _cub(coat, belly, limbs, foot, girth=.15, stripes=None):
    def color(i, j):
        return belly if j in (6, 7, 8) else stripes if stripes and j in (0, 2, 4) else coat

    trunk = tube([(0, y, .29) for y in (-.17, -.1, .04, .19, .27)], [girth * k for k in (.5, .92, 1, .92, .45)], color, 10)
    return join(trunk.bone('Body'), legs(CUB, [.062, .046, .04], limbs, foot), neckerchief((0, -.125, .335), .125).bone('Neck0'))


def _round_head(color):
    return ball(.17, color, 10, 6, .92).at(0, -.22, .45)


def _eyes(surface, x=.075, z=.475, r=.027):
    return join(*(eye(surface, (side * x, -.4, z), (0, 1, 0), r, 'ink') for side in (1, -1)))


def piglet():
    head = _round_head('clay')
    snout = rod((0, -.35, .415), (0, -.435, .41), [(.07, .055), (.066, .052)], 'pink_d', 8, 'pink')
    marks = join(decal(snout, (.024, -.44, .41), (0, 1, 0), (.011, .018), 'clay_deep', n=5), decal(head, (.125, -.33, .41), (-.6, 1, 0), (.026, .018), 'blush', n=6))
    ear = hull([(.05, -.21, .59), (.15, -.2, .52), (.1, -.15, .56), (.18, -.24, .68)], 'clay_d').paint(lambda c, n, s: 'pink' if n.y < -.7 else s)
    tail = tube([(0, .26, .33), (.03, .32, .36), (0, .33, .41), (-.03, .29, .39), (0, .35, .36)], [.02, .018, .016, .014, .006], 'clay_d', 4, (1, .3, .2))
    g = _cub('clay', 'clay_hi', 'clay', stack([(0, .045, .05), (.05, .04, .044)], 'clay_deep', 6), .165, 'cream')
    return g.add(join(head, snout, _eyes(head, .08, .49), marks.both()).bone('Head'), ear.bone('Ear_L').both(), tail.bone('Tail0'))


def wolf_pup():
    head = _round_head('fur').paint(lambda c, n, s: 'fur_hi' if c.z < .43 and n.y < .1 else s)
    muzzle = tube([(0, -.33, .41), (0, -.42, .41), (0, -.46, .415)], [(.08, .062), (.056, .046), (.03, .028)], 'white', 8)
    face = join(muzzle, ball(.028, 'ink', 6, 3, .8).at(0, -.46, .435), ball(.026, 'pink_d', 5, 2, .4).at(0, -.42, .362, rx=40), _eyes(head, .078, .49))
    cheek = spike((.13, -.24, .41), (.24, -.19, .38), .055, 'fur_hi')
    ear = hull([(.04, -.22, .59), (.15, -.21, .53), (.1, -.14, .56), (.14, -.2, .73)], 'fur_d').paint(lambda c, n, s: 'pink' if n.y < -.8 else s)
    tail = tube([(0, .24, .33), (0, .33, .4), (0, .37, .5), (0, .34, .58)], [.03, .06, .052, .006], ['fur', 'fur_d', 'white'], 6, (1, 0, 0), weights=['Tail0', 'Tail0', 'Tail1', 'Tail1'])
    return _cub('fur', 'fur_hi', 'fur', paw(.05, 'white'), .135).add(join(head, face, cheek.both()).bone('Head'), ear.bone('Ear_L').both(), tail)


def monkey():
    head = _round_head('wood_d')
    mask = ball(.085, 'skin', 8, 4, 1.1).at(.055, -.315, .47, s=(1, .8, 1)).both()
    muzzle = ball(.088, 'skin', 8, 4, .7).at(0, -.335, .39, s=(1.15, 1, 1))
    face = join(mask, muzzle, _eyes(mask, .058, .48, .024), decal(muzzle, (0, -.43, .38), (0, 1, 0), (.045, .022), 'clay_deep', shape=GRIN), ball(.014, 'clay_deep', 4, 2).at(0, -.412, .425))
    tuft = join(*(spike((x, -.22, .58), (x * 3, -.26, .69), .035, 'wood_deep') for x in (-.018, .018)))
    ear = lathe([(.065, -.012), (.068, .012), (.042, .016)], 'wood_d', 8).paint(lambda c, n, s: 'blush' if n.z > .99 else s).at(.2, -.2, .47, rx=90, rz=20)
    curl = [(0, .25, .32), (0, .35, .4), (0, .41, .54), (0, .37, .66), (0, .27, .67), (0, .24, .59), (0, .3, .56)]
    tail = tube(curl, [.028] * 6 + [.016], 'wood_d', 5, (1, 0, 0), weights=['Tail0', 'Tail0'] + ['Tail1'] * 5)
    return _cub('wood_d', 'skin', 'wood_d', paw(.048, 'skin'), .125).add(join(head, face, tuft, ear.both()).bone('Head'), tail)


def _creeper_head(skin, width):
    head = ball(.115, skin, 10, 5, .85).at(0, -.3, .28, s=(width, 1.12, 1))
    neck = tube([(0, -.1, .17), (0, -.25, .24)], [.07, .062], skin, 6, weights=['Body', 'Head'])
    smile = decal(head, (0, -.42, .255), (0, 1, 0), (.052, .022), 'clay_deep', shape=GRIN)
    return head, join(neck, smile.bone('Head'), neckerchief((0, -.195, .205), .075, 68).bone('Neck0'))


def turtle():
    shell = stack([(.07, .14, .16), (.11, .215, .245), (.145, .225, .255), (.16, .195, .22), (.26, .165, .19), (.335, .09, .11), (.35, .02, .02)],
                  ['cream', 'straw_hi', 'straw_hi', 'cactus_d', 'cactus_d', 'cactus_d'], 10).at(0, .04)
    spots = [(0, .04)] + [(x, y + .04) for x, y in ((.07, -.125), (-.07, -.125), (.135, 0), (-.135, 0), (.07, .125), (-.07, .125))]
    shell.add(*(knob(shell, (x, y, .3), (0, 0, -1), .058, 'cactus', .3, 6) for x, y in spots))
    head, neck = _creeper_head('leaf_hi', 1)
    tail = spike((0, .25, .12), (0, .38, .09), .035, 'leaf_hi')
    return join(shell.bone('Body'), head.add(_eyes(head, .058, .305, .022)).bone('Head'), neck, tail.bone('Tail0'), legs(CREEPER, [.05, .05, .044], 'leaf', paw(.055, 'leaf_hi'), 5))


def gecko():
    path = [(0, -.16, .17), (0, -.08, .16), (0, .04, .165), (0, .18, .15), (0, .33, .11), (0, .47, .09), (0, .6, .12), (0, .62, .2)]
    weights = ['Body'] * 4 + [{'Tail0': .5, 'Tail1': .5}, {'Tail1': .5, 'Tail2': .5}, 'Tail2', 'Tail2']
    trunk = tube(path, [.05, .09, .105, .085, .06, .045, .028, .006], lambda i, j: 'cream' if j in (5, 6) else 'gold' if i % 2 and j in (1, 2) else 'water', 8, weights=weights)
    head, neck = _creeper_head('water', 1.2)
    globes = ball(.055, 'white', 8, 4).at(.078, -.335, .345).both()
    foot = join(*(join(rod((0, 0, .025), (0, -.07, .018), .014, 'water', 3), ball(.022, 'gold', 4, 2).at(0, -.075, .02)).at(rz=a) for a in (-25, 20, 65)))
    head.add(globes, *(eye(globes, (side * .08, -.34, .348), (-side * .3, 1, -.1), .026, 'ink') for side in (1, -1)))
    return join(trunk, head.bone('Head'), neck, legs(CREEPER, [.04, .032, .024], 'water', foot, 4))


MODELS = animals('pets', rig_for(CUB), {'pet_piglet': piglet, 'pet_wolfPup': wolf_pup, 'pet_monkey': monkey})
MODELS += animals('pets', rig_for(CREEPER), {'pet_turtle': turtle, 'pet_gecko': gecko})
