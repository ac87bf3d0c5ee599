#pragma once
#include "engine/data/Field.h"
#include "engine/time/DateTime.h"

struct CatalogueItem;

// A message that brings the player back while the game is closed or hidden.
struct LocalNotificationDefinition
{
    std::string id;
    std::string title;
    std::string message;
    std::string ticker;
    std::string sound;
    std::string icon;
    std::string largeIcon;
    int64_t inSeconds = 0;    // used when whoever schedules it names no delay
    bool autoTrigger = false; // each time the game goes to the background

    LocalNotificationDefinition() = default;
    LocalNotificationDefinition(std::string title, std::string message, std::string ticker);
    explicit LocalNotificationDefinition(const CatalogueItem& item);
    static std::span<const Field> Fields();
};

// One that is scheduled, as the device remembers it.
struct LocalNotificationSave
{
    std::string id; // of its definition
    DateTime triggerAt;
    int android_id = 0;

    std::string UniqueID() const; // what the message says of itself when the player follows it
    static std::span<const Field> Fields();
};
