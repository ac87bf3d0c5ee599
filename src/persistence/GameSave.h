/*
 * Gives the rest of the game one place to read and change saved state, split into an account
 * record that belongs to the player and a village group that is swapped as villages open. Awake
 * has to run first: it sets the instance and subscribes the handlers that receive loaded data and
 * replies of the backend. Static functions reach the two parts through Get and Village. A changed
 * value passes through Change, which compares and stores it, and then through one of the Send
 * functions, which hand the key to SaveController. Replies that can't be used yet wait in a list
 * until the village is ready.
 */
#pragma once
#include "data/Rewards.h"
#include "data/StoreItemDefinition.h"
#include "engine/core/Component.h"
#include "persistence/SettingsDefinition.h"
#include "persistence/VillageSaveGroup.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// The one facade over the whole saved state. Every operation is static: it forwards to the live
// instance and answers a neutral value, or does nothing, when there is none. A value with a getter
// P() and a setter SetP(value) writes its key when it changes.
class GameSave : public Component
{
public:
    static bool Exists();
    // Makes this object the live instance and keeps it across scene loads, so the account outlives
    // the scene it was created in. Until it has run, getters answer from a blank account and
    // changes made there are lost.
    void Awake() override;

    // ---- Writing keys
    static void SendStringToSave(const std::string& key, const std::string& value, bool isPublic = false, bool isRank = false);
    // The typed variants differ only in the value they wrap. Each goes straight to SaveController
    // without asking for the instance, so a caller that reads from the account must check for one
    // itself before it sends.
    static void SendIntToSave(const std::string& key, int value, bool isPublic = false, bool isRank = false);
    static void SendFloatToSave(const std::string& key, float value, bool isPublic = false, bool isRank = false);
    static void SendBoolToSave(const std::string& key, bool value, bool isPublic = false, bool isRank = false);
    static void SendDateToSave(const std::string& key, DateTime value, bool isPublic = false, bool isRank = false);
    static void SendTimeSpanToSave(const std::string& key, TimeSpan value, bool isPublic = false, bool isRank = false);
    // The four channels are packed into one colour under a single key, so one channel can't be
    // updated without giving the other three again.
    static void SendColorToSave(const std::string& key, float red, float green, float blue, float alpha, bool isPublic = false, bool isRank = false);

    // ---- Account
    static SettingsDefinition* Settings(); // none without an instance
    // Changes made through the pointer from Settings go unnoticed until this is called. It writes
    // the whole settings record under one key and then asks for a save, so several edits can share
    // one call.
    static void SaveSettings();
    static std::string Player();
    // Updates the key as public and asks for a save, but only when the name differs from the
    // stored one. Calling it again with the same name costs a comparison.
    static void SetPlayer(const std::string& name);
    // Needs an instance to be called on, unlike the static setter it forwards to. An empty name
    // leaves the player's name as it is.
    void HandleFacebookName(const std::string& name);
    static std::string UUID();
    static std::string Username();
    // Changes memory only and sends no key. The login handler sets the same field, so a later
    // login replaces what was set here.
    static void SetUsername(const std::string& name);
    // Hands out the record itself, not a copy. A change made through the reference isn't sent
    // until SendToSave is called on it, which SetUserIsTester and SetUserIsPOI do themselves.
    // Without an instance the reference leads to a blank record that the next account call resets.
    static UserInfo& UserInformation();
    static bool UserIsTester();
    static void SetUserIsTester(bool value);
    static bool UserIsPOI();
    static void SetUserIsPOI(bool value);
    // The names come in the sorted order of the map, as a copy that stays valid when statistics
    // are added later.
    static std::vector<std::string> GetStatisticKeys();
    // Answers 0 for an unknown name, so a result of 0 doesn't tell whether the statistic exists.
    static int GetStatisticValue(const std::string& name);
    static void SetStatisticValue(const std::string& name, int value); // memory only
    static void UpdateStatisticValue(const std::string& name, int value); // a new best, also for the leaderboard
    // Constant zero, so adding it to a time leaves that time unchanged.
    static float ServerTimeOffset() { return 0; }

