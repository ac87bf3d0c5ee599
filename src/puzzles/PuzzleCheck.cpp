// Moves the puzzles of the present chapter on, and tells what has changed.
#include "data/DataStorage.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/PuzzleProgressSave.h"
#include "persistence/SaveReading.h"
#include "puzzles/PuzzleLogicExtension.h"

// Compares each puzzle of the present chapter with the island's state and records what is new.
// Changes are gathered in three lists and announced after the loop, once the progress has been
// sent to the save.
void PuzzleProgressSave::CheckPuzzles()
{
    std::vector<std::string> started, finished;
    std::vector<std::pair<std::string, int>> updated;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
    {
        const std::string& id = puzzle->puzzleId;
        std::shared_ptr<PuzzleProgress> progress = Find(id);
        if (puzzle->chapter != GameSave::IslandGeneric().chapter || (progress && progress->fi))
            continue;
        const float share = PuzzleLogicExtension::GetProgress(*puzzle);
        // A puzzle that jumps from nothing to complete gets its entry and its finish in one pass;
        // it is listed as finished but not as started.
        if (share >= 1)
        {
            if (!progress)
                progress = d[id] = PuzzleProgress::Start();
            progress->Finish();
            finished.push_back(id);
        }
        else if (share > 0 && !(progress && progress->st))
        {
            progress = d[id] = PuzzleProgress::Start();
            started.push_back(id);
        }
        // Without a progress entry no step is looked at. A puzzle finished just above still has
        // its remaining steps recorded here, since the next check skips it.
        for (size_t i = 0; progress && i < puzzle->steps.size(); ++i)
        {
            const int number = static_cast<int>(i);
            const bool isKnown = std::find(progress->step.begin(), progress->step.end(), number) != progress->step.end();
            if (isKnown || !PuzzleLogicExtension::ConditionMet(*puzzle->steps[i]))
                continue;
            progress->SetStep(number);
            updated.emplace_back(id, number);
        }
    }
    if (started.empty() && finished.empty() && updated.empty())
        return;
    // Without changes this isn't reached, so an idle check neither saves nor sends events. Steps
    // are announced first, then starts, then finishes.
    SendToSave(VillageInPlay::prefix);
    for (const auto& [id, step] : updated)
        EventManager::Game::OnPuzzleUpdated(id, step);
    for (const std::string& id : started)
        EventManager::Game::OnPuzzleStarted(id);
    for (const std::string& id : finished)
        EventManager::Game::OnPuzzleFinished(id);
}
