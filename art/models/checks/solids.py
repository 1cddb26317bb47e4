"""No model has holes, or pieces that float."""
import numpy as np
from mathutils.bvhtree import BVHTree

from output.camera import Camera
from workshop import dressed

# The share of a model's picture in which the inside of a face may be nearest. Leaves are open along their notches.
MOST_HOLES, MOST_HOLES_IN_SCENERY = 0.005, 0.015
WIDEST_GAP, GROUND = 0.016, 0.03


def faults(model):
    subject = dressed(model)
    most_holes = MOST_HOLES if model.kind in ('person', 'animal', 'robot') else MOST_HOLES_IN_SCENERY
    if (share := _share_of_holes(subject)) > most_holes:
        yield f'is open or inside out in {share:.1%} of its picture'
    if loose := _floating_pieces(subject.positions.reshape(-1, 3, 3)):
        yield f'has {len(loose)} floating pieces, one at {loose[0].corners.mean(axis=0).round(2)}'


def _share_of_holes(subject):
    """Looks from the game camera's height, from four sides. The game draws no face from behind."""
    seen = holes = 0
    for turn in (20, 110, 200, 290):
        triangles = (subject.turned(turn).positions @ Camera(1, 1, 50).axes.T).reshape(-1, 3, 3)
        facing = np.cross(triangles[:, 1] - triangles[:, 0], triangles[:, 2] - triangles[:, 0])[:, 2] < 0
        front, back = _tree(triangles[facing]), _tree(triangles[~facing])
        low, high = triangles.min(axis=(0, 1)), triangles.max(axis=(0, 1))
        for x in np.linspace(low[0], high[0], 40):
            for y in np.linspace(low[1], high[1], 40):
                outside, inside = (tree.ray_cast((x, y, low[2] - 1), (0, 0, 1))[3] or np.inf for tree in (front, back))
                seen += min(outside, inside) < np.inf
                holes += inside < outside - 0.002
    return holes / seen


def _floating_pieces(triangles):
    """Those that no chain of touching pieces leads from to the ground."""
    loose = [_Piece(triangles[members]) for members in _connected(triangles)]
    floor = max(0, triangles[..., 2].min()) + GROUND
    held = [piece for piece in loose if piece.low[2] < floor]
    loose = [piece for piece in loose if piece not in held]
    while held:
        support = held.pop()
        held += [piece for piece in loose if piece.touches(support)]
        loose = [piece for piece in loose if piece not in held]
    return loose


def _connected(triangles):
    """A mask for each set of triangles that share corners."""
    corners = np.unique(triangles.reshape(-1, 3).round(4), axis=0, return_inverse=True)[1].reshape(-1, 3)
    labels = np.arange(corners.max() + 1)
    for triangle in corners:
        labels[np.isin(labels, labels[triangle])] = labels[triangle[0]]
    return [labels[corners[:, 0]] == label for label in np.unique(labels)]


class _Piece:
    def __init__(self, triangles):
        self.tree, self.corners = _tree(triangles), np.unique(triangles.reshape(-1, 3), axis=0)
        self.low, self.high = self.corners.min(axis=0), self.corners.max(axis=0)

    def touches(self, other):
        if (self.low > other.high + WIDEST_GAP).any() or (other.low > self.high + WIDEST_GAP).any():
            return False
        return self.tree.overlap(other.tree) or self._rests_on(other) or other._rests_on(self) or self._lies_in(other)

    def _rests_on(self, other):
        return any(other.tree.find_nearest(corner, WIDEST_GAP)[0] is not None for corner in self.corners.tolist())

    def _lies_in(self, other):
        normal = other.tree.ray_cast(self.corners[0].tolist(), (0, 0, 1))[1]
        return normal is not None and normal.z > 0


def _tree(triangles):
    return BVHTree.FromPolygons(triangles.reshape(-1, 3).tolist(), np.arange(triangles.size // 3).reshape(-1, 3).tolist())
