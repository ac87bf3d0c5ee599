"""Draws the interface's art into content/art/ui, with the borders that keep their size when it stretches."""
import json
import os

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "content", "art", "ui")
PARCHMENT, PAPER_EDGE, PAPER_DEEP = "#FBF0D6", "#E6CF9C", "#F3E2BC"
WOOD_LIGHT, WOOD, WOOD_DARK, INK = "#C08A55", "#8A5A33", "#6E4528", "#4A2E1B"
COLOURS = {  # face above, face below, lip
    "teal": ("#35A5AD", "#1E7F86", "#135A60"),
    "green": ("#93C968", "#669F47", "#47742F"),
    "coral": ("#FA8374", "#E4574A", "#AE3A31"),
    "sand": ("#F8E6B8", "#E6CB8C", "#BD9A5C"),
}
borders = {}


def rect(x, y, w, h, r, fill, more=""):
    return f'<rect x="{x}" y="{y}" width="{w}" height="{h}" rx="{r}" fill="{fill}"{more}/>'


def fade(name, above, below):
    return f'<linearGradient id="{name}" x2="0%" y2="100%"><stop offset="0%" stop-color="{above}"/><stop offset="100%" stop-color="{below}"/></linearGradient>'


def save(name, w, h, shapes, border=None):
    defs = "".join(s for s in shapes if s.startswith("<linear") or s.startswith("<radial"))
    body = "\n".join(s for s in shapes if not (s.startswith("<linear") or s.startswith("<radial")))
    defs = f"<defs>{defs}</defs>\n" if defs else ""
    with open(os.path.join(FOLDER, f"ui_{name}.svg"), "w") as file:
        file.write(f'<svg xmlns="http://www.w3.org/2000/svg" width="{w}" height="{h}" viewBox="0 0 {w} {h}">\n{defs}{body}\n</svg>\n')
    if border:  # left, bottom, right, top
        borders[f"ui_{name}"] = {"border": border}


def shadow(x, y, w, h, r, depth=3):
    return [rect(x - i, y + i, w + 2 * i, h + i, r + i, INK, ' opacity=".07"') for i in range(depth, 0, -1)]


def slab(name, colour, w=88, h=72, r=22):
    """A button that stands a little above the paper."""
    above, below, lip = COLOURS[colour]
    save(name, w, h, [fade("f", above, below), *shadow(4, 5, w - 8, h - 10, r),
                      rect(4, 4, w - 8, h - 9, r, lip), rect(4, 4, w - 8, h - 15, r, "url(#f)"),
                      rect(15, 8, w - 30, 7, 3.5, "#FFFFFF", ' opacity=".28"')], [30, 32, 30, 30])


