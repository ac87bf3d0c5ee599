#pragma once
#include "engine/data/Field.h"

// What the trade boat asks for and gives.

struct TradeDefinition
{
    std::string id;
    bool uniqueTrade = false;
    std::vector<std::string> items; // a repeated id is asked for as many times
    int valueOverride = -1;         // above 0 the amount; else it follows from the items' worth
    std::string award;              // "TP", "FD", "LS", "item:<id>[:kind]" or a store item
    bool uniqueAward = false;
    int techRequirement = 0;
    int weight = 100;

    static std::span<const Field> Fields();
};

// How random trades of one level are made.
struct TradeLevelDefinition
{
    int level = 0;
    std::vector<std::string> items;
    int baseItems = 0;
    int firstGenItems = 0;
    int secondGenItems = 0;
    int thirdGenItems = 0;
    int craftingTechRequired = 0;

    static std::span<const Field> Fields();
};
