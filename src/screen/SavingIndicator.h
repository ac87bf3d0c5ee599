#pragma once
#include "engine/core/Component.h"

// Turns while the game loads, and slowly while something waits to be saved.
class SavingIndicator final : public Component
{
public:
    void Update() override;
    static std::span<const Field> Fields();

private:
    Ref<SceneObject> m_loadingIndicator;
};
