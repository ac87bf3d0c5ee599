"""Every short sound, by the name of its file."""
import numpy as np

from synth import RATE, band, endless, finish, hit, line, mix, noise, room, seconds, swing, voice

RECIPES = {}


def sound(name, **finishing):
    """Names a recipe; the rest says how it is finished: peak, or `loop` for one that goes round."""
    def remember(make):
        RECIPES[name] = (make, finishing)
        return make
    return remember


def bell(frequency, length=0.6, decay=0.18, bright=0.3):
    """A struck wooden bar."""
    n = int(length * RATE)
    one = np.ones(n) * frequency
    return (swing(one) * hit(length, 0.002, decay) + bright * swing(one * 3.93) * hit(length, 0.001, decay * 0.25)
            + 0.3 * bright * swing(one * 9.2) * hit(length, 0.001, decay * 0.08))


def thump(start, end, length=0.3, decay=0.08):
    return swing(end + (start - end) * np.exp(-seconds(length) / 0.03)) * hit(length, 0.002, decay)


# ---- Interface

@sound("click", peak=0.35)
def _():
    return mix(0.12, (0, bell(880, 0.1, 0.018, 0.5)), (0, band(noise(0.02, 1), 1500, 5000) * hit(0.02, 0.001, 0.004), 0.2))


@sound("click_soft", peak=0.3)
def _():
    return mix(0.12, (0, bell(660, 0.11, 0.022, 0.3)))


@sound("window_open", peak=0.3)
def _():
    air = band(noise(0.35, 2), 500, 2600) * line(0.35, (0, 0), (0.12, 1), (0.35, 0))
    return mix(0.6, (0, air, 0.12), (0.02, bell(523, 0.4, 0.07), 0.5), (0.09, bell(784, 0.5, 0.09), 0.6))


@sound("window_close", peak=0.28)
def _():
    air = band(noise(0.3, 3), 400, 2000) * line(0.3, (0, 0), (0.06, 1), (0.3, 0))
    return mix(0.5, (0, air, 0.12), (0.0, bell(698, 0.4, 0.06), 0.5), (0.07, bell(466, 0.4, 0.08), 0.6))


@sound("page", peak=0.3)
def _():
    rustle = noise(0.45, 4) * (0.4 + 0.6 * np.abs(band(noise(0.45, 5), 10, 60)) * 4)
    return band(rustle, 1400, 7000) * line(0.45, (0, 0), (0.05, 0.5), (0.2, 1), (0.28, 0.3), (0.45, 0))


@sound("coins", peak=0.32)
def _():
    rng = np.random.default_rng(6)
    parts = []
    for i in range(7):
        f = rng.uniform(2100, 3300)
        ring = (swing(np.ones(int(0.25 * RATE)) * f) + 0.6 * swing(np.ones(int(0.25 * RATE)) * f * 1.47)) * hit(0.25, 0.001, 0.045)
        parts.append((0.045 * i + rng.uniform(0, 0.02), ring, rng.uniform(0.4, 1)))
    return mix(0.65, *parts)


@sound("wheel_tick", peak=0.3)
def _():
    return mix(0.08, (0, bell(1250, 0.07, 0.009, 0.6)), (0, thump(300, 180, 0.05, 0.012), 0.5))


@sound("alert", peak=0.35)
def _():
    return room(mix(0.9, (0, bell(587, 0.7, 0.15)), (0.14, bell(784, 0.7, 0.2))), 0.15, 0.12)


@sound("congrats", peak=0.42)
def _():
    notes = [(0, 523), (0.1, 659), (0.2, 784), (0.32, 1047), (0.32, 784), (0.32, 523)]
    shimmer = band(noise(1.0, 7), 5000, 9000) * line(1.0, (0, 0), (0.1, 1), (1.0, 0))
    return room(mix(1.7, *[(start, bell(f, 1.2, 0.3), 0.7) for start, f in notes], (0.3, shimmer, 0.03)), 0.3, 0.16)


@sound("present", peak=0.34)
def _():
    return room(mix(1.3, *[(0.09 * i, bell(f, 0.9, 0.22), 0.7) for i, f in enumerate((784, 988, 1319))]), 0.25, 0.15)


@sound("farewell", peak=0.3)
def _():
    """Somebody has died: two low bars, struck softly."""
    def soft(frequency):
        one = np.ones(int(2.4 * RATE)) * frequency
        return (swing(one) + 0.3 * swing(one * 2)) * hit(2.4, 0.02, 0.6)
    return room(mix(3.2, (0, soft(392), 0.8), (0.75, soft(294))), 0.5, 0.2)


