#pragma once
#include "villagers/CarriedItem.h"

class Villager;

// An unborn baby, shown in its mother's arms.
class VillagerBaby final : public CarriedItem
{
public:
    Ref<Villager> mother;
    std::string ObjectType() const override { return "VillagerBaby"; }
};
