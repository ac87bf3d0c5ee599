"""What comes and goes: whirlwinds, gifts on the beach, bought machines and the season's lamps."""
import math

from brush import Pic, curve, poly, tone
from creatures import eye
from huts import num1, post
from quest import crate
from stuff import *


def whirlwind(frame):
    p = Pic("whirlwind" + ("_%d" % frame if frame else ""), 80, 110)
    p.soft(0, -7, 26, 7, ("#d9bd8c", 0.7), ("#d9bd8c", 0))
    sway = lambda i: math.sin(i * 0.8 + frame * 2.1) * 4
    p.blob([(sway(k) - 6 - k * 3.7, -8 - k * 12.4) for k in range(8)] + [(sway(k) + 6 + k * 3.7, -8 - k * 12.4) for k in reversed(range(8))], p.box("#ffffff", "#d3eaf2", "#a9cfe0", way="h"), 0.6)
    for i in range(8):
        x, y, r = sway(i), -9 - i * 12, 7 + i * 3.5
        p.oval(x, y, r, r * 0.3, "#8fbcd0", 0.35)
        a = i * 1.1 + frame * 1.4
        p.line([(x + math.cos(a + s * 0.5) * r, y + math.sin(a + s * 0.5) * r * 0.3) for s in range(7)], "#ffffff", 3.4, 0.9)
    for i in range(5):
        a = i * 1.3 + frame * 2
        leaf(p, math.cos(a) * (16 + i * 3), -24 - i * 16, 9, 5, a * 57, p.pick("#6fae4e", "#c98f3a"), False)
    p.save()


def emberPickup():
    p = Pic("firember", 40, 44)
    glow(p, 0, -18, 19, FIRE, 0.7)
    stone(p, 0, -4, 22, 17, "#7a3436")
    p.lines([[(-6, -10), (0, -14), (6, -9)]], GLOW, 2.2)
    flame(p, 0, -12, 24)
    p.save()


def rewardCrate():
    p = Pic("dailyrewardcrate", 90, 76)
    p.blob([(-40, -8), (0, -14), (40, -8), (0, -2)], "#ffffff", 0.35)
    crate(p, 0, -6, 56, 40)
    p.poly([(-5, -47), (5, -47), (5, -5), (-5, -5)], p.box("#ff9f88", "#e0483f", way="h"), 1)
    for s in (-1, 1):
        p.blob([(0, -46), (s * 9, -62), (s * 21, -58), (s * 17, -46)], p.box("#ffb0a0", "#e0483f"))
    p.oval(0, -47, 5, 4.6, "#ff9f88")
    p.save()


def generator(size):
    """A little volcano in a harness; three sizes."""
    k = (0.72, 0.86, 1)[size]
    p = Pic("lavastonegenerator_%d" % (size + 1), 120, 126, scale=k)
    shadow(p, 50, 11)
    p.blob([(-46, -6), (-30, -40), (-15, -70), (15, -70), (30, -40), (46, -6), (0, -2)], p.box("#a08a98", "#6a5664", "#43303f"))
    p.oval(0, -70, 15, 4.6, p.box(GLOW, "#f0642e", way="v"))
    p.brush([(-6, -69), (-10, -52), (-4, -38)], [7, 5, 1], "#f0642e")
    for y, w in ((-22, 41), (-46, 28)):
        p.line([(-w, y), (0, y + 7), (w, y)], "#8a5a33", 6)
        p.line([(-w, y - 1.5), (0, y + 5.5), (w, y - 1.5)], "#e0b25a", 2.4)
    for n in range(size + 1):
        x = (n - size / 2) * 22
        p.oval(x, -14, 8, 8, p.ball("#e0b25a"))
        p.oval(x, -14, 5, 5, "#fffaf0")
        p.line([(x, -14), (x + 2.6, -17)], "#c23a3a", 1.6)
    p.line([(30, -40), (46, -46), (46, -66)], "#8d99a6", 6)
    p.oval(46, -68, 7, 3, "#c3ccd6")
    for x, y, r in ((46, -78, 5), (50, -88, 6.5), (44, -99, 8)):
        p.oval(x, y, r, r * 0.9, "#ffffff", 0.55)
    p.save()


