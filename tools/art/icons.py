"""The interface's pictures: currencies, thoughts, skills, weather, necklaces, collections, totems, the puzzle book, the store."""
import math

import creatures
import huts
import items
import kraken
import nature
import places
import quest
import village
import visitors
from brush import Pic, along, curve, drawn, poly, sample, tone
from creatures import eye
from items import ITEMS
from stuff import *

INK, PAPER, BORDER = "#4a2e1b", "#fbf0d6", "#8a5a33"


def item(name):
    """An item as a stamp, without the shadow it has on the ground."""
    p = Pic(name, 40, 40)
    ITEMS[name](p)
    return p


def icon(name, draw, size=64, field=64, room="icons"):
    """`draw` paints in a field of 64 by 64 whose middle is at 0, 0."""
    p = Pic(name, size, size, scale=round(size / field, 3))
    with p.group(0, -field / 2):
        draw(p)
    p.save(room)


def of(name, x=0, y=26, k=1.15):
    """A row's picture that is just an item."""
    return lambda p: p.stamp(item(name), x, y, k)


# Signs

def ring(p, r, colour, width):
    p.line(None, colour, width, 1, "M%s 0a%s %s 0 1 0 %s 0a%s %s 0 1 0 %s 0z" % (-r, r, r, 2 * r, r, r, -2 * r))


def star(x, y, r, inner=0.45, n=5):
    return [(x + math.sin(math.pi * i / n) * r * (1 if i % 2 == 0 else inner), y - math.cos(math.pi * i / n) * r * (1 if i % 2 == 0 else inner)) for i in range(2 * n)]


def forbidden(p):
    p.oval(0, 0, 26, 26, p.box("#ff9a88", "#e0483f", "#b02f3a"))
    for a, b in (((-10, -10), (10, 10)), ((10, -10), (-10, 10))):
        p.line([a, b], "#ffffff", 8)


def confusion(p):
    for x, y, k, c in ((-15, 4, 0.8, "#6fb7e0"), (14, -2, 1, TEAL)):
        p.line([(x - 8 * k, y - 9 * k), (x - 4 * k, y - 17 * k), (x + 6 * k, y - 16 * k), (x + 8 * k, y - 8 * k), (x + 1 * k, y - 1 * k), (x, y + 6 * k)], c, 7 * k)
        p.oval(x, y + 17 * k, 4.4 * k, 4.4 * k, c)


def question(p):
    p.line([(-11, -10), (-6, -21), (8, -20), (11, -9), (2, -1), (0, 7)], TEAL, 9)
    p.oval(0, 21, 5.6, 5.6, TEAL)


def gear(p):
    items.cog(p, -6, 4, 15, "#7d8fa0")
    items.cog(p, 16, -13, 9, "#e0a43a")


def clock(p):
    p.oval(0, 0, 26, 26, p.box("#e6bd7a", "#a8743a"))
    p.oval(0, 0, 20.5, 20.5, "#fffaf0")
    for i in range(12):
        a = i * math.pi / 6
        p.oval(math.cos(a) * 16.5, math.sin(a) * 16.5, 1.7 if i % 3 == 0 else 0.9, 1.7 if i % 3 == 0 else 0.9, BORDER)
    p.line([(0, -13), (0, 0), (9, 5)], INK, 4)
    p.oval(0, 0, 3, 3, CORAL)


def hot(p):
    flame(p, -3, 26, 52, 0.02)
    p.lines([[(14, -20), (18, -14), (14, -8)], [(22, -16), (26, -10), (22, -4)]], "#e0483f", 3)


def candle(p):
    p.oval(0, 26, 20, 5.5, p.box("#c98f5a", "#8a5a33"))
    p.poly([(-10, -2), (10, -2), (11, 26), (-11, 26)], p.box("#fffaf0", "#f0dcb4", "#cfa878", way="h"), 3)
    p.oval(0, -2, 10, 3, "#fff6dc")
    p.line([(-6, 0), (-6, 9)], "#fffaf0", 4)
    p.line([(0, -3), (1, -8)], INK, 1.6)
    flame(p, 0, -5, 25, 0.02)


def heartIcon(p, colour=CORAL, k=1.0):
    huts.heart(p, 0, 0, 44 * k, colour)
    p.oval(-11 * k, -10 * k, 5 * k, 3.4 * k, "#ffffff", 0.7, -30)


def brokenHeart(p):
    heartIcon(p, "#9a8fa8")
    p.line([(0, -14), (6, -6), (-5, 2), (5, 10), (0, 25)], "#fbf0d6", 4)


def sick(p):
    p.oval(0, 2, 23, 22, p.ball("#a9c94f"))
    for s in (-1, 1):
        p.lines([[(s * 9 - 4, -6), (s * 9 + 4, 2)], [(s * 9 + 4, -6), (s * 9 - 4, 2)]], INK, 3)
    p.line([(-9, 14), (-4, 10), (1, 14), (6, 10), (10, 14)], INK, 3)
    p.line([(12, 8), (28, 2)], "#ffffff", 4.6)
    p.oval(29, 1.6, 3, 3, CORAL)


def sleepy(p):
    for x, y, k in ((-16, 14, 0.7), (-1, 0, 0.95), (16, -17, 1.25)):
        p.line(None, TEAL, 6 * k, 1, "M%s %sl%s 0l%s %sl%s 0" % tuple(items.num1(v) for v in (x - 7 * k, y - 8 * k, 14 * k, -14 * k, 15 * k, 14 * k)))


def hand(p):
    """The tutorial's pointing hand: its finger tip is at the upper left."""
    skin = "#f5c9a0"
    p.poly([(-6, 10), (20, 6), (24, 26), (0, 31)], p.box("#4fb0b0", TEAL), 4)
    p.blob([(-14, 6), (-18, -4), (-12, -9), (-4, -3), (-19, -24), (-19, -30), (-12, -30), (1, -11), (6, -14), (10, -10), (15, -11), (18, -6), (22, -5), (25, 4), (22, 13), (6, 17), (-6, 14)],
           p.box(tone(skin, 0.3), skin, tone(skin, -0.2)))
    p.lines([[(7, -11), (10, -4)], [(14, -9), (17, -3)]], tone(skin, -0.3), 1.8)
    p.oval(-15.5, -27, 2, 2.6, "#ffffff", 0.7, -30)


def arrow(p):
    p.poly([(-11, -28), (11, -28), (11, 0), (24, 0), (0, 28), (-24, 0), (-11, 0)], "#a8552c", 4)
    p.poly([(-8, -25), (8, -25), (8, 2), (17, 2), (0, 22), (-17, 2), (-8, 2)], p.box("#fff0a8", "#f5a93c", way="v"), 3)


def alert(p):
    p.poly([(0, -28), (29, 24), (-29, 24)], "#a8552c", 8)
    p.poly([(0, -21), (23, 20), (-23, 20)], p.box("#fff0a8", "#f5b13c"), 6)
    p.line([(0, -7), (0, 6)], INK, 6)
    p.oval(0, 14, 3.4, 3.4, INK)


