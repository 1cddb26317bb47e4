"""Traps and natural dangers. Each carries violet, the colour of danger."""
import math

from creatures.parts import bulging_eye, scowl
from kit.foliage import flame, frond
from kit.geo import Geo, join
from kit.model import Model
from kit.shapes import ball, box, crown, hoop, knob, lathe, polar, rod, spike, stack, stain, tube
from rigs.anatomy import Anatomy
from rigs.animal_clips import rig_for
from rigs.mechanism import mechanism
from scenery.rocks import rock
from scenery.ruins import block


def _swell(width, height):
    return {'Body.scale': (width, width, height)}


def _lift(z):
    return {'Spikes.move': (0, 0, z)}


def _shut(degrees):
    return {'Jaw_L.turn': (0, -degrees, 0), 'Jaw_R.turn': (0, degrees, 0)}


PULSING = mechanism(
    'pulsing', {'Body': (0, 0, 0)}, idle=(2.4, {.5: _swell(1.03, .97)}), charge=(.5, {.5: _swell(1.16, .86)}),
    trigger=(.7, {.15: _swell(1.22, .7), .35: _swell(.86, 1.4), .6: _swell(1.08, .92), .8: _swell(.98, 1.03)}),
)
SPIKES = mechanism(
    'spikes', {'Spikes': (0, 0, 0)}, idle=(1, {0: _lift(-.38), 1: _lift(-.38)}), charge=(.25, {0: _lift(-.38), .5: _lift(-.33), 1: _lift(-.38)}),
    trigger=(1.2, {0: _lift(-.38), .09: _lift(.04), .18: {}, .7: {}, 1: _lift(-.38)}),
)
JAWS = mechanism('jaws', {'Jaw_L': (0, 0, .06), 'Jaw_R': (0, 0, .06)}, idle=(1, {}), trigger=(.4, {.25: _shut(84), .5: _shut(70), .75: _shut(82), 1: _shut(82)}))
SNAPPER = Anatomy(
    'snapper', 1.0, body=(0, 0, .05), neck=[(0, 0, .1), (0, .1, .42), (0, .14, .74)], head=(0, .06, .98), jaw=(0, .08, 1.0),
    manners=dict(
        idle=dict(jaw=10), sit={}, ready=dict(neck=(-10, 0, 0), head=(4, 0, 0), jaw=24),
        wind_up=dict(neck=(-42, 0, 0), head=(6, 0, 0), jaw=55), strike=dict(neck=(70, 0, 0), head=(-52, 0, 0)),
        rear=dict(neck=(-24, 30, 0), head=(-16, 0, 0), jaw=50), slam=dict(neck=(46, -10, 0), head=(-24, 0, 0), jaw=6),
        call=dict(neck=(-12, 0, 0), head=(-34, 0, 0), jaw=55), recoil=dict(neck=(-36, 24, 0), jaw=30),
        guard=dict(neck=(-26, 0, 0), head=(56, 0, 0)), asleep=dict(neck=(56, 0, 0), head=(24, 0, 0)),
        fallen=dict(neck=(20, 112, 0), head=(0, -14, 0), jaw=24),
    ),
)


def thorn_bush():
    g = ball(.36, 'jungle', 8, 4, .8).at(z=.22)
    for k in range(7):
        reach, top = .55 + .1 * (k % 3), .55 + .14 * (k % 2)
        path = [(.05, 0, .1), (reach * .35, .06, top), (reach * .8, -.04, top * .92), (reach * 1.1, .05, top * .4)]
        cane = tube(path, [.055, .05, .038, .012], ('leaf_deep', 'danger_d')[k % 2], 5, (0, 1, 0))
        cane.add(*(spike(path[i], (path[i][0] + dx, path[i][1] + dy, path[i][2] + dz), .04, 'danger_hi') for i, dx, dy, dz in ((1, -.04, .02, .2), (2, .12, .02, .16), (2, 0, -.19, .03))))
        g.add(cane.at(rz=k * 51.4))
    return stain(.68, 'danger_d', 2).add(g.bone('Body'))


