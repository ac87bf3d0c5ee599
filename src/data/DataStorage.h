#pragma once
#include "data/ClothingDefinitions.h"
#include "data/CollectibleDefinitions.h"
#include "data/CrackDefinitions.h"
#include "data/CraftingDefinitions.h"
#include "data/CraftingPage.h"
#include "data/DailyRewardsDefinition.h"
#include "data/IslandEventDefinition.h"
#include "data/JsonDefinitions.h"
#include "data/ModifierDefinitions.h"
#include "data/ObjectProperties.h"
#include "data/Rewards.h"
#include "data/TechSet.h"
#include "data/TradeDefinitions.h"
#include "data/TutorialDefinition.h"
#include "data/VillagerNames.h"
#include "engine/app/GameRun.h"
#include "engine/core/Component.h"
#include "foundation/MultiProgressTracker.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/SurvivalGameDefinition.h"

struct ListedStoreItem; // of a listing of the backend

template <class T>
using DefinitionList = std::vector<std::shared_ptr<T>>;

// The definition store: all designer data of the game. It is filled once at start-up from the content
// bundles (DataStorageDownload.cpp) and asked through static operations, which answer neutral values
// without a store. Lists and records are the live ones: who changes them changes the store.
class DataStorage : public Component
{
public:
    void Awake() override;

    // ---- Loading and version
    static bool Exists() { return static_cast<bool>(s_instance); }
    static void Load();
    static bool Loaded();
    static bool VersionFetched();
    // The version file could not be read: nobody should wait for it any longer.
    static bool VersionFailed();
    static int VersionBundle(); // 2.14.3 as 21403
    static std::string VersionString();
    static bool VersionAllowed(const std::string& minVersion);
    static constexpr int SaveVersion = 7;
    static bool IsRelease() { return !GameRun::hasTools; }
    void HandleVersion(const std::string& version);
    // Hands one designer file to its reader. A file that can't be read is told in the log, and what it
    // would fill stays as it was.
    static bool ReadFile(std::string_view name, std::string_view text);
    static std::vector<std::string> FileNames();

    // ---- Lists
    static DefinitionList<ObjectProperties>& ObjectProps() { return Get().objectProps; }
    static DefinitionList<CraftingRewardPoolDefinition>& CraftingWheelPools() { return Get().craftingWheelPools; }
    static DefinitionList<CraftingItemDefinition>& CraftingItems() { return Get().craftingItems; }
    static std::vector<CraftingPage>& CraftingPages() { return Get().craftingPages; }
    static DefinitionList<CraftingUpgradeDefinition>& CraftingUpgrades() { return Get().craftingUpgrades; }
    static DefinitionList<CraftingCombinationDefinition>& CraftingCombinations() { return Get().craftingCombinations; }
    static DefinitionList<CollectibleItemDefinition>& CollectibleItems() { return Get().collectibleItems; }
    static DefinitionList<CollectibleCollectionDefinition>& CollectibleCollections() { return Get().collectibleCollections; }
    static DefinitionList<CollectibleAppearanceGroupDefinition>& CollectibleAppearanceGroups() { return Get().collectibleAppearanceGroups; }
    static DefinitionList<TradeDefinition>& Trades() { return Get().trades; }
    static DefinitionList<TradeLevelDefinition>& TradeLevels() { return Get().tradeLevels; }
    static DefinitionList<VillagerPlan>& IdlePlans() { return Get().idlePlans; }
    static DefinitionList<IslandEventDefinition>& IslandEvents() { return Get().islandEvents; }
    static DefinitionList<PuzzleLogicDefinition>& PuzzleSteps() { return Get().puzzleSteps; }
    static DefinitionList<GenericModifierDefinition>& VillagerMods() { return Get().villagerMods; }
    static DefinitionList<WheelModifierDefinition>& WheelModifiers() { return Get().wheelModifiers; }
    static DefinitionList<CrackObjectDefinition>& CrackObjects() { return Get().crackObjects; }
    static DefinitionList<CrackWinningsDefinition>& CrackWinnings() { return Get().crackWinnings; }
    static DefinitionList<VineObjectDefinition>& VineObjects() { return Get().vineObjects; }
    static DefinitionList<TutorialDefinition>& Tutorials() { return Get().tutorials; }
    static DefinitionList<SurvivalGameDefinition>& SurvivalGameDefs() { return Get().survivalGameDefs; }
    static DefinitionList<AfflictionDefinition>& SurvivalGameAfflictions() { return Get().survivalAfflcitionDefs; }
    static DefinitionList<AchievementDefinition>& Achievements() { return Get().achievements; }
    static DefinitionList<AfflictionSolutionDefinition>& AfflictionSolutions() { return Get().afflictionSolutions; }
    static DefinitionList<StoreItemDefinition>& StoreItems() { return Get().iaps; }
    static DefinitionList<ClothingStoreItemDefinition>& ClothingItems() { return Get().clothingItems; }
    static DefinitionList<SalesInfoDefinition>& SalesInfo() { return Get().saleItems; }
    static MainControlDefinition& MainControl() { return Get().mainControl; }
    static AudioDefinitions& Audios() { return Get().audios; }
    static ClothingItemsDefintion& ClothingDef() { return Get().clothingDef; }
    static TechSet& Technologies() { return Get().techSet; }
    static TechSet& TechChapters() { return Get().techChapters; }
    static DailyRewardsDefinition& DailyRewards() { return Get().dailyRewards; }
    static VillagerNames& VillagerNameCollection() { return Get().villagerNames; }

