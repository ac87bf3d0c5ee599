/*
 * Plans notifications when the game is paused and takes them back when the player returns. On a
 * pause Schedule walks the definitions with autoTrigger and then raises the event on which
 * PlanReminders runs; on the return, or after loading, Clear cancels the lot a little later. What
 * is scheduled is also listed in the preferences, so that a notification opened after a restart
 * can be matched with it.
 */
#include "liveops/LocalNotificationController.h"

#include "engine/app/GameRun.h"
#include "engine/app/Preferences.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/ReminderEvents.h"
#include "foundation/GameSystem.h"
#include "services/Notifications.h"

#include <algorithm>

REGISTER_COMPONENT(LocalNotificationController);

namespace
{
// Of the device's preferences.
constexpr const char* booksKey = "notifications";
constexpr const char* numberKey = "notificationId";
constexpr const char* openedKey = "lastNotification";
}

void LocalNotificationController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    m_lastOpenedID = Preferences::GetText(openedKey);
    m_notificationId = Preferences::GetInt(numberKey);
    const Json books = Json::TryParse(Preferences::GetText(booksKey));
    for (const Json& entry : books.Items())
        m_notifications.push_back(FromJson<LocalNotificationSave>(entry));
    EventManager::Load::GameLoaded.Subscribe(this, &LocalNotificationController::HandleGameLoaded);
    EventManager::System::LocalNotificationRequest.Subscribe(this, &LocalNotificationController::PlanReminders);
}

void LocalNotificationController::AddNotificationDefinition(Definition definition, bool replace)
{
    if (!definition || !s_instance)
        return;
    auto& known = s_instance->m_definitions;
    // One definition per id: a second one is ignored unless `replace` is set, and then takes the
    // same place in the list.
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
    // Zero or less means the definition's own delay: with inSeconds 3600, a call with 0 waits 3600
    // seconds and one with 60 waits 60.
    const int64_t delay = seconds > 0 ? seconds : definition->inSeconds;
    Notifications::Get().Schedule({.deliveryTime = Time::LocalNow().AddSeconds(static_cast<double>(delay)), .title = definition->title,
        .body = definition->message, .smallIcon = definition->icon.empty() ? "ic_notif" : definition->icon, .largeIcon = definition->largeIcon,
        .group = "hfsg-notify", .reschedule = true});
    EventManager::System::OnLocalNotificationScheduled(definition, delay);
    // Delivery goes by the device's local clock, this entry by the server's time.
    s_instance->m_notifications.push_back({definition->id, GameSystem::GetRealServerDateTime().AddSeconds(static_cast<double>(delay))});
    s_instance->KeepBooks();
}

void LocalNotificationController::CancelAllNotifications()
{
    if (!s_instance)
        return;
    Notifications::Get().CancelAll();
    EventManager::System::OnLocalNotificationAllCanceled();
    s_instance->m_notifications.clear();
    s_instance->m_notificationId = 0;
    s_instance->KeepBooks();
}

void LocalNotificationController::KeepBooks() const
{
    Json books = Json::List();
    for (const LocalNotificationSave& scheduled : m_notifications)
        books.Add(ToJson(scheduled));
    Preferences::SetText(booksKey, books.Dump());
    Preferences::SetInt(numberKey, m_notificationId);
}

int LocalNotificationController::GrabNotificationID()
{
    if (!s_instance)
        return -1;
    // Saved at once, so the count goes on after a restart; CancelAllNotifications sets it back to
    // 0.
    const int id = s_instance->m_notificationId++;
    s_instance->KeepBooks();
    return id;
}

void LocalNotificationController::HandleNotificationExtras(const std::string& extraData)
{
    // The last one opened is kept across starts, so the same data handed over again raises no
    // second event.
    if (!s_instance || extraData == s_instance->m_lastOpenedID)
        return;
    s_instance->m_lastOpenedID = extraData;
    Preferences::SetText(openedKey, extraData);
    if (std::ranges::find(s_instance->m_notifications, extraData, &LocalNotificationSave::UniqueID) == s_instance->m_notifications.end())
        DebugTool::Log("Local Notification {} was not scheduled here.", extraData);
    // The id ends at '^': "gift^12" gives "gift", and text without '^' is taken whole. An id with
    // no definition hands null to the subscribers.
    EventManager::System::OnLocalNotificationOpened(GetDef(extraData.substr(0, extraData.find('^'))));
}

void LocalNotificationController::HandleGameLoaded()
{
    m_ready = true;
    // Emptied as it is read, so a later load doesn't report it again. It runs before Clear, while
    // the list still holds what was scheduled.
    if (const std::string followed = std::exchange(GameRun::followed, ""); !followed.empty())
        HandleNotificationExtras(followed);
    m_waitToClear = StartRoutine(Clear());
}

void LocalNotificationController::OnApplicationPause(bool paused)
{
    if (paused)
    {
        // What was scheduled before has not been taken back yet. No frame runs while nobody looks, so this can't wait.
        if (m_waitToClear.IsRunning())
        {
            // Left running, the routine would cancel the new notifications on a later turn;
            // without the cancel here they would be added to the old ones.
            m_waitToClear.Stop();
            CancelAllNotifications();
        }
        Schedule();
    }
    else if (m_ready)
        m_waitToClear = StartRoutine(Clear());
}

void LocalNotificationController::Schedule()
{
    // A copy, because ScheduleNotification raises an event whose subscribers may add definitions,
    // and that would upset a loop over the member.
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
