/*
 * Follows what happens when villagers meet: one is dropped on another, a couple embraces, a healer
 * cures, a mother conceives. The outcome is read from the id of the plan that each of them has
 * afterwards, so the fixture registers a plan for the ids that may be started. Chance is scripted
 * draw by draw, and most tests clear the script afterwards so that leftover draws don't reach
 * later decisions.
 */
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveResearch.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "world/InteractiveObject.h"

class Encounters : public VillageFixture
{
protected:
    // A breeding hut that can be used or not.
    struct Hut : InteractiveObject
    {
        // A plain flag decides, so that a row can take the hut away from a couple.
        bool IsFixed() const override { return isFixed; }
        bool isFixed = true;
    };

    void SetUp() override
    {
        VillageFixture::SetUp();
        // The long timer keeps a started plan current, so PlanOf still names it when the test
        // looks.
        for (const char* id : {"bury_dead", "goto_healing", "waiting_contact", "embrace", "goto_breeding", "breedReject", "breedRejected",
                 "breedRejectPush", "breedRejectedPush", "feedbackdelay", "sit", "nothing"})
            AddPlan(id, R"({"steps":[{"action":"work","timer":99}]})");
        // These two contain the steps under test. The work behind the healing keeps the cure from
        // being over at once.
        AddPlan("hug", R"({"steps":[{"action":"embrace"}]})");
        AddPlan("cure", R"({"steps":[{"action":"heal"},{"action":"work","timer":2}]})");
        hut = &SceneObject::Create("breedinghut").Add<Hut>();
        hut->identifier = "breedinghut";
        hut->Setup();
        // Plenty of food, because a stock of 999 is already enough for a couple to be refused out
        // of hunger.
        GameSave::SetCurrency("FD", 5000);
    }
    Villager& Some(char kind, int gender)
    {
        // The kind goes before the gender asked for: 'p' is female in any case. A child is 8, the
        // others are 25.
        Villager& villager = Join(kind == 'p' ? female : gender, kind == 'c' ? 8 : 25, [kind](VillagerSave& record) {
            record.disease = kind == 's';
            record.isPregnant = kind == 'p';
        });
        if (kind == 'd')
            villager.SetDead("old");
        return villager;
    }

    Hut* hut = nullptr;
};

