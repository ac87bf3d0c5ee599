// What will be ready in the village while nobody looks, and when: a message for each.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/LocalNotificationController.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSave.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "persistence/VillageRecords.h"

#include <algorithm>

namespace
{
constexpr int64_t day = 86400;

template <class Save>
std::shared_ptr<Save> FindSave(const std::string& id)
{
    return std::dynamic_pointer_cast<Save>(GameSave::InteractiveObjects().GetObject(id));
}

int64_t WholeSeconds(TimeSpan span) { return span.ticks / TimeSpan::perSecond; }
int64_t SecondsSince(DateTime time) { return WholeSeconds(GameSystem::GetVillageDateTime() - time); }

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
        if (!recipe || GameSave::GetResearchState(SkillType::crafting) < recipe->level - 1)
            continue;
        if (const int64_t left = -SecondsSince(work->started.AddSeconds(work->time)); left >= 1)
            Remind("LNCraftingComplete", left);
    }
}

// An hour before the row of daily presents would begin anew.
void PlanDailyReward()
{
    const DailyRewardsData& rewards = GameSave::DailyRewards();
    if (!GameSave::HasTriggeredOnce("dailyRewards") || rewards.Day <= 0)
        return;
    const int64_t left = 47 * 3600 - WholeSeconds(GameSystem::GetRealServerDateTime() - rewards.TimeLastCollected);
    if (left >= 1)
        Remind("LNDailyReward", left);
}

// One message for all that has grown back by then. Who has no crafting hut yet has little use for it.
void PlanResources()
{
    const auto hutProperties = DataStorage::GetObjectProperties("crafthut");
    const auto hut = FindSave<CraftHutSave>("crafthut");
    const auto tree = FindSave<AppleTreeCraftSave>("appletreecraft");
    if (!hutProperties || !hut || hut->progress < hutProperties->stepsToCompleted || !tree || tree->hasRoot)
        return;

    constexpr int64_t latest = 6000, earliest = 600;
    constexpr size_t mostNames = 4;
    std::vector<std::pair<std::string, int64_t>> growing;
    int64_t moment = latest;
    for (const auto& properties : DataStorage::ObjectProps())
    {
        const auto spot = FindSave<GatheringSourceSave>(properties->id);
        if (!spot || !spot->lastCollect.IsSet() || properties->rechargeItem == "air_resource" || properties->rechargeItem == "fire_resource")
            continue;
        const int64_t left = static_cast<int64_t>(spot->nextCollectTime) - SecondsSince(spot->lastCollect);
        growing.emplace_back(properties->id, left);
        if (left > earliest)
            moment = std::min(moment, left);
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
    Remind("LNResourceReady", moment, hasMore ? Utils::Localize("LNResourceReady_More", {list}) : list);
}

void PlanSquirrels()
{
    int64_t hungriest = -1, nextBirth = GameSettings::flyingSquirrelBirthTime + 1;
    for (int number = 1; number <= 6; ++number)
    {
        const auto squirrel = FindSave<FlyingSquirrelSave>(fmt::format("flyingsquirrel{}", number));
        if (!squirrel || !GameSave::IsServerInventoryItemAcquired(fmt::format("FlyingSquirrel{}", number)))
            continue;
        const DateTime fed = squirrel->lastFedAt.IsSet() ? squirrel->lastFedAt : squirrel->born;
        if (!fed.IsSet())
            continue;
        hungriest = std::max(hungriest, SecondsSince(fed));
        if (squirrel->impregnated.IsSet())
            nextBirth = std::min(nextBirth, GameSettings::flyingSquirrelBirthTime - SecondsSince(squirrel->impregnated));
    }
    if (hungriest >= 0 && hungriest <= day - 30)
        Remind("LNFlyingSquirrelHungry", day - hungriest);
    if (nextBirth >= 30 && nextBirth <= GameSettings::flyingSquirrelBirthTime)
        Remind("LNFlyingSquirrelBirth", nextBirth);
}

void PlanLavastones()
{
    int64_t next = day + 1;
    for (const auto& [item, id] : {std::pair{"LavastoneGeneratorSmall", "lavastonegenerator1"},
             {"LavastoneGeneratorMedium", "lavastonegenerator2"}, {"LavastoneGeneratorBig", "lavastonegenerator3"}})
    {
        const auto generator = FindSave<LavastoneGeneratorSave>(id);
        if (!generator || !GameSave::IsServerInventoryItemAcquired(item))
            continue;
        const DateTime since = generator->lastCollected.IsSet() ? generator->lastCollected : generator->boughtTime;
        if (since.IsSet())
            next = std::min(next, day - SecondsSince(since));
    }
    if (next >= 30 && next <= day)
        Remind("LNLavastoneGenerator", next);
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
    PlanSquirrels();
    PlanLavastones();
}
