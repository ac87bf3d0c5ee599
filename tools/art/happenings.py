"""What an event of the island tells of, shown beside the villager: "Event-<id>". Mostly the game's own pictures."""
import os
import re

from brush import ROOT, Pic, tone
from creatures import eye
from stuff import *

WIDTH, HEIGHT = 210, 220


def thing(p, name, height, x=0, y=0, room="objects", turn=0, flip=False, ground=False):
    with open(os.path.join(ROOT, room, name + ".svg")) as file:
        h = float(re.search(r'viewBox="([^"]*)"', file.read())[1].split()[3])
    if ground:
        shadow(p, height * 0.4, x=x, y=y - 2)
    p.inlay(name, x, y, height / h, room, turn, flip)


def item(p, name, height=120, x=0, y=-10, **more):
    thing(p, name, height, x, y, "items", ground=True, **more)


def waves(p, y=-16, rx=100):
    p.oval(0, y, rx, 15, p.box("#6fd0c8", "#2f9eb8", way="v"))
    p.lines([[(-60, y - 3), (-44, y - 6), (-28, y - 3)], [(20, y + 4), (36, y + 1), (52, y + 4)]], "#e9fbf7", 2.4, 0.8)


def notes(p, *spots):
    for x, y, size in spots:
        thing(p, "note", size, x, y, "effects")


def cradle(p):
    shadow(p, 66, 9)
    p.line([(-64, -12), (0, -2), (64, -12)], BARK, 9)
    p.poly([(-60, -62), (60, -62), (46, -12), (-46, -12)], p.box("#c58a56", WOOD, "#8a5534"), 12)
    p.poly([(32, -62), (64, -100), (68, -56), (52, -30)], p.box("#d9a06b", WOOD), 10)
    p.blob([(-54, -62), (-20, -72), (20, -70), (40, -62), (0, -54)], p.box("#ffffff", "#e3edf0"))
    thing(p, "icon_heart", 22, -4, -24, "icons")


def raft(p):
    waves(p, -14)
    for i in range(5):
        plank(p, (-74, -22 - i * 5), (74, -20 - i * 5), 9)
    p.poly([(-48, -44), (4, -44), (-22, -104)], p.box("#fdf3dc", "#e9c98f"), 4)
    p.poly([(-32, -44), (-12, -44), (-22, -74)], "#6e4528", 3)
    p.oval(36, -54, 14, 12, p.ball("#8d979e"))
    p.line([(24, -62), (36, -76), (48, -62)], "#59636a", 3)
    thing(p, "steam", 34, 40, -70, "effects")


def halfMap(p):
    p.poly([(-76, -20), (-70, -118), (-34, -110), (-6, -124), (28, -112), (70, -122), (64, -74), (76, -30), (30, -14), (-20, -26)],
           p.box("#fdf0cd", "#f0d8a0", "#d9b878"), 6)
    p.blob([(-46, -50), (-30, -88), (6, -96), (38, -80), (44, -50), (8, -36)], "#a9c987", 0.9)
    p.lines([[(-36, -64), (-26, -70)], [(-14, -72), (-2, -70)], [(8, -66), (16, -60)]], "#8a5a33", 4)
    p.lines([[(22, -66), (36, -50)], [(36, -66), (29, -58)]], CORAL, 7)


def footprints(p):
    p.oval(0, -44, 92, 40, p.box("#f7e8c0", "#e3c88f", way="v"))
    for x, y, turn in ((-54, -30, 60), (-14, -58, 62), (30, -32, 60), (66, -58, 64)):
        with p.group(x, y, turn, 0.85):
            p.oval(0, 0, 8, 15, "#b08d58")
            for i in range(6):
                p.oval(-11 + i * 4.4, -19 - (6 - abs(i - 2.5) * 2.2), 2.2, 2.8, "#b08d58")


def hammock(p):
    thing(p, "palm_0", 124, -52, -2)
    thing(p, "palm_0", 118, 52, -2, flip=True)
    p.blob([(-44, -70), (-20, -44), (20, -44), (44, -70), (26, -30), (-26, -30)], p.box("#f9a28f", CORAL, "#c94b40"))
    p.lines([[(-32, -56), (0, -37), (32, -56)]], "#ffe2b8", 3)


