#!/usr/bin/env python3
"""Draws the animals that have limbs to move: squirrel, heron, eagle and lemur. They all look left.

Bones, slots and clips are written by hand in content/figures/<animal>.json.
"""
from clothes import shade
from doll import Doll
from marks import marks
from svg import Part

INK = "#33241E"


def soft(p, colour, dark=0.76):
    return p.gradient(shade(colour, 1.25), shade(colour, dark), (0.15, 0, 0.85, 1), colour)


def eyes(doll, prefix, spots, ink=INK):
    """Open, closed, happy and sad, for one or two eyes of (x, y, radius)."""
    for kind in ("open", "closed", "happy", "sad"):
        p = Part()
        for i, (x, y, r) in enumerate(spots):
            if kind in ("open", "sad"):
                p.oval(x, y, r, r * 1.12, ink)
                p.oval(x - r * 0.3, y - r * 0.4, r * 0.38, r * 0.36, "#FFFFFF")
                p.oval(x + r * 0.3, y + r * 0.45, r * 0.2, r * 0.2, "#FFFFFF", 0.7)
                if kind == "sad":
                    # Brows fall towards the cheeks, away from the nose.
                    side = -1 if i else 1
                    p.line(f"M{x - side * r * 1.2:.2f} {y - r * 1.3:.2f} L{x + side * r * 0.9:.2f} {y - r * 2.1:.2f}", ink, 1.1, 0.75)
            else:
                bend = 0.9 if kind == "closed" else -1.1
                p.line(f"M{x - r:.2f} {y} Q{x} {y + r * bend:.2f} {x + r:.2f} {y}", ink, 1.2)
        doll.put("default", "Eyes", kind, f"{prefix}_eyes_{kind}", p)


def limb(x, y, width, length, colour, paw, turn=0.0):
    """Hangs down from (x, y) and ends in a paw that points left."""
    p = Part()
    w = width / 2
    p.path(f"M{x - w} {y} C{x - w} {y - w * 1.3} {x + w} {y - w * 1.3} {x + w} {y} L{x + w * 0.8} {y + length - w} C{x + w * 0.6} {y + length} {x - w * 0.6} {y + length} {x - w * 0.8} {y + length - w} Z", soft(p, colour, 0.84))
    p.oval(x - w * 0.35, y + length - w * 0.3, w * 1.15, w * 0.9, paw)
    return p


def bushy_tail(fur, size=1.0):
    """Stands behind the back and curls over at its end."""
    def path(start, *curves):
        def at(x, y):
            return f"{7 + (x - 7) * size:.2f} {-6 + (y + 6) * size:.2f}"
        return f"M{at(*start)} C{' '.join(at(*point) for point in curves)} Z"

    p = Part()
    p.path(path((6, -3), (20, 2), (33, -6), (33, -20), (33, -27), (29, -31), (29, -37), (29, -42), (32, -44), (36, -43), (33, -52), (17, -54), (13, -44)), soft(p, fur, 0.7))
    p.path(path((14, -7), (22, -6), (28, -12), (28, -20), (28, -27), (23, -31), (24, -40), (20, -35), (21, -28), (21, -21), (21, -14), (17, -10), (14, -9)), "#E8C9A4", 0.7)
    return p


