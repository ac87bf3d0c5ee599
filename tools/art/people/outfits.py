"""What the clothing hut offers: whole outfits, and hats for themselves."""
import hats
from clothes import BODY, ROUND, cloth, grass, kilt, leafmail, leaves, lei, poncho, shade, shorts, tunic, vest
from hats import both
from svg import Part

CORAL, TEAL, OCHRE, CREAM, PLUM, LEAF = "#EE6F5F", "#2C9A9C", "#E5A93C", "#F3E2BC", "#8F5A8C", "#6FAE52"
DOME = "M-19 -53 C-20.4 -65 -11.4 -72.6 0 -72.6 C11.4 -72.6 20.2 -65 19.2 -53 "


def _hood(p, front, colour, low=-53):
    """A close hood: open at the face, closed behind."""
    edge = "C13 -60.4 -13 -60.4 -19 -53 Z" if front else f"C18 -42 13 -36.6 8 -36.2 L-8 -36.2 C-13 -36.6 -18 -42 -19 {low} Z"
    p.path(DOME + edge, cloth(p, colour))


def coat(main, trim, button):
    """Long, buttoned, with a collar; covers the hips."""
    out = {}
    for side in ("front", "back"):
        p = Part()
        p.path("M-5.4 -35.6 C-2 -33.8 2 -33.8 5.4 -35.6 C9.6 -34.6 11.8 -32 11.4 -27 C11 -22 10.6 -18 12.6 -8.6 C5 -6.4 -5 -6.4 -12.6 -8.6 "
               "C-10.6 -18 -11 -22 -11.4 -27 C-11.8 -32 -9.6 -34.6 -5.4 -35.6 Z", cloth(p, main))
        p.line("M-12 -9.8 Q0 -7.6 12 -9.8", trim, 1.8)
        p.line("M-10.6 -20 Q0 -18 10.6 -20", shade(trim, 0.85), 2.2)
        if side == "front":
            p.line("M-2 -33 L-2 -8", trim, 1.3)
            for y in (-29, -25, -16, -12):
                p.oval(0.6, y, 1.1, 1.1, button)
            p.path("M-5.4 -35.4 L-1.8 -29.6 L-7.6 -31 Z", trim).path("M5.4 -35.4 L-0.8 -29.6 L7.2 -31 Z", trim)
        else:
            p.path("M0 -31 L3.6 -27 L0 -23 L-3.6 -27 Z", trim)
        out[side] = p
    sleeves = tunic(main, trim)
    out["sleeve"] = sleeves["sleeve"]
    return out


def flower_top():
    """A bright top under a chain of flowers."""
    top = tunic(CORAL, "#FFD36B", BODY, "dots")
    for side in ("front", "back"):
        lei(top[side], "#FFFFFF", "#FFD36B")
    return {"front": top["front"], "back": top["back"]}


def golden_crown():
    def draw(p, front):
        side = 1 if front else -1
        for x, h, c in ((-10, 12, "#EE6F5F"), (-3.4, 16, "#2C9A9C"), (3.6, 17, "#FFD36B"), (10.4, 12.6, "#EE6F5F")):
            x *= side
            p.path(f"M{x} -62 C{x - 4} {-64 - h * 0.5} {x - 3} {-64 - h} {x + x * 0.25} {-66 - h} C{x + 4} {-64 - h} {x + 4} {-64 - h * 0.5} {x} -62 Z", c)
            p.line(f"M{x} -62 L{x + x * 0.2:.1f} {-63 - h}", "#FFFFFF", 0.7, 0.6)
        y = 0 if front else 6
        p.path(f"M-18.8 {-53 + y} C-12 {-59 + y} 10 {-60 + y} 19 {-54 + y} L18 {-61 + y} C9 {-67 + y} -11 {-66 + y} -18.4 {-60 + y} Z" if front else
               "M-19 -55 C-9 -50 9 -50 19 -55 L18.2 -62 C9 -57 -9 -57 -18.2 -62 Z", cloth(p, "#F5BE3D"))
        for x, dy in ((-11, 0), (0, -1.6), (11, 0.2)):
            p.oval(x, (-60.4 if front else -57.2) + (dy if front else -dy), 1.9, 1.9, "#EE6F5F" if x else "#5FD3D9")
    return both(draw)


def elf_hat():
    def draw(p, front):
        side = 1 if front else -1
        p.path(f"M{-18.6 * side} -55 C{-18 * side} -70 {-6 * side} -82 {14 * side} -86 C{22 * side} -87 {27 * side} -82 {28 * side} -76 C{23 * side} -79 {19 * side} -77 {19.4 * side} -68 L{19 * side} -55 "
               f"C{8 * side} {-62 if front else -50} {-9 * side} {-62 if front else -50} {-18.6 * side} -55 Z", cloth(p, "#4E9A46"))
        p.line("M-18 -55.4 C-9 -62 9 -62 18.6 -55.4" if front else "M-18.4 -55 C-9 -50.4 9 -50.4 18.6 -55", "#FFF6E4", 3.6)
        p.oval(28 * side, -75, 3, 3, "#FFD36B")
    return both(draw)


