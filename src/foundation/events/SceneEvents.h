/*
 * Declares hub events for scene changes, pauses and the quality switch.
 */
#pragma once
#include "engine/core/Scenes.h"
#include "foundation/GameScenes.h"
#include "foundation/HubEvent.h"

// Scenes of the engine and of the game, and pauses.
namespace EventManager::System
{
// Here and in the next line the names are the other way round: listeners subscribe to
// OnEngineSceneChanged, and EngineSceneChanged raises it.
HUB_EVENT(OnEngineSceneChanged, EngineSceneChanged, Scene&, Scenes::Mode)
HUB_EVENT(OnEnginePaused, EnginePaused, bool)
HUB_EVENT(GamePaused, OnGamePause)
HUB_EVENT(GameUnpaused, OnGameUnpause)
HUB_EVENT(SceneFullyChanged, OnSceneFullyChanged, GameScenes, GameScenes)
HUB_EVENT(SceneChanged, OnSceneChanged, GameScenes, GameScenes)
HUB_EVENT(HighQualityToggled, OnHighQualityToggled, bool)
}
