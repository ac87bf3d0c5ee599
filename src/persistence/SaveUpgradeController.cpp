#include "persistence/SaveUpgradeController.h"

#include "data/DataStorage.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "foundation/EventManager.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "persistence/SaveController.h"
#include "persistence/SaveUpgrades.h"
#include "screen/AlertPop.h"

REGISTER_COMPONENT(SaveUpgradeController);

void SaveUpgradeController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Save::UpgradeGameSaveRequest.Subscribe(this, &SaveUpgradeController::HandleUpgrade);
}

void SaveUpgradeController::OnDestroy()
{
    if (s_instance.Names(this))
        s_instance.Clear();
}

void SaveUpgradeController::HandleUpgrade(int versionLoaded, std::map<std::string, SaveValue>& data, std::map<std::string, int>&)
{
    Object().Destroy();
    bool changed = false;
    for (const SaveUpgrade& upgrade : SaveUpgrades())
    {
        if (upgrade.version < versionLoaded)
            continue;
        try
        {
            upgrade.run(data);
            changed = true;
        }
        catch (const std::exception& error)
        {
            Log::Error("the saved game can't be brought from version {} to {}: {}", upgrade.version, upgrade.version + 1, error.what());
            return ShowFailure();
        }
    }
    if (changed)
    {
        SaveController::UpdateKey("saveVersion", SaveValue::Of(DataStorage::SaveVersion));
        SaveController::ForceSave(false);
    }
    EventManager::Load::OnGameFirstLoad(data);
}

void SaveUpgradeController::ShowFailure()
{
    AlertPop::AlertQueue alert{.id = "bad upgrade", .title = "AP_CantUpgrade_Title", .message = "AP_CantUpgrade_Msg"};
    alert.buttons = {"AP_CantUpgrade_Yes", "AP_CantUpgrade_No", "AP_CantUpgrade_Reset"};
    alert.onClose = [](const std::string&, int button) {
        // The first one, a request for help, ends like the second: the game begins anew and tries again.
        button == 2 ? GameSystem::ResetProfile(false) : GameControlAccess::ResetGame();
    };
    AlertPop::Show(alert, true);
}
