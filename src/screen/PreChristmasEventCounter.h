#pragma once
#include "engine/core/Component.h"

class Label;

// Counts down the last three days before the seasonal event of the lights.
class PreChristmasEventCounter : public Component
{
public:
    void OnEnable() override;
    void Update() override;
    // What the counter says so many days before; empty when it says nothing.
    static std::string TextFor(float days);
    static std::span<const Field> Fields();

private:
    void Refresh();

    Ref<SceneObject> counterHolder;
    Ref<Label> counter;
    float timer = 0; // seconds since the last look
};
