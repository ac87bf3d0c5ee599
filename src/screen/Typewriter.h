#pragma once
#include "engine/core/Component.h"

// Shows the text of the label beside it letter by letter, again and again.
class Typewriter final : public Component
{
public:
    void Update() override;

private:
    float _timer = 0;
};
