#pragma once
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class Bear;
class OvenSpot;
class StatueBase;

// Where pies are made of what villagers bring, and where pies and stew are eaten. Who eats here learns from it.
class DinnerTable : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "DinnerTable"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override; // takes what will be eaten
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasDough() const;
    bool GetHasApple() const;
    bool GetHasRhubarb() const;
    bool GetHasFish() const;
    bool GetHasUncookedPie() const;
    bool GetHasUncookedFishPie() const;
    int GetCookedPie() const; // pieces
    int GetCookedFishPie() const;
    bool GetCookedPieOnce() const;
    int GetStewBowls() const;
    bool GetStewAllEaten() const;
    std::string GetPieToCook() const { return servingFishPie ? "fish_pie" : "cooked_pie"; }
    void PieGivenToBear();

private:
    struct Lesson
    {
        int farming, crafting, healing, research;
    };
    bool HasFruitPie() const { return GetHasUncookedPie() || GetCookedPie() > 0; }
    bool HasFishPie() const { return GetHasUncookedFishPie() || GetCookedFishPie() > 0; }
    bool IsBearAway() const;
    std::string Eat(Villager* source, int DinnerTableSave::*food, const Lesson& lesson, const char* plan);
    std::string DecideCooking(Refusal& refusal);
    void Change();

    Saved<DinnerTableSave> save{m_record};
    bool servingFishPie = false; // that is on its way to the oven

    // Set in the scene.
    Ref<SceneObject> doughResource, appleResource, rhubarbResource, pieUncooked, pieCooked, fish;
    std::vector<Ref<SceneObject>> stewBowls;
    Ref<OvenSpot> oven;
    Ref<StatueBase> redStatue;
    Ref<Bear> bear;
};
