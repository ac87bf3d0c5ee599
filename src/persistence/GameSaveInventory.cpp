// What the village and the player own.
#include "foundation/DebugTool.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveStore.h"

SaveObjectList<InventoryItem, std::string>& GameSave::InventoryItems() { return Village().inventoryItems; }
// Null without a village, so callers must test the pointer.
std::shared_ptr<InventoryItem> GameSave::GetInventoryItem(const std::string& id) { return HasVillage() ? InventoryItems().GetObject(id) : nullptr; }

namespace
{
// As long as no function is registered, nothing counts as outside.
int (*countOutside)(const std::string& item) = nullptr;
}

// A later call replaces the function given before. The constant result lets a registration stand
// as the initialiser of a variable.
bool GameSave::CountOutside(int (*count)(const std::string& item))
{
    countOutside = count;
    return true;
}

// With 5 in the record and 2 outside, 3 are left. The lower bound gives 0 if more are outside than
// the record holds.
int GameSave::GetItemCount(const std::string& item)
{
    const auto record = GetInventoryItem(item);
    return record ? std::max(0, record->count - (countOutside ? countOutside(item) : 0)) : 0;
}

std::vector<std::shared_ptr<InventoryItem>> GameSave::InventoryItemsOfType(const std::string& type)
{
    std::vector<std::shared_ptr<InventoryItem>> items;
    if (HasVillage())
        for (const auto& item : InventoryItems().GetObjects())
            if (item->type == type)
                items.push_back(item);
    return items;
}

// Counts records, not pieces: two items of a type with 5 and 3 pieces give 2.
int GameSave::InventoryItemTypeCount(const std::string& type) { return static_cast<int>(InventoryItemsOfType(type).size()); }

void GameSave::GainItem(const std::string& item, const std::string& type, int count)
{
    if (count <= 0)
    {
        DebugTool::LogError("Trying to gain negative amount of {}", item);
        return;
    }
    if (!HasVillage())
        return;
    auto record = GetInventoryItem(item);
    // The type is used only for a new record; an item already owned keeps the type it has.
    if (!record)
    {
        record = std::make_shared<InventoryItem>();
        record->id = item;
        record->type = type;
    }
    record->count += count;
    InventoryItems().SetObject(record);
}

// Measured by GetItemCount, so pieces that are outside can't be spent: with 5 in the record and 2
// outside, a request for 4 is refused though the record would cover it.
bool GameSave::UseItem(const std::string& item, int count)
{
    if (count <= 0)
    {
        DebugTool::LogError("Trying to use negative amount of {}", item);
        return false;
    }
    const auto record = GetInventoryItem(item);
    if (!record || GetItemCount(item) < count)
        return false;
    record->count -= count;
    // The record was changed through its pointer; handing it back tells the list of the new count.
    InventoryItems().SetObject(record);
    return true;
}

// Unlike GainItem this replaces type and count, and takes 0 or less as the count.
void GameSave::SetItem(const std::string& item, const std::string& type, int count)
{
    DebugTool::Log("SetItem: Not recomended for normal game logic");
    if (!HasVillage())
        return;
    auto record = GetInventoryItem(item);
    if (!record)
        record = std::make_shared<InventoryItem>();
    record->id = item;
    record->type = type;
    record->count = count;
    InventoryItems().SetObject(record);
}

// ---- The inventory that the backend keeps

std::vector<std::shared_ptr<ServerInventoryItem>>& GameSave::ServerInventory() { return Get().serverInventory; }

std::shared_ptr<ServerInventoryItem> GameSave::GetServerInventoryItem(const std::string& itemId)
{
    for (const auto& item : Get().serverInventory)
        if (item->ItemId == itemId)
            return item;
    return nullptr;
}

bool GameSave::IsServerInventoryItemAcquired(const std::string& itemId) { return GetServerInventoryItem(itemId) != nullptr; }

// An item that is there counts as at least 1, even with 0 remaining uses; 0 means that it isn't
// there.
int GameSave::GetServerInventoryItemCount(const std::string& itemId)
{
    const auto item = GetServerInventoryItem(itemId);
    return item ? std::max(item->RemainingUses, 1) : 0;
}
