// Answers from the definition store. Lists are searched from the start; the first match counts.
#include "data/DataStorageFiles.h"
#include "data/VillagerPlan.h"
#include "engine/text/PlainText.h"
#include "engine/text/TextLayout.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/SurvivalGameDefinition.h"

#include <set>

namespace
{
// The key's type is taken from the member alone, and type_identity_t lets the argument convert to
// it. The caller gets a shared pointer of its own, so the record lives on when its list is
// replaced. The search is linear, and nullptr means no match or an empty list.
template <class T, class Key>
std::shared_ptr<const T> FindFirst(const DefinitionList<T>& list, Key T::*member, const std::type_identity_t<Key>& key)
{
    for (const auto& definition : list)
        if ((*definition).*member == key)
            return definition;
    return nullptr;
}
}

std::shared_ptr<const CraftingItemDefinition> DataStorage::GetCraftingItem(const std::string& id) { return FindFirst(CraftingItems(), &CraftingItemDefinition::id, id); }
std::shared_ptr<const CraftingUpgradeDefinition> DataStorage::GetCraftingUpgrade(const std::string& id) { return FindFirst(CraftingUpgrades(), &CraftingUpgradeDefinition::id, id); }
// Searches by what a recipe makes, not by an id of its own. Where two recipes make the same item
// only the first is seen, also by the generation and part searches below.
std::shared_ptr<const CraftingCombinationDefinition> DataStorage::GetCraftingFromCombination(const std::string& result) { return FindFirst(CraftingCombinations(), &CraftingCombinationDefinition::result, result); }
std::shared_ptr<const ObjectProperties> DataStorage::GetObjectProperties(const std::string& id) { return FindFirst(ObjectProps(), &ObjectProperties::id, id); }
std::shared_ptr<const AfflictionSolutionDefinition> DataStorage::GetAfflictionSolutionDef(const std::string& id) { return FindFirst(AfflictionSolutions(), &AfflictionSolutionDefinition::id, id); }
std::shared_ptr<const AchievementDefinition> DataStorage::GetAchievement(const std::string& id) { return FindFirst(Achievements(), &AchievementDefinition::id, id); }
// The key is the level written in the row, not the row's position.
std::shared_ptr<const TradeLevelDefinition> DataStorage::GetTradeLevel(int level) { return FindFirst(TradeLevels(), &TradeLevelDefinition::level, level); }
std::shared_ptr<const VillagerPlan> DataStorage::GetIdlePlan(const std::string& id) { return FindFirst(IdlePlans(), &VillagerPlan::id, id); }
std::shared_ptr<const IslandEventDefinition> DataStorage::GetIslandEvent(const std::string& id) { return FindFirst(IslandEvents(), &IslandEventDefinition::id, id); }
std::shared_ptr<const PuzzleLogicDefinition> DataStorage::GetPuzzleSteps(const std::string& id) { return FindFirst(PuzzleSteps(), &PuzzleLogicDefinition::puzzleId, id); }
std::shared_ptr<const GenericModifierDefinition> DataStorage::GetVillagerMod(const std::string& id) { return FindFirst(VillagerMods(), &GenericModifierDefinition::id, id); }
std::shared_ptr<const CrackObjectDefinition> DataStorage::GetCrackObject(const std::string& id) { return FindFirst(CrackObjects(), &CrackObjectDefinition::id, id); }
std::shared_ptr<const CrackWinningsDefinition> DataStorage::GetCrackWinnings(const std::string& id) { return FindFirst(CrackWinnings(), &CrackWinningsDefinition::id, id); }
std::shared_ptr<const VineObjectDefinition> DataStorage::GetVineObject(const std::string& id) { return FindFirst(VineObjects(), &VineObjectDefinition::id, id); }
std::shared_ptr<const TutorialDefinition> DataStorage::GetTutorial(const std::string& id) { return FindFirst(Tutorials(), &TutorialDefinition::id, id); }
std::shared_ptr<const SurvivalGameDefinition> DataStorage::GetScenario(const std::string& id) { return FindFirst(SurvivalGameDefs(), &SurvivalGameDefinition::id, id); }
std::vector<std::shared_ptr<SurvivalMilestone>> DataStorage::GetScenarioMilestones(const std::string& scenario)
{
    const auto definition = GetScenario(scenario);
    // The vector is a copy and may be changed freely, but its pointers lead to milestones that are
    // not const: a change to one of them changes the definition for everybody.
    return definition ? definition->milestones : std::vector<std::shared_ptr<SurvivalMilestone>>();
}

std::shared_ptr<const AfflictionDefinition> DataStorage::GetSurvivalAfflictionDef(const std::string& id) { return FindFirst(SurvivalGameAfflictions(), &AfflictionDefinition::id, id); }
std::shared_ptr<const StoreItemDefinition> DataStorage::GetStoreItem(const std::string& id) { return FindFirst(StoreItems(), &StoreItemDefinition::id, id); }

