// A village catches up with the time that its player was away.
#include "data/GameSettings.h"
#include "data/StatDefinition.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/LivedTime.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/Owed.h"
#include "screen/SummaryStatMenu.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
constexpr double secondsPerSummaryDay = 1200;
// More passes in a frame finish the catch-up sooner but make each frame longer.
constexpr int loopsPerFrame = 4;

// Of those who live, by the clock of the village.
double LongestLag()
{
    const VillageTime now = GameSystem::GetVillageDateTime();
    double longest = 0;
    // The dead are passed over, since their last processed time no longer moves on and would
    // stretch the catch-up without end.
    for (const auto& villager : GameSave::Villagers().GetObjects())
        if (villager->health > 0)
            longest = std::max(longest, (now - villager->lastProcessed).TotalSeconds());
    return longest;
}
}

// What one catch-up keeps between its frames. It marks the village as simulating, also when it ends early.
struct GameController::CatchUp
{
    TimeSpan timePassed;
    double seconds = 0; // to simulate
    VillageTime start;  // of the time away
    VillageTime now;    // when it began
    Island::BuildingCache buildings;

    // The counter belongs to the controller and has to outlive this object. Counting instead of
    // setting a flag lets catch-ups overlap: `simulating` falls only when the last one ends.
    explicit CatchUp(int& running) : m_running(running)
    {
        ++m_running;
        VillageInPlay::simulating = true;
    }
    ~CatchUp() { VillageInPlay::simulating = --m_running > 0; }
    // A copy would lower the counter a second time when it is destroyed.
    CatchUp(const CatchUp&) = delete;

private:
    int& m_running;
};

// The mark holds for the next catch-up, which clears it when its passes are over.
void GameController::WasPaused(bool paused)
{
    if (s_instance)
        s_instance->m_wasPaused = paused;
    else
        DebugTool::LogError("couldn't set pause state {}", paused);
}

// ---- Catching up

void GameController::SimulateTime(TimeSpan timePassed, bool showSummary)
{
    // The part of the absence that is not simulated is added to the pause time of the save. If 100
    // minutes passed and 60 of them count, the other 40 go there.
    const TimeSpan simulated = LivedTime::Of(timePassed);
    DebugTool::Log("Simulating time: {} s", simulated.TotalSeconds());
    if (simulated != timePassed)
        GameSave::SetSimulationPauseTime(GameSave::SimulationPauseTime() + (timePassed - simulated));
    StartRoutine(TimeSimulation(simulated, showSummary));
}

void GameController::ShowTimeToGo(TimeSpan left)
{
    progressTracker.SetCurrentJob(Utils::Localize("Loading_CatchingUp", {Utils::SecondsToString(static_cast<int>(left.TotalSeconds()))}));
}

void GameController::BeginCatchUp(CatchUp& run)
{
    run.seconds = run.timePassed.TotalSeconds();
    ShowTimeToGo(run.timePassed);
    // Absences of five minutes or less leave the statistic alone. An hour gives 3600 / 1200 = 3
    // days.
    if (run.seconds > 300)
        GameSave::SetSummaryStat({"Stat_DaysPassed", static_cast<float>(run.seconds / secondsPerSummaryDay), false});
    run.now = GameSystem::GetVillageDateTime();
    run.start = run.now - run.timePassed;
    // Somebody may lag behind by more than the time away. If 200 seconds passed but one villager
    // was last processed 500 seconds ago, 500 are simulated, while timePassed and the start of the
    // span stay at 200.
    if (!m_wasPaused)
        run.seconds = std::max(run.seconds, LongestLag());
    if (run.seconds >= GameSettings::SliceSeconds() && VillagerManager::Exists())
        VillagerManager::Instance()->VillagerTimeCheck(run.now);
    // Without force this only asks for an update in a later frame, and does nothing while the
    // village is not ready.
    UpdateGameState(false, false);
    // The counts are gathered anew by each catch-up, and ReportCatchUp reads them at its end.
    VillageInPlay::counts.clear();
    run.buildings = Island::GetBuildingCache();
}

