#pragma once
#include "persistence/PossessionRecords.h"
#include "persistence/SaveObjectList.h"

#include <string>
#include <vector>

// What is being mixed, which recipes were tried, and what was found and not looked at.
namespace GameSave
{
// All of them, beginning with an attempt's first ingredient; or two that are anywhere in one attempt.
bool HasAttemptedCrafting(const std::vector<std::string>& items);
bool HasAttemptedCrafting(const std::string& item1, const std::string& item2);
void SetCraftingAttempt(const std::vector<std::string>& items);
void SetCraftingAttempt(const std::string& item1, const std::string& item2);
void RemoveCraftingAttempt(const std::string& item1, const std::string& item2);
void RemoveCraftingAttemptForTechLevel(int level);
SaveList<std::string>& CraftingAttempts();
void AddUnviewedCollectible(const std::string& itemId);
void RemoveUnviewedCollectible(const std::string& itemId);
bool IsUnviewedCollectible(const std::string& itemId);
int NumUnviewedCollectibles();
SaveList<std::string>& UnviewedCollectible();
SaveObjectList<CraftingProgress, int>& CraftingInProgress();
}
