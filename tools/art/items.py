"""Everything that is gathered, crafted or carried: one row an item, drawn in a field of 48 by 48."""
import math

from brush import Pic, curve, poly, tone
from creatures import eye, fish
from huts import num1
from nature import crystal
from quest import BONE, bone, crate, gem, husk
from stuff import *

GLASS = "#bfe9ee"


# Shapes that several items share

def flask(p, colour, round_=True, x=0, y=-4, k=1.0):
    """A corked bottle with something glowing in it."""
    w, h = (15 * k, 26 * k) if round_ else (10 * k, 28 * k)
    p.blob([(x - w * 0.6, y), (x - w, y - h * 0.32), (x - w * 0.72, y - h * 0.7), (x - 4 * k, y - h * 0.86), (x + 4 * k, y - h * 0.86), (x + w * 0.72, y - h * 0.7), (x + w, y - h * 0.32), (x + w * 0.6, y)],
           p.box("#f2fdff", GLASS, "#8fc4d0"), 0.85)
    p.poly([(x - 4 * k, y - h * 1.22), (x + 4 * k, y - h * 1.22), (x + 4 * k, y - h * 0.8), (x - 4 * k, y - h * 0.8)], p.box("#f2fdff", GLASS, way="h"), 1, 0.9)
    p.blob([(x - w * 0.56, y - 1.6), (x - w * 0.87, y - h * 0.3), (x - w * 0.72, y - h * 0.56), (x, y - h * 0.5), (x + w * 0.72, y - h * 0.56), (x + w * 0.87, y - h * 0.3), (x + w * 0.56, y - 1.6)],
           p.box(tone(colour, 0.45), colour, tone(colour, -0.25)))
    p.oval(x, y - h * 0.53, w * 0.7, 2.2 * k, tone(colour, 0.6))
    for dx, dy, r in ((3, 0.2, 1.7), (-2, 0.32, 1.2), (5, 0.38, 1)):
        p.oval(x + dx * k, y - h * dy, r * k, r * k, "#ffffff", 0.6)
    p.oval(x - w * 0.55, y - h * 0.45, 1.8 * k, 4.4 * k, "#ffffff", 0.8, 14)
    p.poly([(x - 4.6 * k, y - h * 1.36), (x + 4.6 * k, y - h * 1.36), (x + 4 * k, y - h * 1.12), (x - 4 * k, y - h * 1.12)], p.box("#d9a869", "#9a6c46"), 1.4)


def powder(p, colour, grains=True):
    p.blob([(-20, -5), (-12, -15), (-2, -26), (5, -25), (13, -14), (20, -5), (10, -3), (-10, -3)], p.box(tone(colour, 0.4), colour, tone(colour, -0.28)))
    p.blob([(-11, -14), (-2, -24), (1, -22), (-6, -12)], tone(colour, 0.65), 0.6)
    if grains:
        for _ in range(9):
            x = p.rng.uniform(-14, 14)
            p.oval(x, -5 - p.rng.random() * (17 - abs(x)), 1.1, 1, tone(colour, p.pick(0.6, -0.35)))
        for x in (-21, 22):
            p.oval(x, -4, 1.5, 1.2, colour)


def lumps(p, colour, shine=0.0, spots=((-9, -4, 20, 16), (10, -4, 19, 15), (0, -14, 20, 16))):
    for x, y, w, h in spots:
        stone(p, x, y, w, h, colour)
    if shine:
        for x, y in ((-12, -14), (9, -12), (1, -25)):
            p.oval(x, y, 2, 1.4, "#ffffff", shine)


def paint(p, colour):
    p.blob([(-15, -4), (-17, -20), (-14, -27), (14, -27), (17, -20), (15, -4), (0, -2)], p.box("#f0cfa2", "#c98f5a", "#8a5a3a", way="h"))
    p.oval(0, -27, 15, 5, "#e6bd8a")
    p.oval(0, -26.6, 12, 3.7, p.box(tone(colour, 0.4), colour, way="v"))
    p.blob([(-13, -26), (-9, -22), (-9, -14), (-5, -12), (-4, -20), (2, -22), (4, -16), (7, -17), (8, -24), (4, -25)], colour)
    plank(p, (4, -27), (16, -42), 3.4, tone(WOOD, 0.25), False)


def shard(p, colour):
    p.poly([(-16, -8), (-12, -36), (4, -43), (17, -30), (14, -7), (0, -4)], p.box("#ffffff", tone(colour, 0.3), colour), 3, 0.92)
    p.poly([(-12, -34), (3, -41), (-6, -18), (-13, -14)], "#ffffff", 2, 0.55)
    p.lines([[(6, -34), (10, -12)], [(-1, -8), (8, -20)]], "#ffffff", 1.5, 0.6)


