#pragma once
#include "engine/data/Json.h"

#include <array>
#include <memory>
#include <optional>

// A state machine as its file describes it, content/animators/<name>.json:
//
//     {"realTime": true,                        // goes on while the game is slowed down
//      "parameters": {"Open": false, "Count": 0, "Speed": 0.0, "Reopen": "trigger"},
//      "layers": [{"name": "Base Layer", "weight": 1,
//        "states": [                            // the first one is where the layer begins
//          {"name": "Opening", "length": 0.3, "loops": false, "next": "Opened",
//           "tracks": [{"object": "Panel", "component": "TransparencyGroup", "member": "opacity",
//                       "keys": [[0, 0], [0.3, 1, "smooth"]]}],
//           "calls": [{"time": 0.1, "object": "", "operation": "TopPeak", "argument": 1}]}],
//        "transitions": [
//          {"from": ["Opening", "Opened"], "to": "Closing", "when": ["!Open", "Count > 2"]},
//          {"to": "Hit", "when": ["Reopen"], "atEnd": true}]}]}   // without "from": from every other state
//
// A track without "component" writes the object's own "position", "rotation", "scale" or "active".
// A first key later than 0 leads there from whatever the member holds when the state begins.

struct AnimationKey
{
    enum class Ease
    {
        Linear,
        Smooth, // slow at both ends
        In,
        Out,
        Spring, // a little too far and back
        Step    // holds the value before until its time
    };
    float time = 0;
    Ease ease = Ease::Linear; // of the way to this key
    Json value;
    std::array<float, 4> numbers{}; // of the value, as far as it has some
};

struct AnimationTrack
{
    std::string object, component, member;
    std::vector<AnimationKey> keys;
};

struct AnimationCall
{
    float time = 0;
    std::string object, operation;
    Json argument;
};

struct AnimationState
{
    std::string name;
    float length = 0;
    bool loops = false;
    int next = -1;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationCall> calls;
};

struct AnimationCondition
{
    enum class Test
    {
        Equal,
        NotEqual,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual
    };
    std::string parameter;
    Test test = Test::NotEqual;
    float value = 0;

    bool Holds(float parameterValue) const;
};

struct AnimationTransition
{
    std::vector<int> from; // empty: every state but the target
    int to = -1;
    bool atEnd = false;
    std::vector<AnimationCondition> conditions;
};

struct StateMachineData
{
    struct Parameter
    {
        std::string name;
        float value = 0;
        bool isTrigger = false;
    };
    struct Layer
    {
        std::string name;
        float weight = 1;
        std::vector<AnimationState> states;
        std::vector<AnimationTransition> transitions;

        int FindState(std::string_view name) const; // -1 when there is none
    };
    std::vector<Parameter> parameters;
    std::vector<Layer> layers;
    bool realTime = false;

    const Parameter* FindParameter(std::string_view name) const;

    // Read once and shared. None, with lines in the log, when the file is missing or has no state.
    static std::shared_ptr<const StateMachineData> Find(const std::string& name);
    static std::shared_ptr<const StateMachineData> Read(const Json& json, const std::string& file);
    static void Forget();
};