def leafBoat(p):
    shadow(p, 90, 10)
    p.blob([(-96, -52), (-50, -16), (40, -14), (96, -58), (50, -46), (-40, -44)], p.box("#9fd07a", LEAF, "#34663a"))
    p.line([(-92, -52), (-20, -30), (92, -57)], "#d6efb0", 3)
    p.lines([[(-50, -40), (-40, -24)], [(-14, -42), (-8, -22)], [(24, -42), (24, -22)], [(56, -46), (52, -28)]], "#d6efb0", 2, 0.7)


def nutshell(p):
    waves(p)
    p.blob([(-52, -48), (52, -48), (34, -16), (-34, -16)], p.box("#c08a58", "#8a5534", "#5f3820"))
    p.line([(0, -46), (0, -136)], BARK, 5)
    p.poly([(6, -132), (58, -66), (6, -58)], p.box("#ffffff", "#f3dfb6"), 4)
    p.poly([(-4, -118), (-34, -62), (-4, -58)], p.box(CORAL, "#c94b40"), 4)


def whale(p):
    p.blob([(-84, -30), (-76, -86), (-20, -108), (36, -84), (64, -52), (92, -88), (96, -60), (76, -26), (0, -16)], p.box("#7fb2cf", "#4f86ab", "#2f5f86"))
    p.blob([(-82, -32), (-50, -50), (0, -44), (30, -22), (-30, -16)], "#dcecf2")
    eye(p, -48, -66, 6)
    p.line([(-74, -46), (-60, -42), (-46, -48)], "#27496b", 3)
    p.lines([[(-20, -112), (-24, -138), (-42, -144)], [(-20, -112), (-16, -140), (2, -148)]], "#bfe7f3", 6)
    waves(p, -12)


def letter(p):
    with p.group(0, -70, -6):
        p.poly([(-58, -54), (58, -54), (58, 54), (-58, 54)], p.box("#fffaf0", "#f0ddb4"), 6)
        p.lines([[(-42, y), (30 + (y % 17), y)] for y in (-34, -16, 2, 20)], "#8a6a4a", 4, 0.75)
    p.brush([(74, -150), (50, -110), (30, -64)], [4, 22, 3], p.box("#8fd0e0", TEAL))
    p.line([(30, -64), (24, -50)], BARK, 4)


def shadowDog(p):
    p.soft(0, -96, 104, 100, ("#ffd98a", 0.95), ("#ff9a3d", 0.4), ("#ff9a3d", 0))
    p.blob([(-60, -120), (-36, -150), (-24, -124), (24, -118), (50, -92), (24, -84), (44, -72), (10, -58), (-10, -20), (-50, -20), (-54, -80)], "#54343a", 0.85)
    p.oval(-6, -106, 5, 5, "#ffd98a")


def goatOnRoof(p):
    straw = "#d9ae5c"
    p.poly([(-64, -78), (64, -78), (100, -8), (-100, -8)], p.box(tone(straw, 0.3), straw, tone(straw, -0.25), way="v"), 8)
    for y, w in ((-56, 74), (-33, 86)):
        p.lines([[(-w + i * w / 4, y), (-w + (i + 0.5) * w / 4, y + 6), (-w + (i + 1) * w / 4, y)] for i in range(8)], tone(straw, -0.3), 3, 0.7)
    p.lines([[(x * 0.66, -70), (x, -14)] for x in (-78, -46, -14, 20, 52, 82)], tone(straw, -0.2), 2, 0.5)
    plank(p, (-70, -78), (70, -78), 9, tone(WOOD, 0.1))
    with p.group(0, -80, 0, 0.86):
        goat(p)


def goat(p):
    p.lines([[(x, -44), (x, -4)] for x in (-26, -12, 26, 40)], "#e8ded0", 9)
    p.lines([[(x, -8), (x, -3)] for x in (-26, -12, 26, 40)], "#5f4636", 9)
    p.blob([(-36, -52), (-20, -82), (30, -84), (52, -66), (44, -38), (-24, -36)], p.box("#ffffff", "#efe6d8", "#c8b9a6"))
    p.brush([(46, -74), (58, -86), (64, -80)], [8, 8, 2], "#efe6d8")
    p.blob([(-64, -84), (-52, -112), (-28, -114), (-20, -92), (-36, -74), (-58, -72)], p.box("#ffffff", "#efe6d8", "#d8cab8"))
    p.lines([[(-44, -112), (-42, -132), (-26, -140)], [(-34, -112), (-28, -128), (-14, -130)]], "#8a6a4a", 7)
    p.blob([(-28, -106), (-6, -104), (-22, -94)], "#d8cab8")
    p.brush([(-50, -74), (-52, -62), (-48, -54)], [10, 7, 1], "#fffaf0")
    eye(p, -48, -96, 5)
    p.line([(-64, -80), (-56, -78), (-50, -82)], "#8a5a4a", 2.4)


