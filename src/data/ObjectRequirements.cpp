// The record; the checks stand in villagers/ObjectRequirementsChecks.cpp.
#include "data/ObjectRequirements.h"

// The skills wanted of the villager and the research wanted of the village are both SkillSets with
// the same inner keys; only the outer keys tell them apart.
std::span<const Field> ObjectRequirements::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ObjectRequirements, "minAge", minAge).Key("minimum age"),
        FIELD(ObjectRequirements, "maxAge", maxAge).Key("maximum age"),
        FIELD(ObjectRequirements, "skills", skills).Key("required skillset"),
        FIELD(ObjectRequirements, "techtree", techtree).Key("required research"),
        FIELD(ObjectRequirements, "pregnant", pregnant).Key("pregnant"),
        FIELD(ObjectRequirements, "ignorePregnant", ignorePregnant).Key("ignore pregnant"),
        FIELD(ObjectRequirements, "notCarryingAnything", notCarryingAnything).Key("not carrying anything"),
        FIELD(ObjectRequirements, "items", items).Key("items"),
        FIELD(ObjectRequirements, "objects", objects).Key("objects"),
    };
    return fields;
}

// Runs after the fields are filled, so the lists are complete by then. An empty piece is a valid
// text and survives the list conversion; left in, it would count as one more wanted name.
void ObjectRequirements::ReadSheetExtras(const SheetBlock&)
{
    // A trailing or doubled semicolon adds nothing.
    std::erase(items, "");
    std::erase(objects, "");
}
