"""The castaway: five parts in three variants for each sex, all on the humanoid skeleton."""
from kit.model import Model
from people import hair, heads, legs, torsos
from rigs.humanoid_clips import HUMANOID

SEXES = ('male', 'female')
PARTS = {
    'head': heads.variants,
    'hair': hair.variants,
    'torso': torsos.variants,
    'pants': legs.pants_variants,
    'boots': legs.boots_variants,
}
TINTS = {'male': dict(eye='water_d', skin='skin', hair='hair_brown'), 'female': dict(eye='wood_d', skin='tan', hair='hair_dark')}


def outfit(sex, variant):
    return {part: f'castaway/{sex}_{part}_{variant}' for part in PARTS}


def is_part(model):
    return model.folder in ('castaway', 'wear')


def wearing(model):
    """The first outfit, with this part in its place."""
    sex, name = model.name.split('_')[:2]
    return list((outfit(sex, 0) | {name: model.path}).values())


def part(path, sex, make):
    return Model(path, make, 'person', HUMANOID, smooth=38, tints=TINTS[sex])


MODELS = [
    part(f'castaway/{sex}_{name}_{number}', sex, make)
    for sex in SEXES
    for name, variants in PARTS.items()
    for number, make in enumerate(variants(sex))
]
