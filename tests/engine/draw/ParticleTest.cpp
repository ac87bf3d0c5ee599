/*
 * Particle systems run through frames of a thirtieth of a second, and their live particles are
 * counted. The expected numbers follow from rate, burst and life. The tests tell apart switching
 * emission off, stopping, and the end of a system with its children, and see that the game's
 * random numbers stay untouched.
 */
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/draw/ParticleSystem.h"

#include <gtest/gtest.h>

namespace
{
ParticleSystem& Make(float rate, int burst, float life, SceneObject* parent = nullptr)
{
    SceneObject& object = SceneObject::Create("Effect", parent);
    // Switched off while rate, burst and life are set, so that the system does not start with its
    // defaults. Equal ends of the range give each particle the same life.
    object.SetActive(false);
    auto& system = object.Add<ParticleSystem>();
    system.rate = rate;
    system.burst = burst;
    system.life = {life, life};
    object.SetActive(true);
    return system;
}

void Pass(float seconds)
{
    // Rounded, as a product just under a whole number would otherwise lose a frame.
    for (int i = 0; i < static_cast<int>(std::lround(seconds * 30)); ++i)
        Loop::Frame(1 / 30.0);
}
}

TEST(Particles, LiveAsLongAsTheirLifeAndDrawNothingFromTheGame)
{
    // One scripted value is laid out and must still be there at the end.
    Random::Script(0.25);
    ParticleSystem& rain = Make(60, 0, 0.5f);
    Pass(2);
    // 60 a second, each living 0.5 seconds, make 30.
    EXPECT_NEAR(rain.LiveCount(), 30, 1) << "after two seconds without a look";
    EXPECT_TRUE(rain.IsAlive(false));
    rain.SetEmits(false);
    Pass(0.6f);
    EXPECT_EQ(rain.LiveCount(), 0u);
    EXPECT_TRUE(rain.IsAlive(false)) << "emission is only switched off, the system still plays";
    rain.SetEmits(true);
    Pass(0.2f);
    rain.StopEmitting();
    EXPECT_GT(rain.LiveCount(), 0u) << "what is alive lives on";
    Pass(0.6f);
    EXPECT_FALSE(rain.IsAlive(false));
    EXPECT_EQ(Random::ScriptedDraws(), 1u);
    Random::ClearScript();
}

TEST(Particles, ABurstEndsByItselfWithAllBelow)
{
    ParticleSystem& splash = Make(0, 20, 0.3f);
    ParticleSystem& drops = Make(0, 5, 0.8f, &splash.Object());
    splash.loops = drops.loops = false;
    splash.duration = drops.duration = 0;
    // Starts the child too. After 0.5 seconds the splash, living 0.3, is gone, while the drops,
    // living 0.8, keep IsAlive(true) true until they end.
    splash.Play(true);
    EXPECT_TRUE(splash.IsAlive(true)) << "an effect that ends before it began never shows";
    Pass(0.1f);
    EXPECT_EQ(splash.LiveCount(), 20u);
    EXPECT_EQ(drops.LiveCount(), 5u);
    Pass(0.4f);
    EXPECT_FALSE(splash.IsAlive(false));
    EXPECT_TRUE(splash.IsAlive(true));
    Pass(0.5f);
    EXPECT_FALSE(splash.IsAlive(true));
}

TEST(Particles, AdvanceFillsTheAirAtOnce)
{
    ParticleSystem& glow = Make(10, 0, 2);
    glow.Advance(5);
    EXPECT_NEAR(glow.LiveCount(), 20, 1);
    // A cap below the 10 x 2 = 20 that would live otherwise. Clear empties the air first, so the
    // count comes from the second Advance.
    glow.most = 5;
    glow.Clear();
    glow.Advance(5);
    EXPECT_EQ(glow.LiveCount(), 5u);
}
