/*
 * Gives the account's lessons as the whole list, as one record by its id, or as a plain answer
 * whether it is done.
 */
#pragma once
#include "persistence/AccountRecords.h"
#include "persistence/SaveObjectList.h"

#include <memory>
#include <string>

// Lessons.
namespace GameSave
{
SaveObjectList<TutorialSave, std::string>& Tutorials();
std::shared_ptr<TutorialSave> GetTutorial(const std::string& id);
bool TutorialCompleted(const std::string& id);
}
