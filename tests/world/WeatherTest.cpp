/*
 * Checks sky and weather against a clock that the tests control: time of day, season of snow, rain
 * spells, far objects that shift with the view, and waves. SetUp builds a small world whose object
 * names form the paths looked up later, then announces that the villagers are ready. Day time and
 * rain are derived from saved dates, so the helpers move those dates into the past instead of
 * letting time run. A frame of length 0 then brings the scene up to date.
 */
#include "world/MapEffectsController.h"
#include "world/OpenVillage.h"
#include "world/ParallaxController.h"
#include "world/ParallaxObject.h"

#include "engine/draw/ParticleSystem.h"
#include "foundation/events/VillageEvents.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/SkyMaterialSet.h"
#include "world/WaterShore.h"

namespace
{
class WeatherTest : public OpenVillage
{
protected:
    void SetUp() override
    {
        // A day in July has a snow amount of 0, so rain comes down as drops unless a test asks for
        // flakes.
        Time::UseManualClock(*DateTime::Parse("2026-07-15T12:00:00Z"));
        OpenVillage::SetUp();
        // A new village gets no rain, so the rain tests depend on this.
        GameSave::SetIsNewVillage(false);
        effects = Scenes::InstantiateFrom(Json::Parse(R"({"name":"World","children":[
            {"name":"MapEffects","children":[
                {"name":"RainParticles","components":[{"type":"ParticleSystem"}],"children":[{"name":"WaterSplash","components":[{"type":"ParticleSystem"}]}]},
                {"name":"SnowParticles","components":[{"type":"ParticleSystem"}]}]},
            {"name":"SunHolder","children":[{"name":"Sun"},{"name":"Moon"}]},
            {"name":"Weather","components":[{"type":"MapEffectsController"}]}]})"));
        EventManager::Game::OnVillagersReady();
    }
    static void SetVillageAge(double seconds) { GameSave::SetVillageStartedDate(GameSystem::GetVillageDateTime().AddSeconds(-seconds)); }
    static float Rate(const char* path) { return Scenes::FindObject(path)->Get<ParticleSystem>()->rate; }
    static void SetRain(float intensity, double length, double passed)
    {
        GameSave::SetIslandRainStartTimer(GameSystem::GetVillageDateTime().AddSeconds(-passed));
        GameSave::SetIslandRainFor(static_cast<float>(length));
        GameSave::SetIslandRainIntensity(intensity);
    }

    SceneObject* effects = nullptr;
};
}

TEST_F(WeatherTest, DayClockFollowsTheVillagesAge)
{
    // A day lasts 1200 seconds and the village starts 500 seconds into one, so age 1000 gives 1500
    // / 1200, of which the fraction 0.25 counts. The sun runs on an ellipse reaching 1024 sideways
    // and 512 up and down: at 0.9166667, or 330 degrees, x is -1024 * sin = 512 and y is -512 *
    // cos = -443.405.
    const struct
    {
        double age, time;
        float light;
        Vector2 sun;
    } rows[] = {{700, 0, 0, {0, -512}}, {1000, 0.25, 0.04375f, {-1024, 0}}, {1300, 0.5, 0.5f, {0, 512}}, {3000, 0.9166667, 1, {512, -443.405f}}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.age);
        SetVillageAge(row.age);
        EXPECT_NEAR(MapEffectsController::DayTime(), row.time, 1e-5);
        EXPECT_NEAR(MapEffectsController::DayTimeEffect(), row.light, 1e-5);
        Loop::Frame(0);
        EXPECT_NEAR(Distance(Vector2(Scenes::FindObject("SunHolder/Sun")->LocalPosition()), row.sun), 0, 0.01);
    }
    SetVillageAge(0);
    EXPECT_NEAR(MapEffectsController::DayTime(), 500 / 1200.0, 1e-5);
    // Ages 500 and 1700 fall at the same time of day, 0.8333, yet on the first day the effect is
    // lower there than on the second.
    SetVillageAge(500);
    EXPECT_LT(MapEffectsController::DayTimeEffect(), 0.8f) << "the first evening comes early";
    SetVillageAge(1200 + 500);
    EXPECT_GT(MapEffectsController::DayTimeEffect(), 0.95f);
}

TEST_F(WeatherTest, SnowFallsAroundTheColdestDay)
{
    // The amount falls evenly from 1 on 21 January to 0 at 64 days on either side. 22 February is
    // 32 days away, which gives 0.5; 15 December is 37 days away, which gives 27 / 64 = 0.4219.
    const struct
    {
        const char* date;
        float snow;
    } rows[] = {{"2026-01-21T01:00:00Z", 1}, {"2026-02-22T01:00:00Z", 0.5f}, {"2026-03-21T01:00:00Z", 0.0781f}, {"2026-07-15T00:00:00Z", 0}, {"2026-12-15T01:00:00Z", 0.4219f}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.date);
        Time::SetDeviceDate(*DateTime::Parse(row.date));
        EXPECT_NEAR(MapEffectsController::SnowAmount(), row.snow, 1e-3);
    }
}

