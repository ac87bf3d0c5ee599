"""Sun, moon, clouds, volcano and the particles of weather and work."""
import math

from brush import Pic, curve, poly, tone
from stuff import *


def centred(name, size):
    """Small things turn about the middle of their picture."""
    return Pic(name, size, size)


def cloud(n):
    w, h = ((230, 100), (300, 110), (180, 84))[n]
    p = Pic("cloud_%d" % n, w, h)
    clumps = (((-62, -34, 30), (-18, -54, 40), (34, -48, 36), (74, -32, 26)), ((-104, -30, 26), (-60, -48, 34), (-6, -62, 44), (52, -50, 38), (102, -32, 28)), ((-44, -30, 26), (-4, -46, 34), (44, -32, 28)))[n]
    (x0, y0, r0), (x1, y1, r1) = clumps[0], clumps[-1]

    def body(paint, k, dx=0, dy=0, opacity=1):
        for x, y, r in clumps:
            p.oval(x + dx, y + dy, r * k, r * k * 0.92, paint, opacity)
        p.poly([(x0, y0 + dy), (x1, y1 + dy), (x1, y1 + r1 * 0.92 * k + dy), (x0, y0 + r0 * 0.92 * k + dy)], paint, 2, opacity)
        p.oval((x0 + x1) / 2, -44, 40, 26, paint, opacity)

    body("#c4d8e6", 1)
    body("#eef5f9", 0.94, -1, -3)
    for x, y, r in clumps:
        p.oval(x - r * 0.14, y - r * 0.16, r * 0.76, r * 0.68, p.box("#ffffff", "#ffffff", ("#ffffff", 0), way="v"))
    p.save("effects")


def sunAndMoon():
    p = Pic("sun", 200, 200)
    glow(p, 0, -100, 99, "#ffe39a", 0.95)
    p.oval(0, -100, 42, 42, p.rad(-10, -112, 60, "#fffbe0", "#ffe48a", "#ffc04d"))
    p.save("effects")
    p = Pic("moon", 140, 140)
    glow(p, 0, -70, 69, "#dbe7ff", 0.75)
    p.oval(0, -70, 34, 34, p.rad(-10, -80, 50, "#ffffff", "#e9eefa", "#bac6e6"))
    for x, y, r in ((-10, -78, 6), (12, -66, 8), (-6, -54, 4.5), (8, -88, 4)):
        p.oval(x, y, r, r * 0.92, "#b2bfe0", 0.7)
        p.oval(x + 0.8, y + 0.9, r * 0.8, r * 0.72, "#cfd8ee", 0.8)
    p.save("effects")
    p = Pic("star", 12, 12)
    p.poly([(0, -12), (1.3, -7.3), (6, -6), (1.3, -4.7), (0, 0), (-1.3, -4.7), (-6, -6), (-1.3, -7.3)], "#fffbe6", 0.4)
    p.save("effects")


