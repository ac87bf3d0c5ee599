"""The kraken's pond and all that its story needs: statue, pedestals, cover, nest, the three coloured statues."""
import math

from brush import Pic, curve, poly, sample, tone
from creatures import eye
from nature import crystal
from stuff import *

TEALSTONE = "#7fa3a0"
PURPLE = "#9a6fc0"


def tentacle(p, points, widths, colour, suckers=True, side=1):
    p.brush(points, widths, p.box(tone(colour, 0.3), colour, tone(colour, -0.32)), steps=4)
    if suckers:
        mid = sample(points, 5)
        for i in range(2, len(mid) - 2, 2):
            t = i / (len(mid) - 1) * (len(widths) - 1)
            k = min(int(t), len(widths) - 2)
            w = widths[k] + (widths[k + 1] - widths[k]) * (t - k)
            (ax, ay), (bx, by) = mid[i - 1], mid[i + 1]
            d = math.hypot(bx - ax, by - ay) or 1
            p.oval(mid[i][0] - (by - ay) / d * w * 0.24 * side, mid[i][1] + (bx - ax) / d * w * 0.24 * side, w * 0.13, w * 0.13, tone(colour, 0.55), 0.85)


def statue(pose):
    """The stone kraken; only its arms move."""
    p = Pic("KrakenStatue-KrakenStatue_" + pose, 260, 236, "krakenstatue")
    c = TEALSTONE
    shadow(p, 118, 22)
    up = {"Default": (0, 0), "OneArmUp": (0, 1), "AllArmsUp": (1, 1), "ArmsDown": (-1, -1)}[pose]
    # The back arms
    for s, u in ((-1, up[0]), (1, up[1])):
        if u > 0 and pose == "AllArmsUp":
            tentacle(p, [(s * 30, -70), (s * 72, -104), (s * 84, -160), (s * 60, -196), (s * 74, -212)], [26, 22, 16, 10, 4], tone(c, -0.14), True, -s)
        elif u < 0:
            tentacle(p, [(s * 30, -60), (s * 80, -70), (s * 110, -34), (s * 104, -10)], [26, 24, 18, 9], tone(c, -0.14), True, s)
        else:
            tentacle(p, [(s * 30, -60), (s * 70, -86), (s * 100, -60), (s * 96, -30), (s * 112, -20)], [26, 23, 17, 11, 5], tone(c, -0.14), True, s)
    # Steps
    p.poly([(-92, -22), (92, -22), (100, -5), (-100, -5)], p.box(tone(STONE, 0.4), tone(STONE, -0.15), way="v"), 6)
    p.poly([(-74, -36), (74, -36), (80, -20), (-80, -20)], p.box(tone(STONE, 0.45), tone(STONE, -0.05), way="v"), 6)
    # Head
    p.blob([(-44, -38), (-50, -84), (-58, -130), (-40, -180), (0, -204), (40, -180), (58, -130), (50, -84), (44, -38), (0, -30)], p.box(tone(c, 0.42), c, tone(c, -0.42)))
    p.blob([(-40, -150), (-30, -178), (-6, -192), (-14, -172), (-30, -146)], tone(c, 0.6), 0.55)
    for x, y, r in ((-20, -176, 6), (10, -184, 7), (30, -170, 5), (-40, -156, 4), (-4, -166, 4)):
        p.oval(x, y, r, r * 0.8, tone(c, -0.22), 0.6)
    # Brow, sockets, mouth
    p.line([(-48, -139), (-26, -151), (0, -141), (26, -151), (48, -139)], tone(c, 0.35), 9)
    for s in (-1, 1):
        p.oval(s * 25, -124, 17, 18, tone(c, -0.45))
        p.oval(s * 25, -122, 13.5, 14.5, "#2f3f4c")
    p.line([(-22, -88), (-8, -81), (0, -85), (8, -81), (22, -88)], tone(c, -0.55), 5)
    p.lines([[(-40, -60), (-30, -54), (-20, -60)], [(20, -60), (30, -54), (40, -60)]], tone(c, -0.3), 2.4, 0.7)
    # Front arms; the right one weighs on the snakes' nest until it is lifted
    for s, u in ((-1, up[0]), (1, up[1])):
        if u > 0:
            tentacle(p, [(s * 36, -44), (s * 70, -60), (s * 92, -100), (s * 80, -134), (s * 96, -146)], [27, 24, 18, 12, 5], c, True, -s)
        elif u < 0:
            tentacle(p, [(s * 34, -42), (s * 64, -44), (s * 88, -24), (s * 78, -8)], [27, 24, 19, 9], c, True, s)
        else:
            tentacle(p, [(s * 36, -44), (s * 66, -58), (s * 94, -36), (s * 104, -14), (s * 122, -12)], [27, 24, 19, 13, 6], c, True, s)
    # Bowls for oil
    for s in (-1, 1):
        p.poly([(s * 58 - 7, -48), (s * 58 + 7, -48), (s * 58 + 9, -24), (s * 58 - 9, -24)], p.box(tone(STONE, 0.35), tone(STONE, -0.3), way="h"), 2)
        p.blob([(s * 58 - 18, -58), (s * 58 - 11, -47), (s * 58, -44), (s * 58 + 11, -47), (s * 58 + 18, -58)], p.box("#e0b25a", "#a8743a"))
        p.oval(s * 58, -58, 18, 5, "#f0cf86")
        p.oval(s * 58, -57.6, 14.5, 3.6, "#5a4334")
    p.blob([(-20, -201), (2, -207), (26, -197), (40, -180), (30, -184), (22, -172), (12, -188), (0, -182), (-8, -194)], p.box("#a9c860", "#6f9a48"), 0.95)
    for x in (-96, -40, 86):
        tuft(p, x, -3, 11, LEAF)
    p.save()


