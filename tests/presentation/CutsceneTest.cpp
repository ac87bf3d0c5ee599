/*
 * Checks the story pages from script text to what stands on the screen. The StoryScripts tests
 * only parse; the Stories tests hand a parsed script to CutsceneController::currentCutscene, load
 * the CutsceneStripped scene, which needs that script in place, and then step time by hand. Taps
 * go straight to the NodeController, and the id of each story that ends is gathered in a list. The
 * last test plays the pages of the bundled cutscenes as one long story in a running game.
 */
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Localisation.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/CutsceneEvents.h"
#include "foundation/LayoutUtils.h"
#include "foundation/RunningGame.h"
#include "presentation/BlurControl.h"
#include "presentation/cutscene/CharacterHolder.h"
#include "presentation/cutscene/CutsceneCharacterController.h"
#include "presentation/cutscene/DialogueController.h"
#include "presentation/cutscene/NodeController.h"
#include "presentation/CutsceneController.h"
#include "screen/fitting/FitSpriteInCameraRect.h"

#include <gtest/gtest.h>

using namespace Cutscene;

namespace
{
// Opens the page of a story without a village behind it.
class Stories : public testing::Test
{
protected:
    // The listener gives the subscription a component as its owner. Endings are appended to a list
    // rather than noted in a flag, so that a test can tell one ending from two.
    void SetUp() override
    {
        App::OpenContent(SOURCE_DIR "/content");
        SceneObject::Create("Assets").Add<AssetLoader>();
        owner = &SceneObject::Create("Listener").Add<Camera>();
        EventManager::Cutscenes::CutsceneFinished.Subscribe(owner, [this](const std::string& id, const auto&) { finished.push_back(id); });
    }
    // Texts, assets and scene templates are static, so what stays here would reach the next test
    // in the same process.
    void TearDown() override
    {
        Loop::Clear();
        Localisation::Clear();
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }
    // A failed ASSERT_TRUE leaves this helper but not the test that called it. The frame at the
    // end counts: a page is already 0.05 s old when Open returns.
    void Open(std::string_view script)
    {
        CutsceneController::currentCutscene = std::make_shared<CutsceneDefinition>(CutsceneDefinition::Parse(script));
        ASSERT_TRUE(Scenes::Load("CutsceneStripped", Scenes::Mode::Added));
        Pass(0.05);
    }
    // Runs whole frames of 0.05 s. The 0.001 keeps rounding in the sum from adding one more: for
    // 0.1 the limit is 0.099, which 0 and 0.05 stay under, so two frames run.
    static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds - 0.001; passed += 0.05)
            Loop::Frame(0.05);
    }
    static void Tap() { FindFirst<NodeController>()->HandleTapToContinue(); }
    // Neither the object nor the component is checked, so both must exist. The reference shows the
    // live component, which lets a test read it again after more frames.
    template <class T>
    static T& On(const char* path)
    {
        return *Scenes::FindObject(path)->Get<T>();
    }

    Component* owner = nullptr;
    std::vector<std::string> finished;
};
}

TEST(StoryScripts, WhatIsNoScriptIsRefused)
{
    // The node is copied because the parsed definition is a temporary that ends with this
    // statement. An empty node shows the defaults, and the unknown key "more" is passed over.
    const NodeDefinition plain = CutsceneDefinition::Parse(R"({"nodes": [{}], "more": 1})").nodes.at(0);
    EXPECT_TRUE(plain.waitForTap && plain.background.blur && !plain.background.blackout && !plain.IsSplit());
    EXPECT_EQ(plain.transitionTime, 1);
    for (const char* broken : {"", "[]", "{", R"({"id": "a"})", R"({"nodes": []})", R"({"nodes": [{"timeToWait": "long"}]})"})
        EXPECT_THROW(CutsceneDefinition::Parse(broken), Json::Error) << broken;
}

TEST(StoryScripts, LinesNameTheirThings)
{
    // Letters are counted as the player sees them. "Take the " has 9, so Axe begins at 9; " and "
    // brings the count to 17, where é stands as one letter although it takes two bytes. An item
    // that isn't closed before the next one opens is dropped, while a lone < or an unfinished tag
    // counts as text.
    const struct
    {
        const char* raw;
        int letters;
        std::vector<std::pair<std::string, int>> items;
    } rows[] = {
        {"<id:water_resource>Water</id>, please", 13, {{"water_resource", 0}}},
        {"Take the <id:a>Axe</id> and <id:b>é</id>", 18, {{"a", 9}, {"b", 17}}},
        {"a <b>fat</b> <id:a></id><id:b>b</id>", 7, {{"a", 6}, {"b", 6}}},
        {"<id:a>Axe <id:b>Bee</id>", 7, {{"b", 4}}},
        {"1 < 2 <id:", 10, {}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.raw);
        const DialogueLine line = DialogueLine::Parse(row.raw);
        EXPECT_EQ(line.letters, row.letters);
        // Must stop the test on a mismatch, since the loop below reads line.items by the indices
        // of row.items.
        ASSERT_EQ(line.items.size(), row.items.size());
        for (size_t i = 0; i < row.items.size(); ++i)
            EXPECT_EQ(std::pair(line.items[i].id, line.items[i].position), row.items[i]);
    }
}