def trophy(p, light="#fff0a8", metal="#f5b93c", dark="#b8742a", stem="#d08f2f", star_="#fff8dc"):
    for s in (-1, 1):
        p.line([(s * 15, -20), (s * 26, -18), (s * 24, -4), (s * 12, 2)], stem, 4.6)
    p.blob([(-17, -25), (-15, -4), (-5, 7), (5, 7), (15, -4), (17, -25), (0, -21)], p.box(light, metal, dark))
    p.oval(0, -25, 17, 4.6, tone(light, 0.3))
    p.poly([(-4, 5), (4, 5), (5, 16), (-5, 16)], stem, 1.5)
    p.poly([(-15, 15), (15, 15), (18, 27), (-18, 27)], p.box(tone(WOOD, 0.2), BARK), 3)
    p.poly(star(0, -9, 8), star_, 1)


def bag(p):
    p.blob([(-24, 26), (-27, -2), (-14, -13), (14, -13), (27, -2), (24, 26)], p.box("#ff9f88", CORAL, "#b8455a"))
    p.line([(-11, -11), (-10, -26), (10, -26), (11, -11)], BORDER, 4.6)
    p.stamp(item("lavastone_resource"), 0, 24, 0.78)


def bookIcon(p):
    p.poly([(-27, -22), (0, -17), (27, -22), (27, 19), (0, 25), (-27, 19)], TEAL, 4)
    p.poly([(-23, -20), (-1, -14), (-1, 20), (-23, 15)], p.box("#ffffff", "#f0dfb8"), 2)
    p.poly([(23, -20), (1, -14), (1, 20), (23, 15)], p.box("#fffaf0", "#e0c898"), 2)
    p.poly(star(-12, -1, 8), GLOW, 1)
    p.lines([[(7, -7), (18, -10)], [(7, 0), (18, -3)], [(7, 7), (15, 5)]], BORDER, 2, 0.7)


def people(p):
    for x, y, k, skin, hair, shirt in ((-14, 6, 0.86, "#c98a5a", "#4a2e1b", TEAL), (14, 6, 0.86, "#f0c090", "#b8602a", GLOW), (0, 10, 1.1, "#e0a878", "#5a3424", CORAL)):
        p.blob([(x - 14 * k, y + 17 * k), (x - 11 * k, y + 3 * k), (x, y), (x + 11 * k, y + 3 * k), (x + 14 * k, y + 17 * k)], p.box(tone(shirt, 0.3), shirt))
        p.oval(x, y - 8 * k, 11 * k, 11 * k, p.ball(skin))
        p.blob([(x - 11.5 * k, y - 8 * k), (x - 9 * k, y - 18 * k), (x, y - 21 * k), (x + 9 * k, y - 18 * k), (x + 11.5 * k, y - 8 * k), (x + 5 * k, y - 13 * k), (x - 4 * k, y - 14 * k)], p.ball(hair))
        for s in (-1, 1):
            p.oval(x + s * 4 * k, y - 7 * k, 1.5 * k, 1.9 * k, INK)
        p.line([(x - 3 * k, y - 2.6 * k), (x, y - 1.4 * k), (x + 3 * k, y - 2.6 * k)], INK, 1.4 * k)


def shells(p):
    p.stamp(item("shell_resource"), -10, 24, 0.95)
    p.stamp(item("pearl_resource"), 13, 27, 0.8)


def options(p):
    """Three sliders: cogs mean tech points."""
    for y, x in ((-16, 9), (0, -10), (16, 4)):
        p.line([(-24, y), (24, y)], "#6b7f8c", 6)
        p.oval(x, y + 1, 8.6, 8.6, "#3f5260")
        p.oval(x, y, 8, 8, p.ball("#ffc94d"))


def speaker(p, note=False):
    if note:
        p.lines([[(-10, 16), (-10, -18), (16, -23), (16, 10)], [(-10, -10), (16, -15)]], INK, 5)
        for x, y in ((-16, 17), (10, 11)):
            p.oval(x, y, 8, 6, INK, 1, -20)
    else:
        p.poly([(-26, -9), (-14, -9), (1, -22), (1, 22), (-14, 9), (-26, 9)], p.box(tone(INK, 0.35), INK), 3)
        for r in (9, 18):
            p.line([(7 + r * 0.3, -r), (10 + r * 0.75, 0), (7 + r * 0.3, r)], INK, 4.4)


def lock(p):
    p.line([(-13, -2), (-13, -17), (0, -27), (13, -17), (13, -2)], "#8fa3b0", 6.4)
    p.poly([(-20, -5), (20, -5), (20, 26), (-20, 26)], p.box("#ffe28a", "#e8a93a", "#b8742a"), 6)
    p.oval(0, 7, 4.6, 4.6, INK)
    p.line([(0, 8), (0, 16)], INK, 4)


def gift(p):
    p.poly([(-22, -4), (22, -4), (20, 26), (-20, 26)], p.box("#ff9f88", CORAL, "#b8455a"), 3)
    p.poly([(-26, -13), (26, -13), (26, -1), (-26, -1)], p.box("#ffb0a0", "#e8584f"), 3)
    p.poly([(-5, -13), (5, -13), (5, 26), (-5, 26)], p.box("#fff0a8", "#f0b33c"), 1)
    for s in (-1, 1):
        p.blob([(0, -13), (s * 7, -27), (s * 18, -26), (s * 17, -16)], p.box("#fff0a8", "#f0b33c"))
    p.oval(0, -14, 5, 4.4, "#ffe28a")


def video(p):
    p.poly([(-27, -19), (27, -19), (27, 19), (-27, 19)], p.box("#5fa8d0", "#2f6f9e"), 6)
    p.poly([(-9, -12), (14, 0), (-9, 12)], "#ffffff", 3)


def wheel(p):
    colours = ("#e0483f", "#8f5fd0", "#3f83d0", "#5fb04a")
    for i in range(8):
        a, b = i * math.pi / 4 - 0.39, (i + 1) * math.pi / 4 - 0.39
        p.fill("M0 0L%.1f %.1fA26 26 0 0 1 %.1f %.1fz" % (math.cos(a) * 26, math.sin(a) * 26, math.cos(b) * 26, math.sin(b) * 26), tone(colours[i % 4], 0.12))
    ring(p, 26, "#f0b33c", 5)
    ring(p, 26, "#fff0a8", 1.5)
    p.oval(0, 0, 7, 7, p.ball(GLOW))
    p.poly([(-6, -31), (6, -31), (0, -18)], INK, 1.5)


def home(p):
    p.poly([(-17, -4), (17, -4), (17, 25), (-17, 25)], p.box("#eccfa0", "#c99a6b"), 3)
    p.poly([(-27, 0), (0, -28), (27, 0)], p.box(tone(STRAW, 0.3), tone(STRAW, -0.2)), 5)
    p.fill("M-6 25L-6 13Q-6 6 0 6Q6 6 6 13L6 25z", "#4a2d35")