def panels():
    save("panel", 128, 128, [fade("w", WOOD_LIGHT, WOOD), *shadow(6, 6, 116, 114, 26, 5),
                             rect(6, 5, 116, 117, 26, WOOD_DARK), rect(6, 5, 116, 112, 26, "url(#w)"),
                             rect(15, 14, 98, 95, 18, WOOD_DARK, ' opacity=".45"'), rect(16, 16, 96, 92, 17, PARCHMENT),
                             rect(28, 7.5, 72, 3, 1.5, "#FFFFFF", ' opacity=".25"')], [44, 44, 44, 44])
    save("paper", 64, 64, [rect(1, 1, 62, 62, 14, PAPER_EDGE), rect(2, 3, 60, 59, 13, PAPER_DEEP)], [18, 18, 18, 18])
    save("row", 64, 64, [rect(1, 2, 62, 61, 14, "#D9BE86", ' opacity=".55"'), rect(1, 1, 62, 59, 14, "#FFF9EA")], [18, 20, 18, 18])
    save("row_made", 64, 64, [rect(1, 2, 62, 61, 14, "#B98A4E", ' opacity=".55"'), rect(1, 1, 62, 59, 14, "#F9E3B4")], [18, 20, 18, 18])
    save("row_chosen", 64, 64, [rect(1, 1, 62, 62, 14, "#1E7F86"), rect(4, 4, 56, 56, 11, "#E4F5EE")], [18, 20, 18, 18])
    save("tooltip", 64, 64, [rect(2, 3, 60, 60, 16, INK, ' opacity=".25"'), rect(2, 1, 60, 59, 16, INK, ' opacity=".92"')], [20, 22, 20, 20])
    save("pill", 64, 48, [rect(1, 2, 62, 45, 22, INK, ' opacity=".25"'), rect(1, 1, 62, 43, 21.5, INK, ' opacity=".72"'),
                          rect(12, 4, 40, 3, 1.5, "#FFFFFF", ' opacity=".18"')], [24, 23, 24, 23])
    # A small sheet over the game, what somebody says, and a white field that takes any colour.
    save("card", 64, 64, [*shadow(4, 4, 56, 56, 16, 3), rect(4, 4, 56, 56, 16, WOOD_DARK), rect(4, 4, 56, 53, 16, WOOD), rect(7, 7, 50, 47, 13, PARCHMENT)], [22, 22, 22, 22])
    save("bubble", 88, 72, [f'<path d="M20 54L24 71L42 54Z" fill="{WOOD}"/>', rect(3, 3, 82, 54, 18, WOOD), rect(5.5, 5.5, 77, 49, 15.5, "#FFF9EA"),
                            '<path d="M23.500 52L26 65L37.500 52Z" fill="#FFF9EA"/>'], [46, 36, 24, 24])
    # What somebody in a story thinks of, small ones lead to it; and the edge of a story's page.
    save("thought", 72, 74, [rect(2, 4, 68, 68, 34, INK, ' opacity=".16"'), rect(2, 2, 68, 68, 34, WOOD), rect(5, 5, 62, 62, 31, "#FFF9EA")], [35, 36, 35, 35])
    save("page", 112, 112, [f'<path fill-rule="evenodd" fill="{edge}" d="M0 0H112V112H0Z M{i} {i + r}V{112 - i - r}Q{i} {112 - i} {i + r} {112 - i}H{112 - i - r}Q{112 - i} {112 - i} {112 - i} {112 - i - r}V{i + r}Q{112 - i} {i} {112 - i - r} {i}H{i + r}Q{i} {i} {i} {i + r}Z"/>'
                            for edge, i, r in ((PAPER_EDGE, 17, 26), (PARCHMENT, 14, 28))], [48, 48, 48, 48])
    # Rounds a picture below it: it takes the colour of what the picture lies on.
    save("corners", 48, 48, ['<path fill-rule="evenodd" fill="#FFFFFF" d="M0 0H48V48H0Z M1 15V33Q1 47 15 47H33Q47 47 47 33V15Q47 1 33 1H15Q1 1 1 15Z"/>'], [16, 16, 16, 16])
    save("plain", 48, 48, [rect(0, 0, 48, 48, 12, "#FFFFFF")], [14, 14, 14, 14])
    # Lies on the ground below who is selected.
    save("selection", 84, 36, [f'<ellipse cx="42" cy="18" rx="{rx}" ry="{ry}" fill="none" stroke="{colour}" stroke-width="{width}" opacity="{opacity}"/>'
                               for rx, ry, colour, width, opacity in ((38, 14.5, "#135A60", 6, .35), (37, 14, "#FFF6DE", 3.6, 1), (37, 14, "#4FBDB8", 1.4, 1))])
    # A plank, nailed on at both ends.
    nails = "".join(f'<circle cx="{x}" cy="33" r="4" fill="{WOOD_DARK}"/><circle cx="{x - .7}" cy="32" r="2.6" fill="#E8C48C"/>' for x in (19, 141))
    save("title", 160, 72, [fade("w", "#D9A46B", "#A66B3F"), *shadow(5, 6, 150, 56, 18, 4),
                            rect(5, 5, 150, 60, 18, WOOD_DARK), rect(5, 5, 150, 54, 18, "url(#w)"),
                            f'<path d="M14 21q22-4 60 0t72-2M12 45q30 4 66 0t70 1" stroke="{WOOD_DARK}" stroke-width="1.6" fill="none" opacity=".28"/>',
                            rect(22, 8, 116, 3.5, 1.7, "#FFFFFF", ' opacity=".28"'), nails], [36, 36, 36, 34])
    save("tab", 80, 56, [rect(3, 3, 74, 64, 16, WOOD_DARK), rect(5, 5, 70, 64, 14, "#DDBF86")], [24, 10, 24, 24])
    save("tab_chosen", 80, 56, [rect(3, 3, 74, 64, 16, WOOD), rect(6, 6, 68, 64, 13, PARCHMENT)], [24, 10, 24, 24])