    // ---- Villages
    using VillageCallback = std::function<void(bool success, std::shared_ptr<VillageSaveGroup> group)>;
    static void LoadCustomGame(const std::string& prefix, VillageCallback callback);
    // Takes the map by a reference that isn't const, so a temporary can't be passed and the caller
    // shouldn't count on finding the map unchanged.
    static std::shared_ptr<VillageSaveGroup> CreateVillageGroup(const std::string& prefix, std::map<std::string, SaveValue>& data);
    // Shares ownership, so a caller that keeps the pointer keeps that group alive even after
    // another village has become the current one. Unlike Village, which is private, its type
    // allows an empty answer.
    static std::shared_ptr<VillageSaveGroup> CurrentVillage();
    static std::vector<std::string> VillageNames();
    static void SetVillageNames(const std::vector<std::string>& names);
    static void AddVillageName(const std::string& name);
    static void RemoveVillageName(const std::string& name);
    static void DeleteSave(const std::string& name);
    static DateTime VillagerLastSave();
    static void SetVillageLastSave(DateTime date, bool isCheat = false);
    // Whether anybody ever settled in the main village, also while it isn't open.
    static bool MainHasPeople();
    static bool IsNewVillage();
    static void SetIsNewVillage(bool value);
    static TimeSpan SimulationPauseTime();
    static void SetSimulationPauseTime(TimeSpan value);
    static bool SimCompleted();
    static void SetSimCompleted(bool value);
    static bool IsSimulating();
    static VillageTime VillageStartedDate();
    static void SetVillageStartedDate(VillageTime value);
    static TimeSpan VillageAge();

    // ---- Profile, sessions and pauses
    static DateTime LaunchDate();
    static void SetLaunchDate(DateTime value);
    static DateTime FirstLaunchDate();
    static void SetFirstLaunchDate(DateTime value);
    static TimeSpan TimeSinceInstall();
    static DateTime LastDayPlayed();
    static void SetLastDayPlayed(DateTime value);
    static DateTime LastDayPlayedLifetime();
    static void SetLastDayPlayedLifetime(DateTime value);
    static int DaysActive();
    static void SetDaysActive(int value);
    static int DaysActiveLifetime();
    static void SetDaysActiveLifetime(int value);
    static void CheckLastDayPlayed();
    static int Sessions();
    static int SessionsLifetime();
    static int SessionsToday();
    static void SetSessionsToday(int value);
    static void IncreaseSession();
    static int GameLaunch();
    static void SetGameLaunch(int value);
    static int ResetCount();
    static void SetResetCount(int value);
    static int PauseCount();
    static void SetPauseCount(int value);
    static float USDSpent();
    static void SetUSDSpent(float value);
    // A reference to a list, not a copy: take a copy when the contents have to be kept while
    // purchases may still be added.
    static const std::vector<std::string>& IAPs();
    static const std::vector<std::string>& IAPsLifetime();
    static void SetIAP(const std::string& productId);
    static int NumAdsViewed();
    static int NumAdsViewedLifetime();
    static void AdViewed();
    static const std::vector<std::string>& TutorialCompletedLifetime();
    static void AddTutorialCompleted(const std::string& id);
    static int NumRevives();
    static void SetNumRevives(int value);
    static int SaveVersion();
    static void SetSaveVersion(int value);
    static TimeSpan UserPauseTime();
    static void SetUserPauseTime(TimeSpan value);
    static TimeSpan MainUserPauseTime();
    static DateTime UserPausedAt();
    static void SetUserPausedAt(DateTime value);
    static DateTime MainUserPausedAt();
    static bool MainHasPaused();
    static bool HasPaused(const std::string& prefix);
    static TimeSpan MainHasPausedFor();
    static TimeSpan HasPausedFor(const std::string& prefix);

    // ---- Currencies
    static int GetCurrency(const std::string& currency);
    static int RoomForCurrency(const std::string& currency); // until there is no place for more
    static void GainCurrency(const std::string& currency, int amount, const std::string& reason = "", SceneObject* destination = nullptr,
        bool alreadySaved = false, bool convertForHolder = true);
    // Answers a bool, unlike GainCurrency, so a caller can make what is bought depend on the
    // result.
    static bool UseCurrency(const std::string& currency, int amount, const std::string& reason = "", SceneObject* destination = nullptr,
        bool convertForHolder = true);
    static void SetCurrency(const std::string& currency, int value);
    static void MulitplyCurrency(const std::string& currency, float mult, const std::string& reason = "");
    static void IncrementTechPoints(int amount, const std::string& reason = "", SceneObject* source = nullptr, bool alreadySaved = false);
    static void IncrementFood(int amount, const std::string& reason = "", SceneObject* source = nullptr, bool alreadySaved = false);
    // Subscribed in Awake to the backend's currency response. It is handed the event's own map by
    // reference, not a copy.
    void HandleCurrenciesUpdated(std::map<std::string, int>& currencies);

