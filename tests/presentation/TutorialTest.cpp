/*
 * Plays tutorials against the real message box in an open village. A test writes its definitions
 * as JSON, calls Begin, which announces the loaded game, and then moves them on with flags,
 * events, currencies, taps and time. Progress is read from the running instance, from the saved
 * records and from what the player may touch. The tests are grouped by how tutorials begin, how
 * their steps go on and how they treat their targets. Definitions and saved records have to be in
 * place before Begin.
 */
#include "data/TutorialDefinition.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameState.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/tutorial/TutorialArrow.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/tutorial/TutorialProgress.h"
#include "presentation/TutorialController.h"
#include "world/InteractiveObject.h"
#include "world/IslandFixture.h"

using Tutorial::StepComplete;
using Tutorial::TutorialArrow;
using Tutorial::TutorialController;

namespace
{
// The real message box over an open village; each test writes its own tutorials.
class Tutorials : public IslandFixture
{
protected:
    // The base fixture has to open the village first. The canvas comes before the tutorials
    // because they are placed in it, and the flag is set before either exists.
    void SetUp() override
    {
        IslandFixture::SetUp();
        GameSave::TriggerOnce("TutorialEnable");
        canvas = &SceneObject::Create("Canvas").Add<Canvas>().Object();
        tutorials = Scenes::Instantiate("Tutorials", canvas);
    }
    // As the sheet gives them: what stands in the entry, and its steps.
    static void Define(const std::string& id, const std::string& entry, const std::string& steps)
    {
        // The entry is pasted in front of the steps to form one JSON object, so it needs at least
        // one field and no comma at its end. The id is set after the fields were read and so wins
        // over one in the entry.
        auto definition = std::make_shared<TutorialDefinition>();
        ReadFields(TutorialDefinition::Fields(), Json::Parse("{" + entry + R"(,"steps":[)" + steps + "]}"), definition.get());
        definition->id = id;
        DataStorage::Tutorials().push_back(definition);
    }
    static void Begin() { EventManager::Load::OnGameLoaded(); }
    static void Run(const std::string& steps)
    {
        Define("test", R"("triggerType":"auto")", steps);
        Begin();
    }
    // -1 means that no instance is running. It doesn't tell a tutorial that never began from one
    // that is over.
    static int Step()
    {
        const auto tutorial = TutorialController::GetTutorialInstance("test");
        return tutorial ? tutorial->StepNumber() : -1;
    }
    // Press and release go into separate frames, so a tap takes 0.04 s. Two in a row still make a
    // fast double tap.
    static void Tap()
    {
        Input::PushPress(0, {5, 5});
        Loop::Frame(0.02);
        Input::PushRelease(0, {5, 5});
        Loop::Frame(0.02);
    }
    // The part must exist under the tutorials, as the result of FindChild isn't checked.
    bool IsOn(const char* part) const { return tutorials->FindChild(part)->IsActive(); }
    std::string Words() const { return tutorials->FindChild("Message/Place/Window/Text/Words")->Get<Label>()->Text(); }

    SceneObject* canvas = nullptr;
    SceneObject* tutorials = nullptr;
};
// A step that waits for an event nobody raises, for tests that need a tutorial to stay where it
// is.
constexpr const char* forever = R"({"complete":"event:never"})";
}

TEST(StepCompletes, ReadWhatTheSheetSays)
{
    // A pan without a readable number falls back to 16, but a time without one is dropped. Names
    // are matched with their case, so "Flag" is unknown. When two flags are given the later one
    // wins completely: after "flagretrig:b" the flagOnce of "flag:a" is gone too.
    const struct
    {
        const char* text;
        StepComplete expected;
    } rows[] = {
        {"", {}},
        {"pan", {.pan = 16}},
        {"pan:near", {.pan = 16}},
        {"time:soon", {}},
        {"flag", {}},
        {"Flag:a", {}},
        {"flag:a,flagretrig:b", {.flag = "b"}},
        {"time:2.5,dismiss,pan:8,flag:a", {.time = 2.5f, .pan = 8, .dismiss = true, .flag = "a", .flagOnce = true}},
        {"zoom,menuclosed,targetaquired,event:x", {.zoom = true, .targetAquired = true, .menuClosed = true, .eventTrigger = "x"}},
    };
    for (const auto& row : rows)
        EXPECT_EQ(StepComplete::FromString(row.text), row.expected) << row.text;
}

