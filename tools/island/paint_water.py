"""Sea, surf, river, stream, pond and falls."""
import random
from functools import cache

import geography as geo
from marks import dot, stone
from shapes import distance_to, inside, offset, ragged, smooth


def sea(canvas):
    """The water under everything: soft, so a small picture drawn large will do."""
    tint = canvas.gradient(((0, "#BFE9E0", 1), (.05, "#8FDAD6", 1), (.16, "#57BFC9", 1), (.5, "#3BAABF", 1), (1, "#2A92AF", 1)), 0, geo.HORIZON, 0, 0)
    canvas.sharp([canvas.view(0)[:2], (canvas.right, canvas.bottom), (canvas.right, canvas.top), (canvas.left, canvas.top)], tint)
    rng = random.Random(4)
    for _ in range(34):
        canvas.soft(rng.uniform(0, geo.WIDTH), rng.uniform(0, geo.HORIZON), rng.uniform(120, 300), rng.uniform(50, 120), rng.choice(("#1F86A6", "#5CC6CC")), .28)
    for width in range(320, 20, -20):
        canvas.stroke(geo.COAST, "#A4E8DC", width, .05 + .05 * (1 - width / 320), closed=True)
    for x, y, wide in REEFS:
        canvas.soft(x, y, wide * 1.5, wide * .6, "#17708F", .5)


def dashes(seed, line, length, gap, closed=True):
    """Cuts a line into strokes of varying length."""
    rng = random.Random(seed)
    result, i = [], 0
    while i < len(line) - 2:
        count = rng.randint(*length)
        result.append(line[i:i + count])
        i += count + rng.randint(*gap)
    return [run for run in result if len(run) > 1]


@cache
def ripples():
    """Short crests in open water."""
    rng = random.Random(8)
    result = []
    for _ in range(900):
        x, y = rng.uniform(0, geo.WIDTH), rng.uniform(0, 2280)
        if inside(geo.COAST, x, y) or distance_to(geo.COAST, x, y) < 60:
            continue
        wide = rng.uniform(9, 26) * (.5 + .5 * min(1, (2400 - y) / 1400))
        result.append(((x, y), (x + wide * .5, y + wide * .16), (x + wide, y)))
        if len(result) == 230:
            break
    return result


# Rocks that look out of the sea, and a sandbank too small to live on: (x, y, size).
SKERRIES = ((1870, 262, 26), (1902, 246, 17), (1836, 240, 12), (236, 196, 20), (262, 180, 13), (1966, 1180, 14), (20, 930, 18), (48, 912, 11), (2010, 620, 15), (470, 170, 10))
REEFS = ((640, 150, 90), (1330, 96, 120), (1720, 230, 80), (60, 560, 80), (230, 470, 60), (930, 70, 80), (1990, 900, 60), (330, 240, 70))
ISLET = (118, 330, 92, 40)


def reefs(canvas):
    """Dark weed and bright coral under the water, and small fish over it."""
    rng = random.Random(44)
    for x, y, wide in REEFS:
        weed = [(x + rng.gauss(0, wide * .5), y + rng.gauss(0, wide * .18), dot(rng.randint(5, 13), rng.randint(3, 7))) for _ in range(16)]
        canvas.marks(weed[:8], "#2A8C9C", .55)
        canvas.marks(weed[8:12], "#E98F8A", .4)
        canvas.marks(weed[12:], "#F2C27E", .35)
        fish = [(x + rng.gauss(0, wide * .6), y + rng.gauss(0, wide * .25), "q5-4 10 0l4-3v6l-4-3q-5 4-10 0z") for _ in range(5)]
        canvas.marks(fish, "#0F5F7E", .55)


def skerries(canvas):
    x, y, rx, ry = ISLET
    if canvas.near(x, y, 160):
        bank = ragged(smooth([(x - rx, y), (x - rx * .4, y - ry), (x + rx * .5, y - ry * .8), (x + rx, y + 4), (x + rx * .4, y + ry), (x - rx * .5, y + ry * .8)], step=12), 4, 3, wave=2)
        canvas.soft(x, y, rx * 2, ry * 2.6, "#A4E8DC", .8)
        for distance, colour, seen in ((-14, "#FFFFFF", .35), (-5, "#FFFFFF", .9), (0, "#CDB27B", 1), (6, "#E6CE97", 1), (13, "#F5E5B8", 1)):
            canvas.fill(offset(bank, distance), colour, seen)
    shown = [(x, y, size) for x, y, size in SKERRIES if canvas.near(x, y, 60)]
    rng = random.Random(2)
    canvas.marks([(x, y - size * .5, dot(round(size * 1.9), round(size * .8))) for x, y, size in shown], "#FFFFFF", .35)
    canvas.marks([(x, y - size * .45, dot(round(size * 1.4), round(size * .55))) for x, y, size in shown], "#FFFFFF", .85)
    canvas.marks([(x, y, stone(rng, size)) for x, y, size in shown], "#7C878C")
    canvas.marks([(x - size * .2, y + size * .3, stone(rng, size * .6)) for x, y, size in shown], "#A8B1B4")
    canvas.marks([(x - size * .2, y + size * .8, dot(round(size * .4), round(size * .2))) for x, y, size in shown], "#8CC765")


