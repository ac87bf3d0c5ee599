#!/usr/bin/env python3
"""Tells what is wrong with the layout: names twice or missing, places nobody can reach, things in each other's way."""
import math
import sys

from layout import HERE, footprint, picture_size, read_rows, stand_points, value
from make_map import TILE, read_types
from make_scenes import scenes

# Things that share a place on purpose.
TOGETHER = ({"supportrock", "wateroil", "reservoir"}, {"appletreegarden", "gardentreehole"}, {"appletreecraft", "appletreeroot"}, {"stonepedestal2", "crafthut"}, {"digsitea", "observatory"}, {"digsiteb", "sunidol"}, {"digsitec", "moonidol"},
            {"flyingsquirreltree1", "flyingsquirrel1", "flyingsquirrel2", "flyingsquirrel3", "flyingsquirrel7", "residencehut"},
            {"flyingsquirreltree2", "flyingsquirrel4", "flyingsquirrel5", "flyingsquirrel6"}, {"reservoirtoptrench", "tigerlilypot"},
            {"krakenstatue", "krakengarden", "snakenest", "rosepot", "lotuspot", "tigerlilypot", "blackorchidpot"})
SOLID = {"wall", "ocean", "river"}


def cells_of(x, y, radius):
    """The cells that a printed circle covers."""
    found = set()
    rings = int(radius / TILE) * 2 + 1
    for ring in range(rings + 1):
        reach = radius * ring / rings
        for step in range(80):
            angle = step * math.tau / 80
            found.add((int((x + math.sin(angle) * reach) / TILE), int((y + math.cos(angle) * reach) / TILE)))
    return found


def reachable(board, start):
    seen, border = {start}, [start]
    while border:
        x, y = border.pop()
        for cell in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
            if cell not in seen and board.get(cell, "wall") not in SOLID:
                seen.add(cell)
                border.append(cell)
    return seen


def main():
    letters, _ = read_types()
    lines = (HERE / "map.txt").read_text().splitlines()[::-1]
    rows = read_rows("objects.csv")
    names = {row["name"] for row in rows}
    faults = [f"{name} stands there twice" for name in names if sum(row["name"] == name for row in rows) > 1]
    props = read_rows("props.csv")
    faults += [f"props.csv: there is no {owner}" for prop in props for owner in prop["owner"].split() + prop["field"].split(".")[:-1] if owner not in names]
    parts = {prop["name"] for prop in props}
    pictures = ("sprite", "giveid", "glass", "string", "icon", "_type", "animator", "itemid", "babyid", "m_female", "spritename")
    for row in rows:
        for pair in row["more"].split():
            key, word = pair.split("=", 1)
            content = value(word)
            for name in content if isinstance(content, list) else [content]:
                if isinstance(name, str) and name and not any(part in key.lower() for part in pictures) and name.split("/")[-1] not in names | parts:
                    faults.append(f"{row['name']}.{key}: there is no {name}")
    faults += [f"{file.name} is older than the tables: run tools/island/make_scenes.py" for file, text in scenes().items() if file.read_text() != text]
    for chapter in (1, 2):
        board = {(x, y): letters[letter] for y, line in enumerate(lines) for x, letter in enumerate(line)}
        there = []
        for row in rows:
            first, _, last = row["chapters"].partition("-")
            if row["class"] in ("CollectibleObject", "MushroomObject"):
                continue  # They turn up where there is room.
            if (not first or chapter >= int(first)) and (not last or chapter < int(last)):
                there.append(row)
        for row in there:
            for radius, dx, dy, kind in footprint(row):
                for cell in cells_of(int(row["x"]) + dx, int(row["y"]) + dy, radius):
                    board[cell] = kind or "wall"
        ways = reachable(board, (985 // TILE, 620 // TILE))
        for row in there:
            for dx, dy in stand_points(row):
                cell = (int(row["x"]) + dx) // TILE, (int(row["y"]) + dy) // TILE
                if cell not in ways:
                    faults.append(f"chapter {chapter}: nobody gets to {row['name']} at {dx} {dy} ({board.get(cell)})")
        boxes = []
        for row in there:
            if row["box"] != "-":
                wide, high = (int(n) for n in row["box"].split()) if row["box"] else [n * .84 for n in picture_size(row["sprite"])]
                boxes.append((row["name"], int(row["x"]) - wide / 2, int(row["y"]), wide, high))
        for i, (name, x, y, wide, high) in enumerate(boxes):
            for other, ox, oy, owide, ohigh in boxes[:i]:
                across = min(x + wide, ox + owide) - max(x, ox)
                up = min(y + high, oy + ohigh) - max(y, oy)
                if any({name, other} <= group for group in TOGETHER):
                    continue
                if across > 0 and up > 0 and across * up > .3 * min(wide * high, owide * ohigh):
                    faults.append(f"chapter {chapter}: {name} and {other} are in each other's way")
    print("\n".join(dict.fromkeys(faults)) or "The layout is sound.")
    sys.exit(bool(faults))


if __name__ == "__main__":
    main()
