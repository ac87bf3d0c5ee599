"""Bare body and faces. Toned parts are drawn in white and warm greys: the figure's skin colour is multiplied in."""
from svg import Part

LIGHT, MID, SHADE = "#FFFFFF", "#FBEDE6", "#DDB9AC"
INK = "#3A2219"


def shadow():
    """What lies on the ground under a villager."""
    p = Part()
    steps = 9  # so many that no rings are seen where a window shows it large
    for i in range(steps):
        p.oval(1, 0, 15 - 0.7 * i, 5 - 0.25 * i, "#2B3A1E", 0.033)
    return p


SEA = "#62AFBB"   # near the shore, as it is painted


def _water(p, x, y, rx, ry, cover):
    """Over what is under water: it fades towards its rim, so that the sea around it decides how it looks."""
    for share in (1, 0.88, 0.76, 0.62):
        p.oval(x, y, rx * share, ry * share, SEA, cover)


def ripples():
    """Lies before the head of a swimmer, so that the water reaches to the chin."""
    p = Part()
    _water(p, 0, 7, 22, 7.6, 0.5)
    p.line("M-21 1.6 C-16 5 -9 6.2 0 6.2 C9 6.2 16 5 21 1.6", "#FFFFFF", 1.3, 0.7)
    p.line("M-25 5 C-19 11.4 -10 13.6 0 13.6 C10 13.6 19 11.4 25 5", "#FFFFFF", 1.1, 0.35)
    return p


def wading():
    """Lies before the feet of who stands in the surf: they are seen through the water."""
    p = Part()
    _water(p, -1, 1.4, 15, 5, 0.34)
    p.line("M-13.4 -1.4 C-10 1 -5 1.8 -1 1.8 C4 1.8 9 1 11.4 -1.4", "#FFFFFF", 1.1, 0.65)
    p.line("M-17 1.4 C-13 6 -7 7.8 -1 7.8 C6 7.8 12 6 15 1.4", "#FFFFFF", 1, 0.35)
    return p


def thought():
    """The cloud over a villager's head; icons lie in its middle, at (0, 0)."""
    p = Part()
    puffs = ((-17, 2, 11), (-9, -10, 12), (6, -12, 13), (17, -2, 12), (9, 10, 12), (-8, 11, 11), (-18, 25, 4.4), (-24, 33, 2.6))
    for rim, colour in ((1.5, "#C9A77C"), (0, "#FFFDF6")):
        for x, y, r in puffs:
            p.oval(x, y, r + rim, r + rim, colour)
    p.oval(0, 0, 15, 15, "#FFFDF6")
    return p


def head_front():
    p = Part()
    p.oval(14.8, -47.5, 3.6, 4.6, SHADE, turn=12)
    p.oval(14.6, -47.6, 2.0, 2.8, "#C9988A", turn=12)
    fill = p.gradient(LIGHT, SHADE, (0.25, 0.1, 0.85, 1), MID)
    p.path("M-17.8 -49.5 C-17.8 -60 -10.5 -66.5 -0.5 -66.5 C9.5 -66.5 16.5 -60 16.5 -49.5 C16.5 -41 10 -34.3 0.5 -34.3 "
           "C-4 -34.3 -8 -35 -11 -37 C-15.5 -40 -17.8 -44 -17.8 -49.5 Z", fill)
    # cheeks, and a nose that points where the villager looks
    p.oval(-14.2, -43.2, 2.9, 2.1, "#FF8F7E", 0.4)
    p.oval(4.6, -42.6, 3.7, 2.4, "#FF8F7E", 0.4)
    p.path("M-8 -47.3 C-9.6 -45.8 -9.4 -43.9 -7.3 -43.8 C-5.7 -43.8 -5 -44.6 -5 -45.6 Z", "#E3A797", 0.85)
    p.oval(-7.7, -45.9, 0.8, 0.6, "#FFFFFF", 0.8)
    return p


