// What will be ready in the village while nobody looks. Each saved record says when; here they become messages.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/LivedTime.h"
#include "liveops/LocalNotificationController.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "persistence/IslandRecords.h"

#include <algorithm>

namespace
{
constexpr std::string_view grownBack = "LNResourceReady"; // one message for many

std::vector<Reminder> RemindersOf(const std::shared_ptr<InteractiveObjectSave>& record)
{
    const auto reminding = std::dynamic_pointer_cast<Reminding>(record);
    return reminding ? reminding->Reminders() : std::vector<Reminder>{};
}

// From now on nobody plays, so the village's clock stands still at times. What isn't ready before somebody comes back is no news.
int64_t SecondsUntil(VillageTime time)
{
    const std::optional<TimeSpan> absence = LivedTime::AbsenceFor(time - GameSystem::GetVillageDateTime());
    return absence ? absence->ticks / TimeSpan::perSecond : 0;
}
int64_t SecondsUntil(GameTime time) { return (time - GameSystem::GetGameDateTime()).ticks / TimeSpan::perSecond; }
int64_t SecondsUntil(const Reminder& reminder)
{
    return std::visit([](auto time) { return SecondsUntil(time); }, reminder.at);
}

// `kind` begins the keys of its three texts.
void Remind(const std::string& kind, int64_t seconds, const std::string& names = "")
{
    LocalNotificationController::ScheduleNotification(
        std::make_shared<LocalNotificationDefinition>(
            Utils::Localize(kind + "_Title"), Utils::Localize(kind + "_Desc", {names}), Utils::Localize(kind + "_Ticker")),
        seconds);
}

void PlanCrafting()
{
    for (const auto& work : GameSave::CraftingInProgress().GetObjects())
    {
        const auto recipe = DataStorage::GetCraftingForCombination(work->items);
        if (!recipe || !work->started.IsSet() || GameSave::GetResearchState(SkillType::crafting) < recipe->level - 1)
            continue;
        if (const int64_t left = SecondsUntil(work->started.AddSeconds(work->time)); left >= 1)
            Remind("LNCraftingComplete", left);
    }
}

// An hour before the row of daily presents would begin anew.
void PlanDailyReward()
{
    const DailyRewardsData& rewards = GameSave::DailyRewards();
    if (!GameSave::HasTriggeredOnce("dailyRewards") || rewards.Day <= 0)
        return;
    const int64_t left = (rewards.TimeLastCollected.AddHours(47) - GameSystem::GetRealServerDateTime()).ticks / TimeSpan::perSecond;
    if (left >= 1)
        Remind("LNDailyReward", left);
}

// Who has no crafting hut yet, or whose tree still holds the root, has little use for what has grown back.
bool Gathers()
{
    const auto properties = DataStorage::GetObjectProperties("crafthut");
    const auto hut = std::dynamic_pointer_cast<CraftHutSave>(GameSave::InteractiveObjects().GetObject("crafthut"));
    const auto tree = std::dynamic_pointer_cast<AppleTreeCraftSave>(GameSave::InteractiveObjects().GetObject("appletreecraft"));
    return properties && hut && hut->progress >= properties->stepsToCompleted && tree && !tree->hasRoot;
}

// The earliest of each kind.
void PlanObjects()
{
    constexpr int64_t soonest = 30; // seconds
    std::map<std::string, Reminder> next;
    for (const auto& record : GameSave::InteractiveObjects().GetObjects())
        for (const Reminder& reminder : RemindersOf(record))
            if (const auto known = next.emplace(reminder.kind, reminder).first; reminder.at < known->second.at)
                known->second = reminder;
    for (const auto& [kind, reminder] : next)
        if (const int64_t left = SecondsUntil(reminder); kind != grownBack && left >= soonest)
            Remind(kind, left);
}

// One message for all that has grown back by then, in the designers' order.
void PlanResources()
{
    if (!Gathers())
        return;
    constexpr int64_t latest = 6000, earliest = 600;
    constexpr size_t mostNames = 4;
    std::vector<std::pair<std::string, int64_t>> growing;
    int64_t moment = latest;
    for (const auto& properties : DataStorage::ObjectProps())
    {
        const auto record = GameSave::InteractiveObjects().GetObject(properties->id);
        if (properties->rechargeItem == "air_resource" || properties->rechargeItem == "fire_resource")
            continue;
        for (const Reminder& reminder : RemindersOf(record))
            if (reminder.kind == grownBack)
            {
                const int64_t left = growing.emplace_back(properties->id, SecondsUntil(reminder)).second;
                if (left > earliest)
                    moment = std::min(moment, left);
            }
    }
    std::vector<std::string> names;
    for (const auto& [id, left] : growing)
        if (left >= 1 && left <= moment)
            names.push_back(Utils::Localize(id));
    if (names.empty())
        return;
    const bool hasMore = names.size() > mostNames;
    names.resize(std::min(names.size(), mostNames));
    const std::string list = Utils::ArrayToStringList(names, ", ");
    Remind(std::string(grownBack), moment, hasMore ? Utils::Localize("LNResourceReady_More", {list}) : list);
}
}

void LocalNotificationController::PlanReminders()
{
    PlanDailyReward();
    // Nothing grows in a village that sleeps.
    if (GameSave::UserPausedAt().IsSet())
        return;
    PlanCrafting();
    PlanResources();
    PlanObjects();
}
