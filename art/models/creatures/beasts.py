"""Boars and wolves."""
from functools import partial

from creatures.parts import animals, crown_of_spikes, legs, paw, scowl
from kit.geo import join
from kit.shapes import decal, eye, hull, prism, spike, stack, tube, wedge
from rigs.anatomy import Anatomy, Leg
from rigs.animal_clips import rig_for

BEAST = Anatomy(
    'beast', 1.0, body=(0, .05, .55), neck=[(0, -.28, .57)], head=(0, -.42, .58), jaw=(0, -.55, .52), ear=(.11, -.44, .7),
    tail=[(0, .5, .58), (0, .68, .54)], stride=.4,
    legs=[Leg((.16, -.22, .48), (.165, -.27, .26), (.165, -.23, .07)), Leg((.15, .33, .48), (.155, .41, .26), (.155, .35, .07))],
)
RIG = rig_for(BEAST)
WITHERS = {'Body': .5, 'Neck0': .5}


def boar(boss=False):
    path = [(0, -.42, .52), (0, -.26, .56), (0, -.02, .56), (0, .25, .52), (0, .46, .5), (0, .56, .5)]
    radii = [(.19, .2), (.27, .29), (.28, .3), (.25, .25), (.18, .19), (.08, .09)]
    g = tube(path, radii, lambda i, j: 'wood_deep' if j in (1, 2, 3) else 'wood_d' if j in (0, 4) else 'dirt', 10, p=2.2, weights=['Neck0', WITHERS] + ['Body'] * 4)
    snout = [(0, -.36, .53), (0, -.52, .5), (0, -.68, .43), (0, -.82, .37), (0, -.87, .355)]
    head = tube(snout, [(.17, .19), (.18, .185), (.125, .125), (.085, .08), (.08, .075)], ['wood_d', 'wood_d', 'dirt', 'blush'], 9, turn=.25, p=2.3)
    head.paint(lambda c, n, s: 'blush' if n.y < -.9 else s)
    tusk = 1.6 if boss else 1
    cheek = join(
        eye(head, (.13, -.6, .52), (-1, .6, -.25), .036), scowl((.115, -.61, .575), .055, 'wood_deep'),
        decal(head, (.032, -.9, .36), (0, 1, 0), (.014, .022), 'ink', n=6),
        tube([(0, 0, 0), (.07, -.06, .01), (.09, -.08, .14)], [.034, .03, .005], 'cream', 5).at(.08, -.72, .35, s=tusk),
    )
    ear = tube([(.1, -.44, .62), (.17, -.45, .7), (.235, -.47, .76), (.27, -.49, .78)], [(.05, .03), (.1, .03), (.075, .022), .008], ['wood_deep', 'wood_deep', 'wood_d'], 5, (0, 1, .2))
    jaw = wedge([(.09, -.52, .36), (.05, -.8, .3), (.04, -.78, .27), (.08, -.55, .31)], 'dirt')
    tail = tube([(0, .54, .55), (.02, .63, .58), (0, .67, .5), (0, .68, .42)], [.022, .018, .016, .026], ['wood_d', 'wood_d', 'danger_d'], 4, (1, 0, 0))
    g.add(head.add(cheek.both()).bone('Head'), ear.bone('Ear_L').both(), jaw.bone('Jaw'), tail.bone('Tail0'), _bristles(tusk))
    g.add(legs(BEAST, [.11, .07, .055], 'wood_d', stack([(0, .066, .075), (.09, .055, .06)], 'ink', 6)))
    if boss:
        return g.recolor(wood_deep='ash_d', wood_d='ash', dirt='rock_d', danger_d='danger').add(crown_of_spikes((0, -.57, .66), .075).bone('Head'))
    return g


def _bristles(height):
    outline = [(-.42, .6), (-.24, .78), (0, .8), (.25, .72), (.44, .6)]
    for k in range(6):
        y, foot = .44 - k * .155, (.66, .77, .84, .88, .87, .8)[k]
        outline += [(y, foot - .01), (y - .01, foot + (.05 + .018 * k) * height)]
    return prism(outline, .1, 'danger_d').paint(lambda c, n, s: 'danger' if n.z > .3 else s).at(rz=90).bone('Body')


