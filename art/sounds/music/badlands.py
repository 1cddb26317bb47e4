"""The dunes and the peak: the theme in E minor over drums that walk in three, three and two."""

from functools import partial

from catalogue import MUSIC, folder
from kit import instruments
from music.score import Player, Score
from music.theme import (
    DARK_ANSWER,
    DARK_ANSWER_CHORDS,
    DARK_QUESTION,
    DARK_QUESTION_CHORDS,
    STILL,
    STILL_CHORDS,
    VOICINGS,
)

HEAT = 'E5:1.5 F5:.5 E5 B4 | C5:1.5 A4:.5 F4:2 | E5:1.5 F5:.5 G5 E5 | F5:1.5 C5:.5 A4:2'

FLUTE = Player(instruments.flute, 0, 0.1)
KALIMBA = Player(instruments.kalimba, -2, 0.4)
MARIMBA = Player(instruments.marimba, -7, 0.4)
GUITAR = Player(instruments.guitar, -4, -0.4, 0.7)
STRINGS = Player(instruments.strings, -10, 0.35)
BASS = Player(instruments.bass, -5, 0, 0.1)
DRUM = Player(instruments.big_drum, -13, 0, 0.5)
LOW_CONGA = Player(partial(instruments.conga, 123), -12, -0.2, 0.5)
HIGH_CONGA = Player(partial(instruments.conga, 165), -14, 0.3, 0.5)
SHAKER = Player(instruments.shaker, -20, 0.55, 0.5)


def _march(score):
    score.figure(GUITAR, '1..3..4.', ring=2)
    score.figure(BASS, '0..0..0.', ring=0.9)
    score.rhythm(DRUM, 'X...............')
    score.rhythm(LOW_CONGA, 'X.....x.....X...')
    score.rhythm(HIGH_CONGA, '...x....X.x...x.')
    score.rhythm(SHAKER, '..x.')


@folder('music', loops=True)(MUSIC)
def badlands():
    score = Score(98, VOICINGS)

    score.section('Em | F | Em | F', 0.85)
    _march(score)
    score.tune(KALIMBA, HEAT)

    score.section(DARK_QUESTION_CHORDS, 0.9)
    _march(score)
    score.tune(FLUTE, DARK_QUESTION)

    score.section(STILL_CHORDS, 0.85)
    score.figure(GUITAR, '1..3..4.', ring=3)
    score.figure(BASS, '0.......')
    score.rhythm(LOW_CONGA, 'x...........x...')
    score.held_chords(STRINGS)
    score.tune(KALIMBA, STILL)

    score.section(DARK_ANSWER_CHORDS)
    _march(score)
    score.held_chords(STRINGS)
    score.figure(MARIMBA, '4.34.34.')
    score.tune(FLUTE, DARK_ANSWER)

    return score.perform(room=2.6, wet=0.42)