// ---- Beginning

TEST_F(Tutorials, BeginWhenTheirConditionsHold)
{
    // The first text of a row says what went wrong if the row fails, not what is expected. Row "a"
    // has to stay in front, because "e" and "f" refer to it: it runs but isn't completed, so one
    // still has to wait and the other must stay away.
    const struct
    {
        const char* fault;
        const char* id;
        const char* entry;
        bool begins;
    } rows[] = {
        {"waits for something", "a", R"("triggerType":"auto")", true},
        {"misses a flag that is set", "b", R"("triggerType":"auto","flagInclude":["rain"])", true},
        {"begins without its flag", "c", R"("triggerType":"auto","flagInclude":["rain","snow"])", false},
        {"begins in spite of a flag", "d", R"("triggerType":"auto","flagExclude":["rain"])", false},
        {"doesn't wait for another one", "e", R"("triggerType":"auto","tutorialRequired":["a"])", false},
        {"begins together with one that goes before", "f", R"("triggerType":"auto","tutorialIgnored":["a"])", false},
        {"begins in a state that forbids it", "g", R"("triggerType":"auto","haltOnStates":["Invalid"])", false},
        {"begins in a state that isn't allowed", "h", R"("triggerType":"auto","allowedStates":["Menu"])", false},
        {"misses a flag of long ago", "i", R"("triggerType":"retrigger","triggerFrom":"rain")", true},
        {"takes an old flag for a new one", "j", R"("triggerType":"trigger","triggerFrom":"rain")", false},
        {"begins by itself", "k", R"("triggerType":"someday")", false},
        {"a survival tutorial asks for the main village", "Survival_l", R"("triggerType":"auto","haltOnStates":["Invalid"])", true},
    };
    // Set before Begin, so "rain" is an old flag for every row. "retrigger" accepts that, while
    // "trigger" needs the flag to be set again while the tutorial waits, which happens at the end.
    GameSave::TriggerOnce("rain");
    for (const auto& row : rows)
        Define(row.id, row.entry, forever);
    Begin();
    for (const auto& row : rows)
        EXPECT_EQ(TutorialController::TutorialActive(row.id), row.begins) << row.fault;
    GameSave::TriggerOnce("rain");
    EXPECT_TRUE(TutorialController::TutorialActive("j")) << "a flag may come again";
}

TEST_F(Tutorials, ThatGiveUpPayTheStepTheyAreInOnlyOnce)
{
    // The first step pays its 7 on entry and then waits for good. When the patience of 2 s is over
    // the remaining presents are still paid: 7 + 5 = 12. Paying the current step again would make
    // 19.
    Define("test", R"("triggerType":"auto","patience":2)", R"({"type":"Give","action":"TP_7","complete":"flag:never"},{"type":"Give","action":"TP_5"})");
    Begin();
    // Patience needs a player who does something; without a tap the wait alone wouldn't end the
    // tutorial.
    Tap();
    Wait(5);
    EXPECT_TRUE(GameSave::TutorialCompleted("test"));
    EXPECT_EQ(GameSave::GetCurrency("TP"), 12);
}

TEST_F(Tutorials, BeginAtABalanceNotAtAGain)
{
    Define("test", R"("triggerType":"TP_more","triggerFrom":"100")", forever);
    Begin();
    // The balance is 99 now. The event claims 500, but it is the balance that counts, so nothing
    // begins. One more makes 100, and reaching the limit is enough.
    GameSave::GainCurrency("TP", 99);
    EventManager::System::OnCurrencyUpdated("TP", 500);
    EXPECT_EQ(Step(), -1);
    GameSave::GainCurrency("TP", 1);
    EXPECT_EQ(Step(), 0);
}

TEST_F(Tutorials, LookOnceAtWhatHadRunOutBeforeTheVillageWasEntered)
{
    Define("test", R"("triggerType":"FD_less","triggerFrom":"30")", forever);
    Begin();
    // Before the village is entered a check must not start a tutorial about something that has run
    // low. Once the game is ready a currency event still doesn't start it; the next check does.
    TutorialController::PerformCheck();
    EXPECT_EQ(Step(), -1);
    EventManager::Game::OnGameReady();
    EventManager::System::OnCurrencyUpdated("FD", 0);
    EXPECT_EQ(Step(), -1) << "it comes before a lesson that was broken off";
    TutorialController::PerformCheck();
    EXPECT_EQ(Step(), 0);
}

