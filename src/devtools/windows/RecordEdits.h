#pragma once
#include "engine/time/DateTime.h"

#include <memory>
#include <string>
#include <string_view>

struct InteractiveObjectSave;

// How developers' windows change what the village keeps of its objects: always through the saved record, and the
// object on the island shows it at once.
namespace RecordEdits
{
std::shared_ptr<InteractiveObjectSave> Create(std::string_view type);
void Store(const InteractiveObjectSave& record);

// Brings the objects of a puzzle as far as its solution leaves them; nothing for a puzzle that has no line in the
// table. Whether the puzzle is solved the game finds out by itself.
void CompletePuzzle(std::string_view puzzle);
void CompleteChapter1();

// The edits whose word or kind of record doesn't exist, for the tests.
std::string Faults();
}
