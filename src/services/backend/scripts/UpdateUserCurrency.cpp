#include "services/backend/scripts/ServerScripts.h"

// Books what the client has gained and spent. Villages keep their own currencies, so only the
// premium one counts here.
Json UpdateUserCurrency(ScriptCall& call)
{
    call.player.Change("LS", call.argument["LS"].AsInt());
    return Json::Object({{"currencies", Json::Object({{"LS", call.player.Balance("LS")}})}, {"error", ""}});
}
