/*
 * Shows a mushroom at a drawn spot and moves it when a timer runs out. The controller's Update
 * starts each placing and hands itself to the mushroom, which calls GrowAgain once it has arrived
 * somewhere or was returned. Both sides read the same Away count: above zero it hides the mushroom
 * and holds the controller back.
 */
#include "nature/MushroomController.h"

#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "foundation/RandomExtensions.h"
#include "nature/OpenGround.h"

REGISTER_COMPONENT(MushroomObject);
REGISTER_COMPONENT(MushroomController);

// ---- The mushroom

std::span<const Field> MushroomObject::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject)};
    return fields;
}

void MushroomObject::Activate(Vector2 place, MushroomController* controller)
{
    mushroomController = controller;
    Object().SetPosition(place);
    SetZ(0);
    Object().SetActive(true);
    UpdateInterestRect();
}

void MushroomObject::Hide() { Object().SetActive(false); }

void MushroomObject::UpdateState()
{
    if (Away("mushrooms") > 0)
        Hide();
}

void MushroomObject::HandleArrived(const std::string&)
{
    if (mushroomController)
        mushroomController->GrowAgain();
}

// Picked is picked: the next one grows elsewhere.
void MushroomObject::HandleReturned(const std::string& thing, Vector3) { HandleArrived(thing); }

// ---- Where it grows

std::span<const Field> MushroomController::Fields()
{
    static constexpr Field fields[] = {FIELD(MushroomController, "mushroom", mushroom), FIELD(MushroomController, "spawnPoints", spawnPoints)};
    return fields;
}

void MushroomController::GrowAgain() { m_next = Time::LocalNow().AddSeconds(RandomController::GetInt(10, 3)); }

void MushroomController::PlaceMushroom()
{
    // Leaving here keeps m_next as it was, so Update tries again on the next frame.
    if (spawnPoints.empty() || !mushroom)
        return;
    const Ref<BoxCollider> area = RandomExtensions::GetRandom(spawnPoints);
    if (!area)
        return;
    mushroom->Activate(OpenGround::DrawSpot(*area), this);
    // If nobody takes it within 80 seconds, Update places the same object again at another spot.
    m_next = Time::LocalNow().AddSeconds(80);
}

void MushroomController::Update()
{
    if (mushroom && mushroom->Away("mushrooms") == 0 && Time::LocalNow() > m_next)
        PlaceMushroom();
}
