"""Clothes: tops (with sleeves), what is worn round the hips, and necklaces. Each cut takes its colours."""
from svg import Part


def shade(colour, factor):
    """Darker below 1, lighter above."""
    c = [int(colour[i:i + 2], 16) for i in (1, 3, 5)]
    c = [v * factor if factor <= 1 else 255 - (255 - v) * (2 - factor) for v in c]
    return "#" + "".join(f"{max(0, min(255, round(v))):02X}" for v in c)


def cloth(p, colour):
    return p.gradient(shade(colour, 1.25), shade(colour, 0.74), (0.1, 0, 0.9, 1), colour)


# ---- Tops: chest from the shoulders (y -34) to the waist (y -14)

BODY = ("M-5.4 -35.4 C-2 -33.6 2 -33.6 5.4 -35.4 C9 -34.6 11.2 -32.4 10.9 -28 C10.6 -23.6 9.6 -20 10 -14.6 C5 -12.6 -5 -12.6 -10 -14.6 "
        "C-9.6 -20 -10.6 -23.6 -10.9 -28 C-11.2 -32.4 -9 -34.6 -5.4 -35.4 Z")
WOMAN = ("M-5 -35.4 C-2 -33.4 2 -33.4 5 -35.4 C8 -34.6 9.9 -32.4 9.8 -28 C9.6 -24 7.4 -21.4 8.6 -14.6 C4 -12.8 -4 -12.8 -8.6 -14.6 "
         "C-7.4 -21.4 -9.6 -24 -9.8 -28 C-9.9 -32.4 -8 -34.6 -5 -35.4 Z")
ROUND = ("M-5.4 -35.4 C-2 -33.6 2 -33.6 5.4 -35.4 C10 -34 12.6 -29 13.4 -23.6 C14 -18 12.6 -13.6 9.4 -12.6 C4 -11 -5 -11 -10 -12.6 "
         "C-14 -14.4 -15 -19 -13.8 -24 C-12.6 -29.4 -10 -34 -5.4 -35.4 Z")


def tunic(main, trim, body=BODY, pattern="zigzag"):
    out = {}
    for side in ("front", "back"):
        p = Part()
        p.path(body, cloth(p, main))
        if side == "front":
            p.path("M-5 -35.2 C-3 -30.6 1.4 -30.6 5 -35.2 C2 -33.6 -2 -33.6 -5 -35.2 Z", trim)
        if pattern == "zigzag":
            p.line("M-8.6 -20 L-6 -22.4 L-3.4 -20 L-0.8 -22.4 L1.8 -20 L4.4 -22.4 L7 -20 L8.4 -21.4", trim, 1.4)
        elif pattern == "stripes":
            p.line("M-9.4 -27.4 Q0 -25 9.4 -27.4 M-8.6 -22 Q0 -19.8 8.6 -22 M-9 -17 Q0 -15 9 -17", trim, 1.7)
        elif pattern == "dots":
            for x, y in ((-6, -27), (0, -25), (6, -27), (-3.4, -21), (3.4, -21), (-6, -16.6), (0, -16), (6, -16.6)):
                p.oval(x, y, 1.1, 1.1, trim)
        elif pattern == "leaf":
            p.path("M0 -28 C4 -25 4 -20 0 -17 C-4 -20 -4 -25 0 -28 Z", trim).line("M0 -27 L0 -16", shade(trim, 0.7), 0.8)
        p.line("M-8 -31.4 Q-9.4 -28 -8.8 -24", "#FFFFFF", 1.4, 0.35)
        out[side] = p
    out["sleeve"] = lambda x: _sleeve(x, main, trim)
    return out


def _sleeve(x, main, trim):
    p = Part()
    p.path(f"M{x - 3.9} -29.6 C{x - 4.2} -35.4 {x + 4.2} -35.4 {x + 3.9} -29.6 L{x + 4.1} -25 C{x + 2} -23.6 {x - 2} -23.6 {x - 4.1} -25 Z", cloth(p, main))
    p.line(f"M{x - 3.6} -25.2 Q{x} -24 {x + 3.6} -25.2", trim, 1.3)
    return p


