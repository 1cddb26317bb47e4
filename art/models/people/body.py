"""What the parts of a person have in common: the skull and the skin's shades."""
from typing import NamedTuple

from kit.shapes import stack


class Skin(NamedTuple):
    base: str
    shade: str
    blush: str


TINTED = Skin('tint_skin', 'tint_skin_d', 'tint_skin_blush')
FAIR = Skin('skin', 'skin_d', 'blush')
TANNED = Skin('tan', 'tan_d', 'clay_d')

SKULL_CENTRE = 1.24
_SKULL = [(1.0, .1, .1, -.012), (1.035, .165, .16, -.016), (1.1, .212, .2, -.01), (1.2, .234, .215, 0), (1.3, .234, .218, .004),
          (1.39, .207, .196, .008), (1.455, .14, .135, .01), (1.485, .05, .05, .01)]


def skull(size, color):
    """Larger than 1 it is the shell that hair, beards and caps are cut from."""
    return stack([(SKULL_CENTRE + (z - SKULL_CENTRE) * size, x * size, y * size, shift) for z, x, y, shift in _SKULL], color, 14, 2.25)
