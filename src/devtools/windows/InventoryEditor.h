#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// The things of the open village. Nothing changes before Apply.
class InventoryEditor final : public Scopix::FloatingWindow
{
public:
    struct InventoryItemEntry
    {
        std::string id, type;
        int count = 0;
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
    void SetCurrent(size_t index);
    void SetAtLeast(const std::string& id, const std::string& type, int count);

    std::vector<InventoryItemEntry> m_entries;
    size_t m_current = none;
    std::string m_count;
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
    std::string m_amounts[3];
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