def vest(main, trim, broad=BODY, shirt=None):
    """Open at the front over a shirt, or over a man's bare chest."""
    front, back = Part(), Part()
    if shirt:
        front.path(BODY, cloth(front, shirt))
        front.path("M-4.6 -35.2 C-3 -31.4 1.4 -31.4 4.6 -35.2 C2 -33.8 -2 -33.8 -4.6 -35.2 Z", shade(shirt, 0.8))
        for y in (-28, -23, -18):
            front.oval(-0.8, y, 0.8, 0.8, trim)
    f = cloth(front, main)
    front.path("M5.4 -35.4 C9 -34.6 11.4 -32.4 11.1 -28 C10.8 -23.6 9.8 -20 10.2 -14.4 C8 -13.4 5 -13 2.6 -13 C4.6 -20 4.4 -28 2.6 -34.2 Z", f)
    front.path("M-5.4 -35.4 C-9 -34.6 -11.4 -32.4 -11.1 -28 C-10.8 -23.6 -9.8 -20 -10.2 -14.4 C-9 -13.8 -8 -13.4 -6.6 -13.2 C-5.4 -20 -5.8 -29 -4.4 -34.8 Z", f)
    front.line("M2.6 -34.2 C4.4 -28 4.6 -20 2.6 -13 M-4.4 -34.8 C-5.8 -29 -5.4 -20 -6.6 -13.2", trim, 1.3)
    front.oval(7, -22, 1.1, 1.1, trim)
    back.path(broad, cloth(back, main))
    back.path("M0 -29 L4 -24 L0 -19 L-4 -24 Z", trim)
    back.line("M-8.8 -15.8 Q0 -13.8 8.8 -15.8", trim, 1.3)
    return {"front": front, "back": back} | ({"sleeve": lambda x: _sleeve(x, shirt, trim)} if shirt else {})


def strap(main, trim):
    """A man's bare chest with a belt of shells across it."""
    front, back = Part(), Part()
    for p, sign in ((front, 1), (back, -1)):
        p.line(f"M{-7.6 * sign} -33.6 Q{-1 * sign} -24 {9 * sign} -17", main, 2.7)
        for t in (0.2, 0.5, 0.8):
            x, y = -7.6 + 16.6 * t, -33.6 + 16.6 * t + (1 - abs(2 * t - 1)) * -1
            p.oval(x * sign, y, 1.4, 1.2, trim, turn=40 * sign)
    return {"front": front, "back": back}


def leafmail(main, trim):
    """Rows of leaves like the scales of an armour, each row over the one below."""
    out = {}
    for side in ("front", "back"):
        p = Part()
        p.path(BODY, cloth(p, shade(main, 0.8)))
        for row, (y, half, count) in enumerate(((-21, 8, 5), (-24.8, 8.2, 4), (-28.8, 8.6, 5), (-32.6, 5.6, 3))):
            for i in range(count):
                x = -half + i * 2 * half / (count - 1)
                leaf = shade(main, (1.16, 0.98, 1.08)[(row + i) % 3])
                p.path(f"M{x - 2.4:.1f} {y} C{x - 3:.1f} {y + 3} {x - 1.4:.1f} {y + 5} {x:.1f} {y + 6.4:.1f} C{x + 1.4:.1f} {y + 5} {x + 3:.1f} {y + 3} {x + 2.4:.1f} {y} "
                       f"C{x + 1:.1f} {y - 1.2:.1f} {x - 1:.1f} {y - 1.2:.1f} {x - 2.4:.1f} {y} Z", leaf)
                p.line(f"M{x:.1f} {y + 0.6:.1f} L{x:.1f} {y + 4.8:.1f}", shade(leaf, 0.78), 0.6)
        p.line("M-5.2 -35 C-3 -31.8 3 -31.8 5.2 -35", trim, 1.5)
        out[side] = p
    return out