TEST_F(Stories, PagesTurnByTimeAndByTap)
{
    // 200 letters are enough for the line to be still typing when the first tap comes.
    Localisation::Import("key,English\nlong," + std::string(200, 'a'));
    Open(R"({"id": "s", "nodes": [{"waitForTap": false, "timeToWait": 0.5}, {"dialogue": {"id": "long"}}]})");
    // The first page takes its transition of 1 s plus 0.5 s of waiting. With the frame from Open
    // this makes exactly 1.5 s, when it still stands; 0.1 s later it has turned.
    Pass(1.45);
    EXPECT_EQ(NodeController::CurrentPosition(), 0);
    Pass(0.1);
    EXPECT_EQ(NodeController::CurrentPosition(), 1);
    Pass(0.5);
    EXPECT_TRUE(DialogueController::TypeWritterEffectActive());
    Tap();
    EXPECT_FALSE(DialogueController::TypeWritterEffectActive()) << "the first tap completes the line";
    Tap();
    Pass(0.3);
    EXPECT_TRUE(finished.empty()) << "a tap before its time doesn't shorten a page";
    Pass(0.4);
    Tap();
    Pass(0.1);
    CutsceneController::FinishPlaying(); // the skip button, while the page closes
    Pass(1);
    EXPECT_EQ(finished, std::vector<std::string>{"s"}) << "once";
    EXPECT_FALSE(Scenes::FindObject("Story"));
}

TEST_F(Stories, ThingsShowInTheBubbleAsTheLineReachesThem)
{
    Localisation::Import("key,English\nline,\"" + std::string(50, 'a') + "<id:plank>b</id> <id:rope_resource>c</id>\"");
    std::vector<std::string> told;
    DialogueController::EventItemTrigger.Subscribe(owner, [&told](const std::string& id) { told.push_back(id); });
    Open(R"({"id": "s", "nodes": [{"dialogue": {"id": "line"}}, {}]})");
    // After 0.45 s the typing hasn't come through the 50 letters before the first item. The tap
    // then completes the line and has to report both skipped items, in their order, before another
    // frame runs.
    Pass(0.4);
    EXPECT_TRUE(told.empty());
    Tap();
    EXPECT_EQ(told, (std::vector<std::string>{"plank", "rope_resource"}));
    Pass(0.6);
    EXPECT_TRUE(Scenes::FindObject("Cloud/00_plank"));
    EXPECT_TRUE(Scenes::FindObject("Cloud/01_rope_resource"));
    // This tap comes 1.05 s after the load, past the default transition of 1 s, and finds a
    // finished line, so it turns the page.
    Tap();
    Pass(0.6);
    EXPECT_FALSE(Scenes::FindObject("Cloud/00_plank")) << "the next page has none";
}

TEST_F(Stories, ThePageSplitsAndCloses)
{
    Open(R"({"id": "s", "nodes": [
        {"background": {"id": "bay", "blur": false}, "waitForTap": false},
        {"background": {"id": "beach", "blur": false}, "secondaryBackground": {"id": "pond", "blur": false}, "waitForTap": false, "timeToWait": 0.5},
        {"background": {"id": "beach", "blur": false}}]})");
    const auto& left = On<SpriteRenderer>("Backdrop/Left");
    const auto& right = On<FitSpriteInCameraRect>("Backdrop/Right");
    EXPECT_EQ(left.sprite, "bay") << "the first page is there at once";
    EXPECT_EQ(right.borderLeft, 1);
    // At 1.35 s the second page is coming in: the old picture still hangs, but already under a
    // blur. By 1.75 s the picture has been changed, and by 2.15 s the blur is gone and the right
    // half is open. Neither page asks for blur, so all of it belongs to the change.
    Pass(1.3);
    EXPECT_EQ(left.sprite, "bay");
    EXPECT_GT(On<BlurControl>("Backdrop/Left").value, 5) << "hides the moment of the change";
    Pass(0.4);
    EXPECT_EQ(left.sprite, "beach");
    Pass(0.4);
    EXPECT_EQ(right.borderLeft, 0.5f);
    EXPECT_EQ(On<BlurControl>("Backdrop/Left").value, 0);
    Pass(1.6);
    EXPECT_EQ(right.borderLeft, 1);
    EXPECT_EQ(On<SpriteRenderer>("Backdrop/Right").sprite, "pond") << "as long as it may be seen";
}

