#include "devtools/windows/InventoryEditor.h"

#include "data/CollectibleDefinitions.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(InventoryEditor);
REGISTER_COMPONENT(CurrencyEditor);
REGISTER_COMPONENT(StatisticEditor);

// ---- Things

std::string InventoryEditor::InventoryItemEntry::Name() const
{
    if (type.empty() || id.empty())
        return "<color=yellow>new item</color>";
    return fmt::format("{} x{}", Utils::Localize(Utils::FirstLetterToUpper(type) + "_" + id), count);
}

void InventoryEditor::Refresh()
{
    SetCurrent(none);
    m_entries.clear();
    for (const auto& item : GameSave::InventoryItems().GetObjects())
        m_entries.push_back({item->id, item->type, item->count});
}

void InventoryEditor::SetCurrent(size_t index)
{
    m_current = index;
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
    if (std::none_of(m_entries.begin(), m_entries.end(), [&id](const InventoryItemEntry& entry) { return entry.id == id; }))
        m_entries.push_back({id, "resource", 0});
}

void InventoryEditor::SetAtLeast(const std::string& id, const std::string& type, int count)
{
    const auto entry = std::find_if(m_entries.begin(), m_entries.end(), [&id](const InventoryItemEntry& other) { return other.id == id; });
    if (entry == m_entries.end())
        m_entries.push_back({id, type, count});
    else
        entry->count = count;
}

void InventoryEditor::AddAllResources()
{
    SetCurrent(none);
    for (const auto& item : DataStorage::CraftingItems())
        SetAtLeast(item->id, "resource", 9999);
}

void InventoryEditor::AddAllCollectibles()
{
    SetCurrent(none);
    for (const auto& item : DataStorage::CollectibleItems())
        SetAtLeast(item->id, "collectible", 1);
}

void InventoryEditor::HandleDelete(size_t index)
{
    CheatsMain::Confirm("Are you sure you want to delete this item?", [window = Ref(this), index] {
        if (!window || index >= window->m_entries.size())
            return;
        window->SetCurrent(none);
        window->m_entries.erase(window->m_entries.begin() + static_cast<std::ptrdiff_t>(index));
    });
}

void InventoryEditor::Apply()
{
    const auto stored = GameSave::InventoryItems().GetObjects();
    for (size_t i = stored.size(); i-- > 0;)
        if (std::none_of(m_entries.begin(), m_entries.end(), [&](const InventoryItemEntry& entry) { return entry.id == stored[i]->id; }))
            GameSave::InventoryItems().RemoveObject(*stored[i]);
    for (const InventoryItemEntry& entry : m_entries)
        GameSave::SetItem(entry.id, entry.type, entry.count);
    SaveController::ForceSave();
}

void InventoryEditor::DrawContent()
{
    static const std::vector<std::string> tools{"Tools...", "Add a crafting item", "All resources", "All collectibles"};
    static constexpr void (InventoryEditor::*actions[])() = {
        &InventoryEditor::GetCraftingItem, &InventoryEditor::AddAllResources, &InventoryEditor::AddAllCollectibles};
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
    const bool isChosen = m_current < m_entries.size();
    InventoryItemEntry& current = isChosen ? m_entries[m_current] : nothing;
    Controls::Field("ID", current.id, Controls::Content::Free, isChosen);
    Controls::Field("Type", current.type, Controls::Content::Free, isChosen);
    if (Controls::Field("Count", m_count, Controls::Content::Whole, isChosen))
        current.count = ParseWhole(m_count).value_or(0);
    const Controls::List list("Items");
    for (size_t i = 0; i < m_entries.size(); ++i)
        if (Controls::Row(std::to_string(i), m_entries[i].Name(), i == m_current))
            SetCurrent(i);
}

// ---- Currencies

namespace
{
constexpr std::pair<const char*, const char*> currencies[] = {{"FD", "Food"}, {"LS", "Lavastones"}, {"TP", "Tech points"}};
}

void CurrencyEditor::Refresh()
{
    for (size_t i = 0; i < std::size(currencies); ++i)
        m_amounts[i] = std::to_string(GameSave::GetCurrency(currencies[i].first));
}

void CurrencyEditor::Apply()
{
    for (size_t i = 0; i < std::size(currencies); ++i)
        if (const std::optional<int> amount = ParseWhole(m_amounts[i]))
            GameSave::SetCurrency(currencies[i].first, *amount);
}

void CurrencyEditor::DrawContent()
{
    for (size_t i = 0; i < std::size(currencies); ++i)
        Controls::Field(currencies[i].second, m_amounts[i], Controls::Content::Whole);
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
            m_value = std::to_string(GameSave::GetStatisticValue(name));
        }
}
