// Which sales run for a player, by the backend's own clock.
#include "services/backend/Account.h"

#include "engine/text/PlainText.h"

void Account::StartSale(std::string_view id)
{
    // OR IGNORE leaves a row that is there already, so a second start can't set the clock back to
    // zero.
    m_database.Run("INSERT OR IGNORE INTO sale VALUES (?, ?, ?)", m_id, id, m_now.ticks);
}

void Account::StartSales(const std::string& list)
{
    for (const std::string& id : SplitWords(list, ','))
        if (const CatalogueItem* sale = m_content.FindItem(id); sale && sale->itemClass == "sales")
            StartSale(id);
}

bool Account::IsSaleRunning(std::string_view id, int minutes)
{
    // The game starts its own clock when it has loaded, so that a player may see a little more time than there is.
    constexpr int tolerance = 5;
    auto row = m_database.Ask("SELECT started FROM sale WHERE player = ? AND id = ?", m_id, id);
    // No row means that the sale never began. A length below 1 has no end. Otherwise 60 minutes
    // begun at 12:00 run until just before 13:05, with the tolerance.
    return row.Next() && (minutes < 1 || DateTime{row.Whole(0), m_now.kind}.AddMinutes(minutes + tolerance) > m_now);
}

std::string Account::SaleOfTheseDays()
{
    const CatalogueItem* next = nullptr;
    // One tick beyond now, so that the strict comparison below still accepts a sale that is due at
    // this very moment.
    int64_t earliest = m_now.ticks + 1, after = 0;
    for (const CatalogueItem& sale : m_content.catalogue)
    {
        const Json data = sale.itemClass == "sales" ? Json::TryParse(sale.customData) : Json();
        const int pause = data["everyDays"].AsInt();
        if (pause < 1)
            continue;
        if (IsSaleRunning(sale.itemId, data["time"].AsInt()))
            return sale.itemId;
        const int64_t later = m_now.AddDays(pause).ticks;
        // The first visit sets the date one pause ahead; later visits leave it as it is.
        m_database.Run("INSERT OR IGNORE INTO sale_due VALUES (?, ?, ?)", m_id, sale.itemId, later);
        auto due = m_database.Ask("SELECT due FROM sale_due WHERE player = ? AND id = ?", m_id, sale.itemId);
        if (due.Next() && due.Whole(0) < earliest)
        {
            next = &sale;
            earliest = due.Whole(0);
            after = later;
        }
    }
    if (!next)
        return "";
    // Counted from now, not from the old date: with 7 days, a sale due on the 1st but begun on the
    // 10th is due again on the 17th.
    m_database.Run("UPDATE sale_due SET due = ? WHERE player = ? AND id = ?", after, m_id, next->itemId);
    // The old start has to go first, or StartSale would ignore the new one. The mark of a single
    // purchase goes too, so that the new round can sell again.
    m_database.Run("DELETE FROM sale WHERE player = ? AND id = ?", m_id, next->itemId);
    m_database.Run("DELETE FROM granted WHERE player = ? AND name = ?", m_id, soldOnce + next->itemId);
    StartSale(next->itemId);
    return next->itemId;
}
