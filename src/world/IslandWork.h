#pragma once
#include <string>
#include <string_view>

class InteractiveObject;
class Villager;

// One round of a villager's work. Either may be missing.
struct IslandWork
{
    Villager* villager = nullptr;
    InteractiveObject* target = nullptr;

    // The chance is in per cent; without one there is still luck once in a hundred times.
    static bool HasLuck(float chance);
    bool HasFoodLuck() const; // by what the villager wears
};

// What a round yields. IslandSteps.cpp tells which word of a plan stands for which of them.
namespace IslandSteps
{
bool Knows(std::string_view word);

// ---- Food for the village (IslandFood.cpp)
int CropsInALoad();
int CoconutsInALoad(int onTheTree);
void AddCrops(const IslandWork& work);
void AddCoconuts(const IslandWork& work);
void AddFish(const IslandWork& work);
void AddMushrooms(const IslandWork& work);

// The villager is the dead one (IslandBurial.cpp).
void BuryDead(const IslandWork& work);
}
