/*
 * Builds, damages and repairs huts step by step, and checks sprites, messages, reports and saves
 * on the way. The sites get their number of steps from the data row, and one builder does the
 * work. Reports listens to the events and keeps their names until a test takes them. Some tests
 * switch to a simulated absence, during which saving and the last steps follow other rules.
 */
#include "villagers/VillageFixture.h"

#include "buildings/BreedingHut.h"
#include "buildings/MiniStatue.h"
#include "buildings/ResidenceHut.h"
#include "data/ObjectProperties.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "villagers/Villager.h"

#include <set>

namespace
{
class Repair : public VillageFixture
{
protected:
    // Collects events as one line of text, so that their order is compared too.
    class Reports : public Component
    {
    public:
        void Awake() override
        {
            EventManager::System::EventTriggered.Subscribe(this, &Reports::Hear);
            EventManager::Game::VillagersMaxUpdated.Subscribe(this, &Reports::HearMax);
        }
        // Keeps what follows the last dot, and the whole name if there is none, as npos + 1 is 0.
        void Hear(const std::string& name, std::map<std::string, std::string>&) { names += name.substr(name.rfind('.') + 1) + ' '; }
        void HearMax() { names += "max "; }
        // Empties the list as well, so each check sees only what came since the last one.
        std::string Take() { return std::exchange(names, {}); }
        std::string names;
    };

    void SetUp() override
    {
        VillageFixture::SetUp();
        SceneObject::Create("Analytics").Add<AnalyticSystem>();
        reports = &SceneObject::Create("Reports").Add<Reports>();
        builder = &Join(female);
    }
    // The row is filled in before the site is placed, so the site finds its steps there.
    template <class T>
    T& PlaceSite(const std::string& id, int steps)
    {
        Row(id).stepsToCompleted = steps;
        return Place<T>(id);
    }
    // Expects every step to be accepted, also those beyond the last one.
    void Work(InteractiveObject& site, int steps)
    {
        for (int i = 0; i < steps; ++i)
            EXPECT_TRUE(site.AdvanceState(builder));
    }

    Reports* reports = nullptr;
    Villager* builder = nullptr;
};
}

TEST_F(Repair, WhatIsHalfBuiltComesBeforeTheBroom)
{
    // Finished, so all it can offer is upkeep.
    Work(PlaceSite<RepairableHut>("huta", 2), 2);
    RepairableHut& open = PlaceSite<RepairableHut>("hutb", 4);
    const auto choices = [this] {
        std::set<std::string> ids;
        // Thirty draws, since one would show a single hut. If both are equally likely, one is
        // missed about once in 500 million runs.
        for (int i = 0; i < 30; ++i)
            ids.insert(builder->GetBuildingForConstruction());
        return ids;
    };
    EXPECT_EQ(choices(), std::set<std::string>{"huta"}) << "nobody begins a site unasked";
    // A hut that is begun but not done pushes the finished one out of the choice.
    Work(open, 1);
    EXPECT_EQ(choices(), std::set<std::string>{"hutb"});
    Work(open, 3);
    EXPECT_EQ(choices(), (std::set<std::string>{"huta", "hutb"}));
}

// Each row is one step of five: the sprite, the percentage told at a touch, and the reports. The
// sixth step finds the hut complete and must not report it again.
TEST_F(Repair, HutRisesInStages)
{
    RepairableHut& hut = PlaceSite<RepairableHut>("huta", 5);
    EXPECT_EQ(SpriteOf(hut), "0");
    const struct
    {
        const char* sprite;
        const char* told;
        const char* reports;
    } steps[] = {
        {"0", "20%", "HUTA_STARTED "},
        {"1", "40%", ""},
        {"1", "60%", ""},
        {"1", "80%", ""},
        {"2", "", "INCREASE_POPULATION_MAX max HUTA_REPAIRED "},
        {"2", "", ""},
    };
    for (const auto& step : steps)
    {
        Work(hut, 1);
        EXPECT_EQ(SpriteOf(hut), step.sprite);
        EXPECT_EQ(reports->Take(), step.reports);
        // Cleared first, because a finished hut says nothing and an older message would remain.
        heard->last = {};
        hut.TouchStart(nullptr);
        if (*step.told)
            EXPECT_NE(heard->last.message.find(step.told), std::string::npos) << heard->last.message;
        else
            EXPECT_EQ(heard->last.message, "");
    }
    EXPECT_EQ(Saved<BreedingHutSave>("huta")->progress, 5);
    EXPECT_EQ(roster->MaxVillageSize(), GameSettings::villagerSize + 2);
    Refusal refusal;
    EXPECT_EQ(hut.DecidePlan(builder, refusal), "genericMaintaining");
}

TEST_F(Repair, WhoBuildsUnaskedLeavesWhenItIsDone)
{
    AddPlan("huta-plan", R"({"steps":[{"action":"work","timer":2},{"action":"abort"}]})");
    // Many steps, so that the hut is still unfinished when the builder looks for work; the one
    // step below makes it the site to choose.
    RepairableHut& hut = PlaceSite<RepairableHut>("huta", 50);
    Work(hut, 1);
    builder->InitiateWorkPlan(SkillType::construction);
    EXPECT_EQ(builder->GetCurrentObject(), &hut);
    EXPECT_EQ(builder->Plans().size(), 1u) << "a second plan would be carried out at no object";
}

