/*
 * Handles things that villagers pick up from the ground, and two that live for a limited time, an
 * ember and a whirlwind. AdvanceState takes the thing on one call and gathers it on the next;
 * Gather books the yield and then either removes the thing or hands it to the popup if its kind is
 * new. The two short-lived ones move and age in Update while nobody holds them, and override
 * DestroySelf so that an unforced call sends them to a later point of their life instead of
 * removing them.
 */
#include "nature/CollectibleResource.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "nature/CollectedResource.h"
#include "nature/Gathering.h"
#include "nature/ResourceGeneratingSpot.h"
#include "screen/MenuController.h"
#include "screen/NewCraftingElementMenu.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/IslandMirror.h"

REGISTER_COMPONENT(CollectibleResource);
REGISTER_COMPONENT(FireAmberResource);
REGISTER_COMPONENT(WhirlWindResource);

namespace
{
constexpr float spread = 16;
}

std::span<const Field> CollectibleResource::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CollectibleResource, "CollectedSpriteId", CollectedSpriteId),
    };
    return fields;
}

// The item's own text is used while the village hasn't had it, later a common one; without a text
// in the properties the base class answers.
std::string CollectibleResource::ObserveMessage()
{
    if (!properties || properties->observeString.empty())
        return InteractiveObject::ObserveMessage();
    return Gathering::IsNewItem(properties->rechargeItem) ? properties->observeString : "gatherAgainObs";
}

bool CollectibleResource::Collected() const
{
    return CollectedResource::IsKnown(identifier);
}

// The flag makes no difference here, but it does to the subclasses, so callers must choose it with
// them in mind.
void CollectibleResource::DestroySelf(bool)
{
    Object().Destroy();
}

void CollectibleResource::InteractionAborted(InteractiveObject*)
{
    // The popup was handed this very object, so it must not go away underneath it.
    if (objectPresenting)
        return;
    objectInteracting = false;
    DestroySelf(false);
}

bool CollectibleResource::Welcomes(Villager* villager)
{
    std::string failure;
    return Gathering::HasCraftHut() ? InteractiveObject::Welcomes(villager) : Refuse(villager, failure, "craftHut", "eNoCraftHut");
}

// Without a hut the villager is turned away here, and the false result keeps the subclasses from
// remembering them as the source.
bool CollectibleResource::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager || Gathering::HasCraftHut())
        return InteractiveObject::InteractWithObject(place, other, userInteraction);
    Think(villager, "eNoCraftHut");
    ShowBubble(villager, "confused");
    return false;
}

// The first call marks the thing as taken and stops there, because the exchange returns the old
// false; the next one gathers. In the popup the test ends before the exchange. If there is no hut
// by the second step, the first villager refuses and the thing is removed.
bool CollectibleResource::AdvanceState(Villager* villager)
{
    if (objectPresenting || !std::exchange(objectInteracting, true) || VillagerInteractingCount() == 0)
        return true;
    if (Gathering::HasCraftHut())
        Gather(villager);
    else if (Villager* first = VillagerInteractingWith(0))
    {
        ShowRefusal(first, "confused", "eNoCraftHut");
        DestroySelf(true);
    }
    return true;
}

void CollectibleResource::Gather(Villager* villager)
{
    if (!properties)
        return DestroySelf(true);
    const std::string item = properties->rechargeItem;
    const int count = Gathering::Yield(*properties);
    if (auto* source = Object().GetInParents<ResourceGeneratingSpot>())
        source->HandleGone(&Object());
    // Must come before SetKnown: for the first of its kind Collected() is still false, so
    // BurstInto does nothing and the popup below gets the object. A known ember or whirlwind
    // bursts here.
    OnCollected(count);
    Gathering::Gain(item, properties->rechargeItemType, count);
    // An ember or a whirlwind is as good as what lies at a gathering spot.
    for (int i = 0; i < count; ++i)
        AfflictionController::HandleItemGathered(item);
    Gathering::ReportGathered(item, villager);
    Gathering::CheckAllResources("HFSG.GATHERING.ALL_RESOURCES_GATHERED");
    if (Collected())
        return DestroySelf(false);
    if (mySprite)
        mySprite->SetEnabled(true);
    CollectedResource::SetKnown(identifier);
    if (MenuController::IsShowing())
        return DestroySelf(true); // an ember would wait again
    objectPresenting = true;
    NewCraftingElementMenu::ShowResource(&Object(), identifier, CollectedSpriteId);
}

void CollectibleResource::EndLife(Villager* villager)
{
    ShowRefusal(villager, "bad_action");
    DestroySelf(true);
}

// A count of 3 gives three pieces, scattered by up to 16 units along both axes. The thing itself
// then goes by force, since an unforced call would leave an ember lying.
void CollectibleResource::BurstInto(const std::string& popUp, int count)
{
    if (!Collected())
        return;
    for (int i = 0; i < count; ++i)
        if (SceneObject* piece = Island::CreatePrefab(popUp, "CraftingResources"))
            piece->SetPosition(Object().Position() + Vector3(RandomController::GetVec2(spread, -spread)));
    DestroySelf(true);
}

// ---- The ember

void FireAmberResource::OnSetup()
{
    CollectibleResource::OnSetup();
    lifeTime = 0;
    curveHeight = RandomController::GetFloat(64, 8);
}

void FireAmberResource::OnPropertiesLoaded()
{
    totalLife = Gathering::DrawGrowingTime(properties.get());
}

