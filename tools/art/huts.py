"""The village's buildings in their stages of repair."""
import math

from brush import Pic, along, curve, poly, sample, tone
from stuff import *


def wallRound(p, rx, ry, top, colour, x=0, base=-24, gaps=()):
    """A woven round wall; `gaps` are (from, to, depth) holes, in shares of its width, torn from above."""
    inside = p.lin(x, base - top, x, base, "#3a2433", "#5b3a36")
    p.fill("M%s %sL%s %sA%s %s 0 0 0 %s %sL%s %sA%s %s 0 0 0 %s %sz" % tuple(
        num1(v) for v in (x - rx, base - top, x - rx, base, rx, ry, x + rx, base, x + rx, base - top, rx, ry, x - rx, base - top)), inside)
    n = round(rx / 3.4)
    for i in range(n):
        t = (i + 0.5) / n
        a = math.pi * (1 - t)
        px, py = x + math.cos(a) * rx * 0.985, base + math.sin(a) * ry
        cut = 0
        for start, end, depth in gaps:
            if start < t < end:
                cut = depth * (0.7 + p.rng.random() * 0.5)
        light = 0.32 - 1.0 * max(0, t - 0.3) if t > 0.3 else 0.14 + 0.6 * t
        shade = tone(colour, light * 0.9 + p.j(0.05))
        if cut < 0.97:
            w = max(3.2, rx * math.sin(a) * math.pi / n * 1.25 + 2)
            p.poly([(px - w / 2, py - top * (1 - cut)), (px + w / 2, py - top * (1 - cut) - p.j(1)), (px + w / 2, py), (px - w / 2, py)], shade, 1.6)


def num1(v):
    return "%.1f" % v


def band(p, rx, ry, y, colour, width=4, x=0, start=0.0, end=1.0):
    """A binding around the round wall."""
    points = [(x + math.cos(math.pi * (1 - t)) * rx, y + math.sin(math.pi * t) * ry) for t in (start + (end - start) * i / 8 for i in range(9))]
    p.line(points, tone(colour, -0.3), width)
    p.line([(a, b - width * 0.2) for a, b in points], tone(colour, 0.2), width * 0.45)


def doorway(p, x, y, w, h, cloth=None, frame=BARK):
    p.fill("M%s %sL%s %sQ%s %s %s %sQ%s %s %s %sL%s %sz" % tuple(num1(v) for v in (
        x - w / 2, y, x - w / 2, y - h * 0.62, x - w / 2, y - h, x, y - h, x + w / 2, y - h, x + w / 2, y - h * 0.62, x + w / 2, y)), p.box("#2b1a2c", "#54343a", way="v"))
    if cloth:
        p.fill(curve([(x - w / 2, y - h * 0.6), (x - w * 0.3, y - h * 0.94), (x + w * 0.1, y - h), (x + w * 0.1, y - h * 0.7), (x - w * 0.1, y - h * 0.4), (x - w * 0.3, y - h * 0.1),
                      (x - w / 2, y - h * 0.06)]), p.box(tone(cloth, 0.3), cloth, tone(cloth, -0.3), way="h"))
        p.lines([[(x - w * 0.08, y - h * 0.9), (x - w * 0.14, y - h * 0.6), (x - w * 0.36, y - h * 0.2)], [(x - w * 0.3, y - h * 0.86), (x - w * 0.34, y - h * 0.5), (x - w * 0.44, y - h * 0.22)]],
                tone(cloth, -0.35), 1.1, 0.6)
    arch = [(x - w / 2, y), (x - w / 2 - 0.5, y - h * 0.55), (x - w * 0.34, y - h * 0.9), (x, y - h - 1), (x + w * 0.34, y - h * 0.9), (x + w / 2 + 0.5, y - h * 0.55), (x + w / 2, y)]
    p.line(arch, tone(frame, -0.25), 5.5)
    p.line([(a - 0.7, b - 0.7) for a, b in arch], tone(frame, 0.25), 2.2)


