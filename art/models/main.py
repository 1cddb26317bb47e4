"""Run by Blender: writes the chosen models to assets/models, checks their budgets, and draws sheets to artifacts/sheets."""
import sys
from itertools import groupby
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))

import budgets
import catalogue
import review
from output import glb
from workshop import REPOSITORY, far_mesh_of, mesh_of

MODELS = REPOSITORY / 'assets/models'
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
    if faults := list(budgets.faults(chosen)):
        sys.exit('\n'.join(faults))
    print(f'{len(chosen)} models, all within their budgets.')


def write_model(model):
    glb.write(MODELS / f'{model.path}.glb', mesh_of(model.path), model.tints, model.rig and model.rig.skeleton)
    if model.has_far_twin:
        glb.write(MODELS / f'{model.path}_far.glb', far_mesh_of(model.path))


def draw_sheets(models):
    SHEETS.mkdir(parents=True, exist_ok=True)
    for folder, group in groupby(sorted(models, key=lambda m: m.folder), lambda m: m.folder):
        for name, picture in review.sheets_of(folder, list(group)):
            picture.save(SHEETS / f'{name}.png')


main(set(sys.argv[sys.argv.index('--') + 1 :]))