def crab_hood():
    def draw(p, front):
        for x in (-8, 8.4):
            p.line(f"M{x} -69 L{x * 1.16:.1f} -78", "#C8402F", 2.6)
            p.oval(x * 1.18, -80, 4, 4, "#FFFFFF" if front else "#E2573F")
            if front:
                p.oval(x * 1.18 - 1, -80, 1.9, 2.2, "#3A2219")
        _hood(p, front, "#E8614A")
        for x, y in ((-10, -65), (0, -68.6), (10, -65)):
            p.oval(x, y, 1.7, 1.2, "#FFB08A", 0.9)
    return both(draw)


def parrot_hood():
    def draw(p, front):
        for dx, c in ((-6, "#EE6F5F"), (0, "#FFD36B"), (6, "#3AA0D8")):
            p.path(f"M{dx} -68 C{dx - 4} -76 {dx} -83 {dx + 6} -86 C{dx + 7} -79 {dx + 5} -73 {dx + 3} -68 Z", c)
        _hood(p, front, "#3FAE68")
        if front:
            p.oval(-12.4, -63.6, 2.8, 3.2, "#FFFFFF").oval(-13, -63.4, 1.3, 1.6, "#3A2219")
            p.oval(5, -65.4, 3.0, 3.3, "#FFFFFF").oval(4.4, -65.2, 1.4, 1.7, "#3A2219")
            p.path("M-9 -63 C-7 -66.6 -2 -66.6 0 -63.6 C-1 -58 -4.6 -54.4 -6.4 -54.6 C-8.6 -55 -9.6 -59 -9 -63 Z", cloth(p, "#F5BE3D"))
    return both(draw)


def pineapple_top():
    def draw(p, front):
        for x, h, lean in ((-9, 10, -7), (9, 10, 7), (-5, 16, -3), (5, 16, 3), (0, 19, 0)):
            p.path(f"M{x - 4} -66 C{x - 3} {-66 - h * 0.6} {x + lean * 0.6} {-66 - h} {x + lean} {-68 - h} C{x + lean * 0.4 + 3} {-66 - h} {x + 4} {-66 - h * 0.5} {x + 4} -66 Z",
                   ("#4E8A47", "#6FAE52", "#8CC86A")[(x * 3) % 3])
        _hood(p, front, "#F2BE46")
        p.line("M-13 -61 L-5 -69 M-5 -61 L4 -70 M4 -61.4 L12 -68 M13 -61 L5 -69 M5 -61 L-4 -70 M-4 -61.4 L-12 -68", "#C88A2A", 0.9, 0.8)
    return both(draw)


def shark_hood():
    def draw(p, front):
        p.path("M-1 -68 C1 -78 8 -84 15 -85 C12 -79 12 -73 14 -66 Z", "#5E7F9C")
        _hood(p, front, "#7A9DBA")
        if front:
            p.path("M-17.6 -55 L-15 -51.6 L-12.6 -57 L-9.6 -53.4 L-7 -58.4 L-3.4 -54.6 L-0.6 -58.8 L3 -54.8 L6 -58.4 L9.4 -53.8 L12.4 -57 L15 -52 L18 -55 C12 -61.6 -12 -61.6 -17.6 -55 Z", "#FFFFFF")
            p.oval(-12.4, -64, 1.6, 1.8, "#26394A").oval(9, -65.4, 1.8, 2.0, "#26394A")
    return both(draw)


def captain_hat():
    def draw(p, front):
        p.path("M-25 -60 C-20 -72 -9 -79 0 -79 C10 -79 21 -72 26 -60 C18 -64.6 9 -65.6 0 -65.4 C-9 -65.6 -18 -64.6 -25 -60 Z", cloth(p, "#35506E"))
        p.line("M-24 -60.6 C-18 -65 -9 -66 0 -65.8 C9 -66 18 -65 25 -60.6", "#F5BE3D", 1.9)
        p.path("M-18 -62.4 C-9 -66.4 9 -66.4 18.6 -62.4 L18.6 -55.6 C9 -61 -9 -61 -18.4 -55.6 Z" if front else "M-18 -62.4 C-9 -66.4 9 -66.4 18.6 -62.4 L18.8 -54.6 C9 -50.6 -9 -50.6 -18.8 -54.6 Z", "#26394A")
        if front:
            p.oval(-2, -71.6, 3.6, 3.4, "#F3E2BC").oval(-3.4, -71.8, 0.9, 1.0, "#35506E").oval(-0.6, -71.8, 0.9, 1.0, "#35506E")
            p.line("M-5 -66.8 L1.4 -69 M1 -66.8 L-5.4 -69", "#F3E2BC", 1.1)
    return both(draw)


