#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuWindow.h"

class Label;
class PrizeWheel;
struct CraftingRewardPoolDefinition;

// The wheel that takes part of a job's time away. It is offered after a recipe was started: for an advertisement where
// there is one, and otherwise for the asking, a few times a day.
class CraftingWheelControl : public MenuWindow
{
public:
    static constexpr int freeOffersPerDay = 3;
    static void Open(const MixingTable& table);
    static int FreeOffersLeft();

    void Spin();
    void Leave(); // not while it turns
    void Awake() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Offer();
    void HandleAnswer(bool accepted);
    void OpenWheel();
    Routine Turn();
    void PayOut(float share);

    static inline Ref<CraftingWheelControl> s_instance;
    MixingTable m_table{0};
    std::shared_ptr<const CraftingRewardPoolDefinition> m_prizes;
    RoutineHandle m_turn;
    bool m_isForAd = false;

    // Set in the template.
    std::string adId = "ADC004";
    Ref<PrizeWheel> wheel;
    Ref<SceneObject> question, result; // the page beside the wheel, before and after
    Ref<Label> savedShare, savedTime;
};
