/*
 * Gives the solutions of an affliction their form: the words a step's type may have, and the
 * tables that tie the members of steps and solutions to keys in the data. A step keeps its type as
 * plain text, and whoever needs its meaning looks the word up with Find.
 */
#include "survival/AfflictionSolutionDefinition.h"

#include <algorithm>

const SolutionStepType* SolutionStepType::Find(std::string_view word)
{
    // Static, because the pointer handed out points into this table and stays good for the whole
    // run.
    static constexpr SolutionStepType types[] = {
        {"item", Counts::ByDeed},            // it is handed over
        {"itemGatherRel", Counts::ByDeed},   // it is gathered from now on
        {"sciencePlan", Counts::ByDeed},     // somebody draws it at the science board
        {"pedestalTrigger", Counts::ByDeed}, // people stand at the pedestals
        {"itemGather", Counts::ByLook},      // the village has it
        {"structure", Counts::ByLook},
        {"unique structure", Counts::ByLook},
        {"pedestalPlan", Counts::ByLook},
        {"itemObject", Counts::Never},
        {"itemPlan", Counts::Never},
        {"itemRequirement", Counts::Never},
        {"structurePlan", Counts::Never},
    };
    // The whole word has to match, including case: "structure" doesn't find "unique structure",
    // which has its own row.
    const auto found = std::ranges::find(types, word, &SolutionStepType::word);
    return found == std::end(types) ? nullptr : found;
}

std::span<const Field> SolutionStep::Fields()
{
    // The span that is returned only refers to this table, so it can't be a plain local.
    static constexpr Field fields[] = {
        FIELD(SolutionStep, "resourceId", resourceId).Key("resourceId"),
        FIELD(SolutionStep, "type", type).Key("type"),
        FIELD(SolutionStep, "action", action).Key("action"),
        FIELD(SolutionStep, "count", count).Key("count"),
        FIELD(SolutionStep, "objectId", objectId).Key("objectId"),
        FIELD(SolutionStep, "condition", condition).Key("condition"),
        FIELD(SolutionStep, "conditionFailString", conditionFailString).Key("conditionFailString"),
        FIELD(SolutionStep, "conditionFailIcon", conditionFailIcon).Key("conditionFailIcon"),
    };
    return fields;
}

std::span<const Field> AfflictionSolutionDefinition::Fields()
{
    // Some keys differ from the member's name: requiredIds stands under "prerequisites". The last
    // field is given no key of its own.
    static constexpr Field fields[] = {
        FIELD(AfflictionSolutionDefinition, "id", id).Key("id"),
        FIELD(AfflictionSolutionDefinition, "requiredIds", requiredIds).Key("prerequisites"),
        FIELD(AfflictionSolutionDefinition, "forceCompleteAffliction", forceCompleteAffliction).Key("force complete"),
        FIELD(AfflictionSolutionDefinition, "steps", steps).Key("steps", SheetLayout::Inset),
        FIELD(AfflictionSolutionDefinition, "restartWhenComplete", restartWhenComplete),
    };
    return fields;
}
