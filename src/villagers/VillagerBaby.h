#pragma once
#include "villagers/CarriedItem.h"
#include "villagers/Villager.h"

// An unborn baby, shown in its mother's arms.
class VillagerBaby final : public CarriedItem
{
public:
    Ref<Villager> mother;
    std::string ObjectType() const override { return "VillagerBaby"; }
};