def window(p, x, y, r, lit=False):
    p.oval(x, y, r, r * 1.05, BARK)
    p.oval(x + 0.5, y + 0.6, r * 0.74, r * 0.78, p.box("#ffdf8c", "#f5a94b") if lit else "#3a2433")
    p.lines([[(x, y - r * 0.7), (x, y + r * 0.7)], [(x - r * 0.7, y), (x + r * 0.7, y)]], tone(BARK, 0.15), 1.6)


def post(p, x, y, height, width=7, colour=WOOD, lean=0):
    p.poly([(x - width / 2 + lean, y - height), (x + width / 2 + lean, y - height), (x + width * 0.55, y), (x - width * 0.55, y)],
           p.box(tone(colour, 0.3), colour, tone(colour, -0.4), way="h"), 2)
    p.oval(x + lean, y - height, width / 2, width * 0.22, tone(colour, 0.45))


def ladder(p, x, y, height, lean=14, width=15):
    for i in range(int(height / 11)):
        t = (i + 0.7) / (height / 11)
        plank(p, (x - width / 2 + lean * t - 1, y - height * t), (x + width / 2 + lean * t + 1, y - height * t - 1), 3.4, tone(WOOD, 0.2), False)
    for side in (-1, 1):
        plank(p, (x + side * width / 2, y), (x + side * width / 2 + lean, y - height), 4, tone(WOOD, 0.1), False)


def rafters(p, left, right, sag, n=8, drop=0.0):
    """The bare frame of a roof between two edges."""
    left, right = sample(left, 6), sample(right, 6)
    count = n if right[0][0] - left[0][0] > 40 else n + 1
    lines = []
    for i in range(count):
        t = i / (count - 1)
        line = [(l[0] + (r[0] - l[0]) * t, l[1] + (r[1] - l[1]) * t + sag * k / 4 * math.sin(math.pi * t))
                for k, (l, r) in enumerate((along(left, s / 4), along(right, s / 4)) for s in range(5))]
        lines.append(line)
        if p.rng.random() < drop:
            line = line[p.pick(2, 3):]
        p.line(line, tone(WOOD, -0.22), 5)
        p.line([(x - 0.9, y - 0.3) for x, y in line], tone(WOOD, 0.22), 2.6)
    for k in (1, 3):
        p.line([line[k] for line in lines], tone(WOOD, -0.2), 3.4)
        p.line([(line[k][0], line[k][1] - 0.9) for line in lines], tone(WOOD, 0.3), 1.2)
    p.line([lines[0][0], lines[-1][0]], tone(WOOD, -0.05), 6)


def weeds(p, spots, size=12):
    for x, y in spots:
        tuft(p, x, y, size * p.rng.uniform(0.7, 1.2), p.pick(GRASS, LEAF, "#93b94f"))


def bunting(p, a, b, sag, colours, n=7):
    points = [(a[0] + (b[0] - a[0]) * i / 8, a[1] + (b[1] - a[1]) * i / 8 + sag * math.sin(math.pi * i / 8)) for i in range(9)]
    p.line(points, "#7a5330", 1.2)
    for i in range(n):
        t = (i + 0.5) / n
        x, y = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + sag * math.sin(math.pi * t)
        c = colours[i % len(colours)]
        p.poly([(x - 4, y - 0.5), (x + 4, y + 0.3), (x + p.j(0.6), y + 9)], p.box(tone(c, 0.25), c), 1)


