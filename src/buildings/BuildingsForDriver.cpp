// For driver scripts: the bowls in which things are mixed.
#include "buildings/CraftingTable.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/driver/Driver.h"

namespace
{
// Those in which something can be mixed now, or "done": out of which something can be taken.
std::string CountBowls(std::string_view which)
{
    int count = 0;
    for (int id = 0; id < MixingTable::count; ++id)
        count += which == "done" ? MixingTable(id).IsDone() : MixingTable(id).IsBought() && !MixingTable(id).IsStarted();
    return std::to_string(count);
}

// "bowl:done" and "bowl:full": the button of the first bowl from which something can be taken, or whose two things can be mixed.
SceneObject* FindBowl(std::string_view name)
{
    const bool wantsDone = name == "bowl:done";
    if (!wantsDone && name != "bowl:full")
        return nullptr;
    for (const CraftingTable* table : FindAll<CraftingTable>())
    {
        const MixingTable& bowl = table->Rules();
        SceneObject* button = table->Object().FindChild("Craft");
        if (button && button->IsActive() && (wantsDone ? bowl.IsDone() : !bowl.IsStarted() && bowl.Items().size() > 1))
            return button;
    }
    return nullptr;
}

[[maybe_unused]] const bool registered = Driver::Answer("bowls", CountBowls) && Driver::Find(FindBowl);
}
