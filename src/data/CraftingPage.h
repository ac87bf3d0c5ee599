#pragma once
#include <string>
#include <vector>

// One page of the crafting book.
struct CraftingPage
{
    static constexpr int itemCount = 12; // slots

    std::string pageName; // the group, "Chapter3"
    int pageIndex = 0;
    std::vector<std::string> items; // in the order of their slots, once sorted

    void AddItem(std::string item, int index);
    bool ContainsItem(const std::string& id) const;
    void SortItems();

private:
    std::vector<int> m_indexes;
};
