#pragma once
#include "engine/data/Field.h"

// What ends an affliction early.

// The words for a step's type, and what moves its count: a villager's deed, a look at the village that finds it done, or
// nothing, where the step only allows a deed that another one counts.
struct SolutionStepType
{
    enum class Counts
    {
        ByDeed,
        ByLook,
        Never
    };
    std::string_view word;
    Counts counts;

    static const SolutionStepType* Find(std::string_view word); // none for a word that means nothing
};

struct SolutionStep
{
    std::string resourceId;
    std::string type;
    std::string action;
    int count = 0;
    std::string objectId;
    std::string condition;
    std::string conditionFailString;
    std::string conditionFailIcon;

    static std::span<const Field> Fields();
};

struct AfflictionSolutionDefinition
{
    std::string id;
    std::vector<std::string> requiredIds;
    bool forceCompleteAffliction = false; // ends the affliction at once
    std::vector<std::shared_ptr<SolutionStep>> steps;
    bool restartWhenComplete = false;

    static std::span<const Field> Fields();
};
