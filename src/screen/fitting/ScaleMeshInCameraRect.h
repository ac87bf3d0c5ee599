#pragma once
#include "screen/fitting/CameraRectFit.h"

// Stretches the mesh beside this over the camera's view.
class ScaleMeshInCameraRect final : public CameraRectFit
{
protected:
    void Fit(const Rect& area) override;
};
