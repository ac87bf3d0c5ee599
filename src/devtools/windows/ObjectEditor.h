#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "devtools/windows/OpenVillage.h"

#include <set>

class ObjectEditorVariable;
struct InteractiveObjectSave;

// What the village keeps of the objects on its island, to be looked at and changed. It works on copies: nothing
// reaches the village before Apply, and then only what was touched. All else is shown as the village has it now.
class ObjectEditor final : public Scopix::FloatingWindow
{
public:
    struct ObjectEditorEntry
    {
        std::shared_ptr<InteractiveObjectSave> baseSave; // the copy that is edited
        std::shared_ptr<InteractiveObjectSave> stored;   // as it was in the village; none for a new one
        bool updated = false;                            // and not applied yet

        std::string Name() const;
        bool IsOf(const std::string& id) const;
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
    using Entry = std::shared_ptr<ObjectEditorEntry>;
    void Follow();
    void FollowCurrent();
    static bool HasOwner(const ObjectEditorEntry& entry);
    void HandleSpecialIDPicked(const std::string& id);
    void UpdateSave(const ObjectEditorVariable& variable);
    void DrawList();
    void DrawVariables();

    OpenVillage m_village;
    std::vector<Entry> m_entries;
    std::set<std::string> m_deleted; // and not applied yet
    std::shared_ptr<ObjectEditorEntry> m_currentEntry;
    std::vector<std::unique_ptr<ObjectEditorVariable>> m_variables;
    std::string m_search;
};
