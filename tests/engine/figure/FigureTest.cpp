/*
 * Parses one small puppet from JSON and checks where its bones stand, which sprites its slots show
 * and in which tint. A pose keeps no clock: each call is told the time, so the tests can ask for
 * moments in any order they like. Play takes the clip, the time at which it begins and the seconds
 * it glides from the clip before. The last test feeds faulty JSON to the parser.
 */
#include "engine/data/Json.h"
#include "engine/figure/FigurePose.h"

#include <gtest/gtest.h>

namespace
{
// Arm and Head hang from Body, so their places include its movement. Keys are a time, a value and
// perhaps "linear"; without that word the way to the next key is smooth. The clip dig takes over
// the keys of swing at twice the length and changes the view.
constexpr std::string_view Puppet = R"({
  "bones": [{"name": "Body"}, {"name": "Arm", "parent": "Body", "at": [0, 10]}, {"name": "Head", "parent": "Body", "at": [0, 20], "turn": 90}],
  "slots": [{"name": "Arm", "bone": "Arm", "shows": "arm", "toned": true}, {"name": "Face", "bone": "Head", "shows": "calm"}, {"name": "Tool", "bone": "Arm"}],
  "views": {"front": ["Arm", "Face", "Tool"], "back": ["Tool", "Arm"]},
  "groups": {"Head": {"Face": ["calm", "cross"]}, "Body": {"Arm": ["arm"]}},
  "skins": {
    "default": {"Arm": {"arm": {"sprite": "arm"}}, "Face": {"calm": {"sprite": "calm"}, "cross": {"sprite": "cross"}}, "Tool": {"spade": {"sprite": "spade"}}},
    "Ana": {"Face": {"calm": {"sprite": "ana", "tone": "#800000"}}}, "Robe": {"Arm": {"arm": {"sprite": "sleeve", "colour": "#00FF00"}}}},
  "clips": {
    "rest": {"length": 1},
    "swing": {"length": 2, "bones": {"Arm": {"turn": [[0, 0], [1, 90]], "x": [[0.5, 8, "linear"], [1.5, 4]]}}, "slots": {"Face": [[0, "calm"], [1, "cross"]]}},
    "drop": {"length": 1, "loops": false, "bones": {"Body": {"y": [[0, 8, "linear"], [1, 0]]}}},
    "roll": {"length": 1, "loops": false, "bones": {"Body": {"turn": [[0, 0], [1, 360]]}}},
    "dig": {"like": "swing", "length": 4, "view": "back", "slots": {"Tool": "spade"}},
    "hold": {"length": 1, "bones": {"Arm": {"turn": -90}}}},
  "actions": [{"number": 7, "names": ["dig", "plant"], "front": "swing", "back": "dig"}]})";

// Lists the sprites in the order in which they are drawn. A space follows each name, also the
// last, so the expected texts end in one.
std::string Names(FigurePose& pose, double now)
{
    std::string names;
    for (const FigurePart& part : pose.Parts(now))
        names += part.shown->sprite + " ";
    return names;
}

class Figure : public testing::Test
{
protected:
    // Declared before the pose, which is built from it.
    std::shared_ptr<const FigureData> figure = FigureData::Parse(Json::Parse(Puppet));
    FigurePose pose{figure};
};
}

TEST_F(Figure, ClipsMoveBonesBetweenTheirKeys)
{
    // At 1.75 the arm is a quarter of the way from the key at 1.5 to the first key of the next
    // round at 2.5. Smoothly that is 3 * 0.25² - 2 * 0.25³ = 0.15625, and 4 + 4 * 0.15625 = 4.625.
    // The turn is three quarters of the way from 90 back to 0, smoothly 0.84375. For dig, 2 of 4
    // seconds match 1 of 2 in swing.
    const struct { const char* fault; const char* clip; double time; float x, y, turn; } rows[] = {
        {"keys are not met", "swing", 1, 6, 10, 90},
        {"a smooth key is not half way in the middle", "swing", 0.5, 8, 10, 45},
        {"a loop jumps from its last key to its first", "swing", 1.75, 4.625f, 10, 90 * (1 - 0.84375f)},
        {"a loop does not begin again", "swing", 2.5, 8, 10, 45},
        {"a clip taken over does not stretch", "dig", 2, 6, 10, 90},
        {"a clip that ends does not hold its end", "drop", 9, 0, 10, 0},
        {"a clip that ends wraps round", "drop", 0.5, 0, 14, 0},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        FigurePose one(figure);
        one.Play(row.clip, 0, 0);
        const Transform2 arm = *one.BonePlace("Arm", row.time);
        EXPECT_NEAR(arm.x, row.x, 0.01f);
        EXPECT_NEAR(arm.y, row.y, 0.01f);
        // The bone's x axis points to xx, xy, so its angle is the turn.
        EXPECT_NEAR(std::atan2(arm.xy, arm.xx) * 180 / 3.14159265f, row.turn, 0.01f);
    }
}

TEST_F(Figure, ShowsTheSlotsOfTheClipsViewInOrder)
{
    pose.Play("swing", 0, 0);
    EXPECT_EQ(Names(pose, 0.5), "arm calm ");
    EXPECT_EQ(Names(pose, 1.5), "arm cross ");
    // Tool shows nothing by itself. What is set here stays until SetToSetupPose, which is why rest
    // shows no spade later.
    pose.SetAttachment("Tool", "spade");
    EXPECT_EQ(Names(pose, 0.5), "arm calm spade ");
    pose.Play("dig", 2, 0);
    // The back view lists Tool before Arm and leaves out Face.
    EXPECT_EQ(Names(pose, 2), "spade arm ");
    pose.SetToSetupPose();
    pose.Play("rest", 3, 0);
    EXPECT_EQ(Names(pose, 3), "arm calm ");
}

