/*
 * Carries a mixing job from filled bowls to the finished item. A table object holds only its
 * number, so each call reads the job under that number from the village's save and each change is
 * written back there. Add fills the bowls while the items stay in the store, Start uses them up
 * and sets the running time, Rush and Shorten move the starting time back, and Finish removes the
 * job and settles how it ended. What succeeds goes through Gain, which books the item and its
 * rewards. Start and Finish check the state themselves, and a call at the wrong time ends as
 * Nothing.
 */
#include "buildings/MixingTable.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "nature/CollectiblesManager.h"
#include "nature/Growth.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "store/ChristmasSeason.h"
#include "survival/AfflictionController.h"

using Tutorial::TutorialController;
using End = MixOutcome::End;

namespace
{
using Recipe = std::shared_ptr<const CraftingCombinationDefinition>;

// Its jobs end when the player says so, for nothing.
bool IsLesson() { return TutorialController::TutorialActive("CraftingHut"); }

bool TellLesson(const std::string& flag)
{
    // Asked before the flag is triggered, so the answer tells whether the lesson was waiting when
    // the call came.
    const bool isAwaited = TutorialController::IsListeningForFlag(flag);
    if (isAwaited)
        GameSave::TriggerOnce(flag);
    return isAwaited;
}

int CountIn(const std::vector<std::string>& items, const std::string& item) { return static_cast<int>(std::ranges::count(items, item)); }

void ReportFailure(const char* reason, const std::vector<std::string>& items)
{
    AnalyticSystem::ReportEvent("HFSG.CRAFTING.FAIL_CRAFTING_RESOURCE", {{"fail", reason}, {"itemIDs", Utils::ArrayToStringList(items)}});
}

Recipe FindRecipe(const std::vector<std::string>& items)
{
    const Recipe recipe = DataStorage::GetCraftingForCombination(items);
    // Lamps for everybody: while the event is on, glass is easy.
    if (!recipe || recipe->result != "glass_resource" || !ChristmasSeason::GetChristmasEventActive())
        return recipe;
    // The definition is shared and constant, so the easier terms go into a copy. Only Start sees
    // them: Finish looks the recipe up afresh and needs neither level nor time from it.
    const auto easy = std::make_shared<CraftingCombinationDefinition>(*recipe);
    easy->level = 1;
    // In seconds, an hour and a half.
    easy->time = 5400;
    easy->randTime = 0;
    return easy;
}

// What the village can make of it by now.
End Judge(const Recipe& recipe)
{
    // Has to come first, since the checks below read from the recipe.
    if (!recipe)
        return End::BadCombination;
    // Survival villages have no chapters.
    if (!VillageInPlay::IsSurvival() && GameSave::IslandGeneric().chapter < recipe->chapter)
        return End::BadChapter;
    // A recipe of level 3 needs a research state of at least 2, and one of level 1 is content with
    // 0.
    return GameSave::GetResearchState(SkillType::crafting) < recipe->level - 1 ? End::BadLevel : End::Made;
}

// Mixes without a recipe get a running time as well, so that their failure shows only when the job
// is finished. Start has to call this before it triggers CraftStarted, or the lesson might no
// longer be listening and its job would get the ordinary time.
float DrawDuration(const Recipe& recipe)
{
    if (!recipe)
        return RandomController::GetFloat(60, 30);
    // Long enough for the lesson to be ended by the player alone.
    if (TutorialController::IsListeningForFlag("CraftStarted"))
        return 1024;
    return recipe->time + RandomController::GetFloat(recipe->randTime);
}

// The wheel that shortens jobs is offered to those who know the island a little.
bool IsWheelOffered()
{
    // An offer without an event name has no condition; otherwise that event must have been
    // triggered once. After that, an offer for spenders is open to all, any other only to players
    // with no purchase in either list.
    const auto& offer = GameSwrveBridge::craftAdRes;
    if (DataStorage::CraftingWheelPools().empty() || (!offer.eventName.empty() && !GameSave::HasTriggeredOnce(offer.eventName)))
        return false;
    return offer.spenders || (GameSave::IAPs().empty() && GameSave::IAPsLifetime().empty());
}
}

// ---- The village's bowls

int MixingTable::BoughtCount()
{
    // Counts from 1 because table 0 costs nothing. With three tables the result is 0 to 2, which
    // Finish and Gain use to tell how far the hut has been extended.
    int bought = 0;
    for (int id = 1; id < count; ++id)
        bought += MixingTable(id).IsBought();
    return bought;
}

// Leaves out jobs that are running, because Start has already taken their items from the store and
// Available would subtract them twice. With 5 in the store and 2 in waiting bowls, 3 are
// available.
int MixingTable::Reserved(const std::string& item)
{
    int reserved = 0;
    for (const auto& job : GameSave::CraftingInProgress().GetObjects())
        if (!job->started.IsSet())
            reserved += CountIn(job->items, item);
    return reserved;
}

int MixingTable::Available(const std::string& item) { return GameSave::GetItemCount(item) - Reserved(item); }

