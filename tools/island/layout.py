"""Reads the layout tables, and works out what they leave to a rule."""
import json
import pathlib
import re
from functools import cache

HERE = pathlib.Path(__file__).parent
ROOT = HERE.parents[1]
ART = ROOT / "content/art"


def read_rows(name):
    """Rows of a table; empty lines and lines that begin with # are for people. The last column may hold commas."""
    head, *lines = [line for line in (HERE / name).read_text().splitlines() if line.strip() and not line.startswith("#")]
    columns = head.split(",")
    rows = []
    for line in lines:
        cells = line.split(",", len(columns) - 1)
        if len(cells) < len(columns):
            raise SystemExit(f"{name}: {line[:50]}: has {len(cells)} cells instead of {len(columns)}")
        row = dict(zip(columns, cells))
        for column in {"x", "y", "dx", "dy"} & row.keys():
            if not re.fullmatch(r"-?\d+", row[column]):
                raise SystemExit(f'{name}: {line[:50]}: "{row[column]}" is no number for {column}')
        if row.get("shown", "") not in ("", "off"):
            raise SystemExit(f'{name}: {line[:50]}: nobody knows the word "{row["shown"]}"')
        rows.append(row)
    return rows


def value(word):
    """a|b is a list, 3:4 a point; numbers, true, false and JSON are themselves; all else is text."""
    if "|" in word:
        return [value(part) for part in word.split("|")]
    if re.fullmatch(r"-?[\d.]+(:-?[\d.]+)+", word):
        return [json.loads(number) for number in word.split(":")]
    try:
        return json.loads(word)
    except ValueError:
        return word


def depth(y):
    """What stands lower on the picture stands in front."""
    return round((2500 - y) * -0.001 - 50, 3)


@cache
def picture(name):
    """The file of a sprite, found by name alone."""
    return next((path for path in sorted(ART.rglob("*.svg")) if path.stem.lower() == name.lower()), None)


@cache
def picture_size(name):
    path = picture(name) if name else None
    if not path:
        return 80, 80
    head = path.read_text()[:400]
    return tuple(float(re.search(rf'\b{side}="([\d.]+)', head).group(1)) for side in ("width", "height"))


def footprint(row):
    """Circles (radius, dx, dy, tile type). A single number is a row of circles that wide, as huts have it."""
    result = []
    for text in filter(None, row["print"].split(";")):
        words = text.split()
        if len(words) == 1:
            wide = int(words[0])
            radius = min(26, wide // 2)
            count = max(1, round((wide - 2 * radius) / 40) + 1) if wide > 2 * radius else 1
            for i in range(count):
                dx = 0 if count == 1 else round((wide - 2 * radius) * (i / (count - 1) - .5))
                result.append((radius, dx, radius + 14, ""))
        else:
            radius, dx, dy = (int(n) for n in words[:3])
            result.append((radius, dx, dy, words[3] if len(words) > 3 else ""))
    return result


def stand_points(row):
    """Offsets from the object; by rule a place in front and one to each side of it."""
    if row["stand"]:
        return [[int(n) for n in point.split()] for point in row["stand"].split(";")]
    if row["box"] == "-":
        return []
    reach = max([40] + [abs(dx) + radius + 24 for radius, dx, _, _ in footprint(row)])
    return [[0, -24], [-round(reach * .6), -22], [round(reach * .6), -22]]
