// Steps that lead a villager somewhere.
#include "villagers/Villager.h"

#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "screen/QuickAnimator.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/WithinCell.h"
#include "world/Island.h"
#include "world/IslandMirror.h"

namespace
{
// The offset lies between -range and range, so a range of 10 round 400 gives 390 to 410.
float Around(float middle, int range)
{
    return middle + RandomController::GetFloat(static_cast<float>(range), static_cast<float>(-range));
}

Vector2 Around(int rangeX, int rangeY)
{
    // The middle must be written as 0.0f. A plain 0 would match the overload with two ints, which
    // is this very function and returns a Vector2.
    const float x = Around(0.0f, rangeX);
    return {x, Around(0.0f, rangeY)};
}
}

// Only fixed positions from a step are mirrored. Positions read from objects on the island are
// used as they are.
float Villager::Mirrored(int x) { return IslandMirror::PlacedAt(static_cast<float>(x)); }

// The moving steps ask this at each update. A step whose start time is unset gets Begins once, and
// the caller then sets a destination. Later calls give GoesOn until FollowPath reports the end,
// then Arrives.
Villager::Walk Villager::ContinueWalk()
{
    if (m_waitingForPath)
        return Walk::GoesOn;
    if (!jobStepStartedAt.IsSet())
    {
        // This stamp marks the step as begun, and UpdateWandering also measures its time limit
        // from it.
        jobStepStartedAt = GameSystem::GetGameDateTime();
        return Walk::Begins;
    }
    if (!FollowPath())
        return Walk::GoesOn;
    m_currentNode = m_destinationNode;
    return Walk::Arrives;
}

void Villager::FaceTowards(const InteractiveObject& object)
{
    if (!m_animationController)
        return;
    // Points from this villager to the object. For two villagers a way of (40, 10) becomes (40,
    // -40), which turns them down towards the player.
    Vector3 way = object.Object().Position() - Object().Position();
    // Two who stand side by side show their faces, though one of them is a step further up.
    if (dynamic_cast<const Villager*>(&object) && std::abs(way.y) < std::abs(way.x))
        way.y = -std::abs(way.x);
    // Facing is copied from the moving direction, so the direction has to be set first.
    m_animationController->SetDirection(way);
    m_animationController->SetFacingDirection(m_animationController->MovingDirection());
    m_ignoreAnimation = true;
}

void Villager::FacePlayer()
{
    if (!m_animationController)
        return;
    // The upward flag is cleared before the facing is read back, or the villager could go on
    // showing its back.
    m_animationController->SetMovingUp(false);
    m_animationController->SetFacingDirection(m_animationController->MovingDirection());
}

void Villager::UpdateMove(const PlanSteps& step)
{
    const Walk walk = ContinueWalk();
    if (walk == Walk::Arrives)
    {
        if (InteractiveObject* object = GetCurrentObject())
        {
            FaceTowards(*object);
            // Who has waited for this villager looks up.
            if (Villager* partner = dynamic_cast<Villager*>(object); partner && partner->GetCurrentObject() == this)
                partner->FaceTowards(*this);
        }
        StepFinished();
    }
    // Both GoesOn and Arrives end here. The destination is worked out once, on the update that
    // begins the step.
    if (walk != Walk::Begins)
        return;

    // A negative coordinate stands for the object's own. With xLoc -1, yLoc 300 and an object at
    // (500, 200) the place is (500, 300), to which the stand point and the plan's offsets are
    // added.
    Vector2 place{Mirrored(step.xLoc), static_cast<float>(step.yLoc)};
    if (InteractiveObject* object = GetCurrentObject())
    {
        const Vector3 there = object->Object().Position();
        if (step.xLoc < 0)
            place.x = there.x;
        if (step.yLoc < 0)
            place.y = there.y;
        place += object->GetStandPoint(this);
    }
    else if (step.xLoc < 0 && step.yLoc < 0)
        return ForgetPlans(); // what it was on its way to went away
    const VillagerPlan& plan = *m_plans.front()->Plan();
    place += {static_cast<float>(plan.xOffset), static_cast<float>(plan.yOffset)};
    // Negative ranges of the plan count as 0. A randX of 20 with a randXOffset of 15 spreads up to
    // 35 either way, with -1 only up to 20.
    const Vector2 spread = Around(step.randX + std::max(0, plan.randXOffset), step.randY + std::max(0, plan.randYOffset));
    SetDestination(place, spread, step.extra.find("forced") != step.extra.npos);
}

