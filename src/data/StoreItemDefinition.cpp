/*
 * Gives each store, sale and inventory record a table that pairs text names with members, so that
 * code which knows only Field can walk the record. The functions all work alike: the table is a
 * local constant built at compile time, and the caller gets a span that views it without owning
 * it. The names are literals written apart from the members, so renaming a member leaves the name
 * used in data as it was. A member without an entry can't be reached through the table and keeps
 * the default it has in the header.
 */
#include "data/StoreItemDefinition.h"

// Most texts come in pairs, a plain one and one with the loc prefix, such as line1 and locLine1 or
// bigLine2 and locBigLine2. Each half has its own entry, and the table sets no precedence between
// them.
std::span<const Field> SalesInfoCustomData::Fields()
{
    // Static, because the returned span only points at the array; an ordinary local would be gone
    // once the function returns.
    static constexpr Field fields[] = {
        FIELD(SalesInfoCustomData, "bonus", bonus),
        FIELD(SalesInfoCustomData, "affectedIap", affectedIap),
        FIELD(SalesInfoCustomData, "affectedTab", affectedTab),
        FIELD(SalesInfoCustomData, "replaceWithIap", replaceWithIap),
        FIELD(SalesInfoCustomData, "oneTimeBuy", oneTimeBuy),
        FIELD(SalesInfoCustomData, "eventTrigger", eventTrigger),
        FIELD(SalesInfoCustomData, "icon", icon),
        FIELD(SalesInfoCustomData, "time", time),
        FIELD(SalesInfoCustomData, "line1", line1),
        FIELD(SalesInfoCustomData, "locLine1", locLine1),
        FIELD(SalesInfoCustomData, "line2", line2),
        FIELD(SalesInfoCustomData, "locLine2", locLine2),
        FIELD(SalesInfoCustomData, "endSale", endSale),
        FIELD(SalesInfoCustomData, "isMini", isMini),
        FIELD(SalesInfoCustomData, "miniIcon", miniIcon),
        FIELD(SalesInfoCustomData, "miniTitle", miniTitle),
        FIELD(SalesInfoCustomData, "locMiniTitle", locMiniTitle),
        FIELD(SalesInfoCustomData, "specialPriority", specialPriority),
        FIELD(SalesInfoCustomData, "tabOverride", tabOverride),
        FIELD(SalesInfoCustomData, "descOverride", descOverride),
        FIELD(SalesInfoCustomData, "locDescOverride", locDescOverride),
        FIELD(SalesInfoCustomData, "bigLine1", bigLine1),
        FIELD(SalesInfoCustomData, "locBigLine1", locBigLine1),
        FIELD(SalesInfoCustomData, "bigLine2", bigLine2),
        FIELD(SalesInfoCustomData, "locBigLine2", locBigLine2),
        FIELD(SalesInfoCustomData, "invalidWithAnyItems", invalidWithAnyItems),
        FIELD(SalesInfoCustomData, "invalidWithAllItems", invalidWithAllItems),
    };
    // The array converts to a span of its full length, so a new entry needs no count to be
    // changed.
    return fields;
}

// saleData is a record with a table of its own, so the sale's settings are nested under that one
// name instead of standing beside id and originalPrice.
std::span<const Field> SalesInfoDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SalesInfoDefinition, "id", id),
        FIELD(SalesInfoDefinition, "originalPrice", originalPrice),
        FIELD(SalesInfoDefinition, "saleData", saleData),
    };
    return fields;
}

// Some names are shorter than their counterparts in StoreItemDefinition: prereq, extra1 and
// locExtra1 here are prereqPurchase, extraInfo1 and locExtraInfo1 there. The two tables can't
// stand in for each other, and matching the records by name would miss these members.
std::span<const Field> StoreItemCustomData::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StoreItemCustomData, "tab", tab),
        FIELD(StoreItemCustomData, "consumable", consumable),
        FIELD(StoreItemCustomData, "autoConsume", autoConsume),
        FIELD(StoreItemCustomData, "awardItem", awardItem),
        FIELD(StoreItemCustomData, "sort", sort),
        FIELD(StoreItemCustomData, "prereq", prereq),
        FIELD(StoreItemCustomData, "icon", icon),
        FIELD(StoreItemCustomData, "extra1", extra1),
        FIELD(StoreItemCustomData, "locExtra1", locExtra1),
        FIELD(StoreItemCustomData, "extra2", extra2),
        FIELD(StoreItemCustomData, "locExtra2", locExtra2),
        FIELD(StoreItemCustomData, "bonus", bonus),
        FIELD(StoreItemCustomData, "triggerOnPurchase", triggerOnPurchase),
        FIELD(StoreItemCustomData, "minVersion", minVersion),
        FIELD(StoreItemCustomData, "locName", locName),
        FIELD(StoreItemCustomData, "locDesc", locDesc),
    };
    return fields;
}

