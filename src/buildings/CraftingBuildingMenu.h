#pragma once

class CraftHut;

// What can be done at the craft hut, shown around it. While there is no such menu, it doesn't open.
class CraftingBuildingMenu
{
public:
    static void ShowCrafting(CraftHut* /*hut*/) {}
    static bool CheckOpen() { return false; }
    static void ForceHide() {}
};
