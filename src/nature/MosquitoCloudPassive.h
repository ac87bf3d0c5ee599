#pragma once
#include "nature/PassiveCreature.h"

// Hovers over shallow water, and follows a villager who was dropped into it.
class MosquitoCloudPassive : public WanderingFlyer
{
public:
    std::string ObjectType() const override { return "MosquitoCloud"; }
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;

protected:
    void Decision() override;

private:
    Ref<Villager> villagerTarget;
};
