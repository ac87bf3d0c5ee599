// The store's side of the definition store: prices, sales, and bonuses as items and sales name them.
#include "data/DataStorage.h"
#include "data/DataStorageFiles.h"
#include "engine/text/PlainText.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSales.h"
#include "services/backend/BackendRecords.h"
#include "services/Billing.h"
#include "store/Sales.h"
#include "store/VillagerGifts.h"

#include <algorithm>
#include <sstream>

namespace
{
// "LS^50" and the like. What each kind needs, and which pieces fill which member; 0: none.
struct BonusForm
{
    // The numbers are positions in the text once it is split at '^'. Position 0 is the kind
    // itself, so 0 is free to mean that a member gets nothing.
    std::string_view kind;
    size_t pieces;
    size_t amount, skill, type, extra1, extra2;
};
// "svillagers^3^a^b" gives amount 3, skill a and type b. A gift carries its type first and may
// leave out the amount, hence two pieces needed though the amount would be the third.
constexpr BonusForm bonusForms[] = {
    {"LS", 2, 1, 0, 0, 0, 0},
    {"TP", 2, 1, 0, 0, 0, 0},
    {"FD", 2, 1, 0, 0, 0, 0},
    {"villagers", 2, 1, 0, 0, 0, 0},
    {"baby", 2, 1, 0, 0, 0, 0},
    {"fvillagers", 2, 1, 0, 0, 0, 0},
    {"mvillagers", 2, 1, 0, 0, 0, 0},
    {"research", 3, 1, 0, 2, 0, 0},
    {"gift", 2, 2, 0, 1, 0, 0},
    {"product", 2, 0, 0, 1, 0, 0},
    {"svillagers", 4, 1, 2, 3, 0, 0},
    {"specvillagers", 6, 1, 2, 3, 4, 5},
};
}

bool DataStorage::IsIapConsumable(const std::string& productId)
{
    // A product that no list knows counts as consumable.
    const auto item = GetStoreItem(productId);
    return !item || item->consumable;
}

std::string DataStorage::GetItemSaleID(const std::string& itemId)
{
    const auto item = GetStoreItem(itemId);
    const Sales::Sale sale = item ? Sales::On(*item) : nullptr;
    return sale ? sale->id : "noSale";
}

std::shared_ptr<const SalesInfoDefinition> DataStorage::GetSalesItem(const std::string& saleId)
{
    const auto found = std::ranges::find(SalesInfo(), saleId, &SalesInfoDefinition::id);
    return found == SalesInfo().end() ? nullptr : *found;
}

// Who holds a record keeps it as it is: another one takes its place in the lists.
template <class Change>
void DataStorage::ChangeStoreItems(Change change)
{
    // The change works on a copy of each item and returns whether to keep it. Only on true does a
    // new record go into the list; otherwise the old pointer stays.
    for (auto* list : {&Get().iaps, &Get().catalogueItems})
        for (auto& item : *list)
            if (StoreItemDefinition changed = *item; change(changed))
                item = std::make_shared<const StoreItemDefinition>(std::move(changed));
}

void DataStorage::UpdateStoreItems(const std::string& tab, const std::vector<ListedStoreItem>& listing)
{
    ChangeStoreItems([&](StoreItemDefinition& item) {
        // The first entry with this id that has a price list counts. Items without such an entry
        // keep their tab, place and price.
        const auto entry = std::ranges::find_if(listing, [&](const ListedStoreItem& entry) { return entry.itemId == item.id && entry.prices; });
        if (entry == listing.end())
            return false;
        // An empty price list leaves currency and cost as they were, while tab and sort are still
        // set.
        if (!entry->prices->empty())
            std::tie(item.currency, item.cost) = entry->prices->front();
        item.tab = tab;
        // The place counts all rows of the listing, also those that match no item, so the third
        // row gives 2.
        item.sort = static_cast<int>(entry - listing.begin());
        return true;
    });
}

void DataStorage::UpdateStoreIAPs(const std::vector<BillingProduct>& products)
{
    // An item that is not among the products keeps the real-money price it had.
    ChangeStoreItems([&](StoreItemDefinition& item) {
        const auto product = std::ranges::find(products, item.id, &BillingProduct::id);
        if (product == products.end())
            return false;
        item.realMoneyCost = product->priceText;
        item.realCurrency = product->currency;
        item.realAmount = static_cast<float>(product->Price());
        return true;
    });
}

// ---- Bonuses

Rewards::Bonus DataStorage::ParseBonusString(const std::string& text)
{
    const std::vector<std::string> pieces = SplitWords(text, '^');
    const auto form = std::ranges::find_if(bonusForms, [&](const BonusForm& row) { return !pieces.empty() && row.kind == pieces[0]; });
    // An unknown kind or too few pieces gives a default bonus. Past this line every skill, type
    // and extra position lies inside the pieces, which is why the lambda below needs no bounds
    // check.
    if (form == std::end(bonusForms) || pieces.size() < form->pieces)
        return {};
    const auto piece = [&](size_t number) { return number ? pieces[number] : std::string(); };
    Rewards::Bonus bonus;
    bonus.rewardItem = pieces[0];
    // Only the amount may be missing: "gift^x" gives 1, "gift^x^5" gives 5. A product has no
    // amount position and gets 1 as well.
    bonus.amount = form->amount && form->amount < pieces.size() ? Rewards::ParseAmount(pieces[form->amount]) : 1;
    bonus.itemSkill = piece(form->skill);
    bonus.itemType = piece(form->type);
    bonus.itemExtra1 = piece(form->extra1);
    bonus.itemExtra2 = piece(form->extra2);
    return bonus;
}

void DataStorage::AwardGameBonusesFromDeepLink(const std::vector<Rewards::Bonus>& gifts)
{
    VillagerGifts villagers;
    // VillagerGifts has the first say on each gift. What it doesn't take goes to the inventory if
    // it is a resource, and is passed over otherwise.
    for (const Rewards::Bonus& gift : gifts)
        if (!villagers.Add(gift.sku, gift) && gift.sku.ends_with("_resource"))
            GameSave::GainItem(gift.sku, "resource", gift.amount);
    villagers.Deliver();
}

void DataStorage::AwardGameBonuses(const std::vector<std::string>& texts)
{
    VillagerGifts villagers;
    for (const std::string& text : texts)
    {
        const Rewards::Bonus bonus = ParseBonusString(text);
        // Here the kind, such as "baby", is what VillagerGifts goes by, where the deep link hands
        // over the sku. Deliver follows once, after all texts are in.
        villagers.Add(bonus.rewardItem, bonus);
    }
    villagers.Deliver();
}

void DataStorage::CompleteSale(const std::string& saleId)
{
    const auto progress = GameSave::GetSaleProgressSave(saleId);
    // Only a sale that has progress saved and runs one time is marked. For others nothing is
    // written.
    if (!progress || !progress->oneTime)
        return;
    progress->completed = true;
    GameSave::SetSaleProgressSave(progress);
}
