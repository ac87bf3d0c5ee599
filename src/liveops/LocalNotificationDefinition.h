#pragma once
#include "engine/data/Field.h"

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
