#pragma once
#include "world/InteractiveObject.h"

// The pet that climbs into ground cracks.
class LemurEntity : public InteractiveObject
{
};
