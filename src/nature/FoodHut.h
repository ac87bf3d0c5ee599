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
    std::span<const Taking> Takings() const override;
    void TouchStart(GameInputControl* handler) override;

private:
    bool IsWanted() const { return true; }
    void Store(const std::string& item, Villager* source);
    void HandleCurrencyUpdate(const std::string& currency, int amount);

    int currentState = -1; // 0 empty, 1 half full, 2 full
};