SIGNS = {
    "InfoBubble-bad_action": forbidden, "InfoBubble-confused": confusion, "InfoBubble-gear": gear, "InfoBubble-clock": clock, "InfoBubble-too_hot": hot, "InfoBubble-heart": heartIcon,
    "InfoBubble-sick": sick, "InfoBubble-sleep": sleepy, "InfoBubble-hungry": of("food_resource"), "InfoBubble-idea": of("lightbulb_resource"), "InfoBubble-house": home,
    "Icons-Icon_Lavastone": of("lavastone_resource", 0, 30, 1.3), "Icons-Icon_TechPoints": of("techpoints_resource", 0, 30, 1.3), "Icons-Icon_Food": of("food_resource", 0, 30, 1.3),
    "tutorial_hand": hand, "tutorial_arrow": arrow, "icon_alert": alert, "icon_candle": candle, "icon_trophy": trophy,
    "icon_trophy_silver": lambda p: trophy(p, "#ffffff", "#b9c9d6", "#6f8494", "#8fa3b0", "#ffffff"), "icon_trophy_bronze": lambda p: trophy(p, "#f6c8a0", "#c9794a", "#7a4028", "#a55f38", "#fbe0c8"),
    "icon_store": bag, "icon_puzzles": bookIcon, "icon_villagers": people, "icon_collections": shells,
    "icon_tech": of("techpoints_resource", 0, 29, 1.25), "icon_options": options, "icon_sound": speaker,
    "icon_music": lambda p: speaker(p, True), "icon_lock": lock, "icon_gift": gift, "icon_video": video,
    "icon_help": question, "icon_heart": heartIcon, "icon_heart_broken": brokenHeart,
    "icon_star": lambda p: (p.poly(star(0, 2, 30), "#b8742a", 5), p.poly(star(0, 2, 25), p.box("#fff3b0", "#f5b13c"), 4)),
    "icon_star_empty": lambda p: p.poly(star(0, 2, 28), "#c9b08a", 5), "GooglePlayGames": None, "GooglePlayAchievements": None,
}


def gamepad(p):
    p.blob([(-20, -14), (0, -11), (20, -14), (29, 8), (24, 20), (13, 10), (-13, 10), (-24, 20), (-29, 8)], p.box("#8fe0a8", "#3f9f6a"))
    p.lines([[(-19, -2), (-9, -2)], [(-14, -7), (-14, 3)]], "#ffffff", 4)
    for x, y in ((12, -5), (18, 0)):
        p.oval(x, y, 3, 3, "#ffffff")


SIGNS["GooglePlayGames"], SIGNS["GooglePlayAchievements"] = gamepad, trophy


# Skills and weather: a coloured disc with a picture

def disc(colour, draw):
    def paint(p):
        p.oval(0, 0, 30, 30, tone(colour, -0.3))
        p.oval(0, -1, 28, 28, p.ball(colour, 0.4, 0.15))
        draw(p)
    return paint


def hammer(p):
    p.stamp(drawn(places.props, name="repairhammer"), 1, 24, 1.0)


def genderSign(p, colour, female):
    p.oval(0, -6 if female else 4, 12, 12, "#ffffff")
    p.oval(0, -6 if female else 4, 7, 7, colour)
    p.lines([[(0, 6), (0, 20)], [(-7, 13), (7, 13)]] if female else [[(8, -4), (16, -13)], [(7, -14), (17, -14)], [(17, -14), (17, -4)]], "#ffffff", 5)


DISCS = {
    "icon_female": ("#e0677f", lambda p: genderSign(p, "#e0677f", True)), "icon_male": ("#3f94b8", lambda p: genderSign(p, "#3f94b8", False)),
    "skill_farming": ("#8fb84a", of("crops", 0, 20, 0.92)), "skill_breeding": ("#f08a9a", lambda p: heartIcon(p, "#ffffff", 0.72)), "skill_construction": ("#d9964a", hammer),
    "skill_research": ("#4fa6c8", of("techpoints_resource", 0, 21, 0.9)), "skill_healing": ("#5fbf95", of("antidote_resource", 0, 19, 0.9)), "skill_crafting": ("#a97bd0", of("forgebucket_resource", 0, 20, 0.88)),
}


# Necklaces: a lavastone in the wheel's colour, its power cut into it

def stone_(colour, sign):
    def paint(p):
        for s in (-1, 1):
            for i in range(5):
                p.oval(s * (6 + i * 5.2), -19 - i * 2.4, 2.6, 2.6, p.ball("#d9a869" if i % 2 else "#f0d0a0"))
        p.poly([(-20, -8), (-11, -21), (11, -21), (20, -8), (15, 18), (0, 29), (-15, 18)], tone(colour, -0.35), 5)
        p.poly([(-17, -8), (-9, -18), (9, -18), (17, -8), (13, 16), (0, 25), (-13, 16)], p.box(tone(colour, 0.45), colour, tone(colour, -0.2)), 4)
        p.poly([(-17, -8), (-9, -18), (1, -18), (-7, -5), (-12, 12)], "#ffffff", 1.5, 0.28)
        with p.group(0, 2, 0, 0.5):
            sign(p)
    return paint


def lineSign(lines, width=6):
    return lambda p: p.lines(lines, "#fffbe8", width)


def handSign(p):
    p.blob([(-14, 18), (-18, -2), (-13, -6), (-9, 2), (-10, -20), (-5, -21), (-2, -4), (0, -24), (5, -24), (6, -4), (10, -20), (15, -18), (13, 2), (16, 6), (8, 20)], "#fffbe8")


