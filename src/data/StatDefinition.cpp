/*
 * Lists the fields of a summary line; isNews and references are not among them, so nothing working
 * from the table sees them.
 */
#include "data/StatDefinition.h"

std::span<const Field> StatDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StatDefinition, "name", name),
        FIELD(StatDefinition, "count", count),
        FIELD(StatDefinition, "isInt", isInt),
        FIELD(StatDefinition, "singular", singular),
    };
    return fields;
}
