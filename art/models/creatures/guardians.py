"""What was built, not born: the ruins' stone sentinels, which move like people, and the bunker's robot."""
import math
from functools import partial

from creatures.parts import animals, crown_of_spikes
from kit.foliage import frond
from kit.geo import Geo, join
from kit.shapes import ball, box, hoop, prism, rod, spike, stack, tube, wedge
from rigs.anatomy import Anatomy
from rigs.animal_clips import rig_for
from rigs.humanoid import ANKLE, ELBOW, HIP, KNEE, SHOULDER, WRIST
from rigs.humanoid_clips import HUMANOID

ROBOT = Anatomy(
    'robot', 1.0, body=(0, 0, .42), head=(0, 0, .86), arm=(.4, 0, .69), stride=.4,
    manners=dict(
        idle={}, sit={}, moving=dict(body_turn=(5, 0, 0)),
        ready=dict(arms=(-12, 0, 0), body_turn=(3, 0, 0)),
        wind_up=dict(body_turn=(-8, 0, -28), head=(0, 0, 28), right_arm=(-50, 0, 20)),
        strike=dict(body_turn=(10, 0, 24), head=(-6, 0, -24), right_arm=(-8, 0, -10)),
        rear=dict(body_turn=(-14, 0, 0), body=(0, 0, .06), arms=(-95, 0, 0)),
        slam=dict(body_turn=(14, 0, 0), arms=(8, 0, 0), head=(-8, 0, 0)),
        call=dict(body=(0, 0, .05), arms=(-70, 0, 20), head=(-14, 0, 0)),
        recoil=dict(body_turn=(-16, 8, 10), head=(-12, 10, 30), arms=(-30, 0, 20)),
        guard=dict(body=(0, 0, -.03), arms=(-50, 0, -38), head=(14, 0, 0)),
        asleep=dict(body_turn=(8, 0, 0), head=(22, 0, 0), arms=(30, 0, 0)),
        fallen=dict(body=(0, 0, -.04), body_turn=(24, 12, 16), head=(28, 22, 30), arms=(38, 0, 14)),
    ),
)


def sentinel(boss=False):
    def block(x, y, z, **options):
        return box(x, y, z, 'ruin', .025, 'ruin_hi', **options)

    chest = block(.34, .28, .33, taper=(1.45, 1.2)).at(z=.67)
    chest.add(hoop(.075, .022, 'ruin_deep', 6).at(0, -.16, .85, rx=96), ball(.062, 'danger_hi', 6, 2, .6).at(0, -.16, .85, rx=96))
    head = block(.34, .32, .36, taper=.9).at(0, -.02, 1.0)
    head.add(box(.38, .1, .07, 'ruin_d', .015, 'ruin').at(0, -.16, 1.22), wedge([(.045, -.17, 1.11), (.035, -.23, 1.11), (.025, -.17, 1.23)], 'ruin_d'))
    head.add(box(.085, .02, .04, 'fire', 0).at(.09, -.175, 1.165, ry=-12).both(), box(.17, .02, .025, 'ruin_deep', 0).at(0, -.178, 1.05))
    if boss:
        head.add(crown_of_spikes((0, -.02, 1.37), .14))
    else:
        head.add(box(.26, .24, .035, 'grass_d', .012, 'grass').at(.02, 0, 1.35), *(frond(.2, .05, 70, 0, ('leaf', 'leaf_d', 'leaf_d'), 2).at(.06, .03, 1.37, rz=a) for a in (0, 130, 240)))
    shoulder = block(.24, .27, .18, taper=.8).add(box(.15, .17, .02, 'grass_d', 0).at(z=.18))
    if boss:
        shoulder.add(spike((0, 0, .17), (.03, 0, .42), .07, 'danger'))
    side = join(
        shoulder.at(.26, 0, .85, ry=28).bone('UpperArm_L'), rod(SHOULDER, ELBOW, .07, 'ruin_deep').bone('UpperArm_L'),
        block(.15, .16, .17, taper=1.25).at(*ELBOW, ry=135).bone('ForeArm_L'), block(.2, .21, .17, taper=.85).at(*WRIST, ry=135).bone('Hand_L'),
        rod(HIP, KNEE, .08, 'ruin_deep').bone('Thigh_L'), block(.18, .19, .24, taper=.9).at(.115, 0, .1).bone('Shin_L'),
        block(.19, .3, .11, taper=.85).at(ANKLE.x + .012, -.045).bone('Foot_L'),
    )
    hips = block(.33, .24, .15).at(z=.47).add(box(.15, .03, .2, 'danger', 0, taper=1.2).at(0, -.135, .38))
    g = join(chest.bone('Chest'), head.bone('Head'), hips.bone('Hips'), rod((0, 0, .58), (0, 0, .72), .12, 'ruin_deep').bone('Spine'), side.both())
    return g.recolor(ruin='ash', ruin_hi='rock_d', ruin_d='ash_d', ruin_deep='lava', grass_d='ash_d') if boss else g


