"""Photographs meshes in the game's light, without a GPU: for portraits and contact sheets."""
import math
from dataclasses import dataclass

import numpy as np
from PIL import Image, ImageDraw

from kit import palette

TO_SUN = np.array([-0.62, -0.36, 0.92]) / np.linalg.norm([0.62, 0.36, 0.92])
# The engine's default Light and AmbientLight, squared as its shaders sum them.
SUN = np.square([1, 0.962, 0.894]) * 0.875
SKY, EQUATOR, GROUND = np.square([(0.58, 0.61, 0.68), (0.78, 0.72, 0.7), (0.74, 0.63, 0.54)])
SHADOW = (52, 48, 84, 84)
OVERSAMPLING = 2


@dataclass
class Subject:
    """Triangles ready to be photographed; every array has one row for each corner."""

    positions: np.ndarray
    normals: np.ndarray
    shades: np.ndarray
    colors: np.ndarray
    glows: np.ndarray

    @staticmethod
    def of(mesh, tints, pose=None):
        swatches, at = np.unique(np.repeat(mesh.swatches, 3), return_inverse=True)
        materials = [palette.material_of(s) for s in swatches]
        colors = np.array(
            [np.multiply(palette.linear(s), palette.linear(tints.get(m, 'white'))) for s, m in zip(swatches, materials)]
        )
        subject = Subject(mesh.positions, mesh.normals, mesh.shades, colors[at], np.array([m == 'glow' for m in materials])[at])
        if pose is None:
            return subject
        skin = {name: np.array(matrix) for name, matrix in pose.skin_matrices().items()}
        return subject.moved(sum(shares[:, None, None] * skin[bone] for bone, shares in mesh.shares_by_bone.items()))

    @staticmethod
    def together(subjects):
        return Subject(*(np.concatenate(column) for column in zip(*(vars(s).values() for s in subjects))))

    def moved(self, matrix):
        """By one matrix, or by one for each corner."""
        matrix = np.array(matrix)
        positions = (matrix[..., :3, :3] @ self.positions[..., None])[..., 0] + matrix[..., :3, 3]
        normals = (matrix[..., :3, :3] @ self.normals[..., None])[..., 0]
        normals /= np.linalg.norm(normals, axis=1, keepdims=True) + 1e-9
        return Subject(positions, normals, self.shades, self.colors, self.glows)

    def turned(self, degrees):
        c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
        return self.moved([[c, -s, 0, 0], [s, c, 0, 0], [0, 0, 1, 0], [0, 0, 0, 1]])


class Camera:
    """Looks along +Y and down by `pitch`, without perspective."""

    def __init__(self, width, height, pitch):
        self.size = (width * OVERSAMPLING, height * OVERSAMPLING)
        c, s = math.cos(math.radians(pitch)), math.sin(math.radians(pitch))
        self.axes = np.array([[1, 0, 0], [0, -s, -c], [0, c, -s]])
        self.centre, self.scale = np.zeros(3), 1

    def frame(self, points, fill=0.86, least_span=0):
        seen = points @ self.axes.T
        low, high = seen.min(axis=0), seen.max(axis=0)
        self.centre = (low + high) / 2
        self.scale = fill * min(np.array(self.size) / np.maximum((high - low)[:2], least_span))
        return self

    def shoot(self, subject, shadow=True, fill_light=0.0):
        """fill_light adds light from the camera, which keeps the face in a portrait bright."""
        picture = Image.new('RGBA', self.size)
        if shadow:
            flat = subject.positions - np.outer(np.maximum(subject.positions[:, 2], 0) / TO_SUN[2], TO_SUN)
            draw = ImageDraw.Draw(picture)
            for triangle in self._project(flat)[:, :2].reshape(-1, 6).tolist():
                draw.polygon(triangle, fill=SHADOW)
        picture.alpha_composite(self._rasterise(self._project(subject.positions), self._light(subject, fill_light)))
        return picture.reduce(OVERSAMPLING)

    def _project(self, points):
        return (points @ self.axes.T - self.centre) * self.scale + (self.size[0] / 2, self.size[1] / 2, 0)

    def _light(self, subject, fill_light):
        normals, shades = subject.normals, subject.shades[:, None]
        sun = np.maximum(normals @ TO_SUN, 0)[:, None] * SUN * (0.65 + 0.35 * shades)
        upward = normals[:, 2:]
        sky = EQUATOR + (np.where(upward > 0, SKY, GROUND) - EQUATOR) * abs(upward)
        sky += fill_light * np.maximum(normals @ -self.axes[2], 0)[:, None]
        light = np.where(subject.glows[:, None], 1, np.minimum(sun + sky * shades, 1.15))
        return np.clip(subject.colors * light, 0, 1) ** (1 / 2.2) * 255

    def _rasterise(self, points, colors):
        width, height = self.size
        pixels, depths = np.zeros((height, width, 4), np.uint8), np.full((height, width), np.inf)
        for corners, color in zip(points.reshape(-1, 3, 3).tolist(), colors.reshape(-1, 3, 3)):
            (ax, ay, az), (bx, by, bz), (cx, cy, cz) = corners
            area = (bx - ax) * (cy - ay) - (by - ay) * (cx - ax)
            left, right = max(0, int(min(ax, bx, cx))), min(width, int(max(ax, bx, cx)) + 1)
            top, bottom = max(0, int(min(ay, by, cy))), min(height, int(max(ay, by, cy)) + 1)
            if area > -1e-6 or left >= right or top >= bottom:
                continue
            x, y = np.arange(left, right) + 0.5 - ax, np.arange(top, bottom)[:, None] + 0.5 - ay
            u, v = (x * (cy - ay) - y * (cx - ax)) / area, (y * (bx - ax) - x * (by - ay)) / area
            depth = az + u * (bz - az) + v * (cz - az)
            window = np.s_[top:bottom, left:right]
            seen = (u >= 0) & (v >= 0) & (u + v <= 1) & (depth < depths[window])
            depths[window][seen] = depth[seen]
            pixels[window][seen, :3] = color[0] + u[seen, None] * (color[1] - color[0]) + v[seen, None] * (color[2] - color[0])
        pixels[depths < np.inf, 3] = 255
        return Image.fromarray(pixels)
