/*
 * Lists the puzzles with their completion and shows, for the chosen one, which steps and
 * conditions hold at present. Refresh builds the entries from the definitions and ends in
 * SetCurrent, which evaluates the steps of the selected puzzle. DrawContent draws only these kept
 * results, so a change in the game shows after the next Refresh or selection. The search, the
 * "Look again" button and CompletePuzzle lead to Refresh, while a tapped row needs only
 * SetCurrent.
 */
#include "devtools/windows/PuzzleEditor.h"

#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/ItemPicker.h"
#include "devtools/windows/PuzzleEdits.h"
#include "foundation/Utils.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/PuzzleProgressSave.h"
#include "puzzles/PuzzleLogicExtension.h"

REGISTER_COMPONENT(PuzzleEditor);

namespace
{
std::string NameOf(const std::string& puzzle) { return Utils::Localize("puzzle_" + puzzle); }

std::string Marked(std::string_view text, bool completed)
{
    return fmt::format("<color={}>{}</color>", completed ? "#7EDB92" : "yellow", text);
}

// Evaluates each statement once and keeps the result beside its text.
std::vector<PuzzleEditor::Condition> ConditionsOf(const std::vector<std::shared_ptr<PuzzleLogicStatement>>& statements)
{
    std::vector<PuzzleEditor::Condition> conditions;
    for (const auto& statement : statements)
        conditions.push_back({PuzzleEditor::TextOf(*statement), PuzzleLogicExtension::ConditionMet(*statement)});
    return conditions;
}

std::string InfoOf(const PuzzleLogicDefinition& puzzle)
{
    const std::string name = fmt::format("{} - {}", NameOf(puzzle.puzzleId), puzzle.puzzleId);
    const auto progress = GameSave::PuzzleProgress().Find(puzzle.puzzleId);
    // A puzzle without saved progress shows its name and identifier alone.
    if (!progress)
        return name;
    // If GetSteps gives 2 for a puzzle of 5 steps, the second line starts with "2/5(" and goes on
    // with the words whose flags are set.
    return fmt::format("{}\n{}/{}({}{}{})", name, PuzzleLogicExtension::GetSteps(puzzle), puzzle.steps.size(), progress->st ? "started, " : "",
        progress->fi ? "finished, " : "", progress->r ? "rewarded" : "");
}

void DrawConditions(std::string_view heading, const std::vector<PuzzleEditor::Condition>& conditions, bool completed)
{
    // No heading is drawn for a step that has no conditions of this sort.
    if (conditions.empty())
        return;
    Controls::Text(fmt::format("<b>{}</b>", Marked(heading, completed)));
    for (const PuzzleEditor::Condition& condition : conditions)
        Controls::Text(Marked(condition.text, condition.completed));
}
}

std::string PuzzleEditor::TextOf(const PuzzleLogicStatement& statement)
{
    static constexpr std::string_view operators[] = {"==", "!=", ">", "<", ">=", "<="};
    // As an unsigned index, a negative value turns into a huge one, so a single comparison covers
    // both ends. Value 4 gives ">="; one outside the table leaves the operator empty.
    const auto condition = static_cast<size_t>(statement.condition);
    return fmt::format("{} {} {} {}", statement.objectId, statement.referenceName, condition < std::size(operators) ? operators[condition] : "",
        statement.referenceValue);
}

bool PuzzleEditor::PuzzleEditorStep::AndCompleted() const
{
    // all_of is true for an empty range, so without the first test a step with no such conditions
    // would count as completed.
    return !all.empty() && std::ranges::all_of(all, &Condition::completed);
}

bool PuzzleEditor::PuzzleEditorStep::OrCompleted() const
{
    return std::ranges::any_of(any, &Condition::completed);
}

void PuzzleEditor::Refresh()
{
    m_entries.clear();
    for (const auto& definition : DataStorage::PuzzleSteps())
    {
        const std::string& id = definition->puzzleId;
        // Entries the search doesn't find stay in the list and are only marked, so the selected
        // puzzle can still be shown while its row is hidden.
        m_entries.push_back({definition, fmt::format("{}-{}", NameOf(id), definition->chapter), GameSave::CheckPuzzleAlreadyDone(id),
            ItemPicker::AcceptableSearch(m_search, {id, NameOf(id)})});
    }
    // Builds the steps again for the same puzzle, or clears the selection if its definition is
    // gone.
    SetCurrent(m_current);
}

void PuzzleEditor::SetCurrent(const std::string& id)
{
    m_steps.clear();
    const auto entry = std::ranges::find_if(m_entries, [&id](const PuzzleEditorEntry& other) { return other.definition->puzzleId == id; });
    // Refresh passes m_current itself as id, so the lookup has to come before this assignment, and
    // id isn't read after it.
    m_current = entry == m_entries.end() ? "" : id;
    // The entry may be dereferenced only when m_current isn't empty; otherwise the lookup may have
    // ended at m_entries.end().
    m_puzzleInfo = m_current.empty() ? "please select a puzzle." : InfoOf(*entry->definition);
    if (m_current.empty())
        return;
    const auto progress = GameSave::PuzzleProgress().Find(m_current);
    for (const auto& step : entry->definition->steps)
    {
        // The size before the push is the index of this step, counted from 0. The saved progress
        // is searched for that number, and DrawContent shows it as "Step #0" and so on.
        const int number = static_cast<int>(m_steps.size());
        // The first value is what the step's logic gives now, the second what the save has
        // recorded, so a step may be saved and yet not hold.
        m_steps.push_back({PuzzleLogicExtension::ConditionMet(*step), progress && std::ranges::count(progress->step, number) > 0,
            ConditionsOf(step->conditions_and), ConditionsOf(step->conditions_or)});
    }
}

void PuzzleEditor::CompletePuzzle()
{
    PuzzleEdits::CompletePuzzle(m_current);
    // The completion marks and steps were worked out before the call and have to be built again.
    Refresh();
}

void PuzzleEditor::DrawContent()
{
    constexpr float listWidth = 250;
    // The found marks are set in Refresh, so a changed search has no effect without it.
    if (Controls::Field("Search", m_search))
        Refresh();
    Controls::SameLine();
    if (Controls::Button("Look again"))
        Refresh();
    Controls::SameLine();
    if (Controls::Button("Complete puzzle", !m_current.empty()))
        CompletePuzzle();
    {
        // The block ends the list's lifetime before the steps are placed beside it.
        const Controls::List list("Puzzles", {listWidth, 0});
        // Applied after the loop, so m_current stays the same while the rows are compared with it.
        std::string chosen;
        for (const PuzzleEditorEntry& entry : m_entries)
            if (const std::string& id = entry.definition->puzzleId;
                entry.found && Controls::Row(id, entry.completed ? Marked(entry.name, true) : entry.name, id == m_current))
                chosen = id;
        if (!chosen.empty())
            SetCurrent(chosen);
    }
    Controls::SameLine();
    const Controls::List steps("Steps");
    Controls::Text(m_puzzleInfo);
    for (size_t i = 0; i < m_steps.size(); ++i)
    {
        const PuzzleEditorStep& step = m_steps[i];
        Controls::Line();
        Controls::Text(fmt::format("<b>Step #{}</b> {}{}", i, Marked(step.completed ? "holds" : "doesn't hold", step.completed), step.saved ? ", saved" : ""));
        DrawConditions("All of", step.all, step.AndCompleted());
        DrawConditions("One of", step.any, step.OrCompleted());
    }
}