// The start is read after the ember's first Update has been skipped, so whoever creates it has
// time to place it. Movement begins once this is done.
void FireAmberResource::LateUpdate()
{
    if (!std::exchange(gotSource, true))
        source = Object().Position();
}

void FireAmberResource::Update()
{
    if (!gotSource || IsHeld())
        return;
    const Vector2 landing{IslandMirror::Sideways(-64), -64};
    constexpr float depthOfHeight = -0.001f;
    const float part = std::min(lifeTime, 1.0f);
    // The flight takes one second: with curveHeight 40 and lifeTime 0.5 the path is halfway, 32
    // down, and the arc adds 40, so the ember is 8 above its start. After landing the sine would
    // turn negative, hence the 0.
    const float height = part < 1 ? std::sin(std::numbers::pi_v<float> * lifeTime) * curveHeight : 0;
    Object().SetPosition(source + Vector3(landing * part) + Vector3{0, height, 0});
    UpdateInterestRectPositionOnly();
    SetZ(depthOfHeight * (Object().Position().y - source.y - landing.y)); // before the fire, as where it lands
    lifeTime += Time::DeltaTime();
    if (lifeTime > totalLife)
        EndLife(sourceVillager.Get());
}

bool FireAmberResource::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    if (!CollectibleResource::InteractWithObject(place, other, userInteraction))
        return false;
    // Kept for EndLife, which shows the refusal on this villager if the ember runs out of time.
    if (Villager* villager = AsVillager(other))
        sourceVillager = RefTo(villager);
    return true;
}

// Unforced, the ember goes on lying there: dropped at 3 seconds it skips to 5, dropped at 7 it
// keeps its age. At 5 the flight is long over, so it doesn't jump again.
void FireAmberResource::DestroySelf(bool forced)
{
    constexpr float waitsAgainAt = 5;
    if (forced)
        return CollectibleResource::DestroySelf(true);
    if (lifeTime > waitsAgainAt)
        return;
    if (mySprite)
        mySprite->SetEnabled(true);
    objectInteracting = false;
    lifeTime = waitsAgainAt;
}

void FireAmberResource::OnCollected(int count)
{
    BurstInto("fire_resourceCollected", count);
}

// ---- The whirlwind

namespace
{
constexpr float windLife = 15, windRises = 0.5f, windSinks = windLife - windRises;
constexpr Vector3 flat{1.5f, 0, 1}, upright{1, 1, 1};
}

void WhirlWindResource::OnSetup()
{
    CollectibleResource::OnSetup();
    lifeTime = 0;
    Object().SetLocalScale(flat);
}

void WhirlWindResource::Update()
{
    if (IsHeld())
        return;
    const bool sinks = lifeTime > windSinks;
    // Runs from 0 to 1 while rising and again while sinking: 0.5 at 0.25 seconds, 1 from 0.5 to
    // 14.5, and 0.5 at 14.75, where 1 - height turns the growth into shrinking.
    const float phase = sinks ? (lifeTime - windSinks) / windRises : std::min(lifeTime / windRises, 1.0f);
    const float height = std::clamp(Utils::Smooth01(phase), 0.0f, 1.0f);
    Object().SetLocalScale(flat + (upright - flat) * (sinks ? 1 - height : height));
    PushVillagers(phase);
    const Vector2 velocity = RandomController::GetVec2(32, 64, 0, -16);
    Object().SetPosition(Object().Position() + Vector3(velocity * Time::DeltaTime()));
    UpdateInterestRectPositionOnly();
    SetZ(0);
    lifeTime += Time::DeltaTime();
    if (lifeTime > windLife)
        EndLife(sourceVillager.Get());
}

// The push weakens with distance: at full strength a villager 24 units away moves at (64 - 24) * 8
// = 320 units a second, one at 60 units at 32. From 64 on the speed isn't positive, and the check
// keeps the wind from pulling people in. Distance 0 is left out because it is the divisor.
void WhirlWindResource::PushVillagers(float strength) const
{
    constexpr float reach = 64, force = 8;
    const VillagerManager* roster = VillagerManager::Instance();
    for (size_t i = 0; myBoxCollider && roster && i < roster->villagers.size(); ++i)
    {
        InteractiveObject* villager = AsObject(roster->villagers[i].Get());
        const BoxCollider* box = villager ? villager->MyCollider() : nullptr;
        if (!box || !box->WorldRect().Overlaps(myBoxCollider->WorldRect()))
            continue;
        const Vector2 away = Vector2(villager->Object().Position()) - Vector2(Object().Position());
        const float distance = Distance(away, {}), speed = strength * (reach - distance) * force;
        if (distance > 0 && speed > 0)
            villager->Object().SetPosition(villager->Object().Position() + Vector3(away * (speed * Time::DeltaTime() / distance)));
    }
}

bool WhirlWindResource::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    if (!CollectibleResource::InteractWithObject(place, other, userInteraction))
        return false;
    if (Villager* villager = AsVillager(other))
        sourceVillager = RefTo(villager);
    return true;
}

// Unforced, the wind skips to 14.5 seconds and sinks during its last half second, after which
// Update ends its life. One that is already sinking just carries on.
void WhirlWindResource::DestroySelf(bool forced)
{
    if (forced)
        return CollectibleResource::DestroySelf(true);
    if (lifeTime > windSinks)
        return;
    // Update stands still while the wind is held, so without this it would neither sink nor end.
    objectInteracting = false;
    lifeTime = windSinks;
}

void WhirlWindResource::OnCollected(int count)
{
    BurstInto("air_resourceCollected", count);
}
