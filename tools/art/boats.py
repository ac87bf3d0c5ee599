"""The boats as they turn: each of the nine pictures shows the bow ten degrees nearer, the last one from ahead.

places.py draws them from the side; on the other half of the turn the pictures are mirrored.
"""
import math

from brush import Pic, curve, sample, tone
from places import BARK, GLOW, LOAD, MASTS, boatColours, boatSails, porthole, sternLantern, tradeBasket, tradeCrate, tradeFruit, tradeSail, wake
from stuff import glow

LOW = 0.2   # of a length that lies towards the viewer is seen
INNER = 0.86 # the waterline's share of the rim
STEPS = 24


class Hull:
    """Its shape from the side is the one that places.hull draws. `bow` is 1 where it is on the right, or else -1."""
    rim = ((-1, -30), (-0.5, -19), (0, -17), (0.5, -20), (1, -32))
    waterline = ((-1, -8), (-0.58, 0), (0.58, 0), (1, -8))

    def __init__(self, length, beam, foot, turn, bow):
        self.length, self.beam, self.foot = length, beam, foot
        self.cos, self.sin = math.cos(math.radians(turn)), bow * math.sin(math.radians(turn))
        self.shares = [i / STEPS * 2 - 1 for i in range(STEPS + 1)]
        # It swings about whatever is nearest.
        self.lift = max(self.ground(t, side, INNER)[1] for t in self.shares for side in (-1, 1)) - beam * INNER * LOW

    def ground(self, t, side, share=1):
        along, out = t * self.length * share, side * self.beam * share * (1 - t * t) ** 0.75
        return along * self.cos - out * self.sin, (along * self.sin + out * self.cos) * LOW

    def place(self, line, t, side, share=1):
        height = min(sample(line, 12), key=lambda point: abs(point[0] - t))[1]
        x, near = self.ground(t, side, share)
        # From the side it is the near rim that has these heights.
        return x, self.foot + height + near - self.lift - self.beam * share * (1 - t * t) ** 0.75 * LOW

    def edge(self, line, side, share=1, ts=None):
        return [self.place(line, t, side, share) for t in ts or self.shares]

    def standing(self, p, x, width=1):
        """For what stands x along the deck, drawn as it is seen from the side."""
        return p.group(x * self.cos - x * width, x * self.sin * LOW - self.lift, 0, width, 1)

    def seen(self, side):
        """The part of a side that faces the viewer."""
        return [t for t in self.shares if (self.ground(min(t + 0.03, 1), side)[0] - self.ground(max(t - 0.03, -1), side)[0]) * side > -0.01]

    def inside(self, p, colour, trim):
        p.fill(curve(self.edge(self.rim, -1) + self.edge(self.rim, 1)[-2:0:-1], pull=0.8), colour)
        p.line(self.edge(self.rim, -1), trim, 3.5)

    def outside(self, p, colour, trim, paint):
        for side in (-1, 1):
            ts = self.seen(side)
            if len(ts) < 3:
                continue
            shade = -0.3 * self.cos if side < 0 else 0
            p.fill(curve(self.edge(self.rim, side, ts=ts) + self.edge(self.waterline, side, INNER, ts)[::-1], pull=0.8),
                   p.box(tone(colour, 0.3 + shade), tone(colour, shade) if shade else colour, tone(colour, -0.4), way="v"))
            paint(side, ts)
            p.line(self.edge(self.rim, side, ts=ts), trim, 4.5)

    def between(self, t, side, part):
        """A point on its side, `part` of the way from the rim down to the water."""
        (ax, ay), (bx, by) = self.place(self.rim, t, side), self.place(self.waterline, t, side, INNER)
        return ax + (bx - ax) * part, ay + (by - ay) * part

    def wake(self, p, width):
        half = max(x for x, _ in self.edge(self.rim, 1) + self.edge(self.rim, -1)) / self.length
        wake(p, width * max(half, 0.42))


def tradeBoat(step):
    p = Pic("tradeboat_%d" % step, 260, 220)
    hull = Hull(116, 38, -8, step * 10, 1)
    hull.inside(p, "#4a2d35", GLOW)
    with hull.standing(p, -104):
        sternLantern(p)
    # The yards swing round, so that the sails are always seen.
    full = 1 - 0.25 * math.sin(math.radians(step * 20))
    for x in sorted([*MASTS, *LOAD, -20]):
        if x in MASTS:
            with hull.standing(p, x):
                p.line([(x, -38), (x, MASTS[x])], BARK, 6)
            with hull.standing(p, x, full):
                tradeSail(p, x)
            if x < 0:
                with hull.standing(p, x, max(hull.cos, 0.1)):
                    p.poly([(-34, -176), (-34, -188), (-8, -181)], GLOW, 1)
            continue
        with hull.standing(p, x):
            if x == -20:
                tradeCrate(p)
            else:
                tradeBasket(p, x)
                tradeFruit(p, x)

    def stripe(side, ts):
        p.line([hull.between(t, side, 0.5) for t in ts if abs(t) < 0.95], "#f2d9a8", 3)

    hull.outside(p, "#8a4a3f", GLOW, stripe)
    # The carved fish looks at the viewer with both eyes in the end.
    x, y = hull.place(hull.rim, 1, 1)
    wide = 0.62 + 0.38 * hull.cos
    with p.group(x - 110 * hull.cos * wide - 116 * (1 - hull.cos) * wide, y + 40, 0, wide, 1):
        p.blob([(108, -38), (118, -50), (124, -44), (118, -34)], p.ball(GLOW))
        p.oval(118, -44, 1.5, 1.5, BARK)
    hull.wake(p, 114)
    p.save()


def boat(name, step, ghost):
    p = Pic("%s_%d" % (name, step), 200, 170)
    wood = boatColours(ghost)[0]
    hull = Hull(92, 33, -7, step * 10, -1)
    if ghost:
        glow(p, 0, -60, 74, "#9be8e0", 0.5)
    hull.inside(p, tone(wood, -0.5), "#ffffff" if ghost else GLOW)
    with hull.standing(p, 0, max(hull.cos, 0.14)):
        boatSails(p, ghost)

    def portholes(side, ts):
        for x in (-54, -27, 0, 27, 54):
            if ts[0] < x / 92 < ts[-1]:
                porthole(p, *hull.between(x / 92, side, 0.5), ghost, max(abs(hull.cos), 0.3))

    hull.outside(p, wood, "#ffffff" if ghost else GLOW, portholes)
    hull.wake(p, 92)
    p.save()


if __name__ == "__main__":
    for step in range(1, 10):
        tradeBoat(step)
        boat("boat", step, False)
        boat("ghostboat", step, True)
