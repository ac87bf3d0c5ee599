/*
 * Lets vines ripen either after a span of time or with a change of the game's date. Loading the
 * properties picks the clock; Now and GrowingTime then answer for it, so the record needs one date
 * and the growing check one duration. OnSaveLoaded needs that choice made first, since the date it
 * gives a new vine comes from Now.
 */
#include "nature/VineResourceGatheringSpot.h"

#include "data/CrackDefinitions.h"
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "foundation/GameSystem.h"
#include "nature/Gathering.h"
#include "persistence/NatureSaves.h"

REGISTER_COMPONENT(VineResourceGatheringSpot);

namespace
{
constexpr float day = 86400;
}

void VineResourceGatheringSpot::OnPropertiesLoaded()
{
    ResourceGatheringSpot::OnPropertiesLoaded();
    const auto definition = DataStorage::GetVineObject(identifier);
    if (!definition || !properties)
        return;
    // The row belongs to all vines.
    const auto own = std::make_shared<ObjectProperties>(*properties);
    midnightCheck = definition->midnight;
    // With the midnight check only dates are compared: gathered on day 5, whatever the hour, a
    // vine has 86400 seconds behind it as soon as day 6 begins.
    own->rechargeTime = midnightCheck ? day : definition->time;
    properties = own;
}

void VineResourceGatheringSpot::OnSaveLoaded()
{
    // Asked before the base call, so that nothing done there to the record can change the answer.
    const bool isNew = !IsStored();
    ResourceGatheringSpot::OnSaveLoaded();
    if (!isNew)
        return;
    // It first has to grow. Without a date another one is ripe.
    save->lastCollect = Now();
    Save();
}

VillageTime VineResourceGatheringSpot::Now() const
{
    // Its record has one place for the date, whichever clock it grows by.
    return midnightCheck ? VillageTime{GameSystem::GetGameDateTime().date} : ResourceGatheringSpot::Now();
}

float VineResourceGatheringSpot::GrowingTime() const
{
    return midnightCheck ? day : ResourceGatheringSpot::GrowingTime();
}

void VineResourceGatheringSpot::MakeCollectableImp()
{
    // Two days back is one more than GrowingTime asks for.
    if (midnightCheck)
        save->lastCollect = Now() - TimeSpan::FromDays(2);
}

bool VineResourceGatheringSpot::AdvanceState(Villager* source)
{
    if (Refusal refusal; !CanCollect(refusal))
    {
        // A refused villager still gets true, the same as after a harvest.
        RefuseGathering(source, refusal);
        return true;
    }
    const int count = Gathering::Yield(*properties);
    for (int i = 0; i < count; ++i)
        Gathering::PopUp(properties->rechargeItem, source);
    Gathering::Gain(properties->rechargeItem, properties->rechargeItemType, count);
    StartGrowing();
    return true;
}
