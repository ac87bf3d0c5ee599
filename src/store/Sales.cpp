#include "store/Sales.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "store/SaleClock.h"
#include "store/StoreCatalogue.h"

#include <algorithm>
#include <sstream>

namespace
{
std::vector<std::string> NamedIds()
{
    std::vector<std::string> ids;
    for (const std::string& id : SplitWords(GameSave::TitleFlag("SaleTrigger", "") + "," + GameSave::GetDeepLinkSales(), ','))
        if (std::ranges::find(ids, id) == ids.end())
            ids.push_back(id);
    return ids;
}

void Begin(const SalesInfoDefinition& sale, bool fromLink)
{
    auto progress = std::make_shared<SaleProgress>();
    progress->id = sale.id;
    progress->startTime = GameSystem::GetRealServerDateTime();
    progress->oneTime = sale.saleData.oneTimeBuy;
    progress->fromLink = fromLink;
    GameSave::SetSaleProgressSave(progress);
}

bool IsOwned(const std::string& id)
{
    return GameSave::IsServerInventoryItemAcquired(id) || GameSave::InventoryItems().HasObjectKey(id);
}

// A small sale that has left the store doesn't come back, not even when what ended it was used up.
void EndBadges()
{
    for (const std::string& id : NamedIds())
        if (const Sales::Sale sale = DataStorage::GetSalesItem(id); sale && sale->saleData.isMini && !Sales::IsRunning(*sale))
            if (const auto progress = GameSave::GetSaleProgressSave(id); progress && !std::exchange(progress->completed, true))
                GameSave::SetSaleProgressSave(progress);
}

// The backend names one that comes now and then only while it runs, so what is left of the last time is over. Both
// clocks begin within the same login.
bool ComesAnew(const SalesInfoDefinition& sale)
{
    const auto last = GameSave::GetSaleProgressSave(sale.id);
    const CatalogueItem* item = StoreCatalogue::Find(sale.id);
    const int pause = item ? Json::TryParse(item->customData)["everyDays"].AsInt() : 0;
    return !last || (pause > 0 && last->startTime.AddDays(pause).AddHours(-1) <= GameSystem::GetRealServerDateTime());
}

// The good that gives way to another one while the sale runs.
Sales::Good Replaced(const SalesInfoDefinition& sale)
{
    return sale.saleData.replaceWithIap.empty() ? nullptr : DataStorage::GetStoreItem(sale.saleData.affectedIap);
}
}

// ---- Clocks

void Sales::BeginNamed()
{
    const std::vector<std::string> named = NamedIds();
    for (const Sale& sale : DataStorage::SalesInfo())
        if (ComesAnew(*sale) && std::ranges::find(named, sale->id) != named.end())
            Begin(*sale, false);
    MarkGoods();
}

void Sales::BeginByLink(const std::string& id)
{
    if (const auto progress = GameSave::GetSaleProgressSave(id))
    {
        progress->fromLink = true;
        GameSave::SetSaleProgressSave(progress);
    }
    else if (const Sale sale = DataStorage::GetSalesItem(id))
        Begin(*sale, true);
    MarkGoods();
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
    return std::ranges::none_of(data.invalidWithAnyItems, IsOwned)
        && (data.invalidWithAllItems.empty() || !std::ranges::all_of(data.invalidWithAllItems, IsOwned)) && SaleSecondsLeft(sale) > 0;
}

// ---- Goods

Sales::Good Sales::Offer(const SalesInfoDefinition& sale)
{
    const SalesInfoCustomData& data = sale.saleData;
    return DataStorage::GetStoreItem(data.replaceWithIap.empty() ? data.affectedIap : data.replaceWithIap);
}

void Sales::MarkGoods()
{
    for (const Good& good : DataStorage::StoreItems())
        good->saleActive = false;
    for (const Sale& sale : Running())
        if (const Good offer = Offer(*sale); offer && !offer->saleActive)
        {
            offer->saleActive = true;
            offer->saleInfo = sale;
            if (const Good replaced = Replaced(*sale))
                sale->originalPrice = replaced->currency == "RM" ? replaced->realMoneyCost : Utils::NumberFormat(replaced->cost);
        }
    EndBadges();
}

std::string Sales::PageOf(const StoreItemDefinition& good)
{
    if (!good.saleActive || !good.saleInfo)
        return good.tab;
    if (const std::string& page = good.saleInfo->saleData.tabOverride; !page.empty())
        return page;
    const Good replaced = Replaced(*good.saleInfo);
    return replaced ? replaced->tab : good.tab;
}

std::vector<Sales::Good> Sales::OnPage(const std::string& page)
{
    std::vector<Good> goods, replaced;
    for (const Good& good : DataStorage::StoreItems())
    {
        if (good->saleActive && good->saleInfo)
            replaced.push_back(Replaced(*good->saleInfo));
        if (PageOf(*good) == page && (good->minVersion.empty() || DataStorage::VersionAllowed(good->minVersion)))
            goods.push_back(good);
    }
    std::erase_if(goods, [&](const Good& good) { return std::ranges::find(replaced, good) != replaced.end(); });
    // Whatever a sale moved to another page stands first there.
    const auto place = [&page](const Good& good) { return good->tab == page ? good->sort : -1; };
    std::ranges::stable_sort(goods, {}, place);
    return goods;
}
