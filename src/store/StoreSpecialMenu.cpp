/*
 * Shows one good on sale in a window over the store. Show fills the window from the good and its
 * running sale and then opens it; Buy hands the same good to StoreMenu, which checks and purchases
 * it.
 */
#include "store/StoreSpecialMenu.h"

#include "data/StoreItemDefinition.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "store/CatalogueText.h"
#include "store/PriceButton.h"
#include "store/SaleTimer.h"
#include "store/Sales.h"
#include "store/StoreItem.h"
#include "store/StoreMenu.h"

REGISTER_COMPONENT(StoreSpecialMenu);

std::span<const Field> StoreSpecialMenu::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StoreSpecialMenu, "picture", m_picture),
        FIELD(StoreSpecialMenu, "name", m_name),
        FIELD(StoreSpecialMenu, "text", m_text),
        FIELD(StoreSpecialMenu, "giftHeader", m_giftHeader),
        FIELD(StoreSpecialMenu, "gift", m_gift),
        FIELD(StoreSpecialMenu, "timer", m_timer),
        FIELD(StoreSpecialMenu, "price", m_price),
    };
    return fields;
}

std::span<const Operation> StoreSpecialMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(StoreSpecialMenu, CloseWhenShown), OPERATION(StoreSpecialMenu, Buy)};
    return operations;
}

void StoreSpecialMenu::Show(const std::shared_ptr<const StoreItemDefinition>& good)
{
    const Sales::Sale sale = Sales::On(*good);
    // Without a running sale nothing is touched: the window doesn't open, and the good shown
    // before stays the one that Buy takes.
    if (!sale)
        return;
    m_good = good;
    if (m_picture)
        m_picture->ShowSprite(StoreItem::PictureOf(*good));
    // The key is made from the sale's id, not the good's as in StoreItem::NameOf, so a sale can
    // have its own name for it.
    SetText(m_name, CatalogueText(good->name, good->locName, sale->id + "_name"));
    SetText(m_text, Sales::TextOf(*sale));
    // Without a second line the header would stand above nothing.
    SetShown(m_giftHeader, !sale->saleData.bigLine2.empty());
    SetText(m_gift, Sales::GiftOf(*sale));
    if (m_timer)
        m_timer->Show(sale);
    if (m_price)
        m_price->Show(*good);
    Open();
}

void StoreSpecialMenu::Buy() { StoreMenu::Buy(m_good); }
