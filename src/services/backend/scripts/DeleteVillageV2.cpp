#include "services/backend/scripts/ServerScripts.h"

// Deletes all villages, what was bought for them and the player's progress. What belongs to the person, not to the
// progress, stays: settings, name, lavastones, and what is counted over a lifetime.
Json DeleteVillageV2(ScriptCall& call)
{
    static constexpr std::string_view lasting[] = {"settings", "player", "userInfo", "saveVersion", "resetCount", "firstLaunchDate", "usdSpent"};
    call.player.RemoveData([](std::string_view key) { return !key.ends_with("Lifetime") && std::ranges::find(lasting, key) == std::end(lasting); });
    call.player.RemoveStatistics();
    call.player.RemoveDeliveries();
    call.player.RemoveInventory();
    call.player.ForgetProgress();
    call.player.Begin(false);
    return true;
}
