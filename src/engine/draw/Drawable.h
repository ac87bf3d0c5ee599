#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Painter.h"

// Base of everything that a camera draws. Drawn in the order of sorting layer, order, then depth:
// the larger z lies behind.
class Drawable : public Component
{
public:
    int sortingLayer = 0; // Default 0, UI 1, UIUnderEffects 2, UIEffects 3
    int sortingOrder = 0;

    virtual void Paint(Painter& painter) = 0;
    // In world units; an empty one is always painted.
    virtual Rect WorldBounds() const { return {}; }
    virtual float Depth() const { return Object().Position().z; }

    static std::span<const Field> Fields();
};
