#pragma once
#include "presentation/MaterialEffect.h"

// Makes the sprite or image beside it grey, colourful, dark or bright.
class SimpleSpriteEffects : public MaterialEffect
{
public:
    SimpleSpriteEffects() : MaterialEffect("Sprites/SimpleSpriteEffects") {}
    float Saturation = 0; // -1 is grey, above 0 stronger colours
    float Lightness = 0;  // added to the colours

    void CallUpdate() override;
    static std::span<const Field> Fields();
};
