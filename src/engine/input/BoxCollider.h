#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Rect.h"

// A box around a scene object that touches and other boxes can meet.
class BoxCollider : public Component
{
public:
    Vector2 center; // relative to the object, before its scale
    Vector2 size{50, 50};

    // Axis-aligned, with the object's place and scale.
    Rect WorldRect() const;

    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

    // Enabled boxes under a point of the world in the given layers: those of what is seen there before those
    // that show nothing at that spot, of each kind the one drawn in front first.
    static std::vector<BoxCollider*> At(Vector2 world, uint32_t layerMask);
};
