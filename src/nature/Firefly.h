#pragma once
#include "nature/PassiveCreature.h"

class ParticleSystem;

// Drifts over the island until a villager catches it, once there is a craft hut to bring it to.
class Firefly : public WanderingFlyer
{
public:
    std::string ObjectType() const override { return "Firefly"; }
    void OnSetup() override;
    void Update() override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void UpdateState() override;
    void HandleArrived(const std::string& thing) override;
    void HandleReturned(const std::string& thing, Vector3 place) override;

protected:
    void Decision() override;

private:
    bool IsCaught() const; // or somebody is about to

    Ref<ParticleSystem> particle; // its glow
};
