/*
 * Answers whether a dropped villager may take part in a quest. A failed check goes through Refuse,
 * which names the failure, sets the villager's thought and returns false, so it can end a
 * condition.
 */
#include "puzzles/QuestRules.h"

#include "data/ObjectProperties.h"
#include "villagers/Villager.h"

namespace
{
bool Refuse(Villager& villager, std::string& failure, const char* name, const char* thought)
{
    failure = name;
    villager.SetCurrentThought(thought, villager.Identifier());
    return false;
}
}

bool QuestRules::IsOfAge(const InteractiveObject& object, Villager* villager, std::string& failure)
{
    const ObjectProperties* row = object.GetProperties().get();
    if (!villager || !row)
        return true;
    // Both limits are allowed ages: with 18 and 50, 17 is too young, 18 and 50 pass, and 51 is too
    // old.
    if (villager->Age() < row->requirements->minAge)
        return Refuse(*villager, failure, "tooYoung", "eSayTooYoung");
    return villager->Age() <= row->requirements->maxAge || Refuse(*villager, failure, "tooOld", "eSayTooOld");
}

bool QuestRules::HasFreeHands(Villager* villager, std::string& failure)
{
    return !villager || !villager->IsPregnant() || Refuse(*villager, failure, "pregnant", "eSayCaringForBaby");
}