def squirrel():
    doll = Doll("squirrel", "animals")
    fur, cream, dark = "#B98A6A", "#F6E2C4", "#8A5F48"
    for skin, round_ in (("default", 0), ("Pregnant", 3.4)):
        p = Part()
        p.path(f"M-7 -24 C-12 -20 {-11.5 - round_} -6 {-6 - round_ * 0.6} -2.6 C-2 -0.6 6 -0.6 9 -3 C13 -8 11 -19 5 -24 C1 -26.6 -4 -26.6 -7 -24 Z", soft(p, fur))
        p.path(f"M-7.4 -21 C-11 -17 {-10.4 - round_} -7 {-5.6 - round_ * 0.6} -4 C-2 -3 0 -6 0 -12 C0 -17 -3 -21 -7.4 -21 Z", cream)
        doll.put(skin, "Body", "body", f"squirrel_body{'_pregnant' if round_ else ''}", p)
    doll.put("default", "Tail", "tail", "squirrel_tail", bushy_tail(fur))
    p = Part()
    for x, turn in ((-14, -16), (3.4, 16)):
        p.oval(x, -39.6, 4.4, 5.4, soft(p, fur), turn=turn).oval(x, -38.8, 2.4, 3.4, "#F2B49A", turn=turn)
    # Full cheeks, a small snout, and two teeth that say what it lives on.
    p.path("M-18.4 -27.6 C-18.8 -36.6 -12.4 -41.6 -5.2 -41.6 C2.4 -41.6 8.6 -36.6 8.2 -27.6 C8 -21.6 1.6 -19 -5.2 -19 C-12 -19 -18.2 -21.6 -18.4 -27.6 Z", soft(p, fur))
    p.oval(-8, -24.6, 6.6, 4.8, cream)
    p.path("M-9.6 -23 L-6.8 -23 L-7 -20.4 L-9.4 -20.4 Z", "#FFFFFF").line("M-8.2 -22.6 L-8.2 -20.6", "#C9B49A", 0.5)
    p.line("M-11.4 -23.8 Q-9.6 -22.2 -8.2 -23.8 Q-6.8 -22.2 -5 -23.8", "#5A3426", 0.9)
    p.oval(-8.4, -26.8, 1.7, 1.2, "#8A3A3A")
    p.oval(-15.6, -25.4, 1.8, 1.4, "#FF8F7E", 0.45).oval(2.6, -25.2, 2.4, 1.6, "#FF8F7E", 0.45)
    doll.put("default", "Head", "head", "squirrel_head", p)
    # Babies are all head.
    doll.put("Baby", "Head", "head", "squirrel_head", p, scale=[1.25, 1.25])
    doll.put("Baby", "Tail", "tail", "squirrel_tail_baby", bushy_tail(fur, 0.72))
    eyes(doll, "squirrel", ((-13.4, -30.6, 2.9), (-2.4, -31, 3.3)))
    for side, x, y in (("R", -5, -17), ("L", 2, -17)):
        doll.put("default", f"Arm_{side}", "arm", f"squirrel_arm_{side}", limb(x, y, 4.6, 9, fur, dark))
    for side, x in (("R", -2), ("L", 5)):
        p = Part()
        p.oval(x + 2, -6, 5.4, 5.2, soft(p, fur))
        p.oval(x - 2.4, -1.4, 5.2, 2.0, dark)
        doll.put("default", f"Leg_{side}", "leg", f"squirrel_leg_{side}", p)
    p = Part()
    p.path("M-4 -26 C-9 -25 -14 -27 -17 -31 C-14.6 -21 -14.6 -10 -17 1 C-12 -3 -7 -3 -2 -1 C5 -3 10 -2 16 3 C12.6 -8 12.6 -20 16 -32 C11 -27 6 -25 2 -26 Z", soft(p, shade(fur, 1.18)))
    p.line("M-13.6 -25 Q-11 -14 -13.6 -5 M12.6 -25 Q10 -14 12.6 -5", dark, 1.1, 0.5)
    doll.put("default", "Glide", "glide", "squirrel_glide", p)
    p = Part()
    p.path("M-11 -35.4 C-10 -45 -2 -50 8 -50.4 C12 -48 11 -44.6 8 -44 C8.6 -41 8 -38 6.4 -35.6 Z", soft(p, "#D9534A"))
    p.line("M-11 -36 Q-2 -39.4 6.6 -36", "#FFFFFF", 3.2).oval(9.6, -46, 2.6, 2.6, "#FFFFFF")
    doll.put("default", "Hat", "hat", "squirrel_hat", p)
    p = Part()
    p.path("M-3.4 6 C-4.4 10 -2 13 0 13.6 C2 13 4.4 10 3.4 6 Z", soft(p, "#D99A4E")).path("M-4.2 6.6 C-4 3.6 4 3.6 4.2 6.6 Z", "#7C4E30")
    doll.hold("Food", "nut", "squirrel_nut", p)
    drawn = marks()
    for name in ("sleep1", "sleep2", "sleep3", "heart1", "heart2"):
        doll.hold("Mark", name, f"squirrel_{name}", drawn[name])
    doll.save()
    return doll


