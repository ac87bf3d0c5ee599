"""What the village is made of beside its huts: stores, workplaces, kitchen, boats, graves."""
import math

from brush import Pic, curve, poly, tone
from huts import House, band, doorway, ladder, post, potted, topknot, wallRound, weeds
from stuff import *

PEBBLE = "#b7b1a6"


def foodHut(name, fill):
    """A store on stilts, open to the front so that one sees what is left."""
    p = Pic(name, 190, 190)
    shadow(p, 88, 18)
    for x in (-52, 52):
        post(p, x, -24, 40, 8, tone(WOOD, -0.2))
    p.poly([(-74, -62), (74, -62), (66, -48), (-66, -48)], p.box("#4b2f3c", "#3a2433"), 3)
    # Inside
    p.poly([(-62, -122), (62, -122), (62, -58), (-62, -58)], p.box("#6a4433", "#4a2d35", way="v"), 3)
    p.lines([[(x, -118), (x, -62)] for x in range(-50, 60, 14)], "#3a2433", 1.4, 0.5)
    plank(p, (-60, -89), (60, -89), 5, tone(WOOD, -0.15), False)
    fruit = ("#8a5a33", "#8a5a33", CORAL, GLOW, "#8fb04a", "#b5569a")
    if fill:
        for i in range(9 if fill == 2 else 4):
            x = -50 + i * 12.4
            p.oval(x, -97, 6.5, 6.2, p.ball(fruit[i % 6]))
        if fill == 2:
            for i in range(7):
                p.oval(-38 + i * 12.4, -107, 6.2, 6, p.ball(fruit[(i + 2) % 6]))
        for x, c in ((-44, "#c8924e"), (-12, "#b98250")) if fill == 1 else ((-44, "#c8924e"), (-12, "#b98250"), (20, "#c8924e"), (48, "#b98250")):
            for k in range(3):
                p.oval(x - 8 + k * 8, -75 - (k % 2) * 4, 6.2, 6, p.ball(fruit[int(x + k) % 6]))
            basket(p, x, -60, 26, 15, c)
    else:
        basket(p, -40, -60, 26, 15)
        p.oval(-40, -75, 11, 2.6, "#4a2d35")
        p.lines([[(20, -62), (34, -63)], [(26, -65), (30, -61)]], STRAW, 1.3)
        # A cobweb tells that the shelf has been bare for long
        p.lines([[(60, -120), (44, -104)], [(60, -108), (50, -102)], [(48, -120), (46, -108)], [(52, -120), (54, -113), (60, -111)], [(46, -118), (50, -109), (60, -104)]], "#ffffff", 0.8, 0.5)
    plank(p, (-76, -57), (76, -57), 9, tone(WOOD, 0.12))
    for x in (-66, 66):
        post(p, x, -4, 120, 9)
    for x in (-66, 66):
        # Round stones on the posts keep the mice away
        p.oval(x, -44, 13, 5, p.box(tone(STONE, 0.4), tone(STONE, -0.2)))
    ladder(p, -6, -4, 54, 0, 20)
    thatch(p, [(-38, -164), (-66, -140), (-90, -112)], [(38, -164), (66, -140), (90, -112)], 5, 9, "#d9ab55")
    p.line([(-40, -165), (40, -165)], tone(WOOD, -0.1), 6)
    p.line([(-40, -166.5), (40, -166.5)], tone(WOOD, 0.3), 2)
    # A carved fruit as the house sign
    p.oval(0, -128, 12, 12, p.ball("#f0a63c"))
    leaf(p, 1, -139, 12, 6, -35, "#6fae5a")
    if fill == 2:
        for x, c in ((80, "#c8924e"),):
            for k in range(3):
                p.oval(x - 7 + k * 7, -21 - (k % 2) * 4, 6, 6, p.ball(fruit[k + 2]))
            basket(p, x - 1, -4, 25, 16, c)
    weeds(p, ((-82, -8), (36, -3)), 11)
    p.save()


def brick(p, x, y, w=17, h=9, colour="#cf8156"):
    c = tone(colour, p.pick(-0.1, 0, 0.08, 0.14))
    p.poly([(x - w / 2, y - h), (x + w / 2, y - h), (x + w / 2, y), (x - w / 2, y)], p.box(tone(c, 0.3), c, tone(c, -0.22)), 2.4)