int MixingTable::InBowls(const std::string& item)
{
    int held = 0;
    for (int id = 0; id < count; ++id)
        held += CountIn(MixingTable(id).Items(), item);
    return held;
}

// ---- One table

std::string MixingTable::BoughtFlag() const { return fmt::format("CBU_{}", m_id); }
bool MixingTable::IsBought() const { return m_id == 0 || GameSave::HasTriggeredOnce(BoughtFlag()); }

std::shared_ptr<CraftingProgress> MixingTable::Job() const { return GameSave::CraftingInProgress().GetObject(m_id); }

std::vector<std::string> MixingTable::Items() const
{
    const auto job = Job();
    return job ? job->items : std::vector<std::string>{};
}

// An empty table has no record at all. Anything else replaces the record by a fresh job that isn't
// started and has no time, which would wipe out a running one, so callers make sure first that
// none is running.
void MixingTable::SetItems(const std::vector<std::string>& items)
{
    if (items.empty())
        GameSave::CraftingInProgress().RemoveObjectByKey(m_id);
    else
        GameSave::CraftingInProgress().SetObject(CraftingProgress::Create(m_id, false, 0, items));
}

bool MixingTable::TakesItem() const { return IsBought() && !IsStarted() && Items().size() < 2; }

void MixingTable::Add(const std::string& item)
{
    // Neither this nor TakesItem looks into the store. Start compares the bowls with the stock
    // before anything is used up.
    if (!TakesItem())
        return;
    std::vector<std::string> items = Items();
    items.push_back(item);
    SetItems(items);
    if (item == "coal_resource")
        TellLesson("CoalCraft");
    else if (item == "water_resource")
        TellLesson("WaterCraft");
}

void MixingTable::TakeOut(size_t bowl)
{
    std::vector<std::string> items = Items();
    if (IsStarted() || bowl >= items.size())
        return;
    // The check above also covers an empty table, where there would be nothing to erase.
    items.erase(items.begin() + static_cast<ptrdiff_t>(bowl));
    SetItems(items);
}

void MixingTable::TakeOutAll()
{
    if (!IsStarted())
        SetItems({});
}

// ---- Time

bool MixingTable::IsStarted() const
{
    const auto job = Job();
    return job && job->started.IsSet();
}

// During the lesson a job never counts as done by itself. Finish therefore looks at the time left
// and doesn't ask here, so that a job which the player has rushed can still be taken out.
bool MixingTable::IsDone() const { return IsStarted() && SecondsLeft() <= 0 && !IsLesson(); }

// Also 0 when nothing is running, so zero alone doesn't mean that a job is over; IsDone and Finish
// ask IsStarted as well.
float MixingTable::SecondsLeft() const
{
    const auto job = Job();
    return IsStarted() ? std::max(0.0f, Growth{job->started, job->time}.TimeLeft()) : 0;
}

float MixingTable::Duration() const
{
    const auto job = Job();
    return job ? job->time : 0;
}

// A job of 200 seconds with 50 left gives 0.75. Without a duration, as on an idle table, it is 1
// and nothing is divided by zero.
float MixingTable::Progress() const { return Duration() > 0 ? std::clamp(1 - SecondsLeft() / Duration(), 0.0f, 1.0f) : 1; }
int MixingTable::RushPrice() const { return IsLesson() ? 0 : DataStorage::TimeToLavastones(SecondsLeft()); }

void MixingTable::Rush()
{
    const auto job = Job();
    if (!IsStarted())
        return;
    // Reported before the start is moved, because price and time left are both worked out from it.
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.RUSH_CRAFTING",
        {{"itemIDs", Utils::ArrayToStringList(job->items)}, {"cost", RushPrice()}, {"timeLeft", SecondsLeft()}});
    AnalyticSystem::VirtualCurrencyPurchase("craftingBuyout", "LS", RushPrice(), 1);
    // Set back by the whole duration, so that no time is left from this moment on.
    job->started = GameSystem::GetVillageDateTime().AddSeconds(-job->time);
    job->rushed = true;
    GameSave::CraftingInProgress().SetObject(job);
    SaveController::ForceSave();
}

void MixingTable::Shorten(float share)
{
    const auto job = Job();
    if (!IsStarted())
        return;
    // The share is of the whole duration, not of what is left: 0.25 of a job of 600 seconds takes
    // off 150. If only 100 were left, the job is over, and SecondsLeft stops at 0.
    job->started = job->started - TimeSpan::FromSeconds(static_cast<double>(job->time) * share);
    GameSave::CraftingInProgress().SetObject(job);
}

// ---- Mixing