# ---- Voices. They say no words, only moods.

A, E, I, O, U, M = (740, 1200, 2500), (480, 1800, 2500), (300, 2200, 2950), (460, 860, 2400), (330, 760, 2300), (260, 1050, 2200)


def speaker(base, size, seed):
    """A person's pitch and the length of the mouth."""
    def say(length, melody, vowels, loudness, breath=0.03):
        return voice(length, [(t, base * p) for t, p in melody], [(t, tuple(f * size for f in v)) for t, v in vowels], loudness, breath, seed)
    return say


for person, pair in {"male": [(125, 1.0, 10), (112, 0.97, 20)], "female": [(215, 1.16, 30), (235, 1.19, 40)]}.items():
    for letter, (base, size, seed) in zip("ab", pair):
        say = speaker(base, size, seed)
        lilt = 1.0 if letter == "a" else 1.12

        @sound(f"no_{person}_{letter}", peak=0.4)
        def _(say=say, lilt=lilt):
            return mix(0.62, (0, say(0.24, [(0, 1.15 * lilt), (0.24, 1.02)], [(0, M), (0.06, M), (0.11, O), (0.24, O)],
                                     [(0, 0), (0.03, 0.5), (0.12, 1), (0.2, 0.8), (0.24, 0)])),
                       (0.27, say(0.33, [(0, 0.98), (0.33, 0.78)], [(0, M), (0.05, M), (0.1, O), (0.33, U)],
                                  [(0, 0), (0.03, 0.5), (0.12, 1), (0.33, 0)])))

        @sound(f"oh_{person}_{letter}", peak=0.4)
        def _(say=say, lilt=lilt):
            return say(0.42, [(0, 1.0), (0.1, 1.4 * lilt), (0.42, 0.92)], [(0, A), (0.12, O), (0.42, U)], [(0, 0), (0.03, 1), (0.2, 0.8), (0.42, 0)])

        @sound(f"yes_{person}_{letter}", peak=0.4)
        def _(say=say, lilt=lilt):
            return mix(0.5, (0, say(0.15, [(0, 0.95), (0.15, 1.05)], [(0, M), (0.15, M)], [(0, 0), (0.03, 0.7), (0.12, 0.6), (0.15, 0)])),
                       (0.17, say(0.3, [(0, 1.1), (0.12, 1.4 * lilt), (0.3, 1.25)], [(0, M), (0.06, A), (0.3, E)], [(0, 0), (0.05, 1), (0.3, 0)])))

        # A woman's closed mouth would leave one plain tone; hers opens a little.
        @sound(f"hmm_{person}_{letter}", peak=0.32 if person == "male" else 0.2)
        def _(say=say, lilt=lilt, end=M if person == "male" else U, breath=0.03 if person == "male" else 0.08):
            return say(0.6, [(0, 0.95), (0.25, 1.1 * lilt), (0.6, 0.9)], [(0, M), (0.6, end)], [(0, 0), (0.08, 1), (0.4, 0.8), (0.6, 0)], breath)

        @sound(f"laugh_{person}_{letter}", peak=0.4)
        def _(say=say, lilt=lilt):
            return mix(0.95, *[(0.155 * i, say(0.14, [(0, (1.5 - 0.09 * i) * lilt), (0.14, 1.3 - 0.1 * i)], [(0, A), (0.14, E if i % 2 else A)],
                                               [(0, 0), (0.025, 1), (0.09, 0.6), (0.14, 0)], 0.12), 1 - 0.12 * i) for i in range(5)])


@sound("cough", peak=0.38)
def _():
    def one(seed):
        burst = band(noise(0.2, seed), 350, 2400) * hit(0.2, 0.006, 0.045)
        return burst + 1.2 * voice(0.2, [(0, 170), (0.2, 120)], [(0, A), (0.2, O)], [(0, 0), (0.01, 1), (0.08, 0.3), (0.2, 0)], 0, seed)
    return mix(0.7, (0, one(50)), (0.27, one(60), 0.8))


@sound("babygurgle", peak=0.35)
def _():
    bubbles = 1 + 0.35 * np.sin(2 * np.pi * 11 * seconds(0.8))
    return bubbles * voice(0.8, [(0, 330), (0.2, 430), (0.45, 360), (0.8, 480)], [(0, (420, 1000, 3300)), (0.25, (950, 1700, 3600)), (0.5, (500, 1100, 3300)), (0.8, (900, 2000, 3700))],
                           [(0, 0), (0.1, 1), (0.32, 0.35), (0.5, 1), (0.8, 0)], 0.05, 70)


