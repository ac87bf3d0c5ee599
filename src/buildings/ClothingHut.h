#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

class BraidFlower;
class StatueBase;

// Once it is repaired, people get new clothes here. Beside it stands a rack where the braid for the tree
// of life is mended, decorated and fetched.
class ClothingHut : public RepairSite
{
public:
    ClothingHut() : RepairSite(Building::ClothingHut) {}
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    void UpdateState() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool Predisposable() const override { return !AwaitsBraidWork() && RepairSite::Predisposable(); }
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;

    ClothingBraidState GetBraidState() const { return save->BraidState(); }
    void HutCatchFire() { CatchFire(); } // once in its life
    void HandleBraidsPlacedOnTree();

protected:
    void OnSaveLoaded() override;
    void HandleFixed(Villager* source, bool justNow) override;

private:
    bool AwaitsBraidWork() const { return GetBraidState() == ClothingBraidState::Broken || GetBraidState() == ClothingBraidState::Decorated; }
    void SetBraidState(ClothingBraidState state);
    void ShowBraid();

    Saved<ClothingHutSave> save{m_record};
    bool bringingBraids = false; // somebody is on the way to the tree of life with them

    // Set in the scene.
    Ref<StatueBase> redStatue;
    Ref<SpriteRenderer> braidSprite;
    Ref<BraidFlower> braidFlower;
};
