#pragma once
#include "engine/core/Component.h"

class Label;

// The badge with the number of collectibles that the player has not looked at.
class CollectionsMeterCount : public Component
{
public:
    void Awake() override;
    void OnEnable() override { Refresh(); }
    static std::span<const Field> Fields();

private:
    void Refresh();

    Ref<Label> m_count;
    Ref<SceneObject> m_holder;
};
