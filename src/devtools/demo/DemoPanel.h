#pragma once
#include "engine/core/SceneObject.h"

// Opens and closes the panel that its object shows. While it is closed the object is off, so that it
// takes no touches.
class DemoPanel final : public Component
{
public:
    void Toggle();
    void Hide();

    void Update() override;
    static std::span<const Operation> Operations();
};
