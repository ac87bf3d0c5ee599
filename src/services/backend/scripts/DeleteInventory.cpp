#include "services/backend/scripts/ServerScripts.h"

Json DeleteInventory(ScriptCall& call)
{
    call.player.RemoveInventory();
    return true;
}
