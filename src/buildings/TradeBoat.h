#pragma once
#include "world/InteractiveObject.h"

// Comes to the docks once they are mended and the craft hut works.
class TradeBoat : public InteractiveObject
{
};
