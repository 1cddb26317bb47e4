"""The island's theme: a question, its answer, a bridge and a still passage in G major, and the same in E minor."""

import re

VOICINGS = {
    'G': 'G2 G3 B3 D4 G4',
    'G/B': 'B2 G3 B3 D4 G4',
    'G/D': 'D2 G3 B3 D4 G4',
    'Am7': 'A2 E3 G3 C4 E4',
    'A7': 'A2 G3 A3 C#4 E4',
    'Bm7': 'B2 F#3 A3 D4 F#4',
    'B7': 'B2 F#3 A3 D#4 F#4',
    'C': 'C3 G3 C4 E4 G4',
    'Cm': 'C3 G3 C4 Eb4 G4',
    'D': 'D2 F#3 A3 D4 F#4',
    'D7': 'D2 F#3 A3 C4 F#4',
    'Dsus': 'D2 G3 A3 D4 G4',
    'D/C': 'C3 F#3 A3 D4 F#4',
    'D/F#': 'F#2 F#3 A3 D4 F#4',
    'Em7': 'E2 G3 B3 D4 G4',
    'Em': 'E2 G3 B3 E4 G4',
    'Em/G': 'G2 G3 B3 E4 G4',
    'Em/B': 'B2 G3 B3 E4 G4',
    'Bm/D': 'D2 F#3 B3 D4 F#4',
    'Bsus': 'B2 F#3 B3 E4 F#4',
    'B': 'B2 F#3 B3 D#4 F#4',
    'Cmaj7': 'C3 G3 B3 E4 G4',
    'Am': 'A2 E3 A3 C4 E4',
    'F': 'F2 F3 A3 C4 F4',
}

OPENING = 'D5:1.5 B4:.5 D5:.5 E5 D5:.5 | A4:2.5 r:.5 F#4:.5 A4:.5 | B4:1.5 G4:.5 B4:.5 D5 B4:.5 | F#4:2.5 r:.5 B4:.5 A4:.5'
QUESTION = f'{OPENING} | G4:.5 C5:.5 E5:.5 G5:1.5 E5 | D5:1.5 B4:.5 G4 A4:.5 B4:.5 | C5:1.5 B4:.5 A4 G4 | A4:3 r'
QUESTION_CHORDS = 'G | D/F# | Em7 | Bm7 | C | G/B | Am7 | Dsus D'
ANSWER = f'{OPENING} | G4:.5 C5:.5 E5:.5 G5:1.5 A5 | G5:1.5 Eb5:.5 C5 A4 | B4:1.5 D5:.5 C5 A4 | G4:3 r'
ANSWER_CHORDS = 'G | D/F# | Em7 | Bm7 | C | Cm | G/D D7 | G'
BRIDGE = (
    'E5 G5 E5:.5 D5:.5 C5 | D5 F#5 A5:1.5 r:.5 | F#5 A5:.5 F#5:.5 D5 B4 | E5:3 r | '
    'C5 E5 A5 G5 | F#5:1.5 D#5:.5 B4 A4 | G4:.5 B4:.5 E5 C#5 E5 | D5:3 r'
)
BRIDGE_CHORDS = 'C | D/C | Bm7 | Em7 | Am7 | B7 | Em7 A7 | Dsus D7'
STILL = (
    'B5:1.5 G5:.5 E5:2 | r E5:.5 G5:.5 C6 G5 | B5:1.5 G5:.5 D5:2 | r D5:.5 F#5:.5 A5:2 | '
    'B5:1.5 G5:.5 E5 D5 | E5:1.5 G5:.5 C5:2 | r C5:.5 E5:.5 A5 G5 | D5:4'
)
STILL_CHORDS = 'Em7 | C | G | D | Em7 | C | Am7 | Dsus D'


def _a_third_lower(tune):
    """In the scale of G major, so that each note stands to E minor as it stood to G major."""

    def lowered(note):
        place = 'CDEFGAB'.index(note[1]) + 7 * int(note[2]) - 2
        letter = 'CDEFGAB'[place % 7]
        return f'{letter}{"#" * (letter == "F")}{place // 7}'

    return re.sub('([A-G])#?([0-9])', lowered, tune)


# The last bars lean on the F that makes the scale strange.
DARK_OPENING = _a_third_lower(f'{OPENING} | G4:.5 C5:.5 E5:.5 G5:1.5 E5')
DARK_QUESTION = f'{DARK_OPENING} | B4:1.5 G4:.5 E4 F#4:.5 G4:.5 | A4:1.5 G4:.5 F4 E4 | F#4:3 r'
DARK_QUESTION_CHORDS = 'Em | Bm/D | Cmaj7 | G | Am | Em/G | F | Bsus B'
DARK_ANSWER = f'{DARK_OPENING} | E5:1.5 C5:.5 A4 F4 | G4:1.5 B4:.5 A4 F#4 | E4:3 r'
DARK_ANSWER_CHORDS = 'Em | Bm/D | Cmaj7 | G | Am | Am F | Em/B B7 | Em'
