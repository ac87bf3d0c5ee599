/*
 * Lets sizes set by hand replace those that the other components of an object ask for, each value
 * on its own.
 */
#include "engine/ui/LayoutElement.h"

REGISTER_COMPONENT(LayoutElement);

std::span<const Field> LayoutElement::Fields()
{
    static constexpr Field fields[] = {
        FIELD(LayoutElement, "ignored", ignored),
        FIELD(LayoutElement, "minWidth", minWidth),
        FIELD(LayoutElement, "minHeight", minHeight),
        FIELD(LayoutElement, "preferredWidth", preferredWidth),
        FIELD(LayoutElement, "preferredHeight", preferredHeight),
        FIELD(LayoutElement, "flexibleWidth", flexibleWidth),
        FIELD(LayoutElement, "flexibleHeight", flexibleHeight),
    };
    return fields;
}

LayoutSizes LayoutElement::Apply(LayoutSizes sizes, LayoutRect::Axis axis) const
{
    const bool wide = axis == LayoutRect::Axis::Horizontal;
    // Zero is a real value, and only negative ones leave the size alone: with minWidth -1 and
    // preferredWidth 0, a min of 20 stays while a preferred 120 becomes 0.
    const auto choose = [](float own, float& size) { size = own >= 0 ? own : size; };
    choose(wide ? minWidth : minHeight, sizes.min);
    choose(wide ? preferredWidth : preferredHeight, sizes.preferred);
    choose(wide ? flexibleWidth : flexibleHeight, sizes.flexible);
    return sizes;
}
