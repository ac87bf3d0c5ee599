#pragma once
#include "engine/time/DateTime.h"
#include "services/backend/BackendContent.h"
#include "services/backend/Database.h"

// One player's rows in the backend's file, with the rules that hold for whoever changes them.
// Lives within one transaction.
class Account
{
public:
    Account(Database& database, const BackendContent& content, std::string playerId, DateTime now);

    const std::string& Id() const { return m_id; }
    const BackendContent& Content() const { return m_content; }

    // ---- Currencies. "LS" is a balance; the villages keep the others themselves, so changes of those are
    // gathered for the next delivery.
    int Balance(std::string_view code);
    void Change(std::string_view code, int64_t difference);
    void Begin(bool isNewPlayer); // the main village; the premium balance comes once
    Json TakeCurrencies();        // the balance, with what was gathered

    // ---- Deliveries: what a script has granted to a village. Each is kept under a number until the village's own
    // saved state names that number, and offered again and again until then.
    void Deliver(const std::string& village, const std::string& script, Json& reply); // adds the number to it
    void DeliverCurrencies(const std::string& village);                               // what is gathered, if anything
    Json OpenDeliveries(const std::string& village);
    void RemoveDeliveries(const std::optional<std::string>& village = {}); // none: of all

    // ---- Inventory
    std::vector<BackendInventoryItem> Inventory();
    std::optional<BackendInventoryItem> FindInstance(std::string_view instanceId);
    bool Owns(std::string_view itemId);
    // With all that it contains; answers what was given, the item itself last.
    std::vector<BackendInventoryItem> Give(const CatalogueItem& item, int count = 1);
    // Answers what is left of it; the last use takes it away.
    BackendInventoryItem Use(const BackendInventoryItem& item, int uses);
    void Remove(std::string_view instanceId);
    void RemoveInventory();

    // ---- Saved data
    void SetData(std::string_view key, std::string_view value, bool isPublic);
    std::vector<UserDataRecord> Data(const std::vector<std::string>& keys, bool publicOnly = false);
    template <class Condition>
    void RemoveData(Condition condition)
    {
        for (const UserDataRecord& record : Data({}))
            if (condition(record.key))
                m_database.Run("DELETE FROM user_data WHERE player = ? AND key = ?", m_id, record.key);
    }

    // ---- Statistics
    std::map<std::string, int> Statistics();
    void SetStatistic(std::string_view name, int value, bool onlyUpwards);
    void RemoveStatistics();

    // A sale's clock starts once. It runs if it began less than its own time ago.
    void StartSale(std::string_view id);
    void StartSales(const std::string& list); // with commas, as title data name them
    bool IsSaleRunning(std::string_view id, int minutes);
    // One of the sales whose own data says that they come "everyDays": each begins anew when it is due, first so many days
    // after the player was first seen, and one at a time. Empty: none runs now.
    std::string SaleOfTheseDays();

    // True the first time that this name is used, for what may be granted once only.
    bool Once(std::string_view name);
    bool WasGranted(std::string_view name);
    static constexpr const char *deeds = "deed:", *soldOnce = "sale:"; // such names are those of the player's progress
    // Sales and reductions too: they were offered to the village that is gone.
    void ForgetProgress();
    // Price reductions in percent, which the backend grants itself.
    void GrantDiscount(std::string_view itemId, float percentage);
    float DiscountFor(std::string_view itemId);

private:
    BackendInventoryItem ReadItem(const Database::Rows& row) const;
    void Give(const CatalogueItem& item, int count, int depth, std::vector<BackendInventoryItem>& given);

    Database& m_database;
    const BackendContent& m_content;
    const std::string m_id;
    const DateTime m_now;
    std::map<std::string, int64_t, std::less<>> m_gathered;
};

// A word that nobody can guess, for ids.
std::string RandomId();
