#!/usr/bin/env python3
"""Draws the villagers: writes content/art/people/*.svg and the skins that put the pictures on the bones.

Bones, slots and clips are written by hand in content/figures/villager.json.
"""
import json
import math
from pathlib import Path

import body
import clothes
import hair
import looks
from marks import marks
from others import OTHERS
from outfits import OUTFITS
from tools import TOOLS

ROOT = Path(__file__).resolve().parents[3]
ART = ROOT / "content/art/people"
FIGURE = json.loads((ROOT / "content/figures/villager.json").read_text())

bones = {}
for bone in FIGURE["bones"]:
    x, y = bone.get("at", [0, 0])
    px, py, turn = bones.get(bone.get("parent"), (0, 0, 0))
    a = math.radians(turn)
    bones[bone["name"]] = (px + x * math.cos(a) - y * math.sin(a), py + x * math.sin(a) + y * math.cos(a), turn + bone.get("turn", 0))
slot_bones = {slot["name"]: slot["bone"] for slot in FIGURE["slots"]}

written = {}
skins = {"default": {}}


def write(name, part):
    text = part.svg()
    assert written.setdefault(name, text) == text, f"two pictures named {name}"
    return name


def number(value):
    value = round(value, 2)
    return int(value) if value == int(value) else value


def put(skin, slot, attachment, sprite, part, **more):
    """Places a picture that was drawn on the doll's canvas on the bone of its slot."""
    left, top, width, height = part.box()
    x, y, turn = bones[slot_bones[slot]]
    dx, dy, a = left + width / 2 - x, -(top + height / 2) - y, math.radians(-turn)
    entry = {"sprite": write(sprite, part), "at": [number(dx * math.cos(a) - dy * math.sin(a)), number(dx * math.sin(a) + dy * math.cos(a))]}
    if turn:
        entry["turn"] = -turn
    entry.update({key: value for key, value in more.items() if value})
    skins.setdefault(skin, {}).setdefault(slot, {})[attachment] = entry


def hold(slot, name, part, scale=1.0):
    """Tools are drawn round the hand, marks round their place beside the head."""
    left, top, width, height = part.box()
    skins["default"].setdefault(slot, {})[name] = {
        "sprite": write(f"villager_{slot.lower()}_{name}", part), "at": [number((left + width / 2) * scale), number(-(top + height / 2) * scale)], "scale": [scale, scale]}


def default_skin():
    write("villager_shadow", body.shadow())
    write("villager_shadow_swimming", body.shadow(swimming=True))
    for side, x in (("R", -8), ("L", 8)):
        put("default", f"UpperArm_{side}", "arm", f"villager_upperarm_{side}", body.upper_arm(x))
        put("default", f"Forearm_{side}", "arm", f"villager_forearm_{side}", body.forearm(x))
    for side, x in (("R", -4.2), ("L", 4.2)):
        put("default", f"Upperleg_{side}", "leg", f"villager_upperleg_{side}", body.upper_leg(x))
        put("default", f"Lowerleg_{side}", "leg", f"villager_lowerleg_{side}", body.lower_leg(x))
    put("default", "Neck", "neck", "villager_neck", body.neck())
    put("default", "Head_Front", "head", "villager_head_front", body.head_front(), tone=looks.HONEY)
    put("default", "Head_Back", "head", "villager_head_back", body.head_back())
    put("default", "Chest_Front", "chest", "villager_chest_broad", body.chest(True))
    put("default", "Chest_Back", "chest", "villager_chest_broad", body.chest(True))
    for kind in ("open", "closed", "happy", "wide", "sad", "angry", "sick"):
        put("default", "Eyes", kind, f"villager_eyes_{kind}", body.eyes(kind, False))
    for kind in ("smile", "laugh", "flat", "frown", "oh", "wobble", "chew"):
        put("default", "Mouth", kind, f"villager_mouth_{kind}", body.mouth(kind))
    for colour, stone, light in (("Red", "#C93A2E", "#FF8A6B"), ("Purple", "#7A4BA8", "#C79BEA"), ("Blue", "#2F76C4", "#86C8F5"), ("Green", "#3E9A4E", "#A2E08A")):
        name = f"LavaStone_Necklace_{colour}"
        put("default", "Necklace", name, f"villager_necklace_{colour}", clothes.necklace(stone, light))
        skins[name] = {}
    for name, draw in TOOLS.items():
        hold("Tool", name, draw(), 1.25)
    for name, part in marks().items():
        hold("Mark", name, part)


