#pragma once
#include "nature/ResourceGatheringSpot.h"

// Climbing vines. Some grow in their own time, others once a day of the game's clock.
class VineResourceGatheringSpot : public ResourceGatheringSpot
{
public:
    std::string SetupIdentifier() const override { return "vineSource"; } // one row for all of them
    void OnPropertiesLoaded() override;
    void OnSaveLoaded() override;
    bool AdvanceState(Villager* source) override;
    void MakeCollectableImp() override;

protected:
    VillageTime Now() const override;
    float GrowingTime() const override;

private:
    bool midnightCheck = false; // once a day
};
