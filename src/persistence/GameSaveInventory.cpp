// What the village and the player own, and which recipes were tried.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

SaveObjectList<InventoryItem, std::string>& GameSave::InventoryItems() { return Village().inventoryItems; }
SaveObjectList<CraftingProgress, int>& GameSave::CraftingInProgress() { return Village().craftingProgress; }
SaveList<std::string>& GameSave::CraftingAttempts() { return Village().craftingAttempts; }
SaveList<std::string>& GameSave::UnviewedCollectible() { return Village().unviewedCollectibles; }
std::shared_ptr<InventoryItem> GameSave::GetInventoryItem(const std::string& id) { return HasVillage() ? InventoryItems().GetObject(id) : nullptr; }

namespace
{
int (*countOutside)(const std::string& item) = nullptr;
}

bool GameSave::CountOutside(int (*count)(const std::string& item))
{
    countOutside = count;
    return true;
}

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
    if (!record)
    {
        record = std::make_shared<InventoryItem>();
        record->id = item;
        record->type = type;
    }
    record->count += count;
    InventoryItems().SetObject(record);
}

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
    InventoryItems().SetObject(record);
    return true;
}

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

int GameSave::GetServerInventoryItemCount(const std::string& itemId)
{
    const auto item = GetServerInventoryItem(itemId);
    return item ? std::max(item->RemainingUses, 1) : 0;
}

void GameSaveStore::HandleUpdateInventory(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    account.serverInventory = items;
    EventManager::Cloud::OnServerInventoryUpdated();
}

// ---- Tried recipes: the ingredients joined by ";"

namespace
{
bool HoldsPair(const std::string& attempt, const std::string& item1, const std::string& item2)
{
    bool first = false;
    bool second = false;
    for (const std::string& part : SplitText(attempt, ';'))
        if (!first && part == item1)
            first = true;
        else if (!second && part == item2)
            second = true;
    return first && second;
}

// The walk ends at the first ingredient that was not asked for.
bool Covers(const std::string& attempt, std::vector<std::string> items)
{
    for (const std::string& part : SplitText(attempt, ';'))
    {
        const auto found = std::find(items.begin(), items.end(), part);
        if (found == items.end())
            break;
        items.erase(found);
    }
    return items.empty();
}
}

bool GameSave::HasAttemptedCrafting(const std::vector<std::string>& items)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    return std::any_of(attempts.begin(), attempts.end(), [&](const auto& attempt) { return Covers(attempt, items); });
}

bool GameSave::HasAttemptedCrafting(const std::string& item1, const std::string& item2)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    return std::any_of(attempts.begin(), attempts.end(), [&](const auto& attempt) { return HoldsPair(attempt, item1, item2); });
}

void GameSave::SetCraftingAttempt(const std::vector<std::string>& items)
{
    if (HasVillage() && !items.empty() && !HasAttemptedCrafting(items))
        CraftingAttempts().Add(Utils::ArrayToStringList(items, ";"));
}

void GameSave::SetCraftingAttempt(const std::string& item1, const std::string& item2)
{
    if (HasVillage() && !HasAttemptedCrafting(item1, item2))
        CraftingAttempts().Add(item1 + ";" + item2);
}

void GameSave::RemoveCraftingAttempt(const std::string& item1, const std::string& item2)
{
    const std::vector<std::string> attempts = CraftingAttempts().GetObjects();
    for (size_t i = attempts.size(); i-- > 0;)
        if (HoldsPair(attempts[i], item1, item2))
        {
            CraftingAttempts().Remove(attempts[i]);
            return;
        }
}

void GameSave::RemoveCraftingAttemptForTechLevel(int level)
{
    for (const std::string& attempt : CraftingAttempts().GetObjects())
        if (const auto recipe = DataStorage::GetCraftingForCombination(SplitText(attempt, ';')); recipe && level >= recipe->level - 1)
            CraftingAttempts().Remove(attempt);
}

// ---- New collectibles

bool GameSave::IsUnviewedCollectible(const std::string& itemId) { return UnviewedCollectible().Contains(itemId); }
int GameSave::NumUnviewedCollectibles() { return HasVillage() ? UnviewedCollectible().Count() : 0; }

void GameSave::AddUnviewedCollectible(const std::string& itemId)
{
    if (!HasVillage() || IsUnviewedCollectible(itemId))
        return;
    UnviewedCollectible().Add(itemId);
    SaveController::SaveGame();
}

void GameSave::RemoveUnviewedCollectible(const std::string& itemId)
{
    if (!IsUnviewedCollectible(itemId))
        return;
    UnviewedCollectible().Remove(itemId);
    SaveController::SaveGame();
}