    // What the backend's catalogue brings at login counts as if it came last, whenever that is.
    static void AddFromCatalogue(std::shared_ptr<StoreItemDefinition> item);
    static void AddFromCatalogue(std::shared_ptr<AfflictionSolutionDefinition> solution);

    // ---- One definition by its key; the first match, or none (DataStorageLookups.cpp)
    static std::shared_ptr<CraftingItemDefinition> GetCraftingItem(const std::string& id);
    static std::shared_ptr<CraftingUpgradeDefinition> GetCraftingUpgrade(const std::string& id);
    static std::shared_ptr<CraftingCombinationDefinition> GetCraftingFromCombination(const std::string& result);
    static std::shared_ptr<CraftingCombinationDefinition> GetCraftingForCombination(const std::vector<std::string>& items);
    static std::shared_ptr<ObjectProperties> GetObjectProperties(const std::string& id);
    static std::shared_ptr<AfflictionSolutionDefinition> GetAfflictionSolutionDef(const std::string& id);
    static std::shared_ptr<AchievementDefinition> GetAchievement(const std::string& id);
    static std::shared_ptr<TradeLevelDefinition> GetTradeLevel(int level);
    static std::shared_ptr<VillagerPlan> GetIdlePlan(const std::string& id);
    static std::shared_ptr<IslandEventDefinition> GetIslandEvent(const std::string& id);
    static std::shared_ptr<PuzzleLogicDefinition> GetPuzzleSteps(const std::string& id);
    static std::shared_ptr<GenericModifierDefinition> GetVillagerMod(const std::string& id);
    static std::shared_ptr<CrackObjectDefinition> GetCrackObject(const std::string& id);
    static std::shared_ptr<CrackWinningsDefinition> GetCrackWinnings(const std::string& id);
    static std::shared_ptr<VineObjectDefinition> GetVineObject(const std::string& id);
    static std::shared_ptr<TutorialDefinition> GetTutorial(const std::string& id);
    static std::shared_ptr<SurvivalGameDefinition> GetScenario(const std::string& id);
    static std::shared_ptr<AfflictionDefinition> GetSurvivalAfflictionDef(const std::string& id);
    static std::shared_ptr<StoreItemDefinition> GetStoreItem(const std::string& id);

    // ---- The store's side (DataStorageStore.cpp)
    static bool IsIapConsumable(const std::string& productId);
    static std::string GetItemSaleID(const std::string& itemId); // "noSale" without one
    static std::shared_ptr<SalesInfoDefinition> GetSalesItem(const std::string& saleId);
    // Prices, tab and order as a listing of the backend has them.
    static void UpdateStoreItems(const std::string& tab, const std::vector<ListedStoreItem>& listing);
    // "LS^50", "gift^Totem1^3"; an empty bonus for what is none.
    static Rewards::Bonus ParseBonusString(const std::string& text);
    static void AwardGameBonusesFromDeepLink(const std::vector<Rewards::Bonus>& gifts);
    static void AwardGameBonusesFromItemSale(const std::string& itemId);
    static void CompleteSale(const std::string& itemId);

