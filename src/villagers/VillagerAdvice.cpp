// What somebody says at a place that has no work for them: where to find what is missing there, or what it is made of.
#include "buildings/MixingTable.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/Utils.h"
#include "nature/Gathering.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "villagers/Villager.h"
#include "world/Taking.h"

namespace
{
// In the first chapter finding out what goes together is the game.
constexpr int firstChapterOfHints = 2;

const std::string confused = "eSayConfused";

std::string HintFor(const std::string& item) { return "toGet_" + item; }

// What is to be made or found first on the way to this one: each hint leads to the next.
std::string FirstToGet(const std::string& item)
{
    if (const auto recipe = DataStorage::GetCraftingFromCombination(item))
        for (const std::string& ingredient : recipe->items)
            if (GameSave::GetItemCount(ingredient) == 0 && Utils::CanLocalize(HintFor(ingredient)))
                return FirstToGet(ingredient);
    return item;
}

bool MayFetch(const Villager& villager) { return villager.IsAdult() && !villager.IsCarryingObjects() && Gathering::HasCraftHut(); }

// What the crafting hut could hold for the object; empty when something else is wanted first, of which the object itself
// knows best.
std::string FirstWanted(const InteractiveObject& object, const Villager& bringer)
{
    for (const Taking& taking : object.Takings())
        if (taking.item && object.Wants(taking.item, &bringer) > 0)
            return DataStorage::GetCraftingItem(taking.item) ? taking.item : "";
    return {};
}
}

std::string Villager::StoredItemFor(InteractiveObject& object)
{
    if (!MayFetch(*this))
        return {};
    for (const auto& item : GameSave::InventoryItemsOfType("resource"))
        // What it takes later is of no use to it now, and nobody is given what lies in the bowls.
        if (std::string ignored; MixingTable::Available(item->id) > 0 && (!object.FindTaking(item->id) || object.Wants(item->id, this) > 0)
            && object.MeetsCraftedObjectRequirement(this, item->id, ignored))
            return item->id;
    return {};
}

Villager::Thought Villager::AdviceAt(InteractiveObject& object, const std::string& reason)
{
    if (const std::string item = StoredItemFor(object); !item.empty())
        return {fetchIt, Identifier(), item};
    const std::string missing = MayFetch(*this) ? FirstWanted(object, *this) : "";
    const std::string hint = HintFor(FirstToGet(missing));
    const bool hasHint = GameSave::IslandGeneric().chapter >= firstChapterOfHints && Utils::CanLocalize(hint);
    // What the object itself lacks, and then what to do about it; what is said everywhere tells less.
    const bool isOwn = !reason.starts_with("eSay");
    if (hasHint && (reason.empty() || !isOwn))
        return {hint, Identifier(), object.Identifier()};
    if (!reason.empty() && reason != confused)
        return {reason, Identifier(), object.Identifier(), hasHint ? hint : ""};
    // Whoever stands there knows as much as somebody who looks at it from above.
    std::string seen = object.ObserveString(this);
    if (!object.GetProperties() && seen == "observeMessage")
        seen = object.Identifier() + "Touched";
    return {seen != "observeMessage" && Utils::CanLocalize(seen) ? seen : confused, Identifier(), object.Identifier()};
}