def lamps():
    colours = (("red", "#f2554a"), ("yellow", "#ffc93a"), ("green", "#5fc04a"), ("blue", "#5fa8f0"), ("pink", "#f58ac8"))
    for name, c in colours:
        p = Pic("lamp_" + name, 34, 40)
        glow(p, 0, -17, 17, c, 0.75)
        p.poly([(-5, -36), (5, -36), (5, -28), (-5, -28)], "#6a7583", 1.5)
        p.blob([(-5, -29), (-9, -18), (-6, -7), (0, -4), (6, -7), (9, -18), (5, -29)], p.ball(c, 0.6, 0.2))
        p.oval(-3.4, -19, 1.7, 5, "#ffffff", 0.8)
        p.save()


def lightTree():
    """A fir with wires for eighty little lights, see ChristmasLightbulbs."""
    p = Pic("lighttree", 210, 250)
    shadow(p, 74, 15)
    p.poly([(-11, -34), (11, -34), (13, -4), (-13, -4)], p.box(tone(BARK, 0.2), BARK, tone(BARK, -0.3)), 3)
    for y, w, h, c in ((-22, 96, 84, "#3f7d52"), (-72, 78, 78, "#478a59"), (-120, 58, 70, "#509662"), (-162, 38, 60, "#5ba36c")):
        edge = [(-w, y), (-w * 0.62, y + 7), (-w * 0.34, y + 2), (0, y + 10), (w * 0.34, y + 2), (w * 0.62, y + 7), (w, y)]
        p.poly(edge + [(w * 0.3, y - h * 0.72), (0, y - h), (-w * 0.3, y - h * 0.72)], p.box(tone(c, 0.18), c, tone(c, -0.2), way="h"), 7)
    for height, w in ((44, 78), (66, 70), (88, 60), (110, 51), (132, 42), (154, 33), (176, 24), (198, 14)):
        p.line([(w * (i / 5 - 1), -height + 9 * (1 - (i / 5 - 1) ** 2)) for i in range(11)], "#2f4a3c", 1.6, 0.7)
    p.poly([(math.sin(i * math.pi / 5) * (15 if i % 2 == 0 else 6.5), -226 - math.cos(i * math.pi / 5) * (15 if i % 2 == 0 else 6.5)) for i in range(10)], p.ball(GLOW), 2)
    p.save()


def tube():
    p = Pic("tube", 90, 58)
    p.blob([(-42, -9), (0, -15), (42, -9), (0, -3)], "#ffffff", 0.4)
    p.oval(0, -24, 38, 18, p.box("#ff9a88", "#f2554a", "#b8354a"))
    for i in range(8):
        a = i * 0.785 + 0.2
        p.line([(math.cos(a) * 21, -26 + math.sin(a) * 7.5), (math.cos(a) * 36, -25 + math.sin(a) * 15.5)], CLOTH, 7)
    p.oval(0, -27, 19, 7, "#3fa6bf")
    p.oval(0, -28.5, 19, 6, "#7fdcd2")
    p.oval(-15, -36, 10, 2.6, "#ffffff", 0.6, -14)
    p.save()


def eagleShadow():
    p = Pic("eagleshadow", 190, 90)
    p.blob([(-92, -52), (-50, -66), (-16, -54), (0, -70), (16, -54), (50, -66), (92, -52), (50, -46), (18, -36), (10, -16), (0, -22), (-10, -16), (-18, -36), (-50, -46)], DUSK, 0.32)
    p.save()


if __name__ == "__main__":
    for frame in (0, 1, 2):
        whirlwind(frame)
    emberPickup()
    rewardCrate()
    for size in range(3):
        generator(size)
    lamps()
    lightTree()
    tube()
    eagleShadow()
