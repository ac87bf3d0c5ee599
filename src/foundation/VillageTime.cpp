/*
 * Wraps the date that GameSystem gives for the village as a VillageTime.
 */
#include "foundation/VillageTime.h"

#include "foundation/GameSystem.h"

VillageTime VillageTime::Now() { return {GameSystem::GetVillageDateTime()}; }