void Villager::UpdateGoto(const PlanSteps& step)
{
    const Walk walk = ContinueWalk();
    if (walk == Walk::Arrives)
    {
        if (const InteractiveObject* target = Island::GetTarget(step.intObject))
            FaceTowards(*target);
        StepFinished();
    }
    if (walk != Walk::Begins)
        return;

    InteractiveObject* target = Island::GetTarget(step.intObject);
    // The random list is only a fallback for when the named object isn't found.
    if (!target && !step.randomObject.empty())
        target = Island::GetRandomTargetFromIdList(step.randomObject);
    if (!target)
        return StepFinished(); // nowhere to go
    // An object the villager already has is kept. Plans must not be forgotten here, because the
    // front plan is still read below for the thought and the offsets.
    if (!m_currentObject)
        SetCurrentObject(target, {.forgetPlans = false, .triggerAbort = false, .doPlan = false});
    if (m_currentObject && !step.message.empty())
        SetCurrentThought(m_plans.front()->CurrentMessage(), Identifier(), CurrentObjectId());
    const Vector2 place = PlaceBeside(*target, step);
    SetDestination(place, Around(step.randX, step.randY), step.extra == "forced");
}

// A negative coordinate means the target's own, scattered by the step's range, while a fixed one
// gets no scatter here. With the target at 400, randX 10, xOffset 5 and randXOffset 20, x falls
// between 395 and 435 before the stand point is added.
Vector2 Villager::PlaceBeside(InteractiveObject& target, const PlanSteps& step)
{
    const Vector3 there = target.Object().Position();
    Vector2 place;
    place.x = step.xLoc < 0 ? Around(there.x, step.randX) : Mirrored(step.xLoc);
    place.y = step.yLoc < 0 ? Around(there.y, step.randY) : static_cast<float>(step.yLoc);
    const VillagerPlan& plan = *m_plans.front()->Plan();
    place += target.GetStandPoint(this);
    // The plan's random offset goes one way only, from 0 to its range, unlike in UpdateMove, where
    // it widens the spread to both sides.
    place.x += static_cast<float>(plan.xOffset) + RandomController::GetFloat(static_cast<float>(plan.randXOffset), 0);
    place.y += static_cast<float>(plan.yOffset) + RandomController::GetFloat(static_cast<float>(plan.randYOffset), 0);
    return place;
}

void Villager::UpdateWandering(const PlanSteps& step)
{
    const Walk walk = ContinueWalk();
    if (walk == Walk::Begins)
    {
        Vector2 place = Object().Position();
        // With both ranges 0 the whole walkable island is open. If no tile is found, the place
        // stays where the villager stands.
        if (step.randX != 0 || step.randY != 0)
            place += Around(step.randX, step.randY);
        else
        {
            const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(this);
            if (const TileNode* tile = MapController::GetRandomWalkableTile(&walker))
                place = tile->GetWorldPosition();
        }
        // Nobody strolls into the sea, and two who stroll to the same cell don't stand in each other.
        const TileNode* cell = MapController::GetNearestDryTileAt(Vector3(place));
        // The walk leads to the cell's middle and the rest goes along as an offset. Without a dry
        // cell the middle is the place itself and the offset is zero.
        const Vector2 middle = cell ? cell->GetWorldPosition() : place;
        return SetDestination(middle, WithinCell(place - middle));
    }
    // Who has a time for it does not wander on for ever.
    const float limit = m_plans.front()->CurrentTime();
    // A time of 0 or less means no limit. With 10, the step ends at the first update at least ten
    // game seconds after its start, but not while a path is still awaited.
    const bool isOver = limit > 0 && (GameSystem::GetGameDateTime() - jobStepStartedAt).TotalSeconds() >= limit;
    if (walk == Walk::Arrives || (isOver && !m_waitingForPath))
        StepFinished();
}

// Ends the step itself only when there is nothing to play with. Otherwise it starts the animation,
// and further calls return early while that plays.
void Villager::UpdateAnimation(const PlanSteps& step)
{
    if (!m_quickAnim)
        return StepFinished();
    if (m_quickAnim->IsPlaying())
        return;
    m_animationSource = Object().Position();
    // The part before the comma names the quick animation, and an optional second part names a
    // special one for the animation controller.
    const std::vector<std::string> parts = SplitText(step.extra, ',');
    m_quickAnim->Play(parts[0], false, MapController::IsXFlipped() && parts[0] != "rejectedpush");
    // The old path is dropped so that the villager doesn't walk on along it afterwards.
    m_currentPath.clear();
    m_currentPathStep = -1;
    UpdateEffects();
    if (parts.size() > 1 && m_animationController)
        m_animationController->StartSpecialAnimation(parts[1]);
}