def bloom(p, colour, shape, heart=GLOW):
    p.brush([(0, -2), (2, -12), (0, -24)], [3, 3, 2.4], "#5f9a45")
    leaf(p, 0, -7, 16, 8, -150, "#5fa04e")
    leaf(p, 0, -9, 16, 8, -28, "#5fa04e")
    if shape == "rose":
        for r, t, dx in ((12, -0.15, 0), (9.6, 0.02, -0.6), (7, -0.12, 0.6), (4.4, 0.12, 0), (2, -0.35, 0)):
            p.oval(dx, -29, r, r * 0.94, p.ball(tone(colour, t)))
    elif shape == "lily":
        for i in range(6):
            a = i * 1.047 + 0.52
            leaf(p, 0, -28, 18, 8, math.degrees(a), colour, False)
            p.oval(math.cos(a) * 9, -28 + math.sin(a) * 9, 1, 1, "#8a3a2c")
        p.lines([[(0, -28), (-4, -35)], [(0, -28), (4, -35)], [(0, -28), (0, -37)]], heart, 1.3)
    elif shape == "lotus":
        for t, l in ((-170, 17), (-10, 17), (-145, 18), (-35, 18), (-120, 19), (-60, 19), (-90, 20)):
            leaf(p, 0, -20, l, 9, t, tone(colour, p.j(0.1)), False)
        p.oval(0, -22, 5, 3, heart)
    else:
        for i in range(5):
            leaf(p, 0, -28, 16, 11, i * 72 - 90, colour, False)
        p.oval(0, -28, 5.5, 6, p.ball(heart))
        p.oval(0, -26.5, 2, 2.6, tone(heart, -0.5))


def pie(p, crust, filling, cooked):
    p.oval(0, -9, 21, 7, p.box("#c3ccd2", "#7d8894", way="v"))
    c = crust if cooked else "#f2dcae"
    p.blob([(-19, -10), (-16, -19), (0, -25), (16, -19), (19, -10), (0, -6)], p.ball(c, 0.4, 0.25))
    for i in range(9):
        a = math.pi * (0.04 + 0.92 * i / 8)
        p.oval(math.cos(a) * 18, -11 + math.sin(a) * 4.4, 3.2, 2.7, p.ball(tone(c, -0.06)))
    for x in (-6, 0, 6):
        p.brush([(x, -21), (x + 1, -16)], [2.6, 1.6], filling)
    if cooked:
        for x in (-8, 4):
            p.line([(x, -27), (x + 3, -32), (x - 1, -38), (x + 2, -44)], "#ffffff", 2, 0.7)


def log(p, colour, k=1.0):
    p.poly([(-21, -17), (13, -22), (13, -6), (-21, -3)], p.box(tone(colour, 0.3), colour, tone(colour, -0.35), way="v"), 5)
    p.oval(13, -14, 6, 8.4, tone(colour, 0.55))
    p.line(None, tone(colour, 0.05), 1.2, 1, "M9.6 -14a3.4 4.6 0 1 0 6.8 0a3.4 4.6 0 1 0 -6.8 0z")
    p.lines([[(-16, -13), (-2, -15)], [(-12, -8), (6, -11)]], tone(colour, -0.3), 1.1, 0.6)


def sack(p, colour, top):
    p.blob([(-15, -3), (-18, -16), (-11, -28), (11, -28), (18, -16), (15, -3)], p.ball("#d9b27a"))
    p.oval(0, -28, 12, 4.6, "#ecd2a0")
    p.blob([(-9, -28), (-4, -34), (4, -34), (9, -28), (0, -26)], p.box(tone(top, 0.3), top))
    if colour == STONE:
        p.poly([(-7, -17), (7, -17), (7, -7), (-7, -7)], colour, 2)
    else:
        leaf(p, -5, -7, 15, 9, -50, colour)


def wave(p, x, y, w):
    p.lines([[(x - w, y), (x - w / 2, y - 3), (x, y), (x + w / 2, y - 3), (x + w, y)]], "#ffffff", 1.8, 0.8)


# The rows

def water(p):
    p.fill(curve([(0, -44), (9, -29), (15, -17), (10, -6), (0, -3), (-10, -6), (-15, -17), (-9, -29)]), p.box("#c9f5f5", "#4fb8d8", "#2278a8"))
    p.oval(-6, -17, 3, 6, "#ffffff", 0.8, 15)


def fireItem(p):
    glow(p, 0, -21, 23, FIRE, 0.45)
    flame(p, 0, -3, 42, 0.03)


def air(p):
    """Three gusts that curl at their ends."""
    for pts, w in (([(-20, -31), (-4, -33), (9, -33), (15, -39), (9, -44), (4, -39)], 4.6), ([(-21, -20), (0, -22), (16, -22), (21, -28), (17, -33), (12, -30)], 5.4), ([(-14, -10), (0, -11), (9, -10), (13, -5), (8, -2), (5, -5)], 4.2)):
        pts = [(x * 0.86, y * 0.86 - 3.6) for x, y in pts]
        p.line([(x + 0.6, y + 1.2) for x, y in pts], "#7fc4dc", w)
        p.line(pts, "#ffffff", w * 0.82)


def ropeItem(p):
    for i in range(4):
        y = -8 - i * 5.6
        w = 17 - (i % 2) * 1.5
        rope(p, [(-w, y), (-w * 0.5, y + 4), (w * 0.5, y + 4), (w, y), (w * 0.4, y - 3.4)], 5)
    rope(p, [(14, -24), (20, -30), (16, -38)], 4)


