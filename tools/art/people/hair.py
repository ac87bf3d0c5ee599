"""Hair in greys that take their colour from the skin table: what lies over the face's frame, behind it, and seen from behind."""
from svg import Part

STRAND, SHINE = "#8D7F86", "#FFFFFF"


def _fill(p):
    return p.gradient("#F2E9EB", "#A2939A", (0.2, 0, 0.85, 1), "#DACFD2")


def _curls(p, fill, spots):
    for x, y, r in spots:
        p.oval(x, y, r, r, fill)
    for x, y, r in spots[::2]:
        p.line(f"M{x - r * 0.5:.1f} {y - r * 0.1:.1f} Q{x - r * 0.2:.1f} {y - r * 0.7:.1f} {x + r * 0.4:.1f} {y - r * 0.4:.1f}", SHINE, 0.9, 0.45)


FULL_BACK = ("M-18.4 -47 C-20 -61 -11.5 -70 0 -70 C11.5 -70 20 -61 18.6 -47 C17.6 -41 13 -37.4 9 -37 C5 -39 3 -36.4 0 -36.6 "
             "C-3 -36.4 -6 -39 -9 -37 C-13 -37.4 -17.6 -41 -18.4 -47 Z")
CAP_BACK = ("M-17 -50.6 C-18.6 -62 -11.5 -70 0 -70 C11.5 -70 18.6 -62 17 -50.6 C16 -46 13 -43 9.4 -41.4 C6 -40 3 -41 0 -39.8 "
            "C-3 -41 -6 -40 -9.4 -41.4 C-13 -43 -16 -46 -17 -50.6 Z")


def _whorl(p, low):
    """Strands that fall from the crown to `low`, and the light on them."""
    p.line(f"M1 -64 Q-8 -58 -6.6 {low} M1 -64 Q-14 -60 -13.4 {low + 3} M1 -64 Q2.6 -54 0.4 {low} M1 -64 Q10 -58 7.4 {low} M1 -64 Q15 -60 13.8 {low + 3}", STRAND, 1.1, 0.6)
    p.line("M-13.6 -55.6 Q-10 -59.8 -5 -60.6 M6.4 -60.6 Q10 -59.6 12.4 -57", SHINE, 1.8, 0.55)


def _cropped(p, fill):
    """Short hair seen from behind: tufts that end at the neck."""
    p.path("M-18.4 -47 C-20 -61 -11.5 -70 0 -70 C11.5 -70 20 -61 18.6 -47 C18 -43 16.4 -40 14 -37.6 Q13 -39.4 11.6 -40 Q10.6 -37 8 -35.6 Q7 -38 5.4 -39 "
           "Q4 -36.4 1.4 -35 Q0 -37.6 -1.6 -38.6 Q-3.4 -36 -6.2 -35 Q-7 -37.6 -8.6 -39 Q-10 -37.2 -12 -36.6 Q-12.8 -38.8 -14 -39.8 C-16.6 -41.6 -18 -44 -18.4 -47 Z", fill)
    p.line("M1.6 -63.6 Q-5 -62.4 -8.4 -56 M2 -63 Q8.6 -60.6 10 -53.6 M-13.6 -53 Q-14.2 -47.6 -11.8 -43 M-5.4 -53 Q-6.4 -46 -4.2 -41 M3.4 -54 Q4.4 -47 3.2 -41.6 M12.6 -49 Q12.8 -45.6 11.4 -42.6",
           STRAND, 1.2, 0.5)
    p.line("M-14 -57 Q-10 -64.6 -3.4 -66", SHINE, 1.9, 0.55)


def _cap(p, fill):
    """Hair seen from behind that is drawn up: ears and neck are bare."""
    p.path(CAP_BACK, fill)
    p.line("M-10.4 -43 Q-12 -53 -4 -63 M-3.4 -41.4 Q-4.4 -52 -0.6 -63 M4.4 -41.4 Q5.4 -52 2.4 -63 M11 -43.4 Q12 -54 5.4 -63", STRAND, 1, 0.4)
    p.line("M-13.6 -57 Q-10 -64.6 -3.4 -66", SHINE, 1.9, 0.55)


