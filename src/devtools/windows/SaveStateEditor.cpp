/*
 * Keeps a list of saved states, one numbered file each, and restarts the game with the chosen one.
 * Refresh reads the folder into the entries; after that the window works on those copies, and a
 * change of name writes the file back. Which entry is chosen is an index into the list, so the
 * methods that use it check it against the list's size first. A second window locks saving for the
 * rest of the run.
 */
#include "devtools/windows/SaveStateEditor.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "engine/app/DataFolder.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/text/PlainText.h"
#include "foundation/GameControlAccess.h"
#include "foundation/Utils.h"
#include "persistence/SaveController.h"

#include <charconv>
#include <filesystem>

REGISTER_COMPONENT(SaveStateEditor);
REGISTER_COMPONENT(SideloadProfile);
REGISTER_COMPONENT(ResetProfile);

namespace
{
std::string PathOf(int number)
{
    return DataFolder::Path("SaveStates") + "/" + std::to_string(number);
}
}

std::string SaveStateEditor::SaveStateEntry::ID() const
{
    // Parsed anew at each call, so the name can't differ from the text that would be written or
    // loaded.
    return Json::TryParse(data)["id"].AsText("");
}

std::string SaveStateEditor::SaveStateEntry::Name() const
{
    return ID().empty() ? "<color=yellow>New SaveState</color>" : ID();
}

void SaveStateEditor::Refresh()
{
    // The numbers in m_ids stay, unlike the entries: a number once seen isn't given to another
    // state.
    m_entries.clear();
    const std::string folder = DataFolder::Path("SaveStates");
    Utils::EnsureDirectory(folder);
    std::error_code error;
    // Moves on by increment with an error code, because ++ would throw when the folder can't be
    // read further. The order is the file system's, not that of the numbers.
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    {
        // Files whose name isn't a whole number become -1 and are passed over, just like negative
        // ones.
        const int number = ParseWhole(entry->path().filename().string()).value_or(-1);
        if (number < 0)
            continue;
        m_ids.push_back(number);
        m_entries.push_back({number, ReadFile(entry->path()).value_or("")});
    }
    // The old index may mean another entry now. The value for none lies beyond any list, so the
    // usual comparison with the size covers it.
    SetCurrent(none);
}

void SaveStateEditor::SetCurrent(size_t index)
{
    m_current = index;
    m_name = index < m_entries.size() ? m_entries[index].ID() : "";
}

void SaveStateEditor::UpdateName(const std::string& name)
{
    if (m_current >= m_entries.size())
        return;
    SaveStateEntry& entry = m_entries[m_current];
    // Whatever else the file holds stays in it.
    Json state = Json::TryParse(entry.data);
    // A new entry has no text yet, and a file may hold something else than an object; both start
    // from an empty one.
    if (!state.IsObject())
        state = Json::Object();
    state.Set("id", name);
    entry.data = state.Dump();
    WriteFileSafely(PathOf(entry.fileID), entry.data);
}

void SaveStateEditor::HandleAddItem()
{
    int number = 0;
    // The lowest number not yet taken: with 0 and 2 known it is 1, and the next is 3, even if 1
    // has been deleted by then. No file exists until the entry gets a name.
    while (std::find(m_ids.begin(), m_ids.end(), number) != m_ids.end())
        ++number;
    m_ids.push_back(number);
    m_entries.push_back({number, ""});
    SetCurrent(m_entries.size() - 1);
}

void SaveStateEditor::HandleDelete(size_t index)
{
    // The answer comes later, when the window may be gone or its list shorter, so both are checked
    // again. An entry without a file is still taken off the list.
    CheatsMain::Confirm("Are you sure you want to delete this SaveState? This can't be undone!", [window = Ref(this), index] {
        if (!window || index >= window->m_entries.size())
            return;
        std::error_code ignored;
        std::filesystem::remove(PathOf(window->m_entries[index].fileID), ignored);
        window->m_entries.erase(window->m_entries.begin() + static_cast<std::ptrdiff_t>(index));
        window->SetCurrent(none);
    });
}

void SaveStateEditor::Apply()
{
    if (m_current >= m_entries.size())
        return;
    // Must be set before the restart, which the window's own members needn't survive.
    ToLoad = m_entries[m_current].data;
    GameControlAccess::ResetGame();
}

void SaveStateEditor::DrawContent()
{
    const bool isChosen = m_current < m_entries.size();
    if (Controls::Field("Name", m_name, Controls::Content::Free, isChosen))
        UpdateName(m_name);
    if (Controls::Button("Add"))
        HandleAddItem();
    Controls::SameLine();
    if (Controls::Button("Delete", isChosen))
        HandleDelete(m_current);
    Controls::SameLine();
    if (Controls::Button("Apply", isChosen))
        return Apply();
    const Controls::List list("SaveStates");
    for (size_t i = 0; i < m_entries.size(); ++i)
        if (Controls::Row(std::to_string(m_entries[i].fileID), m_entries[i].Name(), i == m_current))
            SetCurrent(i);
}

void SideloadProfile::HandleTap()
{
    // Nothing in this window takes the lock away again.
    SaveController::LockSave("sideload");
}

void SideloadProfile::DrawContent()
{
    Controls::Paragraph("From then on nothing that happens in this run of the game is saved any more.");
    if (Controls::Button("Stop saving for good"))
        HandleTap();
}