def firefly(p):
    glow(p, 0, -20, 22, "#e8ff8a", 0.7)
    p.blob([(-12, -6), (-13, -27), (-8, -32), (8, -32), (13, -27), (12, -6), (0, -4)], p.box("#f2fdff", GLASS, "#9bc9d2"), 0.65)
    p.poly([(-9, -38), (9, -38), (9, -31), (-9, -31)], p.box("#d9a869", "#9a6c46"), 2)
    for x, y in ((-4, -14), (5, -20), (-2, -25)):
        glow(p, x, y, 7, "#f4ff9a", 1)
        p.oval(x, y, 2, 2, "#fbffd0")
    p.oval(-8, -19, 1.6, 6, "#ffffff", 0.8)


def shell(p):
    p.blob([(0, -4), (-10, -8), (-19, -24), (-13, -37), (0, -41), (13, -37), (19, -24), (10, -8)], p.box("#fff0e6", "#f7b6a0", "#d8806f"))
    p.lines([[(0, -7), (x, y)] for x, y in ((-14, -25), (-8, -35), (0, -38), (8, -35), (14, -25))], "#c9705f", 1.6, 0.7)
    p.blob([(-7, -7), (0, -3), (7, -7), (0, -10)], "#e8967f")


def pearl(p):
    p.blob([(-20, -12), (-10, -4), (10, -4), (20, -12), (0, -16)], p.box("#e6d0dc", "#a98aa0", way="v"))
    p.blob([(-20, -14), (-16, -32), (0, -42), (16, -32), (20, -14), (0, -22)], p.box("#f5e6ee", "#c9a5bb"))
    p.lines([[(0, -24), (x, y)] for x, y in ((-12, -30), (0, -38), (12, -30))], "#a98aa0", 1.3, 0.6)
    p.oval(0, -15, 7.5, 7.5, p.ball("#f7f2fa", 0.2, 0.18))
    p.oval(-2.6, -18, 2, 1.6, "#ffffff")


def amber(p):
    p.blob([(-13, -5), (-17, -20), (-7, -37), (8, -39), (17, -23), (13, -6), (0, -3)], p.box("#ffe9a0", "#f0a63c", "#b8602a"), 0.95)
    p.oval(1, -18, 4.4, 3, "#6a3a24")
    p.oval(-3, -19, 2.4, 2, "#6a3a24")
    p.lines([[(0, -15), (-3, -11)], [(3, -15), (5, -11)], [(0, -21), (-2, -25)], [(3, -21), (6, -24)]], "#6a3a24", 1.1)
    p.oval(-8, -26, 2.4, 6, "#ffffff", 0.7, 18)


def apple(p):
    p.blob([(0, -33), (-12, -34), (-18, -21), (-11, -6), (0, -6), (11, -6), (18, -21), (12, -34)], p.ball("#e8484a", 0.5, 0.35))
    p.line([(0, -31), (1, -38), (4, -42)], BARK, 2.6)
    leaf(p, 2, -37, 14, 8, -20, "#6fae4e")
    p.oval(-8, -25, 3, 5, "#ffffff", 0.6, 20)


def rhubarb(p):
    for dx, t in ((-8, -104), (0, -88), (8, -72)):
        a = math.radians(t)
        p.brush([(dx * 0.4, -3), (dx * 0.4 + math.cos(a) * 14, -3 + math.sin(a) * 14), (dx * 0.4 + math.cos(a) * 26, -3 + math.sin(a) * 26)], [6, 5.4, 4], p.box("#ff9a9a", "#d8404f"))
        leaf(p, dx * 0.4 + math.cos(a) * 23, -3 + math.sin(a) * 23, 18, 16, t, "#5fa04e")
    p.line([(-7, -11), (0, -9), (7, -11)], STRAW, 2.6)


def strawberries(p):
    for x, y, k in ((9, -17, 0.85), (-8, -14, 1)):
        p.blob([(x - 11 * k, y - 7 * k), (x, y - 11 * k), (x + 11 * k, y - 7 * k), (x + 5 * k, y + 8 * k), (x, y + 11 * k), (x - 5 * k, y + 8 * k)], p.ball("#e8404a", 0.45))
        for a, b in ((-5, -3), (3, -4), (-1, 2), (5, 2), (1, 7)):
            p.oval(x + a * k, y + b * k, 0.9, 1.2, GLOW)
        for t in (-160, -120, -60, -20):
            leaf(p, x, y - 10 * k, 8 * k, 4 * k, t + 40, "#6fae4e", False)


def blueberries(p):
    for x, y in ((-11, -12), (10, -11), (0, -9), (-5, -22), (7, -22)):
        p.oval(x, y, 8, 8, p.ball("#5f6fd0", 0.4, 0.35))
        p.oval(x + 0.5, y - 4, 2.6, 1.6, "#3a3f8a")
    leaf(p, 0, -28, 14, 8, -150, "#5fa04e")
    leaf(p, 2, -28, 14, 8, -35, "#5fa04e")


def grassItem(p):
    for i in range(9):
        x = (i - 4) * 1.6
        p.brush([(x, -4), (x * 2, -22), (x * 4.4, -38 + abs(i - 4) * 2)], [3, 3.4, 0.6], tone("#7db85a", (i % 3 - 1) * 0.18), steps=1)
    p.line([(-8, -13), (0, -11), (8, -13)], STRAW, 3.4)


