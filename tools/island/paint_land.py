"""Sand, grass, trodden ways, steps, bridges, and what grows or lies about."""
import math
import random
from functools import cache

import geography as geo
from marks import SHELL, STAR, clusters, dot, leafy, stone, strew, tuft
from shapes import band, clip, distance_to, inside, offset, ragged, smooth


def beach(canvas):
    canvas.fill(geo.COAST, "#CDB27B")
    canvas.fill(ragged(offset(geo.COAST, 12), 3, 90, wave=2), "#DDC48C")
    canvas.fill(ragged(offset(geo.COAST, 26), 4, 91, wave=3), "#F0DCA8")
    rng = random.Random(19)
    for x, y in strew(18, 90, lambda x, y: geo.ground_at(x, y) == "beach" and distance_to(geo.COAST, x, y) > 40, 50):
        canvas.soft(x, y, min(distance_to(geo.COAST, x, y) * 1.2, rng.uniform(50, 120)), rng.uniform(18, 36), rng.choice(("#FFF6D8", "#FFF6D8", "#D9BE84")), .7)
    # The wind leaves small waves in the sand.
    waves = []
    for x, y in strew(20, 110, lambda x, y: geo.ground_at(x, y) == "beach" and distance_to(geo.COAST, x, y) > 36, 34):
        wide = rng.uniform(12, 34)
        waves.append([(x, y), (x + wide * .5, y + rng.uniform(2, 5)), (x + wide, y)])
    canvas.strokes(waves, "#D9BE84", 2, .7)


def meadow(canvas):
    canvas.fill([(x, y - 8) for x, y in offset(geo.GREEN, -8)], "#CDB27B", .55)
    canvas.fill([(x, y - 3) for x, y in offset(geo.GREEN, -2)], "#5B9249")
    canvas.fill(offset(geo.GREEN, 4), canvas.gradient(((0, "#8AC363", 1), (.5, "#7DB85A", 1), (1, "#70AC54", 1)), 0, 450, 0, 2100))
    rng = random.Random(17)
    for x, y in strew(16, 170, lambda x, y: inside(geo.GREEN, x, y) and distance_to(geo.GREEN, x, y) > 36, 80):
        tone = rng.choice((("#B4E07F", .7), ("#A9D978", .6), ("#559549", .5), ("#66A54D", .6)))
        reach = distance_to(geo.GREEN, x, y) * 1.25
        canvas.soft(x, y, min(reach, rng.uniform(80, 190)), min(reach, rng.uniform(40, 90)), *tone)
    for x, y in strew(21, 90, lambda x, y: inside(geo.FOREST, x, y) and distance_to(geo.GREEN, x, y) > 40, 54):
        reach = distance_to(geo.GREEN, x, y) * 1.25
        canvas.soft(x, y, min(reach, rng.uniform(90, 160)), min(reach, rng.uniform(60, 100)), "#2F6B3C", .5)


def rounded(points, width):
    """A width along a line whose ends are round."""
    return lambda t: width * max(.12, 1 - (1 - min(1, min(t, 1 - t) * points * 14 / (width * .6))) ** 2) ** .5


# The rim of the grass, then ever finer sand: colour, width beyond the way's own, opacity.
TRODDEN = (("#5B9249", 10, .5), ("#CBAE76", 2, 1), ("#DEC48D", -8, 1), ("#E8D29C", -20, 1))


@cache
def way(number, extra):
    line, width = geo.PATHS[number]
    # The beach has no grass to grow up to it.
    if extra == TRODDEN[0][1]:
        line = [(x, y) for x, y in line if inside(geo.GREEN, x, y)]
    return ragged(band(line, rounded(len(line), width + extra)), 3.5, 80 + number, wave=2)


def fading(canvas, number, colour, seen):
    """The paint of a way: where it ends on sand, it is lost in it, and whole again where the grass begins."""
    line, _ = geo.PATHS[number]
    for way_in in (line, line[::-1]):
        if geo.ground_at(*way_in[0]) == "beach":
            end, inner = way_in[0], next(place for place in way_in if geo.ground_at(*place) != "beach")
            return canvas.gradient(((0, colour, 0), (.25, colour, 0), (1, colour, seen)), *end, *inner), 1
    return colour, seen