def statueParts():
    for name, hot in (("KrakenStatue-KrakenStatue_RightEye", 0), ("KrakenStatue-KrakenStatue_RightEye_heated", 1), ("rockeye1", 0), ("rockeye2", 1)):
        p = Pic(name, 44, 42, "eye")
        shadow(p, 19, 4.6, strength=0.5)
        if hot:
            glow(p, 0, -19, 21, "#ff6a3d", 0.7)
        c = "#d8563a" if hot else "#c9bfae"
        p.oval(0, -19, 15, 15.5, p.ball(c, 0.55, 0.35))
        p.oval(0, -19, 8, 9, GLOW if hot else "#2f9eb8")
        p.oval(0, -19, 3.6, 6, "#7a1f2a" if hot else "#1f3f4c")
        p.oval(-5, -25, 3, 2, "#ffffff", 0.85)
        if hot:
            p.lines([[(-12, -12), (-6, -9), (-2, -11)], [(8, -30), (12, -24)]], GLOW, 1.5)
        p.save()
    p = Pic("krakeneye", 34, 36)
    p.oval(0, -18, 14, 15, p.ball("#d9cfba", 0.6, 0.3))
    p.oval(0, -18, 8, 9, "#2f9eb8")
    p.oval(0, -18, 3.6, 6, "#1f3f4c")
    p.oval(-4, -24, 2.6, 2, "#ffffff", 0.9)
    p.save()
    p = Pic("krakeneye_glow", 96, 36)
    for s in (-1, 1):
        glow(p, s * 25, -18, 18, "#9bfff0", 1)
        p.oval(s * 25, -18, 9, 10, "#f2fffb")
    p.save()
    p = Pic("krakenoil", 36, 12)
    p.oval(0, -6, 14.5, 3.6, p.box("#6a5a78", "#2a2233", way="v"))
    p.oval(-4, -7, 6, 1.2, "#c9b8e8", 0.6)
    p.save()
    for frame, tongues in enumerate((((-10, 32, 0.05), (11, 28, -0.06), (0, 54, 0.02)), ((-10, 25, -0.12), (11, 34, 0.1), (0, 48, 0.07)), ((-10, 36, 0.1), (11, 24, 0.12), (0, 57, -0.08)))):
        p = Pic("krakenfire" + (f"_{frame}" if frame else ""), 56, 66)
        glow(p, 0, -26, 27, FIRE, 0.5)
        for x, height, lean in tongues:
            flame(p, x, -5 if x else -3, height, lean)
        p.save()


