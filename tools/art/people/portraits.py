#!/usr/bin/env python3
"""Draws the cast of the stories: big pictures of dolls in a pose, one for each expression.

Writes content/art/stories/<id>.svg, <id>-happy.svg and <id>-worried.svg.
"""
import json
import math
import re

import build
import pets
from doll import ROOT

SCALE = 6


def track_at(keys, time, length, loops):
    """As the game does it: slow at both keys unless the key says otherwise."""
    if not isinstance(keys, list):
        return keys
    later = [i for i, key in enumerate(keys) if key[0] > time]
    n = later[0] if later else len(keys)
    if not loops and n in (0, len(keys)):
        return keys[0][1] if n == 0 else keys[-1][1]
    a, b = keys[n - 1], keys[n % len(keys)]
    start, end = a[0] - (length if n == 0 else 0), b[0] + (length if n == len(keys) else 0)
    ease = a[2] if len(a) > 2 else "smooth"
    if end <= start or ease == "hold":
        return a[1]
    t = (time - start) / (end - start)
    return a[1] + (b[1] - a[1]) * (t * t * (3 - 2 * t) if ease == "smooth" else t)


def clip_of(clips, name):
    clip = clips[name]
    if "like" not in clip:
        return {"length": 1, "loops": True, "bones": {}, "slots": {}, **clip}
    model = clip_of(clips, clip["like"])
    bones = {bone: dict(channels) for bone, channels in model["bones"].items()}
    for bone, channels in clip.get("bones", {}).items():
        bones.setdefault(bone, {}).update(channels)
    return {**model, **clip, "bones": bones, "slots": {**model["slots"], **clip.get("slots", {})}}


def times(m, n):
    """Applies n first; matrices as (xx, xy, yx, yy, x, y)."""
    return (m[0] * n[0] + m[2] * n[1], m[1] * n[0] + m[3] * n[1], m[0] * n[2] + m[2] * n[3], m[1] * n[2] + m[3] * n[3],
            m[0] * n[4] + m[2] * n[5] + m[4], m[1] * n[4] + m[3] * n[5] + m[5])


def place(x, y, turn, width=1, height=1):
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return (c * width, s * width, -s * height, c * height, x, y)


def tinted(text, colour):
    tint = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    return re.sub(r"#([0-9A-Fa-f]{6})", lambda m: "#" + "".join(f"{round(int(m[1][i * 2:i * 2 + 2], 16) * tint[i]):02X}" for i in range(3)), text)


def portrait(doll, clips, name, wear, clip, time, body=1.0, head=1.0, face=None, tool=None, mirrored=False):
    clip = clip_of(clips, clip)
    worlds = {}
    for bone in doll.figure["bones"]:
        moves = {word: track_at(keys, time, clip["length"], clip.get("loops", True)) for word, keys in clip["bones"].get(bone["name"], {}).items()}
        x, y = bone.get("at", [0, 0])
        own = {"BodyRoot": body, "Root": body, "Head": head / body}.get(bone["name"], 1)
        m = place(x + moves.get("x", 0), y + moves.get("y", 0), bone.get("turn", 0) + moves.get("turn", 0), moves.get("width", 1) * own, moves.get("height", 1) * own)
        worlds[bone["name"]] = times(worlds[bone["parent"]], m) if "parent" in bone else m

    shows = {slot["name"]: slot.get("shows", "") for slot in doll.figure["slots"]}
    for slot, keys in clip["slots"].items():
        shows[slot] = keys if isinstance(keys, str) else [key[1] for key in keys if key[0] <= time][-1]
    shows.update(face or {})
    if "Tool" in shows:
        shows["Tool"] = tool or ""
    shows["Mark"] = ""
    groups = {slot: group for group, slots in doll.figure.get("groups", {}).items() for slot in slots}
    tone = next((s["Head_Front"]["head"]["tone"] for s in [doll.skins.get(wear.get("Head", ""), {})] if "Head_Front" in s), "#FFFFFF")

    drawn, defs = [], []
    for slot in doll.figure["views"]["front"]:
        data = next(s for s in doll.figure["slots"] if s["name"] == slot)
        skin = doll.skins.get(wear.get(groups.get(slot, ""), "default"), {})
        shown = skin.get(slot, {}).get(shows[slot]) or doll.skins["default"].get(slot, {}).get(shows[slot])
        if not shown:
            continue
        part = doll.parts[shown["sprite"]]
        left, top, width, height = part.box()
        m = times(worlds[data["bone"]], place(*shown["at"], shown.get("turn", 0), *shown.get("scale", [1, 1])))
        colour = shown.get("colour") or (tone if data.get("toned") else "#FFFFFF")
        mark = f"p{len(drawn)}"
        text = tinted("\n".join(part.shapes), colour).replace("url(#", f"url(#{mark}")
        defs.append(tinted("".join(part.defs), colour).replace('id="', f'id="{mark}'))
        numbers = " ".join(f"{v:.3f}".rstrip("0").rstrip(".") for v in (m[0], -m[1], -m[2], m[3], m[4], -m[5]))
        drawn.append(f'<g transform="matrix({numbers}) translate({-(left + width / 2):g} {-(top + height / 2):g})">\n{text}\n</g>')

    view = (-40, -92 * max(body, 0.72), 80, 96 * max(body, 0.72))
    box = " ".join(f"{v:g}" for v in view)
    flip = f'<g transform="scale(-1 1)">\n' if mirrored else "<g>\n"
    (ROOT / f"content/art/stories/{name}.svg").write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{view[2] * SCALE:.0f}" height="{view[3] * SCALE:.0f}" viewBox="{box}">\n<defs>{"".join(defs)}</defs>\n{flip}' + "\n".join(drawn) + "\n</g>\n</svg>\n")


