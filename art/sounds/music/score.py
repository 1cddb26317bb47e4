"""A small notation, and the band that plays it.

Bars of four beats stand between `|`. A tune is notes with their beats (`D5:1.5`; one beat if none is given, `r` rests).
The chords of a bar share it evenly. A figure has one sign for each eighth: a digit picks a note of the chord, 0 being its
bass, and `.` lets the last one ring. A rhythm has one for each sixteenth: `X` is strong, `x` weak, `.` silent.
"""

from collections import defaultdict
from dataclasses import dataclass

from kit import meter
from kit.instruments import pitch_of
from kit.waves import about, chance, gain, lay, looped, mix, panned, reverb

BEATS = 4

# The first beat comes a moment after the file begins, so that no attack lies across the seam.
LEAD_IN = 0.06


@dataclass(frozen=True)
class Player:
    """An instrument's place in the mix: decibels beside the others while it plays, its side, and its share of the room."""

    instrument: object
    level: float
    side: float = 0
    room: float = 1


class Score:
    """Written section by section: `section` names the chords, and the other methods add parts over them."""

    def __init__(self, tempo, voicings, swing=0.0):
        self._beat = 60 / tempo
        self._swing = swing
        self._voicings = {name: [pitch_of(note) for note in notes.split()] for name, notes in voicings.items()}
        self._notes = defaultdict(list)
        self._start = 0
        self._bars = []
        self._force = 1

    def section(self, chords, force=1.0):
        self._start += BEATS * len(self._bars)
        self._bars = [bar.split() for bar in chords.split('|')]
        self._force = force

    def tune(self, player, text, octave=0, force=1.0):
        for index, bar in enumerate(text.split('|')):
            beat = 0
            for note, _, length in (sign.partition(':') for sign in bar.split()):
                beats = float(length or 1)
                if note != 'r':
                    self._play(
                        player,
                        index * BEATS + beat,
                        force * (0.85 if beat % 1 else 1),
                        pitch_of(note) * 2**octave,
                        beats * self._beat,
                    )
                beat += beats
            if beat != BEATS or index >= len(self._bars):
                raise ValueError(f"The bar '{bar.strip()}' does not fit.")

    def figure(self, player, signs, ring=1, octave=0):
        """A note rings for `ring` times its written length, but never into the next chord."""
        for start, beats, chord in self._chords():
            for beat in (start + eighth / 2 for eighth in range(round(beats * 2))):
                rest = signs[round(beat * 2) % len(signs) :]
                if rest[0] != '.':
                    written = (len(rest) - len(rest[1:].lstrip('.'))) / 2
                    held = min(written * ring, start + beats - beat) * self._beat
                    self._play(player, beat, 0.75 if beat % 2 else 1, chord[int(rest[0])] * 2**octave, held)

    def held_chords(self, player):
        for start, beats, chord in self._chords():
            for pitch in chord[1:]:
                self._play(player, start - (0.25 if start else 0), 1, pitch, beats * self._beat)

    def rhythm(self, player, signs):
        for sixteenth in range(len(self._bars) * BEATS * 4):
            sign = signs[sixteenth % len(signs)]
            if sign != '.':
                self._play(player, sixteenth / 4, 1 if sign == 'X' else 0.5)

    def accent(self, player):
        self._play(player, 0, 1)

    def perform(self, room, wet):
        seconds = (self._start + BEATS * len(self._bars)) * self._beat
        dry, sent = [], []
        for player, notes in self._notes.items():
            part = lay((time, force * player.instrument(*note)) for time, force, note in notes)
            part = panned(part * gain(player.level - 20 - meter.overall(part)), player.side)
            dry, sent = [mix(*dry, part * (1 - player.room))], [mix(*sent, part * player.room)]
        return looped(mix(*dry, reverb(*sent, room, wet)), seconds)

    def _chords(self):
        for index, bar in enumerate(self._bars):
            for place, name in enumerate(bar):
                yield (index + place / len(bar)) * BEATS, BEATS / len(bar), self._voicings[name]

    def _play(self, player, beat, force, *note):
        """As by hand: never quite on time, never twice as strong."""
        late = self._swing * (1 - abs(2 * (beat % 1) - 1))
        time = LEAD_IN + (self._start + beat + late) * self._beat + chance.uniform(-0.006, 0.006)
        self._notes[player].append((time, about(force * self._force, 0.12), note))