def short():
    front, back = Part(), Part()
    f = _fill(front)
    front.path("M-18.6 -50.5 C-20 -62.5 -11.5 -70.4 0 -70.4 C11.5 -70.4 20 -62.5 18.4 -48.4 C18 -45.4 16.2 -45 15.6 -47 "
               "C15.4 -51.5 14 -55 11.6 -57.4 C7 -55.6 -1.6 -55.4 -6.6 -60 C-9 -56.6 -13.6 -55 -16.4 -54.8 C-16.8 -52.6 -16.9 -50.6 -17 -48.6 "
               "C-17.8 -48 -18.5 -49 -18.6 -50.5 Z", f)
    front.line("M-6.6 -60 Q-3 -63 -2.6 -66.4 M4 -57 Q9 -60.6 9.4 -65", STRAND, 0.9, 0.4)
    front.line("M-14 -61 Q-10 -67 -3 -67.8", SHINE, 1.8, 0.55)
    _cropped(back, _fill(back))
    return {"front": front, "back": back}


def tuft():
    front, back = Part(), Part()
    f = _fill(front)
    front.path("M-18 -51 C-19 -58 -17 -62 -14.6 -64.4 C-15.4 -67 -15 -69.6 -14 -71 C-11.6 -69.8 -10 -68.8 -8.6 -67.6 C-8 -71 -5.6 -74 -3 -75 "
               "C-2.4 -72.4 -1.6 -70.6 -0.6 -69 C2 -72 5.4 -73.6 8.6 -73.4 C7.8 -71 7.8 -69.4 8.2 -67.8 C11 -68.8 13.6 -68.6 15.4 -67.4 "
               "C13.8 -66 13.8 -64.8 14.2 -63.6 C18.4 -59.4 19 -53 18.2 -48.6 C17.4 -46 16.2 -46 15.6 -47.6 C15.6 -52 13.6 -56 11 -58.6 "
               "C8 -56.4 5.6 -56.4 3.8 -57.4 C1.4 -55.8 -1.4 -56.2 -3 -58 C-5.6 -56 -8.2 -56.4 -9.8 -57.8 C-12 -55.8 -14.4 -55.2 -16.4 -55 C-17 -53 -17.2 -51 -17.4 -49 Z", f)
    front.line("M-13 -62 Q-10 -66 -5 -67", SHINE, 1.8, 0.55)
    fb = _fill(back)
    back.path("M-14.6 -64 C-15.4 -67 -15 -69.6 -14 -71 C-11.6 -69.8 -10 -68.8 -8.6 -67.6 C-8 -71 -5.6 -74 -3 -75 C-2.4 -72.4 -1.6 -70.6 -0.6 -69 "
              "C2 -72 5.4 -73.6 8.6 -73.4 C7.8 -71 7.8 -69.4 8.2 -67.8 C11 -68.8 13.6 -68.6 15.4 -67.4 C13.8 -66 13.8 -64.8 14.2 -63.6 L0 -58 Z", fb)
    _cropped(back, fb)
    return {"front": front, "back": back}


def curly():
    front, back, behind = Part(), Part(), Part()
    f = _fill(front)
    _curls(front, f, [(-16, -56, 4.6), (-13.6, -62.4, 5.2), (-8, -67.4, 5.4), (-1, -69.4, 5.6), (6.4, -67.8, 5.6), (12.8, -63, 5.4), (16.6, -56.4, 4.8),
                      (17, -50, 3.6), (-9, -60.6, 4.6), (-2.4, -62.4, 5.2), (5, -61.8, 5), (10.6, -58.4, 3.8)])
    fb = _fill(back)
    back.path(FULL_BACK, fb)
    _curls(back, fb, [(-16.6, -46, 4.4), (-17, -53, 4.6), (-14.4, -61, 5.2), (-8, -67, 5.4), (0, -69, 5.6), (8, -67, 5.4), (14.4, -61, 5.2), (17, -53, 4.6),
                      (16.6, -46, 4.4), (-10, -40.6, 4.4), (-3, -38.8, 4.2), (4, -38.8, 4.2), (11, -41, 4.4), (-7, -56, 5), (4, -58, 5), (0, -48, 5)])
    return {"front": front, "back": back}


