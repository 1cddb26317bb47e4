"""Animal skeletons. An anatomy says where the joints lie and how the animal moves; the same clips fit them all."""
import math
from dataclasses import dataclass, field
from functools import cached_property
from typing import NamedTuple

from mathutils import Vector

from rigs.skeleton import Pose, Skeleton, rotation

SIDES = (('_L', 1), ('_R', -1))

# Moves are in units of the anatomy's size, turns in degrees. `neck` and `tail` are shared out over their bones.
# `arms` and `ears` turn the left one and mirror it. `swish` is the tail's (amplitude, phase), `paws` lifts the first
# pair of feet (forward, up), `tuck` draws all feet towards the body, and `duck` the head. `squash` scales its height.
RESTING = dict(
    root=(0, 0, 0),
    root_turn=(0, 0, 0),
    body=(0, 0, 0),
    body_turn=(0, 0, 0),
    neck=(0, 0, 0),
    head=(0, 0, 0),
    jaw=0,
    tail=(0, 0, 0),
    swish=(0, 0),
    ears=(0, 0, 0),
    arms=(0, 0, 0),
    right_arm=(0, 0, 0),
    claws=0,
    paws=(0, 0),
    tuck=0,
    duck=0,
    squash=1,
)


class Leg(NamedTuple):
    """The left one of a pair."""

    hip: tuple
    knee: tuple
    foot: tuple


@dataclass
class Anatomy:
    name: str
    size: float
    body: tuple
    head: tuple
    neck: list = field(default_factory=list)
    jaw: tuple = None
    tail: list = field(default_factory=list)
    ear: tuple = None
    arm: tuple = None
    claw: tuple = None
    legs: list = field(default_factory=list)
    stride: float = 0
    manners: dict = field(default_factory=dict)
    """Poses that replace the usual ones; animal_clips.USUAL names them."""

    @cached_property
    def skeleton(self):
        skeleton = Skeleton(self.name)
        skeleton.chain('Root', {'Body': self.body, **{f'Neck{k}': p for k, p in enumerate(self.neck)}, 'Head': self.head})
        skeleton.chain('Body', {f'Tail{k}': p for k, p in enumerate(self.tail)})
        if self.jaw:
            skeleton.add('Jaw', self.jaw, 'Head')
        chains = [('Head', {'Ear': self.ear}), ('Body', {'Arm': self.arm, 'Claw': self.claw})]
        chains += [('Body', dict(zip(leg_bones(k, ''), leg))) for k, leg in enumerate(self.legs)]
        for suffix, side in SIDES:
            for parent, joints in chains:
                skeleton.chain(parent, {name + suffix: _on_side(p, side) for name, p in joints.items() if p})
        return skeleton

    def solve(self, controls, steps=None):
        """steps(pair, side) gives a foot's (backward, up) while the animal walks."""
        controls = RESTING | controls
        pose = Pose(self.skeleton)
        pose.move('Body', Vector(controls['body']) * self.size)
        pose.turn('Body', controls['body_turn'])
        for k in range(len(self.neck)):
            pose.turn(f'Neck{k}', [a / len(self.neck) for a in controls['neck']])
        pose.turn('Head', controls['head'])
        pose.move('Head', (Vector(self.body) - Vector(self.head)) * float(controls['duck']))
        pose.turn('Jaw', (controls['jaw'], 0, 0))
        self._bend_tail(pose, controls['tail'], *controls['swish'])
        for suffix, side in SIDES:
            arm = Vector(controls['arms']) + Vector(controls['right_arm']) * (side < 0)
            for bone, (x, y, z) in (('Ear', controls['ears']), ('Arm', arm), ('Claw', (0, 0, controls['claws']))):
                pose.turn(bone + suffix, (x, y * side, z * side))
            for pair in range(len(self.legs)):
                self._place_foot(pose, pair, suffix, side, controls, steps(pair, side) if steps else (0, 0))
        # The whole animal turns about its body, not about the ground under it.
        centre = Vector(self.body)
        pose.turn('Root', controls['root_turn'])
        pose.move('Root', Vector(controls['root']) * self.size + centre - rotation(controls['root_turn']) @ centre)
        pose.scale('Root', (1, 1, controls['squash']))
        return pose

    def _bend_tail(self, pose, bend, amplitude, phase):
        heading, count = 0, len(self.tail)
        for k in range(count):
            turn = amplitude * math.sin(math.tau * (phase - k * 0.17)) - heading
            heading += turn
            pose.turn(f'Tail{k}', (bend[0] / count, bend[1] / count, bend[2] / count + turn))

    def _place_foot(self, pose, pair, suffix, side, controls, step):
        hip, knee, foot = (_on_side(p, side) for p in self.legs[pair])
        bones = leg_bones(pair, suffix)
        target = foot + Vector((0, *step))
        if pair == 0:
            target += Vector((0, -controls['paws'][0], controls['paws'][1])) * self.size
        target = target.lerp(pose.matrix(bones[0]).translation, float(controls['tuck']))
        line = (foot - hip).normalized()
        pose.reach(*bones, target, knee - hip - line * (knee - hip).dot(line))
        pose.aim(bones[2], rotation((0, 0, 0)))


def leg_bones(pair, suffix='_L'):
    return [f'{name}{pair}{suffix}' for name in ('Leg', 'Knee', 'Foot')]


def _on_side(point, side):
    return Vector((point[0] * side, point[1], point[2]))
