/*
 * Reads the number of unviewed collectibles from the save, on enabling and whenever
 * CollectiblesUpdated is raised, and shows it in a badge that is hidden at zero.
 */
#include "screen/CollectionsMeterCount.h"

#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/IslandEvents.h"
#include "persistence/GameSaveCrafting.h"

REGISTER_COMPONENT(CollectionsMeterCount);

std::span<const Field> CollectionsMeterCount::Fields()
{
    static constexpr Field fields[] = {FIELD(CollectionsMeterCount, "count", m_count), FIELD(CollectionsMeterCount, "holder", m_holder)};
    return fields;
}

void CollectionsMeterCount::Awake()
{
    EventManager::Game::CollectiblesUpdated.Subscribe(this, &CollectionsMeterCount::Refresh);
}

void CollectionsMeterCount::Refresh()
{
    const int unseen = GameSave::NumUnviewedCollectibles();
    // At zero the old number stays in the label, which goes unseen as the holder is hidden.
    if (m_count && unseen != 0)
        m_count->SetText(std::to_string(unseen));
    SetShown(m_holder, unseen != 0);
}