def kraken():
    p = Pic("kraken", 280, 236)
    c = PURPLE
    for pts, w, s in (([(-70, -40), (-110, -70), (-120, -120), (-96, -142), (-84, -126)], [26, 24, 18, 11, 5], -1), ([(70, -40), (112, -66), (124, -122), (100, -146), (86, -130)], [26, 24, 18, 11, 5], 1)):
        tentacle(p, pts, w, tone(c, -0.16), True, -s)
    p.blob([(-66, -36), (-72, -90), (-62, -150), (-30, -204), (0, -220), (30, -204), (62, -150), (72, -90), (66, -36), (0, -18)], p.ball(c, 0.4, 0.35))
    for x, y, r in ((-26, -186, 8), (6, -198, 11), (34, -172, 8), (30, -196, 5), (-44, -158, 6)):
        p.oval(x, y, r, r * 0.8, tone(c, -0.2), 0.6)
    for s in (-1, 1):
        p.oval(s * 30, -108, 22, 23, "#ffffff")
        p.oval(s * 27, -105, 14, 15, p.ball("#f2b23c", 0.4, 0.3))
        p.oval(s * 26, -105, 6.4, 10, "#2b1a2c")
        p.oval(s * 26 - 5, -112, 4, 4, "#ffffff")
        p.line([(s * 10, -134), (s * 30, -138), (s * 50, -128)], tone(c, -0.42), 8)
    p.line([(-16, -64), (-6, -58), (6, -58), (16, -64)], tone(c, -0.55), 4)
    for s in (-1, 1):
        p.oval(s * 48, -76, 10, 6, CORAL, 0.45)
    for pts, w, s in (([(-50, -26), (-84, -40), (-104, -26), (-126, -52), (-116, -70)], [25, 22, 18, 11, 5], 1), ([(50, -26), (86, -40), (104, -22), (128, -46), (120, -66)], [25, 22, 18, 11, 5], -1),
                      ([(-22, -16), (-34, -40), (-20, -54), (-12, -44)], [19, 16, 10, 5], 1)):
        tentacle(p, pts, w, c, True, s)
    # It rises from the water
    p.blob([(-134, -16), (-90, -32), (-40, -22), (0, -30), (44, -22), (92, -32), (134, -16), (80, -4), (0, -2), (-80, -4)], p.box("#7fdcd2", "#3fa6bf", way="v"), 0.92)
    p.lines([[(-120, -16), (-90, -24), (-60, -16)], [(-30, -12), (0, -18), (30, -12)], [(64, -16), (92, -24), (118, -16)]], "#ffffff", 3, 0.85)
    p.save()
    p = Pic("krakenlegs", 220, 190)
    for x, s in ((-60, -1), (60, 1), (0, 1)):
        tentacle(p, [(x, -8), (x + s * 12, -70), (x - s * 8, -120), (x + s * 16, -160), (x + s * 4, -176)], [30, 25, 19, 12, 5], tone(c, 0 if x else 0.08), True, s)
        p.oval(x, -9, 26, 7, "#ffffff", 0.7)
    p.save()


