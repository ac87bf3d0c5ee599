#pragma once
#include <string>

// The popup of an island event. While there is none, nobody waits for a result.
class IslandEventMenu
{
public:
    // The outcome of the choice; false when no menu waits for it.
    static bool SetReturnedMessage(const std::string& /*title*/, const std::string& /*message*/) { return false; }
};
