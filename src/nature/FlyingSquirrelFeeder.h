#pragma once
#include "world/InteractiveObject.h"

class FlyingSquirrel;

// Whoever comes here feeds the hungriest squirrel, which then eats at its own tree.
class FlyingSquirrelFeeder : public InteractiveObject
{
public:
    std::string DecidePlan(Villager* villager, Refusal& refusal, bool fromHut) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    bool AdvanceState(Villager* villager) override;
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();

    FlyingSquirrel* GetHungriest() const;
    void HasBeenFed() { m_beingFed = {}; }

private:
    Ref<FlyingSquirrel> m_beingFed; // one meal at a time
    Ref<Villager> m_feeding;        // who brings it
    std::vector<Ref<FlyingSquirrel>> m_squirrels; // set in the scene
};
