/*
 * Shows collectibles in two menus: a popup for a single find, and a screen of collections where a
 * complete one can be exchanged for its totem. On opening, the screen deals the collections out to
 * its displays in order, and Init works out from the inventory and a once-only flag what a display
 * shows. Claiming sets that flag, books the totem as owed, draws the display again and closes the
 * screen.
 */
#include "nature/CollectionsMenu.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Localisation.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "nature/NewCollectibleMenu.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "screen/AlertPop.h"
#include "screen/ItemPicture.h"
#include "screen/MenuController.h"
#include "store/CatalogueText.h"
#include "store/Deeds.h"

REGISTER_COMPONENT(NewCollectibleMenu);
REGISTER_COMPONENT(CollectionDisplay);
REGISTER_COMPONENT(CollectionsMenu);

// ---- A new one

std::span<const Field> NewCollectibleMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(NewCollectibleMenu, "itemImage", m_itemImage),
        FIELD(NewCollectibleMenu, "itemName", m_itemName),
    };
    return fields;
}

void NewCollectibleMenu::ShowItem(const std::string& itemId)
{
    MenuController::Show<NewCollectibleMenu>({.item = itemId});
}

// Parameters of another type leave the popup as it is. The name is looked up from the id alone, so
// "shell" becomes "Collectible_shell" even if no definition matches; the picture needs a match.
void NewCollectibleMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    const std::string& id = given->item;
    for (const auto& item : DataStorage::CollectibleItems())
        if (item->id == id && m_itemImage)
            m_itemImage->SetSprite(AssetLoader::GetSprite(item->sprite, this));
    SetText(m_itemName, Utils::Localize("Collectible_" + id));
}

// ---- One collection

std::span<const Field> CollectionDisplay::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CollectionDisplay, "items", m_items),
        FIELD(CollectionDisplay, "infoText", m_infoText),
        FIELD(CollectionDisplay, "totemText", m_totemText),
        FIELD(CollectionDisplay, "totemImage", m_totemImage),
        FIELD(CollectionDisplay, "totemHolder", m_totemHolder),
        FIELD(CollectionDisplay, "totemAcquired", m_totemAcquired),
        FIELD(CollectionDisplay, "totemNotAcquired", m_totemNotAcquired),
        FIELD(CollectionDisplay, "collectButton", m_collectButton),
        FIELD(CollectionDisplay, "incompleteDisplay", m_incompleteDisplay),
    };
    return fields;
}

std::span<const Operation> CollectionDisplay::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CollectionDisplay, SelectCollect)};
    return operations;
}

// The collection must be set, which both callers check first. An empty one is ruled out by hand,
// because all_of is true for no items and the totem could then be claimed for nothing.
bool CollectionDisplay::IsComplete() const
{
    const auto& items = m_collectionDef->items;
    return !items.empty() && std::all_of(items.begin(), items.end(), [](const auto& item) { return GameSave::GetInventoryItem(item->id) != nullptr; });
}

// Slots and items are matched by position: with six slots and four items the last two slots are
// hidden, and without a collection none is shown.
void CollectionDisplay::ShowItems()
{
    for (size_t i = 0; i < m_items.size(); ++i)
    {
        const auto item = m_collectionDef && i < m_collectionDef->items.size() ? m_collectionDef->items[i] : nullptr;
        SetShown(m_items[i], item != nullptr);
        if (!item || !m_items[i])
            continue;
        m_items[i]->SetSprite(AssetLoader::GetSprite(item->sprite, this));
        // A missing item keeps its picture and is merely tinted.
        m_items[i]->colour = GameSave::GetInventoryItem(item->id) ? Colour::White() : unknownThing;
        // Being drawn here counts as viewed, whether or not the item is owned.
        GameSave::RemoveUnviewedCollectible(item->id);
    }
}