def tortoise(p, x=0, flip=1, scale=1.0):
    with p.group(x, -2, 0, scale * flip, scale):
        shadow(p, 48, 7)
        p.lines([[(-26, -16), (-32, -4)], [(22, -16), (28, -4)]], "#8fb36a", 13)
        p.blob([(-40, -26), (-66, -46), (-76, -34), (-66, -20), (-40, -14)], p.ball("#9cc174"))
        eye(p, -64, -36, 4)
        p.blob([(-46, -16), (-34, -52), (0, -66), (34, -50), (46, -16)], p.box("#c79a5c", "#8f6a3c", "#5f4428"))
        p.lines([[(-20, -20), (-16, -48), (16, -48), (20, -20)], [(-16, -48), (0, -62), (16, -48)]], "#e3c188", 3, 0.8)


def snail(p, x, y, scale):
    with p.group(x, y, 0, scale):
        p.blob([(-40, -4), (-46, -30), (-34, -34), (-26, -12), (30, -10), (44, -2)], p.box("#f3d3a6", "#d9a877"))
        p.lines([[(-42, -30), (-50, -46)], [(-36, -32), (-36, -48)]], "#d9a877", 3)
        p.oval(6, -28, 25, 24, p.ball(CORAL))
        p.line([(6, -8), (24, -26), (6, -42), (-8, -28), (6, -20), (12, -28)], "#b5443c", 4)


def stilts(p):
    for x in (-34, 34):
        plank(p, (x - 3, -4), (x + 3, -196), 11)
        plank(p, (x - 8, -76), (x + 26, -78), 13)
        lashing(p, x, -78, 13)


def marks(p):
    shadow(p, 26, 6)
    plank(p, (0, -2), (0, -204), 30)
    for i, (y, colour) in enumerate(((-50, "#fbf0d6"), (-92, CORAL), (-116, "#6fd0c8"), (-140, GLOW), (-172, "#fbf0d6"))):
        p.line([(-14, y), (14, y)], colour, 5)
        p.oval((-34, 34)[i % 2], y, 9, 9, colour)


def stool(p):
    shadow(p, 46, 8)
    p.lines([[(-30, -56), (-38, -4)], [(30, -56), (38, -4)], [(0, -52), (0, 0)]], BARK, 10)
    p.oval(0, -62, 52, 16, p.box("#c58a56", "#8a5534", way="v"))
    p.oval(0, -68, 52, 16, p.box("#e0ac78", WOOD, way="v"))
    thing(p, "InfoBubble-confused", 64, 0, -104, "icons")


def kite(p):
    p.line([(-70, -6), (-40, -60), (-10, -66), (14, -104)], "#c9a46a", 3)
    with p.group(24, -136, 24):
        p.blob([(0, -60), (42, -10), (0, 60), (-42, -10)], p.box("#9fd07a", LEAF, "#34663a"))
        p.line([(0, -56), (0, 56)], "#d6efb0", 3)
        p.lines([[(0, -20), (30, -14)], [(0, -20), (-30, -14)], [(0, 10), (22, 12)], [(0, 10), (-22, 12)]], "#d6efb0", 2)
    for i, colour in enumerate((CORAL, GLOW, TEAL)):
        p.oval(-18 - i * 20, -70 + i * 14, 8, 5, colour, 1, 30)


def diary(p):
    shadow(p, 72, 9)
    p.poly([(-78, -16), (0, -8), (78, -16), (78, -92), (0, -80), (-78, -92)], p.box("#9a5a3a", "#6e3a28"), 6)
    p.poly([(-70, -22), (0, -14), (0, -86), (-70, -96)], p.box("#fffaf0", "#f3e2bd"), 4)
    p.poly([(70, -22), (0, -14), (0, -86), (70, -96)], p.box("#f7e8c8", "#fffaf0", way="h"), 4)
    p.lines([[(-58, y - 4), (-12, y + 2)] for y in (-76, -62, -48, -34)], "#8a6a4a", 3.4, 0.7)
    p.brush([(84, -164), (60, -124), (44, -78)], [4, 20, 3], p.box("#ffd98a", "#e79a3d"))


