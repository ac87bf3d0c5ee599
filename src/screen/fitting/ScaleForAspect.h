#pragma once
#include "engine/core/SceneObject.h"
#include "screen/fitting/LastFit.h"

// Gives some objects one scale on wide screens and another on narrow ones.
class ScaleForAspect final : public Component
{
public:
    float ScaleUnder() const { return m_scaleUnder; }
    void SetScaleUnder(float scale);
    float ScaleOver() const { return m_scaleOver; }
    void SetScaleOver(float scale);
    float Aspect() const { return m_aspect; }
    void SetAspect(float aspect);
    std::vector<Ref<SceneObject>>& Transforms() { return m_transforms; }
    void ApplyScale(float scale);

    void Update() override;
    void OnFieldsWritten() override { m_fitted = {}; }
    static std::span<const Field> Fields();

private:
    float m_scaleUnder = 1;
    float m_scaleOver = 1;
    float m_aspect = 1.7777f; // just below 16:9, which counts as wide
    std::vector<Ref<SceneObject>> m_transforms;
    LastFit<Vector2> m_fitted;
};
