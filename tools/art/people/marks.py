"""Small signs beside the head that still tell a mood from far away. They read the same when mirrored."""
from svg import Part


def _bubbles(sizes):
    p = Part()
    for x, y, r in sizes:
        p.oval(x, y, r, r, "#FFFFFF", 0.85).oval(x - r * 0.3, y - r * 0.3, r * 0.3, r * 0.25, "#BFE6F2")
    return p


def _note(p, x, y, colour):
    p.oval(x, y, 2.5, 1.9, colour, turn=-20).line(f"M{x + 2} {y - 0.4} L{x + 2} {y - 8} Q{x + 5} {y - 7} {x + 5} {y - 4}", colour, 1.4)


def _heart(p, x, y, s, colour="#F2695C"):
    p.path(f"M{x} {y + 3 * s} C{x - 5 * s} {y - 0.6 * s} {x - 3.4 * s} {y - 4 * s} {x} {y - 1.4 * s} C{x + 3.4 * s} {y - 4 * s} {x + 5 * s} {y - 0.6 * s} {x} {y + 3 * s} Z", colour)
    p.oval(x - 1.5 * s, y - 1.2 * s, 0.8 * s, 0.6 * s, "#FFFFFF", 0.7)


def _star(p, x, y, r, colour="#FFE27A"):
    q = r * 0.28
    p.path(f"M{x} {y - r} Q{x + q} {y - q} {x + r} {y} Q{x + q} {y + q} {x} {y + r} Q{x - q} {y + q} {x - r} {y} Q{x - q} {y - q} {x} {y - r} Z", colour)


def marks():
    out = {
        "sleep1": _bubbles([(-4, 4, 1.8)]),
        "sleep2": _bubbles([(-4, 4, 1.8), (0, 0, 2.8)]),
        "sleep3": _bubbles([(-4, 4, 1.8), (0, 0, 2.8), (6, -6, 4)]),
    }
    out["suds"] = _bubbles([(-36, 40, 2.6), (-32, 36, 3.2), (-27, 39, 2.2), (-38, 34, 1.6), (-29, 31, 1.8)])
    p = out["notes1"] = Part()
    _note(p, -2, 2, "#2B6F86")
    p = out["notes2"] = Part()
    _note(p, 3, -3, "#F2695C")
    _note(p, -5, 4, "#2B6F86")
    p = out["heart1"] = Part()
    _heart(p, 0, 0, 1.3)
    p = out["heart2"] = Part()
    _heart(p, 0, -3, 1.7)
    _heart(p, 6, 4, 0.9, "#FF9A8E")
    p = out["sweat"] = Part()
    for x, y, s in ((-2, 0, 1.0), (4, 5, 0.8), (5, -4, 0.7)):
        p.path(f"M{x + 3 * s} {y - 3 * s} C{x + 2.6 * s} {y + 1.6 * s} {x} {y + 2.8 * s} {x - 1.4 * s} {y + 1.4 * s} C{x - 2.4 * s} {y} {x - 0.6 * s} {y - 2 * s} {x + 3 * s} {y - 3 * s} Z", "#7CCBEA")
    p = out["puff"] = Part()
    for x, y, r in ((-42, 25, 2.8), (-47, 22, 4.2), (-48, 28, 3.4)):
        p.oval(x, y, r, r, "#E9F0D8", 0.85)
    p = out["anger"] = Part()
    for d in ("M-4 -1 Q-1 -1 -1 -4", "M1 -4 Q1 -1 4 -1", "M4 1 Q1 1 1 4", "M-1 4 Q-1 1 -4 1"):
        p.line(d, "#E2473A", 1.8)
    p = out["dizzy"] = Part()
    _star(p, -2, 0, 4)
    _star(p, 5, -4, 3)
    p = out["sparkle1"] = Part()
    _star(p, -34, 26, 3, "#BFF2D8")
    _star(p, -44, 34, 4.2, "#FFF6C8")
    p = out["sparkle2"] = Part()
    _star(p, -46, 28, 3.2, "#FFF6C8")
    _star(p, -38, 44, 4.6, "#BFF2D8")
    return out
