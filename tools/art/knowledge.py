"""What each piece of knowledge brings: "Tech-<skill>-<level>", put together from the game's own pictures."""
import os
import re

from brush import ROOT, Pic

WIDTH, HEIGHT = 260, 88
# Each level is a row of things: name, height, and the room of its picture where that isn't "objects". "+" says that
# there will be more of what stands before it.
BRINGS = {
    "research": [
        [("ResearchArea-ResearchTable_level2", 84), ("techpoints_resource", 42, "items")],
        [("ResearchArea-ResearchTable_level3", 84), ("techpoints_resource", 42, "items"), ("techpoints_resource", 42, "items")],
        [("ResearchArea-ResearchTable_level4", 84), ("techpoints_resource", 50, "items"), "+"],
        [("ResearchArea-ScienceBoard_level4_filled", 92), ("Huts-School_Done", 92), ("telescope", 62, "items")],
        [("ResearchArea-ScienceBoard_level4_filled", 92), ("HealingHut_Done", 92)]],
    "farming": [
        [("Farms-Farm_large", 92)],
        [("fishingpole", 96), ("riverbassfish", 56, "items")],
        [("fertilizer_resource", 58, "items"), ("food_resource", 72, "items"), "+"],
        [("fish_pie", 62, "items"), ("food_resource", 72, "items"), "+"],
        [("waterfilter", 66, "items"), ("food_resource", 78, "items"), "+"]],
    "breeding": [
        [("InfoBubble-heart", 52, "icons"), ("VillagerBaby", 62, "people")],
        [("VillagerBaby", 62, "people"), "+"],
        [("VillagerBaby", 62, "people"), ("VillagerBaby_1", 62, "people"), "+"],
        [("InfoBubble-heart", 66, "icons")],
        [("icon_heart", 78, "icons")]],
    "construction": [
        [("hutb_2", 96)],
        [("hutc_2", 92), ("residencehut_3", 92)],
        [("repairhammer", 72)],
        [("HealingHut_Done", 92), ("Huts-School_Done", 92), ("observatory", 100)],
        [("Scarcrow_Clothing", 92), ("scarecrow_head", 58)]],
    "healing": [
        [("sage_resource", 58, "items"), ("icon_heart", 48, "icons"), "+"],
        [("icon_heart", 64, "icons"), ("InfoBubble-clock", 56, "icons")],
        [("InfoBubble-sleep", 56, "icons"), ("InfoBubble-clock", 56, "icons"), "+"],
        [("VillagerBaby", 66, "people"), ("VillagerBaby_1", 66, "people")],
        [("VillagerBaby", 56, "people"), ("VillagerBaby_1", 56, "people"), ("VillagerBaby_2", 56, "people")]],
    "crafting": [
        [("metal_resource", 56, "items"), ("glass_resource", 60, "items"), ("redpaint_resource", 58, "items")],
        [("redglass_resource", 60, "items"), ("yellowglass_resource", 60, "items"), ("lightbulb_resource", 62, "items")],
        [("tradeboat", 84), ("finepowder_resource", 50, "items"), ("boomstick_resource", 60, "items")],
        [("rope_resource", 58, "items"), ("Scarcrow_Fill3", 92), ("tradeboat", 84)],
        [("leadpipe", 66, "items"), ("waterfilter", 66, "items")]],
}


def size(name, room):
    with open(os.path.join(ROOT, room, name + ".svg")) as file:
        return [float(part) for part in re.search(r'viewBox="([^"]*)"', file.read())[1].split()[2:]]


def brings(name, things):
    """Side by side on one ground. Their heights tell how large they are beside each other; together they fill the picture."""
    p = Pic(name, WIDTH, HEIGHT)
    gap, placed = 8, []
    for thing in things:
        if thing == "+":
            placed.append((None, 30, 0, 0, ""))
            continue
        picture, height, *room = thing
        room = room[0] if room else "objects"
        w, h = size(picture, room)
        placed.append((picture, w * height / h, height, height / h, room))
    total = sum(width for _, width, *_ in placed) + gap * (len(placed) - 1)
    fit = min((WIDTH - 6) / total, (HEIGHT - 8) / max(height for _, _, height, *_ in placed))
    ground = -4
    with p.group(0, ground, 0, fit):
        x = -total / 2
        for picture, width, height, scale, room in placed:
            middle = x + width / 2
            if picture is None:
                p.line([(middle, -50), (middle, -26)], "#4e8a47", 8)
                p.line([(middle - 12, -38), (middle + 12, -38)], "#4e8a47", 8)
            else:
                if room != "objects":
                    p.soft(middle, -1, width * 0.42, 5, ("#4a2e1b", 0.3), ("#4a2e1b", 0))
                p.inlay(picture, middle, 0, scale, room)
            x += width + gap
    p.save("icons")


if __name__ == "__main__":
    for skill, levels in BRINGS.items():
        for i, things in enumerate(levels):
            brings("Tech-%s-%d" % (skill, i + 1), things)
