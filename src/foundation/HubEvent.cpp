/*
 * Lists the hub's events as their constructors run, so that they can be found by name and their
 * raises counted.
 */
#include "foundation/HubEvent.h"

#include "engine/driver/Driver.h"

namespace
{
std::vector<HubEventBase*>& Events()
{
    // Filled while the program's static objects are made, in no known order.
    static std::vector<HubEventBase*> events;
    return events;
}
}

HubEventBase::HubEventBase(std::string_view name) : m_name(name)
{
    // The list keeps bare pointers and removes none, so an event has to live as long as the
    // program.
    Events().push_back(this);
}

void HubEventBase::NoteRaise()
{
    ++m_timesRaised;
    if (Driver::verbose)
        Driver::Tell("    raises " + std::string(m_name));
}

HubEventBase* HubEventBase::Find(std::string_view name)
{
    for (HubEventBase* event : Events())
        if (event->m_name == name)
            return event;
    return nullptr;
}

const std::vector<HubEventBase*>& HubEventBase::All()
{
    return Events();
}
