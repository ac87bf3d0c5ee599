#pragma once
#include "engine/app/GameRun.h"

// What the program runs.
extern const GameProgram hearthfolk;
