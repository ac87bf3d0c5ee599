/*
 * Declares the plain data that a village saves besides its larger collections. Records with a Key
 * are members of keyed lists, and their listIndex is their place there; the others stand alone,
 * some with a Load and a SendToSave. Each has a Fields table through which it is written as JSON
 * and read again. The defaults matter, because a record that isn't in the save keeps them.
 */
#pragma once
#include "engine/data/Field.h"
#include "data/SkillSet.h"
#include "data/VillagerGender.h"
#include "foundation/VillageTime.h"
#include "persistence/SaveValue.h"

// The smaller records of a village.

struct TradeDefinition;
// Both types appear below only in references and shared pointers, so a declaration is enough and
// their headers stay out of this one.
struct VillagerSave;

// What remains of a villager after death: a copy of the looks, skills and dates, so the grave
// doesn't depend on the villager's record.
struct TombStoneSave
{
    // The grave's own number, drawn from the free ones; uniqueId is the number that the villager
    // had.
    int id = -1;
    int uniqueId = -1;
    int sourceId = -1;
    std::string name;
    SkillSet skills;
    DateTime birthDate;
    DateTime deathDate;
    VillagerGender gender = VillagerGender::none;
    std::string causeOfDeath;
    std::string necklace;
    std::string headSkin;
    std::string torsoSkin;
    std::string legSkin;
    std::string hatSkin;
    std::string hairSkin;
    int reincarnation = -1;
    // Of leaves this at -1, as the grave isn't in a list yet.
    int listIndex = -1;

    static std::span<const Field> Fields();
    int Key() const { return id; }
    static std::shared_ptr<TombStoneSave> Of(const VillagerSave& villager);
    // 0 when either date is unset.
    float Age() const; // at death, in game years
};

// The state of the island that belongs to no single object. The methods that change it save the
// whole record at once; code that writes a field directly has to call SendToSave itself.
struct IslandGenericSave
{
    DateTime islandEventTimer;
    DateTime islandEventLast;
    DateTime islandCropTimer;
    DateTime islandRainStartTimer;
    float islandRainFor = 0;
    float islandRainIntensity = 0;
    std::string islandEventToTrigger;
    std::vector<std::string> lastIslandEvents; // the latest stands at the end
    // The next number to hand out. After a load it is raised above those of all villagers and
    // graves.
    int nextValidUniqueId = 0;
    int frogCount = 0;
    DateTime infestationBegan;
    DateTime infestationLastTrigger;
    DateTime lastInfestationCheck;
    DateTime firstHeron;
    DateTime firstLemur;
    int nextWheelSpin = -1;
    std::vector<std::string> previewWheelSpin;
    std::vector<std::string> crackWinnings;
    // Counted from 1. A load sets it back to 1 while an eruption is still owed.
    int chapter = 1;
    bool showReview = false;
    bool reviewTapped = false;

    static std::span<const Field> Fields();
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    // Uses the number up and saves, so call it only for a villager who will really exist.
    int GetFreeVillagerUniqueID();
    void SetChapter(int newChapter);
};

struct TradesSave
{
    std::vector<std::string> activeId; // the trades now offered
    // Only trades whose definition is marked as unique are remembered here.
    std::vector<std::string> tradesDone;

    static std::span<const Field> Fields();
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    // Does nothing for an id that isn't on offer.
    void TradesDone(const std::string& id);
    void RefreshTables();
    // Makes a new random trade at each call; null when the level has no definition.
    static std::shared_ptr<TradeDefinition> GetTrade(int level);
};

struct InventoryItem
{
    int listIndex = -1;
    std::string id;
    int count = 0;
    std::string type;

    static std::span<const Field> Fields();
    const std::string& Key() const { return id; }
};

struct ReincarnationTracking
{
    int listIndex = -1;
    int id = 0; // unique id of the villager
    int reincarnationCount = 0;

    static std::span<const Field> Fields();
    int Key() const { return id; }
};

struct CraftingProgress
{
    int listIndex = -1;
    int id = -1;
    std::vector<std::string> items;
    // Unset until the crafting begins.
    DateTime started;
    float time = 0;
    bool rushed = false;

    static std::span<const Field> Fields();
    int Key() const { return id; }
    static std::shared_ptr<CraftingProgress> Create(int id, bool started, float time, const std::vector<std::string>& items);
};

// What the affliction under way has cost its village so far.
struct AfflictionToll
{
    int huts = 0;
    int food = 0;
    std::vector<std::string> dead; // their names

    static std::span<const Field> Fields();
};

// The course of a survival scenario. It is saved under one key of the village in play, with the
// toll nested in it.
struct SurvivalGameSave
{
    std::string scenario;
    std::string activeAffliction;
    VillageTime startTime;
    VillageTime endTime;
    VillageTime nextAffliciton;
    int afflictionsDone = 0;
    float multiplier = 1;
    bool complete = false;
    VillageTime lastInvasiveAttack;
    VillageTime lastHiddenAttack;
    VillageTime lastVillagerDeath;
    VillageTime lastStructureDestroyed;
    AfflictionToll toll;
    bool told = false;    // the player has read what afflicts it now
    int days = 0;         // that the village has lived, the first one counts; 0: not counted yet
    TimeSpan daysBefore;  // what an older version counted besides
    int untoldRanks = -1; // the player hasn't heard of those above this one; -1: of all

    static std::span<const Field> Fields();
    void SendToSave() const;
};

// Belongs to the player: its key has no village prefix.
struct UserInfo
{
    bool isTester = false;
    bool isPOI = false;

    static std::span<const Field> Fields();
    void SendToSave() const;
    void Load(const SaveData& data);
};

// Display comes first and is the default, so a fresh record shows both the necklace and the totem.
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

// How far the player has come in one tutorial; active and done are kept apart, so one that never
// began has neither.
struct TutorialSave
{
    int listIndex = -1;
    std::string id;
    int step = 0;
    bool active = false;
    bool done = false;

    static std::span<const Field> Fields();
    const std::string& Key() const { return id; }
};

struct MilestoneSave
{
    std::string stat;
    std::string rank;
    int currentValue = 0;

    static std::span<const Field> Fields();
};
