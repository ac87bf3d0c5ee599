#pragma once
#include "world/InteractiveObject.h"

class CookingPot;

// Where the herbs for the stew are mixed, one after the other.
class FoodPrepTable : public InteractiveObject
{
public:
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override; // the pot calls it whenever something in it changes
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool AdvanceState(Villager* source) override;
    void InteractionAborted(InteractiveObject* other) override;
    static std::span<const Field> Fields();

private:
    int mixingBowl = 0; // herbs that are in it

    // Set in the scene.
    Ref<CookingPot> cookingPot;
    Ref<SceneObject> soapyHerb;
    Ref<SceneObject> spicyHerb;
    Ref<SceneObject> sweetHerb;
};
