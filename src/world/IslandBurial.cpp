// From a dead villager to a grave.
#include "world/IslandWork.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/StatusReport.h"
#include "villagers/CharacterInfoMenu.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"

namespace
{
// The room for graves grows with the batches of the save: two batches hold 40.
constexpr int gravesPerBatch = 20;

void AddGrave(const VillagerSave& dead)
{
    // A grave whose key is already there is written over and pushes nobody out. A new one takes
    // the place of the oldest once the room is used up: with two batches the 40th is simply added,
    // and the 41st removes one first.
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
    // Without a record nothing at all happens, and the villager's object stays. The shared pointer
    // keeps the record usable after it has left the save.
    const std::shared_ptr<VillagerSave> dead = RecordOf(work.villager);
    if (!dead)
        return;
    // Taken before the object is destroyed, because the status report is removed by it afterwards.
    const std::string identifier = IdentifierOf(work.villager);
    AddGrave(*dead);
    // The menu and the selection let go of the villager while its object still exists.
    if (CharacterInfoMenu::CheckOpen() && CharacterInfoMenu::VillagerShowing() == identifier)
        CharacterInfoMenu::ForceNextVillager();
    if (VillagerSelectionAndReportController::SelectedVillager() == work.villager)
        VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
    ObjectOf(*work.villager).Destroy();
    GameSave::Villagers().RemoveObjectByKey(dead->id);
    GameSave::StatusReports().RemoveObjectByKey(identifier);
    if (const VillagerManager* roster = VillagerManager::Instance())
        roster->CheckVillageStatus();
    MausoleumMenu::UpdateGrid();
}
