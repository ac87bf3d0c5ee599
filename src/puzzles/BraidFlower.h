#pragma once
#include "world/InteractiveObject.h"

// Decorates the braid on the clothing hut's rack.
class BraidFlower : public InteractiveObject
{
};
