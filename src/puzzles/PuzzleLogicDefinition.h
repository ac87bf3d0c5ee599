#pragma once
#include "engine/data/Field.h"

// The designers' puzzles: steps made of statements about the island.

// Compares one property of one object with a value.
struct PuzzleLogicStatement
{
    enum class Condition
    {
        equals = 0,
        not_equal = 1,
        greater = 2,
        lesser = 3,
        greater_or_equal = 4,
        lesser_or_equal = 5
    };
    std::string objectId;
    Condition condition = Condition::equals; // also for any word that is no comparison
    std::string referenceValue;
    std::string referenceName;

    static std::span<const Field> Fields();
};

// As sheets write them.
ENUM_NAMES(PuzzleLogicStatement::Condition, {"equal", 0}, {"not equal", 1}, {"greater", 2}, {"lesser", 3}, {"greater or equal", 4},
    {"lesser or equal", 5});

struct PuzzleStepLogic
{
    std::vector<std::shared_ptr<PuzzleLogicStatement>> conditions_and;
    std::vector<std::shared_ptr<PuzzleLogicStatement>> conditions_or; // one must hold, unless there is none
    std::string completionEvent;
    std::string completionAchievement;

    static std::span<const Field> Fields();
};

struct PuzzleLogicDefinition
{
    std::string puzzleId;
    std::string puzzleIconUnfinished;
    std::string puzzleIconFinished;
    int chapter = 0;
    std::vector<std::shared_ptr<PuzzleStepLogic>> steps;
    int lavastones = 0;
    std::vector<std::string> relatedObjects; // every object that a statement names, once

    static std::span<const Field> Fields();
    void PopulateRelatedObjects();
};