NECKLACES = {
    "longlife": ("#e0483f", lineSign([[(-14, 0), (-7, -10), (0, 0), (7, 10), (14, 0), (7, -10), (0, 0), (-7, 10), (-14, 0)]])), "vitality": ("#e0483f", lambda p: heartIcon(p, "#fffbe8", 0.95)),
    "evergreen": ("#e0483f", lambda p: (leaf(p, 0, 18, 30, 18, -120, "#fffbe8", False), leaf(p, 0, 18, 30, 18, -60, "#fffbe8", False))),
    "giantmind": ("#e0483f", lambda p: (p.oval(0, -5, 18, 16, "#fffbe8"), p.poly([(-7, 8), (7, 8), (9, 22), (-9, 22)], "#fffbe8", 3))),
    "quickstep": ("#3f83d0", lambda p: (p.blob([(-8, -20), (4, -20), (5, 2), (20, 8), (20, 16), (-8, 16)], "#fffbe8"), p.lines([[(-22, -8), (-13, -8)], [(-24, 2), (-13, 2)], [(-20, 12), (-13, 12)]], "#fffbe8", 4))),
    "nimblehands": ("#3f83d0", handSign), "quicklearner": ("#3f83d0", lambda p: (p.poly([(-22, -12), (0, -7), (0, 16), (-22, 11)], "#fffbe8", 2), p.poly([(22, -12), (2, -7), (2, 16), (22, 11)], "#fffbe8", 2))),
    "brightmind": ("#3f83d0", lambda p: (p.oval(0, -6, 14, 14, "#fffbe8"), p.poly([(-6, 8), (6, 8), (5, 18), (-5, 18)], "#fffbe8", 2))),
    "harvester": ("#5fb04a", lambda p: [leaf(p, 0, 18 - i * 9, 17, 9, t, "#fffbe8", False) for i in range(3) for t in (-140, -40)]),
    "greenthumb": ("#5fb04a", lambda p: (p.line([(0, 20), (0, -4)], "#fffbe8", 6), leaf(p, 0, -2, 22, 14, -150, "#fffbe8", False), leaf(p, 0, -4, 22, 14, -35, "#fffbe8", False))),
    "healinghands": ("#5fb04a", lineSign([[(0, -17), (0, 17)], [(-17, 0), (17, 0)]], 12)), "heartstring": ("#5fb04a", lambda p: heartIcon(p, "#fffbe8", 0.95)),
    "stargazer": ("#8f5fd0", lambda p: p.poly(star(0, 1, 23), "#fffbe8", 3)),
    "masterbuilder": ("#8f5fd0", lambda p: (p.poly([(-20, 2), (0, -18), (20, 2)], "#fffbe8", 3), p.poly([(-13, 4), (13, 4), (13, 19), (-13, 19)], "#fffbe8", 2))),
    "craftsoul": ("#8f5fd0", lambda p: (p.blob([(-19, -4), (-10, 14), (10, 14), (19, -4)], "#fffbe8"), p.line([(4, -4), (14, -20)], "#fffbe8", 6))),
    "emberheart": ("#8f5fd0", lambda p: p.blob([(0, 19), (-14, 8), (-11, -7), (0, -24), (4, -10), (13, -6), (13, 9)], "#fffbe8")),
    "spin_again": ("#e0a43a", lineSign([[(13, -12), (0, -17), (-14, -8), (-15, 7), (-4, 17), (11, 13), (16, 2)], [(16, 2), (22, 8)], [(16, 2), (9, 7)]])),
}


# Collections

def feather(p, colour, tip):
    p.blob([(-15, 21), (-17, 4), (-5, -17), (17, -28), (16, -8), (2, 12)], p.box(tone(tip, 0.2), colour, tone(colour, -0.25)))
    p.blob([(4, -20), (17, -28), (16, -10), (8, -8)], tip, 0.9)
    p.line([(-21, 28), (-8, 8), (13, -24)], tone(colour, 0.65), 2.2)
    p.lines([[(-12, 13), (-17, 6)], [(-4, 3), (-9, -6)], [(4, -8), (12, -4)], [(-6, 8), (2, 11)]], tone(colour, -0.4), 1.6, 0.6)


def mask(p, kind):
    c = {"sun": "#f0b33c", "moon": "#9fb0e0", "sea": "#3fa6b8", "fire": "#e0583a"}[kind]
    if kind == "sun":
        for i in range(9):
            with p.group(0, -2, -100 + i * 25):
                p.poly([(-5, -20), (0, -31), (5, -20)], GLOW, 1)
    elif kind == "fire":
        for x, h in ((-15, 22), (0, 32), (15, 22)):
            flame(p, x, -10, h)
    elif kind == "sea":
        p.line([(-25, -12), (-16, -25), (-8, -15), (0, -27), (8, -15), (16, -25), (25, -12)], "#9be8e0", 7)
    else:
        p.blob([(-18, -14), (-14, -30), (6, -30), (-2, -24), (0, -14)], "#f2f6ff")
    p.blob([(-20, -12), (-21, 6), (-10, 24), (0, 29), (10, 24), (21, 6), (20, -12), (0, -19)], p.box(tone(c, 0.45), c, tone(c, -0.35)))
    for s in (-1, 1):
        p.blob([(s * 4, -1), (s * 9, -6), (s * 15, -3), (s * 9, 2)], INK)
        p.line([(s * 3, -9), (s * 15, -11)], tone(c, -0.4), 3.4)
        p.oval(s * 13, 9, 3, 3, CLOTH, 0.85)
    p.line([(0, -2), (-2, 9), (3, 9)], tone(c, -0.35), 2.6)
    p.blob([(-7, 15), (0, 13), (7, 15), (0, 21)], INK)


def starfish(p):
    p.poly(star(0, 2, 29, 0.42), p.box("#ffc08a", "#f0793f", "#b8502f"), 8)
    for i in range(5):
        a = i * 1.2566
        for r in (6, 12, 18):
            p.oval(math.sin(a) * r, 2 - math.cos(a) * r, 2, 2, "#fff0d8", 0.9)


def sandDollar(p):
    p.oval(0, 0, 26, 25, p.ball("#f0e2c8", 0.5, 0.25))
    for i in range(5):
        leaf(p, 0, 0, 17, 8, i * 72 - 90, "#cfb08a", False)
    p.oval(0, 0, 3, 3, "#a98a60")


def spiral(p, colour, turns=2.4, r=24):
    pts = []
    for i in range(26):
        a = i / 25 * turns * 2 * math.pi
        q = r * (1 - i / 27)
        pts.append((math.cos(a) * q, math.sin(a) * q))
    p.oval(0, 0, r + 3, r + 2, p.ball(colour, 0.5, 0.3))
    p.line(pts, tone(colour, -0.45), 3, 0.75)


def nautilus(p):
    spiral(p, "#f2d9b8")
    for i in range(7):
        a = 0.4 + i * 0.42
        p.line([(math.cos(a) * 17, math.sin(a) * 17), (math.cos(a + 0.12) * 26, math.sin(a + 0.12) * 25)], "#c9693f", 4, 0.85)


def conch(p):
    p.blob([(-4, 29), (-20, 12), (-22, -6), (-10, -17), (-4, -28), (4, -27), (12, -15), (23, -4), (17, 12)], p.box("#fff0e0", "#f2b48a", "#c9745a"))
    p.blob([(-2, 25), (-12, 8), (-8, -6), (6, -4), (8, 10)], p.box("#ffc9c0", "#e8707a"))
    p.lines([[(-19, -8), (0, -13), (20, -6)], [(-10, -18), (2, -21), (11, -16)]], "#c9745a", 2.4, 0.7)


def bottleMail(p):
    with p.group(0, 0, 35):
        p.poly([(-11, -9), (11, -9), (12, 27), (-12, 27)], p.box("#d9fff0", "#8fd6b8", "#4f9f88", way="h"), 6, 0.9)
        p.poly([(-5, -22), (5, -22), (5, -6), (-5, -6)], p.box("#d9fff0", "#8fd6b8", way="h"), 2, 0.9)
        p.poly([(-5, -28), (5, -28), (4, -20), (-4, -20)], "#c98f5a", 1.5)
        p.poly([(-6, 0), (6, 0), (6, 20), (-6, 20)], "#fbf0d6", 3)
        p.line([(-6, 10), (6, 10)], CORAL, 3)


