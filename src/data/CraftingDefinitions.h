#pragma once
#include "engine/data/Field.h"

// The crafting hut's data: items, recipes, upgrades, and the prizes of its wheel.

struct CraftingItemDefinition
{
    std::string id; // also the inventory item
    std::string sprite;
    std::string gameSprite; // as it lies on the island
    float time = 0;
    int index = -1; // place in the crafting book; below 0 none
    std::string page;
    std::string name; // text key; empty: "Resource_" and the id
    int chapter = 1;
    int tradeWorth = 0;
    static std::span<const Field> Fields();
};

struct CraftingCombinationDefinition
{
    std::vector<std::string> items; // a repeated id counts once per repetition
    int level = 1;
    std::string result;
    int resultCount = 1;
    int resultRandCount = 0;
    float time = 0; // seconds
    float randTime = 0;
    int successChance = 100;
    int chapter = 1;
    static std::span<const Field> Fields();

    // Exactly these ingredients, in any order.
    bool ItemsMatch(const std::vector<std::string>& ingredients) const;
};

struct CraftingUpgradeDefinition
{
    std::string id; // "upgrade_1"…
    int cost = 0;   // lavastones
    int lavaStoneChance = 0;
    bool saleActive = false;
    float saleOff = 0;
    static std::span<const Field> Fields();
};

struct CraftingRewardPoolItemDefinition
{
    std::string id;
    float amount = 0;
    int weight = 0;
    static std::span<const Field> Fields();
};

struct CraftingRewardPoolDefinition
{
    std::string id;
    std::vector<std::shared_ptr<CraftingRewardPoolItemDefinition>> items;
    static std::span<const Field> Fields();
};
