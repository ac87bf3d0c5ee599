/*
 * Turns a machine's JSON text into a `StateMachineData` that its users share and can't change, and
 * keeps each result under its name. `Find` looks among the kept ones first; otherwise it fetches
 * and parses the text and passes it to `Read`, which lets a `Reader` build the parts. Parameters
 * come before layers, and a layer's states before its transitions, since names are checked or
 * turned into indices on the way. A wrong name is logged and reading goes on; broken JSON, or a
 * layer without states, leaves no machine at all.
 */
#include "engine/animation/StateMachineData.h"

#include "engine/core/Log.h"
#include "engine/core/Scenes.h"

#include <algorithm>
#include <charconv>

namespace
{
struct Reader
{
    // Only a reference: the name has to outlive the reader, which `Read` ensures by keeping the
    // reader local.
    const std::string& file;

    void Complain(std::string_view where, const std::string& problem) const { Log::Error("{}: {}: {}", file, where, problem); }

    // A key is [time, value, way], the way being optional: [0.3, 1, "smooth"] gives time 0.3, the
    // numbers 1, 1, 1, 1 and `Smooth`. An unknown way is logged and the key stays linear.
    AnimationKey ReadKey(const Json& json, std::string_view where) const
    {
        static constexpr std::pair<std::string_view, AnimationKey::Ease> eases[] = {
            {"linear", AnimationKey::Ease::Linear}, {"smooth", AnimationKey::Ease::Smooth}, {"in", AnimationKey::Ease::In},
            {"out", AnimationKey::Ease::Out},       {"spring", AnimationKey::Ease::Spring}, {"step", AnimationKey::Ease::Step},
        };
        AnimationKey key{.time = json[0].AsFloat(), .value = json[1]};
        // A list fills the numbers from the front, at most four, and leaves the others 0. A single
        // value goes into all four, so one number can scale every axis alike.
        const Json& value = json[1];
        if (value.IsList())
            for (size_t i = 0; i < std::min(value.Size(), key.numbers.size()); ++i)
                key.numbers[i] = value[i].AsFloat();
        else
            key.numbers.fill(value.IsBool() ? static_cast<float>(value.AsBool()) : value.AsFloat());
        if (json.Size() > 2)
        {
            const auto ease = std::find_if(std::begin(eases), std::end(eases), [&](const auto& entry) { return entry.first == json[2].AsText(); });
            if (ease == std::end(eases))
                Complain(where, "unknown way to a key: " + json[2].Dump());
            else
                key.ease = ease->second;
        }
        return key;
    }

    // `next` stays -1 here, because the state it names may not have been read yet; `Read` fills it
    // in afterwards.
    AnimationState ReadState(const Json& json) const
    {
        AnimationState state{.name = json["name"].AsText(), .loops = json["loops"].AsBool()};
        for (const Json& track : json["tracks"].Items())
        {
            AnimationTrack& read = state.tracks.emplace_back();
            read.object = track["object"].AsText();
            read.component = track["component"].AsText();
            read.member = track["member"].AsText();
            for (const Json& key : track["keys"].Items())
                read.keys.push_back(ReadKey(key, state.name));
            // A track without keys is dropped, so each one kept has a last key. That key's time
            // counts for the length, which relies on the keys being in order of time.
            if (read.keys.empty())
                state.tracks.pop_back();
            else
                state.length = std::max(state.length, read.keys.back().time);
        }
        for (const Json& call : json["calls"].Items())
            state.calls.push_back({call["time"].AsFloat(), call["object"].AsText(), call["operation"].AsText(), call["argument"]});
        // A length in the file wins, even a shorter one. Without it the latest track decides:
        // tracks ending at 0.3 and 0.5 give 0.5. Calls don't lengthen a state.
        state.length = json["length"].AsFloat(state.length);
        return state;
    }

    // "Open", "!Open", "Count >= 3"
    AnimationCondition ReadCondition(std::string_view text, const StateMachineData& machine, std::string_view where) const
    {
        using Test = AnimationCondition::Test;
        // Signs of two characters come first: with ">" ahead of ">=", "Count >= 3" would leave "=
        // 3", which is no number, and compare with 0.
        static constexpr std::pair<std::string_view, Test> tests[] = {
            {"==", Test::Equal}, {"!=", Test::NotEqual}, {"<=", Test::LessOrEqual},
            {">=", Test::GreaterOrEqual}, {"<", Test::Less}, {">", Test::Greater},
        };
        AnimationCondition condition;
        // The search begins at the second character, so the "!" of "!Open" isn't taken for a sign.
        // In "Count >= 3" it finds 6, and the name is "Count " until its space is cut off.
        const size_t sign = text.find_first_of("=!<>", 1);
        std::string_view name = text.substr(0, sign);
        if (name.starts_with('!'))
        {
            name.remove_prefix(1);
            // The value stays 0, so "!Open" holds while Open is 0. A bare "Open" keeps the default
            // test, not equal to 0.
            condition.test = Test::Equal;
        }
        name = name.substr(0, name.find_last_not_of(' ') + 1);
        condition.parameter = name;
        if (sign != text.npos)
        {
            std::string_view rest = text.substr(sign);
            const auto test = std::find_if(std::begin(tests), std::end(tests), [rest](const auto& entry) { return rest.starts_with(entry.first); });
            if (test == std::end(tests))
                Complain(where, "unknown condition \"" + std::string(text) + "\"");
            else
            {
                condition.test = test->second;
                rest.remove_prefix(test->first.size());
                // `from_chars` doesn't skip spaces itself. With nothing but spaces left, `min`
                // turns "not found" into the whole rest, and the value stays 0.
                rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
                std::from_chars(rest.data(), rest.data() + rest.size(), condition.value);
            }
        }
        // Needs the machine's parameters to be complete already. The condition is kept even when
        // the name is unknown.
        if (!machine.FindParameter(name))
            Complain(where, "there is no parameter \"" + std::string(name) + "\"");
        return condition;
    }

