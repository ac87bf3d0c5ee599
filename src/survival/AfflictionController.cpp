#include "survival/AfflictionController.h"

#include "data/DataStorage.h"
#include "foundation/DebugTool.h"
#include "foundation/EventManager.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "puzzles/MagicalCrack.h"
#include "screen/GameController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "survival/BaseAffliction.h"
#include "survival/DisableInteractionEffect.h"
#include "survival/SurvivalEffects.h"
#include "world/IslandExtension.h"
#include "world/MapEffectsController.h"

REGISTER_COMPONENT(AfflictionController);

namespace
{
constexpr const char* hasPlayed = "SurvivalFirstTimeGameplay";
}

std::span<const Field> AfflictionController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionController, "auroras", auroras),
    };
    return fields;
}

// ---- Coming. The scene and the village's data arrive in either order.

void AfflictionController::Awake()
{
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
    if (m_startingState || !m_def)
    {
        if (!m_def)
            DebugTool::LogError("There is no scenario \"{}\"", s_mapScenario);
        return;
    }
    m_startingState = m_def->startingState->ForVillage();
    m_save = GameSave::GetSurvivalSave();
    afflictionStructures = GameSave::GetAfflictionStructures();
    ResetStats();
    SetMilestones();
    SetAurora(false);
    EventManager::Game::InitializeAfflictions.Subscribe(this, &AfflictionController::InitializeAflictions);
}

void AfflictionController::InitializeAflictions()
{
    if (std::exchange(m_init, true))
        return;
    EventManager::Game::GameTick.Subscribe(this, &AfflictionController::IslandTick);
    // The first save names the first date.
    const bool isNew = !m_save->nextAffliciton.IsSet();
    if (isNew)
    {
        CheckForAfflictions();
        m_startingState->InitFirstTime();
        GiveFirstSupplies();
    }
    else
        RestoreAfflictions();
    SurvivalStartingState::Instance = m_startingState;
    m_startingState->Init();
    if (!ThereIsActiveAffliction())
        m_startingState->StartEffects();
    for (const auto& [location, sprite] : afflictionStructures)
        afflictionStructureObjects[location] = ShowStructure(location, sprite);
}

std::shared_ptr<AfflictionDefinition> AfflictionController::Resolve(const std::string& entry) const
{
    return DataStorage::IsAfflictionType(entry) ? DataStorage::GetRandomAfflictionFromType(entry) : DataStorage::GetSurvivalAfflictionDef(entry);
}

void AfflictionController::CheckForAfflictions()
{
    for (const std::string& entry : m_def->possibleAfflictions)
        ActivateAffliction(Resolve(entry));
    if (m_activeAfflictions.empty())
        DebugTool::LogError("The scenario \"{}\" has no affliction", m_def->id);
}

BaseAffliction* AfflictionController::ActivateAffliction(const std::shared_ptr<AfflictionDefinition>& definition)
{
    if (!definition)
        return nullptr;
    // One that was drawn before comes up again as it is.
    const auto known = std::ranges::find(m_activeAfflictions, definition->id, [](const auto& one) { return one->AfflictionID; });
    const auto affliction = known != m_activeAfflictions.end() ? *known : std::make_shared<BaseAffliction>(*this, definition);
    const bool isNew = known == m_activeAfflictions.end();
    m_activeAfflictions.push_back(affliction);
    if (isNew)
    {
        affliction->SetupAffliction();
        affliction->StampRecord();
    }
    return affliction.get();
}

void AfflictionController::GiveFirstSupplies()
{
    m_save->startTime = m_save->endTime = {};
    m_save->nextAffliciton = GameSystem::GetVillageDateTime().AddMinutes(RandomController::GetInt(m_def->maxStartTime, m_def->minStartTime));
    m_save->SendToSave();
    GameSave::IncrementFood(m_startingState->villagerStats.startingVillagers * GameSave::TitleFlagInt("startingFoodPerVillager", 10), "StartingFood");
    GameSave::IncrementTechPoints(GameSave::TitleFlagInt("startingTechPoints", 100000), "StartingTP");
}

