"""The backdrops of the puzzles' stories, put together from the island's own pictures."""
import os
import re
import sys

import nature
import scenes
from brush import ROOT, curve, drawn, mix, tone
from scenes import View
from stuff import *

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "island"))
import soot


class Island(View):
    """A view on which things of the island stand, by the names of their pictures. Below, a text covers it."""

    LIFT = 96

    def y(self, down):
        return super().y(down) - self.LIFT

    def clouds(self, *spots):
        super().clouds(*((n, x, down + self.LIFT, k) for n, x, down, k in spots))

    def stand(self, name, x, down, k=1.0, room="objects", turn=0, flip=False):
        self.p.inlay(name, x, self.y(down), k, room, turn, flip)

    def lay(self, name, x, down, k, flat):
        """What lies on the ground, drawn for eyes high above the island: here one stands before it, and it stays below the horizon."""
        with self.p.group(x, self.y(down), 0, 1, flat):
            self.p.inlay(name, 0, 0, k)

    def hillside(self, near=450):
        self.hills(near - 120, 90, "#4e8a6a", 0.45, 2, 1)
        self.hills(near - 70, 50, "#5b9c4f", 0.2, 2.5, 2)
        self.hills(near, 20, "#7db85a", 0, 1.3)

    def path(self, *points):
        self.p.blob([(x, self.y(y)) for x, y in points], self.p.lin(0, self.y(480), 0, 0, "#f5e2b4", "#dcb97f"))

    def veil(self, colour, opacity):
        self.p.add('<rect x="-640" y="-720" width="1280" height="720" fill="%s" opacity="%s"/>' % (colour, opacity))


def day(name, *clouds):
    v = Island(name, "#7fcbe8", "#eefaea")
    v.clouds(*clouds or ((1, -330, 160, 1.2), (2, 300, 140, 1.1)))
    return v


def harbour():
    v = day("harbour", (0, -460, 180, 1.1), (2, 120, 130, 1.2))
    v.sea(300)
    v.stand("tradeboat", 40, 440, 1.75)
    v.stand("docks_fixed", -330, 560, 2.1)
    v.sand(580, 30)
    v.stand("woodpile3", 430, 660, 1.5)
    v.stand("palm_1", -540, 640, 2.4)
    v.save()


def workshop():
    v = day("workshop")
    v.hillside()
    v.path((-90, 850), (-50, 620), (-10, 570), (40, 570), (60, 640), (220, 850))
    v.stand("crafthut_2", 0, 570, 2.0)
    v.stand("constructiontable", 400, 590, 1.9)
    v.stand("windmill_pole", 560, 520, 1.8)
    v.stand("windmill_sails", 560, 400, 1.8)
    v.meadow(520, 40)
    v.save()


def kitchen():
    v = day("kitchen")
    v.hillside()
    v.stand("Huts-FoodHut_Full", 420, 540, 1.7)
    v.stand("ovenHot", -430, 580, 1.9)
    v.meadow(500, 36)
    v.stand("dinnertable", 0, 640, 2.6)
    v.save()


def garden():
    v = day("garden", (0, -100, 150, 1.2), (1, 420, 190, 1))
    v.hillside()
    v.stand("Trees-AppleTree3", -500, 520, 2.1)
    v.meadow(480, 44)
    v.lay("Garden-Clean", 0, 650, 2.6, 0.74)
    for name, x in (("rhubarb", -150), ("strawberry", 0), ("blueberry", 150)):
        v.stand("garden_" + name, x, 600, 2)
    v.save()


def claypit():
    v = day("claypit")
    v.hillside()
    v.stand("clayhut_2", 0, 580, 2.4)
    v.meadow(520, 40)
    v.stand("claypit_2", -500, 590, 2)
    for x, y in ((490, 600), (514, 600), (502, 584)):
        v.stand("brick", x, y, 2)
    v.save()


def guardians(name="guardians", parts=(("a", 28), ("b", 70), ("c", 110))):
    v = Island(name, "#6f8fc8", "#ffe6c0")
    v.clouds((1, -200, 140, 1.2), (0, 420, 180, 1))
    v.hillside(430)
    v.p.oval(0, v.y(600), 400, 90, "#cfae78")
    v.p.oval(0, v.y(602), 384, 82, v.p.lin(0, v.y(520), 0, v.y(690), "#8fdcd8", "#3fa0b8"))
    for colour, x in (("blue", -420), ("red", 0), ("yellow", 420)):
        down = 500 if x == 0 else 610
        v.stand("statuebase", x, down, 1.7)
        for part, up in parts:
            v.stand("%sstatue_%s" % (colour, part), x, down - up * 1.7, 1.7)
    v.meadow(650, 26, 22)
    v.save()


