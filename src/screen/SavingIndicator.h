#pragma once
#include "engine/core/Component.h"

// Turns while the game loads for more than a moment, and slowly while saving is held up. What works needs no sign.
class SavingIndicator final : public Component
{
public:
    void Update() override;
    static std::span<const Field> Fields();

private:
    Ref<SceneObject> m_loadingIndicator;
    float m_loadingTime = 0;
};