void AfflictionController::RestoreAfflictions()
{
    for (const std::string& id : GameSave::AfflictionSaves().GetObjectKeys())
    {
        const auto definition = DataStorage::GetSurvivalAfflictionDef(id);
        if (!definition)
        {
            DebugTool::LogError("The village knows an affliction that is gone: \"{}\"", id);
            continue;
        }
        const auto affliction = std::make_shared<BaseAffliction>(*this, definition);
        m_activeAfflictions.push_back(affliction);
        affliction->SetupAffliction();
        if (id == m_save->activeAffliction && !m_save->complete)
            affliction->StartAffliction(GameSystem::GetVillageDateTime(), true);
    }
    if (m_activeAfflictions.empty())
        CheckForAfflictions();
}

// ---- Going. Nothing of the scenario stays behind for the next village.

void AfflictionController::OnDestroy()
{
    for (const auto& affliction : m_activeAfflictions)
        affliction->AfflictionDestroyed();
    if (m_startingState)
        m_startingState->EndEffects(true);
    if (!s_instance.Names(this))
        return;
    s_instance = nullptr;
    SurvivalStartingState::Instance = nullptr;
    ResetStats();
    DisableInteractionEffect::farmDisabled = DisableInteractionEffect::fishingDisabled = DisableInteractionEffect::coconutDisabled = false;
    WeatherEffect::ClearAll();
}

// ---- The schedule

BaseAffliction* AfflictionController::ActiveAffliction() const
{
    for (const auto& affliction : m_activeAfflictions)
        if (affliction->IsActive)
            return affliction.get();
    return nullptr;
}

void AfflictionController::CheckForAfflictionTick(DateTime villageTime)
{
    if (s_instance && s_instance->m_init)
        s_instance->Step(villageTime);
}

void AfflictionController::SubUpdate()
{
    if (!s_instance || !s_instance->m_init)
        return;
    s_instance->CheckFirstPlay(false);
    s_instance->Step(GameSystem::GetVillageDateTime());
}

void AfflictionController::Step(DateTime tickTime)
{
    if (m_save->complete)
        return;
    GameController::UpdateLeaderboard();
    SaveMilestones();
    const DateTime now = GameSystem::GetVillageDateTime();
    if (m_save->nextAffliciton < now)
        BeginNext(m_save->nextAffliciton);
    else if (m_save->endTime < now && ThereIsActiveAffliction())
        EndRunning();
    if (BaseAffliction* running = ActiveAffliction())
    {
        if (m_untold == running->AfflictionID)
            TellStart(*running);
        running->CheckForAfflictionTick(tickTime);
    }
}

void AfflictionController::BeginNext(DateTime begin)
{
    for (size_t i = 0; i < m_activeAfflictions.size(); ++i)
        if (m_activeAfflictions[i]->IsActive)
            m_activeAfflictions[i]->EndAffliction();
    BaseAffliction* next = ChooseNext();
    if (!next)
        return;
    const DateTime now = GameSystem::GetVillageDateTime();
    const double pause = (now - m_save->endTime).TotalHours();
    // Its effects may ask when it began.
    m_save->activeAffliction = next->AfflictionID;
    m_save->startTime = begin;
    next->StartAffliction(now, false);
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.AFFLICTION_START",
        {{"hoursSinceLastAffliction", pause}, {"timeElapsed", GameSystem::GetHoursSinceStart()}});
    PlanEnd(begin);
}

// In the order of the scenario; its last entry goes on for ever, with a new draw if it is a kind.
BaseAffliction* AfflictionController::ChooseNext()
{
    const size_t done = static_cast<size_t>(m_save->afflictionsDone);
    if (done < m_activeAfflictions.size())
        return m_activeAfflictions[done].get();
    if (const auto& entries = m_def->possibleAfflictions; !entries.empty() && DataStorage::IsAfflictionType(entries.back()))
        ActivateAffliction(Resolve(entries.back()));
    return m_activeAfflictions.empty() ? nullptr : m_activeAfflictions.back().get();
}

