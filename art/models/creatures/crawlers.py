"""Crabs, spiders and scorpions."""
from functools import partial

from mathutils import Vector

from creatures.parts import animals, bulging_eye, crown_of_spikes, legs, scowl
from kit.geo import join
from kit.shapes import ball, knob, polar, rod, spike, stack, tube
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for


def _legs(*angles):
    return [Leg(polar(.2, a, .22), polar(.5, a, .38), polar(.72, a, 0)) for a in angles]


CLAWED = dict(
    idle=dict(claws=8, swish=(5, 0)),
    moving=dict(arms=(-10, 0, 0), swish=(6, 0)),
    ready=dict(body=(0, 0, -.02), arms=(-18, 0, 8), claws=16, swish=(7, 0)),
    wind_up=dict(body=(0, .1, .02), body_turn=(-12, 0, 0), arms=(-40, 0, 34), claws=38, tail=(-36, 0, 0), jaw=30),
    strike=dict(body=(0, -.08, 0), body_turn=(8, 0, 0), arms=(6, 0, -22), claws=-6, tail=(30, 0, 0)),
    rear=dict(body=(0, .07, .1), body_turn=(-22, 0, 0), arms=(-62, 0, 14), claws=36, paws=(.05, .3), tail=(-40, 0, 0), jaw=30),
    slam=dict(body=(0, -.06, -.05), body_turn=(12, 0, 0), arms=(8, 0, 0), tail=(52, 0, 0)),
    call=dict(body=(0, 0, .07), body_turn=(-14, 0, 0), arms=(-58, 0, 24), claws=38, jaw=30),
    recoil=dict(body=(0, .11, .02), body_turn=(-14, 10, 8), arms=(-30, 0, 30), claws=24, tail=(-24, 0, 0)),
    guard=dict(body=(0, .04, -.09), arms=(-24, 0, -48), claws=-6),
    sit=dict(body=(0, 0, -.07), claws=6),
    asleep=dict(body=(0, 0, -.11), arms=(8, 0, -30), tail=(-20, 0, 0)),
    fallen=dict(root=(.1, 0, .14), root_turn=(-4, 176, 0), body=(0, 0, .06), head=(30, 0, 0), tuck=.15, arms=(28, 0, 0), claws=20, tail=(-130, 0, 0)),
)
CRAB = Anatomy('crab', .9, body=(0, 0, .24), head=(0, -.2, .3), arm=(.26, -.14, .22), claw=(.5, -.45, .38), legs=_legs(-4, 24, 52), stride=.26, manners=CLAWED)
STING = [(0, .32, .27), (0, .54, .38), (0, .64, .6), (0, .57, .82), (0, .38, .94)]
ARACHNID = Anatomy(
    'arachnid', .9, body=(0, 0, .26), head=(0, -.16, .28), jaw=(0, -.32, .25), arm=(.14, -.22, .24), claw=(.4, -.56, .28),
    tail=STING[:4], legs=_legs(-34, -4, 24, 52), stride=.26,
    manners=CLAWED | dict(fallen=dict(body=(0, 0, -.13), body_turn=(3, 6, 0), head=(-8, 22, 0), arms=(-4, 0, 28), claws=24, tail=(-70, 60, 0), tuck=.12)),
)


def _pincer(shell, dark, size=1.0):
    """Points to -Y from the wrist at the origin; the outer finger moves."""
    palm = tube([(0, .02, 0), (.01, -.08, 0), (0, -.17, 0), (-.005, -.23, 0)], [(.05, .045), (.125, .085), (.135, .09), (.09, .06)], [dark, shell, shell], 6)
    thumb = tube([(-.07, -.16, 0), (-.115, -.26, 0), (-.045, -.4, 0)], [.055, .044, .005], [shell, 'cream'], 5, caps=(False, False))
    finger = tube([(.055, -.17, 0), (.115, -.28, 0), (.075, -.39, 0), (-.02, -.45, 0)], [.055, .066, .046, .006], [shell, 'cream', 'cream'], 5, caps=(False, False))
    return join(palm.add(thumb).bone('Arm_L'), finger.bone('Claw_L')).at(s=size)


