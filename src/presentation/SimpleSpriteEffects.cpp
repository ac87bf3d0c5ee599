/*
 * Hands its two settings to the material on CallUpdate, and does nothing while there is no
 * material.
 */
#include "presentation/SimpleSpriteEffects.h"

REGISTER_COMPONENT(SimpleSpriteEffects);

std::span<const Field> SimpleSpriteEffects::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MaterialEffect),
        FIELD(SimpleSpriteEffects, "Saturation", Saturation),
        FIELD(SimpleSpriteEffects, "Lightness", Lightness),
    };
    return fields;
}

void SimpleSpriteEffects::CallUpdate()
{
    if (!m_material)
        return;
    // The sign turns round: Saturation -1, which is grey, becomes _Grayscale 1.
    m_material->numbers["_Grayscale"] = -Saturation;
    m_material->numbers["_Lightness"] = Lightness;
}