class House:
    """What tells one building from another; the stages of repair are the same for all."""
    width, height = 200, 190
    radius, depth, wall = 64, 16, 62         # half width, curve and height of the wall
    flat = False                             # a straight front instead of a round one
    peak, ridge, eaves, low = 178, 3, 92, 74   # roof: height and half width above and below
    belly = 0.0                              # how far the roof's sides bulge (above 0) or sag
    sag, rows = 20, 7
    roof, walls, trim, cloth = STRAW, "#d9a869", CORAL, TEAL
    door, windows = 36, 40
    ladderAt = 52

    def edge(self, side):
        x0, y0, x1, y1 = self.ridge, -self.peak, self.eaves, -self.low
        return [(side * x0, y0), (side * ((x0 + x1) / 2 + self.belly), (y0 + y1) / 2 - self.belly * 0.6), (side * x1, y1)]

    def below(self, p):
        """Drawn behind the finished building."""

    def finish(self, p):
        """What makes the finished building this one."""

    def draw(self, name, stage, ruin=0):
        p = Pic(name, self.width, self.height)
        rx, ry, top = self.radius, self.depth, self.wall
        left, right = self.edge(-1), self.edge(1)
        shadow(p, min(self.eaves + 6, self.width / 2 - 2), 19, 3)
        if stage == 2:
            self.below(p)
        for i in range(13):
            a = math.pi * (1 - i / 12)
            x, y = (math.cos(a) * (rx + 6), -20 + math.sin(a) * (ry + 2)) if not self.flat else (-rx - 4 + (2 * rx + 8) * i / 12, -20 + ry)
            stone(p, x, y, 17 + p.j(3), 11 + p.j(2))
        if stage == 0:
            self.ruins(p, rx, ry, top, left, right)
        else:
            self.walled(p, rx, ry, top, stage)
            if stage == 1:
                self.building(p, left, right)
            else:
                thatch(p, left, right, self.rows, self.sag, self.roof)
                self.finish(p)
        p.save()

    def ruins(self, p, rx, ry, top, left, right):
        wallRound(p, rx, ry, top, tone(self.walls, -0.2), gaps=((0.12, 0.3, 0.55), (0.62, 0.86, 0.8)))
        band(p, rx, ry, -44, "#8a5a33", 4, end=0.56)
        doorway(p, 0, -8, self.door, 50)
        for x, y, h, lean in ((-rx + 2, -26, 70, -3), (-rx * 0.54, -14, 74, 2), (rx * 0.56, -13, 60, 8), (rx - 1, -27, 72, 5)):
            post(p, x, y, h, 7, WOOD, lean)
        with p.group(6, -4, 4, 0.9, 0.84):
            rafters(p, left, right, self.sag, 8, 0.5)
            tipX = left[0][0]
            thatch(p, left, [(tipX + 10, left[0][1] + 4), (-4, left[1][1] + 8), (-14, left[2][1] + self.sag * 0.8)], 5, 8, tone(self.roof, -0.2), 8, 0.3, 0.94)
        plank(p, (40, -6), (rx + 22, -18), 6, tone(WOOD, -0.1))
        plank(p, (54, -2), (rx + 12, -26), 5, tone(WOOD, -0.05))
        for t in (-0.25, -0.05, 0.1):
            p.lines([[(x - 8, y + p.j(3)), (x + 9, y + p.j(3))] for x, y in ((-rx - 12 + p.j(13), -8 + p.j(4)) for _ in range(3))], tone(self.roof, t), 1.6)
        weeds(p, ((-rx - 22, -12), (-50, -3), (26, -2), (rx + 24, -14), (rx + 8, -4)), 15)

    def walled(self, p, rx, ry, top, stage):
        wallRound(p, rx, ry, top, self.walls)
        p.fill("M%s %sA%s %s 0 0 0 %s %sL%s %sA%s %s 0 0 1 %s %sz" % (-rx, -24 - top, rx, ry, rx, -24 - top, rx, -4 - top, rx, ry, -rx, -4 - top), DUSK, 0.28)
        band(p, rx, ry, -42, self.trim, 5)
        band(p, rx, ry, -30, tone(self.trim, 0.35), 2)
        if self.windows:
            window(p, -self.windows, -46, 8.5, stage == 2)
            window(p, self.windows, -46, 8.5, stage == 2)
        if self.door:
            doorway(p, 0, -7, self.door, 52, self.cloth)
        for x in (-rx + 2, rx - 2):
            post(p, x, -26, top, 7.5)

    def building(self, p, left, right):
        rafters(p, left, right, self.sag, 9)
        thatch(p, left, right, self.rows - 1, self.sag, self.roof, 8, 0.55, 1)
        if self.ridge < 10:
            lashing(p, 0, -self.peak - 2, 12)
        ladder(p, self.ladderAt, -6, 104, 14)
        basket(p, -self.radius - 10, -4, 24, 16)
        p.lines([[(-self.radius - 18 + i * 2.5, -19), (-self.radius - 20 + i * 3 + p.j(2), -32 + p.j(3))] for i in range(7)], tone(self.roof, 0.1), 1.7)
        plank(p, (-58, -3), (-28, -1), 5)


