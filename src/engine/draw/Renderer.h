#pragma once
#include "engine/draw/Drawable.h"

// Something in the world that is painted with a material; several may share one.
class Renderer : public Drawable
{
public:
    std::shared_ptr<Material> material; // none: the default

    // Its own material, made or copied when it is shared, so that changing it changes nothing else.
    Material& OwnMaterial();

    void Paint(Painter& painter) final;
    static std::span<const Field> Fields();

protected:
    virtual void PaintShape(Painter& painter) = 0;
};
