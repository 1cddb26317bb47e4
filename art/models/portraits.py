"""The pictures that are photographed from models, by their path under assets/pictures."""
from output.portrait import portrait, silhouette
from people import castaway
from rigs.humanoid import solve
from rigs.humanoid_clips import HUMANOID
from workshop import subject_of

# How much larger than life the head is, by skeleton: a face must be known at 44 pixels.
HEAD_SIZES = {
    'beast': 1.45,
    'lizard': 1.35,
    'snake': 1.2,
    'crab': 1.2,
    'arachnid': 1.4,
    'spider': 1.4,
    'creeper': 1.4,
    'turtle': 1.4,
    'cub': 1.25,
    'bird': 1.25,
}
VIEWS = {'bird': dict(turn=40), 'crab': dict(turn=8, pitch=20, closeness=0.5)} | dict.fromkeys(
    ('arachnid', 'spider'), dict(turn=14, pitch=36, closeness=1.0)
)

# The parrot's portraits are drawn with the interface kit, Dr Pell speaks in bubbles, and errands are given by friends.
WITHOUT_PORTRAIT = ('parrot', 'scientist', 'errand_trader')

# Skin and hair of the faces, one for each variant of each sex. The first is the player's, and matches the live figure.
LOOKS = {
    'male': [('skin', 'hair_brown'), ('skin', 'gold_d'), ('tan', 'hair_dark')],
    'female': [('skin', 'hair_brown'), ('skin', 'rust'), ('tan', 'hair_dark')],
}


def pictures_of(model):
    """Yields (path, picture)."""
    if model.folder in ('enemies', 'pets', 'figures') and model.name not in WITHOUT_PORTRAIT:
        picture = _head(model.path) if model.rig is HUMANOID else _whole_animal(model)
        yield f'portraits/{model.name}', picture
        if model.name == 'shell_trader':
            yield f'portraits/{model.name}_speaking', _speaking(model)
        if model.folder == 'pets':
            yield f'portraits/{model.name}_unknown', silhouette(picture)
    elif model.folder == 'castaway' and '_head_' in model.name:
        sex, _, variant = model.name.split('_')
        yield f'portraits/castaway_{sex}_{variant}', _castaway(sex, variant)
    elif model.folder == 'wear' and '_hair_' in model.name:
        sex, _, headwear = model.name.split('_')
        for variant in range(len(LOOKS[sex])):
            yield f'portraits/castaway_{sex}_{variant}_{headwear}', _castaway(sex, variant, hair=model.path)
    elif model.folder == 'hazards':
        yield f'hazards/{model.name}', portrait(subject_of(model.path, pose=_sprung(model)), pitch=30)
    elif model.name.startswith('building_'):
        yield f'buildings/{model.name}', portrait(subject_of(model.path), 256, pitch=28, turn=24)
    elif model.name.startswith(('chest_', 'poi_suitcase', 'poi_lockedChest')):
        for state, t in (('closed', 0), ('open', 1)):
            yield f'chests/{model.name}_{state}', portrait(
                subject_of(model.path, pose=model.rig.clip('open').pose_at(t)), 320, pitch=22
            )


def _castaway(sex, variant, **wear):
    tints = dict(zip(('skin', 'hair'), LOOKS[sex][int(variant)]))
    return _head(*(castaway.outfit(sex, variant) | wear).values(), tints=tints)


def _sprung(hazard):
    return hazard.rig.clip('trigger').pose_at(0.5) if hazard.name == 'hazard_spikeTrap' else None


def _whole_animal(model):
    is_enemy = model.folder == 'enemies'
    pose = model.rig.clip('combat_idle' if is_enemy else 'idle').pose_at(0.3)
    if model.rig.skeleton.name == 'crab':
        pose.turn('Arm_L', (-80, 0, -12))
        pose.turn('Arm_R', (-80, 0, 12))
    pose.scale('Head', [HEAD_SIZES.get(model.rig.skeleton.name, 1.2)] * 3)
    return portrait(
        subject_of(model.path, pose=pose),
        **dict(turn=24, closeness=1.5 if is_enemy else 0.8) | VIEWS.get(model.rig.skeleton.name, {}),
    )


def _speaking(model):
    """The whole person, large enough for the dialog box."""
    pose = HUMANOID.clip('talk').pose_at(0.3)
    pose.scale('Head', [1.25] * 3)
    picture = portrait(subject_of(model.path, pose=pose), 680, turn=24, pitch=6)
    return picture.crop(picture.getbbox())


def _head(*paths, tints=None):
    """A person's head alone: the rest of the body shrinks away into it."""
    pose = solve(dict(chin=0))
    pose.scale('Root', [0.01] * 3)
    pose.scale('Head', [100] * 3)
    pose.move('Head', (0, 0, -5))
    return portrait(subject_of(*paths, pose=pose, tints=tints), turn=14, pitch=2, fill_light=0.75)
