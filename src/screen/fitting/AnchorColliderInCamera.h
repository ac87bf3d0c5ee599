#pragma once
#include "screen/fitting/CameraRectFit.h"

// Holds the box of a collider inside the camera's view: 0 puts it to the left or lower edge, 1 to the
// right or upper one.
class AnchorColliderInCamera final : public CameraRectFit
{
public:
    float horizontal = 0.5f;
    float vertical = 0.5f;

    static std::span<const Field> Fields();

protected:
    std::string Shown() const override { return fmt::format("{} {}", horizontal, vertical); }
    void Fit(const Rect& area) override;
};
