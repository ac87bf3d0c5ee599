/*
 * Copies the sorting layer and order to the drawable beside it, but only when a value here has
 * changed.
 */
#include "presentation/SetRenderQueue.h"

#include "engine/draw/Drawable.h"

REGISTER_COMPONENT(SetRenderQueue);

std::span<const Field> SetRenderQueue::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SetRenderQueue, "sortingLayer", sortingLayer),
        FIELD(SetRenderQueue, "sortingOrder", sortingOrder),
    };
    return fields;
}

void SetRenderQueue::Update()
{
    if (lastLayer == sortingLayer && lastOrder == sortingOrder)
        return;
    Drawable* renderer = Object().Get<Drawable>();
    // The last values are not yet noted here, so it tries again each frame until there is a
    // drawable.
    if (!renderer)
        return;
    if (lastLayer != sortingLayer)
        renderer->sortingLayer = Drawable::SortingLayer(sortingLayer);
    if (lastOrder != sortingOrder)
        renderer->sortingOrder = sortingOrder;
    lastLayer = sortingLayer;
    lastOrder = sortingOrder;
}
