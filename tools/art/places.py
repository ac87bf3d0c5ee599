"""Kitchen, harbour, graves and the tools that stand beside a building site."""
import math

from brush import Pic, curve, poly, sample, tone
from huts import num1, post, potted, weeds
from stuff import *
from village import brick, ringOfStones


def dish(p, x, y, r, filling=None, colour="#c9764a"):
    p.fill("M%s %sQ%s %s %s %sQ%s %s %s %sz" % tuple(num1(v) for v in (x - r, y, x - r * 0.8, y + r * 0.75, x, y + r * 0.75, x + r * 0.8, y + r * 0.75, x + r, y)),
           p.box(tone(colour, 0.3), colour, tone(colour, -0.3), way="h"))
    p.oval(x, y, r, r * 0.32, tone(colour, 0.35))
    p.oval(x, y + 0.3, r * 0.8, r * 0.23, filling or tone(colour, -0.45))


def trestle(p, w, colour=WOOD, legs=32, cloth=None):
    """A long table; what lies on it is drawn at -legs - 6 to -legs - 16."""
    for x in (-w * 0.78, w * 0.78):
        post(p, x, -12, legs - 6, 6.5, tone(colour, -0.25))
    for x in (-w * 0.86, w * 0.86):
        post(p, x, -3, legs, 7.5, colour)
    p.poly([(-w * 0.94, -legs - 17), (w * 0.94, -legs - 17), (w, -legs - 2), (-w, -legs - 2)], p.box(tone(colour, 0.42), tone(colour, 0.14), way="v"), 4)
    if cloth:
        p.poly([(-w * 0.5, -legs - 17), (w * 0.5, -legs - 17), (w * 0.54, -legs - 1), (w * 0.54, -legs + 9), (w * 0.27, -legs + 5), (0, -legs + 10), (-w * 0.27, -legs + 5), (-w * 0.54, -legs + 9), (-w * 0.54, -legs - 1)],
               p.box(tone(cloth, 0.45), cloth, tone(cloth, -0.15), way="v"), 3)
    else:
        p.lines([[(-w * 0.7, -legs - 12), (-w * 0.1, -legs - 12)], [(0, -legs - 7), (w * 0.7, -legs - 8)]], tone(colour, -0.2), 1, 0.45)
    if not cloth:
        plank(p, (-w, -legs), (w, -legs), 6, colour)


def foodTable():
    p = Pic("foodtable", 130, 88)
    shadow(p, 60, 12)
    trestle(p, 58, tone(WOOD, 0.08))
    p.poly([(-48, -46), (-22, -46), (-20, -38), (-49, -38)], p.box(tone(WOOD, 0.65), tone(WOOD, 0.35)), 2)
    p.poly([(-38, -44), (-23, -47), (-22, -45), (-37, -42)], p.box("#ffffff", "#a9b6bd"), 0.8)
    p.line([(-38, -43), (-44, -41.5)], BARK, 3)
    for x, c in ((-2, "#6fae5a"), (14, CORAL), (30, GLOW)):
        dish(p, x, -45, 7.5, c)
    pot(p, 46, -36, 14, 18, "#5f9ea0")
    p.lines([[(44, -52), (40, -66)], [(47, -52), (51, -64)]], tone(WOOD, 0.3), 2)
    p.oval(39.5, -67, 3, 4, tone(WOOD, 0.4))
    weeds(p, ((-58, -4),), 10)
    p.save()


def herb(n, ready):
    """The three kitchen herbs: soapy, spicy and sweet; each has its own colour from afar."""
    word = ("soapyherb", "spicyherb", "sweetherb")[n]
    p = Pic(word if ready else word + "_growing", 48, 46, word)
    shadow(p, *((18, 5) if ready else (9, 3)))
    colour = ("#5f9f8a", "#6f9a3a", "#7fae6a")[n]
    turns = (-160, -125, -90, -55, -20) if ready else (-125, -60)
    for turn in turns:
        leaf(p, 0, -4, 22 if ready else 12, 9 if ready else 6, turn + p.j(5), colour)
    if ready:
        for x, y in ((-12, -20), (0, -29), (12, -20), (-5, -14), (7, -12)):
            if n == 0:
                for r, dx, dy in ((4, 0, 0), (2.6, 4, -3)):
                    p.oval(x + dx, y + dy, r, r, p.ball("#d9eefc", 0.8, 0.1), 0.9)
            elif n == 1:
                p.brush([(x, y - 3), (x + 1, y + 3), (x + 4, y + 8)], [4, 4, 0.8], p.box("#ff8a6a", "#d8402f"))
                p.oval(x, y - 4, 2, 1.4, "#5d9a48")
            else:
                flower(p, x, y, 6, "#f3a6cf", 5)
    p.save()


