#pragma once
#include <string>

class Villager;

// Sends a villager from the craft hut to where something is needed. While there is no such menu, it
// doesn't open, and nothing lies in bowls.
class CraftingVillagerMenu
{
public:
    static void ShowCrafting(Villager* /*villager*/) {}
    static int CurrentlyUsed(const std::string& /*item*/) { return 0; }
};