    // Answers -1 for an unknown name, like `FindState`, but logs it with the layer's name.
    int StateNumber(const StateMachineData::Layer& layer, const std::string& name) const
    {
        const int number = layer.FindState(name);
        if (number < 0)
            Complain(layer.name, "there is no state \"" + name + "\"");
        return number;
    }

    AnimationTransition ReadTransition(const Json& json, const StateMachineData::Layer& layer, const StateMachineData& machine) const
    {
        AnimationTransition transition{.to = StateNumber(layer, json["to"].AsText()), .atEnd = json["atEnd"].AsBool()};
        // One name or a list of them. An unknown one goes in as -1, which keeps the list from
        // being empty: an empty list would mean every state but the target.
        const Json& from = json["from"];
        if (from.IsText())
            transition.from.push_back(StateNumber(layer, from.AsText()));
        for (const Json& state : from.Items())
            transition.from.push_back(StateNumber(layer, state.AsText()));
        for (const Json& condition : json["when"].Items())
            transition.conditions.push_back(ReadCondition(condition.AsText(), machine, json["to"].AsText()));
        return transition;
    }
};

auto& Machines()
{
    // Never deleted, so it can still be used while other static objects are destroyed at the end
    // of the program.
    static auto& machines = *new std::map<std::string, std::shared_ptr<const StateMachineData>, std::less<>>;
    return machines;
}
}

// The parameter's value stands on the left: with Count at 3, "Count > 2" asks 3 > 2. Equality is
// exact, which suits switches and small whole numbers.
bool AnimationCondition::Holds(float given) const
{
    switch (test)
    {
    case Test::Equal: return given == value;
    case Test::NotEqual: return given != value;
    case Test::Less: return given < value;
    case Test::LessOrEqual: return given <= value;
    case Test::Greater: return given > value;
    case Test::GreaterOrEqual: return given >= value;
    }
    return false;
}

int StateMachineData::Layer::FindState(std::string_view wanted) const
{
    // "Base Layer.Idle" is the full name of the state "Idle" in the layer "Base Layer".
    if (wanted.size() > name.size() && wanted.starts_with(name) && wanted[name.size()] == '.')
        wanted.remove_prefix(name.size() + 1);
    // Of two states with the same name the first one is found.
    for (size_t i = 0; i < states.size(); ++i)
        if (states[i].name == wanted)
            return static_cast<int>(i);
    return -1;
}

const StateMachineData::Parameter* StateMachineData::FindParameter(std::string_view name) const
{
    // The pointer leads into the vector, so it holds only as long as the machine lives and gets no
    // more parameters.
    const auto found = std::find_if(parameters.begin(), parameters.end(), [name](const Parameter& parameter) { return parameter.name == name; });
    return found == parameters.end() ? nullptr : &*found;
}

std::shared_ptr<const StateMachineData> StateMachineData::Read(const Json& json, const std::string& file)
{
    const Reader reader{file};
    auto machine = std::make_shared<StateMachineData>();
    machine->realTime = json["realTime"].AsBool();
    for (const auto& [name, value] : json["parameters"].Members())
        machine->parameters.push_back({name, value.IsBool() ? static_cast<float>(value.AsBool()) : value.AsFloat(), value.AsText() == "trigger"});
    for (const Json& layerJson : json["layers"].Items())
    {
        Layer& layer = machine->layers.emplace_back();
        layer.name = layerJson["name"].AsText("Base Layer");
        layer.weight = layerJson["weight"].AsFloat(1);
        for (const Json& state : layerJson["states"].Items())
            layer.states.push_back(reader.ReadState(state));
        // A second pass, as "next" may name a state further down. An unknown name gives -1, the
        // same as having no next state.
        for (size_t i = 0; i < layer.states.size(); ++i)
            if (const std::string& next = layerJson["states"][i]["next"].AsText(); !next.empty())
                layer.states[i].next = reader.StateNumber(layer, next);
        // A transition whose target is unknown is left out; `StateNumber` has logged it by then.
        for (const Json& transition : layerJson["transitions"].Items())
            if (AnimationTransition read = reader.ReadTransition(transition, layer, *machine); read.to >= 0)
                layer.transitions.push_back(std::move(read));
    }
    if (machine->layers.empty() || std::any_of(machine->layers.begin(), machine->layers.end(), [](const Layer& layer) { return layer.states.empty(); }))
    {
        reader.Complain("layers", "each machine needs a layer, and each layer a state");
        return nullptr;
    }
    return machine;
}

std::shared_ptr<const StateMachineData> StateMachineData::Find(const std::string& name)
{
    // A kept null counts as found too, so a missing or broken file is read and logged only once.
    if (const auto found = Machines().find(name); found != Machines().end())
        return found->second;
    const std::string file = "animators/" + name;
    const std::optional<std::string> text = Scenes::source ? Scenes::source("animators", name) : std::nullopt;
    std::shared_ptr<const StateMachineData> machine;
    if (!text)
        Log::Error("{}: there is no such file", file);
    else
        try
        {
            machine = Read(Json::Parse(*text), file);
        }
        catch (const Json::Error& error)
        {
            Log::Error("{}: {}", file, error.what());
        }
    return Machines()[name] = machine;
}

void StateMachineData::Forget()
{
    // Machines still in use live on through their shared pointers. The next `Find` reads the file
    // again, also one that failed before.
    Machines().clear();
}
