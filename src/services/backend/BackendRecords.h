#pragma once
#include "engine/data/Field.h"
#include "engine/time/DateTime.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// What travels between the game and the backend.

struct NoValue
{
};

struct DeviceLoginRequest
{
    std::string deviceSecret; // see Device::Secret
    std::string system;
    std::string model;
    bool create = true;
    // The backend's file lies beside the secret: if it holds one player only, that is whose secret was lost.
    bool isOnlyPlayer = false;
};

struct LoginReply
{
    std::string playerId;
    std::string displayName;
    bool isNew = false;
    // The saved state was damaged, so an older copy took its place; from when it is. The player
    // should be told.
    std::optional<DateTime> restoredFrom;
};

// Amounts in the order in which the backend names them: the first price of an item is the one that counts.
using Amounts = std::vector<std::pair<std::string, int>>;

struct CatalogueItem
{
    std::string itemId;
    std::string itemClass;
    std::string displayName;
    std::string description;
    std::string customData; // JSON text
    Amounts prices;
    Amounts containedCurrencies;
    std::vector<std::string> containedItems;
    int usageCount = 0;  // uses that one piece brings; 0: it lasts for ever
    int usagePeriod = 0; // seconds; 0: none
};

struct ListedStoreItem
{
    std::string itemId;
    std::optional<Amounts> prices;
};

struct StoreListing
{
    std::string storeId;
    Json metadata; // {"tab": …}, or a text that holds it
    std::vector<ListedStoreItem> items;
};

// One piece (or pile) in a player's inventory on the backend.
struct BackendInventoryItem
{
    std::string itemId;
    std::string instanceId;
    std::string itemClass;
    std::string displayName;
    std::string unitCurrency;
    unsigned unitPrice = 0;
    std::map<std::string, std::string> customData;
    std::optional<int> remainingUses; // none: unlimited

    static std::span<const Field> Fields();
};

struct UserDataRecord
{
    std::string key;
    std::string value;
    bool isPublic = false;
};

// What belongs together: a price with what it paid for.
struct SaveRequest
{
    std::map<std::string, std::string> privateData, publicData; // an empty text removes the key
    std::map<std::string, int> statistics;
    std::vector<Json> currencies; // arguments of "UpdateUserCurrency", each booked once by its "requestId"
};

struct CombinedInfoRequest
{
    bool userData = false;
    std::vector<std::string> userDataKeys; // none: all
    bool inventory = false;
    bool currencies = false;
    bool statistics = false;
};

struct CombinedInfo
{
    std::vector<UserDataRecord> userData;
    std::vector<BackendInventoryItem> inventory;
    std::map<std::string, int> currencies;
    std::map<std::string, int> statistics;
};

struct LeaderboardRow
{
    std::string playerId;
    std::string displayName;
    int position = 0; // from 0
    int value = 0;
};

// The script ran: `result` is what it returned. It failed: `error` says how, and nothing was changed.
struct ScriptReply
{
    struct Error
    {
        std::string name, message, stackTrace;
    };
    std::string function;
    Json result;
    std::optional<Error> error;
    std::vector<std::string> logs;
};
