/*
 * Plays the states of a machine described in shared data, one running state for each layer. Load
 * fetches the data and makes the layers, Begin enters their first states, and Update hands the
 * frame's time through Advance to Step. Step takes a due transition, or moves on in time, runs the
 * calls passed on the way and writes the bindings. Calls and writes can reach back into this
 * component, change its state, swap its machine or switch it off, so Step keeps the data alive and
 * checks where it stands before going on.
 */
#include "engine/animation/StateMachine.h"

#include "engine/core/BoundCall.h"
#include "engine/core/Log.h"
#include "engine/time/Time.h"

REGISTER_COMPONENT(StateMachine);

std::span<const Field> StateMachine::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StateMachine, "machine", m_machine),
        FIELD(StateMachine, "speed", speed),
        FIELD(StateMachine, "mirrored", mirrored),
    };
    return fields;
}

std::span<const Operation> StateMachine::Operations()
{
    static constexpr Operation operations[] = {
        {"Play", [](Component& component, const Argument& state) {
             static_cast<StateMachine&>(component).Play(ArgumentAs<std::string>(state));
         }},
        {"SetTrigger", [](Component& component, const Argument& parameter) {
             static_cast<StateMachine&>(component).SetTrigger(ArgumentAs<std::string>(parameter));
         }},
    };
    return operations;
}

// ---- Life

void StateMachine::Load()
{
    // One that was added in code gets its machine later.
    m_data = m_machine.empty() ? nullptr : StateMachineData::Find(m_machine);
    // There is one entry for each layer of the data, and none without data. An index below
    // LayerCount is therefore valid in both, which the other methods rely on.
    m_layers.clear();
    if (m_data)
        for (const StateMachineData::Layer& layer : m_data->layers)
            m_layers.push_back({.weight = layer.weight});
}

void StateMachine::Awake()
{
    Load();
}

void StateMachine::OnEnable()
{
    Begin();
}

void StateMachine::Begin()
{
    // Each layer starts in state 0, so a layer in the data needs at least one state.
    for (int layer = 0; layer < LayerCount(); ++layer)
        Enter(layer, 0, 0);
}

void StateMachine::OnDisable()
{
    m_parameters.clear();
    // Weights set by SetLayerWeight outlast a disabling; time, bindings and parameters do not, so
    // enabling starts afresh.
    for (Layer& layer : m_layers)
        layer = {.state = 0, .weight = layer.weight};
}

void StateMachine::SetMachine(std::string name)
{
    // Asking for the machine already loaded does not restart it.
    if (name == m_machine && m_data)
        return;
    m_machine = std::move(name);
    // While inactive, data already loaded is replaced but no state is entered; OnEnable does that.
    if (!IsActiveAndEnabled())
        return m_data ? Load() : void();
    Load();
    Begin();
}

// ---- Parameters

void StateMachine::Set(std::string_view parameter, float value)
{
    if (m_data && !m_data->FindParameter(parameter))
        Log::WarningOnce(fmt::format("the state machine {} has no parameter \"{}\"", m_machine, parameter));
    // Stored even when the machine does not know it, so Get returns it all the same.
    m_parameters[std::string(parameter)] = value;
}

float StateMachine::Get(std::string_view parameter) const
{
    // A value that was set comes first, then the machine's default, then 0. Erasing an entry thus
    // brings the default back, which is how Step resets a trigger.
    if (const auto found = m_parameters.find(parameter); found != m_parameters.end())
        return found->second;
    const StateMachineData::Parameter* known = m_data ? m_data->FindParameter(parameter) : nullptr;
    return known ? known->value : 0;
}

// ---- States

const std::string& StateMachine::StateName(int layer) const
{
    static const std::string none;
    if (layer < 0 || layer >= LayerCount() || m_layers[layer].state < 0)
        return none;
    return m_data->layers[layer].states[m_layers[layer].state].name;
}

bool StateMachine::IsInState(std::string_view state, int layer) const
{
    // FindState gives a negative number for an unknown name; without the check on the running
    // state it could equal that of a layer that is in none.
    return layer >= 0 && layer < LayerCount() && m_layers[layer].state >= 0
        && m_data->layers[layer].FindState(state) == m_layers[layer].state;
}

int StateMachine::LayerCount() const
{
    return static_cast<int>(m_layers.size());
}

int StateMachine::LayerIndex(std::string_view name) const
{
    for (int i = 0; i < LayerCount(); ++i)
        if (m_data->layers[i].name == name)
            return i;
    return -1;
}

void StateMachine::SetLayerWeight(int layer, float weight)
{
    if (layer >= 0 && layer < LayerCount())
        m_layers[layer].weight = weight;
}

void StateMachine::Play(std::string_view state, int layer, float time)
{
    // A negative layer means the first one that has the state. If none has it, layer 0 is used
    // below and gives the warning. A state that already runs is started again.
    for (int i = 0; layer < 0 && i < LayerCount(); ++i)
        if (m_data->layers[i].FindState(state) >= 0)
            layer = i;
    if (layer >= LayerCount() || !m_data)
        return;
    layer = std::max(layer, 0);
    const int number = m_data->layers[layer].FindState(state);
    if (number < 0)
        return Log::WarningOnce(fmt::format("the state machine {} has no state \"{}\"", m_machine, state));
    Enter(layer, number, time);
}