def cookingPot(name, filling, fire, steam=0):
    p = Pic(name, 104, 112, "cookingpot")
    if fire:
        glow(p, 0, -28, 50, FIRE, 0.35)
    shadow(p, 46, 12)
    ringOfStones(p, 31, 11, -18, True)
    p.oval(0, -16, 27, 9, "#43343c")
    for a, b in (((-20, -12), (8, -22)), ((20, -12), (-8, -22))):
        plank(p, a, b, 6, tone(WOOD, -0.15))
    if fire:
        for x, h in ((-18, 26), (18, 24), (0, 22)):
            flame(p, x, -12, h)
    # Three legs and a hook hold the kettle
    for x in (-38, 38):
        plank(p, (x, -8), (x * 0.08, -98), 4.6, WOOD, False)
    lashing(p, 0, -98, 9)
    p.lines([[(0, -92), (0, -78)], [(-24, -58), (-14, -76), (0, -80), (14, -76), (24, -58)]], "#4a4a58", 2)
    body = "#6a6a78"
    p.blob([(-27, -56), (-31, -40), (-21, -26), (0, -22), (21, -26), (31, -40), (27, -56)], p.box(tone(body, 0.45), body, tone(body, -0.5)))
    if fire:
        p.blob([(-18, -28), (0, -23), (18, -28), (10, -32), (-10, -32)], FIRE, 0.35)
    p.oval(0, -57, 28, 8, tone(body, 0.3))
    p.oval(0, -56.4, 24, 6, filling or "#2e2835")
    if filling:
        p.lines([[(-16, -58), (-6, -60), (4, -59)]], "#ffffff", 1.6, 0.6)
    if filling == "#c98a3f":
        for x, y, c in ((-10, -55, "#6fae5a"), (0, -54, CORAL), (11, -57, "#fff1b8"), (5, -59, "#6fae5a")):
            p.oval(x, y, 3, 1.8, c)
    if steam:
        for x in (-10, 4, 14):
            p.line([(x, -64), (x + 4, -74), (x - 3, -84), (x + 2, -96)], "#ffffff", 3, 0.45)
    p.save()


def oven(state):
    p = Pic("oven" + state, 116, 110, "oven")
    if state in ("Hot", "Cooking"):
        glow(p, 0, -32, 54, FIRE, 0.4)
    shadow(p, 54, 13)
    clay = "#d08a60"
    p.blob([(-48, -8), (-50, -36), (-36, -66), (0, -80), (36, -66), (50, -36), (48, -8), (0, -3)], p.box(tone(clay, 0.35), clay, tone(clay, -0.4)))
    p.poly([(8, -74), (25, -74), (24, -101), (10, -101)], p.box(tone(clay, 0.3), clay, tone(clay, -0.35), way="h"), 3)
    p.oval(17, -101, 7, 2.6, "#4a2d35")
    p.line([(-44, -46), (-20, -60), (0, -63), (20, -60), (44, -46)], CLOTH, 2.6, 0.75)
    for i in range(9):
        a = math.pi * (1 - i / 8)
        brick(p, math.cos(a) * 26, -20 - math.sin(a) * 24 + 4, 13, 9, "#b5683f")
    inside = p.rad(0, -16, 30, GLOW, FIRE, "#b8432f") if state in ("Hot", "Cooking") else p.box("#2b1a2c", "#54343a", way="v")
    p.fill("M-21 -8L-21 -20Q-21 -40 0 -40Q21 -40 21 -20L21 -8z", inside)
    if state == "Hot":
        for x, h in ((-11, 17), (2, 24), (12, 16)):
            flame(p, x, -8, h)
    if state in ("Cooking", "Cooked"):
        p.oval(0, -14, 16, 4, "#8a8f98")
        p.blob([(-13, -15), (-9, -22), (0, -24), (9, -22), (13, -15)], p.ball("#e9b765" if state == "Cooked" else "#f2dcae"))
        p.lines([[(-5, -20), (-2, -17)], [(2, -21), (5, -18)]], "#a86a2c", 1.3)
    if state == "Cooked":
        for x in (-8, 2, 11):
            p.line([(x, -28), (x + 3, -34), (x - 2, -42), (x + 2, -50)], "#ffffff", 2.2, 0.6)
    p.poly([(-30, -9), (30, -9), (33, -2), (-33, -2)], p.box(tone(STONE, 0.4), tone(STONE, -0.2)), 3)
    for i in range(3):
        plank(p, (44, -4 - i * 4), (56, -4 - i * 4), 4, WOOD, False)
    p.save()


