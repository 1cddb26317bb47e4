"""Things that stand on the map. Each is painted with its foot at the origin and lit from the top left."""

from dataclasses import dataclass
from typing import Callable


@dataclass(frozen=True)
class Prop:
    """A painter `paint(pen, rng)` and the room that it needs. Flat props lie under all standing ones."""

    paint: Callable
    radius: float
    height: float
    is_flat: bool


def prop(radius, height, is_flat=False):
    return lambda paint: Prop(paint, radius, height, is_flat)


def tinted_prop(radius, height, is_flat=False):
    """For a painter `paint(pen, rng, tones)`: calling the result with tones gives the prop."""
    return lambda paint: lambda tones: Prop(lambda pen, rng: paint(pen, rng, tones), radius, height, is_flat)
