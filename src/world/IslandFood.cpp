// What villagers bring home to eat: more, the more the village knows about farming.
#include "world/IslandWork.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/CoconutTree.h"
#include "nature/Farm.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "puzzles/Reservoir.h"
#include "survival/AfflictionController.h"
#include "villagers/Villager.h"
#include "world/IslandExtension.h"

// Turns a finished piece of work into food. The Add steps choose a base amount from the farming
// level, and Gather multiplies it by the affliction factor, adds a lucky find, pays it into the
// save and reports it. Farms and coconut trees then lose what Gather answers, which leaves the
// lucky part out. Luck is a draw compared with a chance in percent.
bool IslandWork::HasLuck(float chance)
{
    return chance >= static_cast<float>(RandomController::GetInt(100, 0));
}

bool IslandWork::HasFoodLuck() const
{
    // Work without a villager counts as a chance of 0.
    return HasLuck(villager ? villager->Modifiers().bonusFood : 0);
}

namespace
{
struct FoodSource
{
    const char* reason;
    const char* word;              // in reports
    bool isReportedAlways = false; // also of simulated work
    bool isCounted = true;         // in the summary of the time away
};

int FarmingLevel()
{
    return GameSave::GetResearchState(SkillType::farming);
}

// A village that knows little brings home a fixed amount.
int Yield(int plain, int aboveLevel)
{
    const int level = FarmingLevel();
    // For crops, with 7 and 5, level 2 still yields 7, level 3 yields 8 and level 5 yields 10.
    return level > 2 ? level + aboveLevel : plain;
}

void Report(Villager& villager, const std::string& gained)
{
    AnalyticSystem::ReportEvent("HFSG.FARMING.FARM",
        {{"villagerStatus", villager.GetAnalyticStatus()},
            {"learningAndNourishmentRate", fmt::format("LR{},NR{}", villager.Modifiers().learnBonus, villager.Modifiers().bonusFood)},
            {"foodTypeAndPointsEarned", gained}});
}

// Answers how much was taken from the source: a lucky find comes on top.
int Gather(const IslandWork& work, int base, float factor, const FoodSource& source)
{
    const int luck = work.HasFoodLuck() ? 3 : 0;
    // The two parts are cut to whole numbers separately, since just the first is taken from the
    // source. With a factor of 1.5 and a base of 7 they are 10 and 4, so 14 in all, although 1.5
    // times 10 is 15.
    const int amount = static_cast<int>(factor * static_cast<float>(base));
    const int bonus = static_cast<int>(factor * static_cast<float>(luck));
    GameSave::IncrementFood(amount + bonus, source.reason, work.villager ? &work.villager->Object() : nullptr);
    // Reports are sent for plans the player started. Simulated work stays out of them unless the
    // source asks otherwise.
    if (work.villager && work.villager->userActivatedPlan && (source.isReportedAlways || !GameSave::IsSimulating()))
        Report(*work.villager, source.word + std::to_string(amount + bonus));
    if (source.isCounted)
    {
        VillageInPlay::Count("food", amount);
        VillageInPlay::Count("bonusfood", bonus);
    }
    return amount;
}
}

int IslandSteps::CropsInALoad() { return Yield(7, 5); }
// A tree of 400 at farming level 4 gives 400 / 130 = 3, and 2 more for the level: 5 in all. Below
// 260 the first part stays at 2, and levels up to 2 add nothing.
int IslandSteps::CoconutsInALoad(int onTheTree) { return (onTheTree < 260 ? 2 : onTheTree / 130) + std::max(FarmingLevel() - 2, 0); }

void IslandSteps::AddCrops(const IslandWork& work)
{
    // Any other target yields nothing: no food is paid and nothing is reported.
    if (Farm* farm = dynamic_cast<Farm*>(work.target))
    {
        const int taken = Gather(work, CropsInALoad(), AfflictionController::BonusFarm(), {"farm_collect", "crops"});
        farm->SetCropsRemaining(farm->CropsRemaining() - taken);
    }
}

void IslandSteps::AddCoconuts(const IslandWork& work)
{
    CoconutTree* tree = dynamic_cast<CoconutTree*>(work.target);
    if (!tree)
        return;
    // Read once, so that the size of the load and what is left afterwards rest on the same number.
    const int left = tree->CoconutsRemaining();
    const int taken = Gather(work, CoconutsInALoad(left), AfflictionController::BonusCoconuts(), {"coconuttree_collect", "coconuts"});
    tree->SetCoconutsRemaining(left - taken);
    // A tree that has run low stops being the villager's predisposed object.
    if (work.villager && tree->CoconutsRemaining() < GameSettings::enoughCoconutsToPick)
        work.villager->SetPredisposedObject("");
}

void IslandSteps::AddFish(const IslandWork& work)
{
    int base = Yield(9, 8);
    // The halving drops the remainder: a base of 9 becomes 4. If no reservoir is found, the catch
    // stays whole.
    if (GameSave::IslandGeneric().chapter == 2)
        // The river is low until its water is held back again.
        if (const Reservoir* reservoir = IslandExtension::GetTargetType<Reservoir>("reservoir"); reservoir && !reservoir->GetHasFinished())
            base /= 2;
    Gather(work, base, AfflictionController::BonusFish(), {"fish_collect", "fish"});
}

void IslandSteps::AddMushrooms(const IslandWork& work)
{
    // The two flags make mushrooms reported even from simulated work, but leave them out of the
    // summary of the time away.
    Gather(work, Yield(8, 6), AfflictionController::BonusMushrooms(), {"mushroom_collect", "mushroom", true, false});
    EventManager::Game::OnMushroomCollected();
}
