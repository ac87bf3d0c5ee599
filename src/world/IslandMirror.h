#pragma once
#include "world/MapController.h"

// Survival villages lie on the island's mirror image. Scenes are mirrored when they are made (tools/island/make_scenes.py,
// with every way, direction and animation); places that plans and files tell are turned here.
namespace IslandMirror
{
inline float PlacedAt(float x) { return MapController::IsXFlipped() ? MapController::GridSize().x * MapController::TileSize().x - x : x; }
// A way to the right, which leads to the left there.
inline float Sideways(float x) { return MapController::IsXFlipped() ? -x : x; }
}
