// The backend's share of the content check: items that name others, and what they cost.
#include "engine/app/ContentCheck.h"
#include "services/backend/BackendContent.h"

#include <set>

namespace
{
constexpr const char* catalogueFile = "backend/catalogue.json";

// `where` names the entry that holds the reference, so that the fault points to the place to mend
// and not only to the absent id.
void NeedItem(const BackendContent& content, std::string_view file, std::string_view where, std::string_view id)
{
    if (!content.FindItem(id))
        ContentCheck::Fault(file, where, fmt::format("there is no item \"{}\"", id));
}

void CheckItem(const BackendContent& content, const CatalogueItem& item)
{
    static const std::set<std::string_view> classes = {"storeitem", "gameObject", "potion", "clothingitem", "ad", "sales", "lnd", "afflictionSolution", "playmoney"};
    if (!classes.contains(item.itemClass))
        ContentCheck::Fault(catalogueFile, item.itemId, fmt::format("the game knows no class \"{}\"", item.itemClass));
    // A price of 0 passes; a negative one or another currency is a fault.
    for (const auto& [currency, price] : item.prices)
        if (price < 0 || (currency != "LS" && currency != "TP" && currency != "FD" && currency != "RM"))
            ContentCheck::Fault(catalogueFile, item.itemId, fmt::format("a price of {} {}", price, currency));
    for (const std::string& contained : item.containedItems)
        NeedItem(content, catalogueFile, item.itemId, contained);
    const Json custom = Json::TryParse(item.customData);
    if (const std::string& other = custom["prereq"].AsText(); !other.empty())
        NeedItem(content, catalogueFile, item.itemId, other);
    // The id stands between the first two '^': in "gift^hat^2" the second is at 8, and 8 - 5 gives
    // the three letters of "hat". Without a second one the length is huge, and substr takes all
    // that remains.
    for (const Json& bonus : custom["bonus"].Items())
        if (const std::string& text = bonus.AsText(); text.starts_with("gift^"))
            NeedItem(content, catalogueFile, item.itemId, std::string_view(text).substr(5, text.find('^', 5) - 5));
}
}

// The variable is there for its initialiser, which hands the check over as the program starts;
// nothing reads its value.
[[maybe_unused]] static const bool registered = ContentCheck::Register([] {
    const BackendContent& content = BackendContent::Get();
    // These views point into the catalogue's own texts, so the catalogue must not change while the
    // check runs.
    std::set<std::string_view> ids;
    for (const CatalogueItem& item : content.catalogue)
    {
        // An empty id is a fault, and so is the second of two equal ones: FindItem would answer
        // the first and never reach it.
        if (item.itemId.empty() || !ids.insert(item.itemId).second)
            ContentCheck::Fault(catalogueFile, item.itemId, "an item needs an id of its own");
        CheckItem(content, item);
    }
    for (const StoreListing& store : content.stores)
        for (const auto& entry : store.items)
            NeedItem(content, "backend/stores.json", store.storeId, entry.itemId);
    // Gifts are kept by code, and each code may name several items.
    for (const auto& [code, gift] : content.gifts.Members())
        for (const Json& id : gift["items"].Items())
            NeedItem(content, "backend/gifts.json", code, id.AsText());
});
