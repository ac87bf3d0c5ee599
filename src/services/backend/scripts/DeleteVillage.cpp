#include "services/backend/scripts/ServerScripts.h"

namespace
{
// The keys of one village; collections add "_" and three digits.
constexpr std::string_view villageKeys[] = {"villageStarted", "villagerLastSave", "villagers", "pausedTime", "numRevives", "totemSaves",
    "triggerOnces", "unviewedCollectibles", "dailyRewardsData", "islandGenericSave", "trades", "puzzleProgress", "researchStates", "Scenario",
    "intObjects", "tombStones", "inventory", "craftingProgress", "craftingAttempts", "reincarnations", "afflictions", "currencies", "userPause",
    "userPausedAt", "Milestones", "AfflictionStructures", "upgradePlan", "deliveries"};

bool IsVillageKey(std::string_view key)
{
    if (key.size() > 4 && key[key.size() - 4] == '_' && std::all_of(key.end() - 3, key.end(), [](unsigned char c) { return std::isdigit(c); }))
        key.remove_suffix(4);
    return std::ranges::find(villageKeys, key) != std::end(villageKeys);
}
}

// Without a name the main village, whose keys have no prefix; else the survival village of that name.
Json DeleteVillage(ScriptCall& call)
{
    const std::string& name = call.argument.AsText();
    call.player.RemoveData([&](std::string_view key) { return key.starts_with(name) && IsVillageKey(key.substr(name.size())); });
    // What still waited for it does not belong to the next one.
    call.player.RemoveDeliveries(name);
    if (name.empty())
        call.player.Begin(false);
    return true;
}