def poncho(main, trim):
    out = {}
    for side in ("front", "back"):
        p = Part()
        p.path("M-5 -35.6 C-2 -33.6 2 -33.6 5 -35.6 C10 -33.6 14 -28 14.6 -22.6 L10 -20.4 L0 -13.6 L-10 -20.4 L-14.6 -22.6 C-14 -28 -10 -33.6 -5 -35.6 Z", cloth(p, main))
        p.line("M-12.8 -24.6 L0 -17.6 L12.8 -24.6", trim, 1.7)
        p.line("M-9.8 -29 L0 -23.4 L9.8 -29", shade(trim, 1.2), 1.2)
        for x, y in ((-9, -20.6), (-5, -17.8), (0, -14.4), (5, -17.8), (9, -20.6)):
            p.line(f"M{x} {y} L{x} {y + 2.4}", trim, 1.0)
        out[side] = p
    return out


def bandeau(main, trim):
    """A short top that leaves the waist bare."""
    front, back = Part(), Part()
    for p in (front, back):
        p.path("M-9.8 -29.6 C-6 -31.4 -2 -30.6 0 -29.6 C2 -30.6 6 -31.4 9.8 -29.6 C9.6 -26 8.8 -24.4 8 -22.8 C3 -21.6 -3 -21.6 -8 -22.8 C-8.8 -24.4 -9.6 -26 -9.8 -29.6 Z",
               cloth(p, main))
    front.oval(-0.6, -26, 1.7, 2.2, trim)
    front.line("M-6.8 -30.6 L-3.6 -35 M6.6 -30.6 L3.8 -35", trim, 1.2)
    back.path("M-3 -26 L0 -24.4 L3 -26 L3.4 -23 L0 -24.4 L-3.4 -23 Z", trim)
    return {"front": front, "back": back}


def halter(main, trim):
    front, back = Part(), Part()
    front.path("M-3 -36 L3.4 -36 L9.4 -28.6 C9 -24 7.4 -21.4 8.8 -14.4 C4 -12.6 -4 -12.6 -8.8 -14.4 C-7.4 -21.4 -9 -24 -9.4 -28.6 Z", cloth(front, main))
    front.line("M-3 -35.6 L-9 -28.4 M3.4 -35.6 L9 -28.4", trim, 1.2)
    front.path("M-1 -27 C2 -29.4 4.6 -26.4 2.4 -24.2 C4 -21.6 0.6 -20 -1 -22.2 C-2.6 -20 -6 -21.6 -4.4 -24.2 C-6.6 -26.4 -4 -29.4 -1 -27 Z", trim)
    front.oval(-1, -24.4, 1.1, 1.1, "#FFD36B")
    back.path("M-9 -27 C-4 -25 4 -25 9 -27 C8.4 -23 7.6 -20 8.8 -14.4 C4 -12.6 -4 -12.6 -8.8 -14.4 C-7.6 -20 -8.4 -23 -9 -27 Z", cloth(back, main))
    return {"front": front, "back": back}


# ---- Round the hips: from the waist (y -17) downwards. `thigh` covers the upper legs.

def kilt(main, trim, long=0):
    out = {}
    hem = -7.4 + long
    for side in ("front", "back"):
        p = Part()
        p.path(f"M-9.6 -17.6 C-4 -15.8 4 -15.8 9.6 -17.6 C10.6 -14 {11 + long * 0.3} {hem - 2.4} {11.2 + long * 0.35} {hem} "
               f"C5 {hem + 1.8} -5 {hem + 1.8} {-11.2 - long * 0.35} {hem} C{-11 - long * 0.3} {hem - 2.4} -10.6 -14 -9.6 -17.6 Z", cloth(p, main))
        p.line(f"M{-10.6 - long * 0.3} {hem - 1.8} Q0 {hem + 0.2} {10.6 + long * 0.3} {hem - 1.8}", trim, 1.5)
        p.line("M-9.4 -16.6 Q0 -14.6 9.4 -16.6", shade(trim, 0.85), 2.0)
        if side == "front":
            p.path(f"M-6 -15.6 L-1.6 -15.2 L-2.6 {hem + 1.4} L-6.4 {hem - 0.2} Z", shade(main, 0.8))
            p.oval(-3.8, -15.2, 1.8, 1.5, shade(trim, 1.2))
        out[side] = p
    return out


