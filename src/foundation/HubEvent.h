#pragma once
#include "engine/core/Event.h"

#include <string_view>
#include <vector>

// An event of the hub: it knows its name and how often it was raised, for the driver and the tests.
class HubEventBase
{
public:
    explicit HubEventBase(std::string_view name);
    std::string_view Name() const { return m_name; }
    int TimesRaised() const { return m_timesRaised; }

    // By the event's own name ("UserLoaded"); none when there is no such event.
    static HubEventBase* Find(std::string_view name);
    static const std::vector<HubEventBase*>& All();

protected:
    void NoteRaise();

private:
    std::string_view m_name;
    int m_timesRaised = 0;
};

template <class... Args>
class HubEvent : public HubEventBase, public Event<Args...>
{
public:
    using HubEventBase::HubEventBase;
    void Raise(Args... args)
    {
        NoteRaise();
        Event<Args...>::Raise(args...);
    }
};

// The game's one hub: components that know nothing of each other react here to what happens elsewhere. Its events stand
// in foundation/events, a header for each topic, in the areas of the namespace EventManager. Subscribe with
// EventManager::Load::UserLoaded.Subscribe(this, &X::HandleUserLoaded), raise with EventManager::Load::OnUserLoaded().
// Handlers run at once, in order of subscription. Maps and lists go by reference: later handlers and the raiser see what
// a handler changes.
#define HUB_EVENT(Name, RaiseName, ...)       \
    inline HubEvent<__VA_ARGS__> Name{#Name}; \
    inline void RaiseName(auto&&... args) { Name.Raise(args...); }
