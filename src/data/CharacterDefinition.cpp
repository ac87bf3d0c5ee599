/*
 * Describes the cutscene cast records as field tables that pair members with a field name and a
 * sheet key, so that a record can be read without code for its type.
 */
#include "data/CharacterDefinition.h"

std::span<const Field> CharacterAnim::Fields()
{
    // Must be static: the returned span points into this array after the call has ended.
    static constexpr Field fields[] = {
        FIELD(CharacterAnim, "id", id).Key("id"),
        FIELD(CharacterAnim, "anim", anim).Key("anim"),
    };
    return fields;
}

std::span<const Field> CharacterDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CharacterDefinition, "id", id).Key("id"),
        FIELD(CharacterDefinition, "name", name).Key("name"),
        FIELD(CharacterDefinition, "animations", animations).Key("animations"),
        FIELD(CharacterDefinition, "xHeadPosition", xHeadPosition).Key("x head"),
        FIELD(CharacterDefinition, "yHeadPosition", yHeadPosition).Key("y head"),
        FIELD(CharacterDefinition, "spine", spine).Key("spine"),
        FIELD(CharacterDefinition, "animIndexes", animIndexes).Key("animation indexes", SheetLayout::Flush),
    };
    return fields;
}
