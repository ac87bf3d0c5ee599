/*
 * Drives the lemur by three timers and a walker. Update serves the first timer that is still
 * running, in the order of vanishing, reappearing and idling, and lets it roam when none is.
 * Arrive either starts a climb into the target crack, plays a game, heads for another crack or
 * rests. ClimbOut ends the climb and advances the crack.
 */
#include "nature/LemurEntity.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "puzzles/GroundCrack.h"
#include "world/Island.h"

REGISTER_COMPONENT(LemurEntity);

namespace
{
// As its state machine counts them; the first four are for fun.
constexpr int climbIn = 4, climbOut = 5;
// The index is also the animation number, so the order must match the state machine, and a fifth
// game would collide with climbIn.
constexpr struct { float shortest, longest; } games[] = {{1.333f, 2.5f}, {2, 3}, {3, 3.5f}, {4.167f, 5}};

// True in the frame in which the time runs out.
bool CountDown(float& time)
{
    time = std::max(0.0f, time - Time::DeltaTime());
    return time == 0;
}
}

void LemurEntity::OnSetup()
{
    Pet::OnSetup();
    depthOffset = 0;
    SetPresent(GetHasBought());
}

void LemurEntity::Update()
{
    if (!MapController::IsReady())
        return;
    UpdateInterestRectPositionOnly();
    if (timeBeforeDisapear > 0)
    {
        if (!CountDown(timeBeforeDisapear))
            return;
        // The crack is held by a reference that may be empty by now; the lemur vanishes and
        // returns all the same.
        if (targetCrack)
            targetCrack->ShowActiveRope();
        SetSeen(false);
    }
    else if (timeBeforeAppear > 0)
    {
        if (CountDown(timeBeforeAppear))
            ClimbOut();
    }
    else if (idleTime > 0)
    {
        if (CountDown(idleTime))
            HeadForCrack();
    }
    else
        Roam();
}

void LemurEntity::SetSeen(bool seen)
{
    // Only the figure and its shadow are switched off, because Update still has to count the time
    // until it comes out.
    if (m_figure)
        m_figure->SetEnabled(seen);
    SetShown(m_shadow, seen);
}

void LemurEntity::Play(int animation)
{
    if (!m_animator)
        return;
    m_animator->SetInt("SpecialAnim", animation);
    m_animator->SetTrigger("DoAnim");
}

// ---- Ways

void LemurEntity::Roam()
{
    if (!m_walker.HasDestination())
        return GoOn();
    Vector2 place = Place();
    // It hurries to a crack at twice its roaming pace.
    const bool hasArrived = m_walker.Walk(place, targetCrack ? 32 : 16);
    MoveTo(place);
    if (hasArrived)
        Arrive();
}

void LemurEntity::GoOn()
{
    // Somebody else was faster, or no way leads there.
    targetCrack = {};
    // Half the time it treats the present spot as its goal; otherwise it strolls up to 256 units
    // away on each axis.
    if (RandomController::GetBool())
        return Arrive();
    const Vector2 near = RandomController::GetVec2(256, -256);
    m_walker.SetDestination(*this, Place(), Place() + near);
}

bool LemurEntity::HeadForCrack()
{
    targetCrack = Island::GetActiveCrack();
    if (!targetCrack)
        return false;
    m_walker.SetDestination(*this, Place(), Vector2(targetCrack->Object().Position()) + targetCrack->GetStandPoint(nullptr));
    return true;
}

void LemurEntity::Arrive()
{
    // The crack was open when the lemur set out, but may have been emptied on the way, so it is
    // asked again here.
    if (targetCrack && targetCrack->CanCollect())
    {
        Play(climbIn);
        timeBeforeDisapear = 1.333f;
        // Both timers are set together but run one after the other: it is out of sight after 1.333
        // seconds and climbs out 10 seconds later.
        timeBeforeAppear = 10;
        return;
    }
    targetCrack = {};
    if (RandomController::GetBool())
    {
        const int game = RandomController::GetInt(static_cast<int>(std::size(games)));
        Play(game);
        // Idling lasts as long as the game: number 2 takes 3 to 3.5 seconds.
        idleTime = RandomController::GetFloat(games[game].longest, games[game].shortest);
    }
    else if (!HeadForCrack())
        idleTime = RandomController::GetFloat(5);
}

void LemurEntity::ClimbOut()
{
    SetSeen(true);
    Play(climbOut);
    // The crack advances only now, when the lemur is back up, and is then let go so that the next
    // walk starts without a target.
    if (targetCrack)
        targetCrack->LemurAdvanceState(this);
    targetCrack = {};
}
