#!/usr/bin/env python3
"""Paints the island's ground as SVG sprites: terrain_a1 (south-west) to terrain_b4 (north-east)."""
import math
import pathlib
import random
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent))
import geography as geo
from shapes import band, clip, distance_to, inside, normals, offset, ragged, runs, smooth

ART = pathlib.Path(__file__).parents[2] / "content/art/island"
COLUMNS, ROWS = 2, 4
PIECE_WIDTH, PIECE_HEIGHT = geo.WIDTH // COLUMNS, geo.HEIGHT // ROWS
# Neighbours overlap by a hair, so that no seam shines through when the picture is scaled.
OVERLAP = 2
MARGIN = 90


class Piece:
    """One cut of the picture; takes shapes in world units and keeps only what touches it."""

    def __init__(self, column, row):
        self.left = column * PIECE_WIDTH - (OVERLAP if column else 0)
        self.bottom = row * PIECE_HEIGHT - (OVERLAP if row else 0)
        self.right = (column + 1) * PIECE_WIDTH + (OVERLAP if column < COLUMNS - 1 else 0)
        self.top = (row + 1) * PIECE_HEIGHT + (OVERLAP if row < ROWS - 1 else 0)
        self.parts, self.gradients = [], {}

    def view(self, margin=MARGIN):
        return self.left - margin, self.bottom - margin, self.right + margin, self.top + margin

    def near(self, x, y, reach):
        left, bottom, right, top = self.view(reach)
        return left <= x <= right and bottom <= y <= top

    def local(self, x, y):
        return x - self.left, self.top - y

    def curve(self, points, closed=True):
        """A soft curve through the points as path data, relative and rounded to a tenth."""
        local = [self.local(*p) for p in points]
        count = len(local)
        spans = count if closed else count - 1
        at = (lambda k: local[k % count]) if closed else (lambda k: local[min(max(k, 0), count - 1)])
        px, py = (round(v, 1) for v in local[0])
        out = [f"M{px:g} {py:g}c"]
        for i in range(spans):
            a, b, c, d = at(i - 1), at(i), at(i + 1), at(i + 2)
            pairs = ((b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6), (c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6), c)
            out.append(" ".join(f"{round(x - px, 1):g} {round(y - py, 1):g}" for x, y in pairs))
            px, py = round(px + round(c[0] - px, 1), 1), round(py + round(c[1] - py, 1), 1)
        return " ".join(out).replace("c ", "c") + ("z" if closed else "")

    def fill(self, polygon, colour, opacity=1.0):
        shown = clip(polygon, *self.view())
        if len(shown) > 2:
            self.add(f'<path fill="{colour}"{alpha(opacity)} d="{self.curve(thin(shown))}"/>')

    def stroke(self, line, colour, width, opacity=1.0, closed=True):
        for run in runs(line, *self.view(), closed=closed):
            self.add(f'<path fill="none" stroke="{colour}" stroke-width="{width:g}" stroke-linejoin="round" stroke-linecap="round"'
                     f'{alpha(opacity)} d="{self.curve(thin(run), closed=False)}"/>')

    def add(self, text):
        self.parts.append(text)

    def marks(self, shapes, colour, opacity=1.0):
        """Many small shapes of one colour as one path; each is (x, y, relative path data)."""
        data = []
        for x, y, shape in shapes:
            if self.near(x, y, 40):
                lx, ly = self.local(x, y)
                data.append(f"M{lx:.0f} {ly:.0f}{shape}")
        if data:
            self.add(f'<path fill="{colour}"{alpha(opacity)} d="{"".join(data)}"/>')

    def gradient(self, colours, x1, y1, x2, y2):
        """A linear gradient between two world points; answers its paint."""
        key = f"g{len(self.gradients)}"
        (ax, ay), (bx, by) = self.local(x1, y1), self.local(x2, y2)
        stops = "".join(f'<stop offset="{place:g}" stop-color="{colour}"{f" stop-opacity=%s%g%s" % (chr(34), seen, chr(34)) if seen < 1 else ""}/>'
                        for place, colour, seen in colours)
        self.gradients[key] = (f'<linearGradient id="{key}" gradientUnits="userSpaceOnUse" x1="{ax:g}" y1="{ay:g}" x2="{bx:g}" y2="{by:g}">{stops}</linearGradient>')
        return f"url(#{key})"

    def write(self, path):
        width, height = self.right - self.left, self.top - self.bottom
        defs = f"<defs>{''.join(self.gradients.values())}</defs>" if self.gradients else ""
        path.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
                        + defs + "\n".join(self.parts) + "</svg>\n")


