/*
 * Checks what the villager panel shows for reports, thoughts and the current selection. The
 * fixture opens a village, puts the real panel on a canvas and adds two people. The tests post
 * reports through the game event or set thoughts, let some time pass with Wait and then read the
 * text of the bubble. They also look at the reports kept in GameSave, because the bubble and that
 * store have to agree.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveSummary.h"
#include "villagers/Villager.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/OpenVillage.h"

using Panel = VillagerSelectionAndReportController;

// The panel as the game has it, in a village with two people.
class VillagerPanelTest : public OpenVillage
{
protected:
    // The village has to stand before the panel and the people are created. The last Wait gives
    // all of them some frames before a test begins.
    void SetUp() override
    {
        OpenVillage::SetUp();
        SceneObject& canvas = SceneObject::Create("Canvas").Add<Canvas>().Object();
        panel = Scenes::Instantiate("VillagerPanel", &canvas);
        panel->SetActive(true);
        ana = &NewVillager("Ana", 0);
        bo = &NewVillager("Bo", 1);
        Wait(0.2);
    }
    // Builds a person from a save record, as loading does. The ids differ so that the two can be
    // told apart, and full health keeps them alive until a test changes that.
    static Villager& NewVillager(const std::string& name, int id)
    {
        auto record = std::make_shared<VillagerSave>();
        record->id = id;
        record->name = name;
        record->gender = VillagerGender::female;
        record->health = 100;
        Villager& villager = SceneObject::Create(name).Add<Villager>();
        villager.SetupLoad(record, false);
        return villager;
    }
    static void Post(const StatusReport& report) { EventManager::Game::OnStatusUpdate(report); }
    // What can be read in the open bubble; empty while it is closed.
    std::string Bubble() const
    {
        // The window keeps its children while the bubble is closed, so the active state has to be
        // asked first; the label might still hold an old text.
        const SceneObject* bubble = panel->FindChild("Window/Bubble");
        return bubble->IsActive() ? bubble->FindChild("Text")->Get<Label>()->Text() : "";
    }
    static int Kept() { return GameSave::StatusReports().Count(); }

    // The scene owns these objects, the fixture only points at them. A test that destroys one must
    // not follow its pointer afterwards.
    SceneObject* panel = nullptr;
    Villager* ana = nullptr;
    Villager* bo = nullptr;
};

TEST_F(VillagerPanelTest, WhoDiesStopsSayingWhatTheyThoughtBefore)
{
    Panel::SetSelectedVillager(ana);
    ana->SetCurrentThought("Lovely day", ana->Identifier());
    Wait(0.5);
    EXPECT_EQ(Bubble(), "Lovely day");
    ana->SetHealth(0);
    // The new thought has to replace the earlier one although that was still showing.
    ana->SetCurrentThought("decomposingMessage", ana->Identifier()); // as the roster does for the dead
    Wait(0.5);
    EXPECT_EQ(Bubble(), Utils::Localize("decomposingMessage"));
}

TEST_F(VillagerPanelTest, AnObjectSpeaksUntilItIsClosed)
{
    Post({.id = "foodhut", .message = "Twelve baskets", .important = true});
    Wait(0.5);
    EXPECT_EQ(Bubble(), "Twelve baskets");
    // Waiting this long shows that time alone does not close a report that nothing else pushes
    // aside.
    Wait(5);
    EXPECT_EQ(Bubble(), "Twelve baskets") << "the one that shows stays";

    // The same id replaces the report that is there, so the text changes while the count stays at
    // 1.
    Post({.id = "foodhut", .message = "Eleven baskets", .important = true});
    Wait(0.5);
    EXPECT_EQ(Bubble(), "Eleven baskets");
    EXPECT_EQ(Kept(), 1) << "one for each object";

    Panel::CloseMessage();
    Wait(0.5);
    EXPECT_EQ(Bubble(), "");
    // Closing also removes the report from the store, not just from the screen.
    EXPECT_EQ(Kept(), 0);
}

TEST_F(VillagerPanelTest, OthersThinkInVainWhileSomebodyIsSelected)
{
    Panel::SetSelectedVillager(bo);
    Post({.id = "bo", .message = "Nice day", .reporter = bo});
    Wait(0.5);
    EXPECT_EQ(Bubble(), "Nice day");
    // Ana is not the selected one and her report is not marked as important, so it is neither
    // shown nor kept for later.
    Post({.id = "ana", .message = "So hungry", .reporter = ana});
    Wait(0.5);
    EXPECT_EQ(Bubble(), "Nice day");
    EXPECT_FALSE(GameSave::StatusReports().HasObjectKey("ana"));

    Post({.id = "bo", .reporter = bo});
    Wait(0.5);
    EXPECT_EQ(Bubble(), "") << "an empty message withdraws the report";
}

TEST_F(VillagerPanelTest, TheOneBeforeComesBackWithinThreeSeconds)
{
    Post({.id = "huta", .message = "A hut", .important = true});
    Wait(0.5);
    // The hut is about half a second old when the farm covers it, and about one second old when
    // the farm is closed, so it returns.
    Post({.id = "farm", .message = "A farm", .important = true});
    Wait(0.5);
    ASSERT_EQ(Bubble(), "A farm");
    Panel::CloseMessage();
    Wait(0.5);
    EXPECT_EQ(Bubble(), "A hut");

    Post({.id = "farm", .message = "A farm", .important = true});
    // Now the farm stays for 4 seconds, longer than the three the name of the test allows, and
    // closing it leaves the bubble empty.
    Wait(4);
    Panel::CloseMessage();
    Wait(0.5);
    EXPECT_EQ(Bubble(), "");
}

TEST_F(VillagerPanelTest, NamesBothObjectsAndKeepsTypedNamesAsTheyAre)
{
    // The id fills [name] and the target fills [target]. The second [name] makes sure that not
    // only the first place is filled.
    const StatusReport report{.id = "foodhut", .target = "farm", .message = "[name] and [target], [name]"};
    const std::string hut = DataStorage::GetNameForID("foodhut"), farm = DataStorage::GetNameForID("farm");
    EXPECT_EQ(report.GetMessage(), hut + " and " + farm + ", " + hut);
    EXPECT_EQ((StatusReport{.id = "foodhut"}.GetMessage()), "");
}

TEST_F(VillagerPanelTest, ForgetsWhoHasLeftTheIsland)
{
    Panel::SetSelectedVillager(ana);
    EXPECT_EQ(Panel::SelectedVillager(), ana);
    ana->Object().Destroy();
    // The selection has to be gone at once, before another frame runs, since others may ask for it
    // in between. Here ana is only an address and is not used again.
    EXPECT_EQ(Panel::SelectedVillager(), nullptr);
    // The label follows on the panel's own update, so it needs some frames.
    Wait(0.1);
    EXPECT_EQ(panel->FindChild("Window/Name")->Get<Label>()->Text(), "");
}
