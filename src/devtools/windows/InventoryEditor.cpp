/*
 * Three windows that edit the things, currencies and statistics of the save. The first two keep a
 * working copy, mark what the developer touches and write it on Apply; what is untouched is read
 * from the save again as they draw. For things, Follow merges the village into the list before
 * each draw, and Apply writes the marked entries, drops them and lets Follow read them back.
 * Statistics have no such copy: one value is loaded when its row is picked, and a new name is
 * written at once.
 */
#include "devtools/windows/InventoryEditor.h"

#include "data/CollectibleDefinitions.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(InventoryEditor);
REGISTER_COMPONENT(CurrencyEditor);
REGISTER_COMPONENT(StatisticEditor);

// ---- Things

std::string InventoryEditor::InventoryItemEntry::Name() const
{
    if (type.empty() || id.empty())
        return "<color=yellow>new item</color>";
    // The key is built from both parts, so "resource" and "wood" give "Resource_wood"; with either
    // missing there is nothing to look up.
    return fmt::format("{} x{}", Utils::Localize(Utils::FirstLetterToUpper(type) + "_" + id), count);
}

void InventoryEditor::Refresh()
{
    SetCurrent(none);
    m_entries.clear();
    m_deleted.clear();
    Follow();
}

// What the developer has begun stays; all else is as the village has it now.
void InventoryEditor::Follow()
{
    // Refresh calls Follow again, so HasChanged has to report a change once only, or the two would
    // call each other without end.
    if (m_village.HasChanged())
        return Refresh();
    for (const auto& item : GameSave::InventoryItems().GetObjects())
    {
        // Until Apply the village still has the deleted thing, and without this test it would come
        // back on the next draw.
        if (m_deleted.contains(item->id))
            continue;
        // Looked up by the stored key, since the developer may be changing the id of the entry.
        const auto entry = std::ranges::find(m_entries, item->id, &InventoryItemEntry::stored);
        const InventoryItemEntry now{item->id, item->type, item->count, item->id};
        if (entry == m_entries.end())
            m_entries.push_back(now);
        else if (!entry->updated && entry->count != now.count)
        {
            *entry = now;
            // The count field has its own text, which has to be filled again when the chosen entry
            // changes underneath it.
            if (m_current == static_cast<size_t>(entry - m_entries.begin()))
                SetCurrent(m_current);
        }
    }
}

void InventoryEditor::SetCurrent(size_t index)
{
    m_current = index;
    // An index past the end, such as none, means that nothing is chosen and empties the field.
    m_count = index < m_entries.size() ? std::to_string(m_entries[index].count) : "";
}

void InventoryEditor::GetCraftingItem()
{
    ItemPicker::Entries entries;
    for (const auto& item : DataStorage::CraftingItems())
        entries.emplace_back(item->id, Utils::Localize("Resource_" + item->id));
    CheatsMain::SShowItemPicker("Crafting Item", std::move(entries), [window = Ref(this)](const std::string& id) {
        if (window)
            window->HandleGetCraftingItem(id);
    });
}

void InventoryEditor::HandleGetCraftingItem(const std::string& id)
{
    // An id that is already listed is left as it is. A new one begins with a count of 0 and is
    // marked, so Apply writes it even if nobody edits it.
    if (std::none_of(m_entries.begin(), m_entries.end(), [&id](const InventoryItemEntry& entry) { return entry.id == id; }))
        m_entries.push_back({.id = id, .type = "resource", .updated = true});
}

void InventoryEditor::SetOutright(const std::string& id, const std::string& type, int count)
{
    // An entry that is already there keeps its type, and its count is replaced, not added to.
    auto entry = std::ranges::find(m_entries, id, &InventoryItemEntry::id);
    if (entry == m_entries.end())
        entry = m_entries.insert(entry, {id, type});
    entry->count = count;
    entry->updated = true;
}

void InventoryEditor::AddAllResources()
{
    // Drops the choice first, as the count field would go on showing the old number of an entry
    // that is changed here.
    SetCurrent(none);
    for (const auto& item : DataStorage::CraftingItems())
        SetOutright(item->id, "resource", 9999);
}

void InventoryEditor::AddAllCollectibles()
{
    SetCurrent(none);
    for (const auto& item : DataStorage::CollectibleItems())
        SetOutright(item->id, "collectible", 1);
}

void InventoryEditor::HandleDelete(size_t index)
{
    CheatsMain::Confirm("Are you sure you want to delete this item?", [window = Ref(this), index, village = std::weak_ptr(GameSave::CurrentVillage())] {
        // Another village may have been opened since the question.
        if (!window || index >= window->m_entries.size() || village.lock() != GameSave::CurrentVillage())
            return;
        const auto entry = window->m_entries.begin() + static_cast<std::ptrdiff_t>(index);
        // A new entry has no stored key, so taking it off the list is enough; for others the
        // removal waits for Apply.
        if (!entry->stored.empty())
            window->m_deleted.insert(entry->stored);
        // Erasing moves the later entries down by one, so a kept index could point to a different
        // thing.
        window->SetCurrent(none);
        window->m_entries.erase(entry);
    });
}