// The records stand for an earlier session and so are saved before Begin. "test" goes on at its
// last step: the present of step 0 isn't paid again, and the message of step 1 leaves no lock
// behind. "shorter" is recorded at step 7 but has a single step, so it counts as completed.
TEST_F(Tutorials, GoOnWhereTheyWereWithoutGivingTwice)
{
    Define("test", R"("triggerType":"auto")",
        R"({"type":"Give","action":"TP_5"},{"type":"Message","action":"hello","complete":"dismiss"},{"type":"PassiveMessage","action":"go","complete":"flag:gone"})");
    Define("shorter", R"("triggerType":"auto")", forever);
    for (const auto& [id, step] : {std::pair{"test", 2}, std::pair{"shorter", 7}})
    {
        auto record = std::make_shared<TutorialSave>();
        record->id = id;
        record->step = step;
        record->active = true;
        GameSave::Tutorials().SetObject(record);
    }
    Begin();
    Wait(1);
    EXPECT_EQ(Step(), 2);
    EXPECT_EQ(Words(), "go");
    EXPECT_EQ(GameSave::GetCurrency("TP"), 0);
    EXPECT_FALSE(TutorialController::MapInputLocked()) << "the message before is over";
    EXPECT_TRUE(GameSave::TutorialCompleted("shorter")) << "the sheet has lost its steps";
}

// ---- Steps

TEST_F(Tutorials, WaitForFlagsSetNowOrBefore)
{
    GameSave::TriggerOnce("old");
    // "flag" accepts what was set before, so step 0 is over at once. "flagretrig" wants the flag
    // set again. Two conditions in one step must both be met, so the event alone doesn't end step
    // 2 before its second has passed.
    Run(R"({"complete":"flag:old"},{"complete":"flagretrig:old"},{"complete":"event:e,time:1"},{"complete":"flag:new"})");
    EXPECT_EQ(Step(), 1);
    GameSave::TriggerOnce("old");
    EXPECT_EQ(Step(), 2);
    std::map<std::string, std::string> parameters;
    EventManager::System::OnEventTriggered("e", parameters);
    EXPECT_EQ(Step(), 2) << "the second isn't over";
    Wait(1.1);
    EXPECT_EQ(Step(), 3);
    // Just the flag of the current step is listened for, not those of steps that are over.
    EXPECT_TRUE(TutorialController::IsListeningForFlag("new"));
    EXPECT_FALSE(TutorialController::IsListeningForFlag("old"));
    GameSave::TriggerOnce("new");
    EXPECT_EQ(Step(), -1);
    EXPECT_TRUE(GameSave::TutorialCompleted("test"));
    EXPECT_EQ(GameSave::TutorialCompletedLifetime(), std::vector<std::string>{"test"});
    EXPECT_EQ(SaveController::LockCount(), 0);
}

TEST_F(Tutorials, SpeakUntilThePlayerHasRead)
{
    // The doubled backslash survives the JSON as a backslash and an n, as a sheet would hold it.
    // The message box turns the two into a real line break.
    Run(R"({"type":"Message","speaker":"elder","action":"one\\ntwo","complete":"dismiss"},{"type":"PassiveMessage","action":"three","complete":"flag:a"})");
    EXPECT_TRUE(TutorialController::MapInputLocked());
    EXPECT_TRUE(IsOn("Blocker"));
    EXPECT_FALSE(TutorialController::CanTouch(canvas));
    Wait(0.2);
    // The box needs time to come up, and a tap during it must not dismiss words that nobody could
    // read yet.
    Tap();
    EXPECT_EQ(Step(), 0) << "a tap while the box was coming up";
    Wait(0.5);
    EXPECT_EQ(Words(), "one\ntwo");
    EXPECT_GT(TutorialController::PercentageMessageCovering(), 0);
    // The first tap ends the message, which moves on to step 1. The second comes 0.04 s later and
    // must not close the window of that step.
    Tap();
    Tap();
    Wait(1);
    EXPECT_TRUE(IsOn("Message/Place/Window")) << "a double tap closes the next message as well";
    EXPECT_EQ(Step(), 1);
    EXPECT_EQ(Words(), "three");
    EXPECT_FALSE(IsOn("Blocker"));
    EXPECT_TRUE(TutorialController::CanTouch(canvas));
    EXPECT_FALSE(IsOn("Message/Replay"));
    // Closing a passive message doesn't end its step, which still waits for its flag. That is why
    // the button to read it again appears.
    Tap();
    Wait(1);
    EXPECT_FALSE(IsOn("Message/Place/Window"));
    ASSERT_TRUE(IsOn("Message/Replay")) << "what the player still has to do can be read again";
    tutorials->FindChild("Message/Replay")->Get<Button>()->Click();
    Wait(1);
    EXPECT_TRUE(IsOn("Message/Place/Window"));
    TutorialController::ForceCleanAll();
    Wait(1);
    EXPECT_FALSE(IsOn("Message/Place/Window"));
    EXPECT_FALSE(IsOn("Message/Replay"));
}

