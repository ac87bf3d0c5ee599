"""Cards of what survival villages have to bear: the last scenario's, and one for each affliction that has none."""
from scenes import card
from stuff import *
from world_views import Island


class Peril(Island):
    LIFT = 0

    def part(self, name, x, down, k, turn=0, flip=False):
        """A piece of an animal, by its middle."""
        self.stand(name, x, down, k, "animals", turn, flip)


def restless():
    v = Peril("restless", "#16303a", "#4f8f6a")
    v.stand("moon", 330, 250, 1.1, "effects")
    v.hills(400, 90, "#1f4a44", 0, 2, 1)
    v.hills(480, 30, "#2a5f4a", 0, 1.4)
    for x, down, k in ((-560, 560, 2.6), (-380, 500, 1.8), (420, 520, 2), (580, 580, 2.9)):
        v.stand("tree_1", x, down, k)
    v.stand("portal", 20, 560, 2.4)
    v.veil("#123040", 0.35)
    for x, down, r in ((-250, 430, 60), (-130, 560, 44), (230, 440, 52), (330, 600, 66), (-330, 640, 50)):
        p = v.p
        glow(p, x, v.y(down), r * 1.7, "#a8f2c0", 0.8)
        p.oval(x, v.y(down), r * 0.32, r * 0.34, "#f4fff0")
        p.oval(x - r * 0.1, v.y(down), r * 0.05, r * 0.08, "#2a5f4a")
        p.oval(x + r * 0.1, v.y(down), r * 0.05, r * 0.08, "#2a5f4a")
    v.save()


def drought():
    v = Peril("drought", "#f2b25a", "#ffe9b0")
    v.stand("sun", 250, 330, 2.2, "effects")
    v.hills(380, 70, "#d9a860", 0.1, 2, 1)
    v.hills(450, 20, "#e0b66e", 0, 1.3)
    for pts in ([(-420, 520), (-300, 560), (-330, 640), (-200, 700)], [(-300, 560), (-120, 540), (0, 600), (120, 580)], [(0, 600), (-20, 690)], [(120, 580), (300, 620), (480, 590)], [(300, 620), (330, 700)], [(120, 580), (180, 510)]):
        v.p.brush([(x, v.y(y)) for x, y in pts], [4, 12, 4], "#9c6b3c", 0.8)
    v.stand("burnttreeleft", -330, 560, 2.2)
    v.stand("whalebones", 210, 560, 1.4)
    v.save()


def crabs():
    v = Peril("crabs", "#5a6f9a", "#f0c9a8")
    v.sea(320, "#4a8fa8")
    v.sand(470)
    v.stand("hut_1", -380, 560, 2)
    x, y, k = 150, 640, 3.4
    for side, end in ((-1, "R"), (1, "L")):
        v.part("giantcrab_legs_" + end, x + side * 40 * k, y - 6, k)
        v.part("giantcrab_arm_" + end, x + side * 44 * k, y - 24 * k, k)
        v.part("giantcrab_claw_" + end, x + side * 58 * k, y - 44 * k, k * 1.2)
    v.part("giantcrab_body", x, y - 8 * k, k)
    v.save()


def locusts():
    v = Peril("locusts", "#c9b24a", "#f4ecc0")
    v.hills(400, 60, "#8fa04a", 0.1, 2, 1)
    v.hills(470, 20, "#a9b25a", 0, 1.3)
    v.stand("Hay_Ready", -420, 600, 2.2)
    v.stand("Huts-FoodHut_Empty", 390, 620, 1.9)
    p = v.p
    for i in range(70):
        p.oval(p.rng.uniform(-620, 620), -p.rng.uniform(330, 700), 7, 4, "#6f7a2a", 0.6)
    for x, y, k, turn in ((-230, 300, 6.5, -10), (130, 220, 5.2, 8), (30, 470, 7.5, -6), (-440, 200, 4, 12), (440, 260, 4.4, -12)):
        v.part("locust_wings", x + 4 * k, y - 13 * k, k, turn)
        v.part("locust_body", x, y, k, turn)
    v.save()


def wisps():
    v = Peril("wisps", "#1f2a52", "#54729a")
    v.hills(470, 30, "#2f5a5a", 0, 1.4)
    for x, down, k in ((-540, 600, 3), (-300, 520, 2), (340, 520, 2.1), (560, 610, 3.1)):
        v.stand("tree_0", x, down, k)
    v.veil("#1c2a50", 0.45)
    for x, down, r in ((-120, 420, 110), (130, 520, 130), (20, 260, 70)):
        p = v.p
        glow(p, x, v.y(down), r * 1.6, "#9be8ff", 0.85)
        p.blob([(x, v.y(down) - r * 0.8), (x + r * 0.4, v.y(down)), (x, v.y(down) + r * 0.42), (x - r * 0.4, v.y(down))], p.lin(0, v.y(down) - r, 0, v.y(down) + r * 0.4, "#bff4ff", "#f6ffff"))
        for s in (-1, 1):
            p.oval(x + s * r * 0.15, v.y(down) + r * 0.05, r * 0.06, r * 0.09, "#2a4a7a")
    v.save()


def acidRain():
    v = Peril("acidrain", "#4f6a3a", "#c4d66a")
    v.hills(430, 60, "#6f8a3f", 0.1, 2, 1)
    v.hills(500, 20, "#82a04a", 0, 1.3)
    v.stand("hut_2", -250, 620, 2)
    v.stand("sagebush_2", 260, 640, 5)
    p = v.p
    for x, down, r in ((-420, 110, 150), (-180, 70, 170), (90, 110, 160), (340, 70, 180), (560, 120, 130)):
        p.oval(x, v.y(down), r, r * 0.55, p.lin(0, v.y(down) - r * 0.5, 0, v.y(down) + r * 0.5, "#8fa83f", "#5f7a2f"))
    for _ in range(70):
        x, y = p.rng.uniform(-630, 630), -p.rng.uniform(20, 560)
        p.line([(x, y), (x - 10, y + 44)], "#d4f25a", 6, 0.75)
    v.save()


