#pragma once
#include "engine/core/SceneObject.h"

// Where things of the island and of the interface meet: effects over a villager, coins on their way to
// the top bar.
struct InterfacePlace
{
    // Holds what appears over this thing for a moment: over every window if it stands in one, below them all if it
    // stands on the island.
    static SceneObject* LayerOver(const SceneObject& thing);
    // On the interface, before this object, whether it stands on a canvas or in the world; `beside` goes by the units
    // of where it stands.
    static Vector3 Of(const SceneObject& object, const Vector3& beside = {});
};
