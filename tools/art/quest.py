"""Workshop, garden, apple trees, scarecrow and the odd things that the first two chapters ask for."""
import math

from brush import Pic, curve, mix, poly, sample, tone
from creatures import eye
from huts import num1, post, weeds
from kraken import SCHEMES
from nature import crystal, frond, trunk
from places import trestle
from stuff import *

BONE = "#efe3c6"


# Workshop

def bone(p, a, b, w=6):
    (ax, ay), (bx, by) = a, b
    p.line([a, ((ax + bx) / 2, (ay + by) / 2 - 1), b], tone(BONE, -0.22), w)
    p.line([(ax - 0.5, ay - 0.8), ((ax + bx) / 2 - 0.5, (ay + by) / 2 - 2), (bx - 0.5, by - 0.8)], BONE, w * 0.7)


def constructionTable():
    p = Pic("constructiontable", 140, 98)
    shadow(p, 64, 13)
    trestle(p, 62, tone(WOOD, -0.05), 36)
    # Vice, saw, mallet, shavings, a rolled plan
    p.poly([(-58, -58), (-46, -58), (-46, -40), (-58, -40)], p.box("#aab4bb", "#66717d"), 2)
    p.line([(-62, -48), (-42, -48)], "#4a5260", 2.4)
    p.poly([(-34, -50), (-6, -46), (-6, -41), (-34, -42)], p.box("#f2f5f6", "#a9b6bd"), 1)
    p.poly([(-8, -49), (3, -48), (4, -40), (-8, -40)], p.box(tone(CORAL, 0.2), CORAL), 3)
    plank(p, (14, -42), (36, -50), 4.5, tone(WOOD, 0.3), False)
    p.poly([(33, -58), (44, -55), (41, -45), (30, -48)], p.box(tone(WOOD, 0.1), tone(WOOD, -0.3)), 2)
    p.poly([(40, -45), (58, -48), (59, -43), (41, -40)], p.box("#ffffff", "#e6d2a4", way="v"), 2)
    for x, y in ((-22, -3), (-6, -2), (12, -4), (-36, -5)):
        p.line([(x - 3, y), (x, y - 3), (x + 3, y - 1)], STRAW, 1.6)
    plank(p, (34, -5), (66, -9), 6)
    weeds(p, ((-64, -4),), 10)
    p.save()


def boneTools():
    p = Pic("pickaxe", 48, 50)
    shadow(p, 17, 4)
    plank(p, (8, -4), (-6, -36), 4.6, tone(WOOD, 0.15), False)
    p.brush([(-22, -26), (-8, -41), (10, -42), (20, -36)], [1, 7, 7, 1], p.box(tone(BONE, 0.3), BONE, tone(BONE, -0.3)))
    lashing(p, -7, -41, 7, "#d8b377", 3)
    p.save()
    p = Pic("scythe", 56, 58)
    shadow(p, 18, 4)
    p.line([(12, -4), (6, -26), (-4, -48)], tone(WOOD, -0.15), 4.6)
    p.line([(11, -4), (5, -26), (-5, -48)], tone(WOOD, 0.3), 2)
    p.brush([(-5, -47), (12, -52), (24, -42), (26, -28)], [7, 8, 5, 0.6], p.box(tone(BONE, 0.3), BONE, tone(BONE, -0.3)))
    lashing(p, -3, -48, 7, "#d8b377", 3)
    p.save()
    p = Pic("bonesaw", 56, 36)
    shadow(p, 22, 4)
    teeth = [(-22, -8)]
    for i in range(9):
        teeth += [(-20 + i * 4, -4.4), (-18 + i * 4, -8)]
    p.poly(teeth + [(14, -17), (-20, -19)], p.box(tone(BONE, 0.3), BONE, tone(BONE, -0.25)), 0.8)
    p.line([(15, -8), (24, -10), (22, -20), (14, -17)], tone(WOOD, 0.1), 5)
    p.save()


def whaleBones():
    """Bleached white with cool shadows, so that it reads on sand."""
    p = Pic("whalebones", 190, 110)
    white, shade = "#fdfaf2", "#a9a3b8"
    shadow(p, 90, 16, strength=0.45)
    for i, x in enumerate((-24, 0, 24, 46)):
        h = (82, 88, 76, 58)[i]
        p.brush([(x - 6, -10), (x - 22, -h * 0.62), (x + 4, -h), (x + 22, -h * 0.8)], [9, 9, 7, 2], mix(white, shade, 0.75))
    p.brush([(-40, -34), (10, -42), (60, -28), (90, -12)], [13, 12, 9, 4], p.box(white, mix(white, shade, 0.8), way="v"))
    for i, x in enumerate((-30, -6, 18, 42, 62)):
        h = (84, 90, 78, 60, 40)[i]
        p.brush([(x, -38 + i * 3), (x - 24, -h * 0.5), (x - 20, -14), (x - 6, -4)], [9, 10, 9, 2], p.box(white, mix(white, shade, 0.2), shade))
    p.blob([(-36, -10), (-34, -48), (-52, -62), (-76, -50), (-92, -22), (-90, -8), (-60, -4)], p.box(white, mix(white, shade, 0.25), shade))
    p.oval(-62, -38, 8, 9, "#5f5570")
    p.brush([(-92, -16), (-70, -18), (-46, -14)], [1, 4, 1], shade)
    tuft(p, 70, -3, 11, "#b9b45a")
    p.save()


