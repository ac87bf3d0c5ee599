/*
 * Collects the items of a crafting book page and puts them in slot order. AddItem fills two
 * parallel lists, so SortItems belongs after the last addition.
 */
#include "data/CraftingPage.h"

#include "foundation/DebugTool.h"

#include <algorithm>

void CraftingPage::AddItem(std::string item, int index)
{
    items.push_back(std::move(item));
    m_indexes.push_back(index);
}

bool CraftingPage::ContainsItem(const std::string& id) const
{
    return std::find(items.begin(), items.end(), id) != items.end();
}

void CraftingPage::SortItems()
{
    // items is public and can change without m_indexes; with unequal lengths the pairing is lost,
    // so the order is left alone.
    if (m_indexes.size() != items.size())
    {
        DebugTool::LogError("Bad sorting index!");
        return;
    }
    std::vector<std::pair<int, std::string>> slots;
    for (size_t i = 0; i < items.size(); ++i)
        slots.emplace_back(m_indexes[i], std::move(items[i]));
    // Stable, so equal indexes keep the order of adding: a at 5, b at 2, c at 5 becomes b, a, c.
    std::stable_sort(slots.begin(), slots.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (size_t i = 0; i < slots.size(); ++i)
    {
        m_indexes[i] = slots[i].first;
        items[i] = std::move(slots[i].second);
    }
}
