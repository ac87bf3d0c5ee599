#pragma once
#include "puzzles/PuzzleLogicDefinition.h"

// Judges the designers' puzzles by how the island is now. Nothing is remembered between two questions.
class PuzzleLogicExtension
{
public:
    static bool ConditionMet(const PuzzleLogicStatement& statement);
    static bool ConditionMet(const PuzzleStepLogic& step);
    static int GetSteps(const PuzzleLogicDefinition& puzzle);      // those that are met; all of a finished one
    static float GetProgress(const PuzzleLogicDefinition& puzzle); // from 0 to 1
};
