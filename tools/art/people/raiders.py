#!/usr/bin/env python3
"""Draws the creatures that raid a village: giant crab, will-o'-the-wisp and a swarm of locusts.

Bones, slots and clips are written by hand in content/figures/<creature>.json.
"""
from clothes import shade
from doll import Doll
from pets import soft
from svg import Part


def giant_crab():
    doll = Doll("giantcrab", "animals")
    red, pale, dark = "#D9503C", "#FFC9A0", "#93302A"
    p = Part()
    for x in (-10, 11):
        p.line(f"M{x} -40 L{x * 1.1:.1f} -53", dark, 4).oval(x * 1.12, -55, 6.2, 6.6, "#FFFFFF")
        p.oval(x * 1.12 - 1.4, -54.4, 2.9, 3.4, "#33241E").oval(x * 1.12 - 2.4, -56, 1.1, 1.1, "#FFFFFF")
    p.line("M-17.4 -62 L-7 -59 M17.6 -62 L7.6 -59", dark, 2.4)
    p.path("M-32 -24 C-34 -38 -18 -45 0 -45 C18 -45 34 -38 32 -24 C30 -11 15 -6 0 -6 C-15 -6 -30 -11 -32 -24 Z", soft(p, red))
    p.path("M-25 -18 C-18 -11 -9 -8.4 0 -8.4 C9 -8.4 18 -11 25 -18 C16 -22 -16 -22 -25 -18 Z", pale, 0.9)
    for x, y, r in ((-20, -32, 3.4), (-8, -38, 2.8), (8, -38.4, 3.2), (20, -32, 3), (0, -31, 2.4)):
        p.oval(x, y, r, r * 0.75, shade(red, 1.4), 0.9)
    p.line("M-9 -18.6 Q0 -13.6 9 -18.6", dark, 2.0).path("M-6 -17.2 L-3.6 -13.6 L-1.6 -16.2 Z M6 -17.2 L3.6 -13.6 L1.6 -16.2 Z", "#FFFFFF")
    doll.put("default", "Head", "body", "giantcrab_body", p)
    for side, s in (("R", -1), ("L", 1)):
        c = red if s < 0 else shade(red, 0.88)
        p = Part()
        for i, (x, y) in enumerate(((40, -1), (34, 1), (27, 2))):
            p.line(f"M{s * (20 - i * 4)} -15 L{s * (x - 6 + i)} {-18 + i * 2} L{s * x} {y}", shade(c, 0.9 - i * 0.08), 4.4)
        doll.put("default", f"Legs_{side}", "legs", f"giantcrab_legs_{side}", p)
        p = Part()
        p.line(f"M{s * 24} -24 Q{s * 42} -26 {s * 38} -42", shade(c, 0.84), 7)
        doll.put("default", f"Claw_{side}", "arm", f"giantcrab_arm_{side}", p)
        p = Part()
        p.path(f"M{s * 34} -40 C{s * 24} -46 {s * 22} -62 {s * 31} -72 C{s * 31} -64 {s * 33} -60 {s * 37} -57 C{s * 39} -63 {s * 42} -68 {s * 48} -70 C{s * 54} -60 {s * 52} -44 {s * 42} -40 "
               f"C{s * 40} -38.6 {s * 36} -38.6 {s * 34} -40 Z", soft(p, c))
        p.oval(s * 30, -54, 2.4, 5, "#FFFFFF", 0.35, turn=12 * s)
        doll.put("default", f"Pinch_{side}", "claw", f"giantcrab_claw_{side}", p)
    doll.save()


