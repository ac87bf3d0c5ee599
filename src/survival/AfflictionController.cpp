/*
 * Carries a survival village from its opening to its end: it sets up the schedule and the goals,
 * moves them on with the village's clock and clears the shared state on leaving. Awake and
 * SetMapScenario both lead to Begin, which waits for the event that runs InitializeAflictions;
 * until then the steps do nothing. Each step hands the time to the goals, the schedule and the
 * running affliction. The static operations work through the one instance and give up quietly
 * without it, while the factors are static and have to be reset by hand.
 */
#include "survival/AfflictionController.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/Stage.h"
#include "survival/AggressiveVillagersEffect.h"
#include "survival/BaseAffliction.h"
#include "survival/DisableInteractionEffect.h"
#include "survival/SurvivalEffects.h"
#include "villagers/VillagerManager.h"
#include "world/MapEffectsController.h"

REGISTER_COMPONENT(AfflictionController);

namespace
{
constexpr const char* hasPlayed = "SurvivalFirstTimeGameplay";
}

std::span<const Field> AfflictionController::Fields()
{
    // Static, because the returned span only points at the array and would dangle if it were
    // local.
    static constexpr Field fields[] = {
        FIELD(AfflictionController, "auroras", auroras),
    };
    return fields;
}

// ---- Coming. The scene and the village's data arrive in either order.

void AfflictionController::Awake()
{
    // Whichever of the two comes second starts the village: if the data is loaded already, Begin
    // runs here, otherwise SetMapScenario calls it later through this instance.
    s_instance = this;
    if (VillageInPlay::loaded)
        Begin();
}

void AfflictionController::SetMapScenario(const std::string& scenario, bool)
{
    s_mapScenario = scenario;
    if (s_instance)
        s_instance->Begin();
}

void AfflictionController::Begin()
{
    m_def = DataStorage::GetScenario(s_mapScenario);
    // The starting state also marks that Begin has been through, so a second call neither replaces
    // the schedule nor subscribes again.
    if (m_startingState || !m_def)
    {
        if (!m_def)
            DebugTool::LogError("There is no scenario \"{}\"", s_mapScenario);
        return;
    }
    m_startingState = m_def->startingState->ForVillage();
    m_save = GameSave::GetSurvivalSave();
    // Before the ground is laid: nobody walks around huts of the first chapter that aren't there.
    if (!m_save->nextAffliciton.IsSet() && m_startingState->chapterPreset == 2)
        GameSave::IslandGeneric().chapter = 2;
    // Read from the save here, but shown by InitializeAflictions.
    afflictionStructures = GameSave::GetAfflictionStructures();
    ResetStats();
    m_schedule.emplace(*this, m_def, *m_save);
    m_goals.emplace(m_def, *m_save);
    SetAurora(false);
    EventManager::Game::InitializeAfflictions.Subscribe(this, &AfflictionController::InitializeAflictions);
}

void AfflictionController::InitializeAflictions()
{
    // The event may come again; the work below is done once. The same flag opens the way for the
    // steps.
    if (std::exchange(m_init, true))
        return;
    EventManager::Game::GameTick.Subscribe(this, &AfflictionController::IslandTick);
    // The first save names the first date.
    if (!m_save->nextAffliciton.IsSet())
    {
        // A village without a date for its next affliction is new: it draws its afflictions, plans
        // the first and gets supplies. With a date the schedule is restored instead, so supplies
        // aren't given twice.
        m_schedule->Draw();
        m_startingState->InitFirstTime();
        m_schedule->PlanFirst(GameSystem::GetVillageDateTime());
        GiveFirstSupplies();
    }
    else
        m_schedule->Restore(GameSystem::GetVillageDateTime());
    SurvivalStartingState::Instance = m_startingState;
    m_startingState->Init();
    // Asked after the schedule is restored, since a loaded village may be in the middle of an
    // affliction. The starting effects aren't started then.
    if (!ThereIsActiveAffliction())
        m_startingState->StartEffects();
    for (const auto& [location, sprite] : afflictionStructures)
        afflictionStructureObjects[location] = ShowStructure(location, sprite);
}

void AfflictionController::GiveFirstSupplies() const
{
    // Food grows with the number of villagers: 8 of them at 10 each begin with 80. The tech points
    // are one sum for the whole village.
    GameSave::IncrementFood(m_startingState->villagerStats.startingVillagers * GameSave::TitleFlagInt("startingFoodPerVillager", 10), "StartingFood");
    GameSave::IncrementTechPoints(GameSave::TitleFlagInt("startingTechPoints", 100000), "StartingTP");
}

// ---- Going. Nothing of the scenario stays behind for the next village.

void AfflictionController::OnDestroy()
{
    if (m_schedule)
        for (const auto& affliction : m_schedule->All())
            affliction->AfflictionDestroyed();
    if (m_startingState)
        m_startingState->EndEffects(true);
    // If another controller has already taken over as the instance, the static state below belongs
    // to it and must not be cleared.
    if (!s_instance.Names(this))
        return;
    s_instance = nullptr;
    SurvivalStartingState::Instance = nullptr;
    ResetStats();
    // These switches are static and outlive the scene, so the next village would otherwise open
    // with its farm, fishing or coconuts still disabled.
    DisableInteractionEffect::farmDisabled = DisableInteractionEffect::fishingDisabled = DisableInteractionEffect::coconutDisabled = false;
    WeatherEffect::ClearAll();
}

// ---- Each step

void AfflictionController::CheckForAfflictionTick(VillageTime time)
{
    if (s_instance && s_instance->m_init)
        s_instance->Step(time);
}

