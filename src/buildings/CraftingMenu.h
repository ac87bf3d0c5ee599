#pragma once

// The bowls in which things are made. While there is no such menu, it doesn't open.
class CraftingMenu
{
public:
    static constexpr bool Exists() { return false; }
    static void ShowCrafting() {}
};