def alpha(opacity):
    return "" if opacity >= 1 else f' opacity="{opacity:g}"'


def thin(points, tolerance=0.35):
    """Leaves out points that hardly bend the line."""
    if len(points) < 5:
        return points
    kept = [points[0]]
    for i in range(1, len(points) - 1):
        (ax, ay), (bx, by), (cx, cy) = kept[-1], points[i], points[i + 1]
        area = abs((bx - ax) * (cy - ay) - (cx - ax) * (by - ay))
        base = math.dist((ax, ay), (cx, cy)) or 1
        if area / base > tolerance or math.dist((ax, ay), (bx, by)) > 34:
            kept.append((bx, by))
    kept.append(points[-1])
    return kept


def dot(rx, ry=None):
    """An ellipse around the point, as relative path data."""
    ry = rx if ry is None else ry
    return f"m{-rx:g} 0a{rx:g} {ry:g} 0 1 0 {2 * rx:g} 0a{rx:g} {ry:g} 0 1 0 {-2 * rx:g} 0z"


def tuft(rng, size):
    """Three blades of grass."""
    h, w = size, size * 0.22
    lean = rng.uniform(-2, 2)
    return (f"q{-w:.1f} {-h * .5:.1f} {-h * .55 + lean:.1f} {-h * .75:.1f}q{h * .45:.1f} {h * .2:.1f} {h * .5:.1f} {h * .6:.1f}"
            f"q0 {-h * .6:.1f} {lean:.1f} {-h:.1f}q{w * 1.6:.1f} {h * .5:.1f} {w:.1f} {h:.1f}"
            f"q{h * .2:.1f} {-h * .5:.1f} {h * .5:.1f} {-h * .6:.1f}q{-h * .35:.1f} {h * .35:.1f} {-h * .3:.1f} {h * .8:.1f}z")


def scatter(seed, count, allowed, apart=0):
    """Random places over the island for which `allowed` holds, some distance apart."""
    rng = random.Random(seed)
    places = []
    for _ in range(count * 12):
        if len(places) == count:
            break
        x, y = rng.uniform(0, geo.WIDTH), rng.uniform(150, 2180)
        if allowed(x, y) and all(abs(x - px) > apart or abs(y - py) > apart for px, py in places):
            places.append((x, y))
    return places


def on_path(x, y, margin=4):
    return any(distance_to(line, x, y, closed=False) < width / 2 + margin for line, width in geo.PATHS)


class Ground:
    """Everything that is random, drawn once so that neighbouring pieces agree."""

    def __init__(self):
        rng = random.Random(7)
        kind = geo.ground_at
        lawn = lambda x, y: kind(x, y) in ("grass", "forest") and not on_path(x, y)
        self.tufts = [(x, y, tuft(rng, rng.uniform(7, 14))) for x, y in scatter(1, 950, lawn, 14)]
        self.light_tufts = [(x, y, tuft(rng, rng.uniform(6, 12))) for x, y in scatter(2, 700, lawn, 14)]
        self.flowers = [(x + rng.uniform(-16, 16), y + rng.uniform(-12, 12)) for x, y in scatter(3, 70, lambda x, y: kind(x, y) == "grass" and not on_path(x, y, 14), 60) for _ in range(rng.randint(3, 7))]
        self.pebbles = scatter(4, 420, lambda x, y: kind(x, y) == "beach" or (on_path(x, y, -4) and kind(x, y) != "river"), 12)
        self.patches = scatter(5, 120, lawn, 60)
        self.shells = scatter(6, 46, lambda x, y: kind(x, y) == "beach", 30)


