// Where villagers stand when a village opens: newcomers at the boat, the others in the middle of their work.
#include "villagers/Villager.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveVillages.h"
#include "screen/GameController.h"
#include "survival/AfflictionController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "villagers/ElbowRoom.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerManager.h"
#include "villagers/WithinCell.h"
#include "world/Island.h"

namespace
{
// The range goes both ways: Around(100, 8) lies between 92 and 108.
float Around(float middle, int range)
{
    return middle + RandomController::GetFloat(static_cast<float>(range), static_cast<float>(-range));
}

// Nobody begins in the sea.
TileNode* Ashore(TileNode* tile)
{
    // Without dry ground the tile itself is kept. Null stays null, and StandAt then leaves the
    // villager where it is.
    TileNode* shore = tile ? MapController::GetNearestDryTileAt(Vector3(tile->GetWorldPosition())) : nullptr;
    return shore ? shore : tile;
}
}

// ---- First places

void Villager::StandAt(TileNode* tile)
{
    if (!tile)
        return;
    SetPosition(tile->GetWorldPosition());
    // The destination is set along with the place, so that no way to an earlier goal is left over.
    m_currentNode = m_destinationNode = tile;
    m_destination = tile->GetWorldPosition();
}

void Villager::InitPosition()
{
    const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(this);
    StandAt(Ashore(MapController::GetRandomWalkableTile(&walker)));
}

void Villager::InitAggressiveVillagerPosition()
{
    const AggressiveVillagersEffect* invasion = AggressiveVillagersEffect::Instance();
    const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(this);
    StandAt(MapController::GetNearestTileAt(AfflictionController::Location(invasion ? invasion->Entrance() : ""), &walker));
}

void Villager::SetPosition(const Vector3& position)
{
    Object().SetPosition(position);
    // Comes after the position, so that the depth is decided here and not by the caller.
    SetZ(m_dragging ? -10.0f : 0.0f);
    UpdateEffects();
    UpdateInterestRectPositionOnly();
}

// ---- The village is there

bool Villager::IsNewcomer() const
{
    // Without a roster the other two questions decide. The dead are never newcomers.
    const VillagerManager* roster = VillagerManager::Instance();
    return IsAlive() && (GameSave::IsNewVillage() || (roster && roster->AmINew(this)) || GameController::OwesTutorialQuestion());
}

void Villager::HandleVillagerReady()
{
    // Given up before anything else, so that the early return below doesn't leave it subscribed.
    EventManager::Game::VillagersReady.Unsubscribe(this, &Villager::HandleVillagerReady);
    if (aggressive)
        return; // newcomers have landed in the middle of its attack
    const bool isNewcomer = IsNewcomer();
    const InteractiveObject* boat = isNewcomer ? Island::GetTarget("boat") : nullptr;
    if (boat)
    {
        // Up to 128 to one side of the boat, but up to 256 either way along y.
        const float ashore = RandomController::GetFloat(128, 0);
        const Vector3 place = boat->Object().Position() + Vector3{ashore, RandomController::GetFloat(256, -256), 0};
        const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(this);
        if (TileNode* cell = Ashore(MapController::GetNearestTileAt(place, &walker)))
        {
            // Sets the nodes to the cell; the SetPosition below then only moves the villager away
            // from its middle.
            StandAt(cell);
            // Several may land in the same cell.
            const Vector2 middle = cell->GetWorldPosition();
            SetPosition(Vector3(ElbowRoom::At(*this, middle + WithinCell(Vector2(place) - middle))));
        }
    }
    else if (isNewcomer || Object().Position() == Vector3{-1, -1, -1} || IsNotAdult())
        InitPosition();

    if (isNewcomer)
    {
        SetupSkeleton(false);
        SetScale();
        UpdateModifiers();
        UpdateAccessories();
        SetSickness();
        DecideWhatToDo();
    }
    else
    {
        // Work comes before the look here: the steps passed through may put something into the
        // villager's arms, and IsCarryingObjects below must already know.
        BeginAtWork();
        SetupSkeleton(false);
        SetScale();
        SetSickness();
        if (m_animationController)
            m_animationController->SetCarrying(IsCarryingObjects());
    }
    // Until this is set, HandleMapReady does nothing.
    m_ready = true;
}

