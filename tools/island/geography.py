"""Where land, water, rock and ways lie: world units, y up, the island about 2,048 by 2,560.

The painter and the sketch of the tile picture both read these shapes, so that ground and picture agree.
"""
from shapes import band, inside, ragged, smooth

WIDTH, HEIGHT = 2048, 2560
HORIZON = 2300

# Waterline, against the clock from the southern beach; the bay lies in the south-west.
COAST = ragged(smooth([
    (1020, 232), (1210, 222), (1400, 246), (1570, 292), (1710, 352), (1815, 440), (1872, 560), (1905, 720), (1932, 900),
    (1950, 1100), (1962, 1300), (1982, 1500), (1992, 1700), (1985, 1900), (1950, 2060), (1840, 2150), (1500, 2185),
    (1150, 2190), (850, 2190), (500, 2185), (230, 2150), (100, 2040), (62, 1880), (74, 1700), (58, 1500), (78, 1320),
    (66, 1140), (104, 980), (168, 850), (262, 762), (338, 668), (352, 566), (338, 480), (392, 384), (500, 312),
    (660, 264), (830, 242)], step=16), 7, 11)

# Where sand gives way to grass.
GREEN = ragged(smooth([
    (430, 630), (500, 530), (640, 478), (830, 452), (1030, 446), (1250, 450), (1440, 478), (1590, 530), (1700, 610),
    (1772, 730), (1812, 900), (1838, 1100), (1860, 1300), (1880, 1500), (1900, 1700), (1900, 1900), (1880, 2060),
    (1780, 2120), (1500, 2150), (1150, 2160), (850, 2160), (500, 2150), (270, 2110), (160, 2010), (130, 1880),
    (146, 1700), (132, 1500), (152, 1320), (142, 1160), (186, 1010), (262, 900), (370, 800), (420, 710)], step=16), 9, 23, wave=3)

# Upper edge of the cliffs that carry the high ground; open where ways lead up.
CLIFF_WEST = ragged(smooth([(40, 1742), (150, 1764), (262, 1752)], closed=False), 5, 5, closed=False)
CLIFF_MIDDLE = ragged(smooth([(392, 1750), (520, 1786), (660, 1764), (800, 1728), (905, 1742)], closed=False), 7, 6, closed=False)
CLIFF_EAST = ragged(smooth([(1085, 1748), (1200, 1786), (1340, 1806), (1480, 1792), (1620, 1800), (1745, 1766)], closed=False), 7, 7, closed=False)
CLIFF_SHORE = ragged(smooth([(1872, 1770), (1940, 1782), (2010, 1768)], closed=False), 5, 8, closed=False)
CLIFFS = [CLIFF_WEST, CLIFF_MIDDLE, CLIFF_EAST, CLIFF_SHORE]
CLIFF_HEIGHT = 104

# Ways up through the gaps of the cliffs: (left, right, foot, head).
RAMPS = [(262, 392, 1640, 1752), (905, 1085, 1634, 1745), (1745, 1872, 1656, 1768)]

POND = ragged(smooth([(1010, 1250), (1120, 1262), (1206, 1312), (1222, 1385), (1160, 1448), (1030, 1470), (890, 1454),
                      (812, 1398), (806, 1322), (880, 1268)], step=12), 5, 31)

# The river leaves the pool under the eastern falls and reaches the sea in the south-east.
RIVER_LINE = smooth([(1560, 1668), (1568, 1600), (1640, 1520), (1690, 1420), (1668, 1310), (1610, 1210), (1640, 1110),
                     (1716, 1020), (1722, 910), (1668, 810), (1672, 700), (1740, 600), (1800, 520), (1872, 440)], closed=False)
RIVER = ragged(band(RIVER_LINE, lambda t: 74 + 26 * t + (60 * (1 - t * 12) if t < 1 / 12 else 0)), 4, 41)
FALLS_EAST = (1560, 78)

# The brook from the western falls runs through the forest to the western shore.
BROOK_LINE = smooth([(600, 1672), (590, 1610), (520, 1566), (430, 1560), (340, 1520), (250, 1500), (160, 1470), (40, 1452)], closed=False)
BROOK = ragged(band(BROOK_LINE, lambda t: 40 + 10 * t + (60 * (1 - t * 9) if t < 1 / 9 else 0)), 3, 43)
FALLS_WEST = (600, 52)

FOREST = ragged(smooth([(175, 1050), (300, 920), (430, 860), (520, 930), (590, 1060), (640, 1200), (690, 1340), (720, 1480),
                        (760, 1620), (600, 1655), (400, 1640), (170, 1650), (150, 1400), (160, 1200)], step=18), 14, 51, wave=3)

VOLCANO = (700, 2000, 2448)  # middle, foot, rim

# Ways that feet have worn, with their widths.
PATHS = [
    (smooth([(350, 575), (470, 590), (620, 640), (800, 690), (985, 690)], closed=False), 40),
    (smooth([(985, 690), (1160, 720), (1330, 760), (1500, 760), (1600, 740)], closed=False), 38),
    (smooth([(1000, 300), (1010, 420), (990, 560), (985, 690)], closed=False), 40),
    (smooth([(985, 690), (960, 820), (900, 950), (870, 1080), (860, 1190), (760, 1300), (740, 1440), (840, 1540), (960, 1600), (995, 1700), (1010, 1840)], closed=False), 36),
    (smooth([(900, 950), (1080, 1010), (1290, 1060), (1440, 1090), (1500, 1180), (1480, 1320), (1420, 1460), (1260, 1560), (1040, 1610)], closed=False), 34),
    (smooth([(800, 690), (700, 820), (600, 930), (470, 1060), (390, 1200), (330, 1380), (320, 1560), (326, 1700), (380, 1850)], closed=False), 30),
    (smooth([(1500, 1180), (1600, 1200), (1740, 1240), (1790, 1380), (1800, 1540), (1808, 1710), (1796, 1860), (1760, 1960)], closed=False), 30),
    (smooth([(380, 1850), (640, 1900), (1010, 1840), (1250, 1900), (1500, 1920), (1760, 1960)], closed=False), 30),
]


def on_ramp(x, y):
    return any(left <= x <= right and foot <= y <= head for left, right, foot, head in RAMPS)


def cliff_at(x, y):
    """Rock face: never walked."""
    for edge in CLIFFS:
        if edge[0][0] <= x <= edge[-1][0]:
            top = min(edge, key=lambda p: abs(p[0] - x))[1]
            if top - CLIFF_HEIGHT - 10 <= y <= top + 6:
                return True
    return False


def volcano_at(x, y):
    middle, foot, rim = VOLCANO
    if y < foot - 40:
        return False
    return abs(x - middle) < 70 + (rim - y) * 0.92


def ground_at(x, y):
    """What lies at a point, from the top of the picture down."""
    if y > 2170 or volcano_at(x, y):
        return "rock"
    if inside(RIVER, x, y) or inside(BROOK, x, y):
        return "river"
    if cliff_at(x, y):
        return "rock"
    if inside(POND, x, y):
        return "pond"
    if inside(GREEN, x, y):
        return "forest" if inside(FOREST, x, y) else "grass"
    return "beach" if inside(COAST, x, y) else "sea"
