/*
 * Decides which sales run and what they change on the store's pages. The ids come from the title
 * data and from saved links, and each sale's start lies in its saved progress. BeginNamed and
 * BeginByLink write that progress, Running filters by it, and On, PageOf and OnPage build on
 * Running. No result is kept here, so each call follows the saved state, and OnPage works out the
 * running sales anew for each good.
 */
#include "store/Sales.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSales.h"
#include "store/CatalogueText.h"
#include "store/SaleClock.h"
#include "store/StoreCatalogue.h"

#include <algorithm>
#include <sstream>

namespace
{
std::vector<std::string> NamedIds()
{
    std::vector<std::string> ids;
    // An id named twice keeps its first place: "a,b" from the title data and "b,c" from links give
    // a, b, c. The order matters, as On takes the first sale that fits.
    for (const std::string& id : SplitWords(GameSave::TitleFlag("SaleTrigger", "") + "," + GameSave::GetDeepLinkSales(), ','))
        if (std::ranges::find(ids, id) == ids.end())
            ids.push_back(id);
    return ids;
}

void Begin(const SalesInfoDefinition& sale, bool fromLink)
{
    auto progress = std::make_shared<SaleProgress>();
    progress->id = sale.id;
    // The same clock that SaleSecondsLeft compares with, so the length doesn't depend on the
    // device's time.
    progress->startTime = GameSystem::GetRealServerDateTime();
    progress->oneTime = sale.saleData.oneTimeBuy;
    progress->fromLink = fromLink;
    GameSave::SetSaleProgressSave(progress);
}

bool IsOwned(const std::string& id)
{
    // Either record is enough.
    return GameSave::IsServerInventoryItemAcquired(id) || GameSave::InventoryItems().HasObjectKey(id);
}

// The backend names one that comes now and then only while it runs, so what is left of the last time is over. Both
// clocks begin within the same login.
bool ComesAnew(const SalesInfoDefinition& sale)
{
    const auto last = GameSave::GetSaleProgressSave(sale.id);
    const CatalogueItem* item = StoreCatalogue::Find(sale.id);
    const int pause = item ? Json::TryParse(item->customData)["everyDays"].AsInt() : 0;
    // The hour lets a sale return a little early: with everyDays 7, one begun on a Monday at 10:00
    // may begin again from 9:00 the next Monday. Without everyDays, or without a catalogue item,
    // the pause is 0 and a sale that has progress never begins again here.
    return !last || (pause > 0 && last->startTime.AddDays(pause).AddHours(-1) <= GameSystem::GetRealServerDateTime());
}

// Where the makers want a good from afar, else where the catalogue has it.
std::string UsualPage(const StoreItemDefinition& good)
{
    const auto& squirrels = GameSwrveBridge::squirrelRes;
    const auto& generators = GameSwrveBridge::lavastoneGenRes;
    const auto isOneOf = [&good](std::initializer_list<const std::string*> ids) {
        return std::ranges::any_of(ids, [&good](const std::string* id) { return *id == good.id; });
    };
    if (isOneOf({&squirrels.firstSquirrel, &squirrels.secondSquirrel, &squirrels.thirdSquirrel, &squirrels.fourthSquirrel}))
        return "Pets";
    // With enableAll the id only has to contain the word, in upper or lower case, so generators
    // that aren't among the three named ones move as well.
    if (isOneOf({&generators.iapBig, &generators.iapMedium, &generators.iapSmall})
        || (generators.enableAll && good.itemClass == "storeitem" && Utils::ToUpper(good.id).find("LAVASTONEGENERATOR") != std::string::npos))
        return "LavaStone";
    return good.tab;
}

// The good that gives way to another one while the sale runs.
Sales::Good Replaced(const SalesInfoDefinition& sale)
{
    // Without a replacement nothing gives way: affectedIap is then itself the good on offer.
    return sale.saleData.replaceWithIap.empty() ? nullptr : DataStorage::GetStoreItem(sale.saleData.affectedIap);
}
}

// ---- Clocks

void Sales::BeginNamed()
{
    const std::vector<std::string> named = NamedIds();
    // Goes through the definitions rather than the names, so a name without a definition is passed
    // over.
    for (const Sale& sale : DataStorage::SalesInfo())
        if (ComesAnew(*sale) && std::ranges::find(named, sale->id) != named.end())
            Begin(*sale, false);
    // Comes after the starts, so that a small sale that has just begun but can't run is ended at
    // once.
    EndBadges();
}

