/*
 * Takes the whole argument as an item's id, removes that item and echoes the id.
 */
#include "services/backend/scripts/ServerScripts.h"

Json RevokeInventoryItem(ScriptCall& call)
{
    call.player.Remove(call.argument.AsText());
    return Json::Object({{"ItemInstanceId", call.argument}});
}
