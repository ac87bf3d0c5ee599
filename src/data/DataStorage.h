#pragma once
#include "engine/core/Component.h"
#include "foundation/MultiProgressTracker.h"

struct AchievementDefinition;
struct AfflictionDefinition;
struct AfflictionSolutionDefinition;
struct AudioDefinitions;
struct ClothingItemsDefintion;
struct ClothingStoreItemDefinition;
struct CollectibleAppearanceGroupDefinition;
struct CollectibleCollectionDefinition;
struct CollectibleItemDefinition;
struct CrackObjectDefinition;
struct CrackWinningsDefinition;
struct CraftingCombinationDefinition;
struct CraftingItemDefinition;
struct CraftingPage;
struct CraftingRewardPoolDefinition;
struct CraftingUpgradeDefinition;
struct DailyRewardsDefinition;
struct GenericModifierCollection;
struct GenericModifierDefinition;
struct IslandEventDefinition;
struct MainControlDefinition;
struct ObjectProperties;
struct PuzzleLogicDefinition;
struct SalesInfoDefinition;
struct StoreItemDefinition;
struct SurvivalGameDefinition;
struct SurvivalMilestone;
struct TechSet;
struct TradeDefinition;
struct TradeLevelDefinition;
struct TutorialDefinition;
struct VillagerNames;
struct VillagerPlan;
struct VineObjectDefinition;
struct WheelModifierDefinition;
struct ListedStoreItem; // of a listing of the backend
struct BillingProduct;
namespace Rewards
{
struct Bonus;
}

template <class T>
using DefinitionList = std::vector<std::shared_ptr<const T>>;

// The definition store: all designer data of the game. It is filled once at start-up from the content
// bundles (DataStorageDownload.cpp) and asked through static operations, which answer neutral values
// without a store. Records never change: what runs in a village, or differs for this player, keeps its own
// state. Lists are the live ones, and may get rows. Who looks into a definition includes its header.
class DataStorage : public Component
{
public:
    DataStorage();
    ~DataStorage() override;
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
    static constexpr int SaveVersion = 8;
    static bool IsRelease(); // no windows for developers
    void HandleVersion(const std::string& version);
    // Hands one designer file to its reader. A file that can't be read is told in the log, and what it
    // would fill stays as it was.
    static bool ReadFile(std::string_view name, std::string_view text);
    static std::vector<std::string> FileNames();

    // ---- Lists
    static DefinitionList<ObjectProperties>& ObjectProps();
    static DefinitionList<CraftingRewardPoolDefinition>& CraftingWheelPools();
    static DefinitionList<CraftingItemDefinition>& CraftingItems();
    static std::vector<CraftingPage>& CraftingPages();
    static DefinitionList<CraftingUpgradeDefinition>& CraftingUpgrades();
    static DefinitionList<CraftingCombinationDefinition>& CraftingCombinations();
    static DefinitionList<CollectibleItemDefinition>& CollectibleItems();
    static DefinitionList<CollectibleCollectionDefinition>& CollectibleCollections();
    static DefinitionList<CollectibleAppearanceGroupDefinition>& CollectibleAppearanceGroups();
    static DefinitionList<TradeDefinition>& Trades();
    static DefinitionList<TradeLevelDefinition>& TradeLevels();
    static DefinitionList<VillagerPlan>& IdlePlans();
    static DefinitionList<IslandEventDefinition>& IslandEvents();
    static DefinitionList<PuzzleLogicDefinition>& PuzzleSteps();
    static DefinitionList<GenericModifierDefinition>& VillagerMods();
    static DefinitionList<WheelModifierDefinition>& WheelModifiers();
    static DefinitionList<CrackObjectDefinition>& CrackObjects();
    static DefinitionList<CrackWinningsDefinition>& CrackWinnings();
    static DefinitionList<VineObjectDefinition>& VineObjects();
    static DefinitionList<TutorialDefinition>& Tutorials();
    static DefinitionList<SurvivalGameDefinition>& SurvivalGameDefs();
    static DefinitionList<AfflictionDefinition>& SurvivalGameAfflictions();
    static DefinitionList<AchievementDefinition>& Achievements();
    static DefinitionList<AfflictionSolutionDefinition>& AfflictionSolutions();
    static DefinitionList<StoreItemDefinition>& StoreItems();
    static DefinitionList<ClothingStoreItemDefinition>& ClothingItems();
    static DefinitionList<SalesInfoDefinition>& SalesInfo();
    static MainControlDefinition& MainControl();
    static AudioDefinitions& Audios();
    static ClothingItemsDefintion& ClothingDef();
    static TechSet& Technologies();
    static TechSet& TechChapters();
    static DailyRewardsDefinition& DailyRewards();
    static VillagerNames& VillagerNameCollection();

    // What the backend's catalogue brings at login counts as if it came last, whenever that is.
    static void AddFromCatalogue(std::shared_ptr<const StoreItemDefinition> item);
    static void AddFromCatalogue(std::shared_ptr<const AfflictionSolutionDefinition> solution);

