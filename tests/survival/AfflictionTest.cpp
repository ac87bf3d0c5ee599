/*
 * Plays a scenario with afflictions and checks when they strike, what they do to the village, and
 * how they end. A test completes the definitions, Enter builds the controller, and from there
 * PassMinutes moves the clock while Tick lets the controller act on it. Leave and another Enter
 * close and reopen the village, with its state kept in the saves. An affliction ends when its time
 * runs out, with its punishment, or when the steps of a solution are fulfilled through gifts or
 * CheckForSolutions. Definitions are shared, so SetUp replaces the afflictions and scenarios with
 * its own.
 */
#include "buildings/RepairableHut.h"
#include "foundation/events/AlertEvents.h"
#include "foundation/events/VillageEvents.h"
#include "persistence/AfflictionSave.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SurvivalRecords.h"
#include "survival/AfflictionController.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/AfflictionStructure.h"
#include "survival/BaseAffliction.h"
#include "survival/MilestoneBanners.h"
#include "survival/SurvivalBaseEffect.h"
#include "survival/SurvivalEffects.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

namespace
{
// A village whose scenario has one affliction, as a test describes it.
class Affliction : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        VillageInPlay::loaded = true;
        VillageInPlay::state = GameState::Normal;
        plague = std::make_shared<AfflictionDefinition>();
        plague->id = "plague";
        plague->duration = 60;
        // With a start at 30, a duration of 60 and 20 between, one is due at minute 30, 110, 190
        // and so on, every 80 minutes. Equal minimum and maximum leave nothing to chance.
        plague->minInterval = plague->maxInterval = 20;
        DataStorage::SurvivalGameAfflictions() = {plague};
        scenario = std::make_shared<SurvivalGameDefinition>();
        scenario->id = "castaways";
        scenario->minStartTime = scenario->maxStartTime = 30;
        scenario->possibleAfflictions = {"plague"};
        scenario->startingState->chapterPreset = 0;
        scenario->startingState->villagerStats.startingVillagers = 0; // bring no food
        DataStorage::SurvivalGameDefs() = {scenario};
        AfflictionController::SetMapScenario("castaways", true);
    }
    void TearDown() override
    {
        // The controller has to go before the state of the village it works on is reset.
        Leave();
        VillageInPlay::Reset();
        VillageFixture::TearDown();
    }

    // Call Leave before entering again, or the fixture loses hold of the first scene and cannot
    // destroy it.
    AfflictionController& Enter()
    {
        m_scene = &SceneObject::Create("Scenario");
        AfflictionController& controller = m_scene->Add<AfflictionController>();
        EventManager::Game::OnInitializeAfflictions();
        return controller;
    }
    void Leave()
    {
        if (m_scene)
            m_scene->Destroy();
        Loop::Frame(0.01);
    }
    // Moves the clock without a tick, so a test decides how much time one tick has to catch up on.
    static void PassMinutes(double minutes) { Time::AdvanceManually(minutes * 60); }
    static void Tick() { AfflictionController::CheckForAfflictionTick(GameSystem::GetVillageDateTime()); }

    std::shared_ptr<SurvivalBaseEffect> AddEffect(const std::string& id, const std::string& type)
    {
        // The effect returned is the one the plague holds, so a test can go on to fill it in.
        return plague->newEffects.emplace_back(SurvivalBaseEffect::CreateEffect(id, type, 0));
    }
    // Registers the solution in two places: the definition in the storage, its id with the plague.
    // The steps are copied, so a test's table stays as it is.
    void AddSolution(const std::string& id, const std::vector<SolutionStep>& steps, bool endsAll = true)
    {
        auto solution = std::make_shared<AfflictionSolutionDefinition>();
        solution->id = id;
        solution->forceCompleteAffliction = endsAll;
        for (const SolutionStep& step : steps)
            solution->steps.push_back(std::make_shared<SolutionStep>(step));
        DataStorage::AfflictionSolutions().push_back(solution);
        plague->solutionIds.push_back(id);
    }
    int Living() const
    {
        return static_cast<int>(std::ranges::count_if(roster->villagers, [](const Ref<Villager>& one) { return one && one->IsAlive(); }));
    }

    std::shared_ptr<AfflictionDefinition> plague;
    std::shared_ptr<SurvivalGameDefinition> scenario;

