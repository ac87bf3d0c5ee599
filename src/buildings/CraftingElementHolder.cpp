/*
 * Fills one entry of the crafting book: its picture, how many are left, and where it can be had.
 * Setup keeps the item and the tap callback, reads save, mixing table and crafting data afresh,
 * and passes what it found to ShowPictures. ShowTitle and ShowStatus put other words over its
 * texts until the next Setup writes them again. HandleTap only hands the item to the callback;
 * what a tap means is decided by whoever called Setup.
 */
#include "buildings/CraftingElementHolder.h"

#include "buildings/MixingTable.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/ui/DragAndDrop.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "presentation/TutorialController.h"
#include "screen/ItemPicture.h"
#include "world/Island.h"
#include "world/Objects.h"

REGISTER_COMPONENT(CraftingElementHolder);

std::span<const Field> CraftingElementHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingElementHolder, "titleText", titleText),
        FIELD(CraftingElementHolder, "countText", countText),
        FIELD(CraftingElementHolder, "statusText", statusText),
        FIELD(CraftingElementHolder, "itemImage", itemImage),
        FIELD(CraftingElementHolder, "itemImage1", itemImage1),
        FIELD(CraftingElementHolder, "itemImage2", itemImage2),
        FIELD(CraftingElementHolder, "chapterLock", chapterLock),
        FIELD(CraftingElementHolder, "holderImage", holderImage),
        FIELD(CraftingElementHolder, "normalSprite", normalSprite),
        FIELD(CraftingElementHolder, "comboSprite", comboSprite),
    };
    return fields;
}

std::span<const Operation> CraftingElementHolder::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CraftingElementHolder, HandleTap)};
    return operations;
}

// ---- Where it comes from

namespace
{
std::string NameOf(const std::string& item) { return Utils::Localize("Resource_" + item); }

// The joining text goes before an item, so the first has none. Of three, the second follows the
// comma text and the third the "and" text; of two, the second follows "and" at once. An empty list
// gives an empty string.
std::string Ingredients(const std::vector<std::string>& items)
{
    std::string text;
    for (size_t i = 0; i < items.size(); ++i)
    {
        if (i > 0)
            text += Utils::Localize(i + 1 == items.size() ? "Crafting_Combine_And" : "Crafting_Combine_Comma");
        text += NameOf(items[i]);
    }
    return text;
}

// A crop counts only when the garden exists and both readings are true. Until then PlaceOf has no
// place for it, unless the island or the fixed list names one.
bool GrowsInGarden(const std::string& item)
{
    constexpr std::string_view crops[] = {"blueberries_resource", "strawberries_resource", "rhubarb_resource"};
    InteractiveObject* garden = Island::GetInteractiveObjectFromId("garden");
    return std::ranges::find(crops, item) != std::end(crops) && garden && ReadingOf(*garden, "cleaned").AsBool() && ReadingOf(*garden, "tree planted").AsBool();
}

// Empty while nobody knows.
std::string PlaceOf(const std::string& item)
{
    // An object on the island that yields the item goes before the fixed list, and the garden
    // comes last.
    const auto* spot = Island::GetInteractibleObjectGeneratingResource(item);
    // Charcoal lies among the stones of every rock.
    static const std::map<std::string, std::string> others{{"firefly_resource", "firefly"}, {"charcoal_resource", "minerockb"}};
    const auto other = others.find(item);
    return spot ? IdentifierOf(*spot) : other != others.end() ? other->second : GrowsInGarden(item) ? "garden" : "";
}

// A recipe goes before a place: a thing that can be both mixed and gathered shows its ingredients.
std::string SourceOf(const std::string& item)
{
    if (const auto recipe = DataStorage::GetCraftingFromCombination(item))
        return Utils::Localize("Crafting_Combine_Text", {Ingredients(recipe->items)});
    const std::string place = PlaceOf(item);
    return place.empty() ? Utils::Localize("Crafting_CantGather") : Utils::Localize("Crafting_GatherFrom", {Utils::Localize(place)});
}

bool WaitsForChapter(const CraftingItemDefinition& item)
{
    // An item of chapter 2 is locked while the save stands at chapter 1 and opens at 2. Items of
    // chapter 3 and survival villages show no lock.
    return !VillageInPlay::IsSurvival() && item.chapter != 3 && GameSave::IslandGeneric().chapter < item.chapter;
}
}