def will_o_wisp():
    doll = Doll("willowisp", "animals")
    p = Part()
    for r, o in ((36, 0.10), (29, 0.14), (22, 0.2)):
        p.oval(0, -36, r, r * 1.05, "#9FF7E0", o)
    doll.put("default", "Glow", "glow", "willowisp_glow", p)
    p = Part()
    p.path("M-17 -30 C-18 -42 -10 -48 -9 -58 C-4 -56 -2 -52 -1 -48 C4 -54 4 -64 1 -74 C12 -68 19 -54 18 -38 C20 -40 21 -43 21 -46 C25 -34 20 -15 2 -14 C-9 -14 -16 -20 -17 -30 Z",
           p.gradient("#E6FFF4", "#2FA7B8", (0.2, 0, 0.8, 1), "#7FE9D4"))
    p.path("M-9 -27 C-9 -35 -3 -38 -1 -45 C6 -40 12 -34 11 -26 C10 -19 5 -17 1 -17 C-5 -17 -9 -21 -9 -27 Z", "#FFFFFF", 0.8)
    for x, r in ((-5, 2.6), (4.6, 3)):
        p.oval(x, -30, r, r * 1.4, "#1B4F63").oval(x - 0.8, -31.6, 0.9, 1.1, "#FFFFFF")
    p.path("M-4 -23.4 Q0 -19 4 -23.4 Q0 -21.8 -4 -23.4 Z", "#1B4F63")
    doll.put("default", "Head", "body", "willowisp_body", p)
    for side, x, y in (("R", -20, -26), ("L", 19, -44)):
        p = Part()
        p.oval(x, y, 6, 6, "#9FF7E0", 0.3).oval(x, y, 3, 3, "#E6FFF4")
        doll.put("default", f"Spark_{side}", "spark", f"willowisp_spark_{side}", p)
    doll.save()


def locusts():
    doll = Doll("locusts", "animals")
    wings, body = Part(), Part()
    wings.path("M0 0 C2 -9 10 -14 16 -12 C15 -6 8 0 0 0 Z", "#F4F7DC", 0.8).path("M0 0 C-2 -8 2 -15 8 -17 C9 -10 6 -3 0 0 Z", "#FFFFFF", 0.7)
    body.path("M-10 -1 C-10 -5 -6 -6.4 -2 -5.4 C4 -5 10 -3 14 0.6 C8 3 0 4 -5 3.2 C-8 2.6 -10 1 -10 -1 Z", body.gradient("#C9D65E", "#7A8A2E", (0.2, 0, 0.8, 1)))
    body.line("M2 1.6 L7 -4 L11 5 M-3 3 L-5 6.4 M0 3 L-0.6 6.6", "#6B7828", 1.3).line("M-8 -5 Q-11 -9 -14 -9.6 M-7 -5.4 Q-8.6 -10 -11 -12", "#6B7828", 0.8)
    body.oval(-6.6, -1.8, 1.8, 2.1, "#7A2A26").oval(-7.2, -2.5, 0.6, 0.7, "#FFFFFF")
    # One of the cloud that flies past
    whole = Part()
    whole.path("M0 -2 C6 -14 18 -20 27 -16 C25 -6 13 0 0 -2 Z", "#F4F7DC", 0.85).path("M0 -2 C0 -14 6 -24 15 -27 C17 -16 11 -5 0 -2 Z", "#FFFFFF", 0.8)
    whole.path("M-17 -1 C-17 -8 -10 -10 -3 -8 C7 -8 17 -5 24 1 C14 5 0 7 -8 5.4 C-14 4.4 -17 2 -17 -1 Z", "#8E9C36").path("M-17 -1 C-17 -8 -10 -10 -3 -8 C5 -8 13 -6 19 -3 C8 -4 -6 -5 -17 -1 Z", "#C2CF5A")
    whole.line("M3 3 L11 -7 L18 8 M-5 5 L-8 11 M0 5 L-1 11", "#5F6B24", 2).oval(-11, -3, 3, 3.4, "#7A2A26")
    doll.draw("locust", whole)
    for i in range(1, 7):
        doll.hold(f"Wings{i}", "wings", "locust_wings", wings)
        doll.hold(f"Locust{i}", "body", "locust_body", body)
    doll.save()


if __name__ == "__main__":
    for draw in (giant_crab, will_o_wisp, locusts):
        draw()