def springTide():
    v = Peril("springtide", "#5f86a8", "#dcecf0")
    v.hills(420, 40, "#7db85a", 0, 1.3)
    v.sand(500)
    v.stand("hut_2", -330, 560, 1.9)
    v.stand("seawall_3", -110, 660, 2.2)
    p = v.p
    p.blob([(40, 20), (90, v.y(520)), (230, v.y(290)), (430, v.y(170)), (560, v.y(210)), (520, v.y(270)), (440, v.y(280)), (470, v.y(350)), (680, v.y(330)), (700, 30)], p.lin(0, v.y(170), 0, 0, "#8fe0e4", "#2f9eb8", "#1f7a98"))
    p.brush([(96, v.y(520)), (230, v.y(294)), (430, v.y(174)), (556, v.y(214))], [6, 26, 30, 8], "#ffffff", 0.95)
    for pts in ([(180, 640), (290, 450), (400, 370)], [(330, 690), (420, 540), (560, 460)]):
        p.brush([(x, v.y(y)) for x, y in pts], [3, 9, 3], "#ffffff", 0.5)
    v.save()


def flu():
    v = Peril("flu", "#a9c6a0", "#f2f4d8")
    v.hills(420, 40, "#7db85a", 0.2, 1.3)
    v.stand("HealingHut_Done", 0, 520, 2.1)
    v.meadow(520, 30)
    v.stand("girl-worried", -330, 700, 0.78, "stories")
    v.stand("boy-worried", 330, 700, 0.78, "stories", flip=True)
    for x in (-330, 330):
        v.stand("InfoBubble-sick", x, 270, 1.9, "icons")
    v.save()


def krakenSister():
    v = Peril("krakensister", "#46608f", "#e8c7b0")
    v.sea(330, "#3f8fa0")
    v.stand("krakensister", 230, 610, 1.9)
    v.sand(560)
    v.stand("hut_2", -350, 640, 2.1)
    v.stand("KrakenStatue-Stone_Pedastals_Colored_Filled", -60, 690, 1.2)
    v.save()


def deepWater():
    v = Peril("deepwater", "#1f2f5a", "#4f7fa0")
    v.stand("moon", -330, 260, 1.1, "effects")
    v.sea(340, "#1f5f7a")
    v.stand("krakensister", 0, 680, 2.15)
    p = v.p
    for x, down, w in ((-420, 470, 150), (400, 500, 170), (-260, 590, 190), (330, 640, 150), (-30, 680, 260)):
        p.brush([(x - w, v.y(down)), (x, v.y(down) + 9), (x + w, v.y(down))], [1, 7, 1], "#bfe8ee", 0.6)
    v.save()


def sleepwalker():
    v = Peril("sleepwalker", "#182448", "#3f5a86")
    v.stand("moon", 330, 260, 1.2, "effects")
    v.hills(440, 40, "#24425a", 0, 1.4)
    v.stand("hut_0", -330, 600, 2.3)
    v.stand("hut_2", 420, 560, 1.7)
    v.stand("boy-worried", 40, 700, 0.8, "stories")
    v.veil("#16204a", 0.45)
    p = v.p
    # Only the mask is seen well.
    x, y = 34, v.y(458)
    glow(p, x, y, 150, "#ffd36b", 0.5)
    p.blob([(x, y - 78), (x + 54, y - 44), (x + 46, y + 30), (x, y + 74), (x - 46, y + 30), (x - 54, y - 44)], "#d98a3f")
    p.blob([(x, y - 66), (x + 40, y - 38), (x + 34, y + 22), (x, y + 58), (x - 34, y + 22), (x - 40, y - 38)], "#f2c46f")
    for s in (-1, 1):
        p.oval(x + s * 18, y - 10, 11, 8, "#3a2416")
        p.brush([(x + s * 44, y - 2), (x + s * 26, y + 12), (x + s * 14, y + 8)], [2, 7, 2], "#c0492f")
    p.oval(x, y + 32, 15, 6, "#3a2416")
    v.save()


def mist():
    v = Peril("mist", "#3a2a5f", "#8f7ac0")
    v.hills(430, 50, "#4a4a7a", 0.1, 2, 1)
    v.hills(500, 20, "#5a5a8a", 0, 1.3)
    v.stand("tree_0", -470, 560, 2.6)
    v.stand("tree_1", 500, 580, 2.4)
    v.stand("crack_2", 10, 680, 3.2)
    p = v.p
    glow(p, 10, v.y(610), 330, "#d9a8ff", 0.7)
    for x, down, w, h in ((-210, 470, 210, 60), (170, 420, 240, 66), (-40, 330, 260, 58), (260, 540, 170, 46), (-330, 590, 170, 44)):
        p.oval(x, v.y(down), w, h, "#c8a0f0", 0.38)
        p.oval(x + w * 0.2, v.y(down) - h * 0.3, w * 0.6, h * 0.6, "#ecd4ff", 0.35)
    v.save()


if __name__ == "__main__":
    for name, view in (("restlessnights", restless), ("drought", drought), ("islandflu", flu), ("crabraid", crabs), ("locusts", locusts),
                       ("wisps", wisps), ("acidrain", acidRain), ("springtide", springTide), ("krakensister", krakenSister),
                       ("sleepwalker", sleepwalker), ("mist", mist), ("deepwater", deepWater)):
        card("Survival-" + name, view)
