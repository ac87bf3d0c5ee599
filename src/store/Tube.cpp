/*
 * Gives one villager at a time a ride on the tube. The first AdvanceState takes the rider and
 * starts the animation, later ones carry its position and rotation over to tube and villager, and
 * the one that finds it finished ends the ride. An abort goes through the same EndRide, so the
 * tube is put back and freed either way. Whether m_rider is set tells if a ride is on.
 */
#include "store/Tube.h"

#include "engine/ui/OptionalParts.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveInventory.h"
#include "presentation/EffectsController.h"
#include "screen/QuickAnimator.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerAnimationController.h"
#include "world/MapController.h"

REGISTER_COMPONENT(Tube);

std::span<const Field> Tube::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Tube, "animation", m_animation),
        FIELD(Tube, "particle", m_ripples),
    };
    return fields;
}

void Tube::OnSetup()
{
    EventManager::Cloud::ServerInventoryUpdated.Subscribe(this, &Tube::HandleInventoryUpdate);
    // Applies the inventory as it stands now, without waiting for the next update.
    HandleInventoryUpdate();
}

void Tube::HandleInventoryUpdate() { Object().SetActive(GameSave::GetServerInventoryItemCount("TubeChristmas17") > 0); }

bool Tube::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    return !m_rider && InteractiveObject::InteractWithObject(sourcePosition, other, userInteraction);
}

// ---- The ride

void Tube::BeginRide(Villager& rider)
{
    m_rider = RefTo(&rider);
    // Read before the tube moves: the animation's offsets are added to it, and EndRide returns the
    // tube there.
    m_restingPlace = Object().Position();
    m_animation->Play("tubeAnim", false, MapController::IsXFlipped());
    if (VillagerAnimationController* animator = FigureOf(&rider))
    {
        animator->SetSwimming(false);
        animator->StartSpecialAnimation(RandomExtensions::GetRandom(std::vector<std::string>{"tube1", "tube2", "tube3"}));
    }
}

bool Tube::AdvanceState(Villager* source)
{
    // The rider is only set once a ride begins, so two villagers can both have been let in before
    // that. The second is turned away here.
    if (!source || !m_animation || (m_rider && m_rider != source))
        return true;
    if (!m_rider)
    {
        BeginRide(*source);
        return false;
    }
    if (!m_animation->IsPlaying())
    {
        // Only a ride that runs to its end does this; an aborted one doesn't.
        Strengthen(source, 5);
        EndRide();
        return true;
    }
    const Vector2 offset = m_animation->Position();
    // Always counted from the resting place, so the offsets don't add up from one step to the
    // next.
    Object().SetPosition(m_restingPlace + Vector3(offset.x, offset.y, 0));
    Object().SetLocalRotation(m_animation->Rotation());
    SetZ();
    ObjectOf(*source).SetPosition(Object().Position() + Vector3(0, 12, 0)); // sits in it
    ObjectOf(*source).SetLocalRotation(m_animation->Rotation());
    AsObject(source)->SetZ(-0.1f);
    return false;
}

void Tube::InteractionAborted(InteractiveObject* other)
{
    // Somebody else's abort leaves the ride alone.
    if (m_rider && m_rider == AsVillager(other))
        EndRide();
}

// Wherever the ride ends, the tube is free again.
void Tube::EndRide()
{
    EffectsController::Spawn("CannonballSplash", Object().Position(), 0.5f);
    m_animation->Stop();
    // Ripples don't follow it back.
    SetShown(m_ripples, false);
    Object().SetPosition(m_restingPlace);
    Object().SetLocalRotation(0);
    SetShown(m_ripples, true);
    // Needs a rider, since the reference is followed at once. The exchange frees the tube, while
    // the local reference serves to set the villager upright where the ride left them.
    Villager& rider = *std::exchange(m_rider, Ref<Villager>());
    ObjectOf(rider).SetLocalRotation(0);
    PutAt(&rider, ObjectOf(rider).Position());
    if (VillagerAnimationController* animator = FigureOf(&rider))
        animator->StopSpecialAnimation();
}
