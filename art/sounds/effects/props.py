"""What scripts move in the story's stages."""

from catalogue import CLEAR, SOFT, folder
from kit.foley import *
from kit.waves import after, mix, pulsed, reverb, swelled, tone

sound = folder('props')


@sound(CLEAR)
def steel_door():
    motor = swelled(pulsed(tone(0.8, (70, 120, 110, 60), [1 / number for number in range(1, 12)]), (30, 55, 30), 0.5), 0.3)
    slide = mix(0.7 * full(motor), 0.5 * rumble(0.85, 220, 0.2), 0.3 * whoosh(0.8, (900, 1600, 800)))
    return reverb(mix(0.5 * tick(900), slide, after(0.8, mix(thud(85, 0.35), 0.6 * clang(260, 0.6)))), 0.9, 0.25)


@sound(CLEAR)
def spotlight():
    hum = swelled(tone(0.7, 100, (1, 0.8, 0.6, 0.5, 0.3, 0.3)), 0.1)
    return reverb(mix(knock(190), 0.7 * clang(330, 0.35), 0.5 * thud(120), after(0.06, 0.25 * full(hum))), 1.1, 0.3)


@sound(SOFT)
def wire_gate():
    return mix(0.8 * creak(0.95, (14, 38, 20), 880), 0.35 * rattle(0.9, (20, 12), 2600), after(0.9, 0.7 * clang(520, 0.4)))


@sound(SOFT)
def crate():
    return mix(0.7 * rumble(0.5, 260, 0.08), 0.5 * creak(0.45, (45, 70, 30), 330), after(0.42, 0.8 * knock(230)))
