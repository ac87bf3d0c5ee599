#pragma once
#include "foundation/ClockTime.h"
#include "nature/PassiveCreature.h"
#include "world/MapController.h"

class StateMachine;

// Hops about during an infestation. Villagers collect frogs, at a risk; the heron eats them.
class FrogEntity : public PassiveCreature
{
public:
    void OnSetup() override;
    void Update() override;
    std::string ObserveString(Villager* source) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

    void EatenByHeron() { Leave(); }
    void SetBeingEaten() { beingEaten = true; }

private:
    void SetMove(Vector2 direction);
    void DecideDestination();
    void ShowRipples();
    void Leave(); // one less on the island
    void VillagerCleanup();

    VillageTime collectingTime; // since when somebody collects it
    float collectionTime = 0;   // seconds that it takes
    bool beingEaten = false;
    float timer = 0; // until the next decision
    Vector2 direction;
    // Set in the template.
    Ref<StateMachine> myAnimator;
    Ref<SceneObject> ripples; // while it is in the shallows
};