def clayHut(stage):
    """A dome that grows course by course."""
    p = Pic("clayhut_%d" % stage, 180, 150)
    shadow(p, 84, 18)
    courses, full = (2, 6, 11)[stage], 11
    rx = 66
    half = lambda i: rx * (1 - (i / (full + 1.2)) ** 2.4) ** 0.5
    if stage < 2:
        p.oval(0, -18 - courses * 9, half(courses) - 2, 15 * half(courses) / rx, p.box("#4a2d35", "#7d4f44", way="v"))
    # The mortar, one smooth shape that the bricks lie on
    left = [(-half(i), -18 - i * 9) for i in range(courses + 1)]
    p.fill(curve(left[::2] + ([(0, -125)] if stage == 2 else [(-half(courses) * 0.5, -9 - courses * 9), (half(courses) * 0.5, -9 - courses * 9)])
                 + [(-x, y) for x, y in left[::-2]] + [(40, -6), (0, -2), (-40, -6)], pull=0.8), p.box("#d08a60", "#b5683f", "#7f4238", way="h"))
    for i in range(courses):
        r, y = half(i + 0.5) - 1.5, -18 - i * 9
        n = max(4, round(r * 2.6 / 17))
        for k in range(n):
            t = (k + (0.8 if i % 2 else 0.5)) / n
            if t > 0.97 or p.rng.random() < 0.1:
                continue
            a = math.pi * (1 - t)
            w = 17 * max(0.3, math.sin(a)) + 1
            brick(p, math.cos(a) * r * 0.93, y + math.sin(a) * 15 * r / rx, w, 8, tone("#d98f60", 0.2 - 0.5 * max(0, t - 0.25)))
    doorway(p, 0, -4, 30, 42, None, "#8a5a33") if stage else None
    if stage == 2:
        p.poly([(-9, -120), (9, -120), (8, -134), (-8, -134)], p.box("#e0a074", "#b5683f", "#7f4238", way="h"), 2)
        p.oval(0, -134, 8, 3, "#4a2d35")
        for x in (-38, 38):
            p.oval(x, -50, 7.5, 8, "#8a5a33")
            p.oval(x, -50, 5.2, 5.7, p.box("#ffdf8c", "#f5a94b"))
        p.lines([[(-58, -38), (-48, -30), (-38, -36), (-28, -27), (-19, -33)], [(19, -33), (28, -27), (38, -36), (48, -30), (58, -38)]], CLOTH, 2.4, 0.85)
        potted(p, -64, -3, (GLOW, CORAL, "#ffffff"), 15)
    else:
        for i, (x, y) in enumerate(((62, -3), (80, -3), (71, -12))):
            brick(p, x, y)
        if stage == 1:
            ladder(p, -50, -4, 66, 10)
        p.blob([(-84, -4), (-78, -14), (-66, -16), (-56, -8), (-58, -3)], p.box("#d99a72", "#a8623f"))
    weeds(p, ((84, -9),), 10)
    p.save()


def miniStatue(stage):
    """The small idol of the blue statue: rubble, half rebuilt, whole."""
    p = Pic("ministatue_%d" % (stage + 1), 70, 92)
    shadow(p, 32, 8)
    blue = "#5b93b8"
    stone(p, -12, -3, 30, 13)
    stone(p, 13, -3, 28, 12)
    stone(p, 0, -7, 40, 12, tone(STONE, 0.12))
    if stage == 0:
        stone(p, -6, -15, 26, 20, blue)
        stone(p, 22, -5, 17, 13, blue)
        stone(p, -26, -3, 13, 9, blue)
        p.oval(-10, -26, 3, 3.4, tone(blue, -0.6))
    else:
        p.blob([(-17, -14), (-20, -30), (-14, -44), (14, -44), (20, -30), (17, -14)], p.box(tone(blue, 0.45), blue, tone(blue, -0.4)))
        p.lines([[(-12, -24), (-4, -20), (4, -24), (12, -20)], [(-12, -30), (-4, -26), (4, -30), (12, -26)]], tone(blue, 0.6), 1.6, 0.8)
        if stage == 1:
            stone(p, 25, -3, 18, 17, blue)
            plank(p, (-28, -3), (-20, -52), 3.5, WOOD, False)
            plank(p, (-30, -36), (22, -40), 3.5, WOOD, False)
        else:
            p.blob([(-19, -44), (-22, -60), (-14, -76), (0, -81), (14, -76), (22, -60), (19, -44), (0, -40)], p.box(tone(blue, 0.5), blue, tone(blue, -0.35)))
            for x in (-8, 8):
                p.oval(x, -60, 5.4, 6, tone(blue, -0.55))
                p.oval(x, -60.5, 3, 3.6, "#bff3f2")
            p.line([(-8, -49), (0, -46), (8, -49)], tone(blue, -0.55), 2.6)
            p.lines([[(-12, -70), (-5, -67)], [(12, -70), (5, -67)]], tone(blue, 0.65), 2)
            for x in (-26, 26):
                flower(p, x, -7, 5, "#ffffff", 5, "#8fd3e8")
    p.save()


