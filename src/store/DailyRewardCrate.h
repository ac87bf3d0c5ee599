#pragma once
#include "world/InteractiveObject.h"

// Lies on the beach while a daily reward waits.
class DailyRewardCrate : public InteractiveObject
{
public:
    bool Active() const { return false; }
    void SetActive(bool /*active*/) {}
};
