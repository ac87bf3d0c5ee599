#pragma once
#include "data/SkillSet.h"
#include "data/StatDefinition.h"
#include "persistence/AfflictionSave.h"
#include "persistence/InteractiveObjectSave.h"
#include "persistence/PuzzleProgressSave.h"
#include "persistence/SaveObjectDictionary.h"
#include "persistence/SaveObjectList.h"
#include "persistence/StatusReport.h"
#include "persistence/IslandRecords.h"
#include "persistence/PeopleRecords.h"
#include "persistence/PossessionRecords.h"
#include "persistence/VillagerSave.h"

#include <optional>

// All that is stored of one village, under keys that begin with its prefix.
struct VillageSaveGroup
{
    // Empty collections for this prefix; with data, what is stored under it. Without a prefix nothing of it is ever
    // stored: the main village has an empty one.
    explicit VillageSaveGroup(const std::optional<std::string>& stored, const SaveData* data = nullptr);
    // Of a village that was never founded: what is left of a founding that a kill cut short would come
    // back among the next founders.
    void ForgetLife();

    TimeSpan simulationPausedTime; // what the limits cut off the time away
    VillageTime villageStarted;
    GameTime lastSave; // by the game's clock, which goes on while only the village stands still
    SaveList<std::string> triggerOnces;
    SaveObjectList<VillagerSave, int> villagers;
    SkillSet researchStates;
    SaveObjectDictionary<std::string, InteractiveObjectSave> interactiveObjects;
    SaveObjectList<StatusReport, std::string> statusReports; // never stored
    SaveObjectList<TombStoneSave, int> tombStones;
    SaveObjectList<InventoryItem, std::string> inventoryItems;
    SaveObjectList<CraftingProgress, int> craftingProgress;
    SaveObjectList<ReincarnationTracking, int> reincarnations;
    IslandGenericSave islandGenericSave;
    TradesSave tradesSave;
    PuzzleProgressSave puzzleProgressSave;
    std::vector<std::shared_ptr<StatDefinition>> summaryStats;
    std::map<std::string, int> lemurSummaryStats;
    bool newVillage = false;
    int numRevives = 0;
    std::vector<std::string> totemSaves;
    SaveList<std::string> craftingAttempts;
    SaveList<std::string> unviewedCollectibles;
    DailyRewardsData dailyRewardsData;
    std::map<std::string, int> currencies;
    std::vector<int> deliveries; // numbers of what this state holds already
    bool hasSimmed = false;      // the time away was simulated since the load
    SaveObjectDictionary<std::string, AfflictionSave> afflictionSaves;

private:
    // What belongs together may have been saved in two requests, with a kill between them: nobody shares a
    // number, and who is buried no longer lies about.
    void MendNumbers();
};
