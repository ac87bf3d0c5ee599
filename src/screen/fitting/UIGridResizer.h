#pragma once
#include "engine/core/Component.h"

// Makes the grid beside this as wide as its columns need, from the left edge of the screen on.
class UIGridResizer final : public Component
{
public:
    void Resize(int numItems);
};
