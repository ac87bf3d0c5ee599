/*
 * Maps the crafting records to sheet keys and decides whether a set of ingredients fits a recipe.
 * Recipes refer to ingredients and results by id text, and ItemsMatch compares these ids without
 * looking up the items. The tables are static arrays handed out as spans, so a returned table
 * stays valid after the call.
 */
#include "data/CraftingDefinitions.h"

#include <algorithm>

std::span<const Field> CraftingItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingItemDefinition, "id", id).Key("id"),
        FIELD(CraftingItemDefinition, "sprite", sprite).Key("sprite"),
        FIELD(CraftingItemDefinition, "gameSprite", gameSprite).Key("game sprite"),
        FIELD(CraftingItemDefinition, "time", time).Key("time"),
        FIELD(CraftingItemDefinition, "index", index).Key("index"),
        FIELD(CraftingItemDefinition, "page", page).Key("page"),
        FIELD(CraftingItemDefinition, "name", name).Key("name"),
        FIELD(CraftingItemDefinition, "chapter", chapter).Key("chapter"),
        FIELD(CraftingItemDefinition, "tradeWorth", tradeWorth).Key("trade worth"),
    };
    return fields;
}

std::span<const Field> CraftingCombinationDefinition::Fields()
{
    // Some keys differ in wording from their members, such as "result random count" for
    // resultRandCount. The sheets go by the key, so a key changed here must be changed there too.
    static constexpr Field fields[] = {
        FIELD(CraftingCombinationDefinition, "items", items).Key("items"),
        FIELD(CraftingCombinationDefinition, "level", level).Key("level"),
        FIELD(CraftingCombinationDefinition, "result", result).Key("result"),
        FIELD(CraftingCombinationDefinition, "resultCount", resultCount).Key("result count"),
        FIELD(CraftingCombinationDefinition, "resultRandCount", resultRandCount).Key("result random count"),
        FIELD(CraftingCombinationDefinition, "time", time).Key("time"),
        FIELD(CraftingCombinationDefinition, "randTime", randTime).Key("random time"),
        FIELD(CraftingCombinationDefinition, "successChance", successChance).Key("success chance"),
        FIELD(CraftingCombinationDefinition, "chapter", chapter).Key("chapter"),
    };
    return fields;
}

// Compares the two lists with repetitions counted. A recipe of wood, wood, stone fits stone, wood,
// wood but not wood, stone, stone, although that has the same size and the same distinct ids. Two
// empty lists match.
bool CraftingCombinationDefinition::ItemsMatch(const std::vector<std::string>& ingredients) const
{
    // The sizes come first because this form of is_permutation takes no end for the second range
    // and would read past a shorter ingredient list.
    return ingredients.size() == items.size() && std::is_permutation(items.begin(), items.end(), ingredients.begin());
}

std::span<const Field> CraftingUpgradeDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingUpgradeDefinition, "id", id).Key("id"),
        FIELD(CraftingUpgradeDefinition, "cost", cost).Key("cost"),
        FIELD(CraftingUpgradeDefinition, "lavaStoneChance", lavaStoneChance).Key("lava stone chance"),
        FIELD(CraftingUpgradeDefinition, "saleActive", saleActive),
        FIELD(CraftingUpgradeDefinition, "saleOff", saleOff),
    };
    return fields;
}

std::span<const Field> CraftingRewardPoolItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingRewardPoolItemDefinition, "id", id).Key("id"),
        FIELD(CraftingRewardPoolItemDefinition, "amount", amount).Key("amount"),
        FIELD(CraftingRewardPoolItemDefinition, "weight", weight).Key("weight"),
    };
    return fields;
}

std::span<const Field> CraftingRewardPoolDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingRewardPoolDefinition, "id", id).Key("id"),
        FIELD(CraftingRewardPoolDefinition, "items", items).Key("items", SheetLayout::Flush),
    };
    return fields;
}
