#pragma once
#include "services/backend/scripts/ServerScripts.h"

// Gives an item with its bonuses, and those of the sale that covers it, and writes the reply that all purchases share.
// Real money is paid before the backend hears of it, so such a sale can't be refused any more because it has ended.
Json Sell(ScriptCall& call, const CatalogueItem& item, bool isPaid = false);
// Refuses what can't be sold like that; answers the sale that covers it, if any.
const CatalogueItem* CheckSale(const ScriptCall& call, const CatalogueItem& item, bool isPaid = false);
