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
_SKULL = [
    (1.0, 0.1, 0.1, -0.012),
    (1.035, 0.165, 0.16, -0.016),
    (1.1, 0.212, 0.2, -0.01),
    (1.2, 0.234, 0.215, 0),
    (1.3, 0.234, 0.218, 0.004),
    (1.39, 0.207, 0.196, 0.008),
    (1.455, 0.14, 0.135, 0.01),
    (1.485, 0.05, 0.05, 0.01),
]


def skull(size, color):
    """Larger than 1 it is the shell that hair, beards and caps are cut from."""
    return stack(
        [(SKULL_CENTRE + (z - SKULL_CENTRE) * size, x * size, y * size, shift) for z, x, y, shift in _SKULL], color, 14, 2.25
    )
