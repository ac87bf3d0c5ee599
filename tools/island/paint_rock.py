"""Everything that rises: cliffs, volcano, the wooded hills behind it, and islets near the horizon."""
import random
from functools import cache

import geography as geo
from marks import dot, leafy, stone
from shapes import band, offset, ragged, smooth


def far_shore(canvas):
    """Hazy islets on the horizon; the sea itself lies under the ground."""
    if canvas.top < geo.HORIZON:
        return
    # Thin veils, which take on the colours of the sky behind them.
    for x, wide, high, seen in ((1480, 150, 26, .3), (1610, 90, 40, .42), (1890, 190, 34, .34), (60, 120, 22, .3)):
        canvas.fill(smooth([(x - wide, geo.HORIZON - 3), (x - wide * .5, geo.HORIZON + high * .6), (x - wide * .1, geo.HORIZON + high), (x + wide * .3, geo.HORIZON + high * .5), (x + wide, geo.HORIZON - 3), (x, geo.HORIZON - 6)], step=16), "#2B6C80", seen)
        canvas.fill(smooth([(x - wide * .9, geo.HORIZON - 4), (x, geo.HORIZON), (x + wide * .9, geo.HORIZON - 4), (x, geo.HORIZON - 9)], step=20), "#FFFFFF", .3)


@cache
def facets(index):
    """The rounded columns of a cliff: (x, width, top, low)."""
    edge = geo.CLIFFS[index]
    rng = random.Random(29 + index)
    result, x, last = [], edge[0][0], edge[-1][0]
    while x < last - 8:
        wide = min(rng.uniform(24, 54), last - x)
        if last - x - wide < 14:
            wide = last - x
        top = min(edge, key=lambda p: abs(p[0] - x - wide / 2))[1] + 2
        # The rock runs out towards its ends.
        near = min(x + wide / 2 - edge[0][0], last - x - wide / 2)
        low = top - geo.CLIFF_HEIGHT * min(1, .5 + near / 110) * rng.uniform(.86, 1.05)
        result.append((x, wide, top, low))
        x += wide
    return result


def cliffs(canvas):
    for index, edge in enumerate(geo.CLIFFS):
        if not any(canvas.near(x, y, 160) for x, y in edge[::4]):
            continue
        rng = random.Random(61 + index)
        columns = facets(index)
        foot = [(x + wide / 2, low) for x, wide, _, low in columns]
        shade = [(edge[0][0] - 8, edge[0][1] - 40)] + [(x, y - 22) for x, y in foot] + [(edge[-1][0] + 12, edge[-1][1] - 44)] + edge[::-1]
        canvas.fill(shade, "#2C5A33", .28)
        canvas.fill([edge[0]] + [(x, y - 6) for x, y in foot] + [edge[-1]] + edge[::-1], "#6C777C")
        for x, wide, top, low in columns:
            right, mid = x + wide, (top + low) / 2
            tone = rng.choice((("#8B959A", "#A6AFB3", "#C2C9CB"), ("#928F8C", "#AEAAA5", "#C9C5BF"), ("#838F95", "#9DA8AD", "#BAC2C5")))
            canvas.fill([(x + 1, top), (right - 1, top), (right, mid), (right - wide * .22, low + 6), (x + wide * .5, low), (x + wide * .14, low + 8), (x, mid)], tone[0])
            canvas.fill([(x + 2, top), (right - wide * .3, top), (right - wide * .34, mid), (x + wide * .44, low + 12), (x + wide * .2, low + 14), (x + 2, mid)], tone[1])
            canvas.fill([(x + 3, top - 10), (x + wide * .36, top - 10), (x + wide * .3, mid + 8), (x + wide * .22, low + 34), (x + 4, mid)], tone[2], .8)
            if wide > 34:
                y = rng.uniform(low + 30, top - 30)
                canvas.strokes([[(x + wide * .5, y), (x + wide * .66, y - 7), (x + wide * .9, y - 3)]], "#5D686D", 2, .6)
        canvas.fill(band([(x, y - 9) for x, y in edge], 20), "#39454A", .3)
        # Grass hangs over the edge in lobes.
        lobes = []
        for x, y in edge[1:-1]:
            size = rng.randint(7, 13)
            lobes.append((x, y - 2, dot(size, rng.randint(7, 14))))
        canvas.marks(lobes, "#4E8A47")
        canvas.marks([(x - 1, y + 5, shape) for x, y, shape in lobes], "#6FAE52")
        canvas.fill(band([(x, y + 13) for x, y in edge], 18), "#86C060")
        vines = []
        for x, y in edge[3:-3:4]:
            if rng.random() < .45:
                long = rng.uniform(24, 64)
                vines.append([(x, y - 4), (x + rng.uniform(-5, 5), y - long * .5), (x + rng.uniform(-4, 4), y - long)])
        canvas.strokes(vines, "#3F7B3F", 3, .9)
        canvas.marks([(x + rng.uniform(-3, 3), y, dot(rng.randint(3, 4), 3)) for vine in vines for x, y in vine[1:]], "#79B95A")
        rubble = [(x + rng.uniform(-14, 14), y - rng.uniform(0, 18), stone(rng, rng.uniform(5, 13))) for x, y in foot if rng.random() < .8]
        canvas.marks([(x + 2, y - 4, shape) for x, y, shape in rubble], "#35613A", .4)
        canvas.marks(rubble, "#97A0A4")
        canvas.marks([(x - 2, y + 4, dot(3, 2)) for x, y, shape in rubble], "#C6CCCD")
        ferns = [(x + rng.uniform(-18, 18), y - rng.uniform(4, 20), leafy(rng, rng.uniform(6, 11))) for x, y in foot if rng.random() < .7]
        canvas.marks(ferns[::2], "#3F7B3F")
        canvas.marks(ferns[1::2], "#5FA04E")