def dress(skin, top=None, hips=None, hat=None):
    """Clothes alone make an outfit; a whole look has a head and hair as well."""
    low = skin.lower()
    if top:
        put(skin, "Torso_Front", "top", f"villager_{low}_top_front", top["front"])
        put(skin, "Torso_Back", "top", f"villager_{low}_top_back", top["back"])
        if "sleeve" in top:
            for side, x in (("R", -8), ("L", 8)):
                put(skin, f"Sleeve_{side}", "sleeve", f"villager_{low}_sleeve_{side}", top["sleeve"](x))
    if hips:
        put(skin, "Legs_Front", "hips", f"villager_{low}_hips_front", hips["front"])
        put(skin, "Legs_Back", "hips", f"villager_{low}_hips_back", hips["back"])
        if "thigh" in hips:
            for side, x in (("R", -4.2), ("L", 4.2)):
                put(skin, f"Thigh_{side}", "thigh", f"villager_{low}_thigh_{side}", hips["thigh"](x))
    if hat:
        put(skin, "Hat_Front", "hat", f"villager_{low}_hat_front", hat["front"])
        put(skin, "Hat_Back", "hat", f"villager_{low}_hat_back", hat["back"])


def look(name, tone, style, colour, chin, top, hips, hat, woman):
    put(name, "Head_Front", "head", "villager_head_front", body.head_front(), tone=tone)
    put(name, "Head_Back", "head", "villager_head_back", body.head_back())
    if woman:
        for kind in ("open", "closed", "happy", "wide", "sad", "sick"):
            put(name, "Eyes", kind, f"villager_eyes_{kind}_lashes", body.eyes(kind, True))
        for slot in ("Chest_Front", "Chest_Back"):
            put(name, slot, "chest", "villager_chest_slim", body.chest(False))
    for place, part in hair.STYLES[style]().items():
        put(name, f"Hair_{place.capitalize()}", "hair", f"villager_hair_{style}_{place}", part, colour=colour)
    if chin:
        put(name, "Beard", "hair", f"villager_beard_{chin}", body.beard(chin), colour=colour)
    dress(name, top, hips, hat)


def main():
    default_skin()
    for row in looks.MEN:
        look(*row, woman=False)
    for row in looks.WOMEN:
        look(*row, woman=True)
    for name, clothes_worn in OUTFITS.items():
        dress(name, **clothes_worn)
    for name, part in OTHERS.items():
        write(name, part)
    for old in ART.glob("*.svg"):
        old.unlink()
    ART.mkdir(parents=True, exist_ok=True)
    for name, text in written.items():
        (ART / f"{name}.svg").write_text(text)
    rows = []
    for skin, slots in skins.items():
        inner = ",\n".join(f"      {json.dumps(slot)}: {json.dumps(shown)}" for slot, shown in slots.items())
        rows.append(f"    {json.dumps(skin)}: {{\n{inner}\n    }}" if slots else f"    {json.dumps(skin)}: {{}}")
    (ROOT / "content/figures/villager.skins.json").write_text('{\n  "skins": {\n' + ",\n".join(rows) + "\n  }\n}\n")
    print(f"{len(written)} pictures, {len(skins)} skins, largest {max(map(len, written.values()))} bytes")


if __name__ == "__main__":
    main()
