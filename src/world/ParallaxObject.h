#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

class ParallaxController;

// Something in the distance, such as a cloud: shifts with the view as its depth asks.
class ParallaxObject : public Component
{
public:
    // ---- Set in the scene
    bool LockHorizontal = false;
    bool LockVertical = false;
    float HorizontalScaleAffect = 0; // share of the shift that goes into its size
    float VerticalScaleAffect = 0;
    Vector2 Offset;
    float ZOffset = 0; // of the depth at which it is drawn
    float minY = -4096;

    void SetController(ParallaxController* owner) { controller = owner; }
    const Vector3& OriginalPosition() const { return originalPosition; } // where it is without the shift
    void SetOriginalPosition(const Vector3& position) { originalPosition = position; }
    const Vector3& OriginalScale() const { return originalScale; }
    void SetOriginalScale(const Vector3& scale) { originalScale = scale; }

    void Start() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    bool originalGot = false;
    Vector3 originalPosition;
    Vector3 originalScale;
    Ref<ParallaxController> controller;
};
