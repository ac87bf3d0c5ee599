/*
 * Registers VillagerBaby so it can be made as a component.
 */
#include "villagers/VillagerBaby.h"

REGISTER_COMPONENT(VillagerBaby);