TEST_F(Tutorials, SayNothingAfterTheirEnd)
{
    // The second step has no condition, so the flag ends both steps and the tutorial in one go. No
    // message may come up afterwards without a tutorial behind it.
    Run(R"({"type":"PassiveMessage","action":"late","complete":"flag:a"},{"type":"PassiveMessage","action":"later"})");
    GameSave::TriggerOnce("a");
    EXPECT_EQ(Step(), -1);
    Wait(1);
    EXPECT_FALSE(IsOn("Message/Place/Window"));
}

TEST_F(Tutorials, StopInAStateThatForbidsThemAndGoOnLater)
{
    Define("test", R"("triggerType":"auto","haltOnStates":["Cutscene"])", R"({"complete":"flag:a"},{"type":"Message","complete":"dismiss"})");
    Begin();
    GameSave::TriggerOnce("a");
    EXPECT_TRUE(TutorialController::MapInputLocked());
    // Menu isn't among the forbidden states, so the tutorial stays. Cutscene is: the instance goes
    // and with it the input lock and the blocker, but the step is remembered and the next check
    // resumes it.
    EventManager::Game::OnGameStateChanged(GameState::Menu, true);
    EXPECT_EQ(Step(), 1);
    EventManager::Game::OnGameStateChanged(GameState::Cutscene, true);
    EXPECT_EQ(Step(), -1);
    EXPECT_FALSE(TutorialController::MapInputLocked());
    EXPECT_FALSE(IsOn("Blocker"));
    EXPECT_EQ(SaveController::LockCount(), 0);
    TutorialController::PerformCheck();
    EXPECT_EQ(Step(), 1);
}

TEST_F(Tutorials, LetThePlayerBeWhoDoesSomethingElse)
{
    Define("test", R"("triggerType":"auto","patience":20)", R"({"complete":"time:18"},{"type":"PassiveMessage","action":"go","complete":"flag:a"},{"type":"Give","action":"TP_5"})");
    Begin();
    // Step 0 takes 18 of these 25 s, so step 1 is 7 s old. Counted over both steps the patience of
    // 20 would have run out by now.
    Wait(25);
    EXPECT_EQ(Step(), 1) << "each step has its own time";
    Wait(100);
    EXPECT_EQ(Step(), 1) << "nobody was there";
    Tap();
    Wait(1);
    EXPECT_TRUE(IsOn("Message/Replay"));
    Wait(5);
    TutorialController::ForceCleanAll();
    TutorialController::PerformCheck();
    EXPECT_EQ(Step(), 1);
    Tap();
    // The 8 s of this visit are fewer than the patience of 20, so time from before the break has
    // to count as well. Giving up still pays the present of the last step.
    Wait(8);
    EXPECT_TRUE(GameSave::TutorialCompleted("test")) << "each visit has its own patience";
    EXPECT_EQ(GameSave::GetCurrency("TP"), 5) << "what was promised is lost";
    EXPECT_FALSE(IsOn("Message/Replay")) << "an errand that is over can be read again";
}

