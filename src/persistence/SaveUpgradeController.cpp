/*
 * Waits for the request to upgrade loaded data, first finishes an upgrade that was broken off,
 * then runs the steps from the loaded version onwards on the data in place. Only when all have
 * succeeded is the result saved and announced to the game; a failing step ends in an alert
 * instead.
 */
#include "persistence/SaveUpgradeController.h"

#include "data/DataStorage.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "persistence/SaveController.h"
#include "persistence/SaveUpgrades.h"
#include "persistence/UpgradePlan.h"
#include "persistence/Windows.h"

REGISTER_COMPONENT(SaveUpgradeController);

namespace
{
constexpr const char* versionKey = "saveVersion";
}

void SaveUpgradeController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Save::UpgradeGameSaveRequest.Subscribe(this, &SaveUpgradeController::HandleUpgrade);
}

void SaveUpgradeController::HandleUpgrade(int versionLoaded, std::map<std::string, SaveValue>& data, std::map<std::string, int>&)
{
    Object().Destroy();
    const bool wasInterrupted = UpgradePlan::Finish(data);
    // Finishing may have changed the stored version, so it is read again: if it now says 8, the
    // steps 0 to 7 are all skipped instead of running twice.
    if (wasInterrupted)
        versionLoaded = data[versionKey].GetInt();
    const bool isOld = versionLoaded < DataStorage::SaveVersion;
    // Copied before the first step, because the plan is saved from the states before and after.
    const SaveData before = data;
    for (const SaveUpgrade& upgrade : SaveUpgrades())
    {
        // Data of version 5 skips the steps 0 to 4 and starts with 5.
        if (upgrade.version < versionLoaded)
            continue;
        try
        {
            upgrade.run(data);
        }
        catch (const std::exception& error)
        {
            Log::Error("the saved game can't be brought from version {} to {}: {}", upgrade.version, upgrade.version + 1, error.what());
            // Leaves before UpgradePlan::Save, so half-changed data is neither saved nor
            // announced.
            return ShowFailure();
        }
    }
    if (isOld)
    {
        SaveData after = data;
        after[versionKey] = SaveValue::Of(DataStorage::SaveVersion);
        UpgradePlan::Save(before, after);
    }
    if (isOld || wasInterrupted)
        SaveController::ForceSave(false);
    EventManager::Load::OnGameFirstLoad(data);
}

void SaveUpgradeController::ShowFailure()
{
    PlayerAlert alert{.id = "bad upgrade", .title = "AP_CantUpgrade_Title", .message = "AP_CantUpgrade_Msg"};
    alert.buttons = {"AP_CantUpgrade_Yes", "AP_CantUpgrade_No", "AP_CantUpgrade_Reset"};
    alert.kinds = {PlayerAlert::AnswerKind::Shows, PlayerAlert::AnswerKind::Does, PlayerAlert::AnswerKind::Loses};
    // An index into buttons, as is the button in onClose: 1 only resets the game, 0 asks for help
    // first, and 2 resets the profile instead.
    alert.harmless = 1;
    alert.onClose = [](const std::string&, int button) {
        if (button == 2)
            return GameSystem::ResetProfile(false);
        if (button == 0)
            Windows::askForHelp();
        GameControlAccess::ResetGame();
    };
    Windows::show(alert, true);
}