// Runs as a routine over several frames. Whatever is looked up before a wait may be gone after it,
// so the roster is fetched again where it is needed.
Routine GameController::TimeSimulation(TimeSpan timePassed, bool showSummary)
{
    // Both guards are optional so that they can be let go at a chosen point below. Should the
    // routine be dropped early, their destructors still run.
    std::optional<SaveGuard> noSaving("simulating time");
    std::optional<CatchUp> run(m_catchUps);
    // After a mere pause no time counts as passed. BeginCatchUp then leaves out the lag as well,
    // so the seconds are zero and the loop ends after its first pass.
    run->timePassed = m_wasPaused ? TimeSpan() : timePassed;
    BeginCatchUp(*run);
    const int loops = static_cast<int>(run->seconds / GameSettings::SliceSeconds());
    if (m_wasPaused && loops <= 1)
        showSummary = false;
    progressTracker.SetupNewQueries(loops + 1);
    progressTracker.StartQuery();

    // The first break comes after two passes, later ones after every four: passes 0 and 1, then 2
    // to 5, then 6 to 9. The early break brings the remaining time on screen soon.
    int untilBreak = 1;
    bool done = false;
    for (int loop = 0; !done; ++loop)
    {
        progressTracker.StartQuery();
        VillagerManager* roster = VillagerManager::Instance();
        // The roster decides when the catch-up is complete, not the number of loops, which only
        // feeds the progress bar. A roster that has vanished ends it too.
        done = m_wasPaused || !roster || roster->VillagersSimUpdate(loop, run->now, run->start, run->buildings);
        progressTracker.FinishQuery();
        if (--untilBreak >= 0)
            continue;
        // With an hour to catch up and a quarter of the progress made, 3600 * 0.75 = 2700 seconds
        // are shown.
        ShowTimeToGo(TimeSpan::FromSeconds(run->timePassed.TotalSeconds() * (1 - progressTracker.Progress())));
        untilBreak = loopsPerFrame - 1;
        co_await NextFrame();
    }

    m_wasPaused = false;
    // The island may have gone with the frames.
    Island::SaveBuildings(Island::GetBuildingCache());
    Island::LemurCrackSimulation(run->now, run->timePassed);
    if (run->seconds > 60)
        ReportCatchUp(*run);
    // This has to follow the report, which reads the run. From here on the village no longer
    // counts as simulating, unless another catch-up is still under way.
    run.reset();
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->VillagersAllSickCheck();
    GameSave::SetSimCompleted(true);
    Island::SubUpdateAll();
    // UpdateGameState turns back while the village is not ready, so this has to come before it.
    // Forgetting the state first makes every condition that holds be told again as a change.
    VillageInPlay::ready = true;
    ForgetState();
    UpdateGameState(true, false);
    GameSave::SetVillageLastSave(GameSystem::GetGameDateTime());
    progressTracker.FinishAllQuery();
    EventManager::Game::OnGameTick();
    // Saving is held back until the village is whole again, and has to be free before the forced
    // save at the end.
    noSaving.reset();
    // First what happened meanwhile, then advice: the checks begin anew when the summary is closed.
    if (!showSummary)
        Tutorial::TutorialController::PerformCheck();

    // The alive check runs only for a village that already had people, and the camera moves only
    // the first time this controller catches up.
    if (GameSave::IsNewVillage())
        PopulateNewVillage();
    else if (VillagerManager* roster = VillagerManager::Instance(); roster && roster->VillagersAliveCheck("") && !m_initialPan)
    {
        Island::PanCameraToLikelyObjet();
        m_asksForTutorial = showSummary && OwesTutorialQuestion();
    }
    if (showSummary)
        SummaryStatMenu::RequestStats();
    // These five have been reported and the summary has been requested by now. The other counts
    // stay until the next catch-up clears them all.
    for (const char* told : {"food", "bonusfood", "tech", "bonustech", "atefood"})
        VillageInPlay::counts[told] = 0;
    EventManager::Game::OnSimulationEnded();
    // Only the first catch-up of this controller tells what is owed. The flag is raised here,
    // after the camera step above has read it.
    if (!std::exchange(m_initialPan, true))
        Owed::TellAll();
    // The window was closed or minimised meanwhile, so no timer saves it.
    if (m_pauseLock)
        SaveController::ForceSave(true);
}

// Reads the counts that the passes left behind, so it has to run before they are set to zero.
// Without a roster nothing is reported.
void GameController::ReportCatchUp(const CatchUp& run) const
{
    const VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    // Each statistic behind the text that names it.
    const auto list = [](std::initializer_list<std::pair<const char*, const char*>> parts) {
        std::string text;
        for (const auto& [name, id] : parts)
            text += name + std::to_string(VillageInPlay::Counted(id));
        return text;
    };
    // With 5 tech, 2 bonus tech, 8 food, no bonus food and 3 eaten this gives
    // ",tech5B2,food8B0,foodAte3".
    const std::string work = list({{",tech", "tech"}, {"B", "bonustech"}, {",food", "food"}, {"B", "bonusfood"}, {",foodAte", "atefood"}});
    const std::string health = list({{"Dead", "dead"}, {",noFood", "deadnotEnoughFood"}, {",old", "deadold"}, {",sick", "deadsickSim"},
        {",starved", "deadstarving"}, {",work", "deadworkInjury"}, {",villSick", "sick"}, {",frog", "sickfrog"}, {",old", "sickold"},
        {",random", "sickrandom"}, {",snake", "sicksnake"}, {",villHealed", "heal"}});
    // Below zero when more people fell ill than were healed.
    const int netHealed = VillageInPlay::Counted("heal") - VillageInPlay::Counted("sick");
    AnalyticSystem::ReportEvent("HFSG.GAME.SIM_SUMMARY",
        {{"timeAwayTechFoodBuildingStatus", fmt::format("timeAway{}mins{}{}", run.timePassed.TotalMinutes(), work, roster->GetVillageBuildingProgress())},
            {"villageHealthStatus", fmt::format("{},NetHealed{}", health, netHealed)}, {"villageDemographics", roster->GetVillageDemographics()}});
    AnalyticSystem::VirtualCurrencyGiven("FD", VillageInPlay::Counted("food") + VillageInPlay::Counted("bonusfood"));
    AnalyticSystem::VirtualCurrencyPurchase("eatenFoodSim", "FD", VillageInPlay::Counted("atefood"), 1);
    AnalyticSystem::VirtualCurrencyGiven("TP", VillageInPlay::Counted("tech") + VillageInPlay::Counted("bonustech"));
}
