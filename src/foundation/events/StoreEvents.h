/*
 * Declares two sets of hub events: Store for the shop itself, with its purchase requests, results
 * and currency figures, and InAppPurchase for buying, restoring and the outcome of a purchase.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// The shop, and what is paid with money.
namespace EventManager::Store
{
HUB_EVENT(StoreInitialized, OnStoreInitialized)
HUB_EVENT(StartSaleDeepLink, OnStartSaleDeepLink, const std::string&)
HUB_EVENT(StorePurchaseResult, OnStorePurchaseResult, const std::string&, const std::string&, const std::string&)
HUB_EVENT(StorePurchaseRequest, OnStorePurchaseRequest, const std::string&)
HUB_EVENT(StoreCurrenciesRequest, OnStoreCurrenciesRequest)
HUB_EVENT(StoreCurrenciesResponse, OnStoreCurrenciesResponse, int, float, float, const std::string&)
HUB_EVENT(OpenStore, OnOpenStore, const std::string&, const std::string&)
HUB_EVENT(CloseStore, OnCloseStore)
}

namespace EventManager::InAppPurchase
{
// Success, cancellation and failure are separate events, so code that waits for a purchase to end
// has to listen to all three.
HUB_EVENT(Purchase, OnPurchase, const std::string&)
HUB_EVENT(RestoreTransactions, OnRestoreTransactions)
HUB_EVENT(PurchaseSuccessful, OnPurchaseSuccessful, const std::string&, const std::string&, const std::string&)
HUB_EVENT(RestoreProduct, OnRestoreProduct, const std::string&)
HUB_EVENT(PurchaseCancelled, OnPurchaseCancelled, const std::string&)
HUB_EVENT(PurchaseFailed, OnPurchaseFailed, const std::string&, const std::string&)
}
