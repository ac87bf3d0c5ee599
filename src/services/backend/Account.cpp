/*
 * Reads and changes one player's rows in the database: currencies, deliveries, items, data,
 * statistics and grants. The currency "LS" is kept as a balance in its table, while amounts in
 * other currencies gather in memory until TakeCurrencies hands them out, directly or by way of a
 * stored delivery. Deliveries stay in the database until the player's own data names their
 * numbers. Expiry is judged by the one time given at construction, so all steps on an account
 * agree on what has run out.
 */
#include "services/backend/Account.h"

#include "services/backend/Digest.h"

#include <random>

std::string RandomId()
{
    // Zero padding keeps each half at eight digits, so ids have the same length.
    std::random_device random;
    return fmt::format("{:08X}{:08X}", random(), random());
}

Account::Account(Database& database, const BackendContent& content, std::string playerId, DateTime now)
    : m_database(database), m_content(content), m_id(std::move(playerId)), m_now(now)
{
}

// A missing row counts as 0. Change writes rows for "LS" only.
int Account::Balance(std::string_view code)
{
    auto row = m_database.Ask("SELECT balance FROM currency WHERE player = ? AND code = ?", m_id, code);
    return row.Next() ? static_cast<int>(row.Whole(0)) : 0;
}

void Account::Change(std::string_view code, int64_t difference)
{
    if (code != "LS")
    {
        // Gathered amounts may be negative, as they are differences and not balances. They are
        // lost with the account unless TakeCurrencies is called.
        int64_t& amount = m_gathered[std::string(code)];
        amount = std::clamp<int64_t>(amount + difference, INT32_MIN, INT32_MAX);
        return;
    }
    // A balance never falls below 0: 30 less 50 leaves 0, and the caller isn't told of the
    // shortfall.
    const int64_t balance = std::clamp<int64_t>(Balance(code) + difference, 0, INT32_MAX);
    m_database.Run("INSERT INTO currency VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET balance = ?3", m_id, code, balance);
}

void Account::Begin(bool isNewPlayer)
{
    // "LS" is given to new players only, the other currencies at every call. Those have only been
    // gathered so far, so they are then stored as a delivery of no particular village.
    for (const auto& [code, amount] : m_content.beginnings)
        if (isNewPlayer || code != "LS")
            Change(code, amount);
    DeliverCurrencies("");
}

Json Account::TakeCurrencies()
{
    Json balances = Json::Object({{"LS", Balance("LS")}});
    // Emptied while reading, so no amount is handed out twice. Amounts that cancel out, such as 5
    // and -5, are left out.
    for (const auto& [code, amount] : std::exchange(m_gathered, {}))
        if (amount != 0)
            balances.Set(code, amount);
    return balances;
}

// ---- Deliveries

void Account::Deliver(const std::string& village, const std::string& script, Json& reply)
{
    // The balance may be another one when this is read.
    Json goods = reply;
    goods.At("currencies").Remove("LS");
    m_database.Run("INSERT INTO delivery (player, village, script, result) VALUES (?, ?, ?, ?)", m_id, village, script, goods.Dump());
    // Gives the row of the connection's latest insert, so no other insert may come between.
    auto number = m_database.Ask("SELECT last_insert_rowid()");
    number.Next();
    reply.Set("delivery", number.Whole(0));
    reply.Set("village", village);
}

void Account::DeliverCurrencies(const std::string& village)
{
    Json currencies = TakeCurrencies();
    currencies.Remove("LS");
    Json goods = Json::Object({{"currencies", currencies}});
    // When only "LS" changed there is nothing to deliver, as its balance is already in the table.
    if (currencies.Size() > 0)
        Deliver(village, "ConvertCurrencies", goods);
}

Json Account::OpenDeliveries(const std::string& village)
{
    // The player's data under the village's name plus "deliveries" lists the numbers to close.
    // Only those whose row was really deleted are reported: if it names 3 and 4 and only 4 is
    // still stored, closed holds just 4. This comes before the query below, so that a closed
    // delivery isn't handed out again.
    Json closed = Json::List();
    for (const UserDataRecord& record : Data({village + "deliveries"}))
        for (const Json named = Json::TryParse(record.value); const Json& number : named.Items())
            if (m_database.Run("DELETE FROM delivery WHERE player = ? AND village = ? AND number = ?", m_id, village, number.AsWhole()) > 0)
                closed.Add(number);
    Json open = Json::List();
    for (auto rows = m_database.Ask("SELECT number, script, result FROM delivery WHERE player = ? AND village = ? ORDER BY number", m_id, village); rows.Next();)
    {
        Json result = Json::Parse(rows.Text(2));
        // Number and village aren't part of the stored text; they are added here as Deliver added
        // them to its reply.
        result.Set("delivery", rows.Whole(0));
        result.Set("village", village);
        open.Add(Json::Object({{"script", rows.Text(1)}, {"result", result}}));
    }
    return Json::Object({{"deliveries", open}, {"closed", closed}});
}