TEST_F(Tutorials, GiveAllTheirPresentsAtOnce)
{
    // The second LS present isn't added to the first, and a negative amount takes nothing away. An
    // item without a number gives one, but "water_resource" gives nothing: what follows its
    // underscore is no number.
    const struct
    {
        const char *type, *action;
    } presents[] = {{"Give", "LS_10"}, {"Give", "LS_5"}, {"Give", "TP_30"}, {"Give", "TP_-4"}, {"Give", "XX_7"}, {"Resource", "sand_resource_3"},
        {"Resource", "axe"}, {"Resource", "water_resource"}};
    std::string steps;
    for (const auto& present : presents)
        steps += fmt::format(R"({}{{"type":"{}","action":"{}"}})", steps.empty() ? "" : ",", present.type, present.action);
    // With this trigger the tutorial doesn't begin by itself, so all that is paid comes from
    // ForceRewardAll. The second call has to leave the sums as they are.
    Define("test", R"("triggerType":"none")", steps);
    TutorialController::ForceRewardAll();
    TutorialController::ForceRewardAll(); // in the next village
    EXPECT_EQ(GameSave::GetCurrency("LS"), 10);
    EXPECT_EQ(GameSave::GetCurrency("TP"), 30);
    EXPECT_EQ(GameSave::GetItemCount("sand_resource"), 3);
    EXPECT_EQ(GameSave::GetItemCount("axe"), 1);
    EXPECT_EQ(GameSave::GetItemCount("water_resource"), 0);
}

TEST_F(Tutorials, BeginAnewInTheNextVillageAndPayNothingTwice)
{
    // "flagretrig" is needed here: with "flag" the step would be over at once in the next village,
    // because "a" has been set before.
    constexpr const char* gift = R"({"type":"Give","action":"TP_5"},{"complete":"flagretrig:a"},{"type":"Give","action":"TP_7"})";
    Define("test", R"("triggerType":"auto")", gift);
    Define("lends", R"("triggerType":"auto")", R"({"type":"Resource","action":"coal_resource_2"},{"complete":"flagretrig:b"})");
    Begin();
    // Currency stays with the player but items don't. After the new beginning the present of 5
    // isn't paid again, while the lent coal is handed out once more. The 7 that had not been
    // reached yet is paid the first time, 5 + 7 = 12, and not the next.
    GameSave::InventoryItems().Clear(); // stays behind in the village
    Tutorial::BeginAnew();
    TutorialController::PerformCheck();
    EXPECT_EQ(Step(), 1);
    EXPECT_EQ(GameSave::GetCurrency("TP"), 5) << "the first present came twice";
    EXPECT_TRUE(TutorialController::TutorialActive("lends"));
    EXPECT_EQ(GameSave::GetItemCount("coal_resource"), 2) << "there is nothing to learn with";
    GameSave::TriggerOnce("a");
    EXPECT_EQ(GameSave::GetCurrency("TP"), 12) << "what nobody had yet is lost";
    Tutorial::BeginAnew();
    TutorialController::PerformCheck();
    GameSave::TriggerOnce("a");
    EXPECT_EQ(GameSave::GetCurrency("TP"), 12);
}

TEST_F(Tutorials, SaveWhileTheyRun)
{
    Run(forever);
    EXPECT_EQ(SaveController::LockCount(), 0) << "a purchase waits for its price to be saved";
}

// ---- Targets

TEST_F(Tutorials, LockTouchesToTheirTargets)
{
    InteractiveObject& farm = Place("farm");
    InteractiveObject& hut = Place("hut");
    // CanTouch and CanInteract are separate questions. A target alone limits what can be
    // interacted with and leaves touches free; forceInput limits the touches too. The Release step
    // lifts the lock at once, with no frame in between.
    const auto touches = [](const InteractiveObject& object) { return TutorialController::CanTouch(&object.Object()); };
    Run(R"({"target":["farm"],"complete":"flag:a"},{"target":["farm"],"forceInput":true,"complete":"flag:b"},{"target":["ALL"],"highlight":"Release","complete":"flag:c"})");
    Loop::Frame(0.02);
    EXPECT_TRUE(touches(hut));
    EXPECT_TRUE(TutorialController::CanInteract(&farm));
    EXPECT_FALSE(TutorialController::CanInteract(&hut));
    GameSave::TriggerOnce("a");
    Loop::Frame(0.02);
    EXPECT_TRUE(touches(farm));
    EXPECT_FALSE(touches(hut));
    GameSave::TriggerOnce("b");
    EXPECT_TRUE(touches(hut));
    EXPECT_FALSE(TutorialController::HasTargetLock(&farm.Object()));
}

