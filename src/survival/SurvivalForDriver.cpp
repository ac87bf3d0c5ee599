// For driver scripts: into a survival village, and what afflicts it.
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "foundation/GameControlAccess.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "screen/MenuController.h"
#include "survival/AfflictionController.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalSlots.h"
#include "survival/TrySurvivalMenu.h"
#include "villagers/VillagerManager.h"

namespace
{
// A new village of this scenario on the first place that is free.
void PlayScenario(std::string_view id)
{
    const std::string scenario(id);
    if (!DataStorage::GetScenario(scenario))
        throw Driver::Failure(fmt::format("there is no scenario \"{}\"", scenario));
    const std::vector<SurvivalSlot> slots = SurvivalSlots::GetSaveList();
    const auto free = std::ranges::find_if(slots, [](const SurvivalSlot& slot) { return !slot.IsVillage(); });
    const std::string save = free->VillageName();
    GameSave::UnlockSurvival();
    if (free->IsPermanent())
        GameSave::AddPermanentSave(save);
    GameSave::AddVillageName(save);
    GameSave::SetScenarioToMap(save, scenario);
    MenuController::ClearQueue();
    GameControlAccess::GotoCustomGame(save, true, scenario, true);
}

void BeginAffliction(std::string_view id)
{
    AfflictionController* scenario = AfflictionController::Instance();
    if (!scenario || !scenario->ActivateAfflictionCheat(std::string(id)))
        throw Driver::Failure("no survival village is open, or there is no such affliction");
}

int ValueOf(std::string_view goal)
{
    for (const auto& milestone : AfflictionController::MapMilestones())
        if (NameOf(milestone->milestoneStat) == goal)
            return milestone->currentValue;
    throw Driver::Failure("there is no such goal");
}

std::string RankOf(std::string_view village)
{
    constexpr const char* ranks[] = {"none", "bronze", "silver", "gold"};
    return ranks[GameSave::GetSaveMilestoneRank(std::string(village))];
}

// "Survival1": "castaways 3 gold", "castaways 5 over"; without a name all of them.
std::string Slots(std::string_view wanted)
{
    std::string all;
    for (const SurvivalSlot& slot : SurvivalSlots::GetSaveList())
    {
        const auto record = slot.IsVillage() ? GameSave::GetScenarioInMap(slot.save) : nullptr;
        const std::string rank = RankOf(slot.save);
        const std::string text = !record ? "free"
                                         : fmt::format("{} {}{}{}", record->scenario, GameSave::GetDays(slot.save), rank == "none" ? "" : " " + rank,
                                               record->complete ? " over" : "");
        if (slot.save == wanted)
            return text;
        all += fmt::format("{}{}: {}", all.empty() ? "" : ", ", slot.save, text);
    }
    return wanted.empty() ? all : "gone";
}

[[maybe_unused]] const bool registered = Driver::Given("scenario", PlayScenario) && Driver::Given("affliction", BeginAffliction)
    && Driver::Given("survival", [](std::string_view) { TrySurvivalMenu::SurvivalUnlocked(); })
    && Driver::Given("gathered", [](std::string_view item) { AfflictionController::HandleItemGathered(std::string(item)); })
    && Driver::Answer("affliction", [](std::string_view) { return AfflictionController::GetCurrentAffliction(); })
    && Driver::Answer("milestone", [](std::string_view goal) { return std::to_string(ValueOf(goal)); }) && Driver::Answer("slots", Slots) && Driver::Answer("rank", RankOf)
    && Driver::Answer("invaders", [](std::string_view) { return std::to_string(VillagerManager::Exists() ? VillagerManager::Instance()->aggressiveVillagers.size() : 0); });
}
