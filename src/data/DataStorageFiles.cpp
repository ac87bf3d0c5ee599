// The designer files, in the order in which they are read, and what each of them fills.
#include "data/CsvDefinitions.h"
#include "data/DataStorage.h"
#include "data/DataStorageFiles.h"
#include "data/GameSettings.h"
#include "engine/core/Log.h"
#include "engine/data/UnknownWords.h"
#include "engine/text/Localisation.h"
#include "foundation/DebugTool.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/SurvivalGameDefinition.h"

namespace
{
// Lists replace the old ones in one step, so nobody ever sees half of one.
template <class T>
void ReadJson(std::string_view text, T& record)
{
    // A fresh T takes the values, and the record is touched only by the move at the end. If the
    // parsing throws before that, the old record stays whole, and nothing of it is mixed into the
    // new one.
    T read;
    // Problems with single fields are only logged. The sheet's name in the message comes from
    // SheetBlock::sheetName, which ReadFile sets before it calls a reader.
    const ReadContext context{.complain = [](std::string_view field, std::string_view problem) {
        Log::Warning("{}: \"{}\" {}", SheetBlock::sheetName, field, problem);
    }};
    const Json json = Json::Parse(text);
    ReadValue(FieldKindOf<T>::kind, json, &read, context);
    // Words in the file that no field takes, such as a misspelt key, would otherwise be dropped in
    // silence. They are warnings only, and the record is taken all the same.
    FindUnknownWords(FieldKindOf<T>::kind, json, [](const std::string& where, const std::string& word) { Log::Warning("{}: {}: nobody reads \"{}\"", SheetBlock::sheetName, where, word); });
    record = std::move(read);
}

// "Farming Level 2 Cost"; a missing level lets the later ones move up.
TechSet ReadTechSet(std::string_view text, std::string_view suffix)
{
    // The sheet's words and the members differ in places: "Parenting" fills breeding and
    // "Building" fills construction.
    static constexpr std::pair<std::string_view, std::vector<int> TechSet::*> skills[] = {{"Research", &TechSet::research},
        {"Farming", &TechSet::farming}, {"Parenting", &TechSet::breeding}, {"Healing", &TechSet::healing},
        {"Building", &TechSet::construction}, {"Crafting", &TechSet::crafting}};
    const Grid grid = CsvParser::ParseSheet(text);
    const SheetBlock sheet = SheetBlock::Whole(grid);
    TechSet set;
    // Looks for ten levels, 0 to 9, of each skill. As -1 stands for a missing cell, a cell that
    // holds -1 is left out too. With values for the levels 0, 1 and 3 the list has three entries,
    // and the one of level 3 stands at position 2.
    for (int level = 0; level < 10; ++level)
        for (const auto& [skill, values] : skills)
            if (const int value = sheet.Get(fmt::format("{} Level {} {}", skill, level, suffix), -1); value != -1)
                (set.*values).push_back(value);
    return set;
}
}

