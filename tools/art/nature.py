"""What grows, lies and flows on the island."""
import math

from brush import Pic, curve, poly, sample, tone
from stuff import *


def frond(p, x, y, turn, length, droop=0.35, colour="#5fa04e", n=8):
    """A palm leaf that bends under its own weight; the lower half lies in shade."""
    a = math.radians(turn)
    mid = []
    for i in range(n + 1):
        s = i / n
        mid.append((x + math.cos(a) * length * s * (1 - 0.12 * s), y + math.sin(a) * length * s + droop * length * s * s))
    for side, t in ((1, -0.2), (-1, 0.16)):
        out = [mid[0]]
        for i in range(1, n):
            (ax, ay), (bx, by) = mid[i - 1], mid[i + 1]
            d = math.hypot(bx - ax, by - ay) or 1
            ux, uy = (bx - ax) / d, (by - ay) / d
            nx, ny = -uy * side, ux * side
            if math.cos(a) < 0:
                nx, ny = -nx, -ny
            w = length * 0.2 * math.sin(math.pi * (i / n) ** 0.75) + 2
            cx, cy = mid[i]
            out.append((cx + nx * w * 0.4 - ux * 1.5, cy + ny * w * 0.4 - uy * 1.5))
            out.append((cx + nx * w + ux * w * 0.75, cy + ny * w + uy * w * 0.75 + w * 0.12))
        out.append(mid[-1])
        p.poly(out + mid[-2:0:-1], p.box(tone(colour, t + 0.14), tone(colour, t - 0.1)), 1.4)
    p.line(mid[:-1], tone(colour, 0.45), 1.4, 0.9)


def trunk(p, points, widths, colour="#b98a5c", rings=True):
    p.brush(points, widths, p.box(tone(colour, 0.32), colour, tone(colour, -0.34), way="h"))
    if rings:
        mid = sample(points, 6)
        marks = []
        for i in range(2, len(mid) - 1, 2):
            t = i / (len(mid) - 1) * (len(widths) - 1)
            k = min(int(t), len(widths) - 2)
            w = (widths[k] + (widths[k + 1] - widths[k]) * (t - k)) / 2
            x, y = mid[i]
            marks.append([(x - w * 0.8, y - 0.5), (x, y + 1.8), (x + w * 0.8, y)])
        p.lines(marks, tone(colour, -0.4), 1.3, 0.6)


def coconutTree(level):
    """0 picked bare, 4 full."""
    p = Pic("coconuttree_%d" % level, 170, 216, "palm")
    shadow(p, 46, 11, 6)
    trunk(p, [(-8, -4), (-13, -48), (-6, -98), (12, -146)], [21, 13, 10.5, 9])
    p.brush([(-8, -3), (-20, -6), (-27, -2)], [9, 6, 1], tone("#b98a5c", -0.12))
    p.brush([(-6, -3), (6, -6), (15, -2)], [9, 6, 1], tone("#b98a5c", -0.28))
    x, y = 13, -148
    for turn, length, droop, c in ((-165, 66, 0.5, "#3f7f45"), (-12, 66, 0.52, "#3f7f45"), (-128, 62, 0.3, "#4a8e49"), (-52, 62, 0.3, "#4a8e49"),
                                   (178, 62, 0.85, "#4a8e49"), (4, 60, 0.88, "#3f7f45")):
        frond(p, x, y, turn, length, droop, c)
    spots = ((-9, 6), (9, 7), (0, 11), (-17, 13), (17, 14), (-8, 19), (9, 20), (0, 3), (1, 25))
    for i in range((0, 2, 4, 6, 9)[level]):
        dx, dy = spots[i]
        p.oval(x + dx, y + dy, 8.2, 8.6, p.ball("#9a6238", 0.4, 0.45))
        p.oval(x + dx - 2.8, y + dy - 3.6, 2, 1.4, "#fbe3bb", 0.7)
    for turn, length, droop, c in ((-148, 72, 0.42, "#67ab52"), (-34, 72, 0.44, "#5b9f4d"), (-92, 54, 0.1, "#78ba58"), (-172, 56, 0.62, "#78ba58")):
        frond(p, x, y, turn, length, droop, c)
    p.oval(x, y, 6, 5, p.ball("#a9c860"))
    if level == 0:
        # Husks on the ground say who was here
        for a, b, r in ((36, -6, 6), (48, -3, 5)):
            p.oval(a, b, r, r * 0.8, p.ball("#8a5a33"))
            p.oval(a + 1, b - 1, r * 0.6, r * 0.4, "#fbf3df")
    tuft(p, 30, -3, 10)
    tuft(p, -34, -4, 12, LEAF)
    p.save()