void Account::RemoveDeliveries(const std::optional<std::string>& village)
{
    // Without a village the comparison gives NULL, which ifnull turns into 1, so all of the
    // player's deliveries go.
    m_database.Run("DELETE FROM delivery WHERE player = ? AND ifnull(village = ?, 1)", m_id, village);
}

// Expects the columns instance, item and uses in this order. An item that has left the catalogue
// keeps its ids and uses but gets no class, name or price.
BackendInventoryItem Account::ReadItem(const Database::Rows& row) const
{
    BackendInventoryItem item;
    item.instanceId = row.Text(0);
    item.itemId = row.Text(1);
    if (!row.IsNull(2))
        item.remainingUses = static_cast<int>(row.Whole(2));
    if (const CatalogueItem* known = m_content.FindItem(item.itemId))
    {
        item.itemClass = known->itemClass;
        item.displayName = known->displayName;
        if (const auto price = m_content.PriceOf(*known))
        {
            item.unitCurrency = price->first;
            // Cut off at 0 first, since a negative price would turn into a huge unsigned number.
            item.unitPrice = static_cast<unsigned>(std::max(price->second, 0));
        }
    }
    return item;
}

std::vector<BackendInventoryItem> Account::Inventory()
{
    std::vector<BackendInventoryItem> items;
    // An item without an expiry has NULL there and passes through ifnull; one that expires exactly
    // now is already gone.
    for (auto rows = m_database.Ask("SELECT instance, item, uses FROM inventory WHERE player = ? AND ifnull(expires > ?, 1) ORDER BY rowid", m_id, m_now.ticks); rows.Next();)
        items.push_back(ReadItem(rows));
    return items;
}

std::optional<BackendInventoryItem> Account::FindInstance(std::string_view instanceId)
{
    auto row = m_database.Ask("SELECT instance, item, uses FROM inventory WHERE player = ? AND instance = ? AND ifnull(expires > ?, 1)", m_id, instanceId, m_now.ticks);
    return row.Next() ? std::optional(ReadItem(row)) : std::nullopt;
}

bool Account::Owns(std::string_view itemId)
{
    return m_database.Ask("SELECT 1 FROM inventory WHERE player = ? AND item = ? AND ifnull(expires > ?, 1)", m_id, itemId, m_now.ticks).Next();
}

std::vector<BackendInventoryItem> Account::Give(const CatalogueItem& item, int count)
{
    // Reading leaves out what has run out; who gets something new loses it for good.
    m_database.Run("DELETE FROM inventory WHERE player = ? AND expires <= ?", m_id, m_now.ticks);
    std::vector<BackendInventoryItem> given;
    // Counts below 1 give one piece. The Give below looks for owned rows without asking for their
    // expiry, so the deletion above has to come first; otherwise an expired item would count as
    // still owned.
    Give(item, std::clamp(count, 1, 1000), 0, given);
    return given;
}

void Account::Give(const CatalogueItem& item, int count, int depth, std::vector<BackendInventoryItem>& given)
{
    // An item may not contain itself, however many others lie between.
    if (depth > 8)
        throw std::runtime_error("the item " + item.itemId + " contains itself");
    // Widened before multiplying: 3000000 times 1000 wouldn't fit into an int.
    for (const auto& [code, amount] : item.containedCurrencies)
        Change(code, static_cast<int64_t>(amount) * count);
    // Contents are given before the item itself and come first in the list. Ids that the catalogue
    // doesn't know are skipped.
    for (const std::string& id : item.containedItems)
        if (const CatalogueItem* contained = m_content.FindItem(id))
            Give(*contained, count, depth + 1, given);

    // Pieces that are used up lie in one pile; of one that lasts, a second would be of no use.
    auto owned = m_database.Ask("SELECT instance, item, uses FROM inventory WHERE player = ? AND item = ? ORDER BY rowid", m_id, item.itemId);
    if (owned.Next())
    {
        BackendInventoryItem pile = ReadItem(owned);
        // Three uses left and two pieces of five make 13. An item without uses stays as it is, and
        // in neither case does the expiry move. The owned row is reported as given all the same.
        if (pile.remainingUses && item.usageCount > 0)
        {
            const int64_t uses = std::min<int64_t>(*pile.remainingUses + static_cast<int64_t>(item.usageCount) * count, INT32_MAX);
            pile.remainingUses = static_cast<int>(uses);
            m_database.Run("UPDATE inventory SET uses = ? WHERE instance = ?", uses, pile.instanceId);
        }
        given.push_back(std::move(pile));
        return;
    }
    const std::string instance = RandomId();
    // NULL stands for unlimited uses or no expiry. One row is made whatever the count, which only
    // multiplies the uses.
    m_database.Run("INSERT INTO inventory VALUES (?, ?, ?, ?, ?)", instance, m_id, item.itemId,
        item.usageCount > 0 ? std::optional(static_cast<int64_t>(item.usageCount) * count) : std::nullopt,
        item.usagePeriod > 0 ? std::optional(m_now.AddSeconds(item.usagePeriod).ticks) : std::nullopt);
    // Read back so that the catalogue's class, name and price are filled in. The row is sure to be
    // found, as its expiry, if any, lies after m_now.
    given.push_back(*FindInstance(instance));
}

