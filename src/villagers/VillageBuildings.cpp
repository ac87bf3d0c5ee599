// The nine buildings, and how many people they house.
#include "data/GameSettings.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/VillagerSave.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

namespace
{
// One row of the table below, from which progress, repairs and housing are all worked out.
struct Building
{
    const char* id;
    const char* key;   // in reports
    bool inRecords;    // its record tells whether it is repaired, also while the object is not there
    int housesAtFirst; // people, once repaired, in chapter 1
    int houses;        // later
};
// With all houses repaired, chapter 1 gives 5 + 2 + 2 + 2 = 11 places and later chapters 2 + 2 + 2
// + 2 + 5 = 13. The clay hut houses people only at first, the school and the residence only later.
constexpr Building buildings[] = {
    {"clayhut", "clay", false, 5, 0},
    {"crafthut", "craft", false, 0, 0},
    {"breedinghut", "breed", false, 0, 0},
    {"huta", "huta", true, 2, 2},
    {"hutb", "hutb", true, 2, 2},
    {"hutc", "hutc", true, 2, 2},
    {"school", "school", false, 0, 2},
    {"residencehut", "res", false, 0, 5},
    {"healinghut", "heal", false, 0, 0},
};

bool IsRepaired(const Building& building)
{
    if (building.inRecords)
        return GameSave::HutCompleted(building.id);
    // Without its object such a building counts as not repaired.
    InteractiveObject* object = Island::GetTarget(building.id);
    return object && object->IsFixed();
}

// Capped, so that 12 steps on a building that needs 10 can't make up for work lacking on another
// one.
int StepsDone(InteractiveObject& object) { return std::min(object.Progress(), object.StepsToComplete()); }

int ChildrenExpected(const Villager* villager) { return IsPregnant(villager) ? RecordOf(villager)->twins : 0; }

// Nothing to do gives 0 and not a division by zero.
float PerCent(int done, int all) { return all > 0 ? static_cast<float>(done) / static_cast<float>(all) * 100 : 0; }
}

// Weighs buildings by their steps instead of averaging their percentages: 5 of 10 and 30 of 30
// make 35 of 40, 87.5, cut to 87. Buildings whose object is absent count neither as done nor as
// missing.
int VillagerManager::GetTotalBuildingsProgress() const
{
    int done = 0, all = 0;
    for (const Building& building : buildings)
        if (InteractiveObject* object = Island::GetTarget(building.id))
        {
            done += StepsDone(*object);
            all += object->StepsToComplete();
        }
    return static_cast<int>(PerCent(done, all));
}

// Key and percentage follow each other without a separator, as in "clay50craft100".
std::string VillagerManager::GetVillageBuildingProgress() const
{
    std::string text;
    for (const Building& building : buildings)
        if (InteractiveObject* object = Island::GetTarget(building.id))
            text += fmt::format("{}{:.7g}", building.key, PerCent(StepsDone(*object), object->StepsToComplete()));
    return text;
}

int VillagerManager::GetCountofRepairedBuildings() const { return static_cast<int>(std::ranges::count_if(buildings, IsRepaired)); }
bool VillagerManager::AreAllBuildingsFixed() const { return std::ranges::all_of(buildings, IsRepaired); }

// ---- Room for people

int VillagerManager::MaxVillageSize() const
{
    const int limit = SurvivalStartingState::GetPopCap();
    // A positive cap of the starting state replaces the usual size; totems and houses are added to
    // either.
    int size = (limit > 0 ? limit : GameSettings::villagerSize) + GameSave::GetServerInventoryItemCount("Totem5") * GameSettings::totem5Bonus;
    const bool firstChapter = GameSave::IslandGeneric().chapter == 1;
    for (const Building& building : buildings)
        if (const int people = firstChapter ? building.housesAtFirst : building.houses; people > 0 && IsRepaired(building))
            size += people;
    return size;
}

// Unborn children already take their places, so a woman expecting two counts as three. People on a
// boat are added from the island's own count.
int VillagerManager::VillagersCount() const
{
    int count = Island::VillagerOnBoatCount();
    for (const Ref<Villager>& villager : villagers)
        if (IsLiving(villager.Get()))
            count += 1 + ChildrenExpected(villager.Get());
    return count;
}

// Never below zero: 14 people with room for 13 give 0.
int VillagerManager::RoomForVillagers() const { return std::max(0, MaxVillageSize() - VillagersCount()); }

// A village that is full would grow old together, so its last children may be one too many for the beds.
int VillagerManager::RoomForChildren() const
{
    // In a full village with one child and one on the way, 3 - 2 leaves room for one more; with
    // three children there is none. The larger value wins, so a village with many free places is
    // not held to three.
    constexpr int fewChildren = 3;
    int children = 0;
    for (const Ref<Villager>& villager : villagers)
        if (IsLiving(villager.Get()))
            children += (IsAdult(villager.Get()) ? 0 : 1) + ChildrenExpected(villager.Get());
    return std::max(RoomForVillagers(), fewChildren - children);
}
