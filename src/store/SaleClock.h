#pragma once
#include <limits>

struct SalesInfoDefinition;

// Whole seconds until the sale ends, by the server's clock: 0 when it is over or never began. One without an
// end lasts for ever.
constexpr int endlessSale = std::numeric_limits<int>::max();
int SaleSecondsLeft(const SalesInfoDefinition& sale);
