"""The skeleton that all people share, and how its controls become a pose."""
import math

from mathutils import Matrix, Quaternion, Vector

from rigs.skeleton import Pose, Skeleton, rotation

RIGHT_GRIP, LEFT_GRIP = 'FloatingBone_1_RHand', 'FloatingBone_2_LHand'
SHOULDER, ELBOW, WRIST, PALM = map(Vector, ((0.17, 0, 0.885), (0.30, 0, 0.755), (0.41, 0, 0.645), (0.46, 0, 0.595)))
HIP, KNEE, ANKLE = map(Vector, ((0.092, 0, 0.52), (0.1, -0.012, 0.31), (0.105, 0.015, 0.1)))
SIDES = (('_L', 1, 'left'), ('_R', -1, 'right'))
FORWARD = Vector((0, -1, 0))
# Where the skin under them faces.
LIPS = Vector((0, -0.92, -0.39))
TOE_LENGTH, HEEL_LENGTH = 0.17, 0.08

# Hands are (outward, forward, up) from their shoulder; feet are (outward, forward, up, toes down in degrees, toes out)
# from where they rest. `tool` is where the handle in the right hand points, as (outward, forward, up) of the chest.
# `mouth` is (width, height, turn in degrees): turned over, it no longer smiles. `brows` lifts their inner ends, in degrees.
# `squash` scales the height. `chin` lifts the face, in degrees, so that the camera above sees more than hair.
STANDING = dict(
    root=(0, 0, 0),
    root_turn=(0, 0, 0),
    squash=1,
    chin=11,
    eyes=1,
    mouth=(1, 1, 0),
    brows=0,
    hips=(0, 0, -0.008),
    hips_turn=(0, 0, 0),
    back=(2, 0, 0),
    head=(-10, 0, 0),
    left_hand=(0.11, 0.04, -0.29),
    right_hand=(0.12, 0.06, -0.28),
    tool=(0.25, 1, 0.45),
    left_foot=(0.015, 0, 0, 0, 7),
    right_foot=(0.015, 0, 0, 0, 7),
)


def _grip(handle, fingers):
    """A tool's handle (+Z) points out of the fist, its working side (-Y) the way of the fingers."""
    across = handle.cross(fingers).normalized()
    return Matrix((across, handle.cross(across), handle)).transposed().to_quaternion()


def _skeleton():
    skeleton = Skeleton('humanoid')
    spine = {'Hips': 0.54, 'Spine': 0.64, 'Chest': 0.76, 'Neck': 0.93, 'Head': 1.0}
    skeleton.chain('Root', {name: (0, 0, z) for name, z in spine.items()})
    for suffix, side, _ in SIDES:
        flip = Vector((side, 1, 1))
        skeleton.chain('Chest', {n + suffix: p * flip for n, p in (('UpperArm', SHOULDER), ('ForeArm', ELBOW), ('Hand', WRIST))})
        grip = _grip(FORWARD, (PALM - WRIST) * flip)
        skeleton.add(LEFT_GRIP if side > 0 else RIGHT_GRIP, PALM * flip, 'Hand' + suffix, grip)
        skeleton.chain('Hips', {n + suffix: p * flip for n, p in (('Thigh', HIP), ('Shin', KNEE), ('Foot', ANKLE))})
    for suffix, side, _ in SIDES:
        skeleton.add('Brow' + suffix, (0.092 * side, -0.2, 1.281), 'Head')
    skeleton.add('Eyes', (0, -0.2, 1.2), 'Head')
    skeleton.add('Mouth', (0, -0.208, 1.086), 'Head')
    return skeleton


SKELETON = _skeleton()


def solve(controls):
    controls = STANDING | controls
    pose = Pose(SKELETON)
    pose.move('Hips', controls['hips'])
    pose.turn('Hips', controls['hips_turn'])
    for bone in ('Spine', 'Chest'):
        pose.turn(bone, [a / 2 for a in controls['back']])
    head = Vector(controls['head']) - Vector((controls['chin'], 0, 0))
    pose.turn('Neck', head * 0.3)
    pose.turn('Head', head * 0.7)
    pose.scale('Eyes', (1, 1, controls['eyes']))
    width, height, turn = controls['mouth']
    pose.scale('Mouth', (width, 1, height))
    pose.turns['Mouth'] = Quaternion(LIPS, math.radians(turn))
    pose.move('Mouth', (0, -0.004 * turn / 180, 0))
    for suffix, side, name in SIDES:
        pose.turn('Brow' + suffix, (0, controls['brows'] * side, 0))
        _place_leg(pose, suffix, side, *controls[name + '_foot'])
        _place_arm(pose, suffix, side, *controls[name + '_hand'])
    _point_tool(pose, *controls['tool'])
    pose.move('Root', controls['root'])
    pose.turn('Root', controls['root_turn'])
    girth = 1 + (1 - controls['squash']) * 0.3
    pose.scale('Root', (girth, 1, controls['squash']))
    return pose


def _place_leg(pose, suffix, side, outward, forward, up, toes_down, toes_out):
    turn = rotation((toes_down, 0, toes_out * side))
    # A tilted foot rolls over its toe or its heel; neither sinks into the ground.
    pivot = Vector((0, -TOE_LENGTH if toes_down > 0 else HEEL_LENGTH, -ANKLE.z))
    roll = pivot - rotation((toes_down, 0, 0)) @ pivot
    ankle = Vector(((ANKLE.x + outward) * side, ANKLE.y - forward, ANKLE.z + up)) + roll
    hinge = rotation((0, 0, toes_out * side)) @ Vector((1, 0, 0))
    knee = (ankle - pose.matrix('Thigh' + suffix).translation).cross(hinge)
    pose.reach('Thigh' + suffix, 'Shin' + suffix, 'Foot' + suffix, ankle, knee)
    pose.aim('Foot' + suffix, turn)


def _place_arm(pose, suffix, side, outward, forward, up):
    chest = pose.matrix('Chest').to_quaternion()
    wrist = pose.matrix('UpperArm' + suffix).translation + chest @ Vector((outward * side, -forward, up))
    pose.reach('UpperArm' + suffix, 'ForeArm' + suffix, 'Hand' + suffix, wrist, chest @ Vector((0.6 * side, 0.8, -0.45)))


def _point_tool(pose, outward, forward, up):
    """The fingers go on from the forearm. Where the handle does too, they lean to the side that a blow would lead with."""
    chest = pose.matrix('Chest').to_quaternion()
    handle = Vector((-outward, -forward, up)).normalized()
    leading = Vector((0, -0.6, 0.8)).rotation_difference(handle) @ Vector((0, -0.8, -0.6))
    forearm = pose.matrix('Hand_R').translation - pose.matrix('ForeArm_R').translation
    fingers = chest.inverted() @ forearm.normalized() + leading
    pose.aim('Hand_R', chest @ _grip(handle, fingers) @ SKELETON.bones[RIGHT_GRIP].rest_turn.inverted())
