"""Small animals of the island; all look to the left. The first frame has the plain name, the next ones _1, _2."""
import math

from brush import Pic, curve, tone
from stuff import *


def frameName(name, frame):
    return "%s_%d" % (name, frame) if frame else name


def eye(p, x, y, r=2.6, look=-0.3):
    p.oval(x, y, r, r * 1.08, "#ffffff")
    p.oval(x + look * r, y + r * 0.1, r * 0.62, r * 0.7, "#2b1a2c")
    p.oval(x + look * r - r * 0.2, y - r * 0.25, r * 0.22, r * 0.22, "#ffffff")


def butterfly(frame):
    """White, because the game tints it; the body stays dark enough in every colour. Flies upwards."""
    p = Pic(frameName("butterfly", frame), 30, 28)
    k = (1, 0.45)[frame]
    for s in (-1, 1):
        p.blob([(s * 1, -16), (s * 7 * k, -26), (s * 14 * k, -24), (s * 13 * k, -15), (s * 3, -12)], p.box("#ffffff", "#e9e4ee"))
        p.blob([(s * 1, -13), (s * 10 * k, -13), (s * 11 * k, -5), (s * 5 * k, -2)], p.box("#f5f0f5", "#cfc8d8"))
        p.oval(s * 9 * k, -21, 2 * k, 1.8, "#8f8698", 0.7)
        p.oval(s * 6.5 * k, -8, 1.6 * k, 1.6, "#8f8698", 0.7)
    p.brush([(0, -22), (0, -13), (0, -4)], [2, 3, 1], "#5a4a5c")
    p.lines([[(0, -21), (-3, -26)], [(0, -21), (3, -26)]], "#5a4a5c", 0.8)
    p.save()


def mosquitoes():
    p = Pic("mosquitoswarm", 70, 64)
    for i in range(11):
        a, r = i * 2.4, 27 * math.sqrt((i + 0.4) / 11)
        x, y, s = math.cos(a) * r, -32 + math.sin(a) * r * 0.9, (-1, 1)[i % 2]
        p.lines([[(x, y), (x - s * 2, y + 3.4)], [(x + s * 1.4, y), (x + s * 0.6, y + 3.8)]], "#3a3040", 0.5)
        p.oval(x - s * 2.4, y - 2.4, 3.2, 1.1, "#cfe0ea", 0.85, s * 50)
        p.oval(x + s * 0.6, y - 2.8, 3.2, 1.1, "#eef6fa", 0.85, s * 80)
        p.oval(x - s * 0.8, y, 3, 1.1, "#4a3f52", 1, s * -14)
        p.oval(x + s * 2.4, y - 0.7, 1.3, 1.2, "#3a3040")
    p.save()


def firefly():
    p = Pic("firefly", 34, 34)
    glow(p, 0, -15, 16, "#e8ff8a", 0.75)
    for s in (-1, 1):
        p.oval(s * 4, -19, 4.4, 2.2, "#ffffff", 0.65, s * 30 - 20)
    p.oval(-2, -17, 3, 2.6, "#5a4334")
    p.oval(2, -14.6, 3.8, 3.2, p.ball("#f4ff9a", 0.8, 0.05))
    p.save()


def hermitCrab(frame, name="hermitcrab", shell="#e8a07a"):
    p = Pic(frameName(name, frame), 46, 38)
    shadow(p, 18, 4)
    step = (0, 2)[frame]
    body = CORAL if name != "pinchercrab" else "#d8504a"
    p.lines([[(x, -8), (x - 5 + (step if i % 2 else -step), -6), (x - 6 + (step if i % 2 else -step), -2)] for i, x in enumerate((-8, -3, 2, 7))], tone(body, -0.2), 2.6)
    if name == "hermitcrab":
        p.blob([(-7, -9), (-4, -24), (8, -31), (19, -22), (18, -9), (6, -6)], p.box(tone(shell, 0.5), shell, tone(shell, -0.3)))
        p.lines([[(-4, -14), (4, -24), (14, -22), (14, -14), (7, -14)], [(0, -9), (8, -10), (17, -12)]], tone(shell, -0.35), 1.8, 0.7)
        p.blob([(-15, -8), (-14, -15), (-5, -16), (-1, -10), (-6, -6)], p.ball(body))
        ex = -12
    else:
        p.blob([(-15, -9), (-11, -19), (0, -22), (11, -19), (15, -9), (0, -5)], p.ball(body))
        p.oval(-3, -17, 4, 1.6, "#ffffff", 0.4)
        ex = -4
    for dx in (-2, 4) if name == "hermitcrab" else (-3, 8):
        p.line([(ex + dx, -14 if name == "hermitcrab" else -18), (ex + dx - 1, -21 if name == "hermitcrab" else -25)], body, 1.8)
        eye(p, ex + dx - 1, -22 if name == "hermitcrab" else -26, 2.5)
    for s, x in ((-1, -18), (1, 18)) if name != "hermitcrab" else ((-1, -18),):
        y = -10 - step
        p.line([(x * 0.6, -9), (x, y)], body, 3)
        p.blob([(x - 1, y + 3), (x - 5, y - 3), (x - 3, y - 8), (x, y - 4), (x + 3, y - 8), (x + 4, y - 1)], p.ball(body))
    p.save()


