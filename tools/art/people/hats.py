"""Hats and what is worn in the hair: drawn over the hair, wide enough to cover its top."""
from clothes import cloth, shade
from svg import Part


def both(draw):
    front, back = Part(), Part()
    draw(front, True)
    draw(back, False)
    return {"front": front, "back": back}


def flower(main="#F2695C", heart="#FFD36B"):
    def draw(p, front):
        x, y = (12.4, -60.6) if front else (-12.6, -60)
        p.path(f"M{x} {y} C{x + 6} {y - 1} {x + 8} {y + 3} {x + 7} {y + 6} C{x + 3} {y + 6} {x} {y + 4} {x} {y} Z", "#5E9E4A")
        for dx, dy in ((0, -3), (2.9, -0.9), (1.8, 2.4), (-1.8, 2.4), (-2.9, -0.9)):
            p.oval(x + dx, y + dy, 2.3, 2.3, shade(main, 1.15 if dx + dy < 0 else 0.92))
        p.oval(x, y, 1.6, 1.6, heart)
    return both(draw)


def band(main, trim):
    def draw(p, front):
        d = "M-18.2 -54.6 C-13 -60 9 -62 18.6 -55.6 L18.8 -51.8 C9 -58 -13 -56 -18.2 -50.6 Z" if front else \
            "M-18.6 -55 C-9 -51 9 -51 18.8 -55 L18.9 -51 C9 -47 -9 -47 -18.8 -51 Z"
        p.path(d, cloth(p, main))
        dots = ((-12, -55.6), (-5, -57.6), (2, -58.2), (9, -57.4)) if front else ((-12, -51), (-4, -49.6), (4, -49.6), (12, -51))
        for x, y in dots:
            p.oval(x, y, 1.1, 1.1, trim)
    return both(draw)


def feather(main, trim):
    def draw(p, front):
        side = 1 if front else -1
        for dx, turn, c in ((0, 0, 1.0), (4.4, 5, 0.82)):
            x = (8 + dx) * side
            p.path(f"M{x} -60 C{x - 3 * side} -70 {x + (1 + turn * 0.6) * side} -79 {x + (6 + turn) * side} -83 C{x + (9 + turn * 0.5) * side} -75 {x + 7 * side} -66 {x} -60 Z", shade(main, c))
            p.line(f"M{x} -60 Q{x + 2 * side} -72 {x + (6 + turn) * side} -82", trim, 0.8)
    out = band(shade(main, 0.7), trim)
    feathers = both(draw)
    for side in ("front", "back"):
        p, q = out[side], feathers[side]
        p.shapes = q.shapes + p.shapes
        p.points += q.points
    return out


def wreath(a, b):
    def draw(p, front):
        spots = [(-17.6, -52.6), (-14.6, -57.2), (-9.4, -60.2), (-3, -61.6), (3.8, -61.6), (10.2, -59.8), (15.2, -56.4), (18.4, -51.6)] if front else \
                [(-18.4, -54), (-13.6, -51), (-8.2, -49.2), (-2.6, -48.4), (3, -48.4), (8.6, -49.2), (13.8, -51), (18.6, -54)]
        for i, (x, y) in enumerate(spots):
            p.oval(x + 1, y + 1.4, 3.6, 1.8, "#5E9E4A", turn=30 if i % 2 else -30)
        for i, (x, y) in enumerate(spots):
            c = (a, b)[i % 2]
            for dx, dy in ((0, -1.5), (1.5, 0), (0, 1.5), (-1.5, 0)):
                p.oval(x + dx, y + dy, 1.5, 1.5, c)
            p.oval(x, y, 0.9, 0.9, "#FFF3D0")
    return both(draw)


def straw(main="#EBCB7F", trim="#C2554A"):
    def draw(p, front):
        f = cloth(p, main)
        p.oval(0, -58.4, 27, 7.4, f, turn=-4 if front else 3)
        p.oval(0, -57.4, 20, 4.2, shade(main, 0.66), 0.35, turn=-4 if front else 3)
        p.path("M-15.6 -58 C-15 -70 -9 -75.6 0 -75.8 C9.4 -75.6 15 -70 15.8 -59.8 C8 -56.6 -8 -55.4 -15.6 -58 Z", f)
        p.path("M-15.6 -60.4 C-8 -57.6 8 -58.8 15.8 -62 L15.8 -58.6 C8 -55.4 -8 -54.2 -15.6 -57 Z", trim)
        p.line("M-10 -66 Q-6 -71.6 0 -72.4 M-21 -58.6 Q-12 -53.6 0 -53.4 M14 -55.6 Q20 -56.6 23 -58.6", "#FFFFFF", 1.1, 0.4)
    return both(draw)


def leaf(main="#5E9E4A"):
    """One big leaf against the sun."""
    def draw(p, front):
        p.path("M-23 -55 C-20 -68 -9 -75.6 2 -76 C14 -75.6 23 -67 25 -55.6 C19 -58.4 15 -57.8 12 -56 C7 -59.4 2 -59.4 -1.6 -57 C-6 -59.8 -11 -59 -14 -56 C-17 -57.6 -20 -57 -23 -55 Z", cloth(p, main))
        p.line("M1 -75.4 L0 -59 M1 -73 Q-8 -69 -15 -58.6 M1 -73 Q10 -69 17 -59 M2 -76 Q5 -80 9 -80.6", shade(main, 0.7), 1.2)
    return both(draw)


def cap(main, trim):
    """A close knitted cap."""
    def draw(p, front):
        low = "C8 -61.4 -9 -60.6 -18.6 -53.6" if front else "C9 -48.6 -9 -48.6 -18.8 -53"
        p.path(f"M-18.8 -53 C-19.6 -65 -11 -72.4 0 -72.4 C11 -72.4 19.8 -65 19 -53.6 {low} Z", cloth(p, main))
        p.line("M-18 -55.6 C-9 -62.4 8 -63.6 18.4 -55.8" if front else "M-18.4 -55 C-9 -50.8 9 -50.8 18.6 -55.2", trim, 3.0)
        p.oval(0, -73.6, 3.6, 3.4, trim)
    return both(draw)
