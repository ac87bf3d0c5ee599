#include "liveops/LocalNotificationController.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/EventManager.h"
#include "services/Notifications.h"

#include <algorithm>

REGISTER_COMPONENT(LocalNotificationController);

void LocalNotificationController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Load::GameLoaded.Subscribe(this, &LocalNotificationController::HandleGameLoaded);
}

void LocalNotificationController::AddNotificationDefinition(Definition definition, bool replace)
{
    if (!definition || !s_instance)
        return;
    auto& known = s_instance->m_definitions;
    const auto same = std::ranges::find(known, definition->id, &LocalNotificationDefinition::id);
    if (same == known.end())
        known.push_back(std::move(definition));
    else if (replace)
        *same = std::move(definition);
}

LocalNotificationController::Definition LocalNotificationController::GetDef(const std::string& id)
{
    if (s_instance)
        for (const Definition& definition : s_instance->m_definitions)
            if (definition->id == id)
                return definition;
    return nullptr;
}

void LocalNotificationController::ScheduleNotification(const std::string& id, int64_t seconds)
{
    if (const Definition definition = GetDef(id))
        ScheduleNotification(definition, seconds);
    else
        DebugTool::Log("Local Notification {} is an invalid id.", id);
}

void LocalNotificationController::ScheduleNotification(Definition definition, int64_t seconds)
{
    if (!s_instance || !definition)
        return;
    const int64_t delay = seconds > 0 ? seconds : definition->inSeconds;
    Notifications::Get().Schedule({.deliveryTime = Time::LocalNow().AddSeconds(static_cast<double>(delay)), .title = definition->title,
        .body = definition->message, .smallIcon = definition->icon.empty() ? "ic_notif" : definition->icon, .largeIcon = definition->largeIcon,
        .group = "hfsg-notify", .reschedule = true});
    EventManager::System::OnLocalNotificationScheduled(definition, delay);
}

void LocalNotificationController::CancelAllNotifications()
{
    if (!s_instance)
        return;
    Notifications::Get().CancelAll();
    EventManager::System::OnLocalNotificationAllCanceled();
}

void LocalNotificationController::HandleGameLoaded()
{
    m_ready = true;
    m_waitToClear = StartRoutine(Clear());
}

void LocalNotificationController::OnApplicationPause(bool paused)
{
    if (paused)
    {
        // What was scheduled before has not been taken back yet, so that comes first.
        if (m_waitToClear.IsRunning())
        {
            m_waitToClear.Stop();
            m_clearThenSend = StartRoutine(ClearThenSchedule());
        }
        else
            Schedule();
    }
    else if (m_ready)
    {
        m_clearThenSend.Stop();
        m_waitToClear = StartRoutine(Clear());
    }
}

void LocalNotificationController::Schedule()
{
    const std::vector<Definition> definitions = m_definitions;
    for (const Definition& definition : definitions)
        if (definition->autoTrigger)
            ScheduleNotification(definition, 0);
    EventManager::System::OnLocalNotificationRequest();
}

Routine LocalNotificationController::Clear()
{
    co_await EndOfFrame();
    co_await Seconds(1);
    CancelAllNotifications();
}

Routine LocalNotificationController::ClearThenSchedule()
{
    CancelAllNotifications();
    co_await EndOfFrame();
    co_await Seconds(1);
    Schedule();
}