def frog(frame):
    """0 sits, 1 leaps, 2 hangs in a beak."""
    p = Pic(frameName("frog", frame), 46, 40)
    if frame < 2:
        shadow(p, 16 - frame * 4, 4)
    green, lift = "#7cbf45", (0, 9, 10)[frame]
    if frame == 2:
        p.brush([(6, -20), (14, -14), (9, -8), (13, -2)], [7, 5, 3, 2], tone(green, -0.2))
        p.brush([(-8, -20), (-11, -13), (-9, -7)], [4, 3, 2], tone(green, -0.1))
    elif frame:
        p.brush([(6, -14 - lift), (16, -10 - lift), (20, -2 - lift)], [7, 5, 2], tone(green, -0.2))
        p.brush([(-8, -12 - lift), (-14, -7 - lift), (-18, -6 - lift)], [4, 3, 2], tone(green, -0.1))
    else:
        p.blob([(2, -3), (2, -13), (12, -15), (17, -7), (15, -2)], p.ball(tone(green, -0.12)))
        p.brush([(-8, -10), (-10, -5), (-13, -2)], [5, 4, 3], tone(green, -0.1))
    p.blob([(-15, -13 - lift), (-11, -23 - lift), (0, -24 - lift), (10, -16 - lift), (10, -5 - lift), (-6, -5 - lift)], p.ball(green))
    p.blob([(-13, -11 - lift), (-9, -7 - lift), (2, -6 - lift), (-4, -12 - lift)], "#e6f0b0", 0.9)
    for x in (-10, -1):
        p.oval(x, -25 - lift, 4.6, 4.6, p.ball(green))
        eye(p, x - 0.6, -25.6 - lift, 3)
    p.line([(-14, -15 - lift), (-9, -13 - lift), (-3, -15 - lift)], tone(green, -0.5), 1.3)
    for x, y in ((4, -19), (7, -13)):
        p.oval(x, y - lift, 1.6, 1.3, tone(green, -0.25))
    p.save()


def crow(frame):
    """0 stands on the ground, 1 and 2 fly, 3 pecks."""
    p = Pic(frameName("crow", frame), 56, 46)
    black = "#4b4866"
    if frame == 0:
        shadow(p, 17, 4)
        p.lines([[(-1, -10), (-2, -2)], [(5, -10), (5, -2)]], "#e0a43a", 2)
        p.blob([(-14, -22), (-4, -28), (8, -23), (24, -14), (12, -9), (-4, -9)], p.ball(black))
        p.blob([(-4, -23), (8, -22), (20, -14), (6, -13)], tone(black, -0.3))
        hx, hy = -13, -29
    elif frame == 3:
        shadow(p, 17, 4)
        p.lines([[(-1, -12), (-2, -2)], [(5, -12), (5, -2)]], "#e0a43a", 2)
        p.blob([(-17, -14), (-8, -25), (6, -27), (25, -30), (15, -17), (-3, -9)], p.ball(black))
        p.blob([(-6, -21), (6, -25), (22, -27), (8, -15)], tone(black, -0.3))
        hx, hy = -18, -12
    else:
        p.blob([(-14, -22), (-4, -28), (10, -24), (26, -21), (12, -15), (-4, -15)], p.ball(black))
        hx, hy = -13, -26
        if frame == 1:
            p.blob([(-7, -23), (-3, -35), (8, -43), (22, -44), (18, -38), (20, -35), (14, -31), (15, -27), (8, -21)], p.box(tone(black, 0.25), tone(black, -0.2)))
        else:
            p.blob([(-6, -22), (0, -10), (10, -2), (16, -6), (14, -16), (8, -22)], p.box(tone(black, 0.15), tone(black, -0.3)))
    p.oval(hx, hy, 7.4, 7, p.ball(black))
    p.blob([(hx - 5, hy + 1), (hx - 7, hy + 11), (hx, hy + 5)] if frame == 3 else [(hx - 5, hy - 2), (hx - 14, hy + 2), (hx - 5, hy + 4)], "#f0b24a")
    eye(p, hx - 2, hy - 1.6, 2.7)
    p.save()


