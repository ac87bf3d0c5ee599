#pragma once
#include <string>

// The panel about one villager. While there is none, nobody is shown.
class CharacterInfoMenu
{
public:
    static bool CheckOpen() { return false; }
    static std::string VillagerShowing() { return {}; } // its identifier
    static void ForceNextVillager() {}
};
