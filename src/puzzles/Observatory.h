#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

// Where the village studies the sky. While there is none, nobody works there.
class Observatory : public InteractiveObject
{
public:
    bool GetFinished() const { return false; }
    TreeTrunkState GetTreeTrunkState() const { return TreeTrunkState::normal; }
};
