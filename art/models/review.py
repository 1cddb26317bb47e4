"""The sheets that each folder of models is judged by."""
from output import sheets
from output.camera import Subject
from people import castaway
from rigs.humanoid import RIGHT_GRIP
from rigs.humanoid_clips import HUMANOID
from workshop import dressed, far_mesh_of, subject_of


def sheets_of(folder, models):
    """Yields (name, picture)."""
    if folder == 'castaway':
        yield folder, _castaway_sheet()
    else:
        yield folder, sheets.contact_sheet(
            {m.name: dressed(m) for m in models},
            12 if len(models) > 60 else 8 if len(models) > 24 else 6 if len(models) > 8 else 4,
        )
    if twins := {m.name: Subject.of(far_mesh_of(m.path), {}) for m in models if m.has_far_twin}:
        yield folder + '_far', sheets.contact_sheet(twins, 12)


def strips_of(model):
    """The clips of the model's rig, played by it. People play them as the castaway, with a machete."""
    if model.rig is not HUMANOID:
        return sheets.clip_strips(model.rig.clips, lambda pose: subject_of(model.path, pose=pose))
    parts, machete = list(castaway.outfit('male', 0).values()), subject_of('items/item_HANDS_Machete')
    return sheets.clip_strips(
        HUMANOID.clips, lambda pose: Subject.together([subject_of(*parts, pose=pose), machete.moved(pose.matrix(RIGHT_GRIP))])
    )


def _castaway_sheet():
    people = {f'{sex} {k}': subject_of(*castaway.outfit(sex, k).values()) for sex in castaway.SEXES for k in range(3)}
    people |= {f'{label}, back': subject.turned(190) for label, subject in people.items()}
    return sheets.contact_sheet(people, 6)
