"""The noises of things, from which the effects are put together."""

import numpy as np

from kit.instruments import chime, pitch_of
from kit.waves import (
    about,
    chance,
    curve,
    faded,
    full,
    hiss,
    lay,
    mix,
    pulsed,
    ring,
    samples,
    scatter,
    series,
    struck,
    swelled,
    tone,
    wander,
)

_SPARKS = [pitch_of(note) for note in 'G6 A6 B6 D7 E7 G7'.split()]


def notes(instrument, names, gap=0.08, held=0.2):
    """One after the other, or as a chord without a gap."""
    return series(gap, [instrument(pitch_of(name), held) for name in names.split()])


def sparkle(seconds=0.5, count=9):
    return full(scatter(seconds, count, lambda: ring(chance.choice(_SPARKS), ((1, 1, 0.35), (2, 0.1, 0.12)))))


def rising_sparkle():
    return full(notes(chime, 'G5 B5 D6 E6 G6 B6', 0.045))


def thud(pitch=110, seconds=0.2):
    """Driven a little, so that small speakers get overtones to play."""
    body = struck(tone(seconds, np.array([2.2, 1.2, 1, 0.9, 0.8]) * pitch))
    return full(mix(np.tanh(2 * body), 0.8 * struck(hiss(seconds / 2, pitch * 5, 2.2))))


def smack(pitch=1800, seconds=0.07):
    return full(struck(hiss(seconds, (pitch * 1.4, pitch * 0.7), 2), 0.001))


def punch(pitch=120):
    return mix(thud(about(pitch)), 0.7 * smack(about(1500), 0.11))


def knock(pitch=420):
    return full(
        mix(ring(pitch, ((1, 1, 0.11), (1.7, 0.6, 0.08), (2.8, 0.45, 0.05), (4.3, 0.25, 0.03))), 0.6 * smack(pitch * 4, 0.02))
    )


def tick(pitch=2500):
    return full(mix(ring(about(pitch, 0.2), ((1, 1, 0.022), (1.6, 0.5, 0.012)), 0.0003), 0.5 * smack(pitch, 0.012)))


def clang(pitch=700, seconds=0.5):
    modes = [(about(ratio, 0.02), ratio**-0.7, seconds / ratio**0.5) for ratio in (1, 1.48, 2.32, 2.9, 4.25, 5.4, 6.8)]
    return full(mix(ring(pitch, modes), smack(3000, 0.02)))


def coins(seconds, count):
    return full(scatter(seconds, count, lambda: ring(about(2700, 0.25), ((1, 1, 0.2), (1.58, 0.6, 0.14), (2.4, 0.3, 0.08)))))


def whoosh(seconds=0.25, pitches=(500, 1800, 700), peak=0.5):
    return full(swelled(hiss(seconds, pitches, 1.1), peak))


def rustle(seconds, pitch=3000, grain=90):
    """Leaves, cloth and paper."""
    return full(swelled(hiss(seconds, pitch, 1.8) * (0.15 + wander(seconds, grain) ** 2), 0.3))


def crunch(seconds, pitch=1800, count=30):
    return full(scatter(seconds, count, lambda: smack(about(pitch, 0.5), about(0.018, 0.4))))


def rubble(seconds, count=16):
    return full(scatter(seconds, count, lambda: knock(about(650, 0.55))))


def bubble(pitch=600):
    return struck(tone(0.03 + 35 / pitch, (pitch, pitch * 1.9)), 0.003)


def bubbles(seconds, count, pitch=700):
    return full(scatter(seconds, count, lambda: bubble(about(pitch, 0.5))))


def splash(seconds=0.4):
    return full(mix(struck(hiss(seconds, (1500, 3200), 2), 0.015), 0.45 * bubbles(seconds * 0.8, round(seconds * 30), 900)))


def creak(seconds, rates, pitch=520):
    """Wood that sticks and slips so many times a second."""
    slips = np.flatnonzero(np.diff(np.floor(np.cumsum(curve(seconds, rates) * (1 + 0.15 * wander(seconds, 30))) / samples(1))))
    slip = ring(pitch, ((1, 1, 0.03), (1.9, 0.7, 0.02), (3.2, 0.4, 0.015)))
    return full(swelled(lay((index / samples(1), slip * about(1, 0.3)) for index in slips)))


def rumble(seconds, pitch=130, attack=0.03):
    return full(struck(hiss(seconds, (pitch * 2, pitch, pitch * 0.7), 2.2) * (1 + 0.6 * wander(seconds, 14)), attack))


def blast(seconds):
    return full(mix(0.8 * thud(60, 0.5), rumble(seconds), 0.7 * struck(hiss(seconds / 2, (2200, 500, 250), 2.5))))


def flames(seconds):
    roar = swelled(hiss(seconds, (300, 900, 600, 300), 2.6) * (1 + 0.5 * wander(seconds, 25)), 0.2)
    return full(mix(roar, 0.3 * crunch(seconds, 3000, 22)))


def steam(seconds, pitches=(3000, 4500, 3200)):
    return full(faded(hiss(seconds, pitches, 1.3), seconds * 0.15, seconds * 0.6))


def rattle(seconds, rates, pitch=4000):
    return full(swelled(pulsed(hiss(seconds, pitch, 1.2), rates), 0.25))


def twang(pitch=170):
    return full(struck(tone(0.25, (pitch * 1.25, pitch, pitch, pitch), (1, 0.7, 0.5, 0.3, 0.2, 0.1))))


def blade(pitch=3000):
    return full(mix(struck(hiss(0.2, (pitch * 1.6, pitch * 0.7), 1.2), 0.006), 0.15 * clang(pitch * 0.7, 0.3)))
