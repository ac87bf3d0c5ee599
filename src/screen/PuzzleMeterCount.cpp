/*
 * Shows how many puzzles wait for their award, and hides the badge at zero. Finished and awarded
 * puzzles, as well as enabling, lead to Refresh.
 */
#include "screen/PuzzleMeterCount.h"

#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/PuzzleEvents.h"
#include "persistence/GameSavePuzzles.h"

REGISTER_COMPONENT(PuzzleMeterCount);

std::span<const Field> PuzzleMeterCount::Fields()
{
    static constexpr Field fields[] = {FIELD(PuzzleMeterCount, "count", m_count), FIELD(PuzzleMeterCount, "holder", m_holder)};
    return fields;
}

void PuzzleMeterCount::Awake()
{
    EventManager::Game::PuzzleFinished.Subscribe(this, &PuzzleMeterCount::Refresh);
    EventManager::Game::PuzzleAwarded.Subscribe(this, &PuzzleMeterCount::Refresh);
}

void PuzzleMeterCount::Refresh(const std::string&)
{
    // Counted afresh each time, so the puzzle's name isn't needed and a repeated event does no
    // harm.
    const int waiting = GameSave::CheckPuzzleToBeAwardedCount();
    // At zero the label keeps its old number, as the holder is hidden then.
    if (m_count && waiting > 0)
        m_count->SetText(std::to_string(waiting));
    SetShown(m_holder, waiting > 0);
}
