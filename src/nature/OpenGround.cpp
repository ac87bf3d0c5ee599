#include "nature/OpenGround.h"

#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "foundation/RandomController.h"
#include "world/Objects.h"

#include <algorithm>

bool OpenGround::IsTaken(Vector2 spot, const SceneObject* except)
{
    return std::ranges::any_of(BoxCollider::At(spot, ~0u),
        [except](const BoxCollider* box) { return &box->Object() != except && InteractiveOn(box->Object()); });
}

Vector2 OpenGround::DrawSpot(const BoxCollider& area)
{
    const Rect place = area.WorldRect();
    const auto draw = [&place] { return Vector2{RandomController::GetFloat(place.x + place.width, place.x), RandomController::GetFloat(place.y + place.height, place.y)}; };
    Vector2 spot = draw();
    // A crowd may cover all of it for a while.
    constexpr int tries = 30;
    for (int i = 1; i < tries && IsTaken(spot); ++i)
        spot = draw();
    return spot;
}
