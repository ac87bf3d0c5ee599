/*
 * Feeds one squirrel from a list set in the scene, either when a villager brings squirrel food or
 * when a villager's plan gets to AdvanceState. Both ways, like the plan and the standing place,
 * ask GetHungriest afresh and store nothing, so the choice can change between two steps.
 */
#include "nature/FlyingSquirrelFeeder.h"

#include "engine/core/SceneObject.h"
#include "nature/FlyingSquirrel.h"
#include "nature/FlyingSquirrelTree.h"
#include "world/Taking.h"

REGISTER_COMPONENT(FlyingSquirrelFeeder);

std::span<const Field> FlyingSquirrelFeeder::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(FlyingSquirrelFeeder, "m_squirrels", m_squirrels),
    };
    return fields;
}

// The lowest health wins. On equal health a later squirrel takes over only if it is not adult and
// has gone longer without food: with healths 40, 30, 30 the second beats the first, and the third
// needs both to beat the second. Null when no squirrel is active.
FlyingSquirrel* FlyingSquirrelFeeder::GetHungriest() const
{
    FlyingSquirrel* hungriest = nullptr;
    for (const Ref<FlyingSquirrel>& entry : m_squirrels)
    {
        FlyingSquirrel* squirrel = entry.Get();
        if (!squirrel || !squirrel->GetIsActive())
            continue;
        const bool isYoungAndWaited = squirrel->GetMaturity() != FlyingSquirrel::Maturity::Adult && hungriest
            && squirrel->GetTimeSinceAte() > hungriest->GetTimeSinceAte();
        if (!hungriest || squirrel->GetHealth() < hungriest->GetHealth() || (squirrel->GetHealth() == hungriest->GetHealth() && isYoungAndWaited))
            hungriest = squirrel;
    }
    return hungriest;
}

std::span<const Taking> FlyingSquirrelFeeder::Takings() const
{
    static constexpr Taking rows[] = {Takes<&FlyingSquirrelFeeder::IsAnyHungry, &FlyingSquirrelFeeder::Feed>("squirrelfood_resource", "feedTree")};
    return rows;
}

// GetHungriest must not be null here, so a caller has to ask IsAnyHungry first, as AdvanceState
// does.
void FlyingSquirrelFeeder::Feed() { GetHungriest()->DoFeed(); }

std::string FlyingSquirrelFeeder::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = IsAnyHungry() ? Refusal{} : Refusal{"eSayConfused", "bad_action"};
    return IsAnyHungry() ? "feedHungriest" : "";
}

bool FlyingSquirrelFeeder::AdvanceState(Villager*)
{
    if (IsAnyHungry())
        Feed();
    return true;
}

// The villager is sent to the squirrel's own tree, not to the feeder; without a squirrel or a tree
// the result is a default Vector2.
Vector2 FlyingSquirrelFeeder::GetStandPoint(Villager* source)
{
    const FlyingSquirrel* hungriest = GetHungriest();
    FlyingSquirrelTree* tree = hungriest ? hungriest->GetTree() : nullptr;
    return tree ? tree->GetStandPoint(source) : Vector2{};
}
