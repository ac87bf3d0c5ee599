// The three goals of a survival village, and what reaching them earns once for each scenario.
#include "foundation/EventManager.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "persistence/VillageRecords.h"
#include "screen/AlertPop.h"
#include "store/Deeds.h"
#include "survival/AfflictionController.h"
#include "survival/MilestoneBanners.h"

namespace
{
// Indexed by rank, from 0 for no goal reached to 3 for gold.
constexpr const char* rankNames[] = {"", "Bronze", "Silver", "Gold"};
}

// The highest goal is tested first. With goals of 10, 20 and 30 a value of 25 fails gold, meets
// silver and gives 2.
int SurvivalMilestone::Rank() const
{
    return currentValue >= goldGoal ? 3 : currentValue >= silverGoal ? 2 : currentValue >= bronzeGoal ? 1 : 0;
}

// The list is a copy, but its entries are the controller's own milestones, so a change to one of
// them is seen there too.
std::vector<std::shared_ptr<SurvivalMilestone>> AfflictionController::MapMilestones()
{
    return s_instance ? s_instance->milestones : std::vector<std::shared_ptr<SurvivalMilestone>>();
}

void AfflictionController::SetMilestones()
{
    const GameSave::Milestones& saved = GameSave::GetMilestonesInMap(VillageInPlay::prefix);
    milestones.clear();
    for (const auto& milestone : m_def->milestones)
    {
        // Each definition is copied, so the village's progress isn't written into the scenario's
        // data.
        milestones.push_back(std::make_shared<SurvivalMilestone>(*milestone));
        // Saved values are matched by position. The size already includes the milestone just
        // added: the third makes it 3 and reads saved[2]. Where the save is shorter, counting
        // starts at 0.
        milestones.back()->currentValue = milestones.size() <= saved.size() ? saved[milestones.size() - 1]->currentValue : 0;
    }
    milestoneRank = GameSave::GetSaveMilestoneRank(VillageInPlay::prefix);
}

void AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat stat, int value)
{
    if (!s_instance || !s_instance->m_save || s_instance->m_save->complete)
        return;
    const auto& all = s_instance->milestones;
    bool passedGold = false;
    for (const auto& milestone : all)
    {
        if (milestone->milestoneStat != stat)
            continue;
        const int before = milestone->currentValue;
        int& now = milestone->currentValue;
        // Food adds up, days are set, and any other stat keeps its best: 40 food and 5 more make
        // 45, while a best of 12 stays 12 when 9 comes in.
        now = stat == SurvivalMilestone::Stat::FoodGathered ? before + value : stat == SurvivalMilestone::Stat::DaysReached ? value : std::max(before, value);
        int rank = 0;
        // A goal is announced only by the update that crosses it. Going from 8 to 21 with goals of
        // 10, 20 and 30 shows bronze and silver, and a later 22 shows nothing.
        for (const int goal : {milestone->bronzeGoal, milestone->silverGoal, milestone->goldGoal})
            if (++rank; before < goal && goal <= now)
            {
                MilestoneTracker::Show(std::string(NameOf(stat)), goal, rank, true);
                passedGold |= rank == 3;
            }
    }
    // Without passedGold the trophy would come up again with each update after all goals were
    // reached.
    if (passedGold && std::ranges::all_of(all, [](const auto& milestone) { return milestone->currentValue >= milestone->goldGoal; }))
        AlertPop::ShowTrophyWon("GoldRank", "AP_GoldReachedTitle", "AP_GoldReached");
    s_instance->SaveMilestones();
}

void AfflictionController::SaveMilestones()
{
    GameSave::Milestones& saved = GameSave::GetMilestonesInMap(VillageInPlay::prefix);
    std::vector<int> ranks;
    bool isChanged = false;
    for (size_t i = 0; i < std::min(saved.size(), milestones.size()); ++i)
    {
        const int rank = milestones[i]->Rank();
        ranks.push_back(rank);
        // The exchange stores the new value and hands back the old one for the comparison. It has
        // to run for each milestone, so it can't be put behind a short-circuiting test of
        // isChanged.
        isChanged |= std::exchange(saved[i]->currentValue, milestones[i]->currentValue) != milestones[i]->currentValue;
        if (rank > 0)
            saved[i]->rank = rankNames[rank];
    }
    if (isChanged)
        GameSave::SaveMilestones(VillageInPlay::prefix);
    const int rank = GameSave::GetMilestoneRank(ranks);
    if (rank <= milestoneRank)
        return;
    // Set before the rewards are given, because AwardMilestoneRewards reads the rank from here.
    milestoneRank = rank;
    // Another village of this scenario may have had it already.
    if (GameSave::GetMilestoneRecord(m_def->id) >= rank)
        return;
    GameSave::SetMilestoneRecord(m_def->id, rank);
    // Only the rank now reached is paid. A village that jumps from bronze to gold gets the gold
    // reward without the silver one.
    AwardMilestoneRewards(rank == 3 ? m_def->goldReward : rank == 2 ? m_def->silverReward : m_def->bronzeReward);
}

void AfflictionController::AwardMilestoneRewards(const std::vector<std::string>& items) const
{
    if (items.empty())
        return;
    RewardsAlert::Show(std::to_string(milestoneRank), items);
    // Once in a scenario: another village of it earns the rank without a present.
    Deeds::Owe({.kind = "rank", .name = fmt::format("rank {} in {}", milestoneRank, m_def->id), .gives = items});
}
