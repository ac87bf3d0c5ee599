// The stories that happen on the island: when the next one comes, which one, and what follows from the
// player's choice.
#include "world/Island.h"

#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/IslandEventDefinition.h"
#include "foundation/DebugTool.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveIsland.h"
#include "screen/IslandEventMenu.h"
#include "screen/Stage.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/People.h"

namespace
{
// Chooses the island's next story by weight, keeps it queued until the player answers, and then
// applies what follows from the choice. CheckForIslandEvent announces a queued story again or,
// once a timer is up, lets TriggerIslandEvent gather candidates and pick one.
// HandleIslandEventChoice sets the next timer, empties the queue and hands out rewards. The queued
// id, the timers and the ids of recent stories live in the save, so an unanswered story outlasts
// the running game.
struct Candidate
{
    const IslandEventDefinition* event;
    int total; // of the weights up to this one
};

// A story doesn't return before so many others have come.
constexpr size_t othersBetween = 5;

bool IsFresh(const IslandEventDefinition& event)
{
    const std::vector<std::string>& last = GameSave::IslandGeneric().lastIslandEvents;
    return std::find(last.begin(), last.end(), event.id) == last.end();
}

void Remember(const std::string& id)
{
    std::vector<std::string>& last = GameSave::IslandGeneric().lastIslandEvents;
    // An id that is already listed moves to the newest end instead of taking a second place. This
    // can happen because urgent stories are chosen without asking IsFresh.
    std::erase(last, id);
    last.push_back(id);
    if (last.size() > othersBetween)
        last.erase(last.begin());
}

template <class Fits>
std::vector<Candidate> FindCandidates(Fits fits)
{
    std::vector<Candidate> candidates;
    // Grows with each accepted event: weights of 10, 30 and 60 are stored as 10, 40 and 100, so
    // the last entry holds the whole sum that Pick draws from.
    int total = 0;
    for (const auto& event : DataStorage::IslandEvents())
        if (fits(*event) && event->ConditionsMet())
            candidates.push_back({event.get(), total += event->chanceOfHappening});
    return candidates;
}

std::vector<Candidate> FindCandidates(bool isDue)
{
    // The groups are tried in order and the first that isn't empty wins, so weights compete only
    // within one group. Urgent stories ignore both the timer and how recently they came.
    std::vector<Candidate> candidates = FindCandidates([](const auto& event) { return event.urgent; });
    if (candidates.empty())
        candidates = FindCandidates([](const auto& event) { return event.enforceCheck && !event.urgent && IsFresh(event); });
    if (candidates.empty() && isDue)
        candidates = FindCandidates([](const auto& event) { return !event.enforceCheck && IsFresh(event); });
    // The last resort gives up freshness, so that a village with few possible stories still gets
    // one when the time has come.
    if (candidates.empty() && isDue)
        candidates = FindCandidates([](const auto& event) { return !event.enforceCheck; });
    return candidates;
}

// The list must not be empty, because its last entry is read; TriggerIslandEvent sees to that.
const IslandEventDefinition* Pick(const std::vector<Candidate>& candidates)
{
    if (candidates.size() == 1)
        return candidates.front().event;
    // With sums of 10, 40 and 100, a draw of 25 passes over the first entry and stops at the
    // second. The sums must therefore stay in rising order.
    const int draw = RandomController::GetInt(candidates.back().total + 1, 0);
    const auto found = std::find_if(candidates.begin(), candidates.end(), [draw](const Candidate& candidate) { return candidate.total >= draw; });
    return found == candidates.end() ? nullptr : found->event;
}

void ReportOutcome(const IslandEventDefinition& event, const std::string& choice, const std::string& reward)
{
    // Ordinary stories share one report name and carry their id. Those with enforceCheck are
    // reported under their own eventString, and not at all when it is empty.
    if (!event.enforceCheck)
        AnalyticSystem::ReportEvent("HFSG.EVENT.RANDOM_EVENT", {{"id", event.id}, {"choice", choice}, {"reward", reward}});
    else if (!event.eventString.empty())
        AnalyticSystem::ReportEvent("HFSG.EVENT." + event.eventString, {{"choice", choice}, {"reward", reward}});
}
}