    // ---- Deliveries
    // Whether what a script's reply grants to a village is for the open one, and new to it. If not, the backend
    // offers it again when its village opens.
    static bool TakesDelivery(const Json& reply);
    // Tells everybody of a script's reply, and has the village save with its goods that it took them.
    static void TellReply(const std::string& script, const Json& reply);

    // ---- Inventory and crafting
    static int GetItemCount(const std::string& item);
    // Returns a shared pointer, so an item held by a caller stays alive even when the list lets go
    // of it.
    static std::shared_ptr<InventoryItem> GetInventoryItem(const std::string& id);
    static std::vector<std::shared_ptr<InventoryItem>> InventoryItemsOfType(const std::string& type);
    static int InventoryItemTypeCount(const std::string& type);
    static void GainItem(const std::string& item, const std::string& type, int count);
    static bool UseItem(const std::string& item, int count);
    static void SetItem(const std::string& item, const std::string& type, int count);
    static SaveObjectList<InventoryItem, std::string>& InventoryItems();
    static std::vector<std::shared_ptr<ServerInventoryItem>>& ServerInventory();
    static std::shared_ptr<ServerInventoryItem> GetServerInventoryItem(const std::string& itemId);
    static bool IsServerInventoryItemAcquired(const std::string& itemId);
    static int GetServerInventoryItemCount(const std::string& itemId);
    // All of them, beginning with an attempt's first ingredient; or two that are anywhere in one attempt.
    static bool HasAttemptedCrafting(const std::vector<std::string>& items);
    static bool HasAttemptedCrafting(const std::string& item1, const std::string& item2);
    static void SetCraftingAttempt(const std::vector<std::string>& items);
    static void SetCraftingAttempt(const std::string& item1, const std::string& item2);
    static void RemoveCraftingAttempt(const std::string& item1, const std::string& item2);
    static void RemoveCraftingAttemptForTechLevel(int level);
    static SaveList<std::string>& CraftingAttempts();
    static void AddUnviewedCollectible(const std::string& itemId);
    static void RemoveUnviewedCollectible(const std::string& itemId);
    static bool IsUnviewedCollectible(const std::string& itemId);
    static int NumUnviewedCollectibles();
    static SaveList<std::string>& UnviewedCollectible();
    static SaveObjectList<CraftingProgress, int>& CraftingInProgress();

    // ---- Research, puzzles, tutorials
    static SkillSet& ResearchStates();
    static int GetResearchState(SkillType skill);
    // The overloads let callers name a skill by its enum value or by text, for instance when the
    // name comes from data.
    static int GetResearchState(const std::string& skill);
    static void SetResearchState(SkillType skill, int value);
    static void SetResearchState(const std::string& skill, int value);
    static void IncreaseResearchState(SkillType skill, int value);
    static void IncreaseResearchState(const std::string& skill, int value);
    static bool MaxedResearchState();
    static PuzzleProgressSave& PuzzleProgress();
    static void CheckPuzzleProgress();
    static bool CheckPuzzleActive(const std::string& id);
    static bool CheckPuzzleAlreadyDone(const std::string& id);
    static bool CheckPuzzleAlreadyAwarded(const std::string& id);
    static bool CheckPuzzleChapterDone(int chapter);
    static int CheckPuzzleLeftForChapter(int chapter);
    static int CheckPuzzleToBeAwardedCount();
    static void AwardPuzzle(const std::string& id);
    static void ClearPuzzles();
    static SaveObjectList<TutorialSave, std::string>& Tutorials();
    static std::shared_ptr<TutorialSave> GetTutorial(const std::string& id);
    static bool TutorialCompleted(const std::string& id);