TEST_F(WeatherTest, RainShowsAsDropsOrFlakes)
{
    // Halfway through its spell the rain has its full strength of 0.5. The expected rate of 30 is
    // 60 times that, and the hq setting below makes it ten times as high.
    SetRain(0.5f, 1200, 600);
    Wait(1.1);
    EXPECT_NEAR(MapEffectsController::RainAmount(), 0.5f, 1e-3);
    EXPECT_NEAR(Rate("MapEffects/RainParticles"), 30, 0.1);
    EXPECT_NEAR(Rate("MapEffects/RainParticles/WaterSplash"), 30, 0.1);
    EXPECT_EQ(Rate("MapEffects/SnowParticles"), 0);

    GameSave::Settings()->hq = true;
    Loop::Frame(0);
    EXPECT_NEAR(Rate("MapEffects/RainParticles"), 300, 0.5);

    MapEffectsController::SnowOnly = true;
    Loop::Frame(0);
    // The flag is static and would outlast this test, so it is put back right after the one frame
    // that needs it.
    MapEffectsController::SnowOnly = false;
    EXPECT_EQ(Rate("MapEffects/RainParticles"), 0);
    EXPECT_NEAR(Rate("MapEffects/SnowParticles"), 30, 0.1);

    // The volcano's cloud leaves less room for rain.
    MapEffectsController::SetVolcanoAmount(0.75f);
    // The cloud caps the amount at 1 - 0.75 = 0.25, which is below the 0.5 of the spell.
    EXPECT_EQ(MapEffectsController::RainAmount(), 0.25f);
}

TEST_F(WeatherTest, RainComesInSpells)
{
    // The draws that choose the spell, then its length and strength.
    const struct
    {
        // Neighbouring rows lie on either side of a boundary: a first draw of 9 or 10, a second of
        // 14 or 15, a third of 2 or 3 and a fourth of 6 or 7.
        std::initializer_list<double> draws;
        float length, intensity;
    } rows[] = {
        {{9, 2, 0.1}, 3600, 0.5f},
        {{10, 14, 0.1, 0.05}, 240, 0.15f},
        {{10, 15, 2, 1, 0}, 6000, 1},
        {{10, 15, 3, 6, 1}, 2400, 0},
        {{10, 15, 3, 7, 0.5}, 1800, 0},
    };
    for (const auto& row : rows)
    {
        Random::Script(row.draws);
        Island::TriggerIslandRain();
        EXPECT_FLOAT_EQ(GameSave::IslandRainFor(), row.length);
        EXPECT_FLOAT_EQ(GameSave::IslandRainIntensity(), row.intensity);
        EXPECT_LE(Random::ScriptedDraws(), 1u);
        Random::ClearScript();
    }

    // It swells to the middle and abates; then the next one begins.
    for (const auto& [passed, intensity] : {std::pair{0.0, 0.32f}, {300.0, 0.37657f}, {600.0, 0.4f}, {1199.9, 0.32f}})
    {
        // The strength is scaled by 0.8 + 0.2 * sin(pi * passed / length): at 300 of 1200 seconds
        // that is 0.4 * 0.94142 = 0.37657.
        SetRain(0.4f, 1200, passed);
        EXPECT_NEAR(Island::GetIslandRainIntensity(), intensity, 1e-4);
    }
    SetRain(0.4f, 1200, 1200);
    // The spell has just run out, so asking for the intensity starts another from these draws. The
    // value alone would not show it, because the old spell also ended at 0.32; the restarted timer
    // does.
    Random::Script({9, 0, 0});
    EXPECT_NEAR(Island::GetIslandRainIntensity(), 0.32f, 1e-4);
    EXPECT_LT(GameSave::CurrentIslandRainTime().TotalSeconds(), 1);

    GameSave::SetIsNewVillage(true);
    EXPECT_EQ(Island::GetIslandRainIntensity(), 0);
}

TEST_F(WeatherTest, WhatIsFarShiftsWithTheView)
{
    SceneObject* scene = Scenes::InstantiateFrom(Json::Parse(R"({"name":"Far","components":[{"type":"ParallaxController","camera":"Eye","centerDepth":"Plane","horizontalPerspective":-0.01,"verticalPerspective":-0.01}],
        "children":[{"name":"Eye"},{"name":"Plane"},
            {"name":"Cloud","position":[100,50,50],"components":[{"type":"ParallaxObject","ZOffset":-20,"minY":40}]}]})"));
    SceneObject* cloud = scene->FindChild("Cloud");
    SceneObject& alone = SceneObject::Create("Alone");
    alone.SetPosition({5, 5, 5});
    // There is no controller above this one, so it must stay where it is.
    alone.Add<ParallaxObject>();
    Loop::Frame(0);
    // At depth 50 a perspective of -0.01 makes a shift of one half: x goes from 100 to 50, and y
    // would go from 50 to 25 but is held at minY 40. ZOffset then turns z 50 into 30.
    EXPECT_EQ(cloud->Position(), Vector3(50, 40, 30)); // halfway to the view's middle, but not below its line
    scene->FindChild("Eye")->SetPosition({100, 50, 0});
    Loop::Frame(0);
    // The shift starts from the cloud's original place, where the eye now is in x and y. Reckoned
    // from its last place, x would come out at 75.
    EXPECT_EQ(cloud->Position(), Vector3(100, 50, 30));
    EXPECT_EQ(alone.Position(), Vector3(5, 5, 5));
}

TEST_F(WeatherTest, WavesLiftMostAtTheirLine)
{
    // Its box reaches from -25 to 25.
    WaterShore& shore = Place<WaterShore>("ocean", R"("waveSize":10,"waveForce":4)");
    shore.TriggerWave();
    // The line moves from -25 at 0 to 25 at 1, so at 0.5 it stands at 0. The force fades with the
    // root of the remaining share: 5 units away with a size of 10 leaves sqrt(1 - 0.5) of it, and
    // 10 units away nothing.
    EXPECT_NEAR(shore.GetForceForWave(0.5f, 0), 4, 1e-4);
    EXPECT_NEAR(shore.GetForceForWave(0.5f, 5), 4 * std::sqrt(0.5f), 1e-4);
    EXPECT_EQ(shore.GetForceForWave(0.5f, 10), 0);
    EXPECT_EQ(shore.GetForceForWave(0.5f, -30), 0);
    EXPECT_NEAR(shore.GetForceForWave(1, 25), 4, 1e-4);
}
