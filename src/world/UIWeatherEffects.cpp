/*
 * Keeps the weather's two overlays and the range of the world's sounds in step with the view.
 * SetCloud colours the overlays from outside through the one instance that Awake sets, while
 * quality setting and map tint decide whether they show. The camera is held during the GAME scene;
 * without it LateUpdate does nothing.
 */
#include "world/UIWeatherEffects.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/LayoutUtils.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SoundController.h"
#include "survival/AfflictionController.h"

REGISTER_COMPONENT(UIWeatherEffects);

namespace
{
constexpr float frostOpacity = 0.4f;

// White stands for no tint. Any other colour keeps the overlays on in low quality, too.
bool IsMapTinted() { return AfflictionController::MapTint() != Colour::White(); }
}

std::span<const Field> UIWeatherEffects::Fields()
{
    static constexpr Field fields[] = {
        FIELD(UIWeatherEffects, "cloudSprite", cloudSprite),
        FIELD(UIWeatherEffects, "snowSprite", snowSprite),
    };
    return fields;
}

void UIWeatherEffects::Awake()
{
    s_instance = this;
    EventManager::System::SceneFullyChanged.Subscribe(this, &UIWeatherEffects::HandleSceneFullyChanged);
    EventManager::System::HighQualityToggled.Subscribe(this, &UIWeatherEffects::HandleHighQualityToggled);
}

void UIWeatherEffects::OnEnable()
{
    if (const SettingsDefinition* settings = GameSave::Settings())
        ShowOverlays(settings->hq || IsMapTinted());
}

// The object itself stays on: sounds follow the camera in any quality.
void UIWeatherEffects::ShowOverlays(bool show)
{
    for (const Ref<SpriteRenderer>& sprite : {cloudSprite, snowSprite})
        SetShown(sprite, show);
}

void UIWeatherEffects::SetCloud(const Colour& colour, float snowStrength)
{
    if (!s_instance)
        return;
    // Frost shares the cloud's colour but has its own opacity: a strength of 0.5 gives 0.2.
    if (s_instance->snowSprite)
        s_instance->snowSprite->colour = colour.WithOpacity(snowStrength * frostOpacity);
    if (s_instance->cloudSprite)
        s_instance->cloudSprite->colour = colour;
}

float UIWeatherEffects::Shade()
{
    const SpriteRenderer* veil = s_instance ? s_instance->cloudSprite.Get() : nullptr;
    // Green stands in for the tint's brightness: opacity 0.5 and green 0.6 take away 0.2 of the
    // light. A hidden overlay takes none.
    return veil && veil->Object().IsActive() ? veil->colour.a * (1 - veil->colour.g) : 0;
}

void UIWeatherEffects::HandleHighQualityToggled(bool highQuality)
{
    // While the map is tinted the overlays have to stay, whatever the quality.
    if (!IsMapTinted())
        ShowOverlays(highQuality);
}

void UIWeatherEffects::HandleSceneFullyChanged(GameScenes now, GameScenes)
{
    camera = now == GameScenes::GAME ? LayoutUtils::GetCameraForLayer("Default", "NotMain") : nullptr;
    if (camera)
        TellSounds();
}

void UIWeatherEffects::LateUpdate()
{
    if (!camera)
        return;
    // The sounds need telling only after a zoom, but the frost is sized each frame: half height
    // 100 at aspect 1.5 makes it 300 by 200.
    if (camera->halfHeight != cameraLastSize)
        TellSounds();
    // Frost grows in from the corners of the view, not of the island.
    if (snowSprite)
        snowSprite->size = Vector2(camera->Aspect(), 1) * (2 * camera->halfHeight);
}

void UIWeatherEffects::TellSounds()
{
    // Remembered here so that LateUpdate stays quiet until the next zoom. Halving the size from
    // 256 to 128 doubles the dropoff from 0.125 to 0.25 and halves the dropat from 1 to 0.5.
    cameraLastSize = camera->halfHeight;
    SoundController::SetGlobalDropoff(32 / cameraLastSize);
    SoundController::SetGlobalDropat(cameraLastSize / 256);
}
