#pragma once
#include "devtools/toolkit/FloatingWindow.h"

namespace Scopix
{
// Asks a developer for a file, to load it or to save under its name. There is one of it in the interface.
class FileDialogueWindow final : public FloatingWindow
{
public:
    enum class Type
    {
        LoadFile,
        SaveFile
    };
    using PathAction = std::function<void(bool done, const std::string& path)>;

    static bool IsShowing() { return s_instance && s_instance->Showing(); }
    // The answer comes exactly once; without a choice it is (false, "").
    static void Show(Type type, const std::string& openAt, PathAction path);

    const std::string& CurrentPath() const { return m_currentPath; }
    void DoAction();
    void FileSelect(const std::string& file);
    void FolderSelect(const std::string& folder);
    void SetFile(const std::string& name) { m_file = name; }

    struct FileEntry
    {
        std::string text;
        bool isFolder = false;
    };
    const std::vector<FileEntry>& Files() const { return m_files; }
    void Choose(const FileEntry& entry); // a click on its row

protected:
    void OnAwake() override { s_instance = this; }
    void HandleCloseEnd() override;
    void DrawContent() override;

private:
    void ListCurrentFolder();
    void SetActionText();
    void Answer(const std::string& path);

    static inline Ref<FileDialogueWindow> s_instance;
    std::string m_actionText;
    std::string m_file;
    std::vector<FileEntry> m_files;
    Type m_currentType = Type::LoadFile;
    PathAction m_currentAction;
    std::string m_currentPath;
    bool m_folderSelected = false;
};
}
