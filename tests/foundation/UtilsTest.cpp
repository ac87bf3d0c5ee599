/*
 * Pins down the small helpers for texts, numbers, curves, chance and metadata by worked examples.
 * Localisation, mounted assets and the random generator are shared by the process, so tests fill,
 * seed or script them first, and the texts and the mount are removed again.
 */
#include "engine/assets/Assets.h"
#include "engine/text/Localisation.h"
#include "foundation/Mathfx.h"
#include "foundation/Metadata.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"

TEST(Utils, TextsWithReplacements)
{
    Localisation::Clear();
    // In the timers [0] stands for seconds, [1] for minutes, [2] for hours and [3] for days. The
    // escaped \n in the last text becomes a real line break.
    Localisation::Import("Timer_Days,[3]d [2]:[1]:[0]\nTimer_Minutes,[1]:[0]\nLevel,Level [0] of [1]\nBreak,one\\ntwo\n");
    // 93784 is 86400 + 2 * 3600 + 3 * 60 + 4.
    EXPECT_EQ(Utils::SecondsToString(93784), "1d 02:03:04");
    EXPECT_EQ(Utils::SecondsToMinutesString(3725), "62:05");
    // Negative time counts as zero, and without days or hours the shorter text is used.
    EXPECT_EQ(Utils::SecondsToString(-5), "0:00");
    // Replacements run one after the other over the whole text: [0] becomes "[1]", then both [1]
    // become "5".
    EXPECT_EQ(Utils::Localize("Level", {"[1]", "5"}), "Level 5 of 5");
    // A blank at the end is ignored when the key is looked up, but an unknown key comes back
    // unchanged, blank included.
    EXPECT_EQ(Utils::Localize("ab "), "ab ");
    EXPECT_EQ(Utils::Localize("Break "), "one\ntwo");
    EXPECT_EQ(Utils::TryLocalize("nothing", "else"), "else");
    Localisation::Clear();
}

TEST(Utils, NumbersAndNames)
{
    EXPECT_EQ(Utils::NumberFormat(-2500), "-2,500");
    EXPECT_EQ(Utils::NumberFormat(1234567), "1,234,567");
    EXPECT_EQ(Utils::NumberFormat(999), "999");
    EXPECT_EQ(Utils::IntToRomanNumerals(1994), "MCMXCIV");
    // Half of 255 is cut to 127, hence 7F, and the alpha is left out. Metadata below rounds the
    // same value to 80.
    EXPECT_EQ(Utils::ToRGBHex({1, 0.5f, 0, 0.2f}), "#FF7F00");
    // The list of words is part of the content, so it has to be mounted first.
    Assets::Mount(SOURCE_DIR "/content");
    EXPECT_TRUE(Utils::PossiblyContainsBadWords("S h iii t"));
    EXPECT_FALSE(Utils::PossiblyContainsBadWords("Moana"));
    Assets::Unmount(SOURCE_DIR "/content");
}

TEST(Utils, Curves)
{
    EXPECT_FLOAT_EQ(Utils::Smooth01(0.25f), 0.0625f);
    EXPECT_NEAR(Utils::Spring01(0.71f), 1.032f, 0.001f);
    EXPECT_NEAR(Utils::Spring01(1), 1, 0.01f);
    EXPECT_FLOAT_EQ(Utils::PolarizedLinearProximity(-0.5f), -0.5f);
    EXPECT_FLOAT_EQ(Utils::ZAngle({1, 0, 0}), -90);
    EXPECT_EQ(Utils::Swing({0, 0}, {2, 0}, 1, 0.5f), (Vector2{1, 0.5f}));
    // The range runs from 170 across 180 to -170, so 0 lies outside and is moved to its start.
    EXPECT_FLOAT_EQ(Mathfx::ClampAngle(0, 170, -170), 170);
    // From 10 to 350 it is 340 forwards but only 20 backwards.
    EXPECT_FLOAT_EQ(Mathfx::ShortestAngle(10, 350), -20);
    EXPECT_FLOAT_EQ(Mathfx::MyBerp(0, 10, 0.125f), 5.625f);
    EXPECT_EQ(Mathfx::Repeat(-1, 5), 4);
}

TEST(RandomController, DrawsAndPicks)
{
    Random::Seed(7);
    const int next = RandomController::GetInt(1000);
    // The same seed again, to show that the draw from an empty range leaves the sequence
    // untouched.
    Random::Seed(7);
    EXPECT_EQ(RandomController::GetInt(4, 4), 4); // takes nothing from the generator
    EXPECT_EQ(RandomController::GetInt(1000), next);
    for (int i = 0; i < 200; ++i)
    {
        const int draw = RandomController::GetInt(3, 7);
        // The upper bound is excluded.
        EXPECT_TRUE(draw >= 3 && draw <= 6);
        EXPECT_EQ(RandomExtensions::GetRandomWeighted(std::vector{1, 2, 3}, std::vector{0.0f, 5.0f, 0.0f}), 2);
    }
    // With no weight at all the first one is taken.
    EXPECT_EQ(RandomExtensions::GetRandomWeighted(std::vector{1, 2}, std::vector{0, 0}), 1);
    // Five are asked for, but only three different numbers exist below 3.
    std::vector<int> unique = RandomController::GetRandomUniqueNumbers(3, 5);
    std::sort(unique.begin(), unique.end());
    EXPECT_EQ(unique, (std::vector{0, 1, 2}));
    // The scripted values are handed out in order. A draw equal to the given chance still counts
    // as true.
    Random::Script({2, 0.25});
    EXPECT_EQ(RandomController::GetInt(100), 2);
    EXPECT_TRUE(RandomController::GetBool(0.25f));
    // Nothing is left to choose from, so the default value comes back.
    EXPECT_EQ(RandomExtensions::GetRandomNot(std::vector{4}, std::vector{4}), 0);
}

TEST(Metadata, RoundTrip)
{
    Metadata bag;
    bag.SetKey("speed", 2.0f);
    bag.SetKey("tint", Colour{1, 0.5f, 0, 1});
    // Setting a key again replaces its value in place, so "speed" stays first in the text and
    // appears once.
    bag.SetKey("speed", 0.5f);
    const std::string text = ToJson(bag).Dump();
    EXPECT_EQ(text, R"({"m_values":{"list":[{"key":"speed","item":{"Item":"0.5","Type":2}},)"
                    R"({"key":"tint","item":{"Item":"#FF8000FF","Type":4}}]}})");
    const Metadata read = FromJson<Metadata>(Json::Parse(text));
    EXPECT_FLOAT_EQ(read.GetValue("speed")->GetFloat(), 0.5f);
    // Asking a colour for a number gives 0 rather than an error.
    EXPECT_EQ(read.GetValue("tint")->GetInt(), 0);
    EXPECT_EQ(read.GetValue("none"), nullptr);
}
