/*
 * Splits the light into shares by the time of day, lets rain and volcano take their part, and
 * writes the result to the renderer's material. Update calls UpdateMaterial only when one of the
 * nine inputs differs from those last written; OnEnable does so without asking.
 */
#include "presentation/SkyMaterialSet.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Renderer.h"

REGISTER_COMPONENT(SkyMaterialSet);

std::span<const Field> SkyMaterialSet::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SkyMaterialSet, "rainAmount", rainAmount),
        FIELD(SkyMaterialSet, "timeOfDay", timeOfDay),
        FIELD(SkyMaterialSet, "volcanoAmount", volcanoAmount),
        FIELD(SkyMaterialSet, "waveCount", waveCount),
        FIELD(SkyMaterialSet, "waveIntensity", waveIntensity),
    };
    return fields;
}

void SkyMaterialSet::Update()
{
    if (CurrentInputs() != lastInputs)
        UpdateMaterial();
}

void SkyMaterialSet::UpdateMaterial()
{
    if (!meshRenderer)
        meshRenderer = Object().GetInChildren<Renderer>();
    if (!meshRenderer)
        return;
    const float clear = 1 - volcanoAmount;
    // At timeOfDay 0.05 night is 0.9 and sun 0.1; set becomes 0.5 - 0.1 = 0.4 and is taken from
    // night, leaving 0.5, so the three still add up to 1.
    night = std::abs(1 - 2 * timeOfDay);
    sun = std::max(1 - night, 0.0f);
    set = std::min(5 * sun, 1.0f) - sun;
    night -= set;
    rain = clear * std::max(rainAmount - night, 0.0f);
    sun = clear * std::max(sun - rain, 0.0f);
    set = clear * std::max(set - 0.5f * rain, 0.0f);
    night *= clear;

    if (!meshRenderer->material)
        meshRenderer->OwnMaterial();
    const std::pair<const char*, float> numbers[] = {
        {"_NightAmount", night},
        {"_RainAmount", rain},
        {"_SunAmount", sun},
        {"_SetAmount", set},
        {"_VolcanoAmount", volcanoAmount},
        {"_VolcanoDarkness", volcanoDarkness},
        {"_HorizontalOffset", horizontalOffset},
        {"_HorizontalSkew", horizontalSkew},
        {"_WaveCount", waveCount},
        {"_WaveIntensity", waveIntensity},
        {"_WaveOffset", waveOffset},
    };
    for (const auto& [name, value] : numbers)
        meshRenderer->material->numbers[name] = value;
    // Remembered only after a write: while no renderer is found, inputs unlike these keep Update
    // trying.
    lastInputs = CurrentInputs();
}
