#include "world/NightLight.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "world/MapEffectsController.h"
#include "world/UIWeatherEffects.h"

REGISTER_COMPONENT(NightLight);

std::span<const Field> NightLight::Fields()
{
    static constexpr Field fields[] = {FIELD(NightLight, "flicker", flicker)};
    return fields;
}

void NightLight::Awake()
{
    const Vector3 place = Object().Position();
    m_phase = place.x * 0.7f + place.y;
}

void NightLight::Update()
{
    const float darkness = MapEffectsController::Darkness();
    if (darkness == 0 && m_shown == 0)
        return;
    const auto time = static_cast<float>(std::fmod(Time::Running(), 10000)) + m_phase;
    const float steadiness = 1 - flicker * (0.5f + 0.3f * std::sin(time * 7.3f) + 0.2f * std::sin(time * 13.1f));
    m_shown = darkness * steadiness;
    // What a fire shines on only glows as far as the view is dark: less under rain clouds, and not where simple pictures have no night.
    constexpr float nightShade = 0.55f;
    const float glow = steadiness * std::min(darkness, UIWeatherEffects::Shade() / nightShade);
    static const int lights = Layers::Number("TransparentFX");
    for (SpriteRenderer* renderer : Object().GetAllInChildren<SpriteRenderer>())
        if (renderer->Object().layer == lights)
            renderer->colour.a = renderer->material ? glow : m_shown;
}