// Nobody stands idle when a village opens: each has come some steps into a plan.
void Villager::BeginAtWork()
{
    constexpr int attempts = 10, mostSteps = 4;
    const auto isIdle = [this] { return !m_currentStep || m_currentStep->action == "nothing"; };
    // A decision may come out as nothing, so there are ten tries. If all fail, the loop below
    // passes no step.
    for (int i = 0; i < attempts && isIdle(); ++i)
        DecideWhatToDo();
    // One step more than this number is passed: 2 means three steps, unless the villager falls
    // idle or its plans run out first.
    const int last = RandomController::GetInt(mostSteps, 0);
    for (int i = 0; i <= last && !isIdle() && !m_plans.empty(); ++i)
    {
        // A share of its own keeps the step alive, whatever the calls below do to m_currentStep.
        const std::shared_ptr<PlanSteps> step = m_currentStep;
        PlaceForStep(*step);
        StepFinished(false);
    }
}

// What the step would have brought about.
void Villager::PlaceForStep(const PlanSteps& step)
{
    // Carrying and giving change only what is held and return before a place is worked out.
    if (step.action == "carry")
    {
        if (!step.extra.empty())
            Carry(step.extra, GetCurrentObject());
        else if (const InteractiveObject* object = GetCurrentObject())
            SetCarrying(object->Identifier(), false, true);
        return;
    }
    if (step.action == "give")
        return SetCarrying(step.extra, true);

    Vector2 place;
    if (step.action == "goto")
    {
        InteractiveObject* target = Island::GetTarget(step.intObject);
        if (!target)
            return;
        place = PlaceBeside(*target, step);
    }
    else if (step.action == "move")
    {
        const InteractiveObject* object = GetCurrentObject();
        const Vector3 there = (object ? object : this)->Object().Position();
        // Below 0 means near the current object, or near the villager itself if there is none;
        // other values name a place directly.
        place.x = step.xLoc < 0 ? Around(there.x, step.randX) : Mirrored(step.xLoc);
        place.y = step.yLoc < 0 ? Around(there.y, step.randY) : static_cast<float>(step.yLoc);
        const VillagerPlan& plan = *m_plans.front()->Plan();
        // The plan's own shift comes on top: an xOffset of 5 and a randXOffset of 10 add between 5
        // and 15.
        place.x += static_cast<float>(plan.xOffset) + RandomController::GetFloat(static_cast<float>(plan.randXOffset), 0);
        place.y += static_cast<float>(plan.yOffset) + RandomController::GetFloat(static_cast<float>(plan.randYOffset), 0);
    }
    else
        return;
    place.x = Around(place.x, step.randX);
    place.y = Around(place.y, step.randY);
    // The order matters: ElbowRoom starts from the position that ReturnToGround leaves, and node
    // and destination are taken last, from where the villager ends up.
    SetPosition(Vector3(place));
    ReturnToGround(false);
    SetPosition(Vector3(ElbowRoom::At(*this, Object().Position())));
    UpdateCurrentNode();
    m_destination = Object().Position();
}

void Villager::HandleMapReady()
{
    // The ground was laid anew: ways are searched again.
    if (!m_ready || !m_currentStep)
        return;
    const std::string& action = m_currentStep->action;
    // Only steps that walk have a way to lose; others, such as carry, go on undisturbed.
    if (action == "goto" || action == "move" || action == "wander")
    {
        // Both go together: clearing only the wait would leave the step marked as begun.
        m_waitingForPath = false;
        jobStepStartedAt = {};
    }
}