@sound("baby_born", peak=0.38)
def _():
    def cry(seed):
        return voice(0.5, [(0, 380), (0.12, 520), (0.5, 420)], [(0, (800, 1500, 3600)), (0.5, (1000, 1700, 3700))], [(0, 0), (0.06, 1), (0.3, 0.8), (0.5, 0)], 0.05, seed)
    chime = mix(1.4, *[(0.1 * i, bell(f, 1.0, 0.3), 0.5) for i, f in enumerate((784, 988, 1175))])
    return room(mix(2.2, (0, cry(80), 0.55), (0.6, cry(81), 0.45), (1.0, chime, 0.7)), 0.25, 0.12)


# ---- Work

def strokes(period, at, *each):
    """Strokes that go round with a clip of the worker: one every `period` seconds, `at` seconds into it."""
    whole = np.zeros(int(period * len(each) * RATE))
    for i, stroke in enumerate(each):
        places = (int((i * period + at) * RATE) + np.arange(len(stroke))) % len(whole)
        np.add.at(whole, places, stroke)
    return whole


# The times are those of the villagers' clips of the same name.

@sound("chop", peak=0.38, loop=True)
def _():
    def stroke(tone, seed):
        crack = band(noise(0.25, seed), 700, 4200) * hit(0.25, 0.001, 0.022)
        return room(mix(0.35, (0, thump(260, 140, 0.3, 0.05), 0.8), (0, bell(tone, 0.25, 0.035, 0.5), 0.9), (0, crack, 0.5)), 0.12, 0.12)
    return strokes(1.1, 0.68, stroke(410, 1), stroke(395, 2), 0.85 * stroke(430, 3), stroke(402, 4))


@sound("hammer", peak=0.36, loop=True)
def _():
    def stroke(tone, seed):
        knock = band(noise(0.1, seed), 1500, 5000) * hit(0.1, 0.001, 0.008)
        return room(mix(0.35, (0, thump(340, 210, 0.25, 0.035)), (0, bell(tone, 0.25, 0.03, 0.7), 0.6), (0, knock, 0.35)), 0.1, 0.1)
    return strokes(0.9, 0.56, stroke(720, 5), 0.9 * stroke(700, 6), stroke(745, 7), 0.85 * stroke(690, 8))


@sound("heavyhammer", peak=0.4, loop=True)
def _():
    def stroke(tone, seed):
        chips = band(noise(0.3, seed), 900, 5500) * hit(0.3, 0.001, 0.03)
        return room(mix(0.5, (0, thump(210, 85, 0.4, 0.07)), (0, bell(tone, 0.3, 0.04, 0.6), 0.6), (0, chips, 0.45)), 0.14, 0.14)
    return strokes(1.5, 0.93, stroke(980, 210), 0.9 * stroke(940, 211), stroke(1010, 212))


@sound("dig", peak=0.32, loop=True)
def _():
    def stroke(seed):
        scrape = band(noise(0.35, seed), 500, 3000) * line(0.35, (0, 0), (0.05, 1), (0.16, 0.6), (0.35, 0))
        fall = band(noise(0.3, seed + 1) * (np.random.default_rng(seed).random(int(0.3 * RATE)) > 0.92), 700, 5000) * line(0.3, (0, 0), (0.04, 1), (0.3, 0))
        return mix(0.9, (0, scrape, 0.8), (0, thump(130, 80, 0.2, 0.04), 0.6), (0.55, fall, 1.2))
    return strokes(1.4, 0.42, stroke(93), 0.9 * stroke(96), stroke(99))


@sound("anvil", peak=0.3, loop=True)
def _():
    def stroke(tone, seed):
        ring = mix(0.6, (0, bell(tone, 0.6, 0.12, 0.5), 0.5), (0, bell(tone * 2.76, 0.5, 0.07, 0.2), 0.35))
        return room(mix(0.7, (0, thump(300, 180, 0.2, 0.03), 0.7), (0, ring), (0, band(noise(0.05, seed), 2500, 7000) * hit(0.05, 0.001, 0.006), 0.3)), 0.12, 0.1)
    return strokes(0.9, 0.56, stroke(1180, 160), 0.85 * stroke(1150, 161), stroke(1210, 162), 0.8 * stroke(1165, 163))


