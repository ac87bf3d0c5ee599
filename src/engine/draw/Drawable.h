#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Painter.h"

// Base of everything that a camera draws. Drawn in the order of sorting layer, order, then depth:
// the larger z lies behind. What is equal in all that is drawn in the order of the tree.
class Drawable : public Component
{
public:
    int sortingLayer = 0; // Default 0, UI 1, UIUnderEffects 2, UIEffects 3, CheatUI 4
    int sortingOrder = 0;
    bool isPaintedByOther = false; // an interface canvas draws it among its elements

    Drawable();
    ~Drawable() override;

    virtual void Paint(Painter& painter) = 0;
    // In world units; an empty one is always painted.
    virtual Rect WorldBounds() const { return {}; }
    // It may come into view soon: the place to start work that would make a frame late.
    virtual void Prepare() {}
    // By any camera now.
    bool IsSeen() const;
    virtual float Depth() const { return Object().Position().z; }
    virtual bool HasInterface() const { return false; }

    // All that are awake and on, of these layers and in this part of the world, from back to front.
    static std::vector<Drawable*> InOrder(uint32_t layers, const Rect& visible, bool onlyInterface = false);

    // The number of a sorting layer by its name; unknown ones are the default.
    static int SortingLayer(std::string_view name);

    static std::span<const Field> Fields();

private:
    size_t m_index; // in the list of all
};
