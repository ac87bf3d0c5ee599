/*
 * Keeps a list of the enabled boxes and finds those under a point of the world. OnEnable and
 * OnDisable maintain the list, which holds bare pointers and doesn't own the boxes. At() filters
 * it by layer and place, then orders the hits.
 */
#include "engine/input/BoxCollider.h"

#include "engine/core/Layers.h"
#include "engine/draw/ShownAt.h"

#include <algorithm>

REGISTER_COMPONENT(BoxCollider);

namespace
{
std::vector<BoxCollider*> s_enabled;
}

std::span<const Field> BoxCollider::Fields()
{
    static constexpr Field fields[] = {
        FIELD(BoxCollider, "center", center),
        FIELD(BoxCollider, "size", size),
    };
    return fields;
}

Rect BoxCollider::WorldRect() const
{
    const Transform2& place = Object().ToWorld();
    const Vector3 scale = Object().Scale();
    // A mirrored object has a negative scale, and a negative width would contain no point: size 50
    // at scale -2 gives 100.
    return Rect::FromCentre(place.Apply(center), {std::abs(size.x * scale.x), std::abs(size.y * scale.y)});
}

void BoxCollider::OnEnable()
{
    s_enabled.push_back(this);
}

void BoxCollider::OnDisable()
{
    std::erase(s_enabled, this);
}

std::vector<BoxCollider*> BoxCollider::At(Vector2 world, uint32_t layerMask)
{
    std::vector<BoxCollider*> hits;
    for (BoxCollider* box : s_enabled)
        if ((layerMask & Layers::Mask(box->Object().layer)) && box->IsAlive() && box->WorldRect().Contains(world))
            hits.push_back(box);
    // Stable: of two at the same depth the one enabled first stays first.
    std::stable_sort(hits.begin(), hits.end(),
        [](const BoxCollider* a, const BoxCollider* b) { return a->Object().Position().z < b->Object().Position().z; });
    // Runs after the sort and is stable, so the depth order survives within both halves.
    if (hits.size() > 1)
        std::ranges::stable_partition(hits, [world](const BoxCollider* box) { return IsShownAt(box->Object(), world); });
    return hits;
}
