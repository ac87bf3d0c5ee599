#pragma once
#include "nature/ResourceGatheringSpot.h"

class SnakeNest;

// A pond that holds water only while it rains. The snake nest can turn it green: nobody touches that.
class PondWaterResource : public ResourceGatheringSpot
{
public:
    void OnPropertiesLoaded() override;
    void UpdateState() override;
    using ResourceGatheringSpot::CanCollect;
    bool CanCollect(Refusal& refusal) const override;
    bool CanApplyGatherPotion() override;
    static std::span<const Field> Fields();

private:
    bool IsGreen() const;

    bool water = true; // the ground is printed as water
    // Set in the scene.
    Ref<SnakeNest> nest;
    Colour green;
};