def head_back():
    p = Part()
    p.oval(14.8, -47.5, 3.4, 4.4, SHADE, turn=12)
    p.oval(-16.4, -47.5, 2.6, 4.0, MID, turn=-12)
    fill = p.gradient(LIGHT, SHADE, (0.25, 0.1, 0.85, 1), MID)
    p.path("M-17 -49.5 C-17 -60 -10 -66.5 0 -66.5 C10 -66.5 16.8 -60 16.8 -49.5 C16.8 -41 10 -34.3 0 -34.3 C-10 -34.3 -17 -41 -17 -49.5 Z", fill)
    return p


def chest(broad, behind=False):
    """Clothes cover most of it."""
    p = Part()
    w = 1.2 if broad else 0
    fill = p.gradient(LIGHT, SHADE, (0.1, 0, 0.9, 1), MID)
    p.path(f"M-4 -35.5 L4 -35.5 C7 -34.5 {9.5 + w} -33 {9.8 + w} -29 C{9.6 + w} -24 8.4 -21 8.8 -17 C9 -14 8 -12 0 -12 "
           f"C-8 -12 -9 -14 -8.8 -17 C-8.4 -21 {-9.6 - w} -24 {-9.8 - w} -29 C{-9.5 - w} -33 -7 -34.5 -4 -35.5 Z", fill)
    if behind:
        p.line("M0.4 -30.4 Q-0.4 -23 0.4 -15.6", "#C08C7C", 1.1, 0.4)
    else:
        p.oval(-1.5, -17.6, 0.9, 1.1, "#C08C7C", 0.7)
    return p


def neck():
    p = Part()
    p.path("M-3.6 -38 L3.8 -38 L4.4 -32 C2 -30.6 -2 -30.6 -4.2 -32 Z", "#DDB9AC")
    return p


def upper_arm(x):
    p = Part()
    fill = p.gradient(LIGHT, SHADE, (0, 0, 1, 0), MID)
    p.path(f"M{x - 3.2} -30.5 C{x - 3.2} -34.3 {x + 3.2} -34.3 {x + 3.2} -30.5 L{x + 2.8} -22 C{x + 2.8} -19.4 {x - 2.8} -19.4 {x - 2.8} -22 Z", fill)
    return p


def forearm(x):
    """With a mitten of a hand, thumb to the front."""
    p = Part()
    fill = p.gradient(LIGHT, SHADE, (0, 0, 1, 0), MID)
    p.oval(x - 2.3, -15.4, 1.5, 2.2, MID, turn=28)
    p.path(f"M{x - 2.8} -23 C{x - 2.8} -25.8 {x + 2.8} -25.8 {x + 2.8} -23 L{x + 2.5} -17.6 C{x + 4} -15 {x + 2.6} -11.8 {x} -11.8 "
           f"C{x - 2.8} -11.8 {x - 3.8} -15 {x - 2.5} -17.6 Z", fill)
    return p


def upper_leg(x):
    p = Part()
    fill = p.gradient(LIGHT, SHADE, (0, 0, 1, 0), MID)
    p.path(f"M{x - 3.9} -15 C{x - 3.9} -18 {x + 3.9} -18 {x + 3.9} -15 L{x + 3.3} -7.5 C{x + 3.3} -4.8 {x - 3.3} -4.8 {x - 3.3} -7.5 Z", fill)
    return p


def lower_leg(x):
    p = Part()
    fill = p.gradient(LIGHT, SHADE, (0, 0, 1, 0), MID)
    p.path(f"M{x - 3.2} -8 C{x - 3.2} -11 {x + 3.2} -11 {x + 3.2} -8 L{x + 3.3} -2.5 C{x + 3.6} -0.4 {x + 2.6} 0.4 {x + 0.5} 0.5 L{x - 4} 0.6 "
           f"C{x - 7.4} 0.6 {x - 7.2} -3 {x - 4.6} -3.4 C{x - 3.6} -3.6 {x - 3.2} -4 {x - 3.2} -5 Z", fill)
    p.line(f"M{x - 5.6} -0.2 L{x - 5.5} -1.4", "#C9988A", 0.6, 0.7)
    return p


# ---- Faces: what the eyes and the mouth say. `lashes` marks the women's set.

