#pragma once

class Villager;

// Where a villager gets new clothes. While there is no such menu, it doesn't open.
class ClothingStoreMenu
{
public:
    static constexpr bool Exists() { return false; }
    static void ShowClothingStore(Villager* /*villager*/) {}
    static bool CheckOpen() { return false; }
};