    // ---- Answers that take some work
    static std::shared_ptr<TradeDefinition> GetTrade(const std::string& id);
    static int GetPuzzleIndex(const std::string& id);
    static std::vector<std::string> GetRelatedActivePuzzles(const std::string& objectId);
    // Names as labels show them: what a player typed is no mark-up.
    static std::string GetNameForID(const std::string& id);
    static std::string GetNameForVillager(const std::string& name, int reincarnation);
    static GenericModifierCollection BuildVillagerMod(const std::vector<std::string>& ids);
    static std::string GetVillagerModColor(const std::string& id);
    static std::string GetClothingAnimationOverride(const std::string& hat, const std::string& torso, const std::string& legs);
    static DefinitionList<WheelModifierDefinition> GetWheelModForBucket(int bucket);
    static DefinitionList<CrackWinningsDefinition> GetCurrentCrackWinnings();
    static std::shared_ptr<VillagerPlan> GetRandomIdlePlan();
    static std::shared_ptr<AfflictionDefinition> GetRandomAfflictionFromType(const std::string& type);
    static std::vector<std::string> GetAllAfflictionsIDsFromType(const std::string& type);
    static bool IsAfflictionType(const std::string& type);
    static int TimeToLavastones(float seconds);
    static int GetCraftingItemGeneration(const std::string& id);
    static bool ItemIsPart(const std::string& target, const std::string& id);
    static void SetCraftingPages(); // builds the crafting book anew

private:
    struct Definitions
    {
        MainControlDefinition mainControl;
        DefinitionList<StoreItemDefinition> iaps;
        DefinitionList<AfflictionSolutionDefinition> afflictionSolutions;
        ClothingItemsDefintion clothingDef;
        DefinitionList<ClothingStoreItemDefinition> clothingItems;
        DefinitionList<SalesInfoDefinition> saleItems;
        DefinitionList<AchievementDefinition> achievements;
        AudioDefinitions audios;
        VillagerNames villagerNames;
        DefinitionList<ObjectProperties> objectProps;
        DefinitionList<CraftingRewardPoolDefinition> craftingWheelPools;
        DefinitionList<CraftingItemDefinition> craftingItems;
        std::vector<CraftingPage> craftingPages;
        DefinitionList<CraftingUpgradeDefinition> craftingUpgrades;
        DefinitionList<CraftingCombinationDefinition> craftingCombinations;
        DefinitionList<CollectibleItemDefinition> collectibleItems;
        DefinitionList<CollectibleCollectionDefinition> collectibleCollections;
        DefinitionList<CollectibleAppearanceGroupDefinition> collectibleAppearanceGroups;
        DailyRewardsDefinition dailyRewards;
        DefinitionList<TradeDefinition> trades;
        DefinitionList<TradeLevelDefinition> tradeLevels;
        DefinitionList<VillagerPlan> idlePlans;
        TechSet techSet;
        TechSet techChapters;
        DefinitionList<IslandEventDefinition> islandEvents;
        DefinitionList<PuzzleLogicDefinition> puzzleSteps;
        DefinitionList<GenericModifierDefinition> villagerMods;
        DefinitionList<WheelModifierDefinition> wheelModifiers;
        DefinitionList<CrackObjectDefinition> crackObjects;
        DefinitionList<CrackWinningsDefinition> crackWinnings;
        DefinitionList<VineObjectDefinition> vineObjects;
        DefinitionList<TutorialDefinition> tutorials;
        DefinitionList<SurvivalGameDefinition> survivalGameDefs;
        DefinitionList<AfflictionDefinition> survivalAfflcitionDefs;
        // Kept apart from the files, which may be read later.
        DefinitionList<StoreItemDefinition> catalogueItems;
        DefinitionList<AfflictionSolutionDefinition> catalogueSolutions;
    };
    struct FileReader;
    static const std::vector<FileReader>& Files();
    static void LinkCollectibles(const DefinitionList<CollectibleItemDefinition>& items,
        const DefinitionList<CollectibleCollectionDefinition>& collections);
    // Without a store: an empty set, made anew.
    static Definitions& Get();

    Routine LoadVersion();
    Routine Download();
    Routine DownloadFile(std::string folder, std::string name);

    static inline Ref<DataStorage> s_instance;
    Definitions m_definitions;
    MultiProgressTracker m_progressTracker;
    int m_versionBundle = 0;
    std::string m_versionString;
    bool m_versionFetched = false;
    bool m_versionFailed = false;
    bool m_loaded = false;
};