def _brow(p, lashes, left, right, colour="#4A2C1E"):
    width = 1.0 if lashes else 2.1
    p.line(left, colour, width, 0.7).line(right, colour, width, 0.7)


def _eye(p, x, y, rx, ry, lashes, glint=True):
    p.oval(x, y, rx, ry, INK)
    p.oval(x + 0.2, y + ry * 0.42, rx * 0.62, ry * 0.42, "#7A4A2E", 0.8)
    if glint:
        p.oval(x - rx * 0.32, y - ry * 0.38, rx * 0.42, ry * 0.32, "#FFFFFF")
        p.oval(x + rx * 0.38, y + ry * 0.4, rx * 0.2, ry * 0.14, "#FFFFFF", 0.8)
    if lashes:
        side = 1 if x > -5 else -1
        long = 1.7 if side > 0 else 0.9
        p.line(f"M{x + side * rx * 0.6:.2f} {y - ry * 0.8:.2f} L{x + side * (rx * 0.8 + long):.2f} {y - ry - 0.9:.2f}", INK, 0.9)
        p.line(f"M{x + side * rx * 0.9:.2f} {y - ry * 0.42:.2f} L{x + side * (rx + long):.2f} {y - ry * 0.72:.2f}", INK, 0.9)


def eyes(kind, lashes):
    p = Part()
    l, r, y = -12.2, 0.6, -49.2
    if kind == "open":
        _eye(p, l, y, 2.2, 3.4, lashes)
        _eye(p, r, y, 2.6, 3.6, lashes)
        if lashes:
            _brow(p, lashes, "M-13.8 -54.2 Q-12.4 -55.2 -11 -54.8", "M-0.8 -54.8 Q1 -55.6 2.8 -54.4")
        else:
            _brow(p, lashes, "M-14.6 -55 Q-12.5 -56.6 -10.3 -55.4", "M-1.8 -55.6 Q0.8 -57.2 3.4 -55.4")
    elif kind == "wide":
        for x, rx in ((l, 2.9), (r, 3.3)):
            p.oval(x, y - 0.3, rx, 4.4, "#FFFFFF")
            p.oval(x - 0.2, y - 0.2, 1.5, 1.9, INK)
            p.oval(x - 0.7, y - 0.9, 0.6, 0.6, "#FFFFFF")
        _brow(p, lashes, "M-15 -57 Q-12.8 -59.4 -10.4 -57.8", "M-1.6 -58 Q1 -59.8 4 -57")
    elif kind == "closed":
        p.line("M-14.4 -48.8 Q-12.2 -46.9 -10 -48.6", INK, 1.3)
        p.line("M-2 -48.6 Q0.6 -46.5 3.3 -48.8", INK, 1.3)
        _brow(p, lashes, "M-14.4 -54 Q-12.4 -55 -10.2 -54", "M-1.8 -54 Q0.8 -55.4 3.4 -53.8")
    elif kind == "happy":
        p.line("M-14.5 -47.9 Q-12.2 -51.6 -9.9 -48", INK, 1.6)
        p.line("M-2.2 -48 Q0.6 -52 3.5 -47.9", INK, 1.6)
        _brow(p, lashes, "M-14.6 -55.4 Q-12.5 -57.2 -10.3 -55.8", "M-1.8 -56 Q0.8 -57.8 3.4 -55.8")
    elif kind in ("sad", "worried"):
        _eye(p, l, y + 0.5, 2.1, 3.0, lashes)
        _eye(p, r, y + 0.5, 2.5, 3.2, lashes)
        _brow(p, lashes, "M-15 -53.6 Q-12.6 -54.6 -10.4 -56.6", "M-1.6 -56.8 Q0.8 -54.8 3.8 -53.6")
        if kind == "sad":
            p.path("M3.6 -45.8 C5.4 -43 5.2 -41 3.6 -41 C2 -41 1.9 -43 3.6 -45.8 Z", "#7CCBEA", 0.95)
    elif kind == "angry":
        _eye(p, l, y, 2.1, 3.0, False)
        _eye(p, r, y, 2.5, 3.2, False)
        _brow(p, False, "M-15 -55.8 L-10 -52.8", "M-2 -52.8 L3.8 -56")
    elif kind == "sick":
        for x in (l, r):
            p.line(f"M{x - 2.2} {y - 1.6} L{x + 1.6} {y + 0.2} L{x - 2.2} {y + 1.8}" if x == l else
                   f"M{x + 2.4} {y - 1.6} L{x - 1.6} {y + 0.2} L{x + 2.4} {y + 1.8}", INK, 1.3)
        _brow(p, lashes, "M-15 -53.4 Q-12.6 -54.4 -10.4 -56.2", "M-1.6 -56.4 Q0.8 -54.6 3.8 -53.4")
    return p


