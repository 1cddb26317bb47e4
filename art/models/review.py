"""The sheets that each folder of models is judged by."""
from output import sheets
from output.camera import Subject
from people import castaway
from rigs.humanoid import RIGHT_GRIP
from workshop import BY_PATH, far_mesh_of, subject_of


def sheets_of(folder, models):
    """Yields (name, picture)."""
    if folder == 'castaway':
        yield from _castaway_sheets()
    elif folder == 'wear':
        yield folder, sheets.contact_sheet({m.name: subject_of(*_wearing(m)) for m in models})
    else:
        yield folder, sheets.contact_sheet({m.name: subject_of(m.path) for m in models}, 8 if len(models) > 15 else 5)
    if twins := {m.name: Subject.of(far_mesh_of(m.path), {}) for m in models if m.has_far_twin}:
        yield folder + '_far', sheets.contact_sheet(twins, 12)
    if folder in ('enemies', 'pets', 'hazards'):
        for model in {m.rig.skeleton.name: m for m in models if m.rig}.values():
            yield 'clips_' + model.name, sheets.clip_strips(model.rig.clips, lambda pose: subject_of(model.path, pose=pose))


def outfit(sex, variant):
    return {part: f'castaway/{sex}_{part}_{variant}' for part in castaway.PARTS}


def _wearing(model):
    sex, part = model.name.split('_')[:2]
    return (outfit(sex, 0) | {part: model.path}).values()


def _castaway_sheets():
    people = {f'{sex} {k}': subject_of(*outfit(sex, k).values()) for sex in castaway.SEXES for k in range(3)}
    people |= {f'{label}, back': subject.turned(150) for label, subject in people.items()}
    yield 'castaway', sheets.contact_sheet(people, 6)

    parts = list(outfit('male', 0).values())
    machete = subject_of('items/machete')

    def armed(pose):
        return Subject.together([subject_of(*parts, pose=pose), machete.moved(pose.matrix(RIGHT_GRIP))])

    yield 'clips_castaway', sheets.clip_strips(BY_PATH[parts[0]].rig.clips, armed)
