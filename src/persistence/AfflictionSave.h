#pragma once
#include "engine/data/Field.h"

struct AfflictionSolutionSave
{
    std::string id;
    std::vector<int> stepsDone; // a count for each step of the solution
    bool solutionComplete = false;

    static std::span<const Field> Fields();
};

// What an affliction keeps between sessions.
struct AfflictionSave
{
    int listIndex = -1;
    std::string id;
    DateTime start;
    DateTime end;
    DateTime lastCheck;
    DateTime paused;
    float severity = 0;
    std::vector<std::shared_ptr<AfflictionSolutionSave>> solutions;

    static std::span<const Field> Fields();
    const std::string& Key() const { return id; }
    std::string ToJson() const { return WriteFields(Fields(), this).Dump(); }
    static std::shared_ptr<AfflictionSave> CreateFromJson(const std::string& text);
};
