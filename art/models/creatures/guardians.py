"""What was built, not born: the ruins' stone sentinels, which move like people, and the bunker's robot."""
from functools import partial

from creatures.parts import animals, crown_of_spikes
from kit.foliage import frond, puff
from kit.geo import Geo, join
from kit.shapes import ball, box, hoop, prism, rod, spike, stack, tube, wedge
from rigs.anatomy import Anatomy
from rigs.animal_clips import rig_for
from rigs.humanoid import ANKLE, ELBOW, HIP, KNEE, SHOULDER, WRIST
from rigs.humanoid_clips import HUMANOID

MOSS = ('grass', 'grass_d', 'grass_d')
ROBOT = Anatomy(
    'robot',
    1.0,
    body=(0, 0, 0.42),
    head=(0, 0, 0.86),
    arm=(0.4, 0, 0.69),
    stride=0.4,
    manners=dict(
        idle={},
        sit={},
        moving=dict(body_turn=(5, 0, 0)),
        ready=dict(arms=(-12, 0, 0), body_turn=(3, 0, 0)),
        wind_up=dict(body_turn=(-8, 0, -28), head=(0, 0, 28), right_arm=(-50, 0, 20)),
        strike=dict(body_turn=(10, 0, 24), head=(-6, 0, -24), right_arm=(-8, 0, -10)),
        rear=dict(body_turn=(-14, 0, 0), body=(0, 0, 0.06), arms=(-95, 0, 0)),
        slam=dict(body_turn=(14, 0, 0), arms=(8, 0, 0), head=(-8, 0, 0)),
        call=dict(body=(0, 0, 0.05), arms=(-70, 0, 20), head=(-14, 0, 0)),
        recoil=dict(body_turn=(-16, 8, 10), head=(-12, 10, 30), arms=(-30, 0, 20)),
        guard=dict(body=(0, 0, -0.03), arms=(-50, 0, -38), head=(14, 0, 0)),
        asleep=dict(body_turn=(8, 0, 0), head=(22, 0, 0), arms=(30, 0, 0)),
        fallen=dict(body=(0, 0, -0.04), body_turn=(24, 12, 16), head=(28, 22, 30), arms=(14, 0, 14)),
    ),
)


def sentinel(boss=False):
    def block(x, y, z, **options):
        return box(x, y, z, 'ruin', 0.025, 'ruin_hi', **options)

    chest = block(0.38, 0.32, 0.42, taper=(1.6, 1.35)).at(z=0.64)
    chest.add(
        hoop(0.1, 0.028, 'ruin_deep', 6).at(0, -0.19, 0.85, rx=98), ball(0.09, 'danger_hi', 6, 2, 0.6).at(0, -0.19, 0.85, rx=98)
    )
    head = block(0.34, 0.32, 0.36, taper=0.9).at(0, -0.02, 1.0)
    head.add(
        box(0.38, 0.1, 0.07, 'ruin_d', 0.015, 'ruin').at(0, -0.16, 1.22),
        wedge([(0.045, -0.17, 1.11), (0.035, -0.23, 1.11), (0.025, -0.17, 1.23)], 'ruin_d'),
    )
    head.add(
        box(0.085, 0.02, 0.04, 'fire', 0).at(0.09, -0.175, 1.165, ry=-12).both(),
        box(0.17, 0.02, 0.025, 'ruin_deep', 0).at(0, -0.178, 1.05),
    )
    if boss:
        head.add(crown_of_spikes((0, -0.02, 1.37), 0.14))
    else:
        head.add(
            puff(0.14, 1, MOSS, 0.4).at(0.04, 0.02, 1.36),
            *(frond(0.2, 0.05, 70, 0, ('leaf', 'leaf_d', 'leaf_d'), 2).at(0.06, 0.03, 1.37, rz=a) for a in (0, 130, 240))
        )
    shoulder = block(0.3, 0.38, 0.24, taper=0.78).add(puff(0.13, 2, MOSS, 0.45).at(-0.02, 0.03, 0.24))
    if boss:
        shoulder.add(spike((0, 0, 0.2), (0.03, 0, 0.54), 0.09, 'danger'))
    arm = join(
        rod(SHOULDER, ELBOW, 0.09, 'ruin_deep').bone('UpperArm_L'),
        block(0.18, 0.2, 0.19, taper=1.3).at(*ELBOW, ry=135).bone('ForeArm_L'),
        box(0.27, 0.29, 0.24, 'ruin_d', 0.035, 'ruin', taper=0.85).at(*WRIST, ry=135).bone('Hand_L'),
    )
    side = join(
        shoulder.at(0.36, 0, 0.88, ry=20).bone({'Chest': 0.7, 'UpperArm_L': 0.3}),
        arm.at(0.1, 0, 0.08),
        rod(HIP, KNEE, 0.08, 'ruin_deep').bone('Thigh_L'),
        block(0.23, 0.24, 0.25, taper=0.85).at(0.135, 0, 0.1).bone('Shin_L'),
        block(0.25, 0.34, 0.12, taper=0.85).at(ANKLE.x + 0.035, -0.04).bone('Foot_L'),
    )
    hips = block(0.33, 0.24, 0.15).at(z=0.47).add(box(0.15, 0.03, 0.2, 'danger', 0, taper=1.2).at(0, -0.135, 0.38))
    g = join(
        chest.bone('Chest'),
        head.at(0, -0.05, 0.01).bone('Head'),
        hips.bone('Hips'),
        rod((0, 0, 0.58), (0, 0, 0.72), 0.12, 'ruin_deep').bone('Spine'),
        side.both(),
    )
    return (
        g.recolor(ruin='ash', ruin_hi='rock_d', ruin_d='ash_d', ruin_deep='lava', grass='rock_d', grass_d='ash_d') if boss else g
    )


