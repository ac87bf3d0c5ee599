#pragma once
#include "engine/draw/Camera.h"

// Lets a camera below this object follow it, as long as the view stays inside a part of the world.
class CameraClamp final : public Component
{
public:
    Ref<::Camera> m_camera;
    Rect m_bound;

    void LateUpdate() override;
    static std::span<const Field> Fields();
};
