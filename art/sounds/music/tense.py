"""The battle, in E minor: drums and strings in three, three and two, a horn call, a flute above it, and a prowling middle."""

from functools import partial

from catalogue import MUSIC, folder
from kit import instruments
from music.score import Player, Score

VOICINGS = {
    'Em': 'E2 E3 G3 B3 E4',
    'F': 'F2 F3 A3 C4 F4',
    'Am': 'A2 E3 A3 C4 E4',
    'B': 'B1 D#3 F#3 B3 D#4',
    'Bm': 'B1 D3 F#3 B3 D4',
    'C': 'C2 E3 G3 C4 E4',
    'D': 'D2 D3 F#3 A3 D4',
}

OPENING = (
    'E4:1.5 B4:1.5 A4 | G4:.5 A4:.5 B4:2.5 r:.5 | C5:1.5 G4:1.5 E4 | F#4:1.5 A4:1.5 D4 | E4:1.5 B4:1.5 A4 | G4:.5 A4:.5 B4 E5:2'
)
CALL = f'{OPENING} | C5:1.5 B4:.5 A4 E4 | F#4:1.5 D#4:1.5 r'
CALL_CHORDS = 'Em | Em | C | D | Em | Em | Am | B'
REPLY = f'{OPENING} | C5:1.5 A4:.5 B4 D#4 | E4:3 r'
REPLY_CHORDS = 'Em | Em | C | D | Em | Em | Am B | Em'
FLIGHT = (
    'G5:3 E5 | F#5:1.5 A5:1.5 F#5 | D5:1.5 F#5:1.5 D5 | B4:3 r | '
    'E5:1.5 G5:1.5 E5 | A5:2 E5 C5 | F5:1.5 C5:1.5 A4 | B4:1.5 D#5:1.5 F#5'
)
FLIGHT_CHORDS = 'C | D | Bm | Em | C | Am | F | B'
PROWL = 'E5:.5 r B4:.5 r G4:.5 B4:.5 | C5:.5 r A4:.5 r F4 | E5:.5 r B4:.5 r G5:.5 E5:.5 | F5:1.5 C5:1.5 r'
PROWL_END = (
    'B4:.5 E5:.5 G5:.5 E5 B4:.5 G4 | A4:.5 C5:.5 F5:.5 C5 A4:.5 F4 | G4:.5 C5:.5 E5:.5 G5 E5:.5 C5 | B4:.5 D#5:.5 F#5:.5 B5:1.5 r'
)
PROWL_CHORDS = 'Em | F | Em | F | Em | F | C | B'

HORN = Player(instruments.horn, 0, -0.15)
FLUTE = Player(instruments.flute, -1, 0.2)
MARIMBA = Player(instruments.marimba, -3, 0.4, 0.8)
BOWS = Player(instruments.short_strings, -3.5, -0.4, 0.7)
STRINGS = Player(instruments.strings, -9, 0.4)
BASS = Player(instruments.bass, -5, 0, 0.1)
DRUM = Player(instruments.big_drum, -5, 0, 0.4)
CONGA = Player(partial(instruments.conga, 165), -9, 0.3, 0.5)
BLOCK = Player(instruments.woodblock, -15, -0.55, 0.7)
SHAKER = Player(instruments.shaker, -16, 0.55, 0.5)
GONG = Player(instruments.gong, -8)

DRIVE = 'X.....X.....X...'
ROLL = '..x.X..x..x.X.x.' * 3 + '..x.X..xX.xxXxXx'


def drive(score):
    score.figure(BOWS, '11311321' + '11311342')
    score.figure(BASS, '0..0..0.', ring=0.7)
    score.rhythm(DRUM, DRIVE * 3 + 'X.....X...x.X.x.')
    score.rhythm(CONGA, ROLL)
    score.rhythm(SHAKER, 'x.Xx')


@folder('music', loops=True)(MUSIC)
def tense():
    score = Score(126, VOICINGS)

    score.section('Em | Em | Em | F B', 0.9)
    drive(score)
    score.accent(GONG)

    score.section(CALL_CHORDS, 0.9)
    drive(score)
    score.tune(HORN, CALL)

    score.section(REPLY_CHORDS)
    drive(score)
    score.tune(HORN, REPLY)
    score.figure(MARIMBA, '4.34.34.', octave=1)
    score.rhythm(BLOCK, '....X.......X..x')

    score.section(FLIGHT_CHORDS)
    drive(score)
    score.held_chords(STRINGS)
    score.tune(FLUTE, FLIGHT)

    score.section(PROWL_CHORDS, 0.85)
    score.accent(GONG)
    score.held_chords(STRINGS)
    score.figure(BASS, '0.....0.', ring=0.8)
    score.rhythm(DRUM, 'X..x............')
    score.rhythm(BLOCK, '......x.....X...')
    score.rhythm(SHAKER, '..x.')
    score.tune(MARIMBA, f'{PROWL} | {PROWL_END}', force=1.5)

    score.section(CALL_CHORDS)
    drive(score)
    score.tune(FLUTE, CALL, octave=1, force=0.8)
    score.rhythm(BLOCK, '....X.......X..x')

    score.section(REPLY_CHORDS, 1.05)
    drive(score)
    score.accent(GONG)
    score.held_chords(STRINGS)
    score.tune(HORN, REPLY)
    score.tune(FLUTE, REPLY, octave=1, force=0.5)

    return score.perform(room=1.7, wet=0.36)
