#pragma once
#include "engine/core/SceneObject.h"

// Fades everything below its object, and may turn the controls there off.
class TransparencyGroup final : public Component
{
public:
    float opacity = 1;
    bool interactable = true;
    bool takesHits = true;
    bool ignoresParents = false;

    static std::span<const Field> Fields();

    // All groups from the object upwards together.
    struct Effect
    {
        float opacity = 1;
        bool interactable = true;
        bool takesHits = true;
    };
    static Effect At(const SceneObject& object);
};
