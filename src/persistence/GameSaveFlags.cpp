// What happened once in a village.
#include "foundation/events/TriggerEvents.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

SaveList<std::string>& GameSave::TriggerOnces() { return Village().triggerOnces; }
bool GameSave::HasTriggeredOnce(const std::string& trigger) { return TriggerOnces().Contains(trigger); }

// A repeated trigger still raises the event, with true as its second argument, but adds and saves
// nothing.
void GameSave::TriggerOnce(const std::string& trigger)
{
    if (!HasVillage())
        return;
    if (HasTriggeredOnce(trigger))
    {
        EventManager::Game::OnFlagTriggered(trigger, true);
        return;
    }
    // Added before the event, so a listener that asks HasTriggeredOnce already gets true.
    TriggerOnces().Add(trigger);
    EventManager::Game::OnFlagTriggered(trigger, false);
    SaveController::SaveGame();
}
