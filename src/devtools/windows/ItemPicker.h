#pragma once
#include "devtools/toolkit/FloatingWindow.h"

// One choice out of many, with a search.
class ItemPicker final : public Scopix::FloatingWindow
{
public:
    using Entries = std::vector<std::pair<std::string, std::string>>; // identifier and what is shown for it
    using CloseAction = std::function<void(const std::string& id)>;

    void Show(const std::string& title, Entries entries, CloseAction onClose);
    void HandleTap(const std::string& id);
    // Whether the search finds the entry, in any letter case.
    static bool AcceptableSearch(const std::string& search, std::initializer_list<std::string_view> texts);

protected:
    void DrawContent() override;

private:
    Entries m_entries;
    std::string m_search;
    CloseAction m_onCloseAction;
};
