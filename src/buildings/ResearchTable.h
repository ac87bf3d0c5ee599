#pragma once
#include "data/SkillType.h"
#include "world/InteractiveObject.h"

// Where villagers do research, which earns tech points. It grows with what the village knows.
class ResearchTable : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ResearchTable"; }
    void OnEnable() override;
    void OnDisable() override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    Vector2 GetStandPoint(Villager*) override { return RandomStandPoint(); }

private:
    void HandleTechLevelUpgraded(SkillType) { UpdateState(); }
};