void InventoryEditor::Apply()
{
    // Removals come before writes: if "wood" is deleted and then added again with all resources,
    // it ends with 9999 and not missing. The exchange empties the set, so a removal is carried out
    // only once.
    for (const std::string& id : std::exchange(m_deleted, {}))
        GameSave::InventoryItems().RemoveObjectByKey(id);
    for (const InventoryItemEntry& entry : m_entries)
    {
        // What has no identifier yet waits for one.
        if (!entry.updated || entry.id.empty())
            continue;
        // An entry whose id was edited from "wood" to "stone" is written under the new key, so the
        // old one has to go or both would remain.
        if (!entry.stored.empty() && entry.stored != entry.id)
            GameSave::InventoryItems().RemoveObjectByKey(entry.stored);
        GameSave::SetItem(entry.id, entry.type, entry.count);
    }
    SetCurrent(none);
    // Entries with an id are read anew from the village by Follow. Those without one stay, along
    // with what was typed into them.
    std::erase_if(m_entries, [](const InventoryItemEntry& entry) { return !entry.id.empty(); });
    Follow();
    SaveController::ForceSave();
}

void InventoryEditor::DrawContent()
{
    Follow();
    static const std::vector<std::string> tools{"Tools...", "Add a crafting item", "All resources", "All collectibles"};
    static constexpr void (InventoryEditor::*actions[])() = {
        &InventoryEditor::GetCraftingItem, &InventoryEditor::AddAllResources, &InventoryEditor::AddAllCollectibles};
    // Set to 0 on each draw, so the list returns to "Tools..." after a choice. That first line has
    // no action, hence the minus one: choice 2 runs actions[1], which adds all resources.
    int tool = 0;
    if (Controls::Choice("Fill", tool, tools) && tool > 0)
    {
        const auto action = actions[tool - 1];
        (this->*action)();
    }
    if (Controls::Button("Add"))
        m_entries.push_back({});
    Controls::SameLine();
    if (Controls::Button("Delete", m_current < m_entries.size()))
        HandleDelete(m_current);
    Controls::SameLine();
    if (Controls::Button("Apply", GameSave::CurrentVillage() != nullptr))
        Apply();
    InventoryItemEntry nothing;
    // Looked up only after the buttons, because Add and Apply change the vector and a reference
    // taken before them might no longer be valid. With nothing chosen, the fields are bound to an
    // empty entry that is thrown away.
    const bool isChosen = m_current < m_entries.size();
    InventoryItemEntry& current = isChosen ? m_entries[m_current] : nothing;
    current.updated |= Controls::Field("ID", current.id, Controls::Content::Free, isChosen);
    current.updated |= Controls::Field("Type", current.type, Controls::Content::Free, isChosen);
    if (Controls::Field("Count", m_count, Controls::Content::Whole, isChosen))
    {
        // Text that is no whole number counts as 0.
        current.count = ParseWhole(m_count).value_or(0);
        current.updated = true;
    }
    const Controls::List list("Items");
    for (size_t i = 0; i < m_entries.size(); ++i)
        if (Controls::Row(std::to_string(i), m_entries[i].Name(), i == m_current))
            SetCurrent(i);
}

// ---- Currencies

namespace
{
// The code is the key in the save and the other text is the label. Rows and m_amounts share their
// index, so a fourth currency needs a larger array too.
constexpr std::pair<const char*, const char*> currencies[] = {{"FD", "Food"}, {"LS", "Lavastones"}, {"TP", "Tech points"}};
}

void CurrencyEditor::Refresh()
{
    // Clearing the marks is enough, since the next draw fills unmarked fields from the save.
    for (Amount& amount : m_amounts)
        amount.updated = false;
}

void CurrencyEditor::Apply()
{
    // A marked field whose text is no number is not written, and the Refresh below returns it to
    // the present amount.
    for (size_t i = 0; i < std::size(currencies); ++i)
        if (const std::optional<int> amount = ParseWhole(m_amounts[i].text); amount && m_amounts[i].updated)
            GameSave::SetCurrency(currencies[i].first, *amount);
    Refresh();
}

void CurrencyEditor::DrawContent()
{
    if (m_village.HasChanged())
        Refresh();
    for (size_t i = 0; i < std::size(currencies); ++i)
    {
        Amount& amount = m_amounts[i];
        // An edited field is left alone, or the present amount would overwrite the typing on each
        // draw.
        if (!amount.updated)
            amount.text = std::to_string(GameSave::GetCurrency(currencies[i].first));
        amount.updated |= Controls::Field(currencies[i].second, amount.text, Controls::Content::Whole);
    }
    if (Controls::Button("Apply"))
        Apply();
}

// ---- Statistics

void StatisticEditor::Refresh()
{
    m_current.clear();
    m_value.clear();
}

void StatisticEditor::Apply()
{
    if (const std::optional<int> value = ParseWhole(m_value); value && !m_current.empty())
        GameSave::UpdateStatisticValue(m_current, *value);
}

void StatisticEditor::AddStatistic()
{
    // Written at once with 0, without Apply; an empty name is passed over.
    if (!m_newEntry.empty())
        GameSave::UpdateStatisticValue(m_newEntry, 0);
    Refresh();
}

void StatisticEditor::DrawContent()
{
    Controls::Field("New", m_newEntry);
    Controls::SameLine();
    if (Controls::Button("Add"))
        AddStatistic();
    Controls::Field("Value", m_value, Controls::Content::Whole, !m_current.empty());
    Controls::SameLine();
    if (Controls::Button("Apply", !m_current.empty()))
        Apply();
    const Controls::List list("Statistics");
    for (const std::string& name : GameSave::GetStatisticKeys())
        if (Controls::Row(name, name.empty() ? "<color=yellow>n/a</color>" : name, name == m_current))
        {
            m_current = name;
            // Read only when the row is picked, so what is typed afterwards isn't overwritten by
            // later draws.
            m_value = std::to_string(GameSave::GetStatisticValue(name));
        }
}
