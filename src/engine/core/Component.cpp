#include "engine/core/Component.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"

#include <map>

namespace
{
std::map<std::string_view, const ComponentType*>& TypesByName()
{
    // Filled while the program's static objects are made, in no known order.
    static std::map<std::string_view, const ComponentType*> types;
    return types;
}
}

bool ComponentType::Register(ComponentType& type, std::string_view name)
{
    type.name = name;
    if (!TypesByName().emplace(name, &type).second)
        Log::Error("two component classes are named {}", name);
    return true;
}

const ComponentType* ComponentType::Find(std::string_view name)
{
    const auto found = TypesByName().find(name);
    return found == TypesByName().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::All()
{
    std::vector<const ComponentType*> types;
    for (const auto& [name, type] : TypesByName())
        types.push_back(type);
    return types;
}

Component::~Component()
{
    StopAllRoutines();
    Loop::Forget(*this);
}

std::string_view Component::TypeName() const
{
    return m_type->name;
}

void Component::SetEnabled(bool enabled)
{
    if (enabled == m_enabled)
        return;
    m_enabled = enabled;
    if (!m_object)
        return;
    m_object->TreeChanged();
    Refresh();
}

void Component::Refresh()
{
    const bool dying = !IsAlive();
    if (!dying && m_object->IsActive() && !m_awake)
    {
        m_awake = true;
        Loop::Remember(*this);
        Awake();
    }
    // Awake may have turned the object off or destroyed it.
    const bool on = IsAlive() && m_object->IsActive() && m_enabled;
    if (on == m_on)
        return;
    m_on = on;
    if (on)
    {
        Loop::TurnOn(*this);
        OnEnable();
    }
    else
    {
        Loop::TurnOff(*this);
        OnDisable();
        // Disabling only the component leaves its routines running.
        if (!m_object->IsActive() || !IsAlive())
            StopAllRoutines();
    }
}

void Component::Destroy()
{
    if (!IsAlive())
        return;
    EndLife();
    m_object->TreeChanged();
    Loop::RemoveAtEndOfFrame(*this);
}

void Component::SayFarewell()
{
    Refresh();
    // Cleared first: what stands below several destroyed objects comes by more than once.
    if (std::exchange(m_awake, false))
        OnDestroy();
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (!m_object->IsActive() || !IsAlive())
        return {};
    std::erase_if(m_routines, [](const auto& run) { return !run->IsRunning(); });
    const auto run = std::make_shared<RoutineRun>(std::move(routine), *this);
    // Known before its first step, which may turn the object off and thereby end it.
    m_routines.push_back(run);
    RoutineRun::Start(run);
    return RoutineHandle(run);
}

void Component::StopAllRoutines()
{
    const auto routines = std::move(m_routines);
    m_routines.clear();
    for (const auto& run : routines)
        run->Stop();
}
