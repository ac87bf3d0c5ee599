/*
 * Edits copies of the village's object records and writes them back on Apply. A draw begins with
 * Follow, which brings the list in line with the village; then come the list, where a tap goes to
 * SetCurrent, and the values of the current entry. SetCurrent builds an identifier variable and
 * one for each row of the record's type. A changed variable goes through UpdateSave into the
 * entry's copy and marks it updated, which keeps Follow from replacing it. Apply removes, stores,
 * and then rebuilds the list from the records.
 */
#include "devtools/windows/ObjectEditor.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "devtools/windows/ObjectEditorVariable.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveVillages.h"
#include "world/Island.h"
#include "world/RecordEdits.h"

REGISTER_COMPONENT(ObjectEditor);

ObjectEditor::ObjectEditor() = default;
ObjectEditor::~ObjectEditor() = default;

std::string ObjectEditor::ObjectEditorEntry::Name() const
{
    return baseSave->id.empty() ? "New Object" : Utils::Localize(baseSave->id);
}

// A new entry has no stored record and so matches no identifier. The comparison uses the stored
// identifier, not the edited one, so a renamed entry still answers to its old name until Apply.
bool ObjectEditor::ObjectEditorEntry::IsOf(const std::string& id) const
{
    return stored && stored->id == id;
}

// Drops all edits and deletions that were not applied, then fills the list again from the village.
void ObjectEditor::Refresh()
{
    SetCurrent(nullptr);
    m_entries.clear();
    m_deleted.clear();
    Follow();
}

// What the developer has begun stays; the rest of the list comes and goes with the village.
void ObjectEditor::Follow()
{
    // HasChanged remembers the village it has just seen, so when Refresh calls Follow again the
    // test is false and the recursion ends.
    if (m_village.HasChanged())
        return Refresh();
    const auto& records = GameSave::InteractiveObjects();
    // An entry whose record has left the village goes too, unless it was edited or is new.
    std::erase_if(m_entries, [&records](const Entry& entry) { return entry->stored && !entry->updated && !records.HasObjectKey(entry->stored->id); });
    // Records waiting for deletion are left out, or they would be back in the list at the next
    // draw. The two clones are separate, so an edit of baseSave leaves stored as it was.
    for (const auto& record : records.GetObjects())
        if (!m_deleted.contains(record->id) && std::ranges::none_of(m_entries, [&record](const Entry& entry) { return entry->IsOf(record->id); }))
            m_entries.push_back(std::make_shared<ObjectEditorEntry>(ObjectEditorEntry{record->Clone(), record->Clone()}));
    FollowCurrent();
}

void ObjectEditor::FollowCurrent()
{
    // New and edited entries keep what the developer typed.
    if (!m_currentEntry || !m_currentEntry->stored || m_currentEntry->updated)
        return;
    const auto record = GameSave::InteractiveObjects().GetObject(m_currentEntry->stored->id);
    // Follow may have dropped the entry from the list while m_currentEntry still holds it.
    if (!record)
        SetCurrent(nullptr);
    else if (record->ToJson() != m_currentEntry->stored->ToJson())
        SetCurrent(m_currentEntry);
}

void ObjectEditor::SetCurrent(std::shared_ptr<ObjectEditorEntry> entry)
{
    m_currentEntry = std::move(entry);
    // Cleared before the early return, so without a current entry there are no variables either.
    // HandleSpecialIDPicked relies on this.
    m_variables.clear();
    if (!m_currentEntry)
        return;
    // An untouched entry takes fresh copies before the variables read their texts from it, so the
    // values shown are those of the village now.
    if (const auto now = m_currentEntry->stored && !m_currentEntry->updated ? GameSave::InteractiveObjects().GetObject(m_currentEntry->stored->id) : nullptr)
    {
        m_currentEntry->baseSave = now->Clone();
        m_currentEntry->stored = now->Clone();
    }
    const InteractiveObjectSave& record = *m_currentEntry->baseSave;
    // The identifier must stay first, since HandleSpecialIDPicked writes to the front variable.
    // The empty type makes Create build it without a field.
    m_variables.push_back(ObjectEditorVariable::Create({"", "id", "ID", ""}, record));
    for (const ObjectEditorRow& row : ObjectEditorRow::Of(record.objectType()))
        m_variables.push_back(ObjectEditorVariable::Create(row, record));
}

void ObjectEditor::UpdateSave(const ObjectEditorVariable& variable)
{
    variable.WriteTo(*m_currentEntry->baseSave);
    m_currentEntry->updated = true;
}

// With a word to the developer when it has none.
bool ObjectEditor::HasOwner(const ObjectEditorEntry& entry)
{
    if (RecordEdits::HasOwner(*entry.baseSave))
        return true;
    CheatsMain::SShowAlert("Oops!", fmt::format("{} keeps records of another kind. Nothing was changed.", entry.baseSave->id), true, {420, 235}, {}, nullptr);
    return false;
}

