/*
 * Supplies the field tables that tie crack timings, crack prizes and vine regrowth times to their
 * sheet keys.
 */
#include "data/CrackDefinitions.h"

std::span<const Field> CrackObjectDefinition::Fields()
{
    // Play and time away have separate pairs: chance with time, and simChance with simTime. Tuning
    // one pair leaves the other as it was.
    static constexpr Field fields[] = {
        FIELD(CrackObjectDefinition, "id", id).Key("id"),
        FIELD(CrackObjectDefinition, "chance", chance).Key("chance"),
        FIELD(CrackObjectDefinition, "time", time).Key("time"),
        FIELD(CrackObjectDefinition, "activeFor", activeFor).Key("active for"),
        FIELD(CrackObjectDefinition, "simChance", simChance).Key("sim chance"),
        FIELD(CrackObjectDefinition, "simTime", simTime).Key("sim time"),
    };
    return fields;
}

std::span<const Field> CrackWinningsDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CrackWinningsDefinition, "id", id).Key("id"),
        FIELD(CrackWinningsDefinition, "weight", weight).Key("weight"),
        FIELD(CrackWinningsDefinition, "unique", unique).Key("unique"),
        FIELD(CrackWinningsDefinition, "chapter", chapter).Key("chapter"),
        FIELD(CrackWinningsDefinition, "day", day).Key("day"),
        FIELD(CrackWinningsDefinition, "amounts", amounts).Key("amounts"),
    };
    return fields;
}

std::span<const Field> VineObjectDefinition::Fields()
{
    // The array has static lifetime because the caller gets a span, a view that would dangle over
    // an ordinary local array.
    static constexpr Field fields[] = {
        FIELD(VineObjectDefinition, "id", id).Key("id"),
        FIELD(VineObjectDefinition, "time", time).Key("time"),
        FIELD(VineObjectDefinition, "midnight", midnight).Key("midnight"),
    };
    return fields;
}
