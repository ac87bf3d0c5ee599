// The island's weather comes in spells: rain, drizzle, a storm, a drought, or simply sun.
#include "world/Island.h"

#include "data/GameSettings.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveVillages.h"
#include "survival/AfflictionController.h"

namespace
{
constexpr float islandDay = 1200; // seconds

// The designer's numbers. Times count in island days; what is random comes on top.
struct Spell
{
    const int* chance; // per cent; none: whatever is left
    const float* time;
    const float* timeRand;
    const float* intensity = nullptr; // none: dry
    const float* intensityRand = nullptr;
};
using Setting = GameSettings;
// Each has its own draw, until one takes place.
constexpr Spell spells[] = {
    {&Setting::IslandRainChance, &Setting::IslandRainTime, &Setting::IslandRainTimeRand, &Setting::IslandRainIntensity, &Setting::IslandRainIntensityRand},
    {&Setting::IslandLightRainChance, &Setting::IslandLightRainTime, &Setting::IslandLightRainTimeRand, &Setting::IslandLightRainIntensity,
        &Setting::IslandLightRainIntensityRand},
    {&Setting::IslandRainStormChance, &Setting::IslandStormTime, &Setting::IslandStormTimeRand, &Setting::IslandStormIntensity, &Setting::IslandStormIntensityRand},
    {&Setting::IslandDroughtChance, &Setting::IslandDroughtTime, &Setting::IslandDroughtTimeRand},
    {nullptr, &Setting::IslandSunnyTime, &Setting::IslandSunnyTimeRand},
};
}

float Island::GetIslandRainIntensity()
{
    if (GameSave::IsNewVillage())
        return 0;
    if (float intensity = 0; AfflictionController::GetWeatherIntensityOverride(intensity))
    {
        AfflictionController::UpdateCloudColorOverride();
        return intensity;
    }
    if (!GameSave::IslandRainStartTimer().IsSet())
        TriggerIslandRain();
    double time = GameSave::CurrentIslandRainTime().TotalSeconds();
    if (GameSave::IslandRainFor() <= time)
    {
        TriggerIslandRain();
        time = GameSave::CurrentIslandRainTime().TotalSeconds();
    }
    const float intensity = GameSave::IslandRainIntensity();
    if (intensity <= 0)
        return 0;
    // It swells to the middle of the spell and abates again.
    return intensity * static_cast<float>(0.8 + 0.2 * std::sin(std::numbers::pi * time / GameSave::IslandRainFor()));
}

void Island::TriggerIslandRain()
{
    const Spell* spell = spells;
    while (spell->chance && RandomController::GetInt(100, 0) >= *spell->chance)
        ++spell;
    const float time = *spell->time + RandomController::GetFloat(*spell->timeRand, 0);
    const float intensity = spell->intensity ? *spell->intensity + RandomController::GetFloat(*spell->intensityRand, 0) : 0;
    GameSave::SetIslandRainStartTimer(GameSystem::GetVillageDateTime());
    GameSave::SetIslandRainFor(time * islandDay);
    GameSave::SetIslandRainIntensity(intensity);
}
