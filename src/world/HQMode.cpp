/*
 * Switches its object on or off by the quality setting, first when the save is loaded and then at
 * each toggle.
 */
#include "world/HQMode.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SceneEvents.h"
#include "persistence/GameSaveAccount.h"

REGISTER_COMPONENT(HQMode);

void HQMode::Awake()
{
    if (DataStorage::Loaded())
        HandleGameLoaded();
    else
        EventManager::Load::GameLoaded.Subscribe(this, &HQMode::HandleGameLoaded);
}

void HQMode::HandleGameLoaded()
{
    EventManager::Load::GameLoaded.Unsubscribe(this, &HQMode::HandleGameLoaded);
    // exchange returns the old value, so a second call ends here and the toggle is subscribed only
    // once.
    if (std::exchange(init, true))
        return;
    const SettingsDefinition* settings = GameSave::Settings();
    // Without settings the object is hidden.
    HandleHighQualityToggled(settings && settings->hq);
    EventManager::System::HighQualityToggled.Subscribe(this, &HQMode::HandleHighQualityToggled);
}

void HQMode::HandleHighQualityToggled(bool highQuality) { Object().SetActive(highQuality); }
