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
    bool HasChanged() override { return m_fittedAnchor.IsOutdated({horizontal, vertical}); }
    void Fit(const Rect& area) override;

private:
    LastFit<Vector2> m_fittedAnchor;
};
