// Easing curves and geometry of the plane.
#include "engine/core/Layers.h"
#include "foundation/Utils.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
float Clamp01(float value)
{
    return std::clamp(value, 0.0f, 1.0f);
}

// From -1 to 1 onto 0 to 1, flat at both ends.
float CubicEase(float u)
{
    // Each half is a cubic measured from its own end: for u = -0.5, rest is 0.5 and the result (-1
    // + 0.125 + 1) / 2 = 0.0625. The halves meet at 0.5. Nothing is clamped, so a u above 1 gives
    // more than 1, which the spring curves rely on.
    const float sign = u >= 0 ? 1.0f : -1.0f;
    const float rest = u - sign;
    return (sign + rest * rest * rest + 1) / 2;
}
}

float Utils::Smooth01(float i) { return CubicEase(2 * i - 1); }
// p mixes the straight line (0) with the full ease (1).
float Utils::Smooth01(float i, float p) { return (1 - p) * i + p * Smooth01(i); }

float Utils::Spring01(float i)
{
    // The parabola peaks where j is 0, at i of about 0.71. CubicEase(1.4) makes that 1.032, a
    // slight overshoot before the curve settles at about 1.
    const float j = 1.1f - 1.55f * i;
    return CubicEase((1.2f - j * j) * 2 - 1);
}

float Utils::ReverseSpring01(float i)
{
    // Here the swing comes first: a dip to about -0.032 near i = 0.29, then the rise to about 1.
    const float j = 1.55f * i - 0.454f;
    return CubicEase((j * j - 0.2f) * 2 - 1);
}

// A pinch above 1 makes a fast start: t = 0.5 with pinch 2 gives 0.75. ReversePinch01 starts
// slowly and gives 0.25 for the same input.
float Utils::Pinch01(float t, float pinch) { return Clamp01(1 - std::pow(1 - t, pinch)); }
float Utils::ReversePinch01(float t, float pinch) { return 1 - Clamp01(1 - std::pow(t, pinch)); }
float Utils::PingPong01(float t) { return 1 - std::abs(1 - 2 * t); }
float Utils::PingPongPinch01(float t, float pinch) { return Clamp01(1 - std::pow(std::abs(1 - 2 * t), pinch)); }
float Utils::PingPongSmooth01(float t) { return CubicEase(2 * PingPong01(t) - 1); }
float Utils::PingPongBounce01(float t) { return std::abs(std::sin(std::numbers::pi_v<float> * t)); }

float Utils::LinearProximity(float delta, float range, float outputScale)
{
    return Clamp01(1 - std::abs(delta) / range) * outputScale;
}

float Utils::PolarizedLinearProximity(float delta, float range, float outputScale)
{
    // The sign tells the side and the size the closeness: with range 4, a delta of 1 gives 0.75
    // and -1 gives -0.75. Zero counts as positive, so the value jumps there between the two
    // extremes.
    return delta >= 0 ? (1 - Clamp01(delta / range)) * outputScale : (Clamp01(-delta / range) - 1) * outputScale;
}

Vector2 Utils::PolarizedLinearProximity(Vector2 delta, float range, float outputScale)
{
    // Keeps the direction and scales by closeness: (3, 4) with range 10 has length 5 and gives
    // (0.3, 0.4).
    return delta.Normalized() * (Clamp01(1 - delta.Length() / range) * outputScale);
}

Vector2 Utils::LinearProximity(Vector2 delta, float range, float outputScale)
{
    const Vector2 signedResult = PolarizedLinearProximity(delta, range, outputScale);
    return {std::abs(signedResult.x), std::abs(signedResult.y)};
}

double Utils::Repeat(double value, double length)
{
    return value - std::floor(value / length) * length;
}

int Utils::Mod(int value, int modulus)
{
    // The remainder takes the sign of the value: -1 % 3 is -1, which is lifted to 2. Needs a
    // positive modulus.
    const int remainder = value % modulus;
    return remainder < 0 ? remainder + modulus : remainder;
}

Vector3 Utils::Vector3Clamp(const Vector3& value, const Vector3& min, const Vector3& max)
{
    return {std::clamp(value.x, min.x, max.x), std::clamp(value.y, min.y, max.y), std::clamp(value.z, min.z, max.z)};
}

Vector2 Utils::Bezier(Vector2 pt1, Vector2 pt2, Vector2 pt3, float t)
{
    return pt1 * ((1 - t) * (1 - t)) + pt2 * (2 * t * (1 - t)) + pt3 * (t * t);
}

Vector2 Utils::Swing(Vector2 pt1, Vector2 pt3, float swing, float t)
{
    // The way from start to end, turned left by a quarter. From (0, 0) to (2, 0) with swing 1 the
    // control point is (1, 1), and the curve passes (1, 0.5) halfway.
    const Vector2 sideways{-(pt3.y - pt1.y), pt3.x - pt1.x};
    return Bezier(pt1, (pt1 + pt3) / 2 + sideways * (swing / 2), pt3, t);
}

Vector3 Utils::SwingV3(const Vector3& pt1, const Vector3& pt3, float swing, float t)
{
    return {Swing(pt1, pt3, swing, t), Lerp(pt1.z, pt3.z, t)};
}

float Utils::ZAngle(const Vector3& direction)
{
    return std::atan2(-direction.x, direction.y) * 57.29578f;
}

Vector3 Utils::FromZAngle(float degrees)
{
    const float angle = degrees * 0.017453292f;
    return {-std::sin(angle), std::cos(angle), 0};
}

void Utils::SetLayerRecursively(SceneObject& object, int layer)
{
    object.layer = layer;
    for (SceneObject* child : object.Children())
        SetLayerRecursively(*child, layer);
}

void Utils::SetLayerRecursively(SceneObject& object, std::string_view layer)
{
    SetLayerRecursively(object, Layers::Number(layer));
}