def robot():
    body = join(box(.72, .62, .42, 'gold_d', .05, 'gold', taper=(.88, .86)).at(z=.4), stack([(.8, .2, .2), (.87, .15, .15)], 'metal_d', 10))
    body.add(*(prism([(-.03, 0), (.03, 0), (.075, .085), (.015, .085)], .02, 'gold' if k % 2 else 'ink').at(-.2 + k * .095, -.318, .43) for k in range(5)))
    body.add(box(.34, .02, .17, 'metal_deep', .01, 'metal').at(0, -.305, .56, rx=7))
    body.add(*(box(.26, .016, .022, 'ink', 0).at(0, -.312 + k * .006, .59 + k * .045) for k in range(3)))
    head = join(
        box(.42, .36, .28, 'gold_d', .06, 'gold', taper=(.84, .84)).at(z=.86), box(.32, .05, .15, 'ink', .02).at(0, -.18, .92),
        stack([(0, .06, .06), (.04, .045, .045)], 'lava', 10).at(0, -.2, .995, rx=90), ball(.022, 'fire_hi', 6, 2).at(0, -.241, .995),
        rod((.13, .1, 1.12), (.17, .14, 1.4), .012, 'metal_deep', 5), ball(.035, 'lava', 6, 4).at(.172, .142, 1.41),
    )
    arm = join(ball(.11, 'metal_d', 8, 4).at(.4, 0, .69), tube([(.42, 0, .68), (.54, -.1, .55), (.52, -.3, .52)], .052, 'metal', 7))
    gun = tube([(.52, y, .52) for y in (-.28, -.42, -.43, -.58)], [.085, .085, .05, .045], ['gold_d', 'metal_d', 'metal_deep'], 8)
    tongs = tube([(.02, -.29, .53), (.1, -.38, .53), (.03, -.53, .53)], [.04, .04, .015], 'metal_hi', 4).both().at(-.52)
    base = box(.5, .7, .2, 'metal_d', .03, 'metal').at(z=.22).add(_track().both())
    return join(base, body.bone('Body'), head.bone('Head'), arm.bone('Arm_L').both(), gun.bone('Arm_L'), tongs.bone('Arm_R'))


def _track():
    loop = [(-.46, .2), (-.36, .06), (-.26, 0), (.26, 0), (.36, .06), (.46, .2), (.38, .34), (-.38, .34)]
    g = Geo().add(prism(loop, .24, 'metal_deep', .02, 'metal_d').at(.36, rz=90))
    g.add(*(stack([(0, .085, .085), (.03, .07, .07)], 'metal', 8).at(.48, y, .155, ry=90) for y in (-.23, 0, .23)))
    for (y0, z0), (y1, z1) in zip(loop[3:] + loop[:2], loop[4:] + loop[:3]):
        count = max(1, round(math.hypot(y1 - y0, z1 - z0) / .12))
        tread = box(.26, .06, .035, 'ink', 0, mid=True).at(rx=math.degrees(math.atan2(z1 - z0, y1 - y0)))
        g.add(*(tread.at(.36, y0 + (y1 - y0) * (k + .5) / count, z0 + (z1 - z0) * (k + .5) / count) for k in range(count)))
    return g


MODELS = animals('enemies', HUMANOID, {'enemy_sentinel': sentinel, 'enemy_sentinel_boss': partial(sentinel, True)}, 'robot')
MODELS += animals('enemies', rig_for(ROBOT), {'enemy_robot': robot}, 'robot')
