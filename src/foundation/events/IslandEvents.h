/*
 * Declares the hub events for taps, objects, points of interest and what happens on the island. In
 * each line the first name is what listeners subscribe to and the second is the function that
 * raises it; the types after them are the arguments that listeners receive.
 */
#pragma once
#include "engine/math/Vector.h"
#include "foundation/HubEvent.h"

#include <string>

// The events pass only pointers to it, so this declaration is enough; a listener that looks inside
// needs the full class.
class InteractiveObject;
class Villager;

// Objects of the island, and what happens on it.
namespace EventManager::Game
{
HUB_EVENT(MapTapped, OnMapTapped, Vector3, Vector2)
HUB_EVENT(MushroomCollected, OnMushroomCollected)
HUB_EVENT(NewTotemAdded, OnNewTotemAdded)
HUB_EVENT(RegisterObjects, OnRegisterObjects)
HUB_EVENT(ObjectRegistered, OnObjectRegistered, InteractiveObject*)
HUB_EVENT(ObjectUnregistered, OnObjectUnregistered, InteractiveObject*)
HUB_EVENT(ObjectDropped, OnObjectDropped, const std::string&, Vector3)
HUB_EVENT(ObjectGiven, OnObjectGiven, const std::string&)
HUB_EVENT(PointOfInterestActivated, OnPointOfInterestActivated, InteractiveObject*)
HUB_EVENT(PointOfInterestRemoved, OnPointOfInterestRemoved, InteractiveObject*)
HUB_EVENT(IslandEventTriggered, OnIslandEventTriggered, const std::string&)
HUB_EVENT(IslandEventChoicePicked, OnIslandEventChoicePicked, const std::string&, int, Villager*)
HUB_EVENT(CollectiblesUpdated, OnCollectiblesUpdated)
}