def sageItem(p):
    for i in range(7):
        leaf(p, (i - 3) * 1.4, -5, 30 - abs(i - 3) * 3, 10, -90 + (i - 3) * 17, tone("#8fb39a", (i % 3 - 1) * 0.16))
    p.line([(-7, -10), (0, -8), (7, -10)], STRAW, 3.4)


def herbPaste(p):
    paint(p, "#7fae5a")
    leaf(p, 2, -22, 17, 9, -50, "#8fb39a")


def vineItem(p):
    p.line([(-16, -8), (-4, -18), (-14, -30), (2, -38), (14, -28), (4, -16), (16, -6)], "#5f8a3a", 4)
    p.line([(-16, -9), (-4, -19), (-14, -31), (2, -39), (14, -29), (4, -17), (16, -7)], "#a9c860", 1.4)
    for x, y, t in ((-10, -13, 200), (-12, -25, 160), (-6, -35, -120), (9, -34, -30), (10, -22, 30), (10, -11, 60)):
        leaf(p, x, y, 12, 8, t, "#6fae4e")


def dough(p):
    p.blob([(-19, -7), (-15, -20), (-4, -27), (9, -25), (19, -14), (17, -5), (0, -3)], p.ball("#f2dcae", 0.5, 0.2))
    p.lines([[(-7, -17), (0, -14), (6, -18)], [(3, -9), (10, -11)]], "#cfae78", 1.8, 0.7)


def bricks(p):
    for x, y in ((-10, -4), (10, -4), (0, -15)):
        p.poly([(x - 10, y - 10), (x + 9, y - 10), (x + 9, y), (x - 10, y)], p.box("#eeb08c", "#cf8156", "#9a5540"), 2.5)


def squirrelFood(p):
    dish_ = p.box("#9be8e0", TEAL)
    p.blob([(-19, -16), (-13, -4), (13, -4), (19, -16)], dish_)
    p.oval(0, -16, 19, 5.4, "#6fc4c0")
    for x, y, c in ((-9, -19, "#a86a3c"), (0, -20, "#c98f4a"), (9, -19, "#a86a3c"), (-4, -25, "#c98f4a"), (5, -26, "#8a5a33")):
        p.oval(x, y, 5.6, 6, p.ball(c, 0.45))
        p.oval(x, y - 4, 4.6, 2.2, tone(c, -0.4))


def metal(p):
    for x, y in ((-9, -4), (9, -4), (0, -16)):
        p.poly([(x - 7, y - 11), (x + 8, y - 11), (x + 12, y), (x - 11, y)], p.box("#eef3f6", "#a3b0bb", "#66717f"), 2)
        p.line([(x - 5, y - 9), (x + 6, y - 9)], "#ffffff", 1.5, 0.8)


def concentrate(p):
    glow(p, 0, -22, 23, "#d9a8ff", 0.6)
    flask(p, "#a35fe0")
    for x, y in ((-17, -32), (16, -36), (18, -14)):
        p.poly([(x, y - 4), (x + 1, y - 1), (x + 4, y), (x + 1, y + 1), (x, y + 4), (x - 1, y + 1), (x - 4, y), (x - 1, y - 1)], "#fff3cf", 0.3)


def forgeBucket(p):
    glow(p, 0, -24, 22, FIRE, 0.6)
    p.line([(-15, -24), (0, -43), (15, -24)], "#4a5260", 2.4)
    p.poly([(-16, -25), (16, -25), (11, -4), (-11, -4)], p.box("#a9b3bf", "#6a7583", "#3f4754", way="h"), 4)
    p.oval(0, -25, 16, 5, "#c3ccd6")
    p.oval(0, -24.6, 13, 3.7, p.box(GLOW, "#f0642e", way="v"))
    p.blob([(6, -23), (11, -23), (10, -13), (7, -12)], "#ff8a3d")


def eggs(p):
    for x, y, t in ((-9, -14, -14), (10, -13, 14), (0, -17, 0)):
        p.oval(x, y, 9, 12, p.ball("#e9f2d0", 0.5, 0.22), 1, t)
        for dx, dy in ((-3, -4), (3, 1), (-1, 6)):
            p.oval(x + dx, y + dy, 1.7, 1.9, "#8fb45a")


def bulb(p):
    glow(p, 0, -28, 22, GLOW, 0.75)
    p.blob([(-5, -16), (-13, -27), (-9, -40), (0, -44), (9, -40), (13, -27), (5, -16)], p.rad(0, -30, 17, "#fffbe0", "#ffe48a", "#f5bb55"))
    p.lines([[(-4, -18), (-4, -28), (0, -24), (4, -28), (4, -18)]], "#e08a3a", 1.5)
    p.poly([(-6, -17), (6, -17), (5, -6), (-5, -6)], p.box("#dfe6ea", "#7d8894", way="h"), 2)
    p.lines([[(-5, -13), (5, -12)], [(-5, -9), (5, -8)]], "#66717f", 1.2)


