/*
 * Sets the flag BreedHutFixed from two places: when the repair is reported, and, after loading,
 * once villagers are ready at a hut that is already fixed.
 */
#include "buildings/BreedingHut.h"

#include "persistence/GameSaveFlags.h"

REGISTER_COMPONENT(BreedingHut);

void BreedingHut::OnSaveLoaded()
{
    RepairSite::OnSaveLoaded();
    AwaitVillagers();
}

void BreedingHut::HandleVillagersReady()
{
    // Tutorials wait for it in villages where it has long been repaired, too.
    if (IsFixed())
        GameSave::TriggerOnce("BreedHutFixed");
}

void BreedingHut::HandleFixed(Villager*, bool)
{
    GameSave::TriggerOnce("BreedHutFixed");
}

bool BreedingHut::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    if (!RepairSite::InteractWithObject(sourcePosition, other, userInteraction))
        return false;
    // A visit that the base class refuses never gets here, so it triggers neither name.
    TriggerAwaited({"BreedHut", "BreedHut2"});
    return true;
}
