"""Things that the near hand holds while a villager works: drawn round the hand at (0, 0), pointing up."""
from svg import Part

WOOD, DARK = "#B67A4A", "#7E5230"
STONE, STONE_DARK = "#B4BDC2", "#7F8A90"


def _handle(p, top, bottom=4, width=2.2):
    p.line(f"M0 {bottom} L0 {top}", DARK, width).line(f"M-0.5 {bottom - 0.6} L-0.5 {top}", WOOD, width * 0.55)


def hammer():
    p = Part()
    _handle(p, -15)
    p.path("M-6.6 -19 C-3 -20.4 3 -20.4 6 -19 L6.4 -12.8 C3 -11.8 -3 -11.8 -6.8 -12.8 Z", p.gradient(STONE, STONE_DARK))
    p.line("M-2.4 -12 L2.4 -19.6 M2.4 -12 L-2.4 -19.6", "#E0C089", 1.2)
    return p


def heavyhammer():
    """The one that lies beside the cracked rock."""
    p = Part()
    _handle(p, -20, 6, 3)
    p.path("M-12 -30 Q-12 -32 -10 -32 L10 -32 Q12 -32 12 -30 L12 -20 Q12 -18 10 -18 L-10 -18 Q-12 -18 -12 -20 Z", p.gradient("#C9A8FF", "#6A4488"))
    p.path("M-3 -32.6 L3 -32.6 L3 -17.4 L-3 -17.4 Z", "#FFD36B")
    return p


def axe():
    p = Part()
    _handle(p, -18)
    p.path("M0.6 -19 C-4 -19.6 -8.6 -21.4 -10.6 -18.8 C-11.8 -15.6 -10.8 -12.4 -8.8 -9.8 C-6 -11.6 -3 -12.4 0.8 -12.4 Z", p.gradient(STONE, STONE_DARK))
    p.line("M-10.4 -18.6 Q-11.4 -14 -8.8 -10.2", "#E9EFF2", 1.2)
    return p


def saw():
    p = Part()
    p.path("M-2.6 -1 L2 -1 L2.6 -20 L-5 -17.6 Z", p.gradient("#DCE4E8", STONE_DARK))
    p.path("M-2.6 -2 L-4.4 -4 L-3.2 -5.6 L-5 -7.6 L-3.8 -9.2 L-5.6 -11.2 L-4.4 -12.8 L-6 -15 L-5 -17.6 L-2 -14 L-1 -3 Z", STONE_DARK)
    p.path("M-4 -2 C-4 4 4 4 4 -2 Z", WOOD).line("M-1.8 0.4 L1.8 0.4", DARK, 1.4)
    return p


def pickaxe():
    p = Part()
    _handle(p, -17)
    p.path("M-12.6 -12.6 C-9 -18.6 -4 -20 0 -20 C4 -20 9 -18.6 12.4 -12.6 C8 -15.8 4 -16.4 0 -16.4 C-4 -16.4 -8 -15.8 -12.6 -12.6 Z", p.gradient(STONE, STONE_DARK))
    return p


def spade():
    p = Part()
    _handle(p, -14, 12)
    p.path("M-5 -13 C-2 -14.4 2 -14.4 5 -13 C5.6 -19 3.6 -23.4 0 -25 C-3.6 -23.4 -5.6 -19 -5 -13 Z", p.gradient(STONE, STONE_DARK))
    p.line("M-3 12 L3 12", DARK, 2.2)
    return p


def hoe():
    p = Part()
    _handle(p, -20, 8)
    p.path("M1 -21.4 L-8 -19.6 L-8.6 -14 L-5.8 -14.4 L-4.8 -17.4 L1 -17.8 Z", p.gradient(STONE, STONE_DARK))
    return p


def rod():
    p = Part()
    p.line("M0 6 Q-1 -14 -9 -34", DARK, 1.7)
    p.line("M-9 -34 Q-20 -28 -21 -6", "#F7F3E6", 0.6, 0.9)
    p.oval(-21, -5, 1.5, 1.9, "#F2695C").oval(-21, -4.1, 1.5, 0.9, "#FFFFFF")
    return p


def can():
    """A hollow gourd that pours."""
    p = Part()
    p.path("M-4 -1 C-9 -1 -10.4 5.6 -6 9 C-2 11.4 4 11 6.4 7.6 C8.8 3.6 6.6 -1 2 -1 Z", p.gradient("#E8A85C", "#A5662F"))
    p.line("M-3 -0.6 Q-1 -5.4 3 -0.8", DARK, 1.5)
    p.line("M-7.6 4.6 L-13 1", "#A5662F", 2.4)
    for x, y in ((-15, 3), (-16.6, 6.4), (-14.6, 8.6), (-17.4, 10.8)):
        p.oval(x, y, 0.9, 1.4, "#7CCBEA")
    return p


