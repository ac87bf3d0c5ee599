/*
 * Keeps the game's definitions in one component that survives scene loads and hands them out
 * through static accessors. These go through Get, which finds the tables of the awake instance or,
 * without one, an empty set. The component also holds the game's version: Awake starts
 * LoadVersion, HandleVersion turns version text into a number, and VersionAllowed compares the
 * text with a required minimum. Store items and affliction solutions can be added one at a time
 * through AddFromCatalogue.
 */
#include "data/DataStorage.h"

#include "data/DataStorageFiles.h"
#include "engine/app/GameRun.h"
#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(DataStorage);

DataStorage::DataStorage() : m_definitions(std::make_unique<Definitions>()) {}
// Defined here because destroying the unique_ptr needs the complete Definitions type.
DataStorage::~DataStorage() = default;

// Sets the instance first, so that the static accessors already reach this object when the tracker
// and the version routine start.
void DataStorage::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    m_progressTracker.Start();
    StartRoutine(LoadVersion());
}

DataStorage::Definitions& DataStorage::Get()
{
    if (s_instance)
        return *s_instance->m_definitions;
    static Definitions none;
    // The fallback is emptied on every call, so whatever was written to it is gone at the next
    // one, and a reference taken earlier sees its list cleared. Do not keep references obtained
    // before Awake.
    return none = Definitions();
}

// These return the tables themselves, not copies: with an instance awake, a change made through
// the reference is seen by later callers.
DefinitionList<ObjectProperties>& DataStorage::ObjectProps() { return Get().objectProps; }
DefinitionList<CraftingRewardPoolDefinition>& DataStorage::CraftingWheelPools() { return Get().craftingWheelPools; }
DefinitionList<CraftingItemDefinition>& DataStorage::CraftingItems() { return Get().craftingItems; }
std::vector<CraftingPage>& DataStorage::CraftingPages() { return Get().craftingPages; }
DefinitionList<CraftingUpgradeDefinition>& DataStorage::CraftingUpgrades() { return Get().craftingUpgrades; }
DefinitionList<CraftingCombinationDefinition>& DataStorage::CraftingCombinations() { return Get().craftingCombinations; }
DefinitionList<CollectibleItemDefinition>& DataStorage::CollectibleItems() { return Get().collectibleItems; }
DefinitionList<CollectibleCollectionDefinition>& DataStorage::CollectibleCollections() { return Get().collectibleCollections; }
DefinitionList<CollectibleAppearanceGroupDefinition>& DataStorage::CollectibleAppearanceGroups() { return Get().collectibleAppearanceGroups; }
DefinitionList<TradeDefinition>& DataStorage::Trades() { return Get().trades; }
DefinitionList<TradeLevelDefinition>& DataStorage::TradeLevels() { return Get().tradeLevels; }
DefinitionList<VillagerPlan>& DataStorage::IdlePlans() { return Get().idlePlans; }
DefinitionList<IslandEventDefinition>& DataStorage::IslandEvents() { return Get().islandEvents; }
DefinitionList<PuzzleLogicDefinition>& DataStorage::PuzzleSteps() { return Get().puzzleSteps; }
DefinitionList<GenericModifierDefinition>& DataStorage::VillagerMods() { return Get().villagerMods; }
DefinitionList<WheelModifierDefinition>& DataStorage::WheelModifiers() { return Get().wheelModifiers; }
DefinitionList<CrackObjectDefinition>& DataStorage::CrackObjects() { return Get().crackObjects; }
DefinitionList<CrackWinningsDefinition>& DataStorage::CrackWinnings() { return Get().crackWinnings; }
DefinitionList<VineObjectDefinition>& DataStorage::VineObjects() { return Get().vineObjects; }
DefinitionList<TutorialDefinition>& DataStorage::Tutorials() { return Get().tutorials; }
DefinitionList<SurvivalGameDefinition>& DataStorage::SurvivalGameDefs() { return Get().survivalGameDefs; }
DefinitionList<AfflictionDefinition>& DataStorage::SurvivalGameAfflictions() { return Get().survivalAfflcitionDefs; }
DefinitionList<AchievementDefinition>& DataStorage::Achievements() { return Get().achievements; }
DefinitionList<AfflictionSolutionDefinition>& DataStorage::AfflictionSolutions() { return Get().afflictionSolutions; }
DefinitionList<StoreItemDefinition>& DataStorage::StoreItems() { return Get().iaps; }
DefinitionList<ClothingStoreItemDefinition>& DataStorage::ClothingItems() { return Get().clothingItems; }
DefinitionList<SalesInfoDefinition>& DataStorage::SalesInfo() { return Get().saleItems; }
MainControlDefinition& DataStorage::MainControl() { return Get().mainControl; }
AudioDefinitions& DataStorage::Audios() { return Get().audios; }
ClothingItemsDefintion& DataStorage::ClothingDef() { return Get().clothingDef; }
TechSet& DataStorage::Technologies() { return Get().techSet; }
TechSet& DataStorage::TechChapters() { return Get().techChapters; }
DailyRewardsDefinition& DataStorage::DailyRewards() { return Get().dailyRewards; }
VillagerNames& DataStorage::VillagerNameCollection() { return Get().villagerNames; }

