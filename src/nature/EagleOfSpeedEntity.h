#pragma once
#include "nature/PerchBird.h"

// Belongs to the perch of speed: as long as everybody works faster it is away.
class EagleOfSpeedEntity : public PerchBird
{
public:
    void OnSetup() override;
    void SubUpdate() override { UpdateActive(); }
    void Update() override;
    static std::span<const Field> Fields();

private:
    void UpdateActive();

    Vector3 flyOffDestination; // set in the scene
};