def topknot(p, y, roof, tie):
    p.blob([(-9, y + 8), (-5, y - 8), (-8, y - 15), (0, y - 11), (8, y - 16), (5, y - 7), (9, y + 8), (0, y + 12)], p.box(tone(roof, 0.35), tone(roof, -0.25), way="h"))
    lashing(p, 0, y, 13, tie, 3)


def potted(p, x, y, colours, size=17):
    for i, c in enumerate(colours):
        leaf(p, x, y - size, size * 0.7, 4, -130 + i * 40, GRASS, False)
    pot(p, x, y, size, size * 1.15)
    for i, c in enumerate(colours):
        flower(p, x - 6 + i * 6, y - size * 1.45 - (i % 2) * 4, 5, c)


class FamilyHut(House):
    height = 196

    def __init__(self, cloth, trim, roof=STRAW, walls="#d9a869", **shape):
        self.cloth, self.trim, self.roof, self.walls = cloth, trim, roof, walls
        for word, value in shape.items():
            setattr(self, word, value)

    def finish(self, p):
        if self.ridge < 10:
            topknot(p, -self.peak, self.roof, self.trim)
        bunting(p, (-58, -self.low - 18), (58, -self.low - 18), 20, (self.cloth, CLOTH, self.trim))
        potted(p, -47, -4, (CORAL, "#ffffff", GLOW))
        plank(p, (-17, -3), (17, -3), 6, tone(WOOD, 0.2))
        weeds(p, ((66, -7), (78, -14), (-80, -12)), 11)
        flower(p, 71, -12, 5, self.cloth)


def heart(p, x, y, size, colour):
    p.fill(curve([(x, y - size * 0.22), (x + size * 0.32, y - size * 0.52), (x + size * 0.56, y - size * 0.14), (x, y + size * 0.55), (x - size * 0.56, y - size * 0.14),
                  (x - size * 0.32, y - size * 0.52)]), p.box(tone(colour, 0.35), colour, tone(colour, -0.2)))


def wreath(p, x, y, r, colours, n=9):
    p.line([(x + math.cos(i * 0.9) * r, y + math.sin(i * 0.9) * r) for i in range(8)], LEAF, 4)
    for i in range(n):
        a = 2 * math.pi * i / n
        flower(p, x + math.cos(a) * r, y + math.sin(a) * r, 5, colours[i % len(colours)])


class BreedingHut(House):
    height = 180
    peak, ridge, belly, sag, rows = 156, 4, 15, 20, 6
    roof, walls, trim, cloth = "#a9bb55", "#eac59a", "#f0899a", "#f2695c"

    def finish(self, p):
        topknot(p, -self.peak, self.roof, self.trim)
        bunting(p, (-58, -92), (58, -92), 18, ("#f0899a", CLOTH, CORAL))
        wreath(p, 0, -84, 15, (CORAL, "#ffffff", "#f7b6c2"))
        heart(p, 0, -84, 19, CORAL)
        # A cradle by the door
        for x in (-66, -42):
            p.line([(x - 5, -3), (x, -8), (x + 5, -3)], BARK, 3)
        basket(p, -54, -6, 36, 16)
        p.blob([(-70, -21), (-60, -28), (-46, -27), (-38, -21), (-54, -18)], p.box("#ffffff", "#f7c9cf"))
        potted(p, 58, -3, (CORAL, "#ffffff", "#f0899a"), 16)
        weeds(p, ((76, -9), (-82, -10)), 11)


