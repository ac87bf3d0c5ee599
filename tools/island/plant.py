#!/usr/bin/env python3
"""Plants scenery.csv afresh: trees, palms, bushes and rocks around what stands in objects.csv."""
import random

import geography as geo
from layout import HERE, picture_size, read_rows
from marks import strew
from shapes import distance_to, inside

# Kinds in the order of planting: name, how many, distance between them, height that must not hide anything.
PLANTS = (
    ("tree", 130, 92, 130), ("palm", 40, 76, 150), ("rock", 46, 120, 40), ("bush", 90, 70, 30), ("fern", 60, 60, 0), ("flowers", 70, 80, 0))
# Room for totem poles and for guests of later days.
LATER = ((1560, 1930, 1900, 2080),)
# Palms that frame the beach.
FIXED = ("palm_2,100,338,,0", "palm_1,142,326,.85,1", "palm_1,596,322,,0", "palm_0,1536,300,,0", "palm_2,1580,288,.85,1", "palm_0,1886,1590,1.1,0", "palm_1,1930,1540,.9,1")
VARIANTS = {"tree": 3, "palm": 3, "rock": 4, "bush": 4, "fern": 2, "flowers": 5}


def taken():
    """Rectangles that must stay free and seen: left, bottom, right, top."""
    result = [(left, foot, right, head) for left, right, foot, head in geo.RAMPS] + list(LATER)
    result += [(x - length / 2, y - width / 2, x + length / 2, y + width / 2) for x, y, length, width in geo.BRIDGES]
    for row in read_rows("objects.csv"):
        wide, high = (int(n) for n in row["box"].split()) if row["box"] not in ("", "-") else picture_size(row["sprite"])
        x, y = int(row["x"]), int(row["y"])
        result.append((x - wide / 2, y - 46, x + wide / 2, y + high * .6))
    return result


def wants(kind, x, y):
    ground = geo.ground_at(x, y)
    if ground not in ("grass", "forest", "beach") or geo.on_path(x, y, 24) or geo.on_ramp(x, y):
        return False
    shore = distance_to(geo.COAST, x, y)
    rim = distance_to(geo.GREEN, x, y)
    if kind == "tree":
        return ground == "forest" or (ground == "grass" and (y > 1800 or x > 1640 or (rim < 90 and y > 560)) and shore > 50)
    if kind == "palm":
        return shore > 30 and y < 1600 and (ground == "beach" or rim < 40) and (y < 640 or x > 1780 or x < 420)
    if kind == "rock":
        return shore < 60 or ground == "forest" or y > 1820
    if kind == "bush":
        return ground != "beach" and (rim < 70 or ground == "forest" or y > 1560)
    if kind == "fern":
        return ground == "forest"
    return ground == "grass"


def main():
    rng = random.Random(6)
    keep, lines, trunks = taken(), ["sprite,x,y,scale,flip", *FIXED], [tuple(map(int, row.split(",")[1:3])) for row in FIXED]
    for seed, (kind, count, apart, high) in enumerate(PLANTS):
        wide = picture_size(f"{kind}_0")[0] * .28

        def allowed(x, y):
            return (wants(kind, x, y)
                    and all(x + wide < left or x - wide > right or y + high < bottom or y - 12 > top for left, bottom, right, top in keep)
                    and all(abs(x - px) > wide * .8 + 14 or abs(y - py) > 26 for px, py in trunks))

        for x, y in strew(200 + seed, count, allowed, apart, low=240):
            trunks.append((x, y))
            name = f"{kind}_{rng.randrange(VARIANTS[kind])}"
            lines.append(f"{name},{x:.0f},{y:.0f},{rng.choice(('', '', .9, 1.1, 1.15))},{rng.randrange(2)}")
    (HERE / "scenery.csv").write_text("\n".join(lines) + "\n")


if __name__ == "__main__":
    main()
