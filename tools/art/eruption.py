"""The volcano's great moment: fire, ash, lava and what it throws."""
import math

from brush import Pic, curve, sample, tone
from stuff import *

EMBER, MAGMA, HOT = "#b8392a", "#f0602c", "#ffe9a8"


def billow(n):
    """A round cloud of ash; the first one still has fire in it."""
    p = Pic("ashbillow_%d" % n, 180, 168)
    dark, mid, light, edge = (("#8f2f22", "#e0592c", "#ffb347", "#5a2a2c"), ("#4a3a42", "#6a5558", "#927a76", "#33272f"), ("#3f333c", "#5a4a50", "#7d6a6a", "#2c222b"))[n]
    clumps = [(math.cos(i * math.tau / 7 + n) * 46, -84 + math.sin(i * math.tau / 7 + n) * 40, 36 + p.j(6)) for i in range(7)] + [(0, -84, 48)]
    for dx, dy, k, paint in ((4, 5, 1, edge), (0, 0, 0.96, dark), (-7, -9, 0.8, mid)):
        for x, y, r in clumps:
            p.oval(x + dx, y + dy, r * k, r * k * 0.95, paint)
    for x, y, r in clumps:
        if x + y < -70:
            p.oval(x - r * 0.26, y - r * 0.32, r * 0.56, r * 0.48, light, 0.8)
    p.save("effects")


def jet():
    """A fountain of fire that stands on the crater."""
    p = Pic("firejet", 320, 460)
    p.soft(0, -150, 160, 230, ("#ff9a3d", 0.75), ("#ff6a2d", 0.35), ("#ff6a2d", 0))
    for colour, k, count in ((EMBER, 1, 9), (MAGMA, 0.84, 9), (FIRE, 0.66, 7), (GLOW, 0.46, 7), ("#fff6d8", 0.26, 5)):
        for i in range(count):
            lean = (i / (count - 1) * 2 - 1) * k
            high = 430 * k * (1 - 0.42 * abs(lean)) * (1 + p.j(0.1))
            # Its foot is round, as it comes out of a round crater.
            foot = -26 * lean * lean - 14 * (1 - k)
            p.brush([(lean * 30, foot), (lean * 34, foot - 20), (lean * 46, -high * 0.45), (lean * 100 + p.j(8), -high * 0.8), (lean * 132 + p.j(14), -high)],
                    [14 * k, 46 * k, 58 * k, 34 * k, 1], colour)
    p.save("effects")


def blast():
    p = Pic("blast", 480, 480)
    p.soft(0, -240, 240, 240, ("#fffbe6", 1), ("#ffd36b", 0.75), ("#ff7a3d", 0.3), ("#ff7a3d", 0))
    for i in range(18):
        a, far = i * math.tau / 18 + p.j(0.1), 150 + 84 * (i % 2) + p.j(16)
        p.fill(curve([(math.cos(a - 0.1) * 60, -240 + math.sin(a - 0.1) * 60), (math.cos(a) * far, -240 + math.sin(a) * far), (math.cos(a + 0.1) * 60, -240 + math.sin(a + 0.1) * 60)], pull=0.3), "#fff3c9", 0.85)
    p.soft(0, -240, 110, 110, "#ffffff", ("#ffffff", 0.9), ("#fffbe6", 0))
    p.save("effects")


def shockRing():
    p = Pic("shockring", 420, 170)
    ring = "M-%d -85a%d %d 0 1 0 %d 0a%d %d 0 1 0 -%d 0z"
    for width, colour, opacity in ((22, "#ffd9a8", 0.25), (12, "#ffeccb", 0.5), (4, "#ffffff", 0.95)):
        p.line(None, colour, width, opacity, ring % (196, 196, 72, 392, 196, 72, 392))
    p.save("effects")


def bomb():
    """Its head leads, at the upper end."""
    p = Pic("lavabomb", 40, 110)
    for dx, colour, w, low in ((0, "#ff6a2d", 24, 0), (-2, FIRE, 16, -22), (1, GLOW, 8, -44)):
        p.brush([(dx, -92), (dx * 2, -55), (dx, low)], [w, w * 0.6, 0.5], colour, 0.8)
    p.oval(0, -92, 14, 15, "#5a3038")
    p.oval(-2, -95, 10, 10, MAGMA)
    p.oval(-3, -97, 5, 5, HOT)
    p.save("effects")


