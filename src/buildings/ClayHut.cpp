/*
 * Turns the brick count into what is seen and reported. A brick is accepted through the row in
 * Takings(), which leads by way of AddPiece() to the base class; that stores the count, calls
 * UpdateState() for the pictures and then HandlePieceAdded() for the reports. Touching and
 * planning read the same count and leave it as it is.
 */
#include "buildings/ClayHut.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/VillagerManager.h"
#include "world/Taking.h"

REGISTER_COMPONENT(ClayHut);

namespace
{
constexpr const char* brick = "claybrick_resource";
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

// ---- Looks

void ClayHut::UpdateState()
{
    ShowRow(bricks);
    // Integer division gives 0 below half and 1 from half on; 2 is kept for the complete hut. With
    // 20 bricks needed, 9 give 0 and 10 give 1.
    const int stage = GetCompleted() ? 2 : GetClayBricks() * 2 / std::max(GetAmountToComplete(), 1);
    if (mySprite)
        mySprite->sprite = spriteName + std::to_string(stage);
    if (GetCompleted())
        BecomeSight();
}

std::string ClayHut::Introduction() const { return GetCompleted() ? Utils::Localize(fixed) : BuiltOfPieces::Introduction(); }

void ClayHut::TouchStart(GameInputControl* handler)
{
    // A destroyed hut reports its destruction and goes past BuiltOfPieces, which would add the
    // repair progress.
    if (!DestroyedFromAffliction)
        return BuiltOfPieces::TouchStart(handler);
    Report(DestroyedText);
    InteractiveObject::TouchStart(handler);
}

// ---- Work

std::string ClayHut::DecidePlan(const Villager*, Refusal& refusal) const
{
    // The plan is empty in either state, so the refusal is always filled; only its text depends on
    // completion.
    refusal = {GetCompleted() ? "eSayConfused" : "clayHutClayFeedback", "bad_action"};
    return {};
}

std::span<const Taking> ClayHut::Takings() const
{
    // PiecesWanted() falls to 0 with the last brick. AddPiece() advances the hut without naming a
    // villager.
    static constexpr Taking rows[] = {Takes<&ClayHut::PiecesWanted, &ClayHut::AddPiece>(brick, "clayhut_claybrick")};
    return rows;
}

void ClayHut::HandlePieceAdded()
{
    // The count has already been raised, so 1 means the first brick.
    if (GetClayBricks() == 1)
        AnalyticSystem::ReportEvent("HFSG.BUILDING.CLAY_HUT_STARTED");
    // Testing for equality ties the report to the brick that reaches the target. Progress made
    // while simulating is not reported.
    if (!GameSave::IsSimulating() && properties && GetClayBricks() == properties->stepsToCompleted)
        ReportCompletion();
}

void ClayHut::ReportCompletion()
{
    const VillagerManager* roster = VillagerManager::Instance();
    // Without a manager the maximum is reported as 0 and the check of all buildings is skipped,
    // but the population event is still raised.
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.INCREASE_POPULATION_MAX", {{"value", roster ? roster->MaxVillageSize() : 0}, {"source", Identifier()}});
    AnalyticSystem::ReportEvent("HFSG.BUILDING.CLAY_HUT_REPAIRED");
    if (roster && roster->AreAllBuildingsFixed())
        AnalyticSystem::ReportEvent("HFSG.BUILDING.ALL_BUILDINGS_REPAIRED");
    EventManager::Game::OnVillagersMaxUpdated();
}
