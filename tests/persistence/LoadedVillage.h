#pragma once
#include "foundation/RunningGame.h"
#include "persistence/GameSaveVillages.h"

// The whole game in its main menu, and the records of a new village, which can be read and changed without its island.
class LoadedVillage : public RunningGame
{
protected:
    void SetUp() override
    {
        RunningGame::SetUp();
        bool isLoaded = false;
        GameSave::LoadCustomGame("", [&isLoaded](auto&&...) { isLoaded = true; });
        ASSERT_TRUE(Until([&isLoaded] { return isLoaded; }));
        Wait(2); // for what the start still has to do
    }
};
