/*
 * Lists the members of the clothing records in static tables, so that code working on fields can
 * walk a record without naming its members. The tables nest by type: a store item's custom member
 * is a record with a table of its own, and the top record holds the outfits. Entries here give a
 * name but no Key.
 */
#include "data/ClothingDefinitions.h"

std::span<const Field> ClothingCustomData::Fields()
{
    // A new flag in the struct needs a line here too, or code that goes by this table will not see
    // it.
    static constexpr Field fields[] = {
        FIELD(ClothingCustomData, "maleSkin", maleSkin),
        FIELD(ClothingCustomData, "femaleSkin", femaleSkin),
        FIELD(ClothingCustomData, "applyToHead", applyToHead),
        FIELD(ClothingCustomData, "applyToTorso", applyToTorso),
        FIELD(ClothingCustomData, "applyToLegs", applyToLegs),
        FIELD(ClothingCustomData, "applyToNecklace", applyToNecklace),
        FIELD(ClothingCustomData, "applyToHat", applyToHat),
        FIELD(ClothingCustomData, "applyToHair", applyToHair),
        FIELD(ClothingCustomData, "clearHead", clearHead),
        FIELD(ClothingCustomData, "clearTorso", clearTorso),
        FIELD(ClothingCustomData, "clearLegs", clearLegs),
        FIELD(ClothingCustomData, "clearNecklace", clearNecklace),
        FIELD(ClothingCustomData, "clearHat", clearHat),
        FIELD(ClothingCustomData, "clearHair", clearHair),
        FIELD(ClothingCustomData, "alwaysUsable", alwaysUsable),
    };
    return fields;
}

std::span<const Field> ClothingStoreItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ClothingStoreItemDefinition, "itemId", itemId),
        FIELD(ClothingStoreItemDefinition, "custom", custom),
        FIELD(ClothingStoreItemDefinition, "storeItem", storeItem),
    };
    return fields;
}

std::span<const Field> ClothingSetDefinition::Fields()
{
    // The name string stands apart from the member argument, so renaming a member leaves the
    // string as it was unless both are edited.
    static constexpr Field fields[] = {
        FIELD(ClothingSetDefinition, "hat", hat),
        FIELD(ClothingSetDefinition, "torso", torso),
        FIELD(ClothingSetDefinition, "legs", legs),
        FIELD(ClothingSetDefinition, "animation", animation),
    };
    return fields;
}

std::span<const Field> ClothingItemsDefintion::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ClothingItemsDefintion, "items", items),
        FIELD(ClothingItemsDefintion, "clothingSets", clothingSets),
    };
    return fields;
}
