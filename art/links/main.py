"""Gives every definition of the sample data a resource link with its pictures and sounds; fails for one that lacks them."""
import json
import sys

from link_file import ASSETS, is_made, names_what_is_made, set_fields
from sounds import sound_links

BALANCING = ASSETS.parent / 'src/server/data/balancing'
BUFF_CATEGORIES = {'food': 'food', 'injury': 'bandage'}
BUILDING_FUNCTIONS = {
    'workbench': 'craft',
    'campfire': 'soup',
    'shelter': 'sleep',
    'storage': 'chest',
    'watersupply': 'water',
    'field': 'leaf',
    'expeditioncamp': 'map',
    'cage': 'paw',
}
CURRENCY_KINDS = {'shells': 'Shells', 'coop': 'CoopCoins', 'shards': 'PetShard'}
FOOD_JOBS = {'job_bananas', 'job_berries'}
HAZARD_SIZES = {
    'hazard_spikeTrap': 'Medium',
    'hazard_snapVine': 'Medium',
    'hazard_bomb': 'Medium',
    'hazard_mushrooms': 'Large',
    'hazard_spiderNest': 'Large',
    'hazard_quicksand': 'Large',
    'hazard_lavaVent': 'Large',
}


def picture(path):
    return f'pictures/{path}'


def without_settled(kind, key, fields):
    """Leaves out the single pictures that a link already has. Lists are written anew, since they grow."""
    return {
        name: value
        for name, value in fields.items()
        if isinstance(value, list) or not names_what_is_made(f'{kind}ResourceLink', key, name)
    }


def pictures_in(fields):
    for value in fields.values():
        yield from (name for name in (value if isinstance(value, list) else [value]) if name.startswith('pictures/'))


def definitions(name):
    return json.loads((BALANCING / f'{name}.json').read_text())


def types(name):
    return [definition['type'] for definition in definitions(name)]


def drawn(folder):
    """For what the code names, not the data: everything that has been drawn."""
    return sorted(path.stem for path in (ASSETS / 'pictures' / folder).glob('*.png'))


def definition_links():
    for key in types('items'):
        yield 'ItemIcons', key, dict(Icon=picture(f'items/{key}'))
    for key in types('skills'):
        yield 'Skill', key, dict(Type=key, Background=picture(f'skills/{key}'))
    for key in types('buffs'):
        # A battle shows the category's icon, so its own buffs are each a category.
        kind = key.split('_')[1]
        category = f'buffs/{key}' if kind == 'combat' else f'icons/{BUFF_CATEGORIES[kind]}'
        yield 'Buff', key, dict(Type=key, Icon=picture(f'buffs/{key}'), CategoryIcon=picture(category))
    for key in types('stances'):
        yield 'Stance', key, dict(Type=key, Icon=picture(f'stances/{key}'))
    for key in types('combat_actions'):
        yield 'CombatAction', key, dict(Type=key, ActiveIcon=picture(f'actions/{key}'))
    for key in types('enemies'):
        yield 'Participant', key, dict(Type=key, BattleStatusBarSprite=picture(f'portraits/{key}'))
    for key in types('pets'):
        face = picture(f'portraits/{key}')
        yield 'Pet', key, dict(
            Type=key, BattleStatusBarSprite=face, PetIcons=face, PetUnknownIcon=picture(f'portraits/{key}_unknown')
        )
    for key in types('hazards'):
        yield 'Hazard', key, dict(Type=key, Icon=picture(f'hazards/{key}'), Category=HAZARD_SIZES.get(key, 'Small'))
    for key in types('jobs'):
        yield 'Job', key, dict(Type=key, JobIcon=picture(f'jobs/{key}'), Category='Food' if key in FOOD_JOBS else 'Materials')
    for key in types('currencies'):
        kind = CURRENCY_KINDS[key.split('_')[0]]
        yield 'Currency', key, dict(
            Type=key, CurrencyId=key, CurrencyIcon=picture(f'currencies/{key}'), Currency=kind, AnimateLootType=kind
        )


def camp_links():
    for building in definitions('buildings'):
        key = building['type']
        function = BUILDING_FUNCTIONS[key.split('_')[-1].removeprefix('premium')]
        levels = [picture(f'buildings/{key}_{k + 1}') for k in range(len(building['levels']))]
        yield 'Building', key, dict(Type=key, FunctionIcon=picture(f'icons/{function}'), Icons=levels)
    # A family of chests looks like its first member.
    for family, key in {chest['family']: chest['type'] for chest in reversed(definitions('mystery_chests'))}.items():
        yield 'MysteryChestShopEntry', family, _chest(key)


def named_links():
    for key in drawn('knowledge'):
        icon = picture(f'knowledge/{key}')
        yield 'Knowledge', key, dict(Type=key, StageStartIcon=icon, Icon=icon, IconBig=icon)
    for key in drawn('perks'):
        yield 'Perk', key, dict(PerkIcon=picture(f'perks/{key}'))
    for key in drawn('quests'):
        yield 'Quests', key, dict(Type=key, QuestIcon=picture(f'quests/{key}'))
    yield 'PlayerCharacter', 'PlayerCharacter', dict(BattleStatusBarSprite=picture('portraits/castaway_female_0'))
    yield 'PlayerCharacter', 'CoopCharacter', dict(BattleStatusBarSprite=picture('portraits/castaway_female_1'))


def default_links():
    faces = [picture(f'portraits/castaway_{sex}_{variant}') for variant in range(3) for sex in ('female', 'male')]
    attributes = {f'{name}Icon': picture(f'attributes/{name}') for name in drawn('attributes')}
    yield 'Attribute', 'Default', attributes | dict(CoopCoinsIcon=picture('currencies/coop_coins'))
    yield 'Portraits', 'Default', dict(Portraits=faces)
    yield 'FriendErrands', 'Default', dict(FallbackProfileSprite=faces[0])
    yield 'PlayerCharacter', 'Default', dict(BattleStatusBarSprite=faces[0])
    yield 'Participant', 'Default', dict(BattleStatusBarSprite=picture('icons/danger'))
    yield 'MysteryChestShopEntry', 'Default', _chest('chest_captain')


def _chest(key):
    return dict(ChestClosed=picture(f'chests/{key}_closed'), ChestOpened=picture(f'chests/{key}_open'))


links = [*definition_links(), *camp_links(), *named_links(), *default_links()]
links = [(kind, key, without_settled(kind, key, fields)) for kind, key, fields in links]
missing = [name for _, _, fields in links for name in pictures_in(fields) if not is_made(name)]
if missing:
    sys.exit('These pictures have to be made first:\n  ' + '\n  '.join(missing))
links += sound_links(types('enemies'), types('pets'), types('combat_actions'))
for kind, key, fields in links:
    set_fields(f'{kind}ResourceLink', key, fields)
print(f'{len(links)} links.')
