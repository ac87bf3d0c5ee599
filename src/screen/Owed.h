#pragma once
#include "persistence/OwedRecords.h"

// Tells what the village is owed. It comes at the next visit when the game is closed or killed meanwhile, or the player
// leaves for the menu. Who tells something without delay uses the records alone.
class Owed : public OwedRecords
{
public:
    // Writes it down and tells it as soon as the stage is free. The kind is a row of the table in Owed.cpp.
    static void Promise(const std::string& kind, const std::string& what);
    static void TellAll(); // to who has come back
};
