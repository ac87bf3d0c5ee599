/*
 * Draws part of a texture as one coloured quad over the element's rectangle.
 */
#include "engine/ui/RawImage.h"

REGISTER_COMPONENT(RawImage);

std::span<const Field> RawImage::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Graphic),
        FIELD(RawImage, "part", part),
    };
    return fields;
}

bool RawImage::HasLookChanged(float)
{
    Look look{texture, part, colour};
    const bool changed = look != m_drawn;
    // Remembered right away, so one change is reported only once.
    m_drawn = std::move(look);
    return changed;
}

void RawImage::BuildMesh(GraphicMesh& mesh, float)
{
    mesh.texture = texture;
    mesh.AddQuad(Rectangle().Local(), part, colour);
}
