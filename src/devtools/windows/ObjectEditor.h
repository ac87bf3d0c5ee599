#pragma once
#include "devtools/toolkit/FloatingWindow.h"

#include <memory>

class ObjectEditorVariable;
struct InteractiveObjectSave;

// What the village keeps of the objects on its island, to be looked at and changed. It works on copies: nothing
// reaches the village before Apply.
class ObjectEditor final : public Scopix::FloatingWindow
{
public:
    struct ObjectEditorEntry
    {
        std::shared_ptr<InteractiveObjectSave> baseSave; // the copy
        bool updated = false;                            // and not applied yet

        std::string Name() const;
    };

    ObjectEditor();
    ~ObjectEditor() override;
    void Refresh();
    const std::vector<std::shared_ptr<ObjectEditorEntry>>& Entries() const { return m_entries; }
    void SetCurrent(std::shared_ptr<ObjectEditorEntry> entry);
    void Apply();
    void HandleDelete(std::shared_ptr<ObjectEditorEntry> entry);
    void HandleAddItem();
    void HandleAddItemType(const std::string& type);
    void HandleSpecialID(); // an identifier from the island

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    void HandleSpecialIDPicked(const std::string& id);
    void UpdateSave();
    void DrawVariables();

    std::vector<std::shared_ptr<ObjectEditorEntry>> m_entries;
    std::shared_ptr<ObjectEditorEntry> m_currentEntry;
    std::vector<std::unique_ptr<ObjectEditorVariable>> m_variables;
    std::string m_search;
};
