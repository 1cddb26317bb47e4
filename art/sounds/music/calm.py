"""The island by day: each instrument takes up the theme in turn, with a bridge, and a still passage to rest the ear."""

from functools import partial

from catalogue import MUSIC, folder
from kit import instruments
from music.score import Player, Score
from music.theme import ANSWER, ANSWER_CHORDS, BRIDGE, BRIDGE_CHORDS, QUESTION, QUESTION_CHORDS, STILL, STILL_CHORDS, VOICINGS

# These move while the tune holds, and hold while it moves.
ECHOES = 'r:4 | r D6:.5 A5:.5 F#5 r | r:4 | r B5:.5 F#5:.5 D5 r | r:4 | r:4 | r:4 | r D5:.5 G5:.5 F#5:.5 A5:.5 D6'
DESCANT = 'B5:4 | A5:2 F#5:2 | G5:4 | F#5:2 D5:2 | E5:4 | Eb5:2 G5:2 | G5:2 F#5:2 | G5:3 r'

FLUTE = Player(instruments.flute, 0, 0.1)
MARIMBA = Player(instruments.marimba, -0.5, 0.2)
PAN = Player(instruments.steel_pan, -0.5, -0.1)
KALIMBA = Player(instruments.kalimba, -4, 0.4)
SECOND_FLUTE = Player(instruments.flute, -8, 0.45)
GUITAR = Player(instruments.guitar, -3, -0.4, 0.7)
STRINGS = Player(instruments.strings, -10, 0.35)
BASS = Player(instruments.bass, -5, 0, 0.1)
SHAKER = Player(instruments.shaker, -19, 0.55, 0.5)
LOW_CONGA = Player(partial(instruments.conga, 147), -14, -0.2, 0.5)
HIGH_CONGA = Player(partial(instruments.conga, 196), -15, 0.3, 0.5)


def _stroll(score, drums):
    score.figure(GUITAR, '13243243' + '132434.2', ring=4)
    score.figure(BASS, '0..0..0.' if drums else '0...0...', ring=0.9)
    score.rhythm(SHAKER, 'x.X.')
    if drums:
        score.rhythm(LOW_CONGA, 'X.......x.....x.')
        score.rhythm(HIGH_CONGA, '......X.....X...' + '......X...x.X...')


@folder('music', loops=True)(MUSIC)
def calm():
    score = Score(86, VOICINGS, swing=0.05)

    score.section('G | C | G | Dsus D', 0.9)
    score.figure(GUITAR, '13243243', ring=4)
    score.figure(BASS, '0.......')
    score.tune(KALIMBA, 'D5:1.5 B4:.5 D5:2 | E5:1.5 C5:.5 G5:2 | D5:1.5 B4:.5 G4:2 | A4:4')

    score.section(QUESTION_CHORDS, 0.9)
    _stroll(score, drums=False)
    score.tune(MARIMBA, QUESTION)

    score.section(ANSWER_CHORDS, 0.9)
    _stroll(score, drums=True)
    score.tune(FLUTE, ANSWER)

    score.section(BRIDGE_CHORDS)
    _stroll(score, drums=True)
    score.held_chords(STRINGS)
    score.tune(PAN, BRIDGE)

    score.section(QUESTION_CHORDS)
    _stroll(score, drums=True)
    score.tune(FLUTE, QUESTION)
    score.tune(KALIMBA, ECHOES, force=0.8)

    score.section(ANSWER_CHORDS)
    _stroll(score, drums=True)
    score.held_chords(STRINGS)
    score.tune(PAN, ANSWER)
    score.tune(SECOND_FLUTE, DESCANT)

    score.section(STILL_CHORDS, 0.85)
    score.figure(GUITAR, '1.3.4.2.', ring=3)
    score.figure(BASS, '0.......')
    score.held_chords(STRINGS)
    score.tune(KALIMBA, STILL, force=1.2)

    return score.perform(room=2.4, wet=0.42)
