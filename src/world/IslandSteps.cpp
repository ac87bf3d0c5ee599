// What the work of villagers yields: the words of their plans' "advance" steps.
#include "nature/FlyingSquirrelTree.h"
#include "world/Island.h"

#include "buildings/School.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/FlyingSquirrel.h"
#include "nature/GardenSpot.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "store/DailyRewardsMenu.h"
#include "survival/AfflictionController.h"
#include "villagers/Villager.h"
#include "world/BuildingSites.h"
#include "world/IslandExtension.h"
#include "world/IslandWork.h"

namespace
{
using Work = IslandWork;

void Harvest(const Work& work, GardenSpot::CropType crop, int bonus)
{
    GardenSpot* garden = dynamic_cast<GardenSpot*>(work.target);
    if (!garden)
        return;
    // Luck is asked for with every crop, also for blueberries, whose bonus is 0 either way.
    const bool hasLuck = work.HasFoodLuck();
    garden->GiveHarvest(crop, work.villager, hasLuck ? bonus : 0);
}

// One round of research: first the risk of an injury, then the tech points from the researcher's
// skill and the level of the village.
void Research(const Work& work)
{
    if (!work.villager)
        return;
    Villager& researcher = *work.villager;
    if (RandomController::GetInt(100, 0) < GameSettings::chanceOfVocationalInjury)
    {
        researcher.SetHealth(researcher.Health() - RandomController::GetInt(10, 0));
        researcher.CheckForDeath("workInjury", "");
        // Whoever dies of the injury brings in nothing, so this has to come before the points.
        if (researcher.IsDead())
            return;
    }
    // The more the village knows, the more it gets out of the same skill.
    static constexpr float divisors[] = {7, 5, 3, 2.5f, 2.25f, 2};
    const int level = GameSave::GetResearchState(SkillType::research);
    // Levels 0 to 5 have a divisor of their own; anything outside the table gets 3. A skill of 50
    // yields 50 / 7, about 7.1, at level 0 and 25 at level 5.
    const float divisor = level >= 0 && level < static_cast<int>(std::size(divisors)) ? divisors[level] : 3;
    const int bonus = IslandWork::HasLuck(researcher.Modifiers().bonusTech) ? 4 : 0;
    const float found = static_cast<float>(researcher.SkillResearch()) / divisor;
    const float points = found + static_cast<float>(bonus);
    // The fraction is dropped only after the bonus is added: 7.1 and a lucky 4 make 11 points.
    GameSave::IncrementTechPoints(static_cast<int>(points), "Research State Advance", &researcher.Object());
    // Only work the player asked for is reported, and none of what is simulated.
    if (researcher.userActivatedPlan && !GameSave::IsSimulating())
        AnalyticSystem::ReportEvent("HFSG.RESEARCH.RESEARCH",
            {{"villagerStatus", researcher.GetAnalyticStatus()},
                {"learningAndScienceRate", fmt::format("LR{},SR{}", researcher.Modifiers().learnBonus, researcher.Modifiers().bonusTech)},
                {"techPointsEarned", points}});
    VillageInPlay::Count("tech", static_cast<int>(found));
    VillageInPlay::Count("bonustech", bonus);
}

void Eat(const Work& work)
{
    // A villager in full health takes no food, and without at least one unit in store nobody eats.
    if (!work.villager || work.villager->Health() > 99 || GameSave::GetCurrency("FD") < 1)
        return;
    Villager& eater = *work.villager;
    // About half of the meals heal a point. The food is used up either way.
    if (RandomController::GetInt(100, 0) <= 49)
    {
        eater.SetHealth(eater.Health() + 1);
        eater.SetCurrentThought("eatingHealMessage", eater.Identifier());
    }
    GameSave::UseCurrency("FD", 1, "villager_eat", &eater.Object());
    AnalyticSystem::VirtualCurrencyPurchase("villager_eat", "FD", 1, 1);
}

void Chase(const Work& work)
{
    Villager* prey = dynamic_cast<Villager*>(work.target);
    if (!prey)
        return;
    // The prey learns who is after it before it starts the plan of being chased.
    prey->SetCurrentObject(work.villager);
    prey->SetIdlePlan("beingChased", false);
}

void FeedFlyingSquirrels(const Work&)
{
    // The target of the step plays no part: all active squirrels are fed, and then the one tree
    // with this id is nibbled at, if it is there.
    for (FlyingSquirrel* squirrel : IslandExtension::GetTargetsType<FlyingSquirrel>())
        if (squirrel->GetIsActive())
            squirrel->DoFeed();
    if (auto* tree = dynamic_cast<FlyingSquirrelTree*>(Island::GetInteractiveObjectFromId("flyingsquirreltree1")))
        tree->Nibble();
}

void TakeLesson(const Work& work)
{
    if (School* school = IslandExtension::GetTargetType<School>())
        school->AdvanceSchoolTeaching(work.villager);
}

void BecomeEnlightened(const Work& work)
{
    if (work.villager)
        work.villager->SetEnlighted();
}

// True means that the step is done, false that the villager should go another round. Without a
// target there is nothing left to do, so the answer is true.
bool WorkAtObject(const Work& work)
{
    return !work.target || work.target->AdvanceState(work.villager);
}

bool Build(const Work& work)
{
    // Guards against a target that is not a building site: it counts as done and is not advanced.
    return !work.target || !IsBuildingSite(work.target->Identifier()) || WorkAtObject(work);
}

struct StepWord
{
    std::string_view word;
    void (*run)(const Work&);
};
// Words whose step is over after one go; their functions return nothing, and AdvanceState answers
// true for them. "resourceCollected" does nothing, but its row keeps it from being logged as
// unknown.
constexpr StepWord steps[] = {
    {"cropsAdded", IslandSteps::AddCrops},
    {"coconutsAdded", IslandSteps::AddCoconuts},
    {"fishAdded", IslandSteps::AddFish},
    {"mushroomsAdded", IslandSteps::AddMushrooms},
    {"gardenAddedRhubarb", [](const Work& work) { Harvest(work, GardenSpot::CropType::Rhubarb, 2); }},
    {"gardenAddedStrawberry", [](const Work& work) { Harvest(work, GardenSpot::CropType::Strawberry, 2); }},
    {"gardenAddedBlueberry", [](const Work& work) { Harvest(work, GardenSpot::CropType::Blueberry, 0); }},
    {"research", Research},
    {"eat", Eat},
    {"buryDead", IslandSteps::BuryDead},
    {"chase", Chase},
    {"feedFlyingSquirrel", FeedFlyingSquirrels},
    {"school", TakeLesson},
    {"dailyreward", [](const Work&) { DailyRewardsMenu::DisplayIfTimeElapsed(); }},
    {"yellowstatueplan", BecomeEnlightened},
    {"resourceCollected", [](const Work&) {}},
};
}

bool IslandSteps::Knows(std::string_view word)
{
    // The two words that AdvanceState handles before the table have to be named here as well.
    // Another one added there must be added here, or it counts as unknown.
    return word == "object" || word == "construction" || std::ranges::find(steps, word, &StepWord::word) != std::end(steps);
}

bool Island::AdvanceState(Villager* villager, InteractiveObject* target, const std::string& state)
{
    DebugTool::Log("<color=#9742FFFF>AdvanceState</color> villager: {}target: {}state: {}", villager ? villager->Identifier() : "null",
        target ? target->Identifier() : "null", state);
    // Villager and target may both be null; each step checks for what it needs.
    const Work work{villager, target};
    // Only these two may ask for another round.
    if (state == "object")
        return WorkAtObject(work);
    if (state == "construction")
        return Build(work);
    for (const StepWord& step : steps)
        if (step.word == state)
        {
            step.run(work);
            return true;
        }
    // An unknown word counts as done, so a misspelt plan leaves a warning and does not keep the
    // villager at the same step for ever.
    DebugTool::LogWarning("advance state not defined {}", state);
    return true;
}
