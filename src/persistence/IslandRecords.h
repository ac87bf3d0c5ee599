/*
 * Holds what an island and its trade offers remember for one village, and the progress of the
 * daily rewards. The island and trade records write and read themselves under a village prefix,
 * while DailyRewardsData has only a field table and leaves storing to whoever holds it. A new
 * member lasts between sessions only once it is also listed in its record's Fields().
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"
#include "persistence/SaveValue.h"

// What a village's island remembers.

struct TradeDefinition;

struct IslandGenericSave
{
    VillageTime islandEventTimer;
    VillageTime islandEventLast;
    VillageTime islandCropTimer;
    VillageTime islandRainStartTimer;
    float islandRainFor = 0;
    float islandRainIntensity = 0;
    std::string islandEventToTrigger;
    std::vector<std::string> lastIslandEvents; // the latest stands at the end
    int nextValidUniqueId = 0;
    int frogCount = 0;
    VillageTime infestationBegan;
    VillageTime infestationLastTrigger;
    VillageTime lastInfestationCheck;
    VillageTime firstHeron;
    VillageTime firstLemur;
    int nextWheelSpin = -1;
    std::vector<std::string> previewWheelSpin;
    std::vector<std::string> crackWinnings;
    std::vector<std::string> thingsLeft; // where carriers were stopped: "wallruby 812 300"
    int chapter = 1;
    bool showReview = false;
    bool reviewTapped = false;

    static std::span<const Field> Fields();
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    // Each call uses up a number, so call it once per villager.
    int GetFreeVillagerUniqueID();
    void SetChapter(int newChapter);
};

struct TradesSave
{
    std::vector<std::string> activeId; // the trades now offered
    // Ids of finished unique trades; other finished trades leave no trace here.
    std::vector<std::string> tradesDone;

    static std::span<const Field> Fields();
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    void TradesDone(const std::string& id);
    void RefreshTables();
    // Draws at random, so two calls for one level may give different trades. Null when the level
    // has no definition.
    static std::shared_ptr<const TradeDefinition> GetTrade(int level);
};

enum class DailyRewardState
{
    Display = 0,
    Acquired = 1,
    Hide = 2
};

struct DailyRewardsData
{
    int Day = 0;
    DateTime TimeLastCollected;
    int NumCheckIns = 0;
    DailyRewardState NecklaceState = DailyRewardState::Display;
    DailyRewardState TotemState = DailyRewardState::Display;

    static std::span<const Field> Fields();
};
