/*
 * Ties the members of puzzles, steps and statements to the column names under which the designers'
 * sheets give them. The three types nest: a definition holds steps, and a step holds two lists of
 * statements. PopulateRelatedObjects walks through that tree to gather the objects it names.
 */
#include "puzzles/PuzzleLogicDefinition.h"

std::span<const Field> PuzzleLogicStatement::Fields()
{
    // The keys are the sheet's words and differ from the members: "value" fills referenceValue and
    // "parameter" fills referenceName.
    static constexpr Field fields[] = {
        FIELD(PuzzleLogicStatement, "objectId", objectId).Key("object"),
        FIELD(PuzzleLogicStatement, "condition", condition).Key("condition"),
        FIELD(PuzzleLogicStatement, "referenceValue", referenceValue).Key("value"),
        FIELD(PuzzleLogicStatement, "referenceName", referenceName).Key("parameter"),
    };
    return fields;
}

std::span<const Field> PuzzleStepLogic::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleStepLogic, "conditions_and", conditions_and).Key("condition and", SheetLayout::Flush),
        FIELD(PuzzleStepLogic, "conditions_or", conditions_or).Key("condition or", SheetLayout::Flush),
        FIELD(PuzzleStepLogic, "completionEvent", completionEvent).Key("event"),
        FIELD(PuzzleStepLogic, "completionAchievement", completionAchievement).Key("achievement"),
    };
    return fields;
}

std::span<const Field> PuzzleLogicDefinition::Fields()
{
    // The last field has no key of its own, as its content is derived from the steps by
    // PopulateRelatedObjects.
    static constexpr Field fields[] = {
        FIELD(PuzzleLogicDefinition, "puzzleId", puzzleId).Key("id"),
        FIELD(PuzzleLogicDefinition, "puzzleIconUnfinished", puzzleIconUnfinished).Key("icon"),
        FIELD(PuzzleLogicDefinition, "puzzleIconFinished", puzzleIconFinished).Key("completed"),
        FIELD(PuzzleLogicDefinition, "chapter", chapter).Key("chapter"),
        FIELD(PuzzleLogicDefinition, "steps", steps).Key("steps", SheetLayout::Flush),
        FIELD(PuzzleLogicDefinition, "lavastones", lavastones).Key("lavastones"),
        FIELD(PuzzleLogicDefinition, "relatedObjects", relatedObjects),
    };
    return fields;
}

void PuzzleLogicDefinition::PopulateRelatedObjects()
{
    // Emptied first, so a second call doesn't keep objects that are no longer named. Statements
    // naming a, b and a again give a, b, in the order of first mention. It has to run after the
    // steps are filled.
    relatedObjects.clear();
    for (const auto& step : steps)
        for (const auto* statements : {&step->conditions_and, &step->conditions_or})
            for (const auto& statement : *statements)
                if (std::find(relatedObjects.begin(), relatedObjects.end(), statement->objectId) == relatedObjects.end())
                    relatedObjects.push_back(statement->objectId);
}
