/*
 * Moves a crab over the beach by short, timed decisions. Decision chooses between resting and
 * walking toward a drawn tile, and sets currentVelocity; Update applies that velocity each frame,
 * counts decisionTime down and then decides again. Placing the crab with SetPosition or tapping it
 * brings a new decision early.
 */
#include "nature/HermitCrabPassive.h"

#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "nature/OpenGround.h"
#include "world/MapController.h"

REGISTER_COMPONENT(HermitCrabPassive);

namespace
{
constexpr const char* beach = "beach_dirt";
constexpr Vector2 reach{512, 64}; // of one walk

// Draws at most ten times, again only while the tile is taken. The tenth is returned unchecked, so
// a crowded beach still yields a tile; a null draw ends the search.
template <class Draw>
const TileNode* DrawOpenTile(const SceneObject& crab, Draw draw)
{
    constexpr int tries = 10;
    const TileNode* tile = draw();
    for (int i = 1; i < tries && tile && OpenGround::IsTaken(Vector2(tile->GetWorldPosition()), &crab); ++i)
        tile = draw();
    return tile;
}
}

std::span<const Field> HermitCrabPassive::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PassiveCreature),
        FIELD(HermitCrabPassive, "myAnimator", myAnimator),
    };
    return fields;
}

void HermitCrabPassive::OnSetup()
{
    SetPosition(DrawOpenTile(Object(), [] { return MapController::GetRandomTileType(beach); }));
}

void HermitCrabPassive::SetPosition(const TileNode* tile)
{
    MoveTo(tile ? tile->GetWorldPosition() : Place());
    Decision(false);
}

void HermitCrabPassive::Decision(bool tapped)
{
    // The larger bound comes first: 1 to 3 seconds.
    decisionTime = RandomController::GetFloat(3, 1);
    if (tapped || RandomController::GetInt(100, 0) <= GameSettings::hermitCrabChanceForIdle)
    {
        target = Place();
        currentVelocity = {};
    }
    else if (const TileNode* tile = DrawOpenTile(Object(), [this] { return MapController::GetNearestTileTypeAt(Vector3(Place() + RandomController::GetVec2(reach, -reach)), beach); }))
    {
        target = tile->GetWorldPosition();
        const Vector3 way = Vector3(target) - Object().Position();
        // A way of (30, 40) with 120 of depth has length 130, so the velocity is about (1.6, 2.2),
        // or 2.7 units a second instead of 7. The check keeps a way of length 0 from dividing by
        // zero.
        currentVelocity = Vector2(way) * (LengthOf(way) > 0 ? 7 / LengthOf(way) : 0);
    }
}

void HermitCrabPassive::StandStill()
{
    if (myAnimator)
        myAnimator->SetFloat("Speed", 0);
}

void HermitCrabPassive::Update()
{
    const Vector2 step = currentVelocity * Time::DeltaTime();
    // Tiny sideways steps leave the facing alone, so a resting crab doesn't turn.
    if (std::abs(step.x) > 0.01f)
        FaceAlong(step.x);
    if (myAnimator)
        myAnimator->SetFloat("Speed", step.Length());
    MoveTo(Place() + step);
    decisionTime -= Time::DeltaTime();
    if (decisionTime <= 0)
        Decision(false);
}

void HermitCrabPassive::TouchStart(GameInputControl*)
{
    WhenTapped([this] {
        if (myAnimator)
            myAnimator->SetTrigger("Tapped");
        Decision(true);
    });
}
