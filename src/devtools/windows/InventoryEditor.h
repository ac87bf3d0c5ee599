#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "devtools/windows/OpenVillage.h"

#include <set>

// The things of the open village. Nothing changes before Apply, and then only what was touched.
class InventoryEditor final : public Scopix::FloatingWindow
{
public:
    struct InventoryItemEntry
    {
        std::string id, type;
        int count = 0;
        std::string stored = {}; // the thing of the village that it shows; none for a new one
        bool updated = false;    // and not applied yet
        std::string Name() const;
    };

    void Refresh();
    std::vector<InventoryItemEntry>& Entries() { return m_entries; }
    void GetCraftingItem();
    void HandleGetCraftingItem(const std::string& id);
    void AddAllResources();
    void AddAllCollectibles();
    void HandleDelete(size_t index);
    void Apply();

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    static constexpr size_t none = SIZE_MAX;
    void Follow();
    void SetCurrent(size_t index);
    void SetOutright(const std::string& id, const std::string& type, int count);

    OpenVillage m_village;
    std::vector<InventoryItemEntry> m_entries;
    size_t m_current = none;
    std::string m_count;
    std::set<std::string> m_deleted; // and not applied yet
};

// Food, lavastones and tech points.
class CurrencyEditor final : public Scopix::FloatingWindow
{
public:
    void Refresh();
    void Apply();

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    struct Amount
    {
        std::string text;
        bool updated = false; // else it shows what there is now
    };
    OpenVillage m_village;
    Amount m_amounts[3];
};

// The player's best results, which leaderboards show.
class StatisticEditor final : public Scopix::FloatingWindow
{
public:
    void Refresh();
    void Apply();
    void AddStatistic();

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    std::string m_current, m_value, m_newEntry;
};