def door(p):
    waves(p, -14)
    with p.group(0, -30, -4):
        p.poly([(-76, -24), (76, -24), (84, 4), (-84, 4)], p.box("#c58a56", WOOD, "#8a5534"), 5)
        p.lines([[(-70, -15), (72, -15)], [(-76, -5), (78, -5)]], "#7a4a2c", 2.4)
        p.oval(58, -11, 6, 4, GLOW)
    p.line([(-20, -54), (-20, -126)], BARK, 5)
    p.poly([(-16, -124), (34, -112), (-16, -96)], p.box(CORAL, "#c94b40"), 3)


def gull(p, x, y, scale=1.0, flip=1):
    with p.group(x, y, 0, scale * flip, scale):
        p.lines([[(-4, -14), (-6, -2)], [(6, -14), (6, -2)]], "#f0a03c", 4)
        p.blob([(-30, -56), (-16, -68), (0, -56), (30, -34), (52, -28), (20, -12), (-12, -14), (-22, -36)], p.box("#ffffff", "#eef3f5", "#c6d2d8"))
        p.blob([(-4, -46), (30, -38), (58, -26), (14, -20)], p.box("#aebac2", "#7c8b95"))
        p.poly([(-28, -60), (-50, -52), (-28, -50)], "#f0a03c", 3)
        eye(p, -18, -58, 4.4)


def drops(p, *spots):
    for x, y in spots:
        thing(p, "water_resource", 24, x, y, "items")


def wiseFish(p):
    p.blob([(-44, -16), (-50, -70), (-20, -112), (16, -104), (34, -60), (34, -16)], p.box("#a5cfe2", "#5f9dbc", "#3d6f95"))
    p.poly([(26, -84), (62, -76), (34, -44)], "#4f86ab", 5)
    p.blob([(-44, -20), (-48, -66), (-24, -84), (-20, -20)], "#e6f2f5", 0.85)
    eye(p, -18, -86, 9)
    p.line([(-48, -66), (-34, -70), (-26, -62)], "#27496b", 4)
    p.line([(-32, -106), (-14, -102)], "#27496b", 4)
    waves(p, -18)


def pebbles(p):
    shadow(p, 60, 9)
    y = -4
    for i, width in enumerate((54, 44, 48, 36, 38, 26, 20, 12)):
        height = 13 - i * 0.5
        y -= height
        p.oval((-4, 5, -3, 4, -5, 2, -1, 1)[i], y, width, height, p.ball(("#b9c2c7", "#9aa3a8", "#c9b79c")[i % 3]))
        y -= height - 3


def boot(p):
    shadow(p, 76, 10)
    p.blob([(-44, -132), (10, -136), (14, -62), (70, -46), (78, -16), (60, -6), (-40, -6), (-46, -40)], p.box("#b5744a", "#8a5534", "#5f3820"))
    p.poly([(-50, -140), (16, -144), (16, -122), (-48, -118)], p.box("#d9a06b", WOOD), 8)
    p.line([(-42, -8), (66, -8)], "#4a2e1b", 9)
    p.lines([[(-8, -104), (12, -96)], [(-8, -84), (12, -76)], [(-4, -64), (16, -56)]], "#fbe6bf", 4)


def tally(p):
    shadow(p, 60, 8)
    for x in (-58, 58):
        plank(p, (x, -2), (x, -150), 12)
    p.poly([(-84, -148), (84, -152), (82, -44), (-82, -40)], p.box("#d9a06b", WOOD, "#8a5534"), 8)
    for x in (-62, 14):
        p.lines([[(x + i * 13, -126), (x + i * 13 - 2, -68)] for i in range(4)], "#fbf0d6", 6)
        p.line([(x - 10, -76), (x + 50, -118)], "#fbf0d6", 6)
    thing(p, "InfoBubble-confused", 56, 66, -140, "icons")


def rainbow(p):
    for i, colour in enumerate((CORAL, "#ff9a3d", GLOW, "#9fd07a", "#6fd0c8", "#4f86ab", "#9a7fc0")):
        r = 92 - i * 8
        p.line([(-r, -8), (-r * 0.92, -8 - r * 0.7), (-r * 0.55, -8 - r * 1.3), (0, -8 - r * 1.55), (r * 0.55, -8 - r * 1.3), (r * 0.92, -8 - r * 0.7), (r, -8)], colour, 8.5)
    sky(p, "cloud_1", 42, 60, -18)
    thing(p, "flowers_1", 44, -66, 0)


