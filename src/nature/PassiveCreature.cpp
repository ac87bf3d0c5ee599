/*
 * Moves small creatures about by place, heading and speed. For wandering flyers the derived
 * Decision sets the velocity, and Update adds it to the place each frame, with a random drift,
 * until decisionTime runs out. Nothing stops them at the target: they keep their heading until the
 * next decision.
 */
#include "nature/PassiveCreature.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "world/CameraController.h"
#include "world/MapController.h"

std::span<const Field> PassiveCreature::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(PassiveCreature, "depthOffset", depthOffset),
    };
    return fields;
}

Vector2 PassiveCreature::Place() const
{
    return Vector2(Object().Position());
}

void PassiveCreature::MoveTo(Vector2 place)
{
    Object().SetPosition(place);
    SetZ(depthOffset);
}

void PassiveCreature::Turn(float heading, float speed)
{
    currentRotation = static_cast<float>(Utils::Repeat(heading, 360));
    currentVelocity = Vector2(Utils::FromZAngle(currentRotation)) * speed;
}

void PassiveCreature::HeadFor(Vector2 point, float spread, float speed)
{
    // With a spread of 10, a point at 90 degrees gives a heading between 80 and 100.
    Turn(Utils::ZAngle(Vector3(point - Place())) + RandomController::GetFloat(spread, -spread), speed);
}

void PassiveCreature::FaceAlong(float way)
{
    // Zero leaves the picture as it was, so a creature doesn't turn while it stands still.
    if (mySprite && way != 0)
        mySprite->flipX = way > 0;
}

Vector2 PassiveCreature::SomewhereOnTheIsland()
{
    const Rect bounds = CameraController::GetWorldBounds();
    return RandomController::GetVec2(bounds.Right(), bounds.Top(), bounds.Left(), bounds.Bottom());
}

void WanderingFlyer::OnSetup()
{
    // The place comes first, because HeadFor measures the heading from it.
    MoveTo(SomewhereOnTheIsland());
    Decision();
}

void WanderingFlyer::ChooseSpot(const char* tileType)
{
    if (!currentNode || RandomController::GetInt(100, 0) <= GameSettings::mosquitoNewSpotChance)
        currentNode = tileType ? MapController::GetRandomTileType(tileType) : MapController::GetRandomWalkableTile();
    if (currentNode)
        target = currentNode->GetWorldPosition() + RandomController::GetVec2(64, -64);
}

void WanderingFlyer::Update()
{
    // Half of the old drift stays each frame, which softens the jitter. From rest with 100, an
    // axis reaches at most 50, then 75, and so stays within 100.
    currentRandom = (RandomController::GetVec2(eradicness, -eradicness) + currentRandom) * 0.5f;
    MoveTo(Place() + (currentRandom + currentVelocity) * Time::DeltaTime());
    UpdateInterestRectPositionOnly();
    decisionTime -= Time::DeltaTime();
    // Decision has to set a new time, or it runs again on the next frame.
    if (decisionTime <= 0)
        Decision();
}
