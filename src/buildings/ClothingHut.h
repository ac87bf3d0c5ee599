#pragma once
#include "world/InteractiveObject.h"

// Where clothes are sewn. While the island has none, none can burn.
class ClothingHut : public InteractiveObject
{
public:
    void HutCatchFire() {} // once in its life
};
