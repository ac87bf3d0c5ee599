#pragma once
#include "nature/PassiveCreature.h"

class StateMachine;

// Flutters from flower to flower, comes to the player's finger and shuns villagers.
class ButterflyPassive : public PassiveCreature
{
public:
    std::string ObjectType() const override { return "Butterfly"; }
    void OnSetup() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void WingThrust();
    Vector2 AwayFromVillagers() const;

    float flutterTimer = 0;
    double touchedAt = -1; // when the player last touched the screen
    // Set in the template.
    Ref<SceneObject> myTransform; // the picture, which turns
    Ref<StateMachine> myAnimator;
};