def rustle(length, seed, low=1200, high=6000):
    """Leaves or cloth that give way to a hand."""
    rng = np.random.default_rng(seed)
    # Each leaf snaps for a few thousandths of a second.
    snaps = (rng.random(int(length * RATE)) < 180 / RATE) * rng.uniform(0.3, 1, int(length * RATE))
    snaps = np.convolve(snaps, np.exp(-seconds(0.02) / 0.003))[:len(snaps)]
    grains = band(noise(length, seed) * (0.12 + snaps), low, high)
    return 0.35 * grains / np.std(grains) * line(length, (0, 0), (0.25 * length, 1), (0.6 * length, 0.5), (length, 0))


@sound("gather", peak=0.28, loop=True)
def _():
    def grip(seed, tone):
        return mix(0.6, (0, rustle(0.45, seed), 0.45), (0.3, thump(tone, tone * 0.7, 0.12, 0.02), 0.5))
    return strokes(1.3, 0.4, grip(164, 240), 0.8 * grip(165, 260), grip(166, 225))


@sound("pick", peak=0.28, loop=True)
def _():
    def grip(seed, tone):
        return mix(0.7, (0, rustle(0.5, seed, 900, 4500), 0.45), (0.38, bell(tone, 0.2, 0.025, 0.3), 0.5))
    return strokes(1.2, 0.35, grip(167, 330), 0.85 * grip(168, 350), grip(169, 315))


def bubble(f, length=0.07):
    return swing(np.linspace(f, f * 1.7, int(length * RATE))) * hit(length, 0.006, length / 4)


def bubbles(length, count, low, high, seed):
    rng = np.random.default_rng(seed)
    return [(rng.uniform(0, length - 0.1), bubble(rng.uniform(low, high)), rng.uniform(0.3, 1)) for _ in range(count)]


@sound("pour", peak=0.26, loop=True)
def _():
    def gush(seed):
        water = band(noise(1.2, seed), 700, 4500) * line(1.2, (0, 0), (0.2, 1), (0.8, 0.8), (1.2, 0))
        return mix(1.3, (0, water / np.std(water), 0.12), *bubbles(1.2, 26, 500, 1500, seed))
    return strokes(1.6, 0.3, gush(170), gush(171))


@sound("fish", peak=0.26, loop=True)
def _():
    def cast(seed):
        line_out = band(noise(0.4, seed), 900, 3500) * line(0.4, (0, 0), (0.15, 1), (0.4, 0))
        plop = mix(0.4, (0, thump(420, 190, 0.15, 0.03)), (0.03, bubble(700), 0.7), (0.1, bubble(950), 0.4))
        reel = [(1.5 + i * 0.11, bell(1900, 0.04, 0.006, 0.5), 0.12) for i in range(9)]
        return mix(2.9, (0, line_out / np.std(line_out), 0.1), (0.42, plop, 0.8), *reel)
    return strokes(3.2, 0.2, cast(172), cast(173))


@sound("write", peak=0.2, loop=True)
def _():
    def scratch(length, seed):
        return band(noise(length, seed), 1800, 6500) * line(length, (0, 0), (0.2 * length, 1), (0.8 * length, 0.7), (length, 0))
    def word(seed):
        return mix(1.0, (0, scratch(0.16, seed)), (0.22, scratch(0.1, seed + 1), 0.7), (0.38, scratch(0.24, seed + 2)), (0.72, scratch(0.08, seed + 3), 0.8))
    return strokes(1.2, 0.1, word(174), 0.8 * word(178), word(182))


@sound("study", peak=0.22, loop=True)
def _():
    brew = bubbles(2.8, 30, 260, 800, 186)
    return strokes(3, 0.1, mix(3, *brew, (1.1, bell(2300, 0.5, 0.09, 0.2), 0.22)), mix(3, *bubbles(2.8, 26, 280, 850, 187), (2.2, bell(2050, 0.5, 0.09, 0.2), 0.16)))


@sound("stir", peak=0.24, loop=True)
def _():
    def turn(seed):
        spoon = band(noise(0.9, seed), 350, 1700) * line(0.9, (0, 0), (0.3, 1), (0.6, 0.5), (0.9, 0))
        return mix(1.1, (0, spoon / np.std(spoon), 0.16), *bubbles(1.0, 6, 220, 520, seed), (0.5, bell(520, 0.15, 0.02, 0.4), 0.3))
    return strokes(1.2, 0.1, turn(188), turn(189), turn(190))