// ---- Showing

void CraftingElementHolder::Setup(std::shared_ptr<const CraftingItemDefinition> item, std::function<void(const CraftingItemDefinition&)> onTap)
{
    m_item = std::move(item);
    m_onTap = std::move(onTap);
    const bool isKnown = GameSave::GetInventoryItem(m_item->id) != nullptr;
    // softpot_resource counts as made even if no recipe yields it, so it gets the combo sprite and
    // its source stays hidden until it is known.
    const bool isMade = DataStorage::GetCraftingFromCombination(m_item->id) || m_item->id == "softpot_resource";
    const int left = std::max(0, MixingTable::Available(m_item->id));
    if (holderImage)
        holderImage->SetSprite(isMade ? comboSprite : normalSprite);
    SetText(titleText, m_item->name.empty() ? NameOf(m_item->id) : Utils::Localize(m_item->name));
    SetText(countText, std::to_string(left));
    SetText(statusText, SourceOf(m_item->id));
    SetShown(countText, left > 0);
    // What goes together is for the village to find out; where something lies is no secret.
    const bool canBeFetched = !isMade && !WaitsForChapter(*m_item) && !PlaceOf(m_item->id).empty();
    // The text was set above whatever it gives away; only this line keeps an unknown recipe
    // hidden. A known item shows its source, recipe included, once none is left.
    SetShown(statusText, left == 0 && (isKnown || canBeFetched));
    SetShown(chapterLock, WaitsForChapter(*m_item));
    ShowPictures(isKnown, left > 0);
    // The flag is raised only while the tutorial waits for it, so drawing the oil entry earlier
    // doesn't set it.
    if (m_item->id == "oil_resource" && Tutorial::TutorialController::IsListeningForFlag("OilSee"))
        GameSave::TriggerOnce("OilSee");
}

// The item's own picture gives way to its ingredients when it is known, has a recipe and none is
// left. There are two ingredient pictures, so a third ingredient would appear in the text only.
void CraftingElementHolder::ShowPictures(bool isKnown, bool isLeft)
{
    constexpr Colour usedUp{1, 1, 1, 0.55f};
    const auto recipe = DataStorage::GetCraftingFromCombination(m_item->id);
    const bool showsRecipe = isKnown && recipe && !isLeft;
    const auto ingredient = [&](size_t i) { return showsRecipe && i < recipe->items.size() ? recipe->items[i] : ""; };
    ShowItem(itemImage, showsRecipe ? "" : m_item->id);
    ShowItem(itemImage1, ingredient(0));
    ShowItem(itemImage2, ingredient(1));
    // Being unknown outweighs the count: such a thing keeps the unknown colour even if some were
    // left.
    for (const Ref<Image>& image : {itemImage, itemImage1, itemImage2})
        if (image)
            image->colour = !isKnown ? unknownThing : isLeft ? Colour::White() : usedUp;
    if (auto* drag = itemImage ? itemImage->Object().Get<DragSource>() : nullptr)
    {
        // Dragging goes by the saved count, not by what is available as in HandleTap. That lets
        // the last piece be dragged again for CraftingTable::HandleDropped to judge.
        drag->payload = m_item->id;
        drag->SetEnabled(GameSave::GetItemCount(m_item->id) > 0);
    }
}

void CraftingElementHolder::ShowTitle(const std::string& text) { SetText(titleText, text); }

void CraftingElementHolder::ShowStatus(const std::string& text)
{
    SetText(statusText, text);
    SetShown(statusText, true);
}

void CraftingElementHolder::HandleTap()
{
    // Taps before Setup, without a callback or with none available do nothing.
    if (m_item && m_onTap && MixingTable::Available(m_item->id) > 0)
        m_onTap(*m_item);
}
