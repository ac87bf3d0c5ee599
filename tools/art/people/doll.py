"""Puts drawn parts on the bones of a figure and writes its pictures and skins."""
import json
import math
from pathlib import Path

ROOT = Path(__file__).resolve().parents[3]


def number(value):
    value = round(value, 2)
    return int(value) if value == int(value) else value


class Doll:
    def __init__(self, name, art):
        """Reads content/figures/<name>.json; pictures go to the folder `art` under content/art."""
        self.name, self.art = name, ROOT / "content/art" / art
        figure = json.loads((ROOT / f"content/figures/{name}.json").read_text())
        self.figure, self.bones, self.pictures, self.parts, self.skins = figure, {}, {}, {}, {"default": {}}
        for bone in figure["bones"]:
            x, y = bone.get("at", [0, 0])
            px, py, turn = self.bones.get(bone.get("parent"), (0, 0, 0))
            a = math.radians(turn)
            self.bones[bone["name"]] = (px + x * math.cos(a) - y * math.sin(a), py + x * math.sin(a) + y * math.cos(a), turn + bone.get("turn", 0))
        self.slot_bones = {slot["name"]: slot["bone"] for slot in figure["slots"]}

    def draw(self, name, part):
        text = part.svg()
        assert self.pictures.setdefault(name, text) == text, f"two pictures named {name}"
        self.parts[name] = part
        return name

    def put(self, skin, slot, attachment, picture, part, **more):
        """Places a picture that was drawn on the doll's canvas on the bone of its slot."""
        left, top, width, height = part.box()
        x, y, turn = self.bones[self.slot_bones[slot]]
        dx, dy, a = left + width / 2 - x, -(top + height / 2) - y, math.radians(-turn)
        entry = {"sprite": self.draw(picture, part),
                 "at": [number(dx * math.cos(a) - dy * math.sin(a)), number(dx * math.sin(a) + dy * math.cos(a))]}
        if turn:
            entry["turn"] = -turn
        entry.update({key: value for key, value in more.items() if value})
        self.skins.setdefault(skin, {}).setdefault(slot, {})[attachment] = entry

    def hold(self, slot, attachment, picture, part, scale=1.0):
        """Places a picture that was drawn round the origin of its slot's bone."""
        left, top, width, height = part.box()
        entry = {"sprite": self.draw(picture, part), "at": [number((left + width / 2) * scale), number(-(top + height / 2) * scale)]}
        if scale != 1:
            entry["scale"] = [scale, scale]
        self.skins["default"].setdefault(slot, {})[attachment] = entry

    def save(self):
        self.art.mkdir(parents=True, exist_ok=True)
        for name, text in self.pictures.items():
            (self.art / f"{name}.svg").write_text(text)
        rows = []
        for skin, slots in self.skins.items():
            inner = ",\n".join(f"      {json.dumps(slot)}: {json.dumps(shown)}" for slot, shown in slots.items())
            rows.append(f"    {json.dumps(skin)}: {{\n{inner}\n    }}" if slots else f"    {json.dumps(skin)}: {{}}")
        (ROOT / f"content/figures/{self.name}.skins.json").write_text('{\n  "skins": {\n' + ",\n".join(rows) + "\n  }\n}\n")
        print(f"{self.name}: {len(self.pictures)} pictures, {len(self.skins)} skins, largest {max(map(len, self.pictures.values()))} bytes")