TEST_F(Figure, SkinsCombineAndAFaceColoursTheHands)
{
    // Face belongs to the group Head and is dressed by Ana; Arm belongs to Body and wears the
    // robe.
    pose.SetSkin(figure->Mix([](std::string_view group) { return group == "Head" ? "Ana" : "Robe"; }));
    pose.SetSlotColour("Arm", {1, 0.5f, 1, 1});
    pose.Play("swing", 0, 0);
    EXPECT_EQ(Names(pose, 0), "sleeve ana ");
    EXPECT_EQ(Names(pose, 1), "sleeve cross ") << "what a skin lacks comes from the default one";
    // The sprite's own colour, the slot's colour and the tone of the face are multiplied, the last
    // because Arm is marked as toned. Face gives the tone but is not marked, so it stays white.
    EXPECT_EQ(pose.Parts(0)[0].tint.ToHex(), (Colour{0, 1, 0, 1} * Colour{1, 0.5f, 1, 1} * Colour{0x80 / 255.0f, 0, 0, 1}).ToHex());
    EXPECT_EQ(pose.Parts(0)[1].tint, Colour::White());
}

TEST_F(Figure, AChangeOfClipsGlidesAndLayersLieOnTop)
{
    pose.Play("drop", 0, 0);
    pose.Play("rest", 0, 1);
    EXPECT_NEAR(pose.BonePlace("Body", 0.5)->y, 2, 0.01f) << "half of the 4 at which the old clip has arrived";
    EXPECT_NEAR(pose.BonePlace("Body", 1.5)->y, 0, 0.01f);
    pose.SetLayer(1, "hold", 1);
    // A turn of -90 gives a sine of -1. With the weight at 0 the layer no longer counts.
    EXPECT_NEAR(pose.BonePlace("Arm", 2)->xy, -1, 0.01f);
    pose.SetLayer(1, "hold", 0);
    EXPECT_NEAR(pose.BonePlace("Arm", 2)->xy, 0, 0.01f);
}

TEST_F(Figure, WhoeverHasTurnedASomersaultDoesNotTurnBack)
{
    pose.Play("roll", 0, 0);
    pose.Play("rest", 1, 1);
    // Half way from 360 to 0 the plain number would be 180 and xx would be -1. The glide must take
    // the short way, which here is no way at all.
    EXPECT_NEAR(pose.BonePlace("Body", 1.5)->xx, 1, 0.01f);
}

TEST_F(Figure, ABonesOwnScaleCanFlipAndCollapse)
{
    // The scales multiply to -1 and 1, while the head's distance of 20 shrinks to 0.002. The head
    // is turned by 90, so its x axis lies along the body's y axis and xy is 1.
    pose.SetBoneScale("Body", {-0.0001f, 0.0001f});
    pose.SetBoneScale("Head", {10000, 10000});
    const Transform2 head = *pose.BonePlace("Head", 0);
    EXPECT_NEAR(head.x, 0, 0.01f);
    EXPECT_NEAR(head.y, 0, 0.01f);
    EXPECT_NEAR(head.xy, 1, 0.01f) << "the head keeps its size while the body vanishes, as in water";
    EXPECT_EQ(pose.BoneScale("Tail"), Vector2());
    // Setting the scale of an unknown bone does not create it.
    pose.SetBoneScale("Tail", {2, 2});
    EXPECT_FALSE(pose.BonePlace("Tail", 0));
}

TEST_F(Figure, SpeedChangesWithoutAJump)
{
    pose.Play("drop", 10, 0);
    // At 10.5 half the clip has been played and y is 4. The other half now takes a whole second,
    // so y is 2 at 11 and the end comes at 11.5.
    pose.SetSpeed(0.5f, 10.5);
    EXPECT_NEAR(pose.BonePlace("Body", 10.5)->y, 4, 0.01f);
    EXPECT_NEAR(pose.BonePlace("Body", 11)->y, 2, 0.01f);
    EXPECT_FALSE(pose.HasEnded(11.4));
    EXPECT_TRUE(pose.HasEnded(11.6));
}

TEST_F(Figure, SayWhichWordIsWrong)
{
    const struct { const char* json; const char* word; } rows[] = {
        {R"({"slots": [{"name": "A", "bone": "Tail"}]})", "Tail"},
        {R"({"bones": [{"name": "A"}], "clips": {"c": {"bones": {"A": {"spin": 1}}}}})", "spin"},
        {R"({"clips": {"c": {"like": "d"}}})", "d"},
        {R"({"skins": {"s": {"Hat": {}}}})", "Hat"},
        {R"({"actions": [{"names": ["x"], "front": "nowhere"}]})", "nowhere"},
    };
    // Parse must throw; coming back from it is the failure.
    for (const auto& row : rows)
        try
        {
            FigureData::Parse(Json::Parse(row.json));
            ADD_FAILURE() << row.word << " was taken";
        }
        catch (const Json::Error& error)
        {
            EXPECT_NE(std::string(error.what()).find(row.word), std::string::npos) << error.what();
        }
}