def sister():
    """Larger than him, out at sea: foam where she breaks the water, but no water of her own."""
    p = Pic("krakensister", 400, 330)
    c = "#d0527a"
    for x, y, rx in ((0, -14, 176), (-146, -24, 44), (146, -24, 44)):
        p.soft(x, y, rx, rx * 0.16, ("#ffffff", 0.75), ("#ffffff", 0.4), ("#ffffff", 0))
    for s in (-1, 1):
        tentacle(p, [(s * 84, -30), (s * 128, -84), (s * 140, -160), (s * 116, -214), (s * 140, -246), (s * 166, -236)], [34, 32, 26, 18, 11, 5], tone(c, -0.18), True, -s)
        tentacle(p, [(s * 150, -14), (s * 158, -66), (s * 180, -104), (s * 170, -134)], [24, 20, 13, 5], tone(c, -0.1), True, s)
    p.blob([(-92, -16), (-100, -90), (-86, -178), (-44, -250), (0, -272), (44, -250), (86, -178), (100, -90), (92, -16), (0, 0)], p.ball(c, 0.4, 0.38))
    p.blob([(-66, -186), (-42, -238), (-8, -258), (-20, -230), (-46, -180)], tone(c, 0.5), 0.45)
    for x, y, r in ((-30, -214, 9), (26, -222, 12), (50, -186, 8), (-58, -170, 7), (8, -196, 6)):
        p.oval(x, y, r, r * 0.8, tone(c, -0.22), 0.55)
    # A crown of coral and shells
    for x, h, t in ((-44, 30, -24), (-24, 44, -10), (0, 54, 0), (24, 44, 10), (44, 30, 24)):
        with p.group(x, -254 + abs(x) * 0.42, t):
            p.brush([(0, 4), (0, -h * 0.6), (0, -h)], [13, 9, 5], p.box("#ffd9a0", "#f0953a"))
            p.oval(0, -h, 6, 6, p.ball("#fff6e0"))
    p.brush([(-58, -226), (-28, -244), (0, -250), (28, -244), (58, -226)], [9, 12, 12, 12, 9], p.box("#ffe0ae", "#e8893a"))
    # Angry eyes with lashes
    for s in (-1, 1):
        p.oval(s * 40, -134, 29, 29, "#ffffff")
        p.oval(s * 35, -129, 18, 19, p.ball("#7fdc8a", 0.4, 0.35))
        p.oval(s * 34, -129, 7, 14, "#24182c")
        p.oval(s * 34 - 6, -137, 5, 5, "#ffffff")
        p.poly([(s * 4, -142), (s * 14, -172), (s * 78, -176), (s * 74, -156)], tone(c, -0.12), 6)
        p.line([(s * 6, -144), (s * 38, -160), (s * 74, -160)], tone(c, -0.55), 8)
        for x, y in ((66, -158), (74, -148)):
            p.line([(s * x, y), (s * (x + 12), y - 9)], tone(c, -0.6), 4)
        p.oval(s * 64, -92, 14, 8, "#ff9a8a", 0.5)
    p.blob([(-26, -84), (0, -92), (26, -84), (18, -66), (0, -60), (-18, -66)], "#5a1f3a")
    for x in (-13, 13):
        p.poly([(x - 6, -87), (x + 6, -87), (x, -74)], "#ffffff", 1.5)
    for s in (-1, 1):
        tentacle(p, [(s * 50, -10), (s * 84, -46), (s * 118, -44), (s * 132, -76), (s * 116, -92)], [32, 28, 22, 13, 6], c, True, s)
    tentacle(p, [(-16, -6), (-26, -34), (-8, -52), (8, -42)], [24, 20, 13, 6], tone(c, 0.08), True, 1)
    # Foam around each arm, and water that runs off
    for x, r in ((-150, 30), (-92, 42), (-50, 36), (-10, 34), (46, 38), (96, 42), (152, 30)):
        p.soft(x, -7, r, r * 0.28, ("#ffffff", 1), ("#ffffff", 0.85), ("#ffffff", 0))
    for x, y, h in ((-120, -120, 20), (126, -140, 24), (-64, -60, 18), (70, -50, 20), (0, -46, 14)):
        p.brush([(x, y), (x + 1, y + h)], [2, 5], "#dff6f4", 0.85)
    p.save()
    # What she throws
    p = Pic("waterball", 70, 70)
    p.blob([(-24, -30), (-18, -52), (0, -60), (20, -52), (26, -30), (16, -12), (0, -7), (-16, -12)], p.ball("#5fc3cb", 0.6, 0.3))
    p.oval(-8, -44, 8, 5, "#ffffff", 0.85, -24)
    for x, y, r in ((-30, -16, 4), (30, -46, 5), (26, -10, 3.4), (-28, -52, 3.4)):
        p.oval(x, y, r, r, p.ball("#8fe0e4"))
    p.save()


