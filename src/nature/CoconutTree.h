#pragma once
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

// The village's first food. Coconuts grow again by the island's clock.
class CoconutTree : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "CoconutTree"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    const char* DisabledThought() const override { return "eSayNoCoconuts"; }
    static const char* BareThought(); // what somebody thinks who finds it empty
    void TouchStart(GameInputControl* handler) override;
    int Holds(const std::string& thing) const override;
    Vector2 GetStandPoint(Villager*) override { return RandomStandPoint(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    // Never below 0; each change is saved and drawn at once.
    int CoconutsRemaining() const;
    void SetCoconutsRemaining(int value);

private:
    Saved<CoconutTreeSave> save{m_record};
    std::vector<std::string> spriteList; // from the bare tree to the full one
};

// A coconut that lies about.
class Coconut : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "FoodObject"; }
};