def dinnerTable():
    p = Pic("dinnertable", 176, 92)
    shadow(p, 82, 14)
    trestle(p, 80, tone(WOOD, 0.05), 34, "#f6e7c6")
    p.lines([[(-40, -33), (-20, -36), (0, -32), (20, -36), (40, -33)]], CORAL, 2)
    for x, c in ((-62, CORAL), (62, TEAL)):
        p.oval(x, -9, 15, 5.5, p.box(tone(c, 0.35), c, way="v"))
        for d in (-9, 9):
            plank(p, (x + d, -7), (x + d * 1.2, -1), 4, WOOD, False)
    pot(p, 70, -42, 11, 15, "#5f9ea0")
    flower(p, 70, -60, 6, CORAL)
    flower(p, 65, -57, 5, "#ffffff")
    p.save()


def stew():
    p = Pic("stewbowl", 30, 26)
    shadow(p, 12, 3)
    dish(p, 0, -13, 12, "#c98a3f", "#b5683f")
    p.oval(-3, -13.4, 2, 1, "#6fae5a")
    p.oval(3, -12.5, 2, 1, CORAL)
    for x in (-3, 4):
        p.line([(x, -17), (x + 2, -20), (x - 1, -24)], "#ffffff", 1.6, 0.6)
    p.save()


GAPS = (3, 6, 7, 8, 11)  # where boards are missing, in the order in which new ones are laid


