#pragma once
#include "engine/ui/LayoutGroup.h"
#include "screen/fitting/ViewportFit.h"

// The second camera fills the interface element beside this, less a padding in pixels.
class CameraViewportToRectTransform final : public ViewportFit
{
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& pixels);

    static std::span<const Field> Fields();

protected:
    Rect Area() override;

private:
    Padding padding;
};
