/*
 * Fills a buy button with icon, price and the price before a sale, and marks whether the player
 * can pay. Show does this for one good and remembers its id; a later currency change repeats only
 * the check for payment. Outside real money, the number shown and the number compared both come
 * from PriceOf, so they agree on discounts.
 */
#include "store/PriceButton.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"
#include "screen/PriceLook.h"
#include "store/Sales.h"
#include "store/StoreMenu.h"

REGISTER_COMPONENT(PriceButton);

std::span<const Field> PriceButton::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PriceButton, "coin", m_coin),
        FIELD(PriceButton, "price", m_price),
        FIELD(PriceButton, "priceBefore", m_priceBefore),
        FIELD(PriceButton, "playMoney", m_playMoney),
        FIELD(PriceButton, "before", m_before),
    };
    return fields;
}

namespace
{
constexpr struct
{
    std::string_view currency, picture;
} coins[] = {{"LS", "Icons-Icon_Lavastone"}, {"TP", "Icons-Icon_TechPoints"}, {"FD", "Icons-Icon_Food"}};

int PriceOf(const StoreItemDefinition& good) { return GameSave::CalculateDiscount(good.id, good.cost); }
}

std::string PriceButton::TextOf(const StoreItemDefinition& good)
{
    if (good.currency != "RM")
        return Utils::NumberFormat(PriceOf(good));
    // A ready price text wins. Otherwise the cost is divided as a double to keep the fraction:
    // with an offset of 100, 499 would read 4.99.
    return good.realMoneyCost.empty() ? fmt::format("{:.2f}", static_cast<double>(good.cost) / StoreMenu::CurrencyOffset()) : good.realMoneyCost;
}

void PriceButton::Awake() { EventManager::System::CurrencyUpdated.Subscribe(this, &PriceButton::HandleCurrencyUpdated); }

void PriceButton::HandleCurrencyUpdated(const std::string&, int) { ShowPayable(); }

void PriceButton::ShowPayable()
{
    // The leading :: calls the free function, as the bare name would find this method. Real money
    // counts as payable, with no balance looked up.
    if (const auto good = DataStorage::GetStoreItem(m_goodId))
        ::ShowPayable(Object().Get<Button>(), m_price.Get(), good->currency == "RM" || GameSave::GetCurrency(good->currency) >= PriceOf(*good));
}

void PriceButton::Show(const StoreItemDefinition& good)
{
    // Has to come before ShowPayable, which looks the good up again by this id.
    m_goodId = good.id;
    // RM has no row in coins, so its icon gets an empty picture name.
    const auto coin = std::ranges::find(coins, good.currency, [](const auto& row) { return row.currency; });
    if (m_coin)
        m_coin->ShowSprite(coin == std::end(coins) ? std::string_view() : coin->picture);
    SetText(m_price, TextOf(good));
    ShowPayable();
    SetShown(m_playMoney, good.currency == "RM");
    const Sales::Sale sale = Sales::On(good);
    const std::string before = sale ? Sales::PriceBefore(*sale) : "";
    SetShown(m_before, !before.empty());
    SetText(m_priceBefore, before);
}
