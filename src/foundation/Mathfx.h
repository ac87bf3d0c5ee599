/*
 * Free functions for interpolation, angles and geometry that keep no state, so they can be called
 * in any order. ClamplessLerp is a template and therefore stands here whole.
 */
#pragma once
#include "engine/math/Rect.h"
#include "engine/math/Vector.h"

// Interpolation, easing, angles. Operations named Lerp clamp t to 0 … 1, those named Clampless don't.
namespace Mathfx
{
Vector3 Abs(const Vector3& v);
// Divides component by component, so no part of invScaler may be 0.
Vector3 InverseScale(const Vector3& v, const Vector3& invScaler);
float SmoothStep01(float t);
float Cerp(float a, float b, float dadt, float dbdt, float t);
float Cerp01(float d0, float d1, float t);
float Gaussian(float x, float median, float variance);
Rect Lerp(const Rect& a, const Rect& b, float t);
Vector2 Lerp(Vector2 a, Vector2 b, float t);
// T needs +, - and multiplication by a float; t 1.5 goes half the distance beyond b.
template <class T>
T ClamplessLerp(const T& a, const T& b, float t)
{
    return a + (b - a) * t;
}
float ClamplessInverseLerp(float a, float b, float t);
bool Approximately(const Vector3& a, const Vector3& b);
float ShortestAngle(float a, float b);
float NormalizeAngle(float angle);    // -180 … 180
float NormalizeAngle360(float angle); // 0 … 360
float ClampAngle(float angle, float min, float max);
// From 0 to |modulus| - 1, for a negative t too; modulus 0 returns t unchanged.
int Repeat(int t, int modulus);
float TriangleArea(const Vector3& pt1, const Vector3& pt2, const Vector3& pt3);
// Overshoots and settles.
float Berp(float start, float end, float value);
Vector2 Berp(Vector2 start, Vector2 end, float t);
Vector3 Berp(const Vector3& start, const Vector3& end, float t);
float MyBerp(float start, float end, float value, float bounces = 4, float modifier = 0.5f);
float Sinerp(float start, float end, float value);
float Bounce(float x);
Vector2 Circle3Points(Vector2 a, Vector2 b, Vector2 c);
}
