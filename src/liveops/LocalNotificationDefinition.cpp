/*
 * Matches messages and scheduled notifications with data by key through their field tables. A
 * message can also be built from three texts or from a catalogue item, and a scheduled one can
 * name itself in a single text.
 */
#include "liveops/LocalNotificationDefinition.h"

#include "services/backend/BackendRecords.h"

std::span<const Field> LocalNotificationDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(LocalNotificationDefinition, "id", id),
        FIELD(LocalNotificationDefinition, "title", title),
        FIELD(LocalNotificationDefinition, "message", message),
        FIELD(LocalNotificationDefinition, "ticker", ticker),
        FIELD(LocalNotificationDefinition, "sound", sound),
        FIELD(LocalNotificationDefinition, "icon", icon),
        FIELD(LocalNotificationDefinition, "largeIcon", largeIcon),
        FIELD(LocalNotificationDefinition, "inSeconds", inSeconds),
        FIELD(LocalNotificationDefinition, "autoTrigger", autoTrigger),
    };
    return fields;
}

LocalNotificationDefinition::LocalNotificationDefinition(std::string title, std::string message, std::string ticker)
    : title(std::move(title)), message(std::move(message)), ticker(std::move(ticker))
{
}

LocalNotificationDefinition::LocalNotificationDefinition(const CatalogueItem& item)
{
    // Custom data is read first; the item's own id, name and description only fill what it left
    // empty, so a custom title beats displayName.
    FromJson(Json::TryParse(item.customData), *this);
    if (id.empty())
        id = item.itemId;
    if (title.empty())
        title = item.displayName;
    if (message.empty())
        message = item.description;
    // These two end up empty for a catalogue message even when its custom data names them.
    ticker.clear();
    largeIcon.clear();
}

std::span<const Field> LocalNotificationSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(LocalNotificationSave, "id", id),
        FIELD(LocalNotificationSave, "triggerAt", triggerAt),
        FIELD(LocalNotificationSave, "android_id", android_id),
    };
    return fields;
}

// android_id isn't part of the text, so two schedulings of one id for the same second read alike.
std::string LocalNotificationSave::UniqueID() const { return id + "^" + triggerAt.Format("dd/MM/yyyy") + "@" + triggerAt.Format("HH:mm:ss"); }
