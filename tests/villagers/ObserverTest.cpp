/*
 * Checks a villager who keeps out of village life. The observer goes into hiding when it has to
 * decide, refuses meetings and dragging, isn't counted, and skips the part of a path that the
 * camera doesn't show.
 */
#include "engine/draw/Camera.h"
#include "foundation/GameInputControl.h"
#include "villagers/Observer.h"
#include "villagers/VillageFixture.h"
#include "world/CameraController.h"
#include "world/SmallMap.h"

class ObserverTest : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        // Two steps, so that going on to the second can be told from starting again at step 0.
        for (const char* id : {"obs_hidden", "obs_goHide", "obs_nothing"})
            AddPlan(id, R"({"steps":[{"action":"work","timer":99},{"action":"work","timer":99}]})");
        observer = dynamic_cast<Observer*>(roster->CreateObserver());
        ASSERT_TRUE(observer);
    }
    Observer* observer = nullptr;
};

TEST_F(ObserverTest, HidesAfreshWheneverItIsAdvanced)
{
    observer->DecideWhatToDo();
    EXPECT_EQ(PlanOf(*observer), "obs_goHide");
    observer->StepFinished();
    EXPECT_FALSE(observer->AdvanceState(observer));
    EXPECT_EQ(PlanOf(*observer), "obs_hidden");
    EXPECT_EQ(observer->Plans().front()->Step(), 0);
}

TEST_F(ObserverTest, NobodyMeetsIt)
{
    Villager& villager = Join(male);
    EXPECT_FALSE(observer->InteractWithObject({}, &villager, true));
    GameInputControl& finger = SceneObject::Create("Finger").Add<GameInputControl>();
    observer->CanDrag(&finger);
    EXPECT_FALSE(observer->BeingDragged());
    // Only the villager who joined is counted.
    EXPECT_EQ(roster->VillagersCount(), 1);
    EXPECT_EQ(observer->Name(), "Observer");
}

TEST_F(ObserverTest, WalksOnlyWhereItIsSeen)
{
    SmallMap map({std::string(200, '.'), std::string(200, '.')});
    map.Load();
    Scenes::InstantiateFrom(Json::Parse(R"({"name":"Rig","position":[1000,600,-1000],"components":[{"type":"CameraController","leftcap":0,"rightcap":2048,"topcap":2560,"bottomcap":0}],
        "children":[{"name":"Main Camera","components":[{"type":"Camera"}]}]})"));
    SceneObject& rig = *CameraController::MainCameraTransform();
    rig.SetPosition({rig.Position().x, 0, -1000});
    // Tiles are 10 wide with their centre at x * 10 + 5, and this finds the first centre in view.
    // A left edge at 488 gives 48.3, so tile 49 with its centre at 495.
    const int firstSeen = static_cast<int>(std::ceil(CameraController::MainCamera()->WorldRect().x / 10 - 0.5f));
    ASSERT_GT(firstSeen, 10);
    // The tile numbered "to" isn't part of the path, which may also run to the left. The position
    // read afterwards shows how much of the way was skipped.
    const auto walk = [&](int from, int to) {
        TilePath path;
        for (int x = from; x != to; x += from < to ? 1 : -1)
            path.push_back(MapController::GetTileAt({static_cast<float>(x) * 10 + 5, 5, 0}));
        observer->SetPosition(path.front()->GetWorldPosition());
        observer->HandlePath(true, path);
        return observer->Object().Position().x;
    };
    EXPECT_EQ(walk(2, 150), firstSeen * 10 - 5) << "the last that nobody sees";
    EXPECT_EQ(walk(firstSeen, 150), firstSeen * 10 + 5);
    // The path from 5 towards 0 ends at tile 1, whose centre is 15. With nothing in view, the
    // observer is put there directly.
    EXPECT_EQ(walk(5, 0), 15) << "all of it unseen";
}