def brokenPot(p):
    item(p, "claypot_resource", 130, -14)
    p.lines([[(-30, -126), (-18, -96), (-34, -72), (-14, -46)], [(-18, -96), (8, -84)]], "#5f3820", 4)
    for x, y, turn in ((58, -10, 20), (82, -20, 70), (70, -40, -30)):
        with p.group(x, y, turn):
            p.poly([(-12, -8), (12, -6), (4, 10)], p.box("#d98a5c", "#a85a38"), 4)


def spoon(p):
    with p.group(0, -100, 28):
        p.line([(0, -20), (0, 92)], "#8a5534", 15)
        p.line([(-3, -20), (-3, 90)], "#c58a56", 5)
        p.oval(0, -50, 34, 44, p.box("#d9a06b", WOOD, "#8a5534"))
        p.oval(2, -46, 23, 32, p.box("#8a5534", "#b97f4e", way="v"))


def pulledRope(p):
    shadow(p, 92, 8, y=-36)
    p.line([(-98, -62), (-40, -58), (0, -58), (40, -58), (98, -62)], "#8f6a3c", 16)
    p.lines([[(x - 5, -66), (x + 5, -50)] for x in range(-88, 96, 14)], "#e3c188", 4)
    p.oval(0, -58, 14, 14, p.ball("#d9a877"))
    p.poly([(-8, -50), (10, -50), (16, -14), (2, -22), (-12, -12)], CORAL, 4)


def sandHeart(p):
    p.oval(0, -54, 100, 52, p.box("#f7e8c0", "#e3c88f", way="v"))
    p.lines([[(-78, -50), (-70, -70), (-62, -50), (-54, -70), (-46, -50)], [(46, -50), (46, -70), (62, -66), (48, -60), (66, -50)]], "#b08d58", 5)
    p.line([(0, -40), (-22, -62), (-12, -74), (0, -64), (12, -74), (22, -62), (0, -40)], "#b08d58", 6)
    thing(p, "hermitcrab", 44, 34, -8)


def longShadow(p):
    p.oval(0, -40, 98, 40, p.box("#f7e8c0", "#e3c88f", way="v"))
    p.poly([(-58, -20), (-46, -30), (72, -74), (92, -62), (84, -48)], "#8a6a48", 6, 0.55)
    p.oval(84, -62, 15, 12, "#8a6a48", 0.55)
    thing(p, "boy", 130, -54, -10, "stories")


def tollCrab(p):
    for i in range(5):
        plank(p, (-96, -18 - i * 17), (96, -18 - i * 17), 15)
    thing(p, "hermitcrab", 96, -18, -26)
    p.blob([(36, -36), (76, -36), (68, -14), (44, -14)], p.box("#c58a56", WOOD, "#8a5534"))
    p.oval(56, -36, 20, 5, "#6e4528")


def shellString(p):
    p.line([(-98, -170), (-40, -154), (40, -154), (98, -170)], BARK, 5)
    for name, x, length in (("conch", -62, 50), ("nautilus", -20, 78), ("sanddollar", 24, 58), ("starfish", 66, 72)):
        p.line([(x, -156), (x, -156 + length)], "#c9a46a", 3)
        thing(p, "Collections-" + name, 48, x, -112 + length, "icons")
    notes(p, (-84, -20, 36), (80, -14, 40))


def faceStone(p, x, y, size, winks=False):
    shadow(p, size * 0.5, 7, x=x, y=y - 2)
    p.blob([(x - size * 0.5, y - size * 0.3), (x - size * 0.3, y - size * 0.74), (x + size * 0.2, y - size * 0.78), (x + size * 0.5, y - size * 0.34), (x + size * 0.36, y), (x - size * 0.38, y)], p.box("#b9c2c7", "#9aa3a8", "#6f7a82"))
    eye(p, x - size * 0.2, y - size * 0.42, size * 0.07)
    if winks:
        p.line([(x + size * 0.1, y - size * 0.42), (x + size * 0.28, y - size * 0.42)], "#3a2a20", 4)
    else:
        eye(p, x + size * 0.2, y - size * 0.42, size * 0.07)
    p.line([(x - size * 0.18, y - size * 0.24), (x, y - size * 0.17), (x + size * 0.18, y - size * 0.24)], "#3a2a20", 4)


