#pragma once
#include "engine/ui/Canvas.h"

// Keeps an interface element over a thing of the world.
class WorldToCanvasPositioner final : public Component
{
public:
    void Setup(SceneObject* follow, const Vector3& offset = {});

    void LateUpdate() override;

private:
    Ref<Canvas> m_canvas;
    Ref<SceneObject> m_follow;
    Ref<::Camera> m_followCamera;
    Vector3 m_offset;
};
