#pragma once
#include "world/InteractiveObject.h"

// A hut that villagers repair. While the island has none, none can burn.
class RepairableHut : public InteractiveObject
{
public:
    void HutCatchChapter2Fire() {} // once in its life
};