    // ---- Flags, sales, bonuses, deep links
    static void TriggerOnce(const std::string& trigger);
    static bool HasTriggeredOnce(const std::string& trigger);
    static SaveList<std::string>& TriggerOnces();
    static bool HasTitleFlag(const std::string& id);
    static std::string TitleFlag(const std::string& id, const std::string& defaultValue);
    static bool TitleFlagBool(const std::string& id, bool defaultValue);
    // Flags are kept as text in the account, so this and its neighbours give them a type on
    // reading. The caller brings the default, since the flag may not be there.
    static int TitleFlagInt(const std::string& id, int defaultValue);
    static float TitleFlagFloat(const std::string& id, float defaultValue);
    static std::vector<std::string> TitleFlagStringList(const std::string& id);
    static bool SetTitleFlag(const std::string& id, const std::string& newValue);
    static std::vector<std::shared_ptr<SaleProgress>>& Sales();
    static std::shared_ptr<SaleProgress> GetSaleProgressSave(const std::string& id);
    static void SetSaleProgressSave(std::shared_ptr<SaleProgress> saleInfo);
    static std::string GetDeepLinkSales();
    static std::vector<Rewards::Bonus>& Bonuses();
    static std::vector<Rewards::Discount>& Discounts();
    static int CalculateDiscount(const std::string& id, int price);
    // Takes a view, so the literal has to live only for the duration of the call; the answer is a
    // string of its own.
    static std::string RemoveEscaped(std::string_view literal); // what a quoted JSON text says

    // ---- Island values
    static DateTime IslandCropTimer();
    static void SetIslandCropTimer(DateTime value);
    static DateTime IslandEventTimer();
    static void SetIslandEventTimer(DateTime value);
    static DateTime IslandEventLast();
    static void SetIslandEventLast(DateTime value);
    static std::string IslandEventToTrigger();
    static void SetIslandEventToTrigger(const std::string& value);
    static DateTime IslandRainStartTimer();
    static void SetIslandRainStartTimer(DateTime value);
    static float IslandRainFor();
    static void SetIslandRainFor(float value);
    static float IslandRainIntensity();
    static void SetIslandRainIntensity(float value);
    static int IslandFrogCount();
    static void SetIslandFrogCount(int value);
    static DateTime IslandFrogInfestationBegan();
    static void SetIslandFrogInfestationBegan(DateTime value);
    static DateTime IslandLastFrogInfestationTrigger();
    static void SetIslandLastFrogInfestationTrigger(DateTime value);
    static DateTime IslandLastFrogInfestationCheck();
    static void SetIslandLastFrogInfestationCheck(DateTime value);
    static int NextWheelSpin();
    static void SetNextWheelSpin(int value);
    static std::vector<std::string> WheelSpinPreviews();
    static void SetWheelSpinPreviews(const std::vector<std::string>& value);
    static bool IslandFrogInfestation();
    static TimeSpan CurrentCropTime();
    static TimeSpan CurrentIslandEventTime();
    static TimeSpan CurrentIslandRainTime();
    static TimeSpan CurrentForcedEventTime();
    static SaveObjectList<VillagerSave, int>& Villagers();
    static SaveObjectList<TombStoneSave, int>& TombStones();
    static SaveObjectList<StatusReport, std::string>& StatusReports();
    static SaveObjectList<ReincarnationTracking, int>& Reincarnations();
    static SaveObjectDictionary<std::string, InteractiveObjectSave>& InteractiveObjects();
    static TradesSave& Trades();
    static IslandGenericSave& IslandGeneric();
    static DailyRewardsData& DailyRewards();
    static void SetDailyRewardsState(int day, DateTime timeLastCollected, int numCheckIns);
    static std::vector<std::string> Totems();
    static void SetTotems(const std::vector<std::string>& value);
    static int GetFreeVillagerID();
    static int GetFreeVillagerUniqueID();
    static int GetFreeTombStoneID();
    static std::shared_ptr<TombStoneSave> GetOldestTombStone();
    static int GetReincarnationCount(int uniqueId);
    static void IncreaseReincarnationCount(int uniqueId);
    static bool HutCompleted(const std::string& hutId);
    // The villager is optional: left out, it is an empty Ref.
    static void SetSummaryStat(const StatDefinition& stat, Ref<Villager> reference = {});
    static std::shared_ptr<StatDefinition> PopSummaryStat();
    static void ClearSummaryStat();
    static std::map<std::string, int>& LemurSummaryStats();
    static void AddLemurSummaryStat(const std::string& id, int count);
    static void ClearLemurSummaryStats();

