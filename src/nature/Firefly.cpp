/*
 * Lets a glowing flyer wander, stops it while a villager deals with it and hides it while its
 * resource is away. When that resource has arrived, OnSetup() runs again and the same object
 * serves as the next firefly. Without a craft hut a villager's attempt ends in a thought and a
 * refusal.
 */
#include "nature/Firefly.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/RandomController.h"
#include "nature/Gathering.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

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
    if (!IsCaught())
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

// The first half stops it before anything has been taken, so it doesn't drift away from whoever is
// busy with it.
bool Firefly::IsCaught() const { return VillagerInteractingCount() > 0 || Away("firefly_resource") > 0; }

void Firefly::UpdateState()
{
    // Looks at Away() alone, since a firefly that somebody is still catching must stay visible.
    const bool isShown = Away("firefly_resource") == 0;
    if (mySprite)
        mySprite->SetEnabled(isShown);
    if (particle)
        particle->Object().SetActive(isShown);
}

// Another one comes in its place.
void Firefly::HandleArrived(const std::string&) { OnSetup(); }

void Firefly::HandleReturned(const std::string&, Vector3 place)
{
    MoveTo(Vector2(place));
    UpdateState();
}

bool Firefly::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager || Gathering::HasCraftHut())
        return InteractiveObject::InteractWithObject(source, other, userInteraction);
    Think(villager, "eNoCraftHut");
    ShowBubble(villager, "confused");
    return false;
}