def spread_wing(x, y, length, colour, tips):
    """Points up from the shoulder at (x, y); feathers at the back."""
    p = Part()
    for i in range(5):
        t = i / 4
        top = y - length * (1 - 0.12 * i)
        p.path(f"M{x - 2 + i * 2.2:.1f} {y - length * 0.3:.1f} C{x - 3 + i * 4.4:.1f} {top + length * 0.3:.1f} {x - 1 + i * 5:.1f} {top + 2:.1f} {x + 1 + i * 5.4:.1f} {top:.1f} "
               f"C{x + 5 + i * 5.2:.1f} {top + length * 0.24:.1f} {x + 5 + i * 4:.1f} {y - length * 0.3:.1f} {x + 4 + i * 2.4:.1f} {y - length * 0.16:.1f} Z", tips if i % 2 else shade(tips, 0.88))
    p.path(f"M{x - 5} {y + 3} C{x - 8} {y - length * 0.3:.1f} {x - 6} {y - length * 0.62:.1f} {x} {y - length * 0.74:.1f} C{x + 9} {y - length * 0.6:.1f} {x + 15} {y - length * 0.34:.1f} {x + 12} {y - 2} "
           f"C{x + 8} {y + 5} {x} {y + 6} {x - 5} {y + 3} Z", soft(p, colour))
    return p


def heron():
    doll = Doll("heron", "animals")
    grey, white, navy, orange = "#8FB0C8", "#F7FAFA", "#35506E", "#F2A03D"
    p = Part()
    p.path("M-13 -39 C-8 -46 6 -46 15 -39 C20 -35.4 26 -31 31 -28 C24 -24.6 12 -23.6 2 -24.6 C-8 -25.6 -15 -31 -13 -39 Z", soft(p, grey))
    p.path("M-12.4 -38 C-11 -31 -4 -26 4 -25 C-6 -24 -14.6 -29 -13.4 -37 Z", white)
    doll.put("default", "Body", "body", "heron_body", p)
    p = Part()
    p.path("M-7 -43 C0 -47 12 -43 18 -37 C23 -33 28 -30 33 -27 C24 -25.4 12 -26 5 -28.4 C-2 -31 -8 -36 -7 -43 Z", soft(p, shade(grey, 0.84)))
    p.line("M2 -36 Q12 -31 22 -29.6 M0 -40 Q12 -35 24 -31", navy, 1.0, 0.4)
    doll.put("default", "Wing_L", "folded", "heron_wing_folded", p)
    doll.put("default", "Wing_L", "spread", "heron_wing_L", spread_wing(1, -39, 40, grey, navy))
    doll.put("default", "Wing_R", "spread", "heron_wing_R", spread_wing(-1, -40, 38, shade(grey, 0.8), shade(navy, 0.85)))
    p = Part()
    p.line("M-6 -37 C-13 -42 -18 -47 -13.4 -53 C-10 -57.6 -9.6 -60 -11 -64", "#D5DEE4", 6.6).line("M-6.6 -37 C-14 -42 -18.6 -47 -14 -53 C-10.6 -57.6 -10 -60 -11.6 -64", white, 4.4)
    doll.put("default", "Neck", "neck", "heron_neck", p)
    p = Part()
    p.path("M-8 -70 C0 -75 8 -73 15 -66 C8 -68 2 -67 -4 -65 Z", navy)
    p.path("M-18 -63 C-18 -69 -13 -72 -8.6 -71 C-4 -70 -2.6 -66 -4.4 -62.6 C-7 -59 -16 -58.6 -18 -63 Z", soft(p, white, 0.86))
    p.path("M-15 -69 C-11 -72.4 -5 -71 -3 -66.6 C-7 -68.4 -11 -69 -15 -69 Z", navy)
    doll.put("default", "Head", "head", "heron_head", p)
    eyes(doll, "heron", ((-11.4, -65.6, 1.8),))
    p = Part()
    p.path("M-15 -66 L-35 -61.4 L-15.6 -60 C-13.4 -61.6 -13.4 -64.6 -15 -66 Z", soft(p, orange))
    p.line("M-33 -61.6 L-16 -62.6", shade(orange, 0.65), 0.8)
    doll.put("default", "Beak", "beak", "heron_beak", p)
    for side, x, c in (("R", 0, 0.78), ("L", 6, 1.0)):
        colour = shade("#E39A4A", c)
        p = Part()
        p.line(f"M{x} -26 L{x + 1} -15", colour, 2.6)
        p.oval(x, -25.6, 3, 3.6, shade(grey, 0.9 * c))
        doll.put("default", f"Leg_{side}", "leg", f"heron_leg_{side}", p)
        p = Part()
        p.line(f"M{x + 1} -15 L{x} -1.4", colour, 2.2).oval(x + 1, -15, 1.7, 1.7, colour)
        p.line(f"M{x} -1.4 L{x - 6} 0 M{x} -1.4 L{x - 2} 0.6 M{x} -1.4 L{x + 3.4} 0", colour, 1.6)
        doll.put("default", f"Shin_{side}", "shin", f"heron_shin_{side}", p)
    doll.save()


