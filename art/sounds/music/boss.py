"""A battle against a great enemy: the battle's band plays the island's theme in E minor, faster."""

from catalogue import MUSIC, folder
from music.score import Score
from music.tense import BLOCK, FLIGHT, FLIGHT_CHORDS, FLUTE, GONG, HORN, MARIMBA, STRINGS, drive
from music.tense import VOICINGS as LOW_VOICINGS
from music.theme import DARK_ANSWER, DARK_ANSWER_CHORDS, DARK_QUESTION, DARK_QUESTION_CHORDS, VOICINGS


@folder('music', loops=True)(MUSIC)
def boss():
    score = Score(140, VOICINGS | LOW_VOICINGS)

    score.section('Em | F | Em | F B')
    drive(score)
    score.accent(GONG)
    score.held_chords(STRINGS)

    score.section(DARK_QUESTION_CHORDS)
    drive(score)
    score.tune(HORN, DARK_QUESTION)
    score.rhythm(BLOCK, '....X.......X..x')

    score.section(FLIGHT_CHORDS, 0.95)
    drive(score)
    score.held_chords(STRINGS)
    score.tune(FLUTE, FLIGHT)

    score.section(DARK_ANSWER_CHORDS, 1.05)
    drive(score)
    score.accent(GONG)
    score.figure(MARIMBA, '4.34.34.', octave=1)
    score.tune(HORN, DARK_ANSWER)
    score.tune(FLUTE, DARK_ANSWER, octave=1, force=0.6)

    return score.perform(room=1.7, wet=0.36)