def bamboo(p):
    for x, top, c in ((-9, -38, "#8fb45a"), (0, -43, "#a9c860"), (9, -36, "#7fa84e")):
        p.poly([(x - 4, top), (x + 4, top), (x + 4, -3), (x - 4, -3)], p.box(tone(c, 0.4), c, tone(c, -0.3), way="h"), 1.6)
        p.lines([[(x - 4, y), (x + 4, y)] for y in (top + 11, top + 22)], tone(c, -0.4), 1.8)
        p.oval(x, top, 4, 1.5, tone(c, 0.6))
    rope(p, [(-14, -15), (0, -12), (14, -15)], 3.6)


def cotton(p):
    p.brush([(0, -3), (-2, -14), (0, -22)], [3, 3, 3], "#8a5f43")
    for x, y, r in ((-9, -24, 9), (9, -24, 9), (0, -33, 10), (0, -22, 9)):
        p.oval(x, y, r, r * 0.95, p.box("#ffffff", "#e3e6ef"))
    for t in (-165, -15, 120, 60):
        leaf(p, 0, -16, 13, 6, t, "#9a7a50", False)


def softPot(p, hard):
    c = "#c9764a" if hard else "#e0b090"
    pot(p, 0, -3, 34, 36, c, CLOTH if hard else None)
    if not hard:
        p.lines([[(-9, -13), (-3, -11)], [(3, -21), (9, -20)]], tone(c, -0.3), 1.6, 0.6)


def mirror(p, polished):
    p.oval(0, -23, 18, 20, p.box("#e6bd7a", "#a8743a"))
    p.oval(0, -23, 14, 16, p.box("#f5ffff", "#9fd6e6", "#6fa9c8") if polished else p.box("#b3b9b6", "#8b918f", "#6f7675"))
    if polished:
        p.lines([[(-7, -27), (1, -35)], [(-6, -19), (7, -32)]], "#ffffff", 2.6, 0.9)
    else:
        for x, y, w in ((-4, -27, 6), (5, -20, 5), (-3, -14, 4)):
            p.oval(x, y, w, w * 0.5, "#767d7a", 0.8, 25)


def boomStick(p):
    with p.group(0, -20, 24):
        p.poly([(-7, -17), (7, -17), (7, 15), (-7, 15)], p.box("#ff9a88", "#d8453f", "#8f2f3a", way="h"), 2.4)
        p.lines([[(-7, -8), (7, -8)], [(-7, 7), (7, 7)]], CLOTH, 2.4)
        p.line([(0, -17), (3, -22), (-1, -26)], "#d8b377", 2)
    glow(p, 10, -43, 9, FIRE, 0.9)
    p.oval(10, -43, 2.6, 2.6, "#fff3cf")


def drySpell(p):
    p.poly([(-15, -38), (13, -40), (15, -8), (-13, -6)], p.box("#fbf0d6", "#e0c290"), 2)
    for y in (-39, -7):
        p.line([(-17, y), (17, y - 1)], "#c9965a", 5)
    p.oval(0, -23, 6.4, 6.4, p.ball(GLOW))
    p.lines([[(math.cos(a) * 8.6, -23 + math.sin(a) * 8.6), (math.cos(a) * 11.6, -23 + math.sin(a) * 11.6)] for a in (i * 0.785 for i in range(8))], "#e0863a", 2)


def lavastone(p):
    glow(p, 0, -22, 23, "#ff7a3d", 0.5)
    p.poly([(-14, -6), (-18, -21), (-8, -39), (7, -41), (18, -25), (14, -6), (0, -3)], p.box("#ff9a6a", "#c23a3a", "#6a1f3a"), 4)
    p.poly([(-8, -39), (7, -41), (2, -27), (-9, -24)], "#ffc48a", 1.5, 0.9)
    p.poly([(-18, -21), (-9, -24), (0, -4), (-14, -6)], "#e0553f", 1.5, 0.8)
    p.lines([[(-8, -23), (2, -27), (16, -24)], [(2, -27), (7, -39)], [(-8, -23), (0, -6)]], GLOW, 1.5, 0.9)
    p.oval(-7, -33, 2.6, 1.8, "#ffffff", 0.9)


def techpoints(p):
    glow(p, 0, -23, 23, "#8fe0f0", 0.5)
    for i in range(8):
        with p.group(0, -23, i * 45):
            p.poly([(-4, -20), (4, -20), (5, -12), (-5, -12)], "#2f8fb8", 1.4)
    p.oval(0, -23, 15.5, 15.5, p.box("#9be8f5", "#3fa6c8", "#1e6f96"))
    p.oval(0, -23, 9.6, 9.6, "#fff6d8")
    p.fill("M0 -31.5Q-6.4 -31 -6.4 -25Q-6 -21 -3 -19.4L-3 -16.6L3 -16.6L3 -19.4Q6 -21 6.4 -25Q6.4 -31 0 -31.5z", p.box(GLOW, "#f0a63c"))


