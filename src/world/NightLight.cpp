#include "world/NightLight.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "world/MapEffectsController.h"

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
    m_shown = darkness * (1 - flicker * (0.5f + 0.3f * std::sin(time * 7.3f) + 0.2f * std::sin(time * 13.1f)));
    // Rain clouds are lighter than the night, so a fire's glow would glare on them. The flame itself burns as always.
    const float glow = m_shown * (1 - 0.55f * std::min(MapEffectsController::RainAmount(), 1.0f));
    static const int lights = Layers::Number("TransparentFX");
    for (SpriteRenderer* renderer : Object().GetAllInChildren<SpriteRenderer>())
        if (renderer->Object().layer == lights)
            renderer->colour.a = renderer->material ? glow : m_shown;
}
