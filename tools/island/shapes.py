"""Curves and polygons in world units (y up), and their way into SVG."""
import math
import random


def smooth(points, closed=True, step=14.0):
    """Points along a Catmull-Rom curve through `points`, about `step` apart."""
    count = len(points)
    result = []
    spans = count if closed else count - 1
    for i in range(spans):
        at = (lambda k: points[k % count]) if closed else (lambda k: points[min(max(k, 0), count - 1)])
        p0, p1, p2, p3 = at(i - 1), at(i), at(i + 1), at(i + 2)
        pieces = max(1, round(math.dist(p1, p2) / step))
        for j in range(pieces):
            t = j / pieces
            result.append(tuple(
                0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t ** 3)
                for a, b, c, d in zip(p0, p1, p2, p3)))
    if not closed:
        result.append(points[-1])
    return result


def normals(points, closed=True):
    """Unit vectors to the left of the way through the points."""
    count = len(points)
    result = []
    for i in range(count):
        a = points[i - 1] if closed or i > 0 else points[i]
        b = points[(i + 1) % count] if closed or i < count - 1 else points[i]
        length = math.dist(a, b) or 1.0
        result.append(((a[1] - b[1]) / length, (b[0] - a[0]) / length))
    return result


def ragged(points, amplitude, seed, closed=True, wave=5):
    """Moves the points to and fro across the curve by soft noise."""
    rng = random.Random(seed)
    count = len(points)
    knots = max(4, count // wave)
    values = [rng.uniform(-1, 1) for _ in range(knots)]
    if not closed:
        values.append(values[-1])
    result = []
    for i, ((x, y), (nx, ny)) in enumerate(zip(points, normals(points, closed))):
        place = i * knots / count
        k = int(place)
        t = place - k
        t = t * t * (3 - 2 * t)
        shift = amplitude * (values[k % len(values)] * (1 - t) + values[(k + 1) % len(values)] * t)
        result.append((x + nx * shift, y + ny * shift))
    return result


def offset(points, distance, closed=True):
    """To the left of the way by `distance`."""
    return [(x + nx * distance, y + ny * distance) for (x, y), (nx, ny) in zip(points, normals(points, closed))]


def band(points, width):
    """A closed strip along an open line, against the clock; `width` is a number or a function of the way done (0 to 1)."""
    wide = width if callable(width) else lambda _: width
    sides = normals(points, closed=False)
    last = len(points) - 1
    left = [(x + nx * wide(i / last) / 2, y + ny * wide(i / last) / 2) for i, ((x, y), (nx, ny)) in enumerate(zip(points, sides))]
    right = [(x - nx * wide(i / last) / 2, y - ny * wide(i / last) / 2) for i, ((x, y), (nx, ny)) in enumerate(zip(points, sides))]
    return right + left[::-1]


def inside(polygon, x, y):
    hit = False
    px, py = polygon[-1]
    for qx, qy in polygon:
        if (qy > y) != (py > y) and x < (px - qx) * (y - qy) / (py - qy) + qx:
            hit = not hit
        px, py = qx, qy
    return hit


def distance_to(points, x, y, closed=True):
    """To the nearest point of the line."""
    best = 1e18
    start = 0 if closed else 1
    for i in range(start, len(points)):
        (ax, ay), (bx, by) = points[i - 1], points[i]
        dx, dy = bx - ax, by - ay
        length = dx * dx + dy * dy
        t = 0 if length == 0 else min(1, max(0, ((x - ax) * dx + (y - ay) * dy) / length))
        best = min(best, (ax + t * dx - x) ** 2 + (ay + t * dy - y) ** 2)
    return math.sqrt(best)


def clip(polygon, left, bottom, right, top):
    """The part of a polygon inside a rectangle; edges may run along the rectangle's border."""
    def cut(points, keeps, cross):
        result = []
        for i, q in enumerate(points):
            p = points[i - 1]
            if keeps(p) != keeps(q):
                result.append(cross(p, q))
            if keeps(q):
                result.append(q)
        return result

    def at_x(x):
        return lambda p, q: (x, p[1] + (q[1] - p[1]) * (x - p[0]) / (q[0] - p[0]))

    def at_y(y):
        return lambda p, q: (p[0] + (q[0] - p[0]) * (y - p[1]) / (q[1] - p[1]), y)

    for keeps, cross in ((lambda p: p[0] >= left, at_x(left)), (lambda p: p[0] <= right, at_x(right)),
                         (lambda p: p[1] >= bottom, at_y(bottom)), (lambda p: p[1] <= top, at_y(top))):
        polygon = cut(polygon, keeps, cross)
        if not polygon:
            break
    return polygon


def runs(points, left, bottom, right, top, closed=True):
    """The stretches of a line that pass through a rectangle."""
    result, current = [], []
    way = points + points[:1] if closed else points
    for i, (x, y) in enumerate(way):
        near = any(left <= px <= right and bottom <= py <= top for px, py in way[max(0, i - 1):i + 2])
        if near:
            current.append((x, y))
        elif current:
            result.append(current)
            current = []
    if current:
        result.append(current)
    return [run for run in result if len(run) > 1]
