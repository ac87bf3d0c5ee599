/*
 * Draws numbers, vectors, colours and text from the engine's Random. The composite draws go
 * through GetInt and GetFloat, which sort their bounds and skip the draw when these are equal. How
 * many draws a call uses therefore depends on its bounds, and adding or reordering calls shifts
 * what later ones receive.
 */
#include "foundation/RandomController.h"

#include "foundation/RandomExtensions.h"

#include <numeric>

namespace
{
// Closer than this, squared, two vectors count as equal.
constexpr float tolerance = 9.99999944e-11f;
}

int RandomController::GetInt(int max, int min)
{
    if (max == min)
        return max;
    // Random::Whole takes the lower bound first, so (5, 0) and (0, 5) both draw from 0 to 4.
    return static_cast<int>(Random::Whole(std::min(max, min), std::max(max, min)));
}

float RandomController::GetFloat(float max, float min)
{
    return max == min ? max : Random::Single(std::min(max, min), std::max(max, min));
}

double RandomController::GetDecimal(double max, double min)
{
    return max == min ? max : Random::Fraction(std::min(max, min), std::max(max, min));
}

bool RandomController::GetBool(float chance)
{
    // The draw stays below 1, so a chance of 1 is always met and a negative one never.
    return GetFloat(1, 0) <= chance;
}

// The braces below fix the order of the draws: x before y before z.

Vector3 RandomController::GetVec3(const Vector3& max, const Vector3& min)
{
    // The limit applies to the squared length, so it corresponds to a distance of about 0.00001.
    if ((max - min).SquareLength() < tolerance)
        return max;
    return Vector3{GetFloat(max.x, min.x), GetFloat(max.y, min.y), GetFloat(max.z, min.z)};
}

Vector3 RandomController::GetVec3(float max, float min)
{
    // Each component has its own draw from the same range.
    return Vector3{GetFloat(max, min), GetFloat(max, min), GetFloat(max, min)};
}

Vector2 RandomController::GetVec2(Vector2 max, Vector2 min)
{
    if ((max - min).SquareLength() < tolerance)
        return max;
    return Vector2{GetFloat(max.x, min.x), GetFloat(max.y, min.y)};
}

Vector2 RandomController::GetVec2(float maxX, float maxY, float minX, float minY)
{
    return Vector2{GetFloat(maxX, minX), GetFloat(maxY, minY)};
}

Vector2 RandomController::GetVec2(float max, float min)
{
    return Vector2{GetFloat(max, min), GetFloat(max, min)};
}

Colour RandomController::GetColor(const Colour& max, const Colour& min)
{
    // Alpha counts as well: colours that differ only there still lead to a draw.
    const Colour difference{max.r - min.r, max.g - min.g, max.b - min.b, max.a - min.a};
    if (difference.r * difference.r + difference.g * difference.g + difference.b * difference.b + difference.a * difference.a < tolerance)
        return max;
    return Colour{GetFloat(max.r, min.r), GetFloat(max.g, min.g), GetFloat(max.b, min.b), GetFloat(max.a, min.a)};
}

Colour RandomController::GetColor(float max, float min)
{
    return Colour{GetFloat(max, min), GetFloat(max, min), GetFloat(max, min), 1};
}

Colour RandomController::GetColorA(float max, float min)
{
    return Colour{GetFloat(max, min), GetFloat(max, min), GetFloat(max, min), GetFloat(max, min)};
}

Colour RandomController::GetColorG(float max, float min)
{
    // One draw shared by three channels keeps the colour grey.
    const float grey = GetFloat(max, min);
    return {grey, grey, grey, 1};
}

Colour RandomController::GetColorGA(float max, float min)
{
    const float grey = GetFloat(max, min);
    // Alpha comes from the same range but from a second draw, independent of the grey.
    return {grey, grey, grey, GetFloat(max, min)};
}

std::vector<int> RandomController::GetRandomUniqueNumbers(int maxNumber, int itemCount)
{
    // For 5 and 3 the pool is 0 to 4, of which three different numbers return in the order drawn.
    // A maxNumber below 1 leaves the pool and the result empty.
    std::vector<int> pool(static_cast<size_t>(std::max(maxNumber, 0)));
    std::iota(pool.begin(), pool.end(), 0);
    return RandomExtensions::GetRandom(pool, itemCount);
}

std::string RandomController::GetString(int size)
{
    std::string text;
    // The codes run from 48 to 89, '0' to 'Y' in ASCII, including the signs between '9' and 'A'.
    for (int i = 0; i < size; ++i)
        text += static_cast<char>(GetInt(90, 48));
    return text;
}

int RandomController::GetRandomSign()
{
    return GetBool(0.5f) ? -1 : 1;
}
