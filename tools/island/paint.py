#!/usr/bin/env python3
"""Paints the island's ground as SVG sprites: the sea, and terrain_a1 (south-west) to terrain_b4 (north-east)."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent))
import ashes
import geography as geo
import paint_land
import paint_rock
import paint_water
import shore
import soot
from canvas import Canvas

ART = pathlib.Path(__file__).parents[2] / "content/art/island"
COLUMNS, ROWS = 2, 4
# Neighbours overlap by a hair, so that no seam shines through when the picture is scaled.
OVERLAP = 2


def pieces(tone=None):
    wide, high = geo.WIDTH // COLUMNS, geo.HEIGHT // ROWS
    for column in range(COLUMNS):
        for row in range(ROWS):
            yield f"terrain_{'ab'[column]}{row + 1}", Canvas(
                column * wide - (OVERLAP if column else 0), row * high - (OVERLAP if row else 0),
                (column + 1) * wide + (OVERLAP if column < COLUMNS - 1 else 0), (row + 1) * high + (OVERLAP if row < ROWS - 1 else 0), tone=tone)


def ground(canvas, meadow, wood):
    paint_rock.far_shore(canvas)
    paint_water.surf(canvas)
    paint_land.beach(canvas)
    meadow(canvas)
    wood(canvas, behind=True)
    paint_rock.volcano(canvas)
    wood(canvas, behind=False)
    paint_land.ways(canvas)
    paint_water.streams(canvas)
    paint_rock.cliffs(canvas)
    paint_land.ramps(canvas)
    paint_land.steps(canvas)
    paint_water.pools(canvas)
    paint_land.bridges(canvas)
    paint_land.growth(canvas)


def main():
    ART.mkdir(parents=True, exist_ok=True)
    sea = Canvas(-64, -64, geo.WIDTH + 64, geo.HORIZON, scale=.25)
    paint_water.sea(sea)
    sea.write(ART / "sea.svg")
    for name, canvas in pieces():
        ground(canvas, paint_land.meadow, paint_rock.wood)
        canvas.write(ART / f"{name}.svg")
    for name, canvas in pieces(soot.tone):
        ground(canvas, ashes.meadow, ashes.wood)
        ashes.litter(canvas)
        canvas.write(ART / f"{name}_burnt.svg")
    # The volcano's upper part alone, for when it swells.
    middle, _, rim = geo.VOLCANO
    mountain = Canvas(middle - 300, rim - 250, middle + 300, rim + 70)
    paint_rock.volcano(mountain)
    mountain.write(ART / "mountaintop.svg")
    for name, place in geo.FALLS.items():
        canvas = Canvas(*geo.fall_box(*place))
        paint_water.fall(canvas, *place)
        canvas.write(ART / f"{name}.svg")
    for name, canvas in pieces():
        if canvas.bottom < geo.TIDE_END:
            paint_water.tide(canvas)
            canvas.write(ART / f"{name.replace('terrain', 'tide')}.svg")
    shore.write()


if __name__ == "__main__":
    main()
