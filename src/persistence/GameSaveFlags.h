#pragma once
#include "persistence/SaveObjectList.h"

#include <string>

// What happened once in a village.
namespace GameSave
{
void TriggerOnce(const std::string& trigger);
bool HasTriggeredOnce(const std::string& trigger);
SaveList<std::string>& TriggerOnces();
}
