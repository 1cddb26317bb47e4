"""The sound of each landscape and of the weather: steady beds that repeat by themselves, with life strewn over them."""

import numpy as np

from catalogue import AMBIENCE, folder
from effects.hazards import thunder
from kit.foley import bubble, bubbles, clang, creak, crunch, rubble, rumble, steam, tick
from kit.throats import cry, whistle
from kit.waves import (
    TAU,
    about,
    after,
    bed,
    chance,
    clock,
    faded,
    full,
    hiss,
    lay,
    looped,
    lowpass,
    mix,
    panned,
    pulsed,
    reverb,
    series,
    struck,
    swelled,
    tone,
    wander,
)

SECONDS = 32

sound = folder('ambience', loops=True)


def _strewn(count, make, room=1.5, wet=0.5):
    """About evenly over the loop, each at its own place and distance."""
    times = (np.arange(count) + chance.uniform(0, 0.8, count)) * SECONDS / count
    events = lay((time, panned(full(make()) * chance.uniform(0.4, 1), chance.uniform(-0.8, 0.8))) for time in times)
    return looped(reverb(events, room, wet), SECONDS)


def _wind(pitch, howl=0.0, hiss_level=0.04):
    """The stronger the gust, the higher the bands that it stirs."""
    gust = 0.5 + 0.38 * wander(SECONDS, 0.3) + 0.12 * wander(SECONDS, 1.3)
    air = sum(bed(SECONDS, pitch * 2**band, 1.6) * (0.25 + gust) ** (1 + band) / 2**band for band in range(4))
    air += hiss_level * bed(SECONDS, 4000, 2) * (0.5 + gust)
    return air + howl * _strewn(5, lambda: swelled(hiss(8, [about(pitch * 1.8, 0.25) for _ in range(4)], 0.16)))


def _breaker():
    """Rises, breaks, runs up the sand and draws back; each ear gets its own water."""
    size = about(1, 0.2)

    def water():
        rise = swelled(hiss(3.4 * size, (180, 300, 800), 2.2), 0.72)
        crash = struck(hiss(7 * size, (900, 1300, 900, 600), 3), 0.6)
        foam = swelled(hiss(6 * size, (2400, 3800, 4600), 1.8) * (1 + 0.3 * wander(6 * size, 60)), 0.25)
        return mix(0.6 * rise, after(2 * size, 1.9 * crash), after(2.5 * size, 0.24 * foam))

    side = chance.uniform(-0.3, 0.3)
    return mix(panned(water(), side - 0.55), panned(water(), side + 0.55)) * size


def _sea():
    breakers = lay((time, _breaker()) for time in (0, 6.9, 13, 19.8, 26))
    return looped(breakers, SECONDS) + 0.17 * bed(SECONDS, 320, 3)


def _gull():
    pitch = about(1050)
    return series(
        0.33,
        [cry(0.28, np.array([0.8, 1.25, 1.1, 0.85]) * pitch * 0.97**call, 'iea', 0.6, 0.15) * 0.8**call for call in range(3)],
    )


def _songbird():
    shape = np.array([about(2700, 0.3) for _ in range(3)])
    length = about(0.12, 0.5)
    return series(length * 1.35, [whistle(length, shape * about(1, 0.03)) * about(1, 0.3) for _ in range(chance.randint(2, 7))])


def _dove():
    pitch = about(520)
    return series(0.42, [whistle(length, (pitch * 0.9, pitch * 1.08, pitch * 0.92)) for length in (0.22, 0.3, 0.6)])


def _cricket():
    pitch = about(4200, 0.05)
    return series(0.36, [swelled(pulsed(tone(0.14, pitch), 30)) for _ in range(chance.randint(3, 8))])


def _rain():
    drops = _strewn(900, lambda: tick(about(2400, 0.5)), 0.4, 0.3) + 0.6 * _strewn(70, lambda: bubble(about(1400, 0.4)), 0.4, 0.3)
    return bed(SECONDS, 2400, 2.8) * (0.4 + 0.1 * wander(SECONDS, 0.4)) + 0.2 * bed(SECONDS, 400, 2) + 1.6 * drops


