#pragma once
#include "engine/core/Component.h"

#include <array>

class Renderer;

// Tells the shader of a sky or a sea how much of its light is day, sunset, night and rain, and how its
// waves lie. Writes the numbers only when an input has changed. The renderer stands on the same object
// or below it.
class SkyMaterialSet : public Component
{
public:
    // ---- Inputs
    float rainAmount = 0;
    float timeOfDay = 0; // 0 and 1 are midnight
    float volcanoAmount = 0;
    float volcanoDarkness = 0;
    float horizontalOffset = 0; // in widths of the picture
    float horizontalSkew = 0;
    float waveCount = 0;
    float waveIntensity = 0;
    float waveOffset = 0;

    // ---- Shares of the light; together 1 under a clear sky
    float ActualNight() const { return night; }
    float ActualDay() const { return sun; }
    float ActualSunset() const { return set; }
    float ActualRain() const { return rain; }

    void UpdateMaterial();

    void OnEnable() override { UpdateMaterial(); }
    void Update() override;
    static std::span<const Field> Fields();

private:
    using Inputs = std::array<float, 9>;
    Inputs CurrentInputs() const
    {
        return {rainAmount, timeOfDay, volcanoAmount, volcanoDarkness, horizontalOffset, horizontalSkew, waveCount, waveIntensity, waveOffset};
    }

    Ref<Renderer> meshRenderer;
    Inputs lastInputs{};
    float night = 0, sun = 0, set = 0, rain = 0;
};