def topknot():
    front, back = Part(), Part()
    for p in (front, back):
        f = _fill(p)
        p.oval(3, -73, 5.4, 4.8, f)
        p.line("M0 -74.6 Q2.4 -77 5.4 -75.6", SHINE, 1.2, 0.5)
    front.path("M-18 -51 C-19.4 -62 -11.6 -69.6 0 -69.6 C11.6 -69.6 19.4 -62 18 -49 C17.4 -46.4 16.2 -46.4 15.6 -48 C15.2 -55 10 -60.4 1 -60.6 "
               "C-7 -60.8 -13.6 -58.6 -16.4 -53.4 C-16.8 -52 -17 -50.6 -17.2 -49.2 Z", f"url(#g0)")
    front.line("M-10 -61.4 Q-4 -66 2 -69 M10 -59.8 Q8 -65 4 -69", STRAND, 0.9, 0.4)
    front.oval(3, -69.2, 3.8, 1.5, "#F2695C")
    _cap(back, "url(#g0)")
    back.oval(3, -69.2, 3.8, 1.5, "#F2695C")
    return {"front": front, "back": back}


FRINGE = ("M-18.8 -47 C-21 -62 -12 -71 0 -71 C12.4 -71 21 -62 19 -46 C18.6 -43.4 17 -43 16.4 -45 C16.6 -52 14 -57.4 9.4 -61 "
          "C4 -56.4 -6 -54.6 -16 -55.4 C-16.8 -52.8 -17.2 -50 -17.2 -47.4 C-17.4 -45.6 -18.6 -45.6 -18.8 -47 Z")


def _fringe(p):
    f = _fill(p)
    p.path(FRINGE, f)
    p.line("M9.4 -61 Q8.4 -66 4 -69 M2 -57.6 Q5 -61 5 -65", STRAND, 0.9, 0.4)
    p.line("M-15 -60 Q-11 -67 -3 -68.4", SHINE, 2, 0.55)


def _long_back(p):
    """Parted in the middle, each half in locks that end between the shoulders: the arms stay to be seen."""
    f = _fill(p)
    p.path("M-18.4 -50 C-20.2 -62 -12 -70.8 0 -70.8 C12 -70.8 20.2 -62 18.4 -50 C19.4 -43 17.4 -37.6 14.4 -33 C13.6 -30 12 -27.4 9.4 -25.4 "
           "C9.2 -27 8.8 -28 8 -29 C7.4 -26 6 -23.6 3.6 -21.8 C3 -24 2 -26 0.4 -27.4 C-0.4 -25 -2 -23 -4.4 -21.6 C-5 -24 -5.6 -26 -7 -28 "
           "C-7.6 -26.8 -8.4 -25.8 -9.8 -25 C-12 -27.4 -13.6 -30 -14.4 -33 C-17.4 -37.6 -19.4 -43 -18.4 -50 Z", f)
    # The locks that lie deeper, then the strands that part them.
    p.path("M0.3 -60 C-5 -52 -6.4 -40 -2.6 -26 C-1.6 -25.6 -0.6 -26.4 0.4 -27.4 C1.6 -26.4 2.4 -25.4 3 -24.2 C6.4 -38 5.4 -52 0.3 -60 Z", STRAND, 0.4)
    p.line("M0.2 -60 C-9 -55 -13.4 -44 -8 -27.4 M0.2 -60 C9 -55 13.4 -44 8.6 -28 M-2 -65 C-12 -60.6 -17 -50 -14 -35 M2 -65 C12 -60.6 17 -50 14 -35", STRAND, 1.2, 0.65)
    p.line("M0.2 -70.4 L0.2 -59", STRAND, 1.5, 0.9)
    p.line("M-14.6 -56.4 Q-10.4 -61.4 -4.6 -62.4 M5.4 -62.2 Q9.4 -61.2 12.4 -58.4", SHINE, 2, 0.6)


