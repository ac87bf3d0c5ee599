#include "nature/FlyingSquirrelFeeder.h"

#include "engine/core/SceneObject.h"
#include "nature/FlyingSquirrel.h"
#include "nature/FlyingSquirrelTree.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(FlyingSquirrelFeeder);

std::span<const Field> FlyingSquirrelFeeder::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(FlyingSquirrelFeeder, "m_squirrels", m_squirrels),
    };
    return fields;
}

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

std::string FlyingSquirrelFeeder::DecidePlan(Villager* villager, Refusal& refusal, bool)
{
    // Who was called away frees the place.
    const bool isTaken = m_beingFed && m_feeding && m_feeding.Get() != villager && m_feeding->GetCurrentObject() == this;
    FlyingSquirrel* hungriest = isTaken ? nullptr : GetHungriest();
    if (!hungriest)
    {
        refusal = {isTaken ? "eTooManyInteractionThe" : "eSayConfused", "bad_action"};
        return {};
    }
    refusal = {};
    m_beingFed = hungriest;
    m_feeding = villager;
    const FlyingSquirrelTree* tree = hungriest->GetTree();
    return tree && tree->Identifier() == "flyingsquirreltree1" ? "feedFirstTree" : "feedSecondTree";
}

bool FlyingSquirrelFeeder::MeetsCraftedObjectRequirement(Villager*, const std::string&, std::string&, bool)
{
    return GetHungriest() != nullptr;
}

bool FlyingSquirrelFeeder::AdvanceState(Villager*)
{
    if (m_beingFed)
        m_beingFed->DoFeed();
    return true;
}

Vector2 FlyingSquirrelFeeder::GetStandPoint(Villager* source)
{
    FlyingSquirrelTree* tree = m_beingFed ? m_beingFed->GetTree() : nullptr;
    return tree ? tree->GetStandPoint(source) : Vector2{};
}
