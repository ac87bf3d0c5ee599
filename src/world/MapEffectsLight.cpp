// Sun, moon, and the sun's rays through the clouds.
#include "world/MapEffectsController.h"

#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/SunShafts.h"
#include "foundation/LayoutUtils.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SkyMaterialSet.h"
#include "survival/AfflictionController.h"
#include "world/CameraController.h"

namespace
{
constexpr float pi = std::numbers::pi_v<float>;
constexpr Vector2 skyPath{1024, 512}; // half the width and height of the way of sun and moon
constexpr float gleamsFrom = 140;     // where the horizon is below them
constexpr float gleamsFully = 80;
constexpr float horizonHeight = 1300; // from here on the camera is full in the sun

// Over the day: from morning over noon to night.
Colour OverDay(const Colour& morning, const Colour& day, const Colour& night, float time)
{
    return time <= 0.5f ? Lerp(morning, day, 2 * time) : Lerp(day, night, 2 * time - 1);
}

// What shines of it through the night stands before everything, so it goes out near the horizon.
void Place(SceneObject* body, float angle)
{
    if (!body)
        return;
    const float height = std::cos(angle) * skyPath.y;
    body->SetLocalPosition({std::sin(angle) * skyPath.x, height, 0});
    for (const SceneObject* gleam : body->Children())
        if (SpriteRenderer* renderer = gleam->Get<SpriteRenderer>())
            renderer->colour.a = std::clamp((height - gleamsFrom) / gleamsFully, 0.0f, 1.0f) * MapEffectsController::Darkness();
}
}

float MapEffectsController::Darkness()
{
    const SkyMaterialSet* sky = s_instance ? s_instance->skyControl.Get() : nullptr;
    return sky ? std::clamp(1.4f * sky->ActualNight() + 0.4f * sky->ActualSunset() - 0.1f, 0.0f, 1.0f) : 0;
}

void MapEffectsController::FindLights()
{
    if (!sunShafts)
        if (const Camera* camera = LayoutUtils::GetCameraForLayer("Default", "NotMain"))
            sunShafts = camera->Object().GetInChildren<SunShafts>(true);
    if (!sunTransform)
        sunTransform = Scenes::FindObject("SunHolder/Sun");
    if (!moonTransform)
        moonTransform = Scenes::FindObject("SunHolder/Moon");
}

void MapEffectsController::UpdateSun()
{
    FindLights();
    const float angle = static_cast<float>(TimeOfLight()) * 2 * pi - pi;
    Place(sunTransform.Get(), angle);
    Place(moonTransform.Get(), angle + pi);
    for (SceneObject* body : {sunTransform.Get(), moonTransform.Get()})
        if (SpriteRenderer* disc = body ? body->Get<SpriteRenderer>() : nullptr)
            disc->colour.a = 1 - volcanoDarkness * volcanoAmount; // behind the ash
    const float time = DayTimeEffect();
    for (SkyMaterialSet* shader : {skyControl.Get(), oceanControl.Get()})
        if (shader)
            shader->timeOfDay = time;
    if (!sunShafts)
        return;

    const bool isTinted = AfflictionController::MapTint() != Colour::White();
    const SettingsDefinition* settings = GameSave::Settings();
    const bool shows = (settings && settings->hq) || isTinted;
    sunShafts->SetEnabled(shows);
    if (!shows)
        return;
    if (time >= 1)
    {
        sunShafts->intensity = 0;
        return;
    }
    const SceneObject* rig = CameraController::MainCameraTransform();
    const float height = std::clamp((rig ? rig->Position().y : 0) / horizonHeight, 0.0f, 1.0f);
    const float shine = std::min(2.0f, std::sin(time * pi) * 6 * (1 - m_veil.rain) * height);
    sunShafts->intensity = shine * (1 - volcanoAmount); // ash lets no ray through
    const Colour tint = isTinted ? AfflictionController::MapTint() : Colour::Clear();
    sunShafts->sunColour = Lerp(OverDay(morningColor, dayColor, nightColor, time), volcanoColor, volcanoAmount) + tint;
    sunShafts->thresholdColour = Lerp(OverDay(morningTresholdColor, dayTresholdColor, nightTresholdColor, time), volcanoTresholdColor, volcanoAmount) + tint;
}
