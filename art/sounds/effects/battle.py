"""Blows and combat actions. The game plays them as they land, so none takes a long swing first."""

from catalogue import CLEAR, LOUD, SOFT, folder
from effects.animals import howl
from kit.foley import *
from kit.instruments import big_drum, chime, conga, horn, kalimba, steel_pan
from kit.throats import beep, cry, servo, whistle
from kit.waves import about, after, mix, reverb, series

sound = folder('battle')


def _swung(*impact):
    return reverb(mix(0.35 * whoosh(0.08, (700, 2200), 0.7), after(0.05, mix(*impact))), 0.5, 0.15)


def _arrow():
    return mix(
        0.6 * twang(about(170)), 0.4 * whoosh(0.1, (4000, 2200)), after(0.09, mix(knock(about(330)), 0.6 * thud(150, 0.1)))
    )


@sound(CLEAR, takes=3)
def blow():
    return _swung(punch())


@sound(SOFT, takes=3)
def hurt():
    return mix(punch(140), 0.35 * rustle(0.16, 1500))


@sound(SOFT, takes=2)
def miss():
    return mix(whoosh(about(0.22), (600, about(2000, 0.2), 500), 0.35), after(0.1, 0.3 * rustle(0.14, 1500)))


@sound(SOFT)
def dodge():
    return mix(whoosh(0.26, (700, 3400, 1500), 0.4), 0.15 * whistle(0.22, (700, 1400)))


@sound(LOUD)
def critical():
    return reverb(mix(thud(75, 0.35), smack(2200, 0.14), 0.6 * crunch(0.12), 0.5 * clang(1319, 0.6)), 0.8, 0.25)


@sound(CLEAR)
def fall():
    return mix(
        0.4 * rustle(0.25, 1300), after(0.18, thud(95, 0.28)), after(0.36, 0.55 * thud(130)), after(0.2, 0.3 * crunch(0.3))
    )


@sound(CLEAR)
def vanish():
    return reverb(
        mix(bubble(180), 0.7 * thud(110), whoosh(0.45, (2200, 700, 300), 0.08), after(0.12, 0.25 * sparkle(0.35, 6))), 0.7, 0.2
    )


@sound(CLEAR)
def cheer():
    return reverb(mix(notes(steel_pan, 'D5 G5 B5', 0.1), series(0.1, [conga(), conga(), conga(294)])), 0.9, 0.25)


@sound(CLEAR)
def bash():
    return _swung(thud(85, 0.3), 0.9 * knock(260), 0.5 * smack())


@sound(CLEAR)
def thrust():
    return _swung(0.7 * thud(140, 0.14), blade(2000))


@sound(CLEAR)
def sweep():
    return mix(whoosh(0.36, (400, 1700, 500), 0.3), after(0.08, series(0.08, [0.7 * punch(pitch) for pitch in (150, 130, 110)])))


@sound(CLEAR)
def slash():
    return _swung(blade(), 0.5 * thud(150, 0.13))


@sound(LOUD)
def cleave():
    return _swung(blade(2200), thud(75, 0.35), 0.5 * crunch(0.18, 1300), 0.3 * clang(620))


@sound(CLEAR)
def quick_stab():
    return _swung(0.8 * blade(4000), 0.7 * thud(190, 0.1))


@sound(CLEAR)
def aimed_shot():
    return _arrow()


@sound(CLEAR)
def volley():
    return series(0.11, [_arrow() for _ in range(3)])


@sound(CLEAR)
def venom_sting():
    return _swung(blade(3600), 0.6 * thud(180, 0.1), after(0.08, mix(0.5 * bubbles(0.4, 12, 500), 0.2 * steam(0.5))))


@sound(SOFT)
def brace():
    return _swung(knock(240), 0.5 * clang(494, 0.5), 0.5 * rustle(0.15, 1400))


@sound(CLEAR)
def battle_cry():
    return reverb(
        mix(big_drum(82), 0.6 * notes(horn, 'E3 B3', 0, 0.14), after(0.18, 0.6 * notes(horn, 'B3 E4', 0, 0.5))), 1.1, 0.3
    )


@sound(SOFT)
def second_wind():
    return reverb(mix(whoosh(0.6, (500, 1500, 3000), 0.6), after(0.2, 0.5 * notes(kalimba, 'E5 B5 E6', 0.1))), 1, 0.3)


@sound(SOFT)
def first_aid():
    return reverb(mix(rattle(0.22, (60, 130), 2400), after(0.22, 0.5 * notes(chime, 'G5 B5 D6', 0.09))), 1, 0.3)


@sound(SOFT)
def taunt():
    return reverb(series(0.2, [whistle(0.16, (1100, 1900)), whistle(0.36, (1200, 2000, 1500, 1000))]), 0.7, 0.2)


@sound(LOUD)
def charge():
    return _swung(thud(70, 0.4), punch(), 0.6 * rumble(0.7, 200), after(0.08, 0.3 * rubble(0.35, 8)))


@sound(SOFT)
def shell_up():
    return mix(series(0.06, [0.6 * knock(pitch) for pitch in (800, 660, 520)]), after(0.2, mix(knock(250), conga(165))))


@sound(CLEAR)
def screech():
    return reverb(cry(0.7, (700, 1150, 1100, 800), 'eaae', 0.55, 0.7, 0.6), 0.9, 0.3)


@sound(SOFT)
def web():
    return mix(whoosh(0.2, (1500, 5000), 0.2), after(0.14, mix(0.7 * splash(0.16), 0.6 * twang(260))))


@sound(CLEAR)
def burrow():
    return mix(series(0.13, [crunch(0.14, 1500 - 200 * dig) * (1 - 0.15 * dig) for dig in range(5)]), 0.7 * rumble(1.1, 180, 0.2))


@sound(LOUD)
def quake():
    return mix(thud(55, 0.6), rumble(2, 170), after(0.1, 0.5 * rubble(1, 30)))


@sound(CLEAR)
def fire_breath():
    return flames(1.2)


@sound(CLEAR)
def gulp():
    return mix(knock(380), crunch(0.1, 1300, 12), after(0.2, series(0.12, [bubble(420), bubble(300)])))


@sound(CLEAR)
def tidy_up():
    return mix(series(0.17, [rustle(0.15, 2600), rustle(0.2, 3200)]), after(0.34, 0.5 * beep(0.1, 988)))


@sound(LOUD)
def compact():
    return mix(thud(80, 0.3), 0.7 * clang(260, 0.5), 0.5 * crunch(0.3, 1500), after(0.3, 0.3 * steam(0.5)))


@sound(SOFT)
def oil_change():
    return mix(bubbles(0.5, 8, 380), after(0.4, 0.5 * servo(0.3, (240, 520))), after(0.7, 0.4 * beep(0.12, 1175)))


@sound(CLEAR)
def overload():
    return mix(0.4 * beep(0.15, (700, 1500)), 0.6 * crunch(0.6, 3500, 40), after(0.1, blast(0.7)))


@sound(CLEAR)
def call_pack():
    return reverb(mix(howl(), after(0.6, 0.35 * howl(1.19))), 1.6, 0.4)
