"""Waves and what shapes them. A wave is an array of samples; a stereo wave has two rows. Times are seconds, pitches hertz."""

import zlib

import numpy as np
from scipy import signal

RATE = 44100
TAU = 2 * np.pi

chance = np.random.RandomState()


def seed(name):
    """Each sound has its own dice, so that it comes out the same whichever others are made."""
    chance.seed(zlib.crc32(name.encode()))


def about(value, spread=0.1):
    return value * chance.uniform(1 - spread, 1 + spread)


def samples(seconds):
    return round(seconds * RATE)


def clock(seconds):
    return np.arange(samples(seconds)) / RATE


def gain(decibels):
    return 10 ** (decibels / 20)


def full(wave):
    return wave / np.abs(wave).max()


def curve(seconds, points):
    """Glides through evenly spaced points; one number stays as it is."""
    points = np.atleast_1d(points).astype(float)
    place = np.linspace(0, len(points) - 1, samples(seconds))
    eased = np.floor(place) + (1 - np.cos(place % 1 * np.pi)) / 2
    return np.interp(eased, np.arange(len(points)), points)


def wander(seconds, rate):
    """Drifts between -1 and 1, turning about `rate` times a second, and ends where it began."""
    points = chance.uniform(-1, 1, max(2, round(seconds * rate)))
    return curve(seconds, np.append(points, points[0]))


def faded(wave, attack=0.002, release=0.01):
    length = wave.shape[-1]
    index = np.arange(length)
    ramps = np.minimum(index / samples(attack), 1) * np.minimum(index[::-1] / samples(release), 1)
    return wave * np.sin(ramps * np.pi / 2) ** 2


def struck(wave, attack=0.002):
    """Rises at once and dies away over its length."""
    return faded(wave * np.exp(np.linspace(0, -5.5, wave.shape[-1])), attack, wave.shape[-1] / RATE / 5)


def swelled(wave, peak=0.4):
    seconds = wave.shape[-1] / RATE
    return faded(wave, seconds * peak, seconds * (1 - peak))


def pulsed(wave, rates, depth=1.0):
    return wave * (1 - depth * (1 + np.cos(phase(curve(len(wave) / RATE, rates)))) / 2)


def phase(pitches):
    return TAU * np.cumsum(pitches) / RATE


def tone(seconds, pitches, harmonics=(1,)):
    turn = phase(curve(seconds, pitches))
    return sum(level * np.sin(number * turn) for number, level in enumerate(harmonics, 1))


def ring(pitch, modes, attack=0.001):
    """A struck body. Each mode is a multiple of the pitch, a level, and the time in which it falls by 48 dB."""
    return mix(
        *[
            level * struck(np.sin(TAU * pitch * ratio * clock(time)), attack)
            for ratio, level, time in modes
            if pitch * ratio < 15000
        ]
    )


def hiss(seconds, centres, octaves=1.0):
    """A band of noise whose centre glides through the given pitches."""
    length = samples(seconds)
    pitches, _, frames = signal.stft(chance.randn(length + 1024), RATE, nperseg=512)
    centre = curve(frames.shape[1] / RATE, np.log2(centres))
    wave = signal.istft(frames * _band(pitches[:, None], 2**centre, octaves), RATE)[1][512 : 512 + length]
    return wave / wave.std() / 3


def bed(seconds, centre, octaves=1.0):
    """A steady band of stereo noise that repeats without a seam."""
    length = samples(seconds)
    wave = np.fft.irfft(np.fft.rfft(chance.randn(2, length)) * _band(np.fft.rfftfreq(length, 1 / RATE), centre, octaves), length)
    wave += 0.4 * wave[::-1]
    return wave / wave.std() / 3


def _band(pitches, centre, octaves):
    pitches = np.maximum(pitches, 1)
    return np.exp(-2 * (np.log2(pitches / centre) / octaves) ** 2) * np.sqrt(centre / pitches)


def lowpass(wave, pitch):
    return signal.sosfilt(signal.butter(2, pitch, 'low', fs=RATE, output='sos'), wave)


def highpass(wave, pitch):
    return signal.sosfilt(signal.butter(2, pitch, 'high', fs=RATE, output='sos'), wave)


def slowed(wave, factor):
    """Longer and deeper, as from a larger body."""
    return signal.resample_poly(wave, round(factor * 100), 100)


def after(seconds, wave):
    return np.concatenate([np.zeros((*wave.shape[:-1], samples(seconds))), wave], axis=-1)


def mix(*waves):
    return lay((0, wave) for wave in waves)


def lay(events):
    """Adds up waves, each from its own time on."""
    events = [(samples(time), wave) for time, wave in events]
    track = np.zeros((*events[0][1].shape[:-1], max(start + wave.shape[-1] for start, wave in events)))
    for start, wave in events:
        track[..., start : start + wave.shape[-1]] += wave
    return track


def series(gap, waves):
    return lay((index * gap, wave) for index, wave in enumerate(waves))


def scatter(seconds, count, make):
    """Grains at random times that thin out and fade, as of something that falls apart."""
    shares = chance.uniform(0, 1, count) ** 1.6
    return lay((share * seconds, make() * chance.uniform(0.3, 1) * (1 - 0.8 * share)) for share in shares)


def panned(wave, side):
    """From -1, left, to 1, right."""
    angle = (side + 1) * np.pi / 4
    return np.outer([np.cos(angle), np.sin(angle)], wave)


def looped(wave, seconds):
    """What rings on beyond the end sounds over the beginning."""
    length = samples(seconds)
    padded = np.pad(wave, ((0, 0), (0, -wave.shape[-1] % length)))
    return padded.reshape(2, -1, length).sum(axis=1)


def reverb(wave, seconds, wet):
    """A room whose highs die sooner than its lows; `wet` is its level beside the direct sound."""
    shape = (*wave.shape[:-1], samples(seconds))
    noise = highpass(chance.randn(*shape), 180)
    bands = ((900, 1, 1), (3000, 0.4, 1.6), (7000, 0.15, 3))
    room = sum(level * lowpass(noise, top) * np.exp(-6.9 * haste * clock(seconds) / seconds) for top, level, haste in bands)
    room = after(0.016, faded(room, 0.012, seconds / 5))
    # Scaled by what it does to the middle of the scale, where the notes are.
    pitches = np.fft.rfftfreq(room.shape[-1], 1 / RATE)
    room /= np.sqrt(np.mean(np.abs(np.fft.rfft(room)[..., (pitches > 300) & (pitches < 1200)]) ** 2))
    return mix(wave, wet * signal.oaconvolve(wave, room, axes=-1))
