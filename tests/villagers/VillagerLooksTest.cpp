/*
 * Checks that what villagers do can be drawn, and from the right side. The fixture mounts the real
 * content and looks up the villager figure. One test compares the clip names in the idle plans
 * with the actions of that figure. The others feed parameters to VillagerAnimator or directions to
 * VillagerAnimationController and read back the clip and the side that is shown.
 */
#include "engine/assets/Assets.h"
#include "engine/data/Json.h"
#include "engine/figure/FigureRenderer.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerAnimator.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace
{
class VillagerLooks : public testing::Test
{
protected:
    // A failed assertion here keeps the test body from running, so the tests may use figure
    // without asking again. TearDown still runs and takes the mount away.
    void SetUp() override
    {
        Assets::Mount(SOURCE_DIR "/content");
        figure = FigureData::Find("villager");
        ASSERT_TRUE(figure);
    }
    void TearDown() override { Assets::Unmount(SOURCE_DIR "/content"); }
    std::shared_ptr<const FigureData> figure;
};
}

TEST_F(VillagerLooks, EveryAnimationOfThePlansExists)
{
    // A missing file becomes an empty list, and the size check further down then fails instead of
    // a loop that passes without checking anything.
    const Json plans = Json::Parse(Assets::Read("bundles/gameconfigs/idleplans.json").value_or("[]"));
    // Takes names apart at semicolons. For "a;b" the pieces start at 0 and 2; the last one ends at
    // the size of the text because min replaces npos, and the next start of 4 ends the loop. Empty
    // pieces pass, so a plan without an animation is fine.
    const auto check = [&](const std::string& names, const std::string& plan) {
        for (size_t start = 0; start <= names.size();)
        {
            const size_t end = std::min(names.find(';', start), names.size());
            const std::string name = names.substr(start, end - start);
            EXPECT_TRUE(name.empty() || figure->FindAction(name)) << plan << " plays \"" << name << '"';
            start = end + 1;
        }
    };
    ASSERT_GT((plans.IsList() ? plans : plans["def"]).Size(), 0u);
    // The plans may be a bare list or lie under "def"; both forms are read.
    for (const Json& plan : (plans.IsList() ? plans : plans["def"]).Items())
    {
        check(plan["animation"].AsText(), plan["id"].AsText());
        // Only for these two actions is extra read as clip names. A move step can carry other
        // words there, such as sprint.
        for (const Json& step : plan["steps"].Items())
            if (const std::string& action = step["action"].AsText(); action == "work" || action == "nothing")
                check(step["extra"].AsText(), plan["id"].AsText());
    }
}

TEST_F(VillagerLooks, TheAnimatorFollowsWhatTheAvatarSends)
{
    SceneObject& object = SceneObject::Create("Villager");
    object.Add<FigureRenderer>();
    VillagerAnimator& animator = object.Add<VillagerAnimator>();
    // Directions 0 and 3 show the back, 1 and 2 the front. Someone who walks is drawn by the
    // moving direction, someone who stands or does something special by the facing one: walk_up
    // has moving 0 and facing 1, idle_up has moving 1 and facing 3. The special number 999 has no
    // clip and falls back to idle.
    const struct { const char* clip; float moving, facing, speed; bool running, sick; int special; bool away; } rows[] = {
        {"idle", 1, 1, 0, false, false, 0, false},
        {"idle_up", 1, 3, 0, false, false, 0, true},
        {"walk", 1, 1, 10, false, false, 0, false},
        {"walk_up", 0, 1, 10, false, false, 0, true},
        {"walk_sick", 2, 1, 10, false, true, 0, false},
        {"run_up", 3, 1, 10, true, false, 0, true},
        {"hammer", 1, 1, 0, false, false, 11, false},
        {"hammer_up", 1, 0, 0, false, false, 11, true},
        {"idle", 1, 1, 0, false, false, 999, false},
    };
    // One animator serves all rows and keeps its parameters, so each row has to set all six of
    // them.
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.clip);
        animator.SetFloat("MovingDirection", row.moving);
        animator.SetFloat("FacingDirection", row.facing);
        animator.SetFloat("XSpeed", row.speed);
        animator.SetBool("Running", row.running);
        animator.SetBool("Sick", row.sick);
        animator.SetInteger("SpecialAnimation", row.special);
        EXPECT_EQ(animator.ClipName(), row.clip);
        EXPECT_EQ(animator.FacesAway(), row.away);
    }
}

TEST_F(VillagerLooks, WhoeverTurnsToSomethingLooksThere)
{
    VillagerAnimationController& avatar = SceneObject::Create("Villager").Add<VillagerAnimationController>();
    // The index of a way is the direction expected for it: 0 is left and up, 1 left and down, 2
    // right and down, 3 right and up.
    constexpr Vector3 ways[] = {{-5, 5}, {-5, -5}, {5, -5}, {5, 5}};
    for (int before = 0; before < 4; ++before)
        for (int there = 0; there < 4; ++there)
        {
            SCOPED_TRACE(fmt::format("from {} to {}", before, there));
            // Both directions are preset because the result must not depend on where the avatar
            // looked before, including when it already looks the right way.
            avatar.SetMovingDirection(before);
            avatar.SetFacingDirection(before);
            avatar.SetDirection(ways[there]);
            EXPECT_EQ(avatar.MovingDirection(), there);
            avatar.SetFacing(ways[there]);
            EXPECT_EQ(avatar.FacingDirection(), there);
        }
}

TEST_F(VillagerLooks, PortraitsShowAFace)
{
    SceneObject& object = SceneObject::Create("Portrait");
    object.Add<FigureRenderer>();
    VillagerAnimator& animator = object.Add<VillagerAnimator>();
    animator.ShowAlwaysFromFront();
    // Direction 0 would normally show the back, as walk_up and hammer_up do above, so a front view
    // here comes from ShowAlwaysFromFront.
    animator.SetFloat("MovingDirection", 0);
    animator.SetFloat("FacingDirection", 0);
    for (int special = 0; special <= 100; ++special)
        for (const float speed : {0.0f, 10.0f})
        {
            animator.SetInteger("SpecialAnimation", special);
            animator.SetFloat("YSpeed", speed);
            EXPECT_FALSE(animator.FacesAway()) << animator.ClipName();
        }
}
