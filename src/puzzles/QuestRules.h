#pragma once
#include "world/InteractiveObject.h"

class Villager;

// Checks that several quests make of who is dropped on them, in place of the designer row's whole list. Each names
// the failure and lets the villager think of the reason.
namespace QuestRules
{
bool IsOfAge(const InteractiveObject& object, Villager* villager, std::string& failure); // as the designer row says
bool HasFreeHands(Villager* villager, std::string& failure);                             // isn't pregnant
}
