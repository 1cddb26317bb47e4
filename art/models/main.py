"""Run by Blender: writes the chosen models to assets/models, checks them, and draws sheets to artifacts/sheets.

Without names everything is made. The word `clips` among the names adds strips of the chosen models' clips.
"""
import sys
from itertools import groupby
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))

import catalogue
import portraits
import review
from checks import budgets, motion, solids
from output import glb
from workshop import REPOSITORY, far_mesh_of, mesh_of

MODELS = REPOSITORY / 'assets/models'
PICTURES = REPOSITORY / 'assets/pictures'
SHEETS = REPOSITORY / 'artifacts/sheets'


def main(wanted):
    chosen = [m for m in catalogue.MODELS if not wanted or {m.folder, m.name, m.path} & wanted]
    if not chosen:
        sys.exit(f'No model or folder is called {", ".join(wanted)}.')
    for model in chosen:
        write_model(model)
    for rig in catalogue.RIGS:
        if any(model.rig is rig for model in chosen):
            glb.write(MODELS / f'skeletons/{rig.skeleton.name}.glb', skeleton=rig.skeleton, clips=rig.clips)
    draw_sheets(chosen)
    if 'clips' in wanted or not wanted:
        for name, model in {m.rig.skeleton.name: m for m in reversed(chosen) if m.rig}.items():
            review.strips_of(model).save(SHEETS / f'clips_{name}.png')
    if faults := [f'{m.path} {fault}.' for m in chosen for check in (budgets, solids, motion) for fault in check.faults(m)]:
        sys.exit('\n'.join(faults))
    print(f'{len(chosen)} models, no faults.')


def write_model(model):
    if model.is_shown:
        glb.write(MODELS / f'{model.path}.glb', mesh_of(model.path), model.tints, model.rig and model.rig.skeleton)
    if model.has_far_twin:
        glb.write(MODELS / f'{model.path}_far.glb', far_mesh_of(model.path))
    for path, picture in portraits.pictures_of(model):
        (PICTURES / path).parent.mkdir(parents=True, exist_ok=True)
        picture.save(PICTURES / f'{path}.png', optimize=True)


def draw_sheets(models):
    SHEETS.mkdir(parents=True, exist_ok=True)
    for folder, group in groupby(sorted(models, key=lambda m: m.folder), lambda m: m.folder):
        group = list(group)
        # A few models must not take the place of their folder's sheet, which the docs are made from.
        is_whole = len(group) == sum(m.folder == folder for m in catalogue.MODELS)
        for name, picture in review.sheets_of(folder, group):
            picture.save(SHEETS / f'{name}{"" if is_whole else "_some"}.png')


main(set(sys.argv[sys.argv.index('--') + 1 :]))
