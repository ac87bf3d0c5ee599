/*
 * Drives a frame through its fixed steps and keeps the lists these steps walk. Components enter
 * through Remember and TurnOn, which store the list position in the component, and leave through
 * Forget and TurnOff, which empty that position. Start is queued by TurnOn and runs before the
 * first Update. Destroyed objects and components are queued as well; RemoveDestroyed frees them
 * after drawing and the end-of-frame routines, so they stay in memory until then. The lock guards
 * the later calls alone, not the component lists.
 */
#include "engine/core/Loop.h"

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <mutex>

namespace
{
struct LaterCall
{
    std::function<void()> call;
    int frames; // until it is due
};

struct State
{
    // A component that leaves a list leaves a gap, so that walking over it stays valid; gaps are
    // closed at the end of the frame.
    std::vector<Component*> awake, updates, lateUpdates;
    size_t gaps = 0;
    std::vector<Ref<Component>> starts;
    std::vector<SceneObject*> destroyed;
    std::vector<Component*> destroyedComponents;
    std::vector<LaterCall> laterCalls;
    std::mutex laterLock;
};

// Allocated once and not freed, so components destroyed while the program ends still find their
// lists.
State& Get()
{
    static State& state = *new State;
    return state;
}

// Rewrites the positions stored in the components after closing up: in [A, null, B], B moves from
// 2 to 1. With its old position a later TurnOff would empty the wrong entry.
template <size_t Component::*Index>
void CloseGaps(std::vector<Component*>& list)
{
    std::erase(list, nullptr);
    for (size_t i = 0; i < list.size(); ++i)
        list[i]->*Index = i;
}
}

void Loop::Frame(double seconds)
{
    Time::BeginFrame(seconds);
    State& state = Get();
    RunLaterCalls();
    Scenes::BeginFrame();
    ::Input::BeginFrame();
    Input.Raise();
    RunStarts();
    // The count is taken first, so a component turned on by an Update waits for the next frame;
    // indexes stay good when the list grows, which iterators would not.
    for (size_t i = 0, count = state.updates.size(); i < count; ++i)
        if (Component* component = state.updates[i]; component && component->m_started && component->IsAlive())
            component->Update();
    RoutineRun::StepAll();
    for (size_t i = 0, count = state.lateUpdates.size(); i < count; ++i)
        if (Component* component = state.lateUpdates[i]; component && component->m_started && component->IsAlive())
            component->LateUpdate();
    Layout.Raise();
    Draw.Raise();
    RoutineRun::StepEndOfFrame();
    RemoveDestroyed();
    Scenes::EndOfFrame();
}

void Loop::RunLaterCalls()
{
    State& state = Get();
    std::vector<LaterCall> due;
    {
        // Held just while the due calls are taken out. They run unlocked, so a call may itself use
        // CallLater.
        const std::lock_guard lock(state.laterLock);
        // With frames = 2 the count goes to 1 in the next frame and to 0 in the one after, where
        // the call is due.
        for (LaterCall& call : state.laterCalls)
            --call.frames;
        const auto later = std::stable_partition(
            state.laterCalls.begin(), state.laterCalls.end(), [](const LaterCall& call) { return call.frames > 0; });
        due.assign(std::make_move_iterator(later), std::make_move_iterator(state.laterCalls.end()));
        state.laterCalls.erase(later, state.laterCalls.end());
    }
    for (const LaterCall& call : due)
        call.call();
}

void Loop::RunStarts()
{
    State& state = Get();
    // Objects that are turned on by a Start get theirs in the same go.
    for (size_t i = 0; i < state.starts.size(); ++i)
    {
        Component* component = state.starts[i].Get();
        if (!component)
            continue;
        // Cleared before the tests below: a component that was turned off before its Start can
        // then be queued again by TurnOn.
        component->m_startQueued = false;
        if (!component->m_on || component->m_started)
            continue;
        // Set before Start, so a component that turns itself off and on inside it queues no second
        // one.
        component->m_started = true;
        component->Start();
    }
    state.starts.clear();
}

void Loop::CallLater(std::function<void()> call, int frames)
{
    State& state = Get();
    const std::lock_guard lock(state.laterLock);
    state.laterCalls.push_back({std::move(call), std::max(frames, 1)});
}