@sound(AMBIENCE)
def surf():
    return _sea() + 0.1 * _strewn(2, _gull)


@sound(AMBIENCE)
def jungle():
    insects = bed(SECONDS, 5200, 0.3) * (1 + 0.6 * np.sin(TAU * 24 * clock(SECONDS))) * (1 + 0.8 * wander(SECONDS, 0.25))
    birds = 0.42 * _strewn(17, _songbird) + 0.3 * _strewn(4, _dove) + 0.1 * _strewn(7, _cricket)
    return 0.3 * _wind(450) + 0.035 * insects + birds


@sound(AMBIENCE)
def mountain():
    return _wind(330, howl=1.3, hiss_level=0.24) + 0.16 * _strewn(2, lambda: cry(1, (1700, 2100, 1800, 1400), 'ie', 0.6, 0.25), 2.5, 0.9)


@sound(AMBIENCE)
def desert():
    sand = _strewn(6, lambda: swelled(hiss(4, (3000, 5000, 3500), 1.4) * (1 + 0.5 * wander(4, 50))))
    return _wind(260, howl=0.2, hiss_level=0.24) + 0.25 * sand + 0.07 * _strewn(4, _cricket)


@sound(AMBIENCE)
def ruins():
    drips = _strewn(13, lambda: bubble(about(1100, 0.35)), 2.6, 0.9)
    return (
        0.35 * _wind(220, howl=1.5, hiss_level=0.3) + 0.5 * drips + 0.3 * _strewn(2, lambda: rubble(0.9, 7), 2.6, 0.9) + 0.12 * _strewn(2, _dove)
    )


@sound(AMBIENCE)
def volcano():
    lava = (
        0.55 * _strewn(16, lambda: bubbles(1.2, 5, 230))
        + 0.25 * _strewn(3, lambda: steam(3))
        + 0.2 * _strewn(14, lambda: crunch(1, 2500, 7))
    )
    return (
        0.35 * bed(SECONDS, 130, 2) * (1 + 0.4 * wander(SECONDS, 1))
        + 0.2 * _wind(300, hiss_level=0.7)
        + lava
        + _strewn(3, lambda: rumble(5, 200, 0.8))
    )


@sound(AMBIENCE)
def bunker():
    # Whole numbers of cycles fit the loop.
    hum = sum(
        level * np.sin(TAU * pitch * clock(SECONDS))
        for pitch, level in ((82.5, 0.1), (165, 0.07), (165.25, 0.03), (247.5, 0.04), (330, 0.02))
    )
    fan = bed(SECONDS, 420, 2.2) * (0.4 + 0.06 * np.sin(TAU * 3.5 * clock(SECONDS)))
    pipes = _strewn(3, lambda: faded(clang(about(210, 0.3), 1.2), 0.02), 2.4, 1) + _strewn(
        2, lambda: creak(1.3, (25, 60, 35), 310), 2.4, 1
    )
    return (
        0.5 * hum
        + 0.3 * fan
        + 0.06 * bed(SECONDS, 4000, 2)
        + 0.4 * pipes
        + 0.4 * _strewn(9, lambda: bubble(about(1300, 0.2)), 2, 0.9)
    )


@sound(AMBIENCE)
def camp():
    fire = 0.14 * bed(SECONDS, 260, 2) * (1 + 0.5 * wander(SECONDS, 7)) + 0.3 * _strewn(
        50, lambda: crunch(0.4, 2600, 4), 0.4, 0.2
    )
    far_sea = looped(lowpass(np.pad(_sea(), ((0, 0), (0, 4410))), 1100), SECONDS)
    leaves = 0.08 * bed(SECONDS, 4000, 2) * (1 + 0.5 * wander(SECONDS, 0.3))
    return 0.5 * far_sea + fire + leaves + 0.13 * _strewn(6, _songbird)


@sound(AMBIENCE)
def rain():
    return _rain()


@sound(AMBIENCE)
def storm():
    return 0.6 * _rain() + 0.45 * _wind(300, howl=1.2) + 2.6 * _strewn(2, thunder)
