"""Traps and natural dangers. Each carries violet, the colour of danger."""
import math
from dataclasses import replace

from mathutils import Vector

from creatures.parts import bulging_eye, crown_of_spikes, scowl
from kit.foliage import flame, frond, oval_leaf
from kit.geo import Geo, join
from kit.model import Model
from kit.shapes import ball, box, crown, hoop, knob, lathe, polar, rod, spike, stack, stain, tube
from rigs.anatomy import Anatomy
from rigs.animal_clips import rig_for
from rigs.mechanism import mechanism
from scenery.plants import DEEP, foliage
from scenery.rocks import rock
from scenery.ruins import block


def _swell(width, height):
    return {'Body.scale': (width, width, height)}


def _lift(z):
    return {'Spikes.move': (0, 0, z)}


def _shut(degrees):
    return {'Jaw_L.turn': (0, -degrees, 0), 'Jaw_R.turn': (0, degrees, 0)}


PULSING = mechanism(
    'pulsing',
    {'Body': (0, 0, 0)},
    idle=(2.4, {0.5: _swell(1.03, 0.97)}),
    charge=(0.5, {0.5: _swell(1.16, 0.86)}),
    trigger=(0.7, {0.15: _swell(1.22, 0.7), 0.35: _swell(0.86, 1.4), 0.6: _swell(1.08, 0.92), 0.8: _swell(0.98, 1.03)}),
)
SPIKES = mechanism(
    'spikes',
    {'Spikes': (0, 0, 0)},
    idle=(1, {0: _lift(-0.38), 1: _lift(-0.38)}),
    charge=(0.25, {0: _lift(-0.38), 0.5: _lift(-0.33), 1: _lift(-0.38)}),
    trigger=(1.2, {0: _lift(-0.38), 0.09: _lift(0.04), 0.18: {}, 0.7: {}, 1: _lift(-0.38)}),
)
JAWS = mechanism(
    'jaws',
    {'Jaw_L': (0, 0, 0.06), 'Jaw_R': (0, 0, 0.06)},
    idle=(1, {}),
    trigger=(0.4, {0.25: _shut(84), 0.5: _shut(70), 0.75: _shut(82), 1: _shut(82)}),
)
SNAPPER = Anatomy(
    'snapper',
    1.0,
    body=(0, 0, 0.05),
    neck=[(0, 0, 0.1), (0, 0.1, 0.42), (0, 0.14, 0.74)],
    head=(0, 0.06, 0.98),
    jaw=(0, 0.08, 1.0),
    manners=dict(
        idle=dict(jaw=10),
        sit={},
        ready=dict(neck=(-10, 0, 0), head=(4, 0, 0), jaw=24),
        wind_up=dict(neck=(-42, 0, 0), head=(6, 0, 0), jaw=55),
        strike=dict(neck=(70, 0, 0), head=(-52, 0, 0)),
        rear=dict(neck=(-24, 30, 0), head=(-16, 0, 0), jaw=50),
        slam=dict(neck=(46, -10, 0), head=(-24, 0, 0), jaw=6),
        call=dict(neck=(-12, 0, 0), head=(-34, 0, 0), jaw=55),
        recoil=dict(neck=(-36, 24, 0), jaw=30),
        guard=dict(neck=(-26, 0, 0), head=(56, 0, 0)),
        asleep=dict(neck=(56, 0, 0), head=(24, 0, 0)),
        fallen=dict(neck=(20, 112, 0), head=(0, -14, 0), jaw=24),
    ),
)
# In a battle, those whom it bites stand farther away.
LONG_SNAPPER = replace(
    SNAPPER, name='long_snapper', manners=SNAPPER.manners | dict(strike=dict(neck=(84, 0, 0), head=(-66, 0, 0), duck=-0.9))
)


