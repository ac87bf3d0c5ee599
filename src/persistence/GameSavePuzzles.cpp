// How far the village's riddles are.
#include "data/DataStorage.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"
#include "persistence/Windows.h"
#include "puzzles/PuzzleLogicDefinition.h"

// Without an open village this belongs to an empty group that the next such call destroys, so the
// reference mustn't be kept.
PuzzleProgressSave& GameSave::PuzzleProgress() { return Village().puzzleProgressSave; }

void GameSave::CheckPuzzleProgress()
{
    if (HasVillage() && !VillageInPlay::IsSurvival())
        PuzzleProgress().CheckPuzzles();
}

// An id without a record answers false here and in the two checks below.
bool GameSave::CheckPuzzleActive(const std::string& id)
{
    const auto progress = PuzzleProgress().Find(id);
    return progress && progress->st && !progress->fi;
}

bool GameSave::CheckPuzzleAlreadyDone(const std::string& id)
{
    const auto progress = PuzzleProgress().Find(id);
    return progress && progress->fi;
}

bool GameSave::CheckPuzzleAlreadyAwarded(const std::string& id)
{
    const auto progress = PuzzleProgress().Find(id);
    return progress && progress->r;
}

// Reads the last text under the key without a prefix, which is the main village's, because
// PuzzleProgress() follows the open village.
bool GameSave::MainHasSolved(const std::string& id)
{
    const Json saved = Json::TryParse(SaveController::LastText("puzzleProgress"));
    return saved["d"][id]["fi"].AsBool();
}

// HasVillage is asked here because the count below is 0 without a village, which would read as
// done. A chapter without puzzles counts as done.
bool GameSave::CheckPuzzleChapterDone(int chapter) { return HasVillage() && CheckPuzzleLeftForChapter(chapter) == 0; }

// Counts from the definitions, so a puzzle without a record is still left: of three, with one done
// and one never recorded, 2 remain.
int GameSave::CheckPuzzleLeftForChapter(int chapter)
{
    int left = 0;
    if (HasVillage())
        for (const auto& puzzle : DataStorage::PuzzleSteps())
            if (puzzle->chapter == chapter && !CheckPuzzleAlreadyDone(puzzle->puzzleId))
                ++left;
    return left;
}

int GameSave::CheckPuzzleToBeAwardedCount()
{
    int count = 0;
    for (const auto& [id, progress] : PuzzleProgress().d)
        if (progress->fi && !progress->r)
            ++count;
    return count;
}

void GameSave::AwardPuzzle(const std::string& id)
{
    const auto progress = PuzzleProgress().Find(id);
    const auto puzzle = DataStorage::GetPuzzleSteps(id);
    if (!HasVillage() || !progress || !puzzle || !progress->fi || progress->r)
        return;
    // Set before the gain and the event, so a nested call for the same id stops at the check
    // above.
    progress->r = true;
    GainCurrency("LS", puzzle->lavastones, id + "_puzzle_completed");
    AnalyticSystem::VirtualCurrencyGiven("LS", puzzle->lavastones);
    // The gain is already made and doesn't depend on the ad. The amount is copied into the
    // callback, which may run after this method has returned.
    VoskoAdSystem::PlayAdPassive("ADC008", [lavastones = puzzle->lavastones](bool) { Windows::showReward(lavastones, 0, 0); });
    PuzzleProgress().SendToSave(VillageInPlay::prefix);
    EventManager::Game::OnPuzzleAwarded(id);
}

// Marks all records as awarded, unfinished ones too, without paying anything; AwardPuzzle refuses
// them from then on.
void GameSave::ClearPuzzles()
{
    if (!HasVillage())
        return;
    for (const auto& [id, progress] : PuzzleProgress().d)
        progress->r = true;
    PuzzleProgress().SendToSave(VillageInPlay::prefix);
}
