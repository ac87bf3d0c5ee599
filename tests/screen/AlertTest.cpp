/*
 * Drives the alert dialog through its static calls and its button taps, and checks the queue, the
 * window's size and the look of the answers. Showing, answering and dismissing each add a short
 * mark to one story string, so a single comparison proves both what happened and in which order.
 * Reading the story empties it, and the next comparison covers only what came after.
 */
#include "screen/InterfaceFixture.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/events/AlertEvents.h"
#include "screen/AlertPop.h"

namespace
{
class Alerts : public InterfaceTest
{
protected:
    void SetUp() override
    {
        InterfaceTest::SetUp();
        dialog = Scenes::Instantiate("AlertPop", canvas)->Get<AlertPop>();
        Wait(2);
        // "+a" means that a was shown and "-a1" that it was dismissed with button 1. The answer
        // callback writes "a=1", which keeps it apart from the dismissal event.
        EventManager::System::AlertPopShowing.Subscribe(canvas, [this](const std::string& id) { story += "+" + id + " "; });
        EventManager::System::AlertPopDismissed.Subscribe(canvas, [this](const std::string& id, int button) { story += fmt::format("-{}{} ", id, button); });
    }
    AlertPop::CloseAction Answer()
    {
        return [this](const std::string& id, int button) { story += fmt::format("{}={} ", id, button); };
    }
    // The exchange hands out the text and leaves an empty one behind.
    std::string Told() { return std::exchange(story, ""); }
    bool Shows(const char* part) const { return dialog->Object().FindChild(part)->IsActive(); }
    std::string Text(const char* part) const { return dialog->Object().FindChild(part)->Get<Label>()->Text(); }

    AlertPop* dialog = nullptr;
    std::string story;
};
}

TEST_F(Alerts, ComeOneAfterTheOther)
{
    AlertPop::ShowYesNo("a", "AP_Yes", "plain text", "AP_Yes", Answer());
    AlertPop::ShowAlert("b", "", "", Answer());
    AlertPop::ShowAlert("c", "", "", Answer());
    EXPECT_EQ(Told(), "+a ");
    // A known key such as AP_Yes is replaced by its text, while a string that isn't a key appears
    // as it was given.
    EXPECT_EQ(Text("Window/Title/Text"), "Yes");
    EXPECT_EQ(Text("Window/Message"), "plain text");
    EXPECT_EQ(Text("Window/Buttons/Button0/Text"), "Yes");
    dialog->ButtonTap(1);
    // The next alert is already up when the callback of the closed one runs, and the dismissal
    // event comes last. A callback therefore can't count on an empty dialog.
    EXPECT_EQ(Told(), "+b a=1 -a1 ");
    dialog->ButtonTap(0);
    dialog->ButtonTap(0);
    dialog->ButtonTap(0);
    EXPECT_EQ(Told(), "+c b=0 -b0 c=0 -c0 ") << "the last tap found nothing";
    EXPECT_FALSE(dialog->Object().IsActive());
    EXPECT_TRUE(AlertPop::IsShowing()) << "the back key rests for a second";
    Wait(1.5);
    EXPECT_FALSE(AlertPop::IsShowing());
}

TEST_F(Alerts, PriorityPushesTheShownOneBack)
{
    AlertPop::ShowTrophyWon("a", "", "", Answer());
    EXPECT_TRUE(Shows("Window/Trophy"));
    AlertPop::ShowAlert("b", "", "");
    AlertPop::ShowAlert("p", "", "", Answer(), true);
    dialog->ButtonTap(0);
    // The urgent p takes the place of a, which returns ahead of the waiting b. So a is announced
    // twice, the second time without its trophy.
    EXPECT_EQ(Told(), "+a +p +a p=0 -p0 ");
    EXPECT_FALSE(Shows("Window/Trophy")) << "a celebration happens once";
}

TEST_F(Alerts, HideTakesAllOfThatName)
{
    AlertPop::ShowAlert("a", "", "");
    AlertPop::ShowAlert("x", "", "");
    AlertPop::ShowAlert("x", "", "");
    AlertPop::ShowAlert("b", "", "");
    AlertPop::Hide("x");
    dialog->ButtonTap(0);
    // Both waiting x alerts vanish without being shown or dismissed, and the one on screen stays.
    EXPECT_EQ(Told(), "+a +b -a0 ");
    dialog->ButtonTap(0);

    AlertPop::ShowBlocker("busy", "", "");
    AlertPop::ShowBlocker("busy", "", "");
    AlertPop::Hide("busy");
    EXPECT_FALSE(dialog->Object().IsActive()) << "nobody could close the second one";
}

TEST_F(Alerts, FitTheirWindow)
{
    LayoutRect& window = *LayoutRect::On(*dialog->Object().FindChild("Window"));
    AlertPop::ShowAlert("wide", "", "", {}, false, 1200);
    // The wish for 1200 is cut to 1000. Without a wish the window has 600, and three buttons widen
    // it to 796.
    EXPECT_EQ(window.Size().x, 1000);
    AlertPop::ShowAlert("normal", "", "", {}, true);
    EXPECT_EQ(window.Size().x, 600);
    AlertPop::Show({.id = "three", .buttons = {"1", "2", "3"}}, true);
    EXPECT_EQ(window.Size().x, 796) << "the longest answer would shrink";
    // Even with priority this one is turned away, so three stays the last one told.
    AlertPop::Show({.id = "many", .buttons = {"1", "2", "3", "4", "5"}}, true);
    EXPECT_EQ(Told(), "+wide +normal +three ") << "there is no room for five buttons";
}

TEST_F(Alerts, ColourTheAnswersByWhatTheyDo)
{
    const auto pictures = [this] {
        std::string names;
        for (const char* button : {"Window/Buttons/Button0", "Window/Buttons/Button1"})
            names += dialog->Object().FindChild(button)->Get<Image>()->SpriteName() + " ";
        return names;
    };
    AlertPop::Show({.id = "delete", .buttons = {"No", "Delete"}, .kinds = {AlertPop::AnswerKind::Leaves, AlertPop::AnswerKind::Loses}});
    // The colours follow the kinds given: Leaves is sand and Loses is coral. A plain yes or no has
    // green first and sand second.
    EXPECT_EQ(pictures(), "ui_button_sand ui_button_coral ");
    dialog->ButtonTap(1);
    AlertPop::ShowYesNo("plain", "", "", "");
    EXPECT_EQ(pictures(), "ui_button_green ui_button_sand ");
    EXPECT_TRUE(Shows("Window/Close"));
    // Drops the marks gathered so far, so that the cross is judged alone. It counts as button 1,
    // the second answer.
    Told();
    dialog->TapCross();
    EXPECT_EQ(Told(), "-plain1 ") << "the cross changes nothing";
    AlertPop::Show({.id = "terms", .buttons = {"Read", "Agree"}, .harmless = AlertPop::noAnswer});
    EXPECT_FALSE(Shows("Window/Close")) << "this has to be decided";
}
