// Words of the backend's files that nobody reads, and values of a kind that nobody expects there.
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/UnknownWords.h"
#include "services/backend/BackendRecords.h"

namespace
{
using Numbers = std::map<std::string, int>;

// One entry of catalogue.json. What Fields lists here is what the check takes as known, so a word
// that the game learns to read must be added both as a member and as a field, or the check reports
// it.
struct ItemRow
{
    std::string id, itemClass, name, description;
    Numbers prices, currencies;
    std::vector<std::string> items;
    int uses = 0, period = 0;
    Json custom;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(ItemRow, "id", id), FIELD(ItemRow, "class", itemClass), FIELD(ItemRow, "name", name),
            FIELD(ItemRow, "description", description), FIELD(ItemRow, "prices", prices), FIELD(ItemRow, "currencies", currencies),
            FIELD(ItemRow, "items", items), FIELD(ItemRow, "uses", uses), FIELD(ItemRow, "period", period), FIELD(ItemRow, "custom", custom)};
        return fields;
    }
};

// An item as a store lists it, with the prices it has there.
struct ListedRow
{
    std::string id;
    Numbers prices;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(ListedRow, "id", id), FIELD(ListedRow, "prices", prices)};
        return fields;
    }
};

struct StoreRow
{
    std::string id, tab;
    std::vector<ListedRow> items;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(StoreRow, "id", id), FIELD(StoreRow, "tab", tab), FIELD(StoreRow, "items", items)};
        return fields;
    }
};

struct GameGift
{
    std::string sku;
    int amount = 0;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(GameGift, "sku", sku), FIELD(GameGift, "amount", amount)};
        return fields;
    }
};

// One entry of gifts.json, where the entries are found by name in a map and so carry no id of
// their own.
struct Gift
{
    std::vector<GameGift> gameGifts;
    std::vector<std::string> saleTriggers, items;
    std::string eventTrigger;
    bool once = false;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(Gift, "gameGifts", gameGifts), FIELD(Gift, "saleTriggers", saleTriggers), FIELD(Gift, "items", items),
            FIELD(Gift, "eventTrigger", eventTrigger), FIELD(Gift, "once", once)};
        return fields;
    }
};

// Goes over a file twice with the same description of its kind: first for words that no field
// reads, then to read the values and report those that don't fit. What was read is returned, so
// that the caller can check what a kind alone can't tell, such as the currency codes.
template <class Content>
Content Check(const std::string& name)
{
    const std::string file = "backend/" + name;
    // A file that can't be read counts as an empty text here.
    const Json json = Json::TryParse(Assets::Read(file).value_or(""));
    const FieldKind& kind = FieldKindOf<Content>::kind;
    FindUnknownWords(kind, json, [&file](const std::string& where, const std::string& word) { ContentCheck::Fault(file, where, fmt::format("nobody reads \"{}\"", word)); });
    Content content;
    // The complaints go to the same place as the unknown words, with the field that caused them,
    // and don't stop the check by themselves.
    ReadValue(kind, json, &content, {.complain = [&file](std::string_view field, std::string_view problem) { ContentCheck::Fault(file, field, problem); }});
    return content;
}

// Looks only at the codes and not at the amounts. The comparison is exact, so "ls" is reported
// although "LS" is known.
void CheckCurrencies(const char* file, const std::string& where, const Numbers& amounts)
{
    for (const auto& [code, amount] : amounts)
        if (code != "TP" && code != "FD" && code != "LS" && code != "RM")
            ContentCheck::Fault(file, where, fmt::format("there is no currency {}", code));
}

// Initialising this variable is what registers the check. Nothing reads it afterwards, hence the
// attribute.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    for (const ItemRow& item : Check<std::vector<ItemRow>>("catalogue.json"))
        CheckCurrencies("backend/catalogue.json", item.id, item.currencies);
    // A fault names the listed item and not the store, so the same id may be reported more than
    // once when several stores list it.
    for (const StoreRow& store : Check<std::vector<StoreRow>>("stores.json"))
        for (const ListedRow& item : store.items)
            CheckCurrencies("backend/stores.json", item.id, item.prices);
    // Checked for its words and kinds only, so the result is dropped.
    Check<std::map<std::string, Gift>>("gifts.json");
    // This file is one flat map from currency to amount, so there is no entry to name as the place
    // of a fault.
    CheckCurrencies("backend/beginnings.json", "", Check<Numbers>("beginnings.json"));
});
}
