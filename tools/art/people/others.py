"""Single pictures of people who don't move: babies in arms, and what is left of somebody."""
from clothes import shade
from svg import Part

INK = "#3A2219"


def baby(wrap, trim, skin, hair):
    """Asleep in a leaf or a cloth, as it lies in its mother's arms."""
    p = Part()
    f = p.gradient(wrap, trim, (0.2, 0, 0.8, 1))
    p.path("M-7 -9 C2 -13 15 -10.6 18.4 -3.6 C20 1 16 5.4 8 6 C0 6.8 -8 5 -10.4 1 Z", f)
    p.line("M3 -10.8 Q1 -3 5 5.8 M10.4 -9.6 Q9 -3 12 4.6", trim, 1.3, 0.7)
    p.oval(-8.2, -3.6, 9.4, 8.8, p.gradient(shade(skin, 1.12), shade(skin, 0.88)))
    p.path("M-16 -7 C-15.6 -12.4 -10 -14.4 -5 -12.4 C-2 -11.4 0 -8.8 1 -6 C-2 -9 -6 -10.4 -9 -9.6 C-11 -11 -14 -10 -16 -7 Z", hair)
    p.line("M-13.6 -3 Q-12 -1.6 -10.4 -2.8 M-6.6 -2.6 Q-4.8 -1.2 -3 -2.8", INK, 1.1)
    p.oval(-13.4, 0, 1.6, 1.1, "#FF8F7E", 0.55).oval(-3, 0.4, 1.8, 1.2, "#FF8F7E", 0.55)
    p.line("M-9.4 1.4 Q-8.2 2.4 -7 1.4", "#8A3A30", 1.0)
    return p


BONE, BONE_DARK = "#FFFAEC", "#D9CDB2"


def _bone(p, x1, y1, x2, y2):
    p.line(f"M{x1} {y1} L{x2} {y2}", BONE_DARK, 3.6).line(f"M{x1} {y1 - 0.5} L{x2} {y2 - 0.5}", BONE, 2.7)
    for x, y in ((x1, y1), (x2, y2)):
        p.oval(x - 0.8, y - 1.6, 2.1, 2.0, BONE).oval(x + 0.8, y + 1.2, 2.1, 1.9, BONE_DARK)


def _skull(p, x, y):
    p.path(f"M{x - 11} {y} C{x - 11.6} {y - 9} {x - 6} {y - 13} {x} {y - 13} C{x + 7} {y - 13} {x + 12} {y - 8} {x + 11} {y} C{x + 10.6} {y + 4} {x + 7} {y + 5} {x + 6} {y + 6} "
           f"L{x + 5} {y + 10} L{x - 7} {y + 10} L{x - 8} {y + 6} C{x - 9.6} {y + 5} {x - 10.8} {y + 3} {x - 11} {y} Z", p.gradient(BONE, BONE_DARK, (0.2, 0, 0.9, 1)))
    p.oval(x - 5.6, y, 2.9, 3.4, "#5A4A44").oval(x + 2.8, y, 3.2, 3.6, "#5A4A44")
    p.path(f"M{x - 1.8} {y + 3} L{x - 3} {y + 5.6} L{x - 0.6} {y + 5.6} Z", "#5A4A44")
    p.line(f"M{x - 4.6} {y + 7.4} L{x - 4.6} {y + 9.6} M{x - 1.6} {y + 7.4} L{x - 1.6} {y + 9.8} M{x + 1.6} {y + 7.4} L{x + 1.6} {y + 9.6}", "#8E8070", 0.9)


def skeleton():
    """Lies in the grass with a flower growing beside it: sad, not frightening."""
    p = Part()
    p.oval(2, 3.4, 28, 6.4, "#2B3A1E", 0.16)
    _bone(p, 12, 0.6, 26, 3.6)
    _bone(p, 12, -4.4, 25, -6.6)
    for i, w in enumerate((7.4, 7.8, 7.2, 6)):
        x = -2 + i * 3.8
        p.line(f"M{x} {-2 - w} Q{x + 2.6} -2 {x} {-2 + w * 0.72:.1f}", BONE_DARK, 2.4).line(f"M{x - 0.5} {-2 - w} Q{x + 2} -2 {x - 0.5} {-2 + w * 0.7:.1f}", BONE, 1.5)
    p.line("M-6 -2 L13 -2", BONE, 2.6)
    _skull(p, -16, -6)
    p.line("M24 4 Q23 -4 26 -9", "#5E9E4A", 1.3)
    for dx, dy in ((0, -2.4), (2.3, -0.6), (1.4, 2), (-1.4, 2), (-2.3, -0.6)):
        p.oval(26 + dx, -11 + dy, 1.8, 1.8, "#FFFFFF")
    p.oval(26, -11, 1.3, 1.3, "#FFD36B")
    return p


def skeleton_collected():
    """The bones gathered in a cloth, to be carried to the grave."""
    p = Part()
    _bone(p, -10, -9, 12, -15)
    _bone(p, -13, -14, 9, -9)
    _skull(p, -1, -17)
    p.path("M-18 -9 C-10 -5 10 -5 18 -9 C17 1 9 5.6 0 5.6 C-9 5.6 -17 1 -18 -9 Z", p.gradient("#F3E2BC", "#C9AE84"))
    p.line("M-15 -5 C-8 -1 8 -1 15 -5", "#EE6F5F", 1.5)
    p.path("M-2 -2 C-6 -6 -9 -1 -2 0 C5 -1 2 -6 -2 -2 Z", "#EE6F5F")
    return p


OTHERS = {
    "VillagerBaby": baby("#F7E7BE", "#D9B879", "#FFD9BC", "#A8633A"),
    "VillagerBaby_1": baby("#A9D98A", "#6FAE52", "#C98450", "#4A3A40"),
    "VillagerBaby_2": baby("#9AD6DE", "#4FA0B0", "#F6C595", "#E5A03C"),
    "Skeleton": skeleton(),
    "Skeleton_Collected": skeleton_collected(),
}