bool Island::CheckForIslandEvent()
{
    if (!VillageInPlay::HasState(GameState::Normal) || !Stage::IsFreeFor(Act::News))
        return false;
    if (const std::string queued = GameSave::IslandEventToTrigger(); !queued.empty())
    {
        // The player has not answered yet, perhaps since the last time the game ran.
        const auto event = DataStorage::GetIslandEvent(queued);
        // A queued story is announced again instead of being replaced. The answer is false because
        // no new story was chosen.
        if (event && event->IsStillPossible())
        {
            EventManager::Game::OnIslandEventTriggered(queued);
            return false;
        }
        // A story that has lost its definition or can't happen any more leaves the queue, and the
        // same call goes on to look for a new one.
        GameSave::SetIslandEventToTrigger("");
    }
    const bool isDue = GameSave::CurrentIslandEventTime() >= TimeSpan();
    // When just the forced timer is up, the search is limited to urgent and enforceCheck stories.
    // When the ordinary one is up, all the groups may be tried.
    return (isDue || GameSave::CurrentForcedEventTime() >= TimeSpan()) && TriggerIslandEvent(!isDue);
}

bool Island::TriggerIslandEvent(bool forced)
{
    const std::vector<Candidate> candidates = FindCandidates(!forced);
    const IslandEventDefinition* event = candidates.empty() ? nullptr : Pick(candidates);
    if (!event)
    {
        // A forced search that finds nothing leaves the timers as they are, so the ordinary story
        // still comes at its time.
        if (candidates.empty() && forced)
            return false;
        DebugTool::Log("{}", candidates.empty() ? "No island events to trigger currently!" : "Bad weight calculation!");
        // With an empty id the handler does no more than set a new timer and empty the queue.
        // Without this the timer would stay due and the search would be repeated at the next
        // check.
        if (s_instance)
            s_instance->HandleIslandEventChoice("", -1, nullptr);
        return false;
    }
    const std::string id = event->id;
    // Saved before it is announced, so that whoever hears of the event finds it in the queue
    // already.
    GameSave::SetIslandEventToTrigger(id);
    EventManager::Game::OnIslandEventTriggered(id);
    return true;
}

void Island::HandleIslandEventChoice(const std::string& id, int choice, Villager* villager)
{
    float hours = RandomController::GetFloat(GameSettings::IslandEventMaximumTimer, GameSettings::IslandEventMinimumTimer);
    const auto& scenario = SurvivalStartingState::Instance;
    // A frequency of 2 turns 10 hours into 5. The test for more than zero also keeps the division
    // sound.
    if (scenario && scenario->eventFrequency > 0)
        hours /= scenario->eventFrequency;
    const VillageTime now = GameSystem::GetVillageDateTime();
    GameSave::SetIslandEventTimer(now.AddHours(hours));
    if (!id.empty())
    {
        Remember(id);
        GameSave::SetIslandEventLast(now);
    }
    GameSave::SetIslandEventToTrigger("");
    // The timer and the queue are settled by now, so an empty or unknown id may end here without
    // holding up later stories.
    const auto event = DataStorage::GetIslandEvent(id);
    if (!event)
        return;

    std::string choiceName = "B", rewards;
    std::vector<std::shared_ptr<IslandActionDefinition>> actions;
    if (choice == 0)
    {
        // One of several things may come of it.
        const int count = static_cast<int>(event->optionAResults.size());
        // Without any results the outcome is -1: no action follows and the choice is reported as
        // "A-1". With three results it is reported as "A0", "A1" or "A2".
        const int outcome = count > 0 ? RandomController::GetInt(count, 0) : -1;
        if (outcome >= 0)
            actions = event->optionAResults[static_cast<size_t>(outcome)];
        choiceName = "A" + std::to_string(outcome);
    }
    else if (choice == 1)
        actions = event->optionBResults;
    const Ref<Villager> subject = RefTo(villager); // may die of it
    for (const auto& action : actions)
        if (const std::string reward = ApplyGenericReward(action.get(), subject.Get(), event->eventString); !reward.empty())
            rewards += (rewards.empty() ? "" : ",") + reward;
    ReportOutcome(*event, choiceName, rewards);
    IslandEventMenu::SetReturnedMessage("", "");
}
