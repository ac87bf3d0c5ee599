/*
 * Adds whether the hut burns to the readings it takes over from RepairSite.
 */
#include "buildings/RepairableHut.h"

REGISTER_COMPONENT(RepairableHut);

std::span<const Reading> RepairableHut::Readings()
{
    static constexpr Reading readings[] = {
        BASE_READINGS(RepairSite),
        READING(RepairableHut, "on fire", IsOnFire),
    };
    return readings;
}