def docks(fixed, laid=0):
    """The landing stage: a floor over the water, which is the map's, with a plank down to the beach. `laid` new boards lie in the broken one."""
    p = Pic("docks_fixed" if fixed else f"docks_{laid}" if laid else "docks", 300, 130, "docks")
    rows, back, front, slant, thick = 15, -72, -38, 15, 7
    places = (-132, -68, -4, 60, 124)
    shadow(p, 144, 20, y=-16)
    for i, x in enumerate(places):
        if fixed or i != 2:
            post(p, x + slant, back + 30, 56 if fixed else 50 + p.j(6), 9, tone(WOOD, -0.3), 0 if fixed else p.j(6))
    if fixed:
        rope(p, [(x + slant + d, back - (18 if d == 0 else 9)) for x in places for d in (0, 32)][:-1], 2.6)
    for i, x in enumerate(places):
        if fixed or i not in (2, 3):
            post(p, x, -4, 34, 11, tone(WOOD, -0.12), 0 if fixed else p.j(5))
            p.line([(x - 9, -5), (x, -2), (x + 9, -5)], "#ffffff", 2, 0.6)
    # The beams that carry the boards show where these are missing.
    beam = tone(WOOD, -0.35)
    for y, shift in ((back + 6, slant - 3), (front - 5, 3)):
        for left, right in (((-140, 131),) if fixed else ((-140, -46), (50, 131))):
            p.poly([(left + shift, y - 3), (right + shift, y - 3), (right + shift, y + 3), (left + shift, y + 3)], beam, 1)
    for i in range(rows):
        x = -134 + i * 18.4
        new = not fixed and i in GAPS
        if new and GAPS.index(i) >= laid:
            continue
        tilt = 0 if fixed or new else p.j(4)
        c = tone(WOOD, 0.3 if new else p.pick(0.14, 0.22, 0.3) if fixed else p.pick(-0.08, 0, 0.08))
        near, far = front + tilt, back - tilt
        p.poly([(x - 9, near), (x + 9, near), (x + 9, near + thick), (x - 9, near + thick)], tone(c, -0.42), 1)
        p.poly([(x - 9 + slant, far), (x + 9 + slant, far), (x + 9, near), (x - 9, near)], p.box(tone(c, 0.12), tone(c, 0.34), way="v"), 1)
        p.lines([[(x - 3 + slant * 0.85, far + 5), (x - 3 + slant * 0.3, near - 11)]], tone(c, -0.2), 1, 0.5)
        for part in (0.15, 0.85):
            p.oval(x + slant * (1 - part), far + (near - far) * part, 1.1, 1, "#5a4a4a")
    if not fixed:
        plank(p, (-14, -8), (24, -15), 8, tone(WOOD, -0.2))
    else:
        # What lies about on it tells that it is a floor.
        for r, c in ((13, "#a9814c"), (11.4, "#e0bd85"), (8.6, "#a9814c"), (7, "#e0bd85"), (4.2, "#a9814c")):
            p.oval(-92, -53 - (13 - r) * 0.2, r, r * 0.42, c)
        p.oval(40, -49, 13, 4, "#3c2a20", 0.3)
        p.poly([(29, -66), (51, -66), (49, -50), (31, -50)], p.box(tone(WOOD, 0.5), tone(WOOD, 0.1), way="h"), 3)
        p.oval(40, -66, 11, 3.6, tone(WOOD, -0.35))
        for x, c in ((35, TEAL), (43, CORAL)):
            p.oval(x, -68, 5, 3, p.ball(c))
        p.line([(60 + slant, back - 18), (60 + slant, -118)], BARK, 4)
        p.oval(60 + slant, -112, 6, 8, p.ball(GLOW))
        glow(p, 60 + slant, -112, 16)
    p.save()


def heap(name, pieces, colour=WOOD):
    """Logs or boards lying ready."""
    p = Pic(name, 100 if pieces == 5 else 84, 50)
    shadow(p, 38, 9)
    rows = {3: ((-16, -9), (14, -9), (-1, -20)), 1: ((0, -9),), 5: ((-26, -9), (-1, -9), (24, -9), (-13, -20), (12, -20))}[pieces]
    for x, y in rows:
        p.poly([(x - 20, y - 6), (x + 12, y - 9), (x + 12, y + 3), (x - 20, y + 6)], p.box(tone(colour, 0.3), colour, tone(colour, -0.35), way="v"), 4)
        p.oval(x + 12, y - 3, 5, 6.4, tone(colour, 0.55))
        p.line(None, tone(colour, 0.1), 1, 1, "M%s %sa2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0z" % (num1(x + 9.4), num1(y - 3)))
    p.save()


def plankPile():
    p = Pic("dockwood", 96, 50)
    shadow(p, 44, 9)
    for i in range(4):
        plank(p, (-34 + p.j(4), -7 - i * 7), (34 + p.j(4), -7 - i * 7 + p.j(1.5)), 7, tone(WOOD, 0.1 + (i % 2) * 0.12))
    lashing(p, -16, -30, 3, "#d8b377", 2)
    p.save()
    p = Pic("plank", 60, 16)
    plank(p, (-27, -8), (27, -8), 9, tone(WOOD, 0.15))
    p.save()


def hull(p, w, y, colour, trim):
    p.fill(curve([(-w, y - 30), (-w * 0.86, y - 8), (-w * 0.5, y), (w * 0.5, y), (w * 0.86, y - 8), (w, y - 32), (w * 0.5, y - 20), (0, y - 17), (-w * 0.5, y - 19)], pull=0.8),
           p.box(tone(colour, 0.3), colour, tone(colour, -0.4), way="v"))
    p.line([(-w, y - 30), (-w * 0.5, y - 19), (0, y - 17), (w * 0.5, y - 20), (w, y - 32)], trim, 4.5)
    p.lines([[(-w * 0.8, y - 14), (0, y - 8), (w * 0.8, y - 15)]], tone(colour, -0.35), 1.5, 0.6)


