#include "services/backend/scripts/Purchases.h"

// Whether the player would get what the card promises: asked before real money is.
Json CheckPurchase(ScriptCall& call)
{
    CheckSale(call, call.Item());
    return Json::Object({{"error", ""}});
}
