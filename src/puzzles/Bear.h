#pragma once
#include "world/InteractiveObject.h"

// Sits in the way until it has had its fish pie. While the island has none, it isn't away.
class Bear : public InteractiveObject
{
public:
    bool GetIsAway() const { return false; }
};
