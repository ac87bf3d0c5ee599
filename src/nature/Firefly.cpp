#include "nature/Firefly.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/RandomController.h"
#include "nature/Gathering.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(Firefly);

void Firefly::OnSetup()
{
    WanderingFlyer::OnSetup();
    particle = Object().GetInChildren<ParticleSystem>(true);
    if (!particle)
        return;
    // No two glow alike.
    particle->Advance(RandomController::GetFloat(5, 0));
    particle->Play();
}

void Firefly::Update()
{
    if (!interacting)
        WanderingFlyer::Update();
}

void Firefly::Decision()
{
    eradicness = 25;
    decisionTime = RandomController::GetFloat(5, 1);
    ChooseSpot(nullptr);
    HeadFor(target, 10, 50);
    FaceAlong(target.x - Place().x);
}

void Firefly::SetShown(bool shown)
{
    if (mySprite)
        mySprite->SetEnabled(shown);
    if (particle)
        particle->Object().SetActive(shown);
}

bool Firefly::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    if (!InteractiveObject::InteractWithObject(source, other, userInteraction))
        return false;
    Villager* villager = dynamic_cast<Villager*>(other);
    if (!villager)
        return true;
    interacting = Gathering::HasCraftHut();
    if (interacting)
        return true;
    villager->SetCurrentThought("eNoCraftHut", villager->Identifier());
    villager->ShowBubble("confused");
    if (userInteraction)
        villager->SendRequirementFailEvent(Identifier() + "-plan", "noPlans");
    return false;
}

bool Firefly::AdvanceState(Villager*)
{
    if (mySprite && mySprite->IsEnabled())
    {
        SetShown(false);
        return true;
    }
    SetShown(true);
    interacting = false;
    OnSetup();
    return true;
}

void Firefly::InteractionAborted(InteractiveObject* other)
{
    if (!interacting)
        return;
    if (other)
        MoveTo(Vector2(other->Object().Position()));
    SetShown(true);
    interacting = false;
}