void ObjectEditor::Apply()
{
    // Deletions run before the stores, so an entry that was given a deleted identifier is not
    // removed again. Emptying m_deleted also lets Follow list such an identifier at the end.
    for (const std::string& id : std::exchange(m_deleted, {}))
        RecordEdits::Remove(id);
    for (const Entry& entry : m_entries)
    {
        // What has no identifier yet waits for one.
        const std::string& id = entry->baseSave->id;
        // The owner is asked last, so an alert comes up only for an edited entry that has an
        // identifier.
        if (id.empty() || !entry->updated || !HasOwner(*entry))
            continue;
        // An entry stored as "a" and renamed to "b" has "a" removed here. IsOf("b") is then false,
        // so the store below is given the blank record and not the old one.
        if (entry->stored && !entry->IsOf(id))
            RecordEdits::Remove(entry->stored->id);
        // The object may have a record already: of a new one only what was filled in counts.
        const auto blank = RecordEdits::Create(entry->baseSave->objectType());
        blank->id = id;
        RecordEdits::Store(*entry->baseSave, entry->IsOf(id) ? entry->stored.get() : blank.get());
    }
    // All that has an identifier is in the village now.
    const std::string shown = m_currentEntry ? m_currentEntry->baseSave->id : "";
    std::erase_if(m_entries, [](const Entry& entry) { return !entry->baseSave->id.empty(); });
    // A new entry without an identifier survived the erase and stays selected with its values.
    if (!shown.empty())
        SetCurrent(nullptr);
    Follow();
    // Follow has made new entries, so the selection is found again by identifier and not by
    // pointer.
    if (const auto found = std::ranges::find_if(m_entries, [&shown](const Entry& entry) { return entry->IsOf(shown); }); found != m_entries.end())
        SetCurrent(*found);
}

void ObjectEditor::HandleDelete(std::shared_ptr<ObjectEditorEntry> entry)
{
    // The entry only leaves the list here; its identifier waits in m_deleted for Apply. A new
    // entry has no record to remove and simply vanishes.
    CheatsMain::Confirm("Are you sure you want to delete this item? This can break the save", [window = Ref(this), entry] {
        // Another village may have been opened since the question.
        if (!window || std::erase(window->m_entries, entry) == 0)
            return;
        window->SetCurrent(nullptr);
        if (entry->stored)
            window->m_deleted.insert(entry->stored->id);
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
    // "RepairableHut" is created as a "BreedingHut" record. The null stored marks the entry as
    // new.
    m_entries.push_back(std::make_shared<ObjectEditorEntry>(ObjectEditorEntry{RecordEdits::Create(type == "RepairableHut" ? "BreedingHut" : type), nullptr}));
}

void ObjectEditor::HandleSpecialID()
{
    if (!Island::Exists())
    {
        CheatsMain::SShowAlert("Oops!", "Can only perform this when inside map scene", true, {420, 235}, {}, nullptr);
        return;
    }
    ItemPicker::Entries entries;
    // The island may give an identifier more than once; the first is kept and empty ones are
    // skipped.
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
    // The selection may have been cleared while the picker was open.
    if (m_variables.empty())
        return;
    // The owner is tested on a renamed clone, so a refusal leaves the entry and its input
    // untouched.
    ObjectEditorEntry renamed{m_currentEntry->baseSave->Clone()};
    renamed.baseSave->id = id;
    if (!HasOwner(renamed))
        return;
    // SetInput changes only the text in the field; UpdateSave carries it into the record and marks
    // the entry.
    m_variables.front()->SetInput(id);
    UpdateSave(*m_variables.front());
}

void ObjectEditor::DrawContent()
{
    Follow();
    Controls::Field("Search", m_search);
    Controls::SameLine();
    if (Controls::Button("Add"))
        HandleAddItem();
    Controls::SameLine();
    if (Controls::Button("Apply", GameSave::CurrentVillage() != nullptr))
        Apply();
    DrawList();
    Controls::SameLine();
    const Controls::List values("Values");
    if (m_currentEntry)
        DrawVariables();
}

void ObjectEditor::DrawList()
{
    constexpr float width = 220;
    const Controls::List list("Records", {width, 0});
    std::multiset<std::string> names;
    // Names are counted over all entries before the search filters them, so a caption doesn't
    // change with what is typed.
    for (const Entry& entry : m_entries)
        names.insert(entry->Name());
    const auto entries = m_entries;
    for (const Entry& entry : entries)
    {
        const std::string &id = entry->baseSave->id, name = entry->Name();
        // A new one has nothing yet that could be found.
        if (!id.empty() && !ItemPicker::AcceptableSearch(m_search, {id}))
            continue;
        // Several objects may have one name, as cracks do.
        const std::string caption = !id.empty() && names.count(name) > 1 ? fmt::format("{} ({})", name, id) : name;
        // Red is an entry without identifier, yellow one with edits not applied yet; others keep
        // the plain colour.
        const char* colour = id.empty() ? "red" : entry->updated ? "yellow" : nullptr;
        // The address serves as the row's key, because several new entries share an empty
        // identifier and the same name.
        if (Controls::Row(fmt::format("{}", static_cast<const void*>(entry.get())), colour ? fmt::format("<color={}>{}</color>", colour, caption) : caption, entry == m_currentEntry))
            SetCurrent(entry);
    }
}

void ObjectEditor::DrawVariables()
{
    if (Controls::Button("Delete"))
        return HandleDelete(m_currentEntry);
    Controls::SameLine();
    if (Controls::Button("ID from map"))
        return HandleSpecialID();
    // Only a variable that reports a change is written, so merely looking at a record doesn't mark
    // it updated.
    for (const auto& variable : m_variables)
        if (variable->Draw())
            UpdateSave(*variable);
}