// The entries keep the order of the members in the header, which makes a forgotten one easy to
// spot. saleInfo comes last and is a pointer, so whoever walks the table has to expect null there.
std::span<const Field> StoreItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StoreItemDefinition, "tab", tab),
        FIELD(StoreItemDefinition, "consumable", consumable),
        FIELD(StoreItemDefinition, "autoConsume", autoConsume),
        FIELD(StoreItemDefinition, "awardItem", awardItem),
        FIELD(StoreItemDefinition, "id", id),
        FIELD(StoreItemDefinition, "sku", sku),
        FIELD(StoreItemDefinition, "currency", currency),
        FIELD(StoreItemDefinition, "cost", cost),
        FIELD(StoreItemDefinition, "rewards", rewards),
        FIELD(StoreItemDefinition, "itemRewards", itemRewards),
        FIELD(StoreItemDefinition, "name", name),
        FIELD(StoreItemDefinition, "description", description),
        FIELD(StoreItemDefinition, "saleActive", saleActive),
        FIELD(StoreItemDefinition, "sort", sort),
        FIELD(StoreItemDefinition, "prereqPurchase", prereqPurchase),
        FIELD(StoreItemDefinition, "realCurrency", realCurrency),
        FIELD(StoreItemDefinition, "realMoneyCost", realMoneyCost),
        FIELD(StoreItemDefinition, "realAmount", realAmount),
        FIELD(StoreItemDefinition, "usdAmount", usdAmount),
        FIELD(StoreItemDefinition, "icon", icon),
        FIELD(StoreItemDefinition, "extraInfo1", extraInfo1),
        FIELD(StoreItemDefinition, "locExtraInfo1", locExtraInfo1),
        FIELD(StoreItemDefinition, "bonus", bonus),
        FIELD(StoreItemDefinition, "extraInfo2", extraInfo2),
        FIELD(StoreItemDefinition, "locExtraInfo2", locExtraInfo2),
        FIELD(StoreItemDefinition, "itemClass", itemClass),
        FIELD(StoreItemDefinition, "triggerOnPurchase", triggerOnPurchase),
        FIELD(StoreItemDefinition, "minVersion", minVersion),
        FIELD(StoreItemDefinition, "locName", locName),
        FIELD(StoreItemDefinition, "locDesc", locDesc),
        FIELD(StoreItemDefinition, "saleInfo", saleInfo),
    };
    return fields;
}

// Its one entry puts the list of items under the name "def", so the list is not the top level of
// the data.
std::span<const Field> StoreItemDefinitions::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StoreItemDefinitions, "def", def),
    };
    return fields;
}

// All members are listed, so a record copied through this table loses nothing. A member added
// without an entry would come back with its default after such a copy.
std::span<const Field> SaleProgress::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SaleProgress, "id", id),
        FIELD(SaleProgress, "startTime", startTime),
        FIELD(SaleProgress, "completed", completed),
        FIELD(SaleProgress, "oneTime", oneTime),
        FIELD(SaleProgress, "fromLink", fromLink),
    };
    return fields;
}

// These names begin with a capital, unlike those of the other records here, and the members are
// spelt the same way. The case is part of the name and has to be kept.
std::span<const Field> ServerInventoryItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ServerInventoryItem, "ItemId", ItemId),
        FIELD(ServerInventoryItem, "ItemInstanceId", ItemInstanceId),
        FIELD(ServerInventoryItem, "ItemClass", ItemClass),
        FIELD(ServerInventoryItem, "DisplayName", DisplayName),
        FIELD(ServerInventoryItem, "UnitCurrency", UnitCurrency),
        FIELD(ServerInventoryItem, "UnitPrice", UnitPrice),
        FIELD(ServerInventoryItem, "CustomData", CustomData),
        FIELD(ServerInventoryItem, "RemainingUses", RemainingUses),
    };
    return fields;
}
