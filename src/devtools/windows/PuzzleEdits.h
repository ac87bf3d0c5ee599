#pragma once
#include "world/RecordEdits.h"

// What developers' windows can finish at once.
namespace PuzzleEdits
{
// Brings the objects of a puzzle as far as its solution leaves them; nothing for a puzzle that has no line in the
// table. Whether the puzzle is solved the game finds out by itself.
void CompletePuzzle(std::string_view puzzle);
void CompleteChapter1();

// The edits whose word or kind of record doesn't exist, for the tests.
std::string Faults();
}
