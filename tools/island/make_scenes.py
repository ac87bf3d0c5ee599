#!/usr/bin/env python3
"""Writes the island's scenes: IslandMap, and IslandMapB, its twin mirrored along x.

objects.csv holds what stands on the island, props.csv the parts that their classes show and hide,
scenery.csv trees, bushes and rocks without behaviour, systems.json cameras, weather, boats and areas.
"""
import json
import re

import geography
from layout import HERE, ROOT, depth, footprint, picture, picture_size, read_rows, stand_points, value

WIDTH = 2048
GROUND = 60  # how far what lies flat is behind what stands
ISLAND = {"type": "Island", "passiveEntitiesHolder": "PassiveEntities", "farm": "farm", "fishingSpot": "fishingpole", "kraken": "supportrock/kraken",
          "dailyRewardCrate": "dailyrewardcrate", "dropoffBoat": "DropoffBoat", "ghostBoat": "GhostBoat"}
# Only villages on the twin have these.
ONLY_TWIN = ("magicalcrack", "Scenario", "campmarker", "shoremarker", "forestmarker", "sagebush_1", "sagebush_2", "Tide")
# Where one of these stood, people can walk again as soon as it is gone.
LEAVES_FREE_GROUND = ("LavastoneGenerator",)
# Positions on the island; everything else that looks like a point is an offset from its object.
WORLD_POINTS = {"crowFlyOff", "hiddenPos", "shownPos", "pondPosition", "moveTo", "m_source", "m_destination", "flyOffDestination",
                "eagleCenterAround"}
OFFSETS = {"center", "perchOffset", "moveOffset", "rhubarbHotspot", "strawberryHotspot", "blueberryHotspot", "m_treeTop"}


def fields(text):
    return {key: value(word) for key, word in (pair.split("=", 1) for pair in text.split())}


def sprite(name, **more):
    return {"type": "SpriteRenderer", "sprite": name, "pivot": [0.5, 0]} | more


def world_object(row, props):
    x, y = int(row["x"]), int(row["y"])
    component = {"type": row["class"], "identifier": row["name"], "autoSetZOnAwake": True, "isPointOfInterest": row["box"] != "-"}
    component["standPoints"] = stand_points(row)
    first, _, last = row["chapters"].partition("-")
    component.update({"chapterUnlock": int(first)} if first else {})
    component.update({"chapterDestroy": int(last)} if last else {})
    component.update(fields(row["more"]))
    size = component.pop("scale", None)
    parts = [sprite(row["sprite"])] if row["sprite"] else []
    if animator := component.pop("animator", None):
        parts.append({"type": "StateMachine", "machine": animator})
        component["animator" if row["class"] == "TradeBoat" else "myAnimator"] = row["name"]
    if row["box"] != "-":
        wide, high = (int(n) for n in row["box"].split()) if row["box"] else [round(n * .84) for n in picture_size(row["sprite"])]
        parts.append({"type": "BoxCollider", "center": [0, high / 2], "size": [wide, high]})
    circles = footprint(row)
    if circles:
        parts.append({"type": "CollisionPrintShape", "m_circles": [
            {"radius": radius, "center": [dx, dy]} | ({"tileType": kind} if kind else {}) for radius, dx, dy, kind in circles]}
            | ({"m_autoUnprint": True} if row["class"] in LEAVES_FREE_GROUND else {}))
    children = []
    for prop in props:
        if row["name"] in prop["owner"].split():
            children.append(part(prop))
            if "." not in prop["field"]:
                refer(component, prop["field"], prop["name"])
    # What keeps the depth that it has here lies flat: everybody walks over it.
    z = depth(y) + (0 if component["autoSetZOnAwake"] else GROUND)
    item = {"name": row["name"], "position": [x, y, round(z, 3)], "components": parts + [component], "children": children}
    return item | ({"scale": size} if size else {}) | ({"active": False} if row["shown"] == "off" else {}) | ({"template": row["template"]} if row["template"] else {})


def part(prop):
    """Something that belongs to an object. It shares its depth, a little before or behind it."""
    item = {"name": prop["name"], "position": [int(prop["dx"]), int(prop["dy"]), -0.0002 * int(prop["order"] or 0)]}
    if prop["shown"] == "off":
        item["active"] = False
    if prop["template"]:
        item["template"] = prop["template"]
    item["components"] = [sprite(prop["sprite"])] if prop["sprite"] else []
    if prop["class"]:
        # A second class follows the first one's fields: "field=value|Other,field=value".
        first, *others = re.split(r"\|(?=[A-Z]\w+,)", prop["more"])
        item["components"].append({"type": prop["class"]} | fields(first))
        for other in others:
            name, _, more = other.partition(",")
            item["components"].append({"type": name} | fields(more))
    return item


def refer(component, field, name):
    """Puts the name into the field, or at the end of its list when the field's name ends in []."""
    if field.endswith("[]"):
        component.setdefault(field[:-2], []).append(name)
    elif field:
        component[field] = name


