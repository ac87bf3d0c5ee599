/*
 * Fills the title data, catalogue, stores, gifts and beginnings from JSON and answers what an item
 * is and what it costs. Load keeps an order: the campaigns are compared with the catalogue and
 * added to it, and the stores then copy missing prices from it. Lookups go through the lists from
 * the front, so the first of several equal ids counts.
 */
#include "services/backend/BackendContent.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"

namespace
{
// A missing or unreadable file is logged and gives an empty value, so the other files are still
// read.
Json ReadJson(const std::string& name)
{
    const std::string path = "backend/" + name;
    const std::optional<std::string> text = Assets::Read(path);
    if (!text)
    {
        Log::Warning("{} is missing; the backend goes on without it", path);
        return {};
    }
    try
    {
        return Json::Parse(*text);
    }
    catch (const Json::Error& error)
    {
        Log::Error("{}: {}", path, error.what());
        return {};
    }
}

Amounts ReadAmounts(const Json& json)
{
    Amounts amounts;
    for (const auto& [code, amount] : json.Members())
        amounts.emplace_back(code, amount.AsInt());
    return amounts;
}

// The answer points into the list itself: adding to or replacing the list may leave it dangling.
// Null when nothing matches.
template <class Record>
const Record* FindById(const std::vector<Record>& records, std::string Record::*id, std::string_view wanted)
{
    const auto found = std::find_if(records.begin(), records.end(), [&](const Record& record) { return record.*id == wanted; });
    return found == records.end() ? nullptr : &*found;
}
}

BackendContent& BackendContent::Get()
{
    // Loaded at the first call only; each caller shares this one object, so an assignment to it is
    // seen by all.
    static BackendContent content = Load();
    return content;
}

BackendContent BackendContent::Load()
{
    BackendContent content;
    content.ReadTitleData(ReadJson("titledata.json"));
    content.ReadCatalogue(ReadJson("catalogue.json"));
    // A build may bring a list of its own.
    content.ReadCampaigns(Json::TryParse(Assets::Read("GameConfig/campaigns.json").value_or("")));
    content.ReadStores(ReadJson("stores.json"));
    content.gifts = ReadJson("gifts.json");
    content.beginnings = ReadAmounts(ReadJson("beginnings.json"));
    return content;
}

void BackendContent::ReadTitleData(const Json& json)
{
    // A text is kept bare, anything else as its JSON: "abc" stays abc, while a number or an object
    // is written out.
    for (const auto& [key, value] : json.Members())
        titleData[key] = value.IsText() ? value.AsText() : value.Dump();
}

void BackendContent::ReadCatalogue(const Json& json)
{
    for (const Json& row : json.Items())
    {
        CatalogueItem& item = catalogue.emplace_back();
        item.itemId = row["id"].AsText();
        item.itemClass = row["class"].AsText();
        item.displayName = row["name"].AsText();
        item.description = row["description"].AsText();
        // An absent "custom" becomes an empty text; dumping it would store the word null.
        item.customData = row["custom"].IsNull() ? "" : row["custom"].Dump();
        item.prices = ReadAmounts(row["prices"]);
        item.containedCurrencies = ReadAmounts(row["currencies"]);
        for (const Json& contained : row["items"].Items())
            item.containedItems.push_back(contained.AsText());
        item.usageCount = row["uses"].AsInt();
        item.usagePeriod = row["period"].AsInt();
    }
}

// Each becomes an item of the catalogue, unless that has the campaign already.
void BackendContent::ReadCampaigns(const Json& json)
{
    for (const Json& campaign : json.Items())
    {
        const std::string& id = campaign["id"].AsText();
        // The campaign's id is looked for within the custom data of the "ad" items, since their
        // item ids may be quite different. One that is added here gets "campaign:" before its id
        // and no price.
        const bool isKnown = std::ranges::any_of(catalogue,
            [&](const CatalogueItem& item) { return item.itemClass == "ad" && Json::TryParse(item.customData)["id"].AsText() == id; });
        if (!isKnown)
            catalogue.push_back({.itemId = "campaign:" + id, .itemClass = "ad", .displayName = campaign["name"].AsText(), .customData = campaign.Dump()});
    }
}

void BackendContent::ReadStores(const Json& json)
{
    for (const Json& row : json.Items())
    {
        StoreListing& store = stores.emplace_back();
        store.storeId = row["id"].AsText();
        store.metadata = Json::Object({{"tab", row["tab"]}});
        // Without "prices" the entry stays open and is filled from the catalogue below. An empty
        // list counts as given and is not filled.
        for (const Json& entry : row["items"].Items())
            store.items.push_back({entry["id"].AsText(), entry.Has("prices") ? std::optional(ReadAmounts(entry["prices"])) : std::nullopt});
    }
    // The listings are complete in themselves: who reads one need not know the catalogue.
    for (StoreListing& store : stores)
        for (ListedStoreItem& entry : store.items)
            if (const CatalogueItem* item = FindItem(entry.itemId); item && !entry.prices)
                entry.prices = item->prices;
}

const CatalogueItem* BackendContent::FindItem(std::string_view id) const
{
    return FindById(catalogue, &CatalogueItem::itemId, id);
}

const StoreListing* BackendContent::FindStore(std::string_view id) const
{
    return FindById(stores, &StoreListing::storeId, id);
}

// The first store in the file's order that lists the item with a price decides, and of several
// amounts only the first is answered. If a store asks 5 TP and the catalogue 100 LS, the answer is
// 5 TP. An empty list in a store is passed over.
std::optional<std::pair<std::string, int>> BackendContent::PriceOf(const CatalogueItem& item) const
{
    for (const StoreListing& store : stores)
        for (const ListedStoreItem& entry : store.items)
            if (entry.itemId == item.itemId && entry.prices && !entry.prices->empty())
                return entry.prices->front();
    return item.prices.empty() ? std::nullopt : std::optional(item.prices.front());
}

// Something without a price may be given. Only the price that PriceOf answers is looked at, so an
// "RM" further down the list doesn't count.
bool BackendContent::IsFreeToGive(const CatalogueItem& item) const
{
    const auto price = PriceOf(item);
    return !price || price->first != "RM" || Json::TryParse(item.customData)["giveaway"].AsBool();
}
