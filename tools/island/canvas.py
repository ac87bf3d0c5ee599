"""One sprite of the painted ground: takes shapes in world units and keeps what touches it, as SVG."""
import math
import re

from shapes import clip, runs

MARGIN = 70


def alpha(opacity):
    return "" if opacity >= 1 else f' opacity="{opacity:g}"'


def short(value, places=1):
    text = f"{round(value, places):g}"
    return text.replace("0.", ".", 1) if text.startswith(("0.", "-0.")) else text


def thin(points, tolerance=0.4, longest=40):
    """Leaves out points that hardly bend the line."""
    if len(points) < 5:
        return points
    kept = [points[0]]
    for i in range(1, len(points) - 1):
        (ax, ay), (bx, by), (cx, cy) = kept[-1], points[i], points[i + 1]
        area = abs((bx - ax) * (cy - ay) - (cx - ax) * (by - ay))
        if area / (math.dist((ax, ay), (cx, cy)) or 1) > tolerance or math.dist((ax, ay), (bx, by)) > longest:
            kept.append((bx, by))
    kept.append(points[-1])
    return kept


class Canvas:
    def __init__(self, left, bottom, right, top, scale=1.0, tone=None):
        self.tone = tone  # what becomes of each colour; none: it stays
        self.left, self.bottom, self.right, self.top, self.scale = left, bottom, right, top, scale
        self.parts, self.defs, self.softs = [], [], {}

    def near(self, x, y, reach=40):
        return self.left - reach <= x <= self.right + reach and self.bottom - reach <= y <= self.top + reach

    def local(self, x, y):
        return (x - self.left) * self.scale, (self.top - y) * self.scale

    def view(self, margin=MARGIN):
        return self.left - margin, self.bottom - margin, self.right + margin, self.top + margin

    def add(self, text):
        self.parts.append(text)

    def curve(self, points, closed=True, places=0):
        """A soft curve through the points, as relative path data."""
        local = [self.local(*p) for p in points]
        count = len(local)
        at = (lambda k: local[k % count]) if closed else (lambda k: local[min(max(k, 0), count - 1)])
        px, py = (round(v, places) for v in local[0])
        out = [f"M{px:g} {py:g}c"]
        for i in range(count if closed else count - 1):
            a, b, c, d = at(i - 1), at(i), at(i + 1), at(i + 2)
            ends = ((b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6), (c[0] - (d[0] - b[0]) / 6, c[1] - (d[1] - b[1]) / 6), c)
            for x, y in ends:
                out.append(f"{short(x - px, places)} {short(y - py, places)} ")
            px, py = px + round(c[0] - px, places), py + round(c[1] - py, places)
        return "".join(out).replace(" -", "-").rstrip() + ("z" if closed else "")

    def fill(self, polygon, colour, opacity=1.0, places=0):
        shown = clip(polygon, *self.view())
        if len(shown) > 2:
            self.add(f'<path fill="{colour}"{alpha(opacity)} d="{self.curve(thin(shown), places=places)}"/>')

    def sharp(self, polygon, colour, opacity=1.0):
        """Straight edges between the points."""
        shown = clip(polygon, *self.view())
        if len(shown) > 2:
            text = "L".join("{:.0f} {:.0f}".format(*self.local(*p)) for p in shown)
            self.add(f'<path fill="{colour}"{alpha(opacity)} d="M{text}z"/>')

    def stroke(self, line, colour, width, opacity=1.0, closed=False, places=0):
        data = "".join(self.curve(thin(run), closed=False, places=places) for run in runs(line, *self.view(), closed=closed))
        if data:
            self.add(f'<path fill="none" stroke="{colour}" stroke-width="{width * self.scale:g}" stroke-linecap="round" stroke-linejoin="round"{alpha(opacity)} d="{data}"/>')

    def strokes(self, lines, colour, width, opacity=1.0, places=0):
        """Several lines of one look as one path."""
        data = "".join(self.curve(run, closed=False, places=places) for line in lines for run in runs(line, *self.view(), closed=False))
        if data:
            self.add(f'<path fill="none" stroke="{colour}" stroke-width="{width * self.scale:g}" stroke-linecap="round"{alpha(opacity)} d="{data}"/>')

    def marks(self, shapes, colour, opacity=1.0):
        """Many small shapes of one colour as one path; each is (x, y, relative path data)."""
        data = "".join("M{:.0f} {:.0f}{}".format(*self.local(x, y), shape) for x, y, shape in shapes if self.near(x, y))
        if data:
            self.add(f'<path fill="{colour}"{alpha(opacity)} d="{data}"/>')

    def soft(self, x, y, rx, ry, colour, opacity):
        """A patch of colour that fades towards its edge."""
        if self.near(x, y, max(rx, ry)):
            key = (colour, opacity)
            if key not in self.softs:
                self.softs[key] = f"s{len(self.softs)}"
                self.defs.append(f'<radialGradient id="{self.softs[key]}" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="1"><stop offset="0" stop-color="{colour}" stop-opacity="{opacity:g}"/>'
                                 f'<stop offset=".45" stop-color="{colour}" stop-opacity="{opacity * .6:.2g}"/><stop offset="1" stop-color="{colour}" stop-opacity="0"/></radialGradient>')
            cx, cy = self.local(x, y)
            self.add(f'<circle r="1" transform="matrix({rx * self.scale:.0f} 0 0 {ry * self.scale:.0f} {cx:.0f} {cy:.0f})" fill="url(#{self.softs[key]})"/>')

    def gradient(self, stops, x1, y1, x2, y2):
        """A linear gradient between two world points; answers its paint. Stops are (place, colour, opacity)."""
        (ax, ay), (bx, by) = self.local(x1, y1), self.local(x2, y2)
        key = f"g{len(self.defs)}"
        inner = "".join(f'<stop offset="{short(place, 3)}" stop-color="{colour}"' + (f' stop-opacity="{short(seen, 2)}"' if seen < 1 else "") + "/>" for place, colour, seen in stops)
        self.defs.append(f'<linearGradient id="{key}" gradientUnits="userSpaceOnUse" x1="{ax:.0f}" y1="{ay:.0f}" x2="{bx:.0f}" y2="{by:.0f}">{inner}</linearGradient>')
        return f"url(#{key})"

    def write(self, path):
        width, height = (self.right - self.left) * self.scale, (self.top - self.bottom) * self.scale
        defs = f"<defs>{''.join(self.defs)}</defs>\n" if self.defs else ""
        text = defs + "\n".join(self.parts)
        if self.tone:
            text = re.sub("#[0-9A-F]{6}", lambda colour: self.tone(colour[0]), text)
        path.write_text(f'<svg xmlns="http://www.w3.org/2000/svg" width="{width:g}" height="{height:g}" viewBox="0 0 {width:g} {height:g}">\n'
                        + text + "\n</svg>\n")
