/*
 * Makes a texture glide by adding up an offset over time and writing it, with the fixed offset and
 * scale, into the material each frame.
 */
#include "presentation/UIAdditiveOverlay.h"

#include "engine/time/Time.h"

REGISTER_COMPONENT(UIAdditiveOverlay);

std::span<const Field> UIAdditiveOverlay::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MaterialEffect),
        FIELD(UIAdditiveOverlay, "texture_Offset", texture_Offset),
        FIELD(UIAdditiveOverlay, "texture_Scale", texture_Scale),
        FIELD(UIAdditiveOverlay, "texture_OffsetAnim", texture_OffsetAnim),
    };
    return fields;
}

void UIAdditiveOverlay::Update()
{
    m_offsetTime += texture_OffsetAnim * Time::DeltaTime();
    // Whole widths look the same and are dropped, so the number stays small and exact: 0.98 + 0.05
    // becomes 0.03. Backward gliding stays negative, as -1.2 becomes -0.2.
    m_offsetTime = {std::fmod(m_offsetTime.x, 1.0f), std::fmod(m_offsetTime.y, 1.0f)};
    CallUpdate();
}

void UIAdditiveOverlay::CallUpdate()
{
    if (!m_material)
        return;
    m_material->colours["_MainTex_ST"] = {texture_Offset.x, texture_Offset.y, texture_Scale.x, texture_Scale.y};
    m_material->numbers["_OffsetX"] = m_offsetTime.x;
    m_material->numbers["_OffsetY"] = m_offsetTime.y;
}
