"""Where land, water, rock and ways lie: world units, y up, the island about 2,048 by 2,560.

The painter and the sketch of the tile picture both read these shapes, so that ground and picture agree.
"""
from shapes import band, distance_to, inside, normals, ragged, smooth

WIDTH, HEIGHT = 2048, 2560
HORIZON = 2296

# Waterline, against the clock from the southern beach; the bay with the docks lies in the south-west.
COAST = ragged(smooth([
    (1010, 236), (1120, 222), (1250, 214), (1390, 226), (1500, 262), (1600, 318), (1668, 352), (1740, 350), (1796, 380),
    (1806, 440), (1762, 520), (1790, 556), (1850, 524), (1916, 562), (1962, 644), (1968, 750), (1968, 850), (1982, 960), (1958, 1080), (1930, 1180),
    (1946, 1300), (1984, 1410), (1976, 1530), (1948, 1640), (1972, 1760), (2000, 1880), (1976, 2010), (1900, 2110),
    (1700, 2170), (1400, 2190), (1000, 2200), (600, 2190), (300, 2170), (140, 2110), (60, 2000), (44, 1880), (80, 1760),
    (64, 1650), (40, 1540), (84, 1456), (130, 1446), (176, 1432), (182, 1398), (136, 1376), (92, 1270), (60, 1160), (84, 1040), (140, 950), (172, 860), (240, 800),
    (318, 752), (372, 680), (384, 590), (352, 510), (372, 430), (440, 380), (520, 352), (560, 300), (640, 268), (760, 262),
    (880, 248)], step=16), 5, 11)

# As far as a spring tide climbs: widely up the southern beach, less to the north, where the shore is steep.
TIDE_END = 1240


def tide_reach(y):
    return 0 if y > TIDE_END else min(1, (TIDE_END - y) / 200) * (36 + 58 * max(0, 1 - max(0, y - 300) / 260))


# Inlets would fold the line over itself: what came too near to the old shore is left out.
TIDE = smooth([(x, y) for (x, y), reach in [((x + nx * tide_reach(y), y + ny * tide_reach(y)), tide_reach(y))
                                            for (x, y), (nx, ny) in zip(ragged(COAST, 6, 17, wave=4), normals(COAST))][::2]
               if distance_to(COAST, x, y) > reach * .8 - 8], step=16)

# Where sand gives way to grass.
GREEN = ragged(smooth([
    (470, 640), (520, 560), (590, 500), (700, 476), (820, 484), (940, 462), (1060, 444), (1190, 452), (1320, 436), (1450, 462),
    (1560, 520), (1650, 560), (1730, 590), (1800, 650), (1840, 760), (1890, 860), (1930, 960), (1916, 1080), (1840, 1180),
    (1800, 1300), (1812, 1420), (1852, 1530), (1916, 1640), (1946, 1760), (1970, 1880), (1946, 2000), (1880, 2090),
    (1700, 2152), (1400, 2172), (1000, 2182), (600, 2172), (310, 2152), (170, 2096), (92, 1996), (76, 1880), (112, 1760), (104, 1650),
    (96, 1550), (150, 1470), (200, 1424), (170, 1350), (124, 1270), (92, 1160), (112, 1050), (190, 970), (250, 890), (320, 830),
    (400, 780), (452, 716)], step=16), 8, 23, wave=3)

# Upper edge of the cliffs that carry the high ground; open where ways lead up.
CLIFFS = [ragged(smooth(points, closed=False), sway, seed, closed=False) for points, sway, seed in (
    ([(96, 1728), (150, 1752), (212, 1760), (268, 1742)], 4, 5),
    ([(384, 1744), (470, 1782), (600, 1800), (720, 1772), (820, 1736), (912, 1744)], 6, 6),
    ([(1082, 1742), (1180, 1782), (1320, 1812), (1480, 1800), (1620, 1806), (1700, 1790), (1756, 1754)], 6, 7),
    ([(1868, 1752), (1910, 1770), (1962, 1742)], 3, 8))]
CLIFF_HEIGHT = 112

# Ways up through the gaps of the cliffs: (left, right, foot, head).
RAMPS = [(268, 384, 1634, 1752), (912, 1082, 1628, 1752), (1756, 1868, 1640, 1764)]

POND = ragged(smooth([(1010, 1250), (1120, 1262), (1206, 1312), (1222, 1385), (1160, 1448), (1030, 1470), (890, 1454),
                      (812, 1398), (806, 1322), (880, 1268)], step=12), 5, 31)

def from_pool(line, radius, wide, wider):
    """Widths along a stream that begins in a round pool."""
    length = 16 * len(line)

    def width(t):
        along = t * length
        pool = 2 * max(0, radius ** 2 - (along - radius * .7) ** 2) ** .5
        return max(pool, wide + (wider - wide) * t if along > radius * .7 else 0)

    return width


# The river leaves the pool under the eastern falls and reaches the sea in the south-east.
RIVER_LINE = smooth([(1530, 1706), (1532, 1600), (1592, 1520), (1644, 1430), (1640, 1330), (1592, 1230), (1600, 1130),
                     (1668, 1030), (1702, 930), (1668, 820), (1640, 720), (1680, 620), (1748, 556), (1836, 456)], closed=False)
# Where the water fades into the sea: from here, to there.
RIVER_MOUTH = ((1784, 518), (1826, 468))
RIVER = ragged(band(RIVER_LINE, from_pool(RIVER_LINE, 86, 70, 100)), 4, 41)
FALLS_EAST = (1530, 76)  # middle and width

