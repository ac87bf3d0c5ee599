// Finds what the designer files say to nobody or name in vain: cells that no reader takes, and ids,
// pictures and texts that don't exist.
#include "data/DataStorageFiles.h"
#include "data/UnreadCells.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "foundation/Utils.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "services/backend/BackendContent.h"
#include "survival/SurvivalGameDefinition.h"

namespace
{
// The game's code gives these away itself.
constexpr std::string_view givenByCode[] = {"charcoal_resource"};
// Slices of the two wheels that are no things.
constexpr std::string_view wheelWords[] = {"time", "spin_again"};

// std::end instead of a member lets plain arrays and containers both go in.
template <class List>
bool Contains(const List& list, std::string_view word)
{
    return std::ranges::find(list, word) != std::end(list);
}

// The name comes without an ending. A .csv is tried first, so it wins where a .json of the same
// name exists too.
std::optional<std::string> FindText(const std::string& name)
{
    for (const char* ending : {".csv", ".json"})
        if (const std::optional<std::string> path = Assets::FindByName("bundles", name + ending))
            return Assets::Read(*path);
    return std::nullopt;
}

void ReadFiles()
{
    for (const std::string& name : DataStorage::FileNames())
    {
        const std::optional<std::string> text = FindText(name);
        if (!text)
        {
            // A missing file is reported and the others are still read, so one run shows as many
            // faults as it can.
            ContentCheck::Fault(name, "", "the file is missing");
            continue;
        }
        // The reader runs inside the callback, so UnreadCells holds the whole text and can compare
        // it with what the reader took from it.
        UnreadCells::Tell(name, *text, [&] { DataStorage::ReadFile(name, *text); });
    }
}

// What a player can own: things of the crafting book and of afflictions, finds, currencies, what the store knows, and
// parts for quests, which have a name at least.
bool IsItem(const std::string& id)
{
    // One lambda serves both an affliction's crafting items and the collectibles, as each is a
    // pointer to something with an id.
    const auto isFind = [&id](const auto& find) { return find->id == id; };
    const auto bringsIt = [&isFind](const auto& affliction) { return std::ranges::any_of(affliction->craftingItem, isFind); };
    // One hit is enough. The last test is the widest: any id that has a text passes, so a fault
    // means that the id is known nowhere and has no text either.
    return DataStorage::GetCraftingItem(id) || std::ranges::any_of(DataStorage::SurvivalGameAfflictions(), bringsIt) || id == "TP" || id == "FD" || id == "LS" || BackendContent::Get().FindItem(id)
        || std::ranges::any_of(DataStorage::CollectibleItems(), isFind) || Utils::CanLocalize(id);
}

void NeedsItem(std::string_view file, const std::string& where, const std::string& id)
{
    // An empty id is no fault, since callers pass cells that may be left blank, such as an
    // object's recharge item.
    if (!id.empty() && !IsItem(id))
        ContentCheck::Fault(file, where, "there is no item " + id);
}

void NeedsStory(std::string_view file, const std::string& where, const std::string& id)
{
    // As with items, an empty id means that no story is wanted. Otherwise a file of that name must
    // be among the cutscenes.
    if (!id.empty() && !Assets::FindByName("bundles/cutscenes", id))
        ContentCheck::Fault(file, where, "there is no story " + id);
}

void CheckCrafting()
{
    for (const auto& item : DataStorage::CraftingItems())
    {
        ContentCheck::NeedsPicture("crafting", item->id, item->sprite);
        ContentCheck::NeedsPicture("crafting", item->id, item->gameSprite);
        // An item without a name of its own is shown by the text "Resource_" plus its id, so that
        // text must exist instead.
        ContentCheck::NeedsText("crafting", item->id, item->name.empty() ? "Resource_" + item->id : item->name);
    }
    for (const auto& recipe : DataStorage::CraftingCombinations())
    {
        NeedsItem("crafting", recipe->result, recipe->result);
        for (const std::string& ingredient : recipe->items)
        {
            NeedsItem("crafting", recipe->result, ingredient);
            // A negative index means that the item has no place in the book. It may still exist as
            // an item, but a recipe can't ask for it.
            if (const auto item = DataStorage::GetCraftingItem(ingredient); item && item->index < 0)
                ContentCheck::Fault("crafting", recipe->result, ingredient + " has no place in the book, so nobody can mix it");
            // If the result were needed to make one of its own ingredients, the first piece could
            // never be made.
            if (DataStorage::ItemIsPart(ingredient, recipe->result))
                ContentCheck::Fault("crafting", recipe->result, "goes into its own making");
        }
        if (recipe->items.size() < 2)
            ContentCheck::Fault("crafting", recipe->result, "a recipe needs two ingredients");
    }
}

// Everything in the crafting book is made or found somewhere.
void CheckSources()
{
    // The raw texts of the other files run together into one string, which is searched for every
    // item below. A missing file adds nothing here, as ReadFiles has reported it.
    std::string sources;
    for (const std::string& name : DataStorage::FileNames())
        if (name != "crafting" && name != "trades" && name != "tradeLevels" && name != "Localization")
            sources += FindText(name).value_or("");
    // Only items with a place in the book are asked about. A recipe is the first source tried,
    // then any mention in the texts, then the list of what code gives. The search is for a plain
    // run of letters, so a mention inside a longer id counts too.
    for (const auto& item : DataStorage::CraftingItems())
        if (item->index >= 0 && !DataStorage::GetCraftingFromCombination(item->id) && sources.find(item->id) == std::string::npos
            && !Contains(givenByCode, item->id))
            ContentCheck::Fault("crafting", item->id, "nothing makes or gives it");
}

// A word that the object doesn't know would leave its puzzle unsolved for ever.
void CheckPuzzleWords()
{
    // Maps an object's identifier to the component type that answers for it, gathered from both
    // maps.
    std::map<std::string, const ComponentType*, std::less<>> classes;
    for (const char* map : {"scenes/IslandMap.json", "scenes/IslandMapB.json"})
        ContentCheck::VisitObjects(map, [&classes](const Json& object) {
            // Components of an unknown type or without an identifier are skipped. If an identifier
            // comes up again, emplace keeps the type found first.
            for (const Json& component : object["components"].Items())
                if (const ComponentType* type = ComponentType::Find(component["type"].AsText()); type && component.Has("identifier"))
                    classes.emplace(component["identifier"].AsText(), type);
        });
    // Both lists of conditions are checked alike. A statement about an object that isn't on the
    // maps passes here, and so does "exists", which needs no reading of the object's class.
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        for (const auto& step : puzzle->steps)
            for (const auto* statements : {&step->conditions_and, &step->conditions_or})
                for (const auto& statement : *statements)
                    if (const auto found = classes.find(statement->objectId); found != classes.end() && statement->referenceName != "exists"
                        && !FindReading(found->second->readings(), statement->referenceName))
                        ContentCheck::Fault("puzzlesteps", puzzle->puzzleId,
                            fmt::format("{} can't be asked for \"{}\"", statement->objectId, statement->referenceName));
}

void CheckObjects()
{
    for (const auto& object : DataStorage::ObjectProps())
    {
        ContentCheck::NeedsText("objectsave", object->id, object->observeString);
        // A blank recharge item passes, as NeedsItem ignores empty ids. The requirements go
        // through the same test one by one.
        NeedsItem("objectsave", object->id, object->rechargeItem);
        for (const std::string& item : object->requirements->items)
            NeedsItem("objectsave", object->id, item);
        if (!object->plan->steps.empty())
            ContentCheck::Fault("objectsave", object->id, "nobody carries out the plan in its row, but " + object->id + "-plan");
    }
    for (const auto& puzzle : DataStorage::PuzzleSteps())
    {
        ContentCheck::NeedsPicture("puzzlesteps", puzzle->puzzleId, puzzle->puzzleIconUnfinished);
        ContentCheck::NeedsPicture("puzzlesteps", puzzle->puzzleId, puzzle->puzzleIconFinished);
        ContentCheck::NeedsText("puzzlesteps", puzzle->puzzleId, "puzzle_" + puzzle->puzzleId);
        ContentCheck::NeedsText("puzzlesteps", puzzle->puzzleId, "puzzle_" + puzzle->puzzleId + "_begins");
        // These ids are built and so never empty, which makes both stories required: a puzzle "x"
        // needs CS_x_Started and CS_x_Finished.
        for (const char* moment : {"_Started", "_Finished"})
            NeedsStory("puzzlesteps", puzzle->puzzleId, "CS_" + puzzle->puzzleId + moment);
        // The list mixes three sorts of entries: resources, which must be items, the phrase "has
        // chief", which names no object, and objects, which must have a row of properties.
        for (const std::string& object : puzzle->relatedObjects)
            if (object.ends_with("_resource"))
                NeedsItem("puzzlesteps", puzzle->puzzleId, object);
            else if (object != "has chief" && !DataStorage::GetObjectProperties(object))
                ContentCheck::Fault("puzzlesteps", puzzle->puzzleId, "there is no object " + object);
    }
}

void CheckRewards()
{
    for (const auto& trade : DataStorage::Trades())
        for (const std::string& item : trade->items)
            NeedsItem("trades", trade->id, item);
    for (const auto& level : DataStorage::TradeLevels())
        for (const std::string& item : level->items)
            NeedsItem("tradeLevels", std::to_string(level->level), item);
    // "fail" stands among the winnings but is no item, so it is left out.
    for (const auto& prize : DataStorage::CrackWinnings())
        if (prize->id != "fail")
            NeedsItem("crack", "Winnings", prize->id);
    // Slices such as "spin_again" give no thing and would be reported as missing items.
    for (const auto& pool : DataStorage::CraftingWheelPools())
        for (const auto& prize : pool->items)
            if (!Contains(wheelWords, prize->id))
                NeedsItem("craftingwheelrewards", pool->id, prize->id);
    for (const auto& pool : DataStorage::DailyRewards().m_rewardPools)
        for (const auto& prize : pool->items)
            // A slice of the wheel may be another pool.
            if (!DataStorage::DailyRewards().GetRewardPool(prize->id))
                NeedsItem("dailyrewards", pool->id, prize->id);
    for (const auto& day : DataStorage::DailyRewards().Items())
    {
        ContentCheck::NeedsPicture("dailyrewards", std::to_string(day->day), day->sprite);
        // For such a day the parameter is the name of a reward pool, not an item or an amount.
        if (day->rewardType == DailyRewardsItemDefinition::RewardType::CraftItem && !DataStorage::DailyRewards().GetRewardPool(day->parameter))
            ContentCheck::Fault("dailyrewards", std::to_string(day->day), "there is no pool " + day->parameter);
        // Five days share a wheel, counted by whole division: day 4 gives 4 / 5 + 1 = 1, day 5
        // gives 2. The wheel must exist before its size is asked, and exactly eight prizes are
        // accepted.
        if (day->rewardType == DailyRewardsItemDefinition::RewardType::WheelSpin)
            if (const auto wheel = DataStorage::DailyRewards().GetRewardPool(fmt::format("wheelspin_week{}", day->day / 5 + 1)); !wheel || wheel->items.size() != 8)
                ContentCheck::Fault("dailyrewards", std::to_string(day->day), "its week has no wheel of eight prizes");
    }
    for (const auto& modifier : DataStorage::VillagerMods())
    {
        ContentCheck::NeedsPicture("genericmodifiers", modifier->id, modifier->icon);
        // One without a type is only beautiful: nobody wins it any more, and who wears it keeps it.
        if (!modifier->type.empty() && std::ranges::none_of(DataStorage::WheelModifiers(), [&](const auto& slice) { return slice->mod == modifier->id; }))
            ContentCheck::Fault("wheelmodifiers", modifier->id, "this necklace can't be won on any wheel");
    }
    // The other direction of the check above: there each typed modifier needs a slice, here each
    // slice needs a modifier or one of the wheel's own words.
    for (const auto& slice : DataStorage::WheelModifiers())
        if (!DataStorage::GetVillagerMod(slice->mod) && !Contains(wheelWords, slice->mod))
            ContentCheck::Fault("wheelmodifiers", slice->mod, "there is no such modifier");
}

void CheckFinds()
{
    // Looks for an id in any list of pointers to definitions. Unlike NeedsItem it doesn't excuse
    // an empty id, so each find must name a collection and an appearance group.
    const auto has = [](const auto& list, const std::string& id) { return std::ranges::any_of(list, [&id](const auto& one) { return one->id == id; }); };
    for (const auto& find : DataStorage::CollectibleItems())
    {
        ContentCheck::NeedsPicture("collectibles", find->id, find->sprite);
        ContentCheck::NeedsPicture("collectibles", find->id, find->gameSprite);
        ContentCheck::NeedsText("collectibles", find->id, "Collectible_" + find->id);
        if (!has(DataStorage::CollectibleCollections(), find->collection))
            ContentCheck::Fault("collectibles", find->id, "there is no collection " + find->collection);
        if (!has(DataStorage::CollectibleAppearanceGroups(), find->appearanceGroup))
            ContentCheck::Fault("collectibles", find->id, "there is no appearance group " + find->appearanceGroup);
    }
    for (const auto& collection : DataStorage::CollectibleCollections())
    {
        ContentCheck::NeedsPicture("collections", collection->id, collection->totemSprite);
        ContentCheck::NeedsText("collections", collection->id, "Collection_" + collection->id);
        NeedsItem("collections", collection->id, collection->totem);
    }
}

void CheckEvents()
{
    for (const auto& event : DataStorage::IslandEvents())
    {
        // An event with a cutscene needs none of these texts, and the second option's text is
        // needed only if there are two options. The string_view makes the comparison go by
        // letters; two bare pointers would be compared by address.
        for (const char* part : {"_title", "_message", "_optA", "_optB"})
            if (event->cutsceneId.empty() && (event->dualOption || part != std::string_view("_optB")))
                ContentCheck::NeedsText("islandevents", event->id, event->id + part);
        NeedsStory("islandevents", event->id, event->cutsceneId);
        // Option A holds a list of alternatives, each with its own results, so it takes two loops.
        // Option B is a single list of results.
        for (const auto& alternative : event->optionAResults)
            for (const auto& result : alternative)
                ContentCheck::NeedsText("islandevents", event->id, result->message);
        for (const auto& result : event->optionBResults)
            ContentCheck::NeedsText("islandevents", event->id, result->message);
    }
}

// Setting this constant at program start is what registers the check. Its value is never read,
// hence the attribute.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    // The component comes first, then the files, then the checks, because the checks ask
    // DataStorage for what ReadFiles put there.
    SceneObject::Create("Definitions").Add<DataStorage>();
    ReadFiles();
    for (const auto& check : {CheckCrafting, CheckSources, CheckObjects, CheckPuzzleWords, CheckRewards, CheckFinds, CheckEvents})
        check();
    Loop::Clear();
});
}
