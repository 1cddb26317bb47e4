"""The interface: wood for what is touched, chimes for what is won. Its notes are in the key of the music."""

from catalogue import CLEAR, FAINT, LOUD, SOFT, folder
from kit.foley import *
from kit.instruments import big_drum, chime, conga, gong, guitar, horn, kalimba, marimba, steel_pan, woodblock
from kit.waves import after, mix, reverb, series

sound = folder('interface')


def _aired(*waves):
    return reverb(mix(*waves), 1, 0.28)


@sound(FAINT)
def click():
    return mix(woodblock(784), 0.6 * bubble(392))


@sound(FAINT)
def popup():
    return mix(0.35 * whoosh(0.16, (500, 2000)), after(0.06, bubble(440)), after(0.11, 0.7 * bubble(660)))


@sound(FAINT)
def menu_open():
    return mix(0.6 * whoosh(0.2, (500, 2400)), after(0.04, series(0.05, map(woodblock, (587, 784, 988)))))


@sound(FAINT)
def menu_close():
    return mix(0.6 * whoosh(0.2, (2400, 500), 0.3), after(0.02, series(0.05, map(woodblock, (988, 784, 587)))))


@sound(SOFT)
def page():
    return mix(rustle(0.22, 3200), after(0.08, 0.7 * whoosh(0.25, (2600, 900))), after(0.29, 0.5 * smack(900, 0.08)))


@sound(SOFT)
def message():
    return _aired(notes(kalimba, 'B5 E6', 0.11))


@sound(SOFT)
def pickup():
    return mix(0.4 * rustle(0.1, 2200), bubble(480), after(0.06, 0.7 * notes(marimba, 'D6')))


@sound(SOFT)
def experience():
    return _aired(notes(chime, 'D6 E6 G6', 0.055))


@sound(SOFT)
def use_item():
    return mix(rustle(0.2, 1600), after(0.13, 0.6 * knock(330)), after(0.17, 0.3 * tick()))


@sound(SOFT)
def eat():
    bites = [level * mix(crunch(0.09, pitch), 0.3 * thud(170, 0.08)) for level, pitch in ((1, 2200), (0.7, 1500), (0.55, 1200))]
    return mix(series(0.19, bites), after(0.62, 0.5 * bubble(230)))


@sound(SOFT)
def trash():
    return mix(0.6 * rustle(0.2, 2400), 0.5 * whoosh(0.22, (1800, 400)), after(0.2, mix(thud(140, 0.15), 0.5 * rubble(0.18, 5))))


@sound(CLEAR)
def item_breaks():
    return _aired(
        smack(2400),
        knock(310),
        0.7 * crunch(0.2),
        after(0.08, 0.5 * rubble(0.35, 8)),
        after(0.16, 0.5 * notes(marimba, 'Bb4 E4', 0.14)),
    )


@sound(CLEAR)
def repair():
    return _aired(series(0.16, [clang(1175, 0.22), 0.8 * clang(1175, 0.22)]), after(0.36, 0.45 * notes(chime, 'D6 G6')))


@sound(CLEAR)
def construct():
    saw = series(0.15, [rattle(0.15, 70, pitch) for pitch in (1900, 1400, 1900)])
    hammer = series(0.17, [mix(knock(pitch), 0.5 * thud(150, 0.1)) for pitch in (392, 415, 440)])
    return _aired(0.5 * saw, after(0.5, hammer), after(1.05, 0.4 * notes(marimba, 'G4 D5 G5', 0.04)))


@sound(CLEAR)
def open_chest():
    lid = mix(tick(1600), after(0.05, 0.6 * creak(0.4, (45, 110, 150))), after(0.42, 0.8 * knock(220)))
    return _aired(lid, after(0.45, 0.7 * rising_sparkle()))


@sound(SOFT)
def heal():
    return _aired(notes(kalimba, 'G4 D5 A5 B5', 0.09), 0.2 * whoosh(0.7, (1500, 5000)), after(0.25, 0.3 * sparkle()))


@sound(SOFT)
def debuff():
    return _aired(
        notes(marimba, 'E5 Eb5 Bb4', 0.11),
        after(0.15, 0.6 * swelled(pulsed(tone(0.55, (233, 165), (1, 0.5, 0.3)), 11, 0.6), 0.2)),
    )


@sound(CLEAR)
def unlock():
    return _aired(
        series(0.07, [tick(1500), knock(700)]),
        after(0.16, 0.6 * notes(steel_pan, 'G4 D5 G5 B5', 0.07)),
        after(0.4, 0.3 * sparkle()),
    )


@sound(CLEAR)
def objective():
    return _aired(notes(chime, 'G5 D6', 0.1), 0.5 * notes(marimba, 'G4 D5', 0.1))


