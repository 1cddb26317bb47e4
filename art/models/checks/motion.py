"""No clip jumps where it repeats, sinks into the ground, slides its feet or snaps a joint."""
import math

import numpy as np

from workshop import dressed

DEEPEST_DIP = 0.07
LONGEST_SLIDE = 0.03
SHARPEST_JERK = 36
FRAMES_PER_SECOND = 60
# Whoever lies down or gets up drags the feet.
DRAGGING = ('lie_down', 'wake_up', 'death')


def faults(model):
    if model.kind in ('animal', 'robot') or model.name in ('male_head_0', 'hazard_snapVine'):
        for clip in model.rig.clips:
            yield from _outline_faults(model, clip)
            yield from _bone_faults(model.rig.skeleton, clip)


def _outline_faults(model, clip):
    frames = [dressed(model, clip.pose_at(float(t))).positions for t in np.linspace(0, 1, 13)]
    if clip.loop and not np.allclose(frames[0], frames[-1], atol=0.002):
        yield f'jumps where {clip.name} repeats'
    if (dip := -min(frame[:, 2].min() for frame in frames)) > DEEPEST_DIP:
        yield f'sinks {dip:.2f} m into the ground in {clip.name}'


def _bone_faults(skeleton, clip):
    poses = [clip.pose_at(float(t)) for t in np.linspace(0, 1, round(clip.seconds * FRAMES_PER_SECOND) + 1)]
    bones = skeleton.bones.values()
    jerk, name = max((_jerk(bone, poses), bone.name) for bone in bones)
    if jerk > SHARPEST_JERK:
        yield f'snaps {name} by {jerk:.0f}° in {clip.name}'
    slides = [(_slide(bone, poses, clip), bone.name) for bone in bones if bone.name.startswith('Foot')]
    slide, name = max(slides, default=(0, None))
    if slide > LONGEST_SLIDE and clip.name not in DRAGGING:
        yield f'slides {name} {slide:.2f} m over the ground in {clip.name}'


def _jerk(bone, poses):
    """The most, in degrees, that the bone's turn in one frame differs from that in the frame before."""
    turns = [pose.matrix(bone.name).to_quaternion() for pose in poses]
    steps = [after @ before.inverted() for before, after in zip(turns, turns[1:])]
    return max(math.degrees(2 * math.acos(min(1, abs(a.dot(b))))) for a, b in zip(steps, steps[1:]))


def _slide(foot, poses, clip):
    """How far the foot moves while it is down, with the ground passing under it at the clip's speed."""
    places = np.array([pose.matrix(foot.name).translation for pose in poses])
    places[:, 1] -= (clip.speed or 0) * np.linspace(0, clip.seconds, len(poses))
    is_down = places[:, 2] < foot.head.z + 0.004
    return np.linalg.norm(np.diff(places[:, :2], axis=0), axis=1)[is_down[1:] & is_down[:-1]].sum()
