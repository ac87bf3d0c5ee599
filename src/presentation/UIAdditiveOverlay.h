#pragma once
#include "engine/math/Vector.h"
#include "presentation/MaterialEffect.h"

// Turns the sprite or image beside it into light that is added to what lies behind, and lets it glide.
class UIAdditiveOverlay final : public MaterialEffect
{
public:
    UIAdditiveOverlay() : MaterialEffect("UI/Additive") {}
    Vector2 texture_Offset;
    Vector2 texture_Scale;      // how often the picture stands side by side; 0: once
    Vector2 texture_OffsetAnim; // its widths and heights that it glides a second

    void Update() override;
    void CallUpdate() override;
    static std::span<const Field> Fields();

private:
    Vector2 m_offsetTime;
};