def palm(n):
    p = Pic("palm_%d" % n, (170, 204, 160)[n], 212)
    s = (1, -1, 1)[n]
    shadow(p, 42, 10, 4 * s)
    lean = (26, 40, 8)[n] * s
    top = (-140, -112, -158)[n]
    trunk(p, [(-6 * s, -4), (-9 * s, top * 0.35), (lean * 0.3, top * 0.7), (lean, top)], [18, 11, 9, 8], ("#b98a5c", "#a9805a", "#b58f68")[n])
    for turn, length, droop, c in ((-165, 58, 0.6, "#3f7f45"), (-14, 60, 0.6, "#3f7f45"), (-125, 58, 0.3, "#4f964b"), (-55, 58, 0.32, "#4a8e49"),
                                   (176, 54, 0.9, "#4a8e49"), (6, 54, 0.9, "#4a8e49"), (-150, 62, 0.42, "#67ab52"), (-34, 64, 0.44, "#5b9f4d"), (-92, 48, 0.1, "#78ba58")):
        frond(p, lean, top, turn + p.j(6), length * (1 + p.j(0.08)), droop, c)
    tuft(p, -18, -3, 11, LEAF)
    tuft(p, 16, -2, 9)
    p.save()


def broadTree(n):
    p = Pic("tree_%d" % n, 160, 180)
    shadow(p, 56, 13, 4)
    colour = ("#5b9c4f", "#4a8a5a", "#86ad49")[n]
    trunk(p, [(0, -4), (-4, -40), (2, -80)], [26, 15, 13], "#8a5f43", False)
    p.brush([(0, -56), (20, -76), (30, -92)], [8, 7, 4], tone("#8a5f43", -0.15))
    p.brush([(-2, -50), (-20, -70), (-30, -84)], [8, 7, 4], tone("#8a5f43", 0.1))
    for s in (-1, 1):
        p.brush([(s * 4, -4), (s * 14, -5), (s * 22, -1)], [9, 5, 1], tone("#8a5f43", -0.1 * s))
    p.line([(-5, -16), (-5, -34), (-2, -52)], tone("#8a5f43", 0.35), 2, 0.6)
    clumps = (((-34, -94, 28), (32, -92, 29), (0, -112, 34), (-18, -134, 25), (22, -132, 26)),
              ((0, -92, 40), (-6, -122, 32), (2, -146, 21)),
              ((-40, -90, 24), (38, -96, 26), (-8, -104, 31), (18, -126, 26), (-22, -126, 20)))[n]
    foliage(p, clumps, colour)
    if n == 2:
        for _ in range(9):
            x, y, r = p.pick(*clumps)
            flower(p, x + p.j(r * 0.7), y + p.j(r * 0.6), 6, p.pick("#ffffff", "#f7b6c2"), 5)
    tuft(p, -26, -3, 11)
    tuft(p, 24, -2, 10, LEAF)
    p.save()


def bush(n):
    p = Pic("bush_%d" % n, 84, 62)
    shadow(p, 36, 9)
    colour = ("#5fa04e", "#4a8a5a", "#7fae4a", "#5fa04e")[n]
    foliage(p, ((-18, -19, 16), (18, -18, 16), (0, -28, 19)), colour)
    if n in (1, 3):
        for x, y in ((-20, -24), (-6, -38), (10, -28), (22, -20), (-8, -16), (2, -22)):
            if n == 1:
                p.oval(x, y, 3.4, 3.4, p.ball(CORAL))
                p.oval(x - 1, y - 1.2, 0.9, 0.9, "#ffffff", 0.8)
            else:
                flower(p, x, y, 6, p.pick("#ffffff", GLOW, "#f7b6c2"))
    p.save()


def fern(n):
    p = Pic("fern_%d" % n, 64, 48)
    shadow(p, 24, 6)
    for turn, length in ((-170, 27), (-10, 27), (-140, 32), (-40, 32), (-110, 34), (-70, 34), (-90, 30)):
        frond(p, 0, -5, turn + p.j(5), length * (1, 0.85)[n], 0.35, p.pick("#5fa04e", "#4f964b", "#7fb455"), 6)
    p.save()