def snap_vine():
    leaves = crown(6, lambda k, r: frond(.75, .2, 34, -30, ('leaf', 'leaf_d', 'leaf_deep'), 4, .7, .3, .015))
    stem = tube([(0, 0, 0), (0, .03, .2), *SNAPPER.neck[1:], (0, .1, 1)], [.12, .09, .075, .065, .07], 'leaf_d', 6, (1, 0, 0), weights=['Root', 'Neck0', {'Neck0': .5, 'Neck1': .5}, {'Neck1': .5, 'Neck2': .5}, 'Head'])

    def half(height, first_tooth):
        shell = stack([(0, .2, .26), (0, .26, .32), (.04, .27, .33), (height * .6, .22, .27), (height, .09, .11)], ['coral_d', 'cream', 'orange', 'orange'], 10)
        roots = [polar(.22, a) for a in range(first_tooth, 0, 32)]
        return shell.add(*(spike((p.x, p.y * 1.25, 0), (p.x, p.y * 1.25, -.1), .035, 'white', 3) for p in roots))

    top = half(.26, -170).add(join(bulging_eye((.13, -.17, .17), .06, (.5, -1, .2)), scowl((.13, -.18, .23), .06, 'danger_d')).both())
    petals = crown(7, lambda k, r: frond(.36, .12, 10, 40, ('danger', 'danger_hi', 'danger'), 2, .9, .1, .015)).at(0, .1, 1.04, rx=90)
    return join(leaves, stem, top.at(0, -.18, 1.02).add(petals).bone('Head'), half(.17, -154).at(0, -.18, 1.01, ry=180).bone('Jaw'))


def spike_trap():
    g = block(1.3, 1.3, .14, 'ruin_d').at(z=-.06).add(box(1.08, 1.08, .012, 'danger_d', 0).at(z=.08))
    for x in (-.34, 0, .34):
        for y in (-.34, 0, .34):
            point = lathe([(.075, 0), (.05, .34), (.004, .6)], ['metal', 'metal_hi'], 5).at(x, y)
            g.add(lathe([(.11, .08), (.1, .1)], 'ink', 6).at(x, y), point.bone('Spikes'))
    return g


def quicksand():
    g = join(stain(1.0, 'clay_d', 1, 18, .1), stain(.88, 'sand_wet', 1, 18, .1).at(z=.012))
    swirl = [polar(.05 + .036 * k, k * 36, .025) for k in range(21)]
    g.add(tube(swirl, [(.02 + .003 * min(k, 22 - k) * 1.6, .015) for k in range(21)], 'danger_d', 4))
    bubbles = [ball(r, 'sand_d', 7, 3, .7).at(x, y, .02) for x, y, r in ((.35, -.32, .1), (-.42, .2, .08), (.1, .5, .06))]
    return g.add(join(*bubbles).bone('Body'), rod((-.5, -.4, -.02), (-.66, -.5, .4), .035, 'cream', 5), ball(.06, 'cream', 5, 2).at(-.66, -.5, .42))


def _crater(colors, pool):
    levels = [(-.05, .98), (.07, .86), (.09, .74), (.2, .64), (.215, .53), (.36, .41), (.35, .3), (.26, .25)]
    g = stack([(z, r, r * .94) for z, r in levels], colors, 13, caps=(True, False))
    for corner in g.v:
        angle = math.atan2(corner.y, corner.x)
        corner.xy *= 1 + (.09 * math.sin(3 * angle + 1) + .05 * math.sin(5 * angle)) * min(1, corner.xy.length)
    return g.add(stack([(.28, .31, .3), (.3, .3, .29)], pool, 11, caps=(False, True)))


def geyser():
    """The plume is the warning."""
    puffs = ((0, 0, .42, .15), (.03, 0, .62, .18), (-.04, .02, .85, .22), (.13, 0, 1.06, .23), (-.14, .03, 1.14, .2), (0, .02, 1.3, .22))
    plume = join(*(ball(r, 'steam', 8, 4, .9).at(x, y, z, rx=k * 37 % 50, rz=k * 71) for k, (x, y, z, r) in enumerate(puffs)))
    return _crater(['danger_d', 'rock', 'cream_d', 'straw', 'cream_d', 'cream', 'rope'], 'ice').add(plume.bone('Body'))