std::shared_ptr<const CraftingCombinationDefinition> DataStorage::GetCraftingForCombination(const std::vector<std::string>& items)
{
    // The way from ingredients to a result. ItemsMatch decides what fits, and the recipe that
    // comes first in the sheet wins.
    for (const auto& combination : CraftingCombinations())
        if (combination->ItemsMatch(items))
            return combination;
    return nullptr;
}

std::shared_ptr<const TradeDefinition> DataStorage::GetTrade(const std::string& id)
{
    // A made-up trade needs no list, so without this check it would be answered even when there is
    // no store.
    if (!Exists())
        return nullptr;
    // "shell;fish;-r3": a trade that the boat made up, with the research it needs behind "-r".
    std::vector<std::string> parts = SplitText(id, ';');
    // An id without a ';' is a trade of the sheet.
    if (parts.size() == 1)
        return FindFirst(Trades(), &TradeDefinition::id, id);
    auto trade = std::make_shared<TradeDefinition>();
    if (parts.back().starts_with("-r"))
    {
        // From "shell;fish;-r3" the last part gives a requirement of 3 and is taken off, which
        // leaves shell and fish as the items. What is no whole number behind "-r" counts as 0.
        trade->techRequirement = ParseWhole(std::string_view(parts.back()).substr(2)).value_or(0);
        parts.pop_back();
    }
    // The whole id is kept, "-r3" included, so the same trade can be built again from it. Each
    // call makes a new record: compare such trades by id, not by pointer.
    trade->id = id;
    trade->items = std::move(parts);
    trade->award = "TP";
    return trade;
}

int DataStorage::GetPuzzleIndex(const std::string& id)
{
    const auto& puzzles = PuzzleSteps();
    for (size_t i = 0; i < puzzles.size(); ++i)
        if (puzzles[i]->puzzleId == id)
            return static_cast<int>(i);
    // Callers must check for -1 before they use the answer as a position.
    return -1;
}

std::string DataStorage::GetNameForVillager(const std::string& name, int reincarnation)
{
    const std::string shown = TextLayout::Escape(name);
    // The first life has no number; reincarnation 1 shows as "II", since the count starts at 0.
    // Only the typed name is escaped, before the numeral is added.
    return reincarnation == 0 ? shown : shown + " " + Utils::IntToRomanNumerals(reincarnation + 1);
}

GenericModifierCollection DataStorage::BuildVillagerMod(const std::vector<std::string>& ids)
{
    GenericModifierCollection collection;
    // Applied in the order of the ids. An unknown id is skipped, and one that is listed twice is
    // applied twice.
    for (const std::string& id : ids)
        if (const auto modifier = GetVillagerMod(id))
            collection.ApplyModifier(*modifier);
    return collection;
}

std::string DataStorage::GetVillagerModColor(const std::string& id)
{
    // The colour belongs to the wheel slice that gives the modifier, not to the modifier, so one
    // that is on no slice has an empty colour.
    const auto slice = FindFirst(WheelModifiers(), &WheelModifierDefinition::mod, id);
    return slice ? slice->color : "";
}

std::string DataStorage::GetClothingAnimationOverride(const std::string& hat, const std::string& torso, const std::string& legs)
{
    // A part that the outfit leaves empty fits whatever is worn there. As the first fit wins, an
    // outfit that asks for hat and torso must stand before one that asks for the same hat alone,
    // or it is never reached.
    const auto fits = [](const std::string& asked, const std::string& worn) { return asked.empty() || asked == worn; };
    for (const ClothingSetDefinition& outfit : ClothingDef().clothingSets)
        if (fits(outfit.hat, hat) && fits(outfit.torso, torso) && fits(outfit.legs, legs))
            return outfit.animation;
    return "";
}

DefinitionList<WheelModifierDefinition> DataStorage::GetWheelModForBucket(int bucket)
{
    DefinitionList<WheelModifierDefinition> slices;
    for (const auto& slice : WheelModifiers())
        if (slice->bucket == bucket)
            slices.push_back(slice);
    return slices;
}

std::shared_ptr<const VillagerPlan> DataStorage::GetRandomIdlePlan()
{
    return RandomExtensions::GetRandom(IdlePlans());
}

std::shared_ptr<const AfflictionDefinition> DataStorage::GetRandomAfflictionFromType(const std::string& type)
{
    // An affliction can have several types and is a candidate under each of them.
    DefinitionList<AfflictionDefinition> fitting;
    for (const auto& affliction : SurvivalGameAfflictions())
        if (std::find(affliction->type.begin(), affliction->type.end(), type) != affliction->type.end())
            fitting.push_back(affliction);
    return RandomExtensions::GetRandom(fitting);
}

std::vector<std::string> DataStorage::GetAllAfflictionsIDsFromType(const std::string& type)
{
    std::vector<std::string> ids;
    for (const auto& affliction : SurvivalGameAfflictions())
        if (std::find(affliction->type.begin(), affliction->type.end(), type) != affliction->type.end())
            ids.push_back(affliction->id);
    return ids;
}