def controls():
    for colour in COLOURS:
        slab(f"button_{colour}", colour)
    above, below, lip = COLOURS["coral"]
    ring = f'<circle cx="28" cy="30" r="25" fill="{INK}" opacity=".16"/><circle cx="28" cy="29" r="24" fill="{lip}"/>'
    cross = '<path d="M20 18.5L36 34.500M36 18.500L20 34.5" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round"/>'
    save("close", 56, 58, [fade("f", above, below), ring, '<circle cx="28" cy="26.5" r="24" fill="url(#f)"/>', cross])
    above, below, lip = COLOURS["sand"]
    save("round", 56, 58, [fade("f", above, below), f'<circle cx="28" cy="30" r="25" fill="{INK}" opacity=".16"/><circle cx="28" cy="29" r="24" fill="{lip}"/>',
                           '<circle cx="28" cy="26.5" r="24" fill="url(#f)"/>'])
    save("box", 40, 40, [rect(2, 2, 36, 36, 11, WOOD), rect(5, 5.5, 30, 30, 8, "#FFF9EA"), rect(9, 5.5, 22, 4, 2, PAPER_EDGE, ' opacity=".6"')], [14, 14, 14, 14])
    save("check", 40, 40, ['<path d="M8 20.500L17.5 30L34 9" stroke="#1E7F86" stroke-width="7.5" stroke-linecap="round" stroke-linejoin="round" fill="none"/>'])
    save("field", 48, 48, [rect(1, 1, 46, 46, 12, WOOD), rect(3.5, 3.5, 41, 41, 9.5, "#FFFBF0"), rect(10, 4, 28, 3.5, 1.7, PAPER_EDGE, ' opacity=".7"')], [15, 15, 15, 15])
    save("track", 32, 24, [rect(1, 1, 30, 22, 11, WOOD_DARK), rect(3, 4, 26, 17, 8.5, "#D9BE86")], [12, 11, 12, 11])
    save("fill", 24, 17, [fade("f", "#4FBDB8", "#1E7F86"), rect(0, 0, 24, 17, 8.5, "url(#f)"), rect(5, 2.5, 14, 3, 1.5, "#FFFFFF", ' opacity=".35"')], [9, 8, 9, 8])
    save("knob", 44, 46, [fade("f", "#FFF6DE", "#E6CB8C"), f'<circle cx="22" cy="25" r="20" fill="{INK}" opacity=".2"/><circle cx="22" cy="23" r="20" fill="{WOOD}"/>',
                          '<circle cx="22" cy="21.5" r="17" fill="url(#f)"/>'])
    save("bar", 16, 32, [rect(2, 1, 12, 30, 6, PAPER_EDGE)], [7, 7, 7, 7])
    save("bar_handle", 16, 32, [rect(2, 1, 12, 30, 6, WOOD), rect(4, 3, 4, 26, 2, "#FFFFFF", ' opacity=".25"')], [7, 9, 7, 9])
    save("badge", 32, 32, [f'<circle cx="16" cy="17" r="15" fill="{INK}" opacity=".2"/><circle cx="16" cy="16" r="14.5" fill="#FFFFFF"/><circle cx="16" cy="16" r="12" fill="#F2695C"/>'])


def signs():
    """Single-coloured signs in white; the image that shows one gives it its colour."""
    line = 'stroke="#FFFFFF" stroke-width="{}" stroke-linecap="round" stroke-linejoin="round" fill="none"'
    save("sign_down", 28, 28, [f'<path d="M6 10L14 19L22 10" {line.format(5)}/>'])
    save("sign_left", 28, 28, [f'<path d="M18 5L9 14L18 23" {line.format(5)}/>'])
    save("sign_right", 28, 28, [f'<path d="M10 5L19 14L10 23" {line.format(5)}/>'])
    save("sign_plus", 28, 28, [f'<path d="M14 5V23M5 14H23" {line.format(5.5)}/>'])
    save("sign_pencil", 28, 28, [f'<path d="M5 23L7 16L18 5L23 10L12 21Z" {line.format(3)}/>'])
    save("sign_minus", 28, 28, [f'<path d="M5 14H23" {line.format(5.5)}/>'])


def bowls():
    """A bowl, and its front wall once more: what lies in it stands between the two."""
    wall = "M5 33Q9 83 46 87H74Q111 83 115 33A55 21 0 0 1 5 33Z"
    front = [fade("f", "#D29F68", "#8A5A33"), f'<path d="{wall}" fill="url(#f)"/>',
             f'<path d="M11 52Q60 78 109 52L106 60Q60 86 14 60Z" fill="{PARCHMENT}" opacity=".35"/>',
             '<path d="M5 33A55 21 0 0 0 115 33" stroke="#EBC393" stroke-width="4" stroke-linecap="round" fill="none"/>']
    save("bowl", 120, 92, [*front[:1], f'<ellipse cx="60" cy="86" rx="44" ry="5" fill="{INK}" opacity=".16"/>', f'<ellipse cx="60" cy="33" rx="55" ry="21" fill="{WOOD_DARK}"/>',
                           '<ellipse cx="60" cy="37" rx="48" ry="15" fill="#8A5A33"/>', '<ellipse cx="60" cy="33" rx="55" ry="21" stroke="#EBC393" stroke-width="4" fill="none"/>', *front[1:]])
    save("bowl_front", 120, 92, front)


os.makedirs(FOLDER, exist_ok=True)
panels()
controls()
signs()
bowls()
with open(os.path.join(FOLDER, "sprites.json"), "w") as table:
    table.write("{\n" + ",\n".join(f"  {json.dumps(name)}: {json.dumps(borders[name])}" for name in sorted(borders)) + "\n}\n")