def seabed(p):
    p.oval(0, -42, 98, 42, p.box("#f7e8c0", "#e3c88f", way="v"))
    waves(p, -96, 60)
    for name, size, x, y in (("conch", 58, -44, -30), ("starfish", 50, 20, -44), ("sanddollar", 36, 58, -22)):
        thing(p, "Collections-" + name, size, x, y, "icons")


def sky(p, name, size=150, x=0, y=-80):
    thing(p, name, size, x, y, "effects")


# What stands in each picture, from back to front.
EVENTS = {
    "driftcrate": lambda p: thing(p, "dailyrewardcrate", 150),
    "firstcrack": lambda p: (thing(p, "crack_2", 100), thing(p, "lavastone_resource", 56, 4, -54, "items")),
    "generations": lambda p: thing(p, "elder-happy", 215, room="stories"),
    "lasthope": lambda p: (waves(p), thing(p, "boat", 170, 0, -8)),
    "lastmothers": cradle,
    "newcouple": raft,
    "warmstone": lambda p: (thing(p, "rock_2", 110), sky(p, "steam", 70, -24, -100), sky(p, "steam", 60, 26, -104)),
    "oldmap": halfMap,
    "footprints": footprints,
    "hammocks": hammock,
    "whistler": lambda p: (thing(p, "tree_1", 200), notes(p, (-78, -90, 40), (82, -120, 48))),
    "raincatcher": leafBoat,
    "stargap": lambda p: (p.oval(0, -100, 92, 92, p.box("#3a3f7a", "#232a55", way="v")), [sky(p, "star", s, x, y) for x, y, s in ((-48, -116, 34), (-8, -140, 26), (54, -124, 34), (-30, -56, 28), (40, -48, 24))],
                          p.add('<circle cx="8" cy="-90" r="15" fill="none" stroke="#ffd36b" stroke-width="3" stroke-dasharray="6 6"/>')),
    "boatrace": nutshell,
    "beehum": lambda p: (thing(p, "treetrunk", 170), thing(p, "honeycomb", 60, 10, -44, "items"), notes(p, (74, -130, 40))),
    "cloudpicture": lambda p: (sky(p, "cloud_1", 94, 0, -66), eye(p, -20, -104, 6), eye(p, 20, -104, 6), p.line([(-20, -86), (0, -78), (20, -86)], "#7f97a8", 5)),
    "oldrope": lambda p: item(p, "rope_resource", 160),
    "guestwhale": whale,
    "letterhome": letter,
    "shadowplay": shadowDog,
    "lostgoat": goatOnRoof,
    "quietday": lambda p: (waves(p), thing(p, "flowers_1", 50, -50, -18), thing(p, "InfoBubble-sleep", 90, 10, -50, "icons")),
    "giantpearl": lambda p: item(p, "pearl_resource", 170),
    "swaprecipes": lambda p: (thing(p, "stewbowl", 74, -50, -6), thing(p, "stewbowl", 74, 50, -6, flip=True), sky(p, "steam", 60, -50, -74), sky(p, "steam", 60, 50, -74)),
    "farlight": lambda p: (p.oval(0, -100, 92, 92, p.box("#3a3f7a", "#2b4f7c", way="v")), p.soft(20, -84, 50, 50, ("#fff3c4", 1), ("#ffd36b", 0.5), ("#ffd36b", 0)), waves(p, -38, 80)),
    "tallestperson": marks,
    "silvergrass": lambda p: (thing(p, "tallgrass_0", 120, 0, -4), [sky(p, "twinkle", 34, x, y) for x, y in ((-52, -100), (10, -136), (58, -88))]),
    "twomoons": lambda p: (sky(p, "moon", 90, 0, -104), thing(p, "rainpond", 80), p.add('<g opacity="0.75">'), sky(p, "moon", 36, 0, -26), p.add("</g>")),
    "borrowedhat": lambda p: (thing(p, "hermitcrab", 70), thing(p, "Clothing-Hat", 96, 4, -44, "icons")),
    "sneezing": lambda p: (thing(p, "digsite_hole", 76), sky(p, "dust", 80, -30, -56), sky(p, "dust", 60, 34, -70), [sky(p, "leafbit", 20, x, y) for x, y in ((-60, -140), (10, -150), (56, -130))]),
    "nightgarden": lambda p: (p.soft(0, -70, 100, 90, ("#9af0e0", 0.75), ("#9af0e0", 0.3), ("#9af0e0", 0)), thing(p, "flowers_2", 80, -44, -6), thing(p, "flowers_4", 86, 40, -4)),
    "echocontest": lambda p: (thing(p, "minerocka_0", 150, 20), notes(p), p.lines([[(-50 - i * 14, -120 + i * -10), (-62 - i * 14, -92), (-50 - i * 14, -64 + i * 10)] for i in range(3)], TEAL, 6)),
    "stiltwalk": stilts,
    "slowrace": lambda p: (tortoise(p, 20, 1, 1.1), snail(p, -46, -2, 0.8)),
    "saltcrystals": lambda p: item(p, "saltpeter_resource", 140),
    "windpipe": lambda p: (thing(p, "hut_2", 150, 0, 0), notes(p, (-80, -130, 44), (64, -160, 50))),
    "upsidefish": wiseFish,
    "lostword": stool,
    "kitechild": kite,
    "warmrain": lambda p: (sky(p, "cloud_1", 90, 0, -110), drops(p, (-50, -78), (-10, -58), (34, -80), (-30, -26), (14, -14), (54, -36))),
    "lastpage": diary,
    "sleepwalker": lambda p: (thing(p, "coconuttree_4", 200, -10), thing(p, "InfoBubble-sleep", 74, 52, -120, "icons")),
    "pebbletower": pebbles,
    "oldboot": boot,
    "headcount": tally,
    "rainbowfoot": rainbow,
    "brokenpot": brokenPot,
    "fireflyparade": lambda p: (p.oval(0, -100, 92, 92, p.box("#3a3f7a", "#232a55", way="v")), [(p.soft(x, y, 22, 22, ("#ffe27a", 0.8), ("#ffe27a", 0)), thing(p, "firefly", 26, x, y + 12)) for x, y in ((-62, -62), (-32, -84), (0, -100), (32, -118), (62, -140))]),
    "bigspoon": spoon,
    "tugofrope": pulledRope,
    "lowtide": seabed,
    "hatinpalm": lambda p: (thing(p, "palm_0", 170), thing(p, "Clothing-Hat", 76, 4, -124, "icons")),
    "tidepool": lambda p: (thing(p, "rainpond", 110), thing(p, "Collections-starfish", 40, -30, -30, "icons"), thing(p, "hermitcrab", 44, 28, -26)),
    "tenant": lambda p: (p.oval(0, -30, 62, 26, p.box("#b97f4e", "#6e4528", way="v")), p.oval(0, -40, 52, 14, "#54331d"), thing(p, "hummingbird", 176, -46, 50), p.lines([[(-60, -28), (-20, -14)], [(-40, -12), (10, -24)], [(16, -12), (58, -30)]], "#d9a877", 4)),
    "kettlesong": lambda p: (thing(p, "FirePit-CookingPot_Water", 130), notes(p, (-66, -130, 40), (4, -164, 48), (74, -134, 38))),
    "sandname": sandHeart,
    "shellstring": shellString,
    "samefish": lambda p: (thing(p, "fish", 120, -26, -78, "items"), thing(p, "fish", 120, 22, -14, "items")),
    "threeknocks": lambda p: (thing(p, "Huts-FoodHut_HalfFull", 160, 22), p.lines([[(-62 - i * 11, -96 - i * 8), (-70 - i * 11, -74), (-62 - i * 11, -52 + i * 8)] for i in range(3)], CORAL, 6)),
    "longshadow": longShadow,
    "ninthwave": lambda p: (waves(p, -92, 60), waves(p, -60, 76), waves(p, -24, 92), sky(p, "twinkle", 44, 30, -106)),
    "paintedrock": lambda p: (faceStone(p, -10, -2, 140), p.oval(-62, -24, 12, 9, CORAL), p.oval(44, -22, 13, 9, "#6fd0c8"), p.oval(-8, -96, 14, 8, GLOW), thing(p, "bluepaint_resource", 60, 74, 0, "items")),
    "gullword": lambda p: (gull(p, -14, -4, 1.9), thing(p, "InfoBubble-confused", 70, 66, -110, "icons")),
    "bridgetoll": tollCrab,
    "coldspot": lambda p: (thing(p, "rock_2", 96, 0, -10), [sky(p, "snowflurry", size, x, y) for x, y, size in ((-66, -118, 44), (-10, -142, 52), (54, -120, 46), (-40, -74, 34), (76, -66, 36))], thing(p, "cooked_pie", 62, 10, 0, "items")),
    "secondverse": lambda p: (thing(p, "FirePit-FirePit_3", 80), thing(p, "FirePit-Fire", 100, 0, -22), notes(p, (-80, -110, 44), (78, -130, 52))),
    "snailpost": lambda p: (snail(p, 0, -2, 1.5), thing(p, "leafbit", 84, 10, -42, "effects")),
    "shellhalves": lambda p: (thing(p, "shell_resource", 100, -50, -20, "items"), thing(p, "shell_resource", 100, 50, -20, "items", flip=True)),
    "onebowlmore": lambda p: ([thing(p, "stewbowl", 62, x, y) for x, y in ((-62, -30), (0, -38), (62, -30), (0, 0))], sky(p, "steam", 70, 0, -56)),
    "greystone": lambda p: (thing(p, "rock_3", 110), thing(p, "InfoBubble-heart", 64, 16, -78, "icons")),
    "mushroomroof": lambda p: (item(p, "mushroom", 190), drops(p, (-88, -100), (88, -120), (-80, -40), (84, -50))),
    "remember": lambda p: (waves(p, -44, 70), thing(p, "boat", 130, 0, -10), waves(p, -12, 80)),
    "crabmarch": lambda p: [thing(p, "hermitcrab", 66, x, y) for x, y in ((34, -96), (-4, -52), (-40, -6))],
    "stonefaces": lambda p: (faceStone(p, -44, -20, 70), faceStone(p, 36, -2, 96, True)),
    "fruitbowl": lambda p: (shadow(p, 70, 10), [thing(p, "apple_resource", 50, x, y, "items") for x, y in ((-30, -52), (30, -52), (0, -70))], thing(p, "strawberries_resource", 40, 0, -48, "items"),
                            p.blob([(-70, -56), (70, -56), (46, -6), (-46, -6)], p.box("#c58a56", WOOD, "#8a5534")), thing(p, "icon_heart", 30, 0, -16, "icons")),
    "rainydance": lambda p: (sky(p, "cloud_2", 90, 0, -96), drops(p, (-20, -60), (20, -52)), notes(p, (-70, -40, 40), (72, -50, 40))),
    "singingshell": lambda p: (thing(p, "Collections-conch", 78, -4, -4, "icons", ground=True), notes(p, (-54, -62, 34), (48, -84, 42))),
    "strangeberries": lambda p: item(p, "blueberries_resource", 150),
    "turtlerace": lambda p: (tortoise(p, 34, 1, 0.9), p.line([(-88, -2), (-88, -130)], BARK, 5), p.poly([(-88, -130), (-40, -116), (-88, -100)], CORAL, 3)),
    "bottlepost": lambda p: thing(p, "Collections-bottle", 170, 0, -6, "icons", ground=True),
    "gullthieves": lambda p: (gull(p, 44, -30, 1.1, -1), gull(p, -30, -2, 1.5), thing(p, "food_resource", 70, 66, 0, "items")),
    "campfiretales": lambda p: (thing(p, "FirePit-FirePit_3", 90), thing(p, "FirePit-Fire", 120, 0, -26)),
    "lullaby": lambda p: (sky(p, "moon", 70, 50, -120), notes(p, (-60, -110, 40)), thing(p, "VillagerBaby", 90, 0, -4, "people")),
    "philosopher": lambda p: (thing(p, "villager_thought", 150, 0, -40, "people"), thing(p, "InfoBubble-idea", 84, 0, -80, "icons")),
    "newcomer": door,
    "frogsong": lambda p: (thing(p, "frog", 90, 40, -36), thing(p, "frog", 100, -44, -4), notes(p, (-10, -130, 40), (84, -140, 44))),
    "pinchercrab": lambda p: thing(p, "pinchercrab", 150),
    "lostandfound": lambda p: (p.soft(0, -80, 104, 100, ("#ff9a5d", 0.6), ("#ff9a5d", 0.2), ("#ff9a5d", 0)), item(p, "lavastone_resource", 140)),
    "wisegrandmother": lambda p: thing(p, "elder", 215, room="stories"),
    "littleguest": lambda p: thing(p, "flyingsquirrel1", 150),
}

if __name__ == "__main__":
    for event, draw in EVENTS.items():
        picture = Pic("Event-" + event, WIDTH, HEIGHT)
        with picture.group(0, -6):
            draw(picture)
        picture.save("icons")