def compass(p):
    p.oval(0, 2, 26, 26, p.box("#ffe28a", "#d08f2f", "#8a5a2a"))
    p.oval(0, 2, 20, 20, "#fffaf0")
    p.oval(0, -26, 5, 4, "#d08f2f")
    with p.group(0, 2, 32):
        p.poly([(0, -17), (5, 0), (-5, 0)], CORAL, 0.8)
        p.poly([(0, 17), (5, 0), (-5, 0)], "#6f8fa8", 0.8)
    p.oval(0, 2, 2.6, 2.6, INK)


def coin(p):
    p.oval(0, 0, 26, 26, p.box("#e6c080", "#b8863f", "#7a5a2a"))
    ring(p, 21, "#f5dca0", 2.4)
    p.poly([(-7, -7), (7, -7), (7, 7), (-7, 7)], "#5a4020", 2)
    for i in range(4):
        with p.group(0, 0, i * 90):
            p.line([(-4, -15), (0, -12), (4, -15)], "#6f4f22", 2.6)


def locket(p):
    p.line([(-22, -28), (-14, -16), (0, -12), (14, -16), (22, -28)], "#e0b25a", 2.8)
    huts.heart(p, 0, 9, 40, "#e8b04a")
    p.oval(0, 8, 6.4, 7, "#fffaf0")
    p.oval(0, 6, 2.6, 2.8, "#c98a5a")
    p.blob([(-4, 13), (0, 9), (4, 13)], TEAL)


COLLECTIONS = {
    "conch": conch, "starfish": starfish, "sanddollar": sandDollar, "nautilus": nautilus, "gullfeather": lambda p: feather(p, "#f2f5f8", "#8fa3b0"), "parrotfeather": lambda p: feather(p, "#4fb04a", "#f0b33c"),
    "heronfeather": lambda p: feather(p, "#7f9fc8", "#3f4a78"), "emberfeather": lambda p: feather(p, "#e8583a", GLOW), "bottle": bottleMail, "compass": compass, "coin": coin, "locket": locket,
    "sunmask": lambda p: mask(p, "sun"), "moonmask": lambda p: mask(p, "moon"), "seamask": lambda p: mask(p, "sea"), "firemask": lambda p: mask(p, "fire"),
}


# Totems: one face a power; they are stacked on poles

def totem(name, kind):
    p = Pic("Totems-" + name, 90, 76)
    c, sign = {"learning": ("#3fa6b8", None), "ideas": ("#5f7fd0", None), "life": ("#d8604f", None), "plenty": ("#7fae4a", None), "beds": ("#a97bd0", None), "lights": ("#c9e0ea", None)}[kind]
    w = 28
    for s in (-1, 1):
        if kind == "learning":
            p.blob([(s * 24, -50), (s * 42, -58), (s * 43, -38), (s * 26, -22)], tone(c, -0.12))
        elif kind == "life":
            p.blob([(s * 24, -46), (s * 36, -64), (s * 41, -44), (s * 26, -26)], tone(c, -0.12))
        elif kind in ("plenty", "beds"):
            leaf(p, s * 23, -34, 21, 15, -90 + s * 66, tone(c, -0.05))
        else:
            p.poly([(s * 22, -50), (s * 42, -48), (s * 38, -38), (s * 42, -28), (s * 22, -26)], tone(c, -0.12), 3)
    p.poly([(-w, -62), (w, -62), (w + 1, -3), (-w - 1, -3)], p.box(tone(c, 0.4), c, tone(c, -0.42), way="h"), 10)
    p.line([(-w + 2, -8), (w - 2, -8)], tone(c, -0.4), 3, 0.6)
    p.line([(-w + 3, -55), (w - 3, -55)], CLOTH, 3.4, 0.8)
    for s in (-1, 1):
        if kind in ("learning", "ideas"):
            p.oval(s * 12, -37, 9.5, 9.5, CLOTH)
            p.oval(s * 12, -37, 5, 5.6, INK)
            p.oval(s * 12 - 1.6, -39, 1.6, 1.6, "#ffffff")
        else:
            eye(p, s * 12, -37, 7, -0.1 * s)
        p.line([(s * 4, -48), (s * 20, -50 + (4 if kind == "life" else 0))], tone(c, -0.5), 3.6)
    if kind in ("learning", "ideas"):
        p.poly([(-5, -32), (5, -32), (0, -20)], GLOW, 1.5)
    else:
        p.blob([(-13, -20), (0, -23), (13, -20), (7, -11), (-7, -11)], INK)
        for x in (-7, 0, 7):
            p.poly([(x - 3, -20.5), (x + 3, -20.5), (x + 2.4, -16), (x - 2.4, -16)], "#ffffff", 0.8)
    if kind == "ideas":
        p.stamp(item("lightbulb_resource"), 0, -56, 0.42)
    elif kind == "life":
        huts.heart(p, 0, -65, 16, "#ffb0a0")
    elif kind == "plenty":
        p.oval(0, -66, 6.5, 6, p.ball("#f0a63c"))
    elif kind == "beds":
        p.poly([(-11, -62), (0, -74), (11, -62)], STRAW, 2)
    elif kind == "lights":
        for i, x in enumerate((-22, -11, 0, 11, 22)):
            p.oval(x, -56 + abs(x) * -0.12, 3.6, 4.4, p.ball((CORAL, GLOW, "#5fb04a", "#5fa8e8", "#f08ac0")[i]))
    elif kind == "learning":
        p.poly([(-12, -62), (0, -68), (12, -62), (0, -58)], CLOTH, 1)
    p.save("icons")


# The puzzle book: a medal with a little scene; drawn in ink until it is done

def medal(name, sky, ground, stamps):
    for done in (0, 1):
        p = Pic("Puzzles-" + name + ("-done" if done else ""), 120, 120, name)
        with p.group(0, -60):
            p.oval(0, 3, 56, 56, DUSK, 0.25)
            p.oval(0, 0, 56, 56, p.box("#fff0a8", "#e8a93a", "#a8652a") if done else p.box(tone(WOOD, 0.5), tone(WOOD, 0.2)))
            p.oval(0, 0, 49, 49, p.box(sky, tone(sky, 0.55), way="v"))
            p.fill("M-47.5 12Q-20 4 0 8Q24 12 47.5 10A49 49 0 0 1 -47.5 12z", p.box(tone(ground, 0.2), tone(ground, -0.15), way="v"))
            for picture, x, y, k in stamps:
                p.stamp(picture, x, y, k)
            ring(p, 52.5, "#f5c65a" if done else tone(WOOD, 0.25), 7)
            ring(p, 55, "#fff3c0" if done else tone(WOOD, 0.55), 1.6)
            if done:
                for s in (-1, 1):
                    for i in range(5):
                        a = math.radians(90 - s * (16 + i * 15))
                        leaf(p, math.cos(a) * 52, math.sin(a) * 52, 13, 8, math.degrees(a) - s * 62, "#6fae4e", False)
                p.poly(star(0, 50, 11), "#a8652a", 2)
                p.poly(star(0, 50, 8.6), p.box("#fffbe0", GLOW), 1.5)
        if not done:
            p.inks = ("#5a3a26", "#fdf6e2")
        p.save("icons")