def storm(rages=True):
    v = Island("storm", "#2f3a5f", "#8f7a9f") if rages else Island("stormover", "#4a6a9a", "#f2c3a4")
    v.p.rng.seed("storm")
    for x, y, r in ((-420, 70, 200), (-120, 30, 240), (240, 60, 230), (540, 20, 200)):
        v.p.soft(x, v.y(y), r * 1.3, r * 0.6, *((("#232a48", 0.95), ("#2f3860", 0.7), ("#2f3860", 0)) if rages else (("#3a4a78", 0.6), ("#3a4a78", 0.35), ("#3a4a78", 0))))
    v.hills(380, 70, "#36506a", 0, 2, 1)
    v.hills(450, 24, "#3f6a5a", 0, 1.3)
    v.p.oval(0, v.y(570), 460, 110, "#6a6a78")
    v.p.oval(0, v.y(572), 440, 100, v.p.lin(0, v.y(470), 0, v.y(680), "#5f9ab0", "#2a5f80"))
    # What is left when the kraken has dived: rings on the water.
    for wide in () if rages else (70, 150, 240):
        v.p.line(None, "#dff4f2", 5, 0.55, d="M%d %dA%d %d 0 1 0 %d %dA%d %d 0 1 0 %d %dz" % (-wide, v.y(570), wide, wide * 0.22, wide, v.y(570), wide, wide * 0.22, -wide, v.y(570)))
    for colour, points in () if not rages else (("#8fd0ff", ((-620, 240), (-470, 300), (-500, 330), (-330, 360), (-350, 390), (-150, 440))),
                           ("#ffe27a", ((620, 200), (500, 270), (530, 300), (350, 350), (370, 380), (160, 440)))):
        for width, paint, opacity in ((26, colour, 0.28), (12, colour, 0.7), (4, "#ffffff", 1)):
            v.p.line(None, paint, width, opacity, d="M" + "L".join("%d %d" % (x, v.y(y)) for x, y in points))
    v.meadow(640, 26, 22)
    if rages:
        v.veil("#232a48", 0.12)
    v.save()


def scorched(v, plants):
    """Burnt ground, with a little that still glows."""
    v.hills(430, 40, "#5f565a", 0, 2, 1)
    v.hills(490, 20, "#6f6464", 0, 1.4)
    for _ in range(26):
        x, down = v.p.rng.uniform(-630, 630), v.p.rng.uniform(510, 700)
        v.p.soft(x, v.y(down), 90, 20, ("#3f383c", 0.4), ("#3f383c", 0.2), ("#3f383c", 0))
    for name, x, down, k in plants:
        v.stand(name, x, down, k)
    for _ in range(24):
        v.p.oval(v.p.rng.uniform(-630, 630), v.y(v.p.rng.uniform(520, 700)), 3.4, 2, v.p.pick(FIRE, GLOW, CORAL), 0.9)


def smoke(v, *spots):
    for x, y, r in spots:
        v.p.soft(x, v.y(y), r * 1.4, r, ("#5f4a5f", 0.8), ("#6f566a", 0.45), ("#6f566a", 0))


def ashes():
    v = Island("ashes", "#6a5078", "#f5a878")
    v.stand("volcano_awake", 300, 420, 0.8, "objects")
    smoke(v, (300, 110, 70), (380, 70, 90), (220, 60, 70))
    scorched(v, (("charredtree_0", 200, 500, 1.2), ("charredtree_1", -150, 500, 1.2), ("charredbush", 560, 510, 1.4), ("charredtuft", -190, 660, 2)))
    v.stand("hut_0", -360, 600, 1.9)
    v.stand("hutb_0", 380, 610, 1.8)
    v.stand("burnttreeleft", -590, 560, 1.7)
    v.stand("crater1", 30, 690, 1.5)
    v.veil("#ff7a3d", 0.08)
    v.save()