MixOutcome MixingTable::Start()
{
    MixOutcome outcome{.items = Items()};
    const std::vector<std::string>& items = outcome.items;
    if (!IsBought() || IsStarted() || items.size() < 2)
        return outcome;
    // An item that lies in both bowls must be there twice: with one in the store and two in the
    // bowls, this ends as TooFew. The bowls keep their contents.
    if (std::ranges::any_of(items, [&](const std::string& item) { return GameSave::GetItemCount(item) < CountIn(items, item); }))
    {
        ReportFailure("notEnoughResources", items);
        outcome.end = End::TooFew;
        return outcome;
    }
    const Recipe recipe = FindRecipe(items);
    // A recipe that is still too advanced, or a useless mix that was tried before, is refused
    // here: the bowls are emptied, but the store loses nothing. An untried mix without a recipe
    // goes on as a real job and uses up its items.
    const End end = Judge(recipe);
    // What nobody has tried yet is worth a try.
    if (end != End::Made && (recipe || GameSave::HasAttemptedCrafting(items)))
    {
        SetItems({});
        outcome.end = end;
        outcome.wasSpared = true;
        return outcome;
    }
    // Unlike the refusal above, this one leaves the items in the bowls.
    if (recipe && AfflictionController::CombinationNeededInAffliction(*recipe))
    {
        outcome.end = End::NotNow;
        return outcome;
    }

    // The job is marked as started before the items leave the store, so Reserved no longer counts
    // them when the stock goes down.
    GameSave::CraftingInProgress().SetObject(CraftingProgress::Create(m_id, true, DrawDuration(recipe), items));
    for (const std::string& item : items)
        GameSave::UseItem(item, 1);
    // The order matters: a mix without a recipe doesn't trigger the lesson's flag, and a job that
    // the lesson was waiting for is never offered the wheel.
    outcome.mayBeShortened = recipe && !TellLesson("CraftStarted") && IsWheelOffered();
    outcome.end = End::Started;
    return outcome;
}

MixOutcome MixingTable::Finish()
{
    const auto job = Job();
    if (!IsStarted() || SecondsLeft() > 0)
        return {};
    // Items and time are copied before the record goes. The job itself stays readable through its
    // shared pointer, which is needed for its rushed mark below.
    MixOutcome outcome{.items = job->items, .time = job->time};
    GameSave::CraftingInProgress().RemoveObjectByKey(m_id);
    const Recipe recipe = DataStorage::GetCraftingForCombination(outcome.items);
    // It could be begun, so it succeeds, even if the lamps' event is over by now.
    outcome.end = recipe ? End::Made : End::BadCombination;
    // Whoever has more bowls spills nothing.
    if (outcome.end == End::Made && BoughtCount() == 0 && RandomController::GetInt(100, 0) > recipe->successChance)
        outcome.end = End::Accident;
    if (outcome.end == End::Made)
    {
        Gain(*recipe, job->rushed, outcome);
        return outcome;
    }
    ReportFailure(outcome.end == End::Accident ? "randomFailure" : "badCombination", outcome.items);
    // Only a bad combination is remembered, and Start then refuses it the next time and spares the
    // items. An accident happens to a recipe that works, so it leaves no such mark.
    if (outcome.end != End::Accident)
        GameSave::SetCraftingAttempt(outcome.items);
    return outcome;
}

void MixingTable::Gain(const CraftingCombinationDefinition& recipe, bool wasRushed, MixOutcome& outcome) const
{
    outcome.result = recipe.result;
    outcome.count = recipe.resultCount + RandomController::GetInt(recipe.resultRandCount + 1, 0);
    // Must be asked before GainItem, after which the item would be in the inventory in any case.
    outcome.isNew = !GameSave::GetInventoryItem(recipe.result);
    GameSave::GainItem(recipe.result, "resource", outcome.count);
    CollectiblesManager::ItemAcquired(recipe.result);
    // The affliction is told of each piece separately, as the call takes no number.
    for (int i = 0; i < outcome.count; ++i)
        AfflictionController::HandleItemGathered(recipe.result);
    TellLesson("CraftDone");
    AnalyticSystem::ReportEvent("HFSG.CRAFTING.RESOURCE_CRAFTED", {{"isRushed", wasRushed}, {"craftedItemID", recipe.result}});
    // What has no place in the book can't be had.
    if (!GameSave::HasTriggeredOnce("AllCrafting")
        && std::ranges::all_of(DataStorage::CraftingItems(), [](const auto& item) { return item->index < 0 || GameSave::GetInventoryItem(item->id); }))
    {
        // The new item is already in the inventory by now, so the last one missing completes the
        // book in this very call. The flag keeps the report from being sent again.
        GameSave::TriggerOnce("AllCrafting");
        AnalyticSystem::ReportEvent("HFSG.CRAFTING.ALL_RESOURCES_CRAFTED");
    }
    // The key runs from upgrade_0, with no table bought, to upgrade_2 with both. Without a
    // definition for it there is no lavastone.
    const auto tables = DataStorage::GetCraftingUpgrade(fmt::format("upgrade_{}", BoughtCount()));
    outcome.hasLavastone = tables && RandomController::GetInt(100, 0) < tables->lavaStoneChance;
    if (outcome.hasLavastone)
    {
        GameSave::GainCurrency("LS", 1, "crafting_bonus");
        AnalyticSystem::VirtualCurrencyGiven("LS", 1);
    }
}
