// The application's shell: pauses, screens and the end of a profile.
#include "foundation/RunningGame.h"

#include "engine/time/Time.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/ResetGame.h"
#include "foundation/SceneLoadControl.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"

// The game compares how far the device's clock and the server's moved during a pause. The rows lie
// on both sides of a limit: a difference of 14.5 seconds is accepted, one of 15.5 starts the game
// anew. A server that went backwards isn't held against the player, a device that did is.
TEST_F(RunningGame, ClocksAreComparedAfterAPause)
{
    const struct
    {
        const char* fault;
        double device, server; // seconds that pass
        bool startsAnew;
    } rows[] = {
        // The frames until the answer count too, on both sides.
        {"a server that counts a little less is refused", 100, 85.5, false},
        {"a server that counts a little more is refused", 100, 114.5, false},
        {"a server whose clock stood still is compared", 100, -1, false},
        {"time is won by a device that runs ahead", 100, 84.5, true},
        {"time is won by a device that stayed behind", 100, 115.5, true},
        {"the date was set back", -5, 10, true},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        // Every round has to give back the locks it took, whichever way it ends.
        const int saveLocks = SaveController::LockCount();
        const double before = line->clockAhead;
        GameRun::SetPaused(true, Frame);
        EXPECT_TRUE(GameSystem::TimeRequested());
        Time::SetDeviceDate(Time::UniversalNow().AddSeconds(row.device));
        // The server's clock is set relative to the device's, which has just moved by row.device.
        // For 100 and 85.5 the lead shrinks by 14.5, so the server has moved by 85.5. Starting
        // from the former lead keeps the rows independent of each other.
        line->clockAhead = before + row.server - row.device;
        GameRun::SetPaused(false, Frame);
        EXPECT_TRUE(GameSystem::IsInputLocked());
        // Either the answer arrives and nothing more happens, or a ResetGame appears; both end the
        // wait.
        Until([] { return !GameSystem::TimeRequested() || FindFirst<ResetGame>(); }, 3);
        EXPECT_EQ(FindFirst<ResetGame>() != nullptr, row.startsAnew);
        EXPECT_TRUE(Until([] { return IsInMenu() && !GameSystem::IsInputLocked(); }));
        EXPECT_EQ(SaveController::LockCount(), saveLocks);
    }
}

namespace
{
// Writes down what a switch of screens does, in its order.
struct Diary : Living
{
    std::string text;
    void Changed(GameScenes now, GameScenes before) { text += fmt::format("changed {}<{} ", NameOf(now), NameOf(before)); }
    void FullyChanged(GameScenes now, GameScenes before) { text += fmt::format("fully {}<{} ", NameOf(now), NameOf(before)); }
    // The number after the word is the count of input locks at the moment the step runs, not when
    // the note is made. The step keeps a pointer to the diary, which has to outlive the
    // transition.
    std::function<void()> Note(const char* word)
    {
        return [this, word] { text += fmt::format("{}{} ", word, GameSystem::InputLocks()); };
    }
};
}

TEST_F(RunningGame, AScreenThatTakesItsOwnPlaceTellsItAtOnce)
{
    Diary diary;
    EventManager::System::SceneChanged.Subscribe(&diary, &Diary::Changed);
    EventManager::System::SceneFullyChanged.Subscribe(&diary, &Diary::FullyChanged);
    GameControlAccess::GotoMenu(false);
    // The first event comes within the call itself, the second only when the fade is over, and
    // once.
    EXPECT_EQ(diary.text, "changed MENU<MENU ");
    Until(IsInMenu);
    Frame();
    EXPECT_EQ(diary.text, "changed MENU<MENU fully MENU<MENU ");
}

TEST_F(RunningGame, FadesThatOverlapLoseNothing)
{
    Diary diary;
    TransitionScreen::DoTransition(diary.Note("a"), diary.Note("A"), false);
    // Its scene is on its way, and nothing is covered yet.
    TransitionScreen::DoTransition(diary.Note("b"), diary.Note("B"), false);
    // When the second transition begins, both steps of the first have run, and none of its own.
    EXPECT_EQ(diary.text, "a0 A0 ");
    ASSERT_TRUE(Until(GameSystem::IsInputLocked, 1));
    TransitionScreen::DoTransition(diary.Note("c"), diary.Note("C"), false);
    // The third one arrives while the second has locked the input but written nothing yet. The
    // second's steps are made up for at once, in order, instead of being dropped.
    EXPECT_EQ(diary.text, "a0 A0 b1 B1 ");
    Until([] { return !TransitionScreen::IsActive(); }, 3);
    Frame();
    EXPECT_EQ(diary.text, "a0 A0 b1 B1 c1 C0 ") << "the last one ends with the input free";
}

TEST_F(RunningGame, ASceneThatIsMissingLeadsBackToTheMenu)
{
    const GameScreen* menu = GameSystem::ActiveGameControl();
    // Reached through the menu's parent, because the active screen is the menu and not this one.
    GameScreen* village = menu->Object().Parent()->FindChild("GameController")->Get<GameScreen>();
    village->m_sceneToLoad = "NoSuchPlace";
    GameControlAccess::GotoGame();
    EXPECT_TRUE(Until([] { return AlertPop::IsShowing(); }));
    EXPECT_TRUE(Until(IsInMenu));
    EXPECT_EQ(GameSystem::ActiveGameControl(), menu);
    EXPECT_FALSE(GameSystem::IsInputLocked());
    EXPECT_FALSE(village->Active());
}

TEST_F(RunningGame, WhoeverTurnsBackOnTheWayToTheVillageHasTheMenu)
{
    // Turns back at different stages: before any frame, then after 3, 9 and 30 frames.
    for (const double seconds : {0.0, 0.1, 0.3, 1.0})
    {
        SCOPED_TRACE(seconds);
        const GameScreen* menu = GameSystem::ActiveGameControl();
        GameControlAccess::GotoGame();
        Wait(seconds);
        GameControlAccess::GotoMenu(false);
        Wait(3);
        EXPECT_TRUE(IsInMenu());
        // Being the active screen isn't enough; its object must be switched on too, or nothing
        // would be drawn.
        EXPECT_TRUE(menu->Active() && menu->Object().IsActive()) << "nothing but the sea";
        EXPECT_FALSE(GameSystem::IsInputLocked());
    }
}

TEST_F(RunningGame, AProfileThatCanNotBeDeletedStays)
{
    // The backend now refuses this one call, so the deletion fails after it has begun. The input,
    // the save locks and the profile must then be as before.
    line->refuse["DeleteVillageV2"] = BackendError::BadRequest;
    GameSystem::ResetProfile(true);
    Wait(3);
    EXPECT_TRUE(AlertPop::IsShowing());
    EXPECT_FALSE(GameSystem::IsInputLocked());
    EXPECT_EQ(SaveController::LockCount(), 0);
    EXPECT_EQ(FindFirst<ResetGame>(), nullptr);
}
