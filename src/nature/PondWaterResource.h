#pragma once
#include "nature/ResourceGatheringSpot.h"

class SnakeNest;

// A pond that holds water only while it rains. The snake nest can turn it green: nobody touches that.
class PondWaterResource : public ResourceGatheringSpot
{
public:
    void OnPropertiesLoaded() override;
    void UpdateState() override;
    void Update() override;
    using ResourceGatheringSpot::CanCollect;
    bool CanCollect(Refusal& refusal) const override;
    bool CanApplyGatherPotion() override;
    bool AlwaysShowInterest() const override { return true; } // dry it is a hollow in the ground
    std::string ObserveMessage() override { return NotNow() ? NotNow() : ResourceGatheringSpot::ObserveMessage(); }
    static std::span<const Field> Fields();

protected:
    std::string Introduction() const override;

private:
    bool IsGreen() const;
    const char* NotNow() const; // why nobody can fetch water; none: somebody could
    void ShowWater();

    bool water = true; // the ground is printed as water
    float m_filled = 0; // for the eye: it follows slowly

    // Set in the scene.
    Ref<SnakeNest> nest;
    Colour green;
};
