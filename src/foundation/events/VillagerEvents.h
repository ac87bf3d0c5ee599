/*
 * Declares hub events for villagers who are registered, selected, put on a pedestal or die, and
 * for changes to their number.
 */
#pragma once
#include "foundation/HubEvent.h"

// Listeners get a bare pointer, which does not keep the villager alive after the call.
class Villager;
// Passed by const reference: a listener that needs the report later must copy it.
struct StatusReport;

// People come, go and are chosen.
namespace EventManager::Game
{
HUB_EVENT(VillagersUpdated, OnVillagersUpdated)
HUB_EVENT(VillagersMaxUpdated, OnVillagersMaxUpdated)
HUB_EVENT(PedestalActivated, OnPedestalActivated, Villager*)
HUB_EVENT(PedestalDeactivated, OnPedestalDeactivated, Villager*)
HUB_EVENT(NewPregnancy, OnNewPregnancy)
HUB_EVENT(VillagerDied, OnVillagerDied, Villager*)
HUB_EVENT(VillagerRegistered, OnVillagerRegistered, Villager*)
HUB_EVENT(DummyVillagerRegistered, OnDummyVillagerRegistered, Villager*)
HUB_EVENT(VillagerUnregistered, OnVillagerUnregistered, Villager*)
HUB_EVENT(VillagerUpdateSavedPosition, OnVillagerUpdateSavedPosition)
HUB_EVENT(VillagerSelected, OnVillagerSelected, Villager*)
HUB_EVENT(StatusUpdate, OnStatusUpdate, const StatusReport&)
}
