#pragma once
#include "services/backend/scripts/ServerScripts.h"

// Gives a paid item with its bonuses, and those of the sale that covers it, and writes the reply that
// all purchases share.
Json Sell(ScriptCall& call, const CatalogueItem& item);
