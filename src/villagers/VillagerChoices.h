#pragma once
#include "foundation/RandomController.h"
#include "persistence/GameSaveIsland.h"

class Villager;

// What villagers do with what they decide, and what their decisions look at.
namespace Choices
{
inline int Roll(int sides) { return RandomController::GetInt(sides, 0); }

// The villager goes to the partner, who waits, and carries out the plan there.
void PairWith(Villager& villager, Villager& partner, const char* plan);

inline bool IsFirstChapter() { return GameSave::IslandGeneric().chapter == 1; }
bool IsReservoirMissing(); // in later chapters
float Rain();

// A villager who doesn't love work ignores where the player sent it, now and then.
bool IgnoresPredisposition(const Villager& villager);
}
