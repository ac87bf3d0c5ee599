#pragma once
#include "persistence/PuzzleProgressSave.h"

#include <string>

// How far its riddles are.
namespace GameSave
{
PuzzleProgressSave& PuzzleProgress();
void CheckPuzzleProgress();
bool CheckPuzzleActive(const std::string& id);
bool CheckPuzzleAlreadyDone(const std::string& id);
bool CheckPuzzleAlreadyAwarded(const std::string& id);
bool MainHasSolved(const std::string& id); // the main village, also while it isn't open
bool CheckPuzzleChapterDone(int chapter);
int CheckPuzzleLeftForChapter(int chapter);
int CheckPuzzleToBeAwardedCount();
void AwardPuzzle(const std::string& id);
void ClearPuzzles();
}
