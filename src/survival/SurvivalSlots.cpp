/*
 * Builds the list of villages and free places that the survival menus work with. Villages and
 * places share one list of strings, where a place is written as its kind instead of a name. The
 * numbers are given last, when the whole list is known.
 */
#include "survival/SurvivalSlots.h"

#include "data/StoreItemDefinition.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"

#include <algorithm>

namespace
{
// Villages keep their number; the places get the free ones, from 1.
void Number(std::vector<SurvivalSlot>& slots)
{
    // "Survival3" gives 3; a name without this prefix, which includes the kinds of places, gets -1
    // until the second loop. With Survival1 and Survival3 in the list, the places become 2 and 4.
    // Each number is stored before the next search, so no two places get the same one.
    constexpr std::string_view prefix = "Survival";
    for (SurvivalSlot& slot : slots)
        slot.number = slot.save.starts_with(prefix) ? std::atoi(slot.save.c_str() + prefix.size()) : -1;
    for (SurvivalSlot& slot : slots)
        for (int number = 1; slot.number < 0; ++number)
            if (std::ranges::find(slots, number, &SurvivalSlot::number) == slots.end())
                slot.number = number;
}
}

// The order is running villages, places, finished villages. One place for sale is always added, so
// the list is never empty, and callers count on that.
std::vector<SurvivalSlot> SurvivalSlots::GetSaveList()
{
    std::vector<std::string> running, finished;
    for (const std::string& village : GameSave::VillageNames())
        if (GameSave::IsFounded(village))
            (GameSave::SaveComplete(village) ? finished : running).push_back(village);
    // Sorted as text, so "Survival10" comes before "Survival2".
    std::ranges::sort(running);
    std::ranges::sort(finished);

    const int freeSaves = GameSave::TitleFlagInt("survivalFreeSaveSlots", 1);
    // A count below zero adds nothing; cast to size_t without the max, it would become a huge
    // number.
    const auto add = [&running](int count, const char* kind) { running.insert(running.end(), static_cast<size_t>(std::max(count, 0)), kind); };
    add(freeSaves + GameSave::GetServerInventoryItemCount("Survival_SaveSlotPermanent") - static_cast<int>(GameSave::GetPermanentSaves().size()),
        SurvivalSlot::permanent);
    // By now running also holds the permanent places just added, so they are counted too. With one
    // free save and neither items nor villages, there is one permanent place and 1 + 0 - 1 = 0
    // bought ones.
    add(freeSaves + GameSave::GetServerInventoryItemCount("Survival_SaveSlot") - static_cast<int>(running.size() + finished.size()), SurvivalSlot::bought);
    add(GameSave::GetServerInventoryItemCount("Survival_SaveSlotReward"), SurvivalSlot::reward);
    add(1, SurvivalSlot::forSale);

    std::vector<SurvivalSlot> slots;
    for (const std::vector<std::string>* list : {&running, &finished})
        for (const std::string& save : *list)
            slots.push_back({save});
    Number(slots);
    return slots;
}
