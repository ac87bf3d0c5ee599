/*
 * Runs three menus through one controller and checks the order of everything that happens. The
 * menus and the subscribed events each add a word to a shared story, and Told hands it out and
 * empties it, so a comparison covers only what came since the last one. A check straight after a
 * request sees what happens at once, and a check after Wait(1) sees the finished transition.
 */
#include "screen/InterfaceFixture.h"

#include "engine/input/Input.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/SceneEvents.h"
#include "screen/MenuController.h"

namespace
{
std::string story; // what happened, one word after the other

void Tell(const std::string& word)
{
    story += (story.empty() ? "" : " ") + word;
}
std::string Told()
{
    return std::exchange(story, "");
}

// Tells its name with its number when it is shown, and whether it stays queued when it is hidden.
// The two public fields let a test make it refuse, or open another menu in the middle of its own
// closing.
class TestMenu : public MenuBase
{
public:
    struct Parameters
    {
        int number = 0;
    };
    bool refuses = false;
    Ref<MenuBase> opensOnHiding;

    bool CanShow(const MenuParameters&) override { return !refuses; }
    void Showing(const MenuParameters& parameters) override
    {
        // Nothing is found when the menu was shown without parameters, so B(0) in a story means
        // that B got none.
        const auto* given = parameters.Find<Parameters>();
        Tell(Object().name + fmt::format("({})", given ? given->number : 0));
    }
    void Hiding(bool stillQueued) override
    {
        Tell(Object().name + (stillQueued ? "-waits" : "-ends"));
        // The reference is emptied before Show, so the other menu is opened once and not again at
        // a later hiding.
        if (MenuBase* next = std::exchange(opensOnHiding, nullptr).Get())
            next->Show();
    }
};
REGISTER_COMPONENT(TestMenu);

MenuParameters Numbered(int number) { return MenuParameters::Of(TestMenu::Parameters{number}); }

class Menus : public InterfaceTest
{
protected:
    void SetUp() override
    {
        InterfaceTest::SetUp();
        canvas->Add<BackButtonController>();
        canvas->Add<MenuController>();
        a = Make("A");
        b = Make("B");
        c = Make("C");
        namespace E = EventManager;
        Note(E::System::GamePaused, "pause");
        Note(E::System::GameUnpaused, "unpause");
        E::Menu::MenuOpened.Subscribe(canvas, [](MenuBase*, const MenuParameters&) { Tell("opened"); });
        E::Menu::MenuFullyOpened.Subscribe(canvas, [](MenuBase*, const MenuParameters&) { Tell("fullyOpened"); });
        E::Menu::MenuClosed.Subscribe(canvas, [](MenuBase*) { Tell("closed"); });
        E::Menu::MenuFullyClosed.Subscribe(canvas, [](MenuBase*) { Tell("fullyClosed"); });
        // The story outlives a single test, so leftovers of an earlier one have to go before the
        // first comparison.
        story.clear();
    }
    void Note(HubEvent<>& event, const char* word)
    {
        // The pointer is kept, not the text, so the word has to outlive the subscription, as a
        // literal does.
        event.Subscribe(canvas, [word] { Tell(word); });
    }
    TestMenu* Make(const std::string& name)
    {
        SceneObject* object = Scenes::Instantiate("Menu", canvas);
        object->name = name;
        TestMenu& menu = object->Add<TestMenu>();
        EXPECT_FALSE(menu.Object().IsActive()) << "a menu begins hidden";
        return &menu;
    }
    static void PressBack()
    {
        // Press and release get a frame each. Together they take 0.1 seconds, which matters to the
        // tests that measure the back key's delay.
        Input::PushKey(Key::Back, true);
        Loop::Frame(0.05);
        Input::PushKey(Key::Back, false);
        Loop::Frame(0.05);
    }
    static std::string Current() { return MenuController::Current() ? MenuController::Current()->Object().name : "none"; }

    TestMenu *a = nullptr, *b = nullptr, *c = nullptr;
};
}

TEST_F(Menus, PushedAsideComesBackWithItsParameters)
{
    a->Show(Numbered(7));
    EXPECT_EQ(Told(), "pause A(7) opened");
    Wait(1);
    EXPECT_EQ(Told(), "fullyOpened");

    b->Show();
    EXPECT_EQ(Told(), "closed") << "B waits for the closing animation";
    EXPECT_FALSE(b->Object().IsActive());
    // A stays queued beside B, which is what lets it come back later.
    EXPECT_EQ(MenuController::QueueCount(), 2);
    Wait(1);
    // The game is unpaused and paused again between two menus, so each opening has a pause of its
    // own and each full closing an unpause.
    EXPECT_EQ(Told(), "A-waits fullyClosed unpause pause B(0) opened fullyOpened");
    EXPECT_EQ(Current(), "B");

    b->Hide();
    Wait(1);
    // A is shown with the 7 from its first request, though nobody passed it again.
    EXPECT_EQ(Told(), "closed B-ends fullyClosed unpause pause A(7) opened fullyOpened");
    a->Hide();
    Wait(1);
    EXPECT_EQ(Told(), "closed A-ends fullyClosed unpause");
    EXPECT_EQ(MenuController::QueueCount(), 0);
    EXPECT_FALSE(a->Object().IsActive());
}

