/*
 * Gives a test the game's content and an empty canvas, and afterwards clears the assets, the scene
 * source and the templates, which would otherwise outlast it.
 */
#pragma once
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/ui/Canvas.h"

#include <gtest/gtest.h>

// A canvas with the real content behind it.
class InterfaceTest : public testing::Test
{
protected:
    void SetUp() override
    {
        App::OpenContent(SOURCE_DIR "/content");
        canvas = &SceneObject::Create("Canvas").Add<Canvas>().Object();
    }
    void TearDown() override
    {
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }
    static void Wait(double seconds)
    {
        constexpr double frame = 0.05;
        // Half a frame of slack absorbs rounding in the sum: 0.1 gives exactly two frames.
        for (double passed = 0; passed < seconds - frame / 2; passed += frame)
            Loop::Frame(frame);
    }

    SceneObject* canvas = nullptr;
};
