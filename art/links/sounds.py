"""Which sound belongs to which link."""

import sys

from link_file import ASSETS, names_what_is_made

INTERFACE = {
    'BattleStart': 'interface/battle_start',
    'ButtonClick': 'interface/click',
    'CombatActionFail': 'interface/action_refused',
    'CombatActionReady': 'interface/action_ready',
    'CombatActionTrigger': 'interface/action_trigger',
    'CombatCrit': 'battle/critical',
    'CombatDodge': 'battle/dodge',
    'Construct': 'interface/construct',
    'EnemyKillExplosion': 'battle/vanish',
    'HealingBuff': 'interface/heal',
    'InventoryTrash': 'interface/trash',
    'InventoryUseFood': 'interface/eat',
    'InventoryUseItem': 'interface/use_item',
    'ItemBreaks': 'interface/item_breaks',
    'MainHudClose': 'interface/menu_close',
    'MainHudOpen': 'interface/menu_open',
    'MessageIncome': 'interface/message',
    'MinimapUnlockObjectives': 'interface/objective',
    'ObjectivesFailed': 'interface/no_star',
    'ObjectivesSucceed': 'interface/star',
    'OpenChest': 'interface/open_chest',
    'PetGenericFeed': 'interface/feed_pet',
    'PetGenericLevelUp': 'interface/pet_level_up',
    'PetGenericUnlock': 'interface/pet_unlock',
    'Pickup': 'interface/pickup',
    'Premium_buy': 'interface/purchase',
    'Premium_receive': 'interface/gems_in',
    'Premium_spend': 'interface/gems_out',
    'ReceiveDebuff': 'interface/debuff',
    'RepairItem': 'interface/repair',
    'RewardingJingle': 'interface/fanfare',
    'ScreenOpenPopup': 'interface/popup',
    'ScreenUnlock': 'interface/unlock',
    'UI020_quest_diary_task_unlock_sfx': 'interface/task_done',
    'UI021_quest_diary_chapter_new_sfx': 'interface/new_chapter',
    'UI022_quest_diary_page_switch_sfx': 'interface/page',
    'UI027_autofarm_minievent_positiv': 'interface/good_event',
    'UI028_autofarm_minievent_negativ': 'interface/bad_event',
    'UI029_autofarm_success': 'interface/success',
    'UI030_autofarm_failure': 'interface/failure',
    'XPIndicator': 'interface/experience',
}

# Creatures that speak with a relative's voice; the others have their own.
KIN = dict(
    frilledLizard='lizard',
    cinderLizard='lizard',
    sandViper='snake',
    youngSnake='snake',
    rockCrab='crab',
    ashWolf='wolf',
    wolf_unique='wolf_boss',
    gatekeeper='sentinel_boss',
)
GAITS = dict(
    crab='claws',
    spider='claws',
    scorpion='claws',
    lizard='paws',
    wolf='paws',
    boar='hooves',
    snake='scales',
    sentinel='pistons',
    robot='pistons',
    snapVine='scales',
    piglet='hooves',
    turtle='paws',
    monkey='paws',
    gecko='paws',
    otter='paws',
    wolfPup='paws',
    toucan='wings',
)
# Plain attacks have no sound of their own, and so get that of whoever strikes.
PLAIN = {'Default', 'Bite', 'Peck', 'Pinch', 'Punch', 'Scratch', 'Snap'}


def sound_links(enemies, pets, actions):
    for key, name in INTERFACE.items():
        yield 'Sfx', key, dict(AudioClip=_takes(name))
    for key in enemies:
        yield 'Participant', key, _creature(key)
    for key in pets:
        voice = _creature(key)
        yield 'Pet', key, voice | dict(HappySound=voice['CombatVictoryClips'])
    for key in sorted(set(actions) - PLAIN):
        name = ''.join(f'_{letter.lower()}' if letter.isupper() else letter for letter in key).lstrip('_')
        if _find_takes(f'battle/{name}') or not names_what_is_made('CombatActionResourceLink', key, 'CombatAttackClips'):
            yield 'CombatAction', key, dict(CombatAttackClips=_takes(f'battle/{name}'))
    for key in ('Default', 'PlayerCharacter', 'CoopCharacter'):
        yield 'PlayerCharacter', key, _person()
    yield 'Participant', 'Default', _person()


def _creature(key):
    name = key.split('_', 1)[1]
    voice = KIN.get(name, name)
    gait = GAITS.get(voice.removesuffix('_boss')) or sys.exit(f'{key} needs a relative in KIN, or a gait in GAITS.')
    attack, hurt, call, defeat = (f'animals/{voice}_{mood}' for mood in ('attack', 'hurt', 'call', 'defeat'))
    return _fighter(attack, hurt, call, defeat, gait, call)


def _person():
    return _fighter('battle/blow', 'battle/hurt', 'battle/cheer', 'battle/fall', 'boots', 'battle/taunt')


def _fighter(attack, hurt, victory, defeat, gait, taunt):
    names = dict(
        Attack=attack,
        ReceiveDamage=hurt,
        Victory=victory,
        Defeat=defeat,
        Miss='battle/miss',
        Move=f'steps/run_{gait}',
        Notify=taunt,
    )
    return {f'Combat{moment}Clips': _takes(name) for moment, name in names.items()}


def _takes(name):
    return _find_takes(name) or sys.exit(f'This sound has to be made first: {name}')


def _find_takes(name):
    files = sorted([*ASSETS.glob(f'sounds/{name}.ogg'), *ASSETS.glob(f'sounds/{name}_[0-9].ogg')])
    return [file.relative_to(ASSETS).with_suffix('').as_posix() for file in files]
