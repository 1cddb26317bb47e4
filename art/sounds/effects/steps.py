"""A step on each ground, and the gaits of those who cross an arena."""

from catalogue import FAINT, SOFT, add
from kit.foley import *
from kit.throats import servo
from kit.waves import about, after, mix, series

# What a foot sets off, beside its own weight.
GROUNDS = dict(
    sand=lambda: mix(0.6 * rustle(0.15, about(1700), 300), 0.25 * crunch(0.1, 3200, 40)),
    grass=lambda: 0.6 * rustle(0.17, about(3600), 140),
    gravel=lambda: mix(0.8 * crunch(0.13, 2000, 36), 0.2 * rubble(0.1, 4)),
    stone=lambda: mix(0.7 * smack(about(1500), 0.045), 0.2 * crunch(0.05, 3500, 6)),
    wood=lambda: 0.9 * knock(about(200)),
    metal=lambda: 0.6 * clang(about(260), 0.25),
    mud=lambda: mix(0.6 * whoosh(0.16, (400, 1400), 0.3), after(0.05, 0.5 * bubbles(0.1, 4, 350))),
    snow=lambda: mix(0.6 * crunch(0.16, 1100, 60), 0.3 * creak(0.14, (160, 90), 900)),
    water=lambda: 0.8 * splash(0.28),
)


def step(ground):
    """Heel, then toe."""
    return mix(0.28 * thud(about(115), 0.09), GROUNDS[ground](), after(about(0.065), 0.45 * GROUNDS[ground]()))


def _paces(count, gap, pace):
    return series(gap, [after(about(0.012, 0.9), pace() * about(1, 0.25)) for _ in range(count)])


def _gallop(foot):
    return _paces(4, 0.33, lambda: series(0.07, [0.6 * foot(), 0.7 * foot(), foot()]))


GAITS = dict(
    boots=lambda: _paces(5, 0.28, lambda: step('sand')),
    hooves=lambda: _gallop(lambda: mix(thud(about(120), 0.09), 0.5 * knock(about(480)))),
    paws=lambda: _gallop(lambda: mix(0.6 * thud(about(150), 0.06), 0.5 * rustle(0.07, 2000))),
    claws=lambda: _paces(22, 0.055, lambda: mix(tick(1700), 0.3 * rustle(0.04))),
    scales=lambda: _paces(4, 0.27, lambda: rustle(0.42, about(2400, 0.25), 200)),
    wings=lambda: _paces(7, 0.17, lambda: whoosh(0.13, (900, 400), 0.3)),
    pistons=lambda: _paces(3, 0.42, lambda: mix(0.3 * servo(0.22, (160, 240)), after(0.18, mix(thud(80), step('metal'))))),
)

for name in GROUNDS:
    add(f'steps/{name}', lambda ground=name: step(ground), FAINT, takes=3)
for name, gait in GAITS.items():
    add(f'steps/run_{name}', gait, SOFT if name in ('hooves', 'pistons') else FAINT)
