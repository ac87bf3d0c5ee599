#pragma once
#include "engine/core/Component.h"

// Starts the application anew: it stands alone in the scene "Reset", clears away whatever survived
// the old one, and loads the first scene again.
class ResetGame : public Component
{
public:
    void Start() override;
    void Update() override;

private:
    int m_counter = 0;
};
