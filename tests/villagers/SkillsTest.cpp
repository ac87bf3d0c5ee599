/*
 * Checks how skills grow, which one counts as the strongest, and how objects test them. The growth
 * test scripts each random number that AttemptSkill asks for and then makes sure that none is
 * left, so the table fixes the order of the draws as well as the result. The other tests set
 * skills directly and read them back.
 */
#include "data/ObjectRequirements.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

class VillagerSkillsTest : public VillageFixture
{
};

TEST_F(VillagerSkillsTest, PracticeMakesBetterAndLaterHardly)
{
    // The draws: success, chance and roll for the skilled where they are asked, and the totems' bonus.
    const struct { const char* skill; int before; std::vector<double> draws; bool success; int after; } rows[] = {
        {"farming", 0, {33, 99}, true, 7}, {"farming", 0, {34}, false, 0}, {"farming", 34, {67, 99}, true, 36}, {"farming", 34, {67, 0}, true, 37},
        {"breeding", 1, {0, 99}, true, 7}, {"breeding_forced", 0, {99}, true, 7},
        {"farming", 95, {0, 25, 95, 99}, true, 96}, {"farming", 95, {0, 25, 94, 99}, true, 95}, {"farming", 95, {0, 26, 99}, true, 95},
        {"farming", 100, {0}, true, 100}, {"juggling", 0, {}, false, 0}};
    // Beginners succeed up to a draw of 33, and with skill 34 up to 67. The gain shrinks from 7 to
    // 2, and a bonus draw of 0 adds one more. At 95 a chance draw of 25 leads on to the roll,
    // where 95 gains a point and 94 doesn't; after 26 there is no roll. At 100 nothing is added.
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} {}", row.skill, row.before));
        Villager& villager = Join(male);
        // "breeding_forced" is cut to "breeding". A name without an underscore stays whole,
        // because substr then runs to the end.
        const std::string name = std::string(row.skill).substr(0, std::string(row.skill).find('_'));
        const SkillType skill = name == "breeding" ? SkillType::breeding : SkillType::farming;
        villager.SetSkill(skill, row.before);
        for (const double draw : row.draws)
            Random::Script(draw);
        EXPECT_EQ(villager.AttemptSkill(row.skill), row.success);
        EXPECT_EQ(villager.GetSkill(skill), row.after);
        // A draw left over would mean that AttemptSkill had left out a question the row expects.
        EXPECT_EQ(Random::ScriptedDraws(), 0u);
        Random::ClearScript();
    }
}

TEST_F(VillagerSkillsTest, TheStrongestSkillIsTheFirstOfEquals)
{
    Villager& villager = Join(male);
    // Breeding doesn't compete for the strongest skill, so even 90 leaves the answer at none.
    villager.SetSkill(SkillType::breeding, 90);
    EXPECT_EQ(villager.MaxSkillType(), SkillType::none);
    villager.SetSkill("crafting", 40);
    villager.SetSkill("construction", 40);
    // Both stand at 40. Construction wins although it was set last, so a fixed order decides and
    // not the time.
    EXPECT_EQ(villager.MaxSkillType(), SkillType::construction);
    EXPECT_EQ(villager.MaxSkillValue(), 40);
    // 40 less 60 stops at 0. Below, 40 times 1.99 is 79.6 and is cut to 79, not rounded.
    villager.ModifySkill("crafting", -60);
    EXPECT_EQ(villager.SkillCrafting(), 0);
    villager.MultiplySkill("construction", 1.99f);
    EXPECT_EQ(villager.SkillConstruction(), 79);
}

TEST_F(VillagerSkillsTest, ObjectsAskForAgeSkillAndCondition)
{
    ObjectRequirements wanted;
    wanted.minAge = 14;
    wanted.skills.farming = 20;
    const struct { float age; int farming; bool pregnant; const char* failure; } rows[] = {
        {13, 20, false, "tooYoung"}, {14, 19, false, "farmingSkill"}, {25, 20, true, "pregnant"}, {14, 20, false, ""}};
    for (const auto& row : rows)
    {
        // The tenth of a year keeps the age clear of the limit, since it is turned into a birthday
        // and back and could otherwise come out just under 14.
        Villager& villager = Join(female, row.age + 0.1f, [&](VillagerSave& record) {
            record.skills.farming = row.farming;
            record.isPregnant = row.pregnant;
        });
        std::string failure;
        EXPECT_EQ(wanted.MeetsRequirement(&villager, failure), !*row.failure);
        EXPECT_EQ(failure, row.failure);
    }
}