    // ---- Survival slots, by the name of the village
    static bool SurvivalUnlocked();
    static void UnlockSurvival();
    static std::vector<std::string> GetPermanentSaves(); // villages on bought slots
    static void AddPermanentSave(const std::string& name);
    static void RemovePermanentSave(const std::string& name);
    static bool HasVillageName(const std::string& name); // the main village has an empty one
    // A new game: a fresh record, fresh milestones, one attempt more.
    static void SetScenarioToMap(const std::string& name, const std::string& scenario);
    static std::shared_ptr<SurvivalGameSave> GetScenarioInMap(const std::string& name); // none without a record
    static std::shared_ptr<SurvivalGameSave> GetSurvivalSave();                         // of the open village, never none
    // The pointer dereferenced here is gone when the function returns, so the reference is good
    // only while something else still owns the record. Keep the pointer from GetSurvivalSave when
    // the record must stay alive.
    static SurvivalGameSave& SurvivalSave() { return *GetSurvivalSave(); }
    static bool SaveComplete(const std::string& name);
    static bool AfflictionsActive(const std::string& name); // one is there or due
    // Ranks are 0 none, 1 bronze, 2 silver, 3 gold; a village has the lowest of its three.
    using Milestones = std::vector<std::shared_ptr<MilestoneSave>>;
    static void SetMilestonesToMap(const std::string& name, const std::string& scenario);
    // Returned by reference, so changes to the list act on the stored one; SaveMilestones is a
    // separate call.
    static Milestones& GetMilestonesInMap(const std::string& name); // the list itself
    static void SaveMilestones(const std::string& name);
    static int GetSaveMilestoneRank(const std::string& name);
    static int GetMilestoneRank(const std::vector<int>& ranks);
    static int GetMilestoneRecord(const std::string& scenario); // the best over all its villages; -1 when never played
    static void SetMilestoneRecord(const std::string& scenario, int rank);
    static void NewAttempt(const std::string& scenario);
    static int GetDays(const std::string& name); // played, the first counts; 0 when it never was saved
    // Bare digits without a unit: 12 days give "12", and a village that GetDays answers with 0
    // gives "0".
    static std::string GetSaveDuration(const std::string& name) { return std::to_string(GetDays(name)); }
    static std::string GetSaveDate(const std::string& name);
    static DateTime GetLastSave(const std::string& name);
    // What the open village built against afflictions: place to picture.
    static std::map<std::string, std::string> GetAfflictionStructures();
    static void SetAfflictionStructures(const std::map<std::string, std::string>& structures);
    static SaveObjectDictionary<std::string, AfflictionSave>& AfflictionSaves();
    static std::shared_ptr<AfflictionSave> GetSurvivalAfflictionSave(const std::string& affliction);

private:
    // What belongs to the player, not to one village.
    struct Account
    {
        std::string player, uuid, username;
        // Starts at -1, so a version that was never set can be told from version 0.
        int saveVersion = -1;
        int sessions = 0, sessionsLifetime = 0, sessionsToday = 0, gameLaunch = 0;
        // Awake sets both to the current universal time, so they hold a usable date even when no
        // saved one arrives.
        DateTime launchDate, firstLaunchDate;
        // Holds the best value by statistic name. A missing name counts as 0 when a new value is
        // compared with it.
        std::map<std::string, int> statisticRanking;
        DateTime lastDayPlayed, lastDayPlayedLifetime;
        int daysActive = 0, daysActiveLifetime = 0, resetCount = 0, pauseCount = 0;
        float usdSpent = 0;
        std::vector<std::string> tutorialCompletedLifetime, iaps, iapsLifetime;
        int numAdsViewed = 0, numAdsViewedLifetime = 0;
        // Settings hands out the address of this member, so the pointer is good only as long as
        // the instance lives.
        SettingsDefinition settings;
        // Values stay text here whatever they mean; the typed TitleFlag getters take a default for
        // each read.
        std::map<std::string, std::string> titleFlags;
        int lavastones = 0;
        // Sent as a whole by its own SendToSave, so changing one flag writes the others along with
        // it.
        UserInfo userInfo;
        // Shared pointers, so an item given out by GetServerInventoryItem can outlive its place in
        // this list.
        std::vector<std::shared_ptr<ServerInventoryItem>> serverInventory;
        SaveObjectList<TutorialSave, std::string> tutorialProgress{1, "tutorial"};
        std::vector<std::shared_ptr<SaleProgress>> sales;
        std::vector<Rewards::Bonus> bonuses;
        std::vector<Rewards::Discount> discounts;
        std::vector<std::string> villageNames;
        // By the prefix of the village; the main village's is empty.
        std::map<std::string, TimeSpan> userPausedTimes;
        // Kept for each village apart, because a pause in one says nothing about the others.
        std::map<std::string, DateTime> userPausedAts;
        std::map<std::string, TimeSpan> simulationPauses;
        std::map<std::string, std::shared_ptr<SurvivalGameSave>> survivalScenarios;
        std::map<std::string, DateTime> survivalMapInfo;
        std::map<std::string, Milestones> survivalSaveMilestones;
        std::map<std::string, int> survivalMilestoneRecords;
        std::map<std::string, int> survivalScenarioAttempts;
        std::vector<std::string> survivalPermanentSaves;
        std::map<std::string, std::map<std::string, std::string>> survivalAfflictionStructures;
        bool survivalUnlocked = false;
    };