def pondRock():
    """Topples about its middle."""
    p = Pic("pondrock", 136, 132)
    stone(p, 0, -10, 120, 112, tone(STONE, 0.05), 0.9)
    # Old warnings
    p.lines([[(-22, -60), (-10, -68), (2, -60), (14, -68), (26, -60)], [(-12, -46), (0, -40), (12, -46)]], "#5c6770", 4, 0.8)
    return p


def pondCover(state):
    """Lies on the painted pond, about 430 by 240."""
    p = Pic("PondCover-CenterPond_" + state, 440, 260, "pondcover")
    if state == "Normal":
        # Only the rim's broken boards are left
        for (a, b) in (((-196, -60), (-150, -40)), ((150, -38), (200, -66)), ((-170, -190), (-130, -214))):
            plank(p, a, b, 12, tone(WOOD, -0.2))
        p.lines([[(-60, -110), (-20, -120), (20, -110)], [(30, -150), (70, -158), (104, -148)], [(-130, -150), (-100, -158), (-70, -150)]], "#ffffff", 2.4, 0.6)
        p.save()
        return
    broken = state == "Cover_Breaking_Away"
    n = 13
    for i in range(n):
        x = -190 + i * 31.6
        half = 112 * math.sqrt(max(0.08, 1 - (x / 212) ** 2))
        lean = p.j(3)
        y = -132
        if broken:
            if i in (5, 6, 7):
                continue
            lean += (i - 6) * 2.4
            x *= 0.94
            y += p.j(7)
        c = tone(WOOD, p.pick(-0.12, 0, 0.1))
        p.poly([(x - 15 + lean, y - half), (x + 14 + lean, y - half + p.j(6)), (x + 15 - lean, y + half - 2), (x - 14 - lean, y + half + p.j(5))],
               p.box(tone(c, 0.18), c, tone(c, -0.2), way="v"), 4)
        p.lines([[(x - 5 + lean * 0.6, y - half * 0.7), (x - 4, y), (x - 5 - lean * 0.4, y + half * 0.5)]], tone(c, -0.28), 1.4, 0.55)
    if not broken:
        for y, w in ((-190, 160), (-132, 202), (-74, 164)):
            plank(p, (-w, y), (w, y + 3), 13, tone(WOOD, 0.06))
            for x in range(-int(w) + 18, int(w), 32):
                p.oval(x, y, 2.2, 2.2, "#5a4a4a")
    else:
        for a, b in (((-150, -190), (-50, -168)), ((60, -170), (168, -206)), ((-190, -80), (-70, -96)), ((70, -92), (180, -64))):
            plank(p, a, b, 13, tone(WOOD, 0.02))
        tentacle(p, [(-14, -96), (-26, -140), (-6, -176), (-20, -196)], [26, 21, 14, 5], PURPLE, True, 1)
        tentacle(p, [(26, -100), (40, -136), (28, -162), (44, -176)], [22, 18, 12, 5], tone(PURPLE, -0.1), True, -1)
        for x, y in ((-14, -95), (26, -99), (6, -92)):
            p.oval(x, y, 19, 7, "#ffffff", 0.85)
    # The rock
    if state == "Board_Keep_Rock_Up":
        p.oval(0, -128, 74, 20, DUSK, 0.28)
        p.stamp(pondRock(), 0, -118)
        plank(p, (66, -118), (30, -190), 13, tone(WOOD, 0.22))
        plank(p, (-68, -120), (-34, -184), 13, tone(WOOD, 0.16))
    elif state == "Rock_Toppled":
        p.oval(104, -44, 62, 14, DUSK, 0.3)
        plank(p, (-40, -120), (30, -150), 13, tone(WOOD, 0.22))
        p.lines([[(-30, -176), (-12, -140), (-26, -110), (-4, -82)], [(-12, -140), (16, -128)]], "#4a2d35", 3.5, 0.8)
    p.save()


