// What is reported of the village's progress, and of the player whenever the game is left.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameServices.h"
#include "persistence/FacebookController.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSavePuzzles.h"
#include "puzzles/PuzzleLogicExtension.h"
#include "services/Device.h"
#include "villagers/VillagerManager.h"

namespace
{
// Tallies steps and puzzles together. All counts begin at zero, so a map can make an empty tally
// the first time a chapter turns up.
struct PuzzleCount
{
    int steps = 0, stepsDone = 0, puzzles = 0, puzzlesDone = 0;

    // A puzzle is done when its finished steps reach the number it has. With 3 of 4 steps done,
    // this adds 4, 3, 1 and 0 to the fields in their order.
    void Add(const PuzzleLogicDefinition& puzzle)
    {
        const int all = static_cast<int>(puzzle.steps.size());
        const int done = PuzzleLogicExtension::GetSteps(puzzle);
        steps += all;
        stepsDone += done;
        ++puzzles;
        puzzlesDone += done >= all;
    }
    // Rounded down to whole percents: 7 steps of 9 give 700 / 9 = 77. Multiplying comes first,
    // since 7 / 9 in whole numbers would already be 0. With no steps at all it says "0" instead of
    // dividing by zero.
    std::string Percent() const { return std::to_string(steps > 0 ? stepsDone * 100 / steps : 0); }
};

// Counted afresh from the definitions at each call, so there is no running total to keep in step
// with the save.
PuzzleCount CountPuzzles()
{
    PuzzleCount all;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        all.Add(*puzzle);
    return all;
}

// The same spelling as TextOf in AnalyticSystem.cpp gives, so that a yes reads alike in events and
// in properties.
std::string YesOrNo(bool value) { return value ? "True" : "False"; }
}

// `number` is the step's index from 0. An unknown puzzle or an index outside its steps ends it
// before anything is sent.
void AnalyticSystem::HandlePuzzleStep(const std::string& puzzleId, int number)
{
    const auto puzzle = DataStorage::GetPuzzleSteps(puzzleId);
    if (!puzzle || number < 0 || static_cast<size_t>(number) >= puzzle->steps.size())
        return;
    const PuzzleStepLogic& step = *puzzle->steps[static_cast<size_t>(number)];
    // Only the puzzle's id is put in capitals; the step's own part goes out as it is written.
    // "release_the_kraken" with "EYE2_DELIVERED" gives the very name that IsForAdvertisers looks
    // for, so a change of either also changes who hears of it.
    if (!step.completionEvent.empty())
        GameSave::PuzzleProgress().SendEvent(puzzleId, number, "HFSG.PUZZLE." + Utils::ToUpper(puzzleId) + "_STEP_" + step.completionEvent);
    ReportUserData("puzzlesProgress", CountPuzzles().Percent());
}

void AnalyticSystem::HandlePuzzleFinished(const std::string& puzzleId)
{
    Parameters reward;
    const auto puzzle = DataStorage::GetPuzzleSteps(puzzleId);
    // Without lavastones the list stays empty and the report has no "reward" at all. An unknown
    // puzzle is still reported as complete, just without reward and achievements.
    if (puzzle && puzzle->lavastones > 0)
        reward = {{"reward", fmt::format("lavastone{}", puzzle->lavastones)}};
    // The steps can be done in any order, so the one that names it needn't be the last.
    for (const auto& step : puzzle ? puzzle->steps : decltype(puzzle->steps)())
        if (!step->completionAchievement.empty())
            GameServices::TriggerAchivement(step->completionAchievement);
    ReportEvent("HFSG.PUZZLE." + Utils::ToUpper(puzzleId) + "_COMPLETE", reward);

    // Every puzzle is sorted into its chapter, not just the one now finished, so a chapter whose
    // report is still owing gets it at the next finish.
    std::map<int, PuzzleCount> chapters;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        chapters[puzzle->chapter].Add(*puzzle);
    // The flag, "pz_3" for chapter 3, is what keeps a complete chapter from being reported again
    // at each later finish.
    for (const auto& [chapter, count] : chapters)
        if (const std::string once = fmt::format("pz_{}", chapter); count.puzzlesDone == count.puzzles && !GameSave::HasTriggeredOnce(once))
        {
            ReportEvent(fmt::format("HFSG.PUZZLE.PUZZLE_CHAPTER_{}_COMPLETE", chapter));
            GameSave::TriggerOnce(once);
        }
    const PuzzleCount all = CountPuzzles();
    UpdateUserProperties({{"puzzlesProgress", all.Percent()}, {"puzzlesCompleted", std::to_string(all.puzzlesDone)}});
}

void AnalyticSystem::HandleRoomChanged()
{
    if (const VillagerManager* people = VillagerManager::Instance())
        ReportUserData("maxPopulationSize", std::to_string(people->MaxVillageSize()));
}

// Called when the game is paused. It has a side effect: the counts of food and tech in
// VillageInPlay are emptied here.
void AnalyticSystem::DescribePlayer()
{
    const auto totems = [](const char* totem, float bonus) {
        return std::to_string(GameSave::GetServerInventoryItemCount(totem) * static_cast<int>(bonus));
    };
    TextParameters properties{{"daysActive", std::to_string(GameSave::DaysActive())},
        {"daysActiveLifetime", std::to_string(GameSave::DaysActiveLifetime())}, {"launch", std::to_string(GameSave::GameLaunch())},
        {"sessions", std::to_string(GameSave::Sessions())}, {"sessionsLifetime", std::to_string(GameSave::SessionsLifetime())},
        {"fbLoggedIn", YesOrNo(FacebookController::LoggedIn())}, {"playfabId", GameSave::UUID()}, {"deviceID", Device::Id()},
        {"learningRate", totems("Totem1", GameSettings::totem1Bonus)}, {"scienceRate", totems("Totem2", GameSettings::totem2Bonus)},
        {"lifeRate", totems("Totem3", GameSettings::totem3Bonus)}, {"nourishmentRate", totems("Totem4", GameSettings::totem4Bonus)},
        {"resetsCount", std::to_string(GameSave::ResetCount())}, {"isTester", YesOrNo(GameSave::UserIsTester())},
        {"isPoi", YesOrNo(GameSave::UserIsPOI())}};
    // Without a village these properties are left out, not sent as zero.
    if (const VillagerManager* people = VillagerManager::Instance())
        properties.insert(properties.end(),
            {{"populationSize", std::to_string(people->VillagersCount())}, {"preferredSkillsCount", people->GetVillageSkillDemos()},
                {"buildingsRepaired", std::to_string(people->GetCountofRepairedBuildings())},
                {"buildingsProgress", std::to_string(people->GetTotalBuildingsProgress())}});
    UpdateUserProperties(properties);

    // What was earned and eaten since the last pause, in one sum each.
    const auto take = [](std::initializer_list<const char*> counts) {
        // Each count is set back to zero as it is read: 30 "food" and 5 "bonusfood" give 35 now,
        // and nothing at the next pause unless more came in.
        int sum = 0;
        for (const char* count : counts)
            sum += std::exchange(VillageInPlay::counts[count], 0);
        return sum;
    };
    VirtualCurrencyGiven("FD", take({"food", "bonusfood"}));
    // VirtualCurrencyPurchase doesn't look at the cost, so a zero must be stopped here;
    // VirtualCurrencyGiven drops it by itself. All that was eaten goes as one purchase.
    if (const int eaten = take({"atefood"}); eaten > 0)
        VirtualCurrencyPurchase("eatenFoodSim", "FD", eaten, 1);
    VirtualCurrencyGiven("TP", take({"tech", "bonustech"}));
}