    // Without an instance, and without an open village, a new empty set.
    static Account& Get();
    // Gives a reference in every case, so callers needn't test for null. Without an open village
    // it is a new group each time, and the one from the call before is destroyed; don't keep the
    // reference.
    static VillageSaveGroup& Village();
    // Needs both an instance and a group in it. Check it where a write to the substitute from
    // Village would be a loss, since the substitute itself gives no sign that it isn't real.
    static bool HasVillage();
    // Puts the prefix of the village in play before the name, so the same value of two villages
    // gets two keys. The prefix is read at the time of the call, so a key built earlier still
    // names the earlier village.
    static std::string VillageKey(const char* name);
    template <class T>
    static void SendJson(const std::string& key, const T& value)
    {
        // The kind is chosen from T at compile time and tells WriteValue how to read the bare
        // address, so T needs a FieldKindOf. The text goes out with the default flags, neither
        // public nor rank.
        SendStringToSave(key, WriteValue(FieldKindOf<T>::kind, &value).Dump());
    }
    // The gate in front of a write: true means that the value was stored and its key still has to
    // be sent. With 3 stored, 3 answers false and changes nothing, while 4 is stored and answers
    // true.
    template <class T>
    static bool Change(T& stored, const T& value)
    {
        // The instance is tested too, because without one the caller's stored value lies in the
        // blank account and must not lead to a key being sent.
        if (!Exists() || stored == value)
            return false;
        stored = value;
        return true;
    }

    // Takes over the player's id and name at login, in memory only; no key is sent for either.
    void HandleGameServerLoggedIn(const std::string& playerId, const std::string& userName);
    void HandleGameFirstLoad(std::map<std::string, SaveValue>& data);
    void LoadSurvivalSlot(const SaveData& data, const std::string& name);
    void HandleCustomTitleData(std::map<std::string, std::string>& values);
    void HandleCloudScript(const std::string& function, const Json& result);
    void HandleDeepLink(const Json& reply);
    void HandleOpenDeliveries(const Json& reply);
    // Runs when the simulation has ended, the event it is subscribed to in Awake, which is when
    // waiting deliveries can be dealt with.
    void TakeOpenDeliveries();
    void HandleUpdateInventory(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandleCustomGameLoad(const std::string& prefix, std::map<std::string, SaveValue>& data, std::map<std::string, int>& currencies);
    void HandleDelete(const std::string& function, const Json& result);
    void HandleDeleteFailed(const std::string& function);
    void ResetBrokenSave();
    // Takes the address by value, so a routine that goes on after the call has a copy of its own
    // and doesn't depend on the caller's string.
    Routine DelayLink(std::string url);
    // Gains and costs share this function, told apart by the spending flag instead of by the sign
    // of the amount alone.
    static void ShowChange(const std::string& currency, int amount, bool spending, SceneObject* source, bool convertForHolder);
    static bool DisplayTellsEnd(const std::string& currency, SceneObject* source);

    // Tested as a bool before use, since it is empty until Awake has run. Being inline, it needs
    // no definition in a source file.
    static inline Ref<GameSave> s_instance;
    Account m_account;
    // Empty while no village is open, which is what HasVillage tests. Shared, because
    // CurrentVillage and the load callback hand groups to others.
    std::shared_ptr<VillageSaveGroup> m_currentVillage;
    // Room for one callback: assigning a second one drops the first.
    VillageCallback m_customGameResult;
    std::vector<Json> m_openDeliveries; // until the village can be played
};