def wake(p, w, y=-5):
    p.blob([(-w * 1.05, y), (-w * 0.5, y - 6), (w * 0.5, y - 6), (w * 1.05, y), (w * 0.5, y + 4), (-w * 0.5, y + 4)], "#ffffff", 0.35)
    p.lines([[(-w * 0.9, y + 2), (-w * 0.5, y - 1), (-w * 0.1, y + 2)], [(w * 0.1, y + 2), (w * 0.5, y - 1), (w * 0.9, y + 2)]], "#ffffff", 2, 0.8)


def boatColours(ghost):
    """Of its wood, its sails and what is painted on them."""
    return ("#bfe3e6", "#e8fbf7", "#7fc9cf") if ghost else ("#b8703f", "#fbf0d6", CORAL)


def boat(name, ghost=False, ashore=False):
    """Brings newcomers; its seats are the villagers' own place. Ashore it has sunk a little into the sand."""
    p = Pic(name, 200, 150)
    if ashore:
        shadow(p, 96, 13)
    wood = boatColours(ghost)[0]
    if ghost:
        glow(p, 0, -60, 74, "#9be8e0", 0.5)
    boatSails(p, ghost)
    p.oval(0, -29, 74, 9, tone(wood, -0.5))
    boatSide(p, wood, ghost)
    if ashore:
        p.blob([(-80, -5), (-52, -11), (-20, -8), (14, -10), (50, -8), (82, -5), (50, -1), (-46, -1)], p.box("#f3e0b2", "#e6cb93", way="v"))
        p.lines([[(-44, -6), (-22, -5)], [(16, -6), (42, -5)]], "#d3b077", 1.6, 0.7)
        p.save()
        return
    wake(p, 92)
    p.save()
    # Before the legs of those on board.
    front = Pic(name + "_front", 200, 150)
    boatSide(front, wood, ghost)
    wake(front, 92)
    front.save()


def boatSails(p, ghost):
    wood, sail, paint = boatColours(ghost)
    p.line([(-4, -24), (-2, -142)], tone(wood, -0.25), 6)
    p.fill(curve([(2, -138), (46, -112), (62, -58), (30, -50), (2, -52)], pull=0.7), p.box("#ffffff", sail, tone(sail, -0.2)))
    p.lines([[(4, -112), (44, -100)], [(4, -82), (56, -74)]], paint, 4, 0.8)
    p.fill(curve([(-8, -130), (-38, -92), (-46, -56), (-8, -52)], pull=0.7), p.box("#ffffff", sail, tone(sail, -0.15)))
    p.poly([(-3, -142), (-3, -150), (16, -145)], paint, 1)


def boatSide(p, wood, ghost):
    hull(p, 92, -7, wood, GLOW if not ghost else "#ffffff")
    for x in (-54, -27, 0, 27, 54):
        porthole(p, x, -17, ghost)


def porthole(p, x, y, ghost, width=1):
    p.oval(x, y, 5 * width, 5, TEAL if not ghost else "#7fc9cf")
    p.oval(x - width, y - 1, 2.5 * width, 2.5, "#9be8e0")


MASTS = {-34: -176, 48: -158}   # of the trading boat, and how high they are
LOAD = {-72: ("#c8924e", CORAL, GLOW), -50: ("#b98250", "#8fb04a", "#b5569a"), 66: ("#c8924e", "#6fb7e0", CORAL)}


def tradeSail(p, mast):
    if mast < 0:
        p.fill(curve([(-84, -150), (-34, -160), (16, -150), (8, -104), (20, -62), (-34, -68), (-88, -62), (-78, -106)], pull=0.7), p.box("#ffffff", "#fbe3bb", "#e8b98a"))
        for x in (-66, -34, -2):
            p.line([(x, -154), (x * 0.94 + 2, -108), (x, -66)], CORAL, 9, 0.9)
        return
    p.fill(curve([(14, -138), (48, -146), (88, -138), (80, -100), (90, -64), (48, -68), (10, -62), (20, -100)], pull=0.7), p.box("#ffffff", "#fbe3bb", "#e8b98a"))
    p.line([(48, -142), (48, -104), (48, -68)], TEAL, 9, 0.9)