def grass(main, trim):
    out = {}
    for side in ("front", "back"):
        p = Part()
        blades = []
        for i in range(13):
            x = -9.4 + i * 1.57
            foot = x * 1.3 + (0.5 if i % 2 else -0.4)
            y = -6.4 + (i * 7 % 5) * 0.5
            blades.append((x, foot, y, shade(main, (0.82, 1.18, 1.0)[i % 3])))
        p.path("M-9.4 -16.8 L9.4 -16.8 L11.4 -8.6 C5 -7 -5 -7 -11.4 -8.6 Z", shade(main, 0.72))
        for x, foot, y, colour in blades:
            p.path(f"M{x - 1.2:.1f} -17 L{x + 1.2:.1f} -17 Q{foot + 1.2:.1f} -11 {foot:.1f} {y:.1f} Q{foot - 1.4:.1f} -11 {x - 1.2:.1f} -17 Z", colour)
        p.line("M-9.4 -16.8 Q0 -14.8 9.4 -16.8", trim, 2.2)
        out[side] = p
    return out


def shorts(main, trim):
    out = {}
    for side in ("front", "back"):
        p = Part()
        p.path("M-9.4 -17.4 C-4 -15.6 4 -15.6 9.4 -17.4 C9.9 -14.6 9.4 -12.4 8.6 -10.4 C5 -9.6 1.4 -10.4 0 -11.8 C-1.4 -10.4 -5 -9.6 -8.6 -10.4 C-9.4 -12.4 -9.9 -14.6 -9.4 -17.4 Z",
               cloth(p, main))
        p.line("M-9.2 -16.6 Q0 -14.6 9.2 -16.6", trim, 1.8)
        if side == "front":
            p.line("M-2 -15 L-3.6 -11.8 M-2 -15 L-0.6 -12", trim, 0.9)
        out[side] = p
    out["thigh"] = lambda x: _thigh(x, main, trim)
    return out


def _thigh(x, main, trim):
    p = Part()
    p.path(f"M{x - 4.3} -14.6 C{x - 4.3} -17.6 {x + 4.3} -17.6 {x + 4.3} -14.6 L{x + 4.3} -8.2 C{x + 2} -7 {x - 2} -7 {x - 4.3} -8.2 Z", cloth(p, main))
    p.line(f"M{x - 3.8} -8.6 Q{x} -7.6 {x + 3.8} -8.6", trim, 1.2)
    return p


def leaves(main, trim):
    out = {}
    for side in ("front", "back"):
        p = Part()
        for x, turn, c in ((-8.4, 16, 0.8), (8.4, -16, 0.76), (-4.6, 8, 1.0), (4.8, -8, 0.92), (0, 0, 1.12)):
            f = shade(main, c)
            p.path(f"M{x - 2.6} -17 C{x - 4.6} -12 {x - 2.4 - turn * 0.05} -8 {x - turn * 0.12} -5.4 C{x + 2.6 - turn * 0.05} -8 {x + 4.6} -12 {x + 2.6} -17 Z", f)
            p.line(f"M{x} -16 L{x - turn * 0.1:.1f} -7.6", shade(f, 0.76), 0.7)
        p.line("M-9.6 -16.8 Q0 -14.8 9.6 -16.8", trim, 2.0)
        out[side] = p
    return out


def necklace(stone, light):
    """A lavastone on a cord."""
    p = Part()
    p.line("M-7.4 -33.4 Q-2 -25.6 5.6 -33.4", "#6E4528", 1.2)
    p.path("M-2 -30.4 L1.6 -28 L0.8 -23.6 L-2 -21.6 L-4.8 -23.6 L-5.4 -28 Z", p.gradient(light, stone, (0.1, 0, 0.8, 1)))
    p.path("M-2 -29.4 L0.2 -27.8 L-2.2 -26.4 L-4.2 -27.8 Z", "#FFFFFF", 0.55)
    return p


def lei(p, a, b, leaf="#5E9E4A"):
    """A chain of flowers over what is worn."""
    spots = [(-8.2, -32), (-7, -28.6), (-4.4, -26), (-1, -25), (2.6, -26), (5.4, -28.6), (6.8, -32)]
    for x, y in spots:
        p.oval(x, y + 0.9, 2.5, 1.5, leaf)
    for i, (x, y) in enumerate(spots):
        p.oval(x, y, 2.1, 2.0, (a, b)[i % 2])
        p.oval(x - 0.3, y - 0.3, 0.7, 0.7, "#FFF3D0")
    return p
