/*
 * Follows one school from building work through bookcase to lessons, then checks how much a lesson
 * adds to a pupil. The fixture places the school and a master of 40, and FailureOf and NextPlan
 * turn the school's answers into plain strings. The steps of the first test build on each other,
 * so their order matters.
 */
#include "villagers/VillageFixture.h"

#include "buildings/School.h"
#include "data/ObjectProperties.h"
#include "persistence/GameSaveResearch.h"

namespace
{
class Lessons : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        Row("school").stepsToCompleted = 2;
        school = &Place<School>("school");
        master = &Join(female, 40);
    }
    std::string FailureOf(Villager& villager)
    {
        std::string failure;
        return school->MeetsRequirement(&villager, failure, true) ? "" : failure;
    }
    // Gives the reason of the refusal when the plan is empty, so one string comparison covers both
    // outcomes.
    std::string NextPlan(Villager& villager)
    {
        Refusal refusal;
        const std::string plan = school->DecidePlan(&villager, refusal);
        return plan.empty() ? refusal.reason : plan;
    }
    School* school = nullptr;
    Villager* master = nullptr;
};
}

TEST_F(Lessons, ThereIsAHouseThenABookcaseThenBooks)
{
    EXPECT_EQ(FailureOf(*master), "constructionSkill");
    RecordOf(master)->skills.construction = 90;
    EXPECT_EQ(FailureOf(*master), "constructionTech");
    GameSave::SetResearchState(SkillType::construction, 4);
    EXPECT_EQ(FailureOf(*master), "");
    EXPECT_FALSE(school->InteractWithObject({}, AsObject(master), true)) << "nobody has drawn plans";
    EXPECT_EQ(ThoughtOf(master), "eSayNeedPlans");

    // Two rounds match stepsToCompleted, and the third still gets the same plan before research is
    // asked for.
    for (int i = 0; i < 3; ++i)
    {
        EXPECT_EQ(NextPlan(*master), "genericRepairing");
        school->AdvanceState(master);
    }
    EXPECT_EQ(NextPlan(*master), "eSayNotEnoughResearchSkill");
    RecordOf(master)->skills.research = 90;
    GameSave::SetResearchState(SkillType::research, 4);
    EXPECT_EQ(NextPlan(*master), "schoolWriteCurriculum");
    school->AdvanceState(master);
    EXPECT_EQ(NextPlan(*master), "eSayTooOld");
    EXPECT_EQ(NextPlan(Join(male, 10)), "schoolLearn");
    EXPECT_EQ(FailureOf(*master), "tooOld");

    // Damage costs the books, too.
    school->DestroyFromAffliction(Colour::White(), "");
    school->AdvanceState(master);
    EXPECT_EQ(school->GetBookcaseState(), SchoolBookcaseState::Hidden);
}

TEST_F(Lessons, ALessonHelpsWithWhatOneIsWeakAt)
{
    Villager& pupil = Join(male, 10);
    SkillSet& skills = RecordOf(&pupil)->skills;
    // The total starts at 4 * 20 + 18 = 98. The lesson brings construction from 18 to 20 and the
    // total to 100, where the next lesson only leaves a thought.
    skills.farming = skills.research = skills.healing = skills.crafting = 20;
    skills.construction = 18;
    Random::Script({0, 2});
    school->AdvanceSchoolTeaching(&pupil);
    EXPECT_EQ(skills.construction, 20);
    school->AdvanceSchoolTeaching(&pupil);
    EXPECT_EQ(ThoughtOf(&pupil), "tooGoodForSchool");
    EXPECT_EQ(skills.TotalSkillValue(), 100);
}