def eagle():
    doll = Doll("eagle", "animals")
    brown, white, gold = "#8A5A38", "#FBF6EA", "#F5B73D"
    p = Part()
    p.path("M-7 -31 C-12 -24 -11 -12 -5 -7 C0 -4 8 -5 11 -10 C15 -18 13 -27 7 -32 C3 -34.6 -4 -34.6 -7 -31 Z", soft(p, brown))
    for x, y in ((-6, -24), (-1, -24), (-7.4, -18), (-2.4, -18), (2.4, -18), (-5, -12), (0, -12)):
        p.line(f"M{x - 1.8} {y} Q{x} {y + 2.4} {x + 1.8} {y}", shade(brown, 1.4), 1.1, 0.8)
    doll.put("default", "Body", "body", "eagle_body", p)
    p = Part()
    p.path("M5 -12 L13 -14 C17 -9 20 -4 22 2 L16 0.6 L13 3 L9.6 0 L6 1 C5 -4 4 -8 5 -12 Z", soft(p, white, 0.8))
    doll.put("default", "Tail", "tail", "eagle_tail", p)
    p = Part()
    for x in (-4, 4):
        p.oval(x, -7, 4, 4.6, shade(brown, 0.85))
        p.line(f"M{x} -4 L{x} -1.4 M{x} -1.4 L{x - 4} 0 M{x} -1.4 L{x - 1} 0.8 M{x} -1.4 L{x + 2.6} 0.4", gold, 1.9)
    doll.put("default", "Legs", "legs", "eagle_legs", p)
    p = Part()
    p.path("M1 -31 C9 -33 14 -26 15 -18 C15.6 -10 17 -5 19 0 C11 -2 4 -8 1.6 -16 C0 -22 -1 -27 1 -31 Z", soft(p, shade(brown, 0.84)))
    p.line("M7 -14 Q10 -7 15 -2.6 M10 -20 Q12 -11 16 -5", shade(brown, 0.55), 1.0, 0.6)
    p.path("M5.6 -25 L10 -25.6 L7.4 -20.6 L11.4 -21 L5.4 -13 L6.6 -18 L3.4 -17.6 Z", gold)
    doll.put("default", "Wing_L", "folded", "eagle_wing_folded", p)
    doll.put("default", "Wing_L", "spread", "eagle_wing_L", spread_wing(4, -27, 44, brown, shade(brown, 0.66)))
    doll.put("default", "Wing_R", "spread", "eagle_wing_R", spread_wing(-4, -26, 42, shade(brown, 0.82), shade(brown, 0.55)))
    p = Part()
    p.path("M4 -47 L9.6 -48 L7 -44.6 L11 -42.6 L6.4 -40.8 Z", white)
    p.path("M-13 -38 C-14 -46 -8 -49.6 -2.6 -49 C4 -48.4 8 -43 7.4 -37 C7.6 -33 6 -30 3 -28.6 L0 -30.6 L-3 -28 L-6 -30.8 L-9 -30 C-11.6 -32 -12.8 -35 -13 -38 Z", soft(p, white, 0.84))
    p.path("M-12 -42 C-17 -43 -21 -40 -20.6 -33.6 C-18.6 -35.6 -16 -36 -12 -35.4 C-10 -37 -10 -40 -12 -42 Z", soft(p, gold))
    p.line("M-12.6 -38.2 L-17.6 -38.4", shade(gold, 0.6), 0.8)
    p.line("M-11 -45.4 L-2.4 -43.6", shade(brown, 0.7), 1.8)
    doll.put("default", "Head", "head", "eagle_head", p)
    eyes(doll, "eagle", ((-6, -41, 2.1),))
    doll.save()


