"""The bay with the island and the boat: the title's picture, whose parts move, and the first story's backdrop."""
import nature
import places
import sky
import village
from brush import Pic, drawn
from scenes import View
from stuff import *
from world_views import Island


class Part(Island):
    """A piece of the picture; its foot point is the origin."""

    def __init__(self, name, width, height):
        self.p = Pic(name, width, height)

    def y(self, down):
        return down


def isle():
    v = Part("bay_isle", 800, 350)
    p = v.p
    # Shallow water, foam, sand
    p.soft(0, -12, 396, 26, ("#d8fbf0", 0.9), ("#b9f0e6", 0.7), ("#9be0de", 0))
    p.blob([(-352, -14), (-230, -34), (60, -40), (300, -30), (356, -12), (210, 0), (-20, 4), (-250, -1)], "#ffffff", 0.85)
    with p.group(-40, -40, 0, 0.68):
        p.stamp(drawn(sky.volcano, False), 0, 0)
    for x, y, r in ((-38, -248, 15), (-24, -262, 20), (0, -270, 14)):
        p.soft(x, y, r * 1.7, r, ("#ffffff", 0.8), ("#ffffff", 0.45), ("#ffffff", 0))
    p.blob([(-300, -24), (-240, -76), (-140, -108), (-20, -94), (110, -78), (220, -84), (312, -24), (100, -12), (-120, -12)], p.lin(0, -110, 0, -20, "#7fb863", "#4e8a57"))
    for i in range(9):
        x = -236 + i * 60
        v.stand("tree_%d" % (i * 2 % 3), x + p.j(8), -52 - 18 * (1 - (x / 300) ** 2) + p.j(4), 0.36 + p.j(0.04))
        v.stand("bush_%d" % (i % 2 * 2), x + 32, -52 - 14 * (1 - (x / 300) ** 2), 0.5 + p.j(0.08))
    p.blob([(-318, -18), (-240, -48), (-150, -66), (-20, -56), (110, -64), (230, -52), (320, -18), (100, -8), (-120, -8)], p.lin(0, -66, 0, -16, "#a2cf68", "#5f9f4c"))
    p.blob([(-346, -14), (-250, -34), (-120, -26), (20, -34), (160, -26), (280, -32), (348, -12), (200, -3), (-20, 0), (-240, -5)],
           p.lin(0, -34, 0, 0, "#fff1c8", "#f0dca8", "#dcbc82"))
    # The village
    for name, x, y, k in (("hutb_2", -168, -42, 0.46), ("hutc_2", 106, -44, 0.46), ("hut_2", -66, -34, 0.54), ("FirePit-FirePit_3", 18, -22, 0.42), ("palm_0", -262, -22, 0.56),
                          ("palm_1", -212, -15, 0.46), ("palm_2", 176, -16, 0.6), ("palm_0", 238, -20, 0.5), ("bush_1", 142, -22, 0.4), ("bush_3", -118, -22, 0.36)):
        v.stand(name, x, y, k)
    for x, y, r in ((20, -52, 7), (26, -70, 10), (22, -92, 14)):
        p.soft(x, y, r, r * 1.3, ("#ffffff", 0.7), ("#ffffff", 0.35), ("#ffffff", 0))
    return p


def boat():
    v = Part("bay_boat", 420, 330)
    p = v.p
    p.stamp(drawn(places.boat, "x", name="x"), 0, 0, 2.1)
    for name, x, y, k, flip in (("builder", -104, -38, 0.235, False), ("scientist-happy", 46, -36, 0.232, False), ("girl-happy", -50, -38, 0.22, False), ("boy-happy", 108, -40, 0.22, True)):
        v.stand(name, x, y, k, "stories", flip=flip)
    p.stamp(drawn(places.boat, "x", name="x_front"), 0, 0, 2.1)
    return p


def hearth():
    """Burns on the board with the game's name."""
    p = Pic("title_hearth", 120, 110)
    glow(p, 0, -52, 56, FIRE, 0.55)
    p.stamp(drawn(village.firePit, 3, True), 0, -6, 1.15)
    p.save("ui")


def bay(name, parts):
    v = View(name, "#5fb0dc", "#fdeccb", "bay")
    p = v.p
    p.add('<rect x="-640" y="-720" width="1280" height="360" fill="%s"/>' % p.lin(0, -720, 0, -370, "#3f9fdb", "#74c4ea", "#bce6f3", "#f6f6e4"))
    v.put(drawn(sky.sunAndMoon, name="sun"), 330, 330, 1.5)
    if parts:
        v.clouds((1, -360, 210, 1.3), (0, 40, 250, 1.1), (2, 500, 230, 1))
    v.sea(350, calm=630)
    if parts:
        p.stamp(isle(), -150, v.y(384))
        p.stamp(boat(), 230, v.y(545))
    v.save()


if __name__ == "__main__":
    isle().save("stories")
    boat().save("stories")
    hearth()
    # In the title clouds, island and boat are parts of their own: see the template Backdrop.
    bay("bay_open", False)
    bay("bay", True)