def thorn_bush():
    """Arching canes, all thorns."""
    g = crown(7, lambda k, r: oval_leaf(0.6, ('leaf_deep', 'jungle', 'jungle'), 0.3).at(z=0.03, rx=20))
    g.add(foliage(0.85, 3, DEEP, 12).at(z=0.24))
    for k in range(7):
        span, top = 0.62 + 0.1 * (k % 2), (0.5, 0.9, 0.68)[k % 3]
        path = [
            Vector((span * (0.5 - 0.5 * math.cos(a)) - 0.02, 0.1 * a, top * math.sin(a))) for a in (0, 0.6, 1.2, 1.8, 2.3, 2.75)
        ]
        cane = tube(path, [0.075, 0.07, 0.062, 0.052, 0.04, 0.012], 'danger', 5, (0, 1, 0), (False, True))
        for i, point in enumerate(path[1:5]):
            outward = (point - Vector((span / 2, point.y, 0.1))).normalized()
            cane.add(
                *(
                    spike(point, point + (outward + Vector((0, side, 0))).normalized() * 0.19, 0.042, 'cream', 3)
                    for side in ((-1.2, 0.5), (1.2, -0.5))[i % 2]
                )
            )
        g.add(cane.at(rz=k * 51.4))
    return stain(0.68, 'danger_d', 2).add(g.bone('Body'))


def snap_vine():
    leaves = crown(6, lambda k, r: frond(0.75, 0.2, 34, -30, ('leaf', 'leaf_d', 'leaf_deep'), 4, 0.7, 0.3, 0.015))
    stem = tube(
        [(0, 0, 0), (0, 0.03, 0.2), *SNAPPER.neck[1:], (0, 0.1, 1)],
        [0.12, 0.09, 0.075, 0.065, 0.07],
        'leaf_d',
        6,
        (1, 0, 0),
        weights=['Root', 'Neck0', {'Neck0': 0.5, 'Neck1': 0.5}, {'Neck1': 0.5, 'Neck2': 0.5}, 'Head'],
    )

    def half(height, first_tooth):
        shell = stack(
            [(0, 0.2, 0.26), (0, 0.26, 0.32), (0.04, 0.27, 0.33), (height * 0.6, 0.22, 0.27), (height, 0.09, 0.11)],
            ['coral_d', 'cream', 'orange', 'orange'],
            10,
        )
        roots = [polar(0.22, a) for a in range(first_tooth, 0, 32)]
        return shell.add(*(spike((p.x, p.y * 1.25, 0), (p.x, p.y * 1.25, -0.1), 0.035, 'white', 3) for p in roots))

    top = half(0.26, -170).add(
        join(bulging_eye((0.13, -0.17, 0.17), 0.06, (0.5, -1, 0.2)), scowl((0.13, -0.18, 0.23), 0.06, 'danger_d')).both()
    )
    petals = crown(7, lambda k, r: frond(0.36, 0.12, 10, 40, ('danger', 'danger_hi', 'danger'), 2, 0.9, 0.1, 0.015)).at(
        0, 0.1, 1.04, rx=90
    )
    return join(
        leaves, stem, top.at(0, -0.18, 1.02).add(petals).bone('Head'), half(0.17, -154).at(0, -0.18, 1.01, ry=180).bone('Jaw')
    )


def chuck():
    """The snap vine that fights: redder in the face, and crowned."""
    crowned = crown_of_spikes((0, -0.14, 1.28), 0.11).bone('Head')
    return snap_vine().recolor(orange='coral', coral_d='danger_d').add(crowned)


def spike_trap():
    g = block(1.3, 1.3, 0.14, 'ruin_d').at(z=-0.06).add(box(1.08, 1.08, 0.012, 'danger_d', 0).at(z=0.08))
    for x in (-0.34, 0, 0.34):
        for y in (-0.34, 0, 0.34):
            point = lathe([(0.075, 0), (0.05, 0.34), (0.004, 0.6)], ['metal', 'metal_hi'], 5).at(x, y)
            g.add(lathe([(0.11, 0.08), (0.1, 0.1)], 'ink', 6).at(x, y), point.bone('Spikes'))
    return g


def quicksand():
    g = join(stain(1.0, 'clay_d', 1, 18, 0.1), stain(0.88, 'sand_wet', 1, 18, 0.1).at(z=0.012))
    swirl = [polar(0.05 + 0.036 * k, k * 36, 0.025) for k in range(21)]
    g.add(tube(swirl, [(0.02 + 0.003 * min(k, 22 - k) * 1.6, 0.015) for k in range(21)], 'danger_d', 4))
    bubbles = [
        ball(r, 'sand_d', 7, 3, 0.7).at(x, y, 0.02) for x, y, r in ((0.35, -0.32, 0.1), (-0.42, 0.2, 0.08), (0.1, 0.5, 0.06))
    ]
    return g.add(
        join(*bubbles).bone('Body'),
        rod((-0.5, -0.4, -0.02), (-0.66, -0.5, 0.4), 0.035, 'cream', 5),
        ball(0.06, 'cream', 5, 2).at(-0.66, -0.5, 0.42),
    )


