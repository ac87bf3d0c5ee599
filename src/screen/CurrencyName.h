#pragma once
#include "foundation/Utils.h"

// What so much of a currency is called: "lavastone" for one, "lavastones" for more.
inline std::string CurrencyName(const std::string& code, int amount)
{
    return Utils::Localize(Utils::ToUpper(code) + (amount < 2 ? "_Single" : "_Multiple"));
}
