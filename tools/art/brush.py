"""Brushes for the world's pictures: paths with soft shading, written as small SVG files.

A picture's origin is the foot point, the middle of its lower edge; y grows downwards, so what stands has
negative y. Light comes from the upper left: `box` gradients run light to dark that way.
"""
import math
import os
import random
import re

WARM, SPRING = (255, 240, 190), (232, 240, 130)
DARKS = ((96, 36, 44), (14, 58, 66), (38, 38, 92))
ROOT = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "art")


def rgb(colour):
    return tuple(int(colour[i:i + 2], 16) for i in (1, 3, 5))


def mix(a, b, t):
    a, b = (rgb(c) if isinstance(c, str) else c for c in (a, b))
    return "#%02x%02x%02x" % tuple(round(x + (y - x) * t) for x, y in zip(a, b))


def tone(colour, t):
    """Lighter towards sunlight above 0, below 0 darker towards wine, sea or night: never plain white or black."""
    r, g, b = rgb(colour)
    if t > 0:
        return mix(colour, SPRING if g > r + 12 and g > b + 12 else WARM, t)
    return mix(colour, DARKS[1] if g > r and g >= b else DARKS[2] if b > r else DARKS[0], -t)


def num(x):
    text = "%.1f" % x
    text = text[:-2] if text.endswith(".0") else text
    text = "0" if text == "-0" else text
    return text.replace("0.", ".", 1) if text.startswith("0.") else text.replace("-0.", "-.", 1)


def join(values):
    text = ""
    for value in values:
        word = num(value)
        text += word if not text or word[0] == "-" else " " + word
    return text


class Pen:
    """Collects path commands, relative to keep files small; rounding never adds up."""

    def __init__(self, x, y):
        self.x, self.y = round(x, 1), round(y, 1)
        self.text = "M" + join((self.x, self.y))

    def _go(self, letter, points):
        values = []
        for x, y in points:
            values += [x - self.x, y - self.y]
        values = [round(v, 1) for v in values]
        self.text += letter + join(values)
        self.x, self.y = self.x + values[-2], self.y + values[-1]

    def line(self, x, y):
        self._go("l", [(x, y)])

    def quad(self, cx, cy, x, y):
        self._go("q", [(cx, cy), (x, y)])

    def cubic(self, a, b, c):
        self._go("c", [a, b, c])

    def close(self):
        self.text += "z"
        return self.text


def curve(points, closed=True, pull=1.0):
    """A smooth line through all points."""
    n = len(points)
    pen = Pen(*points[0])
    for i in range(n if closed else n - 1):
        p0, p1, p2, p3 = (points[(i + k) % n] if closed else points[min(max(i + k, 0), n - 1)] for k in (-1, 0, 1, 2))
        pen.cubic((p1[0] + (p2[0] - p0[0]) * pull / 6, p1[1] + (p2[1] - p0[1]) * pull / 6),
                  (p2[0] - (p3[0] - p1[0]) * pull / 6, p2[1] - (p3[1] - p1[1]) * pull / 6), p2)
    return pen.close() if closed else pen.text


def poly(points, radius=3):
    """Straight sides with rounded corners."""
    n = len(points)
    pen = None
    for i in range(n):
        (ax, ay), (bx, by), (cx, cy) = points[i - 1], points[i], points[(i + 1) % n]
        la, lc = math.hypot(ax - bx, ay - by) or 1, math.hypot(cx - bx, cy - by) or 1
        r = min(radius, la / 2, lc / 2)
        start = (bx + (ax - bx) * r / la, by + (ay - by) * r / la)
        if pen is None:
            pen = Pen(*start)
        else:
            pen.line(*start)
        pen.quad(bx, by, bx + (cx - bx) * r / lc, by + (cy - by) * r / lc)
    return pen.close()


def sample(points, steps=5):
    """Points along the smooth line through `points`."""
    n, out = len(points), []
    for i in range(n - 1):
        p0, p1, p2, p3 = (points[min(max(i + k, 0), n - 1)] for k in (-1, 0, 1, 2))
        for s in range(steps):
            t = s / steps
            out.append(tuple(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3)
                             for a, b, c, d in zip(p0, p1, p2, p3)))
    return out + [points[-1]]


def along(points, t):
    """The point at share t (0 to 1) of a line of points."""
    t = min(max(t, 0), 1) * (len(points) - 1)
    i = min(int(t), len(points) - 2)
    return tuple(a + (b - a) * (t - i) for a, b in zip(points[i], points[i + 1]))


