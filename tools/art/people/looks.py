"""The table of looks: one row a skin. A villager mixes them freely: head from one, hair or clothes from others."""
import hats
from clothes import (BODY, ROUND, WOMAN, bandeau, grass, halter, kilt, leaves, poncho, shorts, strap, tunic, vest)

# Skin colours and hair colours are the lightest tone; shadows come with the drawing. Any hair may grow on any head, so
# none has the colour of a skin.
ROSY, HONEY, AMBER, COPPER, COCOA, UMBER = "#FFD9BC", "#F6C595", "#E5A56E", "#C98450", "#A2643C", "#7D4A2D"
BLACK, BROWN, CHESTNUT, GINGER, BLOND = "#5A4A52", "#5E3E38", "#8E3D2C", "#E5813C", "#F2C866"

CORAL, TEAL, OCHRE, CREAM, PLUM, LEAF, SKY, EARTH, BRICK, NIGHT = (
    "#EE6F5F", "#2C9A9C", "#E5A93C", "#F3E2BC", "#8F5A8C", "#6FAE52", "#5FB3D9", "#A66B3F", "#B64F3C", "#3F5D8A")

# None has long hair: boys have no beards yet, and with a bare chest they would be taken for girls.
MEN = [
    # name, skin, hair, hair colour, beard, top, hips, hat
    ("Man_Fisher", HONEY, "short", BROWN, None, vest(TEAL, CREAM), shorts(CREAM, TEAL), None),
    ("Man_Carver", COCOA, "curly", BLACK, "goatee", strap(EARTH, CREAM), kilt(BRICK, OCHRE), None),
    ("Man_Climber", COPPER, "topknot", BLACK, None, strap("#6E4528", OCHRE), leaves(LEAF, EARTH), None),
    ("Man_Baker", ROSY, "short", GINGER, "full", tunic(OCHRE, CREAM, ROUND, "stripes"), kilt(EARTH, CREAM), None),
    ("Man_Drummer", UMBER, "tuft", BLACK, None, poncho(CORAL, CREAM), shorts(NIGHT, OCHRE), hats.band(OCHRE, CORAL)),
    ("Man_Gardener", AMBER, "tuft", CHESTNUT, "moustache", tunic(LEAF, CREAM, BODY, "leaf"), shorts(EARTH, CREAM), None),
    ("Man_Sailor", ROSY, "short", BLOND, None, tunic(CREAM, TEAL, BODY, "stripes"), shorts(TEAL, CREAM), None),
    ("Man_Elder", COPPER, "curly", BROWN, "full", poncho(PLUM, OCHRE), kilt(CREAM, PLUM, 3), None),
    ("Man_Scout", COCOA, "short", BLACK, None, vest(BRICK, OCHRE), grass("#CDB45C", EARTH), hats.feather(TEAL, CREAM)),
    ("Man_Dreamer", HONEY, "curly", GINGER, None, tunic(SKY, CREAM, BODY, "zigzag"), kilt(NIGHT, SKY), None),
]

WOMEN = [
    ("Woman_Diver", AMBER, "ponytail", BLACK, None, bandeau(CORAL, CREAM), kilt(CORAL, OCHRE, 1), None),
    ("Woman_Weaver", COCOA, "mane", BLACK, None, tunic(OCHRE, BRICK, WOMAN, "zigzag"), kilt(BRICK, OCHRE, 4), None),
    ("Woman_Gatherer", ROSY, "braids", GINGER, None, halter(LEAF, CREAM), grass("#A9B84E", EARTH), None),
    ("Woman_Singer", COPPER, "long", BLACK, None, halter(PLUM, OCHRE), kilt(PLUM, CREAM, 5), hats.flower()),
    ("Woman_Potter", HONEY, "chignon", CHESTNUT, None, tunic(TEAL, CREAM, WOMAN, "dots"), kilt(CREAM, TEAL, 3), None),
    ("Woman_Runner", UMBER, "bob", BLACK, None, bandeau(OCHRE, CORAL), shorts(TEAL, OCHRE), hats.band(CORAL, CREAM)),
    ("Woman_Healer", ROSY, "long", BLOND, None, tunic(CREAM, CORAL, WOMAN, "leaf"), kilt(SKY, CREAM, 4), None),
    ("Woman_Elder", COPPER, "chignon", BLACK, None, poncho(NIGHT, OCHRE), kilt(PLUM, OCHRE, 5), None),
    ("Woman_Dancer", COCOA, "long", BROWN, None, bandeau(SKY, OCHRE), grass("#E0C46A", CORAL), hats.wreath("#FFFFFF", CORAL)),
    ("Woman_Baker", AMBER, "bob", CHESTNUT, None, tunic(CORAL, CREAM, WOMAN, "stripes"), kilt(OCHRE, CORAL, 2), None),
]
