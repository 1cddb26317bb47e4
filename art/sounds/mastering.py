"""From a recipe's raw wave to a file, and back to what the game will decode."""

import subprocess

import numpy as np
from scipy import ndimage

from checks import clicks
from kit.waves import RATE, faded, gain, highpass, samples

# Encoding moves the peaks, so they keep this far from full scale.
CEILING = gain(-3)
SILENCE = gain(-54)
VORBIS_QUALITY = {'music': 2, 'ambience': 0}


def master(sound, wave):
    wave = _without_rumble(wave) if sound.loops else _trimmed(highpass(wave, 35))
    for _ in range(4):
        wave = _limited(wave * gain(sound.loudness - sound.measure(wave)), sound.loops)
    return wave


def encode(sound, wave):
    """Vorbis errs differently at the two ends of a loop, so the seam is moved until they happen to meet."""
    for shift in range(0, samples(0.05), 17):
        file = _vorbis(sound, np.roll(wave, shift, axis=-1))
        if not sound.loops or not clicks(decode(sound, file)):
            break
    return file


def decode(sound, file):
    wave = np.frombuffer(_pipe('oggdec --quiet --raw --output - -', file), '<i2') / 32767
    return wave.reshape(-1, 2).T if sound.loops else wave


def _vorbis(sound, wave):
    channels = np.atleast_2d(wave)
    quality = VORBIS_QUALITY.get(sound.folder, 2)
    command = f'oggenc --quiet --raw --raw-chan {len(channels)} --raw-rate {RATE} --quality {quality} --serial 1 -'
    return _pipe(command, np.round(channels.T * 32767).astype('<i2').tobytes())


def _pipe(command, data):
    return subprocess.run(command.split(), input=data, stdout=subprocess.PIPE, check=True).stdout


def _without_rumble(loop):
    """The filter runs in on the loop's end, so that it leaves no step at the seam."""
    return highpass(np.hstack([loop[:, -RATE:], loop]), 30)[:, RATE:]


def _trimmed(wave):
    heard = np.flatnonzero(np.abs(wave) > SILENCE * np.abs(wave).max())
    return np.pad(faded(wave[heard[0] : heard[-1]], 0.0005, 0.015), samples(0.004))


def _limited(wave, loops):
    """Ducks smoothly around each peak that would pass the ceiling."""
    mode, reach = ('wrap', samples(0.012)) if loops else ('nearest', samples(0.004))
    allowed = CEILING / np.maximum(np.abs(np.atleast_2d(wave)).max(axis=0), CEILING)
    return wave * ndimage.uniform_filter1d(ndimage.minimum_filter1d(allowed, 2 * reach + 1, mode=mode), 2 * reach + 1, mode=mode)
