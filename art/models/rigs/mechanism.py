"""Rigs for things with a few moving parts: lids, doors, traps."""
from rigs.clip import Clip, Rig, keyed
from rigs.skeleton import Pose, Skeleton

AT_REST = {'turn': (0, 0, 0), 'move': (0, 0, 0), 'scale': (1, 1, 1)}


def mechanism(name, joints, **clips):
    """joints: {bone: head}. A clip is (seconds, {time: {'Bone.turn|move|scale': values}}); 'idle' and 'charge' loop."""
    skeleton = Skeleton(name)
    for bone, head in joints.items():
        skeleton.add(bone, head, 'Root')
    base = {f'{bone}.{channel}': value for bone in joints for channel, value in AT_REST.items()}

    def clip(title, seconds, keys):
        controls = keyed(base, {0: {}, 1: {}} | keys)

        def pose_at(t):
            pose = Pose(skeleton)
            for control, values in controls(t).items():
                bone, channel = control.split('.')
                getattr(pose, channel)(bone, values)
            return pose

        return Clip(title, seconds, pose_at, loop=title in ('idle', 'charge'))

    return Rig(skeleton, [clip(title, *rest) for title, rest in clips.items()])
