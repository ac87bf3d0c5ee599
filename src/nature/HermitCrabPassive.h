#pragma once
#include "engine/core/Component.h"

class TileNode;

// A crab that wanders along the beach.
class HermitCrabPassive : public Component
{
public:
    void SetPosition(TileNode* /*tile*/) {}
};
