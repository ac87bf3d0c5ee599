#include "buildings/ClayHut.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/EventManager.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSave.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"

REGISTER_COMPONENT(ClayHut);

namespace
{
constexpr const char* brick = "claybrick_resource";
constexpr int bricksInARow = 6;
}

std::span<const Field> ClayHut::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ClayHut, "spriteName", spriteName),
        FIELD(ClayHut, "bricks", bricks),
    };
    return fields;
}

std::span<const Reading> ClayHut::Readings()
{
    static constexpr Reading readings[] = {
        READING(ClayHut, "completed", GetCompleted),
        READING(ClayHut, "clay bricks", GetClayBricks),
        READING(ClayHut, "clay bricks needed", GetClayBricksNeeded),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void ClayHut::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadRecord<ClayHutSave>(id);
    UpdateState();
}

int ClayHut::GetAmountToComplete() const
{
    return properties ? properties->startingCount : 0;
}

// ---- Looks

void ClayHut::UpdateState()
{
    if (!saveRef)
        return;
    ShowBricks();
    const int stage = GetCompleted() ? 2 : GetClayBricks() * 2 / std::max(GetAmountToComplete(), 1);
    if (mySprite)
        mySprite->sprite = spriteName + std::to_string(stage);
    if (GetCompleted())
        DisablePointOfInterest(true);
}

void ClayHut::ShowBricks()
{
    const size_t shown = static_cast<size_t>(GetClayBricks() % bricksInARow);
    for (size_t i = 0; i < bricks.size(); ++i)
        if (bricks[i])
            bricks[i]->SetActive(i < shown);
}

void ClayHut::TouchStart(GameInputControl* handler)
{
    if (DestroyedFromAffliction)
        Report(DestroyedText);
    else if (GetClayBricks() > 0 && !GetCompleted())
        Report(Utils::Localize("Building_RepairProgress",
            {Utils::Localize(Identifier()), std::to_string(GetClayBricks() * 100 / GetAmountToComplete())}));
    InteractiveObject::TouchStart(handler);
}

// ---- Work

std::string ClayHut::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    if (GetCompleted())
        refusal = {"eSayConfused", "bad_action"};
    else if (source && source->HasCarryingObject(brick))
        return "clayhut_claybrick";
    else
        refusal = {"clayHutClayFeedback", "bad_action"};
    return {};
}

bool ClayHut::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue)
{
    message.clear();
    if (item != brick)
        return defaultTrue;
    if (GetCompleted())
        return false;
    if (std::string failure; villager && !MeetsRequirement(villager, failure, true))
        message = villager->GetCurrentThought();
    return true;
}

bool ClayHut::AdvanceState(Villager*)
{
    if (!saveRef || GetCompleted())
        return true;
    ++saveRef->clayBricks;
    Save();
    UpdateState();
    if (GetClayBricks() == 1)
        AnalyticSystem::ReportEvent("HFSG.BUILDING.CLAY_HUT_STARTED");
    if (!GameSave::IsSimulating() && properties && GetClayBricks() == properties->stepsToCompleted)
        ReportCompletion();
    return true;
}

void ClayHut::ReportCompletion()
{
    const VillagerManager* roster = VillagerManager::Instance();
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.INCREASE_POPULATION_MAX", {{"value", roster ? roster->MaxVillageSize() : 0}, {"source", Identifier()}});
    AnalyticSystem::ReportEvent("HFSG.BUILDING.CLAY_HUT_REPAIRED");
    if (roster && roster->AreAllBuildingsFixed())
        AnalyticSystem::ReportEvent("HFSG.BUILDING.ALL_BUILDINGS_REPAIRED");
    EventManager::Game::OnVillagersMaxUpdated();
}

void ClayHut::AddSteps(int steps)
{
    const bool wasComplete = properties && GetClayBricks() >= properties->stepsToCompleted;
    InteractiveObject::AddSteps(steps);
    if (wasComplete && saveRef)
        saveRef->clayBricks = properties->stepsToCompleted;
}