def robot():
    body = join(
        box(0.72, 0.62, 0.42, 'gold_d', 0.05, 'gold', taper=(0.88, 0.86)).at(z=0.4),
        stack([(0.8, 0.2, 0.2), (0.87, 0.15, 0.15)], 'metal_d', 10),
    )
    body.add(
        *(
            prism([(-0.03, 0), (0.03, 0), (0.075, 0.085), (0.015, 0.085)], 0.02, 'gold' if k % 2 else 'ink').at(
                -0.2 + k * 0.095, -0.318, 0.43
            )
            for k in range(5)
        )
    )
    body.add(box(0.34, 0.02, 0.17, 'metal_deep', 0.01, 'metal').at(0, -0.305, 0.56, rx=7))
    body.add(*(box(0.26, 0.016, 0.022, 'ink', 0).at(0, -0.312 + k * 0.006, 0.59 + k * 0.045) for k in range(3)))
    head = join(
        box(0.42, 0.36, 0.28, 'gold_d', 0.06, 'gold', taper=(0.84, 0.84)).at(z=0.86),
        box(0.32, 0.05, 0.15, 'ink', 0.02).at(0, -0.18, 0.92),
        stack([(0, 0.06, 0.06), (0.04, 0.045, 0.045)], 'lava', 10).at(0, -0.2, 0.995, rx=90),
        ball(0.022, 'fire_hi', 6, 2).at(0, -0.241, 0.995),
        rod((0.13, 0.1, 1.12), (0.17, 0.14, 1.4), 0.012, 'metal_deep', 5),
        ball(0.035, 'lava', 6, 4).at(0.172, 0.142, 1.41),
    )
    arm = join(
        ball(0.11, 'metal_d', 8, 4).at(0.4, 0, 0.69),
        tube([(0.42, 0, 0.68), (0.54, -0.1, 0.55), (0.52, -0.3, 0.52)], 0.052, 'metal', 7),
    )
    gun = tube(
        [(0.52, y, 0.52) for y in (-0.28, -0.42, -0.43, -0.58)],
        [0.085, 0.085, 0.05, 0.045],
        ['gold_d', 'metal_d', 'metal_deep'],
        8,
    )
    tongs = (
        tube([(0.02, -0.29, 0.53), (0.1, -0.38, 0.53), (0.03, -0.53, 0.53)], [0.04, 0.04, 0.015], 'metal_hi', 4).both().at(-0.52)
    )
    base = box(0.5, 0.7, 0.2, 'metal_d', 0.03, 'metal').at(z=0.22).add(_track().both())
    return join(base, body.bone('Body'), head.bone('Head'), arm.bone('Arm_L').both(), gun.bone('Arm_L'), tongs.bone('Arm_R'))


def gatekeeper():
    """Of the Ember Gate: the stone is charred, and glows where moss grows on the others."""
    charred = dict(ruin_hi='rock_deep', ruin='ash', ruin_d='ash_d', ruin_deep='ink', fire='fire_hi')
    embers = dict(grass='fire_d', grass_d='lava', leaf='fire_d', leaf_d='lava', danger_hi='lava', danger='lava')
    return sentinel().recolor(**charred, **embers)


def foreman():
    """Gustav: red, with the crown of a boss and the moustache of a foreman."""
    moustache = wedge(
        [(0.02, -0.25, 0.94), (0.05, -0.31, 0.86), (0.25, -0.27, 0.83), (0.16, -0.12, 0.87), (0.02, -0.12, 0.88)], 'metal_hi'
    )
    badges = join(crown_of_spikes((-0.02, -0.02, 1.15), 0.11), moustache)
    return robot().recolor(gold_d='coral_d', gold='coral').add(badges.bone('Head'))


def _track():
    loop = [(-0.46, 0.2), (-0.36, 0.06), (-0.26, 0), (0.26, 0), (0.36, 0.06), (0.46, 0.2), (0.38, 0.34), (-0.38, 0.34)]
    g = Geo().add(prism(loop, 0.24, 'metal_deep', 0.02, 'metal_d').at(0.36, rz=90))
    g.add(*(stack([(0, 0.085, 0.085), (0.03, 0.07, 0.07)], 'metal', 8).at(0.48, y, 0.155, ry=90) for y in (-0.23, 0, 0.23)))
    return g.paint(lambda centre, normal, swatch: 'belt' if abs(normal.x) < 0.1 and centre.x < 0.475 else swatch)


KEEPERS = {'enemy_sentinel': sentinel, 'enemy_sentinel_boss': partial(sentinel, True), 'enemy_gatekeeper': gatekeeper}
MODELS = animals('enemies', HUMANOID, KEEPERS, 'robot')
MODELS += animals('enemies', rig_for(ROBOT), {'enemy_robot': robot, 'enemy_robot_boss': foreman}, 'robot')
