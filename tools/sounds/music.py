"""The game's tunes: plucked strings, marimba, bass and a soft drum.

A melody is written as "note:beats"; "-" rests. Each bar of chords fills one bar of melody."""
import numpy as np

from synth import RATE, band, hit, noise, room, seconds

NOTES = {"c": 0, "d": 2, "e": 4, "f": 5, "g": 7, "a": 9, "b": 11}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "maj7": (0, 4, 7, 11), "m7": (0, 3, 7, 10), "sus": (0, 5, 7), "add9": (0, 4, 7, 14)}


def height(name):
    """"f#4" as a number of half tones; a4 is 69."""
    step = NOTES[name[0]] + name.count("#") - name[1:].count("b")
    return step + 12 * (int(name[-1]) + 1)


def pitch(tone):
    return 440 * 2 ** ((tone - 69) / 12)


def partials(tone, length, parts):
    """Each part: (times the pitch, volume, decay)."""
    t, f = seconds(length), pitch(tone)
    out = np.zeros(len(t))
    for times, volume, decay in parts:
        if f * times < RATE * 0.42:
            out += volume * np.sin(2 * np.pi * f * times * t) * np.exp(-t / decay)
    # A tone that would ring on is damped, not cut off.
    return out * np.minimum(t / 0.003, 1) * np.clip((length - t) / 0.3, 0, 1)


def pluck(tone):
    """A nylon string, plucked a fifth of its length from the end."""
    long = 1.1 * (60 / tone) ** 1.5
    return partials(tone, 1.8, [(k * (1 + 0.0002 * k * k), np.sin(np.pi * k / 5) / k ** 1.3, long / k ** 0.9) for k in range(1, 12)])


def marimba(tone):
    long = 0.5 * (66 / tone) ** 2
    return partials(tone, 1.4, [(1, 1, long), (3.95, 0.22, long * 0.22), (9.1, 0.06, long * 0.08)])


def kalimba(tone):
    long = 0.9 * (66 / tone) ** 1.2
    return partials(tone, 2.0, [(1, 1, long), (2.0, 0.08, long * 0.5), (5.4, 0.12, 0.05), (8.8, 0.04, 0.02)])


def bass(tone):
    return partials(tone, 1.6, [(1, 1, 0.55), (2, 0.35, 0.3), (3, 0.12, 0.15)])


def drum(_):
    t = seconds(0.4)
    skin = np.sin(2 * np.pi * (62 * t + 1.6 * (1 - np.exp(-t / 0.02)))) * np.exp(-t / 0.09)
    return skin + 0.12 * band(noise(0.4, 3), 150, 900) * hit(0.4, 0.002, 0.03)


def shaker(_):
    return band(noise(0.12, 4), 3500, 9000) * hit(0.12, 0.018, 0.02)


def brush(_):
    return band(noise(0.3, 5), 1200, 5000) * hit(0.3, 0.05, 0.07)


# Volume and place between left (-1) and right (1).
BAND = {pluck: (0.2, -0.25), marimba: (0.34, 0.22), kalimba: (0.34, 0.18), bass: (0.3, 0), drum: (0.3, 0), shaker: (0.045, 0.4), brush: (0.03, -0.35)}


class Score:
    """Notes on their beats, played by hand: never quite on time, never twice as loud."""

    def __init__(self, tempo, bar, seed):
        self.beat, self.bar, self.notes = 60 / tempo, bar, []
        self.hand = np.random.default_rng(seed)

    def play(self, instrument, beat, tone, volume=1.0):
        late = self.hand.normal(0, 0.006)
        self.notes.append((instrument, max(0, beat * self.beat + late), tone, volume * self.hand.uniform(0.86, 1.06)))

    def render(self, tail=3.0, rest=0):
        """`rest`: seconds of silence before the next tune may begin."""
        length = max(start for _, start, _, _ in self.notes) + tail
        whole = np.zeros((2, int(length * RATE)))
        known = {}
        for instrument, start, tone, volume in self.notes:
            note = known.setdefault((instrument, tone), None)
            if note is None:
                note = known[instrument, tone] = instrument(tone)
            level, side = BAND[instrument]
            first = int(start * RATE)
            piece = note[:whole.shape[1] - first] * volume * level
            whole[0, first:first + len(piece)] += piece * np.cos((side + 1) * np.pi / 4)
            whole[1, first:first + len(piece)] += piece * np.sin((side + 1) * np.pi / 4)
        wet = np.stack([room(whole[i], 0.5, 0.2, 11 + i)[:whole.shape[1]] for i in range(2)])
        # The hand lies on the strings before the next tune begins.
        n = int(1.5 * RATE)
        wet[:, -n:] *= np.linspace(1, 0, n) ** 2
        wet[:, :64] *= np.linspace(0, 1, 64)
        return np.pad(wet * (0.5 / np.max(np.abs(wet))), ((0, 0), (0, rest * RATE)))


