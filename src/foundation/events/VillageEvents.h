/*
 * Declares hub events for a village that gets ready, ticks, changes its state and is unloaded. The
 * order of the lines promises nothing about the order in which they are raised.
 */
#pragma once
#include "foundation/HubEvent.h"

enum class GameState : int;

// A village opens, goes on and closes.
namespace EventManager::Game
{
// Other event headers add to this namespace too, so a new name must differ from theirs.
HUB_EVENT(GameControllerReady, OnGameControllerReady)
HUB_EVENT(LoadingControlStarted, OnLoadingControlStarted)
HUB_EVENT(GameClientInitiated, OnGameClientInitiated)
HUB_EVENT(MapPreReady, OnMapPreReady)
HUB_EVENT(GameReady, OnGameReady)
HUB_EVENT(MapReady, OnMapReady)
HUB_EVENT(MapUnloaded, OnMapUnloaded)
HUB_EVENT(VillagePrep, OnVillagePrep, bool)
HUB_EVENT(VillageNewChapter, OnVillageNewChapter, int, int)
HUB_EVENT(VillagersReady, OnVillagersReady)
HUB_EVENT(InitializeAfflictions, OnInitializeAfflictions)
HUB_EVENT(StartSimulationTrigger, OnStartSimulationTrigger)
HUB_EVENT(SimulationEnded, OnSimulationEnded)
HUB_EVENT(GameTick, OnGameTick)
HUB_EVENT(GameStateChanged, OnGameStateChanged, GameState, bool)
}
