/*
 * Declares access to two separate stocks: the open village's items, counted by id and grouped by
 * type, and the list kept by the backend. Changes to village items should go through the gain, use
 * and set functions, which hand the record back to its list; a record fetched here is shared, not
 * a copy.
 */
#pragma once
#include "persistence/PossessionRecords.h"
#include "persistence/SaveObjectList.h"

#include <memory>
#include <string>
#include <vector>

struct ServerInventoryItem;

// What the village and the player own.
namespace GameSave
{
int GetItemCount(const std::string& item);                // without those that somebody is bringing somewhere
bool CountOutside(int (*count)(const std::string& item)); // how many those are
std::shared_ptr<InventoryItem> GetInventoryItem(const std::string& id);
std::vector<std::shared_ptr<InventoryItem>> InventoryItemsOfType(const std::string& type);
int InventoryItemTypeCount(const std::string& type);
void GainItem(const std::string& item, const std::string& type, int count);
// False leaves the count untouched.
bool UseItem(const std::string& item, int count);
void SetItem(const std::string& item, const std::string& type, int count);
SaveObjectList<InventoryItem, std::string>& InventoryItems();
std::vector<std::shared_ptr<ServerInventoryItem>>& ServerInventory();
std::shared_ptr<ServerInventoryItem> GetServerInventoryItem(const std::string& itemId);
bool IsServerInventoryItemAcquired(const std::string& itemId);
int GetServerInventoryItemCount(const std::string& itemId);
}