def anvil():
    p = Pic("anvil", 84, 56)
    shadow(p, 36, 9)
    p.poly([(-26, -17), (26, -17), (29, -4), (-29, -4)], p.box(tone(WOOD, 0.15), WOOD, tone(WOOD, -0.4), way="h"), 4)
    p.oval(0, -17, 26, 6.4, tone(WOOD, 0.45))
    p.oval(0, -17, 17, 4, tone(WOOD, 0.25))
    iron = "#76808f"
    with p.group(0, 12):
        p.blob([(-14, -28), (-10, -36), (-15, -42), (15, -42), (10, -36), (14, -28)], p.box(tone(iron, 0.1), tone(iron, -0.4)))
        p.poly([(-39, -54), (-14, -56), (26, -56), (26, -41), (-14, -41), (-27, -46)], p.box(tone(iron, 0.6), iron, tone(iron, -0.35), way="v"), 3)
        p.line([(-33, -53.5), (22, -54)], "#ffffff", 1.6, 0.7)
    p.save()
    # What may lie on the anvil
    for name, c in (("anvil_metal", "#aeb9c4"), ("anvil_ore", "#8a7d98"), ("anvil_gold", "#f2c14a")):
        p = Pic(name, 36, 20)
        if name == "anvil_metal":
            p.poly([(-14, -9), (12, -10), (15, -3), (-12, -2)], p.box(tone(c, 0.6), c, tone(c, -0.3)), 2)
        else:
            for x, w in ((-7, 13), (6, 11), (0, 10)):
                stone(p, x, -2 if x else -6, w, 9, c)
        p.save()
    p = Pic("anvil_lava", 36, 34)
    glow(p, 0, -16, 16, FIRE, 0.7)
    p.poly([(-11, -19), (11, -19), (8, -3), (-8, -3)], p.box("#8b95a0", "#4a5260", way="h"), 3)
    p.oval(0, -19, 11, 3.6, p.box(GLOW, "#f0642e", way="v"))
    p.line([(-11, -20), (0, -31), (11, -20)], "#4a5260", 1.8)
    p.save()


def tradingStatue():
    p = Pic("tradingstatue", 84, 116)
    shadow(p, 36, 9)
    stone(p, -20, -3, 26, 14)
    stone(p, 20, -3, 28, 15)
    c = "#c58a52"
    p.poly([(-19, -92), (19, -92), (22, -10), (-22, -10)], p.box(tone(c, 0.35), c, tone(c, -0.4), way="h"), 8)
    for s in (-1, 1):
        p.oval(s * 9, -76, 6, 7, "#fff6dc")
        p.oval(s * 9, -75, 3, 4, BARK)
        # Its hands hold out a bowl
        p.line([(s * 19, -52), (s * 26, -42), (s * 11, -36)], tone(c, -0.22), 9)
        p.line([(s * 19 - 1, -53), (s * 26 - 1, -43), (s * 11 - 1, -37)], tone(c, 0.1), 6.5)
    p.blob([(-14, -42), (-8, -33), (0, -31), (8, -33), (14, -42)], p.box(GLOW, "#c98a2f"))
    for x, k in ((-6, CORAL), (1, TEAL), (7, GLOW)):
        p.oval(x, -44, 4.2, 4, p.ball(k))
    p.line([(-8, -61), (0, -57), (8, -61)], BARK, 3)
    p.lines([[(-16, -22), (-8, -17), (0, -22), (8, -17), (16, -22)]], CLOTH, 2.4, 0.85)
    # A little boat for a hat
    p.fill(curve([(-27, -100), (-16, -90), (16, -90), (27, -101), (0, -96)], pull=0.7), p.box("#d86a4a", "#9a4436", way="v"))
    p.poly([(1, -113), (15, -101), (1, -101)], CLOTH, 1)
    p.line([(0, -114), (0, -97)], BARK, 2)
    tuft(p, -32, -2, 10)
    p.save()


# Garden and trees

def garden(state):
    p = Pic("Garden-" + state, 236, 124, "garden")
    rim = [(-112, -40), (-92, -96), (0, -108), (92, -96), (112, -40), (74, -10), (-74, -10)]
    p.blob(rim, p.box("#b98e5e", "#96693f"))
    if state == "Flooded":
        p.blob([(x * 0.9, -56 + (y + 56) * 0.86) for x, y in rim], p.box("#8fd6cf", "#4f9fb0", "#5f8f86"))
        p.lines([[(-60, -72), (-40, -77), (-20, -72)], [(10, -50), (34, -56), (58, -50)], [(-40, -34), (-22, -38), (-4, -34)]], "#ffffff", 2, 0.65)
        for x, y in ((-70, -44), (64, -76), (20, -86)):
            tuft(p, x, y, 13, "#7f9a55")
        plank(p, (-20, -60), (16, -66), 6, tone(WOOD, -0.15))
    else:
        for x in (-60, 0, 60):
            c = "#a8744a" if state == "Clean" else "#8f7350"
            p.blob([(x - 29, -44), (x - 24, -76), (x, -82), (x + 24, -76), (x + 29, -44), (x, -28)], p.box(tone(c, 0.15), tone(c, -0.22)))
            if state == "Clean":
                p.lines([[(x - 21, -39 - i * 12), (x - 8, -35 - i * 12), (x + 8, -35 - i * 12), (x + 21, -39 - i * 12)] for i in range(4)], "#d29c66", 4, 0.8)
                stone(p, x, -22, 12, 8, tone(STONE, 0.1))
        if state == "Dirty":
            for _ in range(10):
                x, y = p.rng.uniform(-84, 84), p.rng.uniform(-86, -26)
                if p.rng.random() < 0.5:
                    tuft(p, x, y, 13, p.pick("#8f9a45", "#7f8a4a"))
                else:
                    stone(p, x, y, 13, 9)
            p.lines([[(-50, -50), (-30, -58), (-14, -50)], [(24, -40), (44, -48)]], "#6f5a3a", 3, 0.7)
    for i in range(17):
        a = math.pi * (0.06 + 0.88 * i / 16)
        stone(p, math.cos(a) * 106, -46 + math.sin(a) * 38, 16 + p.j(3), 11 + p.j(2))
    p.save()


