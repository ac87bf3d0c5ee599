/*
 * Writes the anchors and both offsets anew at each enabling, over whatever they were set to in
 * between. Fields changed while it is shown take effect at the next enabling.
 */
#include "screen/fitting/CanvasAnchorFix.h"

REGISTER_COMPONENT(CanvasAnchorFix);

std::span<const Field> CanvasAnchorFix::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CanvasAnchorFix, "min", Min),
        FIELD(CanvasAnchorFix, "max", Max),
        FIELD(CanvasAnchorFix, "padding", padding),
    };
    return fields;
}

void CanvasAnchorFix::OnEnable()
{
    LayoutRect& own = Object().GetOrAdd<LayoutRect>();
    own.SetAnchors(Min, Max);
    own.SetOffsetMax({padding.left, padding.top});
    own.SetOffsetMin({padding.right, padding.bottom});
}
