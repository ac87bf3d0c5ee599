/*
 * Places the object anew in each frame, at its original position plus the shift that the
 * controller gives for it. Starting from the original and not from the last position keeps shifts
 * from adding up. Until Start has noted the original and a controller is set, LateUpdate leaves
 * the object alone.
 */
#include "world/ParallaxObject.h"

#include "engine/core/SceneObject.h"
#include "world/ParallaxController.h"

REGISTER_COMPONENT(ParallaxObject);

std::span<const Field> ParallaxObject::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ParallaxObject, "LockHorizontal", LockHorizontal),
        FIELD(ParallaxObject, "LockVertical", LockVertical),
        FIELD(ParallaxObject, "HorizontalScaleAffect", HorizontalScaleAffect),
        FIELD(ParallaxObject, "VerticalScaleAffect", VerticalScaleAffect),
        FIELD(ParallaxObject, "Offset", Offset),
        FIELD(ParallaxObject, "ZOffset", ZOffset),
        FIELD(ParallaxObject, "minY", minY),
    };
    return fields;
}

void ParallaxObject::Start()
{
    originalPosition = Object().Position();
    originalScale = Object().LocalScale();
    originalGot = true;
}

// After the camera has moved, or it would lag behind by a frame and tremble while panning.
void ParallaxObject::LateUpdate()
{
    if (!originalGot || !controller)
        return;
    // The shift is measured without Offset, which is added afterwards: at x 100 with an Offset of
    // 10, a shift of -3 measured at 90 gives 100 - 3 + 10 = 107.
    const Vector3 source = originalPosition - Vector3(Offset);
    const Vector2 shift = controller->GetPerspectiveOffsets(source) + Offset;
    const float dx = LockHorizontal ? 0 : shift.x, dy = LockVertical ? 0 : shift.y;
    // A scale of 2 with affect 0.5 and a shift of 3 becomes 2 * (0.5 + 1.5) = 4.
    const auto scaled = [](float scale, float affect, float by) { return scale * (1 - affect + affect * by); };
    Vector3 scale = Object().LocalScale();
    if (HorizontalScaleAffect != 0)
        scale.x = scaled(originalScale.x, HorizontalScaleAffect, dx);
    if (VerticalScaleAffect != 0)
        scale.y = scaled(originalScale.y, VerticalScaleAffect, dy);
    Object().SetLocalScale(scale);
    Object().SetPosition({originalPosition.x + dx, std::max(originalPosition.y + dy, minY), originalPosition.z + ZOffset});
}