private:
    Ref<SceneObject> m_scene;
};
}

TEST_F(Affliction, MissedOnesPunishAndDontCount)
{
    plague->villagersKilledPunishment = 1;
    for (int i = 0; i < 12; ++i)
        Join(male);
    const VillageTime founded = GameSystem::GetVillageDateTime();
    const SurvivalGameSave& record = Enter().Record();
    PassMinutes(30);
    Tick();
    EXPECT_EQ(record.activeAffliction, "") << "it strikes after its time, not at it";
    // Minute 35: the tick comes five minutes late, yet the end is 30 + 60 = 90, not 95.
    PassMinutes(5);
    Tick();
    EXPECT_EQ(record.activeAffliction, "plague");
    EXPECT_EQ(record.endTime, founded.AddMinutes(90)) << "it lasts from when it was due";
    // Minute 95 is past the end at 90, so the punishment takes one of the twelve.
    PassMinutes(60);
    Tick();
    EXPECT_EQ(record.activeAffliction, "");
    EXPECT_EQ(record.afflictionsDone, 1);
    EXPECT_EQ(Living(), 11);

    // Away from the 110th minute to the 710th: eight begin, seven of them end.
    PassMinutes(615);
    // Those due at 110, 190 and on to 590 have ended by minute 710 and killed seven of eleven; the
    // one of 670 would last until 730. The fifty ticks leave ample room to catch up on them one by
    // one.
    for (int i = 0; i < 50; ++i)
        Tick();
    EXPECT_EQ(Living(), 4);
    EXPECT_EQ(record.afflictionsDone, 1);
    EXPECT_EQ(record.startTime, founded.AddMinutes(670));
    EXPECT_EQ(record.activeAffliction, "plague");
}

TEST_F(Affliction, StocksAreTakenOnceAndRatesAreAsBeforeWhenTheVillageCloses)
{
    const auto effect = AddEffect("StatImpactEffect", "Triggered");
    effect->stats = {"Food", "WalkSpeed"};
    effect->statValues = {0.5f, 0.5f};
    // Half of 101 is 50.5, and 50 is left; taking it again on the next visit would leave 25.
    GameSave::SetCurrency("FD", 101);
    Enter();
    PassMinutes(31);
    Tick();
    for (int visit = 0; visit < 3; ++visit)
    {
        EXPECT_EQ(GameSave::GetCurrency("FD"), 50);
        EXPECT_EQ(AfflictionController::WalkingSpeed(), 0.5f);
        Leave();
        // The rate must be back at 1 once the village is closed, or the next Enter could halve it
        // a second time.
        EXPECT_EQ(AfflictionController::WalkingSpeed(), 1);
        Enter();
        EXPECT_EQ(AfflictionController::GetCurrentAffliction(), "plague");
    }
}

TEST_F(Affliction, TypesAndStatsMayBeNumbers)
{
    // What a number means depends on the effect: 0 is Automatic for one and Triggered for another.
    // A name stays as it is, and so does a number without a meaning, such as 99.
    const struct { const char *id, *number, *type; } rows[] = {{"StatImpactEffect", "0", "Automatic"}, {"VillagerDeathEffect", "0", "Triggered"},
        {"WeatherEffect", "5", "Sandstorm"}, {"AggressiveVillagersEffect", "1", "Invasive"}, {"WeatherEffect", "Snow", "Snow"}, {"WeatherEffect", "99", "99"}};
    for (const auto& row : rows)
        EXPECT_EQ(AddEffect(row.id, row.number)->type, row.type) << row.id;
    EXPECT_TRUE(StatImpactEffect::IsStat("7"));
    EXPECT_FALSE(StatImpactEffect::IsStat("20"));
}

