/*
 * Lets a developer choose one entry from a searchable list and hands its identifier to a callback.
 * Show replaces the entries and the callback; a tapped row goes through HandleTap, which calls
 * back and then closes the window.
 */
#include "devtools/windows/ItemPicker.h"

#include "devtools/toolkit/Controls.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(ItemPicker);

void ItemPicker::Show(const std::string& title, Entries entries, CloseAction onClose)
{
    m_entries = std::move(entries);
    m_onCloseAction = std::move(onClose);
    SetTitle(title);
    SetShowing(true);
    CenterWindow();
    BringToFocus();
    ForceAttention(true);
}

// An empty search matches, because find gives 0 for an empty string.
bool ItemPicker::AcceptableSearch(const std::string& search, std::initializer_list<std::string_view> texts)
{
    const std::string wanted = Utils::ToUpper(search);
    return std::any_of(texts.begin(), texts.end(), [&wanted](std::string_view text) { return Utils::ToUpper(text).find(wanted) != std::string::npos; });
}

void ItemPicker::HandleTap(const std::string& id)
{
    if (!Showing())
        return;
    // A copy is called, so the function object outlives the call even if m_onCloseAction is
    // replaced meanwhile.
    if (const CloseAction action = m_onCloseAction)
        action(id);
    SetShowing(false);
}

void ItemPicker::DrawContent()
{
    Controls::Field("Search", m_search);
    const Controls::List list("Items");
    // A callback run by HandleTap may replace m_entries through Show, and id and text refer into
    // the vector being walked.
    const Entries entries = m_entries;
    for (const auto& [id, text] : entries)
        if (AcceptableSearch(m_search, {id, text}) && Controls::Row(id, text, false))
            HandleTap(id);
}