def melody(score, at, text, instrument, volume=1.0, up=0):
    for word in text.replace("|", " ").split():
        name, beats = word.split(":")
        if name != "-":
            score.play(instrument, at, height(name) + up, volume)
        at += float(beats)
    return at


def chord(name):
    """"Am7/g" as bass tone and the chord's tones around the middle of the strings."""
    name, _, low = name.partition("/")
    root = name[:2] if name[1:2] in ("#", "b") else name[:1]
    first = height(root.lower() + "3")
    tones = [first + step for step in CHORDS[name[len(root):]]]
    tones = sorted(tone + 12 if tone < 55 else tone for tone in tones)
    return height((low or root).lower() + "2"), tones + [tones[0] + 12]


def accompany(score, at, chords, strings, drums=(), volume=1.0):
    """`strings`: which of the chord's tones on which beat. A bar may hold two chords."""
    for bar in chords.split("|"):
        names = bar.split()
        share = score.bar / len(names)
        for i, name in enumerate(names):
            low, tones = chord(name)
            score.play(bass, at + i * share, low + 12 if low < 36 else low, volume)
            for beat, which in strings:
                if i * share <= beat < (i + 1) * share:
                    score.play(pluck, at + beat, tones[which % len(tones)], volume * (1 if beat == int(beat) else 0.75))
        for instrument, beat, strength in drums:
            score.play(instrument, at + beat, 0, strength * volume)
        at += score.bar
    return at


def picked(*which):
    """A string for every half beat; None rests."""
    return [(i / 2, string) for i, string in enumerate(which) if string is not None]


TUNES = {}


def tune(name):
    def remember(make):
        TUNES[name] = make
        return make
    return remember


@tune("music_menu")
def _():
    """Morning on the beach: easy, a little curious."""
    s = Score(tempo=104, bar=4, seed=1)
    strings = picked(0, 2, 1, 2, 3, 2, 1, 2)
    beat = [(drum, 0, 0.9), (drum, 2.5, 0.5), (shaker, 1, 1), (shaker, 2, 0.6), (shaker, 3, 1), (shaker, 3.5, 0.5)]
    verse = "C | Am | F | G | C | Am | F G | C"
    tune_a = ("e5:1 g5:1 c6:1.5 b5:.5 | a5:2 e5:1 g5:1 | f5:1 a5:1 c6:1 a5:1 | g5:3 -:1 |"
              "e5:1 g5:1 c6:1.5 d6:.5 | e6:2 c6:1 a5:1 | f5:1 a5:1 g5:1 b5:1 | c6:3 -:1")
    bridge = "F | C/e | Dm | Am | F | C | Dm7 | G7"
    tune_b = ("a5:1.5 g5:.5 f5:1 a5:1 | g5:2 e5:2 | f5:1.5 e5:.5 d5:1 f5:1 | e5:3 -:1 |"
              "a5:1.5 b5:.5 c6:1 a5:1 | g5:1 e5:1 c5:2 | d5:1 f5:1 a5:1 c6:1 | b5:1 a5:1 g5:2")
    at = accompany(s, 0, "C | F/c", strings, volume=0.8)
    for chords, notes, drums, second in ((verse, tune_a, (), None), (bridge, tune_b, beat, None), (verse, tune_a, beat, kalimba)):
        melody(s, at, notes, marimba)
        if second:
            melody(s, at, notes, second, 0.3, -12)
        at = accompany(s, at, chords, strings, drums)
    at = accompany(s, at, "F | C/e | F G", strings, beat[:1], 0.85)
    melody(s, at - 12, "a5:2 c6:2 | g5:2 e5:2 | a5:1 g5:1 f5:1 d5:1", marimba, 0.8)
    for i, tone in enumerate(("c3", "g3", "c4", "e4", "g4", "c5")):
        s.play(pluck, at + 0.12 * i, height(tone), 1)
    s.play(marimba, at + 0.8, height("c6"), 0.7)
    return s.render(5)


