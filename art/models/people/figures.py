"""Traders and the people of the story: one model each, on the castaway's skeleton."""
from kit.geo import join
from kit.model import models
from people import hair, hats, heads, legs
from people.body import FAIR, TANNED
from people.torsos import backpack, belt, bracers, necklace, pauldrons, pouch, sash, torso
from people.wear import under
from rigs.humanoid_clips import HUMANOID

GREY, BLACK, RED = ('steam', 'fur_hi'), ('hair_dark', 'ink'), ('rust', 'clay_deep')


def shell_trader():
    return join(
        heads.head(heads.grin, heads.lashes, heads.earrings, skin=TANNED, iris='wood_d', brows='hair_dark'),
        under(lambda: hats.straw_hat('pink_d', brim=0.43), 'female', BLACK),
        torso('female', 'pink_d', 'pink', sash('gold', 'gold_d'), necklace('white'), bracers('gold'), skin=TANNED, sleeves=None),
        legs.skirt(('water', 'water_d'), 'water_deep', TANNED),
        legs.sandals(skin=TANNED),
    )


def errand_trader():
    return join(
        heads.head(heads.smile, heads.moustache('rust'), skin=FAIR, iris='leaf_d', brows='rust'),
        under(hats.top_hat, 'male', RED),
        torso(
            'male',
            'cactus_d',
            'leaf_deep',
            belt(),
            pouch,
            backpack('wood', 'gold'),
            skin=FAIR,
            front='gold',
            sleeves='long',
            torn=False,
        ),
        legs.trousers('straw_d', skin=FAIR),
        legs.boots(),
    )


def captain():
    return join(
        heads.head(
            heads.beard('steam', 0.17), heads.eye_patch, skin=FAIR, iris='water_d', brows='steam', brow_height=0.016, frown=0.2
        ),
        under(hats.tricorn, 'male', GREY),
        torso(
            'male', 'navy', 'gold_d', belt(), pauldrons('gold', 'gold_d'), skin=FAIR, front='cream', sleeves='long', torn=False
        ),
        legs.trousers('cream_d', skin=FAIR),
        legs.boots('ink', 'ash', 'ash_d', 0.28),
    )


def scientist():
    return join(
        heads.head(heads.smirk, heads.freckles, heads.lashes, skin=FAIR, iris='leaf_d', brows='rust'),
        hair.braids(RED),
        hats.goggles().bone('Head'),
        torso(
            'female',
            'white',
            'metal_hi',
            belt('metal_d', 'metal_hi'),
            pouch,
            skin=FAIR,
            front='water_d',
            sleeves='long',
            torn=False,
        ),
        legs.trousers('metal_d', skin=FAIR),
        legs.boots('gold_d', 'gold', 'ink'),
    )


def elder():
    return join(
        heads.head(heads.smirk, heads.lashes, heads.wrinkles, skin=TANNED, iris='wood_d', brows='steam'),
        under(hats.wreath, 'female', GREY),
        torso('male', 'straw', 'straw_d', sash('water', 'water_d'), bracers('water'), skin=TANNED, stripe='rust', sleeves=None),
        legs.skirt(('leaf_d', 'leaf'), 'wood_d', TANNED),
        legs.sandals(skin=TANNED),
    )


def hermit():
    return join(
        heads.head(heads.beard('rock', 0.34), heads.spectacles, skin=FAIR, iris='wood_d', brows='rock_d', brow_height=0.016),
        under(hats.leaf_hat, 'female', ('rock', 'rock_d')),
        torso('male', 'straw_d', 'wood_d', belt('rope', None), pouch, skin=FAIR, sleeves='long'),
        legs.shorts('ruin_deep', 'ruin_d', FAIR),
        legs.wraps('cream_d', 'wood_d'),
    )


FIGURES = {
    'shell_trader': shell_trader,
    'errand_trader': errand_trader,
    'captain': captain,
    'scientist': scientist,
    'elder': elder,
    'hermit': hermit,
}
# The diary and the trader's screen show their portraits.
PORTRAYED = ('shell_trader', 'captain', 'elder', 'hermit')

MODELS = models('figures', 'person', FIGURES, PORTRAYED, rig=HUMANOID, smooth=38)
