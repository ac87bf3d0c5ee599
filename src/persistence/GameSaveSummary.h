/*
 * Collects what the open village has to tell the player: stats are merged by name as they come,
 * then popped one by one, oldest first, until null.
 */
#pragma once
#include "data/StatDefinition.h"
#include "engine/core/Ref.h"
#include "persistence/SaveObjectList.h"
#include "persistence/StatusReport.h"

#include <map>
#include <memory>
#include <string>

class Villager;

// What is told after time away.
namespace GameSave
{
SaveObjectList<StatusReport, std::string>& StatusReports();
void SetSummaryStat(const StatDefinition& stat, Ref<Villager> reference = {});
std::shared_ptr<StatDefinition> PopSummaryStat();
void ClearSummaryStat();
// The village's own map, not a copy.
std::map<std::string, int>& LemurSummaryStats();
void AddLemurSummaryStat(const std::string& id, int count);
void ClearLemurSummaryStats();
}
