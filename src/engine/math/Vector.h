/*
 * Small value types for points and directions in two and three dimensions. The compound operators
 * go through the plain ones, so each sum or product is defined in one place. The two types convert
 * into each other without a cast: a Vector2 gains z = 0, a Vector3 loses its z.
 */
#pragma once
#include <algorithm>
#include <cmath>

struct Vector2
{
    float x = 0;
    float y = 0;

    // Compares exactly, without tolerance: results that differ by a rounding error are unequal.
    bool operator==(const Vector2&) const = default;
    Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    Vector2 operator-() const { return {-x, -y}; }
    Vector2 operator*(float f) const { return {x * f, y * f}; }
    Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    Vector2 operator/(float f) const { return {x / f, y / f}; }
    Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    Vector2& operator*=(float f) { return *this = *this * f; }

    // Spares the square root: to test for a distance within 5, compare this with 25.
    float SquareLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquareLength()); }
    // The zero vector stays zero.
    Vector2 Normalized() const
    {
        // Lengths up to 0.00001 count as zero, which avoids dividing by nothing. (3, 4) has length
        // 5 and becomes (0.6, 0.8).
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector2{};
    }
};

struct Vector3
{
    float x = 0;
    float y = 0;
    float z = 0;

    Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    operator Vector2() const { return {x, y}; }

    bool operator==(const Vector3&) const = default;
    Vector3 operator+(const Vector3& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3 operator-(const Vector3& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    Vector3& operator+=(const Vector3& o) { return *this = *this + o; }
    Vector3& operator-=(const Vector3& o) { return *this = *this - o; }
    Vector3& operator*=(float f) { return *this = *this * f; }

    float SquareLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquareLength()); }
    Vector3 Normalized() const
    {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector3{};
    }
};

inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(const Vector3& a, const Vector3& b) { return (a - b).Length(); }
// Stops at both ends: from 10 to 20, t = 0.25 gives 12.5 and t = 1.5 gives 20, not 25.
inline float Lerp(float a, float b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
inline Vector3 Lerp(const Vector3& a, const Vector3& b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
