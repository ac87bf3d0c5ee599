/*
 * Sets a part's visibility from a saved flag, when enabled and again after each triggered flag.
 */
#include "screen/ShownWithFlag.h"

#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "persistence/GameSaveFlags.h"

REGISTER_COMPONENT(ShownWithFlag);

std::span<const Field> ShownWithFlag::Fields()
{
    static constexpr Field fields[] = {FIELD(ShownWithFlag, "flag", m_flag), FIELD(ShownWithFlag, "part", m_part)};
    return fields;
}

void ShownWithFlag::Awake()
{
    // The event's arguments are ignored: Show asks the save for its own flag.
    EventManager::Game::FlagTriggered.Subscribe(this, [this](const std::string&, bool) { Show(); });
}

void ShownWithFlag::Show() const { SetShown(m_part, GameSave::HasTriggeredOnce(m_flag)); }