def gardenBeds():
    for word, c in (("rhubarb", CORAL), ("strawberry", "#e8404a"), ("blueberry", "#5f6fd0")):
        p = Pic("garden_" + word, 62, 58)
        if word == "rhubarb":
            for t, l in ((-150, 20), (-120, 30), (-90, 34), (-60, 30), (-30, 20)):
                a = math.radians(t)
                x, y = math.cos(a) * l * 0.8, -5 + math.sin(a) * l * 0.8
                p.brush([(0, -4), (x * 0.5, y * 0.5), (x, y)], [5, 4.4, 3], p.box("#ff9a9a", "#d8404f"))
                leaf(p, x, y, 20, 19, t, "#5fa04e")
        else:
            foliage(p, ((-13, -13, 12), (13, -13, 12), (0, -22 if word == "blueberry" else -17, 14)), "#5fa04e" if word == "strawberry" else "#4a8a6a")
            for x, y in ((-19, -14), (-8, -24), (3, -14), (14, -22), (20, -11), (-10, -7), (8, -5)):
                if word == "strawberry":
                    p.blob([(x - 4.4, y - 3), (x, y - 4.4), (x + 4.4, y - 3), (x, y + 5.5)], p.ball(c))
                    p.oval(x, y - 4, 3, 1.3, "#a9d060")
                    p.oval(x - 1, y, 0.6, 0.6, GLOW)
                    p.oval(x + 1.3, y + 1, 0.6, 0.6, GLOW)
                else:
                    p.oval(x, y, 3.8, 3.8, p.ball(c))
        p.save()
    p = Pic("garden_seed", 50, 26)
    for x, y in ((-14, -8), (0, -5), (14, -8), (-7, -15), (8, -15)):
        p.oval(x, y + 1, 5, 2.2, "#7a4d30")
        leaf(p, x, y, 7, 4, -130, "#8fc95a", False)
        leaf(p, x, y, 7, 4, -50, "#8fc95a", False)
    p.save()
    p = Pic("garden_fertilizer", 50, 26)
    for x, y, w in ((-12, -4, 15), (3, -3, 17), (15, -6, 12), (-2, -10, 13)):
        stone(p, x, y, w, 8, "#6a4a38")
    for x, y in ((-8, -12), (8, -11)):
        p.line([(x, y), (x + 1.5, y - 4), (x - 1, y - 9)], "#b8d06a", 1.6, 0.7)
    p.save()
    p = Pic("seedbag", 50, 54)
    shadow(p, 20, 5)
    p.blob([(-16, -4), (-19, -20), (-10, -34), (10, -34), (19, -20), (16, -4)], p.ball("#d9b27a"))
    p.blob([(-11, -33), (-15, -45), (0, -40), (15, -46), (11, -33), (0, -31)], p.box("#ecd2a0", "#b98e5a"))
    p.line([(-11, -34), (0, -32), (11, -34)], CORAL, 3)
    leaf(p, -1, -11, 14, 9, -70, "#6fae5a")
    for x, y in ((20, -3), (-20, -3), (23, -6)):
        p.oval(x, y, 2, 1.5, "#7a4d30")
    p.save()
    p = Pic("treehole", 70, 34)
    p.oval(0, -14, 32, 12, p.box("#a8744a", "#8a5a3a"))
    p.oval(0, -14, 24, 8.4, p.box("#4a2f2c", "#6b4436", way="v"))
    for x, y, w in ((-27, -9, 13), (26, -8, 14), (-14, -3, 11), (14, -3, 10)):
        stone(p, x, y, w, 8, "#9a6c46")
    p.save()


def appleTree(stage):
    """0 sprout, 1 sapling, 2 young, 3 in fruit; dying and dead share the canvas."""
    name = {"dying": "Trees-AppleTree_Dying", "dead": "Trees-AppleTree_Dead"}.get(stage, "Trees-AppleTree%s" % stage)
    p = Pic(name, 170, 180, "appletree")
    bark = {"dying": "#8a6a50", "dead": "#cf9f6c"}.get(stage, "#8a5f43")
    if stage == 0:
        shadow(p, 16, 4)
        p.oval(0, -5, 14, 5, "#8a5a3a")
        p.brush([(0, -4), (1, -14), (0, -24)], [3, 3, 2], "#7fae4e")
        leaf(p, 0, -20, 17, 9, -150, "#7fc050")
        leaf(p, 0, -23, 17, 9, -35, "#7fc050")
    elif stage == 1:
        shadow(p, 26, 6)
        p.brush([(0, -4), (2, -30), (0, -54)], [7, 5, 3], p.box(tone(bark, 0.3), bark, way="h"))
        foliage(p, ((-9, -56, 13), (10, -58, 13), (0, -70, 14)), "#78b556")
        plank(p, (10, -3), (8, -44), 3, tone(WOOD, 0.2), False)
    else:
        big = stage != 2
        shadow(p, 58 if big else 44, 13)
        trunk(p, [(0, -4), (-5, -36), (3, -76)], [28, 16, 13] if big else [20, 12, 9], bark, False)
        for s in (-1, 1):
            p.brush([(s * 4, -4), (s * 15, -6), (s * 25, -1)], [10, 6, 1], tone(bark, -0.1 * s))
        boughs = ([(0, -58), (22, -78), (38, -104)], [(0, -54), (-22, -74), (-38, -100)], [(2, -70), (4, -100), (-4, -130)])
        for b in boughs:
            p.brush(b, [10, 7, 3], p.box(tone(bark, 0.2), tone(bark, -0.2), way="h"))
        if stage == "dead":
            p.lines([[(30, -92), (50, -98)], [(38, -104), (44, -122)], [(-30, -88), (-52, -92)], [(-38, -100), (-42, -120)], [(2, -112), (18, -132)], [(-4, -130), (-14, -146)], [(12, -124), (12, -144)]], tone(bark, -0.05), 3.4)
            p.oval(-1, -42, 4.4, 6, tone(bark, -0.6))
            p.lines([[(-6, -20), (-5, -30)], [(4, -14), (3, -34)]], tone(bark, -0.35), 1.6)
            # The last leaves, which tell it from burnt wood
            for x, y, turn in ((50, -98, 70), (-52, -92, 110), (44, -122, 60), (-14, -146, 120), (18, -132, 80), (-42, -120, 100)):
                leaf(p, x, y, 13, 7, turn, "#e08a3a", False)
        else:
            c = {"dying": "#c0a548", 2: "#6fae50", 3: "#5b9c4f"}[stage]
            clumps = [(-36, -100, 28), (34, -100, 29), (0, -116, 34), (-20, -138, 25), (22, -138, 26)]
            if stage == "dying":
                clumps = [(-38, -102, 20), (36, -102, 21), (2, -128, 22)]
            if stage == 2:
                clumps = [(x * 0.75, -90 + (y + 90) * 0.8, r * 0.78) for x, y, r in clumps]
            foliage(p, clumps, c)
            if stage == 3:
                for x, y in ((-48, -96), (-28, -112), (-8, -100), (14, -118), (34, -94), (46, -108), (-22, -140), (6, -146), (26, -136), (-38, -84), (20, -92)):
                    p.oval(x, y, 5.8, 5.6, p.ball("#e8484a", 0.5))
                    p.oval(x - 1.8, y - 2, 1.3, 1, "#ffffff", 0.8)
            if stage == "dying":
                for x, y in ((-40, -6), (26, -4), (44, -7), (-18, -2), (10, -60), (-30, -60)):
                    leaf(p, x, y, 9, 5, p.rng.uniform(-40, 200), "#c98f3a", False)
    tuft(p, -30, -3, 11, STRAW if stage == "dead" else GRASS)
    tuft(p, 28, -2, 10, "#c98f3a" if stage == "dead" else LEAF)
    p.save()


