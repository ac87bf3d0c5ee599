/*
 * Spawns effects through the static EffectsController and checks how they are pooled, shaped and
 * ended. The fixture builds a controller with a single pool of three, and the tests then step
 * frames by hand where an effect changes over time. Bolts are created with their own options and
 * looked at through both their segments and their mesh. The swarm and the gliding light stand on
 * objects of their own and don't go through the controller.
 */
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/animation/StateMachine.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/figure/FigureRenderer.h"
#include "presentation/EffectsController.h"
#include "presentation/UIAdditiveOverlay.h"
#include "villagers/VillagerAnimationController.h"

#include <gtest/gtest.h>

namespace
{
class Effects : public testing::Test
{
protected:
    // The rotation of 90 and the scale of 2, 2, 1 are deliberately not neutral, so that a test can
    // see whether a spawn takes them from the pool or replaces them.
    void SetUp() override
    {
        App::OpenContent(SOURCE_DIR "/content");
        Scenes::InstantiateFrom(Json::Parse(R"({"components": [{"type": "EffectsController", "effects": [
            {"key": "Dust", "template": "TapDust", "count": 3, "rotation": 90, "scale": [2, 2, 1]}]}]})"));
    }
    void TearDown() override
    {
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }
};
}

TEST_F(Effects, APoolHandsOutItsInstancesInTurn)
{
    EXPECT_EQ(EffectsController::Spawn("Strange", {}), nullptr);
    BaseEffect* first = EffectsController::Spawn("Dust", {5, 6, 7});
    EXPECT_TRUE(first->Active());
    EXPECT_EQ(first->Object().Position(), Vector3(5, 6, 7));
    EXPECT_EQ(first->Object().Rotation(), 90);
    EXPECT_EQ(first->Object().LocalScale(), Vector3(2, 2, 1));

    // A number given as scale replaces the pool's scale on all three axes instead of multiplying
    // it, which would give 1, 1, 0.5. The rotation stays that of the pool.
    const SceneObject& small = EffectsController::Spawn("Dust", {}, 0.5f)->Object();
    EXPECT_EQ(small.Rotation(), 90);
    EXPECT_EQ(small.LocalScale(), Vector3(0.5f, 0.5f, 0.5f));
    // Options replace the pool's settings as a whole: the scale that isn't named here becomes 1,
    // not 2, 2, 1.
    const SceneObject& turned = EffectsController::Spawn("Dust", {}, {.rotation = 30})->Object();
    EXPECT_EQ(turned.Rotation(), 30);
    EXPECT_EQ(turned.LocalScale(), Vector3(1, 1, 1));
    // Three instances are out by now, which is the whole pool, so the fourth spawn comes round to
    // the first again.
    EXPECT_EQ(EffectsController::Spawn("Dust", {}), first) << "the oldest one, though it still shows";

    auto& stranger = SceneObject::Create("Stranger").Add<ParticleEffect>();
    EffectsController::Return(&stranger);
    EXPECT_TRUE(stranger.Object().IsActive()) << "it belongs to somebody else";
    EffectsController::Return(first);
    EXPECT_FALSE(first->Object().IsActive());
}