void StateMachine::Enter(int layer, int state, float time)
{
    const AnimationState& entered = m_data->layers[layer].states[state];
    Layer& running = m_layers[layer];
    running.state = state;
    running.time = time;
    running.bindings.clear();
    // A layer without weight keeps its states but shows nothing.
    if (IsActiveAndEnabled() && running.weight > 0)
        for (const AnimationTrack& track : entered.tracks)
            running.bindings.emplace_back(track, Object(), mirrored);
    // A write can switch an object off and so empty this list through OnDisable. Asking for the
    // size at each pass allows for that, where an iterator would dangle.
    for (size_t i = 0; i < running.bindings.size(); ++i)
        running.bindings[i].Write(time);
    // Starting from -1 includes calls at time 0, which the open lower bound in RunCalls would
    // leave out.
    RunCalls(entered, -1, time);
}

const AnimationTransition* StateMachine::DueTransition(int layer) const
{
    const Layer& running = m_layers[layer];
    const StateMachineData::Layer& data = m_data->layers[layer];
    const bool atEnd = running.time >= data.states[running.state].length;
    // The first match in the order of the data wins. An empty list of origins means any state
    // except the target, otherwise the target would enter itself again and again. Without
    // conditions, a transition is due as soon as its origin and timing fit.
    for (const AnimationTransition& transition : data.transitions)
    {
        const bool leaves = transition.from.empty()
            ? transition.to != running.state
            : std::find(transition.from.begin(), transition.from.end(), running.state) != transition.from.end();
        if (leaves && (atEnd || !transition.atEnd)
            && std::all_of(transition.conditions.begin(), transition.conditions.end(),
                [this](const AnimationCondition& condition) { return condition.Holds(Get(condition.parameter)); }))
            return &transition;
    }
    return nullptr;
}

// At most one change of state: who asks once a frame sees each of them.
void StateMachine::Step(int layer, float seconds)
{
    // The references to states and transitions below, and the tracks the bindings point to, live
    // in this data. Holding it keeps them valid if a call swaps the machine.
    const std::shared_ptr<const StateMachineData> data = m_data;
    if (const AnimationTransition* transition = DueTransition(layer))
    {
        // Triggers are used up before the new state is entered, so a call made on entering can set
        // one again without losing it.
        for (const AnimationCondition& condition : transition->conditions)
            if (const auto* parameter = data->FindParameter(condition.parameter); parameter && parameter->isTrigger)
                m_parameters.erase(condition.parameter);
        return Enter(layer, transition->to, 0);
    }
    const AnimationState& state = data->layers[layer].states[m_layers[layer].state];
    const float from = m_layers[layer].time;
    float to = from + seconds;
    if (state.next >= 0 && to >= state.length)
    {
        // The end pose is written first, because this step jumps over it. The bindings are copied
        // because a write may empty the original list.
        for (const AnimationBinding& binding : std::vector(m_layers[layer].bindings))
            binding.Write(state.length);
        RunCalls(state, from, state.length);
        // A call may have led elsewhere already.
        if (m_data == data && m_layers[layer].time == from && &data->layers[layer].states[m_layers[layer].state] == &state)
            Enter(layer, state.next, std::min(to - state.length, data->layers[layer].states[state.next].length));
        return;
    }
    if (state.loops && state.length > 0 && to >= state.length)
    {
        // The calls are run in two parts around the seam: from 0.9 to the end at 1, then from the
        // start up to 0.15, with those at 0 included.
        RunCalls(state, from, state.length);
        to = std::fmod(to, state.length);
        RunCalls(state, -1, to);
    }
    else
        RunCalls(state, from, to);
    // A call led to another state or machine, which has set its own time; writing the old one over
    // it would spoil that.
    if (m_data != data || &data->layers[layer].states[m_layers[layer].state] != &state)
        return;
    // A state that neither loops nor leads on keeps counting past its end, so transitions that
    // wait for the end stay possible. The step that crosses the end still writes, and there the
    // last keys hold.
    m_layers[layer].time = to;
    // What rests at its end has been written already.
    if (from <= state.length)
        for (const AnimationBinding& binding : std::vector(m_layers[layer].bindings))
            binding.Write(to);
}

void StateMachine::RunCalls(const AnimationState& state, float from, float to)
{
    if (state.calls.empty() || !IsActiveAndEnabled())
        return;
    const std::shared_ptr<const StateMachineData> keep = m_data;
    // The lower bound is left out and the upper one included, so steps that follow each other run
    // a call exactly once: one at 0.5 belongs to the step 0.4 to 0.5, not to 0.5 to 0.6. A call
    // whose object is not found is skipped.
    for (const AnimationCall& call : state.calls)
        if (call.time > from && call.time <= to)
            if (SceneObject* object = call.object.empty() ? &Object() : Object().FindChild(call.object))
                object->SendMessage(call.operation, BoundCall::ToArgument(call.argument));
}

void StateMachine::Update()
{
    // A machine marked for real time ignores the time scale and keeps moving when the game is
    // slowed or stopped.
    Advance(m_data && m_data->realTime ? Time::UnscaledDeltaTime() : Time::DeltaTime());
}

void StateMachine::Advance(float seconds)
{
    // The count is asked for again at each pass, since a call in one layer can replace the machine
    // and with it the layers.
    for (int layer = 0; layer < LayerCount(); ++layer)
        Step(layer, seconds * speed);
}
