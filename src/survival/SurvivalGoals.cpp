/*
 * Tracks what the open survival village has achieved and turns that into ranks, presents and news.
 * Measure changes the goals held here and hands over to Save, which copies them into the saved
 * milestones and compares the village's rank before and after. A higher rank is marked as untold
 * in the survival record, and if it also beats the scenario's record, its presents are owed
 * through Deeds. Celebrate later shows the untold ranks, and closing that alert clears the mark.
 * CountDays runs apart from this and raises the day count in the same record.
 */
#include "survival/SurvivalGoals.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "persistence/SurvivalRecords.h"
#include "screen/AlertPop.h"
#include "screen/Stage.h"
#include "store/Deeds.h"
#include "store/StoreItem.h"
#include "survival/MilestoneBanners.h"
#include "survival/Trophies.h"
#include "villagers/VillagerManager.h"

namespace
{
// Indexed by rank, with 0 for none. These words are also written into the save, compared with
// unlockRank and built into text keys, so changing one affects all three.
constexpr const char* rankNames[] = {"", "Bronze", "Silver", "Gold"};
}

int SurvivalMilestone::Rank() const
{
    // Tests from gold downwards, so the highest mark reached wins, and meeting a mark exactly is
    // enough: with marks 10, 20 and 30, a value of 20 gives 2.
    return currentValue >= goldGoal ? 3 : currentValue >= silverGoal ? 2 : currentValue >= bronzeGoal ? 1 : 0;
}

SurvivalGoals::SurvivalGoals(std::shared_ptr<const SurvivalGameDefinition> scenario, SurvivalGameSave& record)
    : m_scenario(std::move(scenario)), m_record(record)
{
    // Saved values are matched to the scenario's milestones by position, so the order of the
    // definitions has to stay the same between visits.
    const GameSave::Milestones& saved = GameSave::GetMilestonesInMap(VillageInPlay::prefix);
    for (const auto& milestone : m_scenario->milestones)
    {
        // A copy, because the value changes during play and the scenario definition is shared and
        // const.
        m_goals.push_back(std::make_shared<SurvivalMilestone>(*milestone));
        // The goal has just been added, so size() - 1 is its own index. With two saved values, the
        // third goal finds 3 <= 2 false and starts at 0.
        m_goals.back()->currentValue = m_goals.size() <= saved.size() ? saved[m_goals.size() - 1]->currentValue : 0;
    }
    // An older version counted the time that nobody lived through, too. Its villages keep that.
    if (m_record.days == 0 && !GameSave::IsNewVillage())
    {
        m_record.days = GameSave::GetDays(VillageInPlay::prefix);
        // CountDays adds this to the time since the village started, so later counts for such a
        // village go on including it.
        m_record.daysBefore = GameSave::SimulationPauseTime();
    }
}

// ---- Measuring

void SurvivalGoals::Measure(SurvivalMilestone::Stat stat, int value)
{
    for (const auto& goal : m_goals)
    {
        if (goal->milestoneStat != stat)
            continue;
        // Has to be a copy: the next line binds a reference to the same field, and the marks below
        // are tested against both the old and the new value.
        const int before = goal->currentValue;
        int& now = goal->currentValue;
        // Gathered food arrives as an amount to add, other stats as a level of which the highest
        // is kept. From 8, a value of 5 makes 13 for food and leaves 8 for the rest.
        now = stat == SurvivalMilestone::Stat::FoodGathered ? before + value : std::max(before, value);
        int rank = 0;
        // Shows a banner for each mark crossed by this change. Going from 5 to 25 with marks 10,
        // 20 and 30 shows ranks 1 and 2; a mark that was already met is not shown again.
        for (const int mark : {goal->bronzeGoal, goal->silverGoal, goal->goldGoal})
            if (++rank; before < mark && mark <= now)
                MilestoneTracker::Show(std::string(NameOf(stat)), mark, rank, true);
    }
    Save();
}

void SurvivalGoals::CountDays(VillageTime time)
{
    const VillagerManager* roster = VillagerManager::Instance();
    // The count stands still while there is no roster, while the village is new and once everybody
    // is dead.
    if (!roster || GameSave::IsNewVillage() || roster->AllVillagersDead())
        return;
    // The day in progress counts as well: when Days() gives 2, the village is in day 3.
    const int days = (time - GameSave::VillageStartedDate() + m_record.daysBefore).Days() + 1;
    // The count can only rise, and the record is sent to the save just when it does.
    if (days <= m_record.days)
        return;
    m_record.days = days;
    m_record.SendToSave();
}

// ---- Ranks

