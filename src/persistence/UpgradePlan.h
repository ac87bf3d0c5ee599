#pragma once
#include "persistence/SaveValue.h"

// What an upgrade changes takes several requests to save. A kill between two of them would leave a
// mixture of old and new that can't be upgraded again, so the first request also carries the whole plan;
// the next start carries out what is missing.
namespace UpgradePlan
{
void Save(const SaveData& before, const SaveData& after);
// Brings the loaded data to where a killed upgrade was going. True when something was missing.
bool Finish(SaveData& data);
}
