/*
 * Declares the docks and the wood heap beside them, which refer to each other. The docks own the
 * saved counts and the heap asks them for its figures, so the two can't disagree. What lies on the
 * heap is what was gathered less what was built in.
 */
#pragma once
#include "persistence/BuildingSaves.h"
#include "world/InteractiveObject.h"

class CraftHut;
class DockWood;
class TradeBoat;

// Where traders land. Villagers bring wood to the heap beside them, and build it in piece by piece.
class Docks final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Docks"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string ObserveString(Villager*) override { return GetWoodNeededToFix() > 0 ? ObserveMessage() : "docksFixedObs"; }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    Vector2 GetStandPoint(Villager* source) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetWoodGathered() const;
    int GetWoodFixed() const;
    // Can't fall below 0, because the built-in count is capped at the need; 0 means repaired.
    int GetWoodNeededToFix() const { return PiecesNeeded() - GetWoodFixed(); }
    int GetWoodTotal() const { return std::max(0, GetWoodGathered() - GetWoodFixed()); } // on the heap
    int ShownWood() const;
    float GetTimeSinceShown() const; // seconds since the boat came in; 0 before its first visit

    void HandleWoodPile();
    void BuildIn();
    void HandleBoatShown();
    void OffsetBoatShown(TimeSpan span); // as if it had come in then

private:
    // One scene object stands for one piece, so a longer woodPile makes the repair longer.
    int PiecesNeeded() const { return static_cast<int>(woodPile.size()); }
    // Compares all wood ever brought, built in or not: with 6 of 6 gathered it is false, even if
    // none is built in yet.
    bool LacksWood() const { return GetWoodGathered() < PiecesNeeded(); }

    Saved<DocksSave> save{m_record};

    // Set in the scene.
    std::vector<Ref<SceneObject>> woodPile;
    Ref<DockWood> dockWood;
    Ref<TradeBoat> tradeBoat;
    Ref<CraftHut> craftHut;
    std::string fixedSprite, brokenSprite;
};

// Without its docks the heap wants nothing, holds nothing and welcomes nobody.
class DockWood final : public InteractiveObject
{
public:
    bool HasSpriteForOverlay() override { return true; }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void UpdateState() override;
    bool Welcomes(Villager* villager) override { return HasWoodLeft() && InteractiveObject::Welcomes(villager); }
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    static std::span<const Field> Fields();

    void SetInteractive(bool on);

private:
    // Planks on the heap are already provided for. With 6 pieces, 3 gathered and 1 built in, 5 are
    // needed, 2 lie here and 3 are wanted.
    int WoodWanted() const { return docks ? docks->GetWoodNeededToFix() - docks->GetWoodTotal() : 0; }
    void Stack() { docks->HandleWoodPile(); }
    // Each villager at work here lays claim to one plank: with 2 on the heap, a third one is
    // turned away.
    bool HasWoodLeft() const { return docks && VillagerInteractingCount() < docks->GetWoodTotal(); }

    Ref<Docks> docks;
};