class Pic:
    def __init__(self, name, width, height, seed=None, scale=1):
        self.name, self.width, self.height, self.scale = name, width, height, scale
        self.out, self.defs = [], {}
        self.inlaid = 0
        self.inks = None   # (dark, light): the whole picture in shades between two colours
        self.rng = random.Random(name if seed is None else seed)

    # Chance
    def j(self, amount):
        return self.rng.uniform(-amount, amount)

    def pick(self, *values):
        return self.rng.choice(values)

    # Paint
    def _gradient(self, kind, place, stops):
        key = (kind, place, tuple(stops))
        if key not in self.defs:
            self.defs[key] = "g%d" % len(self.defs)
        return "url(#%s)" % self.defs[key]

    def lin(self, x1, y1, x2, y2, *stops):
        """Along a line in picture units; a stop is a colour or (colour, opacity)."""
        return self._gradient("linearGradient", 'gradientUnits="userSpaceOnUse" x1="%s" y1="%s" x2="%s" y2="%s"'
                              % tuple(map(num, (x1, y1, x2, y2))), stops)

    def rad(self, cx, cy, r, *stops):
        return self._gradient("radialGradient", 'gradientUnits="userSpaceOnUse" cx="%s" cy="%s" r="%s"'
                              % tuple(map(num, (cx, cy, r))), stops)

    def box(self, *stops, way="d"):
        """Across each shape's own box (in percents: the loader reads bare numbers there as units): d down right, v down, h right, u down left."""
        place = {"d": 'x2="70%" y2="100%"', "v": 'x2="0%" y2="100%"', "h": "", "u": 'x1="100%" x2="30%" y2="100%"'}[way]
        return self._gradient("linearGradient", place, stops)

    def ball(self, colour, light=0.35, dark=0.3):
        """Round shapes: lit at the upper left."""
        return self._gradient("radialGradient", 'cx="35%" cy="28%" r="80%"', (tone(colour, light), colour, tone(colour, -dark)))

    # Shapes
    def add(self, text):
        self.out.append(text)

    def fill(self, d, paint, opacity=1, extra=""):
        self.add('<path d="%s" fill="%s"%s%s/>' % (d, paint, "" if opacity == 1 else ' opacity="%s"' % round(opacity, 2), extra))

    def blob(self, points, paint, opacity=1):
        self.fill(curve(points), paint, opacity)

    def poly(self, points, paint, radius=3, opacity=1):
        self.fill(poly(points, radius), paint, opacity)

    def oval(self, cx, cy, rx, ry, paint, opacity=1, turn=0):
        more = "" if opacity == 1 else ' opacity="%s"' % round(opacity, 2)
        if turn:
            more += ' transform="rotate(%s %s %s)"' % (num(turn), num(cx), num(cy))
        if rx == ry:
            self.add('<circle cx="%s" cy="%s" r="%s" fill="%s"%s/>' % (num(cx), num(cy), num(rx), paint, more))
        else:
            self.add('<ellipse cx="%s" cy="%s" rx="%s" ry="%s" fill="%s"%s/>' % (num(cx), num(cy), num(rx), num(ry), paint, more))

    def soft(self, cx, cy, rx, ry, *stops):
        """An ellipse that fades towards its rim."""
        paint = self._gradient("radialGradient", 'gradientUnits="userSpaceOnUse" cx="0" cy="0" r="1"', stops)
        self.add('<circle r="1" fill="%s" transform="translate(%s %s)scale(%s %s)"/>' % ((paint,) + tuple(map(num, (cx, cy, rx, ry)))))

    def line(self, points, colour, width=1, opacity=1, d=None):
        self.add('<path d="%s" fill="none" stroke="%s" stroke-width="%s" stroke-linecap="round" stroke-linejoin="round"%s/>'
                 % (d or curve(points, False), colour, num(width), "" if opacity == 1 else ' opacity="%s"' % round(opacity, 2)))

    def lines(self, many, colour, width=1, opacity=1):
        """Several strokes of one colour in a single path."""
        if many:
            self.line(None, colour, width, opacity, d="".join(curve(points, False) for points in many))

    def brush(self, points, widths, paint, opacity=1, steps=3):
        """A stroke that swells and thins; `widths` runs along it."""
        mid = sample(points, steps) if len(points) > 2 else points
        left, right = [], []
        for i, (x, y) in enumerate(mid):
            ax, ay = mid[max(i - 1, 0)]
            bx, by = mid[min(i + 1, len(mid) - 1)]
            length = math.hypot(bx - ax, by - ay) or 1
            nx, ny = (ay - by) / length, (bx - ax) / length
            t = i / (len(mid) - 1) * (len(widths) - 1)
            k = min(int(t), len(widths) - 2)
            w = (widths[k] + (widths[k + 1] - widths[k]) * (t - k)) / 2
            left.append((x + nx * w, y + ny * w))
            right.append((x - nx * w, y - ny * w))
        self.blob(left + right[::-1], paint, opacity)

    def group(self, x=0, y=0, turn=0, scale=1, scaleY=None, opacity=1):
        return Group(self, x, y, turn, scale, scale if scaleY is None else scaleY, opacity)

    def stamp(self, other, x, y, scale=1.0, turn=0):
        """Another picture's drawing, its foot point at x, y."""
        names = {name: self._gradient(*key) for key, name in other.defs.items()}
        with self.group(x, y, turn, scale * other.scale):
            self.add(re.sub(r"url\(#(g\d+)\)", lambda found: names[found[1]], "\n".join(other.out)))

    def inlay(self, name, x, y, scale=1.0, room="objects", turn=0, flip=False):
        """The picture of that name as it was saved, its foot point at x, y."""
        with open(os.path.join(ROOT, room, name + ".svg")) as file:
            text = file.read()
        left, top, w, h = map(float, re.search(r'viewBox="([^"]*)"', text)[1].split())
        self.inlaid += 1
        inner = re.sub(r'(id="|url\(#)', lambda found: found[1] + "s%d" % self.inlaid, re.search(r"<svg[^>]*>(.*)</svg>", text, re.S)[1])
        self.add('<g transform="translate(%g %g)rotate(%g)scale(%g %g)translate(%g %g)">%s</g>'
                 % (x, y, turn, -scale if flip else scale, scale, -left - w / 2, -top - h, inner))

    def save(self, room="objects"):
        text = '<svg xmlns="http://www.w3.org/2000/svg" width="%d" height="%d" viewBox="0 0 %d %d">' % ((self.width, self.height) * 2)
        if self.defs:
            text += "\n<defs>"
            for (kind, place, stops), name in self.defs.items():
                text += '\n<%s id="%s" %s>' % (kind, name, place)
                for i, stop in enumerate(stops):
                    colour, opacity = stop if isinstance(stop, tuple) else (stop, 1)
                    text += '<stop offset="%s" stop-color="%s"%s/>' % (num(100 * i / (len(stops) - 1)) + "%", colour,
                                                                      "" if opacity == 1 else ' stop-opacity="%s"' % opacity)
                text += "</%s>" % kind
            text += "\n</defs>"
        text += '\n<g transform="translate(%s %s)%s">\n' % (num(self.width / 2), num(self.height), "" if self.scale == 1 else "scale(%s)" % self.scale)
        text += "\n".join(self.out) + "\n</g>\n</svg>\n"
        if self.inks:
            def ink(found):
                r, g, b = rgb(found[0])
                return mix(*self.inks, min(max((0.3 * r + 0.59 * g + 0.11 * b) / 170 - 0.45, 0), 1))
            text = re.sub(r"#[0-9a-f]{6}\b", ink, text)
        folder = os.path.join(ROOT, room)
        os.makedirs(folder, exist_ok=True)
        with open(os.path.join(folder, self.name + ".svg"), "w") as file:
            file.write(text)


class Group:
    def __init__(self, pic, x, y, turn, sx, sy, opacity):
        self.pic = pic
        text = ""
        if x or y:
            text += "translate(%s %s)" % (num(x), num(y))
        if turn:
            text += "rotate(%s)" % num(turn)
        if (sx, sy) != (1, 1):
            text += "scale(%s)" % ("%.3g" % sx if sx == sy else "%.3g %.3g" % (sx, sy))
        self.open = "<g%s%s>" % (' transform="%s"' % text if text else "", "" if opacity == 1 else ' opacity="%s"' % opacity)

    def __enter__(self):
        self.pic.add(self.open)

    def __exit__(self, *_):
        self.pic.add("</g>")


def drawn(draw, *args, name=None):
    """The picture that `draw` would save: the last one, or the one called `name`."""
    kept = {}
    save = Pic.save

    def keep(self, room="objects"):
        kept[self.name] = kept[None] = self

    Pic.save = keep
    try:
        draw(*args)
    finally:
        Pic.save = save
    return kept[name]
