// The sky of a survival village: its own weather, and northern lights.
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "survival/SurvivalEffects.h"
#include "world/IslandMirror.h"
#include "world/MapEffectsController.h"

// ---- Weather

void AfflictionController::SetWeather(float intensity, const Colour& clouds, bool set)
{
    if (!s_instance)
        return;
    s_instance->m_rainIntensity = intensity;
    s_instance->m_cloudColor = clouds;
    // The exchange stores the new state and yields the old one. The clouds turn black only when an
    // override that was on is switched off; switching off twice leaves them alone.
    if (std::exchange(s_instance->m_weatherOverride, set) && !set)
        MapEffectsController::SetCloudAfflictionColor(Colour::Black());
}

bool AfflictionController::GetWeatherIntensityOverride(float& intensity)
{
    const bool isSet = s_instance && s_instance->m_weatherOverride;
    // The intensity is written in either case, as 0 without an override, so the caller never reads
    // an old value.
    intensity = isSet ? s_instance->m_rainIntensity : 0;
    return isSet;
}

void AfflictionController::UpdateCloudColorOverride()
{
    if (s_instance && s_instance->m_weatherOverride)
        MapEffectsController::SetCloudAfflictionColor(s_instance->m_cloudColor);
}

WeatherEffect* AfflictionController::GetDefaultWeather() const
{
    if (m_startingState)
        for (const auto& effect : m_startingState->startingEffects)
            if (auto* weather = dynamic_cast<WeatherEffect*>(effect.get()))
                return weather;
    return nullptr;
}

bool AfflictionController::ThereIsWeatherActive() const
{
    const BaseAffliction* running = ActiveAffliction();
    // Looks only at the running affliction's effects, not at the starting ones that
    // GetDefaultWeather searches.
    return running && std::ranges::any_of(running->Effects(), [](const auto& effect) { return effect->id == "WeatherEffect"; });
}

void AfflictionController::SetAurora(bool set)
{
    if (s_instance)
        for (const Ref<SceneObject>& light : s_instance->auroras)
            SetShown(light, set);
}

// ---- Named places

const Vector2* AfflictionController::PlanPoint(const std::string& name)
{
    // The table lives as long as the program, so pointers into it stay valid. Names must match
    // exactly, including upper and lower case.
    static const std::map<std::string, Vector2> places{{"Sea", {1090, 234}}, {"Forest", {820, 1800}}, {"towncenter", {1010, 1060}}};
    const auto found = places.find(name);
    return found == places.end() ? nullptr : &found->second;
}

// Plans are written for the island; who is put somewhere stands on its mirror image.
Vector3 AfflictionController::Location(const std::string& name)
{
    const Vector2* place = PlanPoint(name);
    if (!place)
        return {};
    // Only x is mirrored. PlanPoint itself gives the unmirrored place, and an unknown name ends at
    // the zero point above.
    return {IslandMirror::PlacedAt(place->x), place->y, 0};
}
