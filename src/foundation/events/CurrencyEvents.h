/*
 * Declares the events around a currency's balance; each carries a text first, and two of them an
 * amount as well.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// Balances as the player sees them.
namespace EventManager::System
{
HUB_EVENT(CurrencyUpdated, OnCurrencyUpdated, const std::string&, int)
HUB_EVENT(CurrencyPreSpent, OnCurrencyPreSpent, const std::string&, int, const std::string&)
HUB_EVENT(CurrencySpent, OnCurrencySpent, const std::string&)
HUB_EVENT(CurrencyEarned, OnCurrencyEarned, const std::string&)
}
