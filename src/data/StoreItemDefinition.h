/*
 * Holds plain values with defaults and no behaviour beyond a static Fields(), through which
 * generic code addresses the members by name. StoreItemDefinitions keeps its items by shared
 * pointer, an item may point at a SalesInfoDefinition, and that one embeds its SalesInfoCustomData
 * by value. A record filled only in part keeps the defaults written here, so changing one changes
 * what silent data means.
 */
#pragma once
#include "engine/data/Field.h"
#include <optional>

// What the store sells, its sales, and what the player owns on the server.

struct SalesInfoCustomData
{
    std::vector<std::string> bonus;
    std::string affectedIap;
    std::string affectedTab;
    std::string replaceWithIap;
    bool oneTimeBuy = false;
    std::string eventTrigger;
    std::string icon;
    int time = 0; // minutes from its start
    std::string line1;
    std::string locLine1;
    std::string line2;
    std::string locLine2;
    bool endSale = false;
    bool isMini = false;
    std::string miniIcon;
    std::string miniTitle;
    std::string locMiniTitle;
    int specialPriority = 0;
    std::string tabOverride;
    std::string descOverride;
    std::string locDescOverride;
    std::string bigLine1;
    std::string locBigLine1;
    std::string bigLine2;
    std::string locBigLine2;
    std::vector<std::string> invalidWithAnyItems;
    std::vector<std::string> invalidWithAllItems;

    static std::span<const Field> Fields();
};

struct SalesInfoDefinition
{
    std::string id;
    std::string originalPrice;
    SalesInfoCustomData saleData;

    static std::span<const Field> Fields();
};

// What a catalogue item of the server says beside its price.
struct StoreItemCustomData
{
    std::string tab;
    // True unless the data says otherwise, so an entry that leaves it out counts as consumable.
    bool consumable = true;
    bool autoConsume = false;
    std::string awardItem;
    int sort = 0;
    std::string prereq;
    std::string icon;
    std::string extra1;
    std::string locExtra1;
    std::string extra2;
    std::string locExtra2;
    std::vector<std::string> bonus;
    std::string triggerOnPurchase;
    std::string minVersion;
    std::string locName;
    std::string locDesc;

    static std::span<const Field> Fields();
};

struct StoreItemDefinition
{
    std::string tab;
    bool consumable = true;
    bool autoConsume = false;
    std::string awardItem;
    std::string id;
    std::string sku;
    std::string currency;
    // A whole number keeps prices exact: 4.99 in real money is 499 here.
    int cost = 0; // cents for real money
    // A key stands here at most once and carries a number; itemRewards below is a plain list and
    // can hold the same text twice.
    std::map<std::string, int> rewards;
    std::vector<std::string> itemRewards;
    std::string name;
    std::string description;
    bool saleActive = false;
    int sort = 0;
    std::string prereqPurchase;
    std::string realCurrency;
    std::string realMoneyCost;
    float realAmount = 0;
    float usdAmount = 0;
    std::string icon;
    std::string extraInfo1;
    std::string locExtraInfo1;
    std::vector<std::string> bonus;
    std::string extraInfo2;
    std::string locExtraInfo2;
    std::string itemClass;
    std::string triggerOnPurchase;
    std::string minVersion;
    std::string locName;
    std::string locDesc;
    // Null until a sale is attached, so test it before reading. saleActive is a separate flag, and
    // nothing in this record keeps the two in step.
    std::shared_ptr<const SalesInfoDefinition> saleInfo;

    static std::span<const Field> Fields();
};

struct StoreItemDefinitions
{
    // Pointers to const: a holder can keep an item alive beyond this list, but can't alter it
    // through the pointer.
    std::vector<std::shared_ptr<const StoreItemDefinition>> def;

    static std::span<const Field> Fields();
};

struct SaleProgress
{
    std::string id;
    DateTime startTime;
    bool completed = false;
    bool oneTime = false;
    bool fromLink = false;

    static std::span<const Field> Fields();
};

struct ServerInventoryItem
{
    std::string ItemId;
    std::string ItemInstanceId;
    std::string ItemClass;
    std::string DisplayName;
    std::string UnitCurrency;
    // Unsigned, so a subtraction that goes below zero wraps round to a huge number.
    uint32_t UnitPrice = 0;
    std::map<std::string, std::string> CustomData;
    // A test for uses left has to let -1 pass as well as the values above 0.
    int RemainingUses = -1; // -1: without limit

    static std::span<const Field> Fields();
};
