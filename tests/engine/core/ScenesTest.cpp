/*
 * Tests loading, unloading, templates, copies, lookup and parents, with files that exist only in
 * the fixture's map. Loading at once and loading later are treated apart, because the second takes
 * effect only as frames run. The tests of templates and copies turn on which object a reference
 * ends up meaning when several have the same name. What goes wrong in a file is told on standard
 * error, and Said() collects that text for comparison.
 */
#include "engine/core/Recorder.h"

struct ScenesTest : CoreTest
{
    // The text of the log while something is done.
    template <class Work>
    static std::string Said(Work work)
    {
        testing::internal::CaptureStderr();
        work();
        return testing::internal::GetCapturedStderr();
    }
};

TEST_F(ScenesTest, ASingleOneReplacesAllButSurvivors)
{
    files["scenes/Old"] = R"({"objects":[{"name":"old","components":[{"type":"Recorder"}]},{"name":"keeper"}]})";
    files["scenes/New"] = R"({"objects":[{"name":"new","components":[{"type":"Recorder"}]}]})";
    Scenes::Load("Old", Scenes::Mode::Single);
    Scenes::FindObject("keeper")->SurviveSceneLoads();
    Recorder::Take();
    Scenes::Load("New", Scenes::Mode::Single);
    // The old scene is taken down completely before the new one wakes, and all of it happens
    // inside the call.
    EXPECT_EQ(Recorder::Take(), "old.OnDisable old.OnDestroy new.Awake new.OnEnable");
    EXPECT_FALSE(Scenes::FindObject("old"));
    EXPECT_TRUE(Scenes::FindObject("keeper"));
    Loop::Frame(0.1);
    EXPECT_FALSE(Scenes::Find("Old"));
    // An object made without a parent goes into the active scene, which is now the new one.
    EXPECT_EQ(&SceneObject::Create("more").GetScene(), Scenes::Find("New"));
}

TEST_F(ScenesTest, AddedOnesComeAndGoOnLaterFrames)
{
    files["scenes/Village"] = R"({"objects":[{"name":"hut"}]})";
    files["scenes/Fade"] = R"({"objects":[{"name":"curtain","components":[{"type":"Recorder"}]}]})";
    Scenes::Load("Village", Scenes::Mode::Single);
    const auto first = Scenes::LoadLater("Fade", Scenes::Mode::Added);
    const auto second = Scenes::LoadLater("Fade", Scenes::Mode::Added);
    EXPECT_EQ(Recorder::Take(), "");
    Loop::Frame(0.1);
    // One request is served per frame, in the order they were made.
    EXPECT_TRUE(first->IsDone() && !second->IsDone());
    Loop::Frame(0.1);
    ASSERT_TRUE(second->GetScene());
    // An added scene does not become the active one.
    EXPECT_EQ(Scenes::Active().name, "Village");

    // By instance, not by name; a second request for the same one finds nothing to do.
    Scenes::UnloadLater(*first->GetScene());
    Scenes::UnloadLater(*first->GetScene());
    for (int i = 0; i < 3; ++i)
        Loop::Frame(0.1);
    // The request's link to its scene reads as none once that is unloaded, while the other copy of
    // the same file stays.
    EXPECT_FALSE(first->GetScene());
    EXPECT_TRUE(second->GetScene());
    EXPECT_EQ(FindAll<Recorder>().size(), 1u);
}

TEST_F(ScenesTest, BadFilesAreToldWithFileObjectAndMember)
{
    // Cut off in the middle, so the parser fails and can name the line.
    files["scenes/Broken"] = R"({"objects":[{"name":)";
    // Five mistakes in one object: an unknown layer, an unknown component, a misspelled member, a
    // text where a number belongs, and a reference to nobody. Each has to be told, as one must not
    // hide the next.
    files["scenes/Odd"] = R"({"objects":[{"name":"hut","layer":"Nowhere","components":[
        {"type":"Teleporter"},{"type":"Recorder","nomber":1,"number":"three","partner":"nobody"}]}]})";
    const struct
    {
        const char* scene;
        std::vector<const char*> told;
    } rows[] = {
        {"Missing", {"scenes/Missing"}},
        {"Broken", {"scenes/Broken", "line 1"}},
        {"Odd", {"scenes/Odd: hut", "Nowhere", "Teleporter", "Recorder.number", "nomber", "nobody"}},
    };
    for (const auto& row : rows)
    {
        const std::string said = Said([&] { Scenes::Load(row.scene, Scenes::Mode::Added); });
        for (const char* part : row.told)
            EXPECT_NE(said.find(part), std::string::npos) << row.scene << " does not tell " << part << " but\n" << said;
    }
    EXPECT_TRUE(Scenes::FindObject("hut")) << "what is sound in a file is still loaded";
}

