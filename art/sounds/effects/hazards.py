"""Traps and hazards as they go off, and the thunder."""

from catalogue import CLEAR, LOUD, SOFT, folder
from kit.foley import *
from kit.waves import after, mix, reverb

sound = folder('hazards')


@sound(CLEAR)
def thorn_bush():
    return mix(rustle(0.5, 3400), 0.8 * crunch(0.25, 2400, 10), 0.4 * blade(4200))


@sound(CLEAR)
def snap_vine():
    return mix(0.6 * whoosh(0.14, (600, 3000), 0.8), after(0.12, mix(smack(2800), knock(380), 0.4 * rustle(0.35))))


@sound(CLEAR)
def spike_trap():
    return mix(0.6 * tick(1300), after(0.07, mix(blade(), knock(230), 0.6 * thud(), 0.4 * twang(95))))


@sound(CLEAR)
def bear_trap():
    return mix(
        0.5 * tick(), after(0.05, mix(clang(560, 0.4), smack(2600), 0.6 * thud(150, 0.1))), after(0.13, 0.3 * coins(0.25, 7))
    )


@sound(SOFT)
def quicksand():
    return mix(0.7 * whoosh(1.1, (1500, 600, 250), 0.2), after(0.15, bubbles(0.9, 10, 210)))


@sound(CLEAR)
def geyser():
    return mix(
        0.5 * bubbles(0.3, 12, 300),
        0.6 * rumble(1.2, 200),
        after(0.1, 0.8 * steam(2, (1200, 3200, 2400))),
        after(1.1, 0.4 * splash(1.1)),
    )


@sound(CLEAR)
def lava_vent():
    return mix(0.7 * thud(70, 0.4), flames(1.6), 0.6 * bubbles(1.3, 12, 170))


@sound(SOFT)
def spores():
    return mix(bubble(200), whoosh(0.8, (900, 2600, 1800), 0.06))


@sound(CLEAR)
def shock():
    buzz = pulsed(tone(0.7, 98, [n**-0.5 for n in range(1, 40)]), (17, 31, 12), 0.8)
    return mix(0.7 * swelled(full(buzz), 0.1), crunch(0.6, 4200, 45))


@sound(SOFT)
def bomb_tick():
    return mix(knock(1400), 0.5 * tick(3000))


@sound(LOUD)
def explosion():
    return reverb(mix(blast(1.8), after(0.25, 0.2 * rubble(0.9, 20))), 1.3, 0.3)


@sound(CLEAR)
def thunder():
    rolls = lay(
        (time, level * rumble(3.5, about(190, 0.3), 0.12)) for time, level in ((0.05, 1), (0.6, 0.8), (1.3, 0.6), (2.1, 0.35))
    )
    return reverb(mix(0.45 * crunch(0.5, 900, 70), rolls), 2, 0.5)
