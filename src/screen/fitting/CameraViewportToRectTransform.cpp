/*
 * Gives ViewportFit the pixel rectangle that the element beside this covers in the main camera's
 * view. The element is measured during a fit, not in each frame.
 */
#include "screen/fitting/CameraViewportToRectTransform.h"

REGISTER_COMPONENT(CameraViewportToRectTransform);

std::span<const Field> CameraViewportToRectTransform::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(ViewportFit), FIELD(CameraViewportToRectTransform, "padding", padding)};
    return fields;
}

void CameraViewportToRectTransform::SetPadding(const Padding& pixels)
{
    padding = pixels;
    Fit();
}

Rect CameraViewportToRectTransform::Area()
{
    const Rect element = Object().GetOrAdd<LayoutRect>().WorldBounds();
    // The padding counts in pixels and so comes off after the conversion: 100 to 500 with 10 left
    // and 20 right gives 110 to 480.
    const Vector2 low = mainCamera->WorldToScreen(element.Min()) + Vector2(padding.left, padding.bottom);
    return Rect::FromCorners(low, mainCamera->WorldToScreen(element.Max()) - Vector2(padding.right, padding.top));
}