TEST_F(Repair, TimeAwayIsSavedAtItsEnd)
{
    RepairableHut& hut = PlaceSite<RepairableHut>("huta", 2);
    // While this is set, the finished hut only marks itself for saving, and PostSimSave writes the
    // progress afterwards.
    VillageInPlay::simulating = true;
    Work(hut, 2);
    EXPECT_TRUE(hut.saveAfterSim);
    EXPECT_TRUE(GameSave::HutCompleted("huta")) << "it houses people from now on";
    VillageInPlay::simulating = false;
    hut.PostSimSave();
    EXPECT_EQ(Saved<BreedingHutSave>("huta")->progress, 2);
}

TEST_F(Repair, AHutBurnsOnceAndWaterPutsItOut)
{
    RepairableHut& hut = PlaceSite<RepairableHut>("huta", 10);
    Work(hut, 10);
    // Nothing burns in the first chapter; the same call sets the hut on fire in the second.
    hut.HandleVillagePrep(true);
    EXPECT_FALSE(hut.IsOnFire());
    GameSave::IslandGeneric().chapter = 2;
    hut.HandleVillagePrep(true);
    EXPECT_TRUE(hut.IsOnFire());
    // The fire takes half of the 10 steps, which also takes the sprite back a stage.
    EXPECT_EQ(hut.GetProgress(), 5);
    EXPECT_EQ(SpriteOf(hut), "1");

    Refusal refusal;
    std::string failure, message;
    EXPECT_EQ(hut.DecidePlan(builder, refusal), "");
    EXPECT_EQ(refusal.reason, "hutOnFire");
    EXPECT_FALSE(hut.MeetsRequirement(builder, failure, true));
    EXPECT_TRUE(hut.MeetsCraftedObjectRequirement(builder, "water_resource", message));
    // Only water puts the fire out; sand leaves it burning.
    hut.HandleGive(builder, "sand_resource");
    EXPECT_TRUE(hut.IsOnFire());
    hut.HandleGive(builder, "water_resource");
    EXPECT_FALSE(Saved<BreedingHutSave>("huta")->onFire);
    hut.HandleVillagePrep(true);
    EXPECT_FALSE(hut.IsOnFire()) << "burns a second time";
    EXPECT_EQ(hut.DecidePlan(builder, refusal), "genericRepairing");
    // Drops the reports of the first building, so that the check below sees only those of the
    // repair.
    reports->Take();
    Work(hut, 5);
    EXPECT_EQ(reports->Take(), "INCREASE_POPULATION_MAX max HUTA_REPAIRED ");
}

TEST_F(Repair, AfflictionsDamageUntilRepaired)
{
    BreedingHut& hut = PlaceSite<BreedingHut>("breedinghut", 4);
    Work(hut, 4);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("BreedHutFixed"));
    // Red is passed in, yet the sprite is white afterwards; the text becomes the answer to a
    // touch.
    hut.DestroyFromAffliction(Colour(1, 0, 0, 1), "Lightning struck");
    EXPECT_EQ(hut.MySpriteRenderer()->colour, Colour::White());
    EXPECT_EQ(hut.GetProgress(), 0);
    EXPECT_EQ(SpriteOf(hut), "0") << "a wrecked hut is a ruin";
    hut.TouchStart(nullptr);
    EXPECT_EQ(heard->last.message, "Lightning struck");
    Work(hut, 2);
    EXPECT_EQ(SpriteOf(hut), "1");
    Work(hut, 2);
    EXPECT_FALSE(hut.DestroyedFromAffliction);

    // A scenario asks for more work: what was whole stays so.
    hut.AddSteps(3);
    // The steps needed rise from 4 to 7, but the hut still counts as fixed.
    EXPECT_TRUE(hut.IsFixed());
    EXPECT_EQ(hut.GetMaxProgress(), 7);
}

// The floor is a step of its own before the four of the hut, so five are worked. The sprites start
// at 0, show 1 for the floor and reach 3 with the last step.
TEST_F(Repair, TheResidenceNeedsAFloorFirst)
{
    ResidenceHut& hut = PlaceSite<ResidenceHut>("residencehut", 4);
    const float atBack = hut.Object().Position().z;
    Refusal refusal;
    EXPECT_EQ(hut.DecidePlan(builder, refusal), "buildResidenceBase");
    std::string sprites = SpriteOf(hut);
    for (int i = 0; i < 5; ++i)
    {
        Work(hut, 1);
        sprites += SpriteOf(hut);
    }
    EXPECT_EQ(sprites, "011223");
    // With the floor built the hut no longer lies at its first depth but at a smaller z.
    EXPECT_LT(hut.Object().Position().z, atBack);
    EXPECT_TRUE(Saved<ResidenceHutSave>("residencehut")->baseBuilt);
}

// Preparing the village hides the statue and its point of interest until Reveal is called. Once
// revealed, it stays visible when the village is prepared again.
TEST_F(Repair, TheMiniStatueAppearsWithItsPlans)
{
    MiniStatue& statue = PlaceSite<MiniStatue>("ministatue", 5);
    statue.isPointOfInterest = true;
    statue.HandleVillagePrep(true);
    EXPECT_FALSE(statue.Object().IsActiveSelf());
    EXPECT_FALSE(statue.IsPOI());
    statue.Reveal();
    EXPECT_TRUE(statue.Object().IsActiveSelf());
    EXPECT_TRUE(statue.IsPOI()) << "nobody could begin after the chief was called away";

    VillageInPlay::simulating = true;
    // All five steps are accepted, but progress stops at 2 while the absence is simulated, three
    // short of the end.
    Work(statue, 5);
    VillageInPlay::simulating = false;
    EXPECT_EQ(statue.GetProgress(), 2) << "the last steps wait for the player";
    EXPECT_EQ(SpriteOf(statue), "2");
    statue.HandleVillagePrep(true);
    EXPECT_TRUE(statue.Object().IsActiveSelf());
}
