// For driver scripts: into a survival village, and what afflicts it.
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "engine/text/PlainText.h"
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
    // Checked before the first write, so a mistyped id leaves the saves and the menu queue as they
    // were.
    if (!DataStorage::GetScenario(scenario))
        throw Driver::Failure(fmt::format("there is no scenario \"{}\"", scenario));
    const std::vector<SurvivalSlot> slots = SurvivalSlots::GetSaveList();
    const auto free = std::ranges::find_if(slots, [](const SurvivalSlot& slot) { return !slot.IsVillage(); });
    const std::string save = free->VillageName();
    GameSave::UnlockSurvival();
    if (free->IsPermanent())
        GameSave::AddPermanentSave(save);
    GameSave::AddVillageName(save);
    // Ties the scenario to the save before the game goes there; Slots asks for this record when it
    // describes the village.
    GameSave::SetScenarioToMap(save, scenario);
    MenuController::ClearQueue();
    GameControlAccess::GotoCustomGame(save, true, scenario, true);
}

void BeginAffliction(std::string_view id)
{
    // The null test comes first, so the cheat is only tried on a controller that exists. Both ways
    // to fail share one message.
    AfflictionController* scenario = AfflictionController::Instance();
    if (!scenario || !scenario->ActivateAfflictionCheat(std::string(id)))
        throw Driver::Failure("no survival village is open, or there is no such affliction");
}

int ValueOf(std::string_view goal)
{
    // The goal is compared with the name of the enumerator, such as "HighestPopulation", so case
    // and spelling must match. An empty list ends in the same failure as an unknown goal.
    for (const auto& milestone : AfflictionController::MapMilestones())
        if (NameOf(milestone->milestoneStat) == goal)
            return milestone->currentValue;
    throw Driver::Failure("there is no such goal");
}

// Towards the ranks: "FoodGathered 2000".
void Reach(std::string_view words)
{
    // "FoodGathered 2000" splits into the goal "FoodGathered" and the value "2000". A value that
    // is no whole number counts as 0 instead of failing.
    const auto [goal, value] = Driver::TakeWord(words);
    for (const auto& milestone : AfflictionController::MapMilestones())
        if (NameOf(milestone->milestoneStat) == goal)
            return AfflictionController::UpdateMilestoneValues(milestone->milestoneStat, ParseWhole(std::string(value)).value_or(0));
    throw Driver::Failure("no survival village is open, or it has no such goal");
}

// "Survival1": "castaways 3 gold", "castaways 5 over"; without a name all of them.
std::string Slots(std::string_view wanted)
{
    // Indexed by rank, 0 to 3. Each word brings its own space, so a village without a rank reads
    // "castaways 3" with nothing trailing.
    constexpr const char* ranks[] = {"", " bronze", " silver", " gold"};
    std::string all;
    for (const SurvivalSlot& slot : SurvivalSlots::GetSaveList())
    {
        // A village without a scenario record reads "free", just like a slot without a village.
        const auto record = slot.IsVillage() ? GameSave::GetScenarioInMap(slot.save) : nullptr;
        const std::string text = !record ? "free"
                                         : fmt::format("{} {}{}{}", record->scenario, GameSave::GetDays(slot.save), ranks[GameSave::GetSaveMilestoneRank(slot.save)],
                                             record->complete ? " over" : "");
        if (slot.save == wanted)
            return text;
        all += fmt::format("{}{}: {}", all.empty() ? "" : ", ", slot.save, text);
    }
    // A name gets here only when no slot bears it.
    return wanted.empty() ? all : "gone";
}

// Initialising this constant is what registers the words. The chain stops at the first
// registration that returns false, leaving out those after it. "affliction" and "milestone" stand
// on both sides: Given changes the state, Answer reads it back as text.
[[maybe_unused]] const bool registered = Driver::Given("scenario", PlayScenario) && Driver::Given("affliction", BeginAffliction) && Driver::Given("milestone", Reach)
    && Driver::Given("survival", [](std::string_view) { TrySurvivalMenu::SurvivalUnlocked(); })
    && Driver::Given("gathered", [](std::string_view item) { AfflictionController::HandleItemGathered(std::string(item)); })
    && Driver::Answer("affliction", [](std::string_view) { return AfflictionController::GetCurrentAffliction(); })
    && Driver::Answer("milestone", [](std::string_view goal) { return std::to_string(ValueOf(goal)); }) && Driver::Answer("slots", Slots)
    && Driver::Answer("invaders", [](std::string_view) { return std::to_string(VillagerManager::Exists() ? VillagerManager::Instance()->aggressiveVillagers.size() : 0); });
}
