#pragma once
#include "engine/ui/LayoutRect.h"

// Hides what elements below its object show outside of its rectangle, or outside of the shape of the
// graphic beside it.
class Mask final : public Component
{
public:
    bool followsShape = false;
    Rect padding; // widens the rectangle: left, bottom, right, top

    Rect WorldRect() const;
    static std::span<const Field> Fields();
};