class HealingHut(House):
    height = 178
    peak, ridge, eaves, belly, sag, rows = 152, 40, 94, 6, 10, 5
    roof, walls, trim, cloth = "#c7b877", "#e6d3ac", "#6fae5a", CLOTH

    def finish(self, p):
        for i in range(9):
            x, y = -76 + i * 19, -66 + 5 * math.sin(math.pi * (i + 0.5) / 9)
            if abs(x) < 24:
                continue
            p.line([(x, y - 4), (x, y + 4)], "#7a5330", 1.2)
            for k in (-1, 0, 1):
                leaf(p, x + k, y + 3, 13, 4.5, 90 + k * 20, p.pick("#7fa84e", LEAF, "#a8b65a"), False)
        # The healer's sign
        p.poly([(-20, -118), (20, -118), (18, -84), (0, -78), (-18, -84)], p.box("#ffffff", "#f0e2c4"), 4)
        leaf(p, -3, -88, 25, 14, -62, "#5fa05a")
        p.line([(-19, -118), (0, -130), (19, -118)], "#7a5330", 1.5)
        # Mortar, pestle and a steaming cup
        stone(p, 60, -3, 30, 17)
        plank(p, (56, -14), (72, -32), 5, tone(WOOD, 0.3), False)
        pot(p, -56, -3, 22, 22, "#7fa6a0")
        for x in (-60, -53):
            p.line([(x, -26), (x + 3, -32), (x - 2, -38), (x + 1, -45)], "#ffffff", 2, 0.5)
        weeds(p, ((80, -9), (-82, -10), (34, -2)), 11)


class School(House):
    width, height = 220, 186
    radius, eaves, peak, ridge, belly, sag, rows = 74, 104, 156, 62, 3, 8, 5
    roof, walls, trim, cloth = "#d79a4a", "#d3a873", TEAL, "#3f8fb0"
    windows = 48

    def finish(self, p):
        # The bell on its little tower
        for x in (-9, 9):
            post(p, x, -154, 22, 4)
        p.blob([(-7, -158), (-5, -168), (0, -171), (5, -168), (7, -158), (0, -156)], p.box("#ffe28a", "#e0a43a", "#a86a2c"))
        p.oval(0, -156, 2.2, 2.2, BARK)
        p.poly([(-17, -172), (0, -185), (17, -172)], p.box(tone(self.roof, 0.3), tone(self.roof, -0.2)), 3)
        # Slate with the first letters and a sum
        p.poly([(-76, -34), (-40, -36), (-38, -7), (-78, -5)], p.box(tone(WOOD, 0.2), WOOD), 3)
        p.poly([(-72, -31), (-44, -32.5), (-42, -10), (-74, -8.5)], "#35504f", 2)
        p.lines([[(-68, -14), (-65, -26), (-61, -14)], [(-67, -18), (-62, -18.5)], [(-54, -26), (-54, -14)], [(-54, -26), (-48, -23), (-54, -20), (-47, -17), (-54, -14)]], "#f5f1df", 1.5)
        for i, c in enumerate((CORAL, TEAL, "#e0a43a")):
            plank(p, (56, -5 - i * 6), (82 - i * 3, -6 - i * 6), 5.5, c, False)
        weeds(p, ((94, -9), (-94, -10)), 11)


