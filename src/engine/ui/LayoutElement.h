#pragma once
#include "engine/ui/LayoutRect.h"

// What an element asks of the layout above it, along one axis.
struct LayoutSizes
{
    float min = 0;
    float preferred = 0;
    float flexible = 0; // share of the room that is left over
};

// Answered by labels, images and layouts; a LayoutElement on the same object has the last word.
struct ILayoutElement
{
    virtual LayoutSizes Sizes(LayoutRect::Axis axis) = 0;
};

// Sizes that are set by hand; -1 leaves the value to the other components of the object.
class LayoutElement final : public Component
{
public:
    bool ignored = false; // the layout above leaves this element alone
    float minWidth = -1, minHeight = -1;
    float preferredWidth = -1, preferredHeight = -1;
    float flexibleWidth = -1, flexibleHeight = -1;

    LayoutSizes Apply(LayoutSizes sizes, LayoutRect::Axis axis) const;
    static std::span<const Field> Fields();
};
