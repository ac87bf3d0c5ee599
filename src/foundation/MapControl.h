#pragma once
#include "foundation/GameScreen.h"

// Held with the other screens; nothing leads to it.
class MapControl : public GameScreen
{
public:
    GameScenes GameScene() const override { return GameScenes::MAP; }
};
