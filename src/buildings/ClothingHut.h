/*
 * Extends the common repair site with the state of the braid, which is kept in the saved record
 * alone. The private conditions and actions serve the rows of Takings(), and SetBraidState() is
 * the way to change the state so that it is both saved and shown.
 */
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
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    // A braid that is broken or waits to be fetched rules this out, whatever the base class says.
    bool Predisposable() const override { return !AwaitsBraidWork() && RepairSite::Predisposable(); }
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;

    ClothingBraidState GetBraidState() const { return save->BraidState(); }
    void HutCatchFire() { CatchFire(); } // once in its life

protected:
    void OnSaveLoaded() override;
    void HandleFixed(Villager* source, bool justNow) override;

private:
    // Fixed is left out on purpose of the rule: the rack then waits for a flower, not for a
    // worker, and the hut can serve visitors.
    bool AwaitsBraidWork() const { return GetBraidState() == ClothingBraidState::Broken || GetBraidState() == ClothingBraidState::Decorated; }
    void SetBraidState(ClothingBraidState state);
    bool LacksBraid() const { return GetBraidState() == ClothingBraidState::None; }
    bool LacksFlower() const { return GetBraidState() == ClothingBraidState::Fixed; }
    void HangBrokenBraid();
    // Does not check the state itself; LacksFlower() beside it in Takings() limits it to Fixed.
    void Decorate() { SetBraidState(ClothingBraidState::Decorated); }
    void ShowBraid();

    Saved<ClothingHutSave> save{m_record};

    // Set in the scene.
    Ref<StatueBase> redStatue;
    // May be unset, as may the flower; both are tested before use.
    Ref<SpriteRenderer> braidSprite;
    Ref<BraidFlower> braidFlower;
};