def board(level, filled):
    """The science board grows with the village's knowledge; notes cover it while a plan is open."""
    p = Pic("ResearchArea-ScienceBoard_level%d%s" % (level, "_filled" if filled else ""), 136, 150, "board%d" % level)
    shadow(p, 60, 11)
    w, top = 42 + level * 4, 82 + level * 8
    frame = (WOOD, "#b57a45", "#8f5f3a", "#7d5a8a")[level - 1]
    for x in (-w + 2, w - 2):
        post(p, x, -4, top + 6, 7, frame)
    p.poly([(-w, -top), (w, -top), (w - 1, -28), (-w + 1, -28)], p.box(tone(frame, 0.25), frame, tone(frame, -0.3)), 5)
    ground = ("#e9d3a4", "#efdfb8", "#35504f", "#2c4a5a")[level - 1]
    p.poly([(-w + 6, -top + 6), (w - 6, -top + 6), (w - 7, -34), (-w + 7, -34)], p.box(tone(ground, 0.12), ground, tone(ground, -0.12)), 3)
    ink = "#8a5a33" if level < 3 else "#f3efdc"
    if level >= 2:
        thatch(p, [(-w + 8, -top - 20), (-w - 8, -top - 2)], [(w - 8, -top - 20), (w + 8, -top - 2)], 2, 4, STRAW, 8)
    if level == 4:
        for x in (-w, w):
            p.oval(x, -top - 22, 6, 6, p.ball(GLOW))
            glow(p, x, -top - 22, 12)
    # Traces of old thoughts: a fish, waves, a star
    y0 = -top + 18
    p.lines([[(-w + 12, y0 + 5), (-w + 19, y0), (-w + 27, y0 + 5), (-w + 19, y0 + 10), (-w + 12, y0 + 5), (-w + 8, y0 + 1)], [(w - 28, -46), (w - 24, -50), (w - 20, -46), (w - 16, -50), (w - 12, -46)]], ink, 1.5, 0.55)
    if filled:
        for i, (x, y, c) in enumerate(((-26, y0 - 8, "#ffffff"), (0, y0 - 4, "#fff1b8"), (25, y0 - 9, "#d9f0ee"), (-13, y0 + 24, "#ffffff"), (16, y0 + 23, "#ffd9d2"))[:3 if level == 1 else 5]):
            with p.group(x, y, p.j(7)):
                p.poly([(-11, 0), (12, 0), (12, 23), (-11, 23)], p.box(c, tone(c, -0.1)), 2)
                p.lines(([[(-6, 17), (-6, 9), (0, 4), (6, 9), (6, 17), (-6, 17)]], [[(-5, 6), (7, 6)], [(-5, 11), (5, 11)], [(-5, 16), (7, 16)]],
                         [[(0, 5), (5, 11), (0, 17), (-5, 11), (0, 5)], [(0, 5), (0, 17)]])[i % 3], "#4a6f8a", 1.4)
                p.oval(0, 0.5, 2, 2, CORAL)
        p.lines([[(-26, y0 - 7), (-13, y0 - 1), (0, y0 - 3)], [(0, y0 - 3), (13, y0 - 2), (25, y0 - 8)]], CORAL, 1.2)
    plank(p, (-w + 8, -26), (w - 8, -26), 5, tone(frame, 0.15), False)
    for x, c in ((-14, "#ffffff"), (-6, CORAL), (4, GLOW)):
        plank(p, (x, -30), (x + 6, -30), 2.6, c, False)
    weeds(p, ((-w - 6, -5), (w + 8, -5)), 10)
    p.save()


