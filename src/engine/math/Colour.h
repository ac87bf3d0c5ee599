/*
 * A plain colour value with arithmetic on all four parts, opacity included, and conversion from
 * and to text.
 */
#pragma once
#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Red, green, blue and opacity from 0 to 1.
struct Colour
{
    // The defaults are opaque white, which leaves another colour unchanged when multiplied with
    // it.
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    bool operator==(const Colour&) const = default;
    Colour operator*(const Colour& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Colour operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    // Nothing is clamped here, so 0.8 + 0.5 stays 1.3 until ToHex() limits it.
    Colour operator+(const Colour& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Colour WithOpacity(float opacity) const { return {r, g, b, opacity}; }

    // "#RRGGBB", "#RRGGBBAA" or one of the names that coloured text knows.
    static std::optional<Colour> Parse(std::string_view text);
    std::string ToHex() const;

    static constexpr Colour White() { return {1, 1, 1, 1}; }
    static constexpr Colour Black() { return {0, 0, 0, 1}; }
    static constexpr Colour Clear() { return {0, 0, 0, 0}; }
};

inline Colour Lerp(const Colour& a, const Colour& b, float t)
{
    // Keeps the result between the two ends: a t of 1.5 gives b, not a colour beyond it.
    t = std::clamp(t, 0.0f, 1.0f);
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}
