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
    bool AdvanceState(Villager* source) override; // caught, and later released
    void InteractionAborted(InteractiveObject* other) override;

protected:
    void Decision() override;

private:
    void SetShown(bool shown);

    bool interacting = false; // somebody catches or carries it
    Ref<ParticleSystem> particle; // its glow
};