@sound("sweep", peak=0.14, loop=True)
def _():
    def stroke(seed, low, high):
        return band(noise(0.5, seed), low, high) * line(0.5, (0, 0), (0.12, 0.6), (0.28, 1), (0.5, 0))
    return strokes(1.0, 0.3, stroke(191, 350, 2500), 0.7 * stroke(192, 300, 1900), 0.95 * stroke(193, 400, 2300), 0.6 * stroke(194, 350, 2700), 0.85 * stroke(195, 300, 2100))


@sound("saw", peak=0.26, loop=True)
def _():
    def pull(length, seed, tone):
        teeth = 0.55 + 0.45 * np.sign(np.sin(2 * np.pi * tone * seconds(length)))
        return band(noise(length, seed) * teeth, 500, 3600) * line(length, (0, 0), (0.2 * length, 1), (0.8 * length, 0.8), (length, 0))
    there_and_back = [mix(0.7, (0, pull(0.3, seed, 62)), (0.34, pull(0.28, seed + 1, 54), 0.75)) for seed in (194, 196, 198)]
    return strokes(0.7, 0.05, *there_and_back)


@sound("wash", peak=0.24, loop=True)
def _():
    def dip(seed):
        water = band(noise(0.5, seed), 500, 4500) * line(0.5, (0, 0), (0.06, 1), (0.2, 0.4), (0.5, 0))
        return mix(0.65, (0, water / np.std(water), 0.16), *bubbles(0.6, 7, 500, 1300, seed))
    return strokes(0.7, 0.1, dip(200), 0.8 * dip(201), dip(202), 0.9 * dip(203))


@sound("eat", peak=0.25)
def _():
    def bite(seed):
        return band(noise(0.12, seed) * (np.random.default_rng(seed).random(int(0.12 * RATE)) > 0.7), 900, 5000) * hit(0.12, 0.008, 0.03)
    bites = mix(0.75, (0, bite(96)), (0.22, bite(97), 0.8), (0.45, bite(98), 0.7))
    return np.tanh(3 * bites / np.max(np.abs(bites)))


@sound("drop", peak=0.42)
def _():
    return room(mix(0.8, (0, thump(150, 48, 0.6, 0.13)), (0, band(noise(0.4, 99), 150, 1400) * hit(0.4, 0.003, 0.06), 0.6),
                    (0, bell(330, 0.3, 0.05, 0.5), 0.6),
                    (0.17, thump(110, 55, 0.4, 0.06), 0.35), (0.17, bell(290, 0.25, 0.04, 0.4), 0.25)), 0.2, 0.12)


@sound("splash", peak=0.38)
def _():
    water = band(noise(0.9, 100), 400, 5500) * line(0.9, (0, 0), (0.02, 1), (0.12, 0.5), (0.35, 0.22), (0.9, 0))
    rng = np.random.default_rng(101)
    drops = []
    for _ in range(14):
        f = rng.uniform(500, 1500)
        drops.append((rng.uniform(0.12, 0.75), swing(np.linspace(f, f * 1.9, int(0.05 * RATE))) * hit(0.05, 0.004, 0.012), rng.uniform(0.1, 0.3)))
    return mix(1.0, (0, water), (0, thump(170, 70, 0.3, 0.07), 0.6), *drops)


@sound("destroy_building", peak=0.48)
def _():
    rng = np.random.default_rng(102)
    planks = [(rng.uniform(0.05, 1.1), mix(0.3, (0, bell(rng.uniform(180, 520), 0.3, 0.04, 0.6)), (0, band(noise(0.2, i), 500, 4000) * hit(0.2, 0.001, 0.03), 0.5)),
               rng.uniform(0.3, 0.8)) for i in range(16)]
    dust = band(noise(1.6, 103), 80, 1600) * line(1.6, (0, 0), (0.05, 1), (0.6, 0.5), (1.6, 0))
    return room(mix(1.8, (0, thump(90, 40, 0.9, 0.25)), (0, dust, 0.5), *planks), 0.25, 0.12)


# ---- Animals

@sound("bear", peak=0.42)
def _():
    growl = voice(1.3, [(0, 70), (0.3, 95), (1.3, 60)], [(0, (420, 800, 1900)), (0.4, (620, 1000, 2000)), (1.3, (350, 700, 1800))],
                  [(0, 0), (0.15, 0.7), (0.5, 1), (1.3, 0)], 0.25, 110)
    return room(growl * (1 + 0.5 * np.sin(2 * np.pi * 27 * seconds(1.3))), 0.3, 0.15)


