#pragma once
#include "engine/math/Vector.h"

// An axis-aligned rectangle; y points up.
struct Rect
{
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    bool operator==(const Rect&) const = default;
    static Rect FromCentre(Vector2 centre, Vector2 size)
    {
        return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
    }
    static Rect FromCorners(Vector2 low, Vector2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

    float Left() const { return x; }
    float Right() const { return x + width; }
    float Bottom() const { return y; }
    float Top() const { return y + height; }
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Centre() const { return {x + width / 2, y + height / 2}; }

    // The lower edges belong to the rectangle, the upper ones don't.
    bool Contains(Vector2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    bool Overlaps(const Rect& o) const
    {
        return o.x < Right() && o.Right() > x && o.y < Top() && o.Top() > y;
    }
    // What both cover; without width or height where they don't meet.
    Rect Common(const Rect& o) const
    {
        const Vector2 low{std::max(x, o.x), std::max(y, o.y)};
        return FromCorners(low, {std::max(std::min(Right(), o.Right()), low.x), std::max(std::min(Top(), o.Top()), low.y)});
    }
};
