/*
 * Runs the heron as a set of states that Update picks anew each frame from what is set: a place to
 * explore comes before a frog, a frog before looking out from the perch, and with none of these it
 * flies to a perch. LookOut sets the targets, and Explore and Hunt clear them when they are
 * through. Hunt flies, stalks or eats depending on the distance to the frog.
 */
#include "nature/HeronEntity.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "nature/FrogEntity.h"
#include "persistence/GameSaveIsland.h"
#include "world/Island.h"

REGISTER_COMPONENT(HeronEntity);

namespace
{
constexpr float reach = 32; // of the beak, ahead of the feet
}

void HeronEntity::Update()
{
    if (Pauses())
        return;
    if (exploreTarget)
        Explore();
    else if (frogTarget)
        Hunt();
    else if (perching)
        LookOut();
    else
        FlyToPerch();
}

void HeronEntity::LookOut()
{
    Fidget();
    frogCheckTime -= Time::DeltaTime();
    if (frogCheckTime > 0)
        return;
    frogCheckTime = 5;
    // Hunt takes a positive eatTime for a meal under way, at whatever distance, so no remainder
    // may reach the next frog.
    eatTime = 0;
    if (RandomController::GetBool(0.3f))
        exploreTarget = Island::GetRandomTarget(this);
    else if (GameSave::IslandFrogCount() > 0)
        frogTarget = dynamic_cast<FrogEntity*>(Island::GetTarget("frog"));
}

void HeronEntity::Explore()
{
    const Vector2 goal(exploreTarget->Object().Position());
    if (!IsNear(goal, 8))
        return FlyTo(goal);
    // About one arrival in ten ends the tour; finding no further target ends it too.
    exploreTarget = RandomController::GetBool(0.1f) ? nullptr : Island::GetRandomTarget(this);
}

// ---- Frogs

void HeronEntity::Hunt()
{
    // The side is the one the heron comes from: with the frog at x = 100, a heron at 60 aims for
    // 68 and one at 150 for 132.
    const Vector2 prey(frogTarget->Object().Position());
    // It stops before the frog, which its beak then reaches.
    const Vector2 standing = prey + Vector2{prey.x < Place().x ? reach : -reach, 0};
    // On foot it also follows a frog that hops away.
    const float onFoot = IsUp() || perching ? 128 : 192;
    // Between 128 and 192 units a flying bird flies on and a walking one walks on, so it doesn't
    // flip between the two at a single border.
    if (eatTime > 0 || (IsNear(standing, 8) && Stands() && !perching))
        Eat();
    else if (IsNear(prey, onFoot) && !perching)
        Stalk(prey, standing);
    else
        FlyTo(prey);
}

// The last steps are slow ones.
void HeronEntity::Stalk(Vector2 prey, Vector2 standing)
{
    const bool creeps = IsNear(prey, 64);
    perching = false;
    depthOffset = 0;
    Face(prey);
    SetHeight(false);
    SetFlying(false);
    if (m_animator)
        m_animator->SetFloat("Speed", creeps ? 0.2f : 1);
    MoveToward(standing, creeps ? 24 : 32);
}

void HeronEntity::Eat()
{
    // Eat runs every frame of the meal; only the first call finds no time left and starts it.
    if (eatTime <= 0)
    {
        eatTime = 2.6f;
        frogTarget->SetBeingEaten();
        if (m_animator)
        {
            m_animator->SetFloat("Speed", 0);
            m_animator->SetTrigger("Eat");
        }
    }
    // The beak comes down first.
    constexpr float strikes = 2.35f;
    // From 0.25 seconds into the meal the frog follows the beak. It keeps its full size until one
    // second is left, then shrinks: at 0.5 it is half as large and hangs 12 units below the bone.
    if (const auto beak = m_figure && eatTime <= strikes ? m_figure->BonePlace("frogattach") : std::nullopt)
    {
        constexpr float hangsBelow = 24;
        const float left = std::min(eatTime, 1.0f); // of the frog
        frogTarget->Object().SetPosition({beak->x, beak->y - hangsBelow * left, Object().Position().z - 0.001f});
        frogTarget->Object().SetLocalScale({left, left, 1});
    }
    eatTime -= Time::DeltaTime();
    if (eatTime > 0)
        return;
    eatTime = 0;
    waitTime = 2.2f;
    frogTarget->EatenByHeron();
    // Without a frog, Update no longer calls Hunt.
    frogTarget = {};
}
