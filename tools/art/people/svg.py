"""Pictures of a paper doll are drawn in place: one canvas for the whole doll, y down, the ground at y = 0.

A Part keeps its shapes, knows how far they reach and writes a file cut to that size.
"""
import math
import re

TOKEN = re.compile(r"[MLCQZ]|-?\d*\.?\d+")


def _numbers(d):
    return TOKEN.findall(d)


def path_points(d):
    """Points along a path of absolute M, L, C, Q and Z commands, close enough to know its reach."""
    tokens = _numbers(d)
    points, at, i, command = [], (0, 0), 0, None
    def pair(k):
        return float(tokens[k]), float(tokens[k + 1])
    while i < len(tokens):
        if tokens[i].isalpha():
            command = tokens[i]
            i += 1
            if command == "Z":
                continue
        if command in "ML":
            at = pair(i)
            points.append(at)
            i += 2
            command = "L" if command == "M" else command
        elif command == "C":
            a, b, c = pair(i), pair(i + 2), pair(i + 4)
            for s in range(1, 13):
                t = s / 12
                u = 1 - t
                points.append(tuple(u**3 * at[k] + 3 * u * u * t * a[k] + 3 * u * t * t * b[k] + t**3 * c[k] for k in (0, 1)))
            at = c
            i += 6
        elif command == "Q":
            a, c = pair(i), pair(i + 2)
            for s in range(1, 13):
                t = s / 12
                u = 1 - t
                points.append(tuple(u * u * at[k] + 2 * u * t * a[k] + t * t * c[k] for k in (0, 1)))
            at = c
            i += 4
    return points


def short(value):
    return f"{value:.2f}".rstrip("0").rstrip(".")


class Part:
    def __init__(self):
        self.defs, self.shapes, self.points = [], [], []

    def gradient(self, light, dark, box=(0, 0, 1, 1), middle=None):
        """Light from the upper left to the lower right of whatever is filled with it."""
        name = f"g{len(self.defs)}"
        # In per cent: the loader takes bare numbers for units of the drawing.
        x1, y1, x2, y2 = (f"{short(share * 100)}%" for share in box)
        stops = [(0, light), (1, dark)] if middle is None else [(0, light), (0.55, middle), (1, dark)]
        inner = "".join(f'<stop offset="{at}" stop-color="{colour}"/>' for at, colour in stops)
        self.defs.append(f'<linearGradient id="{name}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}">{inner}</linearGradient>')
        return f"url(#{name})"

    def path(self, d, fill, opacity=1, stroke=None, width=0, reach=True):
        if reach:
            pad = width / 2
            for x, y in path_points(d):
                self.points += [(x - pad, y - pad), (x + pad, y + pad)]
        look = f' fill="{fill}"' if fill else ' fill="none"'
        if stroke:
            look += f' stroke="{stroke}" stroke-width="{short(width)}" stroke-linecap="round" stroke-linejoin="round"'
        if opacity != 1:
            look += f' opacity="{short(opacity)}"'
        self.shapes.append(f'<path d="{d}"{look}/>')
        return self

    def line(self, d, colour, width, opacity=1):
        return self.path(d, None, opacity, colour, width)

    def oval(self, x, y, rx, ry, fill, opacity=1, turn=0):
        a = math.radians(turn)
        w = math.hypot(rx * math.cos(a), ry * math.sin(a))
        h = math.hypot(rx * math.sin(a), ry * math.cos(a))
        self.points += [(x - w, y - h), (x + w, y + h)]
        look = f' opacity="{short(opacity)}"' if opacity != 1 else ""
        if turn:
            look += f' transform="rotate({short(turn)} {short(x)} {short(y)})"'
        self.shapes.append(f'<ellipse cx="{short(x)}" cy="{short(y)}" rx="{short(rx)}" ry="{short(ry)}" fill="{fill}"{look}/>')
        return self

    def box(self):
        """Left, top, width and height in whole units with a little air around."""
        left = math.floor(min(p[0] for p in self.points) - 0.5)
        top = math.floor(min(p[1] for p in self.points) - 0.5)
        right = math.ceil(max(p[0] for p in self.points) + 0.5)
        bottom = math.ceil(max(p[1] for p in self.points) + 0.5)
        return left, top, right - left, bottom - top

    def svg(self):
        left, top, width, height = self.box()
        defs = f"<defs>{''.join(self.defs)}</defs>\n" if self.defs else ""
        return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{left} {top} {width} {height}">\n'
                + defs + "\n".join(self.shapes) + "\n</svg>\n")
