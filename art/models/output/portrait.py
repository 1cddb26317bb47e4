"""Portraits: a model photographed close up and given the ink outline of the drawn icons."""
import numpy as np
from PIL import Image, ImageFilter

from output.camera import Camera, Subject

INK = (18, 50, 61)
OUTLINE_SHARE = 0.036


def portrait(subject, size=192, turn=30, pitch=14, closeness=0.0, fill_light=0.3):
    """`closeness` adds perspective, so that a long animal's head fills the picture and its tail recedes."""
    camera = Camera(size * 2, size * 2, pitch)
    subject = _in_perspective(subject.turned(turn), camera, closeness)
    picture = camera.frame(subject.positions, 0.97 - 2 * OUTLINE_SHARE).shoot(subject, shadow=False, fill_light=fill_light)
    return _outlined(picture, 2 * 192 * OUTLINE_SHARE * (size / 192) ** 0.5).reduce(2)


def silhouette(picture):
    shape = Image.new('RGBA', picture.size, INK)
    shape.putalpha(picture.getchannel('A'))
    return shape


def _in_perspective(subject, camera, closeness):
    seen = subject.positions @ camera.axes.T
    low, high = seen.min(axis=0), seen.max(axis=0)
    centre = (low + high) / 2
    shrink = 1 / (1 + closeness * (seen[:, 2:] - low[2]) / max(high - low))
    seen = np.hstack([(seen[:, :2] - centre[:2]) * shrink, -shrink if closeness else seen[:, 2:]])
    return Subject(seen @ camera.axes, subject.normals, subject.shades, subject.colors, subject.glows)


def _outlined(picture, width):
    # A blur that is cut off low grows the silhouette evenly and rounds its corners.
    spread = picture.getchannel('A').filter(ImageFilter.GaussianBlur(width * 0.55))
    outline = Image.new('RGBA', picture.size, INK)
    outline.putalpha(spread.point(lambda alpha: max(0, min(255, (alpha - 7) * 42))))
    outline.alpha_composite(picture)
    return outline
