"""Turns a Geo into triangles with normals and corner shading."""
import math
from collections import defaultdict
from dataclasses import dataclass
from functools import cached_property

import numpy as np
from mathutils import Vector, geometry

RAYS = [
    Vector((math.sqrt(1 - z * z) * math.cos(k * 2.39996), math.sqrt(1 - z * z) * math.sin(k * 2.39996), z))
    for k, z in enumerate((np.arange(20) + 0.5) / 20)
]
DARKEST_CORNER = 0.55


@dataclass
class Mesh:
    """Three corners for every triangle, in order; nothing is shared."""

    positions: np.ndarray
    normals: np.ndarray
    shades: np.ndarray
    swatches: list
    weights: list

    @property
    def triangle_count(self):
        return len(self.swatches)

    @cached_property
    def shares_by_bone(self):
        weights = [w or {'Root': 1} for w in self.weights]
        return {bone: np.array([w.get(bone, 0) for w in weights]) for bone in sorted(set().union(*weights))}


def build(geo, smooth=0, on_ground=True, top_only=False):
    """top_only leaves out the polygons that face the ground, which the camera never sees."""
    face_normals = [geometry.normal([geo.v[i] for i in face]) for face in geo.f]
    faces_at = defaultdict(list)
    for face, normal in zip(geo.f, face_normals):
        for index in face:
            faces_at[index].append(normal)
    tree = geo.bvh()
    reach = min(0.5, 0.35 * max(np.ptp(np.array(geo.v), axis=0)))
    soft = math.cos(math.radians(smooth))

    corners, swatches = [], []
    for face, normal, swatch in zip(geo.f, face_normals, geo.c):
        if normal.length < 0.5 or (top_only and normal.z < -0.75):
            continue
        points = [geo.v[i] for i in face]
        centre = sum(points, Vector()) / len(points)
        ring = []
        for index, point in zip(face, points):
            blended = sum((n for n in faces_at[index] if n.dot(normal) > soft), Vector()).normalized() if smooth else normal
            shade = _openness(tree, point.lerp(centre, 0.12), normal, reach, on_ground)
            ring.append((point, blended, shade, geo.w[index]))
        for triangle in _triangles(points, normal):
            corners += [ring[k] for k in triangle]
            swatches.append(swatch)
    positions, normals, shades, weights = zip(*corners)
    return Mesh(np.array(positions), np.array(normals), np.array(shades), swatches, list(weights))


def _triangles(points, normal):
    for a, b, c in geometry.tessellate_polygon([points]):
        area = (points[b] - points[a]).cross(points[c] - points[a])
        if area.length > 1e-9:
            yield (a, b, c) if area.dot(normal) > 0 else (a, c, b)


def _openness(tree, point, normal, reach, on_ground):
    turn = Vector((0, 0, 1)).rotation_difference(normal)
    start = point + normal * 0.004
    shut = 0
    for ray in RAYS:
        ray = turn @ ray
        distance = tree.ray_cast(start, ray, reach)[3] or reach
        if on_ground and ray.z < 0:
            distance = min(distance, max(0, start.z / -ray.z))
        shut += 1 - distance / reach
    return 1 - (1 - DARKEST_CORNER) * min(1, 1.6 * shut / len(RAYS))
