// People and graves of the open village.
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveVillagers.h"

SaveObjectList<VillagerSave, int>& GameSave::Villagers() { return Village().villagers; }
SaveObjectList<TombStoneSave, int>& GameSave::TombStones() { return Village().tombStones; }
SaveObjectList<ReincarnationTracking, int>& GameSave::Reincarnations() { return Village().reincarnations; }

namespace
{
template <class List>
int LowestFreeId(const List& list)
{
    // The first gap from 0 up: with 0, 1 and 3 taken it gives 2. The number of somebody removed is
    // therefore used again.
    int id = 0;
    while (list.HasObjectKey(id))
        ++id;
    return id;
}
}

int GameSave::GetFreeVillagerID() { return HasVillage() ? LowestFreeId(Villagers()) : -1; }
// Comes from the island's record and not from the gaps in the list; -1 means that no village is
// open.
int GameSave::GetFreeVillagerUniqueID() { return HasVillage() ? IslandGeneric().GetFreeVillagerUniqueID() : -1; }
int GameSave::GetFreeTombStoneID() { return HasVillage() ? LowestFreeId(TombStones()) : -1; }

// Null without a village or graves. Of graves with the same date, the one later in the list wins.
std::shared_ptr<TombStoneSave> GameSave::GetOldestTombStone()
{
    std::shared_ptr<TombStoneSave> oldest;
    if (HasVillage())
        for (const auto& grave : TombStones().GetObjects())
            if (!oldest || grave->deathDate <= oldest->deathDate)
                oldest = grave;
    return oldest;
}

int GameSave::GetReincarnationCount(int uniqueId)
{
    const auto tracking = Reincarnations().GetObject(uniqueId);
    return tracking ? tracking->reincarnationCount : 0;
}

void GameSave::IncreaseReincarnationCount(int uniqueId)
{
    if (!HasVillage())
        return;
    auto tracking = Reincarnations().GetObject(uniqueId);
    if (!tracking)
    {
        tracking = std::make_shared<ReincarnationTracking>();
        // The id is set before the record goes into the list, where it is looked up by this
        // number.
        tracking->id = uniqueId;
    }
    ++tracking->reincarnationCount;
    // Stored after each rise, also when the record was in the list before.
    Reincarnations().SetObject(tracking);
}