def volcano(awake, burnt=False):
    p = Pic("volcano" + ("_awake" if awake else ""), 560, 330, "volcano")
    rock = "#7d6a74" if not awake else "#6a4f5c"
    if awake:
        glow(p, 8, -300, 110, FIRE, 0.6)
    p.fill(curve([(-278, -2), (-210, -66), (-130, -160), (-78, -258), (-46, -298), (0, -290), (54, -300), (88, -252), (146, -150), (212, -70), (278, -2)], False, 0.9) + "z",
           p.box(tone(rock, 0.35), rock, tone(rock, -0.35)))
    p.fill(curve([(54, -298), (88, -252), (146, -150), (212, -70), (278, -2), (150, -2), (120, -90), (74, -180), (60, -250)], pull=0.8), tone(rock, -0.3), 0.55)
    p.oval(4, -296, 51, 12, "#4a3040" if not awake else p.rad(4, -296, 52, GLOW, FIRE, "#b8432f"))
    for pts, w in (([(-140, -150), (-120, -100), (-134, -50)], 4), ([(-60, -210), (-44, -150), (-56, -90)], 4), ([(120, -150), (132, -96), (170, -50)], 5), ([(-190, -70), (-176, -40)], 4)):
        p.brush(pts, [1, w * 2, 1], tone(rock, -0.3), 0.5)
        p.brush([(x - 7, y) for x, y in pts], [1, w, 1], tone(rock, 0.4), 0.4)
    if awake:
        for pts in ([(-20, -288), (-34, -220), (-14, -160), (-30, -90)], [(30, -288), (44, -236), (36, -190)], [(-34, -220), (-60, -180), (-64, -140)]):
            p.brush(pts, [13, 9, 7, 3], "#e0532f")
            p.brush(pts, [7, 5, 3.5, 1], GLOW)
    p.blob([(-276, -2), (-220, -40), (-150, -30), (-60, -42), (30, -28), (120, -44), (210, -32), (276, -2)], p.box(*(("#6f6464", "#4a3f44") if burnt else ("#8fb45a", "#4e8a47"))))
    for i in range(16):
        x = -240 + i * 32 + p.j(8)
        y = -20 - 12 * math.sin(math.pi * (i + 0.5) / 16) + p.j(4)
        if burnt:
            p.brush([(x, y + 12), (x + p.j(3), y - 8), (x + p.j(6), y - 26)], [5, 3.4, 0.6], "#2f252b")
            p.brush([(x, y - 4), (x + p.pick(-9, 9), y - 15)], [2.6, 0.6], "#2f252b")
        else:
            foliage(p, ((x, y, 13 + p.j(3)),), p.pick("#5b9c4f", "#4a8a5a", "#78a84c"))
    p.save()


def puffs():
    for name, colour, strength in (("smoke", "#8f8a94", 0.75), ("steam", "#ffffff", 0.7), ("dust", "#d9bd8c", 0.75)):
        p = centred(name, 48)
        for x, y, r in ((-7, -22, 13), (8, -25, 14), (0, -31, 12)):
            p.soft(x, y, r * 1.2, r * 1.15, (tone(colour, 0.25), strength), (colour, round(strength * 0.6, 2)), (colour, 0))
        p.save("effects")
    p = centred("softglow", 64)
    glow(p, 0, -32, 32, "#ffffff", 1)
    p.save("effects")


