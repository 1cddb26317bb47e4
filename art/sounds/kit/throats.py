"""Voices of animals: a buzzing source, coloured by the resonances of a mouth that opens and closes."""

import numpy as np

from kit.waves import curve, faded, full, hiss, phase, swelled, tone, wander

# The first three resonances of a mouth of human size.
_VOWELS = dict(u=(330, 800, 2300), o=(480, 900, 2500), a=(780, 1250, 2600), e=(520, 1850, 2600), i=(320, 2250, 3000))


def cry(seconds, pitches, vowels, mouth=1.0, rough=0.0, breath=0.1):
    """A smaller mouth than 1 resonates higher. Roughness is the uneven flutter of a growl."""
    pitch = curve(seconds, pitches) * (1 + 0.008 * wander(seconds, 14) + 0.09 * rough * wander(seconds, 110))
    turn = phase(pitch)
    resonances = np.array([_VOWELS[vowel] for vowel in vowels]).T / mouth
    paths = [curve(seconds, resonance) for resonance in resonances]
    voice = full(
        sum(_response(n * pitch, paths) / n**0.8 * np.sin(n * turn) for n in range(1, int(7000 / np.max(pitches)) + 1))
    )
    air = sum(hiss(seconds, resonance, 0.6) / order for order, resonance in enumerate(resonances, 1)) * (1 + 0.5 * np.sin(turn))
    flutter = 1 + rough * (0.5 * wander(seconds, 65) + 0.35 * np.sin(turn / 2))
    return full(faded((voice + breath * air) * flutter, min(0.06, seconds * 0.12), seconds * 0.55))


def _response(pitch, paths):
    return 0.03 + sum(level / (1 + ((pitch - path) / (50 + 0.1 * path)) ** 2) for level, path in zip((1, 0.8, 0.45), paths))


def whistle(seconds, pitches):
    return swelled(tone(seconds, pitches, (1, 0.08)), 0.3)


def beep(seconds, pitches):
    return full(faded(tone(seconds, pitches, (1, 0, 0.25, 0, 0.08)), 0.005, seconds / 3))


def servo(seconds, pitches):
    return full(swelled(tone(seconds, pitches, (0.5, 0.6, 1, 0.4, 0.5, 0.2, 0.25, 0.1)) + hiss(seconds, 2000), 0.3))