// The table is built at the first call and kept. Download goes through it from top to bottom, so
// an entry that uses what another one fills must stand below it, as "collections" stands below
// "collectibles".
const std::vector<DataStorage::FileReader>& DataStorage::Files()
{
    using Text = std::string_view;
    using Csv = CsvDefinitions;
    constexpr auto drop = Csv::Empty::Drop;
    static const std::vector<FileReader> files{
        {"GameConfig", "objectsave", [](Definitions& d, Text t) { d.objectProps = Csv::Whole<ObjectProperties>(t); }},
        {"GameConfig", "MainControl", [](Definitions& d, Text t) { ReadJson(t, d.mainControl); }},
        {"GameConfig", "GameSettings", [](Definitions&, Text t) { GameSettings::Load(t); }},
        {"GameConfig", "villagernames", [](Definitions& d, Text t) { d.villagerNames = VillagerNames(t); }},
        {"GameConfig", "idleplans", [](Definitions& d, Text t) { ReadJson(t, d.idlePlans); }},
        {"GameConfig", "Audio", [](Definitions& d, Text t) { ReadJson(t, d.audios); }},
        {"Catalogue", "StoreItemsFreeToPlay",
            [](Definitions& d, Text t) {
                StoreItemDefinitions items;
                ReadJson(t, items);
                // The file's rows replace the old ones, and the catalogue's are added behind them
                // again, so reading the file anew doesn't lose what came at login. GetStoreItem
                // takes the first match, so where both have an id the file's row wins.
                d.iaps = std::move(items.def);
                d.iaps.insert(d.iaps.end(), d.catalogueItems.begin(), d.catalogueItems.end());
            }},
        {"GameConfig", "Achievements",
            [](Definitions& d, Text t) {
                AchievementDefinitions achievements;
                ReadJson(t, achievements);
                d.achievements = std::move(achievements.def);
            }},
        {"GameConfig", "trades", [](Definitions& d, Text t) { d.trades = Csv::Whole<TradeDefinition>(t); }},
        {"GameConfig", "tradeLevels", [](Definitions& d, Text t) { d.tradeLevels = Csv::Whole<TradeLevelDefinition>(t); }},
        {"GameConfig", "crafting",
            [](Definitions& d, Text t) {
                // The sheet is parsed once, and each list takes the block under its own label.
                const Grid grid = CsvParser::ParseSheet(t);
                d.craftingItems = Csv::Labelled<CraftingItemDefinition>(grid, "crafting items", drop);
                d.craftingCombinations = Csv::Labelled<CraftingCombinationDefinition>(grid, "crafting combinations");
                d.craftingUpgrades = Csv::Labelled<CraftingUpgradeDefinition>(grid, "crafting upgrades", drop);
                // Must come after craftingItems is filled: the pages are made from the items in
                // the store and know them only by id and index.
                SetCraftingPages();
            }},
        {"GameConfig", "collectibles",
            [](Definitions& d, Text t) {
                d.collectibleItems = Csv::Labelled<CollectibleItemDefinition>(CsvParser::ParseSheet(t), "collectible items", drop);
            }},
        {"GameConfig", "collections",
            [](Definitions& d, Text t) {
                const Grid grid = CsvParser::ParseSheet(t);
                d.collectibleCollections = Csv::Labelled<CollectibleCollectionDefinition>(grid, "collections", drop);
                d.collectibleAppearanceGroups = Csv::Labelled<CollectibleAppearanceGroupDefinition>(grid, "appearance groups", drop);
                // Needs both lists. The items come from the "collectibles" entry above; with an
                // empty item list the collections would get no items.
                LinkCollectibles(d.collectibleItems, d.collectibleCollections);
            }},
        {"GameConfig", "dailyrewards", [](Definitions& d, Text t) { d.dailyRewards.LoadFromCSV(t); }},
        {"GameConfig", "researchtech",
            [](Definitions& d, Text t) {
                // The same sheet is read twice with another last word: "Farming Level 2 Cost" goes
                // to techSet, "Farming Level 2 Chapter" to techChapters.
                d.techSet = ReadTechSet(t, "Cost");
                d.techChapters = ReadTechSet(t, "Chapter");
            }},
        {"GameConfig", "islandevents", [](Definitions& d, Text t) { d.islandEvents = Csv::Whole<IslandEventDefinition>(t); }},
        {"GameConfig", "puzzlesteps",
            [](Definitions& d, Text t) {
                d.puzzleSteps = Csv::Whole<PuzzleLogicDefinition>(t);
                for (auto& puzzle : d.puzzleSteps)
                {
                    // The list holds const records, so the related objects are worked out on a
                    // copy, which then takes the place of the record as read.
                    const auto whole = std::make_shared<PuzzleLogicDefinition>(*puzzle);
                    whole->PopulateRelatedObjects();
                    puzzle = whole;
                }
            }},
        {"GameConfig", "genericmodifiers", [](Definitions& d, Text t) { d.villagerMods = Csv::Whole<GenericModifierDefinition>(t); }},
        {"GameConfig", "wheelmodifiers", [](Definitions& d, Text t) { d.wheelModifiers = Csv::Whole<WheelModifierDefinition>(t); }},
        {"GameConfig", "craftingwheelrewards",
            [](Definitions& d, Text t) {
                d.craftingWheelPools = Csv::Labelled<CraftingRewardPoolDefinition>(CsvParser::ParseSheet(t), "crafting reward pools");
            }},
        {"GameConfig", "crack",
            [](Definitions& d, Text t) {
                const Grid grid = CsvParser::ParseSheet(t);
                d.crackObjects = Csv::Labelled<CrackObjectDefinition>(grid, "Cracks");
                d.crackWinnings = Csv::Labelled<CrackWinningsDefinition>(grid, "Winnings");
                d.vineObjects = Csv::Labelled<VineObjectDefinition>(grid, "Vines");
            }},
        {"GameConfig", "Tutorials", [](Definitions& d, Text t) { d.tutorials = Csv::Whole<TutorialDefinition>(t); }},
        {"GameConfig", "ClothingItems", [](Definitions& d, Text t) { ReadJson(t, d.clothingDef); }},
        {"GameConfig", "SurvivalAfflictions", [](Definitions& d, Text t) { d.survivalAfflcitionDefs = Csv::Whole<AfflictionDefinition>(t); }},
        {"GameConfig", "SurvivalScenarios", [](Definitions& d, Text t) { d.survivalGameDefs = Csv::Whole<SurvivalGameDefinition>(t); }},
        {"GameConfig", "AfflictionSolutions",
            [](Definitions& d, Text t) {
                d.afflictionSolutions = Csv::Whole<AfflictionSolutionDefinition>(t);
                // As with the store items: rows from the catalogue go behind those of the file,
                // and the file's row is found first where an id is in both.
                d.afflictionSolutions.insert(d.afflictionSolutions.end(), d.catalogueSolutions.begin(), d.catalogueSolutions.end());
            }},
        {"Survival", "Localization", [](Definitions&, Text t) { Localisation::Import(t); }},
    };
    return files;
}