def _crater(colors, pool):
    levels = [(-0.05, 0.98), (0.07, 0.86), (0.09, 0.74), (0.2, 0.64), (0.215, 0.53), (0.36, 0.41), (0.35, 0.3), (0.26, 0.25)]
    g = stack([(z, r, r * 0.94) for z, r in levels], colors, 13, caps=(True, False))
    for corner in g.v:
        angle = math.atan2(corner.y, corner.x)
        corner.xy *= 1 + (0.09 * math.sin(3 * angle + 1) + 0.05 * math.sin(5 * angle)) * min(1, corner.xy.length)
    return g.add(stack([(0.28, 0.31, 0.3), (0.3, 0.3, 0.29)], pool, 11, caps=(False, True)))


def geyser():
    """The plume is the warning."""
    puffs = (
        (0, 0, 0.42, 0.15),
        (0.03, 0, 0.62, 0.18),
        (-0.04, 0.02, 0.85, 0.22),
        (0.13, 0, 1.06, 0.23),
        (-0.14, 0.03, 1.14, 0.2),
        (0, 0.02, 1.3, 0.22),
    )
    plume = join(*(ball(r, 'steam', 8, 4, 0.9).at(x, y, z, rx=k * 37 % 50, rz=k * 71) for k, (x, y, z, r) in enumerate(puffs)))
    return _crater(['danger_d', 'rock', 'cream_d', 'straw', 'cream_d', 'cream', 'rope'], 'ice').add(plume.bone('Body'))


def lava_vent():
    g = _crater(['danger_d', 'ash_d', 'ash', 'ash_d', 'ash', 'rock_deep', 'lava'], 'fire')
    run = tube(
        [(0.28, 0, 0.36), (0.43, 0.02, 0.35), (0.56, -0.03, 0.22), (0.68, 0.02, 0.19), (0.8, 0, 0.09)],
        [(0.06, 0.025), (0.07, 0.025), (0.055, 0.025), (0.06, 0.025), (0.02, 0.015)],
        'lava',
        4,
    )
    fire = join(flame(0.75, 0.2), flame(0.45, 0.11, 2).at(0.15, -0.1), flame(0.4, 0.1, 4).at(-0.15, -0.05)).at(z=0.28)
    return g.add(
        *(run.at(rz=a) for a in (-70, -165, 50)), fire.bone('Body'), rock((0.3, 0.26, 0.22), 3, 'volcano').at(0.8, -0.45)
    )


def bear_trap():
    arc = [polar(0.4, a, 0.06) for a in range(-90, 91, 30)]
    jaw = tube(arc, 0.035, 'metal_d', 4).add(*(spike(p, (p.x * 0.94, p.y * 0.94, 0.22), 0.05, 'metal_hi') for p in arc[1:-1]))
    base = join(
        box(0.1, 1.0, 0.05, 'metal_deep', 0.012),
        lathe([(0.15, 0.05), (0.14, 0.085)], 'danger', 8),
        rod((0, 0.4, 0.06), (0, 0.52, 0.06), 0.07, 'rust'),
        rod((0, -0.4, 0.06), (0, -0.52, 0.06), 0.07, 'rust'),
    )
    chain = [hoop(0.05, 0.014, 'metal_d', 6, 3).at(0.05 + 0.08 * k, 0.56 + 0.02 * k, 0.04, rx=80 * (k % 2)) for k in range(4)]
    return base.add(jaw.bone('Jaw_L').both(), *chain)


def bomb():
    g = ball(0.3, 'metal_deep', 10, 6).at(z=0.26).paint(lambda c, n, s: 'danger' if abs(c.z - 0.26) < 0.13 and c.z > 0.2 else s)
    g.add(
        *(rod(polar(0.2, a, 0.42), polar(0.3, a, 0.52), 0.035, 'metal', 5) for a in range(20, 360, 72)),
        lathe([(0.09, 0.53), (0.08, 0.61)], 'metal', 6),
        ball(0.055, 'lava', 6, 3).at(z=0.63),
    )
    return stain(0.5, 'danger_d', 3).add(g.bone('Body'))


