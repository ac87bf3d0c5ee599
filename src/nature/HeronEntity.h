#pragma once
#include "nature/PerchBird.h"

class FrogEntity;

// Looks at the island now and then, and eats its frogs.
class HeronEntity : public PerchBird
{
public:
    std::string ObjectType() const override { return "Heron"; }
    void Update() override;

private:
    void LookOut();
    void Explore();
    void Hunt();
    void Stalk(Vector2 prey, Vector2 standing);
    void Eat();

    float frogCheckTime = 0; // seconds until it looks out again
    float eatTime = 0;       // left of the meal
    Ref<InteractiveObject> exploreTarget;
    Ref<FrogEntity> frogTarget;
};