// Gives each collection the items that name it, in the order of the item list. The records are
// const, so each one is copied, completed and put back in its place; a pointer taken before still
// leads to the record without these items.
void DataStorage::LinkCollectibles(const DefinitionList<CollectibleItemDefinition>& items,
    DefinitionList<CollectibleCollectionDefinition>& collections)
{
    for (auto& collection : collections)
    {
        const auto whole = std::make_shared<CollectibleCollectionDefinition>(*collection);
        std::ranges::copy_if(items, std::back_inserter(whole->items), [&whole](const auto& item) { return item->collection == whole->id; });
        collection = whole;
    }
    // An item with an unknown collection is only reported. It stays in the item list and can be
    // found by its id, but no collection shows it.
    for (const auto& item : items)
        if (std::ranges::none_of(collections, [&item](const auto& collection) { return collection->id == item->collection; }))
            DebugTool::LogWarning("Couldn't find collection with id '{}' for item '{}'", item->collection, item->id);
}

// Finds the reader by name alone, without the folder and with upper and lower case as written in
// the table. False means that the name is unknown or that the reader threw; both are logged, and
// nothing derived from std::exception gets out to the caller.
bool DataStorage::ReadFile(std::string_view name, std::string_view text)
{
    for (const FileReader& file : Files())
        if (file.name == name)
            try
            {
                // Shared by all readers, so it must be set before each one runs; otherwise
                // warnings would carry the name of the file read before.
                SheetBlock::sheetName = file.name;
                // Without a store Get() answers an empty set made for the occasion: the text is
                // still parsed and its problems are logged, but the lists read from it are not
                // kept in a store.
                file.read(Get(), text);
                return true;
            }
            catch (const std::exception& error)
            {
                Log::Error("{}: {}", name, error.what());
                return false;
            }
    Log::Error("{}: no reader knows this file", name);
    return false;
}

// The names come in reading order and without folders, just as ReadFile wants them.
std::vector<std::string> DataStorage::FileNames()
{
    std::vector<std::string> names;
    for (const FileReader& file : Files())
        names.emplace_back(file.name);
    return names;
}