TEST_F(ScenesTest, TemplatesAreTakenApartAndMerged)
{
    files["templates/Hut"] = R"({"name":"Hut","tag":"house","components":[{"type":"Recorder","number":1}],
        "children":[{"name":"Door","components":[{"type":"Recorder","number":2,"partner":"Roof"}]},{"name":"Roof"}]})";
    // Builds on Hut. Its recorder changes the inherited one instead of adding a second, Door is
    // matched by name and only gets a position, and Shed is a new child that is a whole Hut again.
    files["templates/BigHut"] = R"({"template":"Hut","name":"BigHut","components":[{"type":"Recorder","number":10}],
        "children":[{"name":"Door","position":[5,0]},{"name":"Shed","template":"Hut"}]})";
    // Contains itself, so instantiating it must stop with a message instead of going on for ever.
    files["templates/Endless"] = R"({"name":"Endless","children":[{"template":"Endless"}]})";
    SceneObject& village = SceneObject::Create("village");
    SceneObject* hut = Scenes::Instantiate("BigHut", &village);
    ASSERT_TRUE(hut);
    EXPECT_EQ(Recorder::calls.front(), "BigHut.Awake") << "a template wakes before the call returns";
    EXPECT_EQ(hut->tag, "house");
    EXPECT_EQ(hut->Get<Recorder>()->number, 10);
    // Door and Roof are inherited and Shed is added; a Door that was not merged would make four.
    ASSERT_EQ(hut->Children().size(), 3u);
    const SceneObject* door = hut->FindChild("Door");
    EXPECT_EQ(door->LocalPosition().x, 5);
    // BigHut says nothing of the door's recorder, so the number from Hut has to stay.
    EXPECT_EQ(door->Get<Recorder>()->number, 2);
    EXPECT_EQ(door->Get<Recorder>()->partner, hut->FindChild("Roof"));
    EXPECT_EQ(hut->FindChild("Shed/Door")->Get<Recorder>()->partner, hut->FindChild("Shed/Roof")) << "the nearest one is meant";

    EXPECT_NE(Said([] { Scenes::Instantiate("Endless"); }).find("Endless"), std::string::npos);
}

TEST_F(ScenesTest, ACopyRefersToItsOwnParts)
{
    Recorder& original = Make("original");
    Recorder& part = Make("part", &original.Object());
    Recorder& stranger = Make("stranger");
    original.number = 5;
    original.partner = part.Object();
    // One friend lies inside the copied object and one outside, and the two must be treated
    // differently.
    original.friends = {&part, &stranger};
    original.Object().SetLocalPosition({3, 4, 5});
    SceneObject* copy = Scenes::Copy(original.Object());
    const Recorder& twin = *copy->Get<Recorder>();
    const SceneObject* twinPart = copy->FindChild("part");
    ASSERT_TRUE(twinPart);
    EXPECT_EQ(twin.number, 5);
    EXPECT_EQ(twin.partner, twinPart);
    ASSERT_EQ(twin.friends.size(), 2u);
    // A reference to a copied part now means the part of the copy. The stranger was not copied, so
    // the reference to it stays as it was.
    EXPECT_EQ(&twin.friends[0]->Object(), twinPart);
    EXPECT_EQ(twin.friends[1], &stranger);
    EXPECT_EQ(copy->Position().z, 5);
}

TEST_F(ScenesTest, ObjectsAreFoundByPathAmongTheActive)
{
    // Made first, and with the same names as the pair below Root, so a search that did not skip
    // inactive objects would find this one.
    SceneObject& hidden = SceneObject::Create("Menu");
    SceneObject::Create("Title", &hidden);
    SceneObject& root = SceneObject::Create("Root");
    SceneObject& menu = SceneObject::Create("Menu", &root);
    SceneObject& title = SceneObject::Create("Title", &menu);
    hidden.SetActive(false);
    EXPECT_EQ(Scenes::FindObject("Menu"), &menu);
    EXPECT_EQ(Scenes::FindObject("Menu/Title"), &title) << "a path may begin below a root";
    // Each step of a path must be a direct child. Title lies below Menu, so Root/Title leads
    // nowhere.
    EXPECT_EQ(Scenes::FindObject("Root/Title"), nullptr);
}

TEST_F(ScenesTest, ChangingTheParentKeepsThePlaceOrTheNumbers)
{
    SceneObject& boat = SceneObject::Create("boat");
    boat.SetLocalPosition({100, 0, 2});
    boat.SetLocalRotation(90);
    boat.SetLocalScale({2, 2, 1});
    SceneObject& sailor = SceneObject::Create("sailor");
    sailor.SetLocalPosition({100, 10, 1});
    sailor.SetParent(&boat);
    EXPECT_NEAR(sailor.Position().y, 10, 1e-3);
    // Worked backwards through the boat: the sailor is (0, 10) away from it, turned back by 90
    // degrees that is (10, 0), and divided by the scale of 2 it is (5, 0).
    EXPECT_NEAR(sailor.LocalPosition().x, 5, 1e-3);
    EXPECT_NEAR(sailor.Rotation(), 0, 1e-3);
    sailor.SetParent(nullptr);
    EXPECT_NEAR(sailor.Position().y, 10, 1e-3);
    // Without keeping the place the local numbers (100, 10) stay and get a new meaning: scaled
    // they are (200, 20), turned by 90 degrees (-20, 200), and with the boat's (100, 0) added (80,
    // 200).
    sailor.SetParent(&boat, false);
    EXPECT_NEAR(sailor.Position().x, 80, 1e-3);
    EXPECT_NEAR(sailor.Position().y, 200, 1e-3);
    // The sailor already hangs below the boat, so this would close a circle; the call changes
    // nothing.
    boat.SetParent(&sailor);
    EXPECT_EQ(boat.Parent(), nullptr) << "nothing hangs below itself";
}
