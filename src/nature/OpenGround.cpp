/*
 * Finds room for a small object: DrawSpot draws random spots in an area, counts with IsTaken how
 * many sample points of each are covered by interactive things, and returns the least covered one.
 */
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
    // As large as a find: it must not stand before something else, either.
    static constexpr Vector2 parts[] = {{0, 0}, {-24, 0}, {24, 0}, {-24, 44}, {0, 44}, {24, 44}};
    const auto countTaken = [](Vector2 spot) { return std::ranges::count_if(parts, [spot](Vector2 part) { return IsTaken(spot + part); }); };
    Vector2 best = draw();
    auto taken = countTaken(best);
    // A crowd may cover all of it for a while.
    constexpr int tries = 30;
    for (int i = 1; i < tries && taken > 0; ++i)
    {
        const Vector2 spot = draw();
        const auto count = countTaken(spot);
        // A tie keeps the earlier spot. With counts of 3, 4, 2 and 0, the third and fourth draws
        // replace the best, and 0 ends the loop early.
        if (count >= taken)
            continue;
        best = spot;
        taken = count;
    }
    // After 30 draws this may still be partly covered: it is the best spot seen, not a sure free
    // one.
    return best;
}
