#pragma once
#include "world/InteractiveObject.h"

// The old apple tree beside the craft hut. While there is none, no root is in the windmill's way.
class AppleTreeCraft : public InteractiveObject
{
public:
    bool HasRoot() const { return false; }
};
