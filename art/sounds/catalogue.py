"""The list of all sounds, which the modules of effects, ambience and music fill."""

from dataclasses import dataclass
from typing import Callable

from kit import meter

# The game plays effects at half their level, music at 0.6 and ambience at a tenth. In LUFS:
FAINT, SOFT, CLEAR, LOUD = -23, -18, -14, -11
MUSIC, AMBIENCE = -24, -16

SOUNDS = {}


@dataclass(frozen=True)
class Sound:
    """A recipe for a wave and how loud it is to be. A loop is stereo, an effect mono."""

    name: str
    make: Callable
    loudness: float
    loops: bool

    @property
    def folder(self):
        return self.name.split('/')[0]

    def measure(self, wave):
        return meter.overall(wave) if self.loops else meter.loudest(wave)


def add(name, make, loudness, takes=1, loops=False):
    """Several takes are numbered from 0 and differ by chance."""
    for take in [name] if takes == 1 else [f'{name}_{number}' for number in range(takes)]:
        SOUNDS[take] = Sound(take, make, loudness, loops)


def folder(path, loops=False):
    """A decorator that lists a recipe in this folder under its own name."""

    def listed(loudness, takes=1):
        def register(make):
            add(f'{path}/{make.__name__}', make, loudness, takes, loops)
            return make

        return register

    return listed
