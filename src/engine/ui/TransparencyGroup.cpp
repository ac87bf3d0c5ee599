/*
 * Folds the enabled groups from an object up through its parents into one effect: opacities
 * multiply, and a single false flag turns that flag off for good.
 */
#include "engine/ui/TransparencyGroup.h"

REGISTER_COMPONENT(TransparencyGroup);

std::span<const Field> TransparencyGroup::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TransparencyGroup, "opacity", opacity),
        FIELD(TransparencyGroup, "interactable", interactable),
        FIELD(TransparencyGroup, "takesHits", takesHits),
        FIELD(TransparencyGroup, "ignoresParents", ignoresParents),
    };
    return fields;
}

TransparencyGroup::Effect TransparencyGroup::At(const SceneObject& object)
{
    Effect effect;
    // The walk starts at the object itself, so 0.5 there under a parent's 0.5 gives 0.25.
    for (const SceneObject* one = &object; one; one = one->Parent())
        if (const auto* group = one->Get<TransparencyGroup>(); group && group->IsEnabled())
        {
            effect.opacity *= group->opacity;
            effect.interactable &= group->interactable;
            effect.takesHits &= group->takesHits;
            // This group has already been counted; only those above it are left out.
            if (group->ignoresParents)
                break;
        }
    return effect;
}