def pedestal(kind, fixed):
    name = {("stone", 0): "stonepedestal", ("metal", 0): "metalpedestal", ("stone", 1): "KrakenStatue-Stone_Pedastals_Colored_Filled", ("metal", 1): "KrakenStatue-Metal_Pedastals_Colored_Filled"}[kind, fixed]
    p = Pic(name, 84, 60, kind)
    c = "#b3aca2" if kind == "stone" else "#c9a05a"
    shadow(p, 38, 9)
    p.poly([(-34, -14), (34, -14), (36, -4), (-36, -4)], p.box(tone(c, 0.3), tone(c, -0.25), way="v"), 5)
    top = -38
    right = 28 if fixed else 14
    p.poly([(-28, top), (right, top), (29, -14) if fixed else (26, -14), (-29, -14)], p.box(tone(c, 0.35), c, tone(c, -0.4), way="h"), 4)
    if fixed:
        p.oval(0, top, 31, 9, p.box(tone(c, 0.6), tone(c, 0.15), way="v"))
        p.oval(0, top, 22, 6, "#2f9eb8" if kind == "stone" else CORAL)
        p.oval(0, top, 15, 4, "#9be8e0" if kind == "stone" else "#ffc0b4")
        for x in (-16, 0, 16):
            p.poly([(x, -31), (x + 5, -25), (x, -19), (x - 5, -25)], "#9be8e0" if kind == "stone" else "#ffd98a", 1)
    else:
        p.blob([(-28, top), (-14, top - 5), (4, top - 3), (right, top + 4), (6, top + 6), (-14, top + 5)], tone(c, 0.35))
        p.lines([[(-12, top + 6), (-6, -26), (-14, -18)], [(8, top + 8), (14, -22)]], tone(c, -0.45), 2, 0.8)
        stone(p, 30, -3, 20, 14, c)
        stone(p, 18, -1, 11, 8, c)
        tuft(p, -32, -3, 11, LEAF)
    p.save()


SCHEMES = {"blue": ("#4f93c9", "#9be8ff"), "red": ("#d8604f", "#ffb3a0"), "yellow": ("#e0ab3c", "#fff0a8")}


def statueBase():
    p = Pic("statuebase", 120, 44)
    shadow(p, 56, 11)
    p.poly([(-50, -20), (50, -20), (54, -5), (-54, -5)], p.box(tone(STONE, 0.4), tone(STONE, -0.25), way="v"), 5)
    p.poly([(-40, -32), (40, -32), (43, -18), (-43, -18)], p.box(tone(STONE, 0.5), tone(STONE, -0.1), way="v"), 5)
    p.lines([[(-30, -11), (-22, -15), (-14, -11), (-6, -15), (2, -11), (10, -15), (18, -11), (26, -15), (34, -11)]], tone(STONE, -0.4), 2, 0.6)
    tuft(p, -50, -3, 11, LEAF)
    p.save()


