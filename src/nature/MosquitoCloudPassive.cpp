/*
 * Steers a cloud one decision at a time: an accepted interaction with a villager stores them, and
 * later decisions follow them while they are busy here, or else pick a spot of shallow water.
 */
#include "nature/MosquitoCloudPassive.h"

#include "engine/core/SceneObject.h"
#include "foundation/RandomController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(MosquitoCloudPassive);

bool MosquitoCloudPassive::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    if (!InteractiveObject::InteractWithObject(source, other, userInteraction))
        return false;
    if (Villager* villager = AsVillager(other))
        villagerTarget = RefTo(villager);
    return true;
}

void MosquitoCloudPassive::Decision()
{
    if (!IsBusyAt(villagerTarget.Get(), *this))
        villagerTarget.Clear();
    if (villagerTarget)
    {
        // Forgetting the node makes ChooseSpot draw a new one once the chase is over.
        currentNode = nullptr;
        target = Vector2(ObjectOf(*villagerTarget).Position()) + RandomController::GetVec2(64, -64);
        eradicness = 50;
        decisionTime = RandomController::GetFloat(1, 0.2f);
        // From 200 units away the speed is 100; within 100 units it stays at 50.
        HeadFor(target, 5, std::max(50.0f, Distance(target, Place()) / 2));
        return;
    }
    eradicness = 100;
    decisionTime = RandomController::GetFloat(5, 1);
    ChooseSpot("shallow_water");
    HeadFor(target, 10, 50);
}