def treeBits():
    p = Pic("appletreeroot", 100, 52)
    shadow(p, 42, 8)
    c = "#8a5f43"
    for pts, w in (([(-44, -6), (-20, -26), (10, -24), (40, -5)], [7, 12, 13, 5]), ([(-30, -4), (-8, -16), (16, -34), (44, -20)], [5, 9, 9, 3]), ([(-46, -18), (-24, -34), (2, -30), (22, -4)], [3, 8, 11, 5])):
        p.brush(pts, w, p.box(tone(c, 0.35), c, tone(c, -0.35)))
    p.lines([[(-22, -24), (0, -25), (22, -18)], [(-20, -32), (-6, -30)]], tone(c, 0.5), 1.5, 0.6)
    stone(p, -34, -2, 15, 9)
    p.save()
    p = Pic("appletreeseed", 26, 24)
    shadow(p, 9, 3)
    p.blob([(-5, -4), (-6, -10), (0, -18), (6, -10), (5, -4), (0, -2)], p.ball("#9a5f3a", 0.5))
    leaf(p, 0, -17, 9, 5, -40, "#8fc95a", False)
    p.save()


def lifeTree(decorated):
    p = Pic("treeoflife" + ("_braid" if decorated else ""), 240, 260, "life")
    shadow(p, 92, 20)
    bark = "#a87f5c"
    trunk(p, [(0, -4), (-12, -50), (14, -104), (2, -150)], [58, 36, 32, 24], bark, False)
    for pts, w in (([(-14, -8), (-46, -12), (-72, -3)], [22, 12, 1]), ([(14, -8), (44, -14), (74, -3)], [22, 12, 1]), ([(0, -8), (-18, -4), (-34, 0)], [14, 9, 1])):
        p.brush(pts, w, p.box(tone(bark, 0.2), tone(bark, -0.25)))
    for pts, w in (([(4, -110), (40, -138), (70, -166)], [18, 13, 5]), ([(2, -106), (-36, -134), (-70, -158)], [18, 13, 5])):
        p.brush(pts, w, p.box(tone(bark, 0.15), tone(bark, -0.2), way="h"))
    p.lines([[(-16, -20), (-16, -56), (4, -96)], [(4, -16), (2, -52), (18, -92)], [(-4, -14), (-8, -44)]], tone(bark, -0.32), 2, 0.55)
    # A kind old face
    p.lines([[(-15, -66), (-10, -69), (-5, -66)], [(5, -68), (10, -71), (15, -68)], [(-7, -54), (1, -51), (9, -55)]], "#5a3a34", 2.6)
    foliage(p, ((-78, -152, 33), (78, -156, 34), (-44, -186, 38), (44, -188, 40), (0, -168, 36), (-14, -216, 34), (22, -218, 30)), "#56a66a")
    for x, y in ((-84, -160), (-50, -200), (-20, -180), (14, -226), (40, -198), (80, -164), (8, -196), (-30, -222), (62, -182), (-66, -176)):
        flower(p, x, y, 8, p.pick("#ffffff", "#f7b6c2", "#fff1b8"), 5)
    if decorated:
        for x0, x1, sag in ((-70, 0, 34), (0, 72, 36)):
            pts = [(x0 + (x1 - x0) * i / 12, -132 + sag * math.sin(math.pi * i / 12)) for i in range(13)]
            for i, (x, y) in enumerate(pts):
                p.oval(x, y + (2 if i % 2 else -2), 5, 4.2, p.ball("#e3b873"))
            for i in (2, 6, 10):
                flower(p, pts[i][0], pts[i][1], 8, (CORAL, "#ffffff", "#f3a6cf")[i // 4])
        for x in (-70, 0, 72):
            p.oval(x, -132, 5, 5, p.ball(CORAL))
    for x in (-60, 54, 84):
        tuft(p, x, -3, 12, LEAF)
    p.save()


# Scarecrow

def scarecrow(state):
    p = Pic("Scarcrow_" + state, 110, 140, "scarecrow")
    stick = tone("#9a7a5a", 0.05)
    if state == "StickPile":
        shadow(p, 40, 9)
        for i in range(7):
            plank(p, (-34 + p.j(6), -6 - i * 3.5 + p.j(2)), (34 + p.j(6), -6 - i * 3.5 + p.j(3)), 5, stick)
        p.save()
        return
    shadow(p, 24, 6)
    n = {"Stick": 1, "Stick2": 2, "Stick3": 3, "Stick4": 4}.get(state, 5)
    if n >= 1:
        p.brush([(0, -3), (2, -50), (-1, -104)], [8, 7, 5], p.box(tone(stick, 0.3), stick, tone(stick, -0.3), way="h"))
    if n >= 2:
        p.brush([(0, -72), (24, -76), (46, -70)], [7, 6, 3], p.box(tone(stick, 0.3), tone(stick, -0.25), way="v"))
    if n >= 3:
        p.brush([(0, -72), (-24, -78), (-46, -72)], [7, 6, 3], p.box(tone(stick, 0.3), tone(stick, -0.25), way="v"))
    if n >= 4:
        p.lines([[(40, -71), (50, -80)], [(40, -71), (51, -66)], [(-40, -73), (-50, -82)], [(-40, -73), (-51, -68)]], stick, 3)
    if n == 5:
        fill = {"Clothing": 0, "Fill1": 1, "Fill2": 2, "Fill3": 3}[state]
        if fill:
            p.lines([[(s * 44, -72), (s * (50 + p.j(3)), -72 + k * 5)] for s in (-1, 1) for k in range(-2, 3)], STRAW, 2.2)
            p.lines([[(x, -30), (x * 1.2 + p.j(2), -18 - p.j(3))] for x in range(-16, 18, 5)], STRAW, 2.2)
        fat = (0, 3, 7, 7)[fill]
        p.poly([(-16 - fat, -90), (16 + fat, -90), (44, -80 - fat * 0.6), (43, -62 + fat * 0.6), (18 + fat, -62), (20 + fat, -28), (-20 - fat, -28), (-18 - fat, -62), (-43, -62 + fat * 0.6), (-44, -80 - fat * 0.6)],
               p.box(tone("#4f88b8", 0.3), "#4f88b8", tone("#4f88b8", -0.25)), 6)
        p.poly([(-14, -58), (-3, -59), (-4, -48), (-15, -47)], CORAL, 1.5)
        p.poly([(8, -46), (17, -45), (16, -36), (7, -37)], GLOW, 1.5)
        p.lines([[(0, -88), (0, -32)]], tone("#4f88b8", -0.4), 1.4, 0.7)
        if fill == 3:
            for y in (-62, -34):
                rope(p, [(-22 - fat * 0.5, y), (0, y + 3), (22 + fat * 0.5, y)], 3.4)
            for s in (-1, 1):
                rope(p, [(s * 40, -82), (s * 39, -60)], 3)
    tuft(p, -8, -2, 10)
    p.save()


def hayAndPumpkin():
    p = Pic("Hay_Ready", 100, 70)
    shadow(p, 38, 9)
    for i in range(30):
        x = -30 + i * 2.1
        # They stand in a round patch, so the middle ones are nearer.
        foot = -10 + 6 * math.sqrt(1 - (x / 33) ** 2) + p.j(1)
        p.brush([(x, foot), (x * 1.1 + p.j(3), -30), (x * 1.3 + p.j(5), -46 - p.j(8))], [2.4, 2.2, 0.8], tone("#e3bb58", p.rng.uniform(-0.2, 0.35)), steps=1)
    for i in range(9):
        x = -28 + i * 7
        p.oval(x * 1.25, -50 + p.j(5), 2, 4.6, p.ball("#f2cf6a"), 1, x * 0.6)
    for x in range(-30, 31, 10):
        tuft(p, x, -7 + 6 * math.sqrt(1 - (x / 33) ** 2), 9 + p.j(2), "#7fb04e", 3)
    p.save()
    p = Pic("Hay_Growing", 84, 64)
    shadow(p, 30, 6)
    for x in range(-28, 30, 8):
        tuft(p, x, -3, 14 + p.j(3), "#9cb84e", 4)
    p.save()
    p = Pic("Pumpkin", 70, 58)
    pumpkin(p, 0, -4, 1)
    p.save()
    p = Pic("GrowingPumpkin", 70, 58)
    shadow(p, 24, 5)
    for t in (-165, -130, -50, -15):
        leaf(p, 0, -8, 24, 18, t, "#6fae4e")
    p.oval(2, -11, 9, 8, p.ball("#a9bf4e"))
    flower(p, -14, -17, 7, GLOW, 5, "#f0953a")
    p.save()
    p = Pic("pumpkinface", 46, 34)
    face(p, 0, 0)
    p.save()
    for name in ("scarecrow_head", "scarecrowpumpkin"):
        p = Pic(name, 70, 66)
        pumpkin(p, 0, -4, 0.9, name != "scarecrow_head")
        with p.group(0, -8, 0, 0.9):
            face(p, 0, 0)
        if name == "scarecrow_head":
            p.oval(0, -42, 27, 6, p.box("#e8c069", "#b98a3f", way="v"))
            p.blob([(-14, -43), (-11, -58), (2, -62), (13, -56), (14, -43)], p.box("#f2d080", "#c9963f"))
            p.line([(-14, -45), (0, -43), (14, -45)], CORAL, 4)
        p.save()


def pumpkin(p, x, y, k, ground=True):
    if ground:
        shadow(p, 28 * k, 6)
    c = "#f0903a"
    for dx, r in ((-15, 13), (15, 13), (-8, 15), (8, 15), (0, 14)):
        p.oval(x + dx * k, y - 19 * k, r * k, 19 * k, p.ball(tone(c, -0.12 if abs(dx) > 10 else 0), 0.4, 0.3))
    p.brush([(x, y - 36 * k), (x + 2, y - 42 * k), (x + 7, y - 46 * k)], [6 * k, 5 * k, 4 * k], "#6f9a3a")
    leaf(p, x, y - 37 * k, 14 * k, 9 * k, 200, "#6fae4e")


def face(p, x, y):
    for s in (-1, 1):
        p.poly([(s * 11 - 5, -20), (s * 11, -28), (s * 11 + 5, -20)], "#6a2c1c", 1)
        p.poly([(s * 11 - 3, -21), (s * 11, -26), (s * 11 + 3, -21)], GLOW, 1)
    p.poly([(-15, -15), (-8, -12), (-4, -15), (0, -12), (4, -15), (8, -12), (15, -15), (8, -6), (-8, -6)], "#6a2c1c", 1)
    p.poly([(-9, -10), (0, -9), (9, -10), (6, -7), (-6, -7)], GLOW, 1)


def chiefCloak():
    """Hangs on a stand as it would on shoulders; of the gold that a chief wears."""
    p = Pic("chiefcloak", 80, 84)
    shadow(p, 37, 8, x=3, strength=0.5)
    for foot in ((-13, -4), (13, -4)):
        p.line([(0, -12), foot], tone(BARK, -0.1), 4)
    p.line([(0, -8), (0, -76)], BARK, 4.5)
    p.oval(0, -77, 5, 5, p.ball(WOOD))
    p.blob([(-15, -62), (15, -62), (20, -14), (0, -10), (-20, -14)], p.box("#b8483e", "#6e2a3a", way="v"))
    for s in (-1, 1):
        p.blob([(s * 3, -66), (s * 16, -64), (s * 24, -54), (s * 29, -32), (s * 35, -12), (s * 22, -8), (s * 11, -10), (s * 8, -36)], p.box("#ffdf86", "#f2b63a", "#c47f22"))
        p.lines([[(s * 13, -54), (s * 16, -34), (s * 17, -13)], [(s * 20, -52), (s * 24, -32), (s * 28, -13)]], "#b8751f", 1.5, 0.7)
        p.line([(s * 11, -11), (s * 22, -9), (s * 34, -13)], CLOTH, 3.4)
        for x, y in ((14, -15.5), (21, -14.5), (28, -16)):
            p.oval(s * x, y, 1.7, 1.7, TEAL)
    # A collar of down, closed with a stone.
    for x, y, r in ((-21, -58, 5), (21, -58, 5), (-15, -63, 5.6), (15, -63, 5.6), (-8, -61, 5.6), (8, -61, 5.6), (0, -58, 5.6)):
        p.oval(x, y, r, r * 0.9, p.ball("#fff6e2", 0.5, 0.16))
    gem(p, 0, -52, 5, "#d8433f")
    p.save()


# Odds and ends of the statues' puzzles

def oddments():
    p = Pic("rockpile", 72, 50)
    shadow(p, 32, 8)
    for x, y, w, h in ((-15, -4, 28, 20), (14, -4, 28, 19), (0, -3, 22, 14), (0, -16, 26, 18)):
        stone(p, x, y, w, h, "#8f8a90")
    p.save()
    for name, hot in (("coldrock", 0), ("heatingrock", 1)):
        p = Pic(name, 34, 32)
        if hot:
            glow(p, 0, -14, 16, "#ff7a3d", 0.8)
        stone(p, 0, -4, 24, 20, "#e0653a" if hot else "#8f8a90")
        if hot:
            p.lines([[(-7, -12), (-1, -16), (4, -12), (8, -16)], [(-3, -8), (3, -8)]], GLOW, 1.8)
        p.save()
    for dirty in (0, 1):
        p = Pic("crabstone" + ("_dirty" if dirty else ""), 56, 46, "crabstone")
        shadow(p, 23, 6)
        stone(p, 0, -4, 42, 32, "#b9a08c")
        p.blob([(-9, -16), (-5, -23), (0, -25), (5, -23), (9, -16), (0, -11)], CORAL, 0.9)
        p.lines([[(-9, -20), (-14, -25)], [(9, -20), (14, -25)], [(-8, -14), (-13, -11)], [(8, -14), (13, -11)]], CORAL, 2.6)
        if dirty:
            p.blob([(-21, -16), (-16, -33), (0, -37), (15, -33), (21, -18), (12, -22), (8, -12), (0, -18), (-7, -9), (-12, -17)], p.box("#a9c860", "#5f8a3e"), 0.95)
        p.save()
    for frame in (0, 1):
        p = Pic("redstatuecrab" + ("_1" if frame else ""), 64, 50)
        shadow(p, 26, 5)
        c, k = "#e0453f", frame * 3
        p.lines([[(x, -12), (x * 1.5 + (k if i % 2 else -k), -10), (x * 1.65 + (k if i % 2 else -k), -3)] for i, x in enumerate((-16, -11, 11, 16))], tone(c, -0.2), 3.4)
        p.blob([(-20, -13), (-14, -26), (0, -30), (14, -26), (20, -13), (0, -7)], p.ball(c, 0.45))
        for s in (-1, 1):
            p.line([(s * 17, -14), (s * 25, -19 - k)], c, 4)
            p.blob([(s * 25, -16 - k), (s * 31, -24 - k), (s * 28, -33 - k), (s * 25, -26 - k), (s * 20, -32 - k), (s * 20, -21 - k)], p.ball(c))
            p.line([(s * 6, -28), (s * 7, -35)], c, 2.4)
            eye(p, s * 7, -37, 3.6, -0.2)
        p.line([(-5, -16), (0, -13.5), (5, -16)], tone(c, -0.5), 2)
        p.save()
    for ready in (1, 0):
        p = Pic("braidflower" + ("" if ready else "_growing"), 52, 62, "braidflower")
        shadow(p, 17, 4)
        p.brush([(0, -3), (4, -18), (0, -38 if ready else -24)], [3, 3, 2], "#6fae4e")
        for t in (-160, -25, -130, -55):
            leaf(p, 1, -8, 20, 9, t, "#5fa04e")
        if ready:
            for i in range(7):
                a = i * 0.9
                p.blob([(0, -42), (math.cos(a) * 9 - math.sin(a) * 5, -42 + math.sin(a) * 9 + math.cos(a) * 5), (math.cos(a) * 17, -42 + math.sin(a) * 16), (math.cos(a) * 9 + math.sin(a) * 5, -42 + math.sin(a) * 9 - math.cos(a) * 5)],
                       p.box("#ffc0dc", "#e0609f"))
            p.oval(0, -42, 5, 5, p.ball(GLOW))
        else:
            p.blob([(-5, -23), (0, -35), (5, -23), (0, -20)], p.box("#f3a6cf", "#7fae4e", way="v"))
        p.save()
    p = Pic("wallruby", 54, 54)
    stone(p, 0, -4, 46, 44, "#8f99a0")
    gem(p, 0, -26, 13, "#e0304a")
    p.save()
    for name, c in (("ruby", "#e0304a"), ("diamond", "#8fdcf0")):
        p = Pic(name, 40, 38)
        glow(p, 0, -18, 19, tone(c, 0.4), 0.5)
        gem(p, 0, -18, 14, c)
        p.save()
    p = Pic("labstorage", 96, 96)
    shadow(p, 42, 9)
    p.poly([(-36, -84), (36, -84), (36, -4), (-36, -4)], p.box(tone(WOOD, 0.2), WOOD, tone(WOOD, -0.3)), 4)
    for y in (-44, -10):
        p.poly([(-30, y - 28), (30, y - 28), (30, y), (-30, y)], "#5a3a34", 2)
    for x, c in ((-20, "#5f9ea0"), (-4, "#b5569a"), (20, GLOW)):
        pot(p, x, -10, 12, 16, c, None)
    p.poly([(-26, -48), (26, -48), (22, -44), (-22, -44)], p.box("#8a5aa8", "#6a4488", way="v"), 2)
    p.line([(-38, -86), (0, -92), (38, -86)], tone(WOOD, -0.1), 5)
    tuft(p, 38, -2, 10, LEAF)
    p.save()
    for n in (1, 2, 3):
        p = Pic("necklacepart%d" % n, 22, 16, scale=0.64)
        necklace(p, n)
        p.save()
    for name in ("purplenecklace", "Collections-Purple_necklace"):
        p = Pic(name, 60, 54)
        for i in range(15):
            a = math.pi * (0.02 + 0.96 * i / 14)
            p.oval(math.cos(a) * 23, -44 + math.sin(a) * 28, 3.4, 3.4, p.ball("#b585d8" if i % 2 else "#e6c9f5"))
        gem(p, 0, -12, 9, "#9a4fd0")
        p.save()
    chiefCloak()
    p = Pic("honeycombwild", 64, 52)
    shadow(p, 28, 6, x=2, strength=0.5)
    for x, turn in ((-8, 200), (10, -16), (14, -40), (-12, 222)):
        leaf(p, x, -5, 17, 9, turn, GRASS)
    p.inlay("honeycomb", 0, -3, 1.1, "items", turn=-8)
    p.save()
    p = Pic("goldpan", 58, 36)
    shadow(p, 25, 5)
    p.blob([(-25, -18), (-15, -5), (15, -5), (25, -18)], p.box("#aab4bb", "#5f6b78"))
    p.oval(0, -19, 25, 8, "#c3ccd2")
    p.oval(0, -18.5, 21, 6, p.box("#a9825a", "#7fc9d6"))
    p.save()
    p = Pic("goldpan_nugget", 12, 10)
    stone(p, 0, -1, 9, 7, "#f2c14a")
    p.save()
    p = Pic("braidscrate", 76, 62)
    p.blob([(-36, -8), (0, -14), (36, -8), (0, -2)], "#ffffff", 0.4)
    crate(p, 0, -6, 46, 36)
    for x, c in ((-12, "#d8a05a"), (0, "#e3b873"), (12, "#c98f4a")):
        for k in range(4):
            p.oval(x + (k % 2) * 3, -42 + k * 4, 3.6, 3, p.ball(c))
    p.save()
    p = Pic("coconuthusk", 42, 32)
    shadow(p, 16, 4)
    husk(p, 0, -4)
    p.save()
    p = Pic("FirePit-Husk", 42, 32)
    husk(p, 0, -4)
    p.save()
    for name in ("drywood", "FirePit-DryWood"):
        p = Pic(name, 62, 38)
        if name == "drywood":
            shadow(p, 26, 6)
        for a, b in (((-24, -8), (20, -14)), ((-18, -16), (24, -7)), ((-14, -4), (16, -24))):
            plank(p, a, b, 6, "#b8977a")
        p.save()


def husk(p, x, y):
    for s in (-1, 1):
        p.blob([(x + s * 2, y), (x + s * 15, y - 3), (x + s * 16, y - 12), (x + s * 7, y - 19), (x + s * 1, y - 10)], p.box("#c98f5a", "#7a4d30"))
        p.oval(x + s * 8, y - 10, 5.4, 4.6, "#fbf3df")
    p.lines([[(x - 16, y - 5), (x - 20, y - 8)], [(x + 15, y - 3), (x + 20, y - 4)], [(x - 9, y - 19), (x - 12, y - 23)]], STRAW, 1.5)


def gem(p, x, y, r, c):
    top, mid, low = y - r * 0.85, y - r * 0.25, y + r
    p.poly([(x - r * 0.6, top), (x + r * 0.6, top), (x + r, mid), (x, low), (x - r, mid)], c, 1)
    p.poly([(x - r * 0.6, top), (x, top), (x - r * 0.35, mid), (x - r, mid)], tone(c, 0.65), 0.5)
    p.poly([(x - r, mid), (x - r * 0.35, mid), (x, low)], tone(c, 0.3), 0.5)
    p.poly([(x + r * 0.35, mid), (x + r, mid), (x, low)], tone(c, -0.3), 0.5)
    p.poly([(x, top), (x + r * 0.35, mid), (x - r * 0.35, mid)], tone(c, 0.4), 0.5)
    p.oval(x - r * 0.5, top + r * 0.3, r * 0.16, r * 0.12, "#ffffff", 0.95)


def necklace(p, n):
    for i in range(6):
        a = math.pi * (0.1 + 0.16 * i)
        p.oval(math.cos(a) * 13, -16 + math.sin(a) * 9, 2.8, 2.8, p.ball("#b585d8" if i % 2 else "#e6c9f5"))
    if n == 2:
        gem(p, 0, -6, 5, "#9a4fd0")


def crate(p, x, y, w, h, c=WOOD):
    p.poly([(x - w / 2, y - h), (x + w / 2, y - h), (x + w / 2, y), (x - w / 2, y)], p.box(tone(c, 0.25), c, tone(c, -0.3)), 3)
    for k in range(3):
        p.line([(x - w / 2 + 3, y - h * (0.25 + 0.25 * k)), (x + w / 2 - 3, y - h * (0.25 + 0.25 * k))], tone(c, -0.35), 1.2, 0.6)
    for sx in (-1, 1):
        p.poly([(x + sx * w * 0.42 - 3, y - h - 1), (x + sx * w * 0.42 + 3, y - h - 1), (x + sx * w * 0.42 + 3, y + 1), (x + sx * w * 0.42 - 3, y + 1)], tone(c, 0.15), 1.5)
    plank(p, (x - w * 0.36, y - 4), (x + w * 0.36, y - h + 4), 5, tone(c, 0.12), False)


def crack(n):
    p = Pic("crack_%d" % n, 120, 56)
    shape = ([(-52, -22), (-30, -32), (-8, -26), (14, -38), (34, -28), (54, -30), (36, -18), (16, -14), (-4, -16), (-26, -10)],
             [(-48, -32), (-26, -28), (-6, -40), (18, -32), (50, -22), (26, -16), (4, -8), (-20, -16)],
             [(-54, -16), (-36, -26), (-18, -22), (-4, -36), (12, -26), (36, -36), (52, -24), (30, -16), (6, -10), (-16, -12)])[n]
    p.poly([(x * 1.08, -24 + (y + 24) * 1.3) for x, y in shape], p.box("#a98a5c", "#7d6340"), 3, 0.85)
    p.poly(shape, p.box("#2b1a2c", "#5a3a44", way="v"), 2)
    p.poly([(x * 0.82, -22 + (y + 23) * 0.55) for x, y in shape], "#1d1228", 2)
    p.lines([[(shape[0][0], shape[0][1]), (shape[0][0] - 5, shape[0][1] - 6)], [(20, -36), (26, -45)], [(-20, -12), (-26, -4)]], "#5a4434", 2, 0.8)
    for x, y, w in ((-40, -6, 11), (38, -8, 12), (0, -2, 9), (-22, -40, 9)):
        stone(p, x, y, w, 7, "#b39a78")
    tuft(p, 50, -8, 9)
    p.save()


def crackRope():
    p = Pic("crackrope", 40, 60)
    post(p, -8, -34, 20, 5)
    rope(p, [(-8, -46), (4, -40), (8, -24), (6, -6)], 3.6)
    p.save()


def pets():
    p = Pic("heronperch", 80, 74)
    shadow(p, 30, 7)
    p.brush([(0, -3), (-4, -26), (2, -48)], [16, 10, 7], p.box("#c9a07a", "#8a5f43", way="h"))
    p.brush([(0, -38), (20, -48), (34, -44)], [7, 6, 3], "#9a6f50")
    p.brush([(0, -44), (-18, -52), (-32, -50)], [7, 6, 3], "#a87d5a")
    p.oval(0, -54, 19, 6, p.box("#e0bd78", "#a8803f", way="v"))
    p.lines([[(-18 + i * 6, -55), (-13 + i * 6, -58 + (i % 2) * 3)] for i in range(6)], STRAW, 2)
    tuft(p, 16, -2, 11, LEAF)
    p.save()
    p = Pic("lemurhome", 100, 106)
    shadow(p, 36, 8)
    p.brush([(-2, -3), (-6, -40), (0, -88)], [34, 26, 24], p.box("#c9a07a", "#9a6f50", "#6f4a3a", way="h"))
    p.oval(-1, -88, 12, 4, "#dcb98c")
    p.oval(-4, -44, 13, 15, "#8a5f43")
    p.oval(-3, -43, 10, 12, "#2b1a2c")
    for s in (-1, 1):
        p.oval(-3 + s * 4, -44, 2.4, 3, "#ffe28a")
    p.brush([(6, -62), (26, -70), (38, -66)], [8, 6, 3], "#8a5f43")
    foliage(p, ((34, -74, 11), (-12, -90, 11)), "#6fae50")
    tuft(p, -22, -2, 11)
    p.save()
    p = Pic("survivalhammer", 62, 66)
    shadow(p, 24, 5, x=4, strength=0.5)
    glow(p, 0, -32, 31, "#c9a8ff", 0.75)
    plank(p, (10, -4), (-6, -42), 6, tone(WOOD, 0.15), False)
    with p.group(-8, -46, -24):
        p.poly([(-17, -9), (14, -9), (17, 9), (-17, 9)], p.box("#e6d0ff", "#a97be0", "#6a4488"), 4)
        p.poly([(-3, -10), (4, -10), (4, 10), (-3, 10)], GLOW, 1)
    p.save()


if __name__ == "__main__":
    constructionTable()
    boneTools()
    whaleBones()
    anvil()
    tradingStatue()
    for state in ("Flooded", "Dirty", "Clean"):
        garden(state)
    gardenBeds()
    for stage in (0, 1, 2, 3, "dying", "dead"):
        appleTree(stage)
    treeBits()
    lifeTree(False)
    lifeTree(True)
    for state in ("Stick", "Stick2", "Stick3", "Stick4", "StickPile", "Clothing", "Fill1", "Fill2", "Fill3"):
        scarecrow(state)
    hayAndPumpkin()
    oddments()
    for n in range(3):
        crack(n)
    crackRope()
    pets()