void AfflictionController::SubUpdate()
{
    if (!s_instance || !s_instance->m_init)
        return;
    s_instance->CheckFirstPlay(false);
    s_instance->Step(GameSystem::GetVillageDateTime());
}

VillageTime AfflictionController::Now()
{
    // During a catch-up the clock already shows the present. If the steps have come to hour 3 of a
    // 10-hour absence, this answers hour 3; before the first step, or in normal play, it is the
    // clock.
    const bool catchesUp = VillageInPlay::simulating && !VillageInPlay::simulatingInPlay;
    return catchesUp && s_instance && s_instance->m_time.IsSet() ? s_instance->m_time : GameSystem::GetVillageDateTime();
}

void AfflictionController::Update() { TellRunning(); }

void AfflictionController::Step(VillageTime time)
{
    const VillagerManager* roster = VillagerManager::Instance();
    // A finished or dead village stands still: neither goals nor afflictions move, and m_time
    // keeps the last step.
    if (m_save->complete || (roster && roster->allDead))
        return;
    // Set before anything else, because Now() reads it while the goals and afflictions work on
    // this step.
    m_time = time;
    m_goals->CountDays(time);
    GameController::UpdateLeaderboard();
    m_schedule->Step(time);
    // Asked only after the schedule has moved, so the tick goes to whatever runs now.
    if (BaseAffliction* running = ActiveAffliction())
        running->CheckForAfflictionTick(time);
    m_goals->Celebrate();
}

void AfflictionController::EndSolved()
{
    // Set before the schedule ends the affliction, so that IsSolved() already gives the right
    // answer during the ending.
    solutionTriggered = true;
    m_schedule->EndSolved(Now());
}

void AfflictionController::UpdateFactors()
{
    // Starts from the defaults each time, so repeated calls don't pile the same effects up.
    // Without an instance the defaults are the result.
    ResetStats();
    const auto apply = [](const std::vector<std::shared_ptr<SurvivalBaseEffect>>& effects) {
        for (const auto& effect : effects)
            if (const auto* impact = dynamic_cast<const StatImpactEffect*>(effect.get()))
                impact->ApplyTo(factors);
    };
    if (!s_instance)
        return;
    // The scenario's own effects count even while an affliction runs; the affliction's are applied
    // on top of them.
    if (s_instance->m_startingState)
        apply(s_instance->m_startingState->startingEffects);
    if (const BaseAffliction* running = s_instance->ActiveAffliction())
        apply(running->Effects());
}

void AfflictionController::CompleteGame(const std::string& reason)
{
    if (!s_instance || !s_instance->m_save)
        return;
    // From here on Step returns at once and UpdateMilestoneValues measures nothing more.
    s_instance->m_save->complete = true;
    s_instance->m_save->SendToSave();
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.SCENARIO_END", {{"timeElapsed", GameSystem::GetHoursSinceStart()}, {"reason", reason}});
}

// ---- Goals

void AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat stat, int value)
{
    if (s_instance && s_instance->m_goals && !s_instance->m_save->complete)
        s_instance->m_goals->Measure(stat, value);
}

std::vector<std::shared_ptr<SurvivalMilestone>> AfflictionController::MapMilestones()
{
    return s_instance && s_instance->m_goals ? s_instance->m_goals->All() : std::vector<std::shared_ptr<SurvivalMilestone>>();
}

// ---- The first minutes, for which tutorials wait

void AfflictionController::CheckFirstPlay(bool alsoDuringTutorials)
{
    constexpr float firstLook = 20; // seconds
    // Raised once the village is more than 20 seconds old. The scenario's own "Started" flag below
    // waits for this one.
    if (!GameSave::HasTriggeredOnce(hasPlayed) && GameSave::VillageAge().TotalSeconds() > firstLook)
        GameSave::TriggerOnce(hasPlayed);
    const std::string started = s_mapScenario + " Started";
    // The lesson begins with the flag, and who comes back hears first what happened meanwhile.
    if (!GameSave::HasTriggeredOnce(started) && GameSave::HasTriggeredOnce(hasPlayed) && Stage::IsFreeFor(Act::Lesson)
        && (alsoDuringTutorials || !Tutorial::TutorialController::AnyTutorialActive()))
        GameSave::TriggerOnce(started);
}

void AfflictionController::IslandTick()
{
    // Unlike SubUpdate, the game tick passes true, so a running tutorial doesn't hold back the
    // start flag. The stage must still be free for a lesson.
    CheckFirstPlay(true);
    GameController::UpdateLeaderboard();
}

// ---- For developers

std::string AfflictionController::GetCurrentAffliction()
{
    const BaseAffliction* running = s_instance ? s_instance->ActiveAffliction() : nullptr;
    return running ? running->AfflictionID : "No affliction active!";
}

void AfflictionController::NextStep(bool punishment)
{
    if (!s_instance || !s_instance->m_init)
        return;
    AfflictionSchedule& schedule = *s_instance->m_schedule;
    // With nothing under way the next affliction begins, and the punishment argument has no
    // effect.
    if (!schedule.Running())
        return schedule.BeginNow(GameSystem::GetVillageDateTime());
    s_instance->solutionTriggered = !punishment;
    schedule.EndNow(GameSystem::GetVillageDateTime());
}

// The schedule is empty until Begin; m_init is set later than that, so checking it first keeps the
// access valid.
bool AfflictionController::ActivateAfflictionCheat(const std::string& id) { return m_init && m_schedule->BeginNow(id, GameSystem::GetVillageDateTime()); }