def tradeBasket(p, x):
    basket(p, x, -32, 22, 17, LOAD[x][0])


def tradeFruit(p, x):
    for dx, colour in zip((-6, 2) if x < -60 else (-4, 4), LOAD[x][1:]):
        p.oval(x + dx, -51, 5.5, 5, p.ball(colour))


def tradeCrate(p):
    p.poly([(-32, -52), (-8, -52), (-8, -30), (-32, -30)], p.box(tone(WOOD, 0.3), WOOD), 2)
    p.lines([[(-30, -50), (-10, -32)], [(-10, -50), (-30, -32)]], BARK, 2.4)


def sternLantern(p):
    p.line([(-104, -34), (-107, -58)], BARK, 3.5)
    p.oval(-107, -65, 6, 7.5, p.ball(GLOW))
    p.lines([[(-111, -58), (-103, -58)], [(-110, -73), (-104, -73)]], BARK, 3)


def tradeBoat():
    p = Pic("tradeboat", 250, 190)
    for x, top in MASTS.items():
        p.line([(x, -30), (x, top)], BARK, 6)
    for x in MASTS:
        tradeSail(p, x)
    p.poly([(-34, -176), (-34, -188), (-8, -181)], GLOW, 1)
    p.oval(0, -36, 96, 9, "#4a2d35")
    for x in LOAD:
        tradeBasket(p, x)
    for x in LOAD:
        tradeFruit(p, x)
    tradeCrate(p)
    sternLantern(p)
    hull(p, 116, -8, "#8a4a3f", GLOW)
    p.line([(-104, -22), (0, -13), (104, -23)], "#f2d9a8", 3)
    # A carved fish at the bow
    p.blob([(108, -38), (118, -50), (124, -44), (118, -34)], p.ball(GLOW))
    p.oval(118, -44, 1.5, 1.5, BARK)
    wake(p, 114)
    p.save()


def mausoleum():
    """A stepped mound with a sun on top: who leaves comes back."""
    p = Pic("mausoleum", 190, 160)
    shadow(p, 92, 18)
    rock = "#aaa49c"
    for y, h, w, low in ((-4, 38, 80, 86), (-40, 32, 60, 66), (-70, 28, 41, 46)):
        p.poly([(-w, y - h), (w, y - h), (low, y), (-low, y)], p.box(tone(rock, 0.4), rock, tone(rock, -0.4), way="h"), 7)
        seams = []
        for r in range(2):
            yy = y - h * (0.33 + 0.33 * r)
            seams.append([(-w + 2 - r, yy), (0, yy + 1.5), (w - 2 + r, yy)])
        for i in range(int(w / 9)):
            x = -w + 10 + i * 18 + p.j(3)
            r = i % 3
            if abs(x) < w - 6:
                seams.append([(x, y - h * (0.04 + 0.33 * r)), (x + 1, y - h * (0.3 + 0.33 * r))])
        p.lines(seams, tone(rock, -0.3), 1.6, 0.55)
        p.poly([(-w - 3, y - h - 4), (w + 3, y - h - 4), (w + 1, y - h + 4), (-w - 1, y - h + 4)], p.box(tone(rock, 0.6), tone(rock, 0.1), way="v"), 4)
        for s in (-1, 1):
            for k in range(3):
                tuft(p, s * (w - 3 - k * 7), y - h - 2, 7 + p.j(2), p.pick("#8fb45a", GRASS), 3)
    p.oval(0, -122, 21, 21, p.box(tone(rock, 0.5), tone(rock, -0.25)))
    for i in range(10):
        with p.group(0, -122, i * 36):
            p.poly([(-3, -11.5), (0, -18), (3, -11.5)], GLOW, 0.8)
    p.oval(0, -122, 10, 10, p.ball(GLOW))
    p.lines([[(-5, -124), (-3, -125.5), (-1, -124)], [(1, -124), (3, -125.5), (5, -124)], [(-3, -119), (0, -117.5), (3, -119)]], "#8a5a33", 1.3)
    p.fill("M-27 -4L-27 -40Q-27 -70 0 -70Q27 -70 27 -40L27 -4z", p.box(tone(rock, 0.5), tone(rock, -0.2)))
    p.fill("M-19 -4L-19 -38Q-19 -61 0 -61Q19 -61 19 -38L19 -4z", p.box("#1f2540", "#3f5a78", way="v"))
    glow(p, 0, -24, 18, "#9be8e0", 0.7)
    for s in (-1, 1):
        # Two kind watchers
        c = "#b98a5a"
        p.poly([(s * 50 - 10, -46), (s * 50 + 10, -46), (s * 50 + 11, -3), (s * 50 - 11, -3)], p.box(tone(c, 0.35), c, tone(c, -0.4), way="h"), 5)
        p.lines([[(s * 50 - 6, -33), (s * 50 - 4, -35), (s * 50 - 2, -33)], [(s * 50 + 2, -33), (s * 50 + 4, -35), (s * 50 + 6, -33)], [(s * 50 - 3, -25), (s * 50, -23), (s * 50 + 3, -25)]], "#5a3a34", 1.8)
        p.line([(s * 50 - 8, -14), (s * 50, -12), (s * 50 + 8, -14)], CLOTH, 2.4, 0.85)
        flame(p, s * 50, -46, 15)
        glow(p, s * 50, -53, 14)
    for x, c in ((-82, "#ffffff"), (-74, "#a77bd0"), (76, "#ffffff"), (84, "#a77bd0")):
        tuft(p, x, -4, 11, LEAF, 4)
        flower(p, x, -14, 6, c)
    p.save()


