/*
 * Turns the backend's catalogue items and inventory into the game's records. Add keeps the raw
 * item for Find, then looks up its class in a table whose function builds the definition and
 * passes it on to its owner: DataStorage, LocalNotificationController or VoskoAdSystem.
 * MakeStoreItem serves both plain goods and clothing. Inventory takes another way: both forms of
 * TellInventory end in one event that carries the whole list.
 */
#include "store/StoreCatalogue.h"

#include "data/ClothingDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/events/InventoryEvents.h"
#include "liveops/LocalNotificationController.h"
#include "liveops/VoskoAdSystem.h"
#include "survival/AfflictionSolutionDefinition.h"

namespace
{
void AddStoreItem(const CatalogueItem& item) { DataStorage::AddFromCatalogue(StoreCatalogue::MakeStoreItem(item)); }

void AddClothing(const CatalogueItem& item)
{
    auto clothing = std::make_shared<ClothingStoreItemDefinition>();
    clothing->itemId = item.itemId;
    clothing->custom = FromJson<ClothingCustomData>(Json::TryParse(item.customData));
    // The store item lives inside the clothing record and isn't added to the store's goods here.
    clothing->storeItem = StoreCatalogue::MakeStoreItem(item);
    DataStorage::ClothingItems().push_back(std::move(clothing));
}

void AddSale(const CatalogueItem& item)
{
    auto sale = std::make_shared<SalesInfoDefinition>();
    sale->id = item.itemId;
    sale->saleData = FromJson<SalesInfoCustomData>(Json::TryParse(item.customData));
    DataStorage::SalesInfo().push_back(std::move(sale));
}

void AddNotification(const CatalogueItem& item)
{
    LocalNotificationController::AddNotificationDefinition(std::make_shared<LocalNotificationDefinition>(item), false);
}

void AddSolution(const CatalogueItem& item)
{
    auto solution = std::make_shared<AfflictionSolutionDefinition>();
    // Read into a record of its own, from which only two fields are taken: the id is the
    // catalogue's, whatever the data says.
    const auto custom = FromJson<AfflictionSolutionDefinition>(Json::TryParse(item.customData));
    solution->id = item.itemId;
    solution->requiredIds = custom.requiredIds;
    solution->steps = custom.steps;
    DataStorage::AddFromCatalogue(std::move(solution));
}

void AddAdCampaign(const CatalogueItem& item) { VoskoAdSystem::AddCampaign(AdCampaignDefinition::FromCatalogue(item)); }

// A new class of item needs a row here. Names are compared exactly, upper and lower case included,
// and several classes may share a function.
constexpr struct
{
    std::string_view itemClass;
    void (*add)(const CatalogueItem& item);
} classes[] = {
    {"storeitem", AddStoreItem},
    {"gameObject", AddStoreItem},
    {"potion", AddStoreItem},
    {"clothingitem", AddClothing},
    {"sales", AddSale},
    {"lnd", AddNotification},
    {"afflictionSolution", AddSolution},
    {"ad", AddAdCampaign},
};
}

namespace
{
std::map<std::string, CatalogueItem>& Items()
{
    // Made at the first call, so it is ready however early that comes. Entries of a map stay in
    // place when others are added, so a pointer from Find remains good; adding the same id again
    // changes what it points to.
    static std::map<std::string, CatalogueItem> items;
    return items;
}
}

const CatalogueItem* StoreCatalogue::Find(const std::string& id)
{
    const auto found = Items().find(id);
    return found == Items().end() ? nullptr : &found->second;
}

void StoreCatalogue::Add(const CatalogueItem& item)
{
    // Kept before the class is looked at, so Find also knows items of classes that aren't in the
    // table. Sales rely on Find for everyDays.
    Items().insert_or_assign(item.itemId, item);
    for (const auto& row : classes)
        if (row.itemClass == item.itemClass)
            return row.add(item);
}

std::shared_ptr<StoreItemDefinition> StoreCatalogue::MakeStoreItem(const CatalogueItem& item)
{
    auto definition = std::make_shared<StoreItemDefinition>();
    StoreItemDefinition& d = *definition;
    // Data that isn't an object leaves these fields at their defaults; the item still gets its id,
    // name and price below.
    if (const Json data = Json::TryParse(item.customData); data.IsObject())
    {
        const auto custom = FromJson<StoreItemCustomData>(data);
        d.minVersion = custom.minVersion;
        d.tab = custom.tab;
        d.consumable = custom.consumable;
        d.awardItem = custom.awardItem;
        d.sort = custom.sort;
        d.prereqPurchase = custom.prereq;
        d.icon = custom.icon;
        d.bonus = custom.bonus;
        d.extraInfo1 = custom.extra1;
        d.extraInfo2 = custom.extra2;
        d.triggerOnPurchase = custom.triggerOnPurchase;
        d.locName = custom.locName;
        d.locDesc = custom.locDesc;
        d.locExtraInfo1 = custom.locExtra1;
        d.locExtraInfo2 = custom.locExtra2;
    }
    // From here on the values come from the item itself, not from its custom data.
    d.id = item.itemId;
    d.description = item.description;
    d.itemClass = item.itemClass;
    d.autoConsume = item.usagePeriod > 0;
    d.name = item.displayName;
    d.realCurrency = "USD";
    for (const auto& [code, price] : item.prices)
        if (code == "RM")
        {
            // Real money is counted in hundredths: a price of 499 gives a realAmount of 4.99.
            d.usdAmount = static_cast<float>(price); // cents
            d.realAmount = d.usdAmount * 0.01f;
        }
    // The first price listed is the one the good is sold for. With LS 50 before RM 499 it costs 50
    // LS, though the dollar amounts are filled in as well. Without prices, currency and cost keep
    // their defaults.
    if (!item.prices.empty())
        std::tie(d.currency, d.cost) = item.prices.front();
    d.rewards = {item.containedCurrencies.begin(), item.containedCurrencies.end()};
    d.itemRewards = item.containedItems;
    return definition;
}

// ---- What the player owns

void StoreCatalogue::TellInventory(const std::vector<BackendInventoryItem>& items)
{
    // Goes by way of Json so that both sources share one conversion.
    Json list = Json::List();
    for (const BackendInventoryItem& item : items)
        list.Add(ToJson(item));
    TellInventory(list);
}

void StoreCatalogue::TellInventory(const Json& items)
{
    std::vector<std::shared_ptr<ServerInventoryItem>> inventory;
    for (const Json& item : items.Items())
        inventory.push_back(std::make_shared<ServerInventoryItem>(FromJson<ServerInventoryItem>(item)));
    // Sent for an empty list too, so that listeners learn that nothing is owned.
    EventManager::Cloud::OnUpdateServerInventory(inventory);
}
