"""Home: the theme on a guitar by the fire, at the pace of somebody who has the time."""

from catalogue import MUSIC, folder
from kit import instruments
from music.score import Player, Score
from music.theme import ANSWER, ANSWER_CHORDS, BRIDGE, BRIDGE_CHORDS, QUESTION, QUESTION_CHORDS, VOICINGS

LEAD = Player(instruments.guitar, 0, 0.15, 0.6)
KALIMBA = Player(instruments.kalimba, -1, 0.35)
FLUTE = Player(instruments.flute, -2, 0.1)
GUITAR = Player(instruments.guitar, -5, -0.45, 0.6)
MARIMBA = Player(instruments.marimba, -9, 0.5)
BASS = Player(instruments.bass, -5, 0, 0.1)
SHAKER = Player(instruments.shaker, -21, 0.5, 0.5)
BLOCK = Player(instruments.woodblock, -21, -0.5, 0.7)


def _sway(score):
    score.figure(GUITAR, '1.34..34', ring=3)
    score.figure(BASS, '0....0..', ring=0.9)
    score.rhythm(SHAKER, 'x...X..x')


@folder('music', loops=True)(MUSIC)
def camp():
    score = Score(80, VOICINGS, swing=0.12)

    score.section(QUESTION_CHORDS, 0.9)
    _sway(score)
    score.tune(LEAD, QUESTION)

    score.section(BRIDGE_CHORDS, 0.9)
    _sway(score)
    score.tune(KALIMBA, BRIDGE)
    score.rhythm(BLOCK, '....x.......x..x')

    score.section(ANSWER_CHORDS)
    _sway(score)
    score.figure(MARIMBA, '..3...4.', octave=1)
    score.tune(FLUTE, ANSWER)
    score.tune(LEAD, ANSWER, force=0.6)

    return score.perform(room=1.4, wet=0.3)
