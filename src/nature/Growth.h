#pragma once
#include "foundation/GameSystem.h"

#include <algorithm>
#include <limits>

// Something that grows, cooks or hatches: worked out from the stored date at which it began, so it goes on while the
// game is closed, and a long absence is one growth and not many.
//
//     Growth Oven::Baking() const { return {save->heatedAt, GameSettings::ovenCookTime}; }
struct Growth
{
    DateTime began; // the zero date: nothing grows
    float length = 0; // seconds
    DateTime now = GameSystem::GetVillageDateTime(); // by the clock that wrote `began`

    bool HasBegun() const { return began.IsSet(); }
    bool IsDone() const { return HasBegun() && TimeLeft() <= 0; }
    float Passed() const { return HasBegun() ? static_cast<float>((now - began).TotalSeconds()) : 0; }
    // The largest number while nothing grows; 0 or less when it is done.
    float TimeLeft() const { return HasBegun() ? length - Passed() : std::numeric_limits<float>::max(); }
    // From 0 to 1, for pictures of its stages. What takes no time is done.
    float Share() const { return !HasBegun() ? 0 : length > 0 ? std::clamp(Passed() / length, 0.0f, 1.0f) : 1; }
};
