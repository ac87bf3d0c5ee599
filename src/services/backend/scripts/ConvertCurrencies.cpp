#include "services/backend/scripts/ServerScripts.h"

// Offers a village what it was granted and hasn't saved yet, oldest first.
Json ConvertCurrencies(ScriptCall& call)
{
    Json reply = call.player.OpenDeliveries(call.village);
    reply.Set("error", "");
    return reply;
}