TEST_F(Affliction, TheScenarioHasItsShareOfBoys)
{
    scenario->startingState->villagerStats.VillagerGenderBreedingDistribution = 0.7f;
    Enter();
    // The draws are laid down: with a share of 0.7, 69 lies below 70 and gives a boy, while 70 no
    // longer does.
    Random::Script({69, 70});
    EXPECT_EQ(roster->ExtremeLimitGenderCorrect(), male);
    EXPECT_EQ(roster->ExtremeLimitGenderCorrect(), female);
}

TEST_F(Affliction, EachInvaderHasATargetOfItsOwn)
{
    // The attack is the third step, which the check at the end reads as steps[2].
    AddPlan("AttackInvasive", R"({"steps":[{"action":"goto"},{"action":"work"},{"action":"attack"},{"action":"work"},{"action":"logic"},{"action":"goto"}]})");
    const auto raid = AddEffect("AggressiveVillagersEffect", "Invasive");
    raid->Severity = 4; // three or four come
    raid->targets = {"Buildings"};
    raid->objects = {"wall", "tower", "ruin"};
    for (const char* name : {"wall", "tower", "ruin"})
    {
        Row(name).startingCount = 5;
        AfflictionStructure& building = Place<AfflictionStructure>(name);
        building.LoadInteractiveObjectSave(name);
        // The ruin is not built up, which leaves two targets for three or four invaders; whoever
        // finds none does not come.
        if (building.identifier != "ruin")
            building.AdvanceState(nullptr);
    }
    Enter();
    PassMinutes(31);
    // The raid is on at minute 31, but its invaders appear only with the tenth tick: nine must
    // bring nobody.
    for (int i = 0; i < 9; ++i)
        Tick();
    EXPECT_TRUE(roster->aggressiveVillagers.empty());
    Tick();
    // A set drops repeats, so two invaders and two names together show that no target is shared.
    std::set<std::string> targets;
    for (const Ref<Villager>& invader : roster->aggressiveVillagers)
        targets.insert(invader->Plans().at(0)->Plan()->steps[2]->intObject);
    EXPECT_EQ(roster->aggressiveVillagers.size(), 2);
    EXPECT_EQ(targets, (std::set<std::string>{"tower", "wall"}));
}

TEST_F(Affliction, WhoeverOnlyClosesTheVillageLosesNobody)
{
    AddEffect("AggressiveVillagersEffect", "Invasive")->targets = {"Villagers"};
    for (int i = 0; i < 4; ++i)
        Join(male);
    Enter();
    // It comes, passes, and comes again.
    for (const int minutes : {31, 60, 64})
    {
        // The clock reaches 31, 91 and 155: inside the first attack from 30 to 90, after it, and
        // inside the second from 110 to 170.
        PassMinutes(minutes);
        Tick();
    }
    Leave();
    Enter();
    VillageInPlay::simulating = true;
    Tick();
    EXPECT_EQ(Living(), 4);
    // Three absences of one minute must not add up to one that costs a life; the two minutes at
    // once further down do cost one.
    for (int i = 0; i < 3; ++i)
    {
        PassMinutes(1);
        Tick();
    }
    EXPECT_EQ(Living(), 4) << "a short look between two short absences counts";
    PassMinutes(2);
    Tick();
    EXPECT_EQ(Living(), 3) << "an attack that was due is carried out";
    VillageInPlay::simulating = false;
}

