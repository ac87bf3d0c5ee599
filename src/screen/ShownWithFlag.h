#pragma once
#include "engine/core/Component.h"

// Shows one of its children as soon as the village has reached something: the HUD grows with the village.
class ShownWithFlag : public Component
{
public:
    void Awake() override;
    void OnEnable() override { Show(); }
    static std::span<const Field> Fields();

private:
    void Show() const;

    std::string m_flag;
    Ref<SceneObject> m_part;
};
