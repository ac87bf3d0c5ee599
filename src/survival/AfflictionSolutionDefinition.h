#pragma once
#include "engine/data/Field.h"

// What ends an affliction early.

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