def broom():
    p = Part()
    _handle(p, -8, 16, 1.8)
    p.path("M-2 -7 L2 -7 L5.6 -19 C2 -20.6 -2 -20.6 -5.6 -19 Z", p.gradient("#F0D68A", "#B98F45"))
    p.line("M-2 -8 L-3.6 -18 M0 -8 L0 -18.6 M2 -8 L3.6 -18", "#A67B35", 0.7).line("M-2.4 -8.2 L2.4 -8.2", "#F2695C", 1.6)
    return p


def book():
    """Notes on bark."""
    p = Part()
    p.path("M-8 -7 L0 -5.4 L8 -7 L8 3 L0 4.8 L-8 3 Z", "#8A5A33")
    p.path("M-7 -7.6 L0 -6 L0 3.4 L-7 2 Z", "#FBF0D6").path("M7 -7.6 L0 -6 L0 3.4 L7 2 Z", "#EBDDB8")
    p.line("M-5.4 -5 L-1.6 -4.2 M-5.4 -2.8 L-1.6 -2 M-5.4 -0.6 L-2.6 0 M1.8 -4.2 L5.4 -5 M1.8 -2 L4.4 -2.6", "#9A7A55", 0.7)
    return p


def spoon():
    p = Part()
    _handle(p, -12, 5, 1.8)
    p.oval(0, -15, 3.0, 4.0, DARK).oval(-0.3, -15.2, 2.0, 3.0, WOOD)
    return p


def brush():
    p = Part()
    _handle(p, -6, 6, 1.8)
    p.path("M-2 -6 L2 -6 C3 -10 1.6 -13 0 -14.6 C-1.6 -13 -3 -10 -2 -6 Z", "#1E7F86")
    return p


def fruit():
    """Something to eat."""
    p = Part()
    p.oval(0, -2.6, 4.2, 4.0, p.gradient("#FF9A6B", "#D94B3E"))
    p.oval(-1.4, -4, 1.2, 0.9, "#FFFFFF", 0.7)
    p.path("M0 -6 C1.4 -9.4 4.6 -9.4 5.6 -8.6 C4.4 -6.4 2 -5.8 0 -6 Z", "#5E9E4A")
    return p


def cane():
    p = Part()
    p.line("M0 4 L0 -18", DARK, 2.2).line("M-0.5 3.4 L-0.5 -17.6", WOOD, 1.1)
    p.line("M0 4 Q0 8 -4 6.6", DARK, 2.2)
    return p


def cup():
    p = Part()
    p.path("M-4.4 -5 L4.4 -5 C4.8 0 2.8 3 0 3 C-2.8 3 -4.8 0 -4.4 -5 Z", p.gradient("#A66B3F", "#6E4528"))
    p.oval(0, -5, 4.4, 1.4, "#F7F3E6")
    return p


def spear():
    p = Part()
    _handle(p, -24, 16, 1.8)
    p.path("M0 -34 C2.8 -30 3 -27 1.4 -23.6 L-1.4 -23.6 C-3 -27 -2.8 -30 0 -34 Z", p.gradient(STONE, STONE_DARK))
    p.line("M-1.6 -23.4 L1.6 -21.6", "#F2695C", 1.6)
    return p


def net():
    p = Part()
    _handle(p, -12, 8, 1.8)
    p.path("M-6.4 -18 C-9 -9 -3 -3.6 3 -6 C7 -8 7 -13 6.4 -18 Z", "#F7F3E6", 0.6)
    p.line("M-5 -14 L4 -7 M-2 -17 L5.6 -11 M-6 -9.6 L3 -17 M-2 -6 L6 -13", "#FFFFFF", 0.6, 0.8)
    p.path("M-6.8 -18 C-6.8 -22.4 6.8 -22.4 6.8 -18 C6.8 -15 -6.8 -15 -6.8 -18 Z", None, stroke=DARK, width=1.5)
    return p


def drum():
    p = Part()
    p.path("M-7 -4 L-5.4 7 C-2 8.6 2 8.6 5.4 7 L7 -4 Z", p.gradient("#D9825B", "#8E4A2E"))
    p.oval(0, -4, 7, 2.4, "#FBF0D6")
    p.line("M-6.6 -3 L-2.8 7.8 L0.4 -1.8 L3 7.8 L6.6 -3", "#FBF0D6", 0.8)
    return p


TOOLS = {f.__name__: f for f in (hammer, heavyhammer, axe, saw, pickaxe, spade, hoe, rod, can, broom, book, spoon, cane, brush, fruit, cup, spear, net, drum)}