TEST_F(Encounters, WhatBecomesOfADrop)
{
    const struct
    {
        const char* what;
        char dropped, below; // h healthy, s sick, d dead, c child, p pregnant
        bool accepted;
        const char* droppedPlan;
        const char* belowPlan;
    } rows[] = {
        {"a burial", 'h', 'd', true, "bury_dead", ""},
        {"children bury nobody", 'c', 'd', false, "", ""},
        {"an adult heals", 'h', 's', true, "goto_healing", "waiting_contact"},
        {"a child comforts", 'c', 's', true, "embrace", "waiting_contact"},
        {"mothers keep away from the sick", 'p', 's', false, "", ""},
        {"the sick come for help", 's', 'h', true, "waiting_contact", "goto_healing"},
        {"but not to mothers", 's', 'p', false, "", ""},
        {"friends", 'h', 'h', true, "embrace", "waiting_contact"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        Villager& dropped = Some(row.dropped, male);
        Villager& below = Some(row.below, female);
        // A refusal leaves both without a plan. An accepted drop gives one to the dropped
        // villager, and to the one below unless that is a body.
        EXPECT_EQ(below.InteractWithObject({}, &dropped, true), row.accepted);
        EXPECT_EQ(PlanOf(dropped), row.droppedPlan);
        EXPECT_EQ(PlanOf(below), row.belowPlan);
        // A body takes one gravedigger. Whoever comes while the first is on the way is refused and
        // gets a thought that says why.
        if (row.below == 'd' && row.accepted)
        {
            Villager& late = Join(male);
            EXPECT_FALSE(below.InteractWithObject({}, &late, true)) << "somebody is on the way already";
            EXPECT_FALSE(below.Welcomes(&late));
            EXPECT_EQ(late.GetCurrentThought(), "eSayBurialAwaited");
        }
    }
}

TEST_F(Encounters, TheDeadAreInReachUntilTheyAreCarried)
{
    Villager& body = Some('d', male);
    Villager& gravedigger = Join(female);
    Random::Script(99); // something is to be done
    gravedigger.DecideWhatToDo();
    Random::ClearScript();
    EXPECT_EQ(PlanOf(gravedigger), "bury_dead");
    // Deciding on the burial isn't yet lifting the body, so it doesn't count as carried while she
    // is still on her way.
    EXPECT_FALSE(body.BeingCarried()) << "whoever is dropped there gets no answer";
}

TEST_F(Encounters, CouplesNeedLuckAndAHut)
{
    // The last draw chooses how he is refused: 49 or 0 gives the quiet plan, 50 the one with a
    // push. In the hungry village another draw, here 66, comes before it.
    const struct
    {
        const char* what;
        std::function<void(Villager&)> change;
        std::vector<double> draws;
        const char* plan;
        const char* thought;
    } rows[] = {
        {"no hut", [this](Villager&) { hut->isFixed = false; }, {49}, "breedRejected", "breedHutFailMessage"},
        {"she is ill", [](Villager& her) { her.SetSick(true); }, {50}, "breedRejectedPush", "breedSickFailMessage"},
        {"she is past the age", [](Villager& her) { her.GetStatus()->birthDay = her.GetStatus()->lastProcessed.AddSeconds(-50.0 * GameSettings::gameYearToRealSeconds); },
            {49}, "breedRejected", "breedTooOldFailMessage"},
        {"a hungry village", [](Villager&) { GameSave::SetCurrency("FD", 999); }, {66, 0}, "breedRejected", "worriedFoodMessage"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        Villager& him = Join(male);
        Villager& her = Join(female);
        // Hut and food are restored before the row makes its change, or a closed hut would spoil
        // the rows after it.
        hut->isFixed = true;
        GameSave::SetCurrency("FD", 5000);
        row.change(her);
        // The partner is set without starting a plan. This leaves the scripted draws to
        // DoPlanLoop, which runs after they are filled in.
        him.SetCurrentObject(&her, {.doPlan = false});
        him.SetIdlePlan("hug", false);
        for (const double draw : row.draws)
            Random::Script(draw);
        him.DoPlanLoop();
        Random::ClearScript();
        EXPECT_EQ(PlanOf(him), row.plan);
        EXPECT_EQ(him.GetCurrentThought(), row.thought);
    }
}

TEST_F(Encounters, BothGoToTheHut)
{
    // A skill of 100 and a draw of 0 make sure that the embrace succeeds. His step alone sends
    // both to the hut and makes him her current object.
    Villager& him = Join(male, 25, [](VillagerSave& record) { record.skills.breeding = 100; });
    Villager& her = Join(female);
    him.SetCurrentObject(&her, {.doPlan = false});
    him.SetIdlePlan("hug", false);
    Random::Script(0);
    him.DoPlanLoop();
    EXPECT_EQ(PlanOf(him), "goto_breeding");
    EXPECT_EQ(PlanOf(her), "goto_breeding");
    EXPECT_EQ(her.GetCurrentObject(), &him);
}

TEST_F(Encounters, ThePatientIsWellAgain)
{
    Villager& healer = Join(male);
    Villager& patient = Join(female, 25, [](VillagerSave& record) { record.disease = true; });
    healer.SetCurrentObject(&patient, {.doPlan = false});
    healer.SetIdlePlan("cure", false);
    // One pass is enough, since healing is the first step. The patient then has to leave her
    // waiting for a plan of her own.
    healer.DoPlanLoop();
    EXPECT_FALSE(patient.IsSick());
    EXPECT_EQ(PlanOf(patient), "sit");
}

TEST_F(Encounters, TwinsComeWithKnowledgeOfHealing)
{
    // Draws below a limit give more than one child. The limit lies between 6 and 7 at level 4 and
    // between 13 and 14 at level 5, where a second draw of 24 makes three and 25 leaves it at two.
    const struct { int level; std::vector<double> draws; int expected; } rows[] = {
        {3, {}, 1}, {4, {6}, 2}, {4, {7}, 1}, {5, {13, 25}, 2}, {5, {13, 24}, 3}, {5, {14}, 1}};
    Villager& father = Join(male, 25, [](VillagerSave& record) { record.name = "Bo"; });
    for (const auto& row : rows)
    {
        Villager& mother = Join(female);
        GameSave::SetResearchState("healing", row.level);
        for (const double draw : row.draws)
            Random::Script(draw);
        // Breeding isn't kept as the father's skill: handed in with 40, it is recorded as farming
        // with 0. His single name serves as the last name.
        mother.Impregnate(&father, SkillType::breeding, 40);
        Random::ClearScript();
        EXPECT_EQ(mother.GetStatus()->twins, row.expected) << "at level " << row.level;
        EXPECT_EQ(mother.GetCarryingBabies().size(), static_cast<size_t>(row.expected));
        EXPECT_EQ(mother.GetStatus()->fatherSkill, SkillType::farming);
        EXPECT_EQ(mother.GetStatus()->fatherSkillValue, 0);
        EXPECT_EQ(mother.GetStatus()->fatherLastName, "Bo");
    }
}

TEST_F(Encounters, StatusForReports)
{
    Villager& villager = Join(male, 25, [](VillagerSave& record) {
        record.skills.farming = 12;
        record.skills.construction = 5;
        record.skills.research = 3;
        record.skills.crafting = 40;
    });
    // A skill that wasn't set still appears, as 0, so the string keeps its shape. Construction of
    // 5 reads B5 and crafting of 40 reads G40.
    EXPECT_EQ(villager.GetAnalyticStatus(), "NnoneF12H0B5R3G40");
}
