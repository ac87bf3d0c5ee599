/*
 * Records the sprite renderers below the object by path whenever it is enabled, and sets their
 * sorting orders from a text that ChangeLayer takes apart.
 */
#include "presentation/AnimatorSortOrder.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"

#include <sstream>

REGISTER_COMPONENT(AnimatorSortOrder);

std::span<const Operation> AnimatorSortOrder::Operations()
{
    static constexpr Operation operations[] = {OPERATION(AnimatorSortOrder, ChangeLayer)};
    return operations;
}

void AnimatorSortOrder::OnEnable()
{
    // Enabling can happen again, and old entries would stay beside the new ones. Sprites added
    // later are unknown until the next time.
    spriteRenderers.list.clear();
    for (SpriteRenderer* renderer : Object().GetAllInChildren<SpriteRenderer>())
        spriteRenderers.Add(Utils::GetHierachy(renderer->Object(), &Object()), renderer);
}

void AnimatorSortOrder::ChangeLayer(const std::string& orders)
{
    for (const std::string& pair : SplitText(orders, ';'))
    {
        const size_t colon = pair.find(':');
        // A pair needs exactly one colon. "arm:3;head;leg:5" changes the arm and ends there; what
        // was set before stays.
        if (colon == std::string::npos || pair.find(':', colon + 1) != std::string::npos)
            return;
        const Ref<SpriteRenderer>* renderer = spriteRenderers.Find(pair.substr(0, colon));
        if (!renderer)
            return;
        // A known path whose renderer is gone is passed over, and the pairs after it still count.
        // Text that is no number gives 0.
        if (*renderer)
            (*renderer)->sortingOrder = std::atoi(pair.c_str() + colon + 1);
    }
}
