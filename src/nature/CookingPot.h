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
    std::string State() const override;
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void TouchStart(GameInputControl* handler) override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override; // a stew that is done
    void HandleArrived(const std::string& thing) override;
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

    static constexpr const char* stew = "stewbowl"; // in the hands of who serves it

private:
    bool HasAllHerbs() const { return GetHasSoapyHerb() && GetHasSpicyHerb() && GetHasSweetHerb(); }
    bool Lacks(const std::string& item) const;
    void Add(const std::string& item);
    bool IsServed() const { return Away(stew) > 0; }
    void Change();

    Saved<CookingPotSave> save{m_record};

    // Set in the scene.
    Ref<FoodPrepTable> foodPrepTable;
    Ref<DinnerTable> dinnerTable;
    Ref<SceneObject> boilingBubbles;
};