def table(level):
    """The research table: from a plank on stones to a little laboratory."""
    p = Pic("ResearchArea-ResearchTable_level%d" % level, 166, 104, "table%d" % level)
    shadow(p, 64, 13)
    if level == 1:
        for x in (-38, 36):
            stone(p, x, -4, 28, 26)
    else:
        for x in (-50, 50):
            post(p, x, -14, 30, 7, tone(WOOD, -0.25))
        for x in (-54, 54):
            post(p, x, -3, 36, 8)
    p.poly([(-62, -44), (62, -44), (66, -30), (-66, -30)], p.box(tone(WOOD, 0.4), tone(WOOD, 0.1), way="v"), 4)
    plank(p, (-66, -28), (66, -28), 7, WOOD)
    p.lines([[(-50, -38), (-10, -38)], [(4, -34), (48, -35)]], tone(WOOD, -0.2), 1, 0.5)
    # Shells, a scroll, a feather, always
    p.poly([(-46, -43), (-20, -45), (-18, -35), (-46, -33)], p.box("#ffffff", "#eddcb2"), 2)
    p.lines([[(-41, -41), (-25, -42)], [(-41, -38), (-28, -39)]], "#8a5a33", 1.1, 0.7)
    p.brush([(-14, -35), (-10, -48), (-2, -58)], [1, 6, 0.5], p.box("#ffffff", "#8fc4d8"))
    stone(p, 10, -35, 12, 9, "#e7a8a0")
    if level >= 2:
        pot(p, 30, -36, 14, 19, "#5f9ea0")
        p.lines([[(30, -54), (32, -60), (28, -66)]], "#ffffff", 2, 0.6)
    if level >= 3:
        # A brass glass on a stand and a globe
        p.lines([[(48, -36), (52, -48), (56, -36)]], "#8a5a33", 2.4)
        with p.group(52, -52, -28):
            p.poly([(-14, -4), (6, -3), (6, 3), (-14, 4)], p.box("#ffe28a", "#d99a3c", "#a86a2c", way="v"), 1.5)
            p.poly([(5, -4.5), (14, -5.5), (14, 5.5), (5, 4.5)], p.box("#fff0b0", "#d99a3c", way="v"), 1.5)
        p.oval(-56, -54, 10, 10, p.ball("#4f9fc0"))
        p.blob([(-62, -56), (-56, -60), (-52, -55), (-57, -51)], "#8fc067")
        p.line([(-56, -44), (-56, -38)], "#a86a2c", 3)
        p.line([(-62, -37), (-50, -37)], "#a86a2c", 3)
    if level == 4:
        p.oval(8, -51, 9, 10, p.rad(5, -54, 14, ("#ffffff", 0.9), ("#9be8e0", 0.7), ("#2f9eb8", 0.8)))
        p.poly([(5, -66), (11, -66), (11, -58), (5, -58)], "#d9f4f0", 2, 0.8)
        glow(p, 8, -51, 17, "#9be8e0", 0.5)
        for x in (-66, 66):
            p.oval(x, -50, 5, 7, p.ball(GLOW))
            glow(p, x, -50, 14)
            p.line([(x, -43), (x, -30)], "#a86a2c", 2.4)
    stool = 0 if level < 3 else 1
    p.oval(0, -9, 15, 6, p.box(tone(WOOD, 0.35), WOOD, way="v") if not stool else p.box("#ff9f92", CORAL, way="v"))
    for x in (-10, 10):
        plank(p, (x, -7), (x * 1.2, -1), 4, WOOD, False)
    weeds(p, ((-62, -5),), 10)
    p.save()


def ringOfStones(p, rx, ry, y, back):
    n = 16
    for i in range(n):
        a = 2 * math.pi * i / n + 0.15
        if (math.sin(a) < 0.05) == back:
            stone(p, math.cos(a) * rx, y + math.sin(a) * ry + 6, 17 + p.j(2), 14 + p.j(2))


def firePit(level, burns=False):
    """0 cold, 1 husk only, 2 wood only, 3 both. On the island the flames are a picture of their own."""
    p = Pic("FirePit-FirePit_%d" % level, 110, 112)
    if burns:
        glow(p, 0, -24, 54, FIRE, 0.45)
    shadow(p, 50, 14)
    ringOfStones(p, 36, 13, -22, True)
    p.oval(0, -20, 32, 11, p.box("#5c4a4a", "#3a2d36", way="v"))
    p.blob([(-20, -20), (-8, -25), (10, -24), (20, -19), (6, -15), (-12, -15)], "#8d8080", 0.8)
    if level in (1, 3):
        for x, y in ((-8, -20), (6, -17)):
            p.blob([(x - 11, y), (x - 7, y - 8), (x + 4, y - 9), (x + 10, y - 3), (x + 4, y + 2)], p.box("#b8814e", "#7a4d30"))
            p.lines([[(x - 7, y - 2), (x - 2, y - 7)], [(x - 1, y), (x + 4, y - 7)]], tone(STRAW, 0.1), 1.1, 0.8)
    if level >= 2:
        for a, b in (((-24, -16), (12, -40)), ((24, -16), (-12, -40)), ((-4, -10), (3, -42)), ((-28, -22), (16, -30))):
            plank(p, a, b, 7, tone(WOOD, -0.12 if burns else 0.05))
    if burns:
        flame(p, -13, -22, 44, -0.08)
        flame(p, 15, -22, 38, 0.1)
        flame(p, 1, -18, 68, 0.03)
        for x, y, r in ((-20, -74, 1.6), (14, -86, 1.3), (24, -64, 1.5), (-8, -94, 1)):
            p.oval(x, y, r, r, GLOW)
    ringOfStones(p, 36, 13, -22, False)
    p.save()


