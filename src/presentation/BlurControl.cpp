/*
 * Passes the blur value on to the material's shader number whenever it has changed.
 */
#include "presentation/BlurControl.h"

#include "engine/draw/Renderer.h"

REGISTER_COMPONENT(BlurControl);

std::span<const Field> BlurControl::Fields()
{
    static constexpr Field fields[] = {FIELD(BlurControl, "value", value), FIELD(BlurControl, "outOfFocus", m_outOfFocus)};
    return fields;
}

void BlurControl::Update()
{
    const Renderer* renderer = Object().Get<Renderer>();
    // The last value starts at -1, so even a first 0 is written. While the material is missing it
    // isn't updated, and each frame tries again.
    if (value == m_lastValue || !renderer || !renderer->material)
        return;
    renderer->material->numbers["_blurSizeXY"] = value;
    m_lastValue = value;
}