def paint_shallows(piece):
    for width, opacity in ((210, .16), (150, .2), (96, .26), (54, .34)):
        piece.stroke(geo.COAST, "#A9E8DC", width, opacity)
    for distance, width, opacity, seed in ((-15, 3.4, .85, 1), (-34, 2.6, .5, 2), (-60, 2.2, .3, 3)):
        rng = random.Random(seed)
        line = ragged(offset(geo.COAST, distance), 5, seed + 60, wave=3)
        i = 0
        while i < len(line):
            length = rng.randint(5, 16)
            piece.stroke(line[i:i + length], "#FFFFFF", width, opacity, closed=False)
            i += length + rng.randint(1, 4)


def paint_sand(piece):
    piece.fill(offset(geo.COAST, -5), "#FFFFFF", .75)
    piece.fill(geo.COAST, "#D8BC82")
    piece.fill(offset(geo.COAST, 11), "#E6CD95")
    piece.fill(offset(geo.COAST, 24), "#F0DCA8")


def paint_grass(piece, ground):
    piece.fill(offset(geo.GREEN, -9), "#D9BF86", .6)
    piece.fill(offset(geo.GREEN, -1), "#5E9A4C")
    piece.fill(offset(geo.GREEN, 5), "#7DB85A")
    rng = random.Random(17)
    for x, y in ground.patches:
        wide, high = rng.uniform(40, 110), rng.uniform(20, 46)
        colour, seen = rng.choice((("#8CC566", .5), ("#71AC52", .5), ("#96CC6E", .4)))
        if piece.near(x, y, 120):
            piece.marks([(x, y, dot(round(wide), round(high)))], colour, seen)
    piece.fill(geo.FOREST, "#4E8A47", .45)
    piece.fill(offset(geo.FOREST, 26), "#447C40", .35)


def paint_paths(piece):
    for colour, extra, seen in (("#5E9A4C", 10, .55), ("#D9BE84", 0, 1), ("#E8D19B", -12, 1)):
        for seed, (line, width) in enumerate(geo.PATHS):
            piece.fill(ragged(band(line, width + extra), 4, 80 + seed, wave=2), colour, seen)


def paint_water(piece):
    for shape in (geo.POND, geo.RIVER, geo.BROOK):
        piece.fill(offset(shape, -9), "#C9AE7A", .9)
        piece.fill(offset(shape, -3), "#A98F62")
        piece.fill(shape, "#3FA9BE")
        piece.fill(offset(shape, 7), "#5BBFC8", .8)
    rng = random.Random(3)
    for line, wide in ((geo.RIVER_LINE, 30), (geo.BROOK_LINE, 12)):
        for side in range(4):
            flow = offset(line, rng.uniform(-wide, wide), closed=False)
            i = rng.randint(0, 8)
            while i < len(flow) - 4:
                length = rng.randint(3, 8)
                piece.stroke(flow[i:i + length], "#D8F4EE", rng.uniform(1.6, 3), .6, closed=False)
                i += length + rng.randint(3, 10)


def paint_cliffs(piece):
    rng = random.Random(29)
    for edge in geo.CLIFFS:
        foot = [(x, y - geo.CLIFF_HEIGHT + rng.uniform(-7, 5)) for x, y in edge]
        piece.fill(band([(x, y - 6) for x, y in foot], 34), "#2F5F36", .3)
        piece.fill(edge + foot[::-1], "#7F8A8F")
        x = edge[0][0]
        while x < edge[-1][0]:
            wide = rng.uniform(26, 52)
            top = min(edge, key=lambda p: abs(p[0] - x))[1] + 2
            low = top - geo.CLIFF_HEIGHT * rng.uniform(.72, 1.04)
            right = min(x + wide, edge[-1][0] + 4)
            for inset, colour in ((0, "#8C969B"), (5, "#A3ACB0"), (wide * .45, "#BCC4C6")):
                shape = smooth([(x + 2, top), (right - inset, top), (right - inset - 1, (top + low) / 2), (right - inset - 5, low + inset * .6),
                                (x + 6, low + 4 + inset * .8), (x + 3, (top + low) / 2)], step=12)
                piece.fill(shape, colour, 1 if inset < 6 else .55)
            x += wide
        lip = band(edge, 16)
        piece.fill([(x, y - 3) for x, y in lip], "#4E8A47")
        piece.fill(ragged(band([(x, y + 5) for x, y in edge], 14), 2.5, 9, wave=2), "#86C060")


