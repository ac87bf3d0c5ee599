/*
 * Names the members of an inventory item for code that goes through its fields.
 */
#include "services/backend/BackendRecords.h"

std::span<const Field> BackendInventoryItem::Fields()
{
    // Static, because the span owns nothing: a local array would be gone when the function
    // returns.
    static constexpr Field fields[] = {
        FIELD(BackendInventoryItem, "ItemId", itemId),
        FIELD(BackendInventoryItem, "ItemInstanceId", instanceId),
        FIELD(BackendInventoryItem, "ItemClass", itemClass),
        FIELD(BackendInventoryItem, "DisplayName", displayName),
        FIELD(BackendInventoryItem, "UnitCurrency", unitCurrency),
        FIELD(BackendInventoryItem, "UnitPrice", unitPrice),
        FIELD(BackendInventoryItem, "CustomData", customData),
        FIELD(BackendInventoryItem, "RemainingUses", remainingUses),
    };
    return fields;
}
