#pragma once
#include "engine/core/Component.h"
#include "foundation/TinyDictionary.h"

class SpriteRenderer;

// Lets animation data change which of an object's sprites lies in front.
class AnimatorSortOrder final : public Component
{
public:
    // "arm/hand:3;head:5" gives the sprites of these paths a new order, up to the first pair that names none.
    void ChangeLayer(const std::string& orders);

    void OnEnable() override;
    static std::span<const Operation> Operations();

private:
    TinyDictionary<std::string, Ref<SpriteRenderer>> spriteRenderers; // by path below this object
};
