#pragma once
#include <string>

// The island of a scenario that begins later in the story: every object as the first chapters leave it.
namespace PreparedIsland
{
void CompleteChapters(int last); // 1 or 2

// The rows whose word or kind of record doesn't exist, for the tests.
std::string Faults();
}