def tombstone():
    p = Pic("tombstone_0", 44, 50)
    shadow(p, 19, 5)
    rock = "#b3b0b0"
    p.poly([(-13, -4), (-13, -30), (0, -43), (13, -30), (13, -4)], p.box(tone(rock, 0.45), rock, tone(rock, -0.35)), 9)
    p.lines([[(-6, -20), (0, -16), (6, -20)], [(-6, -26), (0, -22), (6, -26)]], tone(rock, -0.4), 1.6, 0.7)
    tuft(p, -14, -2, 8, GRASS, 4)
    flower(p, 13, -6, 5, "#ffffff")
    p.save()


def props():
    p = Pic("repairhammer", 44, 50)
    shadow(p, 15, 4, 3)
    plank(p, (8, -5), (-6, -34), 5, tone(WOOD, 0.2), False)
    with p.group(-8, -37, -26):
        p.poly([(-13, -7), (11, -7), (13, 7), (-13, 7)], p.box("#dfe6ea", "#9aa7b0", "#5f6b78", way="v"), 3)
        lashing(p, 0, -6, 7, "#d8b377", 5)
    p.save()
    p = Pic("grindstone", 60, 56)
    shadow(p, 27, 6)
    for x in (-18, 18):
        plank(p, (x, -3), (x * 0.35, -34), 5, WOOD, False)
    p.oval(2, -29, 19, 20, tone(STONE, -0.35))
    p.oval(-1, -30, 19, 20, p.ball("#b5b7b9"))
    p.oval(-1, -30, 12, 12.6, tone(STONE, 0.15), 0.6)
    p.oval(-1, -30, 3.4, 3.4, BARK)
    p.line([(-1, -30), (14, -38), (20, -36)], BARK, 3)
    p.save()
    p = Pic("brick", 22, 14)
    brick(p, 0, -1, 19, 11)
    p.save()
    # A wall against the sea, as it grows
    for stage in range(1, 4):
        p = Pic("seawall_%d" % stage, 150, 76)
        shadow(p, 70, 7)
        for row in range(stage * 2):
            for i in range(7 - row % 2):
                brick(p, (i - 3 + row % 2 * 0.5) * 20, -3 - row * 11, 19, 11)
        p.save()
    p = Pic("windmill_pole", 40, 130)
    shadow(p, 17, 4)
    post(p, 0, -3, 118, 8)
    lashing(p, 0, -116, 10, CORAL)
    p.save()
    # Turns about its own middle
    p = Pic("windmill_sails", 100, 100)
    for i in range(4):
        with p.group(0, -50, i * 90 + 12):
            plank(p, (0, 0), (0, -46), 3, tone(WOOD, 0.15), False)
            c = (CORAL, CLOTH, TEAL, CLOTH)[i]
            p.poly([(2, -12), (17, -16), (15, -44), (2, -46)], p.box(tone(c, 0.35), c, tone(c, -0.15)), 2)
    p.oval(0, -50, 6, 6, p.ball(GLOW))
    p.save()
    p = Pic("bookcase_empty", 56, 66, "bookcase")
    for full in (0, 1):
        if full:
            p = Pic("bookcase_full", 56, 66, "bookcase")
        shadow(p, 26, 5)
        p.poly([(-23, -62), (23, -62), (23, -4), (-23, -4)], p.box(tone(WOOD, 0.2), WOOD, tone(WOOD, -0.25)), 3)
        for i in range(3):
            y = -45 + i * 18
            p.poly([(-19, y - 13), (19, y - 13), (19, y), (-19, y)], "#5a3a34", 1)
            if full:
                x = -18
                while x < 14:
                    w, h = p.rng.uniform(3.4, 5.5), p.rng.uniform(8.5, 12)
                    c = p.pick(CORAL, TEAL, GLOW, "#8a5aa8", CLOTH, "#6fae5a")
                    p.poly([(x, y - h), (x + w, y - h), (x + w, y), (x, y)], p.box(tone(c, 0.25), c, way="h"), 0.8)
                    x += w + 0.4
        p.save()


