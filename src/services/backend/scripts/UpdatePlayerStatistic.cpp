/*
 * Checks the statistic's name before anything is stored: 60 bytes still pass, while 61 or an empty
 * name are refused.
 */
#include "services/backend/scripts/ServerScripts.h"

// Keeps a player's best result.
Json UpdatePlayerStatistic(ScriptCall& call)
{
    const std::string& name = call.argument["statistic"].AsText();
    constexpr size_t longestName = 60;
    if (name.empty() || name.size() > longestName)
        throw ScriptRefusal{"a statistic needs a name"};
    call.player.SetStatistic(name, call.argument["rank"].AsInt(), true);
    return Json::Object({{"statistic", name}, {"error", ""}});
}