def stream(n):
    """Lava that runs down from the upper edge; it is drawn out as it runs."""
    p = Pic("lavastream_%d" % n, 120, 300)
    ways = (([(0, -298), (-8, -230), (10, -150), (-4, -70), (4, -10)], [(6, -170), (30, -110), (34, -50)]),
            ([(0, -298), (10, -240), (-6, -160), (10, -80), (-2, -8)], [(-4, -190), (-30, -130), (-28, -76)]),
            ([(0, -298), (4, -220), (-6, -140), (2, -60), (-4, -12)], [(0, -120), (24, -70), (22, -34)]))[n]
    for widths, colour in (((34, 30, 34, 30, 22), "#7a2a26"), ((26, 22, 26, 23, 15), "#e0492a"), ((17, 13, 17, 14, 8), FIRE), ((8, 5, 8, 6, 2), HOT)):
        for way, k in zip(ways, (1, 0.62)):
            p.brush(way, [w * k for w in widths], colour)
    p.save("effects")


def cracks():
    """Fire that shines through the mountain's sides, over the picture `mountain`."""
    p = Pic("volcanocracks", 520, 270)
    lines = []
    for i in range(11):
        side = i / 10 * 2 - 1 + p.j(0.06)
        top, long = 232 - 10 * abs(side) + p.j(6), p.rng.uniform(90, 205)
        half = lambda y: 96 + (238 - y) * 0.62
        line = [(side * half(y) * 0.92 + p.j(7), -y) for y in (top, top - long * 0.25, top - long * 0.5, top - long * 0.75, top - long)]
        lines.append(line)
        x, y = line[2]
        lines.append([(x, y), (x + p.pick(-1, 1) * 16 + p.j(5), y + 22), (x + p.pick(-1, 1) * 14, y + 46)])
    for width, colour, opacity in ((26, "#ff6a2d", 0.22), (13, "#ff6a2d", 0.4), (6, MAGMA, 1), (2.6, HOT, 1)):
        for line in lines:
            k = 1 if len(line) > 3 else 0.6
            p.brush(line, [width * k, width * 0.8 * k, width * 0.3], colour, opacity)
    p.save("effects")


def flake():
    p = Pic("ashflake", 14, 12)
    p.blob([(-5, -5), (-1, -10), (5, -8), (4, -3), (-2, -2)], "#cdbfb4", 0.9)
    p.save("effects")


def fallingRock():
    """It comes from above, with all its fire behind it."""
    p = Pic("fallingrock", 150, 330)
    p.soft(0, -52, 74, 52, ("#ff8a3d", 0.7), ("#ff8a3d", 0.3), ("#ff8a3d", 0))
    for dx, high, w, colour in ((0, 318, 92, "#d8432a"), (-16, 262, 64, MAGMA), (17, 240, 60, MAGMA), (0, 232, 60, FIRE), (-7, 176, 40, GLOW), (9, 160, 32, GLOW), (0, 122, 30, "#fff3c9")):
        p.brush([(dx * 0.7, -44), (dx * 1.3, -44 - (high - 44) * 0.45), (dx * 0.7 + p.j(5), -high)], [w, w * 0.62, 0.5], colour)
    stone(p, 0, -6, 92, 84, "#5a414c")
    p.lines([[(-30, -36), (-12, -50), (4, -32), (28, -44)], [(-12, -50), (-6, -74)], [(4, -32), (8, -14)]], MAGMA, 7)
    p.lines([[(-30, -36), (-12, -50), (4, -32), (28, -44)], [(-12, -50), (-6, -74)], [(4, -32), (8, -14)]], HOT, 3)
    p.save()


if __name__ == "__main__":
    for n in range(3):
        billow(n)
        stream(n)
    jet()
    blast()
    shockRing()
    bomb()
    cracks()
    flake()
    fallingRock()