def wolf(**coat):
    path = [(0, -.46, .66), (0, -.3, .6), (0, -.08, .56), (0, .18, .57), (0, .4, .56), (0, .53, .56)]
    radii = [(.14, .15), (.22, .23), (.21, .22), (.155, .15), (.18, .165), (.08, .08)]
    g = tube(path, radii, lambda i, j: 'fur_d' if j in (1, 2) else 'fur_hi' if j in (5, 6) else 'fur', 8, weights=['Neck0', WITHERS] + ['Body'] * 4)
    for k, (y, z) in enumerate(((-.36, .76), (-.24, .78), (-.1, .75), (.05, .7))):
        g.add(spike((0, y, z - .04), (0, y + .2, z + .17 - .02 * k), .095, 'danger' if k % 2 == 0 else 'danger_d').bone(WITHERS if k < 2 else 'Body'))
    ruff = join(spike((.14, -.36, .62), (.33, -.17, .62), .11, 'fur_d'), spike((.1, -.4, .52), (.2, -.32, .33), .1, 'fur_hi'))
    tail = tube([(0, .48, .6), (0, .68, .57), (0, .88, .48), (0, 1.04, .47)], [.045, .095, .085, .008], ['fur', 'fur_d', 'fur_hi'], 6, weights=['Tail0', {'Tail0': .5, 'Tail1': .5}, 'Tail1', 'Tail1'])
    return g.add(_wolf_head(), ruff.bone(WITHERS).both(), tail, legs(BEAST, [.105, .058, .046], ['fur', 'fur_d'], paw(.07, 'fur_hi'))).recolor(**coat)


def _wolf_head():
    skull = wedge([(.12, -.4, .54), (.18, -.5, .62), (.12, -.42, .77), (.1, -.6, .76), (.12, -.66, .62), (.07, -.68, .7), (.1, -.58, .53)], 'fur')
    muzzle = wedge([(.085, -.62, .57), (.06, -.64, .69), (.045, -.88, .64), (.05, -.87, .57)], 'fur_hi').paint(lambda c, n, s: 'fur_d' if n.z > .8 else s)
    side = join(
        eye(skull, (.1, -.64, .685), (-.8, 1, -.2), .032), scowl((.09, -.645, .73), .05, 'fur_deep'),
        spike((.13, -.52, .6), (.28, -.42, .54), .075, 'fur_hi'), spike((.042, -.83, .575), (.042, -.83, .51), .016, 'white'),
    )
    nose = wedge([(.035, -.86, .66), (.03, -.91, .645), (.015, -.9, .6), (.035, -.86, .61)], 'ink')
    jaw = wedge([(.08, -.56, .565), (.038, -.84, .565), (.03, -.82, .525), (.07, -.58, .5)], 'fur_hi').paint(lambda c, n, s: 'coral_d' if n.z > .9 else s)
    ear = hull([(.05, -.5, .75), (.16, -.48, .7), (.1, -.41, .73), (.16, -.47, .93)], 'fur_d').paint(lambda c, n, s: 'fur_deep' if n.y < -.8 else s)
    return join(join(skull, muzzle, nose, side.both()).bone('Head'), jaw.bone('Jaw'), ear.bone('Ear_L').both())


def pack_leader():
    return wolf(fur='steam', fur_d='fur_hi', fur_hi='white', fur_deep='fur_d').add(crown_of_spikes((0, -.56, .78), .055).bone('Head'))


MODELS = animals('enemies', RIG, {
    'enemy_boar': boar, 'enemy_boar_boss': partial(boar, True), 'enemy_wolf': wolf, 'enemy_wolf_unique': pack_leader,
    'enemy_ashWolf': partial(wolf, fur='ash', fur_d='ash_d', fur_hi='rock_d', fur_deep='ink', danger_d='lava', gold='fire'),
})
