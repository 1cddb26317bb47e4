"""What a model must keep to: its triangle budget, no holes, and clips that neither jump nor sink into the ground."""
import numpy as np
from mathutils.bvhtree import BVHTree

from kit.model import BUDGETS, FAR_SHARE
from output.camera import Camera
from people import castaway
from workshop import BY_PATH, far_mesh_of, mesh_of, subject_of

# The share of a model's picture in which the inside of a face may be nearest. Leaves are open along their notches.
MOST_HOLES, MOST_HOLES_IN_SCENERY = 0.005, 0.015
DEEPEST_DIP = 0.07


def faults(models):
    for model in models:
        yield from _budget_faults(model)
        paths = castaway.wearing(model) if _is_body_part(model) else [model.path]
        if (share := _share_of_holes(subject_of(*paths))) > (
            MOST_HOLES if model.kind in ('person', 'animal', 'robot') else MOST_HOLES_IN_SCENERY
        ):
            yield f'{model.path} is open or inside out in {share:.1%} of its picture.'
        if model.kind == 'animal' or model.name == 'male_head_0':
            yield from _clip_faults(model, paths)
    if any(_is_body_part(model) for model in models):
        yield from _outfit_faults()


def _budget_faults(model):
    count = mesh_of(model.path).triangle_count
    if count > BUDGETS[model.kind]:
        yield f'{model.path} has {count} triangles; a {model.kind} may have {BUDGETS[model.kind]}.'
    if model.has_far_twin and (far := far_mesh_of(model.path).triangle_count) > count * FAR_SHARE:
        yield f'{model.path}_far has {far} of {count} triangles; it may have {FAR_SHARE:.0%}.'


def _share_of_holes(subject):
    """Looks from the game camera's height, from four sides. The game draws no face from behind."""
    seen = holes = 0
    for turn in (20, 110, 200, 290):
        triangles = (subject.turned(turn).positions @ Camera(1, 1, 50).axes.T).reshape(-1, 3, 3)
        facing = np.cross(triangles[:, 1] - triangles[:, 0], triangles[:, 2] - triangles[:, 0])[:, 2] < 0
        front, back = (
            BVHTree.FromPolygons(t.reshape(-1, 3).tolist(), np.arange(t.size // 3).reshape(-1, 3).tolist())
            for t in (triangles[facing], triangles[~facing])
        )
        low, high = triangles.min(axis=(0, 1)), triangles.max(axis=(0, 1))
        for x in np.linspace(low[0], high[0], 40):
            for y in np.linspace(low[1], high[1], 40):
                outside, inside = (tree.ray_cast((x, y, low[2] - 1), (0, 0, 1))[3] or np.inf for tree in (front, back))
                seen += min(outside, inside) < np.inf
                holes += inside < outside - 0.002
    return holes / seen


def _clip_faults(model, paths):
    for clip in model.rig.clips:
        frames = [subject_of(*paths, pose=clip.pose_at(float(t))).positions for t in np.linspace(0, 1, 13)]
        if clip.loop and not np.allclose(frames[0], frames[-1], atol=0.002):
            yield f'{model.path} jumps where {clip.name} repeats.'
        if (dip := -min(frame[:, 2].min() for frame in frames)) > DEEPEST_DIP:
            yield f'{model.path} sinks {dip:.2f} m into the ground in {clip.name}.'


def _is_body_part(model):
    return model.folder in ('castaway', 'wear')


def _outfit_faults():
    """Parts combine freely, so the heaviest of each kind must fit the budget together."""
    counts = {m.name: mesh_of(m.path).triangle_count for m in BY_PATH.values() if _is_body_part(m)}
    for sex in castaway.SEXES:
        heaviest = [max((n for n in counts if n.startswith(f'{sex}_{part}_')), key=counts.get) for part in castaway.PARTS]
        if (total := sum(counts[name] for name in heaviest)) > BUDGETS['person']:
            parts = ', '.join(f'{name} ({counts[name]})' for name in heaviest)
            yield f'{parts} come to {total} triangles; a person may have {BUDGETS["person"]}.'
