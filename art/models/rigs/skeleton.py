"""Bones, and poses of them. At rest a bone has the body's axes: turning about +X leans forward, about +Z turns to its left."""
import math
from dataclasses import dataclass

from mathutils import Euler, Matrix, Quaternion, Vector


def rotation(degrees):
    return Euler([math.radians(a) for a in degrees], 'YXZ').to_quaternion()


@dataclass(eq=False)
class Bone:
    name: str
    index: int
    head: Vector
    parent: 'Bone'
    rest_turn: Quaternion
    """Other than none only for the bones that hold tools."""

    @property
    def offset(self):
        return self.head - self.parent.head if self.parent else self.head

    @property
    def rest(self):
        return Matrix.LocRotScale(self.head, self.rest_turn, None)


class Skeleton:
    def __init__(self, name):
        self.name = name
        self.bones = {}
        self.add('Root', (0, 0, 0), None)

    def add(self, name, head, parent, rest_turn=None):
        self.bones[name] = Bone(name, len(self.bones), Vector(head), parent and self.bones[parent], rest_turn or Quaternion())

    def chain(self, parent, joints):
        """Adds bones that hang on each other, from {name: head}."""
        for name, head in joints.items():
            self.add(name, head, parent)
            parent = name

    def influences(self, weights):
        """Four bone indices, and four weights that add up to 255. What names no bone follows the root."""
        pairs = [(self.bones[name].index, round(k * 255)) for name, k in (weights or {'Root': 1}).items() if k > 0.01]
        joints, shares = map(list, zip(*(pairs + [(0, 0)] * (4 - len(pairs)))))
        shares[0] += 255 - sum(shares)
        return joints, shares


class Pose:
    def __init__(self, skeleton):
        self.bones = skeleton.bones
        self.turns, self.moves, self.scales = {}, {}, {}

    def turn(self, bone, degrees):
        self.turns[bone] = rotation(degrees)

    def move(self, bone, offset):
        self.moves[bone] = Vector(offset)

    def scale(self, bone, factors):
        self.scales[bone] = Vector(factors)

    def aim(self, bone, turn):
        """Gives the bone this rotation in the model's space, whatever its parents do."""
        self.turns[bone] = self.matrix(self.bones[bone].parent.name).to_quaternion().inverted() @ turn

    def reach(self, upper, lower, end, target, bend):
        """Bends a limb of two bones so that `end` lies at the target, its middle joint pointing towards `bend`."""
        a, b, c = (self.bones[name].head for name in (upper, lower, end))
        first, second = (b - a).length, (c - b).length
        start = self.matrix(upper).translation
        line = (target - start).normalized()
        distance = min(max((target - start).length, abs(first - second) + 0.01), (first + second) * 0.9995)
        along = (distance**2 + first**2 - second**2) / (2 * distance)
        aside = (bend - line * bend.dot(line)).normalized()
        joint = start + line * along + aside * math.sqrt(max(0, first**2 - along**2))
        for name, rest, wanted in ((upper, b - a, joint - start), (lower, c - b, start + line * distance - joint)):
            inherited = self.matrix(self.bones[name].parent.name).to_quaternion()
            self.turns[name] = rest.rotation_difference(inherited.inverted() @ wanted)

    def local(self, bone):
        """Translation, rotation and scale within the parent."""
        turn = self.turns.get(bone.name, Quaternion()) @ bone.rest_turn
        return bone.offset + self.moves.get(bone.name, Vector()), turn, self.scales.get(bone.name, Vector((1, 1, 1)))

    def matrix(self, name):
        bone = self.bones[name]
        local = Matrix.LocRotScale(*self.local(bone))
        return self.matrix(bone.parent.name) @ local if bone.parent else local

    def skin_matrices(self):
        return {name: self.matrix(name) @ bone.rest.inverted() for name, bone in self.bones.items()}