class ClothingHut(House):
    height = 184
    peak, ridge, belly, sag, rows = 164, 4, -6, 20, 7
    roof, walls, trim, cloth = "#dcb86c", "#dba77c", "#8a5aa8", "#e8a93a"

    def finish(self, p):
        topknot(p, -self.peak, self.roof, "#8a5aa8")
        # A patchwork awning
        colours = (CORAL, CLOTH, TEAL, "#e8a93a", "#8a5aa8", CLOTH)
        n = 10
        for i in range(n):
            a, b = -56 + 112 * i / n, -56 + 112 * (i + 1) / n
            y = lambda x: -74 + 9 * math.cos(x / 56 * 1.57)
            c = colours[i % 6]
            p.fill("M%s %sL%s %sL%s %sQ%s %s %s %sz" % tuple(num1(v) for v in (a * 0.86, y(a) - 22, b * 0.86, y(b) - 22, b, y(b), (a + b) / 2, y(a) + 9, a, y(a))), p.box(tone(c, 0.3), c, tone(c, -0.15), way="v"))
        # The washing line with new clothes
        p.line([(52, -58), (74, -50), (95, -60)], "#7a5330", 1.3)
        post(p, 94, -6, 56, 5)
        p.poly([(58, -55), (63, -55), (66, -52), (69, -54), (75, -53), (79, -44), (74, -42), (74, -26), (58, -27), (59, -43), (54, -45)], p.box(tone(CORAL, 0.3), CORAL, tone(CORAL, -0.2)), 2)
        p.lines([[(60, -36), (73, -35)]], GLOW, 2)
        p.poly([(81, -53), (91, -56), (92, -34), (82, -32)], p.box("#ffffff", "#bfe0da"), 2)
        basket(p, -62, -4, 30, 16)
        for x, c in ((-70, CORAL), (-62, TEAL), (-54, GLOW)):
            p.oval(x, -22, 6.5, 6, p.ball(c))
        weeds(p, ((-84, -10),), 11)


class CraftHut(House):
    width, height = 230, 200
    radius, eaves, peak, ridge, belly, sag, rows = 78, 108, 160, 30, 8, 14, 6
    wall, low = 66, 78
    roof, walls, trim, cloth = "#cf9550", "#c99a6b", "#3f8fb0", CORAL
    windows = 50
    ladderAt = 62

    def below(self, p):
        p.poly([(48, -178), (66, -180), (70, -110), (44, -110)], p.box(tone("#b98d78", 0.3), "#a87866", tone("#a87866", -0.3), way="h"), 3)
        p.poly([(44, -184), (70, -186), (71, -176), (43, -174)], p.box(tone("#b98d78", 0.4), "#a87866"), 3)
        for x, y, r in ((60, -190, 6), (66, -194, 4)):
            p.oval(x, y, r, r, "#ffffff", 0.45)

    def finish(self, p):
        # A signboard: bowl and pestle
        p.lines([[(-18, -112), (-18, -104)], [(18, -112), (18, -104)]], "#7a5330", 1.6)
        p.poly([(-28, -106), (28, -107), (27, -74), (-27, -74)], p.box(tone(WOOD, 0.35), WOOD, tone(WOOD, -0.2)), 5)
        p.blob([(-15, -94), (0, -92), (15, -94), (10, -82), (0, -79), (-10, -82)], p.box("#ffffff", "#e7d6b0"))
        plank(p, (3, -93), (15, -103), 4.5, CORAL, False)
        # The bench with pots in work
        for x in (-96, -62):
            post(p, x, -3, 20, 5)
        plank(p, (-102, -23), (-56, -23), 6, tone(WOOD, 0.2))
        pot(p, -92, -26, 14, 17, "#5f9ea0")
        pot(p, -76, -26, 16, 13, "#c9764a")
        p.blob([(-67, -27), (-66, -34), (-60, -36), (-57, -30), (-59, -26)], p.ball("#b5569a"))
        stone(p, 84, -3, 22, 13)
        stone(p, 98, -5, 16, 10)
        plank(p, (66, -4), (92, -18), 6, tone(WOOD, 0.1))
        weeds(p, ((106, -9), (40, -2)), 11)