    // ---- One definition by its key; the first match, or none (DataStorageLookups.cpp)
    static std::shared_ptr<const CraftingItemDefinition> GetCraftingItem(const std::string& id);
    static std::shared_ptr<const CraftingUpgradeDefinition> GetCraftingUpgrade(const std::string& id);
    static std::shared_ptr<const CraftingCombinationDefinition> GetCraftingFromCombination(const std::string& result);
    static std::shared_ptr<const CraftingCombinationDefinition> GetCraftingForCombination(const std::vector<std::string>& items);
    static std::shared_ptr<const ObjectProperties> GetObjectProperties(const std::string& id);
    static std::shared_ptr<const AfflictionSolutionDefinition> GetAfflictionSolutionDef(const std::string& id);
    static std::shared_ptr<const AchievementDefinition> GetAchievement(const std::string& id);
    static std::shared_ptr<const TradeLevelDefinition> GetTradeLevel(int level);
    static std::shared_ptr<const VillagerPlan> GetIdlePlan(const std::string& id);
    static std::shared_ptr<const IslandEventDefinition> GetIslandEvent(const std::string& id);
    static std::shared_ptr<const PuzzleLogicDefinition> GetPuzzleSteps(const std::string& id);
    static std::shared_ptr<const GenericModifierDefinition> GetVillagerMod(const std::string& id);
    static std::shared_ptr<const CrackObjectDefinition> GetCrackObject(const std::string& id);
    static std::shared_ptr<const CrackWinningsDefinition> GetCrackWinnings(const std::string& id);
    static std::shared_ptr<const VineObjectDefinition> GetVineObject(const std::string& id);
    static std::shared_ptr<const TutorialDefinition> GetTutorial(const std::string& id);
    static std::shared_ptr<const SurvivalGameDefinition> GetScenario(const std::string& id);
    static std::vector<std::shared_ptr<SurvivalMilestone>> GetScenarioMilestones(const std::string& scenario); // the definitions themselves
    static std::shared_ptr<const AfflictionDefinition> GetSurvivalAfflictionDef(const std::string& id);
    static std::shared_ptr<const StoreItemDefinition> GetStoreItem(const std::string& id);

    // ---- The store's side (DataStorageStore.cpp)
    static bool IsIapConsumable(const std::string& productId);
    static std::string GetItemSaleID(const std::string& itemId); // "noSale" without one
    static std::shared_ptr<const SalesInfoDefinition> GetSalesItem(const std::string& saleId);
    // Prices, tab and order as a listing of the backend has them.
    static void UpdateStoreItems(const std::string& tab, const std::vector<ListedStoreItem>& listing);
    static void UpdateStoreIAPs(const std::vector<BillingProduct>& products); // prices as the player reads them
    // "LS^50", "gift^Totem1^3"; an empty bonus for what is none.
    static Rewards::Bonus ParseBonusString(const std::string& text);
    static void AwardGameBonusesFromDeepLink(const std::vector<Rewards::Bonus>& gifts);
    static void AwardGameBonuses(const std::vector<std::string>& texts); // of a purchase: those that bring people
    static void CompleteSale(const std::string& saleId);                 // if it was for once only

    // ---- Answers that take some work
    static std::shared_ptr<const TradeDefinition> GetTrade(const std::string& id);
    static int GetPuzzleIndex(const std::string& id);
    static std::vector<std::string> GetRelatedActivePuzzles(const std::string& objectId);
    static std::string NameKeyOf(const std::string& id); // the text that names it
    // Names as labels show them: what a player typed is no mark-up.
    static std::string GetNameForID(const std::string& id);
    static std::string GetNameForVillager(const std::string& name, int reincarnation);
    static GenericModifierCollection BuildVillagerMod(const std::vector<std::string>& ids);
    static std::string GetVillagerModColor(const std::string& id);
    static std::string GetClothingAnimationOverride(const std::string& hat, const std::string& torso, const std::string& legs);
    static DefinitionList<WheelModifierDefinition> GetWheelModForBucket(int bucket);
    static DefinitionList<CrackWinningsDefinition> GetCurrentCrackWinnings();
    static std::shared_ptr<const VillagerPlan> GetRandomIdlePlan();
    static std::shared_ptr<const AfflictionDefinition> GetRandomAfflictionFromType(const std::string& type);
    static std::vector<std::string> GetAllAfflictionsIDsFromType(const std::string& type);
    static bool IsAfflictionType(const std::string& type);
    static int TimeToLavastones(float seconds);
    static int GetCraftingItemGeneration(const std::string& id);
    static bool ItemIsPart(const std::string& target, const std::string& id);
    static void SetCraftingPages(); // builds the crafting book anew

private:
    struct Definitions;
    struct FileReader;
    static const std::vector<FileReader>& Files();
    static void LinkCollectibles(const DefinitionList<CollectibleItemDefinition>& items,
        DefinitionList<CollectibleCollectionDefinition>& collections);
    template <class Change>
    static void ChangeStoreItems(Change change);
    // Without a store: an empty set, made anew.
    static Definitions& Get();

    Routine LoadVersion();
    Routine Download();
    void LoadFile(const std::string& folder, const std::string& name);

    static inline Ref<DataStorage> s_instance;
    std::unique_ptr<Definitions> m_definitions;
    MultiProgressTracker m_progressTracker;
    int m_versionBundle = 0;
    std::string m_versionString;
    bool m_versionFetched = false;
    bool m_versionFailed = false;
    bool m_loaded = false;
};
