"""What each creature says when it attacks, is hurt, calls and is beaten. A boss is its kin, slowed down."""

from dataclasses import dataclass
from typing import Callable

from catalogue import CLEAR, SOFT, add
from kit.foley import *
from kit.throats import beep, cry, servo, whistle
from kit.waves import about, after, full, mix, pulsed, reverb, series, slowed


@dataclass(frozen=True)
class Voice:
    """A creature's four sounds. The call serves for a taunt, a victory and a pet's joy."""

    attack: Callable
    hurt: Callable
    call: Callable
    defeat: Callable


def howl(height=1.0):
    return cry(1.5, np.array([290, 440, 494, 494, 470, 370]) * height, 'uooouu', 0.9, 0.02, 0.05)


def _clatter(count, gap, pitch):
    return full(series(gap, [after(about(0.008, 0.9), knock(about(pitch, 0.15)) * about(1, 0.3)) for _ in range(count)]))


def _growl(seconds, pitch, mouth=1.1):
    return cry(seconds, (pitch * 0.85, pitch * 1.15, pitch, pitch * 0.8), 'oaao', mouth, 1, 0.5)


def _grunt(pitch, mouth):
    return pulsed(cry(about(0.17), (pitch, pitch * 1.35, pitch * 0.8), 'uoe', mouth, 0.8, 0.5), 42, 0.5)


def _squeal(seconds, pitch):
    return cry(seconds, np.array([0.7, 1.15, 1, 0.75]) * about(pitch), 'eiie', 0.8, 0.35, 0.25)


def _bark(pitch, mouth):
    return cry(0.16, np.array([0.8, 1.2, 1, 0.65]) * about(pitch, 0.05), 'oaau', mouth, 0.5, 0.5)


def _whine(seconds, pitch):
    return cry(seconds, np.array([0.9, 1.2, 0.95, 0.8, 0.65]) * about(pitch), 'ieu', 0.8, 0.05, 0.08)


def _rasp(seconds, pitch):
    return full(mix(cry(seconds, (pitch, pitch * 1.3, pitch * 0.75), 'eae', 0.6, 1, 1.4), 0.35 * steam(seconds)))


def _chitter(seconds, pitches):
    return full(pulsed(cry(seconds, pitches, 'ie', 0.6, 0.5, 0.5), (about(34), 22)))


def _hoot(pitch, vowels):
    return cry(0.13, (pitch * 0.8, pitch * 1.2, pitch), vowels, 0.7, 0.1, 0.25)


def _croak(seconds, pitch):
    return pulsed(cry(seconds, (pitch, pitch * 1.2, pitch * 0.9), 'eae', 0.7, 0.4, 0.2), 48, 0.8)


def _squawk(seconds, pitch):
    return cry(seconds, np.array([0.7, 1.1, 1.05, 0.8]) * about(pitch), 'eaao', 0.55, 0.6, 0.35)