TEST_F(Menus, WaitBehindOthersWhenAsked)
{
    a->Show();
    b->Show();
    // No frame passes between the three requests, so this one arrives while A is still making way
    // for B. C comes up first, and A follows it before B.
    c->ShowBehind();
    Wait(1);
    EXPECT_EQ(Current(), "C");
    c->Hide();
    Wait(1);
    EXPECT_EQ(Current(), "A") << "B went behind A";
    MenuController::ClearQueue();
    Wait(1);
    EXPECT_EQ(Current(), "none");
    EXPECT_EQ(MenuController::QueueCount(), 0);
}

// Every request while something moves: nothing stays locked, the pauses balance, the back key still works.
TEST_F(Menus, SurviveRequestsInTheMiddleOfTransitions)
{
    // The gaps place the requests at different points of the opening and closing animations; with
    // 0.0 they come as close together as they can.
    for (const double between : {0.0, 0.05, 0.1, 0.2, 0.3})
    {
        SCOPED_TRACE(between);
        // The events count over the whole run, so only the difference is compared: it has to be
        // the same at the end of a round as at its start.
        const int paused = EventManager::System::GamePaused.TimesRaised() - EventManager::System::GameUnpaused.TimesRaised();
        a->Show(Numbered(1));
        Wait(between);
        b->Show(Numbered(2));
        Wait(between);
        c->Show(Numbered(3));
        Wait(between);
        MenuController::Hide();
        Wait(between);
        b->Show(Numbered(2));
        Wait(1);
        EXPECT_EQ(Current(), "B");
        EXPECT_FALSE(MenuController::IsAnimating());
        // Five presses are more than the three menus need. The limit makes a menu that will not
        // close fail the test instead of hanging it.
        for (int i = 0; i < 5 && Current() != "none"; ++i)
        {
            PressBack();
            Wait(1);
        }
        EXPECT_EQ(Current(), "none") << "the back key has to lead out";
        EXPECT_EQ(MenuController::QueueCount(), 0);
        EXPECT_EQ(EventManager::System::GamePaused.TimesRaised() - EventManager::System::GameUnpaused.TimesRaised(), paused);
    }
}

TEST_F(Menus, OneThatOpensAnotherWhileClosingIsFinishedFirst)
{
    // B is requested from within A's Hiding. A still gets its fullyClosed and unpause before B's
    // pause.
    a->opensOnHiding = b;
    a->Show();
    Wait(1);
    Told();
    a->Hide();
    Wait(1);
    EXPECT_EQ(Told(), "closed A-ends fullyClosed unpause pause B(0) opened fullyOpened");
}

TEST_F(Menus, GoOnAfterTheShownOneWasDestroyed)
{
    a->Show();
    b->Show();
    Wait(1);
    Told();
    // A destroyed menu tells neither closed nor B-ends, but its pause is still taken back before A
    // returns from the queue.
    b->Object().Destroy();
    Wait(1);
    EXPECT_EQ(Told(), "unpause pause A(0) opened fullyOpened");
}

TEST_F(Menus, RefusalsAndUnknownTemplatesChangeNothing)
{
    a->Show();
    Wait(1);
    // A refused menu is not queued to wait either, so the count stays at 1.
    b->refuses = true;
    b->Show();
    EXPECT_EQ(MenuController::ShowAndGet("NoSuchMenu"), nullptr);
    Wait(1);
    EXPECT_EQ(Current(), "A");
    EXPECT_EQ(MenuController::QueueCount(), 1);
}

TEST_F(Menus, OneThatStaysIsNotMadeAgain)
{
    // The name belongs to a menu made in SetUp, and that very object is handed back.
    EXPECT_EQ(MenuController::ShowAndGet("A"), a);
}

TEST_F(Menus, ClearingTheQueueLeavesNoCopiesBehind)
{
    const auto count = [this] { return canvas->GetAllInChildren<MenuBase>(true).size(); };
    const size_t before = count();
    // The last gap is short, so the queue is cleared while the third copy is still moving and the
    // other two are queued.
    for (const double between : {1.0, 1.0, 0.1})
    {
        MenuController::Show("BlankMenu");
        Wait(between);
    }
    EXPECT_EQ(count(), before + 3);
    MenuController::ClearQueue();
    Wait(1);
    EXPECT_EQ(count(), before);
}

TEST_F(Menus, BackKeyWaitsHalfASecond)
{
    a->Show();
    b->Show();
    Wait(1);
    // This closes B. The next press ends only 0.1 seconds later and must not take A along, while
    // the one after a full second does.
    PressBack();
    EXPECT_FALSE(b->Open());
    PressBack(); // too early, and the menu still moves
    Wait(1);
    EXPECT_EQ(Current(), "A");
    PressBack();
    Wait(1);
    EXPECT_EQ(Current(), "none");
}

namespace
{
// Stands for whatever handles the back key beneath the menus, and tells when a press reaches it.
struct ScreenBelow : Component, IBackButtonHandler
{
    void DoBackAction() override { Tell("left"); }
};
}

TEST_F(Menus, BackKeyDoesNotReachBelowOneThatComesUp)
{
    BackButtonController::Register(&canvas->Add<ScreenBelow>());
    a->Show();
    Wait(1);
    b->Show();
    Told();
    // The press falls between A's closing and B's opening, when neither is fully there to take it.
    PressBack();
    EXPECT_EQ(Told().find("left"), std::string::npos);
    Wait(1);
    EXPECT_EQ(Current(), "B");
}