TEST_F(Stories, PeopleStandInTheirPlaces)
{
    auto& holder = *Scenes::Instantiate("StoryCharacter")->Get<CharacterHolder>();
    holder.Object().GetInChildren<SpriteRenderer>()->size = {200, 400};
    // A transition time of 0 puts the character in place at once, so one frame is enough before
    // its position is read.
    const auto show = [&holder](int depth, const char* secondBackground) {
        const CutsceneCharacterDefinition record{.id = "elder", .horizontal = 2, .depth = depth};
        holder.TriggerTransition(&record, {.transitionTime = 0, .secondaryBackground = {.id = secondBackground}}, false);
        Pass(0.05);
        return holder.Object().LocalPosition();
    };
    const auto expectAt = [](const Vector3& place, const Vector3& wanted) { EXPECT_LT(Distance(place, wanted), 0.01) << place.x << ' ' << place.y << ' ' << place.z; };
    expectAt(show(0, ""), {0, 32, 0});
    // One step of depth lowers the character by 24, from 32 to 8, moves it back by 75 and shrinks
    // it to 0.925. A second background shifts the same horizontal place to 448 and leaves height
    // and depth alone.
    expectAt(show(1, ""), {0, 8, 75});
    EXPECT_FLOAT_EQ(holder.Object().LocalScale().x, 0.925f);
    expectAt(show(0, "pond"), {448, 32, 0});
}

TEST(BubblePlace, GoesTheShorterWayOffWhoStandsThere)
{
    // The obstacle reaches from -40 to 60 and the box is 20 wide, so its free centres are -50 and
    // 70. From 0 the left is nearer (50 against 70), from 10 both are 60 away, and at 80 the box
    // is already clear. The z of 5 isn't carried into the result.
    const Rect obstacle = Rect::FromCentre({10, 0}, {100, 100});
    EXPECT_EQ(LayoutUtils::GetClosestHorizontal({}, {20, 20}, obstacle), Vector3(-50, 0));
    EXPECT_EQ(LayoutUtils::GetClosestHorizontal({10, 0}, {20, 20}, obstacle), Vector3(70, 0)) << "right on a tie";
    EXPECT_EQ(LayoutUtils::GetClosestHorizontal({80, 0, 5}, {20, 20}, obstacle), Vector3(80, 0));
}

using ToldStories = RunningGame;

TEST_F(ToldStories, TheNameStandsBelowWhoSpeaks)
{
    Json pages = Json::List();
    // The script is held in the loop's own initialiser so that it outlives the walk over its
    // nodes.
    for (const std::string& path : Assets::List("bundles/cutscenes"))
        for (const Json script = Json::TryParse(path.ends_with(".json") ? Assets::Read(path).value_or("") : ""); Json page : script["nodes"].Items())
        {
            // Short transitions keep each page within the 2 s that the loop below allows it.
            page.Set("transitionTime", 0.05);
            pages.Add(page);
        }
    CutsceneController::currentCutscene = std::make_shared<CutsceneDefinition>(CutsceneDefinition::Parse(Json::Object({{"id", "all"}, {"nodes", pages}}).Dump()));
    ASSERT_TRUE(Scenes::Load("CutsceneStripped", Scenes::Mode::Added));
    int named = 0;
    for (int page = 0; page < static_cast<int>(pages.Size()); ++page)
    {
        ASSERT_TRUE(Until([page] { return NodeController::CurrentPosition() == page; }, 2));
        // Four times the transition, so that the characters have come to rest before they are
        // measured.
        Wait(0.2);
        const NodeDefinition& node = *NodeController::CurrentNode();
        if (const SceneObject* board = CutsceneCharacterController::GetCurrentCharacter() ? Scenes::FindObject("Page/Text/Speaker") : nullptr)
        {
            const float middle = LayoutRect::On(*board)->WorldBounds().Centre().x;
            // A character without a holder counts as infinitely far off and so can't be taken for
            // the nearest. The search for the smallest distance needs at least one character on
            // the page.
            const auto distance = [&](const CutsceneCharacterDefinition& character) {
                const CharacterHolder* holder = FindFirst<CutsceneCharacterController>()->GetCharacter(character.id);
                return holder ? std::abs(holder->Object().Position().x - middle) : std::numeric_limits<float>::max();
            };
            EXPECT_EQ(std::ranges::min(node.characters, {}, distance).id, node.dialogue.character) << node.dialogue.id;
            ++named;
        }
        // While a line is typing a tap merely completes it. Ending the typing first makes the one
        // tap below turn the page.
        DialogueController::CancelTypeWritterEffect();
        FindFirst<NodeController>()->HandleTapToContinue();
    }
    // Pages without a speaker or a name board are skipped silently, so this makes sure that enough
    // of them were measured.
    EXPECT_GT(named, 100);
}