@sound("crow", peak=0.16)
def _():
    def caw(seed, pitch):
        tone = voice(0.32, [(0, pitch), (0.08, pitch * 1.15), (0.32, pitch * 0.85)], [(0, (900, 1600, 2700)), (0.32, (800, 1400, 2600))],
                     [(0, 0), (0.03, 1), (0.22, 0.8), (0.32, 0)], 0.3, seed)
        return tone * (1 + 0.6 * np.sign(np.sin(2 * np.pi * 75 * seconds(0.32))) * 0.5)
    return room(band(mix(0.95, (0, caw(111, 430)), (0.45, caw(112, 410), 0.85)), 500, 5000), 0.3, 0.1)


@sound("gulls", peak=0.2, loop=True)
def _():
    def cry(length, f):
        t = seconds(length)
        glide = f * line(length, (0, 0.8), (length * 0.25, 1.18), (length, 0.78))
        tone = swing(glide) + 0.5 * swing(2 * glide) + 0.25 * swing(3 * glide)
        return tone * np.sin(np.pi * t / length) ** 0.6 * (1 + 0.15 * np.sin(2 * np.pi * 22 * t))
    laugh = [(0, cry(0.5, 1150), 1), (0.62, cry(0.3, 1250), 0.8), (0.98, cry(0.28, 1230), 0.7), (1.32, cry(0.26, 1200), 0.55)]
    flock = mix(23, *[(start + at, call, far * volume) for start, far in ((2, 1), (12.5, 0.45)) for at, call, volume in laugh],
                (7, cry(0.6, 980), 0.4), (8.1, cry(0.55, 1010), 0.3), (17, cry(0.6, 1100), 0.7), (19.2, cry(0.5, 930), 0.2))
    return endless(room(band(flock, 600, 5000), 0.5, 0.25)[:23 * RATE])


def squeak(length, start, middle, end, tremble=0.0):
    glide = line(length, (0, start), (length / 2, middle), (length, end))
    glide = glide * (1 + tremble * np.sin(2 * np.pi * 28 * seconds(length)))
    return (swing(glide) + 0.25 * swing(2 * glide)) * np.sin(np.pi * seconds(length) / length) ** 0.7


for name, calls in {
    "squirrel_ambient": [(0, (0.09, 1900, 2400, 2000)), (0.14, (0.09, 2000, 2500, 2000)), (0.36, (0.12, 1800, 2300, 1900))],
    "squirrel_baby": [(0, (0.11, 2700, 3300, 2900)), (0.16, (0.14, 2800, 3500, 2700))],
    "squirrel_eat": [(0.09 * i, (0.05, 1500, 1900, 1400)) for i in range(6)],
    "squirrel_jump": [(0, (0.2, 1400, 2300, 3000))],
    "squirrel_petted": [(0, (0.3, 1500, 1750, 1600, 0.05)), (0.34, (0.35, 1600, 1900, 1500, 0.05))],
    "squirrel_sad": [(0, (0.35, 2100, 1900, 1300)), (0.42, (0.45, 1900, 1600, 1050))],
}.items():
    @sound(name, peak=0.22)
    def _(calls=calls):
        length = max(start + call[0] for start, call in calls) + 0.05
        return room(mix(length, *[(start, squeak(*call)) for start, call in calls]), 0.12, 0.12)


@sound("squirrel_levelup", peak=0.36)
def _():
    return room(mix(1.2, *[(0.08 * i, bell(f, 0.8, 0.2), 0.6) for i, f in enumerate((659, 831, 988, 1319))], (0.3, squeak(0.25, 2000, 2700, 3200), 0.25)), 0.25, 0.15)


# ---- Great events

@sound("reincarnate", peak=0.36)
def _():
    t = seconds(2.4)
    choir = sum(swing(np.ones(len(t)) * f * (1 + d)) for f in (262, 330, 392, 523) for d in (-0.003, 0.002))
    swell = choir * line(2.4, (0, 0), (0.9, 1), (1.5, 0.8), (2.4, 0))
    stars = [(0.3 + 0.13 * i, bell(f, 1.0, 0.22), 0.5) for i, f in enumerate((1047, 1175, 1319, 1568, 1760, 2093))]
    return room(mix(2.8, (0, swell, 0.14), *stars), 0.5, 0.25)