def bits():
    p = Pic("rainsplash", 20, 12)
    # A flat ring with spray above it: dots over a bow would smile at the player.
    p.add('<ellipse cx="0" cy="-3.2" rx="8" ry="2.2" fill="none" stroke="#e8fbff" stroke-width="1.2" opacity="0.9"/>')
    p.lines([[(-2.4, -5), (-4.2, -9)], [(0, -5.4), (0, -11)], [(2.4, -5), (4.2, -9)]], "#e8fbff", 1.2)
    p.save("effects")
    p = centred("sandgrain", 10)
    p.oval(0, -5, 3.4, 2.4, p.ball("#e8c98a"), 0.9)
    p.save("effects")
    # Two eyes tell a wisp from a drop of rain.
    p = centred("wisplight", 48)
    p.soft(0, -23, 23, 23, ("#d8fbff", 1), ("#7fe9ff", 0.6), ("#7fe9ff", 0))
    p.fill(curve([(-8, -20), (-5, -28), (2, -39), (4, -30), (9, -22), (5, -13), (-4, -13)]), "#f6ffff")
    for x in (-2.6, 3.2):
        p.oval(x, -20, 1.5, 2.3, "#1f3a6e")
    p.save("effects")
    # A sleeper's breath, as one draws it
    z = [[(-7, -20), (7, -20)], [(7, -20), (-7, -6)], [(-7, -6), (7, -6)]]
    p = centred("sleepz", 26)
    p.lines(z, "#26305e", 6.4)
    p.lines(z, "#dfe6ff", 3.6)
    p.save("effects")
    # A bank of mist: heaped above, flat below, and thin enough for whatever it lies over.
    p = Pic("mistbank", 420, 130)
    for x, y, w, h in ((0, -34, 206, 30), (-96, -52, 84, 40), (-22, -72, 92, 52), (66, -60, 96, 46), (128, -44, 70, 32)):
        p.soft(x, y, w, h, ("#ffffff", 0.62), ("#f6ebff", 0.56), ("#e2c8fa", 0.36), ("#cba6f0", 0))
    p.save("effects")
    p = centred("spark", 16)
    p.soft(0, -8, 8, 8, (GLOW, 0.9), (FIRE, 0.35), (FIRE, 0))
    p.oval(0, -8, 2.4, 2.4, "#fff6d8")
    p.save("effects")
    # Seen across a bolt; white, so that the bolt's colour tints it.
    p = Pic("lightning", 32, 8)
    p.fill("M-16 -8h32v8h-32z", p.lin(-16, 0, 16, 0, *(("#ffffff", cover) for cover in (0, 0.15, 0.4, 0.6, 1, 0.6, 0.4, 0.15, 0))))
    p.save("effects")
    p = centred("ember", 12)
    p.soft(0, -6, 6, 6, ("#ff7a3d", 0.8), ("#ff7a3d", 0.3), ("#ff7a3d", 0))
    p.oval(0, -6, 1.9, 1.7, GLOW)
    p.save("effects")
    p = centred("twinkle", 20)
    p.poly([(0, -20), (1.8, -11.8), (10, -10), (1.8, -8.2), (0, 0), (-1.8, -8.2), (-10, -10), (-1.8, -11.8)], "#fffbe0", 0.5)
    p.oval(0, -10, 2.6, 2.6, "#ffffff")
    p.save("effects")
    p = centred("bubble", 16)
    p.oval(0, -8, 7, 7, p.rad(-2, -10, 9, ("#ffffff", 0.15), ("#bfeef5", 0.35), ("#ffffff", 0.9)))
    p.oval(-2.4, -10.6, 1.7, 1.2, "#ffffff")
    p.save("effects")
    p = centred("heart", 20)
    p.fill(curve([(0, -14), (4.6, -18), (8.8, -12.6), (0, -2.5), (-8.8, -12.6), (-4.6, -18)]), p.box("#ffb0a4", CORAL, "#d8405a"))
    p.oval(-4, -14.5, 2, 1.4, "#ffffff", 0.7)
    p.save("effects")
    p = centred("note", 20)
    p.lines([[(-3, -5), (-3, -17), (6, -18.5), (6, -7)]], "#4a2e1b", 1.8)
    p.oval(-5, -4.5, 3, 2.3, "#4a2e1b", 1, -20)
    p.oval(4, -6.5, 3, 2.3, "#4a2e1b", 1, -20)
    p.save("effects")
    for name, colour in (("petal", "#f7b6c2"), ("leafbit", "#78b556"), ("woodchip", "#d9a869"), ("stonechip", "#a9b0b5")):
        p = centred(name, 14)
        if name in ("woodchip", "stonechip"):
            p.poly([(-4, -9), (3, -10), (5, -5), (-3, -4)], p.box(tone(colour, 0.3), tone(colour, -0.15)), 1)
        else:
            leaf(p, -5, -5, 11, 7, -30, colour, False)
        p.save("effects")
    p = Pic("waterwave", 90, 18)
    p.brush([(-42, -6), (-20, -10), (0, -7), (20, -10), (42, -6)], [0.5, 4, 5, 4, 0.5], "#ffffff", 0.8)
    p.brush([(-26, -3), (0, -3.5), (24, -3)], [0.4, 2, 0.4], "#ffffff", 0.5)
    p.save("effects")
    p = Pic("tapring", 60, 34)
    p.line(None, "#ffffff", 3, 0.85, "M-26 -17a26 13 0 1 0 52 0a26 13 0 1 0 -52 0z")
    p.save("effects")


if __name__ == "__main__":
    for n in range(3):
        cloud(n)
    sunAndMoon()
    volcano(False)
    volcano(True, burnt=True)
    puffs()
    bits()
