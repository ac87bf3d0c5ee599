// Answers that depend on the village in play.
#include "data/DataStorage.h"

#include "data/CrackDefinitions.h"
#include "engine/core/SceneObject.h"
#include "engine/text/TextLayout.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillagerSave.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "villagers/People.h"
#include "world/Island.h"

// Resources have their texts under a prefix: "wood_resource" is looked up as
// "Resource_wood_resource". Other ids are their own key.
std::string DataStorage::NameKeyOf(const std::string& id) { return id.ends_with("_resource") ? "Resource_" + id : id; }

std::string DataStorage::GetNameForID(const std::string& id)
{
    if (id.starts_with("Villager"))
    {
        // A villager's name comes from the save record and is no translation key, so it is escaped
        // instead of localized. Without a record the general word for a villager stands in.
        const auto record = RecordOf(AsVillager(Island::GetTarget(id)));
        return record ? TextLayout::Escape(record->firstName()) : Utils::Localize("Villager");
    }
    return Utils::Localize(NameKeyOf(id));
}

std::vector<std::string> DataStorage::GetRelatedActivePuzzles(const std::string& objectId)
{
    std::vector<std::string> puzzles;
    // A puzzle is listed once however often it names the object, and the save is asked only about
    // puzzles that do name it.
    for (const auto& puzzle : PuzzleSteps())
        if (std::find(puzzle->relatedObjects.begin(), puzzle->relatedObjects.end(), objectId) != puzzle->relatedObjects.end()
            && GameSave::CheckPuzzleActive(puzzle->puzzleId))
            puzzles.push_back(puzzle->puzzleId);
    return puzzles;
}

DefinitionList<CrackWinningsDefinition> DataStorage::GetCurrentCrackWinnings()
{
    const int days = GameSave::VillageAge().Days();
    const IslandGenericSave& island = GameSave::IslandGeneric();
    const auto canBeWon = [&](const CrackWinningsDefinition& prize) {
        // Both limits are inclusive: a prize for day 3 can be won from day 3 on.
        if (prize.day > days || prize.chapter > island.chapter)
            return false;
        const auto& won = island.crackWinnings;
        // A unique prize drops out once it was won or lies in the inventory. Others skip both
        // lookups and can come again.
        return !prize.unique || (std::find(won.begin(), won.end(), prize.id) == won.end() && !GameSave::InventoryItems().HasObjectKey(prize.id));
    };
    DefinitionList<CrackWinningsDefinition> current;
    for (const auto& prize : CrackWinnings())
        if (canBeWon(*prize))
            current.push_back(prize);
    return current;
}

int DataStorage::TimeToLavastones(float seconds)
{
    const auto& price = GameSwrveBridge::craftingHutRes;
    // This also keeps the division below from a zero or negative divisor.
    if (price.craftingCost <= 0)
        return price.minimumCost;
    // Started units count in full: at a craftingCost of 60, 150 seconds make 2.5 and so 3. The
    // minimum still applies to short times.
    return std::max(price.minimumCost, static_cast<int>(std::ceil(seconds / price.craftingCost)));
}