@sound("thunder", peak=0.5)
def _():
    rumble = band(noise(4.0, 120), 30, 240) * line(4.0, (0, 0), (0.05, 1), (0.5, 0.6), (1.1, 0.8), (2.2, 0.35), (4.0, 0))
    rolling = 0.6 + 0.8 * np.abs(band(noise(4.0, 121), 0.5, 4)) / 0.01
    crack = band(noise(0.5, 122), 300, 2600) * hit(0.5, 0.01, 0.09)
    return mix(4.0, (0, rumble / np.std(rumble) * np.clip(rolling, 0.5, 1.6), 0.3), (0.02, crack, 0.3))


def tremor(length):
    """The ground shakes; its overtones are what a small speaker can play."""
    rumble = band(noise(length, 123), 28, 130, 3)
    rumble /= np.std(rumble)
    growl = band(np.tanh(12 * rumble), 180, 700)
    shake = 0.55 + 0.45 * np.sin(2 * np.pi * 7.3 * seconds(length)) * np.sin(2 * np.pi * 1.1 * seconds(length))
    stones = band(noise(length, 124) * (np.random.default_rng(125).random(int(length * RATE)) > 0.9985), 300, 1800)
    return (rumble + 1.4 * growl) * shake + 1.4 * stones / np.max(np.abs(stones))


@sound("earthquake", peak=0.5)
def _():
    return tremor(5) * line(5.0, (0, 0), (0.5, 1), (4.0, 0.9), (5.0, 0))


# For as long as the volcano is at it.
@sound("rumble", peak=0.34, loop=True)
def _():
    return endless(tremor(12))


def dense(signal, push):
    """Louder at the same height: its tips are rounded off."""
    return np.tanh(push * signal / np.std(signal))


# Nothing in the game is louder.
@sound("volcano_explode", peak=0.6)
def _():
    blast = band(noise(4.5, 126), 28, 900) * line(4.5, (0, 0), (0.02, 1), (0.5, 0.55), (2.0, 0.3), (4.5, 0))
    hiss = band(noise(4.5, 127), 900, 4500) * line(4.5, (0, 0), (0.4, 1), (4.5, 0))
    whole = room(mix(4.5, (0, blast / np.std(blast), 0.3), (0, thump(80, 32, 2.0, 0.5), 0.9), (0, hiss / np.std(hiss), 0.025)), 0.5, 0.15)
    return dense(whole, 0.6)


# Up to five of these and of the next begin 0.4 seconds apart.
@sound("spawn_lavarock", peak=0.36)
def _():
    whistle = swing(line(1.1, (0, 900), (1.1, 240))) * line(1.1, (0, 0), (0.2, 0.5), (1.0, 1), (1.1, 0))
    fire = band(noise(1.1, 128), 200, 1600) * line(1.1, (0, 0), (0.9, 1), (1.1, 0))
    return mix(1.2, (0, thump(120, 50, 0.4, 0.1), 0.7), (0, whistle, 0.12), (0, fire, 0.5))


@sound("lavarock_explode", peak=0.6)
def _():
    blow = room(mix(1.5, (0, thump(110, 38, 1.0, 0.2)), (0, band(noise(1.2, 129), 90, 1800) * hit(1.2, 0.003, 0.16), 0.7),
                    (0.1, band(noise(1.2, 130) * (np.random.default_rng(131).random(int(1.2 * RATE)) > 0.99), 600, 3500) * hit(1.2, 0.05, 0.3), 2)), 0.25, 0.12)
    return dense(blow, 0.2)


@sound("kraken", peak=0.5)
def _():
    roar = voice(2.6, [(0, 48), (0.6, 74), (1.4, 62), (2.6, 40)], [(0, (260, 560, 1500)), (0.8, (520, 900, 1700)), (2.6, (240, 500, 1400))],
                 [(0, 0), (0.4, 0.8), (0.9, 1), (2.0, 0.6), (2.6, 0)], 0.2, 132)
    foam = band(noise(3.2, 133), 300, 3000) * line(3.2, (0, 0), (0.3, 1), (1.5, 0.4), (3.2, 0))
    return room(mix(3.2, (0, roar * (1 + 0.35 * np.sin(2 * np.pi * 19 * seconds(2.6)))), (0, foam, 0.25), (0, thump(70, 30, 1.4, 0.4), 0.5)), 0.6, 0.2)


# ---- Weather and places; these go round without an end.

@sound("rain", peak=0.18, loop=True)
def _():
    rng = np.random.default_rng(143)
    fall = band(noise(13, 140), 300, 2500, 1) * (1 + 0.25 * np.sin(2 * np.pi * seconds(13) / 6))
    drops = [(rng.uniform(0, 12.9), bubble(rng.uniform(900, 3200), 0.03), rng.uniform(0.3, 1) ** 2 * 3.2) for _ in range(13 * 30)]
    return endless(mix(13, (0, fall / np.std(fall)), *drops))


