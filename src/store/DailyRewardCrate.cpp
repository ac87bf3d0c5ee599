/*
 * Moves a crate between a hidden and a shown place and lets one villager at a time open it while
 * it lies ashore. SetActive starts the drift in either direction, and the end of Drift settles
 * whether the crate is active, ashore and usable. While it drifts it can't be used, and a call of
 * SetActive is dropped, not kept for later.
 */
#include "store/DailyRewardCrate.h"

#include "engine/animation/StateMachine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(DailyRewardCrate);

std::span<const Field> DailyRewardCrate::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(DailyRewardCrate, "hiddenPos", m_hiddenPos),
        FIELD(DailyRewardCrate, "shownPos", m_shownPos),
        FIELD(DailyRewardCrate, "crateAnimator", m_animator),
    };
    return fields;
}

std::span<const Reading> DailyRewardCrate::Readings()
{
    static constexpr Reading readings[] = {READING(DailyRewardCrate, "ashore", IsAshore)};
    return readings;
}

void DailyRewardCrate::OnSetup()
{
    // A crate that was already told to come must not be put back to its hidden place.
    if (m_isActive)
        return;
    Object().SetPosition(m_hiddenPos);
    if (mySprite)
        mySprite->SetEnabled(false);
    SetUsable(false);
}

// Who changes it while it drifts asks again later.
void DailyRewardCrate::SetActive(bool active)
{
    if (active == m_isActive || m_drift.IsRunning())
        return;
    // True on the way out as well, so that the crate counts as active until Drift clears it at the
    // end.
    m_isActive = true;
    m_drift = StartRoutine(Drift(active));
}

Routine DailyRewardCrate::Drift(bool ashore)
{
    constexpr float length = 20;
    constexpr float pi = std::numbers::pi_v<float>;
    const Vector3 from = ashore ? m_hiddenPos : m_shownPos, to = ashore ? m_shownPos : m_hiddenPos;
    m_isAshore = false;
    SetUsable(false);
    if (mySprite)
        mySprite->SetEnabled(true);
    for (const double start = Time::Running(); Time::Running() - start < length;)
    {
        const float t = static_cast<float>(Time::Running() - start) / length;
        // The second sine is 0 at both ends, so the sway grows from nothing and dies away without
        // a jump. It is widest half way, at t = 0.5: 16 * sin(2.5 pi) * sin(0.5 pi) = 16, with a
        // tilt of 8.
        const float sway = 16 * std::sin(5 * pi * t) * std::sin(pi * t);
        Object().SetPosition(from + (to - from) * Utils::Pinch01(t, 1.5f) + Vector3(sway, 0, 0));
        Object().SetLocalRotation(sway / 2);
        SetZ();
        UpdateInterestRectPositionOnly();
        co_await NextFrame();
    }
    // The loop's last frame lies a little short of the end, so the place and the upright angle are
    // set exactly here.
    Object().SetPosition(to);
    Object().SetLocalRotation(0);
    SetZ();
    m_isActive = m_isAshore = ashore;
    SetOpening(false);
    if (!ashore)
    {
        if (mySprite)
            mySprite->SetEnabled(false);
        co_return;
    }
    SetUsable(true);
    UpdateInterestRect();
    // Comes last, when m_isAshore is set and the crate is usable, so that whoever hears of it and
    // asks IsPOI gets true.
    EventManager::Game::OnPointOfInterestActivated(this);
}

// ---- Opened by a villager

bool DailyRewardCrate::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    // The crate's own conditions come first: adrift, hidden or with a villager already at it, the
    // base class is not asked at all.
    return m_isAshore && VillagerInteractingCount() == 0 && InteractiveObject::InteractWithObject(sourcePosition, other, userInteraction);
}

bool DailyRewardCrate::AdvanceState(Villager*)
{
    SetOpening(true);
    return true;
}

void DailyRewardCrate::InteractionAborted(InteractiveObject*) { SetOpening(false); }

void DailyRewardCrate::SetOpening(bool opening)
{
    if (m_animator)
        m_animator->SetBool("opening", opening);
}
