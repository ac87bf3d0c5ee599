// What is told after time away.
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/OwedRecords.h"
#include "villagers/People.h"

SaveObjectList<StatusReport, std::string>& GameSave::StatusReports() { return Village().statusReports; }

// Stats are merged by name: one that is already pending grows, and another is added at the end. A
// count of 2 followed by 1 under the same name leaves one entry of 3.
void GameSave::SetSummaryStat(const StatDefinition& stat, Ref<Villager> reference)
{
    if (!HasVillage())
        return;
    // The summary itself isn't saved, but nobody's death is kept from the player.
    if (stat.name == "Stat_VillagerDied" && reference && VillageInPlay::simulating && !VillageInPlay::simulatingInPlay)
        OwedRecords::WriteDown("death", RecordOf(reference.Get())->name);
    for (const auto& pending : Village().summaryStats)
        if (pending->name == stat.name)
        {
            auto& references = pending->references;
            // A singular stat counts each villager once. Without a villager there is nothing to
            // compare, so it counts again.
            if (pending->singular && reference && std::find(references.begin(), references.end(), reference) != references.end())
                return;
            pending->count += stat.count;
            references.push_back(reference);
            return;
        }
    // A copy, because its count and references grow here while the caller's definition must stay
    // as it is.
    const auto added = std::make_shared<StatDefinition>(stat);
    added->references.push_back(reference);
    Village().summaryStats.push_back(added);
}

// Gives the oldest entry and takes it off the list; null means that none is left or no village is
// open.
std::shared_ptr<StatDefinition> GameSave::PopSummaryStat()
{
    if (!HasVillage() || Village().summaryStats.empty())
        return nullptr;
    const auto first = Village().summaryStats.front();
    Village().summaryStats.erase(Village().summaryStats.begin());
    return first;
}

void GameSave::ClearSummaryStat() { Village().summaryStats.clear(); }
std::map<std::string, int>& GameSave::LemurSummaryStats() { return Village().lemurSummaryStats; }
// An id that isn't there yet starts from 0.
void GameSave::AddLemurSummaryStat(const std::string& id, int count) { Village().lemurSummaryStats[id] += count; }
void GameSave::ClearLemurSummaryStats() { Village().lemurSummaryStats.clear(); }
