#pragma once
#include "engine/draw/Drawable.h"

// Something in the world that is painted with a material; several may share one.
class Renderer : public Drawable
{
public:
    std::shared_ptr<Material> material; // none: the default

    void Paint(Painter& painter) final;

protected:
    virtual void PaintShape(Painter& painter) = 0;
};
