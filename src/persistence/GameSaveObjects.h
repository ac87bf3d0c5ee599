/*
 * Declares access to the saved interactive objects, held by string key, and a hut check.
 */
#pragma once
#include "persistence/InteractiveObjectSave.h"
#include "persistence/SaveObjectDictionary.h"

#include <string>

// The records of its objects.
namespace GameSave
{
SaveObjectDictionary<std::string, InteractiveObjectSave>& InteractiveObjects();
bool HutCompleted(const std::string& hutId);
}