def flowers(n):
    """A little bed of one kind."""
    p = Pic("flowers_%d" % n, 46, 34)
    shadow(p, 18, 4)
    colour = (CORAL, "#ffffff", "#f2c14a", "#a77bd0", "#6fb7e0")[n]
    tuft(p, 0, -2, 13, GRASS, 7)
    for x, y in ((-13, -13), (-4, -22), (7, -16), (14, -10), (-8, -8), (2, -10)):
        p.line([(x * 0.5, -3), (x, y)], "#5d9a48", 1.3)
        flower(p, x, y, 5.5 + p.j(0.8), colour, 5, "#e08a3a" if n == 1 else GLOW)
    p.save()


def rock(n):
    p = Pic("rock_%d" % n, (70, 54, 96, 40)[n], (52, 38, 74, 28)[n])
    w = p.width
    shadow(p, w * 0.45, w * 0.1)
    if n == 0:
        stone(p, 8, -4, 44, 38, moss=0.9)
        stone(p, -18, -3, 26, 20)
    elif n == 1:
        stone(p, 0, -3, 42, 27, "#b0a79c")
    elif n == 2:
        stone(p, 14, -5, 54, 58, moss=0.9)
        stone(p, -22, -4, 42, 36)
        stone(p, 36, -2, 20, 14)
        tuft(p, -2, -2, 11, LEAF)
    else:
        stone(p, -7, -2, 20, 13)
        stone(p, 8, -2, 15, 10, "#b0a79c")
    p.save()


def crystal(p, x, y, h, w, turn, colour):
    with p.group(x, y, turn):
        p.poly([(-w / 2, 0), (-w / 2, -h * 0.7), (0, -h), (0, 0)], tone(colour, 0.45), 0.8)
        p.poly([(0, 0), (0, -h), (w / 2, -h * 0.62), (w / 2, 0)], tone(colour, -0.12), 0.8)
        p.line([(-w * 0.22, -h * 0.18), (-w * 0.22, -h * 0.62)], "#ffffff", 1, 0.75)


def mineRock(kind, left):
    """0 rich with ore, 3 just worked off."""
    p = Pic("minerock%s_%d" % (kind, left), 104, 88, "mine" + kind)
    ore, ground = {"a": ("#e08a4a", "#a39a94"), "b": ("#57b8d0", "#8f99a6"), "c": ("#b585d8", "#9a93a3")}[kind]
    shadow(p, 48, 12)
    stone(p, 30, -6, 36, 34, ground)
    h = (66, 60, 50, 40)[left]
    stone(p, -4, -5, 64, h, ground, 0 if left > 1 else 0.8)
    stone(p, -34, -4, 30, 24, ground)
    if left >= 2:
        # The pick has left its face
        p.poly([(-22, -h * 0.72), (4, -h * 0.9), (22, -h * 0.6), (12, -h * 0.3), (-14, -h * 0.36)], p.box(tone(ground, -0.1), tone(ground, -0.45)), 4)
        p.lines([[(-14, -h * 0.62), (-4, -h * 0.5)], [(0, -h * 0.74), (8, -h * 0.56)], [(-6, -h * 0.44), (4, -h * 0.4)]], tone(ground, 0.5), 1.5, 0.7)
    spots = ((-12, -34, 19, 9, -18), (8, -40, 23, 10, 8), (18, -22, 15, 8, 28), (-24, -18, 14, 8, -32), (-2, -20, 17, 8, 0), (32, -20, 14, 8, 20), (-36, -12, 11, 7, -12))
    for x, y, hh, w, turn in spots[:(7, 4, 2, 0)[left]] if left < 3 else ():
        crystal(p, x, y, hh, w, turn, ore)
    if left == 0:
        for x, y in ((8, -62), (-16, -52), (34, -36)):
            p.poly([(x, y - 5), (x + 1, y - 1), (x + 5, y), (x + 1, y + 1), (x, y + 5), (x - 1, y + 1), (x - 5, y), (x - 1, y - 1)], "#ffffff", 0.4, 0.9)
    if left:
        for i in range(left * 2 + 1):
            x = -40 + i * 13 + p.j(4)
            stone(p, x, -1 - p.rng.random() * 3, 9 + p.j(2), 6, ground)
    p.save()


