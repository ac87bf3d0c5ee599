#pragma once

// The full screens. Exactly one of them is active.
enum class GameScenes : int
{
    NONE = -1,
    LOADING = 0,
    MENU = 1,
    MAP = 2,
    GAME = 3
};