def long():
    front, behind, back = Part(), Part(), Part()
    _fringe(front)
    f = _fill(behind)
    behind.path("M-17 -56 C-21 -48 -20 -38 -17 -31 C-14 -29 -11 -30 -10 -33 L10 -33 C12 -27 17 -25 21 -27.6 C22.6 -34 22 -47 18.4 -57 Z", f)
    behind.line("M16.6 -46 Q18.6 -36 17.4 -28.4 M-16.6 -46 Q-18 -38 -15.6 -32", STRAND, 1, 0.45)
    _long_back(back)
    return {"front": front, "behind": behind, "back": back}


def chignon():
    """Tied up at the neck, where every hat leaves room for it."""
    front, back, behind = Part(), Part(), Part()
    f = _fill(front)
    front.path(FRINGE, f)
    front.line("M9.4 -61 Q8.4 -66 4 -69 M2 -57.6 Q5 -61 5 -65", STRAND, 0.9, 0.4)
    front.line("M-15 -60 Q-11 -67 -3 -68.4", SHINE, 2, 0.55)
    b = _fill(behind)
    behind.line("M12.6 -35.4 L26.4 -50.4", "#B98A55", 1.6)
    behind.oval(26.4, -50.4, 1.7, 1.7, "#F2695C")
    behind.oval(18.8, -43, 7.6, 7, b)
    behind.line("M17.4 -47.4 Q23.8 -47.6 23.4 -41.6 M17 -38.4 Q21 -38 21.8 -41.4", STRAND, 1, 0.45)
    fb = _fill(back)
    _cap(back, fb)
    back.line("M-11 -34.6 L10.6 -50.6", "#B98A55", 1.6)
    back.oval(10.6, -50.6, 1.7, 1.7, "#F2695C")
    back.oval(0, -42.4, 7.8, 7, fb)
    back.line("M-4.6 -44 Q-2 -48.6 3.4 -46.4 Q6 -43.6 3.4 -40 M-3.4 -39.4 Q0 -37.4 2 -40.4", STRAND, 1, 0.5)
    return {"front": front, "behind": behind, "back": back}


def _braid(p, f, x, y, lean):
    for i in range(4):
        p.oval(x + lean * i, y + i * 4.6, 3.6 - i * 0.35, 3.1, f, turn=20 if i % 2 else -20)
    p.oval(x + lean * 3.7, y + 17.2, 1.9, 1.5, "#F2695C")
    p.path(f"M{x + lean * 3.7 - 1.6} {y + 18} L{x + lean * 4} {y + 22.4} L{x + lean * 3.7 + 1.8} {y + 18} Z", f)


def braids():
    front, back, behind = Part(), Part(), Part()
    _fringe(front)
    _braid(front, "url(#g0)", 16.8, -43.4, 0.7)
    f = _fill(behind)
    _braid(behind, f, -16.4, -43.4, -0.5)
    fb = _fill(back)
    _cap(back, fb)
    _braid(back, fb, 15.4, -43, 0.5)
    _braid(back, fb, -15.4, -43, -0.5)
    back.line("M0 -68 L0 -40", STRAND, 1.1, 0.5)
    return {"front": front, "behind": behind, "back": back}


