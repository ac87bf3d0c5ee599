#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class DinnerTable;
class FoodPrepTable;

// Stew: three herbs and water, mixed at the table beside it, heated by a stone, and served when it has cooked.
class CookingPot : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "CookingPot"; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // taken out, then served
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasSoapyHerb() const;
    bool GetHasSpicyHerb() const;
    bool GetHasSweetHerb() const;
    bool GetHasWater() const;
    bool GetIsReadyToMix() const; // three herbs and water, not yet mixed
    bool GetHasMixed() const;
    bool GetHasHeat() const;
    float GetTimeUntilReady() const; // the largest number while nothing cooks; 0 or less when it is done
    void HandleMixed();

private:
    bool HasAllHerbs() const { return GetHasSoapyHerb() && GetHasSpicyHerb() && GetHasSweetHerb(); }
    void Change();

    Saved<CookingPotSave> save{m_record};
    bool serving = false;

    // Set in the scene.
    Ref<FoodPrepTable> foodPrepTable;
    Ref<DinnerTable> dinnerTable;
    Ref<SceneObject> boilingBubbles;
};