def statuePiece(scheme, piece):
    """Three stacked pieces of a totem: a rests on the base, b on a, c on top; then the glass."""
    colour, light = SCHEMES[scheme]
    c = tone(colour, 0)
    name = "%sstatue_%s" % (scheme, piece)
    if piece == "glass":
        p = Pic(name, 60, 62)
        glow(p, 0, -30, 30, light, 0.7)
        crystal(p, 0, -6, 48, 22, 0, colour)
        crystal(p, -10, -5, 28, 13, -16, colour)
        crystal(p, 10, -5, 26, 13, 16, colour)
        p.save()
        return
    p = Pic(name, 100, 52 if piece != "c" else 60)
    w, h = {"a": (36, 44), "b": (32, 42), "c": (34, 46)}[piece]
    paint = p.box(tone(c, 0.42), c, tone(c, -0.4))
    p.poly([(-w, -h), (w, -h), (w + 2, -3), (-w - 2, -3)], paint, 12)
    p.poly([(-w + 3, -h + 4), (w * 0.1, -h + 4), (-w * 0.1, -h + 9), (-w + 4, -h + 10)], tone(c, 0.7), 2, 0.5)
    if piece == "a":
        if scheme == "blue":
            p.lines([[(-28, -14 - i * 9), (-14, -20 - i * 9), (0, -14 - i * 9), (14, -20 - i * 9), (28, -14 - i * 9)] for i in range(2)], light, 3, 0.85)
        elif scheme == "red":
            for x in (-20, 0, 20):
                flower(p, x, -21, 9, light, 5, colour)
        else:
            p.oval(0, -21, 10, 10, light)
            p.lines([[(math.cos(i * 0.785) * 14, -21 + math.sin(i * 0.785) * 13), (math.cos(i * 0.785) * 18, -21 + math.sin(i * 0.785) * 16)] for i in range(8)], light, 3)
    elif piece == "b":
        for s in (-1, 1):
            if scheme == "blue":
                p.blob([(s * 30, -34), (s * 48, -30), (s * 44, -16), (s * 30, -12)], tone(c, -0.1))
            elif scheme == "red":
                p.blob([(s * 30, -32), (s * 46, -44), (s * 49, -30), (s * 44, -26), (s * 46, -18), (s * 30, -16)], tone(c, -0.1))
            else:
                p.blob([(s * 30, -38), (s * 48, -48), (s * 46, -26), (s * 40, -14), (s * 30, -10)], tone(c, -0.1))
            p.oval(s * 13, -24, 7, 7.5, tone(c, -0.5))
            p.oval(s * 13, -24, 4, 4.4, light)
        p.line([(-10, -11), (0, -8), (10, -11)], tone(c, -0.5), 3)
    else:
        # Blue frowns, red laughs, yellow is proud of itself.
        for s in (-1, 1):
            if scheme == "red":
                p.line([(s * 6, -24), (s * 14, -32), (s * 22, -24)], tone(c, -0.7), 4.5)
            else:
                p.oval(s * 14, -27, 8.5, 8.5, "#ffffff")
                p.oval(s * 13, -26, 4.6, 5.4, tone(c, -0.7))
            inner, outer = {"blue": (-33, -42), "red": (-38, -38), "yellow": (-38, -41)}[scheme]
            p.line([(s * 5, inner), (s * 22, outer)], tone(c, -0.35 if scheme != "blue" else -0.6), 4 if scheme != "blue" else 5.5)
        if scheme == "blue":
            p.line([(-12, -7), (-6, -13), (6, -13), (12, -7)], tone(c, -0.6), 4.5)
        elif scheme == "red":
            p.blob([(-15, -17), (0, -15), (15, -17), (8, -5), (-8, -5)], tone(c, -0.6))
            p.poly([(-10, -15.5), (10, -15.5), (8, -12), (-8, -12)], "#ffffff", 1)
        else:
            p.blob([(-12, -14), (0, -17), (12, -14), (6, -7), (-6, -7)], tone(c, -0.55))
            p.poly([(-7, -14.5), (-2, -15), (-4.5, -10)], "#ffffff", 0.6)
            p.poly([(7, -14.5), (2, -15), (4.5, -10)], "#ffffff", 0.6)
        top = [(-w, -h + 4), (-20, -h - 9), (-10, -h + 1), (0, -h - 12), (10, -h + 1), (20, -h - 9), (w, -h + 4)]
        p.poly(top, p.box(light, c, way="v"), 3)
    p.save()