bool DataStorage::IsAfflictionType(const std::string& type)
{
    // The empty word is no type, even if an affliction should list one.
    return !type.empty() && !GetAllAfflictionsIDsFromType(type).empty();
}

// ---- Crafting

namespace
{
// Recipes that lead back to an item under way add no generation.
int Generation(const std::string& id, std::set<std::string>& underWay)
{
    // An item without a recipe is generation 0, one made from such items is 1, and one that needs
    // a generation 1 item is 2: the highest ingredient counts, plus one.
    const auto recipe = DataStorage::GetCraftingFromCombination(id);
    if (!recipe || !underWay.insert(id).second)
        return 0;
    int highest = 0;
    for (const std::string& ingredient : recipe->items)
        highest = std::max(highest, Generation(ingredient, underWay));
    // The set holds only the path from the start to here. Take A from B and C, C from B and D, and
    // B from raw items: B is 1, C is 2 and A is 3. If B stayed in the set, it would count 0 below
    // C, and A would come out as 2.
    underWay.erase(id);
    return highest + 1;
}

// Only the first two ingredients of a recipe are followed.
bool IsPart(const std::string& target, const std::string& id, std::set<std::string>& seen)
{
    // An item counts as part of itself.
    if (target == id)
        return true;
    const auto recipe = DataStorage::GetCraftingFromCombination(target);
    // Unlike the path in Generation, this set is never cleared: a target searched once without
    // success needs no second search, and recipes that lead in a circle come to an end.
    if (!recipe || !seen.insert(target).second)
        return false;
    if (std::find(recipe->items.begin(), recipe->items.end(), target) != recipe->items.end())
        return true;
    for (size_t i = 0; i < std::min<size_t>(recipe->items.size(), 2); ++i)
        if (IsPart(recipe->items[i], id, seen))
            return true;
    return false;
}
}

int DataStorage::GetCraftingItemGeneration(const std::string& id)
{
    std::set<std::string> underWay;
    return Generation(id, underWay);
}

bool DataStorage::ItemIsPart(const std::string& target, const std::string& id)
{
    std::set<std::string> seen;
    return IsPart(target, id, seen);
}

void DataStorage::SetCraftingPages()
{
    if (!Exists())
        return;
    std::vector<CraftingPage>& pages = CraftingPages();
    // Pages are rebuilt from nothing, so references to a page or its items don't outlive this
    // call.
    pages.clear();
    for (const auto& item : CraftingItems())
    {
        // A negative index keeps an item out of the book.
        if (item->index < 0)
            continue;
        // Page number and slot both come from the index. If itemCount were 12, index 30 would go
        // to page 2, slot 6. A page is known by name and number together, so two chapters can each
        // have a page 2.
        const int number = item->index / CraftingPage::itemCount;
        auto page = std::find_if(pages.begin(), pages.end(),
            [&](const CraftingPage& known) { return known.pageName == item->page && known.pageIndex == number; });
        if (page == pages.end())
        {
            // Adding may move the whole vector, so the iterator is taken anew from emplace.
            page = pages.emplace(pages.end());
            page->pageName = item->page;
            page->pageIndex = number;
        }
        page->AddItem(item->id, item->index - CraftingPage::itemCount * number);
    }
    // Sorted by number alone; being stable, it leaves pages of equal number in the order in which
    // their first items came.
    std::stable_sort(pages.begin(), pages.end(), [](const CraftingPage& a, const CraftingPage& b) { return a.pageIndex < b.pageIndex; });
    // Has to come before the filling below, which looks at the first item of a page and takes
    // items from the front of the next.
    for (CraftingPage& page : pages)
        page.SortItems();

    // Gaps on the pages of chapter 3 are filled from the page behind, within a block of a hundred indexes.
    const auto block = [](const CraftingPage& page) {
        // Indexes 300 to 399 are block 3. A page that is empty, or whose first item is unknown,
        // gives -1.
        const auto first = page.items.empty() ? nullptr : GetCraftingItem(page.items.front());
        return first ? first->index / 100 : -1;
    };
    for (size_t i = 0; i + 1 < pages.size(); ++i)
    {
        if (pages[i].pageName != "Chapter3" || pages[i].items.size() > 11 || block(pages[i]) != block(pages[i + 1]))
            continue;
        std::vector<std::string>& next = pages[i + 1].items;
        // With 9 items here and 12 behind, 3 move over and the next page keeps 9, to be filled in
        // its turn. The check above lets through at most 11 items, so the unsigned subtraction
        // can't wrap.
        const auto count = static_cast<std::ptrdiff_t>(std::min(12 - pages[i].items.size(), next.size()));
        pages[i].items.insert(pages[i].items.end(), next.begin(), next.begin() + count);
        next.erase(next.begin(), next.begin() + count);
        if (next.empty())
            pages.erase(pages.begin() + static_cast<std::ptrdiff_t>(i--) + 1);
    }
}
