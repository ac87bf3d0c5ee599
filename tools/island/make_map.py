#!/usr/bin/env python3
"""Writes the tile map of the game from the text picture map.txt and the table tiles.csv."""
import json
import pathlib

HERE = pathlib.Path(__file__).parent
TARGET = HERE.parents[1] / "content/GameConfig/map.json"
TILE = 32
TYPES = {"solid": 3, "deep_water": 3, "effect_type": 0, "passive_effects": 0, "tap_effects": 0, "min_spawn_count": 1, "max_spawn_count": 1}


def read_types():
    names, definitions = {}, {}
    for line in (HERE / "tiles.csv").read_text().splitlines()[1:]:
        letter, name, *pairs = line.split(",")
        names[letter] = name
        definitions[name] = {"m_values": {"list": [
            {"key": key, "item": {"Item": value.replace(";", ","), "Type": TYPES.get(key, 2)}}
            for key, value in (pair.split("=") for pair in pairs if pair)]}}
    return names, definitions


def main():
    names, definitions = read_types()
    rows = (HERE / "map.txt").read_text().splitlines()[::-1]
    width = len(rows[0])
    for number, row in enumerate(rows):
        if len(row) != width or any(letter not in names for letter in row):
            raise SystemExit(f"map.txt: line {len(rows) - number} has the wrong length or an unknown letter")
    board = [[names[row[x]] for row in rows] for x in range(width)]
    settings = {"Type": 0, "TileSize": {"x": TILE, "y": TILE}, "GridSize": {"x": width, "y": len(rows)}}
    columns = ",\n".join(json.dumps(column, separators=(",", ":")) for column in board)
    TARGET.parent.mkdir(parents=True, exist_ok=True)
    TARGET.write_text('{"Settings":' + json.dumps(settings) + ',\n"TileTypeDefinitions":' + json.dumps(definitions, indent=1)
                      + ',\n"Board":[\n' + columns + "\n]}\n")


if __name__ == "__main__":
    main()