TEST_F(Affliction, GoalsThatWerePassedAtOnceAreAllTold)
{
    class Teller : public Component
    {
    public:
        void Awake() override { EventManager::System::AlertPopShowing.Subscribe(this, &Teller::Hear); }
        void Hear(const std::string&) { ++told; }
        int told = 0;
    };
    Teller& teller = SceneObject::Create("Teller").Add<Teller>();
    SceneObject::Create("Banner").Add<MilestoneTracker>();
    using Stat = SurvivalMilestone::Stat;
    for (const Stat stat : {Stat::DaysReached, Stat::HighestPopulation, Stat::FoodGathered})
        scenario->milestones.push_back(std::make_shared<SurvivalMilestone>(SurvivalMilestone{stat, 10, 20, 30}));
    GameSave::SetMilestonesToMap("", "castaways");
    Enter();
    AfflictionController::UpdateMilestoneValues(Stat::DaysReached, 9);
    Wait(10);
    EXPECT_EQ(teller.told, 0);
    // 25 passes the steps at 10 and 20 in one leap, and both have to be told.
    AfflictionController::UpdateMilestoneValues(Stat::DaysReached, 25);
    Wait(10);
    EXPECT_EQ(teller.told, 2);
    EXPECT_EQ(GameSave::GetMilestonesInMap("")[0]->rank, "Silver");
    EXPECT_EQ(GameSave::GetMilestoneRecord("castaways"), -1) << "the other goals are missing";
    AfflictionController::UpdateMilestoneValues(Stat::DaysReached, 30);
    Wait(10);
    EXPECT_EQ(teller.told, 3) << "gold is told one day too late";
    EXPECT_EQ(GameSave::GetMilestonesInMap("")[0]->rank, "Gold");

    AfflictionController::UpdateMilestoneValues(Stat::HighestPopulation, 12);
    AfflictionController::UpdateMilestoneValues(Stat::HighestPopulation, 8);
    AfflictionController::UpdateMilestoneValues(Stat::FoodGathered, 5);
    AfflictionController::UpdateMilestoneValues(Stat::FoodGathered, 7);
    // Population keeps its highest value, so 8 after 12 changes nothing, while food adds up: 5 + 7
    // = 12.
    EXPECT_EQ(AfflictionController::MapMilestones()[1]->currentValue, 12);
    EXPECT_EQ(AfflictionController::MapMilestones()[2]->currentValue, 12);
    // The record leaves -1 now that each goal has passed its first step, though days alone stand
    // at the third.
    EXPECT_EQ(GameSave::GetMilestoneRecord("castaways"), 1);
}

TEST_F(Affliction, OnlyDaysThatSomebodyLivedCount)
{
    GameSave::SetIsNewVillage(false);
    GameSave::SetVillageStartedDate(GameSystem::GetVillageDateTime());
    Villager& last = Join(male);
    const SurvivalGameSave& record = Enter().Record();
    // 26 hours lie in the second day, since the first counts as 1.
    PassMinutes(26 * 60);
    Tick();
    EXPECT_EQ(record.days, 2);
    // Two weeks away, of which the village lives through one day.
    PassMinutes(14 * 24 * 60);
    // Thirteen of the fourteen days are taken off, which leaves 26 + 24 = 50 hours and so the
    // third day.
    GameSave::SetSimulationPauseTime(TimeSpan::FromDays(13));
    Tick();
    EXPECT_EQ(record.days, 3);
    // The only villager dies, and the three days that follow must add nothing.
    last.SetHealth(0);
    PassMinutes(3 * 24 * 60);
    Tick();
    EXPECT_EQ(record.days, 3) << "the dead go on counting";
}

// ---- Solutions

TEST_F(Affliction, GiftsEndItWithoutPunishment)
{
    // Would cost one of the two villagers if the plague ended by running out of time.
    plague->villagersKilledPunishment = 1;
    Join(male);
    Join(female);
    // The first step says what is done with a herb or a root; the second asks for three of them in
    // any mix.
    AddSolution("cure", {{.type = "itemPlan", .action = "altar-give", .objectId = "herb,root"}, {.type = "item", .count = 3, .objectId = "herb,root"}});
    const SurvivalGameSave& record = Enter().Record();
    PassMinutes(31);
    Tick();
    Refusal refusal;
    // The stone is not wanted, so these three gifts count as two; the herb further down is the
    // third and ends the plague without a tick.
    for (const char* item : {"herb", "stone", "root"})
        AfflictionController::HandleItemGive(item);
    EXPECT_EQ(AfflictionController::HandleItemPlan("herb", refusal), "altar-give");
    EXPECT_EQ(AfflictionController::HandleItemPlan("stone", refusal), "");
    EXPECT_EQ(AfflictionController::GetCurrentAffliction(), "plague");
    AfflictionController::HandleItemGive("herb");
    EXPECT_FALSE(AfflictionController::Instance()->ThereIsActiveAffliction());
    EXPECT_EQ(AfflictionController::HandleItemPlan("herb", refusal), "") << "nothing more is wanted";
    EXPECT_EQ(record.afflictionsDone, 1);
    EXPECT_EQ(Living(), 2);
}

