"""The island by night, and below the ground: the theme over minor chords, without a drum."""

from catalogue import MUSIC, folder
from kit import instruments
from music.score import Player, Score
from music.theme import OPENING, QUESTION, STILL, STILL_CHORDS, VOICINGS

QUESTION_CHORDS = 'Em7 | Bm7 | Cmaj7 | Bm7 | Am7 | Em7 | Am7 | Dsus D'
ANSWER = f'{OPENING} | G4:.5 C5:.5 E5:.5 G5:1.5 A5 | G5:1.5 E5:.5 C5 A4 | B4:1.5 D5:.5 C5 A4 | G4:3 r'
ANSWER_CHORDS = 'Em7 | Bm7 | Cmaj7 | Bm7 | Am7 | C | G/D D7 | Em7'

# One drop for each bar in which the tune rests.
DROPS = 'r:4 | r:2.5 F#5:.5 D6 | r:4 | r:2.5 A5:.5 D5 | r:4 | r:4 | r:4 | r:3 A5'

FLUTE = Player(instruments.flute, 0, 0.15)
KALIMBA = Player(instruments.kalimba, -3, 0.4)
GUITAR = Player(instruments.guitar, -4, -0.4, 0.8)
STRINGS = Player(instruments.strings, -9, 0.3)
BASS = Player(instruments.bass, -7, 0, 0.1)


def _rest(score):
    score.figure(GUITAR, '1..3..4.', ring=4)
    score.figure(BASS, '0.......')


@folder('music', loops=True)(MUSIC)
def night():
    score = Score(70, VOICINGS)

    score.section(STILL_CHORDS, 0.85)
    _rest(score)
    score.tune(KALIMBA, STILL)

    score.section(QUESTION_CHORDS, 0.9)
    _rest(score)
    score.tune(FLUTE, QUESTION)
    score.tune(KALIMBA, DROPS, force=0.7)

    score.section(ANSWER_CHORDS)
    _rest(score)
    score.held_chords(STRINGS)
    score.tune(FLUTE, ANSWER)

    return score.perform(room=3, wet=0.5)