# The stream from the western falls runs through the forest to the western shore.
BROOK_LINE = smooth([(600, 1694), (594, 1600), (520, 1556), (430, 1550), (340, 1516), (250, 1478), (190, 1430), (134, 1414)], closed=False)
BROOK_MOUTH = ((190, 1430), (142, 1414))
BROOK = ragged(band(BROOK_LINE, from_pool(BROOK_LINE, 66, 42, 54)), 3, 43)
FALLS_WEST = (600, 54)

FOREST = ragged(smooth([(180, 1050), (300, 930), (420, 880), (500, 930), (560, 1060), (600, 1200), (660, 1340), (700, 1480),
                        (740, 1600), (600, 1640), (400, 1630), (170, 1640), (150, 1500), (215, 1370), (170, 1200)], step=18), 14, 51, wave=3)

VOLCANO = (700, 2040, 2440)  # middle, foot, rim

SQUARE = (985, 690, 128, 92)  # the trodden place around the fire: middle and half sizes

# Ways that feet have worn, with their widths.
PATHS = [(smooth(points, closed=False), width) for points, width in (
    ([(392, 590), (480, 606), (620, 650), (800, 690), (985, 690)], 38),
    ([(985, 690), (1160, 716), (1330, 736), (1480, 790), (1560, 800), (1760, 806), (1830, 800), (1900, 770)], 34),
    ([(1010, 330), (1016, 430), (990, 560), (985, 690)], 38),
    ([(985, 690), (960, 820), (906, 950), (872, 1080), (790, 1190), (748, 1300), (744, 1430), (850, 1540), (970, 1594), (996, 1690), (1004, 1840)], 36),
    ([(906, 950), (1080, 1010), (1290, 1050), (1440, 1080), (1500, 1180), (1492, 1330), (1484, 1450), (1420, 1544), (1230, 1600), (970, 1594)], 32),
    # Up the western steps, past both falls, and down the eastern ones: a way that turns is one line, or it shows a notch.
    ([(800, 690), (700, 800), (600, 920), (470, 1050), (390, 1200), (330, 1380), (320, 1560), (326, 1700), (374, 1840), (470, 1902), (620, 1922), (800, 1890),
      (1004, 1846), (1250, 1890), (1400, 1926), (1560, 1946), (1690, 1940), (1778, 1880), (1812, 1700), (1790, 1540), (1772, 1380), (1720, 1230), (1600, 1176), (1500, 1180)], 28),
)]

# Planks over water where ways cross it: (x, y, length, width).
BRIDGES = [(1680, 806, 150, 46), (1600, 1178, 136, 42), (322, 1512, 44, 88)]


def on_path(x, y, margin=0):
    cx, cy, rx, ry = SQUARE
    if ((x - cx) / (rx + margin)) ** 2 + ((y - cy) / (ry + margin)) ** 2 < 1:
        return True
    return any(distance_to(line, x, y, closed=False) < width / 2 + margin for line, width in PATHS)


def on_ramp(x, y):
    return any(left <= x <= right and foot <= y <= head for left, right, foot, head in RAMPS)


def on_bridge(x, y):
    return any(abs(x - bx) < length / 2 and abs(y - by) < width / 2 for bx, by, length, width in BRIDGES)


def cliff_at(x, y):
    """Rock face: never walked."""
    for edge in CLIFFS:
        if edge[0][0] - 6 <= x <= edge[-1][0] + 6:
            top = min(edge, key=lambda p: abs(p[0] - x))[1]
            if top - CLIFF_HEIGHT - 6 <= y <= top + 8:
                return True
    return False


def wood_at(x, y):
    """The dense wood, and the volcano behind it, that close the island to the north."""
    bend = max(0, 240 - x, x - 1800) * .55
    return y > (2012 if abs(x - VOLCANO[0]) < 630 else 2084) - bend


def brink(middle):
    """Where a fall leaves the high ground."""
    edge = next(e for e in CLIFFS if e[0][0] <= middle <= e[-1][0])
    return min(edge, key=lambda p: abs(p[0] - middle))[1] + 8


def pool(middle, width):
    """The water above a fall: wide and flat, as one sees it from the south, and narrow only at the brink."""
    half, reach, low = width / 2, width / 2 + 36, brink(middle)
    return smooth([(middle + x, low + y) for x, y in (
        (-half, 0), (-half - 3, 11), (-reach * .84, 19), (-reach, 34), (-reach * .7, 49), (0, 55), (reach * .66, 51), (reach, 37), (reach * .88, 20), (half + 3, 11), (half, 0))], step=8)


def brink_at(x, y):
    return any(abs(x - middle) < width * .9 and 1780 < y < 1890 for middle, width in (FALLS_EAST, FALLS_WEST))


def ground_at(x, y):
    """What lies at a point, from the top of the picture down."""
    if wood_at(x, y):
        return "rock"
    if brink_at(x, y):
        return "river"
    if on_bridge(x, y):
        return "bridge"
    if inside(RIVER, x, y) or inside(BROOK, x, y):
        return "river" if inside(COAST, x, y) else "sea"
    if cliff_at(x, y):
        return "rock"
    if inside(POND, x, y):
        return "pond"
    if inside(GREEN, x, y):
        return "forest" if inside(FOREST, x, y) else "grass"
    return "beach" if inside(COAST, x, y) else "sea"
