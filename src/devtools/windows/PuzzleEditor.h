#pragma once
#include "devtools/toolkit/FloatingWindow.h"

#include <memory>

struct PuzzleLogicDefinition;
struct PuzzleLogicStatement;

// The island's puzzles: what each of their steps asks for, and whether that holds. What it shows is as it was when
// the window opened or the puzzle was chosen.
class PuzzleEditor final : public Scopix::FloatingWindow
{
public:
    struct PuzzleEditorEntry
    {
        std::shared_ptr<const PuzzleLogicDefinition> definition;
        std::string name;
        bool completed = false;
        bool found = true; // by the search
    };
    struct Condition
    {
        std::string text;
        bool completed = false;
    };
    struct PuzzleEditorStep
    {
        bool completed = false; // holds now
        bool saved = false;     // the village remembers it
        std::vector<Condition> all, any;
        bool AndCompleted() const; // false where there is none
        bool OrCompleted() const;
    };

    void Refresh();
    void SetCurrent(const std::string& id);
    void CompletePuzzle();
    const std::vector<PuzzleEditorEntry>& Entries() const { return m_entries; }
    const std::vector<PuzzleEditorStep>& Steps() const { return m_steps; }
    const std::string& PuzzleInfo() const { return m_puzzleInfo; }

    static std::string TextOf(const PuzzleLogicStatement& statement);

protected:
    void HandleOpening() override { Refresh(); }
    void DrawContent() override;

private:
    std::vector<PuzzleEditorEntry> m_entries;
    std::string m_current; // empty: none
    std::vector<PuzzleEditorStep> m_steps;
    std::string m_puzzleInfo;
    std::string m_search;
};