def surf(canvas):
    reefs(canvas)
    skerries(canvas)
    canvas.strokes(ripples()[::2], "#D8F4EE", 2, .5)
    canvas.strokes(ripples()[1::2], "#1F86A6", 2, .25)
    for distance, width, opacity, seed in ((-52, 2, .35, 3), (-30, 2.6, .55, 2)):
        line = ragged(offset(geo.COAST, distance), 6, seed + 60, wave=3)
        canvas.strokes(dashes(seed, line, (5, 15), (2, 7)), "#FFFFFF", width, opacity)
    canvas.fill(ragged(offset(geo.COAST, -9), 4, 77, wave=2), "#FFFFFF", .5)
    canvas.fill(ragged(offset(geo.COAST, -5), 3, 78, wave=2), "#FFFFFF", .9)


def between(outer, inner):
    """The ring between two closed lines, as one outline with a seam."""
    return outer + outer[:1] + inner[:1] + inner[::-1]


def tide(canvas):
    """The sea that has climbed the beach, to be laid over the ground."""
    coast = offset(geo.COAST, -16)
    canvas.sharp(between(coast, offset(geo.TIDE, 16)), "#A98A58", .28)
    canvas.sharp(between(coast, offset(geo.TIDE, 7)), "#8F734A", .35)
    canvas.sharp(between(coast, geo.TIDE), "#7AD0CC", .93)
    canvas.sharp(between(coast, offset(geo.TIDE, -16)), "#5CC0C8", .7)
    canvas.sharp(between(coast, offset(geo.TIDE, -44)), "#44AFC1", .6)
    # As long as the beach is wide; where the tide meets the old shore nothing is to be seen of it.
    start = max(range(len(geo.TIDE)), key=lambda i: geo.TIDE[i][1])
    turned = geo.TIDE[start:] + geo.TIDE[:start]
    front = [point for point in turned if point[1] < geo.TIDE_END - 30]
    canvas.stroke(offset(front, -2, closed=False), "#FFFFFF", 13, .5)
    canvas.stroke(front, "#FFFFFF", 7, .95)
    for away, width, seen, seed in ((-20, 3.4, .75, 5), (-38, 2.8, .6, 6), (-58, 2.4, .5, 7)):
        line = ragged(offset(front, away, closed=False), 7, seed + 70, closed=False, wave=3)
        canvas.strokes(dashes(seed, line, (5, 14), (2, 6), closed=False), "#FFFFFF", width, seen)
    rng = random.Random(12)
    drift = [(x + rng.uniform(-8, 8), y + rng.uniform(-6, 6)) for x, y in offset(front, 9, closed=False)[::6]]
    canvas.marks([(x, y, f"q7-6 {rng.randint(12, 20)}-1q-6 6-{rng.randint(11, 17)} 1z") for x, y in drift], "#5F7F45", .9)
    canvas.marks([(x, y, f"l{rng.randint(18, 30)}-{rng.randint(2, 7)}q4 2 1 5l-{rng.randint(18, 28)} 6q-5-2-2-5z") for x, y in drift[2::5]], "#8A5A38")


@cache
def river_stones():
    rng = random.Random(31)
    result = []
    for line, wide, count in ((geo.RIVER_LINE, 40, 20), (geo.BROOK_LINE, 20, 14)):
        for _ in range(count):
            x, y = line[rng.randrange(6, len(line) - 8)]
            side = rng.choice((-1, 1)) * wide * rng.uniform(.75, 1)
            if not geo.on_bridge(x + side, y) and not geo.on_bridge(x, y):
                result.append((x + side, y + rng.uniform(-8, 8), rng.uniform(6, 13)))
    return result


def streams(canvas):
    for shape, mouth in ((geo.POND, None), (geo.RIVER, geo.RIVER_MOUTH), (geo.BROOK, geo.BROOK_MOUTH)):
        if not any(canvas.near(x, y) for x, y in shape[::3]):
            continue

        # The banks end before the water does.
        def paint(colour, end=1.0):
            return canvas.gradient(((0, colour, 1), (end, colour, 0)), *mouth[0], *mouth[1]) if mouth else colour

        canvas.fill(offset(shape, -10), paint("#5B9249", .3), .6)
        canvas.fill(offset(shape, -6), paint("#C6A970", .4))
        canvas.fill(offset(shape, -1), paint("#8C7046", .4))
        # The far bank stands higher and throws its shadow on the water.
        canvas.fill([(x, y - 5) for x, y in shape], paint("#2F8CA6", .7))
        canvas.fill([(x, y - 9) for x, y in offset(shape, 4)], paint("#43AEC2"))
        canvas.fill([(x, y - 11) for x, y in offset(shape, 14)], paint("#5FC3CB"), .75)
    rng = random.Random(3)
    flows = []
    for line, wide in ((geo.RIVER_LINE, 32), (geo.BROOK_LINE, 14)):
        for _ in range(5):
            flows += dashes(rng.randrange(999), offset(line, rng.uniform(-wide, wide), closed=False), (2, 5), (4, 12))
    canvas.strokes(flows[::2], "#E4F8F3", 2, .65)
    canvas.strokes(flows[1::2], "#A9E4DF", 3, .55)
    canvas.marks([(x, y - 3, dot(round(size * 1.5), round(size * .8))) for x, y, size in river_stones()], "#EAFBF7", .6)
    rng = random.Random(5)
    shapes = [(x, y, stone(rng, size)) for x, y, size in river_stones()]
    canvas.marks(shapes, "#8E979B")
    canvas.marks([(x - 1, y + 3, dot(round(size * .55), round(size * .3))) for x, y, size in river_stones()], "#C3C9CA")
    pond_life(canvas)


