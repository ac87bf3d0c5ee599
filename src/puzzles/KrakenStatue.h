#pragma once
#include "world/InteractiveObject.h"

// Its oil and fire call the kraken. While there is none, it has neither.
class KrakenStatue : public InteractiveObject
{
public:
    bool GetHasOil() const { return false; }
    bool GetOilFire() const { return false; }
};
