#pragma once
#include "engine/math/Rect.h"

#include <numbers>

// A 2x3 matrix: turns, scales, shears and moves points of the plane.
struct Transform2
{
    float xx = 1, xy = 0; // image of the x axis
    float yx = 0, yy = 1; // image of the y axis
    float x = 0, y = 0;

    static Transform2 From(Vector2 position, float degrees, Vector2 scale)
    {
        const float angle = degrees * std::numbers::pi_v<float> / 180.0f;
        const float c = degrees == 0 ? 1.0f : std::cos(angle);
        const float s = degrees == 0 ? 0.0f : std::sin(angle);
        return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, position.x, position.y};
    }
    Vector2 Apply(Vector2 p) const { return {xx * p.x + yx * p.y + x, xy * p.x + yy * p.y + y}; }
    Vector2 ApplyDirection(Vector2 p) const { return {xx * p.x + yx * p.y, xy * p.x + yy * p.y}; }
    // The upright rectangle around the image of one.
    Rect Bounds(const Rect& rect) const
    {
        const Vector2 centre = Apply(rect.Centre());
        const float width = std::abs(xx) * rect.width + std::abs(yx) * rect.height;
        const float height = std::abs(xy) * rect.width + std::abs(yy) * rect.height;
        return Rect::FromCentre(centre, {width, height});
    }
    // The result applies `inner` first, then this.
    Transform2 operator*(const Transform2& inner) const
    {
        const Vector2 ax = ApplyDirection({inner.xx, inner.xy});
        const Vector2 ay = ApplyDirection({inner.yx, inner.yy});
        const Vector2 at = Apply({inner.x, inner.y});
        return {ax.x, ax.y, ay.x, ay.y, at.x, at.y};
    }
    // A flattened transform has no inverse; then everything maps to the origin.
    Transform2 Inverse() const
    {
        const float det = xx * yy - xy * yx;
        if (det == 0)
            return {0, 0, 0, 0, 0, 0};
        const Transform2 turn{yy / det, -xy / det, -yx / det, xx / det, 0, 0};
        const Vector2 at = turn.ApplyDirection({x, y});
        return {turn.xx, turn.xy, turn.yx, turn.yy, -at.x, -at.y};
    }
};