def crab(boss=False):
    shell = stack([(.1, .2, .14), (.16, .36, .25), (.24, .41, .28, -.01), (.35, .35, .24), (.43, .2, .14, .01)], ['cream_d', 'cream_d', 'coral_d', 'danger'], 12, 2.3)
    spots = ((0, .05, .05), (.17, .02, .04), (-.17, .02, .04))
    if boss:
        marks = [spike((x, y, .3), (x * 1.45, y * 1.5, .52), .06, 'cream') for x, y in ((.28, -.02), (-.28, -.02), (.18, .15), (-.18, .15))]
        marks.append(crown_of_spikes((0, .04, .45), .11))
    else:
        marks = [knob(shell, (x, y, .3), (0, 0, -1), r, 'danger_hi', n=6) for x, y, r in spots]
    arm = tube([(.26, -.14, .22), (.44, -.2, .25), (.53, -.3, .3)], [.06, .062, .055], 'coral_d', 5, caps=(False, False)).bone('Arm_L')
    arm.add(_pincer('coral', 'coral_d', 1.25 if boss else 1).at(.53, -.29, .31, rx=-20, ry=-48, rz=-14))
    face = join(rod((.085, -.2, .3), (.1, -.27, .47), .025, 'coral_d', 4), bulging_eye((.1, -.275, .5), .062, (0, -1, .1)), scowl((.1, -.285, .555), .06, 'danger_d'))
    mouth = spike((.05, -.275, .24), (.03, -.32, .15), .03, 'ink').bone('Body')
    g = join(shell.add(*marks).bone('Body'), join(arm, face.bone('Head'), mouth).both(), legs(CRAB, [.055, .048, .012], ['coral_d', 'coral'], n=5))
    return g.recolor(coral='water_d', coral_d='navy') if boss else g


def _face(color, brow):
    head = ball(.16, color, 8, 4, .8).at(0, -.22, .29)
    eyes = join(bulging_eye((.065, -.345, .33), .05, (.25, -1, .1)), scowl((.065, -.35, .38), .05, brow), ball(.024, 'gold', 4, 2).at(.135, -.3, .35))
    fang = tube([(.05, -.32, .25), (.07, -.42, .21), (.025, -.45, .11)], [.035, .03, .004], [brow, 'cream'], 4, (1, 0, 0))
    return join(head.add(eyes.both()).bone('Head'), fang.bone('Jaw').both())


def spider():
    abdomen = ball(.29, 'fur_deep', 10, 6, 1.15).paint(lambda c, n, s: 'danger' if abs(c.z) < .09 or .17 < c.z < .25 else s)
    abdomen.add(spike((0, 0, -.3), (0, 0, -.42), .07, 'danger_hi'))
    thorax = ball(.2, 'ash_d', 8, 4, .65).at(0, 0, .25)
    return join(join(thorax, abdomen.at(0, .38, .44, rx=108)).bone('Body'), _face('fur_deep', 'danger_d'), legs(ARACHNID, [.04, .048, .012], ['fur_deep', 'fur_d'], n=5))


def scorpion(boss=False):
    path = [(0, y, .26) for y in (-.16, -.03, -.02, .12, .13, .26, .36)]
    radii = [(.15, .1), (.24, .135), (.21, .115), (.24, .135), (.2, .11), (.19, .115), (.09, .07)]
    g = tube(path, radii, lambda i, j: 'orange_d' if i % 2 or j > 2 else 'orange', 6).bone('Body')
    for k, (a, b) in enumerate(zip(map(Vector, STING), map(Vector, STING[1:]))):
        joint = tube([a.lerp(b, t) for t in (-.1, .7, 1.05)], [.055, .098 - .008 * k, .05], ['orange', 'orange_d'], 5, (1, 0, 0), (False, False))
        g.add(joint.bone(f'Tail{k}'))
    sting = tube([STING[-1], (0, .29, .95), (0, .18, .9), (0, .08, .76)], [.05, .105, .055, .004], ['danger', 'danger', 'danger_hi'], 6, (1, 0, 0), (False, False))
    arm = tube([(.14, -.22, .24), (.36, -.28, .26), (.38, -.42, .27)], .048, 'orange_d', 4, caps=(False, False)).bone('Arm_L')
    arm.add(_pincer('orange', 'orange_d', 1.05 if boss else .85).at(.38, -.41, .27, rx=-10, rz=-16))
    g.add(sting.bone('Tail3'), arm.both(), _face('orange', 'clay_deep'), legs(ARACHNID, [.035, .036, .01], ['orange_d', 'clay_deep'], n=3))
    return g.recolor(orange='coral_d', orange_d='ash_d', clay_deep='ink').add(crown_of_spikes((0, -.2, .42), .075).bone('Head')) if boss else g


MODELS = animals('enemies', rig_for(CRAB), {'enemy_crab': crab, 'enemy_crab_boss': partial(crab, True)}) + animals(
    'enemies', rig_for(ARACHNID), {'enemy_spider': spider, 'enemy_scorpion': scorpion, 'enemy_scorpion_boss': partial(scorpion, True)}
)
