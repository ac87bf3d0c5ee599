#pragma once
#include "nature/Pet.h"
#include "world/PathWalker.h"

class GroundCrack;

// Roams about, and climbs into every open crack of the ground. What it finds there it brings home, also while nobody
// plays.
class LemurEntity : public Pet
{
public:
    std::string ObjectType() const override { return "Lemur"; }
    void OnSetup() override;
    void Update() override;
    void LateUpdate() override { FaceMovement("SpeedX", "SpeedY"); }

private:
    void Roam();
    void Arrive();
    void GoOn();
    bool HeadForCrack(); // if one is open
    void ClimbOut();
    void SetSeen(bool seen);
    void Play(int animation);

    PathWalker m_walker;
    Ref<GroundCrack> targetCrack;
    // Seconds left: of what it does on the spot, until it is down in the crack, until it comes out.
    float idleTime = 0, timeBeforeDisapear = 0, timeBeforeAppear = 0;
};