def mouth(kind):
    p = Part()
    if kind == "smile":
        p.line("M-9 -40.2 Q-5.6 -37.2 -1.8 -40", "#8A3A30", 1.4)
    elif kind == "laugh":
        p.path("M-9.8 -41 Q-5.6 -40 -1.2 -40.8 C-1.4 -36.4 -3.6 -35.4 -5.6 -35.5 C-7.8 -35.6 -9.6 -37 -9.8 -41 Z", "#7A2A26")
        p.path("M-8.2 -37.6 Q-5.4 -39 -2.8 -37.2 C-3.6 -35.8 -7 -35.3 -8.2 -37.6 Z", "#F2796C")
        p.path("M-9.4 -40.9 Q-5.6 -40 -1.6 -40.7 L-1.9 -39.6 Q-5.6 -38.8 -9.1 -39.8 Z", "#FFFFFF")
    elif kind == "flat":
        p.line("M-8.2 -39.4 Q-5.6 -39.8 -3 -39.2", "#8A3A30", 1.4)
    elif kind == "frown":
        p.line("M-8.8 -37.8 Q-5.6 -41.4 -2.2 -37.9", "#8A3A30", 1.4)
    elif kind == "oh":
        p.oval(-5.6, -38.8, 2.0, 2.7, "#7A2A26")
        p.oval(-5.6, -37.6, 1.2, 1.1, "#F2796C")
    elif kind == "wobble":
        p.line("M-9.4 -38.6 Q-8 -40.6 -6.6 -39 Q-5.2 -37.4 -3.8 -39 Q-2.8 -40.2 -1.8 -39.2", "#8A3A30", 1.3)
    elif kind == "chew":
        p.oval(-5.6, -39, 3.2, 1.6, "#8A3A30", 0.9)
        p.oval(-2.2, -40.4, 2.2, 1.8, "#FF8F7E", 0.35)
    return p


def beard(kind):
    """Drawn like hair, in greys that take the hair's colour."""
    p = Part()
    fill = p.gradient("#F4ECEE", "#A89AA0", (0.2, 0, 0.8, 1))
    if kind == "full":
        p.path("M-17 -46 C-15 -42 -13.4 -43 -10 -42.6 C-7 -44 -3.6 -43.8 -1 -42.4 C4 -42.4 9 -43 13.6 -46.6 C14.6 -38 9 -30 -1 -29.6 "
               "C-11 -29.4 -17.4 -37 -17 -46 Z M-9 -40.6 C-7 -37.6 -4 -37.6 -2 -40.4 C-4.4 -41 -6.6 -41 -9 -40.6 Z", fill)
        p.line("M-10 -33.4 Q-8 -36 -8.4 -38 M-4 -32 Q-4 -35 -5 -36.6 M3 -33 Q1.6 -36 1 -37.4", "#8D7F86", 0.8, 0.5)
    elif kind == "goatee":
        p.path("M-9.4 -36.6 C-7.6 -38 -3.6 -38 -1.8 -36.6 C-1.6 -33 -3.4 -30.6 -5.6 -30 C-7.8 -30.6 -9.6 -33 -9.4 -36.6 Z", fill)
    elif kind == "moustache":
        p.path("M-5.6 -43 C-3 -44.2 0 -43 2.4 -40 C-0.6 -39.6 -4 -39.6 -5.6 -41.4 C-7.2 -39.6 -10.6 -39.6 -13.2 -40.2 C-11 -43 -8.2 -44.2 -5.6 -43 Z", fill)
    return p
