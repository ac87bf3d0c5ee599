#pragma once
#include "world/InteractiveObject.h"

class TileNode;

// Base of the small creatures that bring the island to life. Where they are isn't saved: each finds a
// place of its own when it comes, and decides now and then where to go next.
class PassiveCreature : public InteractiveObject
{
public:
    static std::span<const Field> Fields();

protected:
    void MoveTo(Vector2 place); // keeps its depth right
    Vector2 Place() const;
    // Turns toward the point, give or take so many degrees, and flies on at this speed.
    void HeadFor(Vector2 point, float spread, float speed);
    void Turn(float heading, float speed);
    void FaceAlong(float way); // pictures look left
    static Vector2 SomewhereOnTheIsland();

    float depthOffset = -10;
    float currentRotation = 0; // heading in degrees
    Vector2 currentVelocity;   // a second
    Vector2 target;
    const TileNode* currentNode = nullptr; // the place that it likes now
};

// Hovers about, a little unsteady.
class WanderingFlyer : public PassiveCreature
{
public:
    void OnSetup() override;
    void Update() override;

protected:
    virtual void Decision() = 0;
    // Another place of this kind now and then; any ground without a type.
    void ChooseSpot(const char* tileType);

    Vector2 currentRandom;
    float eradicness = 10; // how unsteady
    float decisionTime = 0;
};