def ways(canvas):
    cx, cy, rx, ry = geo.SQUARE
    square = ragged(smooth([(cx - rx, cy), (cx - rx * .7, cy - ry * .72), (cx, cy - ry), (cx + rx * .7, cy - ry * .7), (cx + rx, cy), (cx + rx * .7, cy + ry * .7), (cx, cy + ry), (cx - rx * .7, cy + ry * .7)], step=12), 6, 4, wave=2)
    for colour, extra, seen in TRODDEN:
        for number in range(len(geo.PATHS)):
            canvas.fill(way(number, extra), *fading(canvas, number, colour, seen))
        canvas.fill(offset(square, -extra / 2), colour, seen)
    rng = random.Random(27)
    # Flat stones ring the place around the fire, open where the ways come in.
    ring = []
    for i in range(44):
        angle = i * math.tau / 44
        x, y = cx + math.cos(angle) * rx * .8, cy + math.sin(angle) * ry * .78
        if min(distance_to(line, x, y, closed=False) for line, _ in geo.PATHS) > 26:
            ring.append((x, y, dot(rng.randint(6, 9), rng.randint(4, 5))))
    canvas.marks([(x + 1, y - 2, shape) for x, y, shape in ring], "#B99A64", .8)
    canvas.marks(ring, "#CFC6AE")
    canvas.marks([(x - 2, y + 1, dot(4, 2)) for x, y, _ in ring], "#E9E2CF")
    border = [(x + rng.uniform(-4, 4), y + rng.uniform(-3, 3)) for line, width in geo.PATHS for x, y in offset(line, rng.choice((-1, 1)) * (width / 2 + 1), closed=False)[1::3] if rng.random() < .6]
    stones = [(x, y, stone(rng, rng.uniform(3, 6.5))) for x, y in border if geo.ground_at(x, y) in ("grass", "forest", "beach")]
    canvas.marks([(x + 1, y - 2, shape) for x, y, shape in stones], "#4E8A47", .45)
    canvas.marks(stones, "#AEB3AE")
    canvas.marks([(x - 1, y + 2, dot(2, 1.2)) for x, y, shape in stones], "#D8DAD3")


def ramps(canvas):
    """Grass that leads down between the cliffs, and the ways on it."""
    for left, right, foot, head in geo.RAMPS:
        middle = (left + right) / 2
        canvas.fill(smooth([(left + 2, foot - 6), (middle, foot - 16), (right - 2, foot - 6), (right - 4, head - 30), (right + 6, head + 12), (middle, head + 20), (left - 6, head + 12), (left + 4, head - 30)], step=24),
                    canvas.gradient(((0, "#86C060", 1), (.55, "#6BA84E", 1), (1, "#74B054", 1)), 0, head + 10, 0, foot - 10))
        for colour, extra, seen in TRODDEN[1:]:
            for number in range(len(geo.PATHS)):
                canvas.sharp(clip(way(number, extra), left - 8, foot - 24, right + 8, head + 24), colour, seen)


def steps(canvas):
    for left, right, foot, head in geo.RAMPS:
        if not canvas.near((left + right) / 2, foot, 200):
            continue
        middle, wide = (left + right) / 2, min(62, (right - left) / 2 - 22)
        rng = random.Random(left)
        steps = 7
        for i in range(steps):
            y = head + 6 - (head - foot + 8) * i / steps
            half = wide * (.66 + .34 * i / steps) + rng.uniform(-4, 4)
            x = middle + rng.uniform(-4, 4)
            canvas.fill([(x - half, y - 5), (x, y - 3), (x + half, y - 6), (x + half + 2, y - 19), (x, y - 22), (x - half - 2, y - 19)], "#8B7A5C")
            canvas.fill([(x - half, y + 1), (x, y + 3), (x + half, y), (x + half + 1, y - 12), (x, y - 14), (x - half - 1, y - 12)], "#D8CBAA")
            canvas.fill([(x - half + 4, y), (x - 6, y + 1), (x - 2, y - 6), (x - half + 4, y - 7)], "#F0E7CC", .7)
        rocks = [(left + 8 if i % 2 else right - 8, foot + (head - foot) * i / 6 + rng.uniform(-8, 8), stone(rng, rng.uniform(9, 17))) for i in range(7)]
        canvas.marks([(x + 3, y - 5, shape) for x, y, shape in rocks], "#35613A", .4)
        canvas.marks(rocks, "#929B9F")
        canvas.marks([(x - 3, y + 6, dot(5, 3)) for x, y, shape in rocks], "#C3C9CA")