@sound("wind", peak=0.26, loop=True)
def _():
    t = seconds(13)
    low = band(noise(13, 144), 120, 420, 3) * (0.6 + 0.4 * np.sin(2 * np.pi * t / 6))
    high = band(noise(13, 145), 420, 1100, 3) * (0.45 + 0.45 * np.sin(2 * np.pi * t / 4 + 1)) ** 2
    return endless(low / np.std(low) + 0.5 * high / np.std(high))


@sound("waves", peak=0.3, loop=True)
def _():
    t = seconds(17)
    # Two waves of unlike length: up the beach with a rush, back with a hiss.
    def wave(period, phase):
        p = (t / period + phase) % 1
        return np.where(p < 0.3, (p / 0.3) ** 2, np.exp(-(p - 0.3) * 4))
    rush = band(noise(17, 146), 180, 1500) * wave(8, 0)
    hiss = band(noise(17, 147), 1200, 5000) * wave(8, -0.07) ** 2
    far = band(noise(17, 148), 90, 500) * (0.5 + 0.5 * wave(16 / 3, 0.4))
    return endless(rush / np.std(rush) + 0.28 * hiss / np.std(hiss) + 0.5 * far / np.std(far))


@sound("fire", peak=0.26, loop=True)
def _():
    rng = np.random.default_rng(149)
    glow = band(noise(8, 150), 60, 420) * (0.8 + 0.2 * np.sin(2 * np.pi * 1.75 * seconds(8)))
    cracks = []
    for i in range(60):
        cracks.append((rng.uniform(0, 7.9), band(noise(0.05, 200 + i), 900, 6000) * hit(0.05, 0.0006, rng.uniform(0.002, 0.008)), rng.uniform(0.2, 1) ** 2 * 2.2))
    return endless(mix(8, (0, glow / np.std(glow), 0.45), *cracks))


@sound("birds", peak=0.14, loop=True)
def _():
    rng = np.random.default_rng(151)
    parts = []
    # Each kind rests for a while, so that no minute is like the one before.
    for f, length, gap in ((1950, 0.13, 5.9), (2550, 0.08, 7.7), (1540, 0.22, 10.3)):
        at = rng.uniform(0, 4)
        while at < 53:
            far = rng.uniform(0.3, 1)
            for i in range(rng.integers(2, 6)):
                parts.append((at + i * length * 1.35, squeak(length, f * rng.uniform(0.85, 1), f * rng.uniform(1.05, 1.35), f * rng.uniform(0.8, 1.05)), far))
            at += gap * rng.uniform(0.5, 1.7)
    leaves = band(noise(55, 152), 800, 3000)
    return endless(mix(55, (0, leaves / np.std(leaves), 0.035), *parts))


@sound("crickets", peak=0.16, loop=True)
def _():
    rng = np.random.default_rng(154)
    t = seconds(21)
    def cricket(f, chirps, phase):
        """Sings for some seconds, then listens for 2 to 5."""
        points, at = [(0, 0)], phase
        while at < 20:
            song = rng.uniform(3, 6)
            points += [(at, 0), (at + 0.4, 1), (at + song, 1), (at + song + 0.4, 0)]
            at += song + 0.4 + rng.uniform(2, 5)
        chirp = np.clip(np.sin(2 * np.pi * chirps * t + phase), 0, 1) ** 0.7
        trill = 0.5 + 0.5 * np.sin(2 * np.pi * 34 * t)
        return swing(np.ones(len(t)) * f) * chirp * trill * np.interp(t, *zip(*points))
    far = band(noise(21, 153), 3200, 5200)
    return endless(cricket(4350, 1.5, 0.1) + 0.6 * cricket(4720, 1.25, 2) + 0.35 * cricket(3980, 1.75, 4) + 0.08 * far / np.std(far))


def make(name):
    recipe, finishing = RECIPES[name]
    signal = recipe()
    if finishing.get("loop"):
        # Already seamless; it begins where the wave crosses zero, or it would click there.
        if abs(signal[0]) > 0.05 * np.max(np.abs(signal)):
            signal = np.roll(signal, -1 - np.argmax(np.diff(np.signbit(signal))))
        return signal * (finishing["peak"] / np.max(np.abs(signal)))
    return finish(signal, finishing["peak"])
