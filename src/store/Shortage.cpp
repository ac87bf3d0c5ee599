/*
 * Tells the player that a price can't be paid. A currency that isn't in the table gets a general
 * alert. One that is gets the missing amount, either as a plain alert, if there is no store menu
 * or it already shows the right page, or as a question that leads to that page.
 */
#include "store/Shortage.h"

#include "foundation/events/StoreEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCurrencies.h"
#include "screen/AlertPop.h"
#include "store/StoreMenu.h"

namespace
{
constexpr struct
{
    std::string_view currency;
    const char *texts, *page;
} shortages[] = {
    {"LS", "AP_Lavastone_NotEnough", "LavaStone"},
    {"TP", "AP_TechPoints_NotEnough", "TechPoints"},
};
}

void Shortage::Tell(const std::string& currency, int price)
{
    const auto shortage = std::ranges::find(shortages, currency, [](const auto& row) { return row.currency; });
    if (shortage == std::end(shortages))
        return AlertPop::ShowAlert("notEnough", "AP_Resources_NotEnough_Title", "AP_Resources_NotEnough_Msg");
    const std::string texts = shortage->texts;
    // Expects a price above what is owned: 500 with 120 in hand gives 380.
    const auto message = [&](const char* kind) { return Utils::Localize(texts + kind, {Utils::NumberFormat(price - GameSave::GetCurrency(currency))}); };
    if (!StoreMenu::Exists() || StoreMenu::Shows(shortage->page))
        return AlertPop::ShowAlert("notEnough", texts + "_Title", message("_NoStore"));
    const char* yes = StoreMenu::CheckOpen() ? "AP_ShowMe" : "AP_ToShop";
    // Only the pointer to the page's name is captured; it points to a literal, so it still holds
    // when the answer comes after Tell has returned.
    AlertPop::ShowYesNo("notEnough", texts + "_Title", message("_Msg"), yes, [page = shortage->page](const std::string&, int button) {
        // The menu that asked comes back when the store closes.
        if (button == 0)
            EventManager::Store::OnOpenStore(page, "notEnough");
    });
}