@cache
def lilies():
    rng = random.Random(14)
    result = []
    while len(result) < 16:
        x, y = rng.uniform(800, 1230), rng.uniform(1240, 1470)
        if inside(geo.POND, x, y) and 16 < distance_to(geo.POND, x, y) < 46:
            result.append((x, y, rng.uniform(6, 11)))
    return result


def pond_life(canvas):
    canvas.marks([(x + 1, y - 2, dot(round(s), round(s * .55))) for x, y, s in lilies()], "#2F7F94", .6)
    canvas.marks([(x, y, f"l{s:.0f}{-s * .3:.0f}a{s:.0f} {s * .55:.0f} 0 1 0-{s * .3:.0f} {s * .7:.0f}z") for x, y, s in lilies()], "#5DAF5A")
    canvas.marks([(x - 2, y + 2, dot(2.6, 2)) for x, y, s in lilies()[::3]], "#F7B7C8")
    canvas.marks([(x - 2, y + 3, dot(1.2, 1)) for x, y, s in lilies()[::3]], "#FFF3C9")


def pool(canvas, middle, width):
    """What feeds a fall: shallow at its near side, with stones along the banks and rings on the water."""
    water, low = geo.pool(middle, width), geo.brink(middle)
    canvas.fill(offset(water, -9), "#5B9249", .6)
    canvas.fill(offset(water, -5), "#CDB27B")
    canvas.fill(water, "#2F8CA6")
    canvas.fill([(x, y - 5) for x, y in water], "#43AEC2")
    canvas.fill([(middle + (x - middle) * .84, low + (y - low) * .7) for x, y in water], "#6FCDD2", .8)
    rng = random.Random(middle + 1)
    reach = width / 2 + 36
    rings = []
    for x, y, wide in ((-reach * .42, 33, 15), (reach * .46, 36, 12), (reach * .04, 43, 10), (0, 20, width * .3)):
        rings.append([(middle + x - wide, low + y), (middle + x, low + y - 3), (middle + x + wide, low + y)])
    canvas.strokes(rings, "#FFFFFF", 1.8, .75)
    # None where the water leaves.
    rim = [(x, y) for x, y in offset(water, -3)[::3] if y > low + 12 and rng.random() < .8]
    stones = [(x, y, stone(rng, rng.uniform(6, 11))) for x, y in sorted(rim, key=lambda place: -place[1])]
    canvas.marks([(x + 1, y - 3, shape) for x, y, shape in stones], "#2C6E80", .35)
    canvas.marks(stones, "#8E979B")
    canvas.marks([(x - 2, y + 3, dot(4, 2)) for x, y, shape in stones], "#C9CFD0")


def falls(canvas):
    for middle, width in (geo.FALLS_EAST, geo.FALLS_WEST):
        if not canvas.near(middle, 1740, 260):
            continue
        top = geo.brink(middle)
        low = top - geo.CLIFF_HEIGHT - 14
        half = width / 2
        pool(canvas, middle, width)
        rng = random.Random(middle)
        water = canvas.gradient(((0, "#7FD3D6", 1), (.2, "#DDF6F2", 1), (.5, "#8ADADA", 1), (1, "#F2FCFA", 1)), 0, top, 0, low)
        canvas.fill([(middle - half, top + 4), (middle, top + 8), (middle + half, top + 4), (middle + half * 1.05, (top + low) / 2), (middle + half * 1.12, low), (middle, low - 8), (middle - half * 1.12, low), (middle - half * 1.05, (top + low) / 2)], water)
        lines = []
        for _ in range(int(width / 4)):
            x = middle + rng.uniform(-half + 5, half - 5)
            start = top - rng.uniform(-4, 60)
            lines.append([(x, start), (x + rng.uniform(-2, 2), start - 16), (x + rng.uniform(-2, 2), start - rng.uniform(24, 56))])
        canvas.strokes(lines[::2], "#FFFFFF", 3, .85)
        canvas.strokes(lines[1::2], "#57B9C6", 2.4, .5)
        for spread, colour, seen in ((1.5, "#CDF0EC", .6), (1.25, "#FFFFFF", .8)):
            canvas.marks([(middle + rng.uniform(-half * spread, half * spread), low + rng.uniform(-12, 9), dot(s := rng.randint(6, 13), round(s * .62))) for _ in range(int(width / 2.6))], colour, seen)
        canvas.soft(middle, low + 10, half * 2.2, 46, "#FFFFFF", .4)
