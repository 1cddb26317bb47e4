"""Builds each model's mesh once, for all who need it."""
from functools import cache
from pathlib import Path

import catalogue
from kit import detail
from output import mesh
from output.camera import Subject
from people import castaway

REPOSITORY = Path(__file__).resolve().parents[2]
BY_PATH = {model.path: model for model in catalogue.MODELS}


@cache
def mesh_of(path):
    model = BY_PATH[path]
    return mesh.build(model.make(), model.smooth, model.on_ground)


@cache
def far_mesh_of(path):
    with detail.low():
        return mesh.build(BY_PATH[path].make(), top_only=True)


def subject_of(*paths, pose=None, tints=None):
    """The models as one subject; those with a rig stand in the given pose, or as their first clip begins."""
    rig = BY_PATH[paths[0]].rig
    pose = pose or (rig and rig.clips[0].pose_at(0))
    return Subject.together([Subject.of(mesh_of(path), BY_PATH[path].tints | (tints or {}), pose) for path in paths])


def dressed(model, pose=None):
    """The model as a subject; a part of the castaway comes with the rest of a body."""
    return subject_of(*(castaway.wearing(model) if castaway.is_part(model) else [model.path]), pose=pose)