def spring(left):
    """The water source: a basin under a mossy spout; 0 full, 2 nearly empty."""
    p = Pic("watersource_%d" % left, 150, 112, "spring")
    shadow(p, 70, 17)
    stone(p, -26, -34, 44, 40, moss=0.9)
    stone(p, 24, -34, 50, 48, moss=0.9)
    stone(p, 0, -40, 44, 58, moss=0.9)
    p.oval(0, -28, 58, 20, p.box("#7d8790", "#5c6570", way="v"))
    k = (1, 0.78, 0.5)[left]
    p.oval(0, -27 + (1 - k) * 6, 51 * k, 16 * k, p.box("#3fb0c6", "#7fdcd2", way="v"))
    # The falling water
    w = (13, 9, 4)[left]
    p.poly([(-w * 0.8, -72), (w * 0.8, -72), (w, -30), (-w, -30)], p.box("#e8fbf7", "#8fdfe0", "#5fc4d6", way="v"), 3)
    p.lines([[(-w * 0.3, -68), (-w * 0.35, -38)], [(w * 0.4, -64), (w * 0.45, -34)]], "#ffffff", 1.6, 0.8)
    p.oval(0, -72, 10, 4, "#4a4a5c")
    p.oval(0, -29, 14 * k + 3, 4.5 * k + 1, "#ffffff", 0.75)
    p.lines([[(-34 * k, -24), (-22 * k, -20), (-8 * k, -19)], [(12 * k, -20), (26 * k, -22), (36 * k, -26)]], "#ffffff", 1.6, 0.6)
    for i in range(15):
        a = math.pi * i / 14
        stone(p, math.cos(a) * 61, -26 + math.sin(a) * 21, 17 + p.j(3), 13 + p.j(2), STONE, 0.7 if i % 4 == 1 else 0)
    for x, y in ((-62, -18), (58, -16)):
        for d in (-4, 2, 7):
            p.line([(x + d, y), (x + d * 1.5, y - 28 - p.j(4))], "#6f9a4a", 1.8)
            p.line([(x + d * 1.35, y - 20), (x + d * 1.5, y - 29)], "#8a5a33", 3.6)
    if left == 0:
        leaf(p, -28, -24, 12, 9, 10, "#6fae5a")
        flower(p, -18, -26, 6, "#f7b6c2", 6)
    p.save()


