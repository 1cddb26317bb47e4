"""What is left of a point of interest that has been used up. Those that are carried off whole have none."""
from functools import partial

from kit.geo import Geo, join
from kit.model import models
from kit.shapes import lathe, polar, stain, vessel
from scenery import places, plants
from scenery.props import driftwood, stump
from scenery.rocks import rock


def rubble(tone):
    pieces = ((0.8, 0, 0), (0.4, 0.52, 40), (0.3, 0.55, 170), (0.24, 0.6, 280))
    return join(*(rock((s, s * 0.85, s * 0.45), a, tone).at(*polar(r, a), rz=a) for s, r, a in pieces))


def cut_bamboo():
    return join(
        *(
            lathe([(0.065, 0), (0.065, 0.22 + 0.07 * k)], 'leaf', 5, (False, True)).at(*polar(0.22, 72 * k + 15))
            for k in range(5)
        )
    )


LEFTOVERS = {
    'liana': partial(places.lianas, is_spent=True),
    'palm': partial(plants.palm, 2.1, 0.35, 5, 6),
    'bananaTree': lambda: plants.banana_plant(2).at(s=(0.85, 0.85, 1.25)),
    'flotsam': lambda: driftwood(1.2).at(-0.2, 0.6),
    'smallfishingspot': partial(places.fishing_spot, 1, is_spent=True),
    'bigfishingspot': partial(places.fishing_spot, 1.5, is_spent=True),
    'bamboo': cut_bamboo,
    'herbPatch': partial(stain, 0.62, 'dirt_d', 1),
    'berryBush': partial(plants.shrub, 1.0, 3, plants.DARK),
    'resinTree': partial(places.resin_tree, is_spent=True),
    'ironVein': partial(rubble, 'mountain'),
    'altar': partial(places.altar, is_spent=True),
    'fallenTree': partial(stump, 0.3, 0.3),
    'clayPit': lambda: vessel(
        [(0.9, -0.02), (0.72, 0.16), (0.58, 0.15), (0.42, 0.03)], ['clay_d', 'clay', 'clay_deep'], 'clay_d', 11
    ),
    'cactus': partial(places.fruit_cactus, is_spent=True),
    'sunstoneRock': partial(rubble, 'desert'),
    'coalSeam': partial(rubble, 'beach'),
    'obsidianSpire': partial(rubble, 'volcano'),
}
MODELS = models('places', 'prop', {f'poi_{name}_spent': make for name, make in LEFTOVERS.items()})
MODELS += models('places', 'prop', {'knowledge_spent': partial(places.shrine, 'ruin_d', Geo)})