def puzzles():
    sky, grass_, night, sea = "#8fd0ea", GRASS, "#6a7fc0", "#4fb3c2"
    fp = lambda level: drawn(village.firePit, level)
    row = lambda draw, *args, name=None: drawn(draw, *args, name=name)
    medal("setup_camp", night, grass_, ((row(huts.stages, huts.FamilyHut(TEAL, CORAL), "hut", name="hut_2"), -8, 22, 0.36), (fp(3), 20, 36, 0.42)))
    medal("crafting_hut", sky, grass_, ((row(huts.stages, huts.CraftHut(), "crafthut", name="crafthut_2"), 0, 32, 0.37),))
    medal("dock", sky, sea, ((row(places.tradeBoat), 0, 34, 0.36),))
    medal("release_the_kraken", sky, sea, ((row(kraken.kraken, name="kraken"), 0, 36, 0.33),))
    medal("worship", sky, grass_, ((row(kraken.statue, "Default"), 0, 34, 0.36),))
    medal("garden", sky, grass_, ((row(quest.appleTree, 3), 0, 36, 0.4),))
    medal("rhubarb_pie", "#f5dcae", "#c99a63", ((item("cooked_pie"), 0, 38, 1.7),))
    medal("clayhut", sky, grass_, ((row(village.clayHut, 2), 0, 33, 0.46),))
    medal("antidote", sky, grass_, ((row(kraken.nest, "Eggs"), 0, 32, 0.78),))
    medal("waterwheel", sky, sea, ((item("cogpiece"), 0, 34, 1.5),))
    pieces = lambda colour: [(row(kraken.statuePiece, colour, part), y) for part, y in (("a", 25), ("b", 7), ("c", -11))]
    medal("statue", "#f5e6b0", grass_, [(row(kraken.statueBase), 0, 38, 0.5)] + [(part, 0, y, 0.45) for part, y in pieces("yellow")])
    medal("krakendefeat", night, sea, ((row(kraken.kraken, name="kraken"), 0, 36, 0.26), (item("blueglass_resource"), -30, 2, 0.65), (item("redglass_resource"), 0, -17, 0.65), (item("yellowglass_resource"), 30, 2, 0.65)))
    medal("rebuildingcivilization", "#d98a6a", "#6a5a5a", ((row(nature.bush, 0), -22, 28, 0.3), (row(quest.appleTree, 0), 0, 34, 1.25)))
    medal("reservoir", sky, sea, ((item("waterfilter"), -12, 32, 1.1), (item("water_resource"), 17, 33, 0.9)))
    medal("scarecrow", "#f5dcae", "#d9b45a", ((row(quest.scarecrow, "Fill3"), 0, 38, 0.5), (row(quest.hayAndPumpkin, name="scarecrow_head"), 0, -6, 0.42), (row(creatures.crow, 1), 28, -14, 0.4)))
    medal("flowergarden", sky, grass_, ((item("rose_resource"), -20, 33, 0.85), (item("tigerlily_resource"), 20, 33, 0.85), (item("lotus_resource"), 0, 37, 1.1)))
    medal("towncentermural", "#e8d2b0", "#b99a72", ((item("redpaint_resource"), -19, 32, 0.85), (item("bluepaint_resource"), 19, 32, 0.85), (item("greenpaint_resource"), 0, 38, 0.95)))
    medal("hospital", sky, grass_, ((row(huts.HealingHut().draw, "x", 2), -14, 28, 0.26), (item("antidote_resource"), 20, 35, 0.9)))
    medal("school", sky, grass_, ((row(huts.School().draw, "x", 2), 0, 32, 0.34),))
    medal("demolition", "#f5cfa0", "#a98a6a", ((item("boomstick_resource"), 0, 37, 1.6),))
    medal("observatory", "#3f4a88", "#4f7a5a", ((item("telescope"), 0, 36, 1.35), (item("moonidol"), 18, -8, 0.55)))
    medal("unwantedguard", sky, grass_, ((row(creatures.bear, 1), 0, 37, 0.66),))
    p = Pic("Puzzles-more", 120, 120)
    with p.group(0, -60):
        p.oval(0, 0, 56, 56, p.box(tone(WOOD, 0.5), tone(WOOD, 0.2)))
        p.oval(0, 0, 48, 48, p.box("#fdf3da", "#e6cfa0"))
        for x in (-22, 0, 22):
            p.oval(x, 0, 7, 7, p.ball("#b98a5a"))
    p.inks = ("#5a3a26", "#fdf6e2")
    p.save("icons")


# The store and the daily rewards

def heap(name, spots, k):
    return lambda p: [p.stamp(item(name), x, y, k) for x, y in spots]


def squirrel(p, colour, x=0, y=28, k=1.0):
    """A flying squirrel sitting up."""
    with p.group(x, y, 0, k):
        p.blob([(9, -2), (24, -12), (27, -32), (17, -42), (11, -32), (16, -20), (7, -10)], p.box(tone(colour, 0.35), tone(colour, -0.25)))
        p.blob([(-12, -2), (-15, -18), (-6, -28), (7, -26), (13, -12), (10, -1)], p.ball(colour))
        p.blob([(-8, -3), (-9, -15), (-3, -21), (4, -16), (4, -4)], tone(colour, 0.7))
        for s in (-1, 1):
            p.oval(-3 + s * 8, -47, 4.4, 5.6, p.ball(colour))
            p.oval(-3 + s * 8, -46.4, 2.2, 3, "#f7c0b8")
        p.oval(-3, -36, 13.5, 12, p.ball(colour))
        p.oval(-4, -31.5, 7.4, 5.6, tone(colour, 0.75))
        for s in (-1, 1):
            p.oval(-4 + s * 6, -37, 3.4, 4, INK)
            p.oval(-5 + s * 6, -38.6, 1.2, 1.3, "#ffffff")
        p.oval(-4.5, -33, 1.9, 1.4, "#8a3a3a")
        p.oval(-10, -15, 4.4, 4.8, p.ball("#b8743f"))


def tunic(p, c, trim, sleeves=True):
    if sleeves:
        p.poly([(-12, -14), (-27, -2), (-20, 8), (-10, 0)], tone(c, -0.08), 3)
        p.poly([(12, -14), (27, -2), (20, 8), (10, 0)], tone(c, -0.18), 3)
    p.poly([(-14, -16), (-6, -18), (0, -12), (6, -18), (14, -16), (15, 10), (20, 27), (-20, 27), (-15, 10)], p.box(tone(c, 0.35), c, tone(c, -0.2)), 4)
    p.line([(-16, 21), (0, 24), (16, 21)], trim, 4)


def hat(p, c, band, brim=28):
    p.oval(0, 11, brim, 8, p.box(tone(c, 0.4), tone(c, -0.2), way="v"))
    p.blob([(-16, 10), (-13, -10), (0, -17), (13, -10), (16, 10), (0, 13)], p.box(tone(c, 0.45), c, tone(c, -0.2)))
    p.line([(-16, 6), (0, 9), (16, 6)], band, 6)