def burning():
    v = Island("burning", "#4f3a60", "#f58a5f")
    v.stand("volcano_awake", -60, 440, 0.98, "objects")
    smoke(v, (-60, 90, 90), (60, 50, 110), (-170, 40, 90), (-500, 330, 60), (540, 330, 60))
    scorched(v, (("charredtree_2", -290, 530, 1.6), ("charredtree_0", 330, 520, 1.5), ("charredtree_1", 150, 500, 1.2), ("charredbush", -130, 520, 1.5)))
    for hut, x in (("hut_0", -500), ("hutb_0", 530)):
        v.stand(hut, x, 600, 1.8)
        v.stand("hutfire" if x < 0 else "hutfire_1", x, 580, 1.9)
    v.veil("#ff6a3d", 0.12)
    v.save()


def field(guarded):
    v = day("guardedfield" if guarded else "field", (2, -380, 150, 1.1), (1, 220, 180, 1.2))
    v.hillside()
    v.lay("Farms-Farm_large", 60, 665, 2.7, 0.62)
    for x, y in ((-120, 540), (20, 540), (160, 540), (-150, 595), (0, 595), (150, 595)):
        v.stand("crop_%d" % (2 if guarded else 0), x, y, 1.8)
    v.stand("Hay_Ready", -510, 570, 2)
    if guarded:
        v.stand("Scarcrow_Clothing", 60, 570, 1.9)
        v.stand("scarecrow_head", 60, 430, 1.9)
    else:
        for n, x, y in ((0, -90, 550), (1, 90, 540), (0, 210, 600)):
            v.stand("crow" + ("_%d" % n if n else ""), x, y, 1.8, flip=x > 0)
    v.meadow(620, 20)
    v.save()


def openPond(name="openpond"):
    v = day(name)
    poisoned = name == "poisonedpond"
    v.hillside(420)
    v.plants(400, 11, 1.3)
    v.stand("KrakenStatue-KrakenStatue_AllArmsUp", 0, 480, 1.6)
    for x in (-25, 25): # whoever sees the pond open has given it its eyes back
        v.stand("krakeneye", x * 1.6, 480 - 106 * 1.6, 1.6)
    v.p.oval(0, v.y(580), 440, 104, "#cfae78")
    v.p.oval(0, v.y(582), 422, 94, v.p.lin(0, v.y(480), 0, v.y(680), *(("#cfe07a", "#6f9a3a") if poisoned else ("#8fdcd8", "#3fa0b8"))))
    for x, y, r in ((-330, 560, 12), (-300, 545, 7), (-90, 520, 9), (-40, 535, 14), (60, 515, 7), (330, 560, 13), (355, 545, 8)) if poisoned else ():
        v.p.oval(x, v.y(y), r, r, "#e6f2a0", 0.85)
        v.p.oval(x - r * 0.3, v.y(y) - r * 0.3, r * 0.3, r * 0.3, "#ffffff", 0.9)
    v.p.lines([[(x, v.y(y)), (x + 30, v.y(y + 5)), (x + 60, v.y(y))] for x, y in ((-280, 580), (-60, 610), (180, 560), (20, 530), (230, 610))], "#ffffff", 3, 0.6)
    if name == "krakenpond":
        v.stand("kraken-happy", -20, 600, 0.85, "stories")
    v.meadow(620, 30, 22)
    v.save()


def stream(built=True):
    v = day("stream" if built else "wildstream")
    v.hillside()
    v.p.fill("M-660 %dC-300 %d -60 %d 120 %dS420 %d 680 %dV%dC420 %d 300 %d 60 %dS-420 %d -660 %dz"
             % tuple(map(v.y, (560, 500, 620, 560, 470, 540, 640, 580, 660, 650, 600, 660))), v.p.lin(0, v.y(480), 0, v.y(680), "#a8e4e0", "#4fb0c4"))
    v.meadow(660, 18, 22)
    if built:
        v.stand("WaterWheel-WaterWheel_frm1", 0, 620, 2.6)
    else:
        v.stand("wheelshadow", -30, 598, 2.2)
        v.stand("unfinishedwheel", -30, 604, 2.2)
    v.stand("tree_0", -520, 540, 2.2)
    v.save()


def town(name, *houses):
    v = day(name)
    v.hillside()
    v.path((-150, 850), (-60, 610), (-20, 570), (30, 570), (60, 620), (210, 850))
    for (house, k), x, down in zip(houses, (-430, 430, 0), (500, 510, 580)):
        v.stand(house, x, down, k * (1.9 if x == 0 else 1.3))
    v.meadow(520, 44)
    v.save()


