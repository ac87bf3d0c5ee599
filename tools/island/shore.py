"""Writes where the sea ends, as the painter draws it: the stretches of land in thin rows from below to the top."""
import json
import pathlib

import geography as geo

TARGET = pathlib.Path(__file__).parents[2] / "content/GameConfig/shore.json"
ROW = 8


def land(coast, y):
    """Where the row enters and leaves the land: x1, x2, x1, x2 ..."""
    cuts = []
    px, py = coast[-1]
    for qx, qy in coast:
        if (qy > y) != (py > y):
            cuts.append(round((px - qx) * (y - qy) / (py - qy) + qx))
        px, py = qx, qy
    return sorted(cuts)


def write():
    heights = range(ROW // 2, geo.HEIGHT, ROW)
    lines = [f'"{name}":[{",".join(json.dumps(land(coast, y), separators=(",", ":")) for y in heights)}]' for name, coast in (("usual", geo.COAST), ("springTide", geo.TIDE))]
    TARGET.write_text(f'{{"row":{ROW},\n' + ",\n".join(lines) + "}\n")
