#pragma once
#include "engine/ui/LayoutGroup.h"

// Puts an element's anchors back to where they belong whenever it is shown.
class CanvasAnchorFix final : public Component
{
public:
    Vector2 Min{0, 0};
    Vector2 Max{1, 1};
    Padding padding; // left and top move the upper right corner, right and bottom the lower left one

    void OnEnable() override;
    static std::span<const Field> Fields();
};
