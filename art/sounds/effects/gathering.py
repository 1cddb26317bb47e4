"""The castaway at work on a place."""

from catalogue import CLEAR, SOFT, add
from kit.foley import *
from kit.instruments import kalimba
from kit.waves import about, after, mix, series

WORK = dict(
    leaves=lambda: mix(rustle(0.3, 3200, 120), after(0.2, 0.7 * rustle(0.3, 2600)), after(0.16, 0.4 * tick(1400))),
    wood=lambda: series(0.22, [mix(knock(about(300)), 0.4 * smack(1500), 0.3 * crunch(0.12)) for _ in range(2)]),
    stone=lambda: mix(0.6 * clang(1300, 0.2), smack(1700), after(0.08, 0.7 * rubble(0.45))),
    earth=lambda: mix(0.6 * thud(150), crunch(0.2, 1300), after(0.2, 0.6 * rustle(0.25, 1500, 200))),
    water=lambda: mix(splash(0.5), after(0.25, 0.4 * bubbles(0.3, 6))),
)

for name, work in WORK.items():
    add(f'gathering/{name}', work, SOFT, takes=2)
add('gathering/lore', lambda: mix(notes(kalimba, 'G4 B4 D5 G5'), after(0.2, 0.4 * rising_sparkle())), CLEAR)