class ResidenceHut(House):
    width, height = 210, 214
    peak, ridge, eaves, belly, sag, rows = 188, 5, 92, 8, 18, 7
    wall, low = 84, 92
    roof, walls, trim, cloth = "#d8a650", "#dcb07d", "#3f8fb0", "#e8a93a"

    def ground(self, name):
        """Before there is a base: pegs, a cord and a heap of logs."""
        p = Pic(name, self.width, self.height)
        p.blob([(-88, -26), (-40, -44), (30, -46), (84, -32), (90, -16), (40, -4), (-46, -3), (-90, -12)], p.box("#cfae78", "#b98f5e"), 0.9)
        corners = [(-80, -20), (-34, -40), (50, -40), (82, -22), (34, -8), (-40, -8), (-80, -20)]
        rope(p, [(x, y - 11) for x, y in corners], 1.8)
        for x, y in corners[:-1]:
            post(p, x, y, 17, 5)
        for i, (x, y) in enumerate(((-14, -14), (12, -14), (-1, -24))):
            plank(p, (x - 30, y), (x + 30, y - 3), 11, tone(WOOD, -0.1 + i * 0.08))
            p.oval(x + 30, y - 3, 3.6, 5.4, tone(WOOD, 0.5))
            p.oval(x + 30, y - 3, 1.7, 2.7, tone(WOOD, 0.1))
        weeds(p, ((-94, -8), (90, -8), (66, -4)), 12)
        p.save()

    def ruins(self, p, rx, ry, top, left, right):
        """A building just begun, not a ruin: floor, posts and the first courses of the wall."""
        p.oval(0, -24, rx, ry, p.box("#c79a63", "#9a6c46"))
        p.lines([[(-rx * k, -24 + y), (rx * k, -24 + y)] for k, y in ((0.8, -9), (0.97, -3), (0.97, 4), (0.75, 10))], tone(WOOD, -0.3), 1, 0.6)
        for x in (-36, 30):
            post(p, x, -36, 92, 6.5, tone(WOOD, -0.08))
        wallRound(p, rx, ry, 20, self.walls)
        p.oval(0, -44, rx - 3, ry - 2, p.box("#6b4636", "#a87850"))
        for x, y in ((-rx + 2, -26), (-26, -12), (28, -12), (rx - 2, -26)):
            post(p, x, y, 96, 7.5)
        p.line([(-rx + 2, -118), (-26, -105), (28, -105), (rx - 2, -118)], tone(WOOD, -0.15), 5)
        p.line([(-rx + 2, -119), (-26, -106), (28, -106), (rx - 2, -119)], tone(WOOD, 0.3), 2)
        plank(p, (60, -5), (94, -9), 8)
        plank(p, (62, -12), (92, -15), 8, tone(WOOD, 0.12))
        basket(p, -78, -5, 24, 16)
        weeds(p, ((-92, -10),), 11)

    def finish(self, p):
        topknot(p, -self.peak, self.roof, self.trim)
        # A dormer with a warm light
        p.poly([(-22, -112), (-22, -138), (0, -156), (22, -138), (22, -112)], p.box(tone(self.walls, 0.2), self.walls, tone(self.walls, -0.2), way="h"), 3)
        window(p, 0, -128, 10, True)
        p.poly([(-30, -130), (0, -160), (30, -130), (22, -130), (0, -149), (-22, -130)], p.box(tone(self.roof, 0.5), tone(self.roof, 0.1), tone(self.roof, -0.2), way="h"), 3)
        potted(p, -52, -4, ("#3f8fb0", "#ffffff", GLOW))
        potted(p, 52, -3, (CORAL, GLOW, CORAL), 14)
        weeds(p, ((74, -9), (-80, -10)), 11)


def stages(house, name):
    for stage in range(3):
        house.draw("%s_%d" % (name, stage), stage)


if __name__ == "__main__":
    stages(FamilyHut(TEAL, CORAL), "hut")
    stages(FamilyHut("#e8a93a", "#3f8fb0", "#d2a04c", "#c98f5c", peak=150, ridge=46, eaves=94, belly=4, sag=9, rows=5, height=172), "hutb")
    stages(FamilyHut("#b5569a", "#8fb04a", "#c9b06a", "#e0b98a", peak=150, ridge=6, belly=16, sag=20, rows=6, height=172), "hutc")
    stages(BreedingHut(), "breedinghut")
    stages(ClothingHut(), "clothinghut")
    stages(CraftHut(), "crafthut")
    ResidenceHut().ground("residencehut_0")
    for stage, word in enumerate(("Destroyed", "InProgress", "Done")):
        HealingHut().draw("HealingHut_" + word, stage)
        School().draw("Huts-School_" + word, stage)
        ResidenceHut().draw("residencehut_%d" % (stage + 1), stage)