def bass():
    """The river bass: a back in the water."""
    p = Pic("riverbass", 80, 70)
    blue = "#6fa8b8"
    for r in (16, 25):
        p.line([(-r, -9), (-r * 0.4, -6), (r * 0.4, -6), (r, -9)], "#ffffff", 1.8, 0.7)
    p.blob([(-20, -9), (-8, -17), (8, -17), (22, -9), (0, -7)], p.box(tone(blue, 0.2), tone(blue, -0.35), way="v"), 0.9)
    p.blob([(-2, -16), (4, -27), (10, -15)], tone(blue, -0.3))
    p.save()


def fish(p, colour, k=1.0):
    """Around 0, 0, looking to the left."""
    p.blob([(18 * k, 0), (30 * k, -10 * k), (27 * k, 0), (30 * k, 10 * k)], tone(colour, -0.2))
    p.blob([(-4 * k, -8 * k), (4 * k, -17 * k), (12 * k, -6 * k)], tone(colour, -0.25))
    p.blob([(-24 * k, 1 * k), (-10 * k, -10 * k), (8 * k, -9 * k), (21 * k, 0), (8 * k, 9 * k), (-10 * k, 10 * k)], p.box(tone(colour, 0.1), colour, "#f5efd8", way="v"))
    p.lines([[(-11 * k, -7 * k), (-8 * k, 0), (-11 * k, 7 * k)]], tone(colour, -0.4), 1.4 * k, 0.7)
    p.lines([[(x * k, -3 * k), ((x + 3) * k, 0), (x * k, 3 * k)] for x in (-3, 4, 10)], tone(colour, -0.3), 1.2 * k, 0.5)
    eye(p, -16 * k, -2 * k, 2.8 * k)


def snake(frame):
    """Seen from above, because it also turns upside down on its way."""
    p = Pic(frameName("babysnake", frame), 44, 24)
    s = (1, -1)[frame]
    p.soft(1, -11, 19, 8, (DUSK, 0.22), (DUSK, 0))
    p.brush([(19, -12 - 2 * s), (12, -12 + 4 * s), (5, -12 - 4 * s), (-2, -12 + 4 * s), (-11, -12)], [1.5, 4.5, 6, 6, 5], p.box("#b7dc6a", "#7fab45"))
    p.lines([[(x, -12 + y * s - 2.4), (x, -12 + y * s + 2.4)] for x, y in ((12, 3.6), (8.5, 0), (5, -3.6), (1.5, 0), (-2, 3.6), (-6, 2))], CORAL, 1.6)
    p.line([(-18, -12), (-21, -12)], CORAL, 0.9)
    p.oval(-13.5, -12, 5.4, 4.4, p.ball("#9ccc55"))
    for side in (-1, 1):
        p.oval(-14.5, -12 + 3 * side, 1.7, 1.7, "#ffffff")
        p.oval(-15, -12 + 3 * side, 1, 1, "#2b1a2c")
    p.save()


def hummingbird(frame):
    """In the air, the tip of its beak where the braid's blossom is for whoever stands before it."""
    p = Pic(frameName("hummingbird", frame), 88, 88)
    with p.group(23, -47):
        p.blob([(-6, -22), (2, -24), (12, -14), (20, -4), (8, -9), (-3, -14)], p.box("#4fd0b0", "#2f8f9e", "#8a5aa8"))
        if frame:
            p.blob([(0, -20), (8, -36), (18, -36), (12, -20)], p.box("#d9fff0", "#6fd0c8"), 0.85)
        else:
            p.blob([(0, -18), (12, -10), (22, -14), (12, -22)], p.box("#d9fff0", "#6fd0c8"), 0.85)
        p.oval(-7, -24, 5.6, 5.4, p.ball("#4fd0b0"))
        p.blob([(-10, -20), (-5, -20), (-3, -15), (-8, -16)], CORAL)
        p.line([(-12, -24), (-21, -22)], "#4a3a44", 1.5)
        eye(p, -8.6, -25, 1.9)
    p.save()


