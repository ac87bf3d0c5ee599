/*
 * Clicks through the interactive objects of a prepared village and records what the island says,
 * opens or asks in reply. For each object tried, the windows are closed and the view is centred on
 * it; a drag must bring no answer, and a second touch must not reach through a window that the
 * first one opened. Answers collects the events in a set that Take empties, so each step sees just
 * its own replies. The replies to the clicks are merged and compared with a list at the end.
 */
#include "engine/draw/Camera.h"
#include "engine/input/BoxCollider.h"
#include "foundation/events/AlertEvents.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameInputControl.h"
#include "persistence/StatusReport.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "world/CameraController.h"
#include "world/Errands.h"

#include <set>

namespace
{
// What the island tells and opens.
class Answers : public Component
{
public:
    void Awake() override
    {
        EventManager::Game::StatusUpdate.Subscribe(this, &Answers::HearReport);
        EventManager::Menu::MenuOpened.Subscribe(this, &Answers::HearMenu);
        EventManager::System::AlertPopShowing.Subscribe(this, &Answers::HearAlert);
    }
    void HearReport(const StatusReport& report)
    {
        if (!report.reporter && !report.message.empty())
            heard.insert("says: " + report.id);
    }
    void HearMenu(MenuBase* menu, const MenuParameters&) { heard.insert(menu->Object().name); }
    void HearAlert(const std::string& id) { heard.insert("asks: " + id); }
    // The exchange hands over the set and leaves an empty one, so a call whose result is dropped
    // serves to discard old answers.
    std::set<std::string> Take() { return std::exchange(heard, {}); }

private:
    std::set<std::string> heard;
};

void CloseEverything()
{
    MenuController::ClearQueue();
    // Several alerts may be waiting, so answers are given until there is none left to take one.
    while (AlertPop::GiveHarmlessAnswer())
    {
    }
}
}

class TouchedThings : public Errands
{
protected:
    // Puts the view so that the middle of the thing is free, and answers where that is on the screen.
    static Vector2 LookAt(const BoxCollider& box)
    {
        const Vector2 middle = box.WorldRect().Centre();
        // The view moves first, because the screen position depends on where the camera stands.
        CameraController::SetPosition(Vector3(middle));
        return CameraController::MainCamera()->WorldToScreen(middle);
    }
};

// Who pulls the view along may begin anywhere.
TEST_F(TouchedThings, AnswerAClickAndNoDrag)
{
    state.words = R"(
        puzzle crafting_hut
        puzzle dock
        object clothinghut progress 1000
        object docks woodGathered 5
        owned LavastoneGeneratorSmall 1)";
    state.later = "";
    Arrange(7);
    GameInputControl& fingers = *GameController::Instance()->Object().Get<GameInputControl>();
    Answers& answers = SceneObject::Create("Answers").Add<Answers>();
    std::set<std::string> all;
    for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
    {
        const BoxCollider* box = object && object->Object().IsActive() ? object->Object().Get<BoxCollider>() : nullptr;
        if (!box || !box->IsActiveAndEnabled() || dynamic_cast<Villager*>(object.Get()))
            continue;
        SCOPED_TRACE(object->Identifier());
        CloseEverything();
        Frame();
        // A window still in motion could get in the way of the touches, so the animation has to
        // end first.
        ASSERT_TRUE(Until([] { return !MenuController::IsAnimating(); }));
        const Vector2 spot = LookAt(*box);
        answers.Take();
        fingers.BeginTouch(spot);
        fingers.MoveTouch(spot + Vector2{60, 0}, {60, 0});
        fingers.EndTouch({});
        EXPECT_EQ(answers.Take(), std::set<std::string>()) << "by a drag";
        Frame();
        // The drag may have moved the view, so the thing is centred again and its middle lies at
        // the same spot on the screen as before.
        LookAt(*box);
        fingers.BeginTouch(spot);
        fingers.BeginTouch(spot); // a second click in the same frame
        std::set<std::string> given = answers.Take();
        const bool isCovered = MenuController::ShouldLockInput() || std::ranges::any_of(given, [](const auto& answer) { return answer.starts_with("asks"); });
        EXPECT_FALSE(isCovered && fingers.IsAnswerDue()) << "through the window that has just opened";
        // Drops whatever the second touch left waiting, so that it cannot carry over to the next
        // object.
        fingers.CancelInput();
        all.merge(given);
    }
    // The loop would also pass if nothing answered at all, so these replies prove that the clicks
    // arrived.
    for (const char* answer : {"says: foodhut", "says: huta", "CraftingBuildingMenu", "ClothingStoreMenu", "MausoleumMenu", "LavastoneGeneratorMenu"})
        EXPECT_TRUE(all.contains(answer)) << answer << " of " << testing::PrintToString(all);
    CloseEverything();
}
