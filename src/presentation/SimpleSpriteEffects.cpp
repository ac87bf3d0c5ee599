#include "presentation/SimpleSpriteEffects.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Graphic.h"

REGISTER_COMPONENT(SimpleSpriteEffects);

std::span<const Field> SimpleSpriteEffects::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SimpleSpriteEffects, "Saturation", Saturation),
        FIELD(SimpleSpriteEffects, "Lightness", Lightness),
        FIELD(SimpleSpriteEffects, "m_shader", m_shader),
    };
    return fields;
}

std::shared_ptr<Material>* SimpleSpriteEffects::Place()
{
    if (Graphic* image = Object().Get<Graphic>())
        return &image->material;
    Renderer* renderer = Object().Get<Renderer>();
    return renderer ? &renderer->material : nullptr;
}

void SimpleSpriteEffects::OnEnable()
{
    std::shared_ptr<Material>* place = Place();
    if (!place)
        return;
    m_defaultMaterial = *place;
    m_material = std::make_shared<Material>();
    m_material->shader = m_shader;
    *place = m_material;
    CallUpdate();
}

void SimpleSpriteEffects::CallUpdate()
{
    if (!m_material)
        return;
    m_material->numbers["_Grayscale"] = -Saturation;
    m_material->numbers["_Lightness"] = Lightness;
}

void SimpleSpriteEffects::OnDisable()
{
    std::shared_ptr<Material>* place = Place();
    // Somebody else may have put another material there since.
    if (place && *place == m_material)
        *place = m_defaultMaterial;
    m_material.reset();
}