def bob():
    front, back, behind = Part(), Part(), Part()
    f = _fill(front)
    front.path("M-19.4 -46 C-22 -62 -12.4 -71.4 0 -71.4 C12.6 -71.4 22 -62 20.4 -42 C19.6 -36.4 15.4 -35.6 13.6 -38 C15.4 -44 15.6 -50 13.8 -55.4 "
               "C8 -54.4 -9 -54.4 -15.8 -55.4 C-16.6 -51.4 -16.8 -47.4 -16.2 -43.4 C-17.4 -41.6 -19 -42.8 -19.4 -46 Z", f)
    front.line("M-8 -55 Q-8 -60 -5 -64 M0 -55 Q0.6 -60 2 -64 M8 -55.4 Q9 -60 8 -64", STRAND, 0.9, 0.4)
    front.line("M-15.4 -61 Q-11 -67.4 -3 -68.8", SHINE, 2.2, 0.55)
    b = _fill(behind)
    behind.path("M-17 -56 C-20.4 -48 -20 -41 -17.4 -37 C-10 -33.6 10 -33.4 18 -36.6 C21 -42 20.6 -50 18 -57 Z", b)
    fb = _fill(back)
    # The tips fall apart a little, or it would be a helmet.
    back.path("M-19.4 -45 C-21.4 -61 -12.4 -71.4 0 -71.4 C12.4 -71.4 21.4 -61 19.8 -45 C19.4 -39 17.6 -35.6 14.4 -33.6 C13.8 -35 13 -36 12 -36.6 C11 -34.4 9 -33 6.4 -32.4 "
              "C6 -34 5 -35.2 4 -36 C3 -34 1 -32.6 -1.4 -32.4 C-2 -34 -2.8 -35.2 -4 -36 C-5 -34 -7 -32.6 -9.4 -32.6 C-9.8 -34 -10.6 -35.4 -11.6 -36.2 C-12.4 -35 -13.2 -34.2 -14.4 -33.8 C-17.6 -35.6 -19 -39 -19.4 -45 Z", fb)
    _whorl(back, -38)
    return {"front": front, "behind": behind, "back": back}


def ponytail():
    front, back, behind = Part(), Part(), Part()
    _fringe(front)
    f = _fill(behind)
    behind.path("M10 -69 C18 -74 27 -70 27.6 -60 C28.2 -51 24 -46.6 25.6 -39.6 C19 -41.4 16.4 -48 18 -55 C18.6 -60 15.6 -62 11 -62 Z", f)
    behind.line("M15 -67 Q24 -66 22.6 -56 Q21 -48 23 -43", STRAND, 1, 0.45)
    behind.oval(13.6, -66.4, 2.6, 3.6, "#F2695C", turn=-40)
    fb = _fill(back)
    _cap(back, fb)
    back.path("M-3 -66 C-9 -58 -8 -50 -6 -44 C-5 -38 -6 -34 -3 -29 C3 -31.6 8 -38 7 -46 C6.4 -54 7 -60 3 -66 Z", fb)
    back.line("M0 -62 Q-3.6 -50 -0.6 -36", STRAND, 1, 0.45)
    back.oval(0, -65, 4.2, 2.2, "#F2695C")
    return {"front": front, "behind": behind, "back": back}


def mane():
    """A big cloud of curls."""
    front, back, behind = Part(), Part(), Part()
    f = _fill(front)
    _curls(front, f, [(-15.6, -57, 4.6), (-14, -64, 5.8), (-8, -69.6, 6.2), (0, -72, 6.4), (8.4, -70.4, 6.4), (15, -65, 6.2), (18.6, -57, 5.4),
                      (-8, -61.6, 5), (-1.4, -63, 5.4), (6, -62.4, 5.2), (12, -59, 4.6), (18.8, -49.6, 4.2)])
    b = _fill(behind)
    _curls(behind, b, [(-17, -50, 5.6), (-17.6, -42, 5.4), (-14, -36, 5), (20, -50, 6.4), (21, -42, 6.2), (17.6, -35, 5.8), (10, -34, 5), (-6, -34, 4)])
    fb = _fill(back)
    back.path(FULL_BACK, fb)
    _curls(back, fb, [(-19, -50, 6), (-18.6, -42, 5.8), (-14, -64, 6), (-8, -69.6, 6.2), (0, -72, 6.4), (8, -69.6, 6.2), (14, -64, 6), (19, -50, 6), (18.6, -42, 5.8),
                      (17, -57, 6), (-17, -57, 6), (-12, -36, 5.6), (-4, -34, 5.6), (4, -34, 5.6), (12, -36, 5.6), (-7, -56, 6), (5, -58, 6), (0, -46, 6), (9, -47, 6), (-9, -46, 6)])
    return {"front": front, "behind": behind, "back": back}


STYLES = {f.__name__: f for f in (short, tuft, curly, topknot, long, chignon, braids, bob, ponytail, mane)}