TEST_F(Affliction, StepsAreWalkedInTheirOrder)
{
    // Two steps of two walks take three, not four: the walk that completes the first step counts
    // for the second as well. A list under structure wants all its buildings, while unique
    // structure passes over the bush and the name that nothing bears.
    const struct
    {
        const char* what;
        std::vector<SolutionStep> steps;
        int walks; // until it is solved; 0: never
    } rows[] = {
        {"what counts by itself takes a walk for each time", {{.type = "pedestalPlan", .count = 2}}, 2},
        {"one after the other", {{.type = "pedestalPlan", .count = 2}, {.type = "pedestalPlan", .count = 2}}, 3},
        {"what the village has counts at once", {{.type = "itemGather", .count = 5, .objectId = "wood_resource"}}, 1},
        {"too little of it", {{.type = "itemGather", .count = 8, .objectId = "wood_resource"}}, 0},
        {"a building that stands", {{.type = "structure", .count = 1, .objectId = "wall"}}, 1},
        {"one of two", {{.type = "structure", .count = 1, .objectId = "wall,tower"}}, 0},
        {"nobody builds a bush", {{.type = "unique structure", .count = 1, .objectId = "wall,bush,nothing"}}, 1},
        {"only villagers move this", {{.type = "item", .count = 1, .objectId = "herb"}}, 0},
        {"a misspelt word", {{.type = "itemGatherRell", .objectId = "herb"}}, 0},
        {"a plan alone holds nothing up", {{.type = "itemPlan", .objectId = "herb"}, {.type = "pedestalPlan", .count = 1}}, 1},
    };
    GameSave::SetItem("wood_resource", "Crafting", 7);
    Place<InteractiveObject>("bush");
    for (const char* name : {"wall", "tower"})
    {
        Row(name).startingCount = 1;
        Place<AfflictionStructure>(name).LoadInteractiveObjectSave(name);
    }
    // The wall is built up and the tower only placed, which is the difference the structure rows
    // rest on.
    dynamic_cast<AfflictionStructure*>(Island::GetTarget("wall"))->AdvanceState(nullptr);
    Enter();
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        // Closed first, then emptied: progress of the row before must not reach the next one,
        // whose solution has the same id.
        Leave();
        GameSave::AfflictionSaves().Clear();
        GameSave::SurvivalSave() = {};
        plague->solutionIds.clear();
        DataStorage::AfflictionSolutions().clear();
        AddSolution("way", row.steps);
        AfflictionController& controller = Enter();
        controller.ActivateAfflictionCheat("plague");
        int walks = 0;
        // Six walks are more than any row needs; a plague still active after them counts as never
        // solved, which the table writes as 0.
        for (; walks < 6 && controller.ThereIsActiveAffliction(); ++walks)
            AfflictionController::CheckForSolutions();
        EXPECT_EQ(controller.ThereIsActiveAffliction() ? 0 : walks, row.walks);
    }
}

TEST_F(Affliction, OneThatRestsEndsNoOther)
{
    // Copied before the cure is added, so the drought has no solution; a later copy would carry
    // the cure's id as well.
    auto drought = std::make_shared<AfflictionDefinition>(*plague);
    drought->id = "drought";
    DataStorage::SurvivalGameAfflictions().push_back(drought);
    scenario->possibleAfflictions = {"drought", "plague"};
    AddSolution("cure", {{.type = "item", .count = 1, .objectId = "herb"}});
    Enter();
    PassMinutes(31);
    Tick();
    // The herb would solve the plague, but that is not the active one here.
    AfflictionController::HandleItemGive("herb");
    EXPECT_EQ(AfflictionController::GetCurrentAffliction(), "drought");
}
