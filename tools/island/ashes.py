"""The ground after the eruption: the same land with ash in place of grass."""
import math
import random
from functools import cache

import geography as geo
import paint_land
from marks import clusters, dot, stone, strew, tuft
from shapes import band, distance_to, inside, offset, smooth


def meadow(canvas):
    """Drifts of ash and scorched earth with edges of their own."""
    canvas.fill([(x, y - 8) for x, y in offset(geo.GREEN, -8)], "#CDB27B", .55)
    canvas.fill([(x, y - 3) for x, y in offset(geo.GREEN, -2)], "#4A3F41")
    canvas.fill(offset(geo.GREEN, 4), canvas.gradient(((0, "#86786F", 1), (.5, "#7B6D67", 1), (1, "#6E6160", 1)), 0, 450, 0, 2100))
    for seed, count, colours, size in ((31, 120, ("#6A5D5A", "#73665F", "#64575A"), (50, 120)), (32, 150, ("#93857A", "#9A8C80", "#8C7E76"), (26, 74)), (33, 120, ("#574A4C", "#4E4246"), (16, 46))):
        rng = random.Random(seed)
        for x, y in strew(seed, count, lambda x, y: inside(geo.GREEN, x, y) and distance_to(geo.GREEN, x, y) > 22, 46):
            wide = min(distance_to(geo.GREEN, x, y) * 1.1, rng.uniform(*size))
            if not canvas.near(x, y, wide + 20):
                continue
            shape = [(x + math.cos(i * math.tau / 9) * wide * own.uniform(.6, 1), y + math.sin(i * math.tau / 9) * wide * own.uniform(.3, .5)) for own in (random.Random(round(x * 7 + y)),) for i in range(9)]
            canvas.fill(smooth(shape, step=12), colours[round(x + y) % len(colours)], .75)


def bare(rng, high):
    """A dead tree: a trunk and some boughs."""
    wide, lean = max(1.6, high * .075), rng.uniform(-.12, .12) * high
    parts = [f"m{-wide:.1f} 0l{wide * .6 + lean:.1f} {-high:.1f} {wide * .5:.1f} 0 {wide * .9 - lean:.1f} {high:.1f}z"]
    for side, at, long in ((-1, .42, .42), (1, .56, .38), (-1, .72, .26)):
        x, y, reach = lean * at, -high * at, side * long * high * rng.uniform(.7, 1.1)
        parts.append(f"m{x + wide:.1f} {y:.1f}l{reach:.1f} {-abs(reach) * .8:.1f} {-reach:.1f} {abs(reach) * .8 - wide * 1.5:.1f}z")
        parts.append(f"m{-x - wide:.1f} {-y:.1f}")
    return "".join(parts)


def wood(canvas, behind):
    """What is left of the dense wood: black hills with bare trees."""
    import paint_rock
    rng = random.Random(85 if behind else 86)
    trees = [(x + rng.uniform(-12, 12), y + s * .3, bare(rng, s * rng.uniform(1.3, 2)), row) for x, y, s, row in paint_rock.canopy(behind) if rng.random() < .8]
    for row in range(5):
        part = [c for c in paint_rock.canopy(behind) if c[3] == row]
        colours = (("#5A4E52", "#6E6160"), ("#52464B", "#665958"), ("#4A3E44", "#5E5152"), ("#43383E", "#564A4B"), ("#3C3138", "#4F4345"))[row]
        canvas.marks([(x, y, dot(round(s * 1.1), round(s * .74))) for x, y, s, _ in part], colours[0])
        canvas.marks([(x - s * .2, y + s * .2, dot(round(s * .7), round(s * .4))) for x, y, s, _ in part], colours[1])
        canvas.marks([tree[:3] for tree in trees if tree[3] == row], "#2A2127")


@cache
def remains():
    rng = random.Random(47)
    land = lambda x, y: geo.ground_at(x, y) in ("grass", "forest") and not geo.on_path(x, y, 8) and not geo.on_ramp(x, y)
    cracks = []
    for x, y in strew(41, 46, land, 120):
        heading = rng.uniform(-.5, .5)
        line = [(x, y)]
        for _ in range(rng.randint(3, 5)):
            heading += rng.uniform(-.7, .7)
            x, y = x + math.cos(heading) * 17, y + math.sin(heading) * 9
            line.append((x, y))
        if all(land(*place) for place in line):
            cracks.append(line)
    return {"cracks": cracks,
            "coals": [(x, y, stone(rng, rng.uniform(2.5, 5.5))) for x, y in clusters(42, 120, (2, 6), 16, land, 50)],
            "flakes": [(x, y, dot(rng.uniform(1.5, 3.5), rng.uniform(1, 2))) for x, y in clusters(43, 150, (3, 8), 20, land, 40)],
            "embers": clusters(44, 26, (1, 3), 9, land, 150),
            "stubble": [(x, y, tuft(rng, rng.uniform(6, 11))) for x, y in clusters(45, 120, (2, 5), 14, land, 50)]}


def litter(canvas):
    """Cracks, coals, flakes of ash and the last embers."""
    r = remains()
    for line in r["cracks"]:
        canvas.fill(band(line, lambda t: 5.5 * math.sin(math.pi * min(.97, max(.03, t)))), "#2A2127", .9, places=1)
    canvas.marks(r["stubble"], "#3B3035")
    canvas.marks(r["coals"], "#352B30")
    canvas.marks([(x - 1, y + 2, dot(1.4, .9)) for x, y, _ in r["coals"]], "#8A7C76")
    canvas.marks(r["flakes"], "#C0B3A6")
    for x, y in r["embers"]:
        canvas.soft(x, y, 13, 8, "#FF7A3D", .55)
    canvas.marks([(x, y, dot(2.4, 1.6)) for x, y in r["embers"]], "#FFB347")