def puddle():
    p = Pic("rainpond", 170, 84)
    p.blob([(-78, -36), (-56, -64), (-10, -70), (40, -66), (78, -42), (64, -14), (10, -5), (-52, -12)], p.box("#c4a878", "#a98a5c"), 0.7)
    p.blob([(-68, -36), (-48, -57), (-8, -62), (38, -59), (68, -40), (56, -18), (8, -11), (-46, -17)], p.box("#8fd6dc", "#4aa9c0", "#3a93b0"))
    p.blob([(-52, -44), (-30, -54), (4, -57), (-14, -48), (-40, -40)], "#ffffff", 0.35)
    for x, y, r in ((-18, -30, 12), (30, -40, 9), (22, -22, 7)):
        p.line(None, "#ffffff", 1.2, 0.65, "M%s %sa%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (x - r, y, r, r * 0.4, 2 * r, r, r * 0.4, -2 * r))
    for x, y in ((-72, -20), (70, -24), (50, -8), (-30, -6)):
        tuft(p, x, y, 12, LEAF)
    p.save()


def dryPuddle():
    """The hollow below the rain pond's water, of the same outline."""
    p = Pic("rainpond_dry", 170, 84)
    p.blob([(-78, -36), (-56, -64), (-10, -70), (40, -66), (78, -42), (64, -14), (10, -5), (-52, -12)], p.box("#c4a878", "#a98a5c"), 0.7)
    p.blob([(-68, -36), (-48, -57), (-8, -62), (38, -59), (68, -40), (56, -18), (8, -11), (-46, -17)], p.box("#a5855a", "#b9986a", "#c6a87a"))
    p.blob([(-50, -31), (-30, -46), (6, -50), (40, -44), (50, -33), (34, -22), (0, -18), (-34, -21)], "#9c7c54", 0.45)
    cracks = [[(-58, -37), (-38, -40), (-22, -33), (2, -37), (22, -31), (44, -36), (60, -33)], [(-38, -40), (-32, -53)], [(-22, -33), (-28, -19)],
              [(2, -37), (8, -52), (26, -56)], [(22, -31), (18, -16)], [(44, -36), (40, -50)], [(8, -52), (-8, -57)], [(-28, -19), (-8, -14)]]
    p.lines(cracks, "#7d6040", 1.8, 0.75)
    for x, y in ((-72, -20), (70, -24), (50, -8), (-30, -6)):
        tuft(p, x, y, 12, LEAF)
    p.save()


def topPond():
    """The water of the pool above the western falls once more, to be tinted."""
    p = Pic("toppond", 124, 50)
    p.blob([(-31, 0), (-53, -8), (-61, -20), (-44, -34), (0, -40), (42, -36), (61, -23), (55, -9), (30, 0)], "#57bcc9", 0.6)
    p.blob([(-40, -22), (-16, -31), (14, -32), (2, -26), (-24, -20)], "#ffffff", 0.25)
    p.save()


def vine(left):
    """Climbs a weathered rock needle; 0 thick with leaves, 3 bare."""
    p = Pic("vine_%d" % left, 92, 136, "vine")
    shadow(p, 40, 10)
    stone(p, 24, -4, 30, 22)
    p.blob([(-28, -5), (-32, -46), (-24, -92), (-8, -124), (10, -120), (24, -84), (30, -40), (27, -5)], p.box("#c9c3b8", "#9c978f", "#6c6870"))
    p.lines([[(-14, -100), (-18, -76)], [(14, -92), (12, -70), (16, -56)], [(-6, -30), (-10, -14)]], "#77727a", 1.6, 0.6)
    paths = ([(-14, -4), (-24, -34), (-6, -62), (-16, -94), (-4, -120)], [(12, -4), (20, -36), (4, -66), (14, -96), (4, -116)], [(-2, -3), (2, -28), (18, -52), (8, -82)])
    for i, path in enumerate(paths):
        if left < 3 or i == 0:
            p.line(path if left < 3 else path[:3], "#6a7d3c", 3)
            p.line([(x - 0.7, y) for x, y in (path if left < 3 else path[:3])], "#93a852", 1.1)
    count = (13, 8, 4, 1)[left]
    for path in paths:
        mid = sample(path, 6)
        for i in range(count):
            x, y = mid[int((i + 0.5) / count * (len(mid) - 1))]
            leaf(p, x, y, 13, 9, p.pick(-160, -20, 160, 20, -130, -50) + p.j(15), p.pick("#5fa04e", "#78b556", "#4a8a4a"), left == 0 and i % 2 == 0)
    if left == 0:
        for x, y in ((-18, -46), (14, -60), (-10, -90), (8, -106), (16, -26)):
            flower(p, x, y, 7, "#ffffff", 5, "#f2c14a")
    tuft(p, -30, -3, 12)
    p.save()


def fishingSpot():
    """At the water's edge, with the sea to its left."""
    p = Pic("fishingpole", 90, 104)
    with p.group(scale=-1, scaleY=1):
        shadow(p, 30, 8, -16)
        stone(p, -22, -3, 26, 15)
        p.line([(-22, -8), (0, -58), (28, -94)], "#8a5a33", 4.4)
        p.line([(-23, -9), (-1, -59), (27, -95)], "#d9a869", 1.7)
        p.line([(28, -94), (36, -58), (34, -24)], "#ffffff", 1, 0.9)
        p.oval(34, -22, 4, 5, p.ball(CORAL))
        p.oval(34, -19, 4, 2.4, "#ffffff")
        for r in (8, 14):
            p.line(None, "#ffffff", 1.2, 0.6, "M%s -16a%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (34 - r, r, r * 0.35, 2 * r, r, r * 0.35, -2 * r) if r < 10 else
                   "M22 -16a12 4 0 0 0 21 2")
        basket(p, -30, -2, 24, 15)
        p.blob([(-37, -15), (-31, -26), (-26, -27), (-24, -15)], p.ball("#6fa8c0"))
        p.poly([(-31, -25), (-34, -33), (-24, -32), (-26, -25)], "#4f88a8", 1.5)
    p.save()


if __name__ == "__main__":
    for n in range(5):
        coconutTree(n)
        flowers(n)
    for n in range(3):
        palm(n)
        broadTree(n)
        spring(n)
    for n in range(4):
        bush(n)
        rock(n)
        vine(n)
        for kind in "abc":
            mineRock(kind, n)
    for n in range(2):
        fern(n)
    puddle()
    dryPuddle()
    topPond()
    fishingSpot()
