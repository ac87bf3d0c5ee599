/*
 * Gives the bodies of the two nested types that DataStorage only declares: the set of all
 * definitions, and the table row that ties a designer file to the function that reads it. Such a
 * function gets the set and the file's text, and replaces its own part of the set. Most of the
 * content sits in lists of shared pointers to const records, so a reader that has to complete a
 * record puts a finished copy in its place.
 */
#pragma once
#include "data/ClothingDefinitions.h"
#include "data/CollectibleDefinitions.h"
#include "data/CrackDefinitions.h"
#include "data/CraftingDefinitions.h"
#include "data/CraftingPage.h"
#include "data/DailyRewardsDefinition.h"
#include "data/DataStorage.h"
#include "data/IslandEventDefinition.h"
#include "data/JsonDefinitions.h"
#include "data/ModifierDefinitions.h"
#include "data/ObjectProperties.h"
#include "data/TechSet.h"
#include "data/TradeDefinitions.h"
#include "data/TutorialDefinition.h"
#include "data/VillagerNames.h"

// What the store holds, and how its files fill it. Only its own .cpp files need this.

struct DataStorage::Definitions
{
    MainControlDefinition mainControl;
    // The rows of the store file first, then those of catalogueItems.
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
    // Derived from craftingItems by SetCraftingPages, which has to run again when the items
    // change.
    std::vector<CraftingPage> craftingPages;
    DefinitionList<CraftingUpgradeDefinition> craftingUpgrades;
    DefinitionList<CraftingCombinationDefinition> craftingCombinations;
    DefinitionList<CollectibleItemDefinition> collectibleItems;
    // Completed copies that carry their own items, made by LinkCollectibles.
    DefinitionList<CollectibleCollectionDefinition> collectibleCollections;
    DefinitionList<CollectibleAppearanceGroupDefinition> collectibleAppearanceGroups;
    DailyRewardsDefinition dailyRewards;
    DefinitionList<TradeDefinition> trades;
    DefinitionList<TradeLevelDefinition> tradeLevels;
    DefinitionList<VillagerPlan> idlePlans;
    TechSet techSet;
    TechSet techChapters;
    DefinitionList<IslandEventDefinition> islandEvents;
    // The order counts here: GetPuzzleIndex answers the position in this list.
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

// One designer file: where it lies and how it is read.
struct DataStorage::FileReader
{
    std::string_view folder;
    // The key for ReadFile, so it must be unique over all folders.
    std::string_view name;
    // A plain function pointer: a reader can't capture anything and works with its two arguments
    // and static state.
    void (*read)(Definitions& definitions, std::string_view text);
};
