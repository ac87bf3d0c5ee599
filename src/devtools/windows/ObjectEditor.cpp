#include "devtools/windows/ObjectEditor.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "devtools/windows/ObjectEditorVariable.h"
#include "world/RecordEdits.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "world/Island.h"

REGISTER_COMPONENT(ObjectEditor);

ObjectEditor::ObjectEditor() = default;
ObjectEditor::~ObjectEditor() = default;

std::string ObjectEditor::ObjectEditorEntry::Name() const
{
    if (baseSave->id.empty())
        return "<color=red>New Object</color>";
    const std::string name = Utils::Localize(baseSave->id);
    return updated ? fmt::format("<color=yellow>{}</color>", name) : name;
}

void ObjectEditor::Refresh()
{
    m_entries.clear();
    for (const auto& record : GameSave::InteractiveObjects().GetObjects())
        m_entries.push_back(std::make_shared<ObjectEditorEntry>(ObjectEditorEntry{record->Clone()}));
    SetCurrent(nullptr);
}

void ObjectEditor::SetCurrent(std::shared_ptr<ObjectEditorEntry> entry)
{
    m_currentEntry = std::move(entry);
    m_variables.clear();
    if (!m_currentEntry)
        return;
    const InteractiveObjectSave& record = *m_currentEntry->baseSave;
    m_variables.push_back(ObjectEditorVariable::Create({"", "id", "ID", ""}, record));
    for (const ObjectEditorRow& row : ObjectEditorRow::Of(record.objectType()))
        m_variables.push_back(ObjectEditorVariable::Create(row, record));
}

void ObjectEditor::UpdateSave()
{
    for (const auto& variable : m_variables)
        variable->WriteTo(*m_currentEntry->baseSave);
    m_currentEntry->updated = true;
}

void ObjectEditor::Apply()
{
    auto& records = GameSave::InteractiveObjects();
    const std::vector<std::shared_ptr<InteractiveObjectSave>> stored = records.GetObjects();
    for (const auto& record : stored)
    {
        const std::string id = record->id;
        if (std::none_of(m_entries.begin(), m_entries.end(), [&id](const auto& entry) { return entry->baseSave->id == id; }))
            records.RemoveObjectByKey(id);
    }
    for (const auto& entry : m_entries)
        // What has no identifier yet waits for one.
        if (!entry->baseSave->id.empty() && std::exchange(entry->updated, false))
            RecordEdits::Store(*entry->baseSave);
}

void ObjectEditor::HandleDelete(std::shared_ptr<ObjectEditorEntry> entry)
{
    CheatsMain::Confirm("Are you sure you want to delete this item? This can break the save", [window = Ref(this), entry] {
        if (!window)
            return;
        window->SetCurrent(nullptr);
        std::erase(window->m_entries, entry);
    });
}

void ObjectEditor::HandleAddItem()
{
    ItemPicker::Entries entries;
    for (const std::string_view type : ObjectEditorRow::Types())
        entries.emplace_back(type, type.empty() ? "Base Object" : Utils::Localize(type));
    CheatsMain::SShowItemPicker("New Interactive Object", std::move(entries), [window = Ref(this)](const std::string& type) {
        if (window)
            window->HandleAddItemType(type);
    });
}

void ObjectEditor::HandleAddItemType(const std::string& type)
{
    m_entries.push_back(std::make_shared<ObjectEditorEntry>(ObjectEditorEntry{RecordEdits::Create(type == "RepairableHut" ? "BreedingHut" : type)}));
}

void ObjectEditor::HandleSpecialID()
{
    if (!Island::Exists())
    {
        CheatsMain::SShowAlert("Oops!", "Can only perform this when inside map scene", true, {420, 235}, {}, nullptr);
        return;
    }
    ItemPicker::Entries entries;
    for (const std::string& id : Island::GetInteractiveObjectsIds())
        if (!id.empty() && std::none_of(entries.begin(), entries.end(), [&id](const auto& entry) { return entry.first == id; }))
            entries.emplace_back(id, Utils::Localize(id));
    CheatsMain::SShowItemPicker("Pick ID from map", std::move(entries), [window = Ref(this)](const std::string& id) {
        if (window)
            window->HandleSpecialIDPicked(id);
    });
}

void ObjectEditor::HandleSpecialIDPicked(const std::string& id)
{
    if (m_variables.empty())
        return;
    m_variables.front()->SetInput(id);
    UpdateSave();
}

void ObjectEditor::DrawContent()
{
    if (Controls::Field("Search", m_search))
        Refresh();
    Controls::SameLine();
    if (Controls::Button("Add"))
        HandleAddItem();
    Controls::SameLine();
    if (Controls::Button("Apply", GameSave::CurrentVillage() != nullptr))
        Apply();
    {
        constexpr float listWidth = 220;
        const Controls::List list("Records", {listWidth, 0});
        const auto entries = m_entries;
        for (size_t i = 0; i < entries.size(); ++i)
            if (ItemPicker::AcceptableSearch(m_search, {entries[i]->baseSave->id})
                && Controls::Row(std::to_string(i), entries[i]->Name(), entries[i] == m_currentEntry))
                SetCurrent(entries[i]);
    }
    Controls::SameLine();
    const Controls::List values("Values");
    if (m_currentEntry)
        DrawVariables();
}

void ObjectEditor::DrawVariables()
{
    if (Controls::Button("Delete"))
        return HandleDelete(m_currentEntry);
    Controls::SameLine();
    if (Controls::Button("ID from map"))
        return HandleSpecialID();
    bool changed = false;
    for (const auto& variable : m_variables)
        changed |= variable->Draw();
    if (changed)
        UpdateSave();
}
