#pragma once
#include "engine/core/Component.h"
#include "engine/draw/Material.h"

// Makes the sprite or image beside it grey, colourful, dark or bright. Switched off, it gives back the
// material that was there before.
class SimpleSpriteEffects : public Component
{
public:
    float Saturation = 0; // -1 is grey, above 0 stronger colours
    float Lightness = 0;  // added to the colours

    // What Update does, at once.
    void CallUpdate();

    void OnEnable() override;
    void Update() override { CallUpdate(); }
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    std::shared_ptr<Material>* Place();

    std::string m_shader = "Sprites/SimpleSpriteEffects";
    std::shared_ptr<Material> m_material;
    std::shared_ptr<Material> m_defaultMaterial;
};