def lava_vent():
    g = _crater(['danger_d', 'ash_d', 'ash', 'ash_d', 'ash', 'rock_deep', 'lava'], 'fire')
    run = tube([(.28, 0, .36), (.43, .02, .35), (.56, -.03, .22), (.68, .02, .19), (.8, 0, .09)], [(.06, .025), (.07, .025), (.055, .025), (.06, .025), (.02, .015)], 'lava', 4)
    fire = join(flame(.75, .2), flame(.45, .11, 2).at(.15, -.1), flame(.4, .1, 4).at(-.15, -.05)).at(z=.28)
    return g.add(*(run.at(rz=a) for a in (-70, -165, 50)), fire.bone('Body'), rock((.3, .26, .22), 3, 'volcano').at(.8, -.45))


def bear_trap():
    arc = [polar(.4, a, .06) for a in range(-90, 91, 30)]
    jaw = tube(arc, .035, 'metal_d', 4).add(*(spike(p, (p.x * .94, p.y * .94, .22), .05, 'metal_hi') for p in arc[1:-1]))
    base = join(box(.1, 1.0, .05, 'metal_deep', .012), lathe([(.15, .05), (.14, .085)], 'danger', 8), rod((0, .4, .06), (0, .52, .06), .07, 'rust'), rod((0, -.4, .06), (0, -.52, .06), .07, 'rust'))
    chain = [hoop(.05, .014, 'metal_d', 6, 3).at(.05 + .08 * k, .56 + .02 * k, .04, rx=80 * (k % 2)) for k in range(4)]
    return base.add(jaw.bone('Jaw_L').both(), *chain)


def bomb():
    g = ball(.3, 'metal_deep', 10, 6).at(z=.26).paint(lambda c, n, s: 'danger' if abs(c.z - .26) < .13 and c.z > .2 else s)
    g.add(*(rod(polar(.2, a, .42), polar(.3, a, .52), .035, 'metal', 5) for a in range(20, 360, 72)), lathe([(.09, .53), (.08, .61)], 'metal', 6), ball(.055, 'lava', 6, 3).at(z=.63))
    return stain(.44, 'ash', 3).add(g.bone('Body'))


def mushrooms():
    g = Geo()
    for x, y, h, r, tilt in ((0, .1, .62, .37, -6), (.36, -.14, .36, .23, 16), (-.34, -.16, .28, .2, -18), (.02, -.4, .17, .13, 5)):
        stem = lathe([(r * .42, -.02), (r * .28, h * .5), (r * .3, h)], 'cream_d', 7)
        profile = ((.62, -.16), (.95, -.2), (1, 0), (.78, .38), (.38, .62), (.12, .68))
        cap = lathe([(r * k, h + r * z) for k, z in profile], ['danger_hi'] * 2 + ['danger'] * 3, 9)
        cap.add(*[knob(cap, polar(r * .66 * bool(k), 72 * k + x * 280, h), (0, 0, -1), r * (.17 if k % 2 else .13), 'toxic', .3, 6) for k in range(5)])
        g.add(stem.add(cap).at(x, y, ry=tilt))
    return stain(.66, 'danger_d').add(g.bone('Body'))


def live_puddle():
    """A torn cable hangs into it."""
    g = join(stain(.9, 'danger_d', 5), stain(.8, 'water_d', 5).at(z=.012), stain(.45, 'water', 2).at(-.1, -.05, .024))
    cable = tube([(1.1, .6, .04), (.75, .55, .05), (.55, .3, .16), (.25, .1, .07)], .04, ['ink', 'gold', 'ink'], 5)
    bolt = tube([(0, 0, 0), (.1, 0, .16), (.03, 0, .2), (.18, 0, .42)], [.015, .03, .03, .004], 'fire_hi', 3, (0, 1, 0))
    return g.add(cable, join(*(bolt.at(rz=a, ry=25) for a in (60, 170, 280))).at(.2, .07, .05).bone('Body'))


HAZARDS = {
    'thornBush': (thorn_bush, PULSING), 'snapVine': (snap_vine, rig_for(SNAPPER)), 'spikeTrap': (spike_trap, SPIKES), 'quicksand': (quicksand, PULSING),
    'geyserSmall': (geyser, PULSING), 'lavaVent': (lava_vent, PULSING), 'bearTrap': (bear_trap, JAWS), 'bomb': (bomb, PULSING),
    'mushrooms': (mushrooms, PULSING), 'puddle': (live_puddle, PULSING),
}
MODELS = [Model(f'hazards/hazard_{name}', make, 'prop', rig) for name, (make, rig) in HAZARDS.items()]
