"""What scripts move in the story's stages."""

from catalogue import CLEAR, SOFT, folder
from kit.foley import *
from kit.waves import after, highpass, hiss, lowpass, mix, pulsed, reverb, swelled, tone, wander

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


@sound(SOFT)
def radio():
    """A voice behind static, too faint to be known."""
    voice = pulsed(tone(1.1, (210, 270, 190, 240, 200), [1 / number for number in range(1, 12)]), (4, 7, 5))
    static = hiss(1.5, (2600, 1500, 2900, 1900), 1.7) * (0.5 + wander(1.5, 12) ** 2)
    whistle = swelled(tone(0.5, (1900, 850, 1250)))
    return mix(
        0.5 * full(swelled(static, 0.15)),
        after(0.2, 0.5 * full(swelled(highpass(lowpass(voice, 1500), 450), 0.2))),
        0.08 * whistle,
        0.35 * crunch(1.4, 2600, 26),
    )


@sound(CLEAR)
def lever():
    spring = 0.5 * creak(0.16, (60, 110), 420)
    return reverb(mix(spring, after(0.05, mix(clang(240, 0.5), 0.8 * knock(150), 0.7 * thud(90)))), 1.0, 0.3)


@sound(CLEAR)
def wreck():
    """A hull runs on a reef, and parts."""
    timber = mix(creak(1.5, (16, 60, 24, 9), 260), 0.7 * rubble(1.1, 24))
    return reverb(mix(thud(55, 0.6), 0.6 * rumble(1.4, 110), 0.8 * timber, after(0.2, 0.6 * splash(1.2))), 1.2, 0.25)


@sound(CLEAR)
def beacon():
    """Its bowl catches fire."""
    return reverb(mix(flames(2.6), 0.7 * whoosh(1.1, (180, 700, 500), 0.3), after(0.15, 0.6 * thud(60, 0.5))), 1.2, 0.2)
