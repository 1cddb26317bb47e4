"""The island's band. A pitched instrument takes a pitch and how long the note is held."""

import numpy as np

from kit.waves import TAU, about, chance, clock, faded, full, hiss, mix, phase, ring, struck, tone, wander

_STEPS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)


def pitch_of(note):
    """Of a note written like 'G4', 'F#3' or 'Eb5'."""
    key = 12 * (int(note[-1]) + 1) + _STEPS[note[0]] + note.count('#') - note.count('b')
    return 440 * 2 ** ((key - 69) / 12)


def marimba(pitch, _held=0):
    time = 1.1 * (440 / pitch) ** 0.6
    bar = ring(pitch, ((1, 1, time), (4, 0.32, time / 4), (9.9, 0.04, time / 10)), 0.002)
    return mix(bar, 0.1 * struck(hiss(0.025, 900, 2)))


def kalimba(pitch, _held=0):
    time = 2 * (440 / pitch) ** 0.5
    tine = ring(pitch, ((1, 1, time), (2, 0.08, time / 2), (3, 0.03, time / 3), (6.1, 0.1, 0.13)), 0.002)
    return mix(tine, 0.1 * struck(hiss(0.04, 350)))


def chime(pitch, _held=0):
    return ring(pitch, ((1, 1, 1), (1.003, 0.3, 0.9), (2, 0.15, 0.5), (3, 0.06, 0.3), (4.2, 0.04, 0.12)))


def steel_pan(pitch, _held=0):
    """The overtones bloom a moment after the stroke."""
    time = 1.7 * (440 / pitch) ** 0.4
    bloom = ((2, 0.6, time * 0.8), (2.006, 0.2, time * 0.7), (3, 0.22, time / 2), (4.01, 0.08, time / 3), (5.02, 0.03, time / 4))
    return mix(ring(pitch, ((1, 1, time),), 0.004), ring(pitch, bloom, 0.025), 0.06 * struck(hiss(0.03, 700, 2)))


def guitar(pitch, held):
    return _string(pitch, held, sustain=3.4 * (200 / pitch) ** 0.4, brightness=3400)


def bass(pitch, held):
    return _string(pitch, held, sustain=3.2, brightness=520)


def _string(pitch, held, sustain, brightness):
    """Plucked at about a fifth of its length, which weakens every fifth harmonic; the high ones die first."""
    place = about(0.19)
    modes = [
        (
            n * (1 + 2e-5 * n * n),
            np.sin(np.pi * n * place) / n**1.1 / (1 + (n * pitch / brightness) ** 2),
            sustain / (0.7 + 0.3 * n),
        )
        for n in range(1, 17)
    ]
    wave = full(ring(pitch, modes, 0.004))
    return faded(wave[: len(clock(held + 0.15))], release=0.15)


def flute(pitch, held):
    seconds = held + 0.09
    time = clock(seconds)
    vibrato = np.sin(TAU * about(5) * time) * np.clip((time - 0.25) / 0.5, 0, 1)
    turn = phase(pitch * (1 + 0.005 * vibrato + 0.001 * wander(seconds, 9) - 0.012 * np.exp(-time / 0.03)))
    pipe = sum(level * np.sin(n * turn) for n, level in enumerate((1, 0.32, 0.18, 0.06, 0.03), 1))
    breath = hiss(seconds, pitch * 3, 1.6) * (0.045 + 0.16 * np.exp(-time / 0.05))
    arch = 0.8 + 0.2 * np.sin(np.pi * time / seconds) + 0.07 * vibrato
    return faded((pipe + breath) * arch, 0.055, 0.13)


def horn(pitch, held):
    """The louder, the brighter."""
    seconds = held + 0.08
    time = clock(seconds)
    force = faded(0.8 + 0.2 * np.exp(-time / 0.25), 0.05, 0.11)
    players = [phase(pitch * (tuning + 0.002 * wander(seconds, 7) - 0.015 * np.exp(-time / 0.025))) for tuning in (0.999, 1.002)]
    harmonics = [(n, force ** (1 + n / 3) / n**0.6 / (1 + (n * pitch / 1600) ** 3)) for n in range(1, 12)]
    return full(sum(level * (np.sin(n * players[0]) + 0.45 * np.sin(n * players[1])) for n, level in harmonics))


def strings(pitch, held):
    return faded(_section(pitch, held + 0.7, brightness=1600), 0.6, 0.9)


def short_strings(pitch, _held=0):
    return struck(_section(pitch, 0.5, brightness=2400), 0.018)


def _section(pitch, seconds, brightness):
    """Three bows, never quite in tune with each other."""
    cycle = np.linspace(0, TAU, 2048)
    shape = sum(np.sin(n * cycle) / n / (1 + (n * pitch / brightness) ** 2) for n in range(1, int(7000 / pitch)))
    turns = [phase(pitch * (tuning + 0.002 * wander(seconds, 6))) + chance.uniform(0, TAU) for tuning in (0.997, 1, 1.003)]
    return full(sum(level * np.interp(turn % TAU, cycle, shape) for level, turn in zip((0.55, 1, 0.55), turns)))


def conga(pitch=196):
    return mix(
        ring(about(pitch, 0.01), ((1, 1, 0.3), (1.5, 0.3, 0.14), (2.1, 0.2, 0.09), (2.9, 0.1, 0.05))),
        0.3 * struck(hiss(0.03, 1500, 2)),
    )


def big_drum(pitch=62):
    skin = struck(tone(0.7, np.array([1.5, 1.08, 1, 1, 1, 1, 1, 1, 1, 1]) * pitch))
    return mix(skin, ring(pitch, ((1.6, 0.4, 0.35), (2.3, 0.35, 0.25), (3.6, 0.2, 0.15))), 0.4 * struck(hiss(0.09, 600, 2.5)))


def woodblock(pitch=980):
    return mix(ring(pitch, ((1, 1, 0.08), (2.45, 0.3, 0.035), (4.1, 0.1, 0.02))), 0.15 * struck(hiss(0.012, 2500, 2)))


def shaker():
    return struck(hiss(about(0.13), about(6000), 1.1), 0.018)


def gong(pitch=82.4):
    ratios = (1, 1.5, 2, 2.02, 2.99, 3.7, 4.03, 5.3, 6.1, 7.6)
    return full(mix(*[ring(pitch, ((ratio, ratio**-0.8, 3.5 / ratio**0.4),), 0.012 * ratio) for ratio in ratios]))
