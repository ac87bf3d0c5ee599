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
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    MuralPaintState GetState() const { return save->MuralState(); }
    int GetStateInt() const { return static_cast<int>(GetState()); }
    bool GetRedPaint() const { return HasPaint(0); }
    bool GetBluePaint() const { return HasPaint(1); }
    bool GetGreenPaint() const { return HasPaint(2); }

private:
    struct Paint
    {
        const char* item;
        const char* plan;
        bool MuralSave::*given;
    };
    static const std::array<Paint, 3> paints; // red, blue, green
    bool HasPaint(size_t paint) const;
    bool HasPlans() const;
    void Change(MuralPaintState state);

    Saved<MuralSave> save{m_record};
    std::array<Ref<Villager>, 3> m_bringing; // who is on the way with each paint

    // Set in the scene.
    Ref<SceneObject> crackFilling, primer, redPaint, bluePaint, greenPaint, fullPaint;
    Ref<KrakenDebris> krakenDebris;
    Ref<ScienceBoard> scienceBoard;
};
