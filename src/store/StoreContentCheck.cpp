// What the catalogue says of goods, sales and clothes to the game alone: words, pictures, pages of the shop, and others
// that it names.
#include "data/ClothingDefinitions.h"
#include "data/DataStorage.h"
#include "data/LoadedDefinitions.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/UnknownWords.h"
#include "services/backend/BackendContent.h"
#include "store/StoreItem.h"
#include "store/VillagerGifts.h"

namespace
{
// Stands in the faults about catalogue items, together with the item's id, to show where to look.
constexpr const char* file = "backend/catalogue.json";

// The backend's own words among the goods'.
constexpr std::string_view backendWords[] = {"pays", "giveaway", "tuned", "everyDays"};

// The shop has a tab for each of its pages; clothes are sold at their hut.
std::set<std::string> Pages()
{
    // Clothes is put in by hand, since it is a valid page without needing a tab in the template.
    // The other names are the keys of the tabs, whichever component of the menu holds them.
    std::set<std::string> pages{"Clothes"};
    for (const Json& component : Json::TryParse(Assets::Read("templates/menus/StoreMenu.json").value_or(""))["components"].Items())
        for (const Json& tab : component["tabs"].Items())
            pages.insert(tab["key"].AsText());
    return pages;
}

template <class Custom>
Custom Read(const CatalogueItem& item)
{
    // The data is checked in two ways: first for words that the record doesn't know, leaving out
    // those meant for the backend, then for known fields whose values can't be read.
    const Json json = Json::TryParse(item.customData);
    FindUnknownWords(RecordKind<Custom>::kind, json, [&item](const std::string&, const std::string& word) {
        if (std::ranges::find(backendWords, word) == std::end(backendWords))
            ContentCheck::Fault(file, item.itemId, fmt::format("nobody reads \"{}\"", word));
    });
    // Returned even if there were complaints, so that the checks after it still run and one pass
    // reports as much as it can.
    Custom custom;
    ReadFields(Custom::Fields(), json, &custom, {.complain = [&item](std::string_view field, std::string_view problem) {
        ContentCheck::Fault(file, item.itemId, fmt::format("\"{}\" {}", field, problem));
    }});
    return custom;
}

void NeedsItem(const CatalogueItem& item, const std::string& other)
{
    // An empty id means that no other item is named, which is no fault.
    if (!other.empty() && !BackendContent::Get().FindItem(other))
        ContentCheck::Fault(file, item.itemId, "there is no item " + other);
}

void NeedsPage(const std::string& where, const std::string& page)
{
    // Static, so the menu's template is read once, at the first check, and not for each item.
    static const std::set<std::string> pages = Pages();
    if (!page.empty() && !pages.contains(page))
        ContentCheck::Fault(file, where, "the shop has no page " + page);
}

void CheckBonus(const CatalogueItem& item, const std::vector<std::string>& texts)
{
    // A text that ParseBonusString can't make out is known by its empty rewardItem.
    for (const std::string& text : texts)
        if (DataStorage::ParseBonusString(text).rewardItem.empty())
            ContentCheck::Fault(file, item.itemId, fmt::format("nobody knows the bonus \"{}\"", text));
}

// Potions and clothes are offered without it.
bool IsListed(const CatalogueItem& item)
{
    // One listing in any of the stores is enough.
    return std::ranges::any_of(BackendContent::Get().stores,
        [&item](const StoreListing& store) { return std::ranges::find(store.items, item.itemId, [](const auto& entry) { return entry.itemId; }) != store.items.end(); });
}

void CheckGood(const CatalogueItem& item)
{
    const auto custom = Read<StoreItemCustomData>(item);
    CheckBonus(item, custom.bonus);
    // A storeitem with the tab LavaStone that no store lists is reported. A potion isn't, nor is a
    // good with the tab Clothes, nor one without a tab, which claims no place in the shop.
    if (!custom.tab.empty() && custom.tab != "Clothes" && item.itemClass != "potion" && !IsListed(item))
        ContentCheck::Fault(file, item.itemId, "no page in backend/stores.json lists it, so nobody can buy it");
    NeedsPage(item.itemId, custom.tab);
    NeedsItem(item, custom.prereq);
    // Either one calls for a picture. A good with a tab but no icon is checked for the bare name
    // "Store-", so that a forgotten icon doesn't slip through.
    if (!custom.icon.empty() || !custom.tab.empty())
        ContentCheck::NeedsPicture(file, item.itemId, "Store-" + custom.icon);
    // Name and description are asked only of goods with a tab; others may go without.
    if (!custom.tab.empty() && item.displayName.empty())
        ContentCheck::Fault(file, item.itemId, "a good needs a name");
    if (!custom.tab.empty() && item.description.empty())
        ContentCheck::Fault(file, item.itemId, "a good needs a description");
}

void CheckSale(const CatalogueItem& item)
{
    const auto custom = Read<SalesInfoCustomData>(item);
    // Read from the raw data, because everyDays is the backend's word and not a field of the
    // record. A value below zero would pass unnoticed in the game: SaleSecondsLeft takes such a
    // time for a sale without an end, and ComesAnew takes such a pause for none.
    for (const char* word : {"time", "everyDays"})
        if (Json::TryParse(item.customData)[word].AsFloat() < 0)
            ContentCheck::Fault(file, item.itemId, fmt::format("\"{}\" is below zero", word));
    CheckBonus(item, custom.bonus);
    NeedsPage(item.itemId, custom.affectedTab);
    NeedsPage(item.itemId, custom.tabOverride);
    NeedsItem(item, custom.affectedIap);
    NeedsItem(item, custom.replaceWithIap);
    // The ids in both lists are held against the owned items by IsRunning, so a misspelt one would
    // never match and its condition would do nothing.
    for (const auto* others : {&custom.invalidWithAnyItems, &custom.invalidWithAllItems})
        for (const std::string& other : *others)
            NeedsItem(item, other);
    // Unlike a good with a tab, a sale may leave out its icons; only those it names are checked.
    for (const std::string& icon : {custom.icon, custom.miniIcon})
        if (!icon.empty())
            ContentCheck::NeedsPicture(file, item.itemId, "Store-" + icon);
}

// What somebody could put on has to be drawn.
void CheckClothes()
{
    const Json skins = Json::TryParse(Assets::Read("figures/villager.skins.json").value_or(""))["skins"];
    // Takes the place of the fault as well, since skins are named both in the catalogue and in
    // ClothingItems. An empty name stands for no skin and passes.
    const auto needsSkin = [&skins](std::string_view where, const std::string& id, const std::string& skin) {
        if (!skin.empty() && !skins.Has(skin))
            ContentCheck::Fault(where, id, "nobody has drawn " + skin);
    };
    for (const CatalogueItem& item : BackendContent::Get().catalogue)
        if (item.itemClass == "clothingitem")
        {
            // Going through Read also reports unknown words and unreadable values in the
            // clothing's data.
            const auto custom = Read<ClothingCustomData>(item);
            needsSkin(file, item.itemId, custom.maleSkin);
            needsSkin(file, item.itemId, custom.femaleSkin);
        }
    // Not used by name, but it must stand before the reads of DataStorage below and last as long
    // as they do.
    const LoadedDefinitions loaded;
    for (const std::string& id : DataStorage::ClothingDef().items)
        if (!BackendContent::Get().FindItem(id))
            ContentCheck::Fault("ClothingItems", id, "there is no such item");
    // The sets have no id to report, so their faults all go under clothingSets.
    for (const ClothingSetDefinition& set : DataStorage::ClothingDef().clothingSets)
        for (const std::string& skin : {set.hat, set.torso, set.legs})
            needsSkin("ClothingItems", "clothingSets", skin);
}

void CheckGifts()
{
    const LoadedDefinitions loaded;
    // A gift is in order if either VillagerGifts or the crafting items know it; only one that both
    // lack is reported, under its code.
    for (const auto& [code, gift] : BackendContent::Get().gifts.Members())
        for (const Json& given : gift["gameGifts"].Items())
            if (const std::string& sku = given["sku"].AsText(); !VillagerGifts::Knows(sku) && !DataStorage::GetCraftingItem(sku))
                ContentCheck::Fault("backend/gifts.json", code, "nobody can be given " + sku);
}

// The constant is there only for its initialiser, which registers the checks as the program loads;
// nothing reads it, hence the attribute.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    CheckClothes();
    CheckGifts();
    // Stores name their page in their own metadata, apart from the tab of each good, so both are
    // compared with the menu.
    for (const StoreListing& store : BackendContent::Get().stores)
        NeedsPage(store.storeId, store.metadata["tab"].AsText());
    // Clothing was already read by CheckClothes. Items of classes without a branch here are passed
    // over.
    for (const CatalogueItem& item : BackendContent::Get().catalogue)
        if (item.itemClass == "storeitem" || item.itemClass == "gameObject" || item.itemClass == "potion")
            CheckGood(item);
        else if (item.itemClass == "sales")
            CheckSale(item);
});
}