# Half widths of the volcano by height above its foot.
SLOPE = ((10, 500), (34, 440), (66, 376), (160, 268), (262, 188), (346, 132), (400, 93))


def half_width(height):
    for (low, wide), (high, narrow) in zip(SLOPE, SLOPE[1:]):
        if height <= high:
            t = max(0, (height - low) / (high - low))
            return wide + (narrow - wide) * t
    return SLOPE[-1][1]


@cache
def volcano_outline():
    middle, foot, rim = geo.VOLCANO
    left = [(middle - wide, foot + height) for height, wide in SLOPE]
    right = [(middle + wide * 1.04, foot + height - 4) for height, wide in reversed(SLOPE)]
    top = [(middle - 58, rim + 2), (middle - 20, rim - 9), (middle + 24, rim - 7), (middle + 62, rim + 6)]
    return ragged(smooth(left + top + right, step=18), 4, 71)


def volcano(canvas):
    middle, foot, rim = geo.VOLCANO
    if not canvas.near(middle, foot + 180, 700):
        return
    canvas.fill(volcano_outline(), canvas.gradient(((0, "#A48F87", 1), (.35, "#887479", 1), (.72, "#717264", 1), (1, "#568A4C", 1)), 0, rim, 0, foot - 10))
    rng = random.Random(37)
    # Ridges run down from the rim: light on the left of each, shade on the right.
    for i in range(25):
        side = -.94 + 1.88 * i / 24
        sway = rng.uniform(-.03, .03)
        ridge = [(middle + half_width(height) * (side + sway * (height - 200) / 200), foot + height) for height in range(392 - round(abs(side) * 10), rng.randint(14, 90), -24)]
        light = i % 2 == 0
        canvas.fill(band(ridge, lambda t, w=rng.uniform(.05, .1): 3 + half_width(390 - 380 * t) * w), "#D0BBAE" if light else "#3F3A48", (.34 - .16 * side) if light else (.22 + .14 * side))
    crater = smooth([(middle - 80, rim - 6), (middle - 30, rim + 3), (middle + 30, rim + 4), (middle + 80, rim - 2), (middle + 44, rim - 22), (middle - 40, rim - 25)], step=10)
    canvas.fill(crater, "#4B3A3E")
    canvas.fill([(middle + (x - middle) * .8, rim - 12 + (y - rim + 8) * .6) for x, y in crater], "#E8622D")
    canvas.fill([(middle + (x - middle) * .52, rim - 13 + (y - rim + 8) * .36) for x, y in crater], "#FFC24F")
    canvas.soft(middle, rim + 6, 150, 60, "#FF9A3D", .4)
    for x, long, sway in ((-34, 130, -26), (22, 84, 12)):
        flow = smooth([(middle + x, rim - 18), (middle + x + sway * .3, rim - 18 - long * .4), (middle + x + sway, rim - 18 - long)], closed=False, step=10)
        canvas.fill(band(flow, lambda t: 13 * (1 - t) + 4), "#C84A2A")
        canvas.fill(band(flow, lambda t: 7 * (1 - t) + 1.5), "#FFB347")


@cache
def canopy(behind):
    """Round tree tops that hide where the high ground ends: (x, y, size, row), the farthest first."""
    rng = random.Random(83 if behind else 84)
    middle, foot, _ = geo.VOLCANO
    result = []
    for _ in range(330 if behind else 200):
        x = rng.uniform(64, 1975) if behind else rng.uniform(middle - 600, middle + 620)
        y = rng.uniform(2122, 2192) if behind else foot + rng.uniform(-6, 44) + max(0, abs(x - middle) - 470) * .6
        # Towards the shores the wood bends down with the coast.
        y -= max(0, 240 - x, x - 1800) * .55
        result.append((x, y, rng.uniform(20, 40)))
    result.sort(key=lambda crown: -crown[1])
    return [(*crown, 5 * i // len(result)) for i, crown in enumerate(result)]


def wood(canvas, behind):
    for row in range(5):
        part = [c for c in canopy(behind) if c[3] == row]
        tone = (("#3F7A4A", "#5A9A55", "#7DB967"), ("#3A7444", "#54944D", "#79B55F"), ("#35703E", "#4E8A47", "#72B058"))[min(row, 2)]
        canvas.marks([(x + 3, y - 6, dot(round(s), round(s * .82))) for x, y, s, _ in part], "#2C5A36")
        canvas.marks([(x, y, dot(round(s), round(s * .8))) for x, y, s, _ in part], tone[0])
        canvas.marks([(x - s * .16, y + s * .14, dot(round(s * .78), round(s * .58))) for x, y, s, _ in part], tone[1])
        canvas.marks([(x - s * .34, y + s * .32, dot(round(s * .36), round(s * .24))) for x, y, s, _ in part], tone[2], .9)
