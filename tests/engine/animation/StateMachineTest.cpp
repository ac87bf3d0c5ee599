/*
 * Checks the state machine that drives animated members of scene objects from a JSON description.
 * The fixture replaces Scenes::source so that the names Door and Boat lead to the texts below, and
 * then gives a door object its machine. The tests set parameters, step the loop by fixed times and
 * read the state name and the animated member. Parameters take effect with the next frame, so each
 * change is followed by one before the state is read.
 */
#include "engine/animation/StateMachine.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/ui/TransparencyGroup.h"

#include <gtest/gtest.h>

namespace
{
// Opening has a single key at 0.4, so its track has no starting value of its own. The transition
// to Knocked has no from and can be taken from other states than Closed, and the second layer is
// there to be reached by the call at 0.2.
constexpr const char* doorJson = R"({
    "parameters": {"Open": false, "Count": 0, "Knock": "trigger"},
    "layers": [{
        "states": [
            {"name": "Closed", "tracks": [{"component": "TransparencyGroup", "member": "opacity", "keys": [[0, 0]]}]},
            {"name": "Opening", "length": 0.4, "next": "Opened",
             "tracks": [{"component": "TransparencyGroup", "member": "opacity", "keys": [[0.4, 1]]}],
             "calls": [{"time": 0.2, "operation": "Play", "argument": "Waving"}]},
            {"name": "Opened"},
            {"name": "Knocked", "length": 0.2, "next": "Closed"}],
        "transitions": [
            {"from": "Closed", "to": "Opening", "when": ["Open"]},
            {"from": "Opened", "to": "Closed", "when": ["!Open", "Count >= 2"]},
            {"to": "Knocked", "when": ["Knock"]}]},
      {"name": "Hands", "states": [{"name": "Still"}, {"name": "Waving"}]}]})";

constexpr const char* boatJson = R"({"layers": [{"states": [{"name": "Comes", "length": 1, "tracks": [
    {"member": "position", "keys": [[0, [-40, 5, 0]], [1, [0, 0, 0]]]}, {"member": "rotation", "keys": [[0, 10]]}]}]}]})";

class StateMachines : public testing::Test
{
protected:
    void SetUp() override
    {
        StateMachineData::Forget();
        // Answers for just two animators. Any other name gets nothing, which the machine called
        // Missing relies on.
        Scenes::source = [](std::string_view kind, std::string_view name) -> std::optional<std::string> {
            if (kind != "animators" || (name != "Door" && name != "Boat"))
                return std::nullopt;
            return name == "Door" ? doorJson : boatJson;
        };
        SceneObject& object = SceneObject::Create("Door");
        group = &object.Add<TransparencyGroup>();
        machine = &object.Add<StateMachine>();
        machine->SetMachine("Door");
    }
    void TearDown() override
    {
        // The source is static, so it is taken back here and the machine data is dropped, or later
        // tests would find this fixture's texts.
        Scenes::source = nullptr;
        StateMachineData::Forget();
    }
    TransparencyGroup* group = nullptr;
    StateMachine* machine = nullptr;
};
}

TEST_F(StateMachines, LeadsFromStateToState)
{
    EXPECT_TRUE(machine->IsInitialized()) << "at once, before any frame";
    EXPECT_EQ(machine->StateName(), "Closed");
    EXPECT_EQ(group->opacity, 0);

    machine->SetBool("Open", true);
    Loop::Frame(0.1);
    EXPECT_TRUE(machine->IsInState("Base Layer.Opening"));
    // The frame before only entered Opening. This one plays 0.1 of 0.4 seconds, so the opacity
    // goes a quarter of the way from 0 to 1.
    Loop::Frame(0.1);
    EXPECT_NEAR(group->opacity, 0.25f, 0.001f) << "from what the member held when the state began";
    // 0.1 + 0.33 passes both the call at 0.2 and the end at 0.4 in one frame. The call must still
    // be made and the last key still be reached.
    Loop::Frame(0.33);
    EXPECT_EQ(machine->StateName(1), "Waving") << "a call of the clip";
    EXPECT_EQ(machine->StateName(), "Opened");
    EXPECT_EQ(group->opacity, 1) << "a long frame must not skip the end of a state";

    machine->SetBool("Open", false);
    // Open is now false, but the way back also needs Count to be at least 2.
    machine->SetInt("Count", 1);
    Loop::Frame(0.1);
    EXPECT_EQ(machine->StateName(), "Opened") << "all conditions must hold";
    machine->SetInt("Count", 2);
    Loop::Frame(0.1);
    EXPECT_EQ(machine->StateName(), "Closed");
}

