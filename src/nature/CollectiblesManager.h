#pragma once
#include <string>

// Finds that turn up on the island, and the collections that they complete. While there is none, nobody
// counts them.
class CollectiblesManager
{
public:
    static void ItemAcquired(const std::string& /*id*/) {}
};
