#include "puzzles/PickupObject.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/EventManager.h"
#include "persistence/QuestSaves.h"

REGISTER_COMPONENT(PickupObject);

std::span<const Field> PickupObject::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(PickupObject, "objectType", objectType),
        FIELD(PickupObject, "giveId", giveId),
        FIELD(PickupObject, "moveable", moveable),
    };
    return fields;
}

std::span<const Reading> PickupObject::Readings()
{
    static constexpr Reading readings[] = {
        READING(PickupObject, "used", GetBeenUsed),
    };
    return readings;
}

void PickupObject::OnSaveLoaded()
{
    SetZ(0);
    if (!GetBeenUsed())
        return;
    DisablePointOfInterest(true);
    Object().Destroy();
}

bool PickupObject::GetBeenUsed() const { return save->used; }

void PickupObject::Activate()
{
    Object().SetActive(true);
    UpdateInterestRect();
}

void PickupObject::Hide()
{
    DisableCollider();
    if (mySprite)
        mySprite->SetEnabled(false);
}

void PickupObject::Show()
{
    EnableCollider();
    if (mySprite)
        mySprite->SetEnabled(true);
    UpdateInterestRect();
}

void PickupObject::StartOver()
{
    save->used = false;
    Save();
    Activate();
    UpdateState();
}

// ---- On its way

bool PickupObject::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return VillagerInteractingCount() == 0 && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

bool PickupObject::AdvanceState(Villager*)
{
    if (!moveable)
        return true;
    Hide();
    StopListening();
    EventManager::Game::ObjectDropped.Subscribe(this, &PickupObject::Game_ObjectDropped);
    EventManager::Game::ObjectGiven.Subscribe(this, &PickupObject::Game_ObjectGiven);
    return true;
}

void PickupObject::StopListening()
{
    EventManager::Game::ObjectDropped.Unsubscribe(this, &PickupObject::Game_ObjectDropped);
    EventManager::Game::ObjectGiven.Unsubscribe(this, &PickupObject::Game_ObjectGiven);
}

void PickupObject::Game_ObjectDropped(const std::string& id, Vector3 position)
{
    if (id != giveId)
        return;
    Show();
    Object().SetPosition(position);
    SetZ(0);
    StopListening();
    UpdateInterestRectPositionOnly();
}

void PickupObject::Game_ObjectGiven(const std::string& id)
{
    if (id != giveId)
        return;
    Object().SetActive(false);
    StopListening();
    save->used = true;
    Save();
    DisablePointOfInterest(true);
    Object().Destroy();
}

void PickupObject::Remove()
{
    Game_ObjectGiven(Identifier());
}