def shorts(p, c, trim):
    p.poly([(-18, -17), (18, -17), (24, 20), (4, 20), (0, 0), (-4, 20), (-24, 20)], p.box(tone(c, 0.35), c, tone(c, -0.2)), 4)
    p.line([(-17, -14), (17, -14)], trim, 5)


def outfit(p):
    with p.group(0, 14, 0, 0.62):
        shorts(p, "#8a5a33", GLOW)
    with p.group(0, -1, 0, 0.62):
        tunic(p, TEAL, GLOW)
    with p.group(0, -22, 0, 0.62):
        hat(p, STRAW, CORAL)


def clothes(kind):
    def paint(p):
        if kind == "Crab":
            tunic(p, "#e8584f", GLOW)
            for s in (-1, 1):
                p.blob([(s * 22, 6), (s * 30, -2), (s * 30, -14), (s * 25, -6), (s * 20, -13), (s * 18, 0)], p.ball("#e8584f"))
                eye(p, s * 6, -22, 4)
        elif kind == "Elf":
            tunic(p, "#4e9a46", CORAL)
            for x, y in ((-7, -2), (7, -2), (-9, 10), (9, 10), (0, 4)):
                p.oval(x, y, 2.2, 2.2, "#fff6e4")
        elif kind == "Parrot":
            tunic(p, "#4fb04a", CORAL)
            for i in range(5):
                leaf(p, -12 + i * 6, 4, 16, 8, 90, (CORAL, GLOW, "#5fa8e8", GLOW, CORAL)[i], False)
        elif kind == "Pineapple":
            tunic(p, "#f0b33c", "#5fa04e")
            p.lines([[(-12, -6), (12, 16)], [(-14, 6), (8, 24)], [(12, -6), (-12, 16)], [(14, 6), (-8, 24)]], "#c9782c", 2)
            for t in (-130, -105, -75, -50):
                leaf(p, 0, -14, 17, 8, t, "#5fa04e", False)
        elif kind == "Shark":
            tunic(p, "#7f9fb8", "#ffffff")
            p.blob([(-3, -12), (7, -30), (12, -12)], "#5f7f98")
            p.poly([(-9, 0), (-5, 7), (-1, 0), (3, 7), (7, 0)], "#ffffff", 0.8)
        elif kind == "Captain":
            tunic(p, "#3f5a9e", GLOW)
            for y in (-3, 6, 15):
                for x in (-5, 5):
                    p.oval(x, y, 2, 2, GLOW)
            p.blob([(-22, -18), (-12, -31), (12, -31), (22, -18), (0, -22)], "#2f3a6a")
        elif kind == "Explorer":
            tunic(p, "#c9a86a", BARK)
            p.line([(-14, -14), (14, 14)], BARK, 4.6)
            p.stamp(item("telescope"), 12, 27, 0.45)
        elif kind == "LeafGuard":
            tunic(p, "#6fae4e", "#a9c860", False)
            for y in (-8, 2, 12):
                for i in range(5):
                    leaf(p, -13 + i * 6.5, y, 13, 8, 90, tone("#5fa04e", (i % 2) * 0.25), False)
        elif kind == "FlowerFeast":
            tunic(p, "#f3a6cf", "#ffffff")
            for x, y, c in ((-9, -9, "#ffffff"), (0, -5, CORAL), (9, -9, GLOW), (-10, 19, CORAL), (0, 21, "#ffffff"), (10, 19, GLOW)):
                flower(p, x, y, 8, c)
        elif kind == "LavaPriest":
            tunic(p, "#6a2f4a", "#ff7a3d")
            p.lines([[(-8, -8), (-2, 4), (-8, 16)], [(8, -8), (3, 6), (8, 18)]], FIRE, 3)
            p.stamp(item("lavastone_resource"), 0, 16, 0.45)
        elif kind == "Winter":
            tunic(p, "#8fb8e0", "#ffffff")
            for s in (-1, 1):
                p.oval(s * 23, 3, 6, 6, "#ffffff")
            p.line([(-12, -15), (0, -10), (12, -15)], "#ffffff", 8)
        elif kind == "Hat_Straw":
            hat(p, STRAW, CORAL)
        elif kind == "Hat_Leaf":
            for i in range(7):
                leaf(p, 0, -12, 33, 16, 12 + i * 26, tone("#6fae4e", (i % 2) * 0.2))
        elif kind == "Hat_Feathers":
            for i, c in enumerate((CORAL, GLOW, TEAL, GLOW, CORAL)):
                leaf(p, -16 + i * 8, 14, 36, 12, -130 + i * 20, c)
            p.line([(-22, 15), (0, 20), (22, 15)], BARK, 7)
        elif kind == "Hat_Wreath":
            huts.wreath(p, 0, 0, 21, (CORAL, "#ffffff", GLOW), 11)
        elif kind == "Hat_Flower":
            flower(p, 0, 0, 29, "#f08ac0")
        elif kind == "Hat_Cap":
            p.blob([(-20, 8), (-17, -12), (0, -20), (17, -12), (20, 8)], p.box("#8fe0e0", TEAL))
            p.blob([(6, 6), (30, 8), (30, 14), (4, 14)], "#17656b")
            p.oval(0, -20, 3, 2.4, CORAL)
    return paint


SHOP = {
    "Lavastone.1": heap("lavastone_resource", ((0, 26),), 1.1), "Lavastone.2": heap("lavastone_resource", ((-14, 24), (14, 24), (0, 30)), 0.85),
    "Lavastone.3": lambda p: (quest.crate(p, 0, 29, 50, 24), heap("lavastone_resource", ((-16, 8), (16, 8), (0, 0), (-8, 13), (9, 13)), 0.7)(p), quest.crate(p, 0, 29, 50, 20)),
    "Techpoints.1": heap("techpoints_resource", ((0, 26),), 1.1), "Techpoints.2": heap("techpoints_resource", ((-14, 20), (14, 20), (0, 31)), 0.85),
    "Techpoints.3": heap("techpoints_resource", ((-17, 12), (17, 12), (0, 8), (-11, 29), (11, 29)), 0.76), "Wheel": wheel,
    "PotionHealth": lambda p: (items.flask(p, "#e8485a", True, 0, 26, 1.35), huts.heart(p, 0, 13, 12, "#ffffff")), "PotionCuring": lambda p: (items.flask(p, "#4fc9a0", True, 0, 26, 1.35), p.lines([[(0, 7), (0, 19)], [(-6, 13), (6, 13)]], "#ffffff", 4)),
    "PotionAging": lambda p: (items.flask(p, "#f0b33c", True, 0, 26, 1.35), p.lines([[(0, 7), (0, 13), (4, 16)]], "#ffffff", 3)), "PotionGather": lambda p: (items.flask(p, "#8fc93a", True, 0, 26, 1.35), leaf(p, -5, 19, 15, 9, -50, "#ffffff", False)),
    "FlyingSquirrelTree1": lambda p: (p.stamp(drawn(nature.broadTree, 0), 0, 30, 0.36), squirrel(p, "#b98a6a", 12, 30, 0.42)), "FlyingSquirrelTree2": lambda p: (p.stamp(drawn(nature.broadTree, 2), 0, 30, 0.36), squirrel(p, "#9a9fb0", 12, 30, 0.42)),
    "Villagers": people, "SaveSlot": lambda p: (bookIcon(p), p.oval(20, 18, 10, 10, p.ball("#5fb04a")), p.lines([[(20, 13), (20, 23)], [(15, 18), (25, 18)]], "#ffffff", 3)),
    "Heron": lambda p: heron(p), "Lemur": lambda p: lemur(p), "Tube": lambda p: p.stamp(drawn(visitors.tube), 0, 24, 0.66),
    "StarterPack": lambda p: (quest.crate(p, 0, 29, 54, 26), heap("lavastone_resource", ((-18, 6), (6, 4)), 0.7)(p), heap("techpoints_resource", ((18, 9), (-6, 10)), 0.66)(p), quest.crate(p, 0, 29, 54, 20)),
}
for size in range(3):
    SHOP["Volcano.%d" % (size + 1)] = lambda p, size=size: p.stamp(drawn(visitors.generator, size), 0, 30, 0.52)