bool DataStorage::IsRelease()
{
    return !GameRun::hasTools;
}

// Without an instance these answer false, 0 or "0.0.0", so they can be asked before Awake.
bool DataStorage::Loaded() { return s_instance && s_instance->m_loaded; }
bool DataStorage::VersionFetched() { return s_instance && s_instance->m_versionFetched; }
bool DataStorage::VersionFailed() { return s_instance && s_instance->m_versionFailed; }
int DataStorage::VersionBundle() { return s_instance ? s_instance->m_versionBundle : 0; }
std::string DataStorage::VersionString() { return s_instance ? s_instance->m_versionString : "0.0.0"; }

// Packs a version of three parts into one number: 1.12.3 becomes 10000 + 1200 + 3 = 11203. Text
// with another number of parts is marked as failed, yet m_versionString keeps it. The numbers sort
// like the versions as long as the second and third parts stay below 100.
void DataStorage::HandleVersion(const std::string& version)
{
    m_versionString = version;
    const std::vector<std::string> parts = SplitText(version, '.');
    if (parts.size() != 3)
    {
        m_versionFailed = true;
        return;
    }
    // A part that does not parse counts as 0, so 1.x.3 gives 10003 and is still marked as fetched.
    const auto part = [&parts](size_t i) { return ParseWhole(parts[i]).value_or(0); };
    m_versionBundle = 10000 * part(0) + 100 * part(1) + part(2);
    m_versionFetched = true;
}

bool DataStorage::VersionAllowed(const std::string& minVersion)
{
    if (!s_instance)
        return false;
    std::vector<std::string> own = SplitText(VersionString(), '.');
    std::vector<std::string> minimum = SplitText(minVersion, '.');
    std::erase(own, "");
    std::erase(minimum, "");
    if (own.size() < 3 || minimum.size() < 3)
    {
        DebugTool::LogError("Couldn't split versions correctly {} {}", VersionString(), minVersion);
        return false;
    }
    for (size_t i = 0; i < 3; ++i)
    {
        const std::optional<int> ours = ParseWhole(own[i]);
        const std::optional<int> theirs = ParseWhole(minimum[i]);
        // An unreadable part refuses the version if the comparison gets that far: 2.x.0 against
        // 1.0.0 is already settled by the first part.
        if (!ours || !theirs)
            return false;
        if (*ours != *theirs)
            return *ours > *theirs;
    }
    return true;
}

// Puts the item in two lists that share the same object; StoreItems returns the second. An id that
// is already present is not looked for, so adding an item twice lists it twice.
void DataStorage::AddFromCatalogue(std::shared_ptr<const StoreItemDefinition> item)
{
    Get().catalogueItems.push_back(item);
    Get().iaps.push_back(std::move(item));
}

// Does for solutions what the overload above does for store items. Without an instance the
// addition is lost, because the next call to Get empties the fallback.
void DataStorage::AddFromCatalogue(std::shared_ptr<const AfflictionSolutionDefinition> solution)
{
    Get().catalogueSolutions.push_back(solution);
    Get().afflictionSolutions.push_back(std::move(solution));
}
