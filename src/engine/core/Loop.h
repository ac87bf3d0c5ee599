#pragma once
#include "engine/core/Event.h"

#include <functional>

class Component;
class SceneObject;

// One frame after the other: input, Start, Update, routines, LateUpdate, layout and drawing,
// end-of-frame waits, removal of what was destroyed.
class Loop
{
public:
    static void Frame(double seconds);

    // The rooms that take part in a frame subscribe here once.
    static inline Event<> Input;
    static inline Event<> Layout;
    static inline Event<> Draw;

    // At the start of a later frame; services answer this way. Safe from other threads.
    static void CallLater(std::function<void()> call, int frames = 1);

    // To every component that is awake.
    static void ApplicationPause(bool paused);
    static void ApplicationQuit();
    // Calls `visit` for awake components in the order of their creation, until it answers true.
    static void ForEachComponent(const std::function<bool(Component&)>& visit);

    // Removes all objects and forgets all pending work: for tests and for the end of the program.
    static void Clear();

private:
    friend class Component;
    friend class SceneObject;
    static void Remember(Component& component);
    static void Forget(Component& component);
    static void TurnOn(Component& component);
    static void TurnOff(Component& component);
    static void RemoveAtEndOfFrame(SceneObject& object);
    static void RemoveAtEndOfFrame(Component& component);
    static void RunLaterCalls();
    static void RemoveDestroyed();
    static void RunStarts();
};

// The first active component of a class, in the order of creation.
template <class T>
T* FindFirst()
{
    T* found = nullptr;
    Loop::ForEachComponent([&found](Component& component) { return (found = dynamic_cast<T*>(&component)) != nullptr; });
    return found;
}
template <class T>
std::vector<T*> FindAll()
{
    std::vector<T*> found;
    Loop::ForEachComponent([&found](Component& component) {
        if (T* match = dynamic_cast<T*>(&component))
            found.push_back(match);
        return false;
    });
    return found;
}
