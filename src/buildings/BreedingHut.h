#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

// Once it is repaired, villagers can have children.
class BreedingHut : public RepairSite
{
public:
    BreedingHut() : RepairSite(Building::BreedingHut) {}

    void LoadInteractiveObjectSave(const std::string& id) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;

protected:
    Record OpenRecord(const std::string& id) override { return View(LoadRecord<BreedingHutSave>(id)); }
    void HandleVillagersReady() override;
    void HandleFixed(Villager* source, bool justNow) override;
};
