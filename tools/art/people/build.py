#!/usr/bin/env python3
"""Draws the villagers: writes content/art/people/*.svg and the skins that put the pictures on the bones.

Bones, slots and clips are written by hand in content/figures/villager.json.
"""
import body
import clothes
import hair
import looks
from doll import Doll
from marks import marks
from others import OTHERS
from outfits import OUTFITS
from tools import TOOLS

doll = Doll("villager", "people")
put = doll.put


def chest(skin, build):
    put(skin, "Chest_Front", "chest", f"villager_chest_{build}", body.chest(build == "broad"))
    put(skin, "Chest_Back", "chest", f"villager_chest_{build}_back", body.chest(build == "broad", behind=True))


def default_skin():
    doll.draw("villager_shadow", body.shadow())
    doll.draw("villager_ripples", body.ripples())
    doll.draw("villager_wading", body.wading())
    doll.draw("villager_thought", body.thought())
    for side, x in (("R", -8), ("L", 8)):
        put("default", f"UpperArm_{side}", "arm", f"villager_upperarm_{side}", body.upper_arm(x))
        put("default", f"Forearm_{side}", "arm", f"villager_forearm_{side}", body.forearm(x))
    for side, x in (("R", -4.2), ("L", 4.2)):
        put("default", f"Upperleg_{side}", "leg", f"villager_upperleg_{side}", body.upper_leg(x))
        put("default", f"Lowerleg_{side}", "leg", f"villager_lowerleg_{side}", body.lower_leg(x))
    put("default", "Neck", "neck", "villager_neck", body.neck())
    put("default", "Head_Front", "head", "villager_head_front", body.head_front(), tone=looks.HONEY)
    put("default", "Head_Back", "head", "villager_head_back", body.head_back())
    chest("default", "broad")
    for kind in ("open", "closed", "happy", "wide", "sad", "worried", "angry", "sick"):
        put("default", "Eyes", kind, f"villager_eyes_{kind}", body.eyes(kind, False))
    for kind in ("smile", "laugh", "flat", "frown", "oh", "wobble", "chew"):
        put("default", "Mouth", kind, f"villager_mouth_{kind}", body.mouth(kind))
    for colour, stone, light in (("Red", "#C93A2E", "#FF8A6B"), ("Purple", "#7A4BA8", "#C79BEA"), ("Blue", "#2F76C4", "#86C8F5"), ("Green", "#3E9A4E", "#A2E08A")):
        name = f"LavaStone_Necklace_{colour}"
        put("default", "Necklace", name, f"villager_necklace_{colour}", clothes.necklace(stone, light))
        doll.skins[name] = {}
    for name, draw in TOOLS.items():
        doll.hold("Tool", name, f"villager_tool_{name}", draw(), 1.25)
    for name, part in marks().items():
        doll.hold("Mark", name, f"villager_mark_{name}", part)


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
        for kind in ("open", "closed", "happy", "wide", "sad", "worried", "sick"):
            put(name, "Eyes", kind, f"villager_eyes_{kind}_lashes", body.eyes(kind, True))
        chest(name, "slim")
    for place, part in hair.STYLES[style]().items():
        put(name, f"Hair_{place.capitalize()}", "hair", f"villager_hair_{style}_{place}", part, colour=colour)
    if chin:
        put(name, "Beard", "hair", f"villager_beard_{chin}", body.beard(chin), colour=colour)
    dress(name, top, hips, hat)


def draw_all():
    default_skin()
    for row in looks.MEN:
        look(*row, woman=False)
    for row in looks.WOMEN:
        look(*row, woman=True)
    for name, clothes_worn in OUTFITS.items():
        dress(name, **clothes_worn)
    for name, part in OTHERS.items():
        doll.draw(name, part)


def main():
    draw_all()
    for old in doll.art.glob("*.svg"):
        old.unlink()
    doll.save()


if __name__ == "__main__":
    main()
