#!/usr/bin/env python3
"""Draws map.txt afresh from the island's shapes and scenery. Run it when they change, then mend by hand."""
import random

import geography as geo
from layout import HERE, read_rows
from shapes import distance_to

TILE = 32
COLUMNS, ROWS = geo.WIDTH // TILE, geo.HEIGHT // TILE
SOLID = "#.~"
BANK = 8  # the water's cells reach so far beyond it: whoever stands there keeps dry feet


def letter(x, y, rng):
    ground = geo.ground_at(x, y)
    if ground == "sea":
        away = distance_to(geo.COAST, x, y)
        return "s" if away < 46 else "D" if away < 150 else "."
    if ground == "rock":
        return "#"
    if geo.on_ramp(x, y):
        return "^"
    if ground == "river":
        return "~"
    if ground == "pond":
        return "s" if distance_to(geo.POND, x, y) < 30 else "#"
    if ground == "bridge":
        return "d"
    if ground == "beach":
        return "b"
    if geo.on_path(x, y):
        return "d"
    if ground == "forest":
        return "t"
    return "f" if rng.random() < 0.06 else "g"


def reachable(cells, x, y):
    seen, border = {(x, y)}, [(x, y)]
    while border:
        x, y = border.pop()
        for next_cell in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
            if next_cell not in seen and cells.get(next_cell, "#") not in SOLID:
                seen.add(next_cell)
                border.append(next_cell)
    return seen


def main():
    rng = random.Random(5)
    cells = {(x, y): letter((x + .5) * TILE, (y + .5) * TILE, rng) for y in range(ROWS) for x in range(COLUMNS)}
    for row in read_rows("scenery.csv"):
        cell = int(row["x"]) // TILE, (int(row["y"]) + 6) // TILE
        if row["sprite"].startswith(("tree", "palm", "rock", "bush")) and cells[cell] not in "d^":
            cells[cell] = "#"
    for (x, y), kind in cells.items():
        place = (x + .5) * TILE, (y + .5) * TILE
        if kind in "bdfgt" and not geo.on_bridge(*place) and min(distance_to(line, *place) for line in (geo.RIVER, geo.BROOK)) < BANK:
            cells[x, y] = "~"
    # Nobody may be born or hop into a pocket without a way out.
    found = reachable(cells, geo.SQUARE[0] // TILE, geo.SQUARE[1] // TILE)
    for cell, kind in cells.items():
        if kind not in SOLID and cell not in found:
            cells[cell] = "#"
    rows = ["".join(cells[x, y] for x in range(COLUMNS)) for y in reversed(range(ROWS))]
    (HERE / "map.txt").write_text("\n".join(rows) + "\n")


if __name__ == "__main__":
    main()
