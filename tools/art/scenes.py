"""Wide pictures: the backdrops of the stories (1280 by 720) and the cards of the survival scenarios (480 by 270)."""
import math

import huts
import kraken
import nature
import places
import quest
import sky
import village
from brush import Pic, curve, drawn, mix, tone
from stuff import *

WIDE, HIGH = 1280, 720


class View:
    """A landscape in layers from far to near; y counts down from the upper edge."""

    def __init__(self, name, top, low, seed=None):
        self.p = Pic(name, WIDE, HIGH, seed)
        self.p.add('<rect x="-640" y="-720" width="1280" height="720" fill="%s"/>' % self.p.lin(0, -720, 0, -180, top, low))

    def y(self, down):
        return down - HIGH

    def hills(self, base, height, colour, far=0.0, waves=3, phase=0.0):
        """A rolling ridge down to the lower edge; `far` fades it into the air."""
        p = self.p
        points = [(-660 + i * 66, self.y(base) - height * (0.5 + 0.5 * math.sin(i / 20 * waves * 6.28 + phase)) + p.j(height * 0.12)) for i in range(21)]
        c = mix(colour, "#bfe0ea", far)
        p.fill(curve(points, False) + "L680 20L-680 20z", p.lin(0, self.y(base - height), 0, 0, tone(c, 0.28), c, tone(c, -0.16)))

    def sea(self, base, colour="#4fb3c2", calm=HIGH):
        p = self.p
        p.add('<rect x="-640" y="%d" width="1280" height="%d" fill="%s"/>' % (self.y(base), HIGH - base, p.lin(0, self.y(base), 0, 0, "#9be0de", colour, "#2382a4")))
        lines = []
        for i in range(30):
            y = base + 8 + (HIGH - base - 20) * (i / 30) ** 1.6
            x, w = p.rng.uniform(-620, 560), 14 + (y - base) * 0.16
            # Below "calm" a text stands in the middle.
            if y < calm or abs(x + w / 2) > 300:
                lines.append([(x, self.y(y)), (x + w / 2, self.y(y) - w * 0.12), (x + w, self.y(y))])
        p.lines(lines, "#ffffff", 2.4, 0.5)

    def sand(self, base, bend=50):
        p = self.p
        edge = [(-660, self.y(base)), (-300, self.y(base) + bend * 0.4), (60, self.y(base) - bend * 0.3), (400, self.y(base) + bend), (660, self.y(base) + bend * 0.3)]
        p.line(edge, "#ffffff", 16, 0.8)
        p.fill(curve(edge, False) + "L680 20L-680 20z", p.lin(0, self.y(base), 0, 0, "#fff3cf", "#f0dca8", "#d9b67c"))
        for _ in range(24):
            x, y = p.rng.uniform(-620, 620), p.rng.uniform(base + 70, 700)
            p.oval(x, self.y(y), p.rng.uniform(3, 7), 3, p.pick("#d9bd88", "#fff8e0", "#e8a98f"), 0.8)

    def put(self, picture, x, down, k=1.0):
        self.p.stamp(picture, x, self.y(down), k)

    def plants(self, base, n, size=1.0, kinds=(0, 1, 2, 3)):
        for i in range(n):
            x = -620 + 1240 * (i + 0.5) / n + self.p.j(40)
            self.put(drawn(nature.bush, self.p.pick(*kinds)), x, base + self.p.j(10), size * (1 + self.p.j(0.2)))

    def meadow(self, top, n=60, size=18):
        p = self.p
        for _ in range(n):
            y = top + (HIGH - top) * p.rng.random() ** 0.8
            tuft(p, p.rng.uniform(-630, 630), self.y(y), size * (0.5 + (y - top) / (HIGH - top)), p.pick(GRASS, LEAF, "#93c45a"), 4)
        for _ in range(n // 3):
            y = top + 20 + (HIGH - top - 20) * p.rng.random()
            flower(p, p.rng.uniform(-630, 630), self.y(y), 7 + 9 * (y - top) / (HIGH - top), p.pick("#ffffff", CORAL, GLOW, "#a77bd0"))

    def clouds(self, *spots):
        for n, x, y, k in spots:
            self.put(drawn(sky.cloud, n), x, y, k)

    def save(self, room="stories"):
        self.p.save(room)


def palm(n):
    return drawn(nature.palm, n)


def finished(house, name):
    return drawn(house.draw, name, 2)


def beach():
    v = View("beach", "#6fc0e4", "#e6f7f2")
    v.clouds((0, -420, 190, 1.2), (1, 260, 170, 1.3))
    v.sea(290)
    v.sand(430)
    v.put(palm(1), 500, 640, 2.5)
    v.put(palm(0), -510, 610, 2.4)
    v.put(drawn(nature.rock, 2), -330, 560, 1.4)
    v.put(drawn(places.boat, "x", False, True, name="x"), 130, 470, 1.3)
    v.put(drawn(quest.whaleBones), 270, 650, 1.2)
    v.save()


def villageView():
    v = View("village", "#7fcbe8", "#eefaea")
    v.clouds((1, -300, 170, 1.2), (2, 330, 150, 1.2))
    v.hills(330, 90, "#4e8a6a", 0.45, 2, 1)
    v.hills(380, 50, "#5b9c4f", 0.2, 2.5, 2)
    v.hills(450, 20, "#7db85a", 0, 1.3)
    v.put(finished(huts.FamilyHut("#e8a93a", "#3f8fb0", "#d2a04c", "#c98f5c", peak=150, ridge=46, eaves=94, belly=4, sag=9, rows=5, height=172), "b"), 60, 480, 1.15)
    v.put(finished(huts.FamilyHut(TEAL, CORAL), "a"), -380, 560, 1.7)
    v.put(finished(huts.BreedingHut(), "c"), 410, 570, 1.65)
    v.p.blob([(-110, v.y(730)), (-60, v.y(600)), (-110, v.y(520)), (-20, v.y(490)), (70, v.y(520)), (60, v.y(610)), (150, v.y(730))], v.p.lin(0, v.y(490), 0, 0, "#f5e2b4", "#dcb97f"))
    v.meadow(500, 46)
    v.put(drawn(village.firePit, 3, True), 10, 650, 1.7)
    v.save()


def pond(statue=True):
    """The covered pond, and beside it the old statue or what the volcano has left of it."""
    v = View("pond" if statue else "rubble", "#78c4e2", "#eefaea")
    v.clouds((0, -380, 150, 1.1), (2, 120, 130, 1.1))
    v.hills(310, 80, "#4e8a6a", 0.45, 2, 0.5)
    v.hills(360, 40, "#5b9c4f", 0.15, 2.2, 2)
    v.plants(372, 13, 1.3)
    v.hills(400, 12, "#7db85a", 0, 1)
    v.p.oval(-110, v.y(550), 420, 108, "#cfae78")
    v.p.oval(-110, v.y(552), 402, 98, v.p.lin(0, v.y(450), 0, v.y(650), "#8fdcd8", "#3fa0b8"))
    v.put(drawn(kraken.pondCover, "Board_Keep_Rock_Up"), -110, 662, 1.35)
    if statue:
        v.put(drawn(kraken.statue, "Default"), 420, 610, 1.75)
    else:
        v.p.inlay("debris_full", 420, v.y(600), 2.2)
    v.meadow(610, 34, 22)
    v.save()


def forest():
    v = View("forest", "#a9dcc0", "#f2fae0")
    for i, (base, k, far) in enumerate(((330, 1.5, 0.55), (400, 2.0, 0.28))):
        for n in range(7 - i * 2):
            p = drawn(nature.broadTree, (n + i) % 2)
            p.out, p.defs = list(p.out), dict(p.defs)
            v.put(p, -600 + n * (1200 / (6 - i * 2)) + v.p.j(30), base + v.p.j(12), k)
        v.p.add('<rect x="-640" y="-720" width="1280" height="720" fill="#d9f2dc" opacity="%s"/>' % far)
    v.hills(430, 24, "#6aa84f", 0, 1.6)
    for x in (-250, 40, 330):
        v.p.fill("M%d -720L%d -720L%d %dL%d %dz" % (x, x + 70, x - 60, v.y(640), x - 210, v.y(640)), v.p.lin(0, -720, 0, v.y(640), ("#fffbe0", 0.26), ("#fffbe0", 0)))
    v.put(drawn(nature.broadTree, 0), -520, 640, 3.3)
    v.put(drawn(nature.broadTree, 2), 530, 650, 3.2)
    for x, y, k in ((-300, 560, 1.9), (330, 590, 2.1), (150, 520, 1.4)):
        v.put(drawn(nature.fern, 0), x, y, k)
    v.meadow(520, 50)
    v.save()


def mountain():
    v = View("mountain", "#5a4a78", "#f5a070")
    v.put(drawn(sky.volcano, True), 40, 470, 1.35)
    for x, y, r in ((40, 64, 80), (110, 30, 96), (-40, 20, 88), (190, 46, 70)):
        v.p.soft(x, v.y(y), r * 1.4, r, ("#5f4a5f", 0.85), ("#6f566a", 0.5), ("#6f566a", 0))
    v.hills(500, 40, "#4f5f4a", 0, 2, 1)
    v.hills(570, 30, "#5a7a4a", 0, 1.5, 3)
    v.put(drawn(nature.rock, 2), -470, 660, 2.6)
    v.put(drawn(nature.rock, 0), 500, 660, 2.4)
    v.meadow(580, 34, 20)
    v.p.add('<rect x="-640" y="-720" width="1280" height="720" fill="#ff7a3d" opacity=".1"/>')
    v.save()


def card(name, view):
    """The same view, small, for the scenario lists."""
    kept = drawn(view)
    p = Pic(name, 480, 270, scale=0.375)
    p.defs, p.out = kept.defs, kept.out
    p.save("icons")


def castaways():
    v = View("castaways", "#f58f6a", "#ffe3a8")
    v.put(drawn(sky.sunAndMoon, name="sun"), -160, 400, 2)
    v.sea(330, "#4fa3b0")
    v.sand(450)
    v.put(drawn(places.boat, "x", name="x"), 250, 520, 2)
    v.p.poly([(110, v.y(540)), (420, v.y(500)), (460, v.y(570)), (90, v.y(590))], "#f0dca8", 30)
    v.put(palm(0), -420, 640, 2.9)
    v.put(drawn(village.firePit, 3, True), -110, 650, 2)
    v.put(drawn(places.heap, "x", 3), 110, 660, 1.6)
    v.save()


def winter():
    v = View("winter", "#6f8fc0", "#e6f0fa")
    v.hills(330, 100, "#b8cce0", 0, 2, 1)
    v.hills(400, 50, "#d3e2f0", 0, 2.4, 2)
    v.hills(470, 24, "#f2f7fc", 0, 1.4)
    v.put(drawn(nature.broadTree, 1), -540, 560, 2.3)
    v.put(finished(huts.FamilyHut(TEAL, CORAL), "a"), -90, 610, 2.3)
    p = v.p
    # Snow lies on the roof and before the door
    p.blob([(-92, v.y(208)), (-70, v.y(200)), (-20, v.y(330)), (100, v.y(440)), (60, v.y(452)), (20, v.y(430)), (-30, v.y(456)), (-80, v.y(434)), (-140, v.y(458)), (-190, v.y(432)), (-270, v.y(446)), (-160, v.y(330))], "#ffffff", 0.92)
    p.blob([(-500, v.y(730)), (-420, v.y(630)), (-180, v.y(606)), (60, v.y(622)), (340, v.y(600)), (560, v.y(650)), (680, v.y(730))], "#ffffff")
    v.put(drawn(village.firePit, 3, True), 320, 680, 2)
    for _ in range(90):
        r = p.rng.uniform(2, 6)
        p.oval(p.rng.uniform(-630, 630), -p.rng.uniform(10, 710), r, r, "#ffffff", 0.85)
    v.save()


def place():
    """Where nobody has landed yet."""
    v = View("place", "#8fd0e0", "#fdf3d0")
    v.put(drawn(sky.sunAndMoon, name="sun"), 300, 330, 1.7)
    v.sea(330, "#4fb8c0")
    v.sand(470)
    v.put(palm(0), -440, 640, 2.9)
    v.put(palm(1), 470, 600, 2.3)
    v.put(drawn(nature.rock, 2), 330, 660, 2)
    v.save()


if __name__ == "__main__":
    for view in (beach, villageView, pond, forest, mountain):
        view()
    card("Survival-castaways", castaways)
    card("Survival-longwinter", winter)
    card("Survival-place", place)