BackendInventoryItem Account::Use(const BackendInventoryItem& item, int uses)
{
    BackendInventoryItem left = item;
    // Counts from the item passed in and not from the row, so it has to be freshly read. Of five
    // uses, three leave two and seven leave 0, which removes the row. An item without a count is
    // used up at once.
    left.remainingUses = std::max(item.remainingUses.value_or(uses) - uses, 0);
    if (*left.remainingUses == 0)
        Remove(item.instanceId);
    else
        m_database.Run("UPDATE inventory SET uses = ? WHERE player = ? AND instance = ?", *left.remainingUses, m_id, item.instanceId);
    return left;
}

void Account::Remove(std::string_view instanceId)
{
    m_database.Run("DELETE FROM inventory WHERE player = ? AND instance = ?", m_id, instanceId);
}

void Account::RemoveInventory()
{
    m_database.Run("DELETE FROM inventory WHERE player = ?", m_id);
}

void Account::SetData(std::string_view key, std::string_view value, bool isPublic)
{
    // An empty text isn't stored: it deletes the key.
    if (value.empty())
        m_database.Run("DELETE FROM user_data WHERE player = ? AND key = ?", m_id, key);
    else
        // The mark tells later whether the text is still whole; see BackendStore.
        m_database.Run("INSERT INTO user_data VALUES (?1, ?2, ?3, ?4, ?5) ON CONFLICT DO UPDATE SET value = ?3, public = ?4, mark = ?5", m_id, key,
            value, isPublic, Digest(std::string(key) + std::string(value)));
}

// Without keys all records come, sorted by key. Named ones come in the order asked for, and
// missing ones are left out without a sign. With publicOnly, private records are skipped in both
// cases.
std::vector<UserDataRecord> Account::Data(const std::vector<std::string>& keys, bool publicOnly)
{
    std::vector<UserDataRecord> records;
    const auto take = [&](Database::Rows rows) {
        while (rows.Next())
            if (const bool isPublic = rows.Whole(2) != 0; isPublic || !publicOnly)
                records.push_back({rows.Text(0), rows.Text(1), isPublic});
    };
    if (keys.empty())
        take(m_database.Ask("SELECT key, value, public FROM user_data WHERE player = ? ORDER BY key", m_id));
    for (const std::string& key : keys)
        take(m_database.Ask("SELECT key, value, public FROM user_data WHERE player = ? AND key = ?", m_id, key));
    return records;
}

std::map<std::string, int> Account::Statistics()
{
    std::map<std::string, int> statistics;
    for (auto rows = m_database.Ask("SELECT name, value FROM statistic WHERE player = ?", m_id); rows.Next();)
        statistics[rows.Text(0)] = static_cast<int>(rows.Whole(1));
    return statistics;
}

void Account::SetStatistic(std::string_view name, int value, bool onlyUpwards)
{
    // A first value is stored as it is. After that, with onlyUpwards, a stored 7 stays when 5
    // comes; without it, 5 replaces 7.
    m_database.Run("INSERT INTO statistic VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET value = ?3 WHERE ?3 > value OR NOT ?4",
        m_id, name, value, onlyUpwards);
}

void Account::RemoveStatistics()
{
    m_database.Run("DELETE FROM statistic WHERE player = ?", m_id);
}

// Marks and checks in one statement: true for the first call with a name, false while the mark is
// there. WasGranted looks without marking.
bool Account::Once(std::string_view name)
{
    return m_database.Run("INSERT OR IGNORE INTO granted VALUES (?, ?)", m_id, name) > 0;
}

bool Account::WasGranted(std::string_view name)
{
    return m_database.Ask("SELECT 1 FROM granted WHERE player = ? AND name = ?", m_id, name).Next();
}

void Account::ForgetProgress()
{
    // Deletes marks by the beginning of their names, so that Once succeeds for them again; marks
    // with other beginnings stay. The comparison by substr takes every character literally, which
    // LIKE would not.
    for (const char* kind : {deeds, soldOnce})
        m_database.Run("DELETE FROM granted WHERE player = ?1 AND substr(name, 1, length(?2)) = ?2", m_id, kind);
    m_database.Run("DELETE FROM sale WHERE player = ?", m_id);
    m_database.Run("DELETE FROM discount WHERE player = ?", m_id);
}

void Account::GrantDiscount(std::string_view itemId, float percentage)
{
    // Kept in hundredths of a percent: 12.5 becomes 1250. The larger discount wins, so a later 10
    // leaves 1250, and DiscountFor answers 12.5.
    m_database.Run("INSERT INTO discount VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET hundredths = max(hundredths, ?3)", m_id, itemId,
        static_cast<int64_t>(std::lround(std::clamp(percentage, 0.0f, 100.0f) * 100)));
}

float Account::DiscountFor(std::string_view itemId)
{
    auto row = m_database.Ask("SELECT hundredths FROM discount WHERE player = ? AND item = ?", m_id, itemId);
    return row.Next() ? static_cast<float>(row.Whole(0)) / 100 : 0;
}