@tune("music_village")
def _():
    """The working day: a round dance in three."""
    s = Score(tempo=116, bar=3, seed=2)
    strings = picked(0, None, 1, 2, 3, 2)
    beat = [(drum, 0, 0.8), (brush, 1, 0.9), (brush, 2, 0.7)]
    verse = "G | Em | C | D | G | C | Am D | G"
    tune_a = "b4:1 d5:1 g5:1 | f#5:1 e5:2 | e5:1 g5:1 e5:1 | d5:3 | b4:1 d5:1 g5:1 | a5:1 g5:1 e5:1 | c5:1 e5:1 f#5:1 | g5:2 -:1"
    bridge = "C | G/b | Am | D | C | G/b | Am D | G"
    tune_b = "e5:1.5 d5:.5 c5:1 | d5:2 b4:1 | c5:1.5 b4:.5 a4:1 | a4:1 b4:1 c5:1 | e5:1.5 f#5:.5 g5:1 | d5:2 g5:1 | e5:1 d5:1 f#5:1 | g5:2 -:1"
    answer = "b5:1 a5:1 g5:1 | g5:1 b5:2 | c6:1 b5:1 g5:1 | a5:3 | b5:1 a5:1 g5:1 | e5:1 g5:1 c6:1 | b5:1 a5:1 f#5:1 | g5:2 -:1"
    at = accompany(s, 0, "G | C/g | G | D/f#", strings, volume=0.8)
    for chords, notes, drums, instrument in ((verse, tune_a, (), marimba), (verse, tune_a, beat, marimba), (bridge, tune_b, beat, kalimba),
                                             (verse, answer, beat, marimba), (bridge, tune_b, beat, marimba), (verse, tune_a, beat[:1], kalimba)):
        melody(s, at, notes, instrument)
        at = accompany(s, at, chords, strings, drums)
    for i, tone in enumerate(("g2", "d3", "g3", "b3", "d4", "g4")):
        s.play(pluck, at + 0.14 * i, height(tone), 1)
    s.play(kalimba, at + 1, height("g5"), 0.8)
    return s.render(5, rest=35)


@tune("music_shore")
def _():
    """Noon, everybody in the shade. Few notes, room to hear the sea."""
    s = Score(tempo=78, bar=4, seed=3)
    strings = picked(0, None, 2, 1, 3, None, 2, None)
    beat = [(drum, 0, 0.55), (shaker, 1, 0.7), (drum, 2.5, 0.3), (shaker, 3, 0.7)]
    verse = "Fmaj7 | C | Dm7 | Bb | F | C/e | Bb C | F"
    tune_a = ("c5:1 f5:1 a5:2 | g5:3 -:1 | f5:1 a5:1 c6:1 a5:1 | f5:3 -:1 |"
              "c5:1 f5:1 a5:1.5 c6:.5 | g5:2 e5:2 | d5:1 f5:1 e5:1 g5:1 | f5:3 -:1")
    rest = "Bb | F/a | Gm7 | C"
    tune_b = "d5:1 f5:1 bb5:2 | a5:2 f5:2 | bb5:1.5 a5:.5 g5:2 | g5:1 a5:1 g5:2"
    at = accompany(s, 0, "F | Bb/f", strings, volume=0.8)
    for chords, notes, drums, instrument in ((verse, tune_a, (), kalimba), (rest, tune_b, beat, kalimba), (verse, tune_a, beat, marimba)):
        melody(s, at, notes, instrument, 0.95)
        at = accompany(s, at, chords, strings, drums)
    at = accompany(s, at, "Bb | C", strings, volume=0.75)
    for i, tone in enumerate(("f2", "c3", "f3", "a3", "c4", "g4")):
        s.play(pluck, at + 0.18 * i, height(tone), 0.9)
    s.play(kalimba, at + 1.2, height("c6"), 0.6)
    return s.render(6, rest=50)


@tune("music_evening")
def _():
    """Stars and embers: a lullaby."""
    s = Score(tempo=66, bar=3, seed=4)
    strings = picked(0, 1, 2, 3, 2, 1)
    verse = "Dm | Am/c | Bb | F | Gm | Dm | A7 | Dm"
    tune_a = "a4:1 d5:1 f5:1 | e5:2 c5:1 | d5:1 f5:1 d5:1 | c5:3 | bb4:1 d5:1 g5:1 | f5:2 d5:1 | e5:1 c#5:1 a4:1 | d5:3"
    bright = "Bb | C | F | Dm | Bb | C | F A7 | Dm"
    tune_b = "d5:1.5 f5:.5 bb5:1 | g5:2 e5:1 | f5:1 a5:1 c6:1 | a5:3 | bb5:1.5 a5:.5 g5:1 | e5:2 g5:1 | f5:1.5 e5:1.5 | d5:3"
    at = accompany(s, 0, "Dm | Bb/d", strings, volume=0.75)
    melody(s, at, tune_a, kalimba, 0.8)
    at = accompany(s, at, verse, strings, volume=0.85)
    melody(s, at, tune_b, kalimba, 0.85)
    at = accompany(s, at, bright, strings, [(brush, 0, 0.5)], 0.85)
    melody(s, at, tune_a, marimba, 0.6)
    at = accompany(s, at, verse, strings, volume=0.75)
    for i, tone in enumerate(("d2", "a2", "d3", "f3", "a3", "e4")):
        s.play(pluck, at + 0.16 * i, height(tone), 0.8)
    s.play(kalimba, at + 1.2, height("a5"), 0.5)
    return s.render(6, rest=40)


def make(name):
    return TUNES[name]()
