/*
 * Keeps a piece in step with its save and with whoever carries it. A moveable one is hidden while
 * it is away, put down at a new place by HandleReturned, or marked as used and destroyed by
 * HandleArrived. One that is not moveable stays where it is and never runs out.
 */
#include "puzzles/PickupObject.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "persistence/QuestSaves.h"
#include "world/PlaceToLie.h"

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

// A moveable piece counts as 1 for its own giveId until it is used, and as 0 otherwise; a fixed
// one reports the largest int for whatever is asked.
int PickupObject::Holds(const std::string& thing) const { return !moveable ? std::numeric_limits<int>::max() : thing == giveId && !GetBeenUsed(); }

void PickupObject::HandleArrived(const std::string&)
{
    if (!moveable)
        return;
    // Saved before the object goes, so that OnSaveLoaded finds the flag next time and removes the
    // piece again.
    save->used = true;
    Save();
    DisablePointOfInterest(true);
    Object().Destroy();
}

void PickupObject::HandleReturned(const std::string&, Vector3 place)
{
    if (moveable)
    {
        Object().SetPosition(PlaceToLie(place));
        SetZ(0);
        UpdateInterestRectPositionOnly();
    }
    UpdateState();
}

void PickupObject::UpdateState()
{
    if (!moveable)
        return;
    // Sprite and collider change together, so a carried piece leaves no invisible collider behind.
    const bool isHere = Away(giveId) == 0;
    if (mySprite)
        mySprite->SetEnabled(isHere);
    isHere ? EnableCollider() : DisableCollider();
}

// Does nothing for a piece that is not moveable, as HandleArrived returns at once.
void PickupObject::Remove() { HandleArrived(giveId); }
