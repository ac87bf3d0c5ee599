#pragma once
#include "engine/core/Random.h"
#include "engine/math/Colour.h"
#include "engine/math/Vector.h"

#include <string>
#include <vector>

// The game's random draws. Bounds come as (max, min) and in either order; the upper one is never
// drawn, and equal bounds return themselves without a draw.
class RandomController
{
public:
    static int GetInt(int max, int min = 0);
    static float GetFloat(float max = 1, float min = 0);
    static double GetDecimal(double max, double min);
    static bool GetBool(float chance = 0.5f);
    static Vector3 GetVec3(const Vector3& max, const Vector3& min);
    static Vector3 GetVec3(float max, float min = 0);
    static Vector2 GetVec2(Vector2 max, Vector2 min);
    static Vector2 GetVec2(float maxX, float maxY, float minX, float minY);
    static Vector2 GetVec2(float max, float min = 0);
    static Colour GetColor(const Colour& max, const Colour& min);
    static Colour GetColor(float max, float min = 0);
    static Colour GetColorA(float max, float min = 0);
    static Colour GetColorG(float max, float min = 0);
    static Colour GetColorGA(float max, float min = 0);
    static std::vector<int> GetRandomUniqueNumbers(int maxNumber, int itemCount);
    static std::string GetString(int size);
    static int GetRandomSign();
};
