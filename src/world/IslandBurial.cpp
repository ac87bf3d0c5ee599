// From a dead villager to a grave.
#include "world/IslandWork.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/StatusReport.h"
#include "villagers/CharacterInfoMenu.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"

namespace
{
constexpr int gravesPerBatch = 20;

void AddGrave(const VillagerSave& dead)
{
    auto& graves = GameSave::TombStones();
    const std::shared_ptr<TombStoneSave> grave = TombStoneSave::Of(dead);
    if (!graves.HasObjectKey(grave->id) && graves.Count() >= graves.BatchCount() * gravesPerBatch)
        if (const std::shared_ptr<TombStoneSave> oldest = GameSave::GetOldestTombStone())
            graves.RemoveObject(*oldest);
    graves.SetObject(grave);
}
}

void IslandSteps::BuryDead(const IslandWork& work)
{
    if (!work.villager || !work.villager->GetStatus())
        return;
    Villager& dead = *work.villager;
    const int id = dead.ID();
    const std::string identifier = dead.Identifier();
    AddGrave(*dead.GetStatus());
    if (CharacterInfoMenu::CheckOpen() && CharacterInfoMenu::VillagerShowing() == identifier)
        CharacterInfoMenu::ForceNextVillager();
    if (VillagerSelectionAndReportController::SelectedVillager() == &dead)
        VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
    dead.Object().Destroy();
    GameSave::Villagers().RemoveObjectByKey(id);
    GameSave::StatusReports().RemoveObjectByKey(identifier);
    if (const VillagerManager* roster = VillagerManager::Instance())
        roster->CheckVillageStatus();
    MausoleumMenu::UpdateGrid();
}
