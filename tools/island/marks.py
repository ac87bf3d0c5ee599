"""Small things strewn over the ground, as relative path data around a point, and where they lie."""
import random

import geography as geo


def dot(rx, ry=None):
    ry = rx if ry is None else ry
    return f"m{-rx:g} 0a{rx:g} {ry:g} 0 1 0 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 0 {-2 * rx:g} 0z"


def stone(rng, size):
    w, h = size * rng.uniform(.8, 1.2), size * rng.uniform(.55, .8)
    return f"m{-w:.0f} 0q{w * .1:.0f}{-h * 1.2:.0f} {w:.0f}{-h * 1.2:.0f}q{w * 1.1:.0f} {h * .2:.0f} {w:.0f} {h * 1.2:.0f}q{-w * .2:.0f} {h * .7:.0f} {-w:.0f} {h * .7:.0f}q{-w:.0f} 0 {-w:.0f} {-h * .7:.0f}z"


def blade(rng, size, lean):
    """One blade of grass that bends to a side."""
    w = max(1.6, size * .16)
    return f"q{lean * .1:.1f} {-size * .6:.1f} {lean:.1f} {-size:.1f}q{-lean * .2 + w:.1f} {size * .5:.1f} {w - lean:.1f} {size:.1f}z"


def tuft(rng, size):
    lean = size * .45
    return blade(rng, size * .8, -lean) + f"m{size * .12:.1f} 0" + blade(rng, size, rng.uniform(-2, 2)) + f"m{size * .12:.1f} 0" + blade(rng, size * .75, lean)


def leafy(rng, size):
    """A low plant with broad leaves."""
    s = size
    return (f"q{-s:.0f} {-s * .2:.0f} {-s * 1.3:.0f} {-s * .9:.0f}q{s:.0f} {-s * .1:.0f} {s * 1.3:.0f} {s * .9:.0f}"
            f"q{-s * .5:.0f} {-s * .9:.0f} {s * .1:.0f} {-s * 1.5:.0f}q{s * .5:.0f} {s * .7:.0f} {-s * .1:.0f} {s * 1.5:.0f}"
            f"q{s * .3:.0f} {-s * .8:.0f} {s * 1.3:.0f} {-s * .9:.0f}q{-s * .3:.0f} {s * .8:.0f} {-s * 1.3:.0f} {s * .9:.0f}z")


STAR = "m0-7q1 5 6 5-5 1-3 7-3-3-6 0 1-6-4-7 6 0 7-5z"
SHELL = "q-6-2-5-7 5-5 10 0 1 5-5 7z"


def strew(seed, count, allowed, apart=0, low=200, high=2130):
    """Random places for which `allowed` holds, some distance apart."""
    rng = random.Random(seed)
    places, cells = [], {}
    size = max(apart, 1)
    for _ in range(count * 14):
        if len(places) == count:
            break
        x, y = rng.uniform(0, geo.WIDTH), rng.uniform(low, high)
        cell = (int(x / size), int(y / size))
        near = (p for i in (-1, 0, 1) for j in (-1, 0, 1) for p in cells.get((cell[0] + i, cell[1] + j), ()))
        if apart and any((x - px) ** 2 + (y - py) ** 2 < apart * apart for px, py in near):
            continue
        if allowed(x, y):
            places.append((x, y))
            cells.setdefault(cell, []).append((x, y))
    return places


def clusters(seed, count, each, spread, allowed, apart):
    """Places in loose groups, which look grown instead of strewn."""
    rng = random.Random(seed)
    result = []
    for x, y in strew(seed, count, allowed, apart):
        for _ in range(rng.randint(*each)):
            px, py = x + rng.gauss(0, spread), y + rng.gauss(0, spread * .6)
            if allowed(px, py):
                result.append((px, py))
    return result
