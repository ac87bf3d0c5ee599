/*
 * Reaches the villagers, graves and reincarnation counts of the open village. New ids are asked
 * for here before a record is made, and -1 means that no village is open.
 */
#pragma once
#include "persistence/PeopleRecords.h"
#include "persistence/SaveObjectList.h"
#include "persistence/VillagerSave.h"

#include <memory>

// People and graves of the open village.
namespace GameSave
{
SaveObjectList<VillagerSave, int>& Villagers();
SaveObjectList<TombStoneSave, int>& TombStones();
SaveObjectList<ReincarnationTracking, int>& Reincarnations();
int GetFreeVillagerID();
int GetFreeVillagerUniqueID();
int GetFreeTombStoneID();
std::shared_ptr<TombStoneSave> GetOldestTombStone();
int GetReincarnationCount(int uniqueId);
void IncreaseReincarnationCount(int uniqueId);
}
