"""Loudness as broadcasters measure it (ITU-R BS.1770), in LUFS."""

import numpy as np
from scipy import signal

from kit.waves import samples

# The ear's weighting at 44.1 kHz: a shelf for the head, and a cut below 40 Hz.
_WEIGHTING = [[1.530841, -2.650980, 1.169079, 1, -1.663655, 0.712595], [1, -2, 1, 1, -1.989170, 0.989199]]


def overall(wave):
    """Of a whole piece, leaving out its pauses."""
    powers = _powers(wave, 0.4)
    powers = powers[powers > 1e-7]
    return _lufs(powers[powers > powers.mean() / 10].mean())


def loudest(wave):
    """Of the loudest fifth of a second, which is how a short effect is heard."""
    return _lufs(_powers(wave, 0.2).max())


def peak(wave):
    """In decibels below full scale."""
    return 20 * np.log10(np.abs(wave).max())


def _powers(wave, seconds):
    """A mono wave counts twice, since both speakers play it."""
    window = samples(seconds)
    power = 2 * (signal.sosfilt(_WEIGHTING, np.atleast_2d(wave)) ** 2).mean(axis=0)
    energy = np.cumsum(np.pad(power, (1, max(0, window - len(power)))))
    return (energy[window:] - energy[:-window])[:: window // 20] / window


def _lufs(power):
    return -0.691 + 10 * np.log10(power)