def flowers():
    v = day("flowers")
    v.hillside()
    v.plants(420, 11, 1.4)
    v.meadow(480, 44)
    v.stand("KrakenGarden_Flowers", 0, 660, 2.1)
    v.stand("lotus_resource", 0, 570, 4, "items")
    v.save()


def wall():
    v = day("wall")
    v.hillside()
    v.meadow(480, 44)
    v.stand("mural", 0, 600, 4)
    v.stand("mural_full", 0, 600, 4)
    v.stand("flowers_1", -480, 640, 2)
    v.stand("flowers_3", 480, 650, 2)
    v.save()


def reservoir():
    v = day("reservoir")
    v.hillside()
    v.meadow(480, 40)
    v.lay("reservoirhole", 0, 690, 2.6, 0.52)
    v.lay("reservoirbase", 0, 690, 2.6, 0.52)
    v.lay("reservoirwater", 0, 653, 2.6, 0.52)
    v.save()


def diggings():
    v = day("diggings", (0, -380, 150, 1), (1, 260, 180, 1.1))
    v.hills(330, 90, "#8f8a7a", 0.35, 2, 1)
    v.hills(450, 24, "#a8b06a", 0, 1.3)
    v.stand("digsite", -500, 560, 2.2)
    v.stand("digsite_hole", 0, 600, 2.6)
    v.stand("rock_2", 560, 560, 2.2)
    v.stand("rock_0", -580, 650, 2)
    v.meadow(600, 24)
    v.save()


def night(built=True):
    v = Island("night" if built else "starrynight", "#1f2a54", "#5f6a9a")
    for _ in range(70):
        r = v.p.rng.uniform(1, 3.4)
        v.p.oval(v.p.rng.uniform(-630, 630), -v.p.rng.uniform(360, 715), r, r, "#fff6d8", v.p.rng.uniform(0.4, 1))
    v.stand("moon", -380, 330, 1.5, "effects")
    v.hills(410, 90, "#2f4a5a", 0, 2, 1)
    v.hills(480, 24, "#3f6a4f", 0, 1.3)
    if built:
        v.stand("observatory", 0, 620, 2.1)
    v.stand("tree_1", -560, 640, 2.4)
    v.veil("#1f2a54", 0.16)
    v.save()


def glade(fed):
    v = day("happyglade" if fed else "glade")
    v.hillside(430)
    for x, k in ((-560, 2.6), (-360, 1.8), (420, 2), (590, 2.7)):
        v.stand("tree_%d" % (abs(x) % 3), x, 560, k)
    v.meadow(500, 50)
    v.stand("bear_1" if fed else "bear", 0, 580, 2.8)
    v.stand("fern_0", -200, 600, 2)
    v.save()


def burn(view, *words):
    """The same view while the island lies in ashes, where nothing blooms."""
    kept = scenes.flower, nature.flower
    scenes.flower = nature.flower = lambda *_, **__: None
    p = drawn(view, *words)
    scenes.flower, nature.flower = kept
    p.name += "_burnt"
    p.save("stories")
    path = os.path.join(ROOT, "stories", p.name + ".svg")
    with open(path) as file:
        text = re.sub("#[0-9a-fA-F]{6}", lambda colour: soot.tone(colour[0]).lower(), file.read())
    with open(path, "w") as file:
        file.write(text)


if __name__ == "__main__":
    for view in (harbour, workshop, kitchen, garden, claypit, guardians, storm, ashes, burning, openPond, stream, flowers, wall, reservoir, diggings, night):
        view()
    guardians("barestones", ())
    storm(False)
    openPond("poisonedpond")
    openPond("krakenpond")
    night(False)
    stream(False)
    for later in (False, True):
        field(later)
        glade(later)
    healers, teachers, families = ("HealingHut_Done", 1), ("Huts-School_Done", 1), ("residencehut_3", 0.9)
    town("town", healers, teachers, families)
    town("healerstown", families, teachers, healers)
    town("teacherstown", healers, families, teachers)
    scenes.pond(False)
    for view in (scenes.villageView, scenes.forest, diggings):
        burn(view)
    burn(scenes.pond, False)
    burn(field, False)
    burn(glade, False)
    burn(glade, True)
    burn(night, False)
    burn(town, "town", healers, teachers, families)
