#pragma once
#include "screen/MenuBase.h"

// Invites to the survival villages, which can be played from now on.
class TrySurvivalMenu final : public MenuBase
{
public:
    static void SurvivalUnlocked();
    void PlaySurvival();
    static std::span<const Operation> Operations();
};