def food(p):
    basket(p, 0, -4, 38, 19)
    for x, y, c, r in ((-11, -26, "#9a6238", 8), (11, -26, "#e8484a", 7.5), (0, -29, "#f0a63c", 8.5), (5, -37, "#8fb04a", 6)):
        p.oval(x, y, r, r, p.ball(c, 0.45))
    leaf(p, -2, -37, 12, 6, -130, "#6fae4e")
    basket(p, 0, -4, 38, 17)


def coconuts(p):
    for x, y in ((-10, -12), (10, -12), (0, -24)):
        p.oval(x, y, 10.5, 10.5, p.ball("#9a6238", 0.45, 0.4))
        for dx, dy in ((-2, -2), (2, -2), (0, 1.6)):
            p.oval(x + dx + 2, y + dy + 1, 1.1, 1.1, "#4a2d2a")


def crops(p):
    basket(p, 0, -4, 34, 16)
    for x, c in ((-10, "#f0903a"), (0, "#ffe58f"), (10, "#f0903a")):
        p.blob([(x - 5, -20), (x - 4, -30), (x, -34), (x + 4, -30), (x + 5, -20)], p.ball(c))
        leaf(p, x, -32, 10, 5, -110 + x * 3, "#6fae4e", False)
    basket(p, 0, -4, 34, 14)


def mushrooms(p):
    for x, y, k, c in ((9, -4, 0.8, "#e8a05a"), (-6, -4, 1.1, "#e0554a")):
        p.poly([(x - 4 * k, y - 15 * k), (x + 4 * k, y - 15 * k), (x + 5 * k, y), (x - 5 * k, y)], p.box("#ffffff", "#e8d2b0", way="h"), 3)
        p.blob([(x - 14 * k, y - 13 * k), (x - 9 * k, y - 25 * k), (x, y - 29 * k), (x + 9 * k, y - 25 * k), (x + 14 * k, y - 13 * k), (x, y - 11 * k)], p.ball(c, 0.4))
        for dx, dy in ((-6, -19), (3, -23), (7, -16), (-1, -16)):
            p.oval(x + dx * k, y + dy * k, 2.2 * k, 1.7 * k, "#ffffff", 0.9)