def braidRack(state):
    p = Pic("Huts-Braid_Rack_" + state, 70, 84, "rack")
    shadow(p, 30, 7)
    for x in (-25, 25):
        post(p, x, -3, 70, 5.5)
    plank(p, (-31, -72), (31, -72), 5.5, tone(WOOD, 0.15))
    for i, x in enumerate((-13, 0, 13)):
        end = -22 + (i % 2) * 4
        c = ("#d8a05a", "#e3b873", "#c98f4a")[i]
        if state == "Broken":
            end = (-48, -36, -52)[i]
            p.lines([[(x, end), (x - 4 + k * 4, end + 7 + p.j(2))] for k in range(3)], c, 1.6)
        y = -69
        k = 0
        while y < end:
            p.oval(x + (1.8 if k % 2 else -1.8), y, 3.8, 3.3, p.ball(c), 1, 25 if k % 2 else -25)
            y += 4.4
            k += 1
        if state != "Broken":
            p.line([(x - 3, end), (x + 3, end)], CORAL, 2.6)
            p.lines([[(x, end + 1), (x - 2, end + 8)], [(x, end + 1), (x + 2, end + 8)]], c, 1.5)
        if state == "Finished":
            for yy, f in ((-60, "#ffffff"), (-46, CORAL), (-32, "#f3a6cf")):
                flower(p, x + p.j(2), yy + i * 3, 5.5, f)
    p.save()


if __name__ == "__main__":
    foodTable()
    for n in range(3):
        herb(n, True)
        herb(n, False)
    tombstone()
    cookingPot("FirePit-Cooking Pot", "#c98a3f", True, 1)
    cookingPot("FirePit-Cooking Pot_Empty", None, True)
    cookingPot("FirePit-Cooking-Pot_Empty", None, False)
    cookingPot("FirePit-CookingPot_Water", "#6fc6d8", False)
    cookingPot("FirePit-CookingPot_Stew_NoFire", "#c98a3f", False)
    for state in ("Hot", "Empty", "Cooking", "Cooked"):
        oven(state)
    dinnerTable()
    stew()
    docks(True)
    for laid in range(len(GAPS) + 1):
        docks(False, laid)
    for n in (1, 2, 3):
        heap("woodpile%d" % n, (3, 5, 3)[n - 1], tone(WOOD, (0, 0.1, -0.08)[n - 1]))
    plankPile()
    boat("boat")
    boat("ghostboat", True)
    boat("boat_ashore", ashore=True)
    tradeBoat()
    mausoleum()
    props()
    for state in ("Broken", "Fixed", "Finished"):
        braidRack(state)
