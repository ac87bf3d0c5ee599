/*
 * Gives each member of the trade records two names: its own and, through Key, the wording of the
 * designers' sheets. Both tables are static, so the returned spans stay valid.
 */
#include "data/TradeDefinitions.h"

// Some keys are worded apart from the member: award is "reward type" and valueOverride is "reward
// amount". Changing a key cuts off the sheets that use it.
std::span<const Field> TradeDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradeDefinition, "id", id).Key("id"),
        FIELD(TradeDefinition, "uniqueTrade", uniqueTrade).Key("unique trade"),
        FIELD(TradeDefinition, "items", items).Key("items"),
        FIELD(TradeDefinition, "valueOverride", valueOverride).Key("reward amount"),
        FIELD(TradeDefinition, "award", award).Key("reward type"),
        FIELD(TradeDefinition, "uniqueAward", uniqueAward).Key("unique reward"),
        FIELD(TradeDefinition, "techRequirement", techRequirement).Key("crafting tech requirement"),
        FIELD(TradeDefinition, "weight", weight).Key("weight"),
    };
    return fields;
}

// craftingTechRequired goes by "crafting tech", while techRequirement of a single trade goes by
// "crafting tech requirement"; the two keys are not interchangeable.
std::span<const Field> TradeLevelDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradeLevelDefinition, "level", level).Key("level"),
        FIELD(TradeLevelDefinition, "items", items).Key("items"),
        FIELD(TradeLevelDefinition, "baseItems", baseItems).Key("base items"),
        FIELD(TradeLevelDefinition, "firstGenItems", firstGenItems).Key("first gen items"),
        FIELD(TradeLevelDefinition, "secondGenItems", secondGenItems).Key("second gen items"),
        FIELD(TradeLevelDefinition, "thirdGenItems", thirdGenItems).Key("third gen items"),
        FIELD(TradeLevelDefinition, "craftingTechRequired", craftingTechRequired).Key("crafting tech"),
    };
    return fields;
}
