#!/usr/bin/env python3
"""Writes the island's scenes from objects.csv: IslandMap, and IslandMapB, its twin mirrored along x.

Classes that the game does not have yet are left out of the scenes; run this again when one has come.
"""
import csv
import json
import pathlib
import re

HERE = pathlib.Path(__file__).parent
ROOT = HERE.parents[1]
WIDTH = 2048


def known_classes():
    names = set()
    for source in (ROOT / "src").rglob("*.cpp"):
        names.update(re.findall(r"REGISTER_COMPONENT\((\w+)\)", source.read_text()))
    return names


def numbers(text):
    return [float(n) if "." in n else int(n) for n in text.split()]


def depth(y):
    """What stands lower on the picture stands in front."""
    return round((2500 - y) * -0.001 - 50, 3)


def world_object(row):
    x, y = int(row["x"]), int(row["y"])
    component = {"type": row["class"], "identifier": row["name"], "autoSetZOnAwake": True}
    if row["stand"]:
        component["standPoints"] = [numbers(point) for point in row["stand"].split(";")]
    if row["chapters"]:
        first, last = row["chapters"].split("-")
        component.update({"chapterUnlock": int(first)} if first else {})
        component.update({"chapterDestroy": int(last)} if last else {})
    for pair in row["more"].split():
        key, value = pair.split("=", 1)
        try:
            component[key] = json.loads(value)
        except ValueError:
            component[key] = value
    parts = []
    if row["sprite"]:
        parts.append({"type": "SpriteRenderer", "sprite": row["sprite"], "pivot": [0.5, 0]})
    if row["box"]:
        wide, high, *centre = numbers(row["box"])
        parts.append({"type": "BoxCollider", "center": centre or [0, high / 2], "size": [wide, high]})
        component["isPointOfInterest"] = True
    if row["prints"]:
        circles = []
        for circle in row["prints"].split(";"):
            radius, dx, dy, *kind = circle.split()
            circles.append({"radius": float(radius), "center": [float(dx), float(dy)]} | ({"tileType": kind[0]} if kind else {}))
        parts.append({"type": "CollisionPrintShape", "m_circles": circles})
    return {"name": row["name"], "position": [x, y, depth(y)], "components": parts + [component]}


def ground():
    pieces = []
    for column in range(2):
        for row in range(4):
            # The pieces overlap by two units at inner edges.
            x = (512 + 1, 1536 - 1)[column]
            y = 320 + 640 * row + (row < 3) - (row > 0)
            name = f"terrain_{'ab'[column]}{row + 1}"
            pieces.append({"name": name, "position": [x, y, 0], "components": [{"type": "SpriteRenderer", "sprite": name}]})
    sky = {"name": "Sky", "position": [1024, 2496, 62], "components": [{"type": "SpriteRenderer", "sprite": "sky", "size": [2176, 400]}]}
    sea = {"name": "Sea", "position": [1024, 1116, 60], "components": [{"type": "SpriteRenderer", "sprite": "sea", "size": [2176, 2360]}]}
    return [sky, sea, {"name": "Terrain", "position": [0, 0, 20], "children": pieces}]


def camera():
    view = {"name": "Main Camera", "components": [{"type": "Camera", "halfHeight": 320, "mask": 23, "clears": True, "background": [0.18, 0.62, 0.72, 1]}]}
    caps = {"type": "CameraController", "leftcap": 0, "rightcap": 2048, "topcap": 2560, "bottomcap": 0}
    return {"name": "CameraRig", "position": [1000, 640, -1000], "components": [caps], "children": [view]}


def keep_known(item, classes):
    item["components"] = [c for c in item.get("components", []) if c["type"] in classes]
    for child in item.get("children", []):
        keep_known(child, classes)
    return item


def mirrored(item, root=True):
    """The same thing seen in a mirror that stands upright in the middle of the island."""
    item = dict(item)
    if "position" in item:
        x, *rest = item["position"]
        item["position"] = [(WIDTH if root else 0) - x, *rest]
    flip = lambda point: [-point[0], *point[1:]]
    components = []
    for part in item.get("components", []):
        part = dict(part)
        if part["type"] == "SpriteRenderer":
            part["flipX"] = not part.get("flipX", False)
        for key in ("center",):
            if key in part:
                part[key] = flip(part[key])
        if "standPoints" in part:
            part["standPoints"] = [flip(point) for point in part["standPoints"]]
        if "m_circles" in part:
            part["m_circles"] = [circle | {"center": flip(circle["center"])} for circle in part["m_circles"]]
        components.append(part)
    item["components"] = components
    item["children"] = [mirrored(child, root=item["name"] == "Terrain") for child in item.get("children", [])]
    if item["name"] == "Terrain":
        item["position"] = [0, *item["position"][1:]]
    return item


def write(name, objects):
    lines = ",\n".join(json.dumps(item, separators=(",", ":")) for item in objects)
    target = ROOT / f"content/scenes/{name}.json"
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text('{"objects":[\n' + lines + "\n]}\n")


def main():
    classes = known_classes() | {"SpriteRenderer", "Camera"}
    with (HERE / "objects.csv").open() as table:
        objects = ground() + [camera()] + [world_object(row) for row in csv.DictReader(table)]
    objects = [keep_known(item, classes) for item in objects]
    write("IslandMap", objects)
    write("IslandMapB", [mirrored(item) for item in objects])


if __name__ == "__main__":
    main()
