#!/usr/bin/env python3
"""Draws map.txt afresh from the island's shapes. Run it when the shapes change, then mend by hand."""
import pathlib
import random
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent))
import geography as geo
from shapes import distance_to, inside

TILE = 32


def letter(x, y, rng):
    ground = geo.ground_at(x, y)
    if ground == "sea":
        away = distance_to(geo.COAST, x, y)
        return "s" if away < 46 else "D" if away < 112 else "."
    if ground == "rock":
        return "#"
    if geo.on_ramp(x, y):
        return "^"
    if ground == "river":
        return "s"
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


def main():
    rng = random.Random(5)
    rows = []
    for row in range(geo.HEIGHT // TILE):
        rows.append("".join(letter((column + .5) * TILE, (row + .5) * TILE, rng) for column in range(geo.WIDTH // TILE)))
    pathlib.Path(__file__).with_name("map.txt").write_text("\n".join(reversed(rows)) + "\n")


if __name__ == "__main__":
    main()
