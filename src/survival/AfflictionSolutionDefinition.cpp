#include "survival/AfflictionSolutionDefinition.h"

std::span<const Field> SolutionStep::Fields()
{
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
    static constexpr Field fields[] = {
        FIELD(AfflictionSolutionDefinition, "id", id).Key("id"),
        FIELD(AfflictionSolutionDefinition, "requiredIds", requiredIds).Key("prerequisites"),
        FIELD(AfflictionSolutionDefinition, "forceCompleteAffliction", forceCompleteAffliction).Key("force complete"),
        FIELD(AfflictionSolutionDefinition, "steps", steps).Key("steps", SheetLayout::Inset),
        FIELD(AfflictionSolutionDefinition, "restartWhenComplete", restartWhenComplete),
    };
    return fields;
}