ENEMIES = dict(
    crab=Voice(
        lambda: _clatter(2, 0.07, 850),
        lambda: mix(crunch(0.08, 1600, 12), 0.7 * bubbles(0.2, 5, 900)),
        lambda: mix(series(0.32, [_clatter(3, 0.07, 900), _clatter(4, 0.07, 1050)]), 0.4 * bubbles(0.6, 10)),
        lambda: mix(_clatter(4, 0.11, 600), 0.7 * bubbles(0.8, 16, 500)),
    ),
    lizard=Voice(
        lambda: _rasp(0.3, 190),
        lambda: _rasp(0.2, about(380)),
        lambda: mix(_rasp(0.8, 150), 0.4 * rattle(0.7, 26, 2400)),
        lambda: mix(_rasp(0.3, 330), after(0.22, 0.6 * _croak(0.5, 130))),
    ),
    boar=Voice(
        lambda: _growl(0.32, 105, 1.3),
        lambda: _squeal(0.3, 720),
        lambda: series(0.21, [_grunt(85, 1.2), _grunt(95, 1.2), _growl(0.5, 100, 1.3)]),
        lambda: mix(_squeal(0.55, 620), after(0.5, 0.7 * _grunt(70, 1.3))),
    ),
    snake=Voice(
        lambda: steam(0.25, (2800, 5500)),
        lambda: mix(steam(0.22, (about(5500), 2800)), 0.4 * _rasp(0.12, 500)),
        lambda: mix(steam(1), 0.8 * rattle(1.1, (30, 48, 40), 5000)),
        lambda: mix(steam(0.9, (4500, 2500, 1300)), 0.6 * rattle(0.9, (40, 9))),
    ),
    spider=Voice(
        lambda: _chitter(0.25, (800, 1300)),
        lambda: _chitter(0.22, (about(1600), 1000)),
        lambda: series(0.3, [_chitter(0.25, (900, 1200)), _chitter(0.45, (950, 1400, 1000))]),
        lambda: mix(_chitter(0.75, (1500, 900, 450)), after(0.4, 0.4 * _clatter(5, 0.08, 1500))),
    ),
    wolf=Voice(
        lambda: mix(_bark(300, 1), 0.6 * _growl(0.35, 120)),
        lambda: _whine(0.22, 850),
        lambda: mix(_growl(0.75, 90), after(0.62, series(0.22, [_bark(310, 1), _bark(290, 1)]))),
        lambda: series(0.27, [_whine(0.22, 880), 0.7 * _whine(0.7, 700)]),
    ),
    scorpion=Voice(
        lambda: mix(_clatter(2, 0.05, 1200), 0.5 * steam(0.2)),
        lambda: mix(crunch(0.08, 2200, 12), 0.7 * _chitter(0.2, (about(700), 480))),
        lambda: mix(creak(0.8, (35, 75, 45), 1300), after(0.55, _clatter(3, 0.09, 1100))),
        lambda: mix(creak(0.8, (80, 35, 12), 1000), after(0.4, 0.6 * _clatter(4, 0.1, 700))),
    ),
    sentinel=Voice(
        lambda: mix(0.7 * servo(0.22, (200, 420)), 0.6 * clang(330, 0.35)),
        lambda: mix(clang(about(420), 0.35), after(0.05, 0.35 * beep(0.13, (900, 500)))),
        lambda: mix(
            0.5 * servo(0.4, (120, 300)), after(0.25, 0.6 * series(0.14, [beep(0.12, pitch) for pitch in (659, 466, 659, 466)]))
        ),
        lambda: mix(0.7 * servo(1.1, (380, 150, 50)), 0.4 * crunch(0.6, 4000, 20), after(0.85, clang(190, 0.6))),
    ),
    robot=Voice(
        lambda: mix(0.7 * servo(0.18, (320, 620)), after(0.1, 0.5 * clang(620, 0.25))),
        lambda: mix(clang(about(700), 0.25), after(0.05, 0.5 * beep(0.14, (about(1200), 700)))),
        lambda: series(0.12, [beep(0.1, pitch) for pitch in (784, 988, 784, 1175)]),
        lambda: mix(0.6 * beep(0.8, (1000, 600, 180)), 0.5 * servo(0.8, (500, 110)), after(0.7, clang(380, 0.4))),
    ),
    snapVine_boss=Voice(
        lambda: mix(0.6 * rustle(0.25), after(0.08, _clatter(2, 0.05, 420))),
        lambda: mix(0.5 * rustle(0.2), _croak(0.22, about(330))),
        lambda: mix(0.4 * rustle(0.9), series(0.24, [_croak(0.18, 210), _croak(0.18, 240), _croak(0.4, 170)])),
        lambda: mix(creak(0.9, (70, 30, 12)), 0.6 * rustle(1), after(0.5, 0.6 * bubbles(0.4, 6, 400))),
    ),
)
BOSSES = ('crab', 'boar', 'wolf', 'scorpion', 'sentinel', 'robot')

