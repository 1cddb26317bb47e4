"""What must hold for a sound as the game decodes it."""

import numpy as np

from kit import meter
from kit.waves import RATE, gain, highpass, samples

# The game decodes longer clips while they play, which an effect must not wait for.
LONGEST_EFFECT = 8
SEAM = samples(0.05)


def faults(sound, wave):
    if meter.peak(wave) > -0.5:
        yield f'clips: its peak is at {meter.peak(wave):.1f} dB'
    if np.abs(wave.mean(axis=-1)).max() > 0.002:
        yield 'is off centre'
    if abs(sound.measure(wave) - sound.loudness) > 1.5:
        yield f'has {sound.measure(wave):.1f} LUFS, not {sound.loudness}'
    if meter.loudest(highpass(wave, 200)) < meter.loudest(wave) - 8:
        yield 'is too deep for small speakers'
    yield from _loop_faults(wave) if sound.loops else _effect_faults(wave)


def clicks(loop):
    """Whether the wave bends more sharply from its end to its beginning than anywhere near."""
    kinks = np.abs(np.diff(np.hstack([loop[:, -SEAM:], loop[:, :SEAM]]), 2)).max(axis=0)
    across = np.s_[SEAM - 4 : SEAM + 2]
    return kinks[across].max() > 1.2 * np.delete(kinks, across).max()


def _effect_faults(wave):
    if max(abs(wave[0]), abs(wave[-1])) > gain(-36):
        yield 'starts or ends with a click'
    if len(wave) > LONGEST_EFFECT * RATE:
        yield f'is longer than {LONGEST_EFFECT} seconds'


def _loop_faults(wave):
    if clicks(wave):
        yield 'clicks where it repeats'
    if min(wave[:, -SEAM:].std(), wave[:, :SEAM].std()) < wave.std() * gain(-24):
        yield 'has a gap where it repeats'
    if meter.overall(wave.mean(axis=0)) < meter.overall(wave) - 3:
        yield 'fades on a single speaker'