def refer_across(objects, props):
    """Parts of one object that another one looks after: the field is written "other.field"."""
    components = {item["name"]: item["components"][-1] for item in objects if item.get("components")}
    for prop in props:
        other, dot, field = prop["field"].partition(".")
        if dot:
            refer(components[other], field, f"{prop['owner']}/{prop['name']}")


def scenery(row):
    x, y, size = int(row["x"]), int(row["y"]), float(row["scale"] or 1)
    item = {"name": row["sprite"], "position": [x, y, depth(y)], "components": [sprite(row["sprite"], flipX=row["flip"] == "1")]}
    return item | ({"scale": [size, size]} if size != 1 else {})


def painted(name, kind, height, **more):
    """The pieces of a picture that covers the island's ground, as far as there are any."""
    pieces = []
    for column in range(2):
        for row in range(4):
            # The pieces overlap by two units at inner edges.
            x = (512 + 1, 1536 - 1)[column]
            y = 320 + 640 * row + (row < 3) - (row > 0)
            piece = f"{kind}_{'ab'[column]}{row + 1}"
            if picture(piece):
                pieces.append({"name": piece, "position": [x, y, 0], "components": [{"type": "SpriteRenderer", "sprite": piece}]})
    return {"name": name, "position": [0, 0, height], "children": pieces} | more


def falls():
    """In pictures of their own, since they can run dry."""
    pieces = []
    for name, place in geography.FALLS.items():
        left, bottom, right, top = geography.fall_box(*place)
        pieces.append({"name": name, "position": [(left + right) / 2, (bottom + top) / 2, 0], "components": [{"type": "SpriteRenderer", "sprite": name}]})
    return {"name": "Falls", "position": [0, 0, 18], "children": pieces}


def flipped(point, about=0):
    return [about - point[0], *point[1:]]


def mirrored_component(part):
    part = dict(part)
    if part["type"] == "SpriteRenderer":
        part["flipX"] = not part.get("flipX", False)
    elif part["type"] == "StateMachine":
        part["mirrored"] = True
    elif part["type"] == "ParticleSystem":
        part["direction"] = 180 - part.get("direction", 90)
        if "gravity" in part:
            part["gravity"] = flipped(part["gravity"])
    for key, content in part.items():
        if key in WORLD_POINTS:
            part[key] = flipped(content, WIDTH)
        elif key in OFFSETS:
            part[key] = flipped(content)
        elif key == "standPoints":
            part[key] = [flipped(point) for point in content]
        elif key == "m_circles":
            part[key] = [circle | {"center": flipped(circle["center"])} for circle in content]
    return part


def mirrored(item, about=WIDTH):
    """The same thing seen in a mirror that stands upright in the middle of the island."""
    item = dict(item)
    is_seen = any(part["type"] == "SpriteRenderer" for part in item.get("components", []))
    if about and item.get("position", [0])[0] == 0 and not is_seen:
        # What stands at the left edge only holds others together.
        item["children"] = [mirrored(child) for child in item.get("children", [])]
        item["components"] = [mirrored_component(part) for part in item.get("components", [])]
        return item
    if "position" in item:
        item["position"] = flipped(item["position"], about)
    item["components"] = [mirrored_component(part) for part in item.get("components", [])]
    item["children"] = [mirrored(child, 0) for child in item.get("children", [])]
    return item


def text_of(objects):
    def lean(item):
        return {key: [lean(child) for child in content] if key == "children" else content for key, content in item.items() if content not in ([], None)}

    def line(item, indent=""):
        """One line an object, so that a change is seen where it is; only what holds the others is broken up."""
        children = item.get("children", [])
        if len(children) < 20:
            return indent + json.dumps(item, separators=(",", ":"))
        head = json.dumps({key: content for key, content in item.items() if key != "children"}, separators=(",", ":"))
        return f'{indent}{head[:-1]},"children":[\n' + ",\n".join(line(child, indent + " ") for child in children) + f"\n{indent}]}}"

    return '{"objects":[\n' + ",\n".join(line(lean(item)) for item in objects) + "\n]}\n"


def scenes():
    """The text of each scene by its file."""
    props = read_rows("props.csv")
    places = [world_object(row, props) for row in read_rows("objects.csv")]
    refer_across(places, props)
    trees = {"name": "Scenery", "children": [scenery(row) for row in read_rows("scenery.csv")]}
    small = {"name": "PassiveEntities"}
    # Everything that the island tints together lies below it.
    island = {"name": "Island", "position": [0, 0, 0], "components": [ISLAND], "children": [painted("Terrain", "terrain", 20), painted("Tide", "tide", 19, components=[{"type": "Shore"}]), falls(), trees, small, *places]}
    systems = json.loads((HERE / "systems.json").read_text())
    here = island | {"children": [item for item in island["children"] if item["name"] not in ONLY_TWIN]}
    return {ROOT / "content/scenes/IslandMap.json": text_of([here, *(item for item in systems if item["name"] not in ONLY_TWIN)]),
            ROOT / "content/scenes/IslandMapB.json": text_of([mirrored(item) for item in (island, *systems)])}


if __name__ == "__main__":
    for file, text in scenes().items():
        file.write_text(text)
