#pragma once
#include "engine/ui/Canvas.h"

// Keeps an interface element exactly over a rectangle of another canvas, wherever that goes.
class CanvasToCanvasPositioner final : public Component
{
public:
    void Setup(LayoutRect* follow, Vector2 offset = {});

    void LateUpdate() override;

private:
    Ref<Canvas> m_canvas;
    Ref<LayoutRect> m_follow;
    Vector2 m_offset;
};
