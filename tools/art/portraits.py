"""The people of the stories: villagers' own parts put together as one large picture for each mood."""
import json
import math
import os
import re

import kraken
from brush import ROOT, Pic, drawn, mix, rgb
from icons import INK
from stuff import *

FIGURES = os.path.join(ROOT, "..", "figures")
SIZE = 6.4

# Skins, later ones over earlier ones; what is held; height of the body and size of the head
PEOPLE = {
    "elder": (("Woman_Elder",), None, 1.0, 1.0), "captain": (("Man_Elder", "Captain"), None, 1.08, 0.98), "builder": (("Man_Carver",), "hammer", 1.06, 0.98),
    "scientist": (("Woman_Potter", "Explorer"), "book", 1.03, 1.0), "villain": (("Man_Dreamer", "LavaPriest"), None, 1.1, 0.96), "girl": (("Woman_Baker",), None, 0.8, 1.16), "boy": (("Man_Scout",), None, 0.8, 1.16),
}
GREY = {"elder": "#d8d0d8"}   # whose hair has turned
# Eyes, mouth, turns of single bones
MOODS = {
    "": ("open", "smile", {"UpperArm_L": 6, "UpperArm_R": -6}),
    "-happy": ("happy", "laugh", {"UpperArm_L": 128, "Forearm_L": 28, "UpperArm_R": -14, "Head": 4}),
    "-worried": ("worried", "wobble", {"UpperArm_L": -30, "Forearm_L": -95, "UpperArm_R": 18, "Forearm_R": -70, "Head": -4}),
}

MOODS["-sad"] = ("sad",) + MOODS["-worried"][1:]   # with a tear: only where somebody may die
GRIEVING = ("elder", "girl", "boy")


def read(name):
    with open(os.path.join(FIGURES, name)) as file:
        return json.load(file)


def part(name):
    """A sprite's drawing around the middle of its picture."""
    with open(os.path.join(ROOT, "people", name + ".svg")) as file:
        text = file.read()
    x, y, w, h = map(float, re.search(r'viewBox="([^"]*)"', text)[1].split())
    inner = re.search(r"<svg[^>]*>(.*)</svg>", text, re.S)[1]
    return '<g transform="translate(%g %g)">%s</g>' % (-x - w / 2, -y - h / 2, inner)


def tinted(text, colour):
    """Every colour multiplied by one, as the game tints a sprite."""
    return re.sub(r"#[0-9A-Fa-f]{6}\b", lambda c: "#%02x%02x%02x" % tuple(a * b // 255 for a, b in zip(rgb(c[0]), rgb(colour))), text)


def person(name, mood):
    skins, tool, tall, head = PEOPLE[name]
    eyes, mouth, turns = MOODS[mood]
    body, all_ = read("villager.json"), read("villager.skins.json")["skins"]
    worn = {}
    for skin in ("default",) + skins:
        for slot, attachments in all_[skin].items():
            worn.setdefault(slot, {}).update(attachments)
    bones = {}
    for bone in body["bones"]:
        text = bones.get(bone.get("parent"), "")
        x, y = bone.get("at", (0, 0))
        turn = bone.get("turn", 0) + turns.get(bone["name"], 0)
        bones[bone["name"]] = text + "translate(%g %g)" % (x, -y) + ("rotate(%g)" % -turn if turn else "") + ("scale(%g)" % head if bone["name"] == "Head" and head != 1 else "")
    skinTone = worn["Head_Front"]["head"]["tone"]
    p = Pic(name + mood, 430, 600, scale=SIZE)
    shadow(p, 20, 3.4, strength=0.3)
    slots = {slot["name"]: slot for slot in body["slots"]}
    count = 0
    with p.group(0, -4, 0, tall):
        for slot in body["views"]["front"]:
            shows = {"Eyes": eyes, "Mouth": mouth, "Tool": tool}.get(slot, slots[slot].get("shows"))
            look = worn.get(slot, {}).get(shows)
            if not look or not look.get("sprite"):
                continue
            text = part(look["sprite"])
            if slots[slot].get("toned"):
                text = tinted(text, skinTone)
            if "colour" in look:
                text = tinted(text, GREY.get(name, look["colour"]) if slot.startswith("Hair") else look["colour"])
            count += 1
            text = re.sub(r'(id="|url\(#)', lambda found: found[1] + "p%d" % count, text)
            x, y = look.get("at", (0, 0))
            p.add('<g transform="%stranslate(%g %g)rotate(%g)">%s</g>' % (bones[slots[slot]["bone"]], x, -y, -look.get("turn", 0), text))
    p.save("stories")


def krakenMood(mood):
    """The plain kraken is the one of the pond."""
    p = Pic("kraken" + mood, 280, 236)
    p.stamp(drawn(kraken.kraken, name="kraken"), 0, 0)
    c = kraken.PURPLE
    for s in (-1, 1):
        if mood == "-happy":
            p.oval(s * 30, -108, 23.5, 24.5, tone(c, 0.12))
            p.line([(s * 30 - 14, -102), (s * 30, -116), (s * 30 + 14, -102)], INK, 5)
        else:
            p.line([(s * 8, -136), (s * 30, -138), (s * 52, -128)], tone(c, 0.08), 12)
            p.line([(s * 8, -142), (s * 28, -134), (s * 48, -122)], tone(c, -0.45), 7)
    if mood == "-happy":
        p.blob([(-16, -66), (0, -62), (16, -66), (8, -50), (-8, -50)], "#5a2440")
    else:
        p.oval(0, -61, 20, 8, mix(c, "#7a4fa8", 0.4))
        p.oval(0, -60, 7, 6, "#5a2440")
    p.save("stories")


if __name__ == "__main__":
    for mood in MOODS:
        for name in GRIEVING if mood == "-sad" else PEOPLE:
            person(name, mood)
    for mood in ("-happy", "-worried"):
        krakenMood(mood)
