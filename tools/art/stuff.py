"""What island things are made of: thatch, planks, stones, leaves, ropes, flames."""
import math

from brush import along, mix, poly, sample, tone

WOOD, BARK, STONE, GRASS, LEAF, STRAW = "#a66b3f", "#6e4528", "#9aa3a8", "#7db85a", "#4e8a47", "#e0b35c"
SAND, SEA, FOAM, FIRE, GLOW, CORAL, TEAL, CLOTH = "#f0dca8", "#2f9eb8", "#6fd0c8", "#ff9a3d", "#ffd36b", "#f2695c", "#1e7f86", "#fbf0d6"
DUSK = "#2c2340"


def shadow(p, rx, ry=None, x=0, y=None, strength=0.34):
    """The soft ellipse under whatever stands."""
    ry = ry or rx * 0.22
    y = -ry - 1 if y is None else y
    p.soft(x, y, rx, ry, (DUSK, strength), (DUSK, round(strength * 0.85, 2)), (DUSK, 0))


def plank(p, a, b, width, colour=WOOD, grain=True):
    """A board from a to b, lit along its upper edge."""
    (ax, ay), (bx, by) = a, b
    length = math.hypot(bx - ax, by - ay) or 1
    nx, ny = (by - ay) / length * width / 2, (ax - bx) / length * width / 2
    if ny > 0 or (ny == 0 and nx > 0):
        nx, ny = -nx, -ny
    colour = tone(colour, p.pick(-0.07, 0, 0.07))
    way = "v" if abs(ny) > 1.7 * abs(nx) else "h" if abs(nx) > 1.7 * abs(ny) else "d" if nx < 0 else "u"
    p.poly([(ax + nx, ay + ny), (bx + nx, by + ny), (bx - nx, by - ny), (ax - nx, ay - ny)],
           p.box(tone(colour, 0.3), colour, tone(colour, -0.3), way=way), width * 0.35)
    if grain and length > 14:
        t = p.rng.uniform(0.1, 0.3)
        k = p.j(0.35)
        p.line([(ax + (bx - ax) * t + nx * k, ay + (by - ay) * t + ny * k), (ax + (bx - ax) * (t + 0.5) + nx * k, ay + (by - ay) * (t + 0.5) + ny * k)],
               tone(colour, -0.3), 0.8, 0.6)


def lashing(p, x, y, width, colour=STRAW, turns=3):
    """Rope wound around a post."""
    p.lines([[(x - width / 2, y + i * 2.4), (x + width / 2, y + i * 2.4 + 1)] for i in range(turns)], tone(colour, -0.12), 2)
    p.lines([[(x - width / 2, y + i * 2.4 - 0.5), (x, y + i * 2.4)] for i in range(turns)], tone(colour, 0.4), 0.8)


def rope(p, points, width=3, colour="#d8b377"):
    p.line(points, tone(colour, -0.35), width)
    p.line([(x - 0.3, y - 0.5) for x, y in points], colour, width * 0.62)
    mid = sample(points, 6)
    p.lines([[(x - width * 0.25, y - width * 0.22), (x + width * 0.25, y + width * 0.22)] for x, y in mid[::2]], tone(colour, -0.3), 0.7, 0.7)


