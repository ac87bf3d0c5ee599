/*
 * Declares hub events for local notifications that are requested, scheduled, cancelled or opened.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <cstdint>
#include <memory>

// Handed over as a shared_ptr, so a listener may keep the definition after the event is over.
struct LocalNotificationDefinition;

// Reminders on the desktop.
namespace EventManager::System
{
HUB_EVENT(LocalNotificationRequest, OnLocalNotificationRequest)
HUB_EVENT(LocalNotificationScheduled, OnLocalNotificationScheduled, std::shared_ptr<LocalNotificationDefinition>, int64_t)
HUB_EVENT(LocalNotificationCanceled, OnLocalNotificationCanceled, std::shared_ptr<LocalNotificationDefinition>)
HUB_EVENT(LocalNotificationAllCanceled, OnLocalNotificationAllCanceled)
HUB_EVENT(LocalNotificationOpened, OnLocalNotificationOpened, std::shared_ptr<LocalNotificationDefinition>)
}