HAPPY, WORRIED = {"Eyes": "happy", "Mouth": "laugh"}, {"Eyes": "sad", "Mouth": "wobble"}

# Who wears what, how big they are, and how they stand when all is well.
CAST = {
    "elder": (dict(Head="Woman_Elder", Hair="Woman_Elder", Torso="Woman_Elder", Legs="Woman_Elder"), {}, ("idle.old", 0), "cane"),
    "villain": (dict(Head="Man_Sailor", Hair="Man_Carver", Torso="LavaPriest", Legs="LavaPriest", Hat="LavaPriest"), {}, ("argue", 0.1), None),
    "captain": (dict(Head="Man_Baker", Hair="Man_Baker", Torso="Captain", Legs="Captain", Hat="Captain"), {}, ("point", 0.4), None),
    "girl": (dict(Head="Woman_Weaver", Hair="Woman_Gatherer", Torso="Woman_Baker", Legs="Woman_Diver", Hat="Hat_Flower"), dict(body=0.66, head=0.9), ("shy", 0), None),
    "boy": (dict(Head="Man_Dreamer", Hair="Man_Drummer", Torso="Man_Dreamer", Legs="Man_Fisher"), dict(body=0.66, head=0.9), ("idle", 0), None),
    "builder": (dict(Head="Man_Gardener", Hair="Man_Gardener", Torso="Explorer", Legs="Man_Carver", Hat="Man_Drummer"), {}, ("hammer", 0.64), "hammer"),
    "scientist": (dict(Head="Woman_Dancer", Hair="Woman_Weaver", Torso="Woman_Potter", Legs="Woman_Healer"), {}, ("study", 1.7), "book"),
}


def main():
    build.draw_all()
    clips = json.loads((ROOT / "content/figures/villager.clips.json").read_text())["clips"]
    for name, (wear, size, (clip, time), tool) in CAST.items():
        normal = {"Eyes": "angry", "Mouth": "flat"} if name == "villain" else {"Eyes": "open", "Mouth": "smile"}
        portrait(build.doll, clips, name, wear, clip, time, face=normal, tool=tool, **size)
        portrait(build.doll, clips, f"{name}-happy", wear, "clap" if name in ("villain", "elder") else "wave", 0, face=HAPPY, **size)
        portrait(build.doll, clips, f"{name}-worried", wear, "worry", 0, face=WORRIED, **size)

    squirrel = pets.squirrel()
    clips = squirrel.figure["clips"]
    for ending, clip, face in (("", "idle", {}), ("-happy", "alternate", {"Eyes": "happy"}), ("-worried", "scratch2", {"Eyes": "sad"})):
        portrait(squirrel, clips, "squirrel" + ending, {}, clip, 0.1, body=1.12, head=1.12, face={**face, "Hat": ""})


if __name__ == "__main__":
    main()
