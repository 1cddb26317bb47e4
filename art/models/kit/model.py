"""What the catalogue knows of a model."""
from dataclasses import dataclass, field
from typing import Callable

from kit.geo import Geo

# The most triangles that a model of each kind may have. A castaway's five parts count together as one person.
BUDGETS = {'person': 3200, 'animal': 1300, 'robot': 2300, 'prop': 2000, 'hut': 2400, 'plant': 950, 'rock': 600, 'item': 700, 'wonder': 3100}

# A cheap twin has at most this share of its model's triangles.
FAR_SHARE = 0.7


@dataclass
class Model:
    path: str
    make: Callable[[], Geo]
    kind: str
    rig: object = None
    has_far_twin: bool = False
    smooth: float = 0
    """Edges flatter than this many degrees are shaded softly."""
    tints: dict = field(default_factory=dict)
    """The swatch that each of the materials eye, skin and hair shows until the game chooses another."""
    on_ground: bool = True
    is_shown: bool = True
    """Whether the game has the model itself, and not only pictures of it or larger models that it is part of."""

    @property
    def folder(self):
        return self.path.split('/')[0]

    @property
    def name(self):
        return self.path.split('/')[-1]


def models(folder, kind, makers, hidden=(), **options):
    return [Model(f'{folder}/{name}', make, kind, is_shown=name not in hidden, **options) for name, make in makers.items()]


def named(folder, kind, *makers):
    """Models that bear the names of the functions that make them."""
    return models(folder, kind, {make.__name__: make for make in makers})