for number, fur in enumerate(("#b98a6a", "#c99a5a", "#9a9fb0", "#8a6a5a", "#e0b890", "#a97b9a", "#d8d2cc"), 1):
    SHOP["FlyingSquirrel%d" % number] = lambda p, fur=fur: squirrel(p, fur)
for kind in ("Elf", "Crab", "Parrot", "Pineapple", "Shark", "Captain", "Explorer", "LeafGuard", "FlowerFeast", "LavaPriest", "Winter", "Hat_Straw", "Hat_Leaf", "Hat_Feathers", "Hat_Wreath", "Hat_Flower", "Hat_Cap"):
    SHOP["Clothes." + kind] = clothes(kind)


def heron(p, x=0, y=29, k=1.0):
    with p.group(x, y, 0, k):
        p.lines([[(0, -22), (-1, -2)], [(7, -22), (8, -2)]], "#e0a43a", 2.4)
        p.blob([(-10, -24), (-6, -35), (8, -37), (25, -24), (12, -18), (-4, -18)], p.box("#dfe8f2", "#8fa8c8", "#5f7aa0"))
        p.blob([(2, -32), (14, -32), (27, -21), (12, -22)], "#5f7aa0", 0.8)
        p.line([(-7, -28), (-14, -38), (-6, -46), (-11, -53)], "#f2f6fa", 6.4)
        p.oval(-12, -54, 6, 5, p.ball("#f2f6fa", 0.3, 0.15))
        p.poly([(-17, -55), (-31, -50), (-16, -51)], "#f0a63c", 0.8)
        p.line([(-10, -58), (2, -58), (9, -53)], "#3f4a78", 2.6)
        p.oval(-14, -55, 1.5, 1.6, INK)


def lemur(p, x=0, y=28, k=1.0):
    with p.group(x, y, 0, k):
        tail = [(10, -4), (24, -10), (27, -26), (18, -38), (22, -50)]
        p.line(tail, "#f2efe8", 8)
        for i in range(6):
            ax, ay = along(sample(tail, 6), 0.06 + i * 0.17)
            bx, by = along(sample(tail, 6), 0.12 + i * 0.17)
            p.line([(ax, ay), (bx, by)], "#4a4450", 8)
        p.blob([(-14, -2), (-16, -18), (-6, -28), (7, -26), (13, -12), (11, -1)], p.ball("#a9a4a8"))
        p.blob([(-8, -3), (-9, -16), (-3, -22), (4, -16), (4, -4)], "#f5f2ec")
        for s in (-1, 1):
            p.blob([(-3 + s * 6, -45), (-3 + s * 15, -54), (-3 + s * 14, -40)], p.ball("#a9a4a8"))
        p.oval(-3, -37, 13.5, 12, p.ball("#f2efe8", 0.4, 0.12))
        for s in (-1, 1):
            p.oval(-3 + s * 6.4, -38, 5.6, 6.2, "#4a4450")
            p.oval(-3 + s * 6.4, -38, 3.4, 3.8, "#f5a93c")
            p.oval(-3 + s * 6.4, -38, 1.6, 2.2, INK)
        p.blob([(-7, -31), (-3, -34), (1, -31), (-3, -27)], "#4a4450")


def necklacePart(p):
    with p.group(0, 24, 0, 1.9):
        quest.necklace(p, 2)


DAILY = {"Daily-Food": heap("food_resource", ((0, 27),), 1.15), "Daily-TechPoints": heap("techpoints_resource", ((-10, 21), (11, 29)), 0.95), "Daily-Lavastone": heap("lavastone_resource", ((-10, 22), (11, 29)), 0.95),
         "Daily-Wheel": wheel, "Daily-Crafting": gift, "Daily-Necklace.Icon": necklacePart}
MINI = {"Mini.Icon.Techpoints": of("techpoints_resource"), "Mini.Icon.Lavastone": of("lavastone_resource"), "Mini.Icon.Food": of("food_resource"), "Mini.Icon.Character": people,
        "Mini.Icon.Crafting": of("forgebucket_resource"), "Mini.Icon.Gift": gift}
# What a piece of clothing covers.
GARMENTS = {"Hat": lambda p: hat(p, STRAW, CORAL), "Torso": lambda p: tunic(p, TEAL, GLOW), "Legs": lambda p: shorts(p, "#b9784a", GLOW), "Set": outfit}


if __name__ == "__main__":
    for name, draw in SIGNS.items():
        icon(name, draw)
    for name, (colour, draw) in DISCS.items():
        icon(name, disc(colour, draw))
    for name, (colour, draw) in NECKLACES.items():
        icon("Necklace-" + name, stone_(colour, draw))
    for name, draw in COLLECTIONS.items():
        icon("Collections-" + name, draw)
    for name, draw in DAILY.items():
        icon(name, draw)
    for name, draw in MINI.items():
        icon("Store-" + name, draw, 36)
    for name, draw in GARMENTS.items():
        icon("Clothing-" + name, draw, 40)
    for name, draw in SHOP.items():
        icon("Store-Icon." + name, draw, 110)
    for name, kind in (("Totem1", "learning"), ("Totem2", "ideas"), ("Totem3", "life"), ("Totem4", "plenty"), ("Totem5", "beds"), ("TotemXmas17", "lights")):
        totem(name, kind)
    for name, kind in (("Learning", "learning"), ("Research", "ideas"), ("Life", "life"), ("Food", "plenty"), ("Population", "beds")):
        icon("Store-Icon.Totem." + name, lambda p, kind=kind: p.stamp(drawn(totem, "x", kind), 0, 29, 0.7), 110)
    puzzles()
