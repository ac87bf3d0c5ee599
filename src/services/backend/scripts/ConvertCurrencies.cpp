#include "services/backend/scripts/ServerScripts.h"

// Hands over the tech points and the food that wait for a village. The client adds them, so what is
// handed over is gone here.
Json ConvertCurrencies(ScriptCall& call)
{
    Json waiting = call.player.HandOver();
    waiting.Remove("LS");
    return Json::Object({{"currencies", waiting}, {"error", ""}});
}