TEST_F(StateMachines, OnAMirroredIslandBoatsComeFromTheOtherSide)
{
    SceneObject& boat = *Scenes::InstantiateFrom(Json::Parse(R"({"name":"Boat","components":[{"type":"StateMachine","machine":"Boat","mirrored":true}]})"));
    // Mirroring turns the sign of x and of the rotation and leaves y alone. The first keys apply
    // on creation, before any frame has run.
    EXPECT_EQ(boat.LocalPosition(), Vector3(40, 5, 0));
    EXPECT_EQ(boat.LocalRotation(), -10);
    Loop::Frame(0.25);
    // A quarter of the way from 40 to 0 leaves 40 * 0.75 = 30.
    EXPECT_NEAR(boat.LocalPosition().x, 30, 0.1f);
}

TEST_F(StateMachines, TriggersAreUsedUpAndEveryStateIsSeen)
{
    machine->SetTrigger("Knock");
    std::vector<std::string> seen;
    for (int i = 0; i < 4; ++i)
    {
        // Longer than the whole state: who asks once a frame still meets it.
        Loop::Frame(0.5);
        seen.push_back(machine->StateName());
    }
    // Knocked lasts 0.2 and a frame 0.5, yet the first frame ends in it and only the second leaves
    // it. A trigger that stayed set would bring Knocked back in the later frames.
    EXPECT_EQ(seen, (std::vector<std::string>{"Knocked", "Closed", "Closed", "Closed"}));
}

TEST_F(StateMachines, TurningOffBeginsAnew)
{
    machine->SetBool("Open", true);
    for (int i = 0; i < 4; ++i)
        Loop::Frame(0.3);
    EXPECT_EQ(machine->StateName(), "Opened");
    machine->Object().SetActive(false);
    // Switching off puts the parameters back to the values of the description, where Open is
    // false.
    EXPECT_FALSE(machine->GetBool("Open"));
    machine->SetBool("Open", true); // set while off: waits for the object
    machine->Object().SetActive(true);
    // The machine starts in its first state again although it was in Opened, and it needs a frame
    // to act on the waiting parameter.
    EXPECT_EQ(machine->StateName(), "Closed");
    Loop::Frame(0.1);
    EXPECT_EQ(machine->StateName(), "Opening");
}

TEST_F(StateMachines, LayersPlayAndUnknownNamesDoNoHarm)
{
    machine->Play("Waving", 1);
    EXPECT_EQ(machine->StateName(1), "Waving");
    EXPECT_EQ(machine->LayerIndex("Hands"), 1);
    // An unknown state and a layer beyond the two that exist are both ignored, and asking for such
    // a layer gives an empty name.
    machine->Play("Nowhere");
    machine->Play("Closed", 7);
    EXPECT_EQ(machine->StateName(), "Closed");
    EXPECT_EQ(machine->StateName(7), "");

    auto& broken = SceneObject::Create("Other").Add<StateMachine>();
    broken.SetMachine("Missing");
    // Without a description there is no parameter called Open, so setting it and running a frame
    // must both pass without effect.
    broken.SetBool("Open", true);
    Loop::Frame(0.1);
    EXPECT_FALSE(broken.IsInitialized());
    EXPECT_EQ(broken.StateName(), "");
}