def bridges(canvas):
    for x, y, length, width in geo.BRIDGES:
        if not canvas.near(x, y, 120):
            continue
        rng = random.Random(x)
        canvas.fill(smooth([(x - length / 2, y - width / 2 - 8), (x + length / 2, y - width / 2 - 8), (x + length / 2, y + width / 2 - 6), (x - length / 2, y + width / 2 - 6)], step=40), "#1F5F75", .35)
        across = length > width
        count = round(max(length, width) / 13)
        for i in range(count):
            t = -.5 + (i + .5) / count
            a, b = rng.uniform(-3, 3), rng.uniform(-3, 3)
            # Planks lie across the way; the middle of the bridge is a little higher.
            rise = 7 * (1 - 4 * t * t) if across else 0
            if across:
                px = x + t * length
                plank = [(px - 5.6, y - width / 2 + rise + a), (px + 5.6, y - width / 2 + rise + a), (px + 5.6, y + width / 2 + rise + b), (px - 5.6, y + width / 2 + rise + b)]
            else:
                py = y + t * width
                plank = [(x - length / 2 + a, py - 5.4), (x + length / 2 + b, py - 5.4), (x + length / 2 + b, py + 5.4), (x - length / 2 + a, py + 5.4)]
            canvas.sharp([(px, py - 3) for px, py in plank], "#6E4528")
            canvas.sharp(plank, rng.choice(("#A66B3F", "#B57B4B", "#9C6439", "#AE7445")))
        ends = [(-.5, -.5), (.5, -.5), (-.5, .5), (.5, .5)]
        canvas.marks([(x + i * length, y + j * width - 2, "m-4 6v-17q4-4 8 0v17q-4 3-8 0z") for i, j in ends], "#6E4528")
        canvas.marks([(x + i * length - 1, y + j * width + 9, dot(2.4, 1.6)) for i, j in ends], "#C89062")


@cache
def plants():
    """Where things grow and lie, worked out once for all pieces."""
    kind = geo.ground_at
    grass = lambda x, y: kind(x, y) in ("grass", "forest") and not geo.on_path(x, y, 3) and not geo.on_ramp(x, y)
    lawn = lambda x, y: kind(x, y) == "grass" and not geo.on_path(x, y, 10) and not geo.on_ramp(x, y)
    wood = lambda x, y: kind(x, y) == "forest" and not geo.on_path(x, y, 6) and not geo.on_ramp(x, y)
    sand = lambda x, y: kind(x, y) == "beach"
    rng = random.Random(7)
    edge = [(x + rng.uniform(-5, 5), y - rng.uniform(0, 6)) for x, y in geo.GREEN[::2] if y < 2080]
    banks = [(x, y) for shape in (geo.POND, geo.RIVER, geo.BROOK) for x, y in offset(shape, -9)[::3] if kind(x, y) in ("grass", "forest") and not geo.on_path(x, y, 16)]
    return {
        "dark": [(x, y, tuft(rng, rng.uniform(8, 15))) for x, y in clusters(1, 170, (2, 5), 15, grass, 44)],
        "light": [(x, y, tuft(rng, rng.uniform(7, 13))) for x, y in clusters(2, 150, (2, 5), 16, grass, 44)],
        "edge": [(x, y, tuft(rng, rng.uniform(8, 15))) for x, y in edge],
        "reeds": [(x + rng.uniform(-5, 5), y + rng.uniform(-4, 4), tuft(rng, rng.uniform(12, 22))) for x, y in banks if rng.random() < .5],
        "ferns": [(x, y, leafy(rng, rng.uniform(6, 11))) for x, y in clusters(3, 60, (1, 4), 18, wood, 56)],
        "bloom": clusters(4, 62, (4, 9), 15, lawn, 74),
        "clover": [(x, y, dot(3, 2)) for x, y in clusters(5, 40, (6, 12), 12, lawn, 80)],
        "litter": [(x, y) for x, y in strew(6, 110, wood, 20)],
        "toadstools": clusters(7, 12, (2, 4), 9, wood, 90),
        "pebbles": [(x, y, stone(rng, rng.uniform(2.5, 6))) for x, y in clusters(8, 70, (1, 5), 14, sand, 50)],
        "shells": strew(9, 30, sand, 60),
        "stars": strew(10, 12, sand, 120),
        "weed": [(x, y) for x, y in offset(geo.COAST, 17)[::5] if rng.random() < .5],
        "boulders": [(x, y, stone(rng, rng.uniform(9, 17))) for x, y in strew(11, 34, lambda x, y: kind(x, y) in ("grass", "forest", "beach") and not geo.on_path(x, y, 24), 110)],
    }


