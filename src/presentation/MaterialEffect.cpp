/*
 * Swaps a material of its own into the image or renderer on the same object while enabled, and
 * restores the former one when disabled.
 */
#include "presentation/MaterialEffect.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Graphic.h"

std::span<const Field> MaterialEffect::Fields()
{
    static constexpr Field fields[] = {FIELD(MaterialEffect, "m_shader", m_shader)};
    return fields;
}

std::shared_ptr<Material>* MaterialEffect::Place()
{
    // Gives the address of the slot itself, so that callers can both read and replace the
    // material. An image goes before a renderer.
    if (Graphic* image = Object().Get<Graphic>())
        return &image->material;
    Renderer* renderer = Object().Get<Renderer>();
    return renderer ? &renderer->material : nullptr;
}

void MaterialEffect::OnEnable()
{
    std::shared_ptr<Material>* place = Place();
    if (!place)
        return;
    m_defaultMaterial = *place;
    m_material = std::make_shared<Material>();
    m_material->shader = m_shader;
    *place = m_material;
    // Fills in the new material at once, rather than leaving it bare until the next Update.
    CallUpdate();
}

void MaterialEffect::OnDisable()
{
    std::shared_ptr<Material>* place = Place();
    // Somebody else may have put another material there since.
    if (place && *place == m_material)
        *place = m_defaultMaterial;
    m_material.reset();
}
