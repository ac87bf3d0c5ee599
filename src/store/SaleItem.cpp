/*
 * Fills a small sale's picture, name and timer, and leads a tap on to the store. Setup must come
 * before Press, which reads the good and the sale that it keeps.
 */
#include "store/SaleItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/StoreEvents.h"
#include "store/CatalogueText.h"
#include "store/Sales.h"
#include "store/SaleTimer.h"
#include "store/StoreMenu.h"

REGISTER_COMPONENT(SaleItem);

std::span<const Field> SaleItem::Fields()
{
    static constexpr Field fields[] = {FIELD(SaleItem, "picture", m_picture), FIELD(SaleItem, "name", m_name), FIELD(SaleItem, "timer", m_timer)};
    return fields;
}

std::span<const Operation> SaleItem::Operations()
{
    static constexpr Operation operations[] = {OPERATION(SaleItem, Press)};
    return operations;
}

void SaleItem::Setup(const std::shared_ptr<const StoreItemDefinition>& good)
{
    m_good = good;
    // The good must be one that a running sale offers: On gives null for others, and the sale is
    // read right away.
    m_sale = Sales::On(*good);
    const SalesInfoDefinition& sale = *m_sale;
    if (m_picture)
        m_picture->ShowSprite("Store-" + sale.saleData.miniIcon);
    SetText(m_name, CatalogueText(sale.saleData.miniTitle, sale.saleData.locMiniTitle, sale.id + "_miniTitle"));
    if (m_timer)
        m_timer->Show(m_sale);
}

void SaleItem::Press()
{
    // Below zero a tap opens the good's page; from zero up it shows the special.
    if (m_sale->saleData.specialPriority < 0)
        EventManager::Store::OnOpenStore(Sales::PageOf(*m_good), "storeFront");
    else
        StoreMenu::ShowSpecial(m_good);
}