TEST_F(Effects, ABoltEndsAtItsTargetAndGoesAfterItsTime)
{
    // Held as a Ref because the bolt destroys itself; the Ref turns empty then, which the last
    // check relies on. Without branches each of the 3 passes cuts every segment in two, giving 8
    // segments with 4 vertices each, 32 in all.
    const Ref<LightningBoltEffect> bolt = EffectsController::SpawnLightning({10, 0, 4}, {110, 50, 0}, {1, 0, 0},
        {.branchingChance = 0, .lineSize = 2, .splitDepth = 3, .autoRandomize = true, .lifeTime = 0.5f});
    ASSERT_TRUE(bolt);
    const MeshRenderer& mesh = *bolt->Object().Get<MeshRenderer>();
    EXPECT_EQ(bolt->GetAllSegments().size(), 8u);
    EXPECT_EQ(mesh.vertices.size(), 32u);
    EXPECT_EQ(bolt->Object().Position().z, 4);

    // Copied, since the segments change with the next frame. An inner joint is taken because the
    // last end point has to stay on the target.
    const Vector2 joint = bolt->GetAllSegments()[3]->EndPoint();
    Loop::Frame(0.1);
    EXPECT_NE(bolt->GetAllSegments()[3]->EndPoint(), joint) << "joints jump";
    // Segment points count from where the bolt begins: 110, 50 less 10, 0 gives 100, 50.
    EXPECT_NEAR(Distance(bolt->GetAllSegments().back()->EndPoint(), {100, 50}), 0, 0.001);
    // The mesh is rebuilt within this call, as its vertices are read without a frame in between.
    bolt->SetTarget({10, 0, 4});
    EXPECT_EQ(mesh.vertices.back().position, Vector2(10, 0)) << "a bolt to where it begins is a point";

    // Together with the 0.1 s before, these frames reach the lifetime of 0.5 s.
    Loop::Frame(0.2);
    Loop::Frame(0.2);
    EXPECT_FALSE(bolt);
}

TEST_F(Effects, BranchesLeaveJointsAndFade)
{
    // With a sure branch a segment becomes two halves and a branch, so 4 passes give 3 x 3 x 3 x 3
    // = 81.
    const auto& bolt = *EffectsController::SpawnLightning({}, {300, 0, 0}, {}, {.branchingChance = 1, .splitDepth = 4});
    const auto& segments = bolt.GetAllSegments();
    EXPECT_EQ(segments.size(), 81u) << "each pass makes three of one";
    for (const LightningBoltEffect::Segment* segment : segments)
        for (const LightningBoltEffect::Segment* branch : segment->branches)
        {
            EXPECT_EQ(branch->StartPoint(), segment->EndPoint());
            EXPECT_EQ(branch->brightness, segment->brightness / 2);
        }
}

TEST_F(Effects, ASwarmTurnsWhereItsVillagerGoes)
{
    SceneObject& swarm = *Scenes::InstantiateFrom(Json::Parse(R"({"components": [
        {"type": "FigureRenderer", "figure": "locusts"}, {"type": "StateMachine", "machine": "Locusts"}, {"type": "VillagerAnimationController"},
        {"type": "LocustAnimation", "figure": ".", "animator": ".", "villagerController": "."}]})"));
    auto& villager = *swarm.Get<VillagerAnimationController>();
    const struct
    {
        int direction;
        Vector2 move;
        const char* state;
        bool isFlipped;
    } rows[] = {{2, {}, "Idle1", true}, {2, {1, -1}, "Front", true}, {3, {1, 1}, "Back", false}, {0, {}, "Idle2", true}};
    // The rows share one swarm and each begins from the pose that the row before left, so their
    // order is part of the test. 30 frames of 0.02 s give it 0.6 s to settle.
    for (const auto& row : rows)
    {
        for (int frame = 0; frame < 30; ++frame) // it sets out and stops softly
        {
            villager.SetMove(row.move);
            villager.SetMovingDirection(row.direction);
            Loop::Frame(0.02);
        }
        EXPECT_EQ(swarm.Get<StateMachine>()->StateName(), row.state);
        EXPECT_EQ(swarm.Get<FigureRenderer>()->flipX, row.isFlipped);
    }
}

TEST_F(Effects, GlidingLightGivesTheOldMaterialBack)
{
    SceneObject& object = SceneObject::Create("Light");
    auto& sprite = object.Add<SpriteRenderer>();
    auto& light = object.Add<UIAdditiveOverlay>();
    // After 0.3 s the offset would be 3.5 x 0.3 = 1.05. It wraps at 1, which leaves 0.05.
    light.texture_OffsetAnim = {3.5f, 0};
    Loop::Frame(0.1);
    Loop::Frame(0.2);
    EXPECT_EQ(sprite.material->shader, "UI/Additive");
    EXPECT_NEAR(sprite.material->Number("_OffsetX"), 0.05f, 0.001) << "begins again after its width, without a jump";
    // The sprite had no material of its own before the overlay came, so giving the old one back
    // means null.
    light.SetEnabled(false);
    EXPECT_EQ(sprite.material, nullptr);
}