def bear(frame=0, pie=False):
    p = Pic(frameName("bear", frame), 112, 104)
    shadow(p, 48, 10)
    fur = "#9a6a48"
    for s in (-1, 1):
        p.oval(s * 26, -12, 17, 12, p.ball(tone(fur, -0.08)))
        p.oval(s * 31, -10, 8, 7, "#e0b68c")
        for d in (-4, 0, 4):
            p.oval(s * 31 + d, -19, 2, 2, "#e0b68c")
    p.blob([(-34, -14), (-33, -46), (-16, -62), (16, -62), (33, -46), (34, -14), (0, -4)], p.ball(fur))
    p.oval(0, -28, 20, 20, tone(fur, 0.35), 0.8)
    for s in (-1, 1):
        p.oval(s * 19, -90, 8.5, 8.5, p.ball(fur))
        p.oval(s * 19, -89, 4.6, 4.6, "#e0b68c")
        p.line([(s * 28, -50), (s * 33, -38), (s * 21, -29)], tone(fur, -0.22), 15)
        p.line([(s * 28 - 1, -51), (s * 33 - 1, -39), (s * 21 - 1, -30)], tone(fur, 0.08 if s < 0 else 0), 12.5)
    p.oval(0, -74, 27, 22, p.ball(fur))
    p.oval(0, -66, 13, 9.5, "#ecd0a8")
    p.oval(0, -71, 5, 3.6, "#3a2433")
    p.lines([[(-5, -63), (0, -60.5), (5, -63)], [(0, -67), (0, -61)]], "#3a2433", 1.5)
    if frame:  # happy with its pie
        p.lines([[(s * 12 - 4, -76), (s * 12, -80), (s * 12 + 4, -76)] for s in (-1, 1)], "#3a2433", 2)
        for s in (-1, 1):
            p.oval(s * 19, -68, 4, 2.6, CORAL, 0.5)
    else:
        eye(p, -12, -77, 3.6, 0)
        eye(p, 12, -77, 3.6, 0)
        p.lines([[(-16, -83), (-9, -81)], [(16, -83), (9, -81)]], "#5a3a34", 2)
    p.save()


BEAR_STEPS = 8


def bearWalks(step):
    """On all fours; each leg stays on the ground for most of a round, so the feet don't slide."""
    p = Pic(frameName("bearwalk", step), 132, 104)
    shadow(p, 48, 9)
    fur = "#9a6a48"

    def leg(x, lag, colour):
        part = (step / BEAR_STEPS + lag) % 1
        rests = 0.64
        swing = (part - rests) / (1 - rests)
        reach, lift = (part / rests, 0) if part < rests else (1 - swing, math.sin(swing * math.pi))
        foot = x + 13 * (2 * reach - 1)
        p.brush([(x + 2, -60), (x, -42), ((x + foot) / 2 - 2 - 5 * lift, -22 - 3 * lift), (foot + 1, -7 - 7 * lift)], [14, 30, 22, 15], p.box(tone(colour, 0.12), colour, tone(colour, -0.18)))
        p.oval(foot - 1.5, -6.5 - 7 * lift, 10.5, 6.5, p.ball(colour), turn=-14 * lift)
        return foot - 1.5, -6 - 7 * lift

    sink = 1.4 * math.cos(4 * math.pi * step / BEAR_STEPS)
    for x, lag in ((-15, 0.75), (31, 0.5)):
        leg(x, lag, tone(fur, -0.22))
    with p.group(0, sink):
        p.oval(49, -57, 6, 5.5, p.ball(tone(fur, -0.1)))
        p.blob([(-36, -50), (-26, -72), (-10, -77), (14, -71), (36, -70), (49, -55), (46, -34), (28, -26), (2, -24), (-24, -28)], p.ball(fur))
    for x, lag in ((-23, 0.25), (28, 0)):
        fx, fy = leg(x, lag, fur)
        for d in (-6, -2, 2):
            p.oval(fx + d - 2, fy + 3, 1.3, 1.6, "#e0b68c")
    with p.group(-4, -sink):
        p.oval(-41, -84, 6.5, 6.5, p.ball(tone(fur, -0.2)))
        p.oval(-36, -66, 21, 18.5, p.ball(fur))
        p.oval(-24, -83, 8, 8, p.ball(fur))
        p.oval(-24.5, -82, 4.4, 4.4, "#e0b68c")
        p.oval(-49, -60, 11, 8.6, "#ecd0a8")
        p.oval(-56.5, -63.5, 4.2, 3.6, "#3a2433")
        p.line([(-56, -57), (-51, -54), (-45, -56)], "#3a2433", 1.5)
        eye(p, -43, -71, 3.4)
        p.line([(-48, -77), (-41, -77.5)], "#5a3a34", 2)
    p.save()


if __name__ == "__main__":
    for n in range(2):
        butterfly(n)
        hermitCrab(n)
        hermitCrab(n, "pinchercrab")
        frog(n)
        snake(n)
        hummingbird(n)
        bear(n)
    for n in range(BEAR_STEPS):
        bearWalks(n)
    frog(2)
    for n in range(4):
        crow(n)
    bass()
    mosquitoes()
    firefly()
