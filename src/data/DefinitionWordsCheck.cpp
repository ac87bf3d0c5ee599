// Words of the designer files that are neither pictures nor texts nor things, and that the code would pass over in
// silence.
#include "data/ClothingDefinitions.h"
#include "data/CollectibleDefinitions.h"
#include "data/CrackDefinitions.h"
#include "data/CraftingDefinitions.h"
#include "data/DailyRewardsDefinition.h"
#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "data/LoadedDefinitions.h"
#include "data/ModifierDefinitions.h"
#include "data/ObjectProperties.h"
#include "data/TradeDefinitions.h"
#include "data/VillagerNames.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "services/backend/BackendContent.h"

namespace
{
// The word must match exactly, capitals included, and an empty word is a fault unless the list has
// one.
template <class List>
void NeedsWord(std::string_view file, const std::string& where, const std::string& word, const List& known)
{
    if (std::ranges::find(known, word) == std::end(known))
        ContentCheck::Fault(file, where, fmt::format("nobody knows the word \"{}\"", word));
}

// What stands on an island, or can be put there.
std::set<std::string> Identifiers()
{
    std::set<std::string> identifiers;
    std::vector<std::string> paths = Assets::List("templates/island");
    // Templates count beside the two maps, so an object that is only put down during play is known
    // as well.
    paths.insert(paths.end(), {"scenes/IslandMap.json", "scenes/IslandMapB.json"});
    for (const std::string& path : paths)
        ContentCheck::VisitObjects(path, [&identifiers](const Json& object) {
            for (const Json& component : object["components"].Items())
                identifiers.insert(component["identifier"].AsText());
        });
    return identifiers;
}

void CheckPlaces()
{
    const std::set<std::string> identifiers = Identifiers();
    // Cracks and vines are both reported under "crack", whichever list they come from.
    const auto needsPlace = [&identifiers](const std::string& id) {
        if (!identifiers.contains(id))
            ContentCheck::Fault("crack", id, "there is no such object on an island");
    };
    for (const auto& crack : DataStorage::CrackObjects())
        needsPlace(crack->id);
    for (const auto& vine : DataStorage::VineObjects())
        needsPlace(vine->id);
    // What a class calls itself at times, beside the word in the scene.
    static constexpr std::string_view calledByCode[] = {"crack", "vineSource", "snakenestMoved", "deadtree"};
    // An object found on an island needs a text whose key is its bare id. One that isn't there
    // passes only if code uses that name, and then no text is asked for.
    for (const auto& object : DataStorage::ObjectProps())
        if (identifiers.contains(object->id))
            ContentCheck::NeedsText("objectsave", object->id, object->id);
        else if (std::ranges::find(calledByCode, object->id) == std::end(calledByCode))
            ContentCheck::Fault("objectsave", object->id, "there is no such object on an island");
}

void CheckCrafting()
{
    static constexpr std::string_view pages[] = {"natural", "combo", "Chapter3"};
    // Page and index together make a place: index 3 may occur on "natural" and on "combo", but a
    // second index 3 on "natural" is a fault.
    std::set<std::pair<std::string, int>> places;
    for (const auto& item : DataStorage::CraftingItems())
        if (item->index >= 0)
        {
            // Only items with a place are tested, so one with a negative index may have any page
            // or none.
            NeedsWord("crafting", item->id, item->page, pages);
            if (!places.emplace(item->page, item->index).second)
                ContentCheck::Fault("crafting", item->id, fmt::format("something else stands at place {} of its page", item->index));
        }
    // The upgrades must be numbered from 0 without a gap. With three rows ending in 0, 1 and 3,
    // upgrade_2 isn't found, and the fault is told at the third row, for table 3.
    for (size_t i = 0; i < DataStorage::CraftingUpgrades().size(); ++i)
        if (!DataStorage::GetCraftingUpgrade(fmt::format("upgrade_{}", i)))
            ContentCheck::Fault("crafting", DataStorage::CraftingUpgrades()[i]->id, fmt::format("there is no upgrade_{}, which table {} asks for", i, i + 1));
}

void CheckRewards()
{
    static constexpr std::string_view currencies[] = {"TP", "FD", "LS"}, colours[] = {"red", "purple", "blue", "green"};
    // An award may be an "item:" entry, something the store knows, or a currency. Only when the
    // first two fail is the word held against the currencies.
    for (const auto& trade : DataStorage::Trades())
        if (!trade->award.starts_with("item:") && !BackendContent::Get().FindItem(trade->award))
            NeedsWord("trades", trade->id, trade->award, currencies);
    for (const auto& slice : DataStorage::WheelModifiers())
        NeedsWord("wheelmodifiers", slice->mod, slice->color, colours);
    // The collection is a throwaway: applying the modifier matters only for the complaints it
    // raises about words it doesn't know, which count while this check runs.
    for (const auto& modifier : DataStorage::VillagerMods())
        GenericModifierCollection().ApplyModifier(*modifier);
    using Type = DailyRewardsItemDefinition::RewardType;
    // Crafting and wheel days are left out, since their parameter isn't read as an amount. For all
    // others it must be a whole number.
    for (const auto& day : DataStorage::DailyRewards().Items())
        if (const bool isAmount = day->rewardType != Type::CraftItem && day->rewardType != Type::WheelSpin; isAmount && !ParseWhole(day->parameter))
            ContentCheck::Fault("dailyrewards", std::to_string(day->day), fmt::format("\"{}\" is no amount", day->parameter));
    // Only the currency's name is tested here, not the maximum that goes with it.
    for (const auto& [currency, most] : DataStorage::MainControl().CurrenciesMaximum)
        NeedsWord("MainControl", "CurrenciesMaximum", currency, currencies);
    for (const auto& find : DataStorage::CollectibleItems())
    {
        if (find->type != "collectible")
            ContentCheck::Fault("collectibles", find->id, fmt::format("a find's type is \"collectible\", not \"{}\"", find->type));
        // A blank cell means that nothing is required. Otherwise the id must be that of another
        // row in the same list, as an ordinary item won't do.
        if (!find->requiredItem.empty() && std::ranges::none_of(DataStorage::CollectibleItems(), [&find](const auto& other) { return other->id == find->requiredItem; }))
            ContentCheck::Fault("collectibles", find->id, "there is no find " + find->requiredItem);
    }
}

// "true", "false" or a number: an object's answer is never anything else.
void CheckPuzzles()
{
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        for (const auto& step : puzzle->steps)
        {
            // Steps without an achievement are fine; a named one must be in the list of
            // achievements.
            const std::string& achievement = step->completionAchievement;
            if (!achievement.empty() && std::ranges::none_of(DataStorage::Achievements(), [&](const auto& one) { return one->id == achievement; }))
                ContentCheck::Fault("puzzlesteps", puzzle->puzzleId, "there is no achievement " + achievement);
            // What counts is whether the value can be read as a flag or a number, not whether the
            // object ever reaches it. So "false" and "0.5" pass, while "open" is reported.
            for (const auto* statements : {&step->conditions_and, &step->conditions_or})
                for (const auto& statement : *statements)
                    if (const std::string& value = statement->referenceValue; !ParseFlag(value) && !ParseFraction(value))
                        ContentCheck::Fault("puzzlesteps", puzzle->puzzleId, fmt::format("{} never answers \"{}\"", statement->objectId, value));
        }
}

void CheckNames()
{
    const VillagerNames& names = DataStorage::VillagerNameCollection();
    // Each header goes with a pointer to its column, so no names are copied and the fault can tell
    // which column is meant.
    const std::pair<const char*, const std::vector<std::string>*> columns[] = {{"FemaleNames", &names.FemaleNames}, {"MaleNames", &names.MaleNames}, {"LastNames", &names.LastNames}};
    for (const auto& [header, column] : columns)
        if (column->empty())
            ContentCheck::Fault("villagernames", header, "the column is missing or empty");
}

// The old setting is kept and put back at the end, so that checks running afterwards find the tool
// as it was.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    // Here the readers' complaints count, which are off in play.
    const bool before = std::exchange(DebugTool::disabled, false);
    {
        // The definitions are loaded only after complaints have been switched on, so those raised
        // while loading count too. The inner block ends their life before the setting is put back.
        const LoadedDefinitions loaded;
        for (const auto& check : {CheckPlaces, CheckCrafting, CheckRewards, CheckPuzzles, CheckNames})
            check();
    }
    DebugTool::disabled = before;
});
}