void AfflictionController::PlanEnd(DateTime begin)
{
    const BaseAffliction* running = ActiveAffliction();
    if (!running)
        return;
    m_save->activeAffliction = running->AfflictionID;
    m_save->startTime = begin;
    m_save->endTime = begin.AddMinutes(running->Definition().duration);
    PlanNext();
    m_save->SendToSave();
}

// A pause lies between the end of the one under way and the next.
void AfflictionController::PlanNext()
{
    if (const BaseAffliction* running = ActiveAffliction())
        m_save->nextAffliciton = m_save->endTime.AddMinutes(RandomController::GetInt(running->Definition().maxInterval, running->Definition().minInterval));
}

void AfflictionController::EndRunning()
{
    if (BaseAffliction* running = ActiveAffliction())
        running->EndAffliction();
    m_save->activeAffliction.clear();
    ++m_save->afflictionsDone;
    m_save->multiplier += (m_def->multiplier - 1) / static_cast<float>(m_save->afflictionsDone);
    m_save->lastInvasiveAttack = m_save->lastHiddenAttack = m_save->lastVillagerDeath = m_save->lastStructureDestroyed = {};
    m_save->SendToSave();
}

void AfflictionController::EndSolved()
{
    m_save->endTime = GameSystem::GetVillageDateTime().AddSeconds(-1);
    m_save->SendToSave();
    solutionTriggered = true;
    SubUpdate();
}

void AfflictionController::CompleteGame(const std::string& reason)
{
    if (!s_instance || !s_instance->m_save)
        return;
    s_instance->m_save->complete = true;
    s_instance->m_save->SendToSave();
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.SCENARIO_END", {{"timeElapsed", GameSystem::GetHoursSinceStart()}, {"reason", reason}});
}

// ---- The first minutes, for which tutorials wait

void AfflictionController::CheckFirstPlay(bool alsoDuringTutorials)
{
    const std::string started = s_mapScenario + " Started";
    if (!GameSave::HasTriggeredOnce(started) && GameSave::HasTriggeredOnce(hasPlayed)
        && (alsoDuringTutorials || !Tutorial::TutorialController::AnyTutorialActive()))
        GameSave::TriggerOnce(started);
}

void AfflictionController::IslandTick()
{
    constexpr float firstLook = 20; // seconds
    CheckFirstPlay(true);
    if (!GameSave::HasTriggeredOnce(hasPlayed) && GameSave::VillageStartedDate().AddSeconds(firstLook) < GameSystem::GetVillageDateTime())
        GameSave::TriggerOnce(hasPlayed);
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
    const DateTime now = GameSystem::GetVillageDateTime();
    if (!s_instance->ThereIsActiveAffliction())
        return s_instance->BeginNext(now);
    s_instance->solutionTriggered = !punishment;
    s_instance->m_save->endTime = now;
    s_instance->PlanNext();
    s_instance->EndRunning();
}

bool AfflictionController::ActivateAfflictionCheat(const std::string& id)
{
    BaseAffliction* affliction = m_init ? ActivateAffliction(DataStorage::GetSurvivalAfflictionDef(id)) : nullptr;
    if (!affliction)
        return false;
    for (size_t i = 0; i < m_activeAfflictions.size(); ++i)
        if (m_activeAfflictions[i]->IsActive)
            m_activeAfflictions[i]->EndAffliction();
    const DateTime now = GameSystem::GetVillageDateTime();
    m_save->activeAffliction = id;
    m_save->startTime = now;
    affliction->StartAffliction(now, false);
    PlanEnd(now);
    return true;
}

void AfflictionController::TriggerMagicalCrack()
{
    MagicalCrack* crack = Exists() ? IslandExtension::GetTargetType<MagicalCrack>() : nullptr;
    if (crack && crack->Object().IsActive())
        crack->TriggerCheat();
}

bool AfflictionController::MagicalCrackIsActive()
{
    MagicalCrack* crack = Exists() ? IslandExtension::GetTargetType<MagicalCrack>() : nullptr;
    if (!crack)
        return false;
    crack->Object().SetActive(true);
    return crack->CanCollect();
}
