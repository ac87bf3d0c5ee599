/*
 * Writes the number of villagers and the village's limit into a label. While enabled it listens to
 * the events that can change either number, and each of them leads to Refresh, which reads both
 * afresh from the VillagerManager.
 */
#include "screen/PopulaceDisplay.h"

#include "engine/ui/Label.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "villagers/VillagerManager.h"

REGISTER_COMPONENT(PopulaceDisplay);

namespace
{
// OnEnable and OnDisable both walk this list, so an event added here is subscribed and
// unsubscribed alike. VillageNewChapter stays apart because its handler takes two numbers.
constexpr HubEvent<>* reasonsToCount[] = {&EventManager::Game::VillagersUpdated, &EventManager::Game::VillagersReady, &EventManager::Game::NewPregnancy,
    &EventManager::Game::NewTotemAdded, &EventManager::Game::VillagersMaxUpdated};
}

std::span<const Field> PopulaceDisplay::Fields()
{
    static constexpr Field fields[] = {FIELD(PopulaceDisplay, "text", m_text)};
    return fields;
}

void PopulaceDisplay::OnEnable()
{
    for (HubEvent<>* event : reasonsToCount)
        event->Subscribe(this, &PopulaceDisplay::Refresh);
    EventManager::Game::VillageNewChapter.Subscribe(this, &PopulaceDisplay::HandleNewChapter);
    // Catches up with changes that happened while nothing was subscribed.
    Refresh();
}

void PopulaceDisplay::OnDisable()
{
    for (HubEvent<>* event : reasonsToCount)
        event->Unsubscribe(this, &PopulaceDisplay::Refresh);
    EventManager::Game::VillageNewChapter.Unsubscribe(this, &PopulaceDisplay::HandleNewChapter);
}

void PopulaceDisplay::Refresh()
{
    const VillagerManager* roster = VillagerManager::Instance();
    // Without a roster or a label the old text stays.
    if (roster && m_text)
        m_text->SetText(Utils::Localize("Village_Populace", {std::to_string(roster->VillagersCount()), std::to_string(roster->MaxVillageSize())}));
}
