// The boats that bring people to the island.
#include "world/DropoffBoat.h"
#include "world/Island.h"

#include "engine/core/SceneObject.h"

namespace
{
// Null when the scene has set no object, so that the callers have one pointer to test.
DropoffBoat* BoatOn(const Ref<SceneObject>& object)
{
    return object ? object->Get<DropoffBoat>() : nullptr;
}
}

void Island::DropOffBoat(const std::vector<Ref<Villager>>& villagers)
{
    // The island is tested first, since the reference to the boat is its member.
    if (DropoffBoat* boat = s_instance ? BoatOn(s_instance->dropoffBoat) : nullptr)
        boat->Setup(villagers);
}

void Island::GhostBoat(const std::vector<Ref<Villager>>& villagers)
{
    if (DropoffBoat* boat = s_instance ? BoatOn(s_instance->ghostBoat) : nullptr)
        boat->Setup(villagers);
}

int Island::VillagerOnBoatCount()
{
    int count = 0;
    // Adds up both boats; a missing one counts 0. With three people on one and two on the other
    // the answer is 5.
    if (s_instance)
        for (const DropoffBoat* boat : {BoatOn(s_instance->dropoffBoat), BoatOn(s_instance->ghostBoat)})
            count += boat ? boat->GetVillagerCount() : 0;
    return count;
}

bool Island::BoatsActive()
{
    // One active boat is enough. Without an island the answer is false.
    if (s_instance)
        for (const DropoffBoat* boat : {BoatOn(s_instance->dropoffBoat), BoatOn(s_instance->ghostBoat)})
            if (boat && boat->Active())
                return true;
    return false;
}