def growth(canvas):
    p = plants()
    canvas.marks(p["clover"], "#63A64C")
    canvas.marks([(x + 2, y - 3, shape) for x, y, shape in p["boulders"]], "#3E6E3C", .35)
    canvas.marks(p["boulders"], "#98A1A5")
    canvas.marks([(x - 3, y + 5, dot(5, 3)) for x, y, shape in p["boulders"]], "#C8CECF")
    canvas.marks(p["dark"], "#559349")
    canvas.marks(p["light"], "#A6D878")
    canvas.marks(p["edge"][::2], "#5B9A4B")
    canvas.marks(p["edge"][1::2], "#8CC765")
    canvas.marks(p["reeds"][::2], "#4E8A47")
    canvas.marks(p["reeds"][1::2], "#7CBB5C")
    canvas.marks(p["ferns"][::2], "#3B7740")
    canvas.marks(p["ferns"][1::2], "#6BAA52")
    rng = random.Random(12)
    if canvas.tone:
        return strand(canvas, rng)
    canvas.marks([(x, y, f"q3-4 {rng.randint(6, 9)}-1q-4 4-{rng.randint(6, 8)} 1z") for x, y in p["litter"]], "#B98A4A", .7)
    canvas.marks([(x, y, "m-1.5 0v-6h3v6z") for x, y in p["toadstools"]], "#FBF0D6")
    canvas.marks([(x, y + 5, "m-5 0q0-6 5-6 5 0 5 6-5 2-10 0z") for x, y in p["toadstools"]], "#E05A48")
    canvas.marks([(x - 1, y + 8, dot(1)) for x, y in p["toadstools"]], "#FFFFFF")
    colours = ("#FFFFFF", "#F9CF4F", "#F2807A", "#B79BE0")
    flowers = {colour: [] for colour in colours}
    for i, (x, y) in enumerate(p["bloom"]):
        flowers[colours[int(x / 190 + y / 230) % 4]].append((x, y))
    canvas.marks([(x, y - 5, "q-5-1-6-5 5 0 6 4 2-4 6-4-1 4-6 5z") for x, y in p["bloom"]], "#5B9A4B")
    for colour, places in flowers.items():
        canvas.marks([(x, y, "m-4 0a2 2 0 0 1 3-3 2 2 0 0 1 4 1 2 2 0 0 1 0 4 2 2 0 0 1-4 1 2 2 0 0 1-3-3z") for x, y in places], colour)
        canvas.marks([(x, y, dot(1.3)) for x, y in places], "#C77F2E" if colour in ("#FFFFFF", "#F9CF4F") else "#FFF3C9")
    strand(canvas, rng)


def strand(canvas, rng):
    """What the sea leaves on the sand."""
    p = plants()
    canvas.marks([(x + 1, y - 2, shape) for x, y, shape in p["pebbles"]], "#B99C66", .6)
    canvas.marks(p["pebbles"][::2], "#D9D3C4")
    canvas.marks(p["pebbles"][1::2], "#B9B4AA")
    canvas.marks([(x, y, f"q6-5 {rng.randint(10, 16)}-1q-5 5-{rng.randint(9, 14)} 1z") for x, y in p["weed"]], "#6E8F4E", .75)
    canvas.marks([(x + 1, y - 1, SHELL) for x, y in p["shells"]], "#B99C66", .5)
    canvas.marks([(x, y, SHELL) for x, y in p["shells"]], "#FBD9C8")
    canvas.marks([(x, y, STAR) for x, y in p["stars"]], "#F08A5D")
