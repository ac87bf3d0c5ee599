/*
 * Starts the real game on a temporary data folder and hands a test the main menu as its starting
 * point. Time passes only through Frame, so tests move the game on with Until and Wait, and steer
 * the backend through the line pointer. TearDown ends the game first, then clears the settings,
 * bundles, assets and scenes that outlive it.
 */
#pragma once
#include "data/GameSettings.h"
#include "engine/app/App.h"
#include "engine/app/GameRun.h"
#include "engine/app/Preferences.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "foundation/AssetBundleManager.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameScreen.h"
#include "foundation/GameStart.h"
#include "foundation/GameSystem.h"
#include "foundation/TransitionScreen.h"
#include "services/backend/FaultyBackend.h"
#include "TemporaryFolder.h"

#include <gtest/gtest.h>

// The whole game with its real content, standing in the main menu; the line to its backend can fail.
class RunningGame : public testing::Test
{
protected:
    void SetUp() override
    {
        App::OpenContent(SOURCE_DIR "/content");
        BackendContent::Get() = BackendContent::Load(); // another test may have known other goods
        GameRun::Start(hearthfolk, folder.path);
        Preferences::SetInt("acceptedTerms", 1);
        line = &FaultyBackend::Wrap();
        ASSERT_TRUE(Until(IsInMenu));
    }
    void TearDown() override
    {
        GameRun::End(Frame);
        GameSettings::Reset();
        AssetBundleManager::UnloadAll();
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }

    static void Frame() { Loop::Frame(1.0 / 30); }
    // Looks before each frame, so a condition that already holds costs none. The seconds are game
    // time: 3 means at most 90 frames. The state after the very last frame is not looked at again.
    static bool Until(const std::function<bool()>& condition, double seconds = 30)
    {
        for (int frame = 0; frame < seconds * 30; ++frame)
        {
            if (condition())
                return true;
            Frame();
        }
        return false;
    }
    static void Wait(double seconds)
    {
        Until([] { return false; }, seconds);
    }
    // The fade has to be over as well; the menu can be the active screen while a transition still
    // runs.
    static bool IsInMenu()
    {
        const GameScreen* screen = GameSystem::ActiveGameControl();
        return screen && screen->GameScene() == GameScenes::MENU && !TransitionScreen::IsActive();
    }

    TemporaryFolder folder;
    FaultyBackend* line = nullptr;
};
