/*
 * Stateless curves, angle arithmetic in degrees and small geometry. Angles are first cut down with
 * fmod, which keeps the sign, and then brought into range by at most one turn; ClampAngle builds
 * on that. The vector forms of Berp run the scalar curve for each component.
 */
#include "foundation/Mathfx.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace
{
constexpr float pi = std::numbers::pi_v<float>;

// Corrects by one turn only, so the angle must lie between -360 and 360, as fmod leaves it: 270
// becomes -90. Both -180 and 180 stay as they are.
float IntoHalfTurn(float angle)
{
    if (angle < -180)
        return angle + 360;
    return angle > 180 ? angle - 360 : angle;
}
}

Vector3 Mathfx::Abs(const Vector3& v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }
Vector3 Mathfx::InverseScale(const Vector3& v, const Vector3& s) { return {v.x / s.x, v.y / s.y, v.z / s.z}; }
float Mathfx::SmoothStep01(float t) { return t * t * (3 - 2 * t); }

float Mathfx::Cerp(float a, float b, float dadt, float dbdt, float t)
{
    const float t2 = t * t;
    const float t3 = t2 * t;
    // Hermite weights: at t 0 only a remains and at t 1 only b, with dadt and dbdt as the slopes
    // there. t isn't clamped.
    return (2 * t3 - 3 * t2 + 1) * a + (3 * t2 - 2 * t3) * b + (t3 - 2 * t2 + t) * dadt + (t3 - t2) * dbdt;
}

float Mathfx::Cerp01(float d0, float d1, float t) { return Cerp(0, 1, d0, d1, t); }

float Mathfx::Gaussian(float x, float median, float variance)
{
    const float s = std::sqrt(variance);
    return std::exp(-(x - median) * (x - median) / (2 * s * s)) / (s * 2.5066283f);
}

Rect Mathfx::Lerp(const Rect& a, const Rect& b, float t)
{
    return {::Lerp(a.x, b.x, t), ::Lerp(a.y, b.y, t), ::Lerp(a.width, b.width, t), ::Lerp(a.height, b.height, t)};
}

Vector2 Mathfx::Lerp(Vector2 a, Vector2 b, float t) { return ::Lerp(a, b, t); }

float Mathfx::ClamplessInverseLerp(float a, float b, float t)
{
    if (a == b)
    {
        Log::Error("Can't inverse lerp between {} and {}", a, b);
        return 0;
    }
    return (t - a) / (b - a);
}

bool Mathfx::Approximately(const Vector3& a, const Vector3& b)
{
    // The square of the smallest number is 0: no two points are that close.
    constexpr float epsilon = std::numeric_limits<float>::denorm_min();
    return (a - b).SquareLength() < epsilon * epsilon;
}

// From 350 to 10 the remainder is -340, which turns into 20; the sign tells the direction from a
// to b.
float Mathfx::ShortestAngle(float a, float b) { return IntoHalfTurn(std::fmod(b - a, 360.0f)); }
float Mathfx::NormalizeAngle(float angle) { return IntoHalfTurn(std::fmod(angle, 360.0f)); }

float Mathfx::NormalizeAngle360(float angle)
{
    const float rest = std::fmod(angle, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}

float Mathfx::ClampAngle(float angle, float min, float max)
{
    min = NormalizeAngle(min);
    max = NormalizeAngle(max);
    // A range across the half turn is unrolled: 170 to -170 becomes 170 to 190 with the middle
    // 180. Measured from there, -150 is 30 away, is cut to 10 and comes back as -170, the nearer
    // end.
    if (max < min)
        max += 360;
    const float middle = (min + max) / 2;
    return NormalizeAngle(middle + std::clamp(NormalizeAngle(angle - middle), min - middle, max - middle));
}

int Mathfx::Repeat(int t, int modulus)
{
    const int m = std::abs(modulus);
    // The remainder keeps the sign of t, so m is added before the second one: -1 with modulus 4
    // gives 3.
    return m == 0 ? t : (t % m + m) % m;
}

float Mathfx::TriangleArea(const Vector3& pt1, const Vector3& pt2, const Vector3& pt3)
{
    const Vector3 a = pt2 - pt1;
    const Vector3 b = pt3 - pt1;
    return Vector3(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x).Length() / 2;
}

float Mathfx::Berp(float start, float end, float value)
{
    const float v = std::clamp(value, 0.0f, 1.0f);
    // The factor is 0 at v 0 and 1 at v 1, so both ends are met; in between it passes 1, with
    // about 1.05 at v 0.5.
    const float factor = (std::sin(v * pi * (0.2f + 2.5f * v * v * v)) * std::pow(1 - v, 2.2f) + v) * (1 + 1.2f * (1 - v));
    return start + (end - start) * factor;
}

Vector2 Mathfx::Berp(Vector2 start, Vector2 end, float t) { return {Berp(start.x, end.x, t), Berp(start.y, end.y, t)}; }
Vector3 Mathfx::Berp(const Vector3& start, const Vector3& end, float t)
{
    return {Berp(start.x, end.x, t), Berp(start.y, end.y, t), Berp(start.z, end.z, t)};
}

float Mathfx::MyBerp(float start, float end, float value, float bounces, float modifier)
{
    const float v = std::clamp(value, 0.0f, 1.0f);
    // At v 0 the factor is 1 - 2 * modifier, so only a modifier of 0.5 begins at start; at v 1 it
    // is 1 for any modifier.
    return start + (end - start) * (1 - (1 - v) * (std::cos(v * pi * bounces) * modifier + modifier));
}

float Mathfx::Sinerp(float start, float end, float value) { return ::Lerp(start, end, std::sin(value * pi / 2)); }
float Mathfx::Bounce(float x) { return std::abs((1 - x) * std::sin(3.14f * (x + 1) * (x + 1))); }

Vector2 Mathfx::Circle3Points(Vector2 a, Vector2 b, Vector2 c)
{
    if (a.x == b.x)
        std::swap(b, c);
    // The slopes of the chords ab and bc; the centre is where their perpendicular bisectors meet.
    // (1, 0), (0, 1) and (-1, 0) give (0, 0).
    const float ma = (b.y - a.y) / (b.x - a.x);
    const float mb = (c.y - b.y) / (c.x - b.x);
    const float x = (ma * mb * (a.y - c.y) + mb * (a.x + b.x) - ma * (b.x + c.x)) / (2 * (mb - ma));
    return {x, (a.y + b.y) / 2 - (x - (a.x + b.x) / 2) / ma};
}
