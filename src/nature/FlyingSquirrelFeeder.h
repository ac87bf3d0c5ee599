#pragma once
#include "world/InteractiveObject.h"

class FlyingSquirrel;

// Whoever comes here feeds the hungriest squirrel, which then eats at its own tree.
class FlyingSquirrelFeeder : public InteractiveObject
{
public:
    std::span<const Taking> Takings() const override;
    std::string DecidePlan(const Villager* villager, Refusal& refusal) const override; // there is always something in the hut
    bool AdvanceState(Villager* villager) override;
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();

    FlyingSquirrel* GetHungriest() const;

private:
    bool IsAnyHungry() const { return GetHungriest() != nullptr; }
    void Feed();

    std::vector<Ref<FlyingSquirrel>> m_squirrels; // set in the scene
};