def fire(name, w, h, tongues):
    """Flames that stand on another picture, in three frames."""
    for frame, sizes, leans in ((0, (1,), (0.05, -0.06, 0.02)), (1, (0.78, 1.1, 0.9), (-0.12, 0.1, 0.06)), (2, (1.12, 0.8, 1.04), (0.14, -0.1, -0.07))):
        p = Pic(f"{name}_{frame}" if frame else name, w, h, name)
        glow(p, 0, -h * 0.4, min(w, h) * 0.5, FIRE, 0.4)
        for i, (x, y, size) in enumerate(tongues):
            flame(p, x, y, size * min(sizes[i % len(sizes)], (h - 4) / size), leans[i % 3])
        for i in range(3):
            x, y = p.rng.uniform(-w * 0.3, w * 0.3), -h * (0.62 + 0.12 * i) - frame * 5
            p.oval(x, y, 1.7, 1.7, GLOW, 0.9)
        p.save()


def farm(built, eaten=False):
    p = Pic("Farms-Farm_large" + ("_eaten" if eaten else "" if built else "_unbuilt"), 336, 184, "farm")
    edge = [(-150, -30), (-138, -128), (-60, -150), (60, -152), (142, -130), (154, -34), (70, -10), (-70, -8)]
    p.blob(edge, p.box("#c99a63", "#a97348") if built else p.box("#bda468", "#a08a52"), 1 if built else 0.9)
    if built:
        for row in range(5):
            y = -126 + row * 25
            w = 108 + row * 7
            pts = [(-w, y + 6), (-w * 0.5, y - 3), (0, y), (w * 0.5, y - 3), (w, y + 6)]
            p.line([(x, yy + 8) for x, yy in pts], "#7d4f36", 9, 0.55)
            p.line(pts, "#b87f50", 11)
            p.line([(x, yy - 3) for x, yy in pts], "#dcae78", 3, 0.7)
            # Something grows here even while nothing is ripe
            for i in range(9):
                x = (i - 4) * w * 0.22 + (row * 7 + i * 5) % 6 - 3
                for side in (-1, 1) if not eaten else ():
                    leaf(p, x, y - 1, 9 + (row + i) % 3, 5, -90 + side * 38, "#7fae4e", False)
        fence = (WOOD, 1)
    else:
        # Old furrows that the meadow is taking back
        for row in range(5):
            y, w = -124 + row * 25, 106 + row * 7
            p.line([(-w, y + 6), (-w * 0.5, y - 3), (0, y), (w * 0.5, y - 3), (w, y + 6)], "#8a6a42", 7, 0.4)
        sods = []
        for i in range(30):
            a = i * 2.4
            k = 0.96 if i % 3 else p.rng.uniform(0.1, 0.8)
            x, y, w, h = math.cos(a) * 126 * k, -79 + math.sin(a) * 62 * k, p.rng.uniform(15, 30), p.rng.uniform(6, 11)
            sods.append([(x + math.cos(t * math.tau / 15) * w * (0.84 + 0.3 * (t % 2) + p.j(0.1)), y + math.sin(t * math.tau / 15) * h * (0.84 + 0.3 * (t % 2) + p.j(0.1))) for t in range(15)])
        for colour, drop in (("#8f8a4c", 2), ("#86b955", 0)):
            for sod in sods:
                p.blob([(x, y + drop) for x, y in sod], colour)
        for i in range(24):
            x, y = p.rng.uniform(-126, 126), p.rng.uniform(-134, -24)
            tuft(p, x, y, p.rng.uniform(9, 17), p.pick(GRASS, "#93b94f", LEAF))
        for x, y, w in ((-70, -70, 26), (46, -104, 20), (90, -52, 24)):
            stone(p, x, y, w, w * 0.6, moss=0.8)
        fence = (tone(WOOD, -0.15), 0)
    # The fence along the back and sides
    spots = [(-152, -34), (-148, -82), (-138, -130), (-92, -146), (-46, -154), (0, -156), (46, -155), (92, -148), (142, -132), (151, -84), (156, -38)]
    for i, (a, b) in enumerate(zip(spots, spots[1:])):
        if fence[1] or i % 3 != 1:
            for dy in (-8, -15):
                plank(p, (a[0], a[1] + dy), (b[0], b[1] + dy + (0 if fence[1] else p.j(5))), 3.6, fence[0], False)
    for x, y in spots:
        post(p, x, y, 22 + p.j(2), 5.5, fence[0], 0 if fence[1] else p.j(4))
    weeds(p, ((-160, -12), (-30, -6), (120, -14), (44, -7)), 12)
    p.save()


