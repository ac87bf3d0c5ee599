/*
 * Lets a village live through the player's absence and checks how much of it is simulated, what
 * the summary reports and how state changes are announced. The fixture's village gets one woman
 * and a GameController, which does the simulating. Settings and summary are shared by the whole
 * program, so the rows set or clear them before each run.
 */
#include "data/EnumConvert.h"
#include "data/StatDefinition.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "screen/GameController.h"
#include "villagers/VillageFixture.h"
#include "world/CameraController.h"

namespace
{
class TimeAway : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        GameSave::SetIsNewVillage(false);
        screen = &SceneObject::Create("Screen").Add<GameController>();
        Join(female);
    }
    GameController* screen = nullptr;
};
}

TEST_F(TimeAway, OnlySoMuchOfALongAbsenceCounts)
{
    const struct
    {
        // Names what has gone wrong when the row fails, not what is expected.
        const char* fault;
        double away;
        bool shortCut, ageOnly;
        // Without the short cut, at most 72 hours count. With it a day counts as 8 hours, but 25
        // hours count as 24, and the short cut for ageing alone leaves the absence whole.
        double simulated; // hours
    } rows[] = {
        {"three days are cut", 72, false, false, 72},
        {"a village lives for weeks on its own", 120, false, false, 72},
        {"a night is cut", 8, true, false, 8},
        {"a day counts whole", 24, true, false, 8},
        {"more than a day counts as less than a day", 25, true, false, 24},
        {"what only slows down ageing cuts the absence", 20, true, true, 20},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        GameSwrveBridge::villagerDeathRes.applyKZ8SimTime = row.shortCut;
        GameSwrveBridge::villagerDeathRes.applyKZ8SimTimeToAgeOnly = row.ageOnly;
        const TimeSpan before = GameSave::SimulationPauseTime();
        GameSave::ClearSummaryStat();
        screen->SimulateTime(TimeSpan::FromHours(row.away), false);
        // The hours not simulated are added to the pause: 120 hours away with 72 simulated add 48.
        // The pause grows over the rows, hence the difference.
        EXPECT_EQ((GameSave::SimulationPauseTime() - before).TotalHours(), row.away - row.simulated);
        const auto days = GameSave::PopSummaryStat();
        ASSERT_TRUE(days);
        // Three are counted for each simulated hour, so 8 hours give 24.
        EXPECT_FLOAT_EQ(days->count, static_cast<float>(row.simulated * 3));
        EXPECT_EQ(SaveController::LockCount(), 0);
    }
}

TEST_F(TimeAway, SummaryTellsWhoDiedOfAge)
{
    // He was last processed twelve hours ago, which leaves a stretch of time in which he can die.
    const Villager& old = Join(male, 300, [](VillagerSave& record) { record.lastProcessed = record.lastProcessed.AddHours(-12); });
    const VillageTime now = GameSystem::GetVillageDateTime();
    // The update works in portions and returns true when it is done. The limit keeps one that
    // never finishes from hanging the test.
    for (int loop = 0; !roster->VillagersSimUpdate(loop, now, now.AddHours(-12), {}); ++loop)
        ASSERT_LT(loop, 1000);
    EXPECT_TRUE(IsDead(&old));
    // Other entries may come first and are passed over; the failure below is reached only when the
    // summary runs empty.
    while (const auto stat = GameSave::PopSummaryStat())
        if (stat->name == "Stat_VillagerDied")
        {
            EXPECT_EQ(stat->count, 1);
            return;
        }
    FAIL() << "nobody is told of the death";
}

TEST_F(TimeAway, WhoHearsOfAStateMayAskForItAgain)
{
    SceneObject::Create("Rig").Add<CameraController>();
    std::map<GameState, int> told;
    EventManager::Game::GameStateChanged.Subscribe(screen, [&told](GameState state, bool) {
        // Counted before asking again, so an announcement repeated from within this handler would
        // show as 2.
        ++told[state];
        GameController::UpdateGameState(true, false);
    });
    screen->SimulateTime({}, false);
    EXPECT_TRUE(VillageInPlay::HasState(GameState::Normal));
    EXPECT_GT(told.size(), 0u);
    for (const auto& [state, times] : told)
        EXPECT_EQ(times, 1) << EnumConvert::ToStringName(state);
}
