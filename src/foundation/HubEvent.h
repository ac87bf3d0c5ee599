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
