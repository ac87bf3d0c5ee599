#pragma once

// How deep something stands in the picture: the further down the island, the nearer to the player.
constexpr float IslandDepth(float y) { return (2500 - y) * -0.001f - 50; }
