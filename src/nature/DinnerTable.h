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
    std::string State() const override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override; // pies, on their way to the oven or the bear
    void HandleArrived(const std::string& thing) override;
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
    std::string GetPieToCook() const { return GetHasUncookedFishPie() ? "fish_pie" : "cooked_pie"; }

private:
    struct Lesson
    {
        int farming, crafting, healing, research;
    };
    bool HasFruitPie() const { return GetHasUncookedPie() || GetCookedPie() > 0; }
    bool HasFishPie() const { return GetHasUncookedFishPie() || GetCookedFishPie() > 0; }
    bool IsBearAway() const;
    bool IsBearHere() const;
    void Eat(Villager* eater, int DinnerTableSave::*food, const Lesson& lesson);
    void EatStew(Villager* eater);
    void EatPie(Villager* eater);
    std::string DecideCooking(Refusal& refusal) const;
    const char* WhatIsMissing() const; // for a pie
    bool Bakes(const char* pie) const; // or keeps it warm: the oven
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    void Change();

    Saved<DinnerTableSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> doughResource, appleResource, rhubarbResource, pieUncooked, pieCooked, fish;
    std::vector<Ref<SceneObject>> stewBowls;
    Ref<OvenSpot> oven;
    Ref<StatueBase> redStatue;
    Ref<Bear> bear;
};