PETS = dict(
    piglet=Voice(
        lambda: _grunt(210, 0.8),
        lambda: _squeal(0.2, 1100),
        lambda: series(0.19, [_grunt(230, 0.75), _grunt(270, 0.75), 0.7 * _squeal(0.22, 950)]),
        lambda: _whine(0.6, 800),
    ),
    turtle=Voice(
        lambda: _clatter(2, 0.06, 480),
        lambda: mix(knock(about(330)), 0.6 * _hoot(about(300), 'eu')),
        lambda: series(0.26, [cry(0.2, (230, 290), 'uo', 0.8), cry(0.34, (260, 392, 370), 'uoa', 0.8)]),
        lambda: cry(0.6, (300, 240, 170), 'ou', 0.8, 0.1, 0.4),
    ),
    monkey=Voice(
        lambda: series(0.11, [_hoot(800, 'ea'), _hoot(900, 'ea')]),
        lambda: _squeal(0.17, 1350),
        lambda: series(
            0.16, [_hoot(pitch, vowels) for pitch, vowels in ((420, 'uu'), (470, 'uo'), (700, 'oa'), (820, 'aa'), (880, 'aa'))]
        ),
        lambda: series(0.2, [_hoot(700, 'ao'), 0.8 * _hoot(560, 'ou'), 0.6 * _whine(0.4, 480)]),
    ),
    gecko=Voice(
        lambda: _rasp(0.16, 480),
        lambda: _croak(0.13, about(1200)),
        lambda: series(0.36, [series(0.12, [_croak(0.07, 1100), _croak(0.15, 820)]) for _ in range(2)]),
        lambda: _chitter(0.5, (1100, 550)),
    ),
    otter=Voice(
        lambda: _chitter(0.2, (900, 1300)),
        lambda: _squeal(0.15, 1500),
        lambda: series(0.13, [_squeal(0.09, pitch) for pitch in (1200, 1400, 1250, 1600)]),
        lambda: series(0.2, [_whine(0.16, 1400), 0.7 * _whine(0.45, 1100)]),
    ),
    wolfPup=Voice(
        lambda: _bark(560, 0.7),
        lambda: _whine(0.17, 1250),
        lambda: series(0.2, [_bark(620, 0.7), _bark(680, 0.7), 0.7 * cry(0.55, (520, 784, 784, 700), 'aouu', 0.7)]),
        lambda: series(0.22, [_whine(0.18, 1200), 0.7 * _whine(0.5, 1000)]),
    ),
    toucan=Voice(
        lambda: mix(_clatter(2, 0.05, 1000), 0.7 * _croak(0.15, 620)),
        lambda: _squawk(0.17, 950),
        lambda: series(0.2, [_croak(0.15, pitch) for pitch in (600, 640, 720)]),
        lambda: series(0.24, [_squawk(0.2, 800), 0.7 * _croak(0.4, 430)]),
    ),
)


def _add_creature(name, voice, size=1.0):
    def heard(make):
        return lambda: reverb(slowed(make(), size), 0.5 * size, 0.16)

    add(f'animals/{name}_attack', heard(lambda: mix(full(voice.attack()), after(0.03, 0.7 * punch(140)))), CLEAR, takes=2)
    add(f'animals/{name}_hurt', heard(voice.hurt), SOFT, takes=2)
    add(f'animals/{name}_call', heard(voice.call), CLEAR - 2)
    add(f'animals/{name}_defeat', heard(voice.defeat), CLEAR - 2)


for name, voice in (ENEMIES | PETS).items():
    _add_creature(name, voice)
for name in BOSSES:
    _add_creature(f'{name}_boss', ENEMIES[name], size=1.35)
add(
    'animals/parrot_call',
    lambda: series(0.3, [_squawk(0.24, 760), _squawk(0.3, 880), after(0.1, 0.5 * whistle(0.3, (1400, 2400, 1700)))]),
    SOFT - 2,
    takes=3,
)