void Loop::ApplicationPause(bool paused)
{
    ForEachComponent([paused](Component& component) {
        if (component.Object().IsActive())
            component.OnApplicationPause(paused);
        return false;
    });
}

void Loop::ApplicationQuit()
{
    ForEachComponent([](Component& component) {
        component.OnApplicationQuit();
        return false;
    });
}

void Loop::ForEachComponent(const std::function<bool(Component&)>& visit)
{
    const State& state = Get();
    for (size_t i = 0; i < state.awake.size(); ++i)
        if (Component* component = state.awake[i]; component && component->IsAlive() && component->Object().IsActive())
            if (visit(*component))
                return;
}

void Loop::Remember(Component& component)
{
    component.m_awakeIndex = Get().awake.size();
    Get().awake.push_back(&component);
}

void Loop::Forget(Component& component)
{
    TurnOff(component);
    if (component.m_awakeIndex == SIZE_MAX)
        return;
    Get().awake[component.m_awakeIndex] = nullptr;
    ++Get().gaps;
}

void Loop::TurnOn(Component& component)
{
    State& state = Get();
    const ComponentType& type = component.Type();
    // Turning off does not take the entry out of starts; the flag keeps a component that goes off
    // and on again from standing there twice.
    if (!component.m_started && !component.m_startQueued)
    {
        component.m_startQueued = true;
        state.starts.push_back(component);
    }
    if (type.hasUpdate)
    {
        component.m_updateIndex = state.updates.size();
        state.updates.push_back(&component);
    }
    if (type.hasLateUpdate)
    {
        component.m_lateUpdateIndex = state.lateUpdates.size();
        state.lateUpdates.push_back(&component);
    }
}

void Loop::TurnOff(Component& component)
{
    State& state = Get();
    const auto leave = [&state](std::vector<Component*>& list, size_t& index) {
        if (index == SIZE_MAX)
            return;
        list[index] = nullptr;
        // Lets a second TurnOff do nothing, as when Forget follows one; otherwise the old position
        // might by then belong to another component.
        index = SIZE_MAX;
        ++state.gaps;
    };
    leave(state.updates, component.m_updateIndex);
    leave(state.lateUpdates, component.m_lateUpdateIndex);
}

void Loop::RemoveAtEndOfFrame(SceneObject& object)
{
    Get().destroyed.push_back(&object);
}

void Loop::RemoveAtEndOfFrame(Component& component)
{
    Get().destroyedComponents.push_back(&component);
}

void Loop::RemoveDestroyed()
{
    State& state = Get();
    // A farewell may destroy more; that goes in the same frame.
    for (size_t i = 0, c = 0; i < state.destroyed.size() || c < state.destroyedComponents.size();)
        if (i < state.destroyed.size())
            state.destroyed[i++]->TearDown();
        else
            state.destroyedComponents[c++]->SayFarewell();
    // Components are freed after the farewells have run and before the objects, because Object()
    // is still needed to leave its component list.
    for (Component* component : std::exchange(state.destroyedComponents, {}))
    {
        std::erase(component->Object().m_components, component);
        delete component;
    }
    // A destroyed object may stand below another destroyed one: that one takes it along.
    std::erase_if(state.destroyed, [](const SceneObject* object) { return object->Parent() && !object->Parent()->IsAlive(); });
    // Taken into a local list, so that what a destructor queues meanwhile waits for the next
    // removal.
    const auto destroyed = std::move(state.destroyed);
    state.destroyed.clear();
    for (SceneObject* object : destroyed)
    {
        object->Detach();
        delete object;
    }
    if (state.gaps == 0)
        return;
    state.gaps = 0;
    CloseGaps<&Component::m_awakeIndex>(state.awake);
    CloseGaps<&Component::m_updateIndex>(state.updates);
    CloseGaps<&Component::m_lateUpdateIndex>(state.lateUpdates);
}

void Loop::Clear()
{
    State& state = Get();
    // Farewells may leave new objects behind; one that always does is not waited for.
    for (int round = 0; round < 10 && Scenes::DestroyAll(); ++round)
        RemoveDestroyed();
    // Runs even when DestroyAll answers false at once, for what was queued before.
    RemoveDestroyed();
    state.starts.clear();
    const std::lock_guard lock(state.laterLock);
    state.laterCalls.clear();
}