def bittenCrop():
    """What the locusts left of any plant: a stalk, and ribs with scraps of leaf between them."""
    p = Pic("crop_eaten", 34, 46)
    shadow(p, 9, 3)
    p.line([(0, -3), (1, -16), (-1, -27)], "#a9a05a", 2.6)
    for s, y, w in ((-1, -9, 13), (1, -14, 12), (-1, -21, 9)):
        p.line([(0, y), (s * w * 0.6, y - 6), (s * w, y - 3)], "#b7a95e", 1.5)
        for t in (0.45, 0.8):
            p.oval(s * w * t, y - 6 + t, 2.6, 1.6, "#8f9a45", 1, s * 30)
    p.save()


def crop(n):
    """A plant of the field; three kinds, so that a full farm looks alive."""
    p = Pic("crop_%d" % n, 34, 46)
    shadow(p, 13, 4)
    if n == 0:   # taro: big heart leaves
        for turn, length in ((-150, 15), (-30, 15), (-112, 24), (-68, 24), (-90, 27)):
            a = math.radians(turn)
            x, y = math.cos(a) * length * 0.7, -4 + math.sin(a) * length * 0.8
            p.line([(0, -3), (x * 0.5, y * 0.6), (x, y)], "#7fae4e", 2)
            leaf(p, x - math.cos(a) * 5, y - math.sin(a) * 5 - 1, 17, 14, turn, "#5fa04e")
    elif n == 1:  # maize
        p.brush([(0, -3), (1, -20), (0, -38)], [4, 3.4, 1], "#7fae4e")
        for s, y in ((-1, -10), (1, -14), (-1, -22), (1, -26)):
            p.brush([(0, y), (s * 8, y - 11), (s * 15, y - 4)], [4, 4.4, 0.5], p.box("#9ccc62", "#5d9a48"))
        for x, y in ((5, -20), (-5, -28)):
            p.blob([(x - 3, y + 5), (x - 3.4, y - 3), (x, y - 9), (x + 3.4, y - 3), (x + 3, y + 5)], p.box("#ffe58f", "#efb43c"))
            p.line([(x, y - 8), (x + 1, y - 12)], "#d98a4a", 1.6)
    else:         # sweet gourds
        for x, y, r in ((-8, -8, 7.5), (7, -7, 6.5)):
            p.oval(x, y, r, r * 0.9, p.ball("#f0953a"))
            p.lines([[(x, y - r * 0.8), (x - 1, y + r * 0.6)]], "#c9652a", 1, 0.6)
        for turn in (-160, -120, -75, -30):
            leaf(p, 0, -11, 17, 13, turn, "#6fae4e")
        flower(p, 3, -20, 6, GLOW, 5, "#f0953a")
    p.save()


if __name__ == "__main__":
    for fill, word in enumerate(("Empty", "HalfFull", "Full")):
        foodHut("Huts-FoodHut_" + word, fill)
    for stage in range(3):
        clayHut(stage)
        miniStatue(stage)
        crop(stage)
    for level in range(1, 5):
        board(level, False)
        board(level, True)
        table(level)
    for level in range(4):
        firePit(level)
    fire("FirePit-Fire", 60, 74, ((-11, -5, 40), (12, -5, 34), (1, -3, 64)))
    fire("hutfire", 150, 120, ((-56, -8, 52), (52, -8, 56), (-30, -4, 76), (28, -4, 70), (0, -3, 104)))
    farm(True)
    farm(False)
    farm(True, eaten=True)
    bittenCrop()