TEST_F(Tutorials, FreeThePlayerWhenATargetIsGone)
{
    InteractiveObject& find = Place("find");
    InteractiveObject& hut = Place("hut");
    Run(R"({"target":["find"],"highlight":"Up","forceInput":true,"complete":"flag:a"})");
    Loop::Frame(0.02);
    EXPECT_FALSE(TutorialController::CanTouch(&hut.Object()));
    // Two of the three children stay under Arrows in any case; the third is the arrow for this
    // target.
    EXPECT_EQ(tutorials->FindChild("Arrows")->Children().size(), 3u);
    // Touches have to be free again right after the target is gone, since a forced target that
    // doesn't exist would lock the player out. The arrow may take a few frames to follow.
    find.Object().Destroy();
    EXPECT_TRUE(TutorialController::CanTouch(&hut.Object()));
    Wait(0.2);
    EXPECT_EQ(tutorials->FindChild("Arrows")->Children().size(), 2u) << "its arrow stays";
}

TEST_F(Tutorials, LiftAButtonAboveTheBlocker)
{
    SceneObject& shelf = SceneObject::Create("Shelf", canvas);
    Button& source = SceneObject::Create("Book", &shelf).Add<Button>();
    source.Object().Add<Image>();
    int clicks = 0;
    source.Clicked.Subscribe(&source, [&clicks] { ++clicks; });
    // The step places a copy of the button under Locks, above the blocker. A click on the copy
    // must reach the handlers of the original.
    Run(R"({"target":["//Shelf/Book"],"forceInput":true,"lockInput":true,"complete":"flag:a"})");
    Wait(0.1);
    SceneObject* copy = tutorials->FindChild("Locks/Book");
    ASSERT_TRUE(copy);
    copy->Get<Button>()->Click();
    EXPECT_EQ(clicks, 1);
    // Hiding the parent is enough: the copy has to follow whether the original can be seen, not
    // just its own switch. When the step ends the copy is removed.
    shelf.SetActive(false);
    Wait(0.1);
    EXPECT_FALSE(copy->Get<Image>()->IsEnabled());
    GameSave::TriggerOnce("a");
    Wait(0.1);
    EXPECT_FALSE(tutorials->FindChild("Locks/Book"));
}

TEST_F(Tutorials, PointAtWhatIsOutsideTheView)
{
    Camera& camera = SceneObject::Create("Main Camera").Add<Camera>();
    camera.halfHeight = 320;
    SceneObject& target = SceneObject::Create("Target");
    target.Add<BoxCollider>().size = {60, 80};
    TutorialArrow& arrow = SceneObject::Create("Arrow").Add<TutorialArrow>();
    arrow.Setup(target, TutorialArrow::Direction::Up, true, "");
    // The collider is 80 high, so the arrow sits 40 above the centre: 50 gives 90 and 140 gives
    // 180. A target at 180 would give 220, but the arrow stops at 192. The view ends at 320 and
    // -320; for targets beyond it the arrow waits at 264 or -232 and turns outwards. The same
    // arrow serves all rows in turn.
    const struct
    {
        const char* fault;
        Vector3 target, arrow;
        float rotation;
    } rows[] = {
        {"not above its target", {100, 50, 3}, {100, 90, 3}, 90},
        {"turned away from a target near the counters", {100, 140, 3}, {100, 180, 3}, 90},
        {"lies over the counters, or turned while its target is in view", {100, 180, 3}, {100, 192, 3}, 90},
        {"not at the edge, or not turned to the target", {100, 500, 3}, {100, 264, 3}, 270},
        {"covered by the buttons below, or not turned to the target", {100, -500, 3}, {100, -232, 3}, 90},
    };
    for (const auto& row : rows)
    {
        target.SetPosition(row.target);
        Loop::Frame(0.02);
        EXPECT_NEAR((arrow.Object().Position() - row.arrow).Length(), 0, 0.01) << row.fault;
        // Adding 360 before the remainder brings a negative angle into range, so -90 and 270 count
        // as the same.
        EXPECT_NEAR(std::fmod(arrow.Object().Rotation() + 360, 360), row.rotation, 0.01) << row.fault;
    }
}