def cog(p, x, y, r, colour="#c98f4a"):
    for i in range(8):
        with p.group(x, y, i * 45 + 10):
            p.poly([(-r * 0.2, -r * 1.28), (r * 0.2, -r * 1.28), (r * 0.26, -r * 0.8), (-r * 0.26, -r * 0.8)], tone(colour, -0.1), 1.2)
    p.oval(x, y, r, r, p.ball(colour))
    p.oval(x, y, r * 0.38, r * 0.38, tone(colour, -0.55))
    p.line(None, tone(colour, 0.4), 1.5, 0.7, "M%s %sa%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % tuple(num1(v) for v in (x - r * 0.68, y, r * 0.68, r * 0.68, r * 1.36, r * 0.68, r * 0.68, -r * 1.36)))


def idol(p, sun):
    c = "#f0b33c" if sun else "#a9b8dc"
    if sun:
        for i in range(10):
            with p.group(0, -23, i * 36):
                p.poly([(-4, -14), (0, -22), (4, -14)], tone(c, -0.12), 1)
        p.oval(0, -23, 14.5, 14.5, p.ball(c, 0.5, 0.3))
        p.lines([[(-7, -26), (-4.5, -28), (-2, -26)], [(2, -26), (4.5, -28), (7, -26)], [(-5, -19), (0, -16), (5, -19)]], "#8a4a2c", 2)
    else:
        p.blob([(6, -42), (-10, -38), (-18, -23), (-10, -8), (6, -4), (14, -8), (0, -14), (-4, -23), (0, -32), (14, -38)], p.box("#f2f6ff", c, "#6f80b5"))
        p.lines([[(-13, -26), (-10.5, -28), (-8, -26)], [(-10, -17), (-7, -15), (-5, -17)]], "#3f4a78", 1.8)
        p.poly([(11, -30), (12.4, -25.4), (17, -24), (12.4, -22.6), (11, -18), (9.6, -22.6), (5, -24), (9.6, -25.4)], "#fff3b0", 0.4)


def honeycomb(p):
    p.blob([(-18, -8), (-19, -28), (-8, -41), (10, -41), (19, -27), (17, -9), (0, -4)], p.ball("#f0b33c", 0.45, 0.25))
    for r in range(4):
        for i in range(3):
            x, y = -9 + i * 9 + (r % 2) * 4.5, -33 + r * 7.6
            if abs(x) < 14:
                p.poly([(x + math.cos(a) * 4, y + math.sin(a) * 4) for a in (i2 * 1.047 + 0.52 for i2 in range(6))], "#c9782c", 0.8, 0.85)
                p.oval(x - 0.8, y - 0.8, 1.8, 1.4, "#ffd98a", 0.8)
    p.blob([(6, -8), (12, -8), (11, 0), (8, -0.5)], "#f5bb45")


def telescope(p):
    with p.group(0, -21, -30):
        for x, w, h, c in ((-19, 13, 7, "#e0a43a"), (-7, 14, 9, "#b5782f"), (6, 15, 12, "#e0a43a")):
            p.poly([(x, -h / 2), (x + w, -h / 2 - 0.8), (x + w, h / 2 + 0.8), (x, h / 2)], p.box(tone(c, 0.55), c, tone(c, -0.35), way="v"), 1.6)
        p.oval(21, 0, 2.4, 6.6, "#bfe9f5")


def waterFilter(p):
    p.poly([(-13, -36), (13, -36), (11, -4), (-11, -4)], p.box("#f5fdff", GLASS, "#9bc9d2", way="h"), 4, 0.9)
    for y, c in ((-34, "#ffffff"), (-26, "#f0b33c"), (-18, "#6a5a5a"), (-10, "#e8cd92")):
        p.poly([(-11.6, y), (11.6, y), (11, y + 7), (-11, y + 7)], c, 1.5, 0.9)
    p.poly([(-15, -40), (15, -40), (15, -34), (-15, -34)], p.box(tone(WOOD, 0.3), WOOD), 2)


def wheelCentre(p):
    p.oval(0, -22, 18, 18, p.ball("#8d99a6", 0.5, 0.35))
    for i in range(6):
        a = i * 1.047
        p.oval(math.cos(a) * 12, -22 + math.sin(a) * 12, 2.8, 2.8, "#4a5260")
    p.oval(0, -22, 6, 6, "#3f4754")
    p.oval(-8, -30, 4, 2.4, "#ffffff", 0.6, -35)


def pipe(p):
    p.line([(-17, -10), (0, -12), (4, -26), (15, -33)], "#4f5a68", 11)
    p.line([(-17, -11), (-1, -13), (3, -27), (14, -34)], "#93a0ae", 7.5)
    p.line([(-16, -13), (-3, -15), (0, -27), (12, -36)], "#e3eaef", 2)
    for x, y in ((-18, -10), (15, -34)):
        p.oval(x, y, 4, 7, "#66717f", 1, 0 if x < 0 else -30)
        p.oval(x, y, 2.2, 4.2, "#2f3642", 1, 0 if x < 0 else -30)


def pin(p):
    with p.group(0, -22, 35):
        p.poly([(-3.6, -12), (3.6, -12), (2.6, 18), (0, 21), (-2.6, 18)], p.box("#eef3f6", "#9aa7b3", "#5f6b78", way="h"), 1)
        p.oval(0, -14, 8.5, 5, p.ball("#aab6c1", 0.6))


def broken(p, whole):
    k = 0
    for i in range(8 if whole else 5):
        x, y = -15 + i * 4.3, -14 - i * 2.6
        p.oval(x + (1 if i % 2 else -1), y + (2.4 if i % 2 else -2.4), 5, 4.3, p.ball("#d8a05a" if i % 2 else "#e8c07a"))
    if whole:
        p.oval(-17, -13, 3, 4, CORAL)
        flower(p, 2, -26, 9, "#f3a6cf")
        flower(p, -10, -18, 7, "#ffffff")
    else:
        p.lines([[(7, -26), (13, -30)], [(7, -25), (14, -26)], [(6, -23), (13, -21)], [(-17, -13), (-21, -9)], [(-17, -13), (-22, -14)]], "#d8a05a", 2)


def strawItem(p):
    for i in range(11):
        x = (i - 5) * 1.3
        p.line([(x * 2.2, -4), (x * 0.9, -20), (x * 2.6, -40 + abs(i - 5))], tone(STRAW, (i % 3 - 1) * 0.22), 2.4)
    rope(p, [(-7, -20), (0, -18), (7, -20)], 4)


def branches(p):
    for a, b in (((-18, -6), (14, -30)), ((-12, -4), (18, -18)), ((-18, -14), (6, -38))):
        p.line([a, b], "#7d6a5c", 4.4)
        p.line([(a[0] - 0.5, a[1] - 1), (b[0] - 0.5, b[1] - 1)], "#b3a08e", 1.8)
    p.lines([[(2, -21), (2, -32)], [(8, -14), (14, -10)], [(-6, -26), (-12, -32)]], "#7d6a5c", 2.4)


def ironOre(p):
    lumps(p, "#857a92")
    for x, y in ((-13, -12), (7, -9), (-2, -24), (12, -14), (4, -20)):
        p.oval(x, y, 2.6, 2, "#f0b98a")


def damWood(p):
    """All the logs of the dam, as somebody carries them."""
    for x, y, colour in ((-3, -20, "#b8804f"), (3, -12, "#8f5f43"), (-2, -2, "#a66b3f")):
        p.add(f'<g transform="translate({x} {y})scale(.8 .74)">')
        log(p, colour)
        p.add("</g>")


def fallenTree(p):
    log(p, "#9a6a48")
    leaf(p, -4, -20, 13, 7, -110, "#6fae4e")


def caught(p, colour):
    p.add('<g transform="translate(0 -21)rotate(-18)scale(.74)">')
    fish(p, colour)
    p.add("</g>")


ITEMS = {
    # Gathered
    "water_resource": water, "fire_resource": fireItem, "air_resource": air,
    "coal_resource": lambda p: lumps(p, "#4a4656", 0.7), "charcoal_resource": lambda p: [plank(p, (-17, -8 - i * 7), (17, -10 - i * 7), 8.5, "#4f4654") for i in range(3)],
    "sand_resource": lambda p: powder(p, "#ecd091"), "clay_resource": lambda p: lumps(p, "#c97f5a"), "stone_resource": lambda p: lumps(p, STONE, 0.5),
    "saltpeter_resource": lambda p: powder(p, "#e8e6f0"), "grass_resource": grassItem, "sage_resource": sageItem, "herbpaste_resource": herbPaste, "vine_resource": vineItem, "apple_resource": apple, "rhubarb_resource": rhubarb,
    "strawberries_resource": strawberries, "blueberries_resource": blueberries, "firefly_resource": firefly, "venom_resource": lambda p: flask(p, "#8fc93a", False),
    "shell_resource": shell, "pearl_resource": pearl, "amber_resource": amber, "bamboo_resource": bamboo, "redwood_resource": lambda p: log(p, "#b8503f"), "cotton_resource": cotton,
    "rose_resource": lambda p: bloom(p, "#e0405a", "rose"), "lotus_resource": lambda p: bloom(p, "#f3a6cf", "lotus"), "tigerlily_resource": lambda p: bloom(p, "#f58a3a", "lily"),
    "blackorchid_resource": lambda p: bloom(p, "#5a4478", "orchid", "#e0a8f0"), "ore_resource": ironOre,
    # Crafted
    "oil_resource": lambda p: flask(p, "#3f3550"), "rope_resource": ropeItem, "fertilizer_resource": lambda p: sack(p, "#6fae4e", "#6a4a38"), "dough_resource": dough, "claybrick_resource": bricks,
    "squirrelfood_resource": squirrelFood, "metal_resource": metal, "glass_resource": lambda p: shard(p, "#8fcfe0"), "greenpaint_resource": lambda p: paint(p, "#5fb04a"),
    "redpaint_resource": lambda p: paint(p, "#e0483f"), "bluepaint_resource": lambda p: paint(p, "#3f83d0"), "magicconcentrate_resource": concentrate, "forgebucket_resource": forgeBucket,
    "minieggs_resource": eggs, "antidote_resource": lambda p: flask(p, "#4fc9a0"), "jumppotion_resource": lambda p: flask(p, "#f58ab0"), "redglass_resource": lambda p: shard(p, "#e0483f"),
    "blueglass_resource": lambda p: shard(p, "#3f83d0"), "yellowglass_resource": lambda p: shard(p, "#efb43c"), "lightbulb_resource": bulb,
    "plantingsoil_resource": lambda p: sack(p, "#8a5a33", "#5a3a2c"), "cement_resource": lambda p: sack(p, STONE, "#b3b7ba"), "claypot_resource": lambda p: softPot(p, True),
    "softpot_resource": lambda p: softPot(p, False), "unpolishedmirror_resource": lambda p: mirror(p, False), "finepowder_resource": lambda p: powder(p, "#d0b8e8"),
    "boompowder_resource": lambda p: powder(p, "#5a5060"), "boomstick_resource": boomStick, "dryspell_resource": drySpell,
    # What the village counts
    "lavastone_resource": lavastone, "techpoints_resource": techpoints, "food_resource": food,
    # Carried from place to place
    "coconuts": coconuts, "crops": crops, "mushrooms": mushrooms, "mushroom": mushrooms, "cooked_pie": lambda p: pie(p, "#e0a050", "#d8404f", True), "fish_pie": lambda p: pie(p, "#c98f4a", "#5f8fa8", True),
    "uncooked_pie": lambda p: pie(p, "#f2dcae", "#e88a8a", False), "fish": lambda p: caught(p, "#e8936f"), "riverbassfish": lambda p: caught(p, "#6fa8b8"),
    "cogpiece": lambda p: cog(p, 0, -22, 15), "sunidol": lambda p: idol(p, True), "moonidol": lambda p: idol(p, False), "honeycomb": honeycomb, "telescope": telescope,
    "polishedmirror": lambda p: mirror(p, True), "waterfilter": waterFilter, "waterWheelCenterPiece": wheelCentre, "leadpipe": pipe, "pin": pin, "braid": lambda p: broken(p, True),
    "brokenbraid": lambda p: broken(p, False), "gardenseeds": lambda p: sack(p, "#6fae4e", "#c98f4a"), "straw": strawItem, "deadbranches": branches, "ribpiece": lambda p: (bone(p, (-16, -8), (12, -34), 8), bone(p, (12, -34), (17, -26), 7)),
    "goldnugget": lambda p: lumps(p, "#f2c14a", 0.9, ((0, -6, 30, 26),)), "goldnuggets": lambda p: lumps(p, "#f2c14a", 0.9), "orepiece": ironOre, "krakenrockdebris": lambda p: lumps(p, "#8a7fa0", 0.4),
    "fallentree": fallenTree, "reservoirpile1": lambda p: log(p, "#a66b3f"), "reservoirpile2": lambda p: log(p, "#b8804f"), "reservoirpile3": lambda p: log(p, "#8f5f43"), "damwood": damWood,
}


if __name__ == "__main__":
    for name, draw in ITEMS.items():
        p = Pic(name, 40, 40, scale=0.84)
        shadow(p, 17, 3.6, strength=0.25)
        draw(p)
        p.save("items")
