/*
 * Names the fields of materials and renderers, and paints a shape between setting its material and
 * removing it.
 */
#include "engine/draw/Renderer.h"

std::span<const Field> Material::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Material, "shader", shader),
        FIELD(Material, "numbers", numbers),
        FIELD(Material, "colours", colours),
    };
    return fields;
}

std::span<const Field> Renderer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Drawable),
        FIELD(Renderer, "material", material),
    };
    return fields;
}

Material& Renderer::OwnMaterial()
{
    // A sole owner keeps its object, so repeated calls change the same material.
    if (!material || material.use_count() > 1)
        material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    return *material;
}

void Renderer::Paint(Painter& painter)
{
    if (!material)
        return PaintShape(painter);
    painter.SetMaterial(material.get());
    PaintShape(painter);
    // Otherwise the next thing painted would inherit this material.
    painter.SetMaterial(nullptr);
}
