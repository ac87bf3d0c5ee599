/*
 * Ties the shared repair logic to the breeding hut's saved record and overrides the hooks at which
 * its flags are triggered.
 */
#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

// Once it is repaired, villagers can have children.
class BreedingHut : public RepairSite
{
public:
    BreedingHut() : RepairSite(Building::BreedingHut) {}

    void OnSaveLoaded() override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;

protected:
    // Built on the inherited m_record, which is constructed before this member.
    Saved<BreedingHutSave> save{m_record};
    void HandleVillagersReady() override;
    void HandleFixed(Villager* source, bool justNow) override;
};
