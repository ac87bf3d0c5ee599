#pragma once
#include "foundation/GameSystem.h"

#include <algorithm>
#include <limits>
#include <optional>

// Something that grows, cooks or hatches: worked out from the stored date at which it began, so it goes on while the
// game is closed, and a long absence is one growth and not many.
//
//     Growth Oven::Baking() const { return {save->heatedAt, GameSettings::ovenCookTime}; }
struct Growth
{
    // By the clock that wrote `began`; the zero date: nothing grows.
    Growth(VillageTime began, float seconds = 0) : Growth(began, seconds, GameSystem::GetVillageDateTime()) {}
    Growth(GameTime began, float seconds = 0) : Growth(began, seconds, GameSystem::GetGameDateTime()) {}
    template <class Clock>
    Growth(ClockTime<Clock> began, float seconds, ClockTime<Clock> now) : length(seconds)
    {
        if (began.IsSet())
            passed = static_cast<float>((now - began).TotalSeconds());
    }

    std::optional<float> passed; // none: nothing grows
    float length;                // seconds

    bool HasBegun() const { return passed.has_value(); }
    bool IsDone() const { return HasBegun() && TimeLeft() <= 0; }
    float Passed() const { return passed.value_or(0.0f); }
    // The largest number while nothing grows; 0 or less when it is done.
    float TimeLeft() const { return HasBegun() ? length - Passed() : std::numeric_limits<float>::max(); }
    // From 0 to 1, for pictures of its stages. What takes no time is done.
    float Share() const { return !HasBegun() ? 0 : length > 0 ? std::clamp(Passed() / length, 0.0f, 1.0f) : 1; }
};
