/*
 * Writes the time left of a sale into a label. Show keeps the sale and decides whether the object
 * is active; Update then rewrites the text from SaleSecondsLeft.
 */
#include "store/SaleTimer.h"

#include "data/StoreItemDefinition.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "store/SaleClock.h"

REGISTER_COMPONENT(SaleTimer);

std::span<const Field> SaleTimer::Fields()
{
    static constexpr Field fields[] = {FIELD(SaleTimer, "term", m_term), FIELD(SaleTimer, "text", m_text)};
    return fields;
}

void SaleTimer::Show(std::shared_ptr<const SalesInfoDefinition> sale)
{
    m_sale = std::move(sale);
    const bool ends = m_sale && m_sale->saleData.time >= 1;
    Object().SetActive(ends);
    // Filled at once, so that no text of an earlier sale is seen until the next Update.
    if (ends)
        Update();
}

void SaleTimer::Update()
{
    if (!m_sale)
        return;
    const std::string time = Utils::SecondsToString(SaleSecondsLeft(*m_sale));
    SetText(m_text, m_term.empty() ? time : Utils::Localize(m_term, {time}));
}
