#pragma once
#include <string>

// Where the village buys things. While there is none, nobody is sent there, and whoever asks for one of its
// pages hears how else to come by such things.
class StoreMenu
{
public:
    static constexpr bool Exists() { return false; }
    static void TellOtherWays(const std::string& page);
};
