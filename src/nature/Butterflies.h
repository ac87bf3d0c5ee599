#pragma once

class SceneObject;

// So large a share of those on the island flies about, the others are away.
void ShowButterflies(const SceneObject& island, float share);