def lemur():
    doll = Doll("lemur", "animals")
    grey, white, dark, amber = "#A7A3A8", "#FBF7F0", "#4A4248", "#F2A03D"
    p = Part()
    p.path("M-6 -28 C-10 -22 -10 -11 -6 -7 C-2 -4.6 4 -4.6 7 -7.6 C10 -13 9 -23 5 -28 C2 -30 -3 -30 -6 -28 Z", soft(p, grey))
    p.path("M-6.6 -25 C-9 -20 -8.8 -12 -5.4 -8.6 C-2 -7.6 0.6 -10 0.6 -15 C0.6 -20 -2 -25 -6.6 -25 Z", white)
    doll.put("default", "Body", "body", "lemur_body", p)
    # The tail is a string of rings, black and white in turn.
    p = Part()
    spots = [(8, -6), (13, -5.4), (17.8, -7), (21.4, -10.6), (23.4, -15.4), (23.4, -20.6), (21.6, -25.4), (20.4, -30.4), (21.6, -35.4), (25.2, -38.8), (29.6, -39.4)]
    for i, (x, y) in enumerate(spots):
        r = 3.1 + min(i, 6) * 0.22
        p.oval(x, y, r, r, dark if i % 2 else white)
        p.oval(x - r * 0.3, y - r * 0.35, r * 0.4, r * 0.3, "#FFFFFF", 0.25 if i % 2 else 0.9)
    doll.put("default", "Tail", "tail", "lemur_tail", p)
    p = Part()
    for x, side in ((-12.4, -1), (6.6, 1)):
        p.oval(x, -45, 4.6, 5.2, grey, turn=20 * side).oval(x - side * 0.3, -44.6, 2.8, 3.4, white, turn=20 * side)
    p.path("M-16 -36.6 C-16.6 -44 -10 -47.6 -3 -47.6 C4.4 -47.6 9.6 -43.6 9 -36.6 C8.4 -30 2 -27 -4 -27 C-10 -27 -15.4 -30 -16 -36.6 Z", soft(p, grey))
    p.path("M-15 -36 C-14.6 -41.6 -10 -43 -6.8 -40.6 C-3 -43.4 3.4 -42 4.4 -36.4 C4.6 -31 -1 -28 -6 -28 C-11 -28 -15 -31 -15 -36 Z", white)
    p.oval(-11.4, -37.2, 3.4, 4.0, dark, turn=14).oval(-0.6, -37.6, 3.9, 4.3, dark, turn=-14)
    p.oval(-7.2, -33, 2.2, 1.7, dark).line("M-9.6 -30.6 Q-7.2 -28.8 -4.8 -30.6", dark, 1.0)
    doll.put("default", "Head", "head", "lemur_head", p)
    for kind in ("open", "closed", "happy"):
        p = Part()
        for x, y, r in ((-11.4, -37.4, 2.2), (-0.8, -37.8, 2.5)):
            if kind == "open":
                p.oval(x, y, r, r, amber).oval(x, y, r * 0.5, r * 0.56, "#241A18").oval(x - r * 0.35, y - r * 0.4, r * 0.3, r * 0.3, "#FFFFFF")
            else:
                p.line(f"M{x - r} {y} Q{x} {y + (r if kind == 'closed' else -r) * 0.9:.2f} {x + r} {y}", amber, 1.3)
        doll.put("default", "Eyes", kind, f"lemur_eyes_{kind}", p)
    for side, x, y in (("R", -6, -24), ("L", 5, -24)):
        doll.put("default", f"Arm_{side}", "arm", f"lemur_arm_{side}", limb(x, y, 4.6, 14, grey, dark))
    for side, x in (("R", -4), ("L", 4)):
        doll.put("default", f"Leg_{side}", "leg", f"lemur_leg_{side}", limb(x, -9, 5.4, 9, grey, dark))
    doll.save()


if __name__ == "__main__":
    for draw in (squirrel, heron, eagle, lemur):
        draw()
