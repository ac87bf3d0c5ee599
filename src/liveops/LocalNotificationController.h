#pragma once
#include "engine/core/Component.h"
#include "engine/time/DateTime.h"
#include "liveops/LocalNotificationDefinition.h"

#include <memory>

// Schedules messages when the game goes to the background, and takes them back shortly after it returned.
// ReminderPlan.cpp finds out what the player would like to be reminded of.
class LocalNotificationController : public Component
{
public:
    using Definition = std::shared_ptr<LocalNotificationDefinition>;

    static bool Exists() { return static_cast<bool>(s_instance); }
    // Without `replace` the first definition of an id stays.
    static void AddNotificationDefinition(Definition definition, bool replace);
    static Definition GetDef(const std::string& id);
    static void ScheduleNotification(const std::string& id, int64_t seconds);
    static void ScheduleNotification(Definition definition, int64_t seconds);
    static void CancelAllNotifications();
    static int GrabNotificationID(); // a new one each time; -1 without a controller
    // The player has followed a message here; `extraData` is what it says of itself. Each counts once.
    static void HandleNotificationExtras(const std::string& extraData);

    void Awake() override;
    void OnApplicationPause(bool paused) override;

private:
    void HandleGameLoaded();
    void Schedule();
    void PlanReminders();
    Routine Clear();
    void KeepBooks() const;

    static inline Ref<LocalNotificationController> s_instance;
    std::vector<Definition> m_definitions;
    std::vector<LocalNotificationSave> m_notifications; // scheduled since the last time all were taken back
    int m_notificationId = 0;
    std::string m_lastOpenedID;
    RoutineHandle m_waitToClear;
    bool m_ready = false; // loading has finished
};