@sound(CLEAR)
def star():
    return _aired(
        0.4 * whoosh(0.14, (900, 4000), 0.8), after(0.1, mix(conga(), notes(steel_pan, 'G5 B5 D6', 0.03), 0.6 * sparkle(0.4)))
    )


@sound(SOFT)
def no_star():
    return _aired(notes(marimba, 'D4 Bb3', 0.17), 0.4 * thud(130))


@sound(CLEAR)
def task_done():
    return _aired(0.8 * thud(160, 0.12), after(0.08, 0.6 * notes(kalimba, 'D5 G5 B5')), after(0.26, 0.25 * sparkle(0.3, 5)))


@sound(CLEAR)
def new_chapter():
    harp = mix(notes(guitar, 'C3 G3 E4 G4 D5', 0.06, 0.5), after(0.55, notes(guitar, 'G3 D4 G4 B4 D5 G5', 0.06, 1.2)))
    return _aired(0.7 * page(), after(0.15, harp), after(1, 0.35 * sparkle()))


@sound(FAINT)
def good_event():
    return _aired(notes(marimba, 'D5 G5', 0.09))


@sound(FAINT)
def bad_event():
    return _aired(notes(marimba, 'G4 Eb4', 0.11))


@sound(CLEAR)
def success():
    return _aired(
        notes(steel_pan, 'D5 E5 F#5', 0.12),
        after(0.36, 0.7 * mix(notes(steel_pan, 'B4 D5 G5', 0.01), notes(guitar, 'G3 D4', 0.02, 1), conga())),
    )


@sound(CLEAR)
def failure():
    return _aired(
        notes(marimba, 'B4 A4 F#4', 0.2), after(0.6, 0.7 * mix(notes(guitar, 'E3 B3 E4 G4', 0.04, 1.1), 0.5 * big_drum()))
    )


@sound(LOUD)
def fanfare():
    """C, D, G: a cadence home."""
    tune = mix(notes(steel_pan, 'G4 C5 E5 A4 D5 F#5', 0.115), after(0.75, notes(steel_pan, 'G5 B5', 0.01)))
    chords = series(
        0.36, [notes(horn, 'C4 E4 G4', 0, 0.25), notes(horn, 'D4 F#4 A4', 0, 0.25), notes(horn, 'G3 D4 G4 B4', 0, 0.9)]
    )
    return _aired(tune, 0.35 * chords, series(0.36, [conga(), conga(220), big_drum(98)]), after(0.8, 0.5 * sparkle(0.9, 14)))


@sound(SOFT)
def feed_pet():
    return mix(
        series(0.12, [0.7 * crunch(0.06, 2400, 16) for _ in range(3)]),
        after(0.38, 0.7 * series(0.09, [bubble(587), bubble(784)])),
    )


@sound(CLEAR)
def pet_level_up():
    return _aired(
        notes(marimba, 'G4 B4 D5 B4 D5 G5', 0.08), after(0.52, 0.6 * notes(chime, 'G5 B5 D6', 0.02)), after(0.55, 0.3 * sparkle())
    )


@sound(CLEAR)
def pet_unlock():
    run = notes(kalimba, 'G4 A4 B4 D5 E5 G5 A5', 0.07)
    return _aired(
        0.7 * run,
        0.4 * whoosh(0.6, (500, 4000), 0.85),
        after(0.56, mix(bubble(330), 0.7 * notes(steel_pan, 'G4 D5 B5', 0.01), 0.5 * sparkle(0.8))),
    )


@sound(CLEAR)
def purchase():
    return _aired(knock(520), 0.7 * coins(0.4, 14), after(0.14, 0.7 * notes(chime, 'B5 D6 G6', 0.07)))


@sound(CLEAR)
def gems_in():
    return _aired(rising_sparkle(), after(0.1, 0.45 * coins(0.5, 10)))


@sound(SOFT)
def gems_out():
    return _aired(0.7 * coins(0.2, 6), 0.5 * notes(chime, 'G6 E6 D6', 0.06))


@sound(LOUD)
def battle_start():
    call = mix(notes(horn, 'E3 B3 E4', 0, 0.13), after(0.24, notes(horn, 'E3 B3 G4 B4', 0, 0.6)))
    return _aired(
        series(0.12, [0.6 * conga(147), 0.7 * conga(147), big_drum(82), 0.3 * blade(), big_drum()]),
        after(0.24, 0.4 * call),
        after(0.48, 0.5 * gong()),
    )


@sound(FAINT)
def action_ready():
    return mix(notes(kalimba, 'E6'), 0.4 * woodblock(1319))


@sound(SOFT)
def action_trigger():
    return mix(conga(247), 0.7 * whoosh(0.2, (900, 3600), 0.3))


@sound(SOFT)
def action_refused():
    return series(0.11, [mix(knock(pitch), 0.6 * conga(pitch)) for pitch in (233, 196)])
