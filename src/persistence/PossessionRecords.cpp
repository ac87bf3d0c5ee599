/*
 * Lists under which names the fields of items and crafting are stored, and makes new crafting
 * records. The quoted names are the stored ones, so a member can be renamed but its text can't.
 */
#include "persistence/PossessionRecords.h"

#include "foundation/GameSystem.h"

std::span<const Field> InventoryItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(InventoryItem, "listIndex", listIndex),
        FIELD(InventoryItem, "id", id),
        FIELD(InventoryItem, "count", count),
        FIELD(InventoryItem, "type", type),
    };
    return fields;
}

std::span<const Field> CraftingProgress::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingProgress, "listIndex", listIndex),
        FIELD(CraftingProgress, "id", id),
        FIELD(CraftingProgress, "items", items),
        FIELD(CraftingProgress, "started", started),
        FIELD(CraftingProgress, "time", time),
        FIELD(CraftingProgress, "rushed", rushed),
    };
    return fields;
}

// Without `started` the start time keeps its default. listIndex and rushed do so in either case,
// and the caller sets them if needed.
std::shared_ptr<CraftingProgress> CraftingProgress::Create(int id, bool started, float time, const std::vector<std::string>& items)
{
    auto progress = std::make_shared<CraftingProgress>();
    progress->id = id;
    progress->time = time;
    progress->items = items;
    if (started)
        progress->started = GameSystem::GetVillageDateTime();
    return progress;
}