void Sales::BeginByLink(const std::string& id)
{
    // A sale that has progress is only marked as linked. Its start stays, so following the link
    // again doesn't prolong it.
    if (const auto progress = GameSave::GetSaleProgressSave(id))
    {
        progress->fromLink = true;
        GameSave::SetSaleProgressSave(progress);
    }
    else if (const Sale sale = DataStorage::GetSalesItem(id))
        Begin(*sale, true);
    EndBadges();
}

std::vector<Sales::Sale> Sales::Running()
{
    std::vector<Sale> running;
    for (const std::string& id : NamedIds())
        if (const Sale sale = DataStorage::GetSalesItem(id); sale && IsRunning(*sale))
            running.push_back(sale);
    return running;
}

bool Sales::IsRunning(const SalesInfoDefinition& sale)
{
    const SalesInfoCustomData& data = sale.saleData;
    // The test for an empty list is needed because all_of is true for one, which would keep a sale
    // without such a condition from running.
    return std::ranges::none_of(data.invalidWithAnyItems, IsOwned)
        && (data.invalidWithAllItems.empty() || !std::ranges::all_of(data.invalidWithAllItems, IsOwned)) && SaleSecondsLeft(sale) > 0;
}

// ---- Goods

Sales::Good Sales::Offer(const SalesInfoDefinition& sale)
{
    const SalesInfoCustomData& data = sale.saleData;
    return DataStorage::GetStoreItem(data.replaceWithIap.empty() ? data.affectedIap : data.replaceWithIap);
}

std::string Sales::TextOf(const SalesInfoDefinition& sale)
{
    return CatalogueText(sale.saleData.bigLine1, sale.saleData.locBigLine1, sale.id + "_bigLine1");
}

std::string Sales::GiftOf(const SalesInfoDefinition& sale)
{
    const SalesInfoCustomData& data = sale.saleData;
    return data.bigLine2.empty() ? "" : CatalogueText(data.bigLine2, data.locBigLine2, sale.id + "_bigLine2");
}

void Sales::EndBadges()
{
    // The exchange sets the flag and tells whether it was set before, so progress is saved only
    // the first time. From then on SaleSecondsLeft gives 0 for that progress.
    for (const std::string& id : NamedIds())
        if (const Sale sale = DataStorage::GetSalesItem(id); sale && sale->saleData.isMini && !IsRunning(*sale))
            if (const auto progress = GameSave::GetSaleProgressSave(id); progress && !std::exchange(progress->completed, true))
                GameSave::SetSaleProgressSave(progress);
}

Sales::Sale Sales::On(const StoreItemDefinition& good)
{
    // Compares the records themselves, not their ids, so the good has to be the one DataStorage
    // holds; a copy finds no sale.
    for (const Sale& sale : Running())
        if (Offer(*sale).get() == &good)
            return sale;
    return nullptr;
}

std::string Sales::PriceBefore(const SalesInfoDefinition& sale)
{
    const Good replaced = Replaced(sale);
    // The cost in real money is already text; the others are formatted as numbers.
    return !replaced ? "" : replaced->currency == "RM" ? replaced->realMoneyCost : Utils::NumberFormat(replaced->cost);
}

std::string Sales::PageOf(const StoreItemDefinition& good)
{
    const Sale sale = On(good);
    if (!sale)
        return UsualPage(good);
    if (const std::string& page = sale->saleData.tabOverride; !page.empty())
        return page;
    // A replacement stands where the good it replaces would: if that one belongs to Pets, so does
    // the pack in its place.
    const Good replaced = Replaced(*sale);
    return UsualPage(replaced ? *replaced : good);
}

std::vector<Sales::Good> Sales::OnPage(const std::string& page)
{
    // Sales that replace nothing add a null here, which matches no good.
    std::vector<Good> goods, replaced;
    for (const Sale& sale : Running())
        replaced.push_back(Replaced(*sale));
    for (const Good& good : DataStorage::StoreItems())
        if (PageOf(*good) == page && std::ranges::find(replaced, good) == replaced.end()
            && (good->minVersion.empty() || DataStorage::VersionAllowed(good->minVersion)))
            goods.push_back(good);
    // Whatever a sale moved to another page stands first there.
    const auto place = [&page](const Good& good) { return UsualPage(*good) == page ? good->sort : -1; };
    // Being stable, the sort leaves goods of equal place in the order of DataStorage.
    std::ranges::stable_sort(goods, {}, place);
    return goods;
}