void SurvivalGoals::Save()
{
    // Taken before the saved milestones are overwritten below; afterwards there would be nothing
    // left to compare the new rank with.
    const int rankBefore = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix);
    GameSave::Milestones& saved = GameSave::GetMilestonesInMap(VillageInPlay::prefix);
    bool isChanged = false;
    for (size_t i = 0; i < std::min(saved.size(), m_goals.size()); ++i)
    {
        // exchange stores the new value and hands back the old one, so one line both writes and
        // detects a change. The |= doesn't short-circuit, so later goals are still copied after a
        // first change.
        isChanged |= std::exchange(saved[i]->currentValue, m_goals[i]->currentValue) != m_goals[i]->currentValue;
        if (const int rank = m_goals[i]->Rank(); rank > 0)
            saved[i]->rank = rankNames[rank];
    }
    if (!isChanged)
        return;
    GameSave::SaveMilestones(VillageInPlay::prefix);
    // The record is raised to at least 0 so that the loop over won ranks starts at 1 or higher.
    const int rank = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix), best = std::max(GameSave::GetMilestoneRecord(m_scenario->id), 0);
    if (rank <= rankBefore)
        return;
    // A start that is still pending is kept. If rank 1 and then rank 2 are reached before the
    // player hears of either, it stays at 0 and the news covers both.
    if (m_record.untoldRanks < 0)
    {
        m_record.untoldRanks = best;
        m_record.SendToSave();
    }
    // Another village of this scenario may have had it already.
    if (rank <= best)
        return;
    GameSave::SetMilestoneRecord(m_scenario->id, rank);
    // A jump pays for each rank on the way: from a record of 1 to rank 3, the presents of 2 and 3
    // are owed. Ranks without presents are skipped.
    for (int won = best + 1; won <= rank; ++won)
        if (!Present(won).empty())
            Deeds::Owe({.kind = "rank", .name = fmt::format("rank {} in {}", won, m_scenario->id), .gives = Present(won)});
}

const std::vector<std::string>& SurvivalGoals::Present(int rank) const
{
    return rank == 3 ? m_scenario->goldReward : rank == 2 ? m_scenario->silverReward : m_scenario->bronzeReward;
}

namespace
{
// Who leaves before reading it is told at the next visit, and who has read it is not told again.
void SetTold(int rank)
{
    SurvivalGameSave& record = *GameSave::GetSurvivalSave();
    // Compares the rank that was announced with the present one. If 1 was told and the village has
    // reached 2 meanwhile, 1 is stored and rank 2 remains news; otherwise -1 says that nothing is
    // left.
    record.untoldRanks = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix) > rank ? rank : -1;
    record.SendToSave();
    SaveController::ForceSave(true);
}
}

SurvivalGoals::Untold SurvivalGoals::WhatIsUntold() const
{
    Untold news;
    if (m_record.untoldRanks < 0)
        return news;
    const int rank = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix);
    // Starts after the last rank accounted for. If another village already brought the record to 2
    // and this one reaches 1, the loop doesn't run: the rank is still celebrated, but without
    // presents or opened scenarios.
    for (int won = m_record.untoldRanks + 1; won <= rank; ++won)
    {
        news.presents.insert(news.presents.end(), Present(won).begin(), Present(won).end());
        for (const auto& next : DataStorage::SurvivalGameDefs())
            if (next->unlockScenario == m_scenario->id && next->unlockRank == rankNames[won])
                news.text += "\n" + Utils::Localize("Survival_RankOpens", {Utils::Localize(next->id + "_name")});
    }
    if (!news.presents.empty())
        news.text += "\n" + Utils::Localize("Survival_RankPresent", {ReplaceAll(RewardNames(news.presents), "\n", ", ")});
    return news;
}

void SurvivalGoals::Celebrate()
{
    // Returning here leaves untoldRanks as it is, so a later call can still bring the news.
    if (m_record.untoldRanks < 0 || !VillageInPlay::HasState(GameState::Normal) || !Stage::IsFreeFor(Act::News))
        return;
    const int rank = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix);
    const std::string key = fmt::format("AP_{}Reached", rankNames[rank]);
    const auto [text, presents] = WhatIsUntold();
    const std::string message = Utils::Localize(key) + text;
    // Runs when the alert closes, perhaps long after this method has ended, so it holds its own
    // copies and not this object. The rank is marked as told before the presents get their own
    // alert.
    const auto listPresents = [rank, presents = presents](const std::string&, int) {
        SetTold(rank);
        if (!presents.empty())
            RewardsAlert::Show(std::to_string(rank), presents);
    };
    // Presents were gathered in rising rank order, so the last one belongs to the highest untold
    // rank that has any.
    const auto present = presents.empty() ? nullptr : DataStorage::GetStoreItem(presents.back());
    const std::string picture = present ? StoreItem::PictureOf(*present) : "";
    if (rank == 3)
        AlertPop::ShowTrophyWon("GoldRank", key + "Title", message, listPresents, picture);
    else
        AlertPop::Show({.id = std::string(rankNames[rank]) + "Rank", .title = key + "Title", .message = message, .buttons = {"AP_Okay"},
            .onClose = listPresents, .thumbnail = picture, .showTrophy = true, .trophy = TrophyPicture(rank), .fireworks = AlertPop::TechpointFireworks});
}
