"""Equipment that replaces a part of the castaway, as <sex>_<part>_<item>."""
from functools import partial

from kit.foliage import frond
from kit.geo import join
from people import hair, hats, legs
from people.castaway import SEXES, part
from people.torsos import backpack, belt, bracers, necklace, pauldrons, pouch, scarf, torso


def under(hat, sex, colors=hair.TINTED):
    return join((hair.short if sex == 'male' else hair.shoulder_long)(colors), hat()).bone('Head')


def _leaf_collar(sex):
    leaves = [
        frond(0.22, 0.07, -14, -66, ('leaf_hi', 'leaf', 'leaf_d'), 2, 0.9, 0.15, 0.012).at(0, 0.06, 0.955).at(rz=45 * k)
        for k in range(8)
    ]
    return join(*leaves).bone('Chest')


def _wardrobe(sex):
    top = partial(partial, torso, sex)
    return {
        'hair': {
            'Bandana': partial(under, hats.bandana, sex),
            'StrawHat': partial(under, hats.straw_hat, sex),
            'WolfHood': lambda: join(hair.shell(hair.TINTED[0], 1.06), hats.wolf_hood()).bone('Head'),
            'ChitinHelm': partial(under, hats.chitin_helm, sex),
            'IslandCrown': partial(under, hats.island_crown, sex),
        },
        'torso': {
            'LeafShirt': top('leaf_d', 'leaf', belt('rope', None), _leaf_collar, stripe='leaf_deep', sleeves=None),
            'LeatherVest': top(
                'wood_d',
                'wood_deep',
                belt(),
                pouch,
                pauldrons('coral', 'coral_d'),
                bracers('wood_deep'),
                front='cream',
                torn=False,
            ),
            'ChitinArmor': top(
                'orange',
                'orange_d',
                belt('clay_deep', 'danger'),
                pauldrons('orange', 'orange_d'),
                bracers('orange_d'),
                stripe='orange_d',
                sleeves=None,
            ),
            'EmberMail': top(
                'coral_d', 'ash_d', belt('ash_d'), pauldrons('ash', 'fire_d'), necklace('fire'), stripe='coral', sleeves='long'
            ),
            'NpcTorso03': top('cream_d', 'straw_d', belt(), scarf('water_d'), backpack()),
        },
        'pants': {
            'ClothShorts': partial(legs.shorts, 'foam', 'water_d'),
            'LeatherTrousers': partial(legs.trousers, 'wood_d', 'straw'),
            'EmberGreaves': partial(legs.trousers, 'ash_d', knee_pad='fire_d'),
        },
        'boots': {
            'Sandals': partial(legs.sandals, 'leaf_d', 'straw_hi'),
            'LeatherBoots': partial(legs.boots, 'wood', 'cream', top=0.27),
            'EmberBoots': partial(legs.boots, 'ash_d', 'coral_d', 'lava', 0.28, 'ash'),
        },
    }


MODELS = [
    part(f'wear/{sex}_{name}_{item}', sex, make)
    for sex in SEXES
    for name, items in _wardrobe(sex).items()
    for item, make in items.items()
]
