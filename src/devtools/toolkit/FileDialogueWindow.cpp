/*
 * Lets a developer walk through folders and pick or type a file name, then passes the joined path
 * to a callback. Show sets up the single instance and lists the folder; a first click on a row
 * selects it, a second one or the button runs DoAction, which enters a folder or answers. Answer
 * takes the callback away before the window closes, and HandleCloseEnd reports (false, "") if it
 * is still there.
 */
#include "devtools/toolkit/FileDialogueWindow.h"

#include "devtools/toolkit/Controls.h"
#include "engine/core/Log.h"

#include <filesystem>

namespace Scopix
{
REGISTER_COMPONENT(FileDialogueWindow);

namespace
{
constexpr std::string_view up = "..";

// Opening the iterator is the test: a missing path, a plain file or a refused folder sets the
// error instead of throwing.
bool IsReadableFolder(const std::string& path)
{
    std::error_code error;
    std::filesystem::directory_iterator(path, error);
    return !error;
}
}

void FileDialogueWindow::Show(Type type, const std::string& openAt, PathAction path)
{
    // Without an instance nothing opens and the action isn't called.
    if (!s_instance)
        return;
    FileDialogueWindow& self = *s_instance;
    self.SetShowing(true);
    self.TogglePinned(true);
    self.BringToFocus();
    self.m_currentAction = std::move(path);
    self.m_currentType = type;
    self.SetTitle(type == Type::SaveFile ? "Save File" : "Load File");
    self.SetActionText();
    self.m_currentPath = openAt;
    self.ListCurrentFolder();
    self.ForceAttention(true);
}

void FileDialogueWindow::SetActionText()
{
    m_actionText = m_currentType == Type::SaveFile ? "Save" : "Load";
}

// Builds the rows: ".." first, then the folders, then the files. After an error the rows read so
// far stay.
void FileDialogueWindow::ListCurrentFolder()
{
    m_files = {{std::string(up), true}};
    std::vector<FileEntry> files;
    std::error_code error;
    for (std::filesystem::directory_iterator entry(m_currentPath, error), end; !error && entry != end; entry.increment(error))
    {
        // An error of its own, so that an entry that can't be examined counts as a file and
        // doesn't end the loop.
        std::error_code unknown;
        const bool isFolder = entry->is_directory(unknown);
        (isFolder ? m_files : files).push_back({entry->path().filename().string(), isFolder});
    }
    if (error)
        Log::Error("{}", m_currentPath);
    m_files.insert(m_files.end(), files.begin(), files.end());
}

void FileDialogueWindow::Choose(const FileEntry& entry)
{
    // The second click on a row is as good as the button.
    if (m_file == entry.text)
        DoAction();
    else if (entry.isFolder)
        FolderSelect(entry.text);
    else
        FileSelect(entry.text);
}

// From now on DoAction tries to enter m_file instead of answering with it.
void FileDialogueWindow::FolderSelect(const std::string& folder)
{
    m_folderSelected = true;
    m_file = folder;
    m_actionText = "Open";
}

void FileDialogueWindow::FileSelect(const std::string& file)
{
    m_folderSelected = false;
    m_file = file;
    SetActionText();
}

void FileDialogueWindow::Answer(const std::string& path)
{
    // Emptied before the call, so that HandleCloseEnd finds no action and doesn't answer a second
    // time.
    if (const PathAction action = std::exchange(m_currentAction, nullptr))
        action(true, path);
    SetShowing(false);
}

void FileDialogueWindow::DoAction()
{
    const std::string joined = (std::filesystem::path(m_currentPath) / m_file).string();
    if (!m_folderSelected)
        return Answer(joined);
    std::string next = joined;
    // From "/data/maps/old" this rises to "/data/maps" if that can be read. "/data" has a single
    // slash and stays, so the root is never reached.
    if (m_file == up)
    {
        const size_t last = m_currentPath.rfind('/');
        const bool canRise = last != std::string::npos && m_currentPath.find('/') != last && IsReadableFolder(m_currentPath.substr(0, last));
        next = canRise ? m_currentPath.substr(0, last) : m_currentPath;
    }
    std::error_code unknown;
    // A name typed over a selected folder may be no folder. When saving, it is taken as the file's
    // name by the branch below; when loading, nothing happens.
    if (m_file == up || std::filesystem::is_directory(next, unknown))
    {
        m_currentPath = next;
        m_file.clear();
        m_folderSelected = false;
        ListCurrentFolder();
        SetActionText();
    }
    else if (m_currentType == Type::SaveFile)
        Answer(joined);
}

// Every way of closing ends here, so Cancel and the title's button give the same answer.
void FileDialogueWindow::HandleCloseEnd()
{
    m_files.clear();
    if (const PathAction action = std::exchange(m_currentAction, nullptr))
        action(false, "");
}

void FileDialogueWindow::DrawContent()
{
    Controls::Text(m_currentPath);
    {
        constexpr float roomBelow = 58;
        const Controls::List list("Files", {0, -roomBelow});
        // A copy, because choosing a folder for the second time fills m_files anew while the loop
        // still runs.
        const std::vector<FileEntry> files = m_files;
        for (const FileEntry& entry : files)
            if (Controls::Row(entry.text, entry.isFolder ? fmt::format("<color=#7FD0C8>{}</color>", entry.text) : entry.text, entry.text == m_file))
                Choose(entry);
    }
    // Edits m_file directly, so typing the name of a row also marks that row.
    Controls::Field("Name", m_file);
    if (Controls::Button(m_actionText))
        DoAction();
    Controls::SameLine();
    if (Controls::Button("Cancel"))
        ToggleClose();
}
}