def nest(state):
    """The snakes' nest; Materials and Broken still lie at the statue's foot."""
    p = Pic("snakenestSnake_Nest_" + state, 110, 66, "nest")
    shadow(p, 48, 11)
    c = "#b98a50"
    for i in range(3):
        p.line(None, tone(c, -0.3 + i * 0.12), 8 - i, 1, "M%s %sa%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (-42 + i * 4, -18 - i * 5, 42 - i * 4, 13 - i, 84 - i * 8, 42 - i * 4, 13 - i, -84 + i * 8))
    p.oval(0, -27, 32, 9, "#5a3f34")
    twigs = []
    for i in range(26):
        a = p.rng.uniform(0, 6.28)
        x, y = math.cos(a) * 37, -23 + math.sin(a) * 11
        twigs.append([(x - 9 * math.cos(a + 1.3), y - 5), (x + 9 * math.cos(a + 1.3), y + 3)])
    p.lines(twigs[:13], tone(c, 0.35), 2)
    p.lines(twigs[13:], tone(c, -0.35), 2)
    if state in ("Materials", "Broken"):
        p.lines([[(-20, -26), (-4, -32), (12, -27)], [(-8, -23), (10, -31), (24, -25)]], tone(c, 0.2), 2.4)
        for x, y in ((-30, -30), (26, -32)):
            leaf(p, x, y, 14, 8, -40, "#7fa84e")
        if state == "Broken":
            p.lines([[(42, -10), (52, -4)], [(-50, -6), (-38, -4)], [(34, -5), (44, -2)]], tone(c, 0.1), 3)
    elif state in ("Eggs", "EggsOpen"):
        for x, y, t in ((-14, -27, -10), (14, -27, 12), (0, -23, 0)):
            if state == "Eggs":
                p.oval(x, y - 6, 8.5, 11, p.ball("#e9f2d0", 0.5, 0.2), 1, t)
                for dx, dy in ((-3, -9), (3, -4), (0, -13)):
                    p.oval(x + dx, y + dy, 1.6, 1.8, "#8fb45a")
            else:
                p.poly([(x - 8, y - 3), (x - 6, y - 9), (x - 3, y - 5), (x, y - 10), (x + 3, y - 5), (x + 6, y - 9), (x + 8, y - 3), (x + 4, y + 5), (x - 4, y + 5)], p.ball("#e9f2d0", 0.5, 0.2), 1.5)
    p.save()


def survivalRock(state):
    """A rock with a hammer's magic in it; 0 whole, 2 in pieces."""
    p = Pic("survivalminerock_%d" % state, 110, 100, "survrock")
    shadow(p, 50, 12)
    if state == 0:
        stone(p, 0, -5, 84, 80, "#8d86a6", 0.6)
    elif state == 1:
        stone(p, 0, -5, 84, 70, "#8d86a6", 0.4)
        p.lines([[(-14, -68), (-2, -50), (-12, -34), (2, -14)], [(-2, -50), (18, -42), (24, -26)]], "#e6d0ff", 4, 0.9)
        p.lines([[(-14, -68), (-2, -50), (-12, -34), (2, -14)], [(-2, -50), (18, -42), (24, -26)]], "#4a3a6a", 2)
    else:
        for x, y, w, h in ((-26, -8, 40, 34), (24, -7, 44, 30), (0, -3, 30, 20), (42, -2, 18, 12), (-42, -2, 18, 12)):
            stone(p, x, y, w, h, "#8d86a6")
        glow(p, 0, -30, 30, "#c9a8ff", 0.8)
        crystal(p, 0, -14, 34, 14, 0, "#a97be0")
    if state < 2:
        for x, y, h, t in ((-22, -30, 20, -14), (22, -50, 18, 16)):
            crystal(p, x, y, h, 10, t, "#a97be0")
    p.save()


if __name__ == "__main__":
    for pose in ("Default", "OneArmUp", "AllArmsUp", "ArmsDown"):
        statue(pose)
    statueParts()
    kraken()
    sister()
    for state in ("Board_Keep_Rock_Up", "Rock_Toppled", "Cover_Breaking_Away", "Normal"):
        pondCover(state)
    pondRock().save()
    for kind in ("stone", "metal"):
        pedestal(kind, 0)
        pedestal(kind, 1)
    statueBase()
    for scheme in SCHEMES:
        for piece in ("a", "b", "c", "glass"):
            statuePiece(scheme, piece)
    for state in ("Materials", "Broken", "Empty", "Eggs", "EggsOpen"):
        nest(state)
    for n in range(3):
        survivalRock(n)
