"""What the second chapter brings: burnt ground, waterworks, mural, observatory, kraken garden; and the pets' places."""
import math

import items
from brush import Pic, along, drawn, sample, tone
from creatures import eye
from huts import ladder, num1, post, topknot
from icons import heron as heronShape, item, lemur as lemurShape, squirrel as squirrelShape
from nature import broadTree, frond, trunk
from places import heap
from quest import crate
from stuff import *

BORDER = "#8a5a33"


def bank(p, points, rim="#b98e5e", bed="#7d5a40", width=9):
    """A dug ditch along a line: sandy rim, dark bed."""
    p.line(points, tone(rim, -0.12), width + 12)
    p.line([(x - 1, y - 1.6) for x, y in points], rim, width + 8)
    p.line(points, bed, width)


# The stream's wheel

def waterWheel(frame):
    """Three frames of one eighth's turn."""
    p = Pic("WaterWheel-WaterWheel_frm%d" % frame, 130, 126, "wheel")
    shadow(p, 50, 10)
    c = tone(WOOD, 0.08)
    for x in (-34, 34):
        plank(p, (x, -4), (x * 0.1, -62), 8, tone(WOOD, -0.2), False)
    with p.group(0, -64, (frame - 1) * 15):
        paddles(p, 8)
        for r, w in ((44, 6), (29, 5)):
            p.line(None, tone(c, -0.25), w, 1, "M%s 0a%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (-r, r, r, 2 * r, r, r, -2 * r))
            p.line(None, tone(c, 0.3), w * 0.4, 0.9, "M%s -1a%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (-r, r, r, 2 * r, r, r, -2 * r))
    p.oval(0, -64, 10, 10, p.ball("#8d99a6"))
    p.oval(0, -64, 4, 4, "#3f4754")
    p.oval(0, -8, 46, 7, "#7fdcd2", 0.8)
    p.lines([[(-36, -8), (-20, -12), (-6, -8)], [(8, -7), (22, -11), (38, -7)]], "#ffffff", 2.4, 0.9)
    for i in range(5):
        a = frame * 0.7 + i * 1.3
        p.oval(-34 + i * 16 + frame * 2, -18 - (i * 7 + frame * 5) % 13, 2, 2.6, "#ffffff", 0.85)
    p.save()


def paddles(p, count):
    c = tone(WOOD, 0.08)
    for i in range(count):
        with p.group(0, 0, i * 45):
            plank(p, (0, -6), (0, -45), 5.5, c, False)
            p.poly([(-12, -55), (12, -55), (11, -41), (-11, -41)], p.box(tone(c, 0.35), c, tone(c, -0.3), way="v"), 2.5)


def halfWheel():
    """It rolls about its middle, always on its round side: to the left by a third of a turn."""
    p = Pic("unfinishedwheel", 124, 124, "wheel")
    c = tone(WOOD, 0.08)
    with p.group(0, -62, 147):
        paddles(p, 5)
        for r, w in ((44, 6), (29, 5)):
            p.line([(math.cos(a) * r, math.sin(a) * r) for a in (-1.7 + i * 0.42 for i in range(9))], tone(c, -0.15), w)
    p.oval(0, -62, 10, 10, p.ball("#8d99a6"))
    p.oval(0, -62, 4, 4, "#3f4754")
    p.save()
    p = Pic("wheelshadow", 120, 24)
    shadow(p, 40, 8, y=-12)
    p.save()


def woods():
    p = Pic("wooddam", 112, 70)
    shadow(p, 50, 9)
    for a, b, w, t in (((-48, -12), (38, -22), 13, 0), ((-40, -28), (48, -10), 12, 0.1), ((-30, -8), (10, -52), 10, -0.1), ((28, -8), (-6, -48), 10, 0.05), ((-50, -20), (-8, -32), 9, -0.15), ((0, -26), (50, -34), 9, 0.12)):
        plank(p, a, b, w, tone("#9a7350", t))
    for x, y, t in ((-20, -34, -120), (30, -36, -60), (6, -50, -80)):
        leaf(p, x, y, 16, 9, t, "#6fae4e")
    p.line([(-50, -6), (-20, -2), (12, -4), (48, -5)], "#ffffff", 3, 0.8)
    p.save()
    p = Pic("WaterWheel-WoodDam_Fixed", 130, 126)
    shadow(p, 50, 10)
    for x in (-34, 34):
        plank(p, (x, -4), (x * 0.1, -66), 8, tone(WOOD, -0.1), False)
        plank(p, (x * 1.3, -4), (x * 0.4, -40), 6, tone(WOOD, 0.05), False)
    plank(p, (-44, -30), (44, -30), 8, tone(WOOD, 0.1))
    p.oval(0, -66, 8, 8, tone(WOOD, -0.4))
    p.oval(0, -66, 5, 5, tone(WOOD, 0.4))
    p.save()
    p = Pic("woodwaterwheel", 100, 60)
    shadow(p, 44, 9)
    for i in range(5):
        plank(p, (-36 + (i % 2) * 5, -7 - i * 7), (34 - (i % 3) * 4, -7 - i * 7), 7, tone("#9a7350", 0.05 + 0.1 * (i % 2)))
    for x in (-20, 18):
        rope(p, [(x, -2), (x + 3, -20), (x, -40)], 3)
    p.save()
    p = Pic("waterwheelcenter", 40, 40, scale=0.84)
    items.wheelCentre(p)
    p.save()
    for name, flow in (("streamdry", 0), ("streamslow", 1), ("streamfull", 2)):
        p = Pic(name, 170, 56, "stream")
        line = [(-70, -18), (-30, -26), (14, -24), (72, -34)]
        if flow < 2:
            # What slid down the bank: earth that has run out to all sides, and stones on it, the small ones at its foot.
            high = 1 if flow == 0 else 0.45
            p.blob([(-78, -14), (-52, -24 - 6 * high), (-16, -30 - 14 * high), (24, -32 - 16 * high), (58, -38 - 6 * high), (80, -34), (62, -20), (22, -8), (-20, -5), (-56, -6)],
                   p.box("#d9bd8c", "#b49361", "#8a6a46", way="v"))
            p.blob([(-44, -24 - 5 * high), (-12, -31 - 11 * high), (24, -33 - 13 * high), (44, -34 - 6 * high), (10, -29), (-22, -23)], "#ead3a4", 0.6)
            for x, y, w in ((-64, -9, 9), (-50, -6, 7), (-30, -3, 11), (-8, -2, 8), (40, -12, 10), (62, -20, 9), (74, -26, 6), (20, -4, 7)):
                stone(p, x, y, w + 3, w * 0.75 + 2, p.pick(STONE, "#b0a79c"))
            for x, y, w in ((-34, -17, 19), (-6, -20, 26), (26, -22, 21), (8, -12, 15), (50, -27, 14))[:5 if flow == 0 else 0]:
                stone(p, x, y, w, w * 0.8, p.pick(STONE, "#b0a79c", "#a39a8c"))
        if flow:
            p.brush(line, [1, 11, 12, 2] if flow == 1 else [22, 36, 36, 24], p.box("#7fdcd2", "#3fa6bf", way="v"), 0.92)
            p.lines([[(x, y - 4), (x + 12, y - 8), (x + 24, y - 5)] for x, y in ((-60, -18), (-20, -20), (22, -24))][:1 if flow == 1 else 3], "#ffffff", 2.4, 0.85)
        p.save()


# What the fires left

def charred():
    """Stands where a tree, a bush or a tuft of flowers stood."""
    c = "#4a4046"
    for n in range(3):
        p = Pic("charredtree_%d" % n, 120, 130)
        p.soft(0, -13, 50, 13, ("#2e2628", 0.6), ("#2e2628", 0.35), ("#2e2628", 0))
        high, lean = ((98, 5), (58, -6), (116, -4))[n]
        trunk = p.box(tone(c, 0.28), c, tone(c, -0.4), way="h")
        p.brush([(0, -2), (lean * 0.4, -high * 0.5), (lean, -high)], [23, 15, 9 if n == 1 else 3], trunk)
        for s in (-1, 1):
            p.brush([(s * 4, -6), (s * 15, -3), (s * 22, 0)], [9, 6, 2], trunk)
        if n == 1:
            # Broken off: splinters, and the light wood inside
            p.poly([(lean - 8, -high + 4), (lean - 6, -high - 12), (lean - 1, -high - 2), (lean + 3, -high - 16), (lean + 7, -high + 4)], "#8a6a4e", 1)
            p.brush([(-46, -5), (-14, -11), (20, -5)], [8, 11, 6], tone(c, 0.06))
        else:
            for b, w in (([(lean * 0.5, -high * 0.52), (24, -high * 0.66), (36, -high * 0.88)], [8, 5, 1.5]), ([(lean * 0.4, -high * 0.4), (-20, -high * 0.56), (-34, -high * 0.62)], [7, 4.4, 1.5]),
                         ([(lean * 0.8, -high * 0.74), (-12, -high * 0.88), (-17, -high * 1.02)], [5, 3.4, 1])):
                p.brush(b, w, tone(c, -0.08))
        p.lines([[(-5, -14), (-6, -26), (-3, -36)], [(3, -10), (2, -22)]], "#ff8a3d", 2, 0.8)
        for _ in range(5):
            p.oval(p.j(34), -4 + p.j(4), 3 + p.j(1), 1.6, "#9a908e", 0.8)
        p.save()
    p = Pic("charredbush", 90, 50)
    p.soft(0, -10, 40, 10, ("#2e2628", 0.55), ("#2e2628", 0.3), ("#2e2628", 0))
    for a in (-0.9, -0.55, -0.2, 0.15, 0.5, 0.95):
        p.brush([(a * 6, -4), (a * 22, -17 + abs(a) * 4), (a * 32 + p.j(3), -32 + abs(a) * 12)], [5, 3.4, 1], tone(c, p.j(0.1)))
    p.oval(-10, -5, 2, 1.3, FIRE)
    p.save()
    p = Pic("charredtuft", 50, 20)
    p.soft(0, -7, 22, 7, ("#3a3234", 0.5), ("#3a3234", 0.25), ("#3a3234", 0))
    for x in (-9, -3, 4, 10):
        p.brush([(x, -4), (x + p.j(3), -11 - p.rng.random() * 4)], [2.4, 0.8], c)
    p.save()


def burnt():
    p = Pic("toptrees", 210, 190)
    shadow(p, 96, 18)
    p.stamp(drawn(broadTree, 1), -48, -8, 0.95)
    p.stamp(drawn(broadTree, 0), 46, -10, 0.95)
    p.stamp(drawn(broadTree, 2), 0, 0, 0.86)
    p.save()
    for s, name in ((-1, "burnttreeleft"), (1, "burnttreeright")):
        p = Pic(name, 110, 140)
        c = "#5a4a50"
        shadow(p, 36, 9)
        p.oval(0, -7, 34, 8, "#4a3a3f", 0.5)
        p.brush([(0, -3), (s * -5, -40), (s * 4, -84), (0, -124)], [24, 16, 10, 3], p.box(tone(c, 0.25), c, tone(c, -0.35), way="h"))
        for b, w in (([(0, -58), (s * 20, -76), (s * 34, -98)], [9, 6, 2]), ([(s * -2, -44), (s * -18, -58), (s * -32, -62)], [8, 5, 2]), ([(s * 3, -86), (s * -12, -104)], [5, 2])):
            p.brush(b, w, tone(c, -0.08))
        p.lines([[(-4, -16), (-6, -30), (-3, -44)], [(3, -12), (2, -26)]], "#ff8a3d", 2, 0.85)
        for x, y in ((-10, -5), (14, -4), (4, -9)):
            p.oval(x, y, 1.6, 1.2, FIRE)
        p.save()
    p = Pic("crater1", 190, 90)
    p.oval(0, -42, 92, 40, p.box("#a98a6a", "#7a5a48"), 0.95)
    p.oval(0, -42, 74, 30, "#5a4240")
    p.oval(0, -38, 62, 23, p.box("#3a2a33", "#6a4a40", way="v"))
    p.oval(0, -33, 34, 10, p.rad(0, -33, 34, GLOW, "#f0642e", "#6a2f2f"))
    for i in range(14):
        a = i * 0.449 + 0.2
        stone(p, math.cos(a) * 84, -40 + math.sin(a) * 35 + 5, 17 + p.j(5), 12 + p.j(3), "#7a6a6e")
    p.save()
    # Dry stone where the water used to fall
    # From a spring above the cliff into a pool below it
    p = Pic("rightwaterfall", 140, 300)
    for rim, colour in ((7, "#B39661"), (0, "#43AEC2"), (-8, "#5FC3CB")):
        p.blob([(-22 - rim, -206), (-25 - rim, -217), (-47 - rim, -224), (-55 - rim, -237), (-38 - rim * .8, -250 - rim * .7), (0, -255 - rim * .7),
                (36 + rim * .8, -251 - rim * .7), (55 + rim, -239), (48 + rim, -225), (25 + rim, -217), (22 + rim, -206)], colour)
        p.blob([(-50 - rim, -52), (-36 - rim * .6, -78 - rim * .4), (0, -86 - rim * .4), (38 + rim * .6, -76 - rim * .4), (52 + rim, -48), (34 + rim * .5, -22 + rim * .6), (-2, -14 + rim * .6), (-36 - rim * .5, -24 + rim * .6)], colour)
    p.lines([[(-32, -236), (-18, -240), (-4, -236)], [(12, -242), (26, -246), (40, -242)]], "#ffffff", 1.8, 0.75)
    p.poly([(-23, -214), (23, -214), (27, -70), (-27, -70)], p.lin(0, -216, 0, -70, "#7FD3D6", "#DDF6F2", "#8ADADA", "#F2FCFA"), 4)
    p.lines([[(x * 0.85, -210 + i * 6), (x, -150), (x * 1.08, -96)] for i, x in enumerate((-18, -7, 6, 17))], "#ffffff", 3.2, 0.85)
    p.lines([[(x * 0.85, -196), (x, -140), (x * 1.06, -90)] for x in (-12, 0, 12)], "#57B9C6", 2.4, 0.5)
    for x, r in ((-30, 9), (-18, 12), (-4, 13), (10, 12), (24, 11), (34, 7)):
        p.oval(x, -68 + p.j(3), r, r * 0.6, "#ffffff", 0.9)
    p.lines([[(-34, -46), (-20, -42), (-6, -46)], [(8, -36), (20, -32), (34, -37)], [(-18, -28), (-6, -25), (6, -28)]], "#E4F8F3", 2.2, 0.7)
    for x, y, w in ((-58, -34, 18), (56, -30, 20), (-30, -12, 14), (28, -10, 16), (-50, -241, 15), (-32, -251, 13), (-8, -256, 16), (20, -254, 13), (44, -246, 16), (-46, -219, 14), (46, -218, 15)):
        stone(p, x, y, w, w * 0.65, moss=0.5)
    p.save()
    lavaAroundTree()
    p = Pic("lavaflow", 90, 46)
    glow(p, 0, -20, 22, "#ff7a3d", 0.5)
    p.brush([(-40, -28), (-14, -18), (12, -22), (38, -10)], [10, 18, 15, 7], "#8a3436")
    p.brush([(-38, -28), (-14, -18), (12, -22), (36, -10)], [6, 12, 10, 4], p.box(GLOW, "#f0642e"))
    p.save()


def lavaAroundTree():
    """What stays of the tree of life: a stump in a cracked crater, in which it still glows."""
    p = Pic("lavaaroundtree", 170, 132)
    p.soft(0, -28, 82, 27, ("#241c1e", 0.75), ("#2e2426", 0.55), ("#2e2628", 0.2), ("#2e2628", 0))
    rim = [(-60, -27), (-50, -42), (-26, -50), (4, -53), (34, -48), (56, -38), (61, -24), (46, -11), (18, -5), (-14, -4), (-44, -12)]
    p.blob([(x * 1.06, -28 + (y + 28) * 1.1) for x, y in rim], "#574a4b")
    p.blob(rim, p.rad(0, -28, 62, "#ffd36b", "#ff8a3d", "#c93f2a"))
    # The crust has cooled into plates; the glow is seen between them.
    centre = (2, -27)
    for k, (inner, outer) in enumerate(((0.2, 0.56), (0.6, 0.97))):
        count = 6 + 3 * k
        for i in range(count):
            a, b = (math.tau * (i + 0.5 * k + t) / count for t in (0.05, 0.93))
            plate = []
            for r, angles in ((outer, (a, (a + b) / 2, b)), (inner, (b, (a + b) / 2, a))):
                for angle in angles:
                    reach = r * (1 + p.j(0.04))
                    plate.append((centre[0] + math.cos(angle) * 58 * reach, centre[1] + math.sin(angle) * 23 * reach))
            p.poly(plate, p.box(p.pick("#6a5a5c", "#5c4c50", "#75656a"), "#3a2e32"), 2.5)
    for i in range(15):
        a = i * math.tau / 15 + p.j(0.1)
        stone(p, math.cos(a) * 63, -23 + math.sin(a) * 24, 15 + p.j(5), 10 + p.j(3), p.pick("#6d6164", "#7c7074", "#5d5256"))
    c = "#4a3d40"
    p.oval(2, -25, 25, 8, "#2a2022", 0.8)
    p.brush([(2, -24), (0, -52), (5, -86)], [36, 25, 23], p.box(tone(c, 0.32), c, tone(c, -0.4), way="h"))
    for s in (-1, 1):
        p.brush([(s * 9, -28), (s * 22, -22), (s * 33, -21)], [13, 8, 3], p.box(tone(c, 0.2), tone(c, -0.3)))
    p.poly([(-7, -80), (-8, -98), (-1, -88), (3, -108), (8, -90), (14, -101), (17, -80)], p.box("#9a7a5a", "#5a4238", way="v"), 1)
    p.brush([(8, -62), (25, -76), (31, -96)], [10, 6, 2], tone(c, -0.06))
    # Its face sleeps: it will grow again.
    p.lines([[(-8, -58), (-4, -55), (0, -58)], [(6, -58), (10, -55), (14, -59)], [(-1, -47), (3, -45), (7, -47)]], "#241a1c", 2)
    p.lines([[(-10, -34), (-12, -46), (-9, -54)], [(13, -36), (11, -45)]], "#ff8a3d", 2, 0.85)
    p.brush([(16, -24), (23, -32), (22, -40)], [3, 2.4, 1], "#6fae4e")
    leaf(p, 22, -40, 9, 6, -130, "#8fcf5f")
    leaf(p, 22, -40, 9, 6, -40, "#7fbf55")
    p.save()


def krakenGarden():
    for state in ("Grass", "base", "Flowers"):
        p = Pic("KrakenGarden_" + state, 260, 150, "kgarden")
        edge = [(-122, -50), (-92, -108), (0, -124), (92, -108), (122, -50), (70, -12), (-70, -12)]
        if state == "Grass":
            # No ground of its own, which would lie on ash and grass like a pane: high grass between what is left of a kerb.
            for i in (0, 1, 3, 6, 7, 10, 12, 13, 16, 18):
                a = math.tau * i / 20
                stone(p, math.cos(a) * 112, -64 - math.sin(a) * 48, 20, 13, moss=0.8)
            for _ in range(26):
                a, r = p.rng.uniform(0, math.tau), math.sqrt(p.rng.random())
                tuft(p, math.cos(a) * r * 96, -58 - math.sin(a) * r * 42, 15, p.pick(GRASS, LEAF, "#93b94f"))
        else:
            p.blob(edge, p.box("#c9c3b8", "#8f8a88"))
            p.blob([(x * 0.89, -66 + (y + 66) * 0.86) for x, y in edge], p.box("#a8744a", "#7f5238") if state == "base" else p.box("#7fbf55", "#4f9a48"))
            # Tentacle scrolls in the kerb
            for i in range(15):
                a = math.pi * (0.04 + 0.92 * i / 14)
                stone(p, math.cos(a) * 114, -56 + math.sin(a) * 46, 18, 12, "#a3a9ad")
            if state == "base":
                for i in range(4):
                    p.line([(-78, -40 - i * 18), (0, -34 - i * 18), (78, -40 - i * 18)], "#c9935f", 4, 0.6)
            else:
                for _ in range(34):
                    a, r = p.rng.uniform(0, 6.28), math.sqrt(p.rng.random())
                    x, y = math.cos(a) * r * 92, -66 + math.sin(a) * r * 42
                    p.line([(x, y + 6), (x, y)], "#3f8a3f", 1.6)
                    flower(p, x, y - 2, 8, p.pick(CORAL, "#ffffff", "#f3a6cf", GLOW, "#a77bd0", "#6fb7e0"))
        p.save()
    flowers = {"rose": "rose_resource", "lotus": "lotus_resource", "tigerlily": "tigerlily_resource", "blackorchid": "blackorchid_resource"}
    for name, source in flowers.items():
        p = Pic(name, 44, 46)
        p.stamp(item(source), 0, -1, 0.95)
        p.save()
    p = Pic("potplace", 56, 26)
    p.oval(0, -12, 21, 8, p.box("#a8744a", "#7f5238"), 0.9)
    for i in range(12):
        a = math.tau * i / 12
        stone(p, math.cos(a) * 21, -9 + math.sin(a) * 8, 9, 6, "#a3a9ad")
    p.save()
    p = Pic("claypot", 44, 44)
    shadow(p, 18, 4)
    p.poly([(-17, -30), (17, -30), (12, -4), (-12, -4)], p.box("#f0b08a", "#c9764a", "#8a4a3a", way="h"), 4)
    p.poly([(-20, -36), (20, -36), (19, -28), (-19, -28)], p.box("#f5bf9a", "#d0835a"), 3)
    p.line([(-14, -18), (0, -15), (14, -18)], CLOTH, 2.6, 0.85)
    p.save()
    p = Pic("plantingsoil", 36, 12)
    p.oval(0, -6, 15, 4.4, p.box("#7a4d38", "#5a3a2c"))
    for x, y in ((-7, -7), (2, -5), (8, -7)):
        p.oval(x, y, 1.5, 1, "#a8744a")
    p.save()
    for name, full in (("debris_full", 1), ("debris_depleted", 0)):
        p = Pic(name, 150, 96, "debris")
        c = "#8a7fa0"
        if full:
            shadow(p, 66, 13)
            for x, y, w, h in ((-36, -14, 52, 42), (34, -14, 56, 46), (0, -20, 50, 56), (-52, -5, 34, 24), (52, -5, 34, 24), (-14, -4, 40, 28), (22, -3, 32, 22)):
                stone(p, x, y, w, h, c)
            for x, y in ((-2, -58), (32, -42), (-34, -38)):
                p.oval(x, y, 5, 4, tone(c, 0.45), 0.8)
                p.oval(x, y, 2.4, 2, tone(c, -0.3))
        else:
            for x, y, w in ((-34, -8, 14), (-6, -5, 11), (24, -9, 13), (44, -5, 9)):
                stone(p, x, y, w, 8, c)
            for x in (-48, 8, 56):
                tuft(p, x, -5, 12)
        p.save()


# Mural, digging, observatory

def muralPart(name):
    """The parts lie over one another: wall, filled crack, primer, three colours, the whole picture."""
    p = Pic(name, 190, 126, "mural")
    wall = "#cfc4b0"
    if name == "mural":
        shadow(p, 90, 12)
        p.poly([(-88, -112), (-40, -119), (30, -115), (88, -110), (90, -5), (-90, -5)], p.box(tone(wall, 0.35), wall, tone(wall, -0.35)), 6)
        p.lines([[(-80, -84), (-20, -84)], [(20, -86), (80, -84)], [(-80, -48), (-30, -48)], [(30, -46), (82, -46)], [(-50, -110), (-50, -86)], [(46, -84), (46, -48)], [(-62, -46), (-62, -10)], [(58, -44), (58, -10)]], tone(wall, -0.25), 1.6, 0.5)
        p.poly([(-8, -114), (4, -112), (-2, -86), (14, -66), (2, -40), (12, -8), (-4, -8), (-12, -38), (-2, -64), (-16, -84)], "#4a3a3f", 2)
        # Set in rough blocks, like the cliff behind it.
        rock = "#a39a98"
        for i, (x, wide) in enumerate(((-74, 32), (-43, 27), (-14, 28), (17, 31), (47, 27), (75, 29))):
            p.poly([(x - wide / 2, -121 + i % 2 * 2), (x + wide / 2 - 1, -122 + i % 3), (x + wide / 2 - 1, -105), (x - wide / 2, -105)],
                   p.box(tone(rock, 0.4), rock, tone(rock, -0.25)), 5)
        for s in (-1, 1):
            for i, y in enumerate((-92, -70, -47, -24)):
                wide = 13 + i % 2 * 3
                p.poly([(s * 92, y - 11), (s * (92 - wide), y - 11), (s * (92 - wide), y + 10), (s * 92, y + 10)], p.box(tone(rock, 0.3), rock, tone(rock, -0.3)), 5)
        for i, (x, wide) in enumerate(((-72, 38), (-36, 31), (-3, 32), (32, 36), (70, 39))):
            p.poly([(x - wide / 2, -14 - i % 2 * 2), (x + wide / 2 - 1, -15), (x + wide / 2 - 1, -2), (x - wide / 2, -2)],
                   p.box(tone(rock, 0.2), tone(rock, -0.1), tone(rock, -0.35)), 5)
        p.line([(-84, -114), (-78, -92), (-82, -70), (-75, -52)], tone(LEAF, -0.2), 2.4)
        for x, y in ((-80, -106), (-75, -94), (-84, -84), (-77, -72), (-80, -60), (-72, -52), (-66, -116), (-54, -114)):
            p.oval(x, y, 5, 3.8, p.ball(LEAF))
        tuft(p, -84, -3, 12, LEAF)
        tuft(p, 80, -3, 12)
    elif name == "mural_filled":
        p.poly([(-8, -114), (4, -112), (-2, -86), (14, -66), (2, -40), (12, -8), (-4, -8), (-12, -38), (-2, -64), (-16, -84)], "#b0a39a", 2)
        for x, y in ((-4, -100), (-8, -80), (4, -66), (-2, -46), (0, -26)):
            stone(p, x, y, 13, 14, "#8a7fa0")
    elif name == "mural_primer":
        p.poly([(-78, -104), (78, -102), (79, -14), (-79, -14)], p.box("#fffaf0", "#f0e2c8"), 5)
        p.lines([[(-60, -30), (-30, -40), (0, -30), (30, -40), (60, -30)], [(-30, -40), (-34, -70), (-10, -92), (14, -86), (34, -68), (30, -40)], [(-70, -86), (-52, -92), (-44, -80)]], "#9a8f88", 1.8, 0.7)
    else:
        everything = name == "mural_full"
        if everything:
            p.poly([(-78, -104), (78, -102), (79, -14), (-79, -14)], p.box("#fff3d0", "#fbe0b0"), 5)
        if everything or name == "mural_blue":
            p.poly([(-76, -16), (-76, -34), (-62, -40), (-48, -42), (-34, -36), (-22, -33), (-8, -38), (4, -41), (18, -36), (28, -33), (42, -38), (54, -42), (66, -39), (76, -34), (76, -16)], p.box("#6fb7e0", "#2f7fb8"), 4)
            p.lines([[(-62, -27), (-48, -32), (-36, -27)], [(34, -26), (48, -31), (60, -26)]], "#ffffff", 2.4, 0.9)
        if everything or name == "mural_green":
            for s in (-1, 1):
                p.blob([(s * 44, -36), (s * 42, -50), (s * 58, -60), (s * 74, -50), (s * 74, -36)], p.ball("#6fae4e"))
            if everything:
                p.line([(-62, -52), (-60, -72)], BARK, 4)
                for t in (-160, -120, -60, -20):
                    frond(p, -60, -72, t, 18, 0.5, "#5fa04e", 5)
        if everything or name == "mural_red":
            p.blob([(-20, -38), (-26, -60), (-16, -86), (0, -94), (16, -86), (26, -60), (20, -38), (0, -32)], p.box("#ff9a88", "#d8453f"))
            for s in (-1, 1):
                p.line([(s * 16, -40), (s * 34, -50), (s * 40, -66), (s * 32, -72)], "#e0584f", 7)
                p.oval(s * 8.5, -64, 5.4, 6, "#fffaf0")
                p.oval(s * 8.5, -63, 2.4, 3.2, "#4a2e1b")
        if everything:
            p.oval(56, -84, 11, 11, p.ball(GLOW))
            p.lines([[(56 + math.cos(i * 0.785) * 14, -84 + math.sin(i * 0.785) * 14), (56 + math.cos(i * 0.785) * 18, -84 + math.sin(i * 0.785) * 18)] for i in range(8)], "#f0a63c", 2.6)
            p.line(None, "#c9782c", 4, 1, "M-76 -102L77 -100L77 -16L-77 -16z")
    p.save()


def digging():
    p = Pic("digsite", 124, 66)
    p.blob([(-54, -24), (-30, -42), (20, -44), (54, -28), (40, -8), (-34, -6)], p.box("#c99f6b", "#a37a4c"))
    p.lines([[(-26, -32), (22, -14)], [(24, -34), (-24, -14)]], CORAL, 6, 0.9)
    for x in (-48, 46):
        post(p, x, -14, 20, 5)
    rope(p, [(-48, -30), (0, -42), (46, -30)], 1.8)
    plank(p, (38, -6), (52, -40), 4, tone(WOOD, 0.15), False)
    p.blob([(31, -3), (44, -5), (42, 0), (36, 0)], "#9aa7b0")
    p.save()
    p = Pic("digsite_hole", 116, 56)
    p.oval(0, -26, 54, 22, p.box("#b98e5e", "#8f6a44"))
    p.oval(0, -25, 42, 16, p.box("#3a2a2c", "#6a4a38", way="v"))
    for x, y, w in ((-44, -10, 22), (42, -12, 20), (-20, -4, 14), (22, -4, 16)):
        stone(p, x, y, w, w * 0.6, "#a8845c")
    p.save()
    for name, carved in (("Log", 0), ("Carved-Log", 1)):
        p = Pic(name, 136, 50)
        shadow(p, 60, 9)
        c = "#a87350"
        p.poly([(-60, -34), (44, -38), (44, -6), (-60, -4)], p.box(tone(c, 0.35), c, tone(c, -0.38), way="v"), 9)
        p.oval(46, -22, 11, 16, tone(c, 0.55))
        p.oval(46, -22, 6.5, 10, tone(c, -0.5) if carved else tone(c, 0.25))
        if carved:
            for x in (-44, -12, 20):
                p.poly([(x - 4, -35), (x + 4, -35), (x + 4, -5), (x - 4, -5)], p.box(GLOW, "#c98a2f", way="v"), 1.5)
            p.lines([[(-36, -20), (-28, -26), (-20, -20)], [(-4, -20), (4, -26), (12, -20)]], "#fbe3bb", 2.6, 0.9)
        else:
            p.lines([[(-50, -26), (-10, -28)], [(-40, -14), (20, -17)], [(0, -22), (34, -24)]], tone(c, -0.35), 1.8, 0.6)
            p.brush([(-20, -33), (-26, -42), (-22, -47)], [6, 4, 2], c)
            leaf(p, -24, -44, 13, 7, -30, "#6fae4e")
        p.save()
    carried()
    p = Pic("treetrunk", 110, 94)
    shadow(p, 44, 10)
    p.brush([(0, -3), (-3, -40), (2, -80)], [62, 44, 42], p.box("#c9a07a", "#9a6f50", "#6f4a3a", way="h"))
    for s in (-1, 1):
        p.brush([(s * 14, -5), (s * 32, -8), (s * 48, -2)], [15, 9, 1], tone("#9a6f50", -0.1 * s))
    p.oval(1, -80, 21, 7, "#e0bd90")
    p.oval(1, -80, 13, 4, "#c99a6b")
    items.cog(p, 0, -38, 10)
    tuft(p, -36, -2, 11)
    p.save()
    p = Pic("coghole", 34, 30)
    p.oval(0, -14, 12.5, 12.5, "#6f4a3a")
    p.oval(0.6, -13, 10.4, 10.6, "#2b1a2c")
    p.save()


def carried():
    """What two carry, without the shadow that it has on the ground. The leader's hands are at 0, 0 of each group, the partner's 64 behind."""
    p = Pic("Carved-Log_carried", 112, 98)
    with p.group(28, -72, -40):
        c = "#a87350"
        p.poly([(-88, -12), (18, -13), (18, 13), (-88, 12)], p.box(tone(c, 0.35), c, tone(c, -0.38), way="v"), 9)
        p.oval(19, 0, 9, 13, tone(c, 0.55))
        p.oval(19, 0, 5.4, 8.2, tone(c, -0.5))
        for x in (-74, -42, -10):
            p.poly([(x - 4, -12.5), (x + 4, -12.5), (x + 4, 12.5), (x - 4, 12.5)], p.box(GLOW, "#c98a2f", way="v"), 1.5)
        p.lines([[(-66, 2), (-58, -4), (-50, 2)], [(-34, 2), (-26, -4), (-18, 2)]], "#fbe3bb", 2.6, 0.9)
    p.save()
    for name in ("sunidol", "moonidol"):
        p = Pic(name + "_carried", 60, 96)
        # It hangs upright from its pole whenever they walk to the side.
        with p.group(0, -16, 90):
            plank(p, (12, 0), (-76, 0), 6, tone(WOOD, 0.1), False)
            p.stamp(item(name), -32, 26, 1.1)
            for x in (-50, -14) if name == "sunidol" else (-53, -34):
                rope(p, [(x - 1, -6), (x, 0), (x + 1, 6)], 3.4)
        p.save()


def observatory():
    p = Pic("observatory", 260, 240)
    shadow(p, 116, 20)
    rock = "#b3ada6"
    p.poly([(-104, -26), (104, -26), (112, -5), (-112, -5)], p.box(tone(rock, 0.4), tone(rock, -0.2), way="v"), 6)
    p.poly([(-82, -118), (82, -118), (90, -24), (-90, -24)], p.box(tone(rock, 0.4), rock, tone(rock, -0.38), way="h"), 6)
    p.lines([[(x, y), (x + 30, y)] for x, y in ((-74, -96), (-20, -96), (36, -96), (-50, -70), (10, -70), (-76, -46), (44, -46))], tone(rock, -0.28), 1.8, 0.5)
    p.poly([(-92, -128), (92, -128), (90, -114), (-90, -114)], p.box(tone(rock, 0.55), tone(rock, -0.1), way="v"), 4)
    # The dome, open to the sky
    p.fill("M-78 -128A78 84 0 0 1 78 -128z", p.box("#7fc4c8", "#2f8a94", "#1c5664"))
    p.fill("M6 -128L18 -209A78 84 0 0 1 50 -192L34 -128z", p.box("#1f2a55", "#3f5a9e", way="v"))
    for x, y in ((22, -180), (34, -166), (24, -148)):
        p.oval(x, y, 1.6, 1.6, "#fff6d0")
    p.lines([[(-40, -198), (-34, -160), (-34, -130)], [(-66, -170), (-58, -130)], [(-8, -209), (-6, -130)], [(60, -178), (62, -130)]], "#1c5664", 2, 0.6)
    p.fill("M-18 -24L-18 -62Q-18 -82 0 -82Q18 -82 18 -62L18 -24z", p.box("#2b1a2c", "#54343a", way="v"))
    for x in (-54, 54):
        p.oval(x, -72, 11, 11, BORDER)
        p.oval(x, -72, 8, 8, p.box("#ffdf8c", "#f5a94b"))
    # Ivy over the ledge
    for stem in ([(-66, -129), (-76, -110), (-72, -88), (-80, -66)], [(-80, -129), (-86, -112), (-84, -98)]):
        p.line(stem, "#5f8a45", 2)
        for i, (x, y) in enumerate(sample(stem, 3)[1:]):
            leaf(p, x, y, 10, 8, 150 if i % 2 else 40, ("#8fb45a", "#6f9a48")[i % 2], False)
    tuft(p, -108, -3, 13, LEAF)
    tuft(p, 104, -3, 12)
    p.save()
    p = Pic("bamboobase", 54, 64)
    for i, x in enumerate((-18, -6, 6, 18)):
        top = (-48, -56, -54, -46)[i]
        p.poly([(x - 4, top), (x + 4, top), (x + 4, -3), (x - 4, -3)], p.box("#d3e08a", "#9cbf55", "#5f8a3a", way="h"), 2)
        p.lines([[(x - 4, y), (x + 4, y)] for y in (top + 14, top + 30)], "#5f8a3a", 1.6)
        p.oval(x, top, 4, 1.5, "#e6efb0")
    for y in (-36, -14):
        rope(p, [(-24, y), (0, y + 2), (24, y)], 3.4)
    p.save()
    p = Pic("cogs", 70, 56)
    items.cog(p, -12, -24, 16)
    items.cog(p, 17, -38, 10, "#8d99a6")
    items.cog(p, 19, -15, 8, "#e0a43a")
    p.save()
    p = Pic("telescopebase", 90, 80)
    plank(p, (-18, -4), (-2, -44), 6, WOOD, False)
    plank(p, (18, -4), (2, -44), 6, WOOD, False)
    with p.group(0, -48, -28):
        p.poly([(-32, -9), (28, -13), (28, 13), (-32, 9)], p.box("#d9a878", "#a87350", "#6f4a3a", way="v"), 4)
        p.oval(28, 0, 4, 13, "#4a2d35")
    p.save()
    p = Pic("idolbase", 64, 34)
    shadow(p, 27, 6)
    p.poly([(-24, -24), (24, -24), (28, -4), (-28, -4)], p.box(tone(rock, 0.4), tone(rock, -0.25)), 5)
    p.oval(0, -24, 23, 6, tone(rock, 0.5))
    p.save()
    for name, polished in (("polished_mirror", True), ("unpolished_mirror", False)):
        p = Pic(name, 50, 54, scale=1.15)
        items.mirror(p, polished)
        p.save()


# The waterworks

def reservoir():
    p = Pic("wateroil", 330, 150)
    p.blob([(-150, -70), (-110, -118), (-20, -130), (80, -122), (150, -78), (110, -30), (10, -14), (-100, -26)], p.box("#5a4a66", "#2f2740", "#3f3550"), 0.88)
    for x, y, w, c in ((-60, -80, 46, "#8f6ac0"), (50, -60, 52, "#4f8fb0"), (-10, -44, 34, "#b06a9a"), (70, -98, 28, "#6fae8a")):
        p.brush([(x - w, y), (x - w * 0.3, y - 8), (x + w * 0.4, y - 4), (x + w, y - 10)], [1, 6, 5, 1], c, 0.6)
    p.save()
    p = Pic("wateroil_faint", 330, 150)
    p.blob([(-120, -70), (-70, -104), (10, -110), (90, -96), (124, -66), (70, -36), (-20, -28)], p.box("#6a5a78", "#4a3f5c"), 0.5)
    p.brush([(-80, -70), (-20, -80), (40, -66), (90, -74)], [1, 6, 6, 1], "#a98ad0", 0.5)
    p.save()
    p = Pic("cementfill", 170, 70)
    p.blob([(-76, -30), (-40, -54), (20, -58), (72, -38), (60, -14), (-10, -6), (-60, -12)], p.box("#d3d6d8", "#9aa1a6"))
    p.lines([[(-50, -32), (-20, -42), (10, -38)], [(-10, -22), (30, -30), (52, -26)]], "#7d858b", 2, 0.6)
    p.save()
    p = Pic("reservoirhole", 360, 176)
    p.oval(0, -86, 172, 80, p.box("#b98e5e", "#8f6a44"))
    p.oval(0, -82, 154, 66, p.box("#5a4034", "#8a6244", way="v"))
    p.lines([[(-110, -70), (-40, -46), (50, -48), (116, -74)], [(-80, -52), (0, -34), (82, -54)]], "#a87f58", 4, 0.5)
    p.save()
    p = Pic("reservoirbase", 380, 186)
    shadow(p, 180, 24)
    p.oval(0, -104, 176, 74, p.box("#e08a6a", "#a8483c"))
    p.oval(0, -100, 158, 61, p.box("#4a3038", "#8a5548", way="v"))
    c = "#b8503f"
    p.fill("M-176 -104A176 74 0 0 0 176 -104L172 -74A172 70 0 0 1 -172 -74z", p.box(tone(c, 0.32), c, tone(c, -0.4), way="h"))
    p.line([(math.cos(math.pi * i / 16) * 167, -103 + math.sin(math.pi * i / 16) * 67.5) for i in range(17)], tone(c, 0.45), 4, 0.8)
    at = lambda t, dy: (math.cos(math.pi * t) * (176 - dy * 0.14), -104 + dy + math.sin(math.pi * t) * (74 - dy * 0.13))
    p.lines([[at(i / 30, 1), at(i / 30, 29)] for i in range(1, 30)], tone(c, -0.4), 1.5, 0.6)
    for dy in (7, 22):
        p.line([at(i / 16, dy) for i in range(17)], "#5f6b78", 4.4)
        p.line([at(i / 16, dy - 1.2) for i in range(17)], "#c3ccd6", 1.6)
    p.save()
    p = Pic("reservoirwater", 330, 130)
    p.oval(0, -64, 152, 57, p.box("#a9ece6", "#4fb8cc", "#2f8fb0"))
    p.blob([(-110, -84), (-50, -108), (20, -112), (-20, -96), (-70, -84)], "#ffffff", 0.4)
    p.lines([[(-60, -50), (-40, -56), (-20, -50)], [(30, -40), (54, -47), (78, -40)], [(40, -80), (60, -86), (80, -80)]], "#ffffff", 2.6, 0.75)
    leaf(p, -80, -50, 20, 14, 20, "#6fae4e")
    flower(p, -62, -52, 11, "#f3a6cf", 6)
    p.save()
    p = Pic("reservoirdam", 130, 96)
    shadow(p, 58, 10)
    for x in (-48, -16, 16, 48):
        post(p, x, -4, 74, 10, tone(WOOD, -0.15))
    for i in range(5):
        plank(p, (-56, -12 - i * 13), (56, -14 - i * 13), 12, tone(WOOD, 0.04 + 0.08 * (i % 2)))
    for x in (-48, 48):
        lashing(p, x, -62, 13, "#d8b377", 3)
    p.lines([[(-50, -3), (-30, -6), (-10, -3)], [(10, -3), (30, -6), (52, -3)]], "#ffffff", 3, 0.8)
    p.save()
    p = Pic("reservoirrubble", 104, 62)
    shadow(p, 46, 9)
    for a, b, w in (((-42, -8), (22, -18), 11), ((-24, -22), (40, -8), 11), ((-10, -6), (8, -44), 9), ((20, -6), (-8, -36), 9)):
        plank(p, a, b, w, tone(WOOD, p.j(0.12)))
    rope(p, [(-38, -18), (-30, -4), (-14, -2)], 3)
    p.save()
    p = Pic("reservoirore", 60, 48)
    shadow(p, 25, 6)
    for x, y, w, h in ((-11, -4, 26, 20), (12, -4, 24, 18), (0, -16, 24, 18)):
        stone(p, x, y, w, h, "#857a92")
    for x, y in ((-14, -14), (8, -13), (-2, -27), (15, -17), (2, -19)):
        p.oval(x, y, 3, 2.2, "#f0b98a")
    p.save()
    # The eastern one opens into the river, the southern one into a basin from which the garden is watered.
    east = [(-160, -36), (-100, -24), (-20, -30), (60, -22), (158, -34), (178, -33)]
    south = [(0, -118), (-8, -88), (6, -54), (0, -22)]
    for word, line, size in (("Eastern", east, (430, 62)), ("Southern", south, (100, 132))):
        for state in ("Empty", "Filled", "Patch"):
            p = Pic("%s_Channel_%s" % (word, state), *size, word)
            if state == "Patch":
                for k in range(5):
                    x, y = along(sample(line, 6), 0.1 + k * 0.2)
                    p.oval(x, y, 15, 8, "#c99f6b", 0.9)
                    p.lines([[(x - 8, y - 2), (x + 8, y + 2)], [(x + 8, y - 2), (x - 8, y + 2)]], CORAL, 3, 0.85)
            else:
                bank(p, line, width=15)
                if line is south:
                    for i in range(13):
                        a = math.tau * i / 13
                        stone(p, math.cos(a) * 37, -15 + math.sin(a) * 13, 15, 10, p.pick(STONE, "#b0a79c"))
                    p.oval(0, -18, 31, 11.5, p.box("#2f8fb0", "#3fa6bf", way="v") if state == "Filled" else p.box("#8f6a44", "#b98e5e", way="v"))
                if state == "Filled":
                    p.line(line, "#3fa6bf", 15)
                    if line is east:
                        p.line([(178, -33), (194, -31)], "#57bbcb", 15)
                    p.line([(x - 1, y - 2) for x, y in line], "#7fdcd2", 7)
                    if line is south:
                        p.oval(0, -16, 18, 5, "#7fdcd2", 0.7)
                        leaf(p, 14, -12, 11, 8, 20, "#6fae4e")
                    mid = sample(line, 8)
                    p.lines([mid[i:i + 4] for i in range(3, len(mid) - 4, 8)], "#ffffff", 2, 0.8)
                else:
                    for k in range(7):
                        x, y = along(sample(line, 6), 0.08 + k * 0.14)
                        stone(p, x + p.j(3), y + 4, 8, 5, "#a98a6a")
            p.save()
    p = Pic("channelplanks", 80, 44)
    for i in range(5):
        plank(p, (-32 + i * 16, -34), (-32 + i * 16, -8), 14, tone(WOOD, 0.05 + 0.1 * (i % 2)), False)
    for y in (-31, -11):
        plank(p, (-38, y), (38, y), 4, tone(WOOD, -0.15), False)
    p.save()


# More gathering spots, pets' places, odds and ends

def spots():
    for left in range(3):
        p = Pic("sandbank_%d" % left, 116, 58, "sandbank")
        h = (38, 27, 15)[left]
        p.blob([(-52, -8), (-30, -h * 0.8), (4, -h - 4), (34, -h * 0.7), (54, -8), (20, -3), (-24, -3)], p.box("#fff3cf", "#ecd091", "#cfa765"))
        if left:
            p.oval(-8, -h * 0.66, 20, 6, "#cfa765", 0.8)
        p.lines([[(-32, -14), (-14, -18), (2, -14)], [(14, -12), (30, -15), (42, -11)]], "#cfa765", 1.8, 0.6)
        stone(p, 36, -3, 13, 8, "#d8b98a")
        if left == 0:
            plank(p, (-14, -30), (-26, -52), 3.4, tone(WOOD, 0.2), False)
            p.blob([(-16, -34), (-8, -32), (-8, -22), (-15, -23)], "#b3bec6")
        p.save()
        p = Pic("claypit_%d" % left, 120, 66, "claypit")
        p.oval(0, -28, 56, 25, p.box("#d99a72", "#a8623f"))
        p.oval(0, -26, 43, 17, p.box("#7a4436", "#b8704f", way="v"))
        n = (6, 3, 1)[left]
        for x, y, w in ((-20, -18, 26), (16, -16, 28), (-2, -12, 24), (2, -26, 22), (-30, -24, 18), (30, -24, 18))[:n]:
            stone(p, x, y, w, w * 0.66, "#cf8156")
        for x, y, w in ((-50, -12, 16), (48, -10, 18), (-16, -3, 14)):
            stone(p, x, y, w, w * 0.6, "#b98a6a")
        p.save()
        p = Pic("tallgrass_%d" % left, 104, 84, "tallgrass")
        shadow(p, 48, 15, strength=0.45)
        # Three clumps, the one in front nearest; the stalks of each come out of a round tuft.
        for cx, cy, wide, share in ((-22, -21, 17, 0.95), (21, -20, 17, 1.05), (-1, -11, 19, 0.95)):
            n = (11, 8, 6)[left]
            for i in range(n):
                t = 2 * i / (n - 1) - 1
                x, y = cx + t * wide, cy + 4 * (1 - t * t) ** 0.5
                h = (50, 32, 10)[left] * share * (1 - 0.18 * abs(t)) + p.j(5)
                p.brush([(x * 0.97, y), (x + t * 3 + p.j(2), y - h * 0.6), (x + t * 8 + p.j(5), y - h)], [2.2, 4, 0.6],
                        tone("#8fb548", p.pick(-0.4, -0.25, -0.05, 0.2, 0.35)), steps=1)
            for i in range(5):
                x = cx + (i - 2) * wide * 0.45
                p.brush([(x, cy + 4), (x + (i - 2) * 3, cy - 5 - p.j(2))], [4, 0.6], tone("#6a9a44", p.pick(-0.3, -0.1)), steps=1)
        if left == 0:
            for x, y in ((-28, -66), (-6, -62), (18, -70), (32, -60)):
                p.oval(x, y + p.j(3), 2.8, 6.5, p.ball("#a8693a"))
        p.save()
        p = Pic("sagebush_%d" % left, 96, 66, "sagebush")
        shadow(p, 34, 7)
        for i in range((22, 13, 6)[left]):
            turn = -90 + (i % 11 - 5) * 14 + p.j(5)
            leaf(p, (i % 11 - 5) * 4, -4 - (i // 11) * 12, (32, 26, 16)[left] + p.j(4), 10, turn, tone("#8fb39a", p.pick(-0.15, 0, 0.2)))
        if left == 0:
            for x, y in ((-22, -44), (-8, -54), (8, -56), (22, -46)):
                p.oval(x, y, 3, 6, p.ball("#a58ad0"))
        p.save()


def pets():
    p = Pic("flyingsquirreltree", 150, 206)
    shadow(p, 54, 13)
    c = "#a87f5c"
    trunk(p, [(0, -4), (6, -50), (-2, -110), (0, -150)], [34, 22, 19, 14], c, False)
    for pts, w in (([(2, -84), (26, -100), (50, -102)], [11, 8, 4]), ([(-2, -104), (-26, -118), (-48, -118)], [10, 7, 4])):
        p.brush(pts, w, p.box(tone(c, 0.2), tone(c, -0.2), way="h"))
    foliage(p, ((-42, -136, 25), (42, -132, 26), (0, -154, 32), (-20, -176, 23), (22, -176, 24)), "#4f9a68")
    for x, y in ((-44, -124), (38, -142), (8, -166), (-18, -150)):
        p.oval(x, y, 4.4, 5, p.ball("#c98f4a"))
        p.oval(x, y - 3.4, 4, 2, "#8a5a33")
    tuft(p, -26, -3, 12)
    tuft(p, 26, -2, 11, LEAF)
    p.save()
    p = Pic("squirrelleaves", 72, 42)
    foliage(p, ((-17, -19, 13), (18, -19, 13), (0, -21, 16)), "#4f9a68")
    p.save()
    p = Pic("squirrelnests", 110, 50)
    for x, y in ((-34, -14), (30, -20)):
        basket(p, x, y, 32, 16, "#b98a50")
        p.oval(x, y - 16, 14, 4, "#5a3f34")
        p.lines([[(x - 16, y - 14), (x - 20, y - 18)], [(x + 15, y - 13), (x + 20, y - 16)]], STRAW, 2)
    p.save()
    p = Pic("foodbowl", 42, 28)
    shadow(p, 17, 4)
    p.blob([(-17, -15), (-12, -4), (12, -4), (17, -15)], p.box("#9be8e0", TEAL))
    p.oval(0, -15, 17, 4.6, "#6fc4c0")
    for x in (-8, 0, 8):
        p.oval(x, -17, 4.6, 4.4, p.ball("#b8743f"))
    p.save()
    p = Pic("flyingsquirrelfeeder", 64, 88)
    shadow(p, 20, 5)
    post(p, 0, -3, 48, 7)
    p.poly([(-24, -52), (24, -52), (22, -46), (-22, -46)], p.box(tone(WOOD, 0.3), WOOD), 2)
    for x in (-18, 18):
        post(p, x, -50, 20, 4)
    for x in (-9, 0, 9):
        p.oval(x, -56, 4.8, 4.8, p.ball("#b8743f"))
    thatch(p, [(-5, -84), (-28, -66)], [(5, -84), (28, -66)], 2, 3, STRAW, 7)
    p.save()
    p = Pic("eagle", 90, 76)
    body, head = "#8a5f43", "#fbf6ea"
    p.lines([[(-5, -8), (-5, -2)], [(5, -8), (5, -2)]], "#f0b33c", 3.4)
    p.blob([(-15, -10), (-18, -30), (-8, -46), (9, -46), (19, -30), (15, -8), (0, -5)], p.ball(body))
    p.blob([(4, -40), (20, -30), (18, -6), (9, -10)], tone(body, -0.25))
    hx, hy = -3, -52
    p.oval(hx, hy, 10, 9.4, p.ball(head, 0.3, 0.15))
    p.blob([(hx - 8, hy - 2), (hx - 17, hy + 1), (hx - 15, hy + 7), (hx - 7, hy + 4)], "#f0b33c")
    eye(p, hx - 3, hy - 1, 2.8)
    p.line([(hx - 7, hy - 5), (hx, hy - 4)], "#5a4434", 2)
    p.save()
    p = Pic("eagleperch", 90, 116)
    shadow(p, 34, 8)
    stone(p, -14, -3, 32, 18)
    stone(p, 16, -3, 28, 15)
    post(p, 0, -8, 80, 11, tone(WOOD, -0.05))
    plank(p, (-34, -88), (34, -88), 9, tone(WOOD, 0.15))
    lashing(p, 0, -90, 13, CORAL, 3)
    for x, c in ((-26, GLOW), (-18, CORAL), (22, TEAL)):
        leaf(p, x, -84, 20, 8, 90, c, False)
    p.lines([[(-10, -50), (0, -58), (10, -50)], [(-10, -40), (0, -48), (10, -40)]], GLOW, 4)
    p.save()
    for name, draw in (("heron", heronShape), ("lemur", lemurShape)):
        p = Pic(name, 66, 64)
        shadow(p, 18, 4)
        draw(p, 0, -2, 1.0)
        p.save()
    for number, fur in enumerate(("#b98a6a", "#c99a5a", "#9a9fb0", "#8a6a5a", "#e0b890", "#a97b9a", "#d8d2cc"), 1):
        p = Pic("flyingsquirrel%d" % number, 46, 46)
        shadow(p, 16, 4)
        squirrelShape(p, fur, -3, -2, 0.78)
        p.save()


def portal():
    """A whirl of light that turns about its middle."""
    p = Pic("portal", 104, 104)
    with p.group(0, -52):
        p.soft(0, 0, 52, 52, ("#c9a8ff", 1), ("#c9a8ff", 1), ("#c9a8ff", 1), ("#c9a8ff", 0.8), ("#c9a8ff", 0))
        p.soft(0, 0, 42, 42, "#8f5fd0", "#7a4cb4", "#5c3a92", "#43296f")
        for start, ink, width in ((0, "#b98cf0", 13), (60, "#f3a9e0", 6)):
            for arm in range(3):
                way = [(5 + 34 * t, math.radians(start + arm * 120 + 210 * t)) for t in (0, 0.2, 0.4, 0.6, 0.8, 1)]
                p.brush([(r * math.cos(a), r * math.sin(a)) for r, a in way], [width * 0.4, width * 0.8, width, width * 0.7, 1], ink, 0.95)
        p.soft(0, 0, 21, 21, "#ffffff", ("#fff4ff", 0.95), ("#ecd4ff", 0.55), ("#ecd4ff", 0))
        for turn, r, size in ((20, 35, 2.6), (95, 29, 1.8), (160, 36, 2), (215, 31, 2.6), (290, 36, 1.8), (335, 27, 2)):
            p.oval(r * math.cos(math.radians(turn)), r * math.sin(math.radians(turn)), size, size, "#fff3cf")
    p.save()


def wispAltar():
    """A slab with three clay lamps; their flames come with the oil."""
    p = Pic("wispaltar", 116, 76)
    shadow(p, 52, 11)
    p.poly([(-46, -16), (46, -16), (50, -4), (-50, -4)], p.box(tone(STONE, 0.35), tone(STONE, -0.25), way="v"), 5)
    p.poly([(-34, -44), (34, -44), (37, -14), (-37, -14)], p.box(tone(STONE, 0.3), STONE, tone(STONE, -0.35), way="h"), 4)
    # A wisp is carved into its front.
    p.blob([(-8, -22), (-5, -30), (2, -40), (4, -31), (8, -24), (4, -18), (-4, -18)], "#9be8e0", 0.9)
    p.poly([(-50, -54), (50, -54), (52, -43), (-52, -43)], p.box(tone(STONE, 0.55), tone(STONE, -0.05), way="v"), 4)
    tuft(p, -46, -3, 11, LEAF)
    for x in (-32, 0, 32):
        p.blob([(x - 12, -64), (x + 12, -64), (x + 8, -54), (x, -52), (x - 8, -54)], p.lin(x - 12, 0, x + 12, 0, "#e09468", "#c9764a", "#8f4f30"))
        p.oval(x, -64, 12, 3.4, "#e6a47c")
        p.oval(x, -64, 9, 2.2, "#4a2d35")
    p.save()


def oddments():
    for name, colour in (("Earth_Ready", "#f2ead8"), ("Sand_Ready", "#ecd091")):
        # Earth is pale because the game tints it
        p = Pic(name, 120, 56)
        p.blob([(-54, -18), (-30, -38), (6, -44), (36, -34), (54, -16), (24, -5), (-28, -5)], p.box(tone(colour, 0.4), colour, tone(colour, -0.2)))
        for _ in range(9):
            x = p.rng.uniform(-38, 38)
            p.oval(x, -14 - p.rng.random() * (24 - abs(x) * 0.4), 3, 2, tone(colour, -0.25), 0.7)
        p.save()
    for name, source in (("apple", "apple_resource"), ("dough", "dough_resource"), ("rhubarb", "rhubarb_resource"), ("rib", "ribpiece")):
        p = Pic(name, 32, 32)
        p.stamp(item(source), 0, -1, 0.66)
        p.save()
    p = Pic("statuemask", 130, 60)
    for x, y, r in ((-44, -22, 19), (-18, -28, 22), (12, -28, 22), (42, -22, 19), (-30, -12, 16), (0, -12, 18), (30, -12, 16)):
        p.soft(x, y, r * 1.3, r, ("#e0cba0", 0.95), ("#cfb587", 0.8), ("#cfb587", 0))
    p.save("effects")
    portal()
    wispAltar()


if __name__ == "__main__":
    for frame in (1, 2, 3):
        waterWheel(frame)
    halfWheel()
    woods()
    charred()
    burnt()
    krakenGarden()
    for name in ("mural", "mural_filled", "mural_primer", "mural_red", "mural_blue", "mural_green", "mural_full"):
        muralPart(name)
    digging()
    observatory()
    reservoir()
    spots()
    pets()
    oddments()
