/*
 * Bit flags for the state of the game screen, with the operators that a scoped enum lacks, so that
 * flags can be combined, masked and tested.
 */
#pragma once

// Flags of the game screen's state; several may be set.
enum class GameState : int
{
    None = 0,
    Normal = 1,
    Invalid = 2,
    SimulatingAway = 4,
    Simulating = 8,
    Menu = 16,
    Presentation = 32,
    NoVillagers = 64,
    Cutscene = 128,
    Tutorial = 256,
    NewVillage = 512,
    NoAdults = 1024,
    AllMale = 2048,
    AllFemale = 4096,
    CantBreed = 8192
};

constexpr GameState operator|(GameState a, GameState b) { return static_cast<GameState>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr GameState operator&(GameState a, GameState b) { return static_cast<GameState>(static_cast<int>(a) & static_cast<int>(b)); }
constexpr GameState operator~(GameState a) { return static_cast<GameState>(~static_cast<int>(a)); }
// One shared flag is enough: state 9 (Normal, Simulating) asked for 24 (Simulating, Menu) leaves
// 8, so true. Asked for None it is false.
constexpr bool HasAny(GameState state, GameState flags) { return (state & flags) != GameState::None; }
