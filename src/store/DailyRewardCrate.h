/*
 * Declares the crate as an object of the island that a villager can open, with its two places and
 * its animator set from outside. It keeps being under way apart from being ashore, and counts as a
 * point of interest only in the second state.
 */
#pragma once
#include "world/InteractiveObject.h"

class StateMachine;

// Drifts ashore while a daily present waits, and out again when it was taken.
class DailyRewardCrate final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "DailyRewardCrate"; }
    bool Active() const { return m_isActive; }
    void SetActive(bool active);

    void OnSetup() override;
    bool IsPOI() const override { return m_isAshore; }
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool AdvanceState(Villager* source) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool IsAshore() const { return m_isAshore; }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

private:
    Routine Drift(bool ashore);
    void SetOpening(bool opening);

    // Set from the start of a drift in either direction; once the drift is over, it equals
    // m_isAshore.
    bool m_isActive = false;
    bool m_isAshore = false;
    RoutineHandle m_drift;

    // Set in the scene.
    Vector3 m_hiddenPos, m_shownPos;
    Ref<StateMachine> m_animator;
};
