/*
 * Declares the wall whose progress is one saved record: a stage and three paint flags. The getters
 * read it, deliveries and finished work change it, and UpdateState works out the visible parts
 * from it, so no second copy has to be kept in step.
 */
#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

#include <array>

class KrakenDebris;
class ScienceBoard;

// A wall that is painted in the second chapter: its crack is filled with the kraken's rocks, a researcher draws the
// plans on it, and three people bring three paints.
class Mural final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Mural"; }
    std::string ObserveString(Villager* source) override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    MuralPaintState GetState() const { return save->MuralState(); }
    // The number follows the order of the enum, so reordering that changes what the "state"
    // reading gives.
    int GetStateInt() const { return static_cast<int>(GetState()); }
    bool GetRedPaint() const { return HasPaint(&MuralSave::redPaint); }
    bool GetBluePaint() const { return HasPaint(&MuralSave::bluePaint); }
    bool GetGreenPaint() const { return HasPaint(&MuralSave::greenPaint); }

private:
    // The Painted stage counts as having each paint, even where its flag in the record isn't set.
    bool HasPaint(bool MuralSave::*paint) const { return (*save).*paint || GetState() == MuralPaintState::Painted; }
    int RocksWanted() const;
    void AddRock();
    int PaintWanted(const std::string& item) const;
    void AddPaint(const std::string& item);
    bool HasPlans() const;
    void Change(MuralPaintState state);

    Saved<MuralSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> crackFilling, primer, redPaint, bluePaint, greenPaint, fullPaint;
    Ref<KrakenDebris> krakenDebris;
    // Without it HasPlans is false, and DecidePlan offers no drawing at CrackFilled.
    Ref<ScienceBoard> scienceBoard;
};
