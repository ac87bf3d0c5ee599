#include "puzzles/PuzzleLogicExtension.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSave.h"
#include "persistence/VillageRecords.h"
#include "puzzles/ObjectReadings.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

#include <charconv>

namespace
{
using Condition = PuzzleLogicStatement::Condition;
using Value = ObjectReadings::Value;

std::string_view Trimmed(std::string_view text)
{
    const size_t from = text.find_first_not_of(" \t\r\n");
    return from == std::string_view::npos ? "" : text.substr(from, text.find_last_not_of(" \t\r\n") - from + 1);
}

template <class Number>
Number ToNumber(std::string_view text)
{
    text = Trimmed(text);
    if (text.starts_with('+'))
        text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : Number{};
}

bool IsTrue(std::string_view text)
{
    constexpr std::string_view word = "true";
    const auto same = [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; };
    text = Trimmed(text);
    return std::equal(text.begin(), text.end(), word.begin(), word.end(), same);
}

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
    return false;
}

// The sheet's text is read as what the object answers with.
bool Holds(const Value& value, const PuzzleLogicStatement& statement)
{
    const std::string& reference = statement.referenceValue;
    if (const bool* truth = std::get_if<bool>(&value))
        return Compare<int>(*truth, statement.condition, IsTrue(reference));
    if (const int* number = std::get_if<int>(&value))
        return Compare(*number, statement.condition, ToNumber<int>(reference));
    if (const float* number = std::get_if<float>(&value))
        return Compare(*number, statement.condition, ToNumber<float>(reference));
    return Compare(std::get<std::string>(value), statement.condition, reference);
}
}

bool PuzzleLogicExtension::ConditionMet(const PuzzleLogicStatement& statement)
{
    InteractiveObject* object = Island::GetTarget(statement.objectId);
    if (statement.referenceName == "exists")
        return (statement.condition == Condition::not_equal) == !object;
    if (statement.objectId == "has chief")
    {
        VillagerManager* roster = VillagerManager::Instance();
        return Holds(roster && roster->VillageHasChief(), statement);
    }
    if (statement.objectId.ends_with("_resource"))
        return Holds(statement.referenceName == "crafting resource discovered" ? Value(GameSave::GetInventoryItem(statement.objectId) != nullptr)
                                                                              : Value(GameSave::GetItemCount(statement.objectId)),
            statement);
    if (!object)
        return statement.condition == Condition::not_equal;
    const std::optional<Value> value = ObjectReadings::Read(*object, statement.referenceName);
    return value && Holds(*value, statement);
}

bool PuzzleLogicExtension::ConditionMet(const PuzzleStepLogic& step)
{
    const auto isMet = [](const auto& statement) { return ConditionMet(*statement); };
    return std::all_of(step.conditions_and.begin(), step.conditions_and.end(), isMet)
        && (step.conditions_or.empty() || std::any_of(step.conditions_or.begin(), step.conditions_or.end(), isMet));
}

int PuzzleLogicExtension::GetSteps(const PuzzleLogicDefinition& puzzle)
{
    if (puzzle.chapter > 0 && GameSave::IslandGeneric().chapter < puzzle.chapter)
        return 0;
    if (GameSave::CheckPuzzleAlreadyDone(puzzle.puzzleId))
        return static_cast<int>(puzzle.steps.size());
    return static_cast<int>(std::count_if(puzzle.steps.begin(), puzzle.steps.end(), [](const auto& step) { return ConditionMet(*step); }));
}

float PuzzleLogicExtension::GetProgress(const PuzzleLogicDefinition& puzzle)
{
    return puzzle.steps.empty() ? 0 : static_cast<float>(GetSteps(puzzle)) / static_cast<float>(puzzle.steps.size());
}