def flame_crown():
    def draw(p, front):
        for x, h in ((-13, 9), (-6.6, 14), (0.4, 19), (7.4, 14), (13.6, 9)):
            p.path(f"M{x - 4.4} -62 C{x - 5.4} {-64 - h * 0.4} {x - 1} {-64 - h * 0.5} {x + 1} {-64 - h} C{x + 4} {-64 - h * 0.5} {x + 5.4} {-64 - h * 0.2} {x + 4.4} -62 Z", "#FF8A3D")
            p.path(f"M{x - 2.2} -62 C{x - 2.6} {-63 - h * 0.2} {x} {-63 - h * 0.3} {x + 0.6} {-63 - h * 0.6} C{x + 2} {-63 - h * 0.3} {x + 2.6} -63 {x + 2.2} -62 Z", "#FFD36B")
        p.path("M-18.6 -54 C-12 -60 10 -61 19 -55 L18.4 -60.6 C10 -66 -12 -65.4 -18.2 -59.6 Z" if front else "M-18.8 -55 C-9 -50.6 9 -50.6 19 -55 L18.4 -61 C9 -56.6 -9 -56.6 -18.4 -61 Z", cloth(p, "#4A3A44"))
        for x in (-12, -4, 4, 12):
            p.oval(x, (-59.4 - (12 - abs(x)) * 0.2) if front else (-57.6 + (12 - abs(x)) * 0.25), 1.3, 1.3, "#FF7A3D")
    return both(draw)


def winter_cap():
    return hats.cap("#D9534A", "#FFFFFF")


OUTFITS = {
    # The chief's coat and what small helpers wear at the turn of the year are known to the game by name.
    "GoldenCoat": dict(top=coat("#F2B63A", "#FFF1B8", "#EE6F5F"), hips=kilt("#D98E2B", "#FFF1B8", 3), hat=golden_crown()),
    "ElfSkin": dict(top=tunic("#4E9A46", "#FFF6E4", BODY, "dots"), hips=shorts("#D9534A", "#FFF6E4"), hat=elf_hat()),
    "Crab": dict(top=tunic("#E8614A", "#FFD9B8", ROUND, "stripes"), hips=shorts("#E8614A", "#FFB08A"), hat=crab_hood()),
    "Parrot": dict(top=poncho("#3FAE68", "#FFD36B"), hips=leaves("#3AA0D8", "#EE6F5F"), hat=parrot_hood()),
    "Pineapple": dict(top=tunic("#F2BE46", "#C88A2A", ROUND, "zigzag"), hips=leaves("#6FAE52", "#C88A2A"), hat=pineapple_top()),
    "Shark": dict(top=tunic("#7A9DBA", "#FFFFFF", ROUND, "stripes"), hips=shorts("#5E7F9C", "#FFFFFF"), hat=shark_hood()),
    "Captain": dict(top=coat("#35506E", "#F5BE3D", "#F5BE3D"), hips=shorts("#F3E2BC", "#35506E"), hat=captain_hat()),
    "Explorer": dict(top=vest("#A98A52", "#6E4528", shirt="#FFF3DC"), hips=shorts("#C9AE74", "#6E4528"), hat=hats.straw("#C9AE74", "#6E4528")),
    "LavaPriest": dict(top=coat("#5A3A46", "#FF8A3D", "#FFD36B"), hips=kilt("#4A3A44", "#FF8A3D", 5), hat=flame_crown()),
    "LeafGuard": dict(top=leafmail("#4E8A47", "#A2E08A"), hips=leaves("#6FAE52", "#6E4528"), hat=hats.leaf()),
    "FlowerFeast": dict(top=flower_top(), hips=grass("#A9C85A", CORAL), hat=hats.wreath(CORAL, "#FFD36B")),
    "Winter": dict(top=poncho("#D9534A", "#FFFFFF"), hips=shorts("#3F5D8A", "#FFFFFF"), hat=winter_cap()),
    "Hat_Straw": dict(hat=hats.straw()),
    "Hat_Leaf": dict(hat=hats.leaf()),
    "Hat_Feathers": dict(hat=hats.feather(CORAL, CREAM)),
    "Hat_Wreath": dict(hat=hats.wreath("#FFD36B", "#FFFFFF")),
    "Hat_Flower": dict(hat=hats.flower("#FFFFFF", "#FFD36B")),
    "Hat_Cap": dict(hat=hats.cap(TEAL, CREAM)),
}
