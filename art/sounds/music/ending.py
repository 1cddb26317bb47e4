"""The end of the story: the whole band takes leave with the theme."""

from catalogue import MUSIC, folder
from kit import instruments
from music.calm import BASS, DESCANT, GUITAR, KALIMBA, LOW_CONGA, PAN, SHAKER
from music.score import Player, Score
from music.theme import ANSWER, ANSWER_CHORDS, BRIDGE, BRIDGE_CHORDS, QUESTION, QUESTION_CHORDS, VOICINGS

HORN = Player(instruments.horn, -1, -0.15)
FLUTE = Player(instruments.flute, -2, 0.2)
STRINGS = Player(instruments.strings, -6, 0.3)
DRUM = Player(instruments.big_drum, -12, 0, 0.5)


def _swell(score):
    score.figure(GUITAR, '13243243', ring=4)
    score.figure(BASS, '0...0...', ring=0.9)
    score.held_chords(STRINGS)


@folder('music', loops=True)(MUSIC)
def ending():
    score = Score(76, VOICINGS)

    score.section(QUESTION_CHORDS, 0.85)
    _swell(score)
    score.tune(KALIMBA, QUESTION, force=1.3)

    score.section(BRIDGE_CHORDS, 0.95)
    _swell(score)
    score.tune(FLUTE, BRIDGE)
    score.rhythm(SHAKER, 'x.X.')

    score.section(ANSWER_CHORDS, 1.05)
    _swell(score)
    score.rhythm(DRUM, 'X.........x.X...')
    score.rhythm(LOW_CONGA, 'X.......x.....x.')
    score.tune(HORN, ANSWER, octave=-1)
    score.tune(PAN, ANSWER)
    score.tune(FLUTE, DESCANT, force=0.7)

    return score.perform(room=2.8, wet=0.45)