def mushrooms():
    g = Geo()
    for x, y, h, r, tilt in (
        (0, 0.1, 0.62, 0.37, -6),
        (0.36, -0.14, 0.36, 0.23, 16),
        (-0.34, -0.16, 0.28, 0.2, -18),
        (0.02, -0.4, 0.17, 0.13, 5),
    ):
        stem = lathe([(r * 0.42, -0.02), (r * 0.28, h * 0.5), (r * 0.3, h)], 'cream_d', 7)
        profile = ((0.62, -0.16), (0.95, -0.2), (1, 0), (0.78, 0.38), (0.38, 0.62), (0.12, 0.68))
        cap = lathe([(r * k, h + r * z) for k, z in profile], ['danger_hi'] * 2 + ['danger'] * 3, 9)
        cap.add(
            *[
                knob(
                    cap,
                    polar(r * 0.66 * bool(k), 72 * k + x * 280, h),
                    (0, 0, -1),
                    r * (0.17 if k % 2 else 0.13),
                    'toxic',
                    0.3,
                    6,
                )
                for k in range(5)
            ]
        )
        g.add(stem.add(cap).at(x, y, ry=tilt))
    return stain(0.66, 'danger_d').add(g.bone('Body'))


def live_puddle():
    """A torn cable hangs into it."""
    g = join(stain(0.9, 'danger_d', 5), stain(0.8, 'water_d', 5).at(z=0.012), stain(0.45, 'water', 2).at(-0.1, -0.05, 0.024))
    cable = tube([(1.1, 0.6, 0.04), (0.75, 0.55, 0.05), (0.55, 0.3, 0.16), (0.25, 0.1, 0.07)], 0.04, ['ink', 'gold', 'ink'], 5)
    bolt = tube([(0, 0, 0), (0.1, 0, 0.16), (0.03, 0, 0.2), (0.18, 0, 0.42)], [0.015, 0.03, 0.03, 0.004], 'fire_hi', 3, (0, 1, 0))
    return g.add(cable, join(*(bolt.at(rz=a, ry=25) for a in (60, 170, 280))).at(0.2, 0.07, 0.05).bone('Body'))


def spider_nest():
    """A mound under a web. It opens to the back, where the spider lurks."""
    mound = stack(
        [(-0.02, 0.66, 0.62), (0.22, 0.58, 0.54), (0.44, 0.38, 0.36), (0.54, 0.14, 0.14)], ['clay_deep', 'clay_d', 'clay_d'], 9
    )
    levels = ((0.8, 0.02), (0.6, 0.24), (0.39, 0.46), (0.1, 0.56))
    threads = [tube([polar(r, a, z) for r, z in levels], 0.016, 'white', 3) for a in range(120, 421, 50)]
    threads += [tube([polar(r, a, z) for a in range(120, 421, 50)], 0.014, 'white', 3) for r, z in levels[1:3]]
    eggs = [
        ball(r, 'danger_hi', 6, 3).at(x, y, r * 0.8) for x, y, r in ((0.58, 0.34, 0.13), (-0.56, 0.4, 0.11), (-0.66, 0.22, 0.09))
    ]
    return stain(0.9, 'danger_d', 4).add(mound.add(ball(0.25, 'ink', 8, 4).at(0, 0.38, 0.2), *threads).bone('Body'), *eggs)


HAZARDS = {
    'thornBush': (thorn_bush, PULSING),
    'snapVine': (snap_vine, rig_for(SNAPPER)),
    'spikeTrap': (spike_trap, SPIKES),
    'quicksand': (quicksand, PULSING),
    'geyserSmall': (geyser, PULSING),
    'lavaVent': (lava_vent, PULSING),
    'bearTrap': (bear_trap, JAWS),
    'bomb': (bomb, PULSING),
    'mushrooms': (mushrooms, PULSING),
    'puddle': (live_puddle, PULSING),
    'spiderNest': (spider_nest, PULSING),
}
MODELS = [Model(f'hazards/hazard_{name}', make, 'prop', rig) for name, (make, rig) in HAZARDS.items()]
MODELS += [Model('enemies/enemy_snapVine_boss', chuck, 'animal', rig_for(LONG_SNAPPER))]
