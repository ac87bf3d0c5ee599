/*
 * Works out how far the player is with a puzzle from the island as it stands. A puzzle has steps,
 * a step has conditions, and each condition compares one reading with the reference text of the
 * designers' sheet. GetProgress divides what GetSteps counts, and GetSteps asks ConditionMet of
 * each step, which asks it of each statement. Readings come from an object on the island, from the
 * inventory or from the roster of villagers.
 */
#include "puzzles/PuzzleLogicExtension.h"

#include "engine/text/PlainText.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/Objects.h"

namespace
{
using Condition = PuzzleLogicStatement::Condition;

template <class T>
bool Compare(const T& left, Condition condition, const T& right)
{
    switch (condition)
    {
    case Condition::equals: return left == right;
    case Condition::not_equal: return left != right;
    case Condition::greater: return left > right;
    case Condition::lesser: return left < right;
    case Condition::greater_or_equal: return left >= right;
    case Condition::lesser_or_equal: return left <= right;
    }
    // A condition that is none of the six counts as not met.
    return false;
}

// The sheet's text is read as what the object answers with.
bool Holds(const Json& value, const PuzzleLogicStatement& statement)
{
    // The kind of the reading decides how the text is parsed. Text that can't be parsed falls back
    // to false or zero, so "abc" against a whole number is compared as 0.
    const std::string& reference = statement.referenceValue;
    switch (value.GetKind())
    {
    case Json::Kind::Bool: return Compare<int>(value.AsBool(), statement.condition, ParseFlag(reference).value_or(false));
    case Json::Kind::Whole: return Compare(value.AsInt(), statement.condition, ParseWhole(reference).value_or(0));
    case Json::Kind::Text: return Compare(value.AsText(), statement.condition, reference);
    // Nothing to compare with, so even not_equal fails here.
    case Json::Kind::Null: return false;
    default: return Compare(value.AsFloat(), statement.condition, ParseFraction(reference).value_or(0.0f));
    }
}
}

bool PuzzleLogicExtension::ConditionMet(const PuzzleLogicStatement& statement)
{
    InteractiveObject* object = Island::GetTarget(statement.objectId);
    // With equals this holds when the object is there, and with not_equal when it is missing. It
    // has to come before the other cases, which need more than the object's presence.
    if (statement.referenceName == "exists")
        return (statement.condition == Condition::not_equal) == !object;
    if (statement.objectId == "has chief")
    {
        VillagerManager* roster = VillagerManager::Instance();
        return Holds(Json(roster && roster->VillageHasChief()), statement);
    }
    // Resources are read from the save and not from an object, so they are settled before the
    // check for a missing object.
    if (statement.objectId.ends_with("_resource"))
        return Holds(statement.referenceName == "crafting resource discovered" ? Json(GameSave::GetInventoryItem(statement.objectId) != nullptr)
                                                                               : Json(GameSave::GetItemCount(statement.objectId)),
            statement);
    // An object that isn't there differs from whatever is asked, so only not_equal is met.
    if (!object)
        return statement.condition == Condition::not_equal;
    return Holds(ReadingOf(*object, statement.referenceName), statement);
}

bool PuzzleLogicExtension::ConditionMet(const PuzzleStepLogic& step)
{
    const auto isMet = [](const auto& statement) { return ConditionMet(*statement); };
    // An empty list of "and" conditions is met by itself. An empty "or" list needs its own check,
    // because any_of answers false for it and the step could never be met.
    return std::all_of(step.conditions_and.begin(), step.conditions_and.end(), isMet)
        && (step.conditions_or.empty() || std::any_of(step.conditions_or.begin(), step.conditions_or.end(), isMet));
}

int PuzzleLogicExtension::GetSteps(const PuzzleLogicDefinition& puzzle)
{
    // A puzzle of a later chapter has no steps done, even where its conditions happen to hold.
    // Chapter 0 is open from the start.
    if (puzzle.chapter > 0 && GameSave::IslandGeneric().chapter < puzzle.chapter)
        return 0;
    // A finished puzzle stays complete, even if the things it asked for have since been used up.
    if (GameSave::CheckPuzzleAlreadyDone(puzzle.puzzleId))
        return static_cast<int>(puzzle.steps.size());
    return static_cast<int>(std::count_if(puzzle.steps.begin(), puzzle.steps.end(), [](const auto& step) { return ConditionMet(*step); }));
}

float PuzzleLogicExtension::GetProgress(const PuzzleLogicDefinition& puzzle)
{
    // Three steps of four give 0.75. A puzzle without steps gives 0 instead of a division by zero.
    return puzzle.steps.empty() ? 0 : static_cast<float>(GetSteps(puzzle)) / static_cast<float>(puzzle.steps.size());
}
