#include "engine/draw/Renderer.h"

void Renderer::Paint(Painter& painter)
{
    if (!material)
        return PaintShape(painter);
    painter.SetMaterial(material.get());
    PaintShape(painter);
    painter.SetMaterial(nullptr);
}
