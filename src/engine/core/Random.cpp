/*
 * Draws numbers in a range, first from the script while it has entries, then from the generator; a
 * scripted draw leaves the generator untouched.
 */
#include "engine/core/Random.h"

#include <algorithm>

namespace
{
template <class T>
bool TakeScripted(std::deque<double>& script, T low, T high, T& result)
{
    if (script.empty())
        return false;
    result = std::clamp(static_cast<T>(script.front()), low, high);
    script.pop_front();
    return true;
}

// 53 random bits as a fraction below 1.
double Unit(uint64_t bits)
{
    // Dropping 11 of 64 bits leaves 53, which a double holds exactly; the highest result is 1 -
    // 2^-53.
    return static_cast<double>(bits >> 11) * 0x1.0p-53;
}
}

void Random::Seed(uint64_t seed)
{
    s_generator.seed(seed);
    s_script.clear();
}

int64_t Random::Whole(int64_t low, int64_t high)
{
    int64_t result = 0;
    // The clamp includes both ends, so high - 1 is handed in; for 3 to 7, a scripted 9 gives 6.
    if (TakeScripted(s_script, low, high - 1, result))
        return result;
    // Our own reduction: the library's distributions may differ from one machine to the next.
    return low + static_cast<int64_t>(s_generator() % static_cast<uint64_t>(high - low));
}

double Random::Fraction(double low, double high)
{
    double result = 0;
    if (TakeScripted(s_script, low, high, result))
        return result;
    return low + (high - low) * Unit(s_generator());
}

float Random::Single(float low, float high)
{
    float result = 0;
    if (TakeScripted(s_script, low, high, result))
        return result;
    return low + (high - low) * static_cast<float>(Unit(s_generator()));
}