// At most one of the collect button, the incomplete display and the acquired mark is shown: the
// button when complete but unclaimed, the incomplete display when neither, the mark once claimed.
// Taken by value, because SelectCollect passes the member itself, which is then assigned to.
void CollectionDisplay::Init(std::shared_ptr<const CollectibleCollectionDefinition> collection)
{
    m_collectionDef = std::move(collection);
    // Reads m_collectionDef, so it has to follow the assignment.
    ShowItems();
    SetShown(m_totemHolder, m_collectionDef != nullptr);
    SetText(m_infoText, Utils::Localize(m_collectionDef ? "Collection_" + m_collectionDef->id : "Collection_ComingSoon"));
    // The collection's id doubles as the name of the flag that SelectCollect sets.
    const bool isClaimed = m_collectionDef && GameSave::HasTriggeredOnce(m_collectionDef->id);
    const bool isComplete = m_collectionDef && IsComplete();
    SetShown(m_collectButton, m_collectionDef && !isClaimed && isComplete);
    SetShown(m_incompleteDisplay, m_collectionDef && !isClaimed && !isComplete);
    SetShown(m_totemAcquired, isClaimed);
    SetShown(m_totemNotAcquired, !isClaimed);
    if (!m_collectionDef)
        return;
    if (m_totemImage)
    {
        m_totemImage->SetSprite(AssetLoader::GetSprite(m_collectionDef->totemSprite, this));
        // The totem stays grey until it has been claimed, even if the collection is complete.
        m_totemImage->colour = isClaimed ? Colour::White() : Colour{0.55f, 0.55f, 0.55f, 1};
    }
    // If the store doesn't know the totem, the text stays as it was.
    if (const auto totem = DataStorage::GetStoreItem(m_collectionDef->totem))
        SetText(m_totemText, CatalogueText(totem->description, totem->locDesc, totem->id + "_desc"));
}

// The conditions are checked again rather than left to the button's visibility, so a second press
// after a claim does nothing.
void CollectionDisplay::SelectCollect()
{
    if (!m_collectionDef || !IsComplete() || GameSave::HasTriggeredOnce(m_collectionDef->id))
        return;
    // Set before Init is called below, which reads this flag to show the totem as acquired.
    GameSave::TriggerOnce(m_collectionDef->id);
    Deeds::Owe({.kind = "collection", .name = Deeds::Dated("collection " + m_collectionDef->id), .gives = {m_collectionDef->totem}});
    Init(m_collectionDef);
    // Gives a name that fits into an event: "sea shells" becomes "SEA_SHELLS".
    const std::string name = ReplaceAll(Utils::ToUpper(m_collectionDef->id), " ", "_");
    AnalyticSystem::ReportEvent("HFSG.COLLECTIBLES.COLLECTION_" + name + "_COMPLETED", "reward", m_collectionDef->totem);
    CollectionsMenu::CollectionComplete();
}

// ---- All of them

std::span<const Field> CollectionsMenu::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(MenuBase), FIELD(CollectionsMenu, "collectionDisplays", m_collectionDisplays)};
    return fields;
}

std::span<const Operation> CollectionsMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(CollectionsMenu, ShowInfo)};
    return operations;
}

void CollectionsMenu::ShowCollections() { MenuController::Show("CollectionsMenu"); }

// Does nothing as long as no menu has been awake to register itself.
void CollectionsMenu::CollectionComplete()
{
    if (s_instance)
        s_instance->Hide();
}

// Displays beyond the number of collections get null and announce that more is coming; collections
// beyond the number of displays aren't shown.
void CollectionsMenu::Showing(const MenuParameters&)
{
    const auto& collections = DataStorage::CollectibleCollections();
    for (size_t i = 0; i < m_collectionDisplays.size(); ++i)
        if (m_collectionDisplays[i])
            m_collectionDisplays[i]->Init(i < collections.size() ? collections[i] : nullptr);
    // Raised after the displays are filled, since drawing them removes unviewed marks and
    // listeners should find the new state.
    EventManager::Game::OnCollectiblesUpdated();
}

void CollectionsMenu::ShowInfo()
{
    AlertPop::ShowAlert("collectibles", "AP_Collectible_Title", "AP_Collectible_Msg");
}
