#pragma once
#include "nature/ResourceGeneratingSpot.h"
#include "persistence/NatureSaves.h"

class CookingPot;
class StatueBase;

// The village's fire. People bring it a husk and dry wood and light it; then embers jump out, and it heats stones
// for the kitchen. Long after it was first lit a diamond lies below the ashes for whoever puts it out.
class FirePit : public ResourceGeneratingSpot
{
public:
    std::string ObjectType() const override { return "FirePit"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string State() const override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override;
    std::span<const Taking> Takings() const override;
    const char* WhyNotTaken(const std::string& item) const override;
    int Holds(const std::string& thing) const override { return thing == "diamond" && !GetStarted() && HasDiamond(); }
    void HandleArrived(const std::string& thing) override;
    bool AdvanceState(Villager* source) override;
    bool CanGenerate() override { return GetStarted() && ResourceGeneratingSpot::CanGenerate(); }
    bool CanApplyGatherPotion() override { return GetStarted(); }
    Vector2 WhereItBegins() const override { return {0, 68}; } // in the flames
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasHusk() const;
    bool GetHasWood() const;
    bool GetStarted() const; // burns
    bool GetIsHeating() const { return isHeatingRock; }
    bool IsDiamondReady() const;
    void Extinguish(); // by an event of the island; it can be lit again at once

private:
    void StopHeating();
    bool HasBurntLongEnough() const;
    bool HasDiamond() const; // below the ashes
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item, Villager* giver);
    void Light();
    void Change(); // saved and drawn

    Saved<FirePitSave> save{m_record};
    bool isHeatingRock = false;
    Ref<Villager> m_heater; // whose stone it is

    // Set in the scene.
    Ref<SceneObject> fireEffect, diamond, heatingRock;
    Ref<StatueBase> blueStatueBase;
};

// Stones for the fire: they heat the soup, or the oven.
class RockPile : public InteractiveObject
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    // Who heats a stone may be called away from here while it lies in the fire.
    void InteractionAborted(InteractiveObject* other) override;
    static std::span<const Field> Fields();

private:
    Ref<FirePit> firePit;
    Ref<CookingPot> cookingPot;
};

class HeatingRock : public InteractiveObject
{
};