def thatch(p, left, right, rows=5, sag=8, colour=STRAW, tooth=8, start=0.0, end=1.0, volume=True):
    """Layers of straw between two edges, top to bottom; `sag` bends the rows around a round roof."""
    left, right = sample(left, 6), sample(right, 6)
    straws, shine = [], []
    for row in reversed(range(rows)):
        a, b = start + (end - start) * row / rows, start + (end - start) * min((row + 1.25) / rows, 1 + 0.12 / rows)
        (ax, ay), (bx, by) = along(left, a), along(right, a)
        (cx, cy), (dx, dy) = along(left, b), along(right, b)
        bend = sag * (0.35 + 0.65 * b)
        over = 2.5 if row == rows - 1 else 1
        n = max(3, round((dx - cx) / tooth))
        low = []
        for i in range(n * 2 + 1):
            t = i / (n * 2)
            low.append((cx - over + (dx - cx + 2 * over) * t + p.j(0.8), cy + (dy - cy) * t + bend * math.sin(math.pi * t) + (p.rng.uniform(0.5, 3.4) if i % 2 else -1.2)))
        top = [(bx, by), ((ax + bx) / 2, (ay + by) / 2 + sag * (0.3 + 0.7 * a) * 0.8 - 2), (ax, ay)]
        shade = tone(colour, 0.07 if row % 2 else -0.05)
        p.fill(poly(low + top, 1.8), p.box(tone(shade, 0.32), shade, tone(shade, -0.34), way="v"))
        for _ in range(max(2, n // 2)):
            t, s = p.rng.uniform(0.06, 0.94), p.rng.uniform(0.35, 0.6)
            x0, y0 = ax + (bx - ax) * t, ay + (by - ay) * t + sag * (0.3 + 0.7 * a) * math.sin(math.pi * t)
            x1, y1 = cx + (dx - cx) * t, cy + (dy - cy) * t + bend * math.sin(math.pi * t)
            (shine if p.rng.random() < 0.4 and t < 0.6 else straws).append([(x0 + (x1 - x0) * s, y0 + (y1 - y0) * s), (x0 + (x1 - x0) * 0.9, y0 + (y1 - y0) * 0.9)])
    p.lines(straws, tone(colour, -0.4), 0.9, 0.5)
    p.lines(shine, tone(colour, 0.6), 1, 0.8)
    if volume:
        # One veil over the whole roof: sunlight on the left, dusk on the right.
        edge = [along(left, start + (end - start) * i / 4) for i in range(5)]
        back = [along(right, start + (end - start) * i / 4) for i in range(5)]
        (cx, cy), (dx, dy) = edge[-1], back[-1]
        low = [(cx + (dx - cx) * i / 6, cy + (dy - cy) * i / 6 + sag * math.sin(math.pi * i / 6) - 1) for i in range(1, 6)]
        (ax, ay), (bx, by) = edge[0], back[0]
        top = [(bx + (ax - bx) * i / 4, by + (ay - by) * i / 4 + sag * (0.3 + 0.7 * start) * math.sin(math.pi * i / 4)) for i in range(1, 4)] if bx - ax > 20 else []
        p.fill(poly(edge + low + back[::-1] + top, 2), p.box(("#fff3c8", 0.3), ("#fff3c8", 0.1), (DUSK, 0), (DUSK, 0.16), (DUSK, 0.34), way="h"))


def stone(p, x, y, w, h, colour=STONE, moss=0.0):
    """A rounded rock standing on y."""
    colour = tone(colour, p.pick(-0.07, 0, 0.07))
    n = 7
    turn = p.j(0.3)
    points = []
    for i in range(n):
        a = 2 * math.pi * i / n + turn
        k = 1 + p.j(0.09)
        points.append((x + math.cos(a) * w / 2 * k, y - h / 2 + math.sin(a) * h / 2 * k))
    p.blob(points, p.box(tone(colour, 0.42), colour, tone(colour, -0.38)))
    p.blob([(x - w * 0.3, y - h * 0.62), (x - w * 0.08, y - h * 0.86), (x + w * 0.16, y - h * 0.8), (x - w * 0.06, y - h * 0.68)], tone(colour, 0.65), 0.6)
    if moss:
        p.blob([(x + w * a, y + h * b) for a, b in ((-0.26, -0.93), (0, -1.01), (0.26, -0.92), (0.43, -0.68), (0.31, -0.72), (0.22, -0.56), (0.1, -0.76), (-0.03, -0.68), (-0.1, -0.86))],
               p.box("#a9c860", "#6f9a48"), moss)


def tuft(p, x, y, size=10, colour=GRASS, blades=5):
    for i in range(blades):
        lean = (i - (blades - 1) / 2) / blades
        shade = tone(colour, 0.25 * ((i % 2) * 2 - 1) - 0.08)
        p.brush([(x + lean * size * 0.5, y), (x + lean * size * 0.9, y - size * 0.55), (x + lean * size * 2 + p.j(1), y - size * (1 - abs(lean) * 0.7))],
                [size * 0.2, size * 0.17, 0.3], shade, steps=1)


def leaf(p, x, y, length, width, turn, colour=LEAF, vein=True):
    """Grows from x, y towards `turn` degrees (0 right, -90 up)."""
    a = math.radians(turn)
    ux, uy = math.cos(a), math.sin(a)

    def at(s, t):
        return (x + ux * s * length - uy * t * width, y + uy * s * length + ux * t * width)

    p.blob([at(0, 0), at(0.3, 0.42), at(0.65, 0.4), at(1, 0), at(0.65, -0.4), at(0.3, -0.42)], p.box(tone(colour, 0.35), colour, tone(colour, -0.22)))
    if vein:
        p.line([at(0.08, 0), at(0.86, 0)], tone(colour, 0.5), max(0.6, width * 0.09), 0.7)


def flower(p, x, y, size=5, colour=CORAL, petals=5, heart=GLOW):
    turn = p.j(0.6)
    for i in range(petals):
        a = 2 * math.pi * i / petals + turn
        p.oval(x + math.cos(a) * size * 0.55, y + math.sin(a) * size * 0.5, size * 0.45, size * 0.45, tone(colour, 0.25 if math.sin(a) < 0 else -0.06))
    p.oval(x, y, size * 0.32, size * 0.3, heart)


def scallop(x, y, r, bumps, turn=0.0):
    """A round clump with a leafy rim."""
    points = [(x + math.cos(2 * math.pi * i / bumps + turn) * r, y + math.sin(2 * math.pi * i / bumps + turn) * r * 0.92) for i in range(bumps)]
    bump = r * math.sin(math.pi / bumps) * 1.16
    text = "M%.1f %.1f" % points[0]
    for px, py in points[1:] + points[:1]:
        text += "A%.1f %.1f 0 0 1 %.1f %.1f" % (bump, bump, px, py)
    return text + "z"


def foliage(p, clumps, colour=LEAF, leaves=0):
    """Round clumps (x, y, r) lit at the upper left, with small leaf strokes on them."""
    for x, y, r in clumps:
        p.fill(scallop(x + 1.5, y + 2.5, r, max(7, int(r / 2.7)), p.j(1)), tone(colour, -0.34))
    strokes, shades = [], []
    for x, y, r in clumps:
        p.fill(scallop(x, y, r * 0.97, max(7, int(r / 2.7)), p.j(1)), p.ball(colour, 0.42, 0.2))
        for _ in range(max(3, int(r * r / 55))):
            a, q = p.rng.uniform(0, 6.28), r * math.sqrt(p.rng.random()) * 0.82
            lx, ly = x + math.cos(a) * q, y + math.sin(a) * q * 0.9
            (strokes if math.cos(a) + math.sin(a) < 0.3 else shades).append([(lx - 3, ly + 1), (lx - 0.5, ly - 1.6), (lx + 3, ly + 0.6)])
    p.lines(strokes, tone(colour, 0.62), 1.7, 0.75)
    p.lines(shades, tone(colour, -0.3), 1.7, 0.5)


def flame(p, x, y, height, lean=0.0):
    """A fire's tongue standing on x, y: orange, gold, cream."""
    for k, colour, opacity in ((1, "#f0642e", 0.95), (0.78, FIRE, 1), (0.52, GLOW, 1), (0.28, "#fff3cf", 1)):
        h, w = height * k, height * 0.34 * k
        p.blob([(x, y), (x - w, y - h * 0.2), (x - w * 0.78, y - h * 0.5), (x - w * 0.1 + lean * h, y - h * 0.74), (x + lean * h * 1.5, y - h),
                (x + w * 0.42 + lean * h * 0.6, y - h * 0.62), (x + w * 0.9, y - h * 0.42), (x + w * 0.86, y - h * 0.12)], colour, opacity)


def glow(p, x, y, r, colour=GLOW, strength=0.5):
    p.soft(x, y, r, r, *((colour, round(strength * k, 3)) for k in (1, 0.7, 0.4, 0.16, 0)))


def pot(p, x, y, w, h, colour="#c9764a", band=CLOTH):
    """A clay jar standing on x, y."""
    p.blob([(x - w * 0.28, y), (x - w * 0.5, y - h * 0.4), (x - w * 0.42, y - h * 0.72), (x - w * 0.22, y - h * 0.88), (x + w * 0.22, y - h * 0.88),
            (x + w * 0.42, y - h * 0.72), (x + w * 0.5, y - h * 0.4), (x + w * 0.28, y)], p.lin(x - w / 2, 0, x + w / 2, 0, tone(colour, 0.3), colour, tone(colour, -0.35)))
    if band:
        p.line([(x - w * 0.47, y - h * 0.48), (x, y - h * 0.42), (x + w * 0.47, y - h * 0.48)], band, max(1, h * 0.08), 0.75)
    p.oval(x, y - h * 0.9, w * 0.27, h * 0.1, tone(colour, 0.2))
    p.oval(x, y - h * 0.89, w * 0.19, h * 0.06, tone(colour, -0.7))


def basket(p, x, y, w, h, colour="#c8924e"):
    p.poly([(x - w * 0.5, y - h), (x + w * 0.5, y - h), (x + w * 0.4, y), (x - w * 0.4, y)], p.lin(x - w / 2, 0, x + w / 2, 0, tone(colour, 0.3), colour, tone(colour, -0.35)), h * 0.25)
    rows = max(2, int(h / 5))
    weave = []
    for r in range(rows):
        yy = y - h * (r + 0.5) / rows
        half = w * (0.4 + 0.1 * (r + 0.5) / rows) - 1.5
        n = max(3, int(half / 3))
        for i in range(n):
            if (i + r) % 2:
                xx = x - half + (2 * half) * (i + 0.5) / n
                weave.append([(xx - half / n * 0.7, yy), (xx + half / n * 0.7, yy)])
    p.lines(weave, tone(colour, -0.35), 1.3, 0.6)
    p.line([(x - w * 0.5, y - h), (x, y - h + 1.5), (x + w * 0.5, y - h)], tone(colour, 0.3), 2.4)
