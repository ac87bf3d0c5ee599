#pragma once
#include "foundation/HubEvent.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

struct ServerInventoryItem;
struct StoreItemDefinition;

// Currencies and goods that the backend keeps.
namespace EventManager::Cloud
{
HUB_EVENT(CurrencyTransactionRequest, OnCurrencyTransactionRequest, const std::string&, int)
HUB_EVENT(CurrencyTransactionResponse, OnCurrencyTransactionResponse, const std::string&, bool, int)
HUB_EVENT(CurrenciesRequest, OnCurrenciesRequest)
HUB_EVENT(CurrenciesAndServerInventoryRequest, OnCurrenciesAndServerInventoryRequest)
HUB_EVENT(CurrenciesResponse, OnCurrenciesResponse, std::map<std::string, int>&)
HUB_EVENT(UpdateServerInventory, OnUpdateServerInventory, std::vector<std::shared_ptr<ServerInventoryItem>>&)
HUB_EVENT(ServerInventoryUpdated, OnServerInventoryUpdated)
HUB_EVENT(PurchaseItem, OnPurchaseItem, std::shared_ptr<const StoreItemDefinition>)
HUB_EVENT(ItemsPurchased, OnItemsPurchased, std::vector<std::shared_ptr<ServerInventoryItem>>&)
HUB_EVENT(ConsumeItem, OnConsumeItem, std::shared_ptr<ServerInventoryItem>)
HUB_EVENT(ItemsConsumed, OnItemsConsumed, std::vector<std::shared_ptr<ServerInventoryItem>>&)
// The items, and the deed that they reward: once each. Without a deed they are given whenever somebody asks.
HUB_EVENT(AwardItem, OnAwardItem, std::vector<std::string>&, const std::string&)
HUB_EVENT(ItemAwarded, OnItemAwarded, std::vector<std::string>&)
}
