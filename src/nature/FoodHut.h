#pragma once
#include "world/InteractiveObject.h"

// Where villagers hand in what they have gathered to eat. The island counts it; the hut shows how much
// the village has.
class FoodHut : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "FoodHut"; }
    void OnSetup() override;
    void OnDisable() override;
    void UpdateState() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void HandleGive(Villager* source, const std::string& item) override;
    void TouchStart(GameInputControl* handler) override;

private:
    void HandleCurrencyUpdate(const std::string& currency, int amount);

    int currentState = -1; // 0 empty, 1 half full, 2 full
};
