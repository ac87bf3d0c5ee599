#pragma once
#include "engine/core/Component.h"
#include "engine/time/DateTime.h"
#include "liveops/LocalNotificationDefinition.h"

#include <memory>

// Schedules messages when the game goes to the background, and takes them back shortly after it
// returned.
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

    void Awake() override;
    void OnApplicationPause(bool paused) override;

private:
    void HandleGameLoaded();
    void Schedule();
    Routine Clear();
    Routine ClearThenSchedule();

    static inline Ref<LocalNotificationController> s_instance;
    std::vector<Definition> m_definitions;
    RoutineHandle m_waitToClear, m_clearThenSend;
    bool m_ready = false; // loading has finished
};