def paint_falls(piece):
    for middle, width in (geo.FALLS_EAST, geo.FALLS_WEST):
        edge = next(e for e in geo.CLIFFS if e[0][0] <= middle <= e[-1][0])
        top = min(edge, key=lambda p: abs(p[0] - middle))[1] + 8
        low = top - geo.CLIFF_HEIGHT - 12
        half = width / 2
        piece.fill(smooth([(middle - half * .7, top + 90), (middle + half * .7, top + 90), (middle + half, top), (middle - half, top)], step=12), "#5BBFC8")
        piece.fill([(middle - half, top), (middle + half, top), (middle + half * 1.1, low), (middle - half * 1.1, low)], "#63C3CC")
        rng = random.Random(middle)
        for _ in range(int(width / 5)):
            x = middle + rng.uniform(-half + 4, half - 4)
            piece.stroke([(x, top - rng.uniform(0, 30)), (x + rng.uniform(-2, 2), (top + low) / 2), (x, low + rng.uniform(0, 26))], "#EAFBF7", rng.uniform(2, 5), .7, closed=False)
        for _ in range(int(width / 4)):
            x, y, size = middle + rng.uniform(-half * 1.2, half * 1.2), low + rng.uniform(-10, 8), rng.randint(6, 13)
            piece.marks([(x, y, dot(size, round(size * .6)))], "#FFFFFF", .7)


def paint_ramps(piece):
    for left, right, foot, head in geo.RAMPS:
        steps = 6
        piece.fill(smooth([(left - 14, foot - 10), (right + 14, foot - 10), (right + 4, head + 10), (left - 4, head + 10)], step=30), "#B99F6C")
        for i in range(steps):
            y = foot + (head - foot) * i / steps
            inset = 10 + 6 * (i % 2)
            piece.fill(smooth([(left + inset, y), (right - inset, y), (right - inset - 4, y + 16), (left + inset + 4, y + 16)], step=20), "#E8D19B")


def paint_volcano(piece):
    middle, foot, rim = geo.VOLCANO
    slope = smooth([(middle - 560, foot - 26), (middle - 380, foot + 60), (middle - 230, foot + 210), (middle - 130, foot + 360), (middle - 88, rim),
                    (middle - 30, rim - 14), (middle + 40, rim - 12), (middle + 92, rim + 4), (middle + 140, foot + 350), (middle + 240, foot + 200),
                    (middle + 400, foot + 56), (middle + 590, foot - 30), (middle, foot - 60)], step=18)
    piece.fill(slope, piece.gradient(((0, "#8E7C7B", 1), (.5, "#75666B", 1), (1, "#5B5A52", 1)), 0, rim, 0, foot))


def paint_details(piece, ground):
    piece.marks(ground.tufts, "#4E8A47", .8)
    piece.marks(ground.light_tufts, "#A5D67C", .85)
    rng = random.Random(12)
    colours = ("#FFFFFF", "#F7C948", "#F2695C", "#E8A6D8")
    by_colour = {c: [] for c in colours}
    for x, y in ground.flowers:
        by_colour[rng.choice(colours)].append((x, y, dot(2.6, 2.3)))
    for colour, places in by_colour.items():
        piece.marks(places, colour)
    piece.marks([(x, y, dot(1)) for x, y in ground.flowers], "#8A5A33")
    piece.marks([(x, y - 1.5, dot(rng.randint(3, 6), 3)) for x, y in ground.pebbles], "#B79F6E", .55)
    rng = random.Random(12)
    piece.marks([(x, y, dot(rng.randint(2, 5), 2.4)) for x, y in ground.pebbles], "#CFCBBD")
    piece.marks([(x, y, "q-6-2-5-7q5-5 10 0q1 5-5 7z") for x, y in ground.shells], "#F7B9A4")


def main():
    ground = Ground()
    ART.mkdir(parents=True, exist_ok=True)
    for column in range(COLUMNS):
        for row in range(ROWS):
            piece = Piece(column, row)
            paint_shallows(piece)
            paint_sand(piece)
            paint_grass(piece, ground)
            paint_paths(piece)
            paint_volcano(piece)
            paint_cliffs(piece)
            paint_ramps(piece)
            paint_water(piece)
            paint_falls(piece)
            paint_details(piece, ground)
            piece.write(ART / f"terrain_{'ab'[column]}{row + 1}.svg")


if __name__ == "__main__":
    main()
